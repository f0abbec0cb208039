// The hall of the three pots.
#include "growth/pot_screen.h"

#include "core/phases.h"
#include "core/table.h"
#include "core/text.h"
#include "data/items.h"
#include "effects/effects.h"
#include "growth/growth.h"
#include "growth/screens.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int pots = 3, first_pot_key = 3, message_key = 10;

std::string named(const char* value) { return std::string("tuboMenuLayoutData.") + value; }
RectInt rect(gameSystem& game, const char* value) { return layout_rect(game, named(value)); }
Pos2Int point(gameSystem& game, const char* value) { return layout_point(game, named(value)); }
int number(gameSystem& game, const char* value) { return layout_number(game, named(value)); }

// Where things go into a pot.
Pos2Int mouth(gameSystem& game, int pot)
{
    constexpr int higher = 40;
    const Pos2Int first = point(game, "tubo_pos");
    const int width = pot == ring_pot ? 306 : 274;
    // Half of 306 or 274 pixels leads to the middle of the picture: 153 for the ring pot, 137 for
    // the others. The ring pot also stands 40 higher, as in draw_pot.
    return {first.x + number(game, "tubo_margin_x") * pot + width / 2,
            number(game, "efe_y") - (pot == ring_pot ? higher : 0)};
}

// Each count overwrites the shared list and the last one leaves the rings in it. A view with a
// list of its own has to build it after this.
void count_waiting(gameSystem& game)
{
    std::array<int, pots>& waiting = pot_screen(game).waiting;
    list_material(game, PotKind::weapon);
    waiting[weapon_pot] = game.have_item_list_max;
    list_material(game, PotKind::armour);
    waiting[armour_pot] = game.have_item_list_max;
    set_tubo_ring_list(game);
    waiting[ring_pot] = game.have_item_list_max;
}

void open_pot(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    pot_screen(game).pot == ring_pot ? open_rings(game) : open_material(game);
}

// Runs once the panel has slid out; until then the pots are still drawn and need their pictures.
void leave(gameSystem& game)
{
    close_pot(game);
    game.selEqu = 0;
    game.msgIcon = -1;
    free_system_picture(game, sys03_ptn);
    close_screen(game);
}

void choose_pot(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        panel_leaves(game);
        return;
    }
    const int key = get_sc_key_idx(game.joyOldOffTrg);
    if (key >= 0 && key < first_pot_key + pots) {
        // The buttons have keys 0 to 2 and the pictures of the pots 3 to 5. The remainder brings
        // both to the same pot: key 4 gives pot 1.
        screen.pot = key % pots;
        return open_pot(game);
    }
    if (game.joyTrg & _KEY_DIR_SELECT) return open_pot(game);
    // tab_ctrl changes the pot in place, so the old one is kept to sound the cursor just when it
    // has moved.
    const int before = screen.pot;
    tab_ctrl(game, pots, screen.pot);
    if (screen.pot != before) snd_req_sub(game, cursor_sound, 1);
}

void step_pots(gameSystem& game)
{
    const SlideStep slides = menu_fade_update(game);
    if (slides == SlideStep::has_left) return leave(game);
    // While the panel slides or the chart explains, the pots take no input and a change does not
    // go on.
    if (slides == SlideStep::moves || explains(game, chart_pot)) return;
    PotScreen& screen = pot_screen(game);
    if (screen.state == PotScreen::chooses) return choose_pot(game);
    // The clock of draw_change. It runs through the change and its message, and show_change sets
    // it back to 0.
    ++screen.moved;
    if (screen.state == PotScreen::changes && moment_is_over(game)) {
        screen.state = PotScreen::tells;
        // The message was opened when the change began but appears just now, so its animation
        // starts here.
        game.dialogAniTime = 0;
    } else if (screen.state == PotScreen::tells && message_is_read(game, message_key)) {
        screen.state = PotScreen::chooses;
    }
}

