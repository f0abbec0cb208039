// What each member can do, role by role. Skills that are still to be learned say when; in battle those that can be used
// are chosen here.
#include "battle/rules/skills.h"
#include "battle/screens/screens.h"
#include "core/table.h"
#include "core/text.h"
#include "data/damage_bonuses.h"
#include "data/divine_beasts.h"
#include "data/enemy_models.h"
#include "data/roles.h"
#include "data/skills.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "menu/roles.h"
#include "menu/skill_cell.h"
#include "menu/skill_reach.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>
#include <array>
#include <bit>
#include <utility>
#include <vector>

namespace {

constexpr int width = 370, height = 84, page_width = 960;
// A list entry of 351 or more is a skill still to be learned, its real number being the entry less
// 351: entry 591 is skill 240. Real numbers must therefore stay below 351. The two tab values
// stand in useSkillTypeTbl among the role numbers, which lie below them.
constexpr int unlearned = 351, sublimation_tab = 40, beast_tab = 41, first_sublimation = 240;

// The callback doubles as the page's mode: menu_role_skill_init sets it and menu_role_skill_ret
// empties it.
bool of_a_role(gameSystem& game) { return menu_work(game).after_role_skills != nullptr; }
int sheet_left(gameSystem& game)
{
    return of_a_role(game) || game.battle_flg ? 45 : 90;
} // beside the faces of the party

// Replaces the whole list. Each character has 26 numbers in a row from 240 on, so character 2 has
// 292 to 317, and those not mastered are left out instead of being listed as still to be learned.
void list_sublimations(gameSystem& game, int character)
{
    constexpr int of_a_hero = 26;
    game.have_item_list_max = 0;
    for (int i = 0; i < of_a_hero; ++i)
        if (const int skill = first_sublimation + of_a_hero * character + i; IsSkillMaster(game, character, skill))
            game.have_item_list[game.have_item_list_max++] = static_cast<short>(skill);
}

// In battle only what can be done there.
void leave_out_idle_skills(gameSystem& game)
{
    const auto first = game.have_item_list.begin();
    // The test for unlearned comes first, so that skill_data is not asked for a number that still
    // has 351 added.
    const auto idle = [](int skill) { return skill >= unlearned || skill_data(skill).type == skill_type::passive; };
    // The entries that stay move to the front in their old order. What lies behind the new count
    // is left over and must not be read.
    game.have_item_list_max = static_cast<int>(std::remove_if(first, first + game.have_item_list_max, idle) - first);
}

// Makes `tab` the open one and rebuilds the list for it. The order matters: the sublimations
// overwrite what RoleSkillListSet has listed, the battle's filter then works on the final list,
// and the beast's single skill is put in last, so the filter does not touch it.
void open_tab(gameSystem& game, int tab)
{
    const int character = shown_member(game), type = row_or(game.useSkillTypeTbl, tab);
    game.selTab = tab;
    start_list(game);
    RoleSkillListSet(game, character, tab);
    if (!of_a_role(game) && type == sublimation_tab) list_sublimations(game, character);
    if (game.battle_flg) leave_out_idle_skills(game);
    if (type != beast_tab) return;
    game.have_item_list_max = 1;
    game.have_item_list[0] = static_cast<short>(first_beast_skill + game.scr_hensu[word.beast_set]);
}

void use_in_battle(gameSystem& game)
{
    const int skill = game.have_item_list[game.itemIdx];
    // The same test dims the button in draw_skill. A refused skill makes no sound and the list
    // stays open.
    if (!IsBtlSelectSkillUse(game, skill)) return;
    snd_req_sub(game, confirm_sound, 1);
    BtlSkillUseInit(game, skill);
}

void open_member(gameSystem& game)
{
    UseSkillTypeSetAll(game, shown_member(game));
    // The tab stays the same from member to member where it can: tab 3 becomes tab 1 for a member
    // with two tabs. The inner max keeps the upper bound at 0 when there are no tabs, since
    // std::clamp needs bounds in order.
    open_tab(game, std::clamp<int>(game.selTab, 0, std::max(game.useSkillTypeMax - 1, 0)));
}

// A labelled value in a box of its own.
void draw_value(gameSystem& game, int label, std::u16string_view value, int x, int y, int box, int shade)
{
    window_draw(game, x, y, box, 22, window_inset, 1, shade, 100);
    draw_ptn_sub2(game, label, x + 4, y + 11 - get_ptn_height(game, label) / 2, 100, 100, 0, 100, shade);
    game.font_size = 16;
    _drawStringRight(game, value, x + box - 8, y + 3);
    game.font_size = 19;
}

// Relies on the order of the skill types: those that deal damage must come first, up to
// last_damage.
bool deals_damage(const Skill& skill) { return skill.type <= skill_type::last_damage; }
bool heals(const Skill& skill) { return skill.type == skill_type::heal; }

bool strikes_often(const Skill& skill)
{
    constexpr std::array often{skill_type::magic_hits, skill_type::magic_random, skill_type::physical_hits,
                               skill_type::physical_random};
    // More than one hit is not enough: for a type outside this list the number of hits is not
    // shown.
    return skill.hits > 1 && std::ranges::find(often, skill.type) != often.end();
}

// What skills cost and do depends on roles and equipment, too.
int slot_of_shown(const gameSystem& game) { return tairetu_idx_get(game, shown_member(game)); }

// "160", "30x6", "40x2-5", or what a healing skill gives back in per cent; `more` per cent are the user's own.
std::u16string power_text(const Skill& skill, int more)
{
    // Whole numbers, rounded down: a power of 30 with 25 per cent more gives 30 + 7 = 37.
    const int power = skill.power + skill.power * more / 100;
    const auto carries = [&](skill_effect::Kind effect) { return skill.effect == effect || skill.effect2 == effect; };
    // This comes before the test of the type, so a skill with this effect shows per cent even if
    // it neither deals damage nor heals by type.
    if (carries(skill_effect::heal_or_revive)) return number_text(power) + u"%";
    if ((!deals_damage(skill) && !heals(skill)) || power <= 0) return u"－";
    if (!strikes_often(skill)) return number_text(power);
    // value3 counts the hits that may come on top: 2 hits and a value3 of 3 give "2-5".
    const std::u16string most = carries(skill_effect::more_hits) ? u"-" + number_text(skill.hits + skill.value3) : u"";
    return number_text(power) + u"×" + number_text(skill.hits) + most;
}

// Elements and races that a skill strikes hardest; more than three stand in two rows.
void draw_weaknesses(gameSystem& game, int number, int x, int y, int shade)
{
    struct Layout {
        int scale, x, y;
    };
    // Chosen by the number of icons: one, two, three, then more. Three icons at 83 per cent are 83
    // * 24 / 100 = 19 pixels apart, so they start at x + 302, 321 and 340.
    constexpr Layout layouts[] = {{100, 320, 48}, {100, 308, 48}, {83, 302, 50}, {70, 315, 44}};
    constexpr int most = 5;
    const Skill& skill = skill_data(number);
    std::vector<int> icons;
    const auto add_element = [&](int bits) {
        // The lowest set bit gives the row of the table: 4 is bit 2, so row 2. Zero means no
        // element and must be kept out, as it has no lowest bit.
        if (bits > 0) icons.push_back(row_or(emyZokuIconTbl24, std::countr_zero(static_cast<unsigned>(bits))));
    };
    add_element(skill.element);
    add_element(SkillTuikaJakutenZokuGet(number));
    if (const int race = SkillJakutenSyuzokuGet(number); race > 0) icons.push_back(row_or(emySyuzokuIconTbl24, race));
    if (skill.has(skill_effect::slays_all_but_humans))
        for (const int race : skillSyuzokuDamUpTbl2) icons.push_back(row_or(emySyuzokuIconTbl24, race));
    // Icons past the fifth are dropped, in the order of adding: elements go before races.
    const int count = std::min(static_cast<int>(icons.size()), most);
    if (count == 0) return;
    const Layout& layout = row_or(layouts, std::min(count, 4) - 1);
    const int pitch = layout.scale * 24 / 100;
    for (int i = 0; i < count; ++i) {
        const int column = count < 4 ? i : i % 2, row = count < 4 ? 0 : i / 2;
        draw_ptn_sub2(game, icons[i], x + layout.x + pitch * column, y + layout.y + pitch * row, layout.scale,
                      layout.scale, 0, 100, shade);
    }
}

// A shade that sinks as the skill comes back, and the turns until then.
void draw_rest(gameSystem& game, int number, int turns, int x, int y)
{
    constexpr int shade = 971, size = 58;
    // `turns` must be above zero, which draw_icon sees to. Taking the greater of the two keeps the
    // divisor above zero and the shade within the icon. With 1 turn of 4 left, the height is 58 *
    // 1 / 4 = 14, so the clip shows the lowest 14 pixels of the shade.
    const int whole = std::max(GetSkillMP(game, shown_member(game), number), turns), height = size * turns / whole;
    setClipPush(game);
    setClip(game, x, y + size - height, size, height);
    draw_ptn_sub(game, shade, x, y, 80, 80, 0);
    setClipPop(game);
    __setColor(game, yellow);
    game.font_size = 24;
    drawString_sub(game, number_text(turns), x + size / 2, y + 16, text_centred | text_outlined);
    game.font_size = 19;
}

// A wait that is running in battle covers the icon and takes the place of the small number below
// it, which tells how long the skill would rest after use. Passive skills show neither.
void draw_icon(gameSystem& game, int number, int x, int y, int shade)
{
    constexpr int cool_time = 925;
    item_icon_draw(game, get_skill_icon(game, number), x + 10, y + 13, shade, -1);
    if (skill_data(number).type == skill_type::passive) return;
    if (const int turns = game.battle_flg ? row_or(game.btlSkillCoolTime, number) : 0; turns > 0)
        return draw_rest(game, number, turns, x + 10, y + 13);
    const int rest = SkillCoolTimeGet(game, slot_of_shown(game), number);
    if (rest <= 0) return;
    draw_ptn_sub2(game, cool_time, x + 14, y + 56, 80, 80, 0, 100, shade);
    __setColor(game, shade == 100 ? yellow : 0x808000);
    game.font_size = 14;
    drawString_sub(game, number_text(rest), x + 58, y + 54, text_centred | text_outlined);
    game.font_size = 19;
}

// `number` is the real number, without the 351. A skill still to be learned shows its condition
// instead of its name: from 240 on the count of sublimations, below that the role's level.
std::u16string name_of(const gameSystem& game, int number, bool known)
{
    const Skill& skill = skill_data(number);
    if (known) return get_pname_chg(game, skill.name);
    const std::u16string level = get_str_large_numL(skill.level, 0);
    return number >= first_sublimation ? level + u"回昇華で習得" : u"ロールＬＶ" + level + u"で習得";
}

void draw_skill(gameSystem& game, int entry, int x, int y, bool cursor, int key)
{
    const bool known = entry < unlearned;
    const int number = known ? entry : entry - unlearned;
    // Full brightness takes a learned skill and, in battle, one that can be used now.
    const int shade = known && (!game.battle_flg || IsBtlSelectSkillUse(game, number)) ? 100 : 50;
    // A pressed button moves 3 pixels right and down, onto the shadow that draw_page has drawn
    // there. The touch area below is set from the unmoved x and y, so it does not shift under the
    // finger.
    const int sunk = key != 0 && IsKeyOshikomi(game, key) ? 3 : 0;
    window_draw(game, x + sunk, y + sunk, width, height, cursor ? window_lit_cell : window_cell, 1, shade, 100);
    if (key != 0) sys_key_req(game, key, x, y, width, height, 2);
    x += sunk;
    y += sunk;
    draw_icon(game, number, x, y, shade);
    __setColor(game, shade < 100 ? grey : cursor ? yellow : white);
    item_name_draw(game, name_of(game, number, known), x + 72, y + 13, 228, shade);
    draw_skill_facts(game, number, slot_of_shown(game), x, y, shade);
}

// While it lives, the role whose skills are shown stands in the slot for which one chooses: their values follow it.
class TriedRole {
public:
    // All slots are kept first. The role is then taken out of any slot where it already stands, so
    // that it does not count twice: with role 7 in slot 2 and slot 0 being chosen, slot 2 becomes
    // -1 and slot 0 becomes 7. Outside the role's page nothing changes.
    explicit TriedRole(gameSystem& game) : game_(game)
    {
        for (int slot = 0; slot < role_slots; ++slot) kept_[slot] = role_in(game, slot);
        if (!of_a_role(game)) return;
        const short role = game.useSkillTypeTbl[0];
        for (int slot = 0; slot < role_slots; ++slot)
            if (role_in(game, slot) == role) role_in(game, slot) = -1;
        role_in(game, menu_work(game).role_slot) = role;
    }
    // Writes every slot back, so the trial must not outlive the drawing and no role may be set
    // meanwhile: it would be lost.
    ~TriedRole()
    {
        for (int slot = 0; slot < role_slots; ++slot) role_in(game_, slot) = kept_[slot];
    }

private:
    gameSystem& game_;
    std::array<short, role_slots> kept_;
};

// `first` is the list index of the page's first cell and `offset` its shift while sliding. Without
// keys the page is a mere picture: no touch areas, no cursor. The trial role lasts until the
// function ends, so all the cells are drawn with it.
void draw_page(gameSystem& game, int first, int offset, bool with_keys)
{
    const TriedRole role(game);
    const int sheet = sheet_left(game);
    const bool cursor = with_keys && !cursor_on_tabs(game);
    for (int k = 0; k < cells_on_page; ++k) {
        // The steps are the cell's size and a gap: 370 + 22 across, 84 + 6 down.
        const int x = sheet + 54 + offset + 392 * (k % cell_columns), y = 86 + 90 * (k / cell_columns), i = first + k;
        if (i >= game.have_item_list_max) {
            empty_cell_draw(game, x, y, width, height);
            continue;
        }
        window_draw(game, x + 3, y + 3, width, height, window_cell, 1, 0, 50);
        draw_skill(game, game.have_item_list[i], x, y, cursor && i == game.itemIdx, with_keys ? KEY_DIR_0 + k : 0);
    }
}

void draw_description(gameSystem& game)
{
    __setColor(game, white);
    game.font_size = 17;
    const int middle = sheet_left(game) + 435;
    // Must come before the list is read below: with no entries the cursor points at nothing valid.
    if (game.have_item_list_max == 0)
        return drawString_sub(game, u"ロールがセットされていません。", middle, 35, text_centred | text_outlined);
    if (cursor_on_tabs(game)) return;
    // Brings a skill still to be learned back to its real number, 591 % 351 = 240, and leaves
    // learned ones as they are.
    const int skill = game.have_item_list[game.itemIdx] % unlearned;
    for (int line = 0; line < 2; ++line)
        drawString_sub(game, get_pname_chg(game, skill_setumei(skill, line)), middle, 24 + 22 * line,
                       text_centred | text_outlined);
}

// The role whose skills are shown, or the member that looks at the skills of a role.
void draw_below(gameSystem& game)
{
    constexpr int x = 295, y = 535;
    if (of_a_role(game)) {
        window_draw(game, {380, 530, 200, 94}, window_box);
        return ply_stat_one_draw(game, 380, 530, game.show_chr, 6, false, false);
    }
    // The first role_slots tabs can stand for a slot; a sublimation or beast tab among them has no
    // role to show. The index is checked before the table is read.
    if (game.battle_flg || game.selTab >= role_slots || row_or(game.useSkillTypeTbl, game.selTab) >= sublimation_tab)
        return;
    const int role = role_in(game, game.selTab);
    if (role < 0) return;
    draw_raised_window(game, {x, y, width, height}, window_dark);
    draw_role(game, role, x, y, 100, white);
}

void menu_stat_skill_ret(gameSystem& game)
{
    game.selTab = 0;
    menu_work(game).cursor_on_tabs = false;
    return_to_choices(game);
    kill_menu(game);
}

void menu_role_skill_ret(gameSystem& game)
{
    game.selTab = 0;
    menu_work(game).cursor_on_tabs = false;
    kill_menu(game);
    // The menu is taken off the stack first, so that one opened by the callback is not removed in
    // its place. The pointer is emptied before the call, so the callback no longer finds the page
    // in role mode and may open it anew.
    std::exchange(menu_work(game).after_role_skills, nullptr)(game);
}

}

