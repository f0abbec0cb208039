// One move of a figure: where it leads, whether the way is free, and what happens when it is not.
#include "field/actions.h"
#include "field/floors.h"
#include "field/routes.h"
#include "figures/walkers.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

enum MoveMode { map_decides = 2, goes_anyway = 3, exact = 4 };
// 0xFE contains the bits of the other two codes, so it takes the old direction, turns the figure
// and goes nowhere.
enum MoveCode { repeats = 0x80, repeats_standing = 0xFE, only_turns = 0x10 };
constexpr int free_way = 0, most_blocked_steps = 80;

// The methods are called in the order in which they stand here, with keep_off_warps after
// slide_aside. Each one works on the fields that the earlier ones have set, above all x, y and
// speed.
struct Move {
    gameSystem& game;
    int character, code, movement, distance, mode, speed;
    int x = 0, y = 0;
    int ground = 0;      // walk code in the middle of the box
    bool tapped = false; // a tap's target leads it
    int slide = 0;       // 1 aside, 2 against something to push
    int arrival = 0;     // how the way ends, for the steps on it

    bool is_player() const { return character == game.plyIdx; }
    int grid() const { return step_size(game); }
    bool is_slippery() const { return ground > game.atrWlk[terrain::sea] && ground <= game.atrWlk[terrain::slippery]; }

    void begin();
    void choose_steps();
    void aim();
    int test_target();
    int test_one_step() const;
    int slide_aside(int hit);
    int keep_off_warps(int hit) const;
    void go();
};

void count_blocked(gameSystem& game, int c)
{
    // Stops at 80 so that the count cannot run over. ask_to_step_aside reads it as a sign that
    // somebody is stuck.
    if (game.gchr_stp_cnt[c] < most_blocked_steps) ++game.gchr_stp_cnt[c];
}

void Move::begin()
{
    const int c = character;
    if (is_leader(c)) game.player_move_flg = 1;
    // 0x80 takes the direction of the last move that go made; a code such as 0x13 has its own, 3,
    // and only turns.
    movement = code & repeats ? game.gchr_old_move[c] : code;
    if ((code & 0xFF) == repeats_standing) speed = distance = 0;
    // Drops the bits for repeating and turning, so that the number can serve as a direction.
    movement &= 15;
    // own_speed reads the speed from here, so choose_steps has to store it again when it changes
    // it.
    game.gchr_spd[c] = static_cast<short>(speed);
    game.gchr_move_muki[c] = static_cast<sbyte>(movement);

    x = game.gchr_x[c];
    y = game.gchr_y[c];
    tapped = touch_mov_cel_chk(game, c, 0);
    if (tapped) {
        // A tapped move goes by cells of the route, and its start is brought onto that grid, so
        // that the target lies on it too.
        distance = std::max(get_ROUTE_CEL_SIZE(game), 1);
        x = down_to_grid(x, distance);
        y = down_to_grid(y, distance);
    }
    // The code under the middle of the figure before it moves; is_slippery and test_target use it
    // later.
    ground = map_hit_get(game, c, (x + 30) / cell_size, (y + 30) / cell_size, 0);
    game.m_IsOnStairs = toti_kaidan_chk(game, ground);
    game.now_worp_hit = 0;
    if (is_player() && gctrl_ex_worp_hit_chk(game, c, x, y) == 0) game.now_worp_hit = 1;
    // Cleared so that no target of an earlier slide is left over when this move has none.
    game.nuru_xw = game.nuru_yw = -1;
}

// A move is a whole number of steps, covered in equal parts.
void Move::choose_steps()
{
    // Either one being 0 makes both 0, and gctrl_gchr_move then returns before any test.
    if (speed == 0 || distance == 0) speed = distance = 0;
    if (speed == 0 || mode == exact) return;
    if (game.move_masu_flg || tapped) {
        if (speed == distance) speed = distance = up_to_grid(speed, grid());
        return;
    }
    distance = up_to_grid(speed, grid());
    // With a grid of 8 and speed 5 the distance is 8, which takes two parts, so the speed becomes
    // 4. The number of parts is rounded up, so the figure never goes faster than asked.
    speed = distance / ((distance + speed - 1) / speed);
    game.gchr_spd[character] = static_cast<short>(speed);
}

