// Reading the layers of a map. They may come from anybody's archive, so that nothing in them is believed.
#include "core/table.h"
#include "data/fields.h"
#include "data/map_parts.h"
#include "engine/services.h"
#include "field/maps.h"
#include "resources/resources.h"

#include <algorithm>
#include <utility>

namespace {

using Parts = Array<short, map_columns, map_rows>;

// The raw bytes of one layer with the name for its messages. A file that could not be read has a
// name but no bytes, which is how Cells tells it from a layer that the map lacks.
struct LayerFile {
    std::string name; // empty: the map has no such layer
    std::vector<ubyte> bytes;

    // Low byte first: 0x34, 0x12 is 0x1234. It checks no bounds, so callers compare the size of
    // the file beforehand.
    int word(std::size_t at) const { return bytes[at] | bytes[at + 1] << 8; }
    void refuse(const std::string& why) const { engine::log_once("map layer " + name + ": " + why); }
};

LayerFile open_layer(const gameSystem& game, int field, MapLayer layer)
{
    LayerFile file{map_layer_file(map_files(game, field), layer), {}};
    if (!file.name.empty()) file.bytes = read_data_file(game, file.name);
    return file;
}

// Width and height, then the cells of each row.
struct Cells {
    // Held by reference, so the file has to outlive its Cells.
    const LayerFile& file;
    // Both stay 0 unless the header and the length pass the checks. each() then visits nothing,
    // and the reader's default values remain.
    int bytes_a_cell, width = 0, height = 0;

    Cells(const LayerFile& from, int cell_bytes) : file(from), bytes_a_cell(cell_bytes)
    {
        constexpr std::size_t header = 4;
        if (file.bytes.size() < header) {
            if (!file.name.empty()) file.refuse("missing or cut off");
            return;
        }
        const int columns = file.word(0), rows = file.word(2);
        const std::string size = std::to_string(columns) + " x " + std::to_string(rows) + " cells";
        // Tested before the product below is formed, which keeps that product small and lets
        // readers use x and y as indices of the map's grids.
        if (columns < 1 || columns > map_columns || rows < 1 || rows > map_rows) {
            file.refuse(size);
        } else if (file.bytes.size() < header + static_cast<std::size_t>(columns * rows * bytes_a_cell)) {
            file.refuse("too short for " + size);
        } else {
            width = columns;
            height = rows;
        }
    }
    template <class Use> void each(Use use) const
    {
        // Cells follow the header without gaps, row by row, in one byte or in two with the low
        // byte first.
        const ubyte* at = file.bytes.data() + 4;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x, at += bytes_a_cell) use(x, y, bytes_a_cell == 1 ? *at : at[0] | at[1] << 8);
    }
};

// Parts that no sheet has count as empty; the first few are told.
class PartCheck {
public:
    PartCheck(const char* text, int parts) : text_(text), parts_(parts) {}
    bool fits(int x, int y, int part)
    {
        // no_part passes although it is not below the limit; callers for which it means an empty
        // cell test for it first.
        if (part < parts_ || part == no_part) return true;
        constexpr int most_told = 5;
        // Beyond the fifth bad part the messages end, but the parts are still refused.
        if (told_++ < most_told)
            engine::log_once(text_ + std::to_string(x) + ' ' + std::to_string(y) + ' ' + std::to_string(part));
        return false;
    }

private:
    std::string text_;
    int parts_, told_ = 0;
};

template <class Grid, class Value> void fill(Grid& grid, Value value)
{
    for (auto& column : grid) column.fill(value);
}

bool read_ground(gameSystem& game, int field)
{
    fill(game.map_data_put, no_part);
    // Cells that the file does not reach, or whose part is refused, keep no_part and the walking
    // code of the last known part.
    fill(game.map_data, static_cast<int>(game.chgWlk[known_parts - 1]));
    const LayerFile file = open_layer(game, field, MapLayer::ground);
    const Cells cells(file, 2);
    // An unreadable layer gives size 0, from which gctrl_map_stop_set then takes its limits.
    game.map_size_x = static_cast<short>(cells.width);
    game.map_size_y = static_cast<short>(cells.height);
    PartCheck check("Basic MAP Parts err =", known_parts);
    cells.each([&](int x, int y, int part) {
        if (part == no_part || !check.fits(x, y, part)) return;
        game.map_data_put[x][y] = part;
        game.map_data[x][y] = game.chgWlk[part];
    });
    return cells.width > 0;
}

