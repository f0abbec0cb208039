// Who is hit: a centre and a range become the set of targets.
#include "battle/rules/targets.h"

#include "battle/rules/attack.h"
#include "battle/rules/dolls.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>
#include <span>

namespace {

// By skill_range.
constexpr auto aims = sparse<ubyte, 33>({{skill_range::front_rank, aim::front_corner},
                                         {skill_range::front_two_ranks, aim::front_corner},
                                         {skill_range::back_rank, aim::back_corner},
                                         {skill_range::lane, aim::lane},
                                         {skill_range::own_lane, aim::own_lane},
                                         {skill_range::outer_lanes, aim::front_corner},
                                         {skill_range::four_corners, aim::front_corner},
                                         {skill_range::two_lanes, aim::lane},
                                         {skill_range::rank, aim::rank},
                                         {skill_range::outer_ranks, aim::front_corner},
                                         {skill_range::two_ranks, aim::rank},
                                         {skill_range::middle_cross, aim::middle},
                                         {skill_range::middle_diagonals, aim::middle},
                                         {skill_range::wide_middle, aim::middle},
                                         {skill_range::zigzag, aim::middle},
                                         {skill_range::one_marked, aim::at_liora}});

const Skill& selected_skill(const Rules& game) { return skill_data(game.selectSkillIdx); }

BattleItem selected_item(const Rules& game) { return row_or(btlItemDataTbl, chosen_item(game)); }

int selected_range(Rules& game)
{
    if (IsBtlSkillUse(game)) return selected_skill(game).range;
    if (game.btl_com_dat == command::item) return selected_item(game).range;
    return BtlNormalAttackRangeGet(game, BtlAttackChrIdxGet(game));
}

bool has_master(const Rules& game, int battler) { return game.btl_chr_flg2[battler] & mark2::stand_in; }

int battler_on(const Rules& game, int area)
{
    // Areas run on from one side to the other: those below grid_cells belong to the party and the
    // rest to the enemies, which are looked up separately.
    return area < grid_cells ? BtlAreaChrGet(game, area) : BtlEmyAreaIdxGet(game, area);
}

// Large enemies hold several cells and are hit once.
void add_pattern(Rules& game, int area, int range, int draw_reflection)
{
    // Cleared for each pattern, so an enemy hit by an earlier one can be added again.
    game.emySelSetChkTbl.fill(false);
    for (const int cell : cells_around(range, cell_of(area))) {
        const int battler = battler_on(game, grid_of(area) + cell);
        if (battler < 0 || !IsBtlTargetSetOk(game, battler)) continue;
        // exchange marks the enemy and tells whether it was marked before: an enemy on two cells
        // is added at the first and passed over at the second. The index counts from the first
        // enemy, so is_enemy has to be asked first.
        if (is_enemy(game, battler) && std::exchange(game.emySelSetChkTbl[battler - game.btl_ply_max], true)) continue;
        BtlTargetSet(game, battler, draw_reflection);
    }
}

int first_living(const Rules& game, int start, int end)
{
    for (int battler = start; battler < end; ++battler)
        if (game.btl_chr_hp[battler] > 0) return battler;
    return -1;
}

// Goes through area_emy_idx_tbl in its order, so where an enemy stands decides and not its number
// as in first_living. is_enemy keeps entries that name no enemy from being used as an index.
int first_living_by_area(const Rules& game)
{
    for (const int enemy : game.area_emy_idx_tbl)
        if (is_enemy(game, enemy) && game.btl_chr_hp[enemy] > 0) return enemy;
    return -1;
}

}

void BtlTargetReset(Rules& game)
{
    // Clears the used part alone, so the count must be read here before it is set to 0.
    std::fill_n(game.btl_tag_set_tbl.begin(), game.tag_set_idx_max, short{-1});
    game.tag_set_idx_max = 0;
    game.reflect_cnt = game.reflect_cnt_keep = 0;
}

