// Numbers as texts, and the two encodings: drawn text is UTF-16, files are UTF-8.
#pragma once

#include <string>
#include <string_view>

std::u16string utf16(std::string_view utf8); // broken bytes become U+FFFD
std::string utf8(std::u16string_view text);
std::string_view utf8_prefix(std::string_view text, std::size_t bytes); // cut before a character, never inside

std::string zero_fill(long value, int width); // "007"; longer ones are not cut
std::u16string number_text(long value);
std::u16string get_str_large_numL(long value, int width); // full-width digits
std::string PeriodDelete(std::string_view text);
