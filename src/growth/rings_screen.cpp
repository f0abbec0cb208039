// The rings that can grow, and what the chosen one is to eat.
#include "core/text.h"
#include "data/items.h"
#include "data/rings.h"
#include "growth/pot_screen.h"
#include "growth/screens.h"
#include "input/input.h"
#include "menu/cells.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// The order counts: labels, boxes, shades and touch keys are all indexed by it, and the last name
// is the number of buttons.
enum Button { grow_button, choose_button, buttons };
// Touch keys: button i answers to 8 + i, so 8 grows the ring and 9 chooses the food by itself.
constexpr int first_button_key = 8, first_answer_key = 10, message_key = 12;

RectInt cell_rect(gameSystem& game, const char* name) { return layout_rect(game, std::string("m_itemButton.") + name); }
int cell_number(gameSystem& game, const char* name) { return layout_number(game, std::string("m_itemButton.") + name); }

// Leaves the font size at 19, which the drawing after it relies on, but the colour stays changed.
void draw_value(gameSystem& game, std::u16string_view text, RectInt box, int text_x, int x, int y, int colour,
                int shade)
{
    window_draw(game, x + box.x, y + box.y, box.width, box.height, window_inset, 1, shade, 100);
    __setColor(game, colour);
    game.font_size = 16;
    drawString_sub(game, text, x + box.x + text_x, y + box.y + 3, text_outlined);
    game.font_size = 19;
}

// Hands control to reads_message(), which keeps the lists still until the text is read and then
// sets the state back to choosing.
void report(gameSystem& game, std::u16string text)
{
    open_message(game, {std::move(text)});
    pot_screen(game).state = PotScreen::tells;
}

// True while a message is up.
bool reads_message(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    if (screen.state != PotScreen::tells) return false;
    // Still answers true in the step that closes the message, so the same key press doesn't also
    // act on the list below.
    if (message_is_read(game, message_key)) screen.state = PotScreen::chooses;
    return true;
}

// ---- the rings

void open_food(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    snd_req_sub(game, confirm_sound, 1);
    // Has to be taken before set_tubo_lvup_list() puts the food into the very list that this entry
    // is read from.
    const GrowingRing ring = ring_in_list(game, game.itemIdx);
    // TuboRingLvUp() would refuse such a ring too, but only after the food had been chosen in
    // vain. The view stays on the rings, with the message over them.
    if (!has_room_for_next_grade(game, ring.item))
        return report(game, u"強化先が所持上限を超えるため、強化できません。");
    screen.view = PotScreen::food;
    screen.eater = ring;
    screen.on_buttons = false;
    start_list(game);
    set_tubo_lvup_list(game, ring.item);
}

// Dims exactly the rings that open_food() turns down, though they can still be picked to read why.
int ring_shade(gameSystem& game, int entry)
{
    return has_room_for_next_grade(game, game.have_item_list[entry]) ? 100 : 50;
}

void ring_button_draw(gameSystem& game, int entry, const Cell& cell)
{
    constexpr int first_face = 1376, scale = 40;
    const auto [x, y, shade, colour] = cell;
    const auto [ring, wearer] = ring_in_list(game, entry);
    // A worn ring shows its wearer's face instead of a count. The wearer number halved is the
    // character, so 7 gives the fourth face, first_face + 3.
    item_icon_draw(game, get_item_icon(ring), x + 14, y + 13, shade,
                   wearer < 0 ? get_have_item_num(game, ring, 1) : -1);
    if (wearer >= 0) draw_ptn_sub2(game, first_face + wearer / 2, x + 46, y + 45, scale, scale, 0, 100, shade);
    __setColor(game, colour);
    item_name_draw(game, GetItemName(ring), x + 82, y + 13, 274, shade);
    const RectInt rank = cell_rect(game, "ring_rank_win");
    ring_rank_draw(game, ring, x + rank.x, y + rank.y, shade);
    draw_value(game, u"必要EXP：" + number_text(GetRingExp(ring)), cell_rect(game, "ring_exp_win"),
               cell_number(game, "ring_exp_str_x"), x, y, shade < 100 ? grey : white, shade);
}

// ---- their food

void toggle_food(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    // Refused only when adding a piece although the need is already met; taking one off never
    // brings the message.
    if (!choose_food(game, pot_screen(game).eater.item, game.itemIdx)) report(game, u"すでに必要EXPを満たしています。");
}

void press_button(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    // With nothing to eat neither button does anything, and no sound is played.
    if (game.have_item_list_max == 0) return;
    snd_req_sub(game, confirm_sound, 1);
    if (screen.button == choose_button) {
        if (!choose_enough_food(game, screen.eater.item)) report(game, u"すでに必要EXPを満たしています。");
    } else if (CanRingLvUp(game, screen.eater.item)) {
        open_question(game);
        screen.state = PotScreen::asks;
    } else {
        report(game, u"必要EXPが足りません。");
    }
}