short BtlTargetSet(Rules& game, int battler, int)
{
    constexpr int skills_of_princess[] = {321, 186};
    if (battler == -1) return -1;
    const auto used = std::span(game.btl_tag_set_tbl).first(game.tag_set_idx_max);
    // The first gap among the used entries, or the place right behind them. With 4, -1, 6 in use
    // the new target goes to place 1 and the count stays 3; without a gap it goes to place 3 and
    // the count becomes 4.
    const auto place = std::find(used.begin(), used.end(), -1) - used.begin();
    // A full list drops the target, though the answer is the same as for one that was stored.
    if (place == std::ssize(game.btl_tag_set_tbl)) return static_cast<short>(battler);
    game.btl_tag_set_tbl[place] = static_cast<short>(battler);
    if (std::ranges::count(skills_of_princess, game.selectSkillIdx))
        game.btl_hitogataPrincess_tag_tbl[0] = static_cast<short>(battler);
    game.tag_set_idx_max = static_cast<short>(std::max<long>(game.tag_set_idx_max, place + 1));
    return static_cast<short>(battler);
}

void BtlTargetSetRange(Rules& game, int area, int range, int draw_reflection)
{
    if (area < 0) return;
    const int actor = BtlAttackChrIdxGet(game);
    // A party member's normal attack puts the range of its equipment in place of the one passed
    // in; the changed range is also what btlTagRange keeps.
    range = BtlAttackRangeChangeCheck(game, actor, range);
    game.btlTagRange = static_cast<short>(range);

    const int start = area < grid_cells ? 0 : game.btl_ply_max;
    const int end = area < grid_cells ? game.btl_ply_max : game.btl_chr_max;
    const auto add_those = [&](int from, int to, auto&& is_reached) {
        for (int battler = from; battler < to; ++battler)
            if (is_reached(battler) && IsBtlTargetSetOk(game, battler)) BtlTargetSet(game, battler, draw_reflection);
    };
    switch (range) {
    case skill_range::one:
    case skill_range::user:
    case skill_range::one_marked: {
        const int battler = battler_on(game, area);
        if (battler >= 0 && IsBtlTargetSetOk(game, battler)) BtlTargetSet(game, battler, draw_reflection);
        break;
    }
    case skill_range::master: {
        const int battler = battler_on(game, area);
        if (battler >= 0)
            BtlTargetSet(game, has_master(game, battler) ? game.btl_master_idx[battler] : battler, draw_reflection);
        break;
    }
    case skill_range::neighbours:
        add_those(start, end,
                  [&](int battler) { return battler != actor && IsBtlAreaRinsetu(area, game.btl_chr_area[battler]); });
        break;
    case skill_range::all: add_those(start, end, [](int) { return true; }); break;
    case skill_range::both_sides: add_those(0, game.btl_chr_max, [](int) { return true; }); break;
    case skill_range::both_front_ranks:
        add_those(0, game.btl_chr_max, [&](int battler) {
            // The area is checked for being negative first, as rank_of needs a real one.
            return game.btl_chr_area[battler] >= 0 && rank_of(game.btl_chr_area[battler]) == 0;
        });
        break;
    default: add_pattern(game, area, range, draw_reflection);
    }
}

int BtlSkillTargetChk(const Rules& game, int area)
{
    // Moves the area to the cell its range starts from. With sides of three, cell 5 becomes 2 for
    // a lane (5 % 3) and 3 for a rank (5 / 3 * 3); the grid's own offset is added back. A range
    // without such an aim keeps the area.
    const int cell = cell_of(area), grid = grid_of(area);
    switch (row_or(aims, selected_skill(game).range)) {
    case aim::lane: return grid + cell % grid_side;
    case aim::rank: return grid + cell / grid_side * grid_side;
    // A negative area counts as 0, so the remainder cannot be negative.
    case aim::own_lane: return grid + std::max<int>(game.btl_chr_area[BtlAttackChrIdxGet(game)], 0) % grid_side;
    case aim::front_corner: return grid;
    case aim::middle: return grid + 4;
    case aim::back_corner: return grid + 6;
    }
    return area;
}

