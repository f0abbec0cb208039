// The first page after a victory: rewards at the left, the party with its levels and roles at the right. Learned skills
// slide over the faces, and the treasures lie over all.
#include "battle/rules/requests.h"
#include "battle/screens/results.h"
#include "battle/screens/shared.h"
#include "core/store.h"
#include "core/table.h"
#include "core/text.h"
#include "data/growth.h"
#include "data/items.h"
#include "data/skills.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "input/input.h"
#include "menu/layout.h"
#include "party/party.h"
#include "script/script.h"
#include "state/play_time.h"

#include <algorithm>

namespace {

// Draws the victory page: rewards, a panel for each member, the remaining drop boost, and on top
// of these the learned skills and the treasures. battle_result_draw calls the parts from back to
// front and chooses by game.selPha which overlays and touch keys apply, so the order of the
// result_step values matters. Positions and sizes come from layout entries, read through
// result_rect, result_point and result_number, which put a common prefix before the name. Most of
// the code only reads game state, but drawing the skill notices also moves their slide forward,
// and text size and colour carry over from one part to the next.
constexpr int divider = 993;
constexpr int outlined = 4, centred = 1;

// Put before each name by the three result_ functions at the end, so names in this code are
// relative to it.
const std::string page = "battleResultLayoutData.";

void draw_divider(gameSystem& game, int x, int y, int width)
{
    // The picture is stretched by percent: a width of 300 from a picture of 200 gives 150. The
    // std::max avoids a division by zero for a picture without width.
    draw_ptn_sub2(game, divider, x, y, width * 100 / std::max(get_ptn_width(game, divider), 1), 100, 0, 100, 100);
}

// The views don't own their text, so what they point to must outlive the drawing. The callers here
// pass literals.
struct Reward {
    std::u16string_view name;
    std::string_view box, name_place, number_place, bonus_place;
    int value, bonus;
};

void draw_reward(gameSystem& game, const Reward& reward)
{
    const RectInt main = result_rect(game, "main"), box = result_rect(game, reward.box);
    // Digits stand half the text size apart.
    const int x = main.x + box.x, y = main.y + box.y, spacing = result_number(game, "m_num_size") / 2;
    // One window at the box's place and a second one below it by the margin.
    for (const int down : {0, result_number(game, "win_margin_y")})
        window_draw(game, x, y + down, box.width, box.height, window_inset, 1, 100, 100);
    const Pos2Int name = result_point(game, reward.name_place), number = result_point(game, reward.number_place);
    __setColor(game, white);
    set_text_size(game, result_number(game, "m_str_size"));
    drawString_sub(game, reward.name, x + name.x, y + name.y, outlined);
    set_text_size(game, result_number(game, "m_num_size"));
    draw_kazu_str_sub(game, reward.value, 0, x + number.x, y + number.y, 0, outlined, spacing, 0);
    __setColor(game, yellow);
    // The bonus takes its x from the amount, so both stand in one column; bonus_place supplies the
    // height alone.
    draw_kazu_str_sub(game, reward.bonus, 0, x + number.x, y + result_point(game, reward.bonus_place).y, 0, outlined,
                      spacing, 1);
}

void draw_rewards(gameSystem& game)
{
    const BattleScreens& kept = battle_screens(game);
    // During the rewards step the game's own figures for EXP and RP are shown, afterwards the
    // copies kept for the screen. Gold is read from the game in both cases.
    const bool open = game.selPha == result_step::rewards;
    const RectInt main = result_rect(game, "main");
    window_draw(game, main.x, main.y, main.width, main.height, window_wide, 1, 100, 100);
    draw_reward(game, {u"EXP", "exp_win", "exp_str_pos", "exp_num_pos", "exp_bonus_pos",
                       open ? game.btl_get_exp : kept.exp, open ? game.btl_get_exp_bonus : kept.exp_bonus});
    draw_reward(game, {u"RP", "rp_win", "rp_str_pos", "rp_num_pos", "rp_bonus_pos",
                       open ? game.btl_get_skill_point : kept.role_points,
                       open ? game.btl_get_skill_point_bonus : kept.role_points_bonus});
    draw_reward(game, {u"GOLD", "gold_win", "gold_str_pos", "gold_num_pos", "exp_bonus_pos", game.btl_get_gold,
                       game.btl_get_gold_bonus});
}

// One member's panel. Places count from its corner.
struct Panel {
    gameSystem& game;
    int x, y, spacing;

