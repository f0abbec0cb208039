/*
 * Draws a prize by weight and then plays a wheel that turns to the panel already decided.
 * RouletteInit prepares the screen, RouletteCtrl moves it on and RouletteDraw shows it, all from
 * one Roulette in the menu work. Its state goes from rests through turns, blinks and pays back to
 * rests, and the back key shortens the way. The angle follows from panel and step alone, so the
 * ticking sound and the picture agree without a stored angle.
 */
#include "menu/roulette.h"

#include "core/phases.h"
#include "core/random.h"
#include "core/text.h"
#include "data/extras_texts.h"
#include "data/items.h"
#include "data/side_games.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/menu.h"
#include "menu/rewards.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int start_key = 0;

Roulette& roulette(gameSystem& game) { return menu_work(game).roulette; }
// A reference into the system save, so a spin taken off here is written along with it.
sbyte& spins_left(gameSystem& game) { return game.sys_save[option.spins_left]; }

int amount_of(const gameSystem& game, const WheelPrize& prize) { return reward_amount(game, prize.item, prize.count); }

// The prize is drawn, given and saved at once; all that follows only shows it.
void start(gameSystem& game)
{
    if (spins_left(game) <= 0) {
        dialog(game, u"本日のルーレットは終了しました。");
        game.diaSubStr = u"次回の更新時間は、午前０時です。(※更新にはアプリの再起動が必要です )";
        game.dialog_draw_out = 1;
        return;
    }
    // Taken off before the save below, so that leaving the app in mid-turn does not bring the spin
    // back.
    --spins_left(game);
    const int panel = roulette_prize(srnd_i(game, 100));
    const WheelPrize& prize = rouletteItemTbl[panel];
    const int count = amount_of(game, prize);
    // Asked before giving, since the prize itself would then count against the limit. The answer
    // is kept for tell; a refused prize still costs the spin.
    const bool fits = has_room_for(game, prize.item, count);
    if (fits) give_reward(game, prize.item, count);
    setRecord(game, system_record, game.sys_save);
    // No panel is lit yet, so the first one the arrow meets makes a tick.
    roulette(game) = {.state = Roulette::turns, .step = 0, .panel = panel, .refused = !fits, .lit = -1};
    snd_req_sub(game, confirm_sound, 1);
    for (const int mission : {2, 32}) PanelMissionCounterAdd(game, mission, 1);
    game.game_q_save_flg = 1; // the spin is spent for good, so the prize has to be kept, too
    game.game_q_save_wait = 0; // also when the roulette was opened on the way
    step_automatic_save(game);
}

void show_prize(gameSystem& game)
{
    constexpr int prize_effect = 433;
    const WheelPlace panel = rlt_panel_pos_tbl[roulette(game).panel];
    // A refused prize gets no effect, so the next step in pays goes straight on to tell.
    if (!roulette(game).refused) begin_reward_effect(game, prize_effect, {panel.x + 170, panel.y + 113});
    roulette(game).state = Roulette::pays;
}

void tell(gameSystem& game)
{
    const WheelPrize& prize = rouletteItemTbl[roulette(game).panel];
    dialog(game, roulette(game).refused
                     ? std::u16string(GetItemName(prize.item)) + u"は所持限界数を超えるため受け取れませんでした。"
                     : reward_text(prize.item, amount_of(game, prize)) + u"　が当たりました！！");
    game.msgIcon = get_item_icon(prize.item);
    game.dialog_draw_out = 1;
    // Panel and lit stay as they are, which keeps the arrow on the panel that was won.
    roulette(game).state = Roulette::rests;
}

void leave(gameSystem& game)
{
    // The two pictures that RouletteInit loaded.
    for (const int slot : {image_slot::wheel_hub, image_slot::wheel_arrow}) image_delete(game, slot);
    close_screen(game);
}

