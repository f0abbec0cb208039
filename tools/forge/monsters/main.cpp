// Turns the table of the monsters' parameters into the file that battles read.
//
//     forge-monsters content/monsters OUTPUT_FOLDER
#include "core/text.h"
#include "data/enemies.h"
#include "data/enemy_thinking.h"
#include "data/items.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <string>
#include <vector>

namespace {

// The places of the values.
enum { hp, mp, str, def, mnd, mdef, spd, exp_, gold, first_drop, mind = 12, skills, traits, parameters };
using Parameters = std::array<std::int32_t, parameters>;
using Words = std::vector<std::string>;

// Table::recipe looks a key up here last, after its special keys, so a misspelt key ends in known
// and is refused. "power" is missing because it sets str and mnd together.
const std::map<std::string, int> stats{{"hp", hp},     {"mp", mp},   {"str", str},  {"def", def},  {"mnd", mnd},
                                       {"mdef", mdef}, {"spd", spd}, {"exp", exp_}, {"gold", gold}};

// As the rules of the battle know them.
const std::map<std::string, int> trait_bits{
    {"points_1", 0x1},    {"points_2", 0x2},     {"points_3", 0x4},       {"treasure", 0x100},
    {"box", 0x4000},      {"no_frost", 0x1000},  {"no_poison", 0x8000},   {"no_paralysis", 0x10000},
    {"no_seal", 0x20000}, {"no_curse", 0x40000}, {"no_ailment", 0x79000},
};

// Table catches this and throws it again with the line or the monster in front, so a reason need
// not say where it arose.
[[noreturn]] void refuse(const std::string& why) { throw std::invalid_argument(why); }

// std::stoi throws by itself when no digits come first or the value does not fit.
std::int32_t number(const std::string& word)
{
    std::size_t read = 0;
    const int value = std::stoi(word, &read);
    // std::stoi stops quietly at the first foreign character: of "12x" it reads 2 of 3, which is
    // refused here.
    if (read != word.size()) refuse("no number: " + word);
    return value;
}

// The reference points into the map, so it holds only as long as that entry does.
template <class Value> const Value& known(const std::map<std::string, Value>& all, const std::string& name)
{
    const auto found = all.find(name);
    if (found == all.end()) refuse("unknown: " + name);
    return found->second;
}

// "points_1+box" gives 0x1 | 0x4000 = 0x4001. no_ailment is the sum of the five other no_ bits, so
// naming one of them beside it changes nothing.
std::int32_t trait_word(const std::string& names)
{
    std::int32_t bits = 0;
    std::istringstream list(names);
    for (std::string name; std::getline(list, name, '+');) bits |= known(trait_bits, name);
    return bits;
}

// How many skills a monster must have for a mind to use.
int skills_used(int mind)
{
    using namespace enemy_act;
    // The result is the highest skill slot that any action of the mind can reach, not the number
    // of different skills: a mind that only uses skill_3 needs 3.
    int used = 0;
    for (const ThinkRule& rule : btl_emy_thk_tbl[mind]) {
        // A rule may name an action beyond the table; it has no chances to look through and asks
        // for no skill.
        if (rule.action >= static_cast<int>(btl_emy_act_tbl.size())) continue;
        for (const EnemyChance& chance : btl_emy_act_tbl[rule.action]) {
            if (chance.act >= skill_1 && chance.act <= skill_5) used = std::max(used, chance.act - skill_1 + 1);
            if (chance.act == next_of_4) used = std::max(used, 4);
            if (chance.act == next_of_5 || chance.act == skills_4_and_5) used = 5;
        }
    }
    return used;
}

// Set 0 means no skills, hence the step back by one for the others. Skills fill a set from the
// front, so the first no_skill ends the count; a set without one counts in full.
int skills_known(int set)
{
    if (set == 0) return 0;
    const auto& skills = monster_skill_tbl[set - 1];
    return static_cast<int>(std::find(skills.begin(), skills.end(), no_skill) - skills.begin());
}

// What the lines of one monster, or of its kind, say.
struct Recipe {
    // For monsters on the road, HP, str, mnd and EXP are percentages of what the road gives at
    // their level; the other values go into the file as they stand.
    std::array<int, first_drop> stats{100, -1, 100, 100, 100, 100, 100, 100, 100}; // MP -1: by the level
    std::array<std::string, 3> drops{"-", "-", "-"};
    std::string mind = "plain", skills = "yes";
    bool on_road = true;
    std::int32_t traits = 0;
    int first = 0, last = -1; // monsters that are of this kind without a line of their own
};

// Use read first, then monsters. Lines work in the order they stand in: ranks come before shelves,
// which are measured against them, and a kind before whatever names it. Shelves and the road are
// only consulted by monsters, so their place among the kinds does not matter.
class Table {
public:
    void read(std::istream& table)
    {
        int line_number = 0;
        for (std::string line; std::getline(table, line);) {
            ++line_number;
            // Without a '#', find gives npos and substr keeps the whole line.
            std::istringstream told(line.substr(0, line.find('#')));
            Words words;
            for (std::string word; told >> word;) words.push_back(word);
            try {
                if (!words.empty()) read(words);
            } catch (const std::exception& fault) {
                throw std::runtime_error("line " + std::to_string(line_number) + ": " + fault.what());
            }
        }
    }

