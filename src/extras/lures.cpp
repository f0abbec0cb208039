// How often enemies are met around here, and luring them at once: three fights in a row, or rare ones for stones.
#include "core/random.h"
#include "core/table.h"
#include "data/dialogs.h"
#include "data/encounters.h"
#include "data/enemy_groups.h"
#include "data/extras_texts.h"
#include "extras/extras.h"
#include "field/control.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>
#include <string>

// Kept from frame to frame. In rates and lures, the two rows of the screen, choose() takes the
// input; asks waits for an answer and tells for a message to be read. mayose_init makes a new one
// at each opening, so the screen starts on the lures row with lure 1, nearby, the one that needs
// no stones.
struct LureScreen {
    enum State { rates, lures, asks, tells };
    State state = lures;
    int lure = 1;
};

namespace {

// The order matters: the value picks the texts in mayose_str, the key after first_lure_key and the
// question after question_first_lure.
enum Lure { shells_and_nuts, nearby, metal, lure_kinds };
constexpr int price = 10, usual_rate = 2, rate_count = 5;
// Key numbers shared by logic and drawing: 0 to 4 are the rates, 5 to 7 the lures, answers start
// at 8 and a message has 10. choose() tells rates and lures apart by these ranges alone, so they
// must not overlap.
constexpr int first_lure_key = 5, first_answer = 8, message_key = 10, stone = 692;
constexpr int opens_all = 12; // the kind of facility whose host lifts all limits

std::string named(const char* value) { return std::string("mayoseLayoutData.") + value; }
RectInt rect(gameSystem& game, const char* value) { return layout_rect(game, named(value)); }
int number(gameSystem& game, const char* value) { return layout_number(game, named(value)); }

LureScreen& screen_of(gameSystem& game) { return *game.lure_screen; }

int GetMayoseIdx(const Rules& game)
{
    // Without an area near, or with a negative gauge in its row, index 0 is used, so the word
    // lookups below never get a negative index.
    const int area = nearest_encounter_area(game);
    return area < 0 ? 0 : std::max<int>(0, row_or(encounter_area_data, area).gauge);
}
// Returns a reference into the saved words, so assigning to it stores the rate. Places whose areas
// name the same gauge share one rate.
short& rate(Rules& game) { return game.scr_hensu[word.encounter_rate[GetMayoseIdx(game)]]; }
short& gauge(Rules& game) { return game.scr_hensu[word.encounter_gauge[GetMayoseIdx(game)]]; }

// The rates that this place allows, as far as the player has come with it.
int mayose_lv_min_get(Rules& game) { return gauge(game) == 100 ? 0 : gauge(game) == 50 ? 1 : usual_rate; }
// This limit is one past the highest rate: gauge 100 gives rates 0 to 4, gauge 50 gives 1 to 3,
// and other values leave just 2.
int mayose_lv_max_get(Rules& game) { return gauge(game) == 100 ? 5 : gauge(game) == 50 ? 4 : 3; }

// Reached when the panel has slid out and when a lured fight begins. It takes back the key drawing
// lock and the picture that mayose_init set up, but leaves lure_screen in place.
void close(gameSystem& game)
{
    game.shared_data.key_spr_not_draw = 0;
    game.scr_hensu[word.facility] = 1;
    game.scr_hensu[word.facility_kind] = 0;
    free_system_picture(game, st_bup_p_ptn);
    game.not_flip_cnt = 1;
}

void tell(gameSystem& game, std::u16string text)
{
    // While this state lasts, mayose_ctrl does not call choose(), so nothing can be picked behind
    // the message.
    screen_of(game).state = LureScreen::tells;
    open_message(game, {std::move(text)});
}

// ---- logic

int lured_group(gameSystem& game, int lure)
{
    if (lure == shells_and_nuts) return shell_and_nut_groups + std::max(0, haichi_iwa_idx(game, true));
    if (lure == metal) return metal_groups + std::max(0, haichi_metal_idx(game, true));
    return GetMayoseGroup(game, nearest_encounter_area(game));
}

void start_lure(gameSystem& game)
{
    const int lure = screen_of(game).lure, group = lured_group(game, lure);
    // The group is drawn before anything is closed, so a place without enemies leaves the screen
    // open to show the message.
    if (group < 0) return tell(game, u"この場所には敵がいません。");
    close(game);
    game.scr_flg[flag.saves_after_battle] = 1;
    game.scr_hensu[word.lured_battle] = static_cast<short>(group);
    if (lure == nearby) PanelMissionCounterAdd(game, 7, 1);
}

void choose_lure(gameSystem& game)
{
    const LureScreen& screen = screen_of(game);
    snd_req_sub(game, confirm_sound, 1);
    // Stones are checked before the question is asked; exactly 10 are enough, and nearby skips the
    // check.
    if (screen.lure != nearby && kakin_dat_get(game) < price) return tell(game, u"四季石が不足しています。");
    screen_of(game).state = LureScreen::asks;
    open_question(game);
}

void change_rate(gameSystem& game, int direction)
{
    const int least = mayose_lv_min_get(game), most = mayose_lv_max_get(game) - 1, now = rate(game);
    const int next = now + direction;
    // Steps past either end wrap round: with rates 0 to 4, right from 4 gives 5 and so 0, left
    // from 0 gives -1 and so 4. Where 2 is the sole rate, the result equals the old one and the
    // next line returns without a sound.
    const int chosen = next > most ? least : next < least ? most : next;
    if (chosen == now) return;
    rate(game) = static_cast<short>(chosen);
    snd_req_sub(game, cursor_sound, 1);
}

void change_row(gameSystem& game)
{
    LureScreen& screen = screen_of(game);
    // With two rows, up and down do the same: each switches to the other row.
    screen.state = screen.state == LureScreen::rates ? LureScreen::lures : LureScreen::rates;
    snd_req_sub(game, cursor_sound, 1);
}

// Handles one action per call, taps and the back key before the pad. The first two come from
// joyOldOffTrg, the pad keys from joyTrg.
void choose(gameSystem& game)
{
    LureScreen& screen = screen_of(game);
    const int tapped = get_sc_key_idx(game.joyOldOffTrg);
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        // This just starts the slide; close() runs later, when mayose_ctrl sees that the panel has
        // left.
        panel_leaves(game);
        return;
    }
    if (tapped >= 0 && tapped < rate_count) {
        screen.state = LureScreen::rates;
        if (tapped != rate(game)) snd_req_sub(game, confirm_sound, 1);
        rate(game) = static_cast<short>(tapped);
        return;
    }
    // A tap selects and confirms at once, whereas the pad first moves to a lure and then needs the
    // select key. Key 7 becomes lure 2, metal.
    if (tapped >= first_lure_key && tapped < first_lure_key + lure_kinds) {
        screen.state = LureScreen::lures;
        screen.lure = tapped - first_lure_key;
        return choose_lure(game);
    }
    const bool lures = screen.state == LureScreen::lures;
    if (game.joyTrg & _KEY_DIR_SELECT && lures) return choose_lure(game);
    if (game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN)) return change_row(game);
    const int direction = game.joyTrg & _KEY_DIR_LEFT ? -1 : game.joyTrg & _KEY_DIR_RIGHT ? 1 : 0;
    if (direction == 0) return;
    if (!lures) return change_rate(game, direction);
    // Adding lure_kinds first keeps the remainder from going negative: left from lure 0 gives (0 -
    // 1 + 3) % 3 = 2.
    screen.lure = (screen.lure + direction + lure_kinds) % lure_kinds;
    snd_req_sub(game, cursor_sound, 1);
}