void Move::aim()
{
    const int c = character;
    const bool leader = is_leader(c);
    // Keeps diagonals, unlike the facing. chain_move compares the held direction with it.
    if (leader) game.ply_fmov_muki[c] = static_cast<sbyte>(movement);
    if (leader && c == game.ply_sub_num && game.ply_spd_chg[c] && moves_both(game))
        speed = distance = game.ply_spd_chg[c];

    const Pos2Int way = way_of(movement & 7);
    x += way.x * distance;
    y += way.y * distance;
    constexpr int aligned = 2;
    if (game.gchr_flg[c] & figure_gives_way || (leader && game.move_masu_flg == aligned)) {
        // Rounds up only where the way goes up: with a grid of 8, an x of 45 becomes 48 going
        // right and 40 otherwise.
        x = way.x > 0 ? up_to_grid(x, grid()) : down_to_grid(x, grid());
        y = way.y > 0 ? up_to_grid(y, grid()) : down_to_grid(y, grid());
    }
    if (leader && game.ply_spd_chg[c] && speed % grid() != 0) {
        x = up_to_grid(x, grid());
        y = up_to_grid(y, grid());
    }
}

// Who runs looks at the step in between too, where fences may stand.
int Move::test_one_step() const
{
    const SlideTest& step = slide_tests(game, movement & 7)[0];
    const int hit = mov_hit_chk(game, character, down_to_grid(game.gchr_x[character] + step.x, grid()),
                                down_to_grid(game.gchr_y[character] + step.y, grid()), movement, 0);
    // What blocks in between is reported as a figure, so that even a move that goes anyway does
    // not pass it.
    return hit < game.atrWlk[terrain::blocked] ? hit : blocked_by_figure;
}

int Move::test_target()
{
    // Between grid lines nothing is tested; the way counts as free until a move ends on the grid.
    if (x % grid() != 0 || y % grid() != 0) return free_way;
    const int hit = mov_hit_chk(game, character, x, y, movement, 0);
    // The step in between is looked at only when the target itself is free, so a hit at the target
    // keeps its own code.
    return speed > grid() && ground > game.atrWlk[terrain::solid] && !is_blocked(game, hit) ? test_one_step() : hit;
}

int Move::slide_aside(int hit)
{
    // This mark allows no slide and is used up by the first blocked move.
    if (is_player() && game.ply_hit_mst) {
        game.ply_hit_mst = 0;
        return hit;
    }
    slide = chr_nuru_move_chk(game, character, movement, speed);
    if (slide == 0) return hit;
    // Nobody slides aside on slippery ground, and x and y keep the old target.
    if (is_slippery()) return blocked_by_figure;
    x = game.nuru_xw;
    y = game.nuru_yw;
    if (!(game.gchr_flg[character] & (figure_keeps_facing | figure_gives_way)))
        game.gchr_muki[character] = static_cast<sbyte>(game.nuru_vec & 3);
    constexpr int ends_exactly = 2;
    // A fast leader would pass the target of the slide, so advance_player is told to end exactly
    // there.
    arrival = is_leader(character) && speed > grid() ? ends_exactly : 0;
    // Against something to push the way stays blocked, which brings the player to player_meets and
    // from there to push.
    return slide == 2 ? blocked_by_figure : free_way;
}

// Townspeople step on neither warps nor switches.
int Move::keep_off_warps(int hit) const
{
    if (game.gchr_char_type[character] != kind_townsman || game.gchr_move_type[character] == gait::stands_on_warps ||
        hit & blocked_by_figure)
        return hit;
    const int met = gctrl_chr_idx_search_sub(game, character, x, y, 0, 0);
    // The answer is the map's code for blocked, not the bit for a figure, so blocked_by_map deals
    // with it and counts the blocked step.
    return met == met_warp || (met >= 0 && is_walked_on(game.gchr_char_type[met])) ? game.atrWlk[terrain::blocked]
                                                                                   : hit;
}

