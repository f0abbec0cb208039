// A run: everything is settled and saved before the first hammer falls; the page only shows it.
#include "extras/forging/pages.h"

#include "battle/rules/requests.h"
#include "data/forging.h"
#include "data/items.h"
#include "effects/effects.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "save/save.h"
#include "save/slot_screen.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using State = ForgeScreens::State;

// The icons have the soft keys from 1 on, so eleven of them end at 11 and stay clear of
// `close_key`. The skip key lies among them, but it is asked for only while the lights play, when
// the icons have no keys.
constexpr int skip_key = 4, first_icon_key = 1, in_row = 6, first_rank_icon = 1290;

std::string named(const char* value) { return std::string("m_gatyaMenuData.") + value; }
RectInt rect(gameSystem& game, const char* value) { return layout_rect(game, named(value)); }
int number(gameSystem& game, const char* value) { return layout_number(game, named(value)); }

int rank_of(const ForgedWeapon& weapon) { return gatya_box_table[weapon.row].rank; }

// Counted from the middle of the picture, 480 and 320; the screen's offsets are added because the
// request wants a place on the whole screen.
void ask_light(gameSystem& game, int effect, int beside_middle, int depth)
{
    draw_2d_req(game, effect, game.screen_ofx + 480 + beside_middle, game.screen_ofy + 320, depth, 0, true);
}

// Called once a step while several weapons are lit. A pause of 6 is counted down first, so a light
// comes with every seventh step. `queued` is both the next weapon and the number of those lit so
// far, which `draw_anvil` uses.
void light_next_weapon(gameSystem& game)
{
    constexpr int apart = 6, near = 500;
    ForgeScreens& screen = forge_screens(game);
    if (screen.pause > 0) {
        --screen.pause;
        return;
    }
    if (screen.queued == screen.count) return;
    const int next = screen.queued++;
    // The effect goes by rank. The places are a table for eleven, so a run of more than one weapon
    // must not be longer than that.
    ask_light(game, gatya_efe_num + rank_of(screen.forged[next]), gatya_offset_X_11[next], near);
    ++game.req_efe_idx;
    screen.pause = apart;
}

// The weapons are in the bag already, so skipping shortens nothing but the show. Lights that end
// by themselves and a skip take the same way out, once `req_efe_idx` is 0.
void step_light(gameSystem& game)
{
    ForgeScreens& screen = forge_screens(game);
    if (screen.count > 1) light_next_weapon(game);
    if (get_ok_key(game, list_key(skip_key))) {
        snd_req_sub(game, confirm_sound, 1);
        draw_2d_req_init(game);
    }
    if (game.req_efe_idx != 0) return;
    for (const short effect : gatya_effects) end_picture_effect(game, effect); // what a skip leaves behind
    screen.state = State::shows;
    // The results use the same cursor as the list of the box, so it is put on the first weapon.
    game.itemIdx = 0;
}

// On a grid whose last row is shorter.
int moved(int place, int count, long keys)
{
    // Eleven weapons make rows of 6 and 5. Down from place 5, the end of the first row, finds no
    // sixth column and lands on 10; right from there wraps to 6. Up and down wrap as well. A
    // single weapon stays at 0, and without a direction key the place comes back unchanged.
    int row = place / in_row, column = place % in_row;
    const int rows = (count + in_row - 1) / in_row, last = count - 1;
    const auto length = [&](int of_row) { return of_row == rows - 1 ? last % in_row + 1 : in_row; };
    if (keys & _KEY_DIR_LEFT)
        column = (column + length(row) - 1) % length(row);
    else if (keys & _KEY_DIR_RIGHT)
        column = (column + 1) % length(row);
    else if (keys & _KEY_DIR_UP)
        row = (row + rows - 1) % rows;
    else if (keys & _KEY_DIR_DOWN)
        row = (row + 1) % rows;
    return row * in_row + std::min(column, length(row) - 1);
}

