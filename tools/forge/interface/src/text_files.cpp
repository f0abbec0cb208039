/*
 * Writes two files that the game reads: the font, which is linked into the program as bytes, and a
 * table from Shift-JIS codes to UTF-16. The table comes from trying all codes up to FFFF with
 * iconv and keeping those that give exactly one character.
 */
#include "text_files.h"

#include <iconv.h>

#include <cstdio>
#include <fstream>
#include <stdexcept>

extern "C" const char _binary_text_font_ttf_start[], _binary_text_font_ttf_end[]; // as the linker calls it

void write_font(const std::filesystem::path& folder)
{
    std::filesystem::create_directories(folder);
    std::ofstream file(folder / "PixelMplusRegular_0.ttf", std::ios::binary);
    // Throws at once if the file did not open, and later if the write fails.
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.write(_binary_text_font_ttf_start, _binary_text_font_ttf_end - _binary_text_font_ttf_start);
}

void write_code_table(const std::filesystem::path& path)
{
    // This variant gives the full-width tilde, minus and parallel that Japanese keyboards type.
    const iconv_t converter = iconv_open("UTF-16BE", "CP932");
    if (converter == iconv_t(-1)) throw std::runtime_error("no converter for Shift-JIS");
    std::ofstream file(path, std::ios::binary);
    for (int code = 0; code < 0x10000; ++code) {
        char bytes[] = {char(code >> 8), char(code)};
        unsigned char character[4];
        // Codes below 100 hex are a single byte, so reading starts at the second one.
        char *from = bytes + (code < 0x100), *to = reinterpret_cast<char*>(character);
        std::size_t from_left = code < 0x100 ? 1 : 2, to_left = sizeof character;
        // Puts the converter back into its first state after a failed code.
        iconv(converter, nullptr, nullptr, nullptr, nullptr);
        const bool known = iconv(converter, &from, &from_left, &to, &to_left) != std::size_t(-1);
        // Two bytes left means one UTF-16 unit came out; 4142 would give "A" and "B" and leave
        // none.
        const bool one_character = known && to_left == 2 && (code < 0x100 || (bytes[0] & 0x80));
        if (!one_character) continue;
        char line[16];
        std::snprintf(line, sizeof line, "%X\t%X\n", unsigned(code), character[0] * 256u + character[1]);
        file << line;
    }
    iconv_close(converter);
}
