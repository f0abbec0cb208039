#pragma once

#include <filesystem>

// The font of all texts, under the name that the game asks for.
void write_font(const std::filesystem::path& folder);

// The code table of the event scripts: a line "code, tab, character" for everything that Shift-JIS knows.
void write_code_table(const std::filesystem::path& path);
