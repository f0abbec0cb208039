// The small language inside texts: numbers, named commands, names of the party.
#pragma once

#include "core/types.h"

#include <string_view>

// `next` lies behind the character that ended the number; `end` is that character, 0 when there was none.
struct ReadNumber {
    int value, next;
    char16_t end;
    int decimals, scale; // 12.05: 5 of 100
};
int in_units(const ReadNumber& number, int unit); // 1.5 cells of 60 pixels: 90; never beyond any map
ReadNumber str_num_get(std::u16string_view text, int at, std::u16string_view ends, int otherwise);

// "name=1,2.5,3": whole parts and fractions.
struct NamedCommand {
    std::u16string_view name;
    std::array<int, 20> number;
    std::array<float, 20> fraction;
    int count, next;
    char16_t end;
};
NamedCommand msg_cmd_get(std::u16string_view text, int at, std::u16string_view ends);

// The numbers of a code's list, one after the other. The list holds its closing parenthesis.
class NumberList {
public:
    explicit NumberList(std::u16string_view list) : list(list) {}
    int next(int otherwise = 0) { return read(otherwise).value; }
    ReadNumber read(int otherwise = 0)
    {
        const ReadNumber number = str_num_get(list, at, u",)", otherwise);
        if (number.end) at = number.next;
        if (number.end != u',') at = static_cast<int>(list.size());
        return number;
    }
    bool more() const { return at < static_cast<int>(list.size()); }

private:
    std::u16string_view list;
    int at = 0;
};
