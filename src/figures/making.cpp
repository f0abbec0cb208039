// A figure enters the map, as a script or a treasure table wants it.
#include "core/table.h"
#include "data/fields.h"
#include "data/treasure.h"
#include "data/walking.h"
#include "effects/effects.h"
#include "field/floors.h"
#include "field/maps.h"
#include "field/travel.h"
#include "field/vehicles.h"
#include "figures/inside.h"
#include "script/events.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <set>
#include <utility>
#include <vector>

namespace {

constexpr int offset_from = 100; // higher shifts move the picture alone

struct Spot {
    short x, y;
    sbyte facing;
};

// What a figure does from the start.
struct Thinking {
    unsigned flags;
    int more_flags;
};
// start_thinking looks a row up by the script's number, so the order is fixed. Rows 7 to 9 must
// agree with the enum below; row 9 has no flags because its glow is started by a call.
constexpr std::array<Thinking, 12> thinkings{{{0, 0},
                                              {figure_slides, 0},
                                              {figure_blinks, 0},
                                              {figure_keeps_facing, 0},
                                              {figure_keeps_facing, 0x8},
                                              {figure_slides | figure_keeps_facing, 0x8},
                                              {figure_spins, 0},
                                              {figure_hops, 0},
                                              {figure_trembles, 0},
                                              {0, 0},
                                              {0x200000, 0},
                                              {figure_fades_with_zoom, 0}}};
enum { thinks_hops = 7, thinks_trembles = 8, thinks_glows = 9 };

bool leads_into_wall(gameSystem& game)
{
    // Half a cell is added so that the cell under the middle of the figure is tested, not the one
    // under its corner.
    constexpr int half = cell_size / 2;
    const int mx = (game.worpPosX + half) / cell_size, my = (game.worpPosY + half) / cell_size;
    return map_data_get(game, mx, my) >= game.atrWlk[terrain::blocked];
}

// The player comes out of the warp that it took, not where the script has it; but no spell leads into a wall, nor past
// the place where a scene begins that waits on this map.
void arrive_by_warp(gameSystem& game, Spot& spot)
{
    constexpr int by_spell = 2;
    // The exchange comes first, so the flag is cleared on this arrival even when no event waits on
    // the map.
    if (std::exchange(game.visits_client, false) && chk_event(game, game.scr_hensu[word.field]) != no_event) {
        const MapCell usual = landing(game, field_data(game.scr_hensu[word.field]).travel.arrival);
        game.worpPosX = usual.x * cell_size;
        game.worpPosY = usual.y * cell_size;
    }
    // A negative worpPosX means that the warp brings no place of its own. A spell that would end
    // in a wall falls back to the script's place, but keeps the facing from worpMuki.
    if (game.worpFlg == by_spell && game.worpPosX >= 0 && leads_into_wall(game)) {
        game.worpPosX = spot.x;
        game.worpPosY = spot.y;
    }
    // The script's own place is stored before the warp's place overwrites spot below.
    game.scr_hensu[word.arrival_x] = spot.x;
    game.scr_hensu[word.arrival_y] = spot.y;
    game.scr_hensu[word.arrival_facing] = spot.facing;
    // spot belongs to gchr_Chara, which goes on to place the player with whatever is left in it.
    if (game.worpPosX >= 0)
        spot = {static_cast<short>(game.worpPosX), static_cast<short>(game.worpPosY),
                static_cast<sbyte>(game.worpMuki & 3)};
    // Without worpWalk, make_player does not call walk_in, so these two kinds of warp put the
    // player straight on the spot.
    if (game.worpFlg == 2 || game.worpFlg == 4) game.worpWalk = 0;
    game.worpFlg = 0;
}

// Shifts place the figure between cells, or its picture alone. A box has other things there.
void shift(gameSystem& game, int i, const NewFigure& figure, Spot& spot)
{
    // The offsets are cleared before the test for a box, so a slot that is used again keeps none
    // from its former figure.
    game.gchr_ofs_x[i] = game.gchr_ofs_y[i] = 0;
    if (figure.image == image::box) return;
    // A def2 of 30 moves the figure itself by 30 pixels; 130 leaves it in place and draws the
    // picture 30 pixels off. speed does the same for the height below.
    if (figure.def2 > offset_from)
        game.gchr_ofs_x[i] = static_cast<sbyte>(figure.def2 - offset_from);
    else
        spot.x = static_cast<short>(spot.x + figure.def2);
    if (figure.speed > offset_from)
        game.gchr_ofs_y[i] = static_cast<sbyte>(figure.speed - offset_from);
    else
        spot.y = static_cast<short>(spot.y + figure.speed);
}

// Sets the place where the figure was made and its three facings, but not where it stands now.
// That is why its callers pair it with place_figure.
void start_from(gameSystem& game, int i, Spot spot)
{
    game.gchr_make_x[i] = spot.x;
    game.gchr_make_y[i] = spot.y;
    game.gchr_muki[i] = game.gchr_move_muki[i] = game.gchr_make_muki[i] = spot.facing;
}

void set_size(gameSystem& game, int character, const NewFigure& figure)
{
    const bool is_box = figure.image == image::box;
    // For a figure that is no box, str and def1 hold its width and height in cells. A box has
    // other things there and takes one cell.
    game.gchr_atr_size_x[character] = is_box ? cell_size : figure.str * cell_size;
    game.gchr_atr_size_y[character] = is_box ? cell_size : figure.def1 * cell_size;
    if (isPlayerHoseiY(game, character)) game.gchr_atr_size_y[character] -= get_PlayerHoseiY(game);
}

// 0 and what is out of range count as solid; from 101 on the same again without a shadow.
void set_opacity(gameSystem& game, int character, int alpha)
{
    constexpr int without_shadow = 100, unseen = 1;
    // Leaves before the shadow flag and the number are looked at, so a hidden player stays at 0
    // whatever the script asks.
    if (character == game.plyIdx && game.m_MapInEveTyp == EMapInEveTyp::HidePlayer) {
        game.gchr_alpha[character] = 0;
        return;
    }
    if (alpha > without_shadow) {
        game.gchr_flg[character] |= figure_without_shadow;
        alpha -= without_shadow;
    }
    // So 1 gives 0, 0 gives 100 and 50 stays 50. With the shadow off, 101 becomes 1 and gives 0,
    // 150 gives 50, and 250 becomes 150, which is out of range and gives 100.
    game.gchr_alpha[character] = static_cast<sbyte>(alpha == unseen ? 0 : alpha >= 2 && alpha <= 100 ? alpha : 100);
}

// Must run before start_thinking, which sets some of the same heights and counters again for
// hopping and trembling.
void be_at_rest(gameSystem& game, int i)
{
    for (auto* count : {&game.gchr_ptn_cnt, &game.gchr_think_cnt, &game.gchr_act_cnt, &game.gchr_muki_chg,
                        &game.gchr_stp_cnt, &game.gchr_rot_add, &game.gchr_add_pru_cnt, &game.gchr_rot_add_frame,
                        &game.gchr_ang_idx, &game.gchr_blend_add_cnt})
        (*count)[i] = 0;
    for (auto* height : {&game.gchr_bef_z, &game.gchr_z, &game.gchr_object_z, &game.gchr_old_z, &game.gchr_make_z})
        (*height)[i] = 0;
    game.gchr_add_pru[i] = 0;
    game.gchr_talk_flg[i] = -1;
    game.gchr_object_muki[i] = -1;
    // Ordinary values; finish lowers both to 6 for the gaits from wraps_back to bursts.
    game.gchr_spd[i] = 12;
    game.gchr_bas_spd[i] = 8;
}

void start_thinking(gameSystem& game, int i, int thinking)
{
    const Thinking start = row_or(thinkings, thinking);
    // The flags are added to those that the slot already has; nothing is taken away here.
    game.gchr_flg[i] |= start.flags;
    game.gchr_flg2[i] |= start.more_flags;
    if (thinking == thinks_hops) {
        constexpr int hop = 2;
        // With a hop of 2 this is 21. The speed below comes from the same hop, so both follow when
        // the constant changes.
        game.gchr_old_z[i] = 10 * hop + 1; // again and again
        game.gchr_make_z[i] = game.gchr_object_z[i] = pyon_spd_tbl[hop].speed;
        game.gchr_pyon_wait[i] = game.gchr_pyon_wait_add[i] = 2;
    } else if (thinking == thinks_trembles) {
        game.gchr_add_pru[i] = 1;
        game.gchr_add_pru_cnt[i] = 1;
    } else if (thinking == thinks_glows) {
        glow_figure(game, i, plain_glow, 0.8f, 0);
    }
}

// On the grid of the player's steps, and known to the store.
void gctrl_play_make(gameSystem& game, int i)
{
    // At least 1, since on_grid divides by it.
    const int step = std::max(get_PlayerHoseiY(game), 1);
    const auto on_grid = [step](int x, int y, sbyte facing) {
        // Rounds down to a whole step for places on the map: with a step of 8, 45 becomes 40.
        return Spot{static_cast<short>(x / step * step), static_cast<short>(y / step * step), facing};
    };
    const sbyte facing = game.gchr_muki[i];
    Spot made = on_grid(game.gchr_make_x[i], game.gchr_make_y[i], facing);
    Spot now = on_grid(game.gchr_x[i], game.gchr_y[i], facing);
    // Works once: the exchange resets the word on each call, whatever it held. With 1 the warp's
    // place replaces both the made and the present position.
    if (std::exchange(game.chr_make_pos_typ, short{0}) == 1) made = now = on_grid(game.worpPosX, game.worpPosY, facing);
    place_figure(game, i, now.x, now.y);
    start_from(game, i, made);
    // What follows is kept per leader, so other figures are done once they are on the grid.
    if (!is_leader(i)) return;
    game.ply_sub_num = no_partner;
    game.ply_fmov_muki[i] = facing;
    game.scr_hensu[word.leader_map[i]] = map_code(game);
    game.scr_hensu[word.leader_x[i]] = now.x;
    game.scr_hensu[word.leader_y[i]] = now.y;
}

// Where the player was when the game was saved.
void resume_player(gameSystem& game, int character)
{
    const sbyte facing = static_cast<sbyte>(game.scr_hensu[word.player_facing] & 3);
    place_figure(game, character, game.scr_hensu[word.player_x], game.scr_hensu[word.player_y]);
    // The saved game has the made place apart from the present one, so both come back as they
    // were.
    start_from(game, character, {game.scr_hensu[word.player_made_x], game.scr_hensu[word.player_made_y], facing});
    game.gchr_ang[character] = game.gchr_make_ang[character] = 0;
    // Cleared so that the next time the player is made, make_player takes the ordinary way.
    game.continue_flg = 0;
    // The old place equals the new one, so the loaded position does not look like a step.
    game.ply_old_x = game.gchr_x[character];
    game.ply_old_y = game.gchr_y[character];
}

// The player walks in from some cells behind where the warp leads.
void walk_in(gameSystem& game, int character)
{
    // Whole cells only: a worpWalk of 9 gives 2 cells, and anything below 4 gives none.
    const int far = game.worpWalk / 4 * cell_size;
    const auto [x, y] = way_of(game.gchr_muki[character] & 3);
    // Goes against the facing. start_from is not called, so the made place stays where the warp
    // leads.
    place_figure(game, character, game.gchr_x[character] - far * x, game.gchr_y[character] - far * y);
}

void make_player(gameSystem& game, int i)
{
    // Loading comes first, so a game that is resumed does not also walk the player in.
    if (game.continue_flg)
        resume_player(game, i);
    else if (game.worpWalk != 0)
        walk_in(game, i);
    if (IsWorldMap(game)) {
        game.scr_hensu[word.world_x] = game.gchr_x[i];
        game.scr_hensu[word.world_y] = game.gchr_y[i];
    }
    game.gchr_hp[i] = 1;
    // Stored after resume_player or walk_in has had its say, but before gctrl_play_make brings the
    // position onto the grid.
    game.scr_hensu[word.player_x] = game.gchr_x[i];
    game.scr_hensu[word.player_y] = game.gchr_y[i];
    game.scr_hensu[word.player_made_x] = game.gchr_make_x[i];
    game.scr_hensu[word.player_made_y] = game.gchr_make_y[i];
    game.scr_hensu[word.player_facing] = game.scr_hensu[word.moving_facing] = game.gchr_muki[i];
    chara_worp(game, game.gchr_object_x[i], game.gchr_object_y[i], game.gchr_muki[i]);
    game.gchr_flg[i] |= figure_always_acts | figure_acts_alive;
    gctrl_play_make(game, i);
    // The exchange clears the request, so the change to the airship runs once for each request.
    if (!std::exchange(game.statAirShipWorp2Char, false)) return;
    game.hitAirShipWorp2Char = false;
    changeCharAirShipWorp2Char(game);
}

// The sea, not a lake.
bool is_open_sea(gameSystem& game, Pos2Int cell)
{
    // A body of 400 cells is still a lake, one of 401 is sea. The limit also ends the search early
    // on large waters.
    constexpr std::size_t largest_lake = 400;
    std::vector<Pos2Int> sea;
    const auto add = [&](int mx, int my) {
        if (map_over_chk(game, game.plyIdx, mx, my)) return;
        // The returned code is dropped; the call is made for map_hit_umi, which is read below.
        map_data_get(game, mx, my);
        const auto is_there = [&](Pos2Int other) { return other.x == mx && other.y == my; };
        if (game.map_hit_umi && std::ranges::none_of(sea, is_there)) sea.push_back({mx, my});
    };
    add(cell.x, cell.y);
    // The list serves both as the queue and as the record of cells seen. It grows inside the loop,
    // hence the index instead of iterators. If the first cell is no sea, the list stays empty and
    // the answer is false.
    for (std::size_t i = 0; i < sea.size() && sea.size() <= largest_lake; ++i)
        for (const Pos2Int way : {Pos2Int{1, 0}, Pos2Int{0, 1}, Pos2Int{-1, 0}, Pos2Int{0, -1}})
            add(sea[i].x + way.x, sea[i].y + way.y);
    return sea.size() > largest_lake;
}

// Where a ship can lie: beside ground on which somebody can stand.
class Shores {
public:
    explicit Shores(gameSystem& game) : game_(game) {}

