/*
 * Parses the numbers, named argument lists and player-name codes inside script texts held as
 * UTF-16 views. Two digit readers, one hexadecimal and one decimal, lie under both parsers, and
 * malformed numbers turn into a default or 0 instead of being reported. Each parser tells where it
 * stopped and which character ended it, so a caller can go on from there, as NumberList does. The
 * name in a NamedCommand is a view into the text that was passed in, so that text must outlive it.
 */
#include "script/texts.h"

#include "core/text.h"
#include "script/image.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>

namespace {

// Values and scales are compared with this before they are multiplied by 10 or 16, so the product
// stays well inside an int.
constexpr int most = std::numeric_limits<int>::max() / 16;

// Rejects nothing: a character that is no hex digit counts as 0, which is why the prefix in "0x1F"
// does no harm and the result is 31. Beyond eight digits only the low 32 bits remain, and
// "FFFFFFFF" gives -1.
int hexadecimal(std::u16string_view digits)
{
    unsigned value = 0;
    for (const char16_t c : digits) {
        unsigned digit = 0;
        if (c >= u'0' && c <= u'9') digit = c - u'0';
        if (c >= u'A' && c <= u'F') digit = 10 + c - u'A';
        if (c >= u'a' && c <= u'f') digit = 10 + c - u'a';
        value = value * 16 + digit;
    }
    return static_cast<int>(value);
}

// Gives nothing for an empty text, a plus sign, a stray character or a number that is too large,
// so callers can tell these from a real 0.
std::optional<int> decimal(std::u16string_view text)
{
    while (!text.empty() && text.front() == u' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == u' ') text.remove_suffix(1);
    const bool negative = text.starts_with(u'-');
    if (negative) text.remove_prefix(1);
    if (text.empty()) return {};
    int value = 0;
    for (const char16_t c : text) {
        if (c < u'0' || c > u'9' || value > most / 10) return {};
        value = value * 10 + (c - u'0');
    }
    return negative ? -value : value;
}

struct Parts {
    int whole;
    float fraction;
};
// "2.05" gives 2 and 0.05: the digits "05" read as 5 and are divided by 10 to the power of their
// count, so leading zeros matter.
Parts number_parts(std::u16string_view text)
{
    if (text.starts_with(u"0x")) return {hexadecimal(text), 0};
    const auto point = text.find(u'.');
    if (point == text.npos) return {decimal(text).value_or(0), 0};
    // A fraction of 0, or of a negative number, does not count: the text as a whole is no integer.
    const auto digits = text.substr(point + 1);
    const auto whole = decimal(text.substr(0, point)), fraction = decimal(digits);
    // The minus sign is looked up in the text itself, since the whole part of "-0.5" reads as
    // plain 0.
    if (!whole || !fraction || *fraction <= 0 || text.starts_with(u'-')) return {0, 0};
    return {*whole, static_cast<float>(*fraction / std::pow(10.0, static_cast<double>(digits.size())))};
}

}

// For 1.5 with a unit of 60: 1 * 60 + 5 * 60 / 10 = 90. The whole part is clamped first so that
// the product stays small, and a scale of 0 is divided as 1.
int in_units(const ReadNumber& number, int unit)
{
    constexpr int farthest = 30000;
    const long whole = std::clamp(number.value, -farthest, farthest);
    return static_cast<int>(whole * unit + static_cast<long>(number.decimals) * unit / std::max(number.scale, 1));
}

// Reads up to the first character from `ends`; an apostrophe in front makes the number
// hexadecimal. "12.05," gives the value 12, decimals 5 and scale 100, with `next` behind the
// comma. If no end character follows, the result is `otherwise`, with `next` still at the start
// and `end` 0.
ReadNumber str_num_get(std::u16string_view text, int at, std::u16string_view ends, int otherwise)
{
    const int size = static_cast<int>(text.size());
    ReadNumber read{otherwise, at, 0, 0, 10};
    if (at < 0 || at >= size) return read;
    if (text[at] == u'+') ++at;
    if (at < size && text[at] == u'\'') {
        read.scale = 16;
        ++at;
    }
    std::optional<int> whole;
    int from = at;
    for (int i = at; i < size; ++i) {
        const bool point = text[i] == u'.' && !ends.empty();
        if (!point && ends.find(text[i]) == ends.npos) continue;
        const auto digits = text.substr(from, i - from);
        const bool hex = read.scale == 16 || digits.starts_with(u"0x");
        const int value = hex ? hexadecimal(digits) : decimal(digits).value_or(otherwise);
        if (point) {
            whole = value;
            from = i + 1;
            continue;
        }
        read.value = whole.value_or(value);
        if (whole) {
            read.decimals = value;
            int scale = 1;
            // The scale grows by one factor for each digit, leading zeros included: "05" gives 10
            // * 10 = 100.
            for (std::size_t k = 0; k < digits.size() && scale <= most / read.scale; ++k) scale *= read.scale;
            read.scale = scale;
        }
        read.next = i + 1;
        read.end = text[i];
        return read;
    }
    return read;
}

// With the ends ",;" the text "a=1,2.5;" gives the name "a", the numbers 1 and 2, the fractions 0
// and 0.5, and `end` as the semicolon. Only a comma lets the list go on; another end character or
// a second equals sign finishes it. A last number with no end character behind it is not stored.
NamedCommand msg_cmd_get(std::u16string_view text, int at, std::u16string_view ends)
{
    NamedCommand command{};
    const int size = static_cast<int>(text.size());
    command.next = size;
    bool named = false;
    for (int i = std::max(at, 0), from = i; i < size; ++i) {
        if (text[i] == u'=') {
            if (named) return command;
            command.name = text.substr(from, i - from);
            named = true;
            from = i + 1;
        } else if (ends.find(text[i]) != ends.npos) {
            // Numbers that no longer fit the arrays are skipped, but the reading goes on, so
            // `next` still ends up behind the list.
            if (named && command.count < static_cast<int>(command.number.size())) {
                const Parts parts = number_parts(text.substr(from, i - from));
                command.number[command.count] = parts.whole;
                command.fraction[command.count++] = parts.fraction;
            }
            command.next = from = i + 1;
            command.end = text[i];
            if (text[i] != u',') return command;
        }
    }
    return command;
}

std::u16string get_pname_chg(const Rules& game, std::u16string_view text)
{
    std::u16string named;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != u'%' || i + 2 >= text.size() || text[i + 1] != u'P') {
            named += text[i];
            continue;
        }
        // A character below '0' wraps to a huge unsigned value, so the one comparison with the
        // table size covers both sides. A number without a name leaves just a percent sign for the
        // whole code.
        const unsigned who = text[i + 2] - u'0';
        if (who < game.ply_name_tbl.size())
            named += game.ply_name_tbl[who];
        else
            named += u'%';
        i += 2;
    }
    return named;
}

// A pair of percent signs encloses a code. "a%bc%d" becomes "ad" in `plain` and "a%bcd" in
// `drawn`: the closing sign is dropped from both. After a sign that is never closed, the rest is
// absent from `plain`.
PlainText del_com_str(std::u16string_view msg)
{
    PlainText text;
    bool inside = false;
    for (const char16_t c : msg) {
        if (c == u'%' && inside) {
            inside = false;
            continue;
        }
        if (c == u'%') inside = true;
        if (!inside) text.plain += c;
        text.drawn += c;
    }
    return text;
}