// Shares the best weapon from rank 3 up, counted from 1: rank 3 asks for 1, rank 4 for 2. Then it
// checks whether stones and room are enough for the same run again, and asks or tells why it ends.
void end_results(gameSystem& game)
{
    constexpr int shared_from = 3;
    const ForgeScreens& screen = forge_screens(game);
    int best = 0;
    for (const ForgedWeapon& weapon : screen.forged) best = std::max(best, rank_of(weapon));
    snd_req_sub(game, confirm_sound, 1);
    if (best >= shared_from) twitter_req(game, best - shared_from + 1);
    const std::vector<std::u16string> refusal = why_not_forged(game, true);
    refusal.empty() ? ask_to_forge(game) : tell(game, refusal);
}

void step_results(gameSystem& game)
{
    const ForgeScreens& screen = forge_screens(game);
    const int tapped = get_sc_key_idx(game.joyOldOffTrg), before = game.itemIdx;
    // The select key closes a single result, where there is nothing to choose. With eleven it does
    // nothing.
    const bool single = screen.count == 1;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1 || tapped == close_key || (single && game.joyTrg & _KEY_DIR_SELECT))
        return end_results(game);
    // A tap on an icon takes the place of the direction keys in that step; otherwise `moved`
    // decides, and keeps the place when none is pressed.
    if (tapped >= first_icon_key && tapped < first_icon_key + screen.count)
        game.itemIdx = tapped - first_icon_key;
    else
        game.itemIdx = moved(game.itemIdx, screen.count, game.joyCnt);
    if (game.itemIdx != before) snd_req_sub(game, cursor_sound, 1);
}

// In the dark one sees the sparks. Of eleven weapons each stands where its light was.
void draw_anvil(gameSystem& game)
{
    constexpr int scale = 45;
    const ForgeScreens& screen = forge_screens(game);
    const RectInt main = layout_rect(game, "main"), list = layout_rect(game, "list");
    window_draw(game, {main.x + list.x, main.y + list.y, list.width, list.height}, window_inset);
    if (screen.count == 1) return;
    // Up to `queued`, so an icon appears when its light is asked for and not before: the ranks
    // aren't given away early.
    for (int i = 0; i < screen.queued; ++i) {
        const int icon = first_rank_icon + rank_of(screen.forged[i]);
        draw_ptn_sub2(game, icon, 480 + gatya_offset_X_11[i] - get_ptn_width(game, icon) * scale / 200,
                      320 - get_ptn_height(game, icon) * scale / 200, scale, scale, 0, 100, 100);
    }
}

void draw_light(gameSystem& game)
{
    constexpr std::u16string_view head[] = {u"錬成中..."};
    const RectInt skip = rect(game, "skip");
    draw_window_with_head(game, head);
    draw_anvil(game);
    text_button_draw(game, u"スキップ", {480 - skip.width / 2, skip.y, skip.width, skip.height}, window_button,
                     IsKeyPad(game), KEY_DIR_0 + skip_key, 19);
    // Comes last, so that the lights lie over the window, the icons and the button.
    draw_2d_req_draw_sub(game, game.cam_layer);
}

void draw_chosen(gameSystem& game, const ForgedWeapon& weapon)
{
    const RectInt dialog = rect(game, "result_dialog");
    const int middle = dialog.x + dialog.width / 2, line = number(game, "result_line_w");
    // A prize that isn't a weapon has place -1 and no card; name and description come from the
    // box's table and are there for both.
    if (weapon.place >= 0) draw_piece_card(game, weapons, weapon.place, 295, number(game, "result_item_win_y"));
    window_draw(game, dialog, window_box);
    draw_win_line(game, middle - line / 2, dialog.y + number(game, "result_line_y"), line, 100);
    __setColor(game, brown);
    game.font_size = 22;
    const int item = gatya_box_table[weapon.row].item;
    drawString_sub(game, GetItemName(item), middle, dialog.y + number(game, "result_dialog_name_y") + game.fonty,
                   text_centred);
    game.font_size = 18;
    int y = dialog.y + number(game, "result_dialog_description_y") + game.fonty;
    for (const std::u16string& text : GetItemDescription(game, item)) {
        drawString_sub(game, text, middle, y, text_centred);
        y += number(game, "result_dialog_description_margin_y");
    }
    game.font_size = 19;
}