void Move::go()
{
    const int c = character;
    const bool floor = game.gchr_move_type[c] == gait::floor;
    if (is_player() && game.gchr_move_type[c] == 0) {
        game.ply_old_x = game.gchr_x[c];
        game.ply_old_y = game.gchr_y[c];
    }
    // A floor is checked before its target is set, and thinks again once the first part is done.
    if (floor) mov_flor_hit_chk(game, c);
    game.gchr_old_move[c] = static_cast<sbyte>(facing_of(movement));
    game.gchr_object_x[c] = static_cast<short>(x);
    game.gchr_object_y[c] = static_cast<short>(y);
    chr_height_set(game, c);
    // The first part of the way is covered in this same call; later calls continue from the stored
    // target.
    gctrl_gchr_move_add_sub(game, c, arrival, -1);
    if (floor) mov_flor_think(game, c, x, y);
}

// The ground blocks.

void fall_down(gameSystem& game, int c)
{
    game.gchr_move_type[c] = 1;
    // Without hp, blocked_by_somebody ignores the figure from now on.
    game.gchr_hp[c] = 0;
    game.gchr_flg[c] &= ~figure_keeps_facing;
}

// To the far end of its way over the map.
void wrap_back(gameSystem& game, int c, int x, int y)
{
    const int back = (game.gchr_move_muki[c] + 2) & 3;
    // Goes back cell by cell from the last free point until something blocks, which is the other
    // end of its way.
    while (hit_chk(game, x, y, back, cell_size) == 0) {
        x = game.hitX;
        y = game.hitY;
    }
    game.gchr_x[c] = game.gchr_object_x[c] = static_cast<short>(down_to_grid(x, cell_size));
    game.gchr_y[c] = game.gchr_object_y[c] = static_cast<short>(down_to_grid(y, cell_size));
    // Remembers who stands where the figure comes out again.
    game.genCnt = gctrl_chr_idx_search_sub(game, c, x, y, 1, 0);
}

// Who walks against a ledge for a while hops down.
void hop_down(gameSystem& game, const Move& move)
{
    const int c = move.character;
    short& status = game.scr_hensu[word.party_status];
    // The third blocked call in a row of counts tries the hop. The counter starts anew even if
    // there is no ledge, so the next try takes three more.
    if (++game.ply_jmp_cnt < 3) return;
    game.ply_jmp_cnt = 0;
    if (game.gchr_muki[c] != way::down || !ply_jump_chk_sub(game, move.x, move.y)) return;
    // While this is set, stop_player does not call hop_down again.
    status |= jumps;
    game.gchr_flg[c] |= figure_slides;
    if (status & carries && game.ply_act_num >= 0) {
        game.gchr_muki[game.ply_act_num] = game.gchr_muki[c];
        game.gchr_move_muki[game.ply_act_num] = game.gchr_move_muki[c];
    }
    ply_status_init(game);
    ply_act_init(game, game.plyIdx, action_hop);
}

void stop_player(gameSystem& game, const Move& move)
{
    game.movKey = 0;
    // A walk that a warp began ends at a wall, and no hop is tried during it.
    if (game.worpWalk != 0) {
        game.worpWalk = game.worpWalkOld = 1;
        game.player_walk_end_flg |= 4;
    } else if (!(game.scr_hensu[word.party_status] & jumps)) {
        hop_down(game, move);
    }
}