// Also used from outside this page, so the skill comes as a real number, without the 351. Passive
// skills get dashes for both values and neither icons nor map.
void draw_skill_facts(gameSystem& game, int number, int slot, int x, int y, int shade)
{
    constexpr int magic_label = 838, strength_label = 839, healing_label = 840, wait_label = 841;
    const Skill& skill = skill_data(number);
    const bool passive = skill.type == skill_type::passive;
    __setColor(game, shade < 100 ? grey : white);
    const int label = heals(skill)                                                 ? healing_label
                      : !passive && BtlSkillModeGet(number) == magic_skill_command ? magic_label
                                                                                   : strength_label;
    draw_value(game, label, passive ? u"－" : power_text(skill, SecondRoleKoukaGet(game, slot, number)), x + 72, y + 49,
               118, shade);
    // Without a slot the skill's own wait is shown, unchanged by roles or equipment.
    const int wait = slot < 0 ? skill.recoil : SkillHandouGet(game, slot, number, 0);
    draw_value(game, wait_label, passive ? u"－" : number_text(wait) + u"%", x + 194, y + 49, 106, shade);
    if (passive) return;
    if (deals_damage(skill)) draw_weaknesses(game, number, x, y, shade);
    KanniSklTargetAreaDraw(game, number, shown_member(game), x + 313, y + 7, shade);
}

