// The raising of roles, which priests and priestesses offer: the roles of a member beside its portrait.
#include "core/text.h"
#include "data/roles.h"
#include "data/skills.h"
#include "effects/effects.h"
#include "growth/growth.h"
#include "growth/screens.h"
#include "growth/sublimation.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using State = SublimationScreen::State;

// The two key numbers are used twice each, once where the question or message is drawn and once
// where its answer is read, so both places must keep the same number. The count of rows likewise
// serves the drag, the choice and the drawing.
constexpr int rows = 6, first_answer_key = 24, message_key = 26, raised_effect = 444;

// Puts the screen's prefix before a short name, so "list_win" is looked up as
// "shoukaMenuLayoutData.list_win".
std::string named(const char* value) { return std::string("shoukaMenuLayoutData.") + value; }
RectInt rect(gameSystem& game, const char* value) { return layout_rect(game, named(value)); }
Pos2Int point(gameSystem& game, const char* value) { return layout_point(game, named(value)); }
int number(gameSystem& game, const char* value) { return layout_number(game, named(value)); }

State& state_of(gameSystem& game) { return growth_screens(game).sublimation.state; }
// Does not look at the length of the list. The entry means something only while have_item_list_max
// is above 0, which step_list and draw_prospect test before they get here.
int role_here(const gameSystem& game) { return game.have_item_list[game.itemIdx]; }
std::u16string skill_name(const gameSystem& game, int skill) { return get_pname_chg(game, skill_data(skill).name); }

// Runs on opening and whenever another member is shown. Cursor and scroll go back to the top
// because the old position may lie beyond the new list, and the drag is set up last because it
// needs the new count.
void list_roles(gameSystem& game)
{
    game.itemIdx = game.itemIdxSta = 0;
    ShoukaListSet(game, shown_member(game));
    drag_button_init(game, 0, rect(game, "list_win").width, number(game, "list_margin_y"), game.have_item_list_max,
                     rows, 1, 0);
}

// ---- logic

void choose(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    if (const std::u16string_view refusal = why_not_raised(game, role_here(game)); !refusal.empty()) {
        // A refusal changes nothing in the game: the reason is copied into the message, and
        // reading it leads back to the list.
        open_message(game, {std::u16string(refusal)});
        state_of(game) = State::tells;
        return;
    }
    open_question(game);
    state_of(game) = State::asks;
}

void step_list(gameSystem& game)
{
    constexpr int below_top = 8, shorter = 16;
    // Leaving comes before all other input of the step. It only starts the slide; the screen is
    // still up until shouka_ctrl learns that the panel has left and calls close.
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        panel_leaves(game);
        return;
    }
    // Ends the step here, so that a touch in the same step cannot choose a row from the list that
    // was just exchanged.
    if (step_member(game)) return list_roles(game);
    const RectInt main = rect(game, "main"), win = rect(game, "win"), row = rect(game, "list_win");
    // The count is tested first: with an empty list neither the drag nor choose runs, and
    // role_here is not asked for an entry that is not there.
    const bool chosen =
        game.have_item_list_max > 0 &&
        drag_list_ctrl(game, main.y + win.y + row.y + below_top, win.height - shorter, game.have_item_list_max, rows);
    if (chosen) choose(game);
}

void step_question(gameSystem& game)
{
    const Answer given = dialog_ctrl(game, first_answer_key);
    if (given == Answer::open) return;
    // No goes straight back to the list. Yes starts the effect at the middle of the panel's width,
    // but the role itself stays as it is until the effect has ended.
    state_of(game) = given == Answer::yes ? State::raises : State::lists;
    if (state_of(game) == State::lists) return;
    const RectInt main = rect(game, "main");
    begin_moment(game, raised_effect, {main.x + main.width / 2, 320});
}

