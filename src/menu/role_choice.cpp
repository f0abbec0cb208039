// The roles that can go into a slot: the one that is there leaves it, one from another slot changes places with it.
#include "core/text.h"
#include "data/dialogs.h"
#include "data/growth.h"
#include "data/roles.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/cells.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "menu/roles.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Role 23 is listed as 23 when free, 123 when it is in this slot and 223 when it is in another.
// Role numbers have to stay below 100 for this.
constexpr int set_here = 100, set_elsewhere = 200; // on top of a role's number in the list
constexpr int roles_a_hero = 10, hidden_role = 9, skills_key = 8, first_answer_key = 10;

int role_of(int entry) { return entry % set_here; }

// Role 9 shows itself step by step.
int steps_revealed(const gameSystem& game)
{
    // The steps count in order: the first one not reached ends the count, even if later ones are
    // met. With none left to find, the result is the size of the table.
    const auto hidden = std::find_if(divLockData.begin(), divLockData.end(),
                                     [&](const LockStep& step) { return game.scr_hensu[step.word] < step.minimum; });
    return static_cast<int>(hidden - divLockData.begin());
}

bool is_hidden(const gameSystem& game, int role)
{
    return role == hidden_role && steps_revealed(game) < static_cast<int>(divLockData.size());
}

void list_roles(gameSystem& game)
{
    game.have_item_list_max = 0;
    const auto add = [&](int entry) { game.have_item_list[game.have_item_list_max++] = static_cast<short>(entry); };
    // The role of this slot comes first, then those of the other slots, then the unlocked ones in
    // no slot. Empty slots hold -1 and are passed over.
    if (const int role = role_in(game, menu_work(game).role_slot); role >= 0) add(role + set_here);
    for (int slot = 0; slot < role_slots; ++slot)
        if (slot != menu_work(game).role_slot && role_in(game, slot) >= 0) add(role_in(game, slot) + set_elsewhere);
    // Each member owns ten numbers in a row: member 2 has roles 20 to 29.
    const int first = roles_a_hero * shown_member(game);
    for (int role = first; role < first + roles_a_hero; ++role) {
        bool set = false;
        for (int slot = 0; slot < role_slots; ++slot) set |= role_in(game, slot) == role;
        if (!set && IsRoleUnLock(game, role)) add(role);
    }
}

// Needs a list that is not empty, with the cursor inside it.
int entry_here(const gameSystem& game) { return game.have_item_list[game.itemIdx]; }

void close(gameSystem& game)
{
    // The cursor of the role page returns to the slot this list was opened for; its places are the
    // slots and the ability.
    set_cursor(game, menu_work(game).role_slot, role_slots + 1);
    start_list(game);
    kill_menu(game);
}

void set_role(gameSystem& game)
{
    const int entry = entry_here(game), role = role_of(entry);
    // A reference into the game's words, so the assignment below changes the slot itself.
    short& here = role_in(game, menu_work(game).role_slot);
    // The other slot takes over the old role before this one is overwritten. With 3 here and 5
    // elsewhere, entry 205 puts 3 there and 5 here; if this slot was empty, the other becomes
    // empty.
    if (entry >= set_elsewhere)
        for (int slot = 0; slot < role_slots; ++slot)
            if (slot != menu_work(game).role_slot && role_in(game, slot) == role) role_in(game, slot) = here;
    // Choosing the role that is already here, such as 103, takes it off and leaves -1.
    here = static_cast<short>(entry >= set_here && entry < set_elsewhere ? -1 : role);
    // The mission looks at the member after the change, so it has to follow both assignments.
    PanelMissionChk(game, 10, shown_member(game));
    game.joy_wait = 5;
    close(game);
}

void step_question(gameSystem& game)
{
    const Answer given = dialog_ctrl(game, first_answer_key);
    if (given == Answer::open) return;
    // Either answer takes the question away; only yes goes on to change the slots.
    game.mnuFlg &= ~ask_question;
    if (given == Answer::yes) set_role(game);
}

void choose(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    if (is_hidden(game, role_of(entry_here(game)))) return dialog(game, u"これはセットできないようだ");
    // A free role or the one already here is handled at once. Only a change of places with another
    // slot asks first.
    if (entry_here(game) < set_elsewhere) return set_role(game);
    game.mnuFlg |= ask_question;
    game.selAsk = 0;
}

void show_skills(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    const int role = role_of(entry_here(game));
    if (is_hidden(game, role)) return dialog(game, u"これは確認できないようだ");
    // The list belongs to the game and not to this screen, so it is built again on the way back.
    menu_role_skill_init(game, role, [](gameSystem& back) {
        start_list(back);
        list_roles(back);
    });
}

void menu_soubi_role_ctrl(gameSystem& game)
{
    if (explains(game, chart_role_choice)) return;
    // While the question is open it takes all keys, so the list beneath cannot move to another
    // entry before the answer.
    if (game.mnuFlg & ask_question) return step_question(game);
    // With an empty list there is no entry whose skills could be shown.
    const bool any = game.have_item_list_max > 0;
    if (any && (get_sc_key_idx(game.joyOldOffTrg) == skills_key || Input_GetButtonDown(game, pad_x)))
        return show_skills(game);
    if (chose_cell(game)) choose(game);
}

