// The party walks behind its leader on the leader's own trail.
#include "figures/walkers.h"

#include "core/random.h"
#include "core/table.h"
#include "data/fields.h"
#include "data/figures.h"
#include "party/party.h"
#include "script/script.h"

#include <algorithm>

namespace {

// Lets the party trail its leader by reading the leader's earlier places from a log whose newest
// entry is 0. fairy_init lays the log out behind the leader and fills the line; after that
// fairy_move_chk adds an entry when the leader has moved, and fairy_end_ctrl draws the line in
// while fairy_end_flg is set. Drawing takes a follower's place from the log, but its step count,
// lift and offsets from the leader. One index reads both coordinates and the direction, so the
// three logs must be shifted together.
constexpr int places = 6, first_member = 2; // the look of member 0

bool hidden(const gameSystem& game) { return game.scr_flg[flag.followers] == 0; }

void remember(gameSystem& game, int entry)
{
    const int leader = game.plyIdx;
    game.fairy_log_x[entry] = game.gchr_x[leader];
    game.fairy_log_y[entry] = game.gchr_y[leader];
    game.fairy_vec_muki[entry] = game.gchr_muki[leader];
}

void lengthen_trail(gameSystem& game)
{
    const auto push = [](auto& trail) { std::shift_right(trail.begin(), trail.end(), 1); };
    push(game.fairy_log_x);
    push(game.fairy_log_y);
    push(game.fairy_vec_muki);
}

// With cel_move_cnt at 8, follower 0 reads entry 8 and follower 1 entry 16. A log too short for
// the line leaves the rest on its last entry.
int entry_of(const gameSystem& game, int follower)
{
    return std::min((follower + 1) * game.cel_move_cnt, static_cast<int>(game.fairy_log_x.size()) - 1);
}

void step_along(gameSystem& game)
{
    for (int k = 0; k < places; ++k) {
        if (game.fairy_narabi[k] < 0) continue;
        const int entry = entry_of(game, k);
        game.fairy_x[k] = game.fairy_log_x[entry];
        game.fairy_y[k] = game.fairy_log_y[entry];
        game.fairy_disp_muki[k] = game.fairy_vec_muki[entry];
    }
}

}

void fairy_narabi_reset(Rules& game)
{
    // After the party has shrunk, places beyond the new line must read as empty, which is -1.
    game.fairy_narabi.fill(-1);
    const int members = player_num_get(game);
    int place = hen_narabi_idx_get(game, game.scr_hensu[word.leader_look], 0);
    int k = 0;
    // The place moves on before it is used, so the one it starts from is left out and the others
    // follow in a ring: four members and a start of 2 give 3, 0, 1.
    for (; k < std::min(members - 1, places); ++k) {
        if (++place >= members) place = 0;
        game.fairy_narabi[k] = static_cast<short>(party_member(game, place));
    }
    // Guests close up behind the members, and a word of 0 or less takes no place. The look is
    // stored less first_member, which fairy_draw adds again.
    for (int i = 0; i < word.guests.length && k < places; ++i)
        if (const short look = game.scr_hensu[word.guests[i]]; look > 0)
            game.fairy_narabi[k++] = static_cast<short>(look - first_member);
}

namespace {

// How many cells behind the leader are free.
int room_behind(gameSystem& game, Pos2Int way)
{
    const int leader = game.plyIdx, column = (game.gchr_x[leader] + cell_size / 2) / cell_size,
              line = (game.gchr_y[leader] + cell_size / 2) / cell_size;
    // map_data_get also overwrites map_hit_base and map_hit_umi, so an earlier reading of them is
    // lost here.
    const auto is_free = [&](int x, int y) {
        return map_data_get(game, x, y) < game.atrWlk[terrain::blocked] &&
               chr_hit_chk_sub(game, leader, x * cell_size + cell_size / 2, y * cell_size + cell_size / 2, 0, -1,
                               false) < 1;
    };
    // Counting ends at the first cell that is not free; free cells beyond an obstacle do not help.
    int room = 0;
    while (room < places && is_free(column - (room + 1) * way.x, line - (room + 1) * way.y)) ++room;
    return room;
}

}