void draw_pot(gameSystem& game, int pot, int slid, bool active)
{
    constexpr int pictures[] = {1296, 1298, 1297};
    constexpr std::u16string_view labels[] = {u"武器を放り込む", u"リングを強化する", u"防具を放り込む"};
    constexpr std::u16string_view things[] = {u"変換できる武器　", u"強化できるリング　", u"変換できる防具　"};
    const Pos2Int first = point(game, "tubo_pos");
    const RectInt label = rect(game, "buton_pos");
    // The pots slide twice as far as the hall behind them: with the hall 10 pixels off, they are
    // 20 off.
    const int x = first.x + number(game, "tubo_margin_x") * pot, y = first.y + 2 * slid;
    // The ring pot is drawn 40 higher, while its label and count stay level with the others.
    const int picture = pictures[pot], top = pot == ring_pot ? y - 40 : y;
    draw_ptn_sub(game, picture, x, top, 100, 100, 0);
    if (active)
        sys_key_req(game, KEY_DIR_0 + first_pot_key + pot, x, top, get_ptn_width(game, picture),
                    get_ptn_height(game, picture), 2);
    const bool cursor = IsKeyPad(game) && pot_screen(game).pot == pot;
    // The same key number that choose_pot reads; 0 switches the button off while the panel moves
    // or something lies over it.
    text_button_draw(game, labels[pot],
                     {x + label.x + pot * number(game, "buton_margin_x"), y + label.y, label.width, label.height},
                     window_button, cursor, active ? KEY_DIR_0 + pot : 0, 19);
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game, std::u16string(things[pot]) + number_text(pot_screen(game).waiting[pot]),
                   x + label.x + pot * number(game, "buton_margin_x") + label.width / 2, y + label.y + 52,
                   text_centred | text_outlined);
    game.font_size = 19;
}

void draw_thing(gameSystem& game, int item, Pos2Int at, int scale, int alpha)
{
    const int icon = get_item_icon(item);
    // Dividing by 200 takes half of the scaled size, so the icon is centred on the point: 80
    // pixels at scale 110 are 88 wide and start 44 to the left.
    draw_ptn_sub2(game, icon, at.x - get_ptn_width(game, icon) * scale / 200,
                  at.y - get_ptn_height(game, icon) * scale / 200, scale, scale, 0, alpha, 100);
}

// What is thrown in falls from above, one after the other; what comes out rises and stays over the pot.
void draw_change(gameSystem& game)
{
    constexpr int falls_for = 24, apart = 5, height = 150, rises_after = 52, rises_for = 20, above = 60;
    const PotScreen& screen = pot_screen(game);
    const Pos2Int in = mouth(game, screen.pot);
    for (int i = 0; i < static_cast<int>(screen.sinks.size()); ++i) {
        // Each thing starts 5 steps after the one before, so the third falls from step 10. Those
        // not yet started or already in the pot are skipped.
        const int gone = screen.moved - apart * i;
        if (gone < 0 || gone >= falls_for) continue;
        // Grows with the square of the time, as in a real fall: after 12 of 24 steps it is 37 of
        // the 150 pixels.
        const int fallen = height * gone * gone / (falls_for * falls_for);
        // Things start in turn 34 pixels to the left, in the middle and 34 to the right, and draw
        // together as they near the mouth.
        const int aside = (i % 3 - 1) * 34 * (falls_for - gone) / falls_for;
        draw_thing(game, screen.sinks[static_cast<std::size_t>(i)], {in.x + aside, in.y - height + fallen},
                   110 - 60 * gone / falls_for, 100);
    }
    // Negative until step 52, when the ring starts to rise, and held at 20 once it is up.
    const int risen = std::min(screen.moved - rises_after, rises_for);
    if (risen < 0 && screen.state == PotScreen::changes) return;
    // Drives height, size and alpha together: at step 62 the share is 50, so the thing is 30
    // pixels up at scale 95 and half visible. Under the message it stays at 100.
    const int share = screen.state == PotScreen::tells ? 100 : 100 * risen / rises_for;
    draw_thing(game, screen.rises, {in.x, in.y - above * share / 100}, 60 + 70 * share / 100, share);
}

void draw_pots(gameSystem& game)
{
    constexpr int hall = 1295;
    const int slid = get_fade_ofsY(game).offset_y;
    const PotScreen& screen = pot_screen(game);
    const bool active = slid == 0 && screen.state == PotScreen::chooses && !chart_is_open(game);
    const Pos2Int back = point(game, "back_ptn");
    const RectInt title = rect(game, "title_win");
    set_black_outlines(game);
    // A faint copy three pixels off, drawn first so that the hall covers most of it.
    draw_ptn_sub2(game, hall, back.x + 3, back.y + slid + 3, 100, 100, 0, 50, 0);
    draw_ptn_sub(game, hall, back.x, back.y + slid, 100, 100, 0);
    draw_raised_window(game, {title.x, title.y + slid, title.width, title.height}, window_plate);
    __setColor(game, white);
    game.font_size = 19;
    drawString_sub(game, u"ステハクの壺", title.x + title.width / 2, title.y + slid + 10, text_centred | text_outlined);
    // The ring pot comes first, so where pictures overlap the other two lie over it.
    for (const int pot : {ring_pot, weapon_pot, armour_pot}) draw_pot(game, pot, slid, active);
    if (screen.state == PotScreen::changes) draw_moment(game);
    if (screen.state == PotScreen::tells) draw_message(game, message_key);
    // Drawn after the message, so the thing that came out stays visible over it.
    if (screen.state != PotScreen::chooses) draw_change(game);
    draw_chart(game);
}