// ---- drawing

void draw_rates(gameSystem& game, const RectInt& main, bool free)
{
    constexpr int bar = 759, knob = 821, chosen_knob = 822;
    const int first = std::min(mayose_lv_min_get(game), 1), count = first == 0 ? 5 : 3;
    const RectInt button = rect(game, "bar_btn"), caption = rect(game, "bar_str_win"), cursor = rect(game, "cur_win");
    // The bar runs from the centre of the first knob to that of the last, so five knobs need four
    // gaps of button.x.
    const int middle = main.x + main.width / 2, length = button.x * (count - 1);
    // The picture is stretched in percent of its own width; the lower bound of 1 avoids a division
    // by zero if that width is 0.
    draw_ptn_sub2(game, bar, middle - length / 2, main.y + rect(game, "bar").y,
                  length * 100 / std::max(1, get_ptn_width(game, bar)), 100, 0, 100, 100);
    for (int i = 0; i < count; ++i) {
        const int value = first + i, x = middle - (button.width + length) / 2 + i * button.x, y = main.y + button.y;
        const bool chosen = rate(game) == value;
        // The key carries the rate itself, not the position on the bar, as choose() stores the
        // tapped number directly. Behind a question or message the knobs get key 0.
        PushPtnDraw(game, chosen ? chosen_knob : knob, x, y, free ? KEY_DIR_0 + value : 0, 100);
        const int centre = x + button.width / 2;
        if (chosen && screen_of(game).state == LureScreen::rates && IsKeyPad(game))
            window_draw(
                game, {centre - cursor.width / 2, y + (button.height - cursor.height) / 2, cursor.width, cursor.height},
                window_highlight_alone);
        window_draw(game, {centre - caption.width / 2, y + caption.y, caption.width, caption.height}, window_inset);
        game.font_size = number(game, "m_bar_str_size");
        __setColor(game, chosen ? yellow : white);
        drawString_sub(game, mayose_bairitu_str[value], centre, y + caption.y + (caption.height - game.font_size) / 2,
                       text_centred | text_outlined);
    }
}