void draw_picture(gameSystem& game, int slot, int x, int y, int angle)
{
    const int texture = game.shared_data.all_img[slot];
    // No picture in this slot, so there is no size to ask for.
    if (texture == -1) return;
    const int w = tex_getWidth(game, texture), h = tex_getHeight(game, texture);
    const auto draw = [&](int at, const Colour& colour) {
        drawImage(game, texture, static_cast<float>(x + at), static_cast<float>(y + at), 0, 0, static_cast<float>(w),
                  static_cast<float>(h), 1, 1, static_cast<float>(angle), w / 2, h / 2, colour, colour, colour, colour,
                  0, 0);
    };
    // The shadow, half black and 5 to the right and down, has to come first to lie beneath. Both
    // turn about the middle of the picture.
    draw(5, {0, 0, 0, 0.5f});
    draw(0, {1, 1, 1, 1});
}

void draw_panel(gameSystem& game, int i, bool lit)
{
    constexpr int grand_prize = 2, grand_picture = 1373;
    const int x = rlt_panel_pos_tbl[i].x + 45, y = rlt_panel_pos_tbl[i].y + 8;
    // This panel is one finished picture without texts, so its light is a frame laid over it.
    if (i == grand_prize) {
        draw_ptn_sub(game, grand_picture, x, y, 100, 100, 0);
        if (lit) window_draw(game, x, y, 250, 122, window_highlight_alone, 0, 100, 100);
        return;
    }
    const WheelPrize& prize = rouletteItemTbl[i];
    const int count = amount_of(game, prize);
    window_draw(game, {x, y, 250, 122}, lit ? window_lit_cell : window_cell);
    window_draw(game, {x + 24, y + 9, 202, 48}, window_inset);
    __setColor(game, lit ? yellow : white);
    game.font_size = 17;
    drawString_sub(game, roulette_odai_tbl[i].first, x + 125, y + 13, text_centred | text_outlined);
    drawString_sub(game, roulette_odai_tbl[i].second, x + 125, y + 35, text_centred | text_outlined);
    draw_win_line(game, x + 24, y + 85, 200, 100);
    const std::u16string_view name = GetItemName(prize.item);
    __setColor(game, brown);
    game.font_size = 17;
    drawString_sub(game, name, x + 135, y + 64, text_centred);
    // The name is centred, so half its width leads to its left edge, and the icon starts 24 before
    // that.
    draw_ptn_sub2(game, get_item_icon(prize.item), x + 135 - str_getWidth(game, name) / 2 - 24, y + 62, 30, 30, 0, 100,
                  100);
    drawString_sub(game, get_str_large_numL(count, 0) + std::u16string(reward_unit(prize.item)), x + 125, y + 91,
                   text_centred);
}

}

int roulette_prize(int chance)
{
    // Takes the weights off chance until it falls below 0. With weights of 10, 20 and 70, a chance
    // of 15 leaves 5 and then -15, which is panel 1. The last panel takes whatever remains; its
    // own weight is not read.
    int panel = 0;
    while (panel < static_cast<int>(rlt_item_tbl.size()) - 1 && (chance -= rlt_item_tbl[panel]) >= 0) ++panel;
    return panel;
}

namespace {

struct Stretch {
    int degrees, speed; // in a step
};
// Rounded up, so a rest of degrees gets a step of its own: 1475 at 20 take 74 steps.
int steps_of(const Stretch& stretch) { return (stretch.degrees + stretch.speed - 1) / stretch.speed; }

// Four rounds at full speed and on to the panel, then each round a little slower, and the last half at a crawl.
std::array<Stretch, 12> way_to(int panel)
{
    // Only the first stretch depends on the panel. The others add up to 3240 degrees, nine whole
    // rounds, so the wheel ends exactly at the panel's angle; a change to them has to keep a
    // multiple of 360.
    return {{{4 * 360 + rlt_stop_arrow_tbl[panel].angle, 20},
             {360, 18},
             {360, 16},
             {360, 14},
             {360, 12},
             {360, 10},
             {360, 8},
             {360, 6},
             {360, 4},
             {90, 4},
             {90, 3},
             {180, 1}}};
}

}

int roulette_steps(int panel)
{
    int steps = 0;
    // The later stretches take 563 steps. A panel at 35 degrees adds 74 for the first, 637 in all.
    for (const Stretch& stretch : way_to(panel)) steps += steps_of(stretch);
    return steps;
}