struct ViewSteps {
    void (*step)(gameSystem&);
    void (*draw)(gameSystem&);
};
// Indexed by the view of PotScreen, so the order here has to match its values.
constexpr ViewSteps views[] = {
    {step_pots, draw_pots}, {step_material, draw_material}, {step_rings, draw_rings}, {step_food, draw_food}};

}

PotScreen& pot_screen(gameSystem& game) { return growth_screens(game).pot; }

// Counts first, as conversions or feeding may have changed the bag since the pots were last shown.
void back_to_pots(gameSystem& game)
{
    count_waiting(game);
    pot_screen(game).view = PotScreen::pots;
    pot_screen(game).state = PotScreen::chooses;
}

// Starts the change in the pot that is selected; step_pots then leads it to the message and back
// to choosing. The bag must already be changed, because the counts are taken here.
void show_change(gameSystem& game, std::vector<short> sinks, short rises, std::u16string news)
{
    // The effects are not in the order of the pots: pots 0, 1 and 2 use 711, 713 and 712.
    constexpr int first_effect = 711, order[] = {0, 2, 1};
    PotScreen& screen = pot_screen(game);
    screen.view = PotScreen::pots;
    screen.state = PotScreen::changes;
    screen.sinks = std::move(sinks);
    screen.rises = rises;
    screen.moved = 0;
    count_waiting(game);
    open_message(game, {std::move(news)});
    begin_moment(game, first_effect + order[screen.pot], mouth(game, screen.pot));
}

// Returns the middle and the top edge of the window, from which the caller places its own lines.
Pos2Int draw_sub_window(gameSystem& game, std::u16string_view heading)
{
    const RectInt win = rect(game, "ring_sub_win");
    const int middle = win.x + win.width / 2, line = number(game, "ring_sub_line_w");
    draw_raised_window(game, win, window_dark);
    __setColor(game, brown);
    game.font_size = 18;
    drawString_sub(game, heading, middle, win.y + number(game, "ring_name_y"), text_centred);
    if (!heading.empty())
        draw_win_line_green(game, middle - line / 2, win.y + number(game, "ring_sub_line_y"), line, 100);
    return {middle, win.y};
}

void ring_sub_win_draw(gameSystem& game, int ring)
{
    // The empty window is still drawn, so the layout holds when there is no ring to show.
    if (ring < 0 || game.have_item_list_max == 0) {
        draw_sub_window(game, {});
        return;
    }
    auto [middle, y] = draw_sub_window(game, std::u16string(GetItemName(ring)) + u"(所持数x" +
                                                 number_text(get_have_item_num(game, ring, 0)) + u")");
    game.font_size = 16;
    y += 36;
    for (const std::u16string& text : GetItemDescription(game, ring)) {
        drawString_sub(game, text, middle, y, text_centred);
        y += 23;
    }
    game.font_size = 19;
}

void takara_init(gameSystem& game)
{
    // Clears the screen's state, counts included, so count_waiting has to follow and not precede
    // it.
    pot_screen(game) = {};
    count_waiting(game);
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    game.gamPha = phase_pot_runs;
    game.shared_data.key_spr_not_draw = 1;
    game.msgIcon = -1;
    draw_2d_req_init(game);
    MapBloomOff(game);
    MapNameEffectClear(game);
    load_system_picture(game, sys03_ptn);
    panel_comes(game);
}

// Step and drawing both go by the current view, so a view changed in a step is the one drawn next.
void takara_ctrl(gameSystem& game) { views[pot_screen(game).view].step(game); }

void takara_draw(gameSystem& game)
{
    req_flush(game);
    g2d_req_init(game, game.layer_zoom[game.cam_layer]);
    // The ground goes down before the view and takes its alpha from the same slide that moves the
    // panel.
    draw_menu_back_alpha(game, get_fade_ofsY(game).ground_alpha);
    views[pot_screen(game).view].draw(game);
}
