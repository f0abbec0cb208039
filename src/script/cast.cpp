// The figures and warps that a map's scripts want to have now.
#include "script/cast.h"

#include "core/table.h"
#include "field/floors.h"
#include "field/maps.h"
#include "figures/figures.h"
#include "script/conditions.h"
#include "script/events.h"
#include "script/image.h"

#include <algorithm>

namespace {

int short_at(const gameSystem& game, int pos) { return static_cast<short>(getScrShortData(game, pos)); }
// The cast brings back the sign: a byte of 255 becomes -1.
int signed_at(const gameSystem& game, int pos) { return static_cast<sbyte>(get_byte_code(game, pos)); }

NewFigure read_figure(const gameSystem& game, int at)
{
    // One byte holds two values: 0x25 is kind 2 with movement 5.
    const int kinds = get_byte_code(game, at + 3);
    return {.x = short_at(game, at + 4),
            .y = short_at(game, at + 6),
            .image = signed_at(game, at + 1),
            .facing = signed_at(game, at + 2),
            .kind = kinds >> 4,
            .movement = kinds & 15,
            .hp = signed_at(game, at + 8),
            .str = signed_at(game, at + 9),
            .def1 = signed_at(game, at + 10),
            .def2 = signed_at(game, at + 12),
            .speed = signed_at(game, at + 14),
            .thinking = signed_at(game, at + 15),
            .damage = signed_at(game, at + 16),
            .alpha = signed_at(game, at + 18),
            .event = signed_at(game, at + 17),
            .angle = signed_at(game, at + 19)};
}

// Brings one figure in line with makFlgIdx, where a script position means wanted and 0 not wanted.
// A figure that is there and still wanted is left alone, so it keeps its place and state. Slots
// from makFlgCnt on have no script block and are passed over.
void update_figure(gameSystem& game, int character)
{
    const bool scripted = character < game.makFlgCnt;
    const int at = scripted ? game.makFlgIdx[character] : 0;
    int& flags = game.gchr_flg[character];
    if (flags & figure_used && at == 0 && scripted) {
        move_chr_kill(game, character); // nobody waits for where it was going
        flags = 0;
        game.map_rewrite_flg = 1;
        if (game.gchr_move_type[character] == gait::floor) kotei_flo_free(game, character);
    } else if (!(flags & figure_used) && at != 0) {
        gchr_Chara(game, character, read_figure(game, at));
    }
}

}

void char_make_ctrl(gameSystem& game)
{
    if (game.gchr_tbox_flg == 0) clearTbxPicChange(game); // boxes count once they are made
    // Room for treasure boxes is counted behind the scripted figures, and the total is capped so
    // that no index passes the figure arrays.
    game.eveChrCnt = std::min(game.makFlgCnt + game.itemNumTbxTblMax, figures);
    if (game.eveChrCnt < 1) return;
    for (int i = 0; i < game.eveChrCnt; ++i) update_figure(game, i);
    worp_make_ctrl(game);
    if (game.gchr_tbox_flg == 0) {
        game.gchr_tbox_flg = 1;
        tbox_chr_make(game);
    }
}

// store_word and store_flag raise chrMakChk. The scan fills makFlgIdx and makWorpIdx, which
// char_make_ctrl reads, so it has to come first. The flag is dropped last, so changes made by the
// list itself do not set off another look. Without a list it stays raised.
void mes_chr_make_chk(gameSystem& game)
{
    if (!game.chrMakChk || game.scr_hensu[word.creation_list] == 0) return;
    if (scr_action_chk_sub(game, game.scr_hensu[word.creation_list], creation_list, false) >= 0) char_make_ctrl(game);
    game.chrMakChk = false;
}

// Frees the first slot that holds the figure and stops there. The count goes down with it, and
// kotei_flo_init is called if it would fall below 0.
void kotei_flo_free(gameSystem& game, int character)
{
    for (short& floor : game.kotei_flo_num) {
        if (floor != character) continue;
        floor = -1;
        if (--game.kotei_flo_cnt < 0) kotei_flo_init(game);
        return;
    }
}

