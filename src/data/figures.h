// The figures of the maps: people, boxes, vehicles and signs. A kind of figure has a look and a sheet; a look is a row
// of animation steps, or one fixed frame.
#pragma once

#include "core/types.h"

struct FigureFrame {
    short x, y, width, height;
    short anchor_x, anchor_y; // where the figure stands, from the frame's corner
};

// Frames 0 to 191 lie in a grid on each sheet of people.
constexpr int people_frames = 192, first_thing = 196, first_story_thing = 340, story_things = 104;
constexpr int figure_frames = first_story_thing + story_things;
constexpr FigureFrame people_frame(int frame)
{
    return {static_cast<short>(1 + 62 * (frame % 16)), static_cast<short>(1 + 80 * (frame / 16)), 60, 78, 0, 28};
}

// The others are things. Their two sheets, set1_020 of the fields and set1_022 of the world map, have cut tables: this
// is the line of a frame there, -1 if the sheet lacks it. The world map's begins with the patterns of w_mapt_ptn. Foes
// and people of single scenes have a sheet of their own, in their order.
int thing_line(int frame, bool on_world_map);
constexpr int story_sheet = 54; // set1_054
FigureFrame thing_frame(int frame, RectInt cut);

// The frame of each direction (right, up, left, down) and step: [4 x direction + step]. -1: the steps begin again.
// dim and dimmer are the first step once more, at 70 and 40 % of its brightness.
constexpr short dim_frame = figure_frames, dimmer_frame = figure_frames + 1;
extern const Array<short, 106, 16> chr_ptn_tbl;

struct FigureImage {
    short look; // a row of chr_ptn_tbl; negative: one frame
    short slot; // the image slot of the sheet
};
constexpr short fixed_frame(int frame) { return static_cast<short>(0x8000 + frame); }
constexpr int frame_of(short fixed_look) { return fixed_look & 0x7FFF; }
// The last ones stand still: foes and people of single scenes.
constexpr int first_story_figure = 126, figure_kinds = first_story_figure + story_things;
extern const std::array<FigureImage, figure_kinds> chr_ptn_idx_tbl;

// Script words that give the six main characters their idle pose, from look 72 on.
constexpr int first_hero_look = 72;
extern const std::array<short, 6> chrIdlingChgFlg;
