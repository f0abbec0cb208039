// The enemies of a battle: they are chosen, get their places, a few of them grow or hurry, and then they stand there.
#include "battle/rules/enemies/making.h"
#include "battle/rules/dolls.h"
#include "battle/rules/requests.h"
#include "core/random.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/enemy_groups.h"
#include "data/enemy_models.h"
#include "data/enemy_thinking.h"
#include "extras/extras.h"
#include "script/script.h"

#include <algorithm>

namespace {

// Builds the enemies of a battle in two passes. make_enemies first picks the group, then
// place_enemies finds an area for each and rolls who is big or fast; after that the grid is
// cleared and make_enemy creates the battlers with rates that depend on those marks. An enemy's
// number is its rank among the occupied entries of now_monster_group_tbl, and both passes rely on
// that. Groups, areas and rolls are kept per battle of a chain, so that a battle fought again
// reads them instead of rolling.
constexpr int most_enemies = 9, first_area = 9;
constexpr int hardest = 3;

bool has_formation(const Rules& game) { return battle_of(game) >= random_groups; }

int group_size(const Rules& game)
{
    return static_cast<int>(
        std::ranges::count_if(game.now_monster_group_tbl, [](int monster) { return monster >= 0; }));
}

void choose_group(Rules& game)
{
    const int battle = battle_of_chain(game);
    BtlEmyDatainit(game);
    // The kept table is indexed by the battle's place in its chain, while BtlEmyGroupSet wants the
    // battle number itself.
    if (is_fought_again(game)) {
        for (int i = 0; i < most_enemies; ++i)
            game.now_monster_group_tbl[i] = game.now_monster_group_keep_tbl[i][battle];
        return;
    }
    BtlEmyGroupSet(game, battle_of(game));
    for (int i = 0; i < most_enemies; ++i) game.now_monster_group_keep_tbl[i][battle] = game.now_monster_group_tbl[i];
}

// --- First all get their places: who finds none isn't made ---

int find_area(Rules& game, int enemy, int position, int count)
{
    // In a formation the position is the place: position 4 is area 13. It is neither looked up nor
    // kept.
    if (has_formation(game)) return first_area + position;
    short& kept = game.kp_mon_set_area_tbl[enemy][battle_of_chain(game)];
    if (!is_fought_again(game)) {
        const int size = game.monster_dat_tbl[enemy][monster_column::size];
        // A result without room is kept as well, so a replay leaves out the same enemies.
        kept = static_cast<short>(BtlEmySetAreaGet(game, size, enemy, count));
    }
    return kept;
}

// A replay has what was rolled the first time.
bool becomes(Rules& game, Array<bool, 9, 3>& kept, int enemy, int one_in, int one_in_when_hardest)
{
    bool& result = kept[enemy][battle_of_chain(game)];
    const int sides = game.scr_flg[flag.difficulty] == hardest ? one_in_when_hardest : one_in;
    // A remainder of 0 is one case in `sides`, for example 1 in 35, or 1 in 30 on the hardest
    // setting.
    if (!is_fought_again(game)) result = srnd(game) % sides == 0;
    return result;
}

void grow(Rules& game, int enemy)
{
    const int size = game.monster_dat_tbl[enemy][monster_column::size];
    const bool takes_much_room = size >= enemy_size::two_deep && size <= enemy_size::lane;
    auto& scale = game.btl_chr_scale[game.btl_ply_max + enemy];
    for (int axis : {0, 1}) scale[axis] *= takes_much_room ? 1.05f : 1.1f;
    // The mark outlasts this pass: rates_of_battle and BtlJyouchuuKoukaChk read it when the enemy
    // is made.
    game.btl_chr_flg2[game.btl_ply_max + enemy] |= mark2::big;
    game.big_emy_flg = game.emy_heni_flg = true;
    // A lower score makes it less likely that the battle counts as a clear case.
    game.btl_short_cut_num -= 10;
}

void hurry(Rules& game, int enemy)
{
    game.btl_chr_flg2[game.btl_ply_max + enemy] |= mark2::fast;
    game.emy_heni_flg = true;
    game.btl_short_cut_num -= 5;
}

int place_enemies(Rules& game)
{
    const int count = group_size(game);
    int enemy = 0;
    bool one_is_big = false;
    for (int position = 0; position < most_enemies; ++position) {
        // Empty positions don't use up an enemy number; monster_dat_tbl is read by that number,
        // not by position.
        if (game.now_monster_group_tbl[position] < 0) continue;
        const int area = find_area(game, enemy, position, count);
        if (area < 0) continue; // it tries again in place of the next one, and the last one stays away
        const int battler = game.btl_ply_max + enemy;
        game.mon_set_area_tbl[enemy] = static_cast<short>(area);
        // The area is taken at once, so that the search for the next enemy sees it as occupied.
        BtlEmyAreaDataSet(game, area, battler, game.monster_dat_tbl[enemy][monster_column::size]);
        set_scale(game, battler, game.monster_dat_tbl[enemy]);
        game.big_emy_flg = false;
        if (game.normalBtlMode && variants_appear(game)) {
            // Once one is big, the others are not asked, in a replay either, so entries that were
            // not rolled are never read.
            if (!one_is_big && becomes(game, game.kp_big_emy_flg, enemy, 35, 30)) grow(game, enemy), one_is_big = true;
            if (becomes(game, game.kp_idaten_emy_flg, enemy, 25, 20)) hurry(game, enemy);
        }
        // set_scale has stored the size before growth, so the copy has to be renewed after grow.
        game.btl_chr_scale_kp[battler] = game.btl_chr_scale[battler];
        game.btl_emy_max_lv = std::max(game.btl_emy_max_lv, game.btl_emy_lv[enemy]);
        ++enemy;
    }
    return enemy;
}

// How far the party is above them: a clear case need not be fought out.
void rate_battle(Rules& game, int enemies)
{
    const int rate = row_or(emy_lv_late, game.scr_flg[flag.difficulty], 100);
    game.btl_emy_max_lv = static_cast<short>(game.btl_emy_max_lv * rate / 100);
    // It adds to what grow and hurry have already taken off. A party of 3 with average level 30
    // against 2 enemies of at most level 20 gains 10 + 1 = 11; a big enemy's 10 leaves 1 of that.
    game.btl_short_cut_num += game.btl_chr_lv_ave - game.btl_emy_max_lv + game.btl_ply_max - enemies;
    // The copy is taken before the next step may set the score to 0, so it holds the rating even
    // when no shortcut is offered.
    game.btl_short_cut_num_keep = game.btl_short_cut_num;
    const bool wanted = game.sys_save[option.battle_shortcut] & 1;
    if (!game.normalBtlMode || !wanted || game.mayose_btl_flg) game.btl_short_cut_num = 0;
}

// --- Then they are made ---

int final_area(const Rules& game, int enemy, int position, int count)
{
    const int size = game.monster_dat_tbl[enemy][monster_column::size];
    // Whoever is alone in the group's first position gets a fixed place that suits its size,
    // whatever the first pass found.
    if (count <= 1 && position == 0 && size != enemy_size::raised_cell) return place_of_only_one(size);
    return size == enemy_size::whole_grid ? first_area + 5 : game.mon_set_area_tbl[enemy];
}

EnemyRates rates_of_battle(const Rules& game, int enemy, int monster)
{
    constexpr int everyone_is_mighty = 29, last_mighty_battle = 49;
    const int battle = battle_of(game);
    if (game.scr_flg[everyone_is_mighty] && battle >= 1 && battle <= last_mighty_battle)
        return {.hp = 2'000'000, .sp = 1'000'000, .str = 100'000, .def = 10'000, .spd = 1'000'000};
    if (game.scr_flg[flag.arena] && battle != special_battle::zetsu) {
        // Rank 5 gives 5 * 8 + 100 = 140 per cent for everything. This returns early, so marks for
        // big or fast don't count here.
        const int rate = game.scr_hensu[word.arena_rank] * 8 + 100;
        return {.hp = rate, .sp = rate, .str = rate, .def = rate, .spd = rate};
    }
    EnemyRates rates = rates_at(game, game.monster_dat_tbl[enemy], monster);
    const int marks = game.btl_chr_flg2[game.btl_ply_max + enemy];
    if (marks & mark2::big) {
        // From rates of 100 a big one gets 300 for HP, 200 for SP, strength and defence, and 70
        // for speed. If it is fast too, 70 * 250 / 100 makes 175.
        rates.hp *= 3;
        for (int* rate : {&rates.sp, &rates.str, &rates.def}) *rate *= 2;
        rates.spd = rates.spd * 70 / 100;
    }
    if (marks & mark2::fast) rates.spd = rates.spd * 250 / 100;
    return rates;
}

// Boxes, shells and nuts wait until somebody opens them.
void become_treasure(Rules& game, int enemy)
{
    short& speed = game.btl_chr_agl[game.btl_ply_max + enemy];
    BtlEmyTakaraItemSet(game, enemy);
    // The speed is saved before it is set to 0, or it would be lost.
    game.takara_spd[enemy] = speed;
    speed = 0;
    ++game.takara_num;
    game.emy_taru_iwa_flg = true;
}

void make_enemy(Rules& game, int enemy, int monster, int area)
{
    constexpr int nothing_to_steal = 3;
    const MonsterRecord& record = game.monster_dat_tbl[enemy];
    NewBattler made = strengthened(record, rates_of_battle(game, enemy, monster));
    made.area = area;
    mon_zukan_set(game, monster);
    const int battler = BtlChrMake(game, made);
    game.steal_end_chk[enemy][nothing_to_steal] = true;
    BtlEmyAreaDataSet(game, area, battler, made.size);
    // Skill sets are counted from 1 in the record, and 0 means none: set 1 is entry 0.
    if (const int set = record[monster_column::skill_set]) BtlEmySkillSet(game, enemy, set - 1);
    game.btl_emy_no[enemy] = static_cast<short>(monster);
    if (record[monster_column::traits] & monster_trait::treasure)
        become_treasure(game, enemy);
    else if (record[monster_column::traits] & monster_trait::opens_at_once && !is_quick_battle(game))
        BtlEmyAnimationSet(game, enemy, enemy_motion::box, 0, 0);
    choose_mind(game, enemy, record[monster_column::mind]);
    game.btl_emy_zoku[enemy] = static_cast<sbyte>(record[monster_column::element]);
    game.btl_emy_syuzoku[enemy] = static_cast<sbyte>(record[monster_column::race]);
    // This comes after the battler exists and carries its marks, since it adds to its flags by its
    // record and by whether it is big.
    BtlJyouchuuKoukaChk(game, battler);
    ++game.btl_emy_max;
}

}

