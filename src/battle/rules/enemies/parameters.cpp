// The line of parameters that each monster has in the data set.
#include "battle/rules/enemies/making.h"
#include "core/table.h"
#include "data/enemy_thinking.h"
#include "data/items.h"

#include <algorithm>
#include <cstring>

namespace {

// Reads the monsters' numbers from a binary file and joins them with the built-in data into a
// MonsterRecord. read_enemy_parameters checks size and content first and replaces the shared table
// only when every line is sound, so a failed read leaves the former one as it was. monster_record
// is meaningful once that has succeeded, which enemy_parameters_read tells.
constexpr int parameters = 15;
using Table = std::array<std::array<int, parameters>, monster_count>;
Table table; // the same for every game
bool has_been_read;

int little_endian(std::span<const sbyte> bytes)
{
    int value = 0;
    // The cast to unsigned keeps a byte of 0x80 or more from spreading its sign over the higher
    // bits. Bytes 0x2C, 0x01 give 44 + 256 = 300.
    for (std::size_t i = 0; i < bytes.size(); ++i) value |= static_cast<ubyte>(bytes[i]) << 8 * i;
    return value;
}

// Of a line that names something that isn't there nobody could fight.
bool is_sound(std::span<const int, parameters> line)
{
    // A line begins with the hp column, so column numbers are shifted by it.
    const auto value = [&](int column) { return line[column - monster_column::hp]; };
    const auto in = [](int index, const auto& table) { return index >= 0 && index < static_cast<int>(table.size()); };
    for (int drop = 0; drop < 3; ++drop)
        if (const int item = value(monster_column::drops + drop); item != -1 && !in(item, item_nam_tbl)) return false;
    const int skills = value(monster_column::skill_set); // 0 none
    // Skill sets count from 1, so the table's size itself is still valid.
    return in(value(monster_column::mind), btl_emy_thk_tbl) && skills >= 0 &&
           skills <= static_cast<int>(monster_skill_tbl.size());
}

}

bool read_enemy_parameters(std::span<const sbyte> file)
{
    constexpr std::size_t header = 4, word = 4;
    if (file.size() < header) return false;
    const std::size_t columns = little_endian(file.subspan(2, 2));
    // A file may have more columns than are used; the stride below follows its own count and skips
    // the rest.
    if (columns < parameters || file.size() < header + word * columns * monster_count) return false;
    auto read = std::make_unique<Table>();
    for (std::size_t monster = 0; monster < monster_count; ++monster) {
        auto& line = (*read)[monster];
        for (std::size_t i = 0; i < parameters; ++i)
            line[i] = little_endian(file.subspan(header + word * (columns * monster + i), word));
        if (!is_sound(line)) return false;
    }
    table = *read;
    return has_been_read = true;
}

bool enemy_parameters_read() { return has_been_read; }

MonsterRecord monster_record(int monster)
{
    const Monster& kind = monster_data(monster);
    MonsterRecord record{kind.image, kind.size, kind.scale, kind.level, kind.weakness, kind.race};
    std::ranges::copy(row_or(table, monster, table[0]), record.begin() + monster_column::hp);
    return record;
}
