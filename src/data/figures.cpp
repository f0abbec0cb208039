/*
 * Tables built during the build say which frame a figure shows at each step and which picture it
 * comes from, and two functions place the frames of things. A kind in chr_ptn_idx_tbl leads either
 * to a row of chr_ptn_tbl, with sixteen steps, or to one fixed frame. The small helpers at the top
 * only write such rows from a first frame, so the order of frames in the pictures is built into
 * their offsets.
 */
#include "data/figures.h"
#include "data/pictures.h"

namespace {

using Steps = std::array<short, 16>;

// Four steps for each of four directions: 0 to 3 sideways, 4 to 7 up, 8 to 11 the other side, 12
// to 15 down. Both sides get the same frames.
constexpr Steps facing(std::array<int, 4> side, std::array<int, 4> up, std::array<int, 4> down)
{
    Steps steps{};
    for (int i = 0; i < 4; ++i) {
        steps[i] = steps[8 + i] = static_cast<short>(side[i]);
        steps[4 + i] = static_cast<short>(up[i]);
        steps[12 + i] = static_cast<short>(down[i]);
    }
    return steps;
}
constexpr Steps all(int a, int b, int c, int d) { return facing({a, b, c, d}, {a, b, c, d}, {a, b, c, d}); }
constexpr Steps blink(int frame) { return all(frame, dim_frame, dimmer_frame, dim_frame); }
constexpr Steps pairs(int side, int up, int down)
{
    return facing({side, side + 1, side, side + 1}, {up, up + 1, up, up + 1}, {down, down + 1, down, down + 1});
}

// People have 12 frames each, the heroes and main characters 16; `first` is the first of them.
constexpr Steps walking(int first)
{
    // The frame at i + 6 comes between the two strides, and standing starts from the same one.
    // Downwards from first 0 this gives 0, 6, 1, 6.
    const auto steps = [first](int i) { return std::array{first + i, first + i + 6, first + i + 1, first + i + 6}; };
    return facing(steps(2), steps(4), steps(0));
}
constexpr Steps standing(int first) { return pairs(first + 8, first + 10, first + 6); }
constexpr Steps idle(int first)
{
    Steps steps = pairs(first + 12, first + 14, first + 12);
    // Here the two sides differ: steps 0 to 3 take the upward frames, 8 to 11 keep the downward
    // ones. It reads frames 12 to 15, so only figures with sixteen frames may use it.
    for (int i = 0; i < 4; ++i) steps[i] = steps[4 + i];
    return steps;
}

// Thing k becomes look 32 + k, and given_kinds refers to it by that number, so the order is fixed.
constexpr std::array<Steps, 40> things{{
    all(203, 204, 205, 204),
    blink(207),
    blink(208),
    all(215, 215, 215, -1),
    all(216, 216, 216, -1),
    pairs(326, 328, 324),
    pairs(332, 334, 330),
    all(217, 218, 217, 218),
    all(168, 169, 170, -1),
    all(171, 172, 173, -1),
    blink(214),
    all(174, 175, 174, 176),
    all(177, 178, 177, 179),
    all(180, 181, 180, 182),
    all(183, 184, 183, 185),
    all(186, 187, 186, 188),
    all(189, 190, 189, 191),
    all(220, 221, 222, -1),
    all(229, 230, 231, 230),
    all(232, 233, 234, 233),
    all(321, 322, 323, -1),
    all(224, 225, 226, 225),
    all(235, 236, 235, 236),
    all(237, 238, 237, 238),
    all(239, 240, 239, 240),
    all(241, 242, 241, 242),
    all(243, 244, 243, 244),
    all(245, 246, 245, 246),
    all(245, 246, 245, 246),
    pairs(249, 251, 247),
    pairs(255, 257, 253),
    pairs(261, 263, 259),
    pairs(267, 269, 265),
    pairs(273, 275, 271),
    walking(277),
    pairs(285, 287, 283),
    pairs(291, 293, 289),
    pairs(297, 299, 295),
    blink(336),
    blink(337),
}};

// Rows 0 to 31 are people walking, then standing; 32 to 71 are things. The heroes' walking looks
// must begin at 72 to meet their standing looks at 86, and idling fills 100 to 105.
constexpr Array<short, 106, 16> all_looks()
{
    Array<short, 106, 16> looks{};
    for (int i = 0; i < 16; ++i) {
        looks[i] = walking(12 * i);
        looks[16 + i] = standing(12 * i);
    }
    for (int i = 0; i < 40; ++i) looks[32 + i] = things[i];
    for (int i = 0; i < 14; ++i) {
        // Six figures of 16 frames end at 95, so the seventh, i = 6, starts at 12 * 8 = 96 and the
        // rest follow every 12.
        const int first = i < 6 ? 16 * i : 12 * (i + 2);
        looks[first_hero_look + i] = walking(first);
        looks[86 + i] = standing(first);
    }
    for (int i = 0; i < 6; ++i) looks[100 + i] = idle(16 * i);
    return looks;
}

}