void read_overlay(gameSystem& game, int field, MapLayer layer, Parts& parts, Parts& codes)
{
    fill(parts, short{-1});
    // Where the overlay is empty, the code is that of part 0.
    fill(codes, game.chgWlk[0]);
    const LayerFile file = open_layer(game, field, layer);
    // The file counts overlay parts from 0 but chgWlk has them from overlay_start on, so this
    // limit keeps the index below within known_parts.
    PartCheck check("MAP Parts err =", known_parts - overlay_start);
    Cells(file, 2).each([&](int x, int y, int part) {
        if (part == no_part || !check.fits(x, y, part)) return;
        parts[x][y] = static_cast<short>(part);
        codes[x][y] = game.chgWlk[overlay_start + part];
    });
}

void read_parts(gameSystem& game, int field, MapLayer layer, Parts& parts)
{
    fill(parts, short{-1});
    const LayerFile file = open_layer(game, field, layer);
    // Accepts 0 to 0x7FFF, the range that a short holds without turning negative, since negative
    // cells count as empty.
    PartCheck check("MAP Parts err =", 0x8000);
    Cells(file, 2).each([&](int x, int y, int part) {
        if (check.fits(x, y, part)) parts[x][y] = static_cast<short>(part);
    });
}

// What bobs in the canopy does so in one of three phases; a wide head gives its own to the columns beside it.
void set_bobbing_phases(gameSystem& game, int field)
{
    fill(game.mapMoveData, short{-1});
    const BobbingParts bobbing = row_or(bobbing_parts, sheet_group(field_data(field).files));
    if (bobbing.heads.empty()) return;
    // For each column, the phase of the latest head that covers it; -1 until there is one.
    game.mapMoveChkData.fill(-1);
    game.isMapMoveDataUpdateSkip.fill(false);
    // Rows must run from the top, as a follower takes the phase that a head above it or to its
    // left has put into its column.
    for (int y = 0; y < map_rows; ++y) {
        for (int x = 0; x < map_columns; ++x) {
            if (game.map_ex2_data[x][y] < 0) continue;
            // Canopy cells count from the start of the ground parts, the lists of bobbing parts
            // from overlay_start.
            const int part = game.map_ex2_data[x][y] - overlay_start;
            const auto* head = std::ranges::find(bobbing.heads, part, &BobbingHead::part);
            short& phase = game.mapMoveData[x][y];
            if (head == bobbing.heads.end()) {
                if (std::ranges::find(bobbing.followers, part) != bobbing.followers.end())
                    phase = game.mapMoveChkData[x];
                continue;
            }
            // The head before it in this column had a negative width: this one joins its phase
            // instead of starting its own, and the mark is used up.
            if (std::exchange(game.isMapMoveDataUpdateSkip[x], false)) {
                phase = game.mapMoveChkData[x];
                continue;
            }
            // A head at column 4, row 6 gets phase 1, and with a width of 3 it hands 1 to columns
            // 4, 5 and 6.
            phase = static_cast<short>((x + y) % 3);
            if (head->width < 0) game.isMapMoveDataUpdateSkip[x] = true;
            for (int i = x; i < std::min(x + std::abs(head->width), map_columns); ++i) game.mapMoveChkData[i] = phase;
        }
    }
}

// Bridges: rectangles of cells with a way below.
void read_crossings(gameSystem& game, int field)
{
    game.MLCDataTbl.clear();
    // Reset before the early returns, or a map without crossings would keep the state of the last
    // one.
    game.m_IsMultiLevelCrossing = game.m_IsLockNuruMoveCheck = game.m_IsDrawMapMLC = game.m_IsOnStairs = false;
    const LayerFile file = open_layer(game, field, MapLayer::crossings);
    if (file.bytes.empty()) return;
    constexpr std::size_t record = 4;
    const std::size_t count = file.bytes[0];
    // One byte of count, then four for each crossing: five of them need 21 bytes.
    if (file.bytes.size() < 1 + count * record) return file.refuse("too short for its crossings");
    for (std::size_t i = 0; i < count; ++i) {
        const ubyte* at = &file.bytes[1 + i * record];
        if (at[1] < map_rows)
            game.MLCDataTbl.push_back({.mapX = at[0], .mapY = at[1], .sizX = at[2], .sizY = at[3], .height = 0});
        else
            file.refuse("a crossing outside the map");
    }
    // The two crossing layers are not read for a map without crossings, so their arrays then keep
    // old contents.
    if (game.MLCDataTbl.empty()) return;
    read_parts(game, field, MapLayer::crossing_1, game.map_data_MLC1);
    read_parts(game, field, MapLayer::crossing_2, game.map_data_MLC2);
}

