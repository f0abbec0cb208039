/*
 * Takes the party to another field by magic travel, either to the field's usual landing or
 * straight to a quest's client. Both ways first ask whether the story sends the party elsewhere
 * for now, then meet in one function that fills in the request to leave for the new map. That
 * function also parks ship and airship near the new place and puts the party on foot. The list of
 * places to choose from is built separately, from the points the party has seen. Nothing moves at
 * once: the words, the position and the phase set here are for the map change that follows.
 */
#include "field/travel.h"

#include "core/phases.h"
#include "core/store.h"
#include "core/table.h"
#include "data/fields.h"
#include "data/quests.h"
#include "field/field.h"
#include "field/vehicles.h"
#include "figures/figures.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/script.h"

#include <algorithm>

namespace {

// A field without a row in the table stays as it is. Otherwise one fitting range is enough for the
// detour; at_least belongs to the range and below does not, so 3 to 5 holds for 3 and 4.
int today(const gameSystem& game, int field)
{
    const auto detour = std::ranges::find(rura_seigen_tbl, field, &Detour::field);
    if (detour == rura_seigen_tbl.end()) return field;
    const bool held = std::any_of(detour->while_any.begin(), detour->while_any.end(), [&](const WordRange& range) {
        const int value = row_or(game.scr_hensu, range.word);
        return value >= range.at_least && value < range.below;
    });
    return held ? detour->instead : field;
}

// Ship and airship follow to where one can board them.
void park(gameSystem& game, int vehicle, MapCell at)
{
    // Vehicles count from 0 for position and turning, but their map flags count from 1.
    world_flg_ride_map_set(game, vehicle + 1, 1);
    world_ride_pos_set(game, vehicle, 0, at.x * cell_size);
    world_ride_pos_set(game, vehicle, 1, at.y * cell_size);
    turn_vehicle(game, vehicle, way::down);
}

}

MapCell landing(const gameSystem& game, const Landing& arrival)
{
    // The first row that fits wins, so where a field has several rows, the one with the highest
    // at_least has to stand first.
    const auto later = std::ranges::find_if(map_escape_change_tbl, [&](const LaterCell& row) {
        return row.field == arrival.field && game.scr_hensu[row.word] >= row.at_least;
    });
    return later == map_escape_change_tbl.end() ? arrival.cell : later->cell;
}

// Writes the numbers of the fields into shop_item_list from its start and returns how many are
// valid; entries beyond that are left over from earlier use. Fields without an icon are skipped
// even if their point has been seen.
int list_travel_points(gameSystem& game)
{
    int count = 0;
    for (std::size_t field = 0; field < fields.size(); ++field) {
        const Travel& travel = fields[field].travel;
        if (travel.icon && sint_bit_get(game.scr_hensu, word.points_seen, word.points_seen.length, travel.point + 1))
            game.shop_item_list[count++] = static_cast<short>(field);
    }
    return count;
}

// The travel functions do not ask this themselves, so callers have to do it before offering the
// journey.
bool CanMapWarp(const gameSystem& game)
{
    constexpr int castles[] = {11, 14, 16, 18};
    return std::ranges::find(castles, game.scr_hensu[word.field]) == std::end(castles) &&
           game.scr_hensu[word.travel_forbidden] == 0;
}

namespace {

void cast(gameSystem& game, const Travel& travel, MapCell at, int facing)
{
    constexpr int warps = 2, last_place = 18;
    auto& words = game.scr_hensu;
    // Noted before flag.ride is reset below, because parking and the followers depend on how the
    // party was travelling.
    const int ride = game.scr_flg[flag.ride];
    game.gamPha = phase_leave_for_map;
    game.fldNum = -1;
    game.worpFlg = warps;
    game.worpMuki = facing;
    // Map numbers go in fours for each field: field 5 begins at map 20.
    game.worpMap = travel.arrival.field * 4;
    game.worpPosX = at.x * cell_size;
    game.worpPosY = at.y * cell_size;
    words[word.exit_request] = exit_to_map;
    words[word.world_x] = static_cast<short>(travel.sign.x * cell_size);
    words[word.world_y] = static_cast<short>(travel.sign.y * cell_size);
    const short field = words[word.place_name] = words[word.field] = travel.arrival.field;
    if (field >= 1 && field <= last_place) words[word.place_name_last] = field;
    // The ship comes along if it is already on the world map or the party is aboard. Without the
    // second test, a party leaving the deck this way could lose it.
    if (world_flg_ride_map_get(game, vehicle_ship + 1) || ride == by_ship) park(game, vehicle_ship, travel.ship);
    if (world_flg_ride_map_get(game, vehicle_airship + 1) || ride >= by_airship)
        park(game, vehicle_airship, travel.airship);
    // Followers come back only after a ride, and only if the second place of the formation is
    // filled.
    if (ride != on_foot && words[word.formation[1]] >= 0) game.scr_flg[flag.followers] = 1;
    game.scr_flg[flag.ride] = on_foot;
    game.scr_flg[flag.map_tint] = 0; // light stays where it was, as for whoever walks out
    game.scr_hensu[word.bloom] = 0;
    efe_set(game, wipe_from_black, 20, 9999, 9999, 0);
    game.map_effect_mode = 2;
    checkMapInEveTyp(game, field);
}

}

void travel_to(gameSystem& game, int field)
{
    const Travel& travel = field_data(today(game, field)).travel;
    cast(game, travel, landing(game, travel.arrival), way::down);
}

// To the usual place instead, while the story keeps the party away from the client.
void travel_to_client(gameSystem& game, int quest)
{
    const QuestPlace& client = row_or(sub_quest_rura_tbl, quest);
    const int field = client.field;
    // The table of limits starts with field 1, hence the minus one.
    const auto& limits = row_or(sub_quest_rura_seigen_tbl, field - 1);
    const bool kept_away = std::any_of(limits.begin(), limits.end(), [&](const WarpLimit& limit) {
        const int value = row_or(game.scr_hensu, limit.word);
        return value >= limit.from && value < limit.to;
    });
    // A detour for the whole field goes before the client's place. travel_to looks the detour up
    // again itself, so it is given the field as it was, and visits_client stays untouched on this
    // way.
    if (kept_away || today(game, field) != field) return travel_to(game, field);
    cast(game, field_data(field).travel, {client.x, client.y}, client.facing);
    game.visits_client = true;
}
