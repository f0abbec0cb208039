// The sources of a map's script: who and what stands there, where it leads, and its scenes.
#pragma once

#include "image.h"

#include "core/store_words.h"

#include <map>
#include <string>
#include <vector>

struct Place {
    int x, y, width, height;
};
using Places = std::map<std::string, Place>;
Places read_places(const std::string& path);
// A named place, or one beside it: NAME@2,-1 lies two cells to the right and one up, NAME@0,0,3,2 has its own size.
Place find_place(const Places& places, const std::string& where);

// Numbers by name: flags of the story, looks of figures, whole pictures.
using Numbers = std::map<std::string, int>;
Numbers read_numbers(const std::string& path);

// How far each quest has come: 0 unknown, then these.
constexpr int first_quest = 130;
enum QuestStage { quest_accepted = 10, quest_fulfilled = 20, quest_paid = 99 };

enum class Asked { flag, word, item, gold, hero };
struct Condition {
    Asked what;
    int number; // of the flag, word, item or hero
    std::string comparison;
    int value;
};
using Conditions = std::vector<Condition>;

enum class FigureKind { person, stone, thing, ground };
struct Figure {
    std::string name, place;
    FigureKind kind;
    int look, facing;
    Conditions when;
    int line;
};

struct Exit {
    std::string place, map, arrival;
    int facing, arrival_facing;
    Conditions when;
    int line;
};

struct Line {
    int number;
    std::string text;
};
inline const std::string evening = "evening"; // in place of a colour
struct Light {                                // that lies over the map
    std::string colour, percent;
    Conditions when;
};
inline const std::string strolls = "strolls"; // name and place of the scene that begins whenever the map is entered
struct Scene {
    std::string name, place; // a place's figure starts it; "entry": entering the map; none: another scene
    std::string by;          // a stone that was pushed there; otherwise the player starts it
    Conditions when;
    std::vector<Line> lines;
    int line;
};

struct MapScript {
    std::vector<std::string> files; // the map's own, then those that add to it
    std::string name;               // the files', without ending
    int field = -1;
    std::string map; // stem of the map's files
    std::vector<Figure> figures;
    std::vector<Exit> exits;
    std::vector<Scene> scenes;
    std::vector<Light> lights, fogs; // the last that fits
    Numbers counts;                  // words that begin at 0 on every visit
};

struct Lexicon {
    Numbers flags, looks, pictures;
};
MapScript read_map_script(const std::vector<std::string>& files, const Lexicon& lexicon);
constexpr int lines_in_file = 100000; // lines of the files behind the first count on from there
Fault fault_in(const MapScript& script, int line, const std::string& what);
Conditions read_conditions(const std::vector<std::string>& words, const Lexicon& lexicon, Numbers& counts);
int count_word(Numbers& counts, const std::string& name); // a new name gets a word of its own

struct World {
    std::map<std::string, MapScript> maps; // by name
    std::map<std::string, Places> places;  // by the stem of the map's files
    std::map<int, std::string> names;      // of maps, by field
    const Lexicon& lexicon;
    Numbers entry_events; // scenes on entry: each has a number of its own, for ever
};

// Where one stands after coming to a map: a step beyond the place, so that the way back is open at once.
struct Arrival {
    int field, x, y;
    bool right_half, lower_half; // between two cells
};
Arrival find_arrival(const World& world, const std::string& map, const std::string& place, int facing);

std::vector<std::string> words_of(const std::string& line);
int number_of(const std::string& word); // throws std::invalid_argument
int facing_of(const std::string& word); // right, up, left, down
int known(const Numbers& numbers, const std::string& name, const char* kind);