void read_heights(gameSystem& game, int field)
{
    constexpr sbyte flat = 1, empty = 14, sky = 15;
    fill(game.map_dat_height, flat);
    const LayerFile file = open_layer(game, field, MapLayer::heights);
    Cells(file, 1).each([&](int x, int y, int height) {
        // 12 and 13 become 2 and 3, while 0 and 255 get codes of their own. Cells outside the file
        // stay at 1.
        const bool lowered = height == 12 || height == 13;
        game.map_dat_height[x][y] = height == 255 ? sky
                                    : height == 0 ? empty
                                                  : static_cast<sbyte>(lowered ? height - 10 : height);
    });
    // Fills in the heights that read_crossings left at 0, which is why the crossings have to be
    // read first.
    for (MLCData& crossing : game.MLCDataTbl)
        crossing.height = static_cast<ubyte>(game.map_dat_height[crossing.mapX][crossing.mapY]);
}

// How many records a list holds: a count, then that many. None when it is damaged.
int record_count(const LayerFile& file, std::size_t record, std::size_t most)
{
    // No bytes means no list, and no message about it.
    if (file.bytes.empty()) return 0;
    const std::size_t count = file.bytes[0];
    // The first test protects the fixed tables that callers fill, the second the reading of the
    // file.
    if (count <= most && file.bytes.size() >= 1 + count * record) return static_cast<int>(count);
    file.refuse("its entries do not fit");
    return 0;
}

void read_stops(gameSystem& game, int field)
{
    const LayerFile file = open_layer(game, field, MapLayer::scroll_stops);
    game.scr_stop_cnt = static_cast<sbyte>(record_count(file, 8, game.scr_stop.size()));
    for (int i = 0; i < game.scr_stop_cnt; ++i)
        for (int side = 0; side < 4; ++side) {
            // Left, top, right and bottom in cells, two bytes each. The limit comes before the
            // conversion to pixels, so a huge number cannot get into the product: 20 cells are
            // 1200 pixels.
            const int cells = std::min(file.word(static_cast<std::size_t>(1 + 8 * i + 2 * side)), map_columns);
            game.scr_stop[i][side] = static_cast<short>(cells * cell_size);
        }
    // With three areas the kinds begin at byte 25. A file that ends before them leaves its areas
    // outdoors.
    const std::size_t kinds = 1 + 8 * static_cast<std::size_t>(game.scr_stop_cnt); // behind the areas
    for (std::size_t i = 0; i < game.scr_stop_indoors.size(); ++i)
        game.scr_stop_indoors[i] = kinds + i < file.bytes.size() && file.bytes[kinds + i] != 0;
    game.scr_stop_idx = -1;
}

void read_warps(gameSystem& game, int field)
{
    const LayerFile file = open_layer(game, field, MapLayer::warps);
    // The length of a record comes from the table itself, so the file is cut into pieces that fit
    // its rows exactly.
    const std::size_t record = game.map_worp[0].size();
    game.map_worp_make_flg = 0;
    game.map_worp_cnt = static_cast<sbyte>(record_count(file, record, game.map_worp.size()));
    for (int i = 0; i < game.map_worp_cnt; ++i)
        std::copy_n(file.bytes.begin() + 1 + i * static_cast<int>(record), record, game.map_worp[i].begin());
}

}

bool IsWorldMap(const Rules& game) { return game.scr_hensu[word.field] < 1; }

int gctrl_map_png_idx_get(const gameSystem& game) { return sheet_group(field_data(game.scr_hensu[word.field]).files); }