// Mode 0 replaces a fallen target with the first living one of its side, by number in the party
// and by area among enemies; mode 1 draws one. Other modes, and a target that still lives, give
// the target back.
short BtlChangeDeathTarget(Rules& game, int target, int mode)
{
    if (target < 0 || game.btl_chr_hp[target] > 0) return static_cast<short>(target);
    const int start = BtlTargetGroupStartGet(game, target), end = BtlTargetGroupEndGet(game, target);
    const int first = first_living(game, start, end);
    if (mode == 0) {
        const int living = start == 0 ? first : first_living_by_area(game);
        return static_cast<short>(living < 0 ? target : living);
    }
    if (mode != 1) return static_cast<short>(target);
    int drawn = target;
    for (int draws = 0; draws < 100; ++draws) {
        drawn = start + srnd(game) % (end - start);
        // The hundredth draw is never accepted here; it just becomes the answer when first says
        // nobody lives. The limit keeps a side without anyone standing from looping forever.
        if (draws < 99 && game.btl_chr_hp[drawn] > 0) return static_cast<short>(drawn);
    }
    return static_cast<short>(first < 0 ? drawn : first);
}

int BtlRandomChrGet(Rules& game, int mode)
{
    const int start = mode == 0 ? 0 : game.btl_ply_max, end = mode == 0 ? game.btl_ply_max : game.btl_chr_max;
    const auto stands = [&](int battler) { return game.btl_chr_hp_write[battler] > 0; };
    // Someone standing is looked for first: with nobody the answer is -1 before any draw, and
    // otherwise the find is there should 100 draws all miss. With 1 of 4 standing a draw hits at
    // about 25 percent.
    int first = start;
    while (first < end && !stands(first)) ++first;
    if (first == end) return -1;
    for (int draws = 0; draws < 100; ++draws)
        if (const int drawn = start + srnd(game) % (end - start); stands(drawn)) return drawn;
    return first;
}

int BtlNormalAttackRangeGet(Rules& game, int battler)
{
    const auto worn = [&](worn::Effect effect) { return soubi_kouka_chk(game, battler, effect) != 0; };
    if (worn(worn::hits_all) || game.nor_atk_all_flg) return skill_range::all;
    // Lane and rank together make everything, not a cross, and so must be settled before either
    // alone is. hits_square counts just when neither is worn.
    if (worn(worn::hits_lane)) return worn(worn::hits_rank) ? skill_range::all : skill_range::lane;
    if (worn(worn::hits_rank)) return skill_range::rank;
    return worn(worn::hits_square) ? skill_range::square : skill_range::one;
}

int BtlAttackRangeChangeCheck(Rules& game, int actor, int range)
{
    const bool strikes = game.btl_com_dat == command::attack && !is_enemy(game, actor);
    return strikes ? BtlNormalAttackRangeGet(game, actor) : range;
}

int BtlNormalAttackAreaChk(const Rules& game, int area)
{
    const int there = battler_on(game, area);
    if (there >= 0 && game.btl_chr_hp_write[there] > 0) return area;
    // When nobody stands on the area, the lowest area among the targets already set takes its
    // place, so the targets must be set before. Gaps of -1 are skipped, and without targets the
    // area stays.
    int lowest = -1;
    for (const int target : std::span(game.btl_tag_set_tbl).first(game.tag_set_idx_max))
        if (target >= 0 && (lowest < 0 || game.btl_chr_area[target] < lowest)) lowest = game.btl_chr_area[target];
    return lowest < 0 ? area : lowest;
}

