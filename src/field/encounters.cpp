// When a walk ends in a battle, and against whom.
#include "data/encounters.h"
#include "core/fixed_math.h"
#include "core/random.h"
#include "core/table.h"
#include "data/enemies.h"
#include "data/equipment.h"
#include "data/fields.h"
#include "data/quests.h"
#include "extras/extras.h"
#include "field/control.h"
#include "field/field.h"
#include "figures/figures.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

namespace {

// Both are negative, and callers test the sign rather than the exact value.
constexpr int no_area = -1, no_battle = -1;
constexpr int battle_wipe_time = 24, battle_sound = 33;

Pos2Int player_cell(const Rules& game)
{
    // At least 1, so that a map without a cell size doesn't divide by zero.
    const int cell = std::max(1, game.map_cel_size);
    return {row(game.gchr_x, game.plyIdx) / cell, row(game.gchr_y, game.plyIdx) / cell};
}

// Mode 0 skips the test against the map's encounter rectangle, which encounter_area does make.
int area_at_player(const Rules& game)
{
    const Pos2Int cell = player_cell(game);
    return monster_group_get(game, cell.x, cell.y, 0);
}

int sea_area_at_player(const Rules& game)
{
    const Pos2Int cell = player_cell(game);
    return sea_monster_group_get(game, cell.x, cell.y);
}

// On the world map's sea the level comes from the sea's area, whatever area was passed in.
int area_of_level(const gameSystem& game, int area)
{
    return sails(game) && IsWorldMap(game) ? sea_area_at_player(game) : area;
}

bool is_area(int area) { return area >= 0 && area < encounter_areas; }

int level_by_difficulty(const gameSystem& game, int area)
{
    // A percentage in whole numbers: level 25 at 150 gives 37. A difficulty outside the table
    // counts as 100.
    return row_or(encounter_area_data, area).level * row_or(slv_late, game.scr_flg[flag.difficulty], 100) / 100;
}

int average_level(const gameSystem& game)
{
    int sum = 0, members = 0;
    for (int place = 0; place < 5; ++place)
        if (const int member = game.scr_hensu[word.party_order[place]]; member >= 0) {
            // Levels are stored one lower than they count: stored 9 and 14 are 10 and 15, and the
            // average of 12.5 is cut to 12.
            sum += game.scr_hensu[word.level[member]] + 1;
            ++members;
        }
    return members ? sum / members : 0;
}

// An area whose quest flag is 1 counts as level 999, so no party has an advantage there and the
// cycle isn't stretched. monster_lv_chk doesn't go through here, so avoiding battles still
// compares with the plain level.
int EmyAreaLvGet(const gameSystem& game, int area)
{
    for (const QuestArea& quest : sub_quest_encount_up)
        if (quest.area == area && game.scr_flg[quest.state_flag] == 1) return 999;
    return level_by_difficulty(game, area);
}

// Is the party below the area's level?
bool monster_lv_chk(const gameSystem& game, int area)
{
    area = area_of_level(game, area);
    // Without a valid area the answer is true, which keeps avoid_steps from cancelling anything.
    return !is_area(area) || average_level(game) < level_by_difficulty(game, area);
}

int monster_lv_chk_sub(const gameSystem& game, int area)
{
    area = area_of_level(game, area);
    // Twice the lead in levels: an average of 23 against 20 gives 6. It may be negative, which
    // stretched ignores.
    return is_area(area) ? (average_level(game) - EmyAreaLvGet(game, area)) * 2 : 0;
}

}

int monster_group_get(const Rules& game, int cell_x, int cell_y, int mode)
{
    // The rectangle is tested against the player's cell, not the one passed in. Its edges belong
    // to it.
    if (mode != 0) {
        const Pos2Int cell = player_cell(game);
        if (cell.x < game.map_emy_data_x_st || cell.x > game.map_emy_data_x_ed) return no_area;
        if (cell.y < game.map_emy_data_y_st || cell.y > game.map_emy_data_y_ed) return no_area;
    }
    const auto& cells = game.map_emy_data;
    if (cell_x < 0 || cell_x >= static_cast<int>(cells.size())) return no_area;
    return row_or(cells[static_cast<std::size_t>(cell_x)], cell_y, no_area);
}

