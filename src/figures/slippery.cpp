// Direction keys, and the slide that begins on slippery ground: slow at first and after each turn, fast once the player
// has kept its direction for long.
#include "figures/walkers.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// An entry of the queue of slides.
enum { held_keys, steps_left, repetitions, last_keys };

// Start and end being equal means an empty queue.
bool is_queued(const gameSystem& game) { return game.spc_key_st != game.spc_key_ed; }

bool takes_partner(const gameSystem& game) { return moves_both(game) && is_leader(game.ply_sub_num); }

void set_speed(gameSystem& game, int speed)
{
    game.ply_spd_chg[game.plyIdx] = static_cast<short>(speed);
    if (takes_partner(game)) game.ply_spd_chg[game.ply_sub_num] = static_cast<short>(speed);
}

// Throws away whatever was queued: afterwards the queue holds just this slide, in entry 0.
void start_slide(gameSystem& game, long keys, int steps)
{
    game.ply_spd_chg = {};
    game.spc_key_buff[0] = {keys, steps, 0, keys};
    game.spc_key_st = 0;
    game.spc_key_ed = 1;
}

// Each call with the held direction adds the steps of one cell, up to 360 / step. With a step of
// 12, that is 30 steps. The sound plays on passing this limit only while first_suberi_flg is 0.
void lengthen(gameSystem& game, Array<long, 4>& slide, long keys)
{
    constexpr int at_full_speed = 27;
    const int step = step_size(game), longest = 360 / step;
    slide[steps_left] += cell_size / step;
    if (slide[steps_left] > longest) {
        if (game.first_suberi_flg == 0) snd_req_sub(game, at_full_speed, 1);
        game.first_suberi_flg = 4;
        slide[steps_left] = longest;
    }
    slide[repetitions] = 0;
    slide[last_keys] = keys;
}

// True when the new direction has been held for long enough to win.
bool turn_slide(gameSystem& game, Array<long, 4>& slide, long keys)
{
    const int step = step_size(game);
    set_speed(game, step / 2);
    if (takes_partner(game)) {
        game.gchr_spd[game.ply_sub_num] = static_cast<short>(step / 2);
        // The slide gets shorter by half a cell's steps but keeps at least one, so that
        // spc_key_chk() can still bring it to its end.
        slide[steps_left] = std::max(slide[steps_left] - cell_size / step / 2, 1L);
    }
    // The first call with a new direction sets the count to 0, so that direction wins in the
    // eleventh call in a row.
    slide[repetitions] = keys == slide[last_keys] ? slide[repetitions] + 1 : 0;
    slide[last_keys] = keys;
    return slide[repetitions] >= 10;
}

}

int key_vect_get(const gameSystem& game, long keys)
{
    struct Direction {
        long keys;
        int movement;
    };
    // The first match wins, so the pairs have to stand before the single keys. Otherwise up and
    // left together would be taken for left alone.
    constexpr Direction known[] = {{_KEY_DIR_UP | _KEY_DIR_LEFT, 5},
                                   {_KEY_DIR_LEFT | _KEY_DIR_DOWN, 6},
                                   {_KEY_DIR_UP | _KEY_DIR_RIGHT, 4},
                                   {_KEY_DIR_DOWN | _KEY_DIR_RIGHT, 7},
                                   {_KEY_DIR_LEFT, 2},
                                   {_KEY_DIR_RIGHT, 0},
                                   {_KEY_DIR_UP, 1},
                                   {_KEY_DIR_DOWN, 3}};
    for (const Direction& one : known)
        if ((keys & one.keys) == one.keys) return one.movement;
    return game.jidou_muki;
}

void spc_key_set(gameSystem& game, long keys, int steps, int mode)
{
    enum { at_once = 0, empties = 2, shortens = 4 };
    if (mode == empties || (game.chr_mov_flg && game.chr_mov_num == game.plyIdx)) return spc_key_init(game);
    if (!is_queued(game) || mode == at_once) {
        if (mode != shortens) start_slide(game, keys, steps);
        return;
    }
    auto& slide = game.spc_key_buff[game.spc_key_st & 7];
    // With one step left, the next spc_key_chk() ends the slide, unless keys held in this call
    // lengthen it again.
    if (mode == shortens) slide[steps_left] = 1;

    const int step = step_size(game), full = game.scr_hensu[word.hurries] > 0 ? step * 2 : step;
    // With a step of 12 the limit is 28: from 28 steps left on the slide is fast, below that it
    // runs at half speed. turn_slide() may lower the speed again.
    set_speed(game, slide[steps_left] < 360 / step - 2 ? full / 2 : full);
    keys &= DEF_KEY_MOVE;
    // Without a direction key the slide just runs down.
    if (keys == 0) return;
    if (keys == (slide[held_keys] & DEF_KEY_MOVE))
        lengthen(game, slide, keys);
    else if (turn_slide(game, slide, keys))
        return start_slide(game, keys, steps / 2);
    if (slide[steps_left] <= 0) start_slide(game, keys, steps);
}

bool spc_key_info(const gameSystem& game)
{
    return is_queued(game) && game.spc_key_buff[game.spc_key_st & 7][steps_left] > 0;
}

// Uses up one step and tells the keys to move by. A slide of 3 steps gives its keys twice and then
// -2; an empty queue gives -1.
long spc_key_chk(gameSystem& game)
{
    constexpr long nothing = -1, ended = -2;
    if (!spc_key_info(game)) return nothing;
    auto& slide = game.spc_key_buff[game.spc_key_st & 7];
    if (--slide[steps_left] > 0) return slide[held_keys];
    // The index wraps after 8 entries. `slide` still refers to the entry that has just ended.
    game.spc_key_st = (game.spc_key_st + 1) & 7;
    return is_queued(game) ? slide[held_keys] : ended;
}

void spc_key_init(gameSystem& game)
{
    game.spc_key_st = game.spc_key_ed = 0;
    game.ply_spd_chg = {};
}