void raise_role(gameSystem& game)
{
    std::vector<std::u16string> news{u"昇華しました。"};
    // The skills must be asked for before ShoukaOk. Afterwards "the next raise" would be the one
    // after this, and the message would name the wrong skills. Places holding -1 are left out, so
    // the message has one to three lines.
    for (const int skill : skills_of_next_raise(game, role_here(game)))
        if (skill >= 0) news.push_back(u"昇華スキル『" + skill_name(game, skill) + u"』を習得しました。");
    ShoukaOk(game, role_here(game));
    open_message(game, std::move(news));
    state_of(game) = State::tells;
}

// The message that opened it goes on.
void close(gameSystem& game)
{
    game.scr_hensu[word.facility] = 1;
    game.scr_hensu[word.facility_kind] = 0;
    game.scr_flg[flag.side_screen] = 0;
    // shouka_ctrl sets this bit again in each step, also in the one that closes. It calls close
    // after setting it, so the bit stays cleared.
    game.cptDrw &= ~ask_higher_roles;
    game.sftKeyChg = label_menu;
    game.sftKeyChg2 = label_map;
    game.shared_data.key_spr_not_draw = 0;
    release_member_bust(game);
    game.not_flip_cnt = 1;
    // Drops the keys of the step that left.
    clearKeyData(game);
    MapBloomOn(game);
}

// ---- drawing

void draw_emblem(gameSystem& game, int role, int x, int y, int shade)
{
    constexpr int first_emblem = 834, star = 761, no_star = 763, scale = 70, above_stars = 6;
    const RectInt box = rect(game, "icon_win");
    const int emblem = first_emblem + RoleClassGet(role);
    window_draw(game, x + box.x, y + box.y, box.width, box.height, window_inset, 1, shade, 100);
    // Centres the scaled picture in its box, then lifts it by 6 to leave room for the stars. A
    // picture 64 wide is 44 wide at 70 percent, so in a box of 60 it starts at (60 - 44) / 2 = 8.
    draw_ptn_sub2(game, emblem, x + box.x + (box.width - get_ptn_width(game, emblem) * scale / 100) / 2,
                  y + box.y + (box.height - get_ptn_height(game, emblem) * scale / 100) / 2 - above_stars, scale, scale,
                  0, 100, shade);
    // Four places, 14 apart, filled from the left: a count of 2 gives two stars and two empty
    // places. They keep full brightness even in a dimmed row.
    for (int i = 0; i < 4; ++i)
        draw_ptn_sub2(game, i < GetShoukaCount(game, role) ? star : no_star, x + box.x + 1 + 14 * i, y + box.y + 43,
                      100, 100, 0, 100, 100);
}

void draw_levels(gameSystem& game, int role, int x, int y, int shade)
{
    constexpr int level_label = 629, slash = 633;
    const RectInt box = rect(game, "lv_win");
    const Pos2Int most = point(game, "lv_pos");
    window_draw(game, x + box.x, y + box.y, box.width, box.height, window_inset, 1, shade, 100);
    draw_ptn_sub2(game, level_label, x + box.x + 10, y + box.y + 4, 100, 100, 0, 100, shade);
    draw_ptn_sub2(game, slash, x + box.x + 66, y + box.y + 4, 100, 100, 0, 100, shade);
    // Both numbers are aligned at their right end, 46 apart, so that one, two or three digits stay
    // on their own side of the slash.
    _drawStringRight(game, number_text(RoleLvGet(game, role)), x + box.x + most.x - 42, y + box.y + most.y);
    _drawStringRight(game, number_text(RoleMaxLvGet(game, role)), x + box.x + most.x + 4, y + box.y + most.y);
}

void draw_cost(gameSystem& game, int role, int x, int y, int shade)
{
    constexpr int gold = 691, scale = 60;
    const RectInt box = rect(game, "exp_win");
    const Pos2Int at = point(game, "exp_pos");
    const int cost = GetShoukaGold(game, role);
    window_draw(game, x + box.x, y + box.y, box.width, box.height, window_inset, 1, shade, 100);
    draw_ptn_sub2(game, gold, x + box.x + 2, y + box.y + (box.height - get_ptn_height(game, gold) * scale / 100) / 2,
                  scale, scale, 0, 100, shade);
    _drawStringRight(game, cost < 0 ? u"--------" : number_text(cost), x + box.x + at.x + 10, y + box.y + at.y);
}