    std::vector<Parameters> monsters() const
    {
        // Fills the ids that have no name, so that a monster's place in the list stays equal to
        // its id. The three -1 are empty drops.
        const Parameters nobody{100, 0, 100, 100, 100, 100, 100, 0, 0, -1, -1, -1, 0, 0, 0};
        std::vector<Parameters> all(monster_count, nobody);
        for (int monster = 0; monster < monster_count; ++monster) {
            if (!is_monster(monster)) continue;
            try {
                const auto recipe = recipes.find(monster);
                if (recipe == recipes.end()) refuse("it is of no kind");
                all[monster] = cook(recipe->second, monster);
            } catch (const std::exception& fault) {
                throw std::runtime_error("monster " + std::to_string(monster) + ": " + fault.what());
            }
        }
        return all;
    }

private:
    // HP, power and EXP are what a monster with 100 in its recipe gets at this level.
    struct Milestone {
        int level, hp, power, exp;
    };

    void read(const Words& words)
    {
        if (words.size() < 2) refuse("too short");
        if (words[0] == "ranks") {
            for (std::size_t i = 1; i < words.size(); ++i) ranks.push_back(number(words[i]));
        } else if (words[0] == "shelf") {
            // The word "shelf", the name, and one item more than there are ranks: ranks 10 and 20
            // need three items, so five words.
            if (words.size() != ranks.size() + 3) refuse("a shelf has an item for each rank");
            shelves[words[1]] = Words(words.begin() + 2, words.end());
        } else if (words[0] == "road") {
            if (words.size() != 5) refuse("the road has a level, HP, power and EXP");
            // Stones must come with rising levels, since at takes the first one that reaches the
            // level.
            road.push_back({number(words[1]), number(words[2]), number(words[3]), number(words[4])});
        } else if (words[0] == "kind") {
            // A kind starts from the defaults of Recipe. Without "ids" its last stays -1 and the
            // loop below does nothing.
            const Recipe kind = kinds[words[1]] = recipe({}, words, 2);
            for (int monster = kind.first; monster <= kind.last; ++monster) recipes[monster] = kind;
        } else {
            const int monster = number(words[0]);
            if (!is_monster(monster)) refuse("monster " + words[0] + " has no name in src/data/enemy_names.cpp");
            // This also refuses a second line for the same monster. Only lines of single monsters
            // move last, not the ids of a kind.
            if (monster <= last) refuse("monsters stand in the order of their ids");
            // Starts from a copy of the kind and replaces what the ids of a kind may have entered
            // for this monster.
            recipes[last = monster] = recipe(known(kinds, words[1]), words, 2);
        }
    }

    // Reads pairs of key and value from the given word on. A later pair overwrites an earlier one,
    // except that traits add up, also to those of the kind.
    Recipe recipe(Recipe made, const Words& words, std::size_t from) const
    {
        for (std::size_t i = from; i < words.size(); i += 2) {
            const std::string& key = words[i];
            const std::size_t values = key == "drops" ? 3 : 1;
            if (i + values >= words.size()) refuse("nothing behind " + key);
            const std::string& value = words[i + 1];
            if (key == "as") {
                // Replaces everything read so far, so "as" belongs at the front. The range is
                // emptied, or the new kind would claim the monsters of the old one.
                made = known(kinds, value);
                made.last = -1;
            } else if (key == "ids") {
                // "12-15" gives 12 and 15. For a lone "12" find gives npos, and npos + 1 wraps to
                // 0, so both ends become 12.
                made.first = number(value.substr(0, value.find('-')));
                made.last = number(value.substr(value.find('-') + 1));
            } else if (key == "mind")
                made.mind = value;
            else if (key == "skills")
                made.skills = value;
            else if (key == "road")
                made.on_road = value != "no";
            else if (key == "power")
                made.stats[str] = made.stats[mnd] = number(value);
            else if (key == "traits")
                made.traits |= trait_word(value);
            else if (key == "drops") {
                std::copy_n(words.begin() + i + 1, 3, made.drops.begin());
                // With the step of the loop this passes the key and its three values.
                i += 2;
            } else
                made.stats[known(stats, key)] = number(value);
        }
        return made;
    }