int shade_of(gameSystem& game, int i) { return is_hidden(game, role_of(game.have_item_list[i])) ? 50 : 100; }

void draw_entry(gameSystem& game, int i, const Cell& cell)
{
    constexpr int mark = 671;
    const int entry = game.have_item_list[i], role = role_of(entry), steps = steps_revealed(game);
    // A hidden role has question marks before the first step and then the name for the steps
    // reached. The role in this slot gets the words for taking it off.
    const std::u16string name = is_hidden(game, role) ? std::u16string(steps > 0 ? divLockNameTbl[steps] : u"？？？")
                                : entry >= set_here && entry < set_elsewhere
                                    ? std::u16string(roleNameTbl[role]) + u"を外す"
                                    : std::u16string(roleNameTbl[role]);
    draw_role(game, role, cell.x, cell.y, cell.shade, cell.colour, name);
    // Marks roles in use, whether in this slot or in another.
    if (entry >= set_here) draw_ptn_sub(game, mark, cell.x + 50, cell.y + 48, 100, 100, 0);
}

void draw_bonus(gameSystem& game)
{
    const int role = role_of(entry_here(game));
    const bool hidden = is_hidden(game, role);
    window_draw(game, {180, 530, 600, 94}, window_dark);
    __setColor(game, brown);
    game.font_size = 19;
    drawString_sub(game,
                   hidden ? u"？？？のレベルアップ効果"
                          : std::u16string(roleNameTbl[role]) + u"のロールレベルアップ時ボーナス",
                   480, 544, text_centred);
    draw_win_line_green(game, 200, 566, 560, 100);
    std::u16string gains, total;
    for (const StatGain& gain : role_add_stat_tbl[role]) {
        const std::u16string stat = std::u16string(add_stat_str[gain.stat]) + u"＋";
        gains += u"　" + stat + get_str_large_numL(gain.amount, 0) + u"　";
        // Level 1 has no bonus yet: at level 5 a gain of 3 adds up to 4 * 3 = 12. The lower limit
        // keeps level 0 from giving a negative sum.
        total += (total.empty() ? u"" : u"・") + stat +
                 get_str_large_numL(std::max(0, RoleLvGet(game, role) - 1) * gain.amount, 0);
    }
    drawString_sub(game, hidden ? u"？？？？？" : gains, 480, 574, text_centred);
    game.font_size = 15;
    if (!hidden) drawString_sub(game, u"(現在の合計強化値:" + total + u")", 480, 598, text_centred);
    game.font_size = 19;
}

void draw_description(gameSystem& game)
{
    // Has to come before entry_here, which would read an entry that is not there.
    if (game.have_item_list_max == 0)
        return draw_list_text(game, std::array<std::u16string, 1>{u"セットできるロールはありません。"});
    const int role = role_of(entry_here(game));
    std::array<std::u16string, 2> lines;
    if (is_hidden(game, role)) {
        const int step = steps_revealed(game);
        lines = {std::u16string(divLockSetumeiTbl[2 * step]), std::u16string(divLockSetumeiTbl[2 * step + 1])};
    } else if (menu_work(game).role_slot == 0) {
        lines = {u"ファースト効果『" + std::u16string(roleFastKoukaStrTbl[role]) + u"』",
                 std::u16string(roleFastKoukaSetumeiTbl[role])};
    } else {
        lines = {std::u16string(roleSetumeiTbl[2 * role]), std::u16string(roleSetumeiTbl[2 * role + 1])};
    }
    draw_list_text(game, lines);
}

void menu_soubi_role_draw(gameSystem& game)
{
    constexpr int skills_icon = 798, skills_caption = 957;
    // The cells and the skills key take input only while no question or dialog lies over them and
    // the menu does not slide.
    const bool free = !(game.mnuFlg & ask_question) && !game.dialogFlg && game.menu_pos_spd_x == 0;
    const int count = game.have_item_list_max;
    draw_list_window(game);
    draw_list_tab(game, u"ロール", 480, true, false, 0);
    draw_description(game);
    draw_cells(game, {shade_of, draw_entry}, free);
    draw_list_pages(game, free);
    if (count > 0) draw_bonus(game);
    menuSoftButtonDraw(game, skills_icon, skills_caption, 1, count > 0 && free ? KEY_DIR_0 + skills_key : 0,
                       count > 0 ? 100 : 50);
    // Comes after the list so that it lies over it, with the same first key that step_question
    // reads.
    if (game.mnuFlg & ask_question) sel_dialog_draw(game, question_swap_roles, first_answer_key);
    draw_chart(game);
}

void menu_soubi_role_ret(gameSystem& game)
{
    // The first back only withdraws the question, and the list stays open.
    if (game.mnuFlg & ask_question) {
        game.mnuFlg &= ~ask_question;
        return;
    }
    close(game);
}

}

void menu_soubi_role_init(gameSystem& game)
{
    game.joy_wait = 5;
    start_list(game);
    // Reads the role_slot of the menu work, which the role page sets before it opens this screen.
    list_roles(game);
    add_menu(game, menu_soubi_role_ctrl, menu_soubi_role_draw, menu_soubi_role_ret);
}
