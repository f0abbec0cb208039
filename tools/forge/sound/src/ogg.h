// Writes Ogg Vorbis and reads it back for checking.
#pragma once

#include "dsp.h"

#include <filesystem>
#include <string>

// A loop is stored as the comments LOOPSTART and LOOPLENGTH, in samples. 0 = plays once.
void write_ogg(const std::filesystem::path& file, const Stereo& sound, const std::string& title,
               std::size_t loop_length);

struct Decoded {
    Stereo sound; // the whole file
    std::size_t loop_start = 0, loop_length = 0;
    Stereo after_seek; // the first samples after seeking to the loop start, as a player does
};
Decoded read_ogg(const std::filesystem::path& file);