    // Turns a recipe into the final numbers. The order matters at the end: the check of the skills
    // needs both the mind and the set.
    Parameters cook(const Recipe& recipe, int monster) const
    {
        const int level = monster_dat_tbl2[monster].level;
        Parameters made{};
        std::copy(recipe.stats.begin(), recipe.stats.end(), made.begin());
        // Level 50 gives 120; from level 400 on it stays at 820.
        if (made[mp] < 0) made[mp] = std::min(20 + 2 * level, 820);
        if (recipe.on_road && !road.empty()) {
            const Milestone here = at(level);
            // Multiplies before dividing, as whole numbers drop the rest: 150 with 33 on the road
            // gives 49.
            made[hp] = made[hp] * here.hp / 100;
            made[str] = made[str] * here.power / 100;
            made[mnd] = made[mnd] * here.power / 100;
            made[exp_] = made[exp_] * here.exp / 100;
        }
        for (int i = 0; i < 3; ++i) made[first_drop + i] = item(recipe.drops[i], level);
        const auto thinks = std::find(mind_names.begin(), mind_names.end(), recipe.mind);
        if (thinks == mind_names.end()) refuse("no such mind: " + recipe.mind);
        // The place in mind_names is also the index that skills_used takes into the thinking
        // table, so the two must keep the same order.
        made[mind] = static_cast<int>(thinks - mind_names.begin());
        made[skills] = skill_set(recipe.skills, monster);
        made[traits] = recipe.traits;
        // Stops a monster whose mind could pick an empty slot, such as skill_4 with three skills
        // known.
        if (skills_used(made[mind]) > skills_known(made[skills])) refuse("its mind wants more skills than it has");
        return made;
    }

    Milestone at(int level) const
    {
        // Levels outside the road get its nearest end. Otherwise a lies below the level and b at
        // or above it, so the divisor is never zero.
        const auto next =
            std::find_if(road.begin(), road.end(), [&](const Milestone& stone) { return stone.level >= level; });
        if (next == road.end()) return road.back();
        if (next == road.begin()) return road.front();
        const Milestone &a = next[-1], &b = *next;
        const auto between = [&](int from, int to) {
            // From 200 at level 10 to 300 at level 20, level 13 gets 200 + 100 * 3 / 10 = 230.
            return from + (to - from) * (level - a.level) / (b.level - a.level);
        };
        return {level, between(a.hp, b.hp), between(a.power, b.power), between(a.exp, b.exp)};
    }

    std::int32_t item(const std::string& name, int level) const
    {
        if (name == "-") return -1;
        // Shelves go before items of the same name. What stands on a shelf is looked up the same
        // way, so it may be "-" or another shelf.
        if (const auto shelf = shelves.find(name); shelf != shelves.end()) {
            // With ranks 10 and 20, level 10 takes the first item, 11 the second, and 21 finds no
            // rank and takes the third.
            const auto rank = std::find_if(ranks.begin(), ranks.end(), [&](int last) { return level <= last; });
            return item(shelf->second[rank - ranks.begin()], level);
        }
        const auto found = std::find(item_nam_tbl.begin(), item_nam_tbl.end(), utf16(name));
        if (found == item_nam_tbl.end()) refuse("no such item: " + name);
        return static_cast<std::int32_t>(found - item_nam_tbl.begin());
    }

    // Sets are counted from 1, in the order of monsters; a monster may have those of another.
    static std::int32_t skill_set(const std::string& word, int monster)
    {
        if (word == "no") return 0;
        const int owner = word == "yes" ? monster : number(word);
        // The bounds are tested before the row is read. A set that starts with no_skill counts as
        // none.
        if (owner < 0 || owner >= std::ssize(monster_skill_tbl) || monster_skill_tbl[owner][0] == no_skill)
            refuse("it has no skills in src/data/enemy_skills.cpp");
        return owner + 1;
    }

    static bool is_monster(int id) { return id >= 0 && id < monster_count && !monster_name_tbl[id].empty(); }

    std::vector<int> ranks; // the last level of each but the highest
    std::map<std::string, Words> shelves;
    std::vector<Milestone> road;
    std::map<std::string, Recipe> kinds;
    std::map<int, Recipe> recipes; // by monster
    int last = -1;
};

// Lowest byte first: 0x1234 in two bytes becomes 34 12. The size may be 4 at most, the width of
// the value.
void put(std::string& bytes, std::uint32_t value, int size)
{
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> 8 * i);
}

// A head of four bytes, the second half of which tells the 15 values per monster, then 60 bytes
// for each: monster n starts at 4 + 60 * n. A -1 is written as four bytes FF.
std::string pack(const std::vector<Parameters>& monsters)
{
    std::string bytes;
    put(bytes, 0, 2);
    put(bytes, parameters, 2);
    for (const Parameters& monster : monsters)
        for (std::int32_t value : monster) put(bytes, static_cast<std::uint32_t>(value), 4);
    return bytes;
}

}

int main(int count, char** words)
{
    if (count != 3) {
        std::cerr << "usage: forge-monsters content/monsters OUTPUT_FOLDER\n";
        return 2;
    }
    const std::string source = std::string(words[1]) + "/parameters", result = std::string(words[2]) + "/set1_023";
    try {
        std::ifstream file(source);
        if (!file) throw std::runtime_error("cannot be read");
        Table table;
        table.read(file);
        // The bytes are complete before the output is opened, so a refused table leaves the
        // earlier file as it was.
        const std::string bytes = pack(table.monsters());
        std::ofstream output(result, std::ios::binary);
        // The flush brings out write errors while they can still be reported; the destructor would
        // swallow them.
        if (!output.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush())
            throw std::runtime_error("cannot write " + result);
    } catch (const std::exception& fault) {
        std::cerr << source << ": " << fault.what() << '\n';
        return 1;
    }
}
