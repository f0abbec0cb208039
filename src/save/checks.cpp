/*
 * Judges what was read from disk and mends it in place. An options record is counted for odd
 * values first and can be repaired separately. A game record must pass every needed range before
 * anything is changed, so a refused one keeps its contents. Only then are lesser values and name
 * lengths replaced.
 */
#include "save/checks.h"

#include "core/store_words.h"
#include "data/options.h"
#include "save/save.h"
#include "state/names.h"

#include <algorithm>

namespace {

// Both bounds belong to the range. `otherwise` replaces a value outside it, except in `needed`,
// where such a value refuses the record.
struct Range {
    Span place;
    int low, high;
    int otherwise;
};

// What the game uses as an index: without these a record is not a game.
constexpr Range needed[] = {
    {word.field, 0, 49, 0},  {word.party_order, -1, 7, -1}, {word.formation, -1, 7, -1},
    {word.level, 0, 998, 0}, {word.play_hours, 0, 999, 0},
};

// The upper half of 9,999,999: 152 times 65,536 is 9,961,472, so the result is 152.
constexpr int most_hp_high = 9'999'999 >> 16;

// These may have gone astray alone.
constexpr Range words_in_range[] = {
    {word.place_name, 0, 999, 0},
    {word.leader_look, 0, 5, 0},
    {word.role_slot, -1, 39, -1},
    {word.worn[0], -1, 533, -1},
    {word.worn[1], -1, 533, -1},
    {word.worn[2], -1, 533, -1},
    {word.worn[3], -1, 533, -1},
    {word.worn[4], -1, 533, -1},
    {word.worn[5], -1, 533, -1},
    {word.play_seconds, 0, 3599, 0},
    {word.role_level_max, 0, 999, 20},
    {word.max_hp_high[0], -1, most_hp_high, 0},
    {word.max_hp_high[1], -1, most_hp_high, 0},
    {word.max_hp_high[2], -1, most_hp_high, 0},
};
constexpr Range bytes_in_range[] = {{flag.ride, 0, 4, 0}, {flag.difficulty, 0, 3, 1}};

template <class Store> void repair(Store& store, std::span<const Range> ranges)
{
    using Value = std::remove_cvref_t<decltype(store[0])>;
    for (const Range& range : ranges)
        for (int i = 0; i < range.place.length; ++i)
            if (Value& value = store[range.place[i]]; value < range.low || value > range.high)
                value = static_cast<Value>(range.otherwise);
}

// A positive `values` is a count: 3 allows 0, 1 and 2. Otherwise 0 to 100 is allowed.
bool allowed(const Option& o, int value) { return value >= 0 && (o.values > 0 ? value < o.values : value <= 100); }

template <class Visit> void each_option(Visit visit)
{
    for (const Option& o : options)
        if (o.byte >= 0) visit(o);
}

}

// One odd value is an accident; many of them are not our record.
bool options_look_sound(const SystemRecord& record)
{
    int odd = 0;
    each_option([&](const Option& o) { odd += !allowed(o, record[o.byte]); });
    // Three odd values still pass, a fourth refuses the record.
    return odd <= 3;
}

void repair_options(SystemRecord& record)
{
    each_option([&](const Option& o) {
        // Zero is valid for both kinds of option.
        if (!allowed(o, record[o.byte])) record[o.byte] = 0;
    });
}

bool check_and_repair(std::span<sbyte, 7000> flags, std::span<short, 9000> words)
{
    for (const Range& range : needed)
        for (int i = 0; i < range.place.length; ++i)
            if (words[range.place[i]] < range.low || words[range.place[i]] > range.high) return false;
    // The ranges allow -1 for empty places, but not in the first one.
    if (words[word.party_order] < 0) return false; // nobody leads
    repair(words, words_in_range);
    repair(flags, bytes_in_range);
    for (int c = 0; c < 5; ++c) {
        // Each name takes one length byte and then name_bytes of text, so a bad length would read
        // into its neighbour.
        sbyte& length = flags[flag.name[c * (name_bytes + 1)]];
        if (length < 0 || length > name_bytes) length = 0;
    }
    return true;
}
