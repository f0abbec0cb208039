// A saved game as its page shows it: chapter, quest, party, time and money.
#include "core/store.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "render/render.h"
#include "save/save.h"
#include "save/slot_screen.h"

#include <algorithm>

namespace {

constexpr int faint = 0x949494;

// Draws one page with its corner at x, y. Everything inside is placed relative to that corner, so
// draw_slots can slide a whole page by changing x alone.
void draw_page(gameSystem& game, int place, int x, int y)
{
    const SlotTexts& texts = save_screen(game).texts[place];
    const RectInt win = layout_rect(game, "saveMenuLayoutData.save_item_win");
    window_draw(game, {x, y, win.width, win.height}, window_dark);
    for (const char* name :
         {"saveMenuLayoutData.num_win", "saveMenuLayoutData.titel_win", "saveMenuLayoutData.que_text_win"}) {
        const RectInt plate = layout_rect(game, name);
        window_draw(game, {x + plate.x, y + plate.y, plate.width, plate.height}, window_inset);
    }
    const auto write = [&](std::u16string_view text, const char* name, int size, int line) {
        const Pos2Int at = layout_point(game, name);
        game.font_size = size;
        drawString_sub(game, text, x + at.x, y + at.y + 26 * line, text_centred | text_outlined);
    };
    __setColor(game, white);
    write(texts.chapter, "saveMenuLayoutData.num_str_pos", 16, 0);
    write(texts.title, "saveMenuLayoutData.titel_str_pos", 23, 0);
    for (int line = 0; line < 3; ++line) write(texts.story[line], "saveMenuLayoutData.que_text_str_pos", 17, line);
    game.font_size = 19;
}

// Centres the members on x 480, each taking 200. Three members start at 480 - 300 = 180 and follow
// at 380 and 580.
void draw_members(gameSystem& game, int place, int offset)
{
    constexpr int shown = 4;
    const auto& header = game.sav_tmp_dat[place];
    const int members = static_cast<int>(std::count_if(
        &header[slot_word::formation], &header[slot_word::formation] + shown, [](short c) { return c >= 0; }));
    int x = 480 - 100 * members;
    for (int j = 0; j < shown; ++j) {
        // A header is filled straight from the save, so its formation may have gaps. The place j
        // picks the header words, while x moves on only for a member that is drawn, so no hole
        // shows.
        if (header[slot_word::formation + j] < 0) continue;
        // The offset is subtracted here but added to the panel, so the members move the other way
        // at a fifth of the distance: an offset of 100 gives 508.
        const int y = 528 - offset / 5;
        simple_status_base_draw(game, x, y, header[slot_word::formation + j]);
        simple_status_bar_draw(game, x, y, sint_get2(header, slot_word::hp_low + j, slot_word::hp_high + j),
                               sint_get2(header, slot_word::max_hp_low + j, slot_word::max_hp_high + j));
        x += 200;
    }
}

void draw_frame(gameSystem& game, const RectInt& main)
{
    const Pos2Int corner = layout_point(game, "saveMenuLayoutData.kazari_pos"),
                  apart = layout_point(game, "saveMenuLayoutData.kazari_margin");
    draw_raised_window(game, main, window_panel);
    // The remainder picks the column and the quotient the row: i = 3 is the right one of the lower
    // row.
    for (int i = 0; i < 4; ++i)
        draw_ptn_sub(game, 948, main.x + corner.x + i % 2 * apart.x, main.y + corner.y + i / 2 * apart.y, 100, 100, 0);
    const RectInt plate = layout_rect(game, "saveMenuLayoutData.save_name_win");
    window_draw(game, {main.x + plate.x, main.y + plate.y, plate.width, plate.height}, window_band);
}

void draw_action(gameSystem& game, int top)
{
    const SaveScreen& screen = save_screen(game);
    const RectInt button = layout_rect(game, "saveMenuLayoutData.btn_pos");
    // One can save to an empty place, but loading needs a game there. When it is not possible, the
    // button is drawn at half strength with faint text.
    const bool possible = !screen.loads || has_game(game, screen.shown);
    const int x = 480 - button.width / 2, y = top + button.y;
    // The button answers to touch only while the panel is in the state chooses. The 4 is the key
    // that confirmed() compares with tapped_key.
    const int key = screen.state == SaveScreen::State::chooses ? KEY_DIR_0 + 4 : 0;
    const bool point = screen.at_save_point != SaveScreen::AtSavePoint::no;
    // At a save point the cursor is either on this button or on the explanation beside it, so only
    // one of them is lit.
    const bool cursor = IsKeyPad(game) && !(point && screen.on_explanation);
    const int sunk =
        draw_win_cur_area(game, x, y, button.width, button.height,
                          possible && cursor ? window_lit_button : window_button, 1, possible ? 100 : 50, 100, key);
    __setColor(game, !possible ? faint : cursor ? yellow : white);
    game.font_size = 17;
    drawString_sub(game,
                   screen.loads ? u"ロードする"
                   : point      ? u"ここにセーブ"
                                : u"セーブする",
                   480 + sunk, y + button.height / 2 - 10 + sunk, text_centred | text_outlined);
    game.font_size = 19;
    if (point)
        text_button_draw(game, u"説明", {800, y, 70, button.height}, window_button,
                         IsKeyPad(game) && screen.on_explanation, key != 0 ? KEY_DIR_0 + explanation_key : 0, 17);
}

}

// Draws the panel from the back to the front: frame, pages, then what belongs to a page at rest.
// It only reads the state that start_turn and turn_pages keep.
void draw_slots(gameSystem& game)
{
    const SaveScreen& screen = save_screen(game);
    RectInt main = layout_rect(game, "saveMenuLayoutData.save_main");
    const int offset = get_fade_ofsY(game).offset_y;
    main.y += offset;
    draw_frame(game, main);

    const bool turns = game.menu_pos_spd_x != 0;
    const RectInt win = layout_rect(game, "saveMenuLayoutData.save_item_win");
    setClipPush(game);
    // Sliding pages are cut off 7 inside the left and right edges of the panel, so they do not run
    // over its frame.
    setClip(game, main.x + 7, main.y, main.width - 14, main.height);
    const int width = layout_rect(game, "list").width, slid = game.menu_pos_add_x;
    draw_page(game, screen.shown, main.x + win.x + slid, main.y + win.y);
    // The incoming page lies one list width to the side given by menu_pos_spd_x: right for 1, left
    // for -1. Both pages share the same slide, so they move as one strip.
    if (turns) draw_page(game, screen.next, main.x + win.x + slid + game.menu_pos_spd_x * width, main.y + win.y);
    // The clip is taken off before the early return, so a turning page does not leave it in force
    // for later drawing.
    setClipPop(game);
    if (turns) return;

    const bool filled = has_game(game, screen.shown);
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game, screen.texts[screen.shown].place, 480, main.y + 84, text_centred | text_outlined);
    game.font_size = 19;
    if (screen.state == SaveScreen::State::chooses) {
        menu_allow_draw(game, main.x + 6, main.x + 838, main.y + 250 - get_ptn_height(game, 749) / 2);
        flick_draw(game);
    }
    page_window_draw(game, 480, offset + 400, 16, 30, slots_listed, screen.shown, 0, width);
    draw_win_line(game, 85, main.y + 464, 790, 100);
    draw_action(game, main.y);
    menu_time_gold_drawF(game, main.x + 195, main.y + 472, filled ? 2 + screen.shown : 1, false, false);
    // An empty header has zeros in its formation, which draw_members would count as four members
    // with the number 0; hence the test.
    if (filled) draw_members(game, screen.shown, offset);
}