    // From here on only open ground counts to which the player can walk, if there is any.
    void keep_to_the_players()
    {
        const int p = game_.plyIdx;
        std::vector<Pos2Int> next{{game_.gchr_x[p] / cell_size, game_.gchr_y[p] / cell_size}};
        while (!next.empty()) {
            const Pos2Int cell = next.back();
            next.pop_back();
            // emplace reports false for a cell that is already known, which keeps the walk from
            // circling and brings it to an end.
            if (!can_stand(cell) || !reached_.emplace(cell.x, cell.y).second) continue;
            for (const Pos2Int way : ways) next.push_back({cell.x + way.x, cell.y + way.y});
        }
    }
    bool contain(Pos2Int sea) const
    {
        return std::ranges::any_of(ways, [&](Pos2Int way) {
            const Pos2Int cell{sea.x + way.x, sea.y + way.y};
            // Before keep_to_the_players, or when the player's own cell is no open ground, nothing
            // is reached, and one neighbour to stand on is enough.
            if (reached_.empty()) return can_stand(cell);
            return reached_.contains({cell.x, cell.y}) && getMapExData(game_, cell.x, cell.y) == -1;
        });
    }

private:
    static constexpr Pos2Int ways[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};

    bool can_stand(Pos2Int cell) const
    {
        // The order counts: the edge of the map is tested before the cell is read, and map_hit_umi
        // is looked at after map_data_get.
        return !map_over_chk(game_, game_.plyIdx, cell.x, cell.y) &&
               map_data_get(game_, cell.x, cell.y) < game_.atrWlk[terrain::blocked] && !game_.map_hit_umi;
    }

