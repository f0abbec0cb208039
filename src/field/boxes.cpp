// Treasure boxes: which of them have been opened, and their figures on the map.
#include "core/table.h"
#include "data/fields.h"
#include "data/treasure.h"
#include "field/maps.h"
#include "figures/figures.h"

#include <algorithm>

namespace {

// The boxes of a field have neighbouring bits in the store, and a field begins with a byte of its own.
struct FieldBoxes {
    // Counted from the start of the store, not of the field; a count of 0 means a field without
    // boxes.
    int first_bit = 0, count = 0;
};
constexpr int field_count = 50;

std::array<FieldBoxes, field_count> count_boxes()
{
    std::array<FieldBoxes, field_count> fields{};
    int bit = 0;
    for (const TreasureBox& box : tbox_data) {
        FieldBoxes& field = fields[static_cast<unsigned>(box.field)];
        // Rounds up to the next byte at the first box of a field: after 11 boxes in bits 0 to 10
        // the next field begins at bit 16. The rows of a field have to stand together in
        // tbox_data, because a box is found by adding its number to this first bit.
        if (field.count++ == 0) field.first_bit = bit = (bit + 7) / 8 * 8;
        ++bit;
    }
    return fields;
}

FieldBoxes boxes_of(int field)
{
    // Counted once, at the first call, and kept from then on; the table does not change while the
    // game runs.
    static const auto fields = count_boxes();
    return row_or(fields, field);
}

// The word and the bit that tell whether a box has been opened.
struct OpenedBit {
    int word, mask;
};
OpenedBit opened_bit(int field, int box)
{
    const int after_request = word.box_opened + 1; // the first word asks to close all boxes
    // Some fields keep their boxes from a certain number on in words of their own. The first
    // matching row wins, so of two rows for one field the one with the higher first box has to
    // stand earlier.
    const auto apart = std::ranges::find_if(
        tboxHensuChgTbl, [&](const BoxesApart& boxes) { return boxes.field == field && boxes.first <= box; });
    const bool usual = apart == tboxHensuChgTbl.end();
    // Boxes kept apart are counted from the first of them: with a first box of 20, box 37 is bit
    // 17, which is mask 2 in the second word.
    const int bit = usual ? boxes_of(field).first_bit + box : box - apart->first;
    return {(usual ? after_request : apart->word) + bit / 16, 1 << bit % 16};
}

bool has(int field, int box) { return box >= 0 && box < boxes_of(field).count; }

void set_opened(gameSystem& game, int field, int box, bool opened)
{
    // Without this a number beyond the field would change the bit of another box.
    if (!has(field, box)) return;
    const auto [at, mask] = opened_bit(field, box);
    short& bits = game.scr_hensu[at];
    // Bit 15 makes the short negative, but the test with the mask still finds it.
    bits = static_cast<short>(opened ? bits | mask : bits & ~mask);
}

RectInt cells_of_view(const gameSystem& game, int area)
{
    const auto [left, top, right, bottom] = row_or(game.scr_stop, area);
    // Turns the edges of the view, in pixels, into a corner and a size in cells.
    return {left / cell_size, top / cell_size, (right - left) / cell_size, (bottom - top) / cell_size};
}

// From some point of the story on, the boxes of one view stand in another.
Pos2Int place_of(const gameSystem& game, const TreasureBox& box)
{
    const auto* move = std::ranges::find(tbox_move_tbl, box.field, &BoxMove::field);
    // Until the story word has reached the minimum, the box stays in the cell of the table.
    if (move == tbox_move_tbl.end() || game.scr_hensu[move->word] < move->minimum) return {box.x, box.y};
    const RectInt from = cells_of_view(game, move->before), to = cells_of_view(game, move->after);
    const int x = box.x - from.x, y = box.y - from.y;
    // Boxes of the same field that stand outside the old view are not moved.
    if (x < 0 || y < 0 || x >= from.width || y >= from.height) return {box.x, box.y};
    // Keeps the place within the view and adds the shift of the row: a box at 25, 12 in a view
    // from 20, 10 goes to 46, 32 if the new view begins at 40, 30 and the shift is 1, 0.
    return {to.x + x + move->x, to.y + y + move->y};
}

void tbox_close(gameSystem& game, int field, int box) { set_opened(game, field, box, false); }

void tbox_all_close(gameSystem& game)
{
    // The request is cleared first, so it is carried out once. The bits are then cleared box by
    // box, and others in the same words stay as they are.
    game.scr_hensu[word.box_opened] = 0;
    for (int field = 0; field < field_count; ++field)
        for (int box = 0; box < boxes_of(field).count; ++box) tbox_close(game, field, box);
}

}

