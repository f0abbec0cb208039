// The maps, one row each: a field is the number of its row. README.md tells what else a new one needs.
#pragma once

#include "data/encounters.h"
#include "data/map_files.h"
#include "data/travel.h"
#include "data/weather.h"

#include <span>
#include <string>

enum class Season : signed char { spring, summer, autumn, winter };

// How a map is entered for the first time. Hidden players are shown by the scene that follows.
enum class EMapInEveTyp : signed char { Null, FadeOut, FadeOutHideName, HidePlayer };

// Under the open sky, in rooms and caves, and in areas of the view that differ from both.
struct AreaLook {
    sbyte area = 0, look = 0;
};
struct OutAndIn {
    sbyte outdoors = 0, indoors = 0;
    List<AreaLook, 4> elsewhere = {};
};

// The look of the banner with a place's name: 0 to 3 as the seasons have it.
constexpr signed char banner_of_season = -1, banner_of_order = 4, banner_of_gods = 5;

// A part of a field that has a name of its own, by area of the view.
struct NamedArea {
    short area = 0;
    std::u16string_view name = {};
};

struct Field {
    std::u16string_view name = {};
    List<NamedArea, 4> parts = {}; // word.place_name_below counts them from 1
    MapFiles files = {};
    List<MapFiles, 3> more_places = {}; // maps 1 to 3 of the field, where it has them: warps lead to field * 4 + place
    signed char music = -1;
    Season season = Season::spring; // what people wear
    Weather weather = Weather::none;
    int clouds = -1; // their colour where they are seen themselves, 0xRRGGBB; -1: only their shadows
    signed char banner = banner_of_season;
    OutAndIn bloom = {}, vignette = {}; // rows of bloomDataTbl and vignetteDataTbl
    OutAndIn battles = {};              // their backgrounds; the world map chooses its own
    EncounterSteps encounters{60, 50};
    EMapInEveTyp first_entry = EMapInEveTyp::Null;
    Travel travel = {};
};
extern const std::span<const Field> fields;
const Field& field_data(int field);              // an empty one when there is none
std::u16string place_title(int field, int part); // 0 is the field as a whole

constexpr int flagged_music = 1; // while flag.same_music is set

// Other music while a flag is set.
struct MusicChange {
    short field, flag, music;
};
extern const std::array<MusicChange, 0> map_bgm_chg_tbl;

// Boxes that do not count while a word, or a flag, is still 0.
struct UnopenedBoxes {
    short word, boxes;
    bool is_flag = false;
};
extern const std::array<UnopenedBoxes, 1> takara_sousuu_minus_chk;
