// The three roles of a member, and the ability that comes with the first.
#include "core/table.h"
#include "core/text.h"
#include "data/roles.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "menu/roles.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

namespace {

// The place after slots 0 to 2, so 3, both for the cursor and as the soft key.
constexpr int ability = role_slots;

void explain_ability(gameSystem& game)
{
    const int role = role_in(game, 0);
    // An empty slot holds -1, which must not reach the tables below.
    if (role < 0) return dialog(game, u"ファーストの位置にロールがセットされていません。");
    dialog(game, u"『" + std::u16string(roleFastKoukaStrTbl[role]) + u"』の効果");
    game.diaSubStr = roleFastKoukaSetumeiTbl[role];
}

void choose(gameSystem& game, int at)
{
    // Kept before anything opens: the list of roles reads role_slot to know which slot it fills.
    game.selNum = menu_work(game).role_slot = at;
    snd_req_sub(game, confirm_sound, 1);
    if (at == ability) return explain_ability(game);
    if (!isRoleLockSlot(game, at)) return menu_soubi_role_init(game);
    // Slot 0 is never locked, so only 1 and 2 get here.
    dialog(game, at == 1 ? u"ストーリー１７をクリア後に解放されます。" : u"ストーリー６４をクリア後に解放されます。");
}

void menu_role_ctrl(gameSystem& game)
{
    // The chart about the new slot waits until slot 1 is open; while a chart explains, the page
    // takes no input.
    if (explains(game, chart_roles) || (!isRoleLockSlot(game, 1) && explains(game, chart_new_role_slot))) return;
    if (step_member(game)) return;
    const int tapped = get_sc_key_idx(game.joyOldOffTrg);
    // A tap on a slot or the ability chooses it at once. Without one, select takes the place under
    // the cursor, and only then are the keys left to move it.
    if (tapped >= 0 && tapped <= ability)
        choose(game, tapped);
    else if (game.joyTrg & _KEY_DIR_SELECT)
        choose(game, game.selNum);
    else
        sel_ctrl(game);
}

void draw_band(gameSystem& game, int y, std::u16string_view title, int colour)
{
    draw_ptn_sub(game, 954, 108, y, 100, 100, 0);
    draw_win_line(game, 108, y + 24, 384, 100);
    __setColor(game, colour);
    game.font_size = 17;
    drawString_sub(game, title, 112, y + 3, text_outlined);
}

bool has_cursor(const gameSystem& game, int at) { return IsKeyPad(game) && game.selNum == at; }

void draw_slot(gameSystem& game, int slot)
{
    // The bands are 120 apart: slot 1 has its band at 158 and its cell at 186. Key 0 stands for no
    // key, so nothing beneath a dialog can be pressed.
    const int top = 38 + 120 * slot, y = top + 28, key = game.dialogFlg ? 0 : KEY_DIR_0 + slot;
    const bool locked = isRoleLockSlot(game, slot);
    draw_band(game, top, skillTabStr[slot], white);
    game.font_size = 14;
    __setColor(game, locked ? grey : white);
    const std::u16string_view effect = locked ? u"？？？？？？？？" : roleSetKoukaTbl[slot];
    drawString_sub(game, effect, 490 - str_getWidth(game, effect), top + 7, text_outlined);
    const int shade = locked ? 50 : 100;
    // The cell tells how far it is pressed in, and the role drawn on it moves by as much.
    const int sunk = draw_win_cur_area(game, 140, y, 370, 84, has_cursor(game, slot) ? window_lit_cell : window_cell, 1,
                                       shade, 100, key);
    if (locked) {
        __setColor(game, grey);
        // A locked slot ends here, without a look at the role in it.
        return item_name_draw(game, u"まだ解放されていません", 212, y + 28, 284, shade);
    }
    draw_role(game, role_in(game, slot), 140 + sunk, y + sunk, shade, has_cursor(game, slot) ? yellow : white);
}

void draw_ability(gameSystem& game)
{
    const int role = role_in(game, 0), key = game.dialogFlg ? 0 : KEY_DIR_0 + ability;
    draw_band(game, 414, u"ファーストロールアビリティ", yellow);
    draw_raised_window(game, {140, 444, 370, 50}, has_cursor(game, ability) ? window_lit_cell : window_cell);
    window_draw(game, {160, 455, 330, 28}, window_inset);
    __setColor(game, has_cursor(game, ability) ? yellow : white);
    game.font_size = 19;
    // The name comes from the role in the first slot, whichever place has the cursor.
    drawString_sub(game, role < 0 ? u"－－－－－－－" : roleFastKoukaStrTbl[role], 325, 459,
                   text_centred | text_outlined);
    if (key != 0) sys_key_req(game, key, 140, 444, 370, 50, 2);
}

void menu_role_draw(gameSystem& game)
{
    draw_member_page(game, !game.dialogFlg);
    for (int slot = 0; slot < role_slots; ++slot) draw_slot(game, slot);
    draw_ability(game);
    draw_chart(game);
}

void menu_role_ret(gameSystem& game)
{
    release_member_bust(game);
    game.not_flip_cnt = 1;
    return_to_choices(game);
    kill_menu(game);
}

}