int get_map_item_cnt(int field) { return boxes_of(field).count; }

bool tbox_open_chk(gameSystem& game, int field, int box)
{
    // The request to close all is carried out at the next question, before the bit is read, so the
    // answer already reflects it.
    if (game.scr_hensu[word.box_opened] != 0) tbox_all_close(game);
    if (!has(field, box)) return false;
    const auto [at, mask] = opened_bit(field, box);
    return game.scr_hensu[at] & mask;
}

void tbox_open(gameSystem& game, int field, int box) { set_opened(game, field, box, true); }

int tbx_open_num_get(gameSystem& game, int field)
{
    int opened = 0;
    for (int box = 0; box < get_map_item_cnt(field); ++box) opened += tbox_open_chk(game, field, box);
    return opened;
}

int get_box_data_cnt(const gameSystem& game)
{
    int count =
        static_cast<int>(std::ranges::count_if(tbox_data, [](const TreasureBox& box) { return box.x || box.y; }));
    for (const UnopenedBoxes& later : takara_sousuu_minus_chk)
        if ((later.is_flag ? game.scr_flg[later.word] : game.scr_hensu[later.word]) == 0) count -= later.boxes;
    return count;
}

void tbx_open_set(gameSystem& game, int character)
{
    // With tboxIdx at -1 the given number is already that of the box; otherwise it is a figure,
    // counted from the first box figure.
    const int number = game.tboxIdx == -1 ? character : character - game.tboxIdx;
    const BoxPicture* look = box_picture(row_or(game.itemNumTbxTbl, number, -1));
    short& image = game.gchr_image_num[character];
    if (look)
        image = static_cast<short>(look->open);
    else
        image = is_closed_box(image) ? static_cast<short>(image + 1) : short{0};
    game.gchr_flg[character] |= figure_open;
}

void tbox_chr_make(gameSystem& game)
{
    const int field = game.scr_hensu[word.field];
    int number = 0, its_row = -1;
    for (const TreasureBox& box : tbox_data) {
        // Counts before the field is compared, so it is the row in the whole table and not the
        // number within the field. The figure carries it as its hp.
        ++its_row;
        if (box.field != field) continue;
        // When either the list of contents or the figures are full, the remaining boxes of the
        // field get no figure.
        if (number == static_cast<int>(game.itemNumTbxTbl.size()) || game.eveChrCnt == figures) return;
        const Pos2Int place = place_of(game, box);
        // Content and box share the number, which follows the order of the table just as the bits
        // of opened boxes do.
        game.itemNumTbxTbl[number] = box.content;
        game.itemNumTbxTblMax = ++number;
        gchr_Chara(game, game.eveChrCnt,
                   {.x = place.x,
                    .y = place.y,
                    .image = image::box,
                    .facing = way::down,
                    .kind = kind_box,
                    .movement = gait::waits,
                    .hp = its_row,
                    .def1 = box.extra});
        ++game.eveChrCnt;
    }
}

void map_item_max_add(gameSystem& game, int place, int box)
{
    constexpr int where_the_player_is = -1;
    if (box < 0 || box >= static_cast<int>(game.tbox_map_idx_tbl.size())) return;
    auto& places = game.map_item_max_keep_tbl;
    auto entry = places.begin();
    if (place == where_the_player_is)
        place = game.scr_hensu[word.place_name];
    else
        entry = std::ranges::find_if(places, [place](const auto& kept) { return kept[0] == 0 || kept[0] == place; });
    // With all entries taken by other places the box is not counted, and its place is not noted
    // either.
    if (entry == places.end()) return;
    game.tbox_map_idx_tbl[box] = (*entry)[0] = static_cast<sbyte>(place);
    ++(*entry)[1];
}

int map_item_max_get(const gameSystem& game, int place)
{
    for (const auto& [kept, boxes] : game.map_item_max_keep_tbl)
        if (kept == place) return boxes;
    return 0;
}