int sea_monster_group_get(const Rules& game, int cell_x, int cell_y)
{
    // This patch of sea goes before the story; its edges count as inside.
    if (cell_y >= 178 && cell_y <= 194 && cell_x >= 191 && cell_x <= 210) return far_sea_area;
    return game.scr_hensu[word.story[3]] > 14 ? later_sea_area : first_sea_area;
}

int encounter_area(const Rules& game)
{
    const Pos2Int cell = player_cell(game);
    return sails(game) ? sea_monster_group_get(game, cell.x, cell.y) : monster_group_get(game, cell.x, cell.y, 1);
}

// Gives the area at the player or, failing that, the one with the smallest squared distance inside
// the map's rectangle. On a tie the first found stays, lowest x and then lowest y. If there is no
// valid area the result is negative.
int nearest_encounter_area(const Rules& game)
{
    int nearest = encounter_area(game), distance = std::numeric_limits<int>::max();
    if (nearest >= 0) return nearest;
    const Pos2Int from = player_cell(game);
    for (int x = game.map_emy_data_x_st; x <= game.map_emy_data_x_ed; ++x)
        for (int y = game.map_emy_data_y_st; y <= game.map_emy_data_y_ed; ++y) {
            // Mode 0 is needed: the player may stand outside the rectangle, and mode 1 would then
            // refuse every cell.
            const int area = monster_group_get(game, x, y, 0), dx = x - from.x, dy = y - from.y;
            if (!is_area(area) || dx * dx + dy * dy >= distance) continue;
            nearest = area;
            distance = dx * dx + dy * dy;
        }
    return nearest;
}

namespace {

struct Cycle {
    // The window lasts at least `window` steps plus a random part below `range`; the battle falls
    // no sooner than `earliest`.
    int window, earliest, range; // steps
};

Cycle usual_cycle(const gameSystem& game)
{
    if (IsWorldMap(game)) return sails(game) ? Cycle{30, 20, 21} : Cycle{25, 19, 15};
    const EncounterSteps steps = field_data(game.scr_hensu[word.field]).encounters;
    return {steps.window, steps.earliest, 19};
}

// Strong parties meet less.
Cycle stretched(Cycle cycle, int advantage)
{
    if (advantage < 1) return cycle;
    // Ten percent for each point of advantage, at most double. With 3 points, 25, 19 and 15 become
    // 32, 24 and 19. The range stays at least 1 because encounter_init divides by it.
    const int percent = 100 + 10 * std::min(advantage, 10);
    return {cycle.window * percent / 100, cycle.earliest * percent / 100, std::max(1, cycle.range * percent / 100)};
}

}

// Draws a new window and the point within it where a battle falls due. On the world map on foot,
// without stretching, the window is 25 to 39 steps; if it is 30, the point lies between 19 and 29.
// It also ends any grace, so callers must not expect that to survive.
void encounter_init(gameSystem& game)
{
    game.encounter_init_flg = 0;
    if (game.enco_chk_flg == 1) game.enco_chk_flg = 0;
    const Cycle cycle = stretched(usual_cycle(game), monster_lv_chk_sub(game, area_at_player(game)));
    const int window = std::max(1, cycle.window + srnd(game) % cycle.range);
    // If the window isn't longer than the earliest step, the divisor becomes 1 and the point is
    // the earliest step itself.
    const int point = cycle.earliest + srnd(game) % std::max(1, window - cycle.earliest);
    // The factor 8 matches the usual rate in encounter_rate, so slower and faster modes need no
    // fractions.
    game.scr_hensu[word.encounter_window] = static_cast<short>(window * game.cel_move_cnt * 8);
    game.scr_hensu[word.encounter_point] = static_cast<short>(point * game.cel_move_cnt * 8);
    game.scr_hensu[word.encounter_grace] = 0;
}

