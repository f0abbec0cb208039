// Fences, walls around corners, and posts: cells of which a part is free.
#include "figures/walkers.h"

#include <algorithm>

namespace {

enum Edge { top = 1, bottom = 2, left = 4, right = 8 };
constexpr int edges_of_group[12] = {top,        bottom,      left,          right,
                                    top | left, top | right, bottom | left, bottom | right,
                                    top | left, top | right, bottom | left, bottom | right};
constexpr int first_post = 8;

// A corner's way along one axis, against the edge at the start or the end of the cell. The corner on the far side of
// the box cannot be beyond the fence without the box crossing it.
bool crosses_start(int from, int to, int cell, int step, bool far_corner)
{
    const int low = std::min(from, to), high = std::max(from, to);
    return (high >= cell && low <= cell + step) || (far_corner && low - cell - step <= cell_size);
}

bool crosses_end(int from, int to, int cell, int step, bool near_corner)
{
    const int low = std::min(from, to), high = std::max(from, to);
    return (low <= cell + cell_size && high >= cell + cell_size - 2 * step) ||
           (near_corner && cell + cell_size - low - 2 * step <= cell_size);
}

bool touches_post(const FigureBox& box, int edges, int x, int y, int step)
{
    const int post_left = edges & left ? x : x + cell_size - 2 * step,
              post_right = edges & left ? x + step : x + cell_size;
    const int post_top = edges & top ? y : y + cell_size - 2 * step,
              post_bottom = edges & top ? y + step : y + cell_size;
    return box.left <= post_right && box.left + box.width - 1 >= post_left && box.top <= post_bottom &&
           box.top + box.height - 1 >= post_top;
}

// 0 to 11 for fences, corner walls and posts, -1 otherwise.
int map_hit_grp_chk(const gameSystem& game, int hit)
{
    if (hit <= game.atrWlk[terrain::solid]) return -1;
    for (int group = 0; group < 12; ++group)
        if (hit <= game.atrWlk[terrain::fence + group] && game.atrWlkCnt[terrain::fence + group] >= 1) return group;
    return -1;
}

}

bool fence_hit_chk(const gameSystem& game, int hit, const CornerWay& way, const FigureBox& box, int mx, int my)
{
    const int group = map_hit_grp_chk(game, hit);
    if (group < 0) return true;
    const int edges = edges_of_group[group], x = mx * cell_size, y = my * cell_size, step = step_size(game);
    if (group >= first_post) return touches_post(box, edges, x, y, step);
    const bool right_side = way.corner & 1, lower_side = way.corner & 2;
    return (edges & top && crosses_start(way.from_y, way.to_y, y, step, lower_side)) ||
           (edges & bottom && crosses_end(way.from_y, way.to_y, y, step, !lower_side)) ||
           (edges & left && crosses_start(way.from_x, way.to_x, x, step, right_side)) ||
           (edges & right && crosses_end(way.from_x, way.to_x, x, step, !right_side));
}