    // Adds a second prefix, so "lv_num_pos" is looked up as
    // "battleResultLayoutData.charaData.lv_num_pos".
    Pos2Int place(const char* name) const { return result_point(game, std::string("charaData.") + name); }
    int number(const char* name) const { return result_number(game, std::string("charaData.") + name); }
    void text(std::u16string_view words, int at_x, int at_y) const
    {
        drawString_sub(game, words, x + at_x, y + at_y, 0);
    }
    void value(long n, int at_x, int at_y) const
    {
        draw_kazu_str_sub(game, n, 0, x + at_x, y + at_y, 0, 0, spacing, 0);
    }
    // "now / most", `digits` wide, from the right.
    void share(long now, long most, int at_x, int at_y, int digits) const
    {
        value(most, at_x, at_y);
        text(u"/", at_x - digits * spacing, at_y);
        value(now, at_x - (digits + 1) * spacing - 1, at_y);
    }
    void dashes(int count, int at_x, int at_y) const
    {
        // Text runs to the right, so the start is moved back until the last dash stands at at_x.
        // Seven dashes with a spacing of 9 start 54 further left.
        text(std::u16string(static_cast<std::size_t>(count), u'-'), at_x - (count - 1) * spacing, at_y);
    }
};

void draw_face(const Panel& p, int member, int character)
{
    constexpr int first_face = 1507;
    const Pos2Int at = p.place("face_pos");
    // A member without HP is drawn twice at half strength, the second time shifted, which gives a
    // doubled, faded face.
    if (p.game.btl_chr_hp[member] > 0) return draw_picture(p.game, first_face + character, p.x + at.x, p.y + at.y);
    const Pos2Int shift = p.place("face_offset_pos");
    draw_picture(p.game, first_face + character, p.x + at.x, p.y + at.y, 100, 50);
    draw_picture(p.game, first_face + character, p.x + at.x + shift.x, p.y + at.y + shift.y, 100, 50);
}

void draw_level(const Panel& p, int character)
{
    constexpr int last_level = 997;
    const Pos2Int lv = p.place("lv_str_pos"), level = p.place("lv_num_pos"), next = p.place("next_num_pos");
    const int stored = p.game.scr_hensu[word.level[character]];
    p.text(u"LV", lv.x, lv.y);
    // Levels are stored from 0, so a stored 0 is shown as 1.
    p.value(stored + 1, level.x, level.y);
    p.text(u"NEXT EXP", p.place("next_str_pos").x, lv.y);
    // A stored 998 is shown as level 999 and has no next one, so dashes take the place of the
    // number. A stored 997 still shows its EXP.
    if (stored > last_level) return p.dashes(7, next.x, level.y);
    // The table has two entries for each character, and sint_get is given the first of them.
    p.value(sint_get(p.game.scr_hensu, word.exp[2 * character]), next.x, level.y);
}

void draw_role(const Panel& p, int character, int slot)
{
    constexpr int emblems[] = {834, 835, 836};
    // Slots lie one after another with four characters each: slot 1 of character 2 is entry 6. A
    // negative role means an empty slot.
    const int role = p.game.scr_hensu[word.role_slot[character + 4 * slot]];
    if (role < 0) return;
    // Slot 0 stands at the given place, slot 1 is moved by both parts of the margin, and slot 2 by
    // the vertical part alone. With positive margins this makes one role above and two side by
    // side below.
    const auto at = [&](const char* place, const char* margin) {
        const Pos2Int first = p.place(place), step = p.place(margin);
        return Pos2Int{first.x + (slot == 1 ? step.x : 0), first.y + (slot > 0 ? step.y : 0)};
    };
    const Pos2Int icon = at("role_icon_pos", "role_icon_margin"), lv = at("role_lv_str", "lv_str_margin"),
                  level = at("role_lv", "lv_margin"), next = at("role_str", "role_str_margin"),
                  points = at("role_num_pos", "role_num_margin");
    const int reached = RoleLvGet(p.game, role), most = RoleMaxLvGet(p.game, role);
    // The clamp keeps the index inside the three emblems whatever class is returned.
    draw_picture(p.game, emblems[std::clamp(RoleClassGet(role), 0, 2)], p.x + icon.x, p.y + icon.y,
                 p.number("role_icon_scale"));
    p.text(u"LV", lv.x, lv.y);
    p.share(reached, most, level.x, level.y, 3);
    p.text(u"NEXT", next.x, next.y);
    if (reached < most) {
        const int earned = RoleExpGet(p.game, role), missing = RoleNextExpGet(p.game, role);
        // RoleNextExpGet is used as what is still missing, so the full need is the sum: 300 earned
        // and 200 missing show as 300/500.
        return p.share(earned, earned + missing, points.x, points.y, 5);
    }
    // At the highest level dashes replace both numbers. The offsets repeat those of share with 5
    // digits, so the columns stay in line with the other roles; a change there has to be made
    // here, too.
    p.dashes(5, points.x, points.y);
    p.text(u"/", points.x - 5 * p.spacing, points.y);
    p.dashes(5, points.x - 6 * p.spacing - 1, points.y);
}

// Over the panel's edge, as long as the page is open.
void draw_level_up(const Panel& p, int member)
{
    constexpr int level_up = 1028;
    // Waits until the rewards step is over, and needs at least one level won.
    if (p.game.selPha == result_step::rewards || battle_screens(p.game).levels_won[member] <= 0) return;
    const Pos2Int lv = p.place("lv_str_pos");
    draw_picture(p.game, level_up, p.x + lv.x - 4, p.y + lv.y - 40);
}

void draw_member(gameSystem& game, int member)
{
    constexpr int corner_top = 958, corner_bottom = 963;
    const int character = game.scr_hensu[word.formation[member]];
    // An empty place in the formation draws nothing, but the panels below it keep their position.
    if (character < 0) return;
    const Pos2Int first = result_point(game, "chara_pos"), size = result_point(game, "charaData.size");
    const int text_size = result_number(game, "charaData.m_str_size");
    // Half the text size serves as spacing, as with the rewards. The panel keeps a reference to
    // game and is meant to live no longer than this call.
    const Panel p{game, first.x, first.y + member * result_number(game, "m_chara_margin_y"), text_size / 2};
    window_draw(game, p.x, p.y, size.x, size.y, window_panel, 1, 100, 100);
    draw_face(p, member, character);
    draw_picture(game, corner_top, p.x, p.y);
    draw_picture(game, corner_bottom, p.x, p.y + size.y - 40);
    __setColor(game, brown);
    const Pos2Int name = p.place("name_pos"), hp = p.place("hp_str_pos"), hp_value = p.place("hp_num_pos");
    set_text_size(game, p.number("m_name_size"));
    p.text(get_chr_name(game, character), name.x, name.y);
    // Back to the common size after the name; level, HP and roles below are all written in it.
    set_text_size(game, text_size);
    draw_level(p, character);
    p.text(u"HP", hp.x, hp.y);
    p.share(game.btl_chr_hp_write[member], game.btl_chr_hp_max[member], hp_value.x, hp_value.y, 5);
    for (int role = 0; role < 3; ++role) draw_role(p, character, role);
    const RectInt line = result_rect(game, "charaData.line");
    const Pos2Int step = p.place("line_ofs");
    // Six lines in two columns and three rows: i = 3 is the right one of the second row.
    for (int i = 0; i < 6; ++i)
        draw_divider(game, p.x + line.x + step.x * (i % 2), p.y + line.y + step.y * (i / 2), line.width);
    // Comes last so that the sign lies over the face and the panel's edge.
    draw_level_up(p, member);
}

// What is left of the hour in which enemies drop more.
void draw_drop_boost(gameSystem& game)
{
    constexpr int icon = 697, seconds_an_hour = 3600;
    // Entry 3 switches the boost on; entries 0 to 2 hold its start in hours, minutes and seconds
    // of play time.
    if (game.scr_hensu[word.drop_boost[3]] == 0) return;
    const RectInt main = result_rect(game, "main"), box = result_rect(game, "time_win");
    const int x = IsIPhoneXMode(game) ? box.x : main.x + (main.width - box.width) / 2, y = main.y + box.y;
    const Pos2Int picture = result_point(game, "drop_ptn_pos"), time = result_point(game, "time");
    window_draw(game, x, y, box.width, box.height, window_inset, 1, 100, 100);
    draw_picture(game, icon, x + picture.x, y + picture.y, result_number(game, "ptn_scale"));
    const auto part = [&](int i) { return game.scr_hensu[word.drop_boost[i]]; };
    // Start plus one hour minus now, in seconds; the play time is divided by 1000 for that. A
    // start of 2:10:05 is 7805, so at 8405 there are 3000 left, shown as 0:50:00.
    const int left = part(0) * seconds_an_hour + part(1) * 60 + part(2) + seconds_an_hour -
                     static_cast<int>(now_get_game_time(game, game.now_time) / 1000);
    // Window and icon are already drawn at this point, so a boost that has run out leaves them
    // without a time.
    if (left <= 0) return;
    const std::string text =
        std::to_string(left / 3600) + ":" + zero_fill(left / 60 % 60, 2) + ":" + zero_fill(left % 60, 2);
    __setColor(game, white);
    game.font_size = 19;
    drawString_sub(game, utf16(text), x + time.x, y + time.y, outlined);
}

void draw_notice(gameSystem& game, int member, int number, int slide)
{
    const RectInt box = result_rect(game, "skillData.main");
    const Pos2Int text = result_point(game, "skillData.skill_str");
    // slide counts to the left of the resting place: at 0 the notice has arrived.
    const int x = box.x - slide, y = box.y + member * result_number(game, "skillData.margin_y");
    window_draw(game, x, y, box.width, box.height, window_inset, 1, 100, 100);
    __setColor(game, yellow);
    drawString_sub(game, get_pname_chg(game, skill_data(game.btl_get_skill[member][number]).name) + u"を習得",
                   x + text.x, y + text.y, outlined);
}

// Each new one slides in over the last one of its member.
void battle_result_skill_draw(gameSystem& game)
{
    constexpr int speed = 27;
    const Pos2Int first = result_point(game, "chara_pos"), size = result_point(game, "charaData.size");
    const int shown = battle_screens(game).notice;
    // The slide moves on by 27 with each call and stops at 0, so this must be called once for each
    // frame. Whoever starts the next notice has to set the distance again.
    game.ResultSkillWinMove = static_cast<short>(std::max(game.ResultSkillWinMove - speed, 0));
    setClipPush(game);
    // The clip spans four panels, the height of one plus three margins, so notices appear from
    // behind its edge.
    setClip(game, first.x, first.y, size.x, size.y + 3 * result_number(game, "m_chara_margin_y"));
    game.font_size = 17;
    for (int member = 0; member < members_of(game); ++member) {
        // For a member with two notices, shown = 1 leaves notice 0 in place while notice 1 slides
        // over it. From shown = 2 on, notice 1 stays and nothing new comes. At shown = 0 last is
        // -1, so nothing lies beneath the first.
        const int count = notices_of(game, member), last = std::min(shown, count) - 1;
        if (last >= 0) draw_notice(game, member, last, 0);
        if (shown < count) draw_notice(game, member, shown, game.ResultSkillWinMove);
    }
    setClipPop(game);
    game.font_size = 19;
}

std::u16string name_of_treasure(const gameSystem& game, int i)
{
    const int item = game.getItem[i], kind = item_data(item).kind;
    const bool weapon = kind & item_kind::weapon, armour = kind & (item_kind::body_armour | item_kind::head_armour);
    // A negative place means that the piece could not be kept, and a message stands in for its
    // name. These checks must come before the lookups below, which would use the place as an
    // index.
    if (weapon && game.getWepSetIdx[i] < 0) return u"武器はこれ以上持てない";
    if (armour && game.getAmrSetIdx[i] < 0) return u"防具はこれ以上持てない";
    if (weapon) return GetWeaponName(game, game.getWepSetIdx[i]);
    if (armour) return GetArmorName(game, game.getAmrSetIdx[i]);
    return std::u16string(GetItemName(item));
}

}

