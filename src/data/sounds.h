// Sound numbers: music, jingles, then effects.
#pragma once

#include <string>

constexpr int music_count = 14, jingle_count = 3, effect_count = 59;
constexpr int sound_count = music_count + jingle_count + effect_count;

std::string sound_name(int no); // "bgm_01", "jin_01", "se_00"; empty where there is none
