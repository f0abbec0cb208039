// The places where the party has been, beside the map of the world: choosing one carries the party there.
#include "core/table.h"
#include "data/dialogs.h"
#include "data/fields.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "field/travel.h"
#include "field/vehicles.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "menu/work.h"
#include "menu/world_picture.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Six places are visible at a time. The keys of the answers start above go_key, so the two can't
// be confused.
constexpr int rows = 6, go_key = 10, first_answer_key = 12;

std::string named(const char* value) { return std::string("worldmapLayoutData.") + value; }
RectInt rect(gameSystem& game, const char* value) { return layout_rect(game, named(value)); }
int number(gameSystem& game, const char* value) { return layout_number(game, named(value)); }

TravelPage& page(gameSystem& game) { return menu_work(game).travel; }
int places(gameSystem& game) { return page(game).places; }
// The field number under the cursor. It means something only if the list has entries, so the
// drawing checks places first, and the question is reached only from a list that isn't empty.
int chosen(const gameSystem& game) { return game.shop_item_list[game.itemIdx]; }

// Takes the page down and gives control back. Mode 0 returns to the phase kept in bk_gamPha;
// otherwise the facility's words are set, so that the facility goes on.
void close(gameSystem& game, int mode)
{
    if (mode == 0) {
        game.sftKeyChg = label_menu;
        game.sftKeyChg2 = label_map;
        game.gamPha = game.bk_gamPha;
        game.ply_next_pos_wait = 5;
    } else {
        game.scr_hensu[word.facility] = 1;
        game.scr_hensu[word.facility_kind] = 0;
    }
    game.cptDrw &= ~ask_travel;
    game.shared_data.key_spr_not_draw = 0;
    image_delete(game, image_slot::screen);
    free_system_picture(game, w_mapt_ptn);
    game.not_flip_cnt = 1;
    // The wait and the cleared keys stop the press that ended this page from acting on what comes
    // next.
    game.joy_wait = 3;
    clearKeyData(game);
    MapBloomOn(game);
}

// Runs once per step while the screen closes, and does nothing more until the wipe has ended. Then
// the page is closed first and the journey started last.
void depart(gameSystem& game, int mode)
{
    disp_efe_ctrl(game);
    if (!(game.efe_draw_flg & wipe_ended)) return;
    const int field = chosen(game);
    game.efe_draw_flg = 0;
    game.menu_open_flg = 0;
    close(game, mode);
    // This must follow close, which has just set the word to 1 for this mode.
    if (mode == 1) game.scr_hensu[word.facility] = 0; // its message is left behind
    travel_to(game, field);
}

void ask(gameSystem& game, int mode)
{
    snd_req_sub(game, confirm_sound, 1);
    // On the field travel may be forbidden, and refuses_travel has then already told the player
    // why. The state stays on the list. In a facility there is no such check.
    if (mode == 0 && refuses_travel(game)) return;
    page(game).state = TravelPage::asks;
    game.selAsk = 0;
}

void step_list(gameSystem& game, int mode)
{
    constexpr int bar_top = 127, bar_length = 360;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        // This only starts the slide. The page is closed by menu_world_map_ctrl once the panel has
        // left.
        panel_leaves(game);
        return;
    }
    // Leaving is handled above this line, so that an empty list can still be left. Nothing below
    // may run without an entry to choose.
    if (places(game) == 0) return;
    const bool goes = get_sc_key_idx(game.joyOldOffTrg) == go_key;
    // The button and the list lead to the same question. When the button is pressed,
    // drag_list_ctrl isn't called, so the cursor can't move in that step.
    if (goes || drag_list_ctrl(game, bar_top, bar_length, places(game), rows)) ask(game, mode);
}

void step_question(gameSystem& game)
{
    const Answer given = dialog_ctrl(game, first_answer_key);
    if (given == Answer::open) return;
    // Any answer but yes goes back to the list, with the cursor where it was.
    page(game).state = given == Answer::yes ? TravelPage::leaves : TravelPage::chooses;
    if (page(game).state != TravelPage::leaves) return;
    game.sftKeyChg = label_none;
    // The wipe is started once, on the change of state; depart carries it on from the next step.
    efe_set(game, wipe_iris_close, 20, 9999, 9999, 0);
}