int roulette_angle(int panel, int step)
{
    int angle = 0;
    for (const Stretch& stretch : way_to(panel)) {
        // Each stretch uses up its share of the steps and hands on the rest. For a panel at 35
        // degrees, step 100 is 74 steps for 1475, 20 for 360 and 6 at 16 for 96: 1931, or 131
        // within the round. The limit in degrees trims a last step that would go too far, and
        // steps past the end change nothing.
        const int steps = std::min(step, steps_of(stretch));
        angle += std::min(steps * stretch.speed, stretch.degrees);
        step -= steps;
    }
    return angle % 360;
}

int roulette_panel_at(int angle)
{
    for (int i = 0; i < static_cast<int>(rlt_stop_arrow_tbl.size()); ++i)
        for (const int a : {angle, angle - 360})
            if (a > rlt_stop_arrow_tbl[i].after && a < rlt_stop_arrow_tbl[i].before) return i;
    return -1;
}

void RouletteInit(gameSystem& game)
{
    // Begins afresh on each visit; with nothing lit, the arrow stands at 0.
    roulette(game) = {.state = Roulette::rests, .step = 0, .panel = 0, .refused = false, .lit = -1};
    load_system_picture(game, sys05_ptn);
    image_set_png(game, "set_034", image_slot::wheel_hub);
    image_set_png(game, "set_035", image_slot::wheel_arrow);
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    panel_comes(game);
    game.shared_data.key_spr_not_draw = 1;
    game.gamPha = phase_roulette_runs;
    MapBloomOff(game);
    MapNameEffectClear(game);
}

namespace {

constexpr int tick_sound = 75;

void turn_wheel(gameSystem& game)
{
    Roulette& wheel = roulette(game);
    ++wheel.step;
    const int lit = roulette_panel_at(roulette_angle(wheel.panel, wheel.step));
    // Ticks once for each panel entered. The test for -1 comes first, so a gap between panels does
    // not overwrite the last one lit.
    if (lit >= 0 && lit != std::exchange(wheel.lit, lit)) snd_req_sub(game, tick_sound, 1);
    // The step starts again at 0, as blinking counts with it, too, and the lit panel becomes the
    // one that was drawn.
    if (wheel.step >= roulette_steps(wheel.panel))
        wheel = {Roulette::blinks, 0, wheel.panel, wheel.refused, wheel.panel};
}

// At once, with its prize.
void stop_wheel(gameSystem& game)
{
    Roulette& wheel = roulette(game);
    snd_req_sub(game, confirm_sound, 1);
    // Goes past blinking and the effect. With no effect begun, the next step of RouletteCtrl tells
    // the prize.
    wheel = {Roulette::pays, 0, wheel.panel, wheel.refused, wheel.panel};
}

}

void RouletteCtrl(gameSystem& game)
{
    constexpr int blink_steps = 100, half_blink = 10;
    Roulette& wheel = roulette(game);
    const bool back = game.joyOldOffTrg & _KEY_DIR_SOFT1;
    const SlideStep slides = menu_fade_update(game);
    if (slides == SlideStep::has_left) return leave(game);
    // While the screen slides, or a dialog or chart is open, the wheel stands still and takes no
    // keys.
    if (slides == SlideStep::moves || game.dialogFlg || explains(game, chart_roulette)) return;
    switch (wheel.state) {
    case Roulette::rests:
        if (get_sc_key_idx(game.joyOldOffTrg) == start_key || game.joyTrg & _KEY_DIR_SELECT) return start(game);
        if (!back) return;
        snd_req_sub(game, confirm_sound, 1);
        panel_leaves(game);
        return;
    case Roulette::turns: return back ? stop_wheel(game) : turn_wheel(game);
    case Roulette::blinks:
        if (back) return stop_wheel(game);
        // Ten ticks in the 100 steps, one at each change between light and dark.
        if (++wheel.step % half_blink == 0) snd_req_sub(game, tick_sound, 1);
        if (wheel.step >= blink_steps) show_prize(game);
        return;
    case Roulette::pays:
        // Has to be read before reward_effect_plays, which sets the number to 0. Back during the
        // effect leaves the screen without telling the prize; an effect that ends by itself leads
        // on to tell.
        const bool leaves = back && menu_work(game).reward_effect != 0; // the prize has been seen
        if (!reward_effect_plays(game)) leaves ? panel_leaves(game) : tell(game);
    }
}