// These three are outside the unnamed namespace because the item page reads the same layout
// entries.
RectInt result_rect(gameSystem& game, std::string_view name) { return layout_rect(game, page + std::string(name)); }
Pos2Int result_point(gameSystem& game, std::string_view name) { return layout_point(game, page + std::string(name)); }
int result_number(gameSystem& game, std::string_view name) { return layout_number(game, page + std::string(name)); }

void set_text_size(gameSystem& game, int size)
{
    constexpr int keep = 999;
    // 999 leaves the size alone, a negative value changes the current one, others replace it. At
    // 19, -2 gives 17, and a second call with -2 gives 15, so the order of calls matters for
    // relative sizes.
    if (size != keep) game.font_size = size < 0 ? game.font_size + size : size;
}

void battle_result_drop_draw(gameSystem& game)
{
    constexpr int most_height = 540;
    const int count = game.get_item_cnt;
    const RectInt main = result_rect(game, "dropData.main"), line = result_rect(game, "dropData.line2"),
                  details = result_rect(game, "dropData.btn");
    RectInt item = result_rect(game, "dropData.item");
    Pos2Int step = result_point(game, "dropData.item_margin");
    int scale = result_number(game, "dropData.icon_scale");
    // The room below the fixed part is shared out among count / 2 steps. With a height of 120 and
    // 12 treasures, 420 / 6 = 70; if the step was 100, an icon scale of 80 becomes 56 and an item
    // height of 60 becomes 42.
    if (const int fits = (most_height - main.height) / std::max(count / 2, 1); fits < step.y) { // many stand closer
        scale = scale * fits / step.y;
        item.height = item.height * fits / step.y;
        // Has to follow the two lines above, which still divide by the old step.
        step.y = fits;
    }
    // Grows by one step for every two treasures and stays centred on 320. After the squeeze above,
    // main.height plus the steps is at most 540.
    const int height = main.height + step.y * (count / 2), top = 320 - height / 2;
    back_mesh_draw(game, 127);
    window_draw(game, main.x, top, main.width, height, window_panel, 1, 100, 100);
    const int title_y = top + result_number(game, "dropData.m_title_y"), middle = main.x + main.width / 2;
    window_draw(game, middle - 150, title_y - 6, 300, 38, window_inset, 1, 100, 100);
    __setColor(game, yellow);
    set_text_size(game, result_number(game, "dropData.m_title_size"));
    drawString_sub(game, u"入手したお宝", middle, title_y, outlined | centred);
    draw_divider(game, main.x + line.x, top + line.y, line.width);
    set_text_size(game, result_number(game, "dropData.m_item_name_size"));
    const int icon_x = result_number(game, "dropData.icon_x");
    for (int i = 0; i < count; ++i) {
        // Two columns centred on 480: with a width of 300 and a step of 320 they start at 170 and
        // 490. A single treasure stands in the middle at 330, while the odd last one of several
        // stays at the left.
        const int x = 480 + i % 2 * step.x - (item.width + (count > 1 ? step.x : 0)) / 2,
                  y = top + item.y + step.y * (i / 2);
        // The icon's scaled width also serves as its height when it is centred in the row, and it
        // pushes the name to the right.
        const int icon = get_item_icon(game.getItem[i]), size = get_ptn_width(game, icon) * scale / 100;
        window_draw(game, x, y, item.width, item.height, window_inset, 1, 100, 100);
        draw_picture(game, icon, x + icon_x, y + item.height / 2 - size / 2, scale);
        __setColor(game, white);
        drawString_sub(game, name_of_treasure(game, i), x + icon_x + result_number(game, "dropData.name_x") + size,
                       y + item.height / 2 - game.font_size / 2, outlined);
    }
    const int button_y = top + height + details.y;
    // The returned offset is added to the label in both directions, so the text moves together
    // with the button.
    const int sunk = draw_win_cur_area(game, 480 - details.width / 2, button_y, details.width, details.height,
                                       window_button, details_key);
    set_text_size(game, result_number(game, "dropData.m_btn_str_size"));
    __setColor(game, white);
    drawString_sub(game, u"アイテム詳細", 480 + sunk, button_y + details.height / 2 - game.font_size / 2 + sunk,
                   outlined | centred);
    game.font_size = 19;
    // Two touch areas reach from the screen's edges to 390 and from 570 on. The strip between them
    // stays free for the button, which is centred on 480.
    sys_key_req(game, close_key + 1, -game.screen_ofx, 0, 390 + game.screen_ofx, 640, 2);
    sys_key_req(game, close_key + 2, 570, 0, 390 + game.screen_ofx, 640, 2);
}

void battle_result_draw(gameSystem& game)
{
    constexpr int back_icon = 816, on = 850, below_the_bar = 64;
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
    // The backdrop darkens with the opening animation: a time of 3 gives 50, and 6 the full 100.
    back_mesh_draw(game, game.dialogAniTimeBtl * 100 / 6);
    draw_rewards(game);
    // At most four panels, even if the party were larger.
    for (int i = 0; i < std::min(members_of(game), 4); ++i) draw_member(game, i);
    draw_drop_boost(game);
    // Holds for later steps as well, so the notices stay in place beneath the treasures.
    if (game.selPha >= result_step::first_skills) battle_result_skill_draw(game);
    if (game.selPha == result_step::treasures) {
        battle_result_drop_draw(game);
        menuSoftButtonDraw(game, back_icon, on, 1, close_key, white);
    } else if (game.selPha < result_step::treasures) {
        sys_key_req(game, result_key, -game.screen_ofx, below_the_bar, game.screen_width,
                    game.screen_height - below_the_bar, 2);
    }
    // Effects are drawn last, over the panels and overlays.
    draw_req_effect(game);
}
