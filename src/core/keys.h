// The 64-bit key masks that all screens test. Bit k stands for soft key k.
#pragma once

enum KeyMask : long {
    _KEY_DIR_UP = 1L << 0,
    _KEY_DIR_UP_R = 1L << 1,
    _KEY_DIR_UP_L = 1L << 2,
    _KEY_DIR_DOWN = 1L << 3,
    _KEY_DIR_DOWN_R = 1L << 4,
    _KEY_DIR_DOWN_L = 1L << 5,
    _KEY_DIR_RIGHT = 1L << 6,
    _KEY_DIR_LEFT = 1L << 7,
    _KEY_DIR_SOFT1 = 1L << 8, // the left corner button: menu or back
    _KEY_DIR_SOFT2 = 1L << 9,
    _KEY_DIR_CANCEL = 1L << 10,
    _KEY_DIR_SELECT = 1L << 11,
    _KEY_DIR_SC_UP = 1L << 12, // page up and down
    _KEY_DIR_SC_DN = 1L << 13,

    // The numbered keys of lists and buttons.
    _KEY_DIR_0 = 1L << 14,
    _KEY_DIR_1 = 1L << 15,
    _KEY_DIR_2 = 1L << 16,
    _KEY_DIR_3 = 1L << 17,
    _KEY_DIR_4 = 1L << 18,
    _KEY_DIR_5 = 1L << 19,
    _KEY_DIR_6 = 1L << 20,
    _KEY_DIR_7 = 1L << 21,
    _KEY_DIR_8 = 1L << 22,
    _KEY_DIR_9 = 1L << 23,
    _KEY_DIR_10 = 1L << 24,
    _KEY_DIR_11 = 1L << 25,
    _KEY_DIR_12 = 1L << 26,
    _KEY_DIR_13 = 1L << 27,
    _KEY_DIR_14 = 1L << 28,
    _KEY_DIR_15 = 1L << 29,
    _KEY_DIR_16 = 1L << 30,
    _KEY_DIR_17 = 1L << 31,
    _KEY_DIR_18 = 1L << 32,
    _KEY_DIR_19 = 1L << 33,
    _KEY_DIR_20 = 1L << 34,
    _KEY_DIR_21 = 1L << 35,
    _KEY_DIR_22 = 1L << 36,
    _KEY_DIR_23 = 1L << 37,
    _KEY_DIR_24 = 1L << 38,
    _KEY_DIR_25 = 1L << 39,
    _KEY_DIR_26 = 1L << 40,
    _KEY_DIR_27 = 1L << 41,
    _KEY_DIR_28 = 1L << 42,
    _KEY_DIR_29 = 1L << 43,
    _KEY_DIR_30 = 1L << 44,
    _KEY_DIR_31 = 1L << 45,

    _KEY_DIR_MENU = 1L << 46,
    _KEY_DIR_ASTER = 1L << 47,
    _KEY_DIR_SHARP = 1L << 48,
    _KEY_DIR_MOVE = 1L << 49,    // the on-screen pad
    _KEY_DIR_ANA_ALL = 1L << 50, // scroll bars and other gauges
    _KEY_DIR_ANA_ALL2 = 1L << 51,
    _KEY_DIR_ANA_ALL3 = 1L << 52,
    _KEY_DIR_ANA_ALL4 = 1L << 53,
    _KEY_SENSOR_INIT = 1L << 54,

    // Keys with a second name on the field.
    _KEY_WAZA = _KEY_DIR_SOFT2,
    _KEY_LADDER = _KEY_DIR_10,
    _KEY_MANUVA = _KEY_DIR_11,
    _KEY_PAUSE = _KEY_DIR_12,
    _KEY_MODE_CHG = _KEY_DIR_13,
    _KEY_DIR_ITEM = _KEY_DIR_30,

    DEF_KEY_MOVE = _KEY_DIR_UP | _KEY_DIR_DOWN | _KEY_DIR_RIGHT | _KEY_DIR_LEFT,
};

// The soft keys behind the bits.
enum KeyRow {
    KEY_DIR_SOFT1 = 8,
    KEY_DIR_SOFT2 = 9,
    KEY_DIR_SELECT = 11,
    KEY_DIR_SC_UP = 12,
    KEY_DIR_SC_DN = 13,
    KEY_DIR_0 = 14,
    KEY_DIR_30 = 44,
    KEY_DIR_MOVE = 49,
    KEY_DIR_ANA_ALL = 50,
    KEY_DIR_ANA_ALL4 = 53,
    KEY_DIR_MAX = 56,
};

constexpr long list_key(int n) { return 1L << (KEY_DIR_0 + n); }