constexpr Array<short, 106, 16> chr_ptn_tbl = all_looks();

namespace {

// The position is the kind. A plain first number is a row of chr_ptn_tbl, the second the slot of
// the picture. Too few rows would still build, leaving zeros at the end.
constexpr std::array<FigureImage, first_story_figure> given_kinds{{
    {0, 0},  // nobody
    {72, 0}, // the player
    {72, 0}, // main characters
    {73, 0},
    {74, 0},
    {75, 0},
    {76, 0},
    {77, 0},
    {78, 0},
    {79, 0},
    {80, 0},
    {81, 0},
    {82, 0},
    {83, 0},
    {84, 0},
    {85, 0},
    {0, 12}, // townspeople
    {1, 12},
    {2, 12},
    {3, 12},
    {4, 12},
    {5, 12},
    {6, 12},
    {7, 12},
    {8, 12},
    {9, 12},
    {10, 12},
    {11, 12},
    {12, 12},
    {13, 12},
    {14, 12},
    {15, 12},
    {0, 17}, // townspeople of the season
    {1, 17},
    {2, 17},
    {3, 17},
    {4, 17},
    {5, 17},
    {6, 17},
    {7, 17},
    {8, 17},
    {9, 17},
    {10, 17},
    {11, 17},
    {12, 17},
    {13, 17},
    {14, 17},
    {15, 17},
    {fixed_frame(192), 0}, // never seen
    {fixed_frame(193), 0},
    {fixed_frame(194), 0},
    {fixed_frame(195), 0},
    {fixed_frame(196), 11}, // things; boxes first
    {fixed_frame(197), 11},
    {fixed_frame(198), 11},
    {fixed_frame(199), 11},
    {fixed_frame(200), 11},
    {fixed_frame(201), 11},
    {fixed_frame(202), 11},
    {32, 11},
    {fixed_frame(206), 11},
    {fixed_frame(207), 11},
    {33, 11},
    {fixed_frame(208), 11},
    {34, 11},
    {fixed_frame(209), 11},
    {fixed_frame(210), 11},
    {fixed_frame(211), 11},
    {fixed_frame(212), 11},
    {fixed_frame(213), 11},
    {fixed_frame(214), 11},
    {42, 11},
    {fixed_frame(215), 11},
    {fixed_frame(216), 11},
    {39, 11},
    {fixed_frame(219), 11},
    {49, 11},
    {fixed_frame(223), 11},
    {53, 11},
    {fixed_frame(227), 11},
    {fixed_frame(228), 11},
    {50, 11},
    {51, 11},
    {54, 11},
    {55, 11},
    {56, 11},
    {57, 11},
    {58, 11},
    {59, 11},
    {61, 11},
    {62, 11},
    {63, 11},
    {64, 11},
    {65, 11},
    {66, 11},
    {68, 11},
    {69, 11},
    {fixed_frame(301), 11}, // signs of the world map
    {fixed_frame(302), 11},
    {fixed_frame(303), 11},
    {fixed_frame(304), 11},
    {fixed_frame(305), 11},
    {fixed_frame(306), 11},
    {fixed_frame(307), 11},
    {fixed_frame(308), 11},
    {fixed_frame(309), 11},
    {fixed_frame(310), 11},
    {fixed_frame(311), 11},
    {fixed_frame(312), 11},
    {fixed_frame(313), 11},
    {fixed_frame(314), 11},
    {fixed_frame(315), 11},
    {fixed_frame(316), 11},
    {fixed_frame(317), 11},
    {fixed_frame(318), 11},
    {fixed_frame(319), 11},
    {fixed_frame(320), 11},
    {52, 11}, // things and vehicles
    {37, 11},
    {38, 11},
    {fixed_frame(336), 11},
    {70, 11},
    {fixed_frame(337), 11},
    {71, 11},
    {fixed_frame(338), 11},
    {fixed_frame(339), 11},
}};

// Kinds past the given ones need no rows: they take consecutive frames from first_story_thing on,
// all from the slot of the story figures.
constexpr std::array<FigureImage, figure_kinds> all_kinds()
{
    std::array<FigureImage, figure_kinds> kinds{};
    for (int i = 0; i < figure_kinds; ++i)
        kinds[i] = i < first_story_figure ? given_kinds[i]
                                          : FigureImage{fixed_frame(first_story_thing + i - first_story_figure),
                                                        image_slot::story_figures};
    return kinds;
}

}