void draw_icons(gameSystem& game)
{
    constexpr int left = 195, top = 388, step = 100, scale = 80, shorter_row = 50;
    const ForgeScreens& screen = forge_screens(game);
    for (int i = 0; i < screen.count; ++i) {
        // The second row is moved by half a step, which centres five icons under six: the seventh
        // stands at 245, 488.
        const int x = left + i % in_row * step + (i >= in_row ? shorter_row : 0), y = top + i / in_row * step;
        draw_ptn_sub2(game, first_rank_icon + rank_of(screen.forged[i]), x, y, scale, scale, 0, 100,
                      i == game.itemIdx ? icade_col_par_get(game) : 100);
        sys_key_req(game, KEY_DIR_0 + first_icon_key + i, x, y, step, step, 2);
    }
}

void draw_results(gameSystem& game)
{
    const ForgeScreens& screen = forge_screens(game);
    back_mesh_draw(game, 127);
    // `itemIdx` must be a place in `forged`; `step_light` and `step_results` keep it there.
    draw_chosen(game, screen.forged[game.itemIdx]);
    if (screen.count > 1) return draw_icons(game);
    // With one weapon the whole screen closes the result. The key starts at minus the offsets,
    // because drawing counts from inside the screen's edge.
    sys_key_req(game, KEY_DIR_0 + close_key, -game.screen_ofx, -game.screen_ofy, game.screen_width, 640, 2);
}

}

// Checks neither stones nor room: it is reached by a yes to a question that is asked only when
// `why_not_forged` found nothing. The results are fixed before the save is requested and the
// lights start, so the show can be skipped without changing them.
void gatya_now_init(gameSystem& game)
{
    constexpr int first_chain = 5100, hammers = 243, until_first_light = 160;
    ForgeScreens& screen = forge_screens(game);
    kakin_dat_add(game, -screen.price, false);
    screen.forged = forge_weapons(game, screen.count);
    requestSaveKakinShop(game, 0);

    screen.page = ForgeScreens::Page::run;
    // On this page `chooses` means that the lights are playing; `step_light` turns it into
    // `shows`.
    screen.state = State::chooses;
    screen.queued = 0;
    // Leaves the hammers 160 steps before the first of several lights. A single weapon gets one
    // light at once and never looks at the pause.
    screen.pause = until_first_light;
    draw_2d_req_init(game);
    if (screen.count == 1) return ask_light(game, first_chain + rank_of(screen.forged.front()), 0, 0);
    ask_light(game, hammers, 0, 0);
    ++game.req_efe_idx;
}

// After the results the page stays open for the question or the message. A yes starts the next run
// right here with the same count and price; a no, or closing the message, leads to the front.
void step_run(gameSystem& game)
{
    switch (forge_screens(game).state) {
    case State::chooses: return step_light(game);
    case State::shows: return step_results(game);
    case State::tells:
        if (message_is_read(game, close_key)) to_front(game);
        return;
    default:
        const Answer given = dialog_ctrl(game, first_answer);
        if (given == Answer::open) return;
        given == Answer::yes ? gatya_now_init(game) : to_front(game);
    }
}

void draw_run(gameSystem& game)
{
    const State state = forge_screens(game).state;
    if (state == State::chooses) return draw_light(game);
    if (state == State::shows) return draw_results(game);
    draw_window_with_head(game, {});
    if (state == State::asks) draw_price(game, true);
    // Waits until the request to share, made just before the message was opened, is over.
    if (state == State::tells && game.twitter_req_stat == 0) draw_message(game, close_key);
}
