// The sources of a map's script: who and what stands there, where it leads, and its scenes.
#pragma once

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

// Numbers by name: flags of the story, looks of figures.
using Numbers = std::map<std::string, int>;
Numbers read_numbers(const std::string& path);

// The chapter, and how far each quest has come: 0 unknown, then these.
constexpr int story_word = 1, quest_words = 60, first_quest = 130;
enum QuestStage { quest_accepted = 10, quest_fulfilled = 20 };

struct Condition {
    std::string comparison; // of a word of the game; "set" and "clear" of a flag
    int value;              // what it is compared with, or the flag's number
    int word = story_word;
};
using Conditions = std::vector<Condition>;

enum class FigureKind { person, thing, ground };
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
inline const std::string strolls = "strolls"; // name and place of the scene that lets people walk about
struct Scene {
    std::string name, place; // a place's figure starts it; "entry": entering the map; none: another scene
    Conditions when;
    std::vector<Line> lines;
    int line;
};

struct MapScript {
    std::string file, name; // name: the file's, without ending
    int field = -1;
    std::string map; // stem of the map's files
    std::vector<Figure> figures;
    std::vector<Exit> exits;
    std::vector<Scene> scenes;
};

struct Lexicon {
    Numbers flags, looks;
};
MapScript read_map_script(const std::string& path, const Lexicon& lexicon);

std::vector<std::string> words_of(const std::string& line);
int number_of(const std::string& word); // throws std::invalid_argument
int facing_of(const std::string& word); // right, up, left, down
int known(const Numbers& numbers, const std::string& name, const char* kind);