void back_to_rings(gameSystem& game)
{
    // Kept to find the cursor's place again after open_rings() has rebuilt the list.
    const GrowingRing eater = pot_screen(game).eater;
    snd_req_sub(game, confirm_sound, 1);
    open_rings(game);
    for (int entry = 0; entry < game.have_item_list_max; ++entry)
        if (ring_in_list(game, entry) == eater) game.itemIdx = entry;
    // Rounds down to the first entry of the page that holds the cursor: if a page had 6 cells,
    // entry 8 would give 8 / 6 * 6 = 6.
    game.itemIdxSta = game.itemIdx / cells_on_page * cells_on_page;
}

void grow(gameSystem& game)
{
    const GrowingRing ring = pot_screen(game).eater;
    const auto next = static_cast<short>(ring.item + 1);
    // The items are gathered before TuboRingLvUp() removes the pieces, because show_change() needs
    // them to show what sinks into the pot.
    std::vector<short> eaten;
    for (int entry = 0; entry < game.have_item_list_max; ++entry)
        if (game.shop_buy_num_list[entry]) eaten.push_back(game.shop_item_list[entry]);
    if (!TuboRingLvUp(game, ring)) return;
    show_change(game, std::move(eaten), next, std::u16string(GetItemName(next)) + u"に強化されました。");
}

// The cursor goes down to the buttons and round to the list again.
void step_buttons(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    if (game.joyTrg & _KEY_DIR_SELECT) return press_button(game);
    // tab_ctrl() moves screen.button itself. A result other than 0 means the cursor leaves the
    // buttons, below 0 for the end of the page and above 0 for its start.
    const int before = screen.button, away = tab_ctrl(game, buttons, screen.button);
    if (screen.button == before && (away == 0 || game.have_item_list_max == 0)) return;
    snd_req_sub(game, cursor_sound, 1);
    if (away == 0) return;
    screen.on_buttons = false;
    // The last page may not be full, so the cursor is held to the last entry: with 6 cells a page,
    // a page starting at 12 and 14 entries, going to its end gives min(12 + 5, 13) = 13.
    game.itemIdx = std::min(game.itemIdxSta + (away < 0 ? cells_on_page - 1 : 0), game.have_item_list_max - 1);
}

// Mirrors choose_food(): once the need is met the pieces not yet chosen are dimmed, while chosen
// ones stay bright because they can still be taken off.
int food_shade(gameSystem& game, int entry)
{
    return game.shop_buy_num_list[entry] || !CanRingLvUp(game, pot_screen(game).eater.item) ? 100 : 50;
}

void food_button_draw(gameSystem& game, int entry, const Cell& cell)
{
    constexpr int box = 917, tick = 918, threefold = 0xFF8040;
    // The place finds this one piece, for its own name and strength; the item tells only its kind,
    // for the icon and the ring's favourites.
    const int place = game.have_item_list[entry], item = game.shop_item_list[entry];
    const auto [x, y, shade, colour] = cell;
    const bool weapon = is_weapon_entry(game, entry);
    item_icon_draw(game, get_item_icon(item), x + 14, y + 13, shade, -1);
    __setColor(game, colour);
    item_name_draw(game, weapon ? GetWeaponName(game, place) : GetArmorName(game, place), x + 82, y + 13, 274, shade);
    draw_piece_strength(game, weapon ? weapons : armour, place, x + 82, y + 49, shade);
    const bool favourite = IsRingExpUp(pot_screen(game).eater.item, item);
    // The price already counts three times for a favourite. Its special colour wins over grey, so
    // it stays recognisable even when dimmed.
    draw_value(game, u"EXP:" + number_text(game.shop_price_list[entry]), cell_rect(game, "wep_exp_win"),
               cell_number(game, "wep_exp_str_x"), x, y,
               favourite     ? threefold
               : shade < 100 ? grey
                             : white,
               shade);
    const Pos2Int mark = layout_point(game, "m_itemButton.sel");
    draw_ptn_sub(game, game.shop_buy_num_list[entry] ? tick : box, x + mark.x, y + mark.y, 100, 100, 0);
}

void draw_buttons(gameSystem& game, bool with_keys)
{
    constexpr std::u16string_view labels[] = {u"強化する", u"自動選択"};
    constexpr RectInt boxes[] = {{360, 480, 240, 36}, {84, 480, 120, 36}};
    const PotScreen& screen = pot_screen(game);
    // The same conditions by which press_button() acts, so a dimmed grow button answers with a
    // message and the other one stays silent on an empty list.
    const bool possible[] = {CanRingLvUp(game, screen.eater.item), game.have_item_list_max > 0};
    for (int i = 0; i < buttons; ++i)
        text_button_draw(game, labels[i], boxes[i].x, boxes[i].y, boxes[i].width,
                         IsKeyPad(game) && screen.on_buttons && screen.button == i,
                         with_keys ? KEY_DIR_0 + first_button_key + i : 0, possible[i] ? 100 : 50);
}

