// Turns the table of the monsters' parameters into the file that battles read.
//
//     forge-monsters content/monsters OUTPUT_FOLDER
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

constexpr int parameters = 15, first_drop = 9, mind = 12, skills = 13, traits = 14;
constexpr int items = std::tuple_size_v<decltype(item_nam_tbl)>;
constexpr int minds = std::tuple_size_v<decltype(btl_emy_thk_tbl)>;
using Parameters = std::array<std::int32_t, parameters>;

// As the rules of the battle know them.
const std::map<std::string, int> trait_bits{
    {"points_1", 0x1},    {"points_2", 0x2},     {"points_3", 0x4},         {"treasure", 0x100},  {"box", 0x4000},
    {"no_frost", 0x1000}, {"no_poison", 0x8000}, {"no_paralysis", 0x10000}, {"no_seal", 0x20000}, {"no_curse", 0x40000},
};

std::int32_t number(const std::string& word)
{
    std::size_t read = 0;
    const int value = std::stoi(word, &read);
    if (read != word.size()) throw std::invalid_argument("no number: " + word);
    return value;
}

std::int32_t trait_word(const std::string& names)
{
    if (names == "-") return 0;
    std::int32_t bits = 0;
    std::istringstream list(names);
    for (std::string name; std::getline(list, name, '+');) {
        const auto known = trait_bits.find(name);
        if (known == trait_bits.end()) throw std::invalid_argument("no trait: " + name);
        bits |= known->second;
    }
    return bits;
}

// How many skills a monster must have for a mind to use.
int skills_used(int mind)
{
    using namespace enemy_act;
    int used = 0;
    for (const ThinkRule& rule : btl_emy_thk_tbl[mind]) {
        if (rule.action >= static_cast<int>(btl_emy_act_tbl.size())) continue;
        for (const EnemyChance& chance : btl_emy_act_tbl[rule.action]) {
            if (chance.act >= skill_1 && chance.act <= skill_5) used = std::max(used, chance.act - skill_1 + 1);
            if (chance.act == next_of_4) used = std::max(used, 4);
            if (chance.act == next_of_5 || chance.act == skills_4_and_5) used = 5;
        }
    }
    return used;
}

// Sets are counted from 1, in the order of monsters; a monster may have those of another.
std::int32_t skill_set(const std::string& word, int monster)
{
    if (word == "no") return 0;
    const int owner = word == "yes" ? monster : number(word);
    if (owner < 0 || owner >= std::ssize(monster_skill_tbl) || monster_skill_tbl[owner][0] == no_skill)
        throw std::invalid_argument("no such skills");
    return owner + 1;
}

int skills_known(int set)
{
    if (set == 0) return 0;
    const auto& skills = monster_skill_tbl[set - 1];
    return static_cast<int>(std::find(skills.begin(), skills.end(), no_skill) - skills.begin());
}

std::int32_t below(std::int32_t value, int end, const char* what)
{
    if (value < 0 || value >= end) throw std::invalid_argument(std::string("no such ") + what);
    return value;
}

Parameters read_line(const std::vector<std::string>& words, int monster)
{
    Parameters values;
    for (int i = 0; i < first_drop; ++i) values[i] = number(words[i + 1]);
    for (int i = first_drop; i < mind; ++i)
        values[i] = words[i + 1] == "-" ? -1 : below(number(words[i + 1]), items, "item");
    values[mind] = below(number(words[mind + 1]), minds, "mind");
    values[skills] = skill_set(words[skills + 1], monster);
    values[traits] = trait_word(words[traits + 1]);
    if (monster_name_tbl[monster].empty()) throw std::invalid_argument("a monster without a name");
    if (skills_used(values[mind]) > skills_known(values[skills]))
        throw std::invalid_argument("its mind wants more skills than it has");
    return values;
}

// Ids that no monster has still get a harmless line of their own.
std::vector<Parameters> read_table(std::istream& table)
{
    std::vector<Parameters> monsters(monster_count, {100, 0, 100, 100, 100, 100, 100, 0, 0, -1, -1, -1, 0, 0, 0});
    int line_number = 0, last = -1;
    for (std::string line; std::getline(table, line);) {
        ++line_number;
        std::istringstream text(line.substr(0, line.find('#')));
        std::vector<std::string> words;
        for (std::string word; text >> word;) words.push_back(word);
        if (words.empty()) continue;
        try {
            if (words.size() != parameters + 1) throw std::invalid_argument("a line has 16 columns");
            const int monster = below(number(words[0]), monster_count, "monster");
            if (monster <= last) throw std::invalid_argument("monsters stand in the order of their ids");
            monsters[last = monster] = read_line(words, monster);
        } catch (const std::exception& fault) {
            throw std::runtime_error("line " + std::to_string(line_number) + ": " + fault.what());
        }
    }
    return monsters;
}

void put(std::string& bytes, std::uint32_t value, int size)
{
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> 8 * i);
}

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
        std::ifstream table(source);
        if (!table) throw std::runtime_error("cannot be read");
        const std::string bytes = pack(read_table(table));
        std::ofstream output(result, std::ios::binary);
        if (!output.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush())
            throw std::runtime_error("cannot write " + result);
    } catch (const std::exception& fault) {
        std::cerr << source << ": " << fault.what() << '\n';
        return 1;
    }
}