void draw_role_row(gameSystem& game, int entry, int x, int y, bool cursor)
{
    const RectInt size = rect(game, "list_win"), name = rect(game, "name_win");
    // Must come before the list is read: a list shorter than the window, or a row past its end
    // during a drag, gets an empty cell.
    if (entry >= game.have_item_list_max) return empty_cell_draw(game, x, y, size.width, size.height);
    // A dimmed role can still be chosen; choose then tells why it cannot be raised. The rules are
    // asked anew at each drawing, so the rows follow a raise without the list being filled again.
    const int role = game.have_item_list[entry], shade = CanShouka(game, role) ? 100 : 50;
    window_draw(game, x + 3, y + 3, size.width, size.height, window_cell, 1, 0, 50);
    window_draw(game, x, y, size.width, size.height, cursor ? window_lit_cell : window_cell, 1, shade, 100);
    draw_emblem(game, role, x, y, shade);
    // Grey goes before yellow: the name of a role that cannot be raised stays grey under the
    // cursor, and the lit cell alone shows the place.
    __setColor(game, shade < 100 ? grey : cursor ? yellow : white);
    item_name_draw(game, roleNameTbl[role], x + name.x, y + name.y, name.width, shade);
    __setColor(game, shade == 100 ? white : grey);
    game.font_size = 16;
    draw_levels(game, role, x, y, shade);
    draw_cost(game, role, x, y, shade);
    game.font_size = 19;
}

void draw_roles(gameSystem& game, RectInt main, bool active)
{
    const RectInt win = rect(game, "win"), row = rect(game, "list_win");
    const Pos2Int bar = point(game, "bar");
    const int pitch = number(game, "list_margin_y"), x = main.x + win.x + row.x, top = main.y + win.y + row.y;
    // Touch areas are set only while the list takes input, so that no row answers under a
    // question, a message or a moving panel.
    if (active)
        drag_area_set_sub(game, 0, {x, top, row.width, pitch * rows},
                          {.max = rows, .width = row.width, .height = row.height, .addy = pitch});
    int y = top, first = game.itemIdxSta;
    const bool moves = active && drag_button_draw_ctrl(game, 0, y, first);
    setClipPush(game);
    setClip(game, main.x + win.x, main.y + win.y + 6, win.width, win.height - 9);
    // While the list moves, a row is cut at either edge, so one more is drawn and the clip trims
    // it. No row wears the cursor during that time.
    for (int r = 0; r < rows + moves; ++r)
        draw_role_row(game, first + r, x, y + pitch * r, !moves && first + r == game.itemIdx);
    setClipPop(game);
    const int step = number(game, "bar_h");
    // The length counts the possible first rows. With 9 roles and 6 rows there are 4, so the bar
    // spans 4 steps and itemIdxSta runs from 0 to 3. Fewer roles than rows would give zero or
    // less, which is held at 0.
    draw_item_bar_analog(game, main.x + bar.x, main.y + bar.y, number(game, "bar_size"),
                         std::max(0, game.have_item_list_max - rows + 1) * step, step, game.itemIdxSta * step);
}

void draw_gold(gameSystem& game, RectInt main)
{
    constexpr int gold = 691, width = 210, scale = 75;
    const int x = main.x + (main.width - width) / 2, y = main.y + number(game, "gold_win_y");
    window_draw(game, {x, y, width, 40}, window_plate);
    // Dividing by 200 takes half of the scaled height: a picture 40 high at 75 percent is 30 high
    // and starts 15 above the middle of the plate.
    draw_ptn_sub2(game, gold, x + 20, y + 20 - get_ptn_height(game, gold) * scale / 200, scale, scale, 0, 100, 100);
    __setColor(game, white);
    game.font_size = 19;
    _drawStringRight(game, number_text(sint_get(game.scr_hensu, word.gold)), x + width - 40, y + 10);
}