void draw_row(gameSystem& game, int entry, int x, int y, bool cursor)
{
    const RectInt cell = rect(game, "list_win"), icon = rect(game, "icon_win"), name = rect(game, "name_win");
    const Pos2Int in_icon = layout_point(game, named("icon_pos"));
    const int scale = number(game, "map_icon_scale");
    // Rows past the end become empty cells, so a short list still fills the six rows. The check
    // also keeps shop_item_list from being read beyond its entries.
    if (entry >= places(game)) return empty_cell_draw(game, x, y, cell.width, cell.height);
    const Field& field = field_data(game.shop_item_list[entry]);
    draw_raised_window(game, {x, y, cell.width, cell.height}, cursor ? window_lit_cell : window_cell);
    window_draw(game, {x + icon.x, y + icon.y, icon.width, icon.height}, window_inset);
    draw_ptn_sub2(game, field.travel.icon, x + icon.x + in_icon.x, y + icon.y + in_icon.y, scale, scale, 0, 100, 100);
    window_draw(game, {x + name.x, y + name.y, name.width, name.height}, window_inset);
    __setColor(game, cursor ? yellow : white);
    game.font_size = 17;
    drawString_sub(game, field.name, x + name.x + name.width / 2, y + name.y + 8, text_centred | text_outlined);
}

void draw_arrows(gameSystem& game, int top, bool active)
{
    constexpr int arrow = 749, up = 90, down = -90;
    const RectInt at = rect(game, "arrow");
    // Added to the upper arrow and taken from the lower, so that the two swing in opposite
    // directions.
    const int bob = static_cast<int>(BezieCursorMoveGet(game, 4));
    const auto draw = [&](int y, int turn, int key) {
        draw_ptn_sub2(game, arrow, at.x, y, 100, 100, 0, 100, 100, 0, 0, 0, 0, turn);
        // The tap area is wider than the arrow, by 40 on each side.
        if (active) sys_key_req(game, key, at.x - 40, y - 6, at.width + 80, at.width + 4, 2);
    };
    // An arrow is shown only where the cursor can still go, so neither appears beyond the first or
    // last place.
    if (game.itemIdx > 0) draw(top + at.y + bob, up, KEY_DIR_SC_UP);
    if (game.itemIdx < places(game) - 1) draw(top + at.y + at.height - bob, down, KEY_DIR_SC_DN);
}

void draw_list(gameSystem& game, int top, bool active)
{
    const RectInt back = rect(game, "list_back_win"), cell = rect(game, "list_win");
    const int pitch = layout_point(game, named("list_margin")).y, x = back.x + cell.x, first_y = top + back.y + cell.y;
    // The area is requested only while the list accepts input, which keeps it still under a
    // question or a dialog.
    if (active)
        drag_area_set_sub(game, 0, {x, first_y, cell.width, pitch * rows},
                          {.max = rows, .width = cell.width, .height = cell.height, .addy = pitch});
    int y = first_y, first = game.itemIdxSta;
    const bool moves = active && drag_button_draw_ctrl(game, 0, y, first);
    setClipPush(game);
    setClip(game, back.x, top + back.y, back.width, back.height);
    // A list in motion can show parts of seven rows, so one more is drawn and the clip cuts off
    // what sticks out. No row is lit meanwhile.
    for (int r = 0; r < rows + moves; ++r)
        draw_row(game, first + r, x, y + pitch * r, !moves && first + r == game.itemIdx);
    setClipPop(game);
    const RectInt bar = rect(game, "bar");
    const int step = number(game, "m_bar_item_h");
    // The bar's length counts the possible first rows: 10 places can start at 0 to 4, which makes
    // 5 steps. With fewer than six places the result is held at 0.
    draw_item_bar_analog(game, bar.x, bar.y + top, bar.height, std::max(0, places(game) - rows + 1) * step, step,
                         game.itemIdxSta * step);
    if (places(game) > rows) draw_arrows(game, top, active);
}

