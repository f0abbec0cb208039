// What the files about walking, reaching and warping share, and those of the field that place figures.
#pragma once

#include "core/keys.h"
#include "core/table.h"
#include "data/walking.h"
#include "field/control.h"
#include "field/maps.h"
#include "figures/inside.h"

constexpr int blocked_by_figure = 0x2000; // in a walk code: a figure, or a warp
inline bool is_blocked(const gameSystem& game, int hit)
{
    return hit & blocked_by_figure || hit >= game.atrWlk[terrain::blocked];
}

inline bool is_seen(const gameSystem& game, int character)
{
    return gchr_chk_life(game, character) && !(game.gchr_flg[character] & figure_hidden);
}

// Where one looks who goes there.
inline int facing_of(int movement)
{
    using namespace way;
    constexpr int facings[] = {right, up, left, down, right, left, left, right};
    return row_or(facings, movement & 7);
}

inline int up_to_grid(int value, int grid) { return (value + grid - 1) / grid * grid; }
inline int down_to_grid(int value, int grid) { return value / grid * grid; }

inline Pos2Int corner_of(const gameSystem& game, int character, int corner, int x, int y)
{
    return {x + (corner & 1 ? game.gchr_atr_size_x[character] - 1 : 0),
            y + (corner & 2 ? game.gchr_atr_size_y[character] - 1 : 0)};
}

struct FigureBox {
    int left, top, width, height;
    bool holds(int x, int y) const { return x >= left && x < left + width && y >= top && y < top + height; }
    bool touches(const FigureBox& other) const
    {
        return left < other.left + other.width && other.left < left + width && top < other.top + other.height &&
               other.top < top + height;
    }
};
inline FigureBox box_at(const gameSystem& game, int character, int x, int y)
{
    return {x, y, game.gchr_atr_size_x[character], game.gchr_atr_size_y[character]};
}
inline FigureBox box_of(const gameSystem& game, int character)
{
    return box_at(game, character, game.gchr_x[character], game.gchr_y[character]);
}

// A cell of a layer; positions come from scripts and taps too, so nothing is read beyond the edges.
template <class Layer> int cell_or(const Layer& layer, int mx, int my, int otherwise)
{
    const bool inside =
        mx >= 0 && my >= 0 && mx < static_cast<int>(layer.size()) && my < static_cast<int>(layer[0].size());
    return inside ? layer[mx][my] : otherwise;
}
inline int height_at(const gameSystem& game, int mx, int my) { return cell_or(game.map_dat_height, mx, my, 1) & 15; }

// Steps to the side of an obstacle, for the size of steps on this map.
inline const List<SlideTest, 8>& slide_tests(const gameSystem& game, int movement)
{
    return row(game.cel_move_cnt == 12 ? nuru_chk_tbl_world : nuru_chk_tbl_base, movement);
}

// The way of one corner of a box into a cell that is partly free: does the fence, wall or post there stop it?
struct CornerWay {
    int corner, from_x, from_y, to_x, to_y;
};
bool fence_hit_chk(const gameSystem& game, int hit, const CornerWay& way, const FigureBox& box, int mx, int my);
