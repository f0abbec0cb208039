/*
 * Builds the codes and conditions that stand in message texts, as plain strings. `call` and
 * `named` put their arguments in brackets and pass them to `code` for the per cent signs;
 * conditions are written without these signs, one by one, and then joined.
 */
#include "codes.h"

#include "texts.h"

#include <stdexcept>

namespace {

std::string joined(std::initializer_list<int> numbers)
{
    std::string list;
    for (const int number : numbers) list += (list.empty() ? "" : ",") + std::to_string(number);
    return list;
}

std::string condition_text(const Condition& asked)
{
    static const std::map<std::string, std::string> names{{"=", "EQ"},  {"!=", "NE"}, {"<", "SE"},
                                                          {"<=", "SE"}, {">", "DE"},  {">=", "DE"}};
    const std::string how = names.at(asked.comparison);
    // SE and DE include the value itself, so "<" and ">" move it by one: "> 10" becomes DE with
    // 11, "< 10" SE with 9.
    const int value = asked.value + (asked.comparison == ">") - (asked.comparison == "<");
    constexpr int in_party = 403;
    switch (asked.what) {
    case Asked::flag: return 'F' + how + '=' + joined({asked.number, value});
    case Asked::word: return 'H' + how + '=' + joined({asked.number, value});
    case Asked::item: {
        const ItemPlace item = item_place(asked.number);
        return 'I' + how + "2=" + joined({item.group, item.index, value});
    }
    case Asked::gold:
        if (how == "NE") throw std::invalid_argument("gold is compared with =, <, >, <= or >=");
        return 'G' + how + '=' + std::to_string(value);
    // Here the value chooses between in and not in the party; the comparison isn't written.
    case Asked::hero: return (asked.value ? "HEQ=" : "HNE=") + joined({in_party, asked.number});
    }
    return {};
}

}

// For 0 to 99: 7 gives "07".
std::string two_digits(int number)
{
    return {static_cast<char>('0' + number / 10), static_cast<char>('0' + number % 10)};
}
std::string code(const std::string& command) { return '%' + command + '%'; }
std::string call(const std::string& letter, std::initializer_list<int> numbers)
{
    return code(letter + '(' + joined(numbers) + ')');
}
// `named("FOE", "12")` gives "%c(FOE=12)%".
std::string named(const std::string& command, const std::string& numbers)
{
    return code("c(" + command + '=' + numbers + ')');
}
// All must hold, hence "&"; no conditions give an empty text.
std::string condition_text(const Conditions& conditions)
{
    std::string text;
    for (const Condition& condition : conditions) text += (text.empty() ? "" : "&") + condition_text(condition);
    return text;
}
