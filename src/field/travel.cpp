#include "field/travel.h"

#include "core/phases.h"
#include "core/store.h"
#include "core/table.h"
#include "data/quests.h"
#include "data/travel.h"
#include "data/travel_points.h"
#include "field/field.h"
#include "field/vehicles.h"
#include "render/render.h"
#include "script/script.h"

#include <algorithm>

namespace {

constexpr int cell = 60, facing_down = 3;

int today(const gameSystem& game, int destination)
{
    const auto detour = std::ranges::find(rura_seigen_tbl, destination, &Detour::destination);
    if (detour == rura_seigen_tbl.end()) return destination;
    const bool held = std::any_of(detour->while_any.begin(), detour->while_any.end(), [&](const WordRange& range) {
        const int value = row_or(game.scr_hensu, range.word);
        return value >= range.at_least && value < range.below;
    });
    return held ? detour->instead : destination;
}

MapCell landing(const gameSystem& game, const Destination& destination)
{
    const int later = MapEscapeChgChk(game, destination.field);
    return later < 0 ? destination.cell : row(map_escape_change_tbl, later).cell;
}

// Ship and airship follow to where one can board them.
void park(gameSystem& game, int vehicle, MapCell at, Span x, Span y, Span facing, Span parked)
{
    game.scr_flg[facing] = facing_down;
    game.scr_flg[parked] = 1;
    game.scr_hensu[x] = static_cast<short>(at.x * cell);
    game.scr_hensu[y] = static_cast<short>(at.y * cell);
    world_flg_ride_map_set(game, vehicle, 1);
    world_ride_pos_set(game, vehicle - 1, 0, game.scr_hensu[x]);
    world_ride_pos_set(game, vehicle - 1, 1, game.scr_hensu[y]);
    world_ride_pos_set(game, vehicle - 1, 2, facing_down);
}

}

int list_travel_points(gameSystem& game)
{
    int count = 0;
    for (const int point : mini_map_draw_narabi_tbl)
        if (sint_bit_get(game.scr_hensu, word.points_seen, word.points_seen.length, point + 1))
            game.shop_item_list[count++] = static_cast<short>(point);
    return count;
}

bool CanMapWarp(const gameSystem& game)
{
    constexpr int castles[] = {11, 14, 16, 18}, forbidden = 418;
    return std::ranges::find(castles, game.scr_hensu[word.field]) == std::end(castles) &&
           game.scr_hensu[forbidden] == 0;
}

namespace {

void cast(gameSystem& game, int point, const Destination& destination, MapCell at, int facing)
{
    constexpr int warps = 2, map_change = 6, last_place = 18, ship = 1, airship = 2;
    auto& words = game.scr_hensu;
    const int ride = game.scr_flg[flag.ride];
    game.gamPha = phase_leave_for_map;
    game.fldNum = -1;
    game.worpFlg = warps;
    game.worpMuki = facing;
    game.worpMap = destination.field * 4;
    game.worpPosX = at.x * cell;
    game.worpPosY = at.y * cell;
    words[word.exit_request] = map_change;
    words[word.world_x] = static_cast<short>(row_or(world_point_table, point).x * cell);
    words[word.world_y] = static_cast<short>(row_or(world_point_table, point).y * cell);
    words[word.place_name] = words[word.field] = destination.field;
    if (destination.field >= 1 && destination.field <= last_place) words[word.place_name_last] = destination.field;
    if (world_flg_ride_map_get(game, ship) || ride == 1)
        park(game, ship, destination.ship, word.ship_x, word.ship_y, flag.facing_ship, flag.parked_ship);
    if (world_flg_ride_map_get(game, airship) || ride >= 2)
        park(game, airship, destination.airship, word.airship_x, word.airship_y, flag.facing_airship,
             flag.parked_airship);
    if (ride != 0 && words[word.formation[1]] >= 0) game.scr_flg[flag.followers] = 1;
    game.scr_flg[flag.ride] = 0;
    efe_set(game, 13, 20, 9999, 9999, 0);
    game.map_effect_mode = 2;
    checkMapInEveTyp(game, words[word.field]);
}

}

void travel_to(gameSystem& game, int point)
{
    const Destination& destination = row_or(map_escape_tbl, today(game, GetMapID(point)));
    cast(game, point, destination, landing(game, destination), facing_down);
}

// To the usual place instead, while the story keeps the party away from the client.
void travel_to_client(gameSystem& game, int quest)
{
    const QuestPlace& client = row_or(sub_quest_rura_tbl, quest);
    const int point = client.field - 1;
    const auto& limits = row_or(sub_quest_rura_seigen_tbl, point);
    const bool kept_away = std::any_of(limits.begin(), limits.end(), [&](const WarpLimit& limit) {
        const int value = row_or(game.scr_hensu, limit.word);
        return value >= limit.from && value < limit.to;
    });
    if (kept_away || today(game, point) != point) return travel_to(game, point);
    cast(game, point, row_or(map_escape_tbl, point), {client.x, client.y}, client.facing);
}
