// The maps, one row each: a field is the number of its row. README.md tells what else a new one needs.
#pragma once

#include "data/encounters.h"
#include "data/map_files.h"
#include "data/travel.h"
#include "data/weather.h"

#include <span>

enum class Season : signed char { spring, summer, autumn, winter };

// How a map is entered for the first time. Hidden players are shown by the scene that follows.
enum class EMapInEveTyp : signed char { Null, FadeOut, FadeOutHideName, HidePlayer };

// Under the open sky, and in its rooms and caves.
struct OutAndIn {
    sbyte outdoors = 0, indoors = 0;
};

// The look of the banner with a place's name: 0 to 3 as the seasons have it.
constexpr signed char banner_of_season = -1, banner_of_order = 4, banner_of_gods = 5;

struct Field {
    std::u16string_view name = {};
    MapFiles files = {};
    signed char music = -1;
    Season season = Season::spring; // what people wear
    Weather weather = Weather::none;
    signed char banner = banner_of_season;
    OutAndIn bloom = {}, vignette = {}; // rows of bloomDataTbl and vignetteDataTbl
    OutAndIn battles = {};              // their backgrounds; the world map chooses its own
    EncounterSteps encounters{60, 50};
    EMapInEveTyp first_entry = EMapInEveTyp::Null;
    Travel travel = {};
};
extern const std::span<const Field> fields;
const Field& field_data(int field); // an empty one when there is none

constexpr int flagged_music = 1; // while flag.same_music is set

// Other music while a flag is set.
struct MusicChange {
    short field, flag, music;
};
extern const std::array<MusicChange, 0> map_bgm_chg_tbl;

// Boxes that do not count while a word is still 0.
struct UnopenedBoxes {
    short word, boxes;
};
extern const std::array<UnopenedBoxes, 9> takara_sousuu_minus_chk;
