// The layers of a map and its cells.
#pragma once

#include "data/map_files.h"
#include "field/field.h"

#include <span>

constexpr int floor_cell(int pixels) { return (pixels >= 0 ? pixels : pixels - cell_size + 1) / cell_size; }
constexpr int map_columns = 300, map_rows = 230;
constexpr int no_part = 0xFFFF; // of the ground layer; the others have -1
constexpr int known_parts = 1500;

int gctrl_map_png_idx_get(const gameSystem& game); // the map's sheets, -1 none
const MapFiles& map_files(const gameSystem& game, int field);

// Whole maps. One that is missing or damaged is refused: nothing of it remains, and the log says why.
bool read_map_layers(gameSystem& game, int field);
void map_emy_tbl_get(gameSystem& game, int field); // where which monsters live; stays while the player does

// What the parts of a map's sheets are to whoever walks there: the file gives each part a kind, and parts of one kind
// get neighbouring walk codes.
void set_walk_codes(gameSystem& game, std::span<const ubyte> file);

// Parts of the map in which the view stays.
void gctrl_map_stop_set(gameSystem& game, int x, int y);      // the limits of the one at this pixel, or the whole map
int map_stop_area_chk(const gameSystem& game, int x, int y);  // its number; 0 also for none
int map_stop_area_chk2(const gameSystem& game, int x, int y); // -1 none
bool is_outdoors(const gameSystem& game);                     // where the player stands
int look_here(const gameSystem& game, const struct OutAndIn& looks);

// Treasure boxes of a field, by their order.
int get_map_item_cnt(int field);
bool tbox_open_chk(gameSystem& game, int field, int box);
void tbox_open(gameSystem& game, int field, int box); // for good
int tbx_open_num_get(gameSystem& game, int field);
int get_box_data_cnt(const gameSystem& game);       // in the whole game, as far as the story has come
void tbx_open_set(gameSystem& game, int character); // the figure looks open
void tbox_chr_make(gameSystem& game);
void map_item_max_add(gameSystem& game, int place, int box);
int map_item_max_get(const gameSystem& game, int place); // boxes of a place of this map
