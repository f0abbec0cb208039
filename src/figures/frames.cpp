// The frames of figures, and drawing one with its shadow.
#include "core/table.h"
#include "data/figures.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/inside.h"
#include "render/colours.h"
#include "resources/images.h"

#include <algorithm>

using Frames = std::array<FigureFrame, figure_frames>;

// Finds the picture for a figure's look, direction and step count, and draws it. chr_pat_get_sub
// turns these three into a pattern number, cut_of turns the pattern into a rectangle of the sheet,
// and gchr_draw_chr draws reflection, shadow and body in that order, so that the later lies on
// top. The rectangles are read once for fields and once for the world map, on first use, and kept
// in game.figures_work. Turning and mirroring come from game.trans_mode, which the caller sets
// beforehand.
struct FiguresWork {
    std::array<std::unique_ptr<Frames>, 2> frames; // of the fields, of the world map
};

namespace {

Frames read_frames(const gameSystem& game, bool on_world_map)
{
    constexpr int field_things = 20, world_things = 22;
    const std::vector<RectInt> cuts = picture_cuts(game, "set1", on_world_map ? world_things : field_things);
    const std::vector<RectInt> story_cuts = picture_cuts(game, "set1", story_sheet);
    Frames frames{};
    for (int i = 0; i < figure_frames; ++i) {
        // An index without a line in the cuts keeps its empty frame, whose width of 0 makes
        // gchr_draw_chr draw nothing.
        const int line = thing_line(i, on_world_map);
        if (i < people_frames)
            frames[i] = people_frame(i);
        else if (line >= 0 && line < static_cast<int>(cuts.size()))
            frames[i] = thing_frame(i, cuts[line]);
    }
    // Runs after the loop because it replaces what that put in these places. Fewer cuts than
    // story_things leave the remaining ones as they were.
    for (std::size_t i = 0; i < std::min<std::size_t>(story_cuts.size(), story_things); ++i)
        frames[first_story_thing + i] = thing_frame(first_story_thing, story_cuts[i]);
    return frames;
}

FigureFrame cut_of(gameSystem& game, int pattern)
{
    const bool world = IsWorldMap(game);
    if (!game.figures_work) game.figures_work = std::make_shared<FiguresWork>();
    // The bool is the index: 0 for fields, 1 for the world map.
    std::unique_ptr<Frames>& frames = game.figures_work->frames[world];
    if (!frames) frames = std::make_unique<Frames>(read_frames(game, world));
    return row_or(*frames, pattern);
}

bool in_width(const gameSystem& game, int left, int width)
{
    // A zoomed field keeps figures up to half a screen outside on either side. Only the width is
    // tested, so one above or below the screen is still drawn.
    const int more = field_is_zoomed(game) ? game.screen_width / 2 : 0;
    return left + width > -game.screen_ofx - more && left < game.scr_put_dot_size_x + more;
}

// Grows and shrinks around the point between the figure's feet.
struct Cut {
    int x, y, width, height;
};
void draw_cut(gameSystem& game, int slot, int x, int y, const Cut& cut, float scale_x, float scale_y, Colour colour)
{
    const int texture = row_or(game.shared_data.all_img, slot, -1);
    if (texture == -1) return;
    // The offset holds the feet in place: at scale 1.5 the picture moves 15 to the left and 33 up,
    // at scale 1 not at all.
    constexpr float feet_x = 30, feet_y = 66;
    // The two low bits are quarter turns and the next one mirrors, so 4 is mirrored and upright,
    // and 5 mirrored and turned by 90 degrees.
    const int turns = game.trans_mode & 3, mirrored = game.trans_mode >> 2 & 1, light = game.shared_data.alpha_mode;
    drawImage(game, texture, x + game.shared_data.sys_2d_ofs_x - static_cast<int>((scale_x - 1) * feet_x),
              y + game.shared_data.sys_2d_ofs_y - static_cast<int>((scale_y - 1) * feet_y), cut.x, cut.y, cut.width,
              cut.height, scale_x, scale_y, static_cast<float>(turns * 90), cut.width / 2, cut.height / 2, colour,
              colour, colour, colour, light ? light_flag : 0, mirrored);
}

// Upside down in the water around its feet.
void draw_reflection(gameSystem& game, int slot, int x, int y, const Cut& cut, const FigureLook& look)
{
    const int texture = row_or(game.shared_data.all_img, slot, -1);
    if (texture == -1 || !has_water(game)) return;
    constexpr int from_head_to_feet = 50, upside_down = 2;
    // Back from the screen to the map, since water is looked up by map cell.
    const int map_x = x + game.scr_x + game.screen_ofx, map_y = y + game.scr_y + from_head_to_feet;
    const int first_row = floor_cell(map_y), rows = std::max(2, floor_cell(map_y + cut.height) - first_row);
    for (int j = first_row; j < first_row + rows; ++j)
        for (int i = floor_cell(map_x); i <= floor_cell(map_x + cut.width - 1); ++i) {
            if (!CheckWaterChip(game, i, j)) continue;
            const int start = GetWaterClip(game, i, j);
            // The whole reflection is drawn once for each mirroring cell and clipped to it, so the
            // half-transparent copies never overlap. Each push needs its pop before the next cell.
            setClipPush(game);
            setClip(game, i * cell_size - game.scr_x - game.screen_ofx, j * cell_size - game.scr_y + start, cell_size,
                    cell_size - start);
            constexpr Colour half{1, 1, 1, 0.5f};
            // A follower's y is already raised by its lift, so adding twice the lift sinks the
            // reflection as far as the figure rises: with a lift of 8 it lies 8 lower than at
            // rest.
            drawImage(game, texture, x, y + cut.height - 10 + 2 * look.lift, cut.x, cut.y, cut.width, cut.height,
                      look.scale_x, look.scale_y, 0, 0, 0, half, half, half, half, 0,
                      game.trans_mode & 4 ? upside_down + 1 : upside_down);
            setClipPop(game);
        }
}

void draw_shadow(gameSystem& game, int slot, const FigureLook& look, int x, int y, bool opaque)
{
    constexpr Cut shadow{2, 1000, 36, 17}; // the same on every sheet
    // The shadow shrinks as the figure rises, by a tenth of full size at a lift of 10.
    const float smaller = static_cast<float>(look.lift) / 100;
    const float scale_x = look.scale_x - smaller, scale_y = look.scale_y - smaller;
    const int wider = static_cast<int>(scale_x * 100 - 100), higher = static_cast<int>(scale_y * 100 - 100);
    // For a figure that is not opaque the shadow gets 70 percent of its alpha: 60 gives 42, drawn
    // as 0.42.
    const float alpha = opaque ? 1.0f : static_cast<float>(look.alpha * 70 / 100) / 100;
    draw_cut(game, slot, x + 11 + 11 * wider / 100, y + 65 + look.lift + 65 * higher / 100, shadow, scale_x, scale_y,
             {1, 1, 1, alpha});
}

}

