/*
 * Turns UTF-8 text into the bytes of the game's messages, measures it, and finds speakers and
 * items in the game's tables. Conversion goes through one shared converter. Only message_text and
 * text_width understand the heroes' names, and both ask is_inserted, so they agree on what counts
 * as one. Lookups by name share place_of, whose -1 the callers turn into an exception. A number
 * from item_number can go on to item_place, which checks no range itself.
 */
#include "texts.h"

#include "core/table.h"
#include "core/text.h"
#include "data/characters.h"
#include "data/items.h"

#include <algorithm>
#include <cctype>
#include <iconv.h>
#include <stdexcept>

namespace {

class Converter {
public:
    Converter() : handle_(iconv_open("CP932", "UTF-8")) {}
    ~Converter() { iconv_close(handle_); }
    std::string operator()(std::string text) const
    {
        // CP932 needs at most two bytes for a character and UTF-8 at least one, so twice the
        // length is enough.
        std::string result(2 * text.size() + 2, '\0');
        char *from = text.data(), *to = result.data();
        std::size_t left = text.size(), room = result.size();
        // On failure iconv leaves `from` at the character it could not convert; four bytes hold
        // the longest one in UTF-8.
        if (iconv(handle_, &from, &left, &to, &room) == static_cast<std::size_t>(-1))
            throw std::invalid_argument("a character that the game's texts do not know: " +
                                        std::string(from).substr(0, 4));
        result.resize(result.size() - room);
        return result;
    }

private:
    iconv_t handle_;
};

// %P0 to %P4, and %P8 for damage.
bool is_inserted(std::string_view text, std::size_t at)
{
    constexpr std::string_view known = "012348";
    return text.substr(at, 2) == "%P" && at + 2 < text.size() && known.find(text[at + 2]) != known.npos;
}

template <class Names> int place_of(const Names& names, std::string_view name)
{
    const std::u16string wanted = utf16(name);
    const auto found = std::find(names.begin(), names.end(), wanted);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

}

std::string shift_jis(std::string_view utf8)
{
    static const Converter convert;
    return convert(std::string(utf8));
}

std::string message_text(std::string_view utf8)
{
    std::string result;
    for (std::size_t at = 0; at < utf8.size();) {
        const std::size_t next = utf8.find('%', at);
        // Without another per cent sign `next` is npos: substr then takes the rest, and min ends
        // the loop.
        if (next != at) {
            result += shift_jis(utf8.substr(at, next - at));
            at = std::min(next, utf8.size());
        } else if (is_inserted(utf8, at)) {
            result += {'%', 'n', utf8[at + 2], 'A', '%'};
            at += 3;
        } else {
            throw std::invalid_argument("only %P0 to %P4 and %P8 may begin with a per cent sign");
        }
    }
    return result;
}

int text_width(std::string_view utf8)
{
    int width = 0;
    for (std::size_t at = 0; at < utf8.size();) {
        if (is_inserted(utf8, at)) {
            width += name_width;
            at += 3;
        } else {
            ++width;
            // Bytes of the form 10xxxxxx continue a character, so the three bytes of "と" count
            // once.
            do ++at;
            while (at < utf8.size() && (utf8[at] & 0xC0) == 0x80);
        }
    }
    return width;
}

int speaker_number(std::string_view name)
{
    const int speaker = place_of(chr_name_tbl, name);
    if (speaker < 0) throw std::invalid_argument("nobody is called \"" + std::string(name) + "\"");
    return speaker;
}

ItemPlace item_place(int item)
{
    // The last base only closes the table and is no group. Were the bases 0, 100 and 150, item 120
    // would be group 1, index 20.
    int group = 0;
    while (group + 2 < static_cast<int>(item_base_tbl.size()) && item >= row(item_base_tbl, group + 1)) ++group;
    return {group, item - row(item_base_tbl, group)};
}

int item_number(const std::string& name)
{
    const bool is_number = !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isdigit(c); });
    // The item table writes the narrow dot, so a wide one would never match.
    std::string listed = name; // with narrow dots
    for (std::size_t at; (at = listed.find("・")) != listed.npos;) listed.replace(at, 3, "･");
    const int item = is_number ? std::stoi(name) : place_of(item_nam_tbl, listed);
    if (item < 0 || item >= static_cast<int>(item_nam_tbl.size()))
        throw std::invalid_argument("there is no item \"" + name + "\"");
    return item;
}