    gameSystem& game_;
    std::set<std::pair<int, int>> reached_;
};

// The ship lies where it was left at a shore, else at the nearest to which one can walk; the airship on open ground.
Pos2Int berth(gameSystem& game, int vehicle, Pos2Int wanted)
{
    const int p = game.plyIdx, mx = wanted.x / cell_size, my = wanted.y / cell_size;
    Shores shores(game);
    const auto suits = [&](Pos2Int cell) {
        if (cell.x < 0 || cell.y < 0 || map_over_chk(game, p, cell.x, cell.y)) return false;
        // The shore is tested first, because it looks at four neighbours while is_open_sea may
        // walk through hundreds of cells.
        if (vehicle == 0) return shores.contain(cell) && is_open_sea(game, cell);
        return map_data_get(game, cell.x, cell.y) < game.atrWlk[terrain::blocked] &&
               getMapExData(game, cell.x, cell.y) == -1;
    };
    // A ship is put on the corner of its cell, the airship keeps its exact place.
    if (suits({mx, my})) return vehicle == 0 ? Pos2Int{mx * cell_size, my * cell_size} : wanted; // as one leaves it
    // Narrowed only after the old berth has failed, so a ship may stay at a shore that the player
    // cannot reach on foot now.
    if (vehicle == 0) shores.keep_to_the_players();
    const int farthest = std::max(game.map_size_x, game.map_size_y);
    // Rings of growing size around the wanted cell. The top and bottom rows are walked cell by
    // cell; the rows between jump by 2 * far, from one end to the other. With far 2 that is 5 + 5
    // cells and 3 rows of 2, so 16 in all, and none is tried twice.
    for (int far = 1; far <= farthest; ++far)
        for (int y = -far; y <= far; ++y)
            for (int x = -far; x <= far; x += std::abs(y) == far ? 1 : 2 * far)
                if (suits({mx + x, my + y})) return {(mx + x) * cell_size, (my + y) * cell_size};
    // Nothing on the map suits, so the vehicle is put where it was wanted.
    return wanted;
}

void make_vehicle(gameSystem& game, int character, int vehicle)
{
    const Pos2Int at =
        berth(game, vehicle, {world_ride_pos_get(game, vehicle, 0), world_ride_pos_get(game, vehicle, 1)});
    // The berth is written back only while nobody rides and this vehicle's flag is set; otherwise
    // it counts for this visit alone.
    if (game.scr_flg[flag.ride] == 0 && world_flg_ride_map_get(game, vehicle + 1)) {
        world_ride_pos_set(game, vehicle, 0, at.x); // it stays there, wherever the player goes on to
        world_ride_pos_set(game, vehicle, 1, at.y);
    }
    const Spot spot{static_cast<short>(at.x), static_cast<short>(at.y),
                    static_cast<sbyte>(world_ride_pos_get(game, vehicle, 2) & 3)};
    place_figure(game, character, spot.x, spot.y);
    start_from(game, character, spot);
    game.gchr_ang[character] = game.gchr_make_ang[character] = 0;
    if (vehicle == 1) game.gchr_flg[character] |= figure_slides;
}

void make_box(gameSystem& game, int character, const NewFigure& figure)
{
    // The first box made on a map becomes number 0 and the others count from its slot: with the
    // first in slot 20, the box in slot 23 is number 3. -1 means that there is none yet.
    if (game.tboxIdx == -1) game.tboxIdx = character;
    const int number = character - game.tboxIdx, field = game.scr_hensu[word.field];
    // The range is tested first, so tbox_open_chk is asked only about boxes that the table knows.
    // If neither branch applies, the picture from the script stays.
    if (number < static_cast<int>(game.itemNumTbxTbl.size()) && tbox_open_chk(game, field, number))
        tbx_open_set(game, character);
    else if (const BoxPicture* look = box_picture(row_or(game.itemNumTbxTbl, number, -1)))
        game.gchr_image_num[character] = static_cast<short>(look->closed);
    map_item_max_add(game, figure.damage - 1, number);
}

// Waits unseen until a script fills it with a figure, an object or a warp.
void make_placeholder(gameSystem& game, int character)
{
    enum { warp, figure, object };
    // Here the movement says what the figure waits for, not how it walks, and it is replaced by
    // gait::waits at the end.
    game.gchr_flg2[character] = 2;
    switch (game.gchr_move_type[character]) {
    // The last warp made wins, while for figures and objects the lowest slot is kept, as the start
    // of their row.
    case warp: game.worp_chr_idx = character; break;
    case figure: game.mst_chr_idx = std::min(game.mst_chr_idx, character); break;
    case object: game.obj_chr_idx = std::min(game.obj_chr_idx, character); break;
    default: return;
    }
    game.gchr_flg[character] |= figure_removed;
    game.gchr_char_type[character] = kind_stepped_on;
    game.gchr_move_type[character] = gait::waits;
}

// The cases are tried in order and each one returns, so an earlier one hides the later ones. A
// ship or an airship needs both its slot and its picture; the same picture in another slot is an
// ordinary figure.
void finish(gameSystem& game, int character, const NewFigure& figure)
{
    const int i = character, look = game.gchr_image_num[i], kind = game.gchr_char_type[i];
    const int movement = game.gchr_move_type[i];
    if (i == game.plyIdx) return make_player(game, i);
    if (i == 1 && look == image::ship) return make_vehicle(game, i, 0);
    if (i == 2 && look == image::airship) return make_vehicle(game, i, 1);
    if (is_closed_box(look)) return make_box(game, i, figure);
    if (kind == kind_stone) return sp_chr_req(game, i);
    if (kind == kind_exit) return;
    if (kind == kind_placeholder) return make_placeholder(game, i);
    if (movement == gait::floor) return mov_flor_init(game, i);
    if (movement >= gait::wraps_back && movement <= gait::bursts) {
        // Without hp, blocked_by_somebody would return at once and these figures would never run
        // into anything.
        game.gchr_hp[i] = 1;
        game.gchr_bas_spd[i] = game.gchr_spd[i] = 6;
    }
}

}

