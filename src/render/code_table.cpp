/*
 * Loads the table that turns character codes into UTF-16 units. sjis_tbl_set reads the file into
 * the shared any_buff and passes it to read_code_table, which takes the numbers in pairs through
 * next_number and fills game.uni. Damage is only logged, and the good pairs stay in use.
 */
#include "render/code_table.h"

#include "engine/services.h"
#include "render/render.h"
#include "resources/resources.h"

#include <charconv>

namespace {

// -1 at the end of the text, -2 when it is no number.
int next_number(std::string_view& text)
{
    constexpr std::string_view separators = "\t\n\r";
    text.remove_prefix(std::min(text.find_first_not_of(separators), text.size()));
    if (text.empty()) return -1;
    const std::string_view token = text.substr(0, text.find_first_of(separators));
    text.remove_prefix(token.size());
    int value = 0;
    const char* const end = token.data() + token.size();
    const auto [stop, error] = std::from_chars(token.data(), end, value, 16);
    // Trailing characters make a token invalid: "1F" is 31, "1G" is -2.
    return error == std::errc() && stop == end && value >= 0 ? value : -2;
}

}

bool read_code_table(std::string_view text, std::span<char16_t> table)
{
    bool sound = true;
    for (int code; (code = next_number(text)) != -1;) {
        // Read even when the code was bad, so that the pairs stay in step. A code without a
        // partner gets -1 and counts as damaged.
        const int character = next_number(text);
        if (code >= 0 && code < static_cast<int>(table.size()) && character >= 0 && character <= 0xFFFF)
            table[code] = static_cast<char16_t>(character);
        else
            sound = false;
    }
    return sound;
}

void sjis_tbl_set(gameSystem& game)
{
    const int size = file_read(game, "sjis", game.any_buff);
    // A negative size would become a huge length, so it is taken as empty.
    const std::string_view text(reinterpret_cast<const char*>(game.any_buff.data()), std::max(size, 0));
    if (text.empty() || !read_code_table(text, game.uni)) engine::log_once("sjis: the table of characters is damaged");
}