namespace {

// How fast the counters run, and whether every other battle is left out.
struct Rate {
    // What is taken from both counters per unit walked.
    int per_unit;
    bool none, halved;
};

Rate encounter_rate(const gameSystem& game, int area)
{
    const int chosen = game.sys_save[option.encounter_mode];
    // Mode 1 runs at half speed and mode 3 at double; anything else is the usual 8.
    Rate rate{chosen == 1 ? 4 : chosen == 3 ? 16 : 8, false, false};
    const int gauge = is_area(area) ? row(encounter_area_data, area).gauge : -1;
    if (gauge < 0) return rate;
    const int lure = game.scr_hensu[word.encounter_rate[gauge]];
    // A lure of 3 doubles the rate and 4 triples it, so 8 becomes 16 or 24.
    if (lure == 3 || lure == 4) rate.per_unit *= lure - 1;
    rate.none = lure == 0;
    rate.halved = lure == 1;
    return rate;
}

bool encounters_possible(const gameSystem& game, const Rate& rate)
{
    if (game.scr_flg[flag.no_encounters] || rate.none || game.scr_msg_wait || game.chr_mov_flg) return false;
    return game.map_emy_flg && !flies(game) && !in_disguise(game);
}

// A straight move, or none, is 1 unit whatever its length. A diagonal one adds both axes, each at
// least 1: with a step of 4, moving 8 and 4 gives 2 + 1 = 3. A diagonal therefore never gives less
// than 2, which count_walk relies on.
int units_walked(const gameSystem& game)
{
    const int dx = game.gchr_x[game.plyIdx] - game.ply_old_x, dy = game.gchr_y[game.plyIdx] - game.ply_old_y;
    if (dx == 0 || dy == 0) return 1;
    const int unit = step_size(game);
    return std::max(1, std::abs(dx) / unit) + std::max(1, std::abs(dy) / unit);
}

// The counters run down; `units` becomes what was counted before they began anew.
bool count_down(gameSystem& game, const Rate& rate, int& units)
{
    bool due = false;
    short &point = game.scr_hensu[word.encounter_point], &window = game.scr_hensu[word.encounter_window];
    for (int unit = 1; unit <= units; ++unit) {
        // A battle is due on the unit after the point has reached 0. It then rests at -1, so it
        // can't come due twice in one window.
        if (point == 0) {
            due = true;
            point = -1;
        } else if (point > 0) {
            point = static_cast<short>(std::max(0, point - rate.per_unit));
        }
        window = static_cast<short>(window - rate.per_unit);
        if (window > 0) continue;
        encounter_init(game);
        // The window has run out and a new one is drawn. Cutting `units` to the current one ends
        // the loop, so the rest of the move isn't taken from the new window.
        units = unit;
    }
    return due;
}

// Picks one of the area's groups at random, then lets the avoiding effect and the halved rate
// cancel it. no_battle means that this turn passes without a fight.
int draw_group(gameSystem& game, const Rate& rate, int area)
{
    const int met_in = sails(game) ? sea_area_at_player(game) : area;
    int group = no_battle;
    if (is_area(met_in))
        if (const auto& groups = row(encounter_area_data, met_in).groups; groups.size() > 0)
            group = groups[static_cast<std::size_t>(srnd(game)) % groups.size()];
    // Avoiding works only if the party's average level has reached that of the area.
    if (game.scr_hensu[word.avoid_steps] != 0 && !monster_lv_chk(game, area)) group = no_battle;
    if (rate.halved) {
        short& skips = game.scr_hensu[word.halved_skips];
        if (!skips) group = no_battle;
        // Flips with every draw: the first is dropped, the next let through, and so on.
        skips = !skips;
    }
    return group;
}

void start_battle(gameSystem& game)
{
    efe_set(game, wipe_pictures, battle_wipe_time, 0, 0, 0);
    game.map_effect_mode = 1;
    snd_req_sub(game, battle_sound, 1);
    ply_next_pos_init(game);
}

struct Counted {
    int units;
    bool battle;
};

// Runs the counters for one step and starts a battle when one is due. The early exits before the
// count leave point and window untouched; the units in the answer are what count_effects takes
// off.
Counted count_walk(gameSystem& game)
{
    const int area = area_at_player(game);
    const Rate rate = encounter_rate(game, area);
    if (!encounters_possible(game, rate)) return {1, false};
    game.enco_chk_flg = 1;
    int units = units_walked(game);
    // Safe to read from the count, as a straight move is always 1.
    const bool diagonal = units > 1;
    const int x = game.gchr_x[game.plyIdx], y = game.gchr_y[game.plyIdx];
    if (gctrl_chr_idx_search_sub(game, game.plyIdx, x, y, 4, 0) >= 0) return {1, false};

    sbyte& outside = game.scr_flg[flag.steps_outside];
    if (!sails(game) && area < 0) {
        // Adding stops once the value is above 15, which keeps the small type from growing step
        // after step.
        if (outside <= 15) outside = static_cast<sbyte>(outside + units);
        return {units, false};
    }
    outside = 0;
    short& grace = game.scr_hensu[word.encounter_grace];
    // With such equipment everything is zeroed: the grace is skipped, the point is due on the
    // first unit, and the window runs out there as well and is drawn anew.
    if (soubi_kouka_chk(game, -1, worn::battle_each_step, 0) != 0)
        grace = game.scr_hensu[word.encounter_point] = game.scr_hensu[word.encounter_window] = 0;
    if (grace >= 1) {
        --grace;
        // A diagonal step uses up two steps of grace, but never goes below 0.
        if (diagonal && grace >= 1) --grace;
        return {1, false};
    }
    if (!count_down(game, rate, units)) return {units, false};
    const int group = draw_group(game, rate, area);
    // Written even when the draw gave no_battle; battle_id is set only for a real group.
    game.scr_hensu[word.encounter_id] = static_cast<short>(group);
    if (group < 0) return {units, false};
    game.scr_hensu[word.battle_id] = static_cast<short>(group);
    start_battle(game);
    return {units, true};
}

// Notes what was left, the item and the word it was counted in, and only then clears the word.
// `left` refers to that word, so clearing first would store 0.
void end_item_effect(gameSystem& game)
{
    constexpr int item = 54;
    short& left = game.scr_hensu[word.effect_steps];
    game.numEatKeep = left;
    game.itemEatKeep = item;
    game.hensuEatKeep = word.effect_steps;
    left = 0;
}

void count_effects(gameSystem& game, int units)
{
    if (short& avoid = game.scr_hensu[word.avoid_steps]; avoid >= 1) {
        avoid = static_cast<short>(std::max(0, avoid - units));
        if (avoid == 0) {
            // Starts a fresh window, so the old point can't bring a battle right as the protection
            // ends.
            encounter_init(game);
        }
    }
    if (short& left = game.scr_hensu[word.effect_steps]; left >= 1) {
        // The last steps are not counted down to 0 here: with 2 left and 3 walked, end_item_effect
        // still finds the 2.
        if (units < left)
            left = static_cast<short>(left - units);
        else
            end_item_effect(game);
    }
}

}