// They stand behind their leader as far as there is room.
void fairy_init(gameSystem& game)
{
    // At least 1, since the step count divides below.
    const int leader = game.plyIdx, steps = std::max<int>(game.cel_move_cnt, 1);
    const Pos2Int way = way_of(game.gchr_muki[leader]);
    const int last = room_behind(game, way) * steps;
    for (int entry = 0; entry < static_cast<int>(game.fairy_log_x.size()); ++entry) {
        remember(game, entry);
        // With 4 steps and room for 2 cells, last is 8: entry 4 lies one cell back, entry 6 one
        // and a half, and entries from 8 on stay two cells back. Followers without room of their
        // own thus share a place, and has_come_out keeps them undrawn.
        const int pixels = std::min(entry, last) * cell_size / steps;
        game.fairy_log_x[entry] -= way.x * pixels;
        game.fairy_log_y[entry] -= way.y * pixels;
    }
    for (int k = 0; k < places; ++k) {
        game.fairy_x[k] = game.fairy_log_x[entry_of(game, k)];
        game.fairy_y[k] = game.fairy_log_y[entry_of(game, k)];
    }
    game.fairy_disp_muki.fill(game.gchr_muki[leader]);
    game.ply_old_x = game.gchr_x[0];
    game.ply_old_y = game.gchr_y[0];
    fairy_narabi_reset(game);
}

void call_followers(gameSystem& game)
{
    fairy_init(game);
    // The line is filled from the front, so its first place is the one to ask. With that place
    // empty the flag keeps its value.
    if (game.fairy_narabi[0] >= 0) game.scr_flg[flag.followers] = 1;
}

void fairy_move_chk(gameSystem& game)
{
    if (hidden(game) || game.fairy_end_flg) return;
    const int leader = game.plyIdx;
    // A leader who stands or only turns adds nothing, so the followers stop too and keep their
    // distance.
    if (game.fairy_log_x[0] == game.gchr_x[leader] && game.fairy_log_y[0] == game.gchr_y[leader]) return;
    // Shifting comes first, because remember overwrites entry 0 and would lose the newest place.
    // The followers step last, on the finished log.
    lengthen_trail(game);
    remember(game, 0);
    step_along(game);
}

void fairy_end_ctrl(gameSystem& game)
{
    if (hidden(game) || !game.fairy_end_flg) return;
    lengthen_trail(game); // its first entry stays, and so the leader's place spreads along it
    step_along(game);
    // After n calls at least the entries 0 to n are alike, so with cel_move_cnt at 8 follower 0
    // has arrived after 8 calls at the latest and follower 1 after 16. One who is still on the way
    // keeps the flag set for another call.
    for (int k = 0; k < places; ++k) {
        const int entry = entry_of(game, k);
        const bool gathered =
            game.fairy_log_x[entry] == game.fairy_log_x[0] && game.fairy_log_y[entry] == game.fairy_log_y[0];
        if (game.fairy_narabi[k] >= 0 && !gathered) return;
    }
    game.fairy_end_flg = 0;
}