// Shows the ship and the airship where they were left. The one being ridden is left out, as the
// party's own pin stands there. Each has two ride numbers, 1 and 4 for the ship, 2 and 3 for the
// airship.
void draw_vehicles(gameSystem& game, const WorldPicture& world)
{
    enum Ride { ship = 1, airship = 2, airship_too = 3, ship_too = 4 };
    constexpr int ship_sign = 919, airship_sign = 920;
    const int ride = game.scr_flg[flag.ride];
    const auto draw = [&](int vehicle, int sign) {
        if (world_flg_ride_map_get(game, vehicle))
            draw_pin(
                game, sign,
                world.at(world_ride_pos_get(game, vehicle - 1, 0) / 60, world_ride_pos_get(game, vehicle - 1, 1) / 60));
    };
    if (ride != ship && ride != ship_too) draw(ship, ship_sign);
    if (ride != airship && ride != airship_too) draw(airship, airship_sign);
}

void draw_objectives(gameSystem& game, const WorldPicture& world)
{
    for (const Objective& objective : objectives) {
        const int place = game.scr_hensu[objective.word];
        // The word holds the field number less one. For the first objective 0 is therefore a real
        // place, field 1, and only a negative value means none. For the others 0 means none too.
        const bool none = place == 0 && &objective != &objectives.front();
        if (none || place < 0) continue;
        const MapCell at = field_data(place + 1).travel.sign;
        // Three pictures take turns, 12 counts of sysTim each: 30 gives the third and 36 the first
        // again.
        draw_pin(game, objective.pattern + game.sysTim / 12 % 3, world.at(at.x, at.y));
    }
}

void draw_world(gameSystem& game, int top)
{
    constexpr int party = 718, arrow = 749;
    const RectInt clip = rect(game, "clip");
    // The origin already includes the panel's slide, so all pins placed through world.at move with
    // the map.
    const WorldPicture world{clip.x, top + clip.y, number(game, "m_map_scale")};
    draw_world_picture(game, world, places(game));
    // With an empty list there is no chosen field to point at.
    if (places(game) > 0) {
        const MapCell sign = field_data(chosen(game)).travel.sign;
        const Pos2Int at = world.at(sign.x, sign.y);
        draw_ptn_sub2(game, arrow, at.x - 12, at.y - 40 + static_cast<int>(BezieCursorMoveGet(game, 4)), 60, 60, 0, 100,
                      100, 0, 0, 0, 0, -90);
    }
    const int x = game.scr_hensu[word.world_x], y = game.scr_hensu[word.world_y];
    if (x >= 0 && y >= 0) draw_pin(game, party, world.at(x / 60, y / 60)); // some places lie off the map
    draw_vehicles(game, world);
    draw_objectives(game, world);
}

// Explains the pins. The ship and airship entries show question marks and no picture until the
// story has reached them, so that the legend gives nothing away.
void draw_legend(gameSystem& game, int lower)
{
    struct Sign {
        int picture;
        std::u16string_view text;
    };
    constexpr Sign signs[] = {{738, u"…目的地"}, {717, u"…ダンジョン"}, {718, u"…現在地"},
                              {716, u"…村・町"}, {919, u"…船"},         {920, u"…ホライ"}};
    RectInt win = rect(game, "win");
    win.y += lower;
    const Pos2Int first = layout_point(game, named("win_icon_pos")),
                  apart = layout_point(game, named("win_icon_margin")), text = layout_point(game, named("win_str"));
    const int left = 480 - win.width / 2, scale = number(game, "m_win_icon_scale");
    // The ship is known from 180 in its story word and the airship from 75 in another.
    const bool has_ship = game.scr_hensu[word.story[1]] > 179, has_airship = game.scr_hensu[word.story[3]] > 74;
    draw_raised_window(game, {left, win.y, win.width, win.height}, window_box);
    game.font_size = 19;
    for (int i = 0; i < 6; ++i) {
        // Three signs to a row: sign 4 is in the middle of the second.
        const int x = left + first.x + apart.x * (i % 3), y = win.y + first.y + apart.y * (i / 3);
        const bool known = i < 4 || (i == 4 ? has_ship : has_airship);
        if (known) draw_ptn_sub(game, signs[i].picture, x, y, scale, scale, 0);
        __setColor(game, brown);
        drawString_sub(game, known ? signs[i].text : u"？？？？？", x + text.x, y + text.y, text_plain);
    }
}

}

