// Where the members stand in battle: one is picked up, and put down on another cell.
#include "core/table.h"
#include "data/figures.h"
#include "data/text_colours.h"
#include "figures/figures.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <utility>

namespace {

// A cell is numbered 3 * rank + place in the rank, from 0 to 8. nobody stands both for an empty
// cell and for no cell picked up.
constexpr int cells = 9, side = 3, nobody = -1, ups = 719, downs = 720;

// Each rank is a slanting line: a place further along goes 40 right and 66 down, the next rank 90
// right. Cell 5 has 5 % 3 = 2 and 5 / 3 = 1, so it lies at 462 + 80 + 90 = 632 and 172 + 132 = 304
// from the corner of the window.
Pos2Int place_of(const RectInt& main, int cell)
{
    return {main.x + 462 + 40 * (cell % side) + 90 * (cell / side), main.y + 172 + 66 * (cell % side)};
}

// The position is stored with the character, as rank and place in it, so the cell that is left
// needs no clearing. nobody must be turned away here, as it would index the words with -1.
void stand_on(gameSystem& game, int character, int cell)
{
    if (character == nobody) return;
    game.scr_hensu[word.grid_row[character]] = static_cast<short>(cell / side);
    game.scr_hensu[word.grid_column[character]] = static_cast<short>(cell % side);
}

// The first choice picks a member up, the second puts it down. An empty cell cannot be picked up
// and makes no sound, though the cursor has been sent there already.
void choose(gameSystem& game, int cell)
{
    int& picked = menu_work(game).formation_cell;
    hard_key_move(game, cell);
    if (picked == nobody) {
        if (getPositionChr(game, cell) == nobody) return;
        picked = cell;
    } else {
        // Both members are read before either is moved; after the first move two of them would
        // stand on the same cell and the lookup could not tell them apart.
        const int moved = getPositionChr(game, picked), other = getPositionChr(game, cell);
        stand_on(game, moved, cell);
        // Whoever stood on the target takes the cell that was left. If 2 is picked up on cell 4
        // and put on cell 0 where 5 stands, 2 gets rank 0, place 0 and 5 gets rank 1, place 1.
        // Choosing the picked cell again just puts the member down.
        if (other != moved) stand_on(game, other, picked);
        picked = nobody;
    }
    snd_req_sub(game, confirm_sound, 1);
}

void menu_narabi_ctrl(gameSystem& game)
{
    // A step that moves the cursor ends here, so it cannot also choose a cell.
    if (game.joyCnt & DEF_KEY_MOVE) return hard_key_ctrl(game, true);
    const int tapped = get_sc_key_idx(game.joyOldOffTrg);
    if (game.joyTrg & _KEY_DIR_SELECT)
        choose(game, game.hard_key_now);
    else if (tapped >= 0 && tapped < cells)
        choose(game, tapped);
}

void draw_cell(gameSystem& game, const RectInt& main, int cell)
{
    constexpr int plain = 856, lit = 857;
    const auto [x, y] = place_of(main, cell);
    const bool on = cell == menu_work(game).formation_cell || (IsKeyPad(game) && cell == game.hard_key_now);
    draw_ptn_sub(game, on ? lit : plain, x, y, 100, 100, 0);
    if (!game.dialogFlg) sys_key_req(game, KEY_DIR_0 + cell, x + 18, y, 73, 58, 2);
}

void draw_member(gameSystem& game, const RectInt& main, int cell)
{
    const int character = getPositionChr(game, cell);
    if (character == nobody) return;
    const auto [x, y] = place_of(main, cell);
    // The picked member faces another way than the rest. The time runs from 0 to 79 and is halved,
    // so the pattern gets 0 to 39 and starts over.
    const int facing = cell == menu_work(game).formation_cell ? 3 : 2, image = character + 2;
    gchr_draw_chr(
        game, row_or(chr_ptn_idx_tbl, image).slot,
        {.x = x + 27, .y = y + 1, .pattern = chr_pat_get(game, image, facing, static_cast<int>(game.sysTim % 80) / 2)});
}

void draw_legend(gameSystem& game, const RectInt& main)
{
    constexpr std::u16string_view effects[] = {u"与えるダメージアップ", u"受けるダメージアップ",
                                               u"与えるダメージダウン", u"受けるダメージダウン"};
    constexpr int rows[] = {200, 230, 282, 312};
    __setColor(game, brown);
    game.font_size = 21;
    for (int i = 0; i < 4; ++i) {
        drawString_sub(game, effects[i], main.x + 196, main.y + rows[i], text_plain);
        draw_ptn_sub(game, i < 2 ? ups : downs, main.x + 166, main.y + rows[i], 100, 100, 0);
    }
    // The size is put back to 19, on which text drawn later relies.
    game.font_size = 19;
}

// Below the grid: in front one deals more and suffers more, at the back less of both.
void draw_ranks(gameSystem& game, const RectInt& main)
{
    constexpr std::u16string_view names[] = {u"前列", u"中列", u"後列"};
    // 0 means no arrow: the middle rank has neither gain nor loss to show.
    constexpr int arrows[] = {ups, 0, downs};
    __setColor(game, brown);
    game.font_size = 17;
    for (int rank = 0; rank < side; ++rank) {
        // The last place of a rank is its lowest cell, 2, 5 or 8, so the name stands below the
        // whole rank.
        const auto [x, y] = place_of(main, side * rank + side - 1);
        drawString_sub(game, names[rank], x + 70, y + 72, text_centred);
        if (arrows[rank] != 0) draw_ptn_sub(game, arrows[rank], x + 92, y + 72, 100, 100, 0);
    }
    game.font_size = 19;
}

void menu_narabi_draw(gameSystem& game)
{
    const RectInt main = layout_rect(game, "main"), help = layout_rect(game, "tairetuMenuLayoutData.description_win");
    draw_raised_window(game, main, window_panel);
    for (const int y : {66, 465}) draw_win_line(game, main.x + 22, main.y + y, 820, 100);
    window_draw(game, {main.x + help.x, main.y + help.y, help.width, help.height}, window_band);
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game,
                   menu_work(game).formation_cell == nobody ? u"移動させたい対象を選んでください。"
                                                            : u"移動させたい場所を選んでください。",
                   480, main.y + help.y + help.height / 2 - 10, text_centred | text_outlined);
    draw_legend(game, main);
    draw_ranks(game, main);
    for (int cell = 0; cell < cells; ++cell) draw_cell(game, main, cell);
    // Members come in a second pass, so that no cell drawn later covers one of them.
    for (int cell = 0; cell < cells; ++cell) draw_member(game, main, cell);
    if (!IsKeyPad(game)) return;
    constexpr int hand = 855;
    const auto [x, y] = place_of(main, game.hard_key_now);
    draw_ptn_sub(game, hand, x + 40, y - 50 + static_cast<int>(BezieCursorMoveGet(game, 8)), 100, 100, 0);
}

void menu_narabi_ret(gameSystem& game)
{
    // Going back with a member in hand only forgets the pick. Nothing else has to be undone,
    // because positions are written when a member is put down.
    if (std::exchange(menu_work(game).formation_cell, nobody) != nobody) return; // put back
    return_to_choices(game);
    kill_menu(game);
}

}

void menu_narabi_init(gameSystem& game)
{
    int first = 0;
    // Runs before the search, so that the cursor is placed by the positions as this call leaves
    // them. The search stops at cell 8 even if nobody is found, which keeps the cursor on the
    // grid.
    narabiErrChk(game);
    while (first < cells - 1 && getPositionChr(game, first) == nobody) ++first;
    menu_work(game).formation_cell = nobody;
    hard_key_data_init(game, 4, first);
    add_menu(game, menu_narabi_ctrl, menu_narabi_draw, menu_narabi_ret);
}
