// Plays a road twice, reading its scenes and skipping them, and compares what the two leave behind.
#include "app/road/player.h"
#include "party/party.h"

#include <algorithm>
#include <cstdio>
#include <tuple>
#include <vector>

namespace {

// What a scene leaves behind: all that is saved, where the player stands, and the music.
struct Traces {
    std::vector<long> values;
    std::string difference(const Traces& other) const
    {
        std::string told;
        int many = 0;
        for (std::size_t i = 0; i < values.size(); ++i)
            if (values[i] != other.values[i] && ++many <= 40)
                told += "\n  " + std::to_string(i) + ": " + std::to_string(values[i]) + ", " +
                        std::to_string(other.values[i]);
        return told;
    }
};

Traces traces_of(const gameSystem& game)
{
    Traces traces;
    traces.values.assign(game.scr_hensu.begin(), game.scr_hensu.end());
    constexpr int steps = 1258, steps_between = 4815; // nobody walks the same way twice, nor as fast
    for (const int counted :
         {int{word.play_time[0]}, int{word.play_time[1]}, int{word.play_hours}, int{word.play_seconds},
          int{word.encounter_window}, int{word.encounter_point}, steps, steps_between})
        traces.values[static_cast<std::size_t>(counted)] = 0;
    const auto forget = [&](int first, int length) { std::fill_n(traces.values.begin() + first, length, 0); };
    for (const auto& [records, held, in_shops] :
         {std::tuple{word.weapon_records, word.weapons_held, word.weapons_in_shops},
          std::tuple{word.armour_records, word.armour_held, word.armour_in_shops}}) { // shops stock what chance brings
        const int of_a_piece = records.length / (held.length + in_shops.length);
        forget(in_shops, in_shops.length);
        forget(records[of_a_piece * held.length], of_a_piece * in_shops.length);
    }
    traces.values.insert(traces.values.end(), game.scr_flg.begin(), game.scr_flg.end());
    for (const long value : {long{game.gchr_x[game.plyIdx]}, long{game.gchr_y[game.plyIdx]},
                             long{game.shared_data.bgm_no}, long{game.scr_flg[flag.skipping]}})
        traces.values.push_back(value);
    return traces;
}

}

// Plays a road twice from here, and the second time skips all scenes that may be skipped.
std::string Player::both(std::istringstream& in)
{
    std::string name;
    if (!(in >> name)) return "which road?";
    const auto words = game_->scr_hensu;
    const auto flags = game_->scr_flg;
    const int p = game_->plyIdx, x = game_->gchr_x[p] / 60, y = game_->gchr_y[p] / 60;
    const std::string back =
        "go " + std::to_string(words[word.field]) + ' ' + std::to_string(x) + ' ' + std::to_string(y);
    const auto run = [&](bool skips) {
        std::string trouble = play(back); // off the map that the old words don't fit
        frames(60);
        game_->scr_hensu = words;
        game_->scr_flg = flags;
        if (trouble.empty()) trouble = play(back);
        frames(60);
        skips_ = skips;
        if (trouble.empty()) trouble = follow(folder_ / name);
        if (trouble.empty()) trouble = play("read"); // what has begun meanwhile
        skips_ = false;
        return trouble;
    };
    if (const std::string trouble = run(false); !trouble.empty()) return trouble;
    const Traces read = traces_of(*game_);
    skipped_ = 0;
    const std::string trouble = run(true);
    if (!trouble.empty()) return "when skipped: " + trouble;
    std::printf("%d scenes skipped\n", skipped_);
    return skipped_ ? read.difference(traces_of(*game_)) : "no scene could be skipped";
}
