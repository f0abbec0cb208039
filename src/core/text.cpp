/*
 * Converts text between UTF-8 and UTF-16, shortens UTF-8 at character boundaries and writes
 * numbers as digits. Decoding goes through character_at, whose returned length moves utf16
 * forward; it is at least 1, so the loop ends on any input. Malformed input becomes U+FFFD in both
 * directions and the conversion goes on behind it.
 */
#include "core/text.h"

#include <algorithm>
#include <cstdint>

namespace {

constexpr char16_t unreadable = 0xFFFD;

// The character at `at` and how many bytes it takes; `unreadable` and one byte where there is none.
std::pair<char32_t, std::size_t> character_at(std::string_view text, std::size_t at)
{
    const auto byte = [&](std::size_t i) { return static_cast<std::uint8_t>(text[i]); };
    const std::uint8_t first = byte(at);
    if (first < 0x80) return {first, 1};
    // 0x80 to 0xC1 cannot begin a character: they are continuation bytes or would start an
    // overlong form. From 0xF5 on this yields 3, so the next line has to refuse those bytes
    // itself.
    const std::size_t length = first >= 0xF0 && first < 0xF5 ? 4 : first >= 0xE0 ? 3 : first >= 0xC2 ? 2 : 0;
    if (length == 0 || first >= 0xF5 || at + length > text.size()) return {unreadable, 1};
    char32_t character = first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if ((byte(at + i) & 0xC0) != 0x80) return {unreadable, 1};
        character = character << 6 | (byte(at + i) & 0x3F);
    }
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses overlong forms, surrogates and values past U+10FFFF: E0 80 AF would give 0x2F, below
    // the 0x800 that three bytes must reach.
    const bool allowed = character >= smallest[length] && character < 0x110000 && (character & ~0x7FFu) != 0xD800;
    return allowed ? std::pair{character, length} : std::pair{char32_t{unreadable}, std::size_t{1}};
}

}

std::u16string utf16(std::string_view utf8)
{
    std::u16string text;
    text.reserve(utf8.size());
    for (std::size_t at = 0; at < utf8.size();) {
        const auto [character, length] = character_at(utf8, at);
        at += length;
        if (character < 0x10000) {
            text += static_cast<char16_t>(character);
        } else {
            // 0xD7C0 is 0xD800 less 0x10000 >> 10, which takes the offset off in the same step:
            // U+1F600 becomes D83D DE00.
            text += static_cast<char16_t>(0xD7C0 + (character >> 10));
            text += static_cast<char16_t>(0xDC00 + (character & 0x3FF));
        }
    }
    return text;
}

std::string utf8(std::u16string_view text)
{
    std::string bytes;
    // `more` counts the continuation bytes, six bits each: U+20AC with 2 gives E2 82 AC.
    const auto put = [&](char32_t lead, char32_t character, int more) {
        bytes += static_cast<char>(lead | character >> 6 * more);
        while (more-- > 0) bytes += static_cast<char>(0x80 | (character >> 6 * more & 0x3F));
    };
    for (std::size_t i = 0; i < text.size(); ++i) {
        char32_t c = text[i];
        const bool pair = c >= 0xD800 && c < 0xDC00 && i + 1 < text.size() && (text[i + 1] & 0xFC00) == 0xDC00;
        if (pair) c = 0x10000 + ((c & 0x3FF) << 10) + (text[++i] & 0x3FF);
        if (!pair && c >= 0xD800 && c < 0xE000) c = unreadable;
        if (c < 0x80)
            put(0, c, 0);
        else if (c < 0x800)
            put(0xC0, c, 1);
        else if (c < 0x10000)
            put(0xE0, c, 2);
        else
            put(0xF0, c, 3);
    }
    return bytes;
}

std::string_view utf8_prefix(std::string_view text, std::size_t bytes)
{
    // Past this return text[bytes] exists, which the loop below relies on.
    if (text.size() <= bytes) return text;
    while (bytes > 0 && (text[bytes] & 0xC0) == 0x80) --bytes;
    return text.substr(0, bytes);
}

std::string zero_fill(long value, int width)
{
    std::string digits = std::to_string(value);
    // Without the max a negative width would turn into a huge unsigned one.
    if (digits.size() < static_cast<std::size_t>(std::max(width, 0))) digits.insert(0, width - digits.size(), '0');
    return digits;
}

std::u16string number_text(long value) { return utf16(std::to_string(value)); }

std::u16string get_str_large_numL(long value, int width)
{
    std::u16string text = utf16(zero_fill(value, width));
    for (char16_t& c : text) c = static_cast<char16_t>(c + (u'０' - u'0'));
    return text;
}

std::string PeriodDelete(std::string_view text)
{
    std::string rest(text);
    std::erase(rest, '.');
    return rest;
}