namespace {

constexpr int warps = 120;
enum { no_warp, script_warp, map_warp = 8 };

// Above 50, a size is that of a warp between two cells.
struct Extent {
    int pixels, shift;
};
// 52 gives a width of two cells shifted by half a cell; 2 gives the same width without the shift.
Extent extent(int cells)
{
    return cells > 50 ? Extent{(cells - 50) * cell_size, cell_size / 2} : Extent{cells * cell_size, 0};
}
// Rounds down to a multiple of 15: 37 becomes 30.
int fine(int pixels) { return pixels / 15 * 15; }

void make_warp(gameSystem& game, int i, int at)
{
    const int x = short_at(game, at + 4), y = short_at(game, at + 6), map = get_byte_code(game, at + 15);
    const Extent width = extent(get_byte_code(game, at + 8)), height = extent(get_byte_code(game, at + 9));
    game.worp_flg[i] = script_warp;
    game.worp_x[i] = static_cast<short>(x * cell_size + width.shift);
    game.worp_y[i] = static_cast<short>(y * cell_size + height.shift);
    game.worp_atr_size_x[i] = width.pixels;
    game.worp_atr_size_y[i] = height.pixels;
    game.worp_image_num[i] = static_cast<sbyte>(get_byte_code(game, at + 1));
    game.worp_muki[i] = static_cast<sbyte>(get_byte_code(game, at + 2));
    game.worp_height[i] = static_cast<sbyte>(row_or(row_or(game.map_dat_height, x), y) & 15);
    game.worp_para[i] = {short_at(game, at + 10) * cell_size + fine(get_byte_code(game, at + 16)),
                         short_at(game, at + 12) * cell_size + fine(get_byte_code(game, at + 17)),
                         signed_at(game, at + 14), signed_at(game, at + 15)};
    // The fourth value of worp_para is the map; a warp within the same map counts only the first
    // three.
    game.worp_para_cnt[i] = map == same_map ? 3 : 4;
    game.worp_map_name[i] = static_cast<sbyte>(get_byte_code(game, at + 18));
    game.worp_bit_num[i] = static_cast<sbyte>(get_byte_code(game, at + 19));
    game.worp_target_atr_size_x[i] = cell_size;
    game.worp_target_atr_size_y[i] = cell_size;
    game.worp_type[i] = get_byte_code(game, at + 3) == 216;
}

// A record of the map's own warp layer: where it lies, which way, its size, and where it leads.
void make_map_warp(gameSystem& game, int i, const std::array<sbyte, 11>& record)
{
    // The bytes are signed, so a cell number of 200 would read as -56 without this.
    const auto byte = [&](unsigned n) { return static_cast<int>(static_cast<ubyte>(record[n])); };
    // Moves the target from the first cell to the middle of its area: a size of 3 cells adds one
    // cell, a size of 1 or 0 adds nothing.
    const auto middle = [&](unsigned n) { return record[n] > 0 ? (record[n] * cell_size - cell_size) / 2 : 0; };
    game.worp_flg[i] = map_warp;
    game.worp_x[i] = static_cast<short>(byte(0) * game.map_cel_size);
    game.worp_y[i] = static_cast<short>(byte(1) * game.map_cel_size);
    game.worp_muki[i] = record[2];
    game.worp_height[i] = record[5];
    game.worp_atr_size_x[i] = record[3] * cell_size;
    game.worp_atr_size_y[i] = record[4] * cell_size;
    game.worp_target_atr_size_x[i] = record[9] * cell_size;
    game.worp_target_atr_size_y[i] = record[10] * cell_size;
    game.worp_para[i] = {byte(6) * game.map_cel_size + middle(9), byte(7) * game.map_cel_size + middle(10), byte(2), 0};
    game.worp_para_cnt[i] = 3;
    game.worp_image_num[i] = game.worp_map_name[i] = game.worp_bit_num[i] = game.worp_type[i] = 0;
}

}

// Scripted warps take the first slots, one for each entry of makWorpIdx, and the map's own follow
// in what is left of the 120: 118 scripted ones leave room for 2. Own warps are written only while
// map_worp_make_flg is 0, into slots that depend on the scripted count at that time.
void worp_make_ctrl(gameSystem& game)
{
    const int scripted = std::min(game.makWorpCnt, warps);
    for (int i = 0; i < scripted; ++i) {
        const int at = game.makWorpIdx[i];
        if (game.worp_flg[i] != no_warp && at == 0) {
            game.worp_flg[i] = no_warp;
            // Only a warp that had an image asks for the map to be rewritten.
            if (game.worp_image_num[i] != 0) game.map_rewrite_flg = 1;
        } else if (game.worp_flg[i] == no_warp && at != 0) {
            make_warp(game, i, at);
        }
    }
    const int own =
        std::min({static_cast<int>(game.map_worp_cnt), static_cast<int>(game.map_worp.size()), warps - scripted});
    if (game.map_worp_make_flg == 0)
        for (int i = 0; i < own; ++i) make_map_warp(game, scripted + i, game.map_worp[i]);
    game.map_worp_make_flg = 1;
    game.worp_chr_cnt = scripted + own;
}
