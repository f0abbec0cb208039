// The scripts of a map: the common file, then the map's own, in one run of bytes (`scr_data`). Code, data and texts lie
// behind labels. Scripts may come from an archive of anybody's, so that everything is read through these.
#pragma once

#include "script/script.h"

#include <string_view>

struct ScriptWork {
    int faults = 0; // since the map was entered
};

constexpr int script_bytes = 280000, script_labels = 200;

// Outside the scripts there are only ends of lists.
inline int get_byte_code(const gameSystem& game, int pos)
{
    constexpr int end_of_list = 254;
    return static_cast<unsigned>(pos) < script_bytes ? static_cast<ubyte>(game.scr_data[pos]) : end_of_list;
}

// An operand is two bytes: a number, or (252 to 254 first) the label of a cell or place.
enum class Operand { byte, value, position, raw };
int get_scr_code(const gameSystem& game, int pos, Operand mode); // position: -1 when it names no label
void set_scr_work(gameSystem& game, int pos, int value);         // 16 bits

bool isScrLabelData(const gameSystem& game, int pos); // a label begins here, and ends what runs up to it
int getScrShortData(const gameSystem& game, int pos);
int getItemNumScrData(const gameSystem& game, int pos);        // an item named by category and place
int chk_scr_msg(gameSystem& game, int start, int number);      // where the text of a message begins, or -1
std::string place_in_scripts(const gameSystem& game, int pos); // file and byte, for people

// Tells what is wrong with a script and ends its event; the map goes on.
void script_fault(gameSystem& game, int pos, std::string_view what);
