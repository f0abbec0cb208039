// Which figures can be seen in some view.
#include "core/table.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"

#include <algorithm>

namespace {

// Decides whether a figure can be seen by comparing its box with the rectangle of each view in
// use. first_view goes through the views in order and returns the first that passes a test; the
// callers differ in the margins they allow and in who passes without a test. v2_chr_view_chk alone
// ignores positions and asks whom the views follow. All of it only reads the game's state.
RectInt shown_by(const gameSystem& game, int view)
{
    return {game.v2_scr_x[view], game.v2_scr_y[view], game.v2_scr_put_dot_size_x[view],
            game.v2_scr_put_dot_size_y[view]};
}

// A camera that stands back shows more than the view, up to the limits.
RectInt widened(const gameSystem& game, const RectInt& view)
{
    constexpr int above = 380, more_height = 640;
    // Half a screen more on the left and a whole one in width leaves half a screen on the right;
    // 380 of the 640 more rows lie above, 260 below. Where the left or upper limit cuts in, the
    // size is kept, so the rest shows on the other side.
    const int x = std::max(view.x - game.screen_width / 2, game.scr_min_x);
    const int y = std::max(view.y - above, game.scr_min_y);
    return {x, y, std::min(view.width + game.screen_width, game.scr_max_x - x),
            std::min(view.height + more_height, game.scr_max_y - y)};
}

// `before` pixels more on the left and above, `after` on the right and below.
bool touches(const RectInt& view, const RectInt& box, int before, int after)
{
    // The comparisons are strict, so boxes that merely share an edge don't touch. With a view at
    // 0, `before` 60 and a box 60 wide, the box counts from x -119 on.
    return box.x + box.width > view.x - before && box.x < view.x + view.width + after &&
           box.y + box.height > view.y - before && box.y < view.y + view.height + after;
}

RectInt box_of(const gameSystem& game, int character, int x, int y)
{
    const int width = row(game.gchr_atr_size_x, character);
    // A figure without a width of its own is taken as one cell, so that it still has a box to be
    // seen by.
    if (width <= 0) return {x, y, cell_size, cell_size};
    return {x, y, width, game.gchr_atr_size_y[character]};
}

template <class Test> int first_view(const gameSystem& game, Test test)
{
    // The word counts the views beyond the first: 0 means one view, 1 means two. The clamp keeps a
    // wrong value from reading past the tables.
    const int last = std::clamp<int>(game.scr_hensu[word.views], 0, most_views - 1);
    for (int view = 0; view <= last; ++view)
        if (test(shown_by(game, view))) return view;
    return -1;
}

}

int v2_chr_view_chk(const gameSystem& game, int character)
{
    // The comparison is 0 or 1, so the second view is asked only when it is in use.
    for (int view = 0; view <= (game.scr_hensu[word.views] != 0); ++view)
        if (game.scr_hensu[word.view_follows[view]] == character) return view;
    return -1;
}

int gctrl_v2_chr_view_idx_area_get(const gameSystem& game, int i)
{
    const RectInt box{game.gchr_x[i], game.gchr_y[i], game.gchr_atr_size_x[i], game.gchr_atr_size_y[i]};
    // One cell of margin on the left and above, none on the right and below: a figure that starts
    // at the right edge is not shown.
    return first_view(game, [&](const RectInt& view) { return touches(view, box, cell_size, 0); });
}

bool chk_scr_area(const gameSystem& game, int character, int x, int y, int ofs)
{
    const RectInt box = box_of(game, character, x, y);
    // The margin is the same on all sides, and never less than a cell unless ofs is negative.
    const int margin = cell_size + ofs;
    const bool zoomed = field_is_zoomed(game);
    const auto shows = [&](const RectInt& view) {
        return touches(zoomed ? widened(game, view) : view, box, margin, margin);
    };
    if (first_view(game, shows) != -1) return true;
    // Without this flag the views themselves have the last word.
    if (!game.scr_flg[flag.view_stays]) return false;
    // While the view rests elsewhere, it may be on its way there.
    const RectInt way{game.scr_x, game.scr_y, game.view_now_x - game.scr_x + game.scr_put_dot_size_x,
                      game.scr_put_dot_size_y};
    return touches(way, box, margin, margin);
}

bool chk_scr_area(const gameSystem& game, int character, int x, int y, int ofs, int mode)
{
    constexpr int as_point = 1;
    // In mode 0 these figures go on acting wherever they are: the leader while no_saving is set,
    // the figure in ply_act_num, and those marked figure_always_acts.
    if (mode < as_point && ((is_leader(character) && game.scr_flg[flag.no_saving]) || character == game.ply_act_num ||
                            row(game.gchr_flg, character) & figure_always_acts))
        return true;
    // Any other mode ignores the figure's size and tests the bare point x, y.
    const RectInt box = mode ? RectInt{x, y, 0, 0} : box_of(game, character, x, y);
    return first_view(game, [&](const RectInt& view) { return touches(view, box, cell_size + ofs, ofs); }) != -1;
}