void gchr_Chara(gameSystem& game, int i, const NewFigure& figure)
{
    if (i < 0 || i >= figures) return;
    constexpr int fixed_for_talks = 15;
    // 15 is no direction: the figure looks down and ignores talkers, where the mask alone would
    // have made it 3.
    const bool fixed = figure.facing == fixed_for_talks;
    Spot spot{static_cast<short>(figure.x * cell_size), static_cast<short>(figure.y * cell_size),
              static_cast<sbyte>(fixed ? way::down : figure.facing & 3)};
    game.gchr_flg[i] |= figure_used;
    // The flag is cleared as well as set, since the slot may have held another figure.
    game.gchr_flg2[i] =
        fixed ? game.gchr_flg2[i] | figure_ignores_talkers : game.gchr_flg2[i] & ~figure_ignores_talkers;
    if (i == game.plyIdx && game.worpFlg != 0) arrive_by_warp(game, spot);

    const bool special = figure.kind == kind_special;
    // Special figures with movement 5 or 6 become stones that wait. This kind leads finish to
    // sp_chr_req, which puts them back where they were left; gchr_spc still has the movement that
    // was asked for.
    const bool lasts = special && (figure.movement == 5 || figure.movement == 6);
    game.gchr_spc[i] = static_cast<sbyte>(special ? figure.movement : -1);
    game.gchr_char_type[i] = static_cast<sbyte>(lasts ? kind_stone : figure.kind);
    game.gchr_move_type[i] = static_cast<sbyte>(lasts ? gait::waits : figure.movement);
    game.gchr_eve[i] = static_cast<sbyte>(figure.event);
    game.gchr_image_num[i] = figure.image & 0xFF;

    const bool is_box = figure.image == image::box;
    if (is_box) game.gchr_para1[i] = figure.hp;
    game.gchr_spc_type[i] = static_cast<sbyte>(is_box ? 0 : figure.hp);
    // 1 for a box and 0 for everything else; finish raises it for the player and for some gaits.
    game.gchr_hp[i] = is_box;

    // shift changes spot, so it has to come before the figure is placed.
    shift(game, i, figure, spot);
    place_figure(game, i, spot.x, spot.y);
    start_from(game, i, spot);
    be_at_rest(game, i);
    constexpr int smallest_scale = 10; // lower numbers are quarter turns
    // An angle of 2 is two quarter turns at full size; 50 is no turn at a scale of 0.5.
    const int angle = figure.angle & 0xFF;
    const bool scaled = angle >= smallest_scale;
    game.gchr_ang[i] = game.gchr_make_ang[i] = static_cast<sbyte>(scaled ? 0 : angle);
    const float scale = scaled ? static_cast<float>(angle) / 100 : 1;
    game.gchr_scaleW[i] = game.gchr_scaleH[i] = game.gchr_make_scaleW[i] = game.gchr_make_scaleH[i] = scale;
    set_size(game, i, figure);
    start_thinking(game, i, figure.thinking);
    set_opacity(game, i, figure.alpha & 0xFF);

    finish(game, i, figure);
    // Comes last, because finish may still move the player, a vehicle or a lasting figure.
    gchr_hig_get(game, i, game.gchr_x[i], game.gchr_y[i]);
}