// What the next raise brings.
void draw_prospect(gameSystem& game)
{
    constexpr int x = 100, y = 532, width = 760;
    if (game.have_item_list_max == 0) return;
    draw_raised_window(game, {x, y, width, 94}, window_dark);
    __setColor(game, brown);
    game.font_size = 17;
    const int role = role_here(game), most = RoleMaxLvGet(game, role), skill = skills_of_next_raise(game, role)[0];
    const int middle = x + width / 2;
    // Has to come before the levels are written, as the sum below would otherwise promise a
    // maximum beyond the highest. For a role that can go on, a maximum of 40 reads as 40 → 60.
    if (GetShoukaGold(game, role) < 0)
        return drawString_sub(game, u"これ以上は昇華できません。", middle, y + 38, text_centred);
    const std::u16string levels = u"最大ＬＶ " + number_text(most) + u" → " + number_text(most + role_levels_a_raise);
    // Without a skill the levels stand alone at mid height; with one they move up to make room for
    // its two lines of description.
    if (skill < 0) return drawString_sub(game, levels, middle, y + 38, text_centred);
    drawString_sub(game, levels + u"　　昇華スキル『" + skill_name(game, skill) + u"』", middle, y + 12, text_centred);
    for (int line = 0; line < 2; ++line)
        drawString_sub(game, get_pname_chg(game, skill_setumei(skill, line)), middle, y + 38 + 22 * line, text_centred);
}

}

void shouka_init(gameSystem& game)
{
    state_of(game) = State::lists;
    game.scr_flg[flag.side_screen] = 1;
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    game.shared_data.key_spr_not_draw = 1;
    game.player_max = player_num_get(game);
    // The member must be set before list_roles, which reads shown_member to know whose roles to
    // list.
    show_member(game, 0);
    list_roles(game);
    draw_2d_req_init(game);
    MapBloomOff(game);
    panel_comes(game);
}

// Runs one state per step. The list leads to a message when the role is refused, else to the
// question; no leads back to the list, yes to the effect, and its end to the raise and its
// message. Once that is read the list returns with cursor and scroll where they were, since
// list_roles is not called again.
void shouka_ctrl(gameSystem& game)
{
    game.cptDrw |= ask_higher_roles;
    const SlideStep slides = menu_fade_update(game);
    if (slides == SlideStep::has_left) return close(game);
    // While the panel slides or the explanation is up, no state advances.
    if (slides == SlideStep::moves || explains(game, chart_sublimation)) return;
    switch (state_of(game)) {
    case State::lists: return step_list(game);
    case State::asks: return step_question(game);
    case State::raises:
        if (moment_is_over(game)) raise_role(game);
        return;
    case State::tells:
        if (message_is_read(game, message_key)) state_of(game) = State::lists;
    }
}

void shouka_draw(gameSystem& game)
{
    const auto [slid, ground_alpha] = get_fade_ofsY(game);
    draw_menu_back_alpha(game, ground_alpha);
    // The panel waits until the ground behind it is fully there.
    if (ground_alpha < 100) return;
    const State state = state_of(game);
    // Matches the conditions under which shouka_ctrl lets the list take input; the two should
    // change together.
    const bool active = slid == 0 && state == State::lists && !chart_is_open(game);
    RectInt main = rect(game, "main");
    main.y += slid;
    draw_member_bust(game);
    draw_member_faces(game, active);
    draw_raised_window(game, main, window_panel);
    set_black_outlines(game);
    draw_roles(game, main, active);
    draw_gold(game, main);
    // This window has a fixed place and does not follow the slide, so it waits until the panel
    // rests.
    if (slid == 0) draw_prospect(game);
    if (state == State::raises) draw_moment(game);
    if (state == State::tells) draw_message(game, message_key);
    if (state == State::asks)
        draw_question(game, std::u16string(roleNameTbl[role_here(game)]) + u"を昇華しますか？", u"昇華する",
                      first_answer_key);
    draw_chart(game);
}
