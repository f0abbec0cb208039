// What texts and thinking figures may change, and what follows from it.
#include "data/story_guards.h"
#include "extras/extras.h"
#include "field/vehicles.h"
#include "figures/figures.h"
#include "party/party.h"
#include "script/conditions.h"

#include <algorithm>

namespace {

constexpr int unlock_word = 9999, extra_steps_word = 5999;

bool free_flag(int place)
{
    return place == 27 || (place >= 53 && place <= 599) ||
           (place >= flag.map_entry && place < flag.map_entry + flag.map_entry.length);
}
bool free_word(int place) { return (place >= 0 && place <= 429) || place == 5820 || (place >= 5822 && place <= 5859); }

void lift_airship(gameSystem& game)
{
    if (game.scr_flg[flag.airship_takes_off] != 2 || !IsWorldMap(game)) return;
    game.air_ship_ofy = 96;
    game.scr_flg[flag.airship_takes_off] = 0;
    game.scr_flg[flag.ride] = by_airship;
    game.scr_flg[flag.parked_airship] = 0;
    world_flg_ride_map_set(game, 2, 0);
}

// A cup's second rank opens when the first is won, which counts for a mission: only that of the highest cup.
void count_arena_mission(gameSystem& game)
{
    for (const auto& [done, mission] : {std::pair{126, 37}, {123, 27}, {120, 17}})
        if (game.scr_flg[done] == 1) return PanelMissionCounterAdd(game, mission, 1);
}

void follow_flag(gameSystem& game, int place, int value)
{
    switch (place) {
    case 54: return world_flg_ride_map_set(game, 1, value);
    case 58: return world_flg_ride_map_set(game, 2, value);
    case 65:
        world_flg_ride_map_set(game, 3, value);
        if (value == 1) game.scr_flg[flag.facing_airship2] = 2;
        return;
    case 62: return lift_airship(game);
    case 74:
        if (value != 0) fairy_init(game);
        return;
    case 109: return fairy_init(game);
    case 120:
    case 123:
    case 126: return count_arena_mission(game);
    case 122:
    case 125:
    case 128:
    case 131: return Update_Counter(game, 4206, 1);
    case flag.arena_mastered:
        if (value == 4) PanelMissionCounterAdd(game, 47, 1);
        return;
    }
    if (place >= 530 && place <= 549 && value == 3)
        for (const int mission : {6, 34, 44}) PanelMissionCounterAdd(game, mission, 1);
}

}

void scr_flg_set(gameSystem& game, int place, int value)
{
    if (place < 0 || place >= static_cast<int>(game.scr_flg.size())) return;
    if (!free_flag(place) && game.scr_unprotect_flg != 1) return;
    game.scr_flg[place] = static_cast<sbyte>(value);
    follow_flag(game, place, value);
}

void scr_hensu_set(gameSystem& game, int place, int value)
{
    if (place == unlock_word) {
        game.scr_unprotect_flg = static_cast<sbyte>(value);
    } else if (place == extra_steps_word) {
        game.not_flip_cnt = std::max(game.not_flip_cnt, static_cast<short>(value));
    } else if (place == word.chapter) {
        begin_chapter(game, value);
    } else if (place == word.event_look) {
        constexpr int as_it_is = 99;
        if (value != as_it_is) game.scr_hensu[word.event_look] = static_cast<short>(value);
        set_party_work(game, value);
    } else if (place >= 0 && place < static_cast<int>(game.scr_hensu.size()) &&
               (free_word(place) || game.scr_unprotect_flg == 1)) {
        game.scr_hensu[place] = static_cast<short>(value);
    }
}

int hensu_min_max_chk(int place, int value)
{
    const auto bounds = std::ranges::find(hensu_min_max_chk_tbl, place, &WordBounds::word);
    return bounds == hensu_min_max_chk_tbl.end() ? value : std::clamp<int>(value, bounds->minimum, bounds->maximum);
}

void flg_hen_rnd_set(gameSystem& game, int type, int place, int range, int excluded)
{
    constexpr int current = -2;
    const int size = static_cast<int>(type == 0 ? game.scr_flg.size() : game.scr_hensu.size());
    if (place < 0 || place >= size) return;

    const int values = std::max(range, 1);
    int avoid = excluded != 0 || range >= 2 ? excluded : -1;
    if (avoid == current)
        avoid = type == 0 ? static_cast<ubyte>(game.scr_flg[place]) : static_cast<std::uint16_t>(game.scr_hensu[place]);
    int drawn = srnd(game) % values;
    if (drawn == avoid && values > 1) drawn = (drawn + 1 + srnd(game) % (values - 1)) % values; // any of the others
    if (type == 0)
        game.scr_flg[place] = static_cast<sbyte>(drawn);
    else
        game.scr_hensu[place] = static_cast<short>(drawn);
}

void hen_calc_chk(gameSystem& game, int place)
{
    short& range = game.scr_hensu[word.dice_range];
    if (place != word.dice || range == 0) return;
    game.scr_hensu[word.dice] = static_cast<short>(srnd(game) % range);
    range = 0;
}