const MapFiles& map_files(const gameSystem& game, int field)
{
    // Swaps depend on progress in the store and go before the places; the first row that applies
    // wins.
    for (const MapFileSwap& swap : mapLoadFileChgTbl)
        if (swap.field == field && game.scr_hensu[swap.word] >= swap.at_least) return swap.files;
    const Field& whole = field_data(field);
    const int place = game.scr_hensu[word.place];
    // Place 1 is the first of more_places. Place 0, or one beyond the list, gets the files of the
    // field itself.
    const bool is_other = place >= 1 && place <= static_cast<int>(whole.more_places.size());
    return is_other ? whole.more_places[static_cast<std::size_t>(place - 1)] : whole.files;
}

// The order matters twice: set_bobbing_phases reads the canopy, and read_heights completes the
// crossings. The result speaks for the ground alone; the other layers may be lacking.
bool read_map_layers(gameSystem& game, int field)
{
    const bool readable = read_ground(game, field);
    read_overlay(game, field, MapLayer::upper, game.map_ex_data, game.map_ex_data_hit);
    read_overlay(game, field, MapLayer::lower, game.map_ex_data2, game.map_ex_data2_hit);
    read_parts(game, field, MapLayer::canopy, game.map_ex2_data);
    set_bobbing_phases(game, field);
    read_crossings(game, field);
    read_heights(game, field);
    read_stops(game, field);
    read_warps(game, field);
    return readable;
}

void map_emy_tbl_get(gameSystem& game, int field)
{
    constexpr sbyte nobody = -1;
    // Cells without an entry stay at -1, and with no readable layer map_emy_flg is false and the
    // area has no extent.
    fill(game.map_emy_data, nobody);
    const LayerFile file = open_layer(game, field, MapLayer::encounters);
    const Cells cells(file, 1);
    cells.each([&](int x, int y, int area) { game.map_emy_data[x][y] = static_cast<sbyte>(area); });
    game.map_emy_flg = cells.width > 0;
    game.map_emy_data_x_st = game.map_emy_data_y_st = 0;
    game.map_emy_data_x_ed = cells.width;
    game.map_emy_data_y_ed = cells.height;
}

int map_stop_area_chk2(const gameSystem& game, int x, int y)
{
    for (int i = 0; i < game.scr_stop_cnt; ++i) {
        const auto& [left, top, right, bottom] = game.scr_stop[i];
        // The right and lower edges belong to the neighbour, so areas that touch do not share a
        // pixel. Where areas overlap, the first one counts.
        if (x >= left && x < right && y >= top && y < bottom) return i;
    }
    return -1;
}

// Gives 0 outside the areas too; whoever has to tell that from area 0 needs map_stop_area_chk2.
int map_stop_area_chk(const gameSystem& game, int x, int y) { return std::max(map_stop_area_chk2(game, x, y), 0); }

bool is_outdoors(const gameSystem& game)
{
    const int area = map_stop_area_chk2(game, game.gchr_x[game.plyIdx], game.gchr_y[game.plyIdx]);
    // Outside the areas the player counts as indoors, and so on a map that has none.
    return area >= 0 && !game.scr_stop_indoors[area];
}

int look_here(const gameSystem& game, const OutAndIn& looks)
{
    const int area = map_stop_area_chk2(game, game.gchr_x[game.plyIdx], game.gchr_y[game.plyIdx]);
    // A look given for this very area goes before the general ones. With area -1 the choice falls
    // on the indoor look, unless a row names -1.
    for (const AreaLook& other : looks.elsewhere)
        if (other.area == area) return other.look;
    return is_outdoors(game) ? looks.outdoors : looks.indoors;
}

void gctrl_map_stop_set(gameSystem& game, int x, int y)
{
    const int area = map_stop_area_chk2(game, static_cast<short>(x), static_cast<short>(y));
    game.scr_stop_idx = std::max(area, 0);
    game.scr_min_x = game.scr_min_y = 0;
    // The whole map is the default, and an area narrows it. Without one, a map of 20 columns
    // scrolls up to pixel 1200, and scr_stop_idx is 0 as if in the first area.
    game.scr_max_x = game.map_size_x * cell_size;
    game.scr_max_y = game.map_size_y * cell_size;
    if (area == -1) return;
    const auto& [left, top, right, bottom] = game.scr_stop[area];
    game.scr_min_x = left;
    game.scr_min_y = top;
    game.scr_max_x = right;
    game.scr_max_y = bottom;
}