void draw_titled(gameSystem& game, const RectInt& main, const RectInt& box, std::u16string_view text)
{
    const int middle = main.x + main.width / 2;
    window_draw(game, {middle - box.width / 2, main.y + box.y, box.width, box.height}, window_box);
    game.font_size = number(game, "m_title_str_size");
    __setColor(game, brown);
    drawString_sub(game, text, middle, main.y + box.y + (box.height - game.font_size) / 2, text_centred);
}

void draw_lure(gameSystem& game, const RectInt& main, int lure, bool free)
{
    // Nearby is chosen from the start, so it lights up only with a key pad; the dear lures light
    // up whenever they are chosen.
    const bool dear = lure != nearby, lit = screen_of(game).state == LureScreen::lures &&
                                            screen_of(game).lure == lure && (dear || IsKeyPad(game));
    RectInt box = rect(game, dear ? "btn2" : "btn1");
    if (lure == metal) box.x += number(game, "m_btn2_margin_x");
    const bool possible = !dear || kakin_dat_get(game) >= price;
    // A lure that cannot be paid is drawn at half shade and without its key. The pad can still
    // choose it, which is why choose_lure checks the stones too.
    const int shade = possible ? 100 : 50, key = free && possible ? KEY_DIR_0 + first_lure_key + lure : 0;
    const int x = main.x + box.x, y = main.y + box.y;
    // The offset returned for the button is added to its text and icon, so they move together with
    // it.
    const int sunk =
        draw_win_cur_area(game, x, y, box.width, box.height, lit ? window_lit_cell : window_cell, 1, shade, 100, key);
    game.font_size = number(game, "m_btn_str_size");
    __setColor(game, lit ? yellow : possible ? brown : white);
    int text_y = y + sunk + number(game, dear ? "m_btn2_str_y" : "m_btn1_str_y");
    for (const std::u16string_view line : {mayose_str[lure].first, mayose_str[lure].second}) {
        drawString_sub(game, line, x + sunk + box.width / 2, text_y,
                       lit || !possible ? text_centred | text_outlined : text_centred);
        text_y += number(game, "m_btn1_str_margin_y");
    }
    if (!dear) return;
    const Pos2Int icon = layout_point(game, named("icon_pos"));
    const int scale = number(game, "m_icon_scale");
    draw_ptn_sub2(game, stone, x + sunk + icon.x, y + sunk + icon.y, scale, scale, 0, 100, shade);
}

}

int GetMayoseGroup(Rules& game, int area)
{
    // The list must not be empty, since the remainder by size 0 is undefined; both uses below test
    // for that first.
    const auto any = [&](const auto& list) { return list[static_cast<std::size_t>(srnd(game)) % list.size()]; };
    if (area < 0) return -1;
    const auto& from = row_or(encounter_area_data, area).lure_areas;
    // Up to two random draws: first one of the areas this one lures from, or the area itself if it
    // lists none, then one of that area's groups. The -1 for no area or no groups becomes a
    // message in start_lure.
    const auto& groups = row_or(encounter_area_data, from.empty() ? area : any(from)).groups;
    return groups.empty() ? -1 : any(groups);
}