void blocked_by_map(gameSystem& game, const Move& move)
{
    const int c = move.character;
    // These gaits have their own answer to a wall and return, so their blocked steps are not
    // counted.
    switch (game.gchr_move_type[c]) {
    case gait::wraps_back: return wrap_back(game, c, move.x, move.y);
    // Adding 2 turns the direction round: 3 becomes 1 and 0 becomes 2.
    case gait::turns_back: game.gchr_move_muki[c] = static_cast<sbyte>((game.gchr_move_muki[c] + 2) & 3); return;
    case gait::vanishes:
        game.gchr_flg[c] |= figure_removed;
        game.map_rewrite_flg = 1;
        return;
    case gait::bursts: return fall_down(game, c);
    }
    count_blocked(game, c);
    if (move.is_player()) stop_player(game, move);
}

// A figure blocks.

void run_into(gameSystem& game, const Move& move)
{
    const int c = move.character;
    const int type = game.gchr_move_type[c];
    // Other gaits just stop; running into somebody matters only from wraps_back to bursts.
    if (type < gait::wraps_back || type > gait::bursts) return;
    const int met = gctrl_chr_idx_search_sub(game, c, move.x, move.y, 1, 0);
    game.genCnt = met;
    if (met < 0 || met >= figures) return;
    if (game.gchr_char_type[met] == kind_stone) fall_down(game, c);
    // The event belongs to the figure that moves, and event_character tells its script whom it has
    // met. Somebody without hp starts none.
    if (game.gchr_hp[met] != 0) {
        game.scr_hensu[word.event_character] = static_cast<short>(met);
        Scr_event_go_chk_sub(game, c, 0);
    }
    if (type == gait::bursts) fall_down(game, c);
}

bool hands_free(const gameSystem& game) { return !(game.scr_hensu[word.party_status] & (carries | carried)); }

// Somebody who stands in the player's way, and cannot go on either, steps aside.
void ask_to_step_aside(gameSystem& game, int player, int direction, int other)
{
    if (player != 0 || (hands_free(game) && char_atr_chk(game, 0, direction, other))) return;
    // Only who is stuck as well is asked; a count of 0 means that the other has not been blocked
    // since the last time.
    if (!game.gchr_stp_cnt[other] || game.gchr_move_type[other] == gait::large) return;
    // A quarter turn to either side of the player's facing, by chance: from 2 it leads to 3 or 1.
    const int turn = srnd(game) & 1 ? 1 : 3;
    game.gchr_muki[other] = static_cast<sbyte>((game.gchr_muki[player] + turn) & 3);
    game.gchr_flg[other] |= figure_gives_way;
    game.gchr_stp_cnt[other] = 0;
}

void end_push(gameSystem& game) { game.pshCnt = game.pshChr = -1; }

// The player comes to stand right behind the stone; both go on by a cell.
void push_along(gameSystem& game, int player, int pushed, int direction, int speed)
{
    // Across the direction of the push the player takes the stone's coordinate, so the two stand
    // in one line.
    const Pos2Int way = way_of(direction);
    (way.x ? game.gchr_y : game.gchr_x)[player] = (way.x ? game.gchr_y : game.gchr_x)[pushed];
    for (const int one : {player, pushed}) {
        // The target is a whole cell on and is worked out first, from the place before the first
        // part is added below.
        game.gchr_object_x[one] = static_cast<short>(game.gchr_x[one] + way.x * cell_size);
        game.gchr_object_y[one] = static_cast<short>(game.gchr_y[one] + way.y * cell_size);
        game.gchr_x[one] = static_cast<short>(game.gchr_x[one] + way.x * speed);
        game.gchr_y[one] = static_cast<short>(game.gchr_y[one] + way.y * speed);
        game.gchr_old_move[one] = static_cast<sbyte>(direction);
        game.gchr_think_cnt[one] = 1;
        game.gchr_spd[one] = static_cast<short>(speed);
        chr_height_set(game, one);
    }
    settle(game, player);
}