namespace {

// The standing values are added to a figure's look to reach its rows for rest in chr_ptn_tbl;
// images from first_townsman on have theirs elsewhere.
constexpr int standing = 14, standing_townsman = 16, second_pose = 28, first_townsman = 16;
constexpr int last_with_second_pose = 7;

// Whoever has no direction looks where the one before looks.
int facing_of(const gameSystem& game, int follower)
{
    if (game.top_chg_flg) return game.gchr_muki[game.plyIdx];
    for (int k = follower; k >= 0; --k)
        if (game.fairy_disp_muki[k] >= 0) return game.fairy_disp_muki[k];
    return game.gchr_muki[game.plyIdx];
}

void step_idle_pose(gameSystem& game, int follower)
{
    constexpr int steps = 60;
    sbyte& count = game.train_idling_chg_cnt[follower];
    // About one call in ten does not count, so 60 takes some 67 calls, and followers who started
    // together drift apart. The pose then changes in about 15 of 100 cases.
    if (srnd(game) % 100 < 90) ++count;
    if (count < steps) return;
    count = 0;
    if (srnd(game) % 100 < 15) game.train_idling_chg[follower] = !game.train_idling_chg[follower];
}

int pattern_of(gameSystem& game, int follower, int image, int facing)
{
    const int count = game.gchr_ptn_cnt[game.plyIdx];
    if (!stands(game, game.plyIdx)) {
        // Walking clears the idle state, so each stop begins in the first pose.
        game.train_idling_chg_cnt[follower] = 0;
        game.train_idling_chg[follower] = false;
        return chr_pat_get(game, image, facing, count);
    }
    const int look = game.image_ptn[image];
    if (image >= first_townsman) return chr_pat_get_sub(look + standing_townsman, facing, count);
    // Townsmen have returned by now, so image - 2 is looked up for party images only.
    const bool looks_along = facing % 2 != 0, posed = game.scr_flg[row_or(chrIdlingChgFlg, image - 2)] != 0;
    const bool second = image <= last_with_second_pose && !posed && looks_along && game.train_idling_chg[follower] &&
                        !Scr_lock_chk(game);
    return chr_pat_get_sub(look + (second ? second_pose : standing), facing, count);
}

int opacity_of(const gameSystem& game, int image)
{
    if (game.m_MapInEveTyp == EMapInEveTyp::HidePlayer) return static_cast<ubyte>(game.gchr_alpha[game.plyIdx]);
    // The image has been through disguised, so a costume with another number is not faint.
    return image == 2 && game.scr_flg[flag.hero_is_faint] ? 60 : 100;
}

// Whoever still shares the place of the one before would look like a second pair of ears: they come out one by one.
bool has_come_out(const gameSystem& game, int follower)
{
    constexpr int apart = cell_size / 2;
    int way = 0;
    // Adds up the trail between the one before and this one, not the straight distance, so a
    // leader who doubles back hides nobody. If both read the last entry the sum is 0 and the
    // follower stays hidden.
    for (int entry = follower == 0 ? 0 : entry_of(game, follower - 1); entry < entry_of(game, follower); ++entry)
        way += std::abs(game.fairy_log_x[entry + 1] - game.fairy_log_x[entry]) +
               std::abs(game.fairy_log_y[entry + 1] - game.fairy_log_y[entry]);
    return way >= apart;
}

// A guest whom the story has placed on this map does not walk along as well.
bool stands_on_map(const gameSystem& game, int image)
{
    const auto is_guest = [&](int place) { return game.scr_hensu[word.guests[place]] == image; };
    // An image that is no guest's skips the search, so a party member is drawn even if the map has
    // a figure with the same look.
    bool guest = false;
    for (int i = 0; i < word.guests.length; ++i) guest = guest || is_guest(i);
    for (int i = 0; guest && i < game.eveChrCnt; ++i)
        if (i != game.plyIdx && game.gchr_image_num[i] == image && game.gchr_flg[i] & figure_used &&
            !(game.gchr_flg[i] & (figure_removed | figure_hidden)))
            return true;
    return false;
}

}

void fairy_draw(gameSystem& game, int follower)
{
    const int own_image = game.fairy_narabi[follower] + first_member;
    // Guests are compared by their own image, before a costume changes it.
    if (hidden(game) || !has_come_out(game, follower) || stands_on_map(game, own_image)) return;
    const int p = game.plyIdx, lift = game.gchr_z[p] / 4096, image = disguised(game, own_image);
    const int facing = facing_of(game, follower), above_cell = IsWorldMap(game) ? 0 : 10;
    // Must come before pattern_of, which reads the pose and clears it again if the leader walks.
    step_idle_pose(game, follower);
    FigureLook look{
        .x = game.fairy_x[follower] - game.scr_x + game.map_stop_err_ofx - game.screen_ofx + game.gchr_ofs_x[p],
        .y = game.fairy_y[follower] - game.scr_y - lift - game.gchr_ofy[p] + game.gchr_ofs_y[p] - above_cell,
        .pattern = pattern_of(game, follower, image, facing),
        .alpha = opacity_of(game, image),
        .shadow = true,
        .lift = lift};
    // Bit 2 mirrors the picture. The mode is shared by whatever draws next, so it goes back to 0
    // afterwards.
    game.trans_mode = facing == way::right ? 4 : 0;
    gchr_draw_chr(game, row_or(chr_ptn_idx_tbl, image).slot, look);
    game.trans_mode = 0;
}
