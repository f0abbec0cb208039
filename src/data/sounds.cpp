/*
 * Turns one running number into a file-style name by subtracting the groups before it: 14 gives
 * "jin_01", 17 "se_00".
 */
#include "data/sounds.h"

#include "core/text.h"

std::string sound_name(int no)
{
    if (no < 0 || no >= sound_count) return {};
    if (no < music_count) return "bgm_" + zero_fill(no + 1, 2);
    if (no < music_count + jingle_count) return "jin_" + zero_fill(no - music_count + 1, 2);
    return "se_" + zero_fill(no - music_count - jingle_count, 2);
}