void gchr_draw_chr(gameSystem& game, int image_slot, const FigureLook& look)
{
    const FigureFrame frame = cut_of(game, look.pattern);
    if (frame.width == 0) return;
    // The story sheet is loaded when a figure first needs it; for other slots draw_cut skips a
    // missing picture.
    if (image_slot == image_slot::story_figures && game.shared_data.all_img[image_slot] == -1)
        image_ptn_set_name_png(game, "set1", image_slot, -1, story_sheet);
    int x = look.x - frame.anchor_x, y = look.y - frame.anchor_y;
    if (!game.title_jump) {
        if (!in_width(game, x, frame.width)) return;
        x += game.scr_ofs_x;
        y += game.scr_ofs_y;
    }
    const bool opaque = look.alpha == 100 && look.brightness == 100 && !game.shared_data.alpha_mode;
    // Only an opaque figure sinks. The limit keeps the cut's height from going below 0 in deep
    // water.
    const int sink = opaque ? std::min<int>(GetSink(game, look.x, look.y), frame.height) : 0;
    draw_reflection(game, image_slot, x, y, {frame.x, frame.y, frame.width, frame.height - sink}, look);
    if (look.shadow) draw_shadow(game, image_slot, look, x, y, opaque);
    const float part = static_cast<float>(look.brightness) / 100;
    // With a height of 70 and a sink of 20, the upper 50 rows are drawn 20 lower: the bottom edge
    // stays and the legs are gone.
    draw_cut(game, image_slot, x, y + sink, {frame.x, frame.y, frame.width, frame.height - sink}, look.scale_x,
             look.scale_y, {part, part, part, static_cast<float>(look.alpha) / 100});
}

int chr_pat_get_sub(int look, int facing, int count)
{
    // A negative look stands for one fixed frame, whatever the direction and count.
    if (look < 0) return frame_of(static_cast<short>(look));
    // Four columns for each direction, ten counts for each column: direction 2 and count 25 give
    // column 10. A missing entry gives -1.
    return row_or(row_or(chr_ptn_tbl, look), (facing & 3) * 4 + count / 10, -1);
}

int chr_pat_get(const gameSystem& game, int image, int facing, int count)
{
    return chr_pat_get_sub(row_or(game.image_ptn, image), facing, count);
}

void gchr_ptn_add(gameSystem& game, int character, int add)
{
    const int look = row_or(game.image_ptn, game.gchr_image_num[character]);
    if (look < 0 || row(game.gchr_flg, character) & figure_slides) return;
    sbyte& count = game.gchr_ptn_cnt[character];
    count = static_cast<sbyte>((count + add) % 40);
    // A direction with fewer than four pictures starts over at its first gap; with three, count 30
    // goes back to 0.
    if (chr_pat_get_sub(look, game.gchr_muki[character], count) == -1) count = 0;
}