void mayose_init(gameSystem& game)
{
    constexpr int over_field = 3;
    // Must come before tell() below, which reaches the screen through this pointer.
    game.lure_screen = std::make_shared<LureScreen>();
    snd_req_sub(game, confirm_sound, 1);
    // The gauge is stored as 100, so the message appears only when the limits are really lifted
    // and not at later visits.
    if (game.scr_hensu[word.facility_kind] == opens_all && gauge(game) != 100) {
        gauge(game) = 100;
        tell(game, u"この場所の敵遭遇率設定が全て使用可能になった！");
    }
    game.sftKeyChg = label_back;
    game.shared_data.key_spr_not_draw = 1;
    game.scr_flg[flag.side_screen] = over_field;
    panel_comes(game);
    load_system_picture(game, st_bup_p_ptn);
}

void mayose_ctrl(gameSystem& game)
{
    game.cptDrw |= ask_encounter_rate;
    LureScreen& screen = screen_of(game);
    const SlideStep slides = menu_fade_update(game);
    if (slides == SlideStep::has_left) return close(game);
    // Input is ignored while the panel slides, so nothing can be chosen on a screen that is coming
    // or leaving.
    if (slides == SlideStep::moves) return;
    if (screen.state == LureScreen::tells) {
        if (message_is_read(game, message_key)) screen.state = LureScreen::lures;
    } else if (screen.state == LureScreen::asks) {
        const Answer given = dialog_ctrl(game, first_answer);
        if (given == Answer::open) return;
        // After yes the state is left to start_lure, which either closes the screen or switches to
        // tells; any other final answer returns to the lures.
        given == Answer::yes ? start_lure(game) : void(screen.state = LureScreen::lures);
    } else {
        choose(game);
    }
}

void mayose_draw(gameSystem& game)
{
    constexpr std::u16string_view head[] = {
        u"現在の場所の敵遭遇率を調整したり、敵を引き寄せ連続戦闘を行ったりできます。",
        u"貝・木の実敵やメタル敵を大量に引き寄せる事も可能です。"};
    if (!game.lure_screen) return;
    const LureScreen& screen = screen_of(game);
    const bool free = screen.state == LureScreen::rates || screen.state == LureScreen::lures;
    const auto [slid, ground_alpha] = get_fade_ofsY(game);
    RectInt main = layout_rect(game, "main");
    // Everything placed from main follows the slide through this one addition.
    main.y += slid;
    set_black_outlines(game);
    draw_menu_back_alpha(game, ground_alpha);
    window_draw(game, main, window_panel);
    window_draw(game, {main.x + 50, main.y + 8, 770, 55}, window_band);
    description_draw(game, head, main.x + 50, main.y + 1, 770);
    const int below_head = 60;
    // From here on the layout positions count from below the heading, so the panel and heading
    // must be drawn before this shift.
    main.y += below_head;
    draw_titled(game, main, rect(game, "title_win"), u"敵遭遇率設定");
    draw_rates(game, main, free);
    // A stored rate outside the table is shown with the text of the usual rate.
    draw_titled(game, main, rect(game, "win"),
                u"現在の設定：" +
                    std::u16string(row_or(mayose_bairitu_str, rate(game), mayose_bairitu_str[usual_rate])));
    for (const int lure : {shells_and_nuts, nearby, metal}) draw_lure(game, main, lure, free);
    game.font_size = 19;
    const Pos2Int time = layout_point(game, named("time_pos"));
    menu_time_gold_drawF(game, main.x + time.x, main.y + time.y, 0, false, false);
    party_stat_draw(game, -1, -1, 0, 0, 0, -slid);
    if (screen.state == LureScreen::tells) draw_message(game, message_key);
    if (screen.state == LureScreen::asks) {
        const Question& asked = question(question_first_lure + screen.lure);
        draw_question(game, {asked.prompt.data(), asked.prompt.size()}, asked.answers[1], first_answer);
    }
}
