// Small facts about the fields: music, season, how a place shows its name.
#pragma once

#include "data/list.h"

extern const std::array<signed char, 49> map_bgm_tbl; // music by field - 1
constexpr int world_music = 0, flagged_music = 1;     // flagged_music while flag 75 is set

// Other music while a flag is set.
struct MusicChange {
    short field, flag, music;
};
extern const std::array<MusicChange, 0> map_bgm_chg_tbl;

enum class Season : signed char { spring, summer, autumn, winter };
extern const std::array<Season, 50> mapKisetuTbl;

// The banner's style, by word.place_name; -1 none.
int banner_style(int place);

// Boxes that do not count while a word is still 0.
struct UnopenedBoxes {
    short word, boxes;
};
extern const std::array<UnopenedBoxes, 9> takara_sousuu_minus_chk;

// Fields that hide the player on the first visit.
enum class EMapInEveTyp : signed char { Null, FadeOut, FadeOutHideName, HidePlayer };
struct CMapInEveTyp {
    int map;
    EMapInEveTyp typ;
};
extern const std::array<CMapInEveTyp, 9> MapInEveTypTbl;