bool isRoleLockSlot(const gameSystem& game, int slot)
{
    constexpr int opened[] = {0, 135, 195};
    // Slot 1 asks whether the first story word has reached 135, slot 2 whether the second has
    // reached 195. The test for slot 0 comes first, as it would otherwise read story[-1].
    return slot > 0 && game.scr_hensu[word.story[slot - 1]] < opened[slot];
}

// The words lie in fours, one for each member within a slot: member 2 and slot 1 give index 2 + 4
// = 6. Callers also write through the reference.
short& role_in(gameSystem& game, int slot) { return game.scr_hensu[word.role_slot[shown_member(game) + 4 * slot]]; }

void draw_role(gameSystem& game, int role, int x, int y, int shade, int colour, std::u16string_view name)
{
    constexpr int first_icon = 834, star = 761, no_star = 763, level_label = 629, slash = 633, next_label = 640;
    const bool set = role >= 0;
    // With no role the first icon is used, and role_class is not asked about -1.
    item_icon_draw(game, first_icon + (set ? role_class(role) : 0), x + 14, y + 13, shade, -1);
    __setColor(game, colour);
    // A name that is handed in wins over the table; the list of roles uses this for hidden ones
    // and for the one to be taken off.
    item_name_draw(game,
                   !name.empty() ? name
                   : set         ? roleNameTbl[role]
                                 : u"－－－－－－－",
                   x + 82, y + 13, 258, shade);
    const int most = set ? RoleMaxLvGet(game, role) : 0, level = set ? RoleLvGet(game, role) : 0;
    // One star is lit for each 20 levels that the highest level lies above 20: a limit of 60
    // lights two of the four.
    const int raised = set ? (most - 20) / 20 : 0;
    for (int i = 0; i < 4 && set; ++i)
        draw_ptn_sub2(game, i < raised ? star : no_star, x + 14 + 14 * i, y + 54, 100, 100, 0, 100, shade);
    window_draw(game, x + 82, y + 49, 126, 22, window_inset, 1, shade, 100);
    window_draw(game, x + 212, y + 49, 128, 22, window_inset, 1, shade, 100);
    draw_ptn_sub2(game, level_label, x + 90, y + 53, 100, 100, 0, 100, shade);
    draw_ptn_sub2(game, slash, x + 154, y + 52, 100, 100, 0, 100, shade);
    draw_ptn_sub2(game, next_label, x + 220, y + 53, 100, 100, 0, 100, shade);
    __setColor(game, white);
    game.font_size = 16;
    // An empty slot shows dashes in place of its numbers.
    const auto told = [&](int value) { return set ? number_text(value) : std::u16string(u"－"); };
    _drawStringRight(game, told(level), x + 148, y + 52);
    _drawStringRight(game, told(most), x + 198, y + 52);
    // At the highest level there is nothing more to reach, so a dash stands there, too.
    _drawStringRight(game, set && level < most ? number_text(RoleNextExpGet(game, role)) : u"－", x + 330, y + 52);
    game.font_size = 19;
}

void menu_role_init(gameSystem& game)
{
    // Four places: the three slots and the ability.
    set_cursor(game, 0, role_slots + 1);
    show_member(game, 0);
    add_menu(game, menu_role_ctrl, menu_role_draw, menu_role_ret);
}