// One thing a step: an open explanation takes it whole, then a change of member, then the list.
// After a change of member the list is new, so it must not be stepped with the old input. Outside
// battle choosing a skill does nothing.
void menu_stat_skill_ctrl(gameSystem& game)
{
    if (of_a_role(game) && explains(game, chart_role_skills)) return;
    if (!of_a_role(game) && !game.battle_flg && step_member(game)) return open_member(game);
    const TabbedStep step = step_tabbed_list(game, game.selTab, game.useSkillTypeMax);
    if (step.chosen && game.battle_flg) return use_in_battle(game);
    if (step.tab != game.selTab) open_tab(game, step.tab);
}

void menu_stat_skill_draw(gameSystem& game)
{
    const int sheet = sheet_left(game);
    if (!of_a_role(game) && !game.battle_flg) draw_member_faces(game, !game.dialogFlg);
    draw_raised_window(game, {sheet, 8, 870, 520}, window_panel);
    window_draw(game, {sheet + 50, 20, 770, 50}, window_band);
    for (const int y : {74, 473}) draw_win_line(game, sheet + 22, y, 820, 100);
    drag_area_set_sub(game, 0, {sheet, 0, 870, 640});
    set_black_outlines(game);
    // While the page slides right, the one before it follows from the left: at 200 the neighbour
    // is drawn at 200 - 960 = -760. Sliding left, it is the one after, at +760. At rest the side
    // does not matter.
    const int slid = game.menu_pos_add_x, side = slid > 0 ? 1 : -1;
    if (slid == 0) draw_description(game);
    setClipPush(game);
    // Cuts both sliding pages off at the sheet's inner edges; without it they would run across the
    // faces and the frame.
    setClip(game, sheet + 34, 8, 802, 520);
    draw_page(game, game.itemIdxSta, slid, slid == 0 && !game.dialogFlg);
    // A jump target, if set, takes the place of the neighbouring page. Before the first page the
    // result is negative and nothing is drawn.
    const int next = game.menu_flick_jump_idx != -1 ? game.menu_flick_jump_idx : game.itemIdxSta - side * cells_on_page;
    if (slid != 0 && next >= 0) draw_page(game, next, slid - side * page_width, false);
    setClipPop(game);
    const int tabs = game.useSkillTypeMax;
    for (int i = 0; i < tabs; ++i)
        draw_list_tab(game, game.useSkillTabName[i], sheet + 515 - 80 * tabs + 160 * i, i == game.selTab,
                      IsKeyPad(game) && cursor_on_tabs(game), game.dialogFlg ? 0 : KEY_DIR_0 + first_tab_key + i, 140);
    draw_below(game);
    draw_chart(game);
    // The page marks and arrows appear for more than one page, and not during a slide.
    if (game.have_item_list_max <= cells_on_page || slid != 0) return;
    page_slot_draw(game, sheet + 435, 453, cells_on_page);
    menu_allow_draw(game, sheet + 6, sheet + 839, 268 - get_ptn_height(game, 749) / 2);
}

