// "%c(SetScale=5,150,30)": commands by name, for all that has no letter of its own.
#pragma once

#include "field/field.h"
#include "script/script.h"
#include "script/texts.h"

#include <algorithm>
#include <span>

// Numbers that a text leaves out read 0.
class Numbers {
public:
    explicit Numbers(const NamedCommand& command) : command(command) {}
    int operator[](int i) const { return i < command.count ? command.number[i] : 0; }
    int cells(int i) const // in pixels
    {
        const int whole = std::clamp((*this)[i], -30000, 30000);
        return i < command.count ? whole * cell_size + static_cast<int>(command.fraction[i] * cell_size) : 0;
    }
    int count() const { return command.count; }

private:
    const NamedCommand& command;
};

struct CommandRow {
    std::u16string_view name;
    void (*run)(gameSystem& game, const Numbers& numbers);
};
extern const std::span<const CommandRow> party_commands, map_commands, window_commands;