constexpr std::array<FigureImage, figure_kinds> chr_ptn_idx_tbl = all_kinds();

constexpr std::array<short, 6> chrIdlingChgFlg{206, 207, 208, 209, 210, 211};

// Gives the line of a thing's frame in the list for the world map or for other maps, or -1 when
// the frame is no thing or belongs to the other list.
int thing_line(int frame, bool on_world_map)
{
    constexpr int large_thing = 338, last_sign = 320, first_after_signs = 324, patterns = 39;
    if (frame < first_thing || frame >= first_story_thing) return -1;
    const bool of_the_world = frame > 300 && frame != large_thing;
    if (of_the_world != on_world_map) return -1;
    // Frame 338 lies beyond the world's frames but belongs here, so it takes the line right after
    // frame 300.
    if (!on_world_map) return frame == large_thing ? 300 - first_thing + 1 : frame - first_thing;
    if (frame <= last_sign) return frame - 301;
    if (frame < first_after_signs) return patterns + frame - last_sign - 1;
    return frame < large_thing ? frame - 301 : patterns + 3;
}

FigureFrame thing_frame(int frame, RectInt cut)
{
    struct Anchor {
        int frame;
        short x, y;
    };
    static constexpr Anchor anchors[] = {{206, 30, 180}, {220, 40, 140}, {338, 180, 210}};
    FigureFrame thing{static_cast<short>(cut.x),
                      static_cast<short>(cut.y),
                      static_cast<short>(cut.width),
                      static_cast<short>(cut.height),
                      0,
                      0};
    // These keep the anchor at 0, 0. The test comes before the anchors list, so an entry there for
    // one of these frames would do nothing.
    const bool covers_its_cells = (frame >= 301 && frame <= 323) || frame == 336 || frame == 337;
    if (covers_its_cells) return thing;
    // Centres the picture on a cell of 60 and puts its foot on the lower edge: a cut of 100 by 140
    // gets 20, 80. A cut narrower than 60 gets a negative anchor.
    thing.anchor_x = static_cast<short>((cut.width - 60) / 2); // stands on one cell
    thing.anchor_y = static_cast<short>(cut.height - 60);
    for (const Anchor& anchor : anchors) {
        if (anchor.frame != frame) continue;
        thing.anchor_x = anchor.x;
        thing.anchor_y = anchor.y;
    }
    return thing;
}