int BtlAtkRangeTyepGet(Rules& game)
{
    const int range = selected_range(game);
    if (IsBtlSkillUse(game)) return row_or(aims, range);
    // Items compare by position between two ranges, so this rests on the order of skill_range; a
    // new range placed between lane and two_lanes would count as a lane.
    if (game.btl_com_dat == command::item)
        return range >= skill_range::lane && range <= skill_range::two_lanes   ? aim::lane
               : range >= skill_range::rank && range <= skill_range::two_ranks ? aim::rank
                                                                               : aim::any_cell;
    if (range == skill_range::square) return aim::square;
    return row_or(aims, range);
}

bool IsBtlAtkRangeTypeZen(Rules& game)
{
    const int range = selected_range(game);
    return range == skill_range::all ||
           (IsBtlSkillUse(game) && (range == skill_range::both_sides || range == skill_range::both_front_ranks));
}

bool IsBtlSkillTargetMeType(int range, bool neighbours)
{
    return range == skill_range::master || range == skill_range::user || range == skill_range::user_cross ||
           (neighbours && range == skill_range::neighbours);
}

bool IsTargetSetChr(const Rules& game, int battler)
{
    return std::ranges::count(std::span(game.btl_tag_set_tbl).first(game.tag_set_idx_max), battler) > 0;
}

bool IsBtlSkillUse(const Rules& game)
{
    return game.btl_com_dat == command::magic || game.btl_com_dat == command::physical;
}

int chosen_item(const Rules& game) { return row_or(game.have_item_list, game.itemIdx, -1); }

// A battler on whom the command would be wasted is no target.
static bool is_wasted_on(Rules& game, int battler)
{
    // A promise as strong as the new one makes it a waste: 50 waiting refuses 30 and 50 but lets
    // 80 through.
    const auto revives_already = [&](int percent) {
        return (game.btl_chr_flg[battler] & mark::revives) && game.btl_chr_rerays_value[battler] >= percent;
    };
    if (game.btl_com_dat == command::item) {
        const BattleItem item = selected_item(game);
        return item.special_effect() == skill_effect::wait_revive && revives_already(item.waiting_revive);
    }
    if (!IsBtlSkillUse(game)) return false;
    if (IsNonMeSkill(game.selectSkillIdx) && battler == actor_of(game)) return true;
    const Skill& skill = selected_skill(game);
    switch (skill.effect) {
    case skill_effect::strengthen_doll: return !is_doll(game, battler);
    case skill_effect::doll_turn_now: return !is_doll(game, battler, doll::shadow);
    case skill_effect::copy_doll: return !is_doll(game, battler, doll::princess);
    case skill_effect::wait_revive: return revives_already(skill.value);
    default: return false;
    }
}

bool IsBtlTargetSetOk(Rules& game, int battler)
{
    if (is_wasted_on(game, battler)) return false;
    const bool member = battler < members_of(game), enemy = is_enemy(game, battler); // fallen dolls are gone
    const bool revives = IsRevivalUseOk(game);
    // Whoever lives is fine unless the command revives or the battler is the one kibako_idx names
    // while kibako_open_flg is set; a fallen member or enemy is fine for a command that revives.
    // What is left goes to the last two checks.
    if (IsBtlAliveChr(game, battler)) {
        const bool opens = game.kibako_open_flg && game.kibako_idx == battler;
        if (!opens && !revives) return true;
    } else if (revives && (member || enemy)) {
        return true;
    }
    // Some help those who stand and those who lie.
    if (IsBtlSkillUse(game)) return selected_skill(game).effect == skill_effect::heal_or_revive && (member || enemy);
    return game.btl_com_dat == command::item && item_data(chosen_item(game)).effect == item_use::medicine && member;
}

bool IsNonMeSkill(int skill)
{
    constexpr int not_on_user = -6;
    return skill_data(skill).value2 == not_on_user;
}

bool IsRevivalUseOk(Rules& game)
{
    if (IsBtlSkillUse(game)) return selected_skill(game).effect == skill_effect::revive;
    return game.btl_com_dat == command::item && item_data(chosen_item(game)).effect == item_use::revive;
}

