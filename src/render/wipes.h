// The kinds of screen wipes. Scripts and movers name them by these numbers.
#pragma once

enum WipeKind {
    wipe_none = 0,
    wipe_flash = 1,
    wipe_bands_open = 2,
    wipe_bands_close = 3,
    wipe_arrows_open = 4,
    wipe_arrows_close = 5,
    wipe_blinds = 6,
    wipe_wait = 7,
    wipe_border_open = 8,
    wipe_border_close = 9,
    wipe_flash_second = 10,
    wipe_iris_open = 11,
    wipe_iris_close = 12,
    wipe_from_black = 13,
    wipe_to_black = 14,
    wipe_from_white = 15,
    wipe_to_white = 16,
    wipe_colour_flash = 17,
    wipe_white_flash = 18,
    wipe_combs_open = 19,
    wipe_combs_close = 20,
    wipe_zoom = 21,
    wipe_pictures = 22,
    wipe_ended = 0x80, // added to the kind
};

// One of the two that can run at a time.
struct Wipe {
    int kind, left, total; // steps
    int speed, extra;      // mean something else for each kind
    int gone() const { return total - left; }
};
