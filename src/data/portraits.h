// Portraits with their faces, and the balloons over the figures of the map.
#pragma once

#include "core/types.h"

// A picture with its expressions behind it; the offsets are from its corner.
struct Portrait {
    short first_pattern;
    short eyes_x, eyes_y, mouth_x, mouth_y;
};
extern const std::array<Portrait, 12> portraits; // by character

// Numbers of what stands beside a message: the main characters, whole pictures, then people whom one meets on the way.
// Those share two places for their parts, and one range of patterns for each place beside the message.
constexpr int main_portraits = 10, first_whole_picture = 11, first_guest = 62, guests = 28;
constexpr int guest_looks = 11; // row of `portraits`
extern const std::array<short, 3> guest_patterns;
constexpr bool is_guest(int portrait) { return portrait >= first_guest && portrait < first_guest + guests; }
constexpr bool is_portrait(int portrait) { return (portrait >= 1 && portrait <= main_portraits) || is_guest(portrait); }
constexpr bool is_whole_picture(int portrait) { return portrait >= first_whole_picture && !is_guest(portrait); }

int portrait_of(int speaker); // 0 for those without one

// Patterns of the expressions, from the portrait's first one: eyes of faces 1 to 18, mouths 1 to 18.
constexpr int first_mouth = 18;
extern const std::array<sbyte, 36> face_ptn_ofs_tbl;
constexpr int blush_pattern = 31; // lies over any eyes

extern const std::array<short, 3> bup_pos_tbl;        // centres of the three places beside a message
extern const std::array<short, 8> menu_bup_start_tbl; // busts in menus, by character
extern const std::array<sbyte, 5> chara_offset;       // moves the portrait on status screens

struct FacePlaces {
    sbyte eyes_x, eyes_y, mouth_x, mouth_y;
};
extern const std::array<FacePlaces, 4> btlHyoujyouOfsTbl; // on the small portraits of the battle

// Balloons: one pattern, or two in turn. Row = kind - 1.
struct BalloonIcon {
    short pattern, other; // -1 none
};
extern const std::array<BalloonIcon, 19> hukidasi_ptn_tbl;
extern const std::array<Pos2Int, 5> fuki_ptn_ofs_tbl; // of the talk balloon's frames
