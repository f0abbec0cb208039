// What the bits of a window's mode ask for.
#pragma once

enum WindowMode : unsigned {
    window_plate = 1 << 0, // one row
    window_40 = 1 << 2,    // the numbers tell the size of the corners
    window_natural = 1 << 3,
    window_header = 1 << 4,
    window_20 = 1 << 5, // the standard window
    window_title = 1 << 6,
    window_dark_20 = 1 << 7,
    window_wide_30 = 1 << 8,
    window_25 = 1 << 11 | 1 << 21,
    window_measured = 1 << 12,
    window_inner_10 = 1 << 14,
    window_line_10 = 1 << 15,
    window_40_open = 1 << 17, // without its left edge
    window_20_calm = 1 << 19, // never highlighted
    window_10 = 1 << 20,
    window_selected = 1 << 23,
    window_highlight_alone = 1 << 24,
    window_blinks = 1 << 25,
    window_title_third = 1 << 26,
    window_highlight_second = 1 << 30,
};

int stretch_zoom(int span, int source); // percent, rounded up