namespace {

void draw_wheel(gameSystem& game)
{
    const Roulette& wheel = roulette(game);
    const bool rests = wheel.state == Roulette::rests;
    // Lit for steps 0 to 9, dark for 10 to 19, and so on; outside of blinking the light is steady.
    const bool lit_now = wheel.state != Roulette::blinks || wheel.step / 10 % 2 == 0;
    for (int i = 0; i < static_cast<int>(rouletteItemTbl.size()); ++i)
        draw_panel(game, i, !rests && i == wheel.lit && lit_now);
    // Only while turning is step a place on the way. In the other states it counts blinks or is 0,
    // so the whole way is used and the arrow stays at its end.
    const int step = wheel.state == Roulette::turns ? wheel.step : roulette_steps(wheel.panel);
    draw_picture(game, image_slot::wheel_arrow, 222, 16,
                 rests && wheel.lit < 0 ? 0 : roulette_angle(wheel.panel, step));
    draw_picture(game, image_slot::wheel_hub, 445, 240, 0);
}

void draw_start_button(gameSystem& game, bool free, bool possible)
{
    constexpr int button = 1405;
    // Half the button's height stays free beneath it.
    const int w = get_ptn_width(game, button), h = get_ptn_height(game, button), x = 480 - w / 2, y = 640 - h * 15 / 10;
    // A pressed button moves by 3, exactly onto its shadow.
    const int sunk = free && IsKeyOshikomi(game, KEY_DIR_0 + start_key) ? 3 : 0;
    draw_ptn_sub2(game, button, x + 3, y + 3, 100, 100, 0, 50, 0);
    draw_ptn_sub2(game, button, x + sunk, y + sunk, 100, 100, 0, 100, possible ? 100 : 50);
    // Without the key request below, the button is only a picture.
    if (!free) return;
    if (IsKeyPad(game)) window_draw(game, x, y, w, h, window_highlight_alone, 0, 100, 100);
    sys_key_req(game, KEY_DIR_0 + start_key, x, y, w, h, 2);
}

}

void RouletteDraw(gameSystem& game)
{
    const auto [slid, ground_alpha] = get_fade_ofsY(game);
    const bool rests = roulette(game).state == Roulette::rests;
    const int left = spins_left(game);
    draw_menu_back_alpha(game, ground_alpha);
    // All up to the start button slides with the panel. The same amount is taken off again further
    // down, so that the dimming and the chart stay in place.
    game.draw_ofy += static_cast<float>(slid);
    draw_raised_window(game, {45, 8, 870, 520}, window_panel);
    window_draw(game, {95, 20, 770, 50}, window_band);
    set_black_outlines(game);
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game, u"ルーレットを回そう！", 480, 37, text_centred | text_outlined);
    for (const int y : {73, 470}) draw_win_line(game, 85, y, 790, 100);
    draw_wheel(game);
    __setColor(game, white);
    game.font_size = 19;
    if (rests) {
        window_draw(game, {320, 479, 320, 32}, window_inset);
        drawString_sub(game,
                       left > 0 ? u"本日の残り回数　：　" + get_str_large_numL(left, 0) + u"回"
                                : u"本日のルーレットは終了しました",
                       480, 486, text_centred | text_outlined);
    }
    // The last spin brings the count to 0 at its start, so the button stays bright until the wheel
    // rests again. It can be pressed only at rest, with no dialog and no sliding.
    draw_start_button(game, rests && !game.dialogFlg && slid == 0, left > 0 || !rests);
    game.draw_ofy -= static_cast<float>(slid);
    dim_behind_reward(game);
    draw_chart(game);
}