// How much has been chosen of what the ring needs, and what it will be.
void draw_need(gameSystem& game)
{
    const int ring = pot_screen(game).eater.item;
    const auto [middle, y] =
        draw_sub_window(game, std::u16string(GetItemName(ring)) + u" → " + std::u16string(GetItemName(ring + 1)));
    game.font_size = 22;
    // The first number may be higher than the second, as the last piece chosen can overshoot the
    // need.
    drawString_sub(game, u"必要EXP  " + number_text(game.shop_all_price) + u"/" + number_text(GetRingExp(ring)), middle,
                   y + layout_number(game, "tuboMenuLayoutData.ring_exp_str_y"), text_centred);
    game.font_size = 19;
}

}

// Serves both the way in from the pots and the way back from the food. The list has to be filled
// anew each time, because both views share it.
void open_rings(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    screen.view = PotScreen::rings;
    screen.state = PotScreen::chooses;
    start_list(game);
    set_tubo_ring_list(game);
}

void step_rings(gameSystem& game)
{
    // The explaining chart comes before everything else and takes the whole step, but is left out
    // when there is no ring to explain.
    if (game.have_item_list_max > 0 && explains(game, chart_better_rings)) return;
    if (reads_message(game)) return;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        return back_to_pots(game);
    }
    if (step_cells(game) == ListStep::chosen) open_food(game);
}

void draw_rings(gameSystem& game)
{
    const bool tells = pot_screen(game).state == PotScreen::tells, chooses = !tells && !chart_is_open(game);
    // An empty list gives -1 here, which selects the text saying that no ring can grow.
    const int ring = ring_in_list(game, game.itemIdx).item;
    draw_list_window(game);
    if (ring < 0)
        draw_list_text(game, std::array<std::u16string, 1>{u"強化できるリングはありません。"});
    else
        draw_list_text(game, GetItemDescription(game, ring));
    draw_cells(game, {ring_shade, ring_button_draw}, chooses);
    draw_list_tab(game, u"リング", 480, true, false, 0);
    draw_list_pages(game, chooses);
    // Shows what the next grade can do, not the ring under the cursor.
    if (game.menu_pos_add_x == 0) ring_sub_win_draw(game, ring < 0 ? -1 : ring + 1);
    if (tells) draw_message(game, message_key);
    draw_chart(game);
}

// What is on top gets the input first: a message, then the question, then the back key and the
// buttons, and last the cells. Each of the earlier ones ends the step.
void step_food(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    if (reads_message(game)) return;
    if (screen.state == PotScreen::asks) {
        const Answer given = dialog_ctrl(game, first_answer_key);
        if (given == Answer::open) return;
        // Set before grow(), so that a state set while the change begins isn't overwritten
        // afterwards.
        screen.state = PotScreen::chooses;
        if (given == Answer::yes) grow(game);
        return;
    }
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return back_to_rings(game);
    const int tapped = get_sc_key_idx(game.joyOldOffTrg) - first_button_key;
    if (tapped >= 0 && tapped < buttons) {
        screen.on_buttons = true;
        screen.button = tapped;
        return press_button(game);
    }
    // A tap on a cell takes the cursor away from the buttons before the keys are looked at.
    if (tapped_cell(game) >= 0) screen.on_buttons = false;
    // A copy, because step_buttons() may send the cursor back to the list. Without it, the key
    // press that did so would move the cursor once more in step_cells().
    const bool on_buttons = screen.on_buttons;
    if (on_buttons) step_buttons(game);
    const ListStep step = step_cells(game, !on_buttons);
    if (step == ListStep::chosen) return toggle_food(game);
    if (step != ListStep::left_page) return;
    screen.on_buttons = true;
    screen.button = grow_button;
    snd_req_sub(game, cursor_sound, 1);
}

void draw_food(gameSystem& game)
{
    const PotScreen& screen = pot_screen(game);
    const bool chooses = screen.state == PotScreen::chooses;
    draw_list_window(game);
    if (game.have_item_list_max == 0)
        draw_list_text(game, std::array<std::u16string, 1>{u"選択できるアイテムはありません。"});
    else
        draw_list_text(game, GetItemDescription(game, game.shop_item_list[game.itemIdx]));
    draw_cells(game, {food_shade, food_button_draw}, chooses,
               screen.on_buttons ? CellCursor::hidden : CellCursor::framed);
    draw_buttons(game, chooses);
    draw_list_pages(game, chooses);
    draw_need(game);
    if (screen.state == PotScreen::tells) draw_message(game, message_key);
    if (screen.state == PotScreen::asks)
        draw_question(game, u"選択した武具を消費してリングを強化しますか？", u"強化する", first_answer_key);
}