void set_scale(Rules& game, int battler, const MonsterRecord& record)
{
    constexpr float usual_size = 4;
    // A record's scale of 25 gives 25 * 4 / 100 = 1. A mirrored model gets -1 across, and grow
    // keeps that sign because it multiplies.
    const float scale = static_cast<float>(record[monster_column::scale]) * usual_size / 100;
    const bool mirrored = row_or(enemy_model_data, record[monster_column::image] & 0xFF).mirrored;
    game.btl_chr_scale[battler] = game.btl_chr_scale_kp[battler] = {mirrored ? -scale : scale, scale, 1};
}

void choose_mind(Rules& game, int enemy, int mind)
{
    game.btl_emy_thk[enemy] = static_cast<short>(mind);
    const auto& ways = btl_emy_tag_thk_tbl[0];
    // The ways are tried in order, each with a roll of its own, and the first that succeeds is
    // taken. If none does, it is the first way.
    const auto found = std::ranges::find_if(ways, [&](const AimChance& way) { return by_chance(game, way.chance); });
    game.btl_emy_tag_thk[enemy] = (found == ways.end() ? *ways.begin() : *found).way;
}

void BtlEmyNameSet(Rules& game)
{
    int enemy = 0;
    // Names are packed without gaps, so that they go by enemy number.
    for (const int monster : game.now_monster_group_tbl)
        if (monster >= 0) game.btl_emy_name[enemy++] = get_pname_chg(game, row_or(monster_name_tbl, monster));
}

void make_enemies(Rules& game)
{
    choose_group(game);
    BtlEmySet(game);
    BtlEmyNameSet(game);
    BtlEmyAreaDataDeleteAll(game);
    game.btl_emy_max_lv = 0;
    game.emy_heni_flg = game.emy_taru_iwa_flg = game.big_emy_flg = false;
    const int placed = place_enemies(game);
    rate_battle(game, placed);

    game.takara_num = 0;
    // The first pass filled the grid with areas that final_area may change, so it is emptied
    // before the enemies enter it for good.
    BtlEmyAreaDataDeleteAll(game);
    const int count = group_size(game);
    int enemy = 0;
    // An enemy that found no place was tried again at the next position, so those placed are the
    // first `placed` of the group. Walking from the start and stopping there gives each the record
    // it was placed with.
    for (int position = 0; position < most_enemies && enemy < placed; ++position) {
        const int monster = game.now_monster_group_tbl[position];
        if (monster < 0) continue;
        make_enemy(game, enemy, monster, final_area(game, enemy, position, count));
        ++enemy;
    }
}
