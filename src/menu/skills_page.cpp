// What each member can do, role by role. Skills that are still to be learned say when.
#include "core/table.h"
#include "core/text.h"
#include "data/roles.h"
#include "data/skills.h"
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
#include "script/script.h"
#include "sound/sound.h"

#include <utility>

namespace {

constexpr int sheet = 90, width = 370, height = 84, page_width = 960, first_tab_key = 8;
constexpr int unlearned = 351, sublimation_tab = 40, first_sublimation = 240;
constexpr int white = 0xFFFFFF, yellow = 0xFFFF00, grey = 0xA0A0A0, inset = 0x100000;

bool of_a_role(gameSystem& game) { return menu_work(game).after_role_skills != nullptr; }

void open_tab(gameSystem& game, int tab)
{
    const int character = shown_member(game);
    game.selTab = tab;
    start_list(game);
    RoleSkillListSet(game, character, tab);
    if (of_a_role(game) || row_or(game.useSkillTypeTbl, tab) != sublimation_tab) return;
    constexpr int of_a_hero = 26;
    game.have_item_list_max = 0;
    for (int i = 0; i < of_a_hero; ++i)
        if (const int skill = first_sublimation + of_a_hero * character + i; IsSkillMaster(game, character, skill))
            game.have_item_list[game.have_item_list_max++] = static_cast<short>(skill);
}

void open_member(gameSystem& game)
{
    UseSkillTypeSetAll(game, shown_member(game));
    open_tab(game, 0);
}

void menu_stat_skill_ctrl(gameSystem& game)
{
    if (of_a_role(game) && explains(game, chart_role_skills)) return;
    if (!of_a_role(game) && step_member(game)) return open_member(game);
    const int tabs = game.useSkillTypeMax, tapped = get_sc_key_idx(game.joyOldOffTrg) - first_tab_key;
    int tab = tapped >= 0 && tapped < tabs ? tapped : game.selTab;
    if (menu_flick_itemIdx_chk(game, cells_on_page) == PageFlick::none && !chosen_in_list(game) &&
        !step_list_cursor(game) && tabs > 0)
        tab = (game.selTab + (game.joyCnt & _KEY_DIR_DOWN ? 1 : tabs - 1)) % tabs;
    menu_flic_itemIdx_ctrl(game, cells_on_page);
    if (tab == game.selTab) return;
    snd_req_sub(game, 26, 1);
    open_tab(game, tab);
}

// A labelled number in a box of its own.
void draw_value(gameSystem& game, int label, std::u16string_view value, int x, int y, int box, int shade)
{
    window_draw(game, x, y, box, 22, inset, 1, shade, 100);
    draw_ptn_sub2(game, label, x + 4, y + 11 - get_ptn_height(game, label) / 2, 100, 100, 0, 100, shade);
    game.font_size = 16;
    _drawStringRight(game, value, x + box - 10, y + 3);
    game.font_size = 19;
}

void draw_skill(gameSystem& game, int entry, int x, int y, bool cursor, int key)
{
    constexpr int power_label = 838, strength_label = 839, support_label = 840, wait_label = 841, cool_label = 925;
    const bool known = entry < unlearned;
    const int number = known ? entry : entry - unlearned, shade = known ? 100 : 50;
    const Skill& skill = skill_data(number);
    const bool passive = skill.type == skill_type::passive;
    const int sunk = key != 0 && IsKeyOshikomi(game, key) ? 3 : 0;
    window_draw(game, x + sunk, y + sunk, width, height, cursor ? 0x800800 : 0x800, 1, shade, 100);
    if (key != 0) sys_key_req(game, key, x, y, width, height, 1, 2);
    x += sunk;
    y += sunk;
    item_icon_draw(game, get_skill_icon(game, number), x + 10, y + 13, shade, -1);
    __setColor(game, !known ? grey : cursor ? yellow : white);
    const std::u16string level = get_str_large_numL(skill.level, 0);
    item_name_draw(game,
                   known                         ? get_pname_chg(game, skill.name)
                   : number >= first_sublimation ? level + u"回昇華で習得"
                                                 : u"ロールＬＶ" + level + u"で習得",
                   x + 72, y + 13, 284, shade);
    const auto told = [&](int value, std::u16string_view unit) {
        return passive ? std::u16string(u"－") : number_text(value) + std::u16string(unit);
    };
    __setColor(game, known ? white : grey);
    const int label = passive                                          ? strength_label
                      : IsSupportTypeSkill(number)                     ? support_label
                      : BtlSkillModeGet(number) == magic_skill_command ? power_label
                                                                       : strength_label;
    draw_value(game, label, skill.power > 0 ? told(skill.power, u"") : u"－", x + 72, y + 49, 112, shade);
    draw_value(game, wait_label, told(skill.recoil, u"%"), x + 188, y + 49, 106, shade);
    draw_value(game, cool_label, told(skill.cool_time, u""), x + 298, y + 49, 58, shade);
}

void draw_page(gameSystem& game, int first, int offset, bool with_keys)
{
    for (int k = 0; k < cells_on_page; ++k) {
        const int x = sheet + 54 + offset + 392 * (k % cell_columns), y = 86 + 90 * (k / cell_columns), i = first + k;
        window_draw(game, x + 3, y + 3, width, height, 0x800, 1, 0, 50);
        if (i < game.have_item_list_max)
            draw_skill(game, game.have_item_list[i], x, y, with_keys && i == game.itemIdx,
                       with_keys ? KEY_DIR_0 + k : 0);
        else
            window_draw(game, x, y, width, height, 0x800, 1, 50, 100);
    }
}

void draw_description(gameSystem& game)
{
    __setColor(game, white);
    game.font_size = 17;
    const int middle = sheet + 435;
    if (game.have_item_list_max == 0) return drawString_sub(game, u"ロールがセットされていません。", middle, 35, 5);
    const int skill = game.have_item_list[game.itemIdx] % unlearned;
    for (int line = 0; line < 2; ++line)
        drawString_sub(game, get_pname_chg(game, skill_setumei(skill, line)), middle, 24 + 22 * line, 5);
}

void menu_stat_skill_draw(gameSystem& game)
{
    if (!of_a_role(game)) draw_member_faces(game, !game.dialogFlg);
    window_draw(game, sheet + 3, 11, 870, 520, 4, 1, 0, 50);
    window_draw(game, sheet, 8, 870, 520, 4, 1, 100, 100);
    window_draw(game, sheet + 50, 20, 770, 50, 0x4000, 1, 100, 100);
    for (const int y : {74, 473}) draw_win_line(game, sheet + 22, y, 820, 100);
    drag_area_set_sub(game, 0, {sheet, 0, 870, 640});
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
    const int slid = game.menu_pos_add_x, side = slid > 0 ? 1 : -1;
    if (slid == 0) draw_description(game);
    setClipPush(game);
    setClip(game, sheet + 34, 8, 802, 520);
    draw_page(game, game.itemIdxSta, slid, slid == 0 && !game.dialogFlg);
    const int next = game.menu_flick_jump_idx != -1 ? game.menu_flick_jump_idx : game.itemIdxSta - side * cells_on_page;
    if (slid != 0 && next >= 0) draw_page(game, next, slid - side * page_width, false);
    setClipPop(game);
    const int tabs = game.useSkillTypeMax;
    for (int i = 0; i < tabs; ++i)
        draw_list_tab(game, game.useSkillTabName[i], sheet + 515 - 80 * tabs + 160 * i, i == game.selTab, false,
                      game.dialogFlg ? 0 : KEY_DIR_0 + first_tab_key + i, 140);
    draw_chart(game);
    if (game.have_item_list_max <= cells_on_page || slid != 0) return;
    page_slot_draw(game, sheet + 435, 453, cells_on_page);
    menu_allow_draw(game, sheet + 6, sheet + 839, 268 - get_ptn_height(game, 749) / 2);
}

void menu_stat_skill_ret(gameSystem& game)
{
    game.selTab = 0;
    return_to_choices(game);
    kill_menu(game);
}

void menu_role_skill_ret(gameSystem& game)
{
    game.selTab = 0;
    kill_menu(game);
    std::exchange(menu_work(game).after_role_skills, nullptr)(game);
}

}

void menu_role_skill_init(gameSystem& game, int role, Delegate on_return)
{
    menu_work(game).after_role_skills = on_return;
    game.useSkillTypeMax = 2;
    game.useSkillTypeTbl[0] = static_cast<ubyte>(role);
    game.useSkillTypeTbl[1] = sublimation_tab;
    for (int i = 0; i < 2; ++i) game.useSkillTabName[i] = roleSkillTabStr[i];
    open_tab(game, 0);
    add_menu(game, menu_stat_skill_ctrl, menu_stat_skill_draw, menu_role_skill_ret);
}

void menu_stat_skill_init(gameSystem& game)
{
    game.sftKeyChg = 2;
    game.sftKeyChg2 = game.show_chr = 0;
    open_member(game);
    add_menu(game, menu_stat_skill_ctrl, menu_stat_skill_draw, menu_stat_skill_ret);
}
