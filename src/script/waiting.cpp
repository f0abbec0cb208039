// Tells what an open message waits for. With so many things that it can wait for, a look at the screen is not enough.
#include "render/wipes.h"
#include "script/cast.h"
#include "script/image.h"
#include "script/messages.h"

#include <cstdio>

namespace {

std::string number(std::string_view what, int value) { return std::string(what) + ' ' + std::to_string(value); }

// The checks run in a fixed order and the first that holds is told, so a wipe hides effects or
// moves that are pending at the same time.
std::string between_pages(const gameSystem& game)
{
    if (game.efe_draw_flg != 0) return number("screen wipe", game.efe_draw_flg & ~wipe_ended);
    if (game.tefe_lock_cnt < game.effect_req_cnt) return number("effects:", game.effect_req_cnt - game.tefe_lock_cnt);
    if (game.fairy_end_flg) return "the party gathers";
    if (game.move_chr_cnt != 0) {
        std::string who = "moves of";
        // A slot holding -1 is free.
        for (const int character : game.MoveChr)
            if (character != -1) who += ' ' + std::to_string(character);
        return who;
    }
    return "the steps after a move";
}

// Empty only if no message is open. An open message in a state not listed here is said to wait for
// its text.
std::string reason(const gameSystem& game)
{
    if (game.scr_msg_wait_time > 0) return "a pause";
    switch (game.scr_msg_wait) {
    case waits_for_key:
        // While fewer letters are out than the page holds, the message is still writing and no key
        // is awaited yet.
        if (game.scr_msg_put_cnt < game.scr_msg_cnt_max) return "its letters";
        return game.mov_next_flg ? "moves behind the page" : "a key";
    case offers_choice: return "a choice";
    case waits_for_moves: return between_pages(game);
    case facility_open: return number("facility", game.scr_hensu[word.facility_kind]);
    default: return game.scr_msg_idx == -1 ? "" : "its text";
    }
}

// Why the message stands still, for people; empty when none is open.
std::string waits_for(const gameSystem& game)
{
    // An open message comes first, then a scripted walk, then an event that merely runs.
    const std::string why = reason(game);
    if (!why.empty()) return place_in_scripts(game, game.scr_msg_idx) + ": message waits for " + why;
    if (game.chr_mov_flg != 0) return place_in_scripts(game, game.scr_idx) + ": script waits for a walk";
    if (game.scr_flg[flag.event_runs]) return number("event", game.scr_hensu[word.event]) + " runs";
    return "";
}

}

// Prints only when the answer differs from the last one told, so it can be called every step and
// still give one line per change.
void tell_what_waits(gameSystem& game)
{
    std::string now = waits_for(game);
    if (now == game.waiting_told) return;
    std::fprintf(stderr, "%s\n", now.empty() ? "no event" : now.c_str());
    game.waiting_told = std::move(now);
}
