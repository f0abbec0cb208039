// Messages, choices, and scenes that are read or skipped.
#include "app/road/player.h"
#include "script/script.h"

bool Player::skips_scene_here()
{
    if (!skips_ || game_->sftKeyNum != label_skip || game_->scr_msg_wait != 1) return false;
    for (int tap = 0; tap < 2; ++tap) touch_briefly(700, 20);
    ++skipped_;
    return true;
}

// Turns so many pages, or all until nobody has said anything for a while.
std::string Player::read(std::istringstream& in)
{
    if (int pages = 0; in >> pages && !skips_) {
        for (; pages > 0; --pages) {
            std::istringstream waits_for_key("message 1");
            if (const std::string trouble = until(waits_for_key); !trouble.empty()) return trouble;
            for (int step = 0; step < patience && game_->scr_msg_put_cnt < game_->scr_msg_cnt_max; ++step) frames(1);
            frames(20);
            touch_briefly(480, 300);
            frames(2);
        }
        return {};
    }
    constexpr int silence = 60;
    for (int steps = 0, quiet = 0; steps < patience; ++steps) {
        if (quiet == silence || (skips_ && game_->scr_msg_wait == 2)) return {}; // at a choice nothing is skipped
        const bool talks = game_->scr_msg_wait != 0 || Scr_lock_chk(*game_);
        quiet = talks ? 0 : quiet + 1;
        if (skips_scene_here()) continue;
        if (talks && steps % 20 == 0)
            touch_briefly(480, 560);
        else
            frames(1);
    }
    return "the talk does not end";
}

// Turns pages until there is a choice, and takes the first, second ...
std::string Player::answer(std::istringstream& in)
{
    constexpr int choice = 2, opens = 30;
    int which = 0;
    if (!(in >> which) || which < 1) return "which answer?";
    for (int steps = 0; game_->scr_msg_wait != choice; ++steps) {
        if (steps == patience) return "nobody asks";
        if (skips_scene_here()) continue;
        if (steps % 20 == 0)
            touch_briefly(480, 560);
        else
            frames(1);
    }
    frames(opens);
    const auto press = [&](const char* name) {
        std::istringstream word(name);
        key(word);
    };
    press("down"); // the first key shows the cursor
    if (which == 1) press("up");
    for (; which > 2; --which) press("down");
    press("confirm");
    for (int steps = 0; game_->scr_msg_wait == choice; ++steps) {
        if (steps == patience) return "the choice stays open";
        frames(1);
    }
    return {};
}
