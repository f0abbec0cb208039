// How the logical screen fits the window.
#pragma once

struct LogicalScreen {
    int width = 960, offset_x = 0; // the height is always 640; the design area begins at offset_x
    bool round_corners = false;    // wider than 16:9
    bool bars = false, extremely_wide = false;
};
LogicalScreen logical_screen(float aspect);

struct ScreenPixels {
    int x = 0, y = 0, width = 960, height = 640; // from the window's lower left corner
    float scale = 1;                             // pixels of a logical pixel
};
ScreenPixels screen_pixels(int window_width, int window_height, int logical_width, int logical_height);