// Answers whether travel is impossible now, and if so also opens the dialog with the reason. A
// caller that gets true should stop there without a message of its own.
bool refuses_travel(gameSystem& game)
{
    if (CanMapWarp(game)) return false;
    dialog(game, game.scr_hensu[word.travel_forbidden] ? u"今は転送魔法が使えません。" : u"城内では転送魔法が使えません。");
    return true;
}

void menu_world_map_init(gameSystem& game)
{
    load_world_picture(game);
    load_system_picture(game, w_mapt_ptn);
    game.itemIdx = game.itemIdxSta = 0;
    panel_comes(game);
    // The list has to be built before drag_button_init below, which asks for the number of places.
    page(game) = {TravelPage::chooses, list_travel_points(game)};
    // Stored less one, as draw_objectives expects. An aim of 0 becomes -1 and shows no pin.
    game.scr_hensu[objectives.front().word] = static_cast<short>(aim_of_story(game) - 1);
    drag_button_init(game, 0, rect(game, "list_win").width, layout_point(game, named("list_margin")).y, places(game),
                     rows, 1, 0);
}

void menu_world_map_ctrl(gameSystem& game, int mode)
{
    // Set again each step. It has to come before close, which clears the bit for good.
    if (mode == 1) game.cptDrw |= ask_travel;
    const SlideStep slides = menu_fade_update(game);
    // The slide is dealt with before any input. A panel that has left ends the page, and one still
    // moving accepts nothing.
    if (slides == SlideStep::has_left) return close(game, mode);
    if (slides == SlideStep::moves) return;
    // The explanation is offered only on the field and only where travel works; while it is up,
    // the list waits.
    if (mode == 0 && CanMapWarp(game) && explains(game, chart_travel)) return;
    switch (page(game).state) {
    case TravelPage::chooses: return step_list(game, mode);
    case TravelPage::asks: return step_question(game);
    case TravelPage::leaves: return depart(game, mode);
    }
}

void menu_world_map_draw(gameSystem& game, int mode)
{
    constexpr int go_icon = 815, go_caption = 848;
    const auto [slid, ground_alpha] = get_fade_ofsY(game);
    const int top = slid + 8;
    // Both the slide and the ground's fade must be finished before the button is drawn.
    const bool rests = slid == 0 && ground_alpha == 100;
    // The list takes taps only in its own state, so a question or dialog over it can't be tapped
    // through.
    const bool active = rests && page(game).state == TravelPage::chooses && !game.dialogFlg;
    draw_menu_back_alpha(game, ground_alpha);
    draw_raised_window(game, {0, top, 960, 520}, window_panel);
    window_draw(game, {95, top + 12, 770, 50}, window_band);
    set_black_outlines(game);
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game, u"フィールドマップ上で地名を選んで画面右下の転送ボタンを押すか、", 480, top + 16,
                   text_centred | text_outlined);
    drawString_sub(game, u"再度地名を選択すると、" + get_chr_name(game, 0) + u"の転送魔法で近くに移動できます。", 480,
                   top + 38, text_centred | text_outlined);
    draw_win_line(game, 67, top + 70, 820, 100);
    draw_list(game, top, active);
    draw_world(game, top);
    // The legend gets the opposite offset, so it moves against the panel and meets it when both
    // are at rest.
    draw_legend(game, -slid);
    const bool possible = places(game) > 0 && (mode == 1 || CanMapWarp(game));
    // Where travel isn't possible the button is dimmed but keeps its key, so that pressing it on
    // the field can bring up the reason.
    if (rests) menuSoftButtonDraw(game, go_icon, go_caption, 1, active ? KEY_DIR_0 + go_key : 0, possible ? 100 : 50);
    if (page(game).state == TravelPage::asks)
        draw_question(game, question_about(question_travel, field_data(chosen(game)).name),
                      question(question_travel).answers[1], first_answer_key);
    // The wipe comes after the page and the question, so that it closes over them.
    if (page(game).state == TravelPage::leaves) efe_draw(game);
    draw_chart(game);
}