void encounter_chk(gameSystem& game)
{
    if (game.scr_hensu[word.event] != 0) return;
    const Counted counted = count_walk(game);
    // Asked again after the count, so a waiting message or a moving figure keeps the step from
    // being counted.
    if (game.scr_msg_wait || game.chr_mov_flg) return;
    HosuuCountAdd(game);
    // The step that starts a battle uses up none of the running effects.
    if (!counted.battle) count_effects(game, counted.units);
}

namespace {

// The highest rank of such enemies that may join a battle here, and how often one is drawn.
int special_rank(Rules& game, sbyte EncounterArea::*rank_of, sbyte EncounterArea::*tries_of, bool fixed, sbyte& draws)
{
    // A fixed placement takes the nearest area when the player stands in none; a random one uses
    // just the spot itself.
    const int area = fixed         ? nearest_encounter_area(game)
                     : sails(game) ? sea_area_at_player(game)
                                   : area_at_player(game);
    if (!is_area(area)) return -1;
    const EncounterArea& here = row(encounter_area_data, area);
    int rank = here.*rank_of;
    // A fixed placement gets the full rank, and `draws` keeps its old value, as it does when there
    // is no area.
    if (fixed) return rank;
    draws = rank >= 0 ? here.*tries_of : -1;
    // Each try has a 25 in 100 chance to lower the rank by one, and the first failure ends it.
    // Rank 2 stays 2 in 75 percent of cases, becomes 1 in 18.75 and 0 in 6.25. It can't fall below
    // 0.
    for (int tries = rank; tries > 0 && srnd(game) % 100 >= 75; --tries) --rank;
    return rank;
}

}

int haichi_kibako_idx(Rules& game, bool fixed)
{
    return special_rank(game, &EncounterArea::shell_rank, &EncounterArea::shell_tries, fixed, game.emy_takara_num);
}
int haichi_iwa_idx(Rules& game, bool fixed)
{
    // Reads the same rank and tries as haichi_kibako_idx, but draws for itself and keeps its own
    // number.
    return special_rank(game, &EncounterArea::shell_rank, &EncounterArea::shell_tries, fixed, game.emy_iwa_num);
}
int haichi_metal_idx(Rules& game, bool fixed)
{
    return special_rank(game, &EncounterArea::metal_rank, &EncounterArea::metal_tries, fixed, game.emy_metal_num);
}