void push(gameSystem& game, const Move& move, int direction, int other)
{
    // A facing of 0 marks what cannot be pushed, so a stone needs another facing to give way.
    const bool may_move = game.gchr_muki[other] != 0;
    if (move.character != 0 || !hands_free(game) || direction > way::down || !may_move) return;
    // Turning to another stone only ends the old push; the new one begins with the next blocked
    // step.
    if (game.pshChr != -1 && game.pshChr != other) return end_push(game);

    const int speed = std::min(move.speed, step_size(game));
    const Pos2Int way = way_of(direction);
    // The way is tested for the stone, not for the player, since it is the stone that goes ahead.
    const int ahead =
        mov_hit_chk(game, other, game.gchr_x[other] + way.x * speed, game.gchr_y[other] + way.y * speed, direction, 0);
    if (is_blocked(game, ahead)) {
        if (game.pshChr != -1) end_push(game);
        return;
    }
    constexpr int stone_moves = 24;
    // Sounds once for each push: pshChr is still -1 here and is set below.
    if (game.pshChr == -1) snd_req_sub(game, stone_moves, 1);
    game.player_walk_end_flg |= 2;
    push_along(game, move.character, other, direction, speed);
    game.pshChr = other;
    // The number of parts that a cell takes at this speed, at least 1. It is renewed only after it
    // has run out.
    if (game.pshCnt < 1) game.pshCnt = std::max(cell_size / std::max(speed, 1), 1);
}

void player_meets(gameSystem& game, const Move& move, int hit)
{
    const int c = move.character;
    game.movKey = 0;
    // A figure in the way calls off the rest of the walk that a warp began.
    if (hit & blocked_by_figure && game.worpWalk >= 1) game.worpWalk = game.worpWalkOld = 0;
    // After a slide against something to push, the thing lies in the direction of the slide, not
    // in that of the keys.
    const int direction = move.slide == 2 ? game.nuru_vec : game.gchr_move_muki[c];
    const int met = talk_chk(game, c, game.gchr_x[c], game.gchr_y[c], direction, 1);
    if (met < 0 || met >= figures || game.gchr_flg[c] & (figure_slides | figure_keeps_facing)) return;
    if (game.gchr_char_type[met] == kind_townsman && game.gchr_hp[met] != 0)
        ask_to_step_aside(game, c, direction, met);
    else if (game.gchr_char_type[met] == kind_stone)
        push(game, move, direction, met);
}

void blocked_by_somebody(gameSystem& game, const Move& move, int hit)
{
    // Figures without hp neither count blocked steps nor start anything; finish gives hp to those
    // that should.
    if (game.gchr_hp[move.character] == 0) return;
    count_blocked(game, move.character);
    if (move.is_player())
        player_meets(game, move, hit);
    else
        run_into(game, move);
}

}

int gctrl_gchr_move(gameSystem& game, int character, int code, int distance, int mode, int speed)
{
    Move move{game, character, code, 0, distance, mode, speed};
    move.begin();
    move.choose_steps();
    const bool turns = code & only_turns;
    if (!turns) move.aim();
    // The figure turns before the way is tested, so it also faces what blocks it.
    if (!(game.gchr_flg[character] & figure_keeps_facing))
        game.gchr_muki[character] = static_cast<sbyte>(facing_of(move.movement));
    if (turns || move.speed == 0) return 0;

    int hit = move.test_target();
    // Free ways skip the slide. slide_aside may replace the target, so keep_off_warps has to look
    // at it afterwards.
    if (is_blocked(game, hit)) hit = move.slide_aside(hit);
    hit = move.keep_off_warps(hit);

    // Figures that others walk on are not held up by somebody standing in their way.
    const bool by_figure = hit & blocked_by_figure && !is_walked_on(game.gchr_char_type[character]);
    // Tested before goes_anyway, so that mode gets past the map but not past a figure.
    if (by_figure && mode != map_decides)
        blocked_by_somebody(game, move, hit);
    else if (hit < game.atrWlk[terrain::blocked] || mode == goes_anyway ||
             game.gchr_flg[character] & figure_ignores_map)
        move.go();
    else
        blocked_by_map(game, move);
    return 0;
}