// The cursor goes back to the cells, as the new tab's list is what the player is to step through.
void open_skill_tab(gameSystem& game, int tab)
{
    menu_work(game).cursor_on_tabs = false;
    open_tab(game, tab);
}

void menu_role_skill_init(gameSystem& game, int role, Delegate on_return)
{
    // Must be set before open_tab, which lists by the page's mode, and must not be null: it is
    // both the sign of that mode and the function called on the way out.
    menu_work(game).after_role_skills = on_return;
    game.useSkillTypeMax = 2;
    // The two tabs are filled in by hand, where the members' page leaves that to
    // UseSkillTypeSetAll.
    game.useSkillTypeTbl[0] = static_cast<ubyte>(role);
    game.useSkillTypeTbl[1] = sublimation_tab;
    for (int i = 0; i < 2; ++i) game.useSkillTabName[i] = roleSkillTabStr[i];
    open_tab(game, 0);
    add_menu(game, menu_stat_skill_ctrl, menu_stat_skill_draw, menu_role_skill_ret);
}

void menu_stat_skill_init(gameSystem& game)
{
    // Comes before open_member, which takes up the tab it finds in selTab.
    game.show_chr = game.selTab = 0;
    open_member(game);
    add_menu(game, menu_stat_skill_ctrl, menu_stat_skill_draw, menu_stat_skill_ret);
}