bool IsBtlAliveChr(const Rules& game, int battler)
{
    // A battler whose revival is planned counts as alive during an act over, even at 0 HP.
    return game.btl_chr_hp[battler] > 0 || IsRevivalExpected(game, battler);
}

bool IsRevivalExpected(const Rules& game, int battler)
{
    return game.isActOver && (game.btl_chr_flg3[battler] & mark3::revival_planned);
}

static bool helps_a_doll(const Rules& game, int battler)
{
    constexpr std::array never_helped{doll::ghost_frog, doll::locking_frog};
    // -1, which is no battler, passes as well and is sorted out before it could serve as an index.
    return battler == -1 || (is_doll(game, battler) && !is_one_of(game.btl_hitogata_idx[battler], never_helped));
}

static bool skill_has_effect_on(const Rules& game, int skill, int battler)
{
    const auto& [range, effect] = std::pair(skill_data(skill).range, skill_data(skill).effect);
    if (effect == skill_effect::summon) return helps_a_doll(game, battler);
    if (range != skill_range::one && range != skill_range::two_deep) return true;
    // Both sides equal means a mismatch: a living target with revive, or a fallen one with
    // anything else.
    if (IsBtlAliveChr(game, battler) == (effect == skill_effect::revive)) return false;
    return !is_doll(game, battler) || IsBtlHitogataSkillEffective(skill, battler);
}

static bool item_has_effect_on(const Rules& game, int item, int battler)
{
    const BattleItem in_battle = row_or(btlItemDataTbl, item);
    if (in_battle.effect & battle_item::summon_doll) return helps_a_doll(game, battler);
    if (in_battle.range != skill_range::one) return true;
    const int use = item_data(item).effect;
    const bool alive = IsBtlAliveChr(game, battler);
    // The living refuse items that revive; the fallen accept those and medicine.
    if (alive ? use == item_use::revive : use != item_use::revive && use != item_use::medicine) return false;
    if (is_doll(game, battler)) return false;
    constexpr int heals = battle_item::restore_hp | battle_item::medicine_half | battle_item::medicine_full;
    // An untouchable target still takes items that restore HP or work as medicine.
    return !(game.btl_chr_flg2[battler] & mark2::untouchable) || (in_battle.effect & heals);
}

// The number in what belongs to a skill or an item, as the command says; other commands answer
// true without reading it.
bool IsBtlOneTargetKoukaEffective(Rules& game, int what, int battler)
{
    if (IsBtlSkillUse(game)) return skill_has_effect_on(game, what, battler);
    return game.btl_com_dat != command::item || item_has_effect_on(game, what, battler);
}

bool IsBtlSkillNotTarget(Rules& game, int target)
{
    const skill_effect::Kind effect = selected_skill(game).effect;
    if (effect == skill_effect::revive || effect == skill_effect::heal_or_revive) return has_master(game, target);
    return game.btl_chr_hp[target] < 1;
}

bool IsKyouseiKeyOn(Rules& game, int battler)
{
    if (battler == -1 || (IsBtlSkillUse(game) && selected_skill(game).range <= skill_range::user)) return false;
    // Tries the targeting out for real and puts the list back afterwards. The copy covers the used
    // entries alone, so the count has to be kept with it.
    const short kept = game.tag_set_idx_max;
    std::copy_n(game.btl_tag_set_tbl.begin(), kept, game.btl_tag_set_tbl_keep.begin());
    BtlTargetReset(game);
    BtlTargetSetRange(game, game.btl_chr_area[battler], selected_range(game), 0);
    const bool hits = game.tag_set_idx_max > 0;
    // Clears what the trial left before the old list returns: with 2 kept and 5 tried, places 2 to
    // 4 would otherwise still hold battlers.
    BtlTargetReset(game);
    std::copy_n(game.btl_tag_set_tbl_keep.begin(), kept, game.btl_tag_set_tbl.begin());
    game.tag_set_idx_max = kept;
    return hits;
}
