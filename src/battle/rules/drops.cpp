// What the fallen leave behind, decided as they fall, and what their fall counts for.
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/skills.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_effects.h"
#include "data/battle_grid.h"
#include "data/encounters.h"
#include "data/enemy_groups.h"
#include "data/equipment.h"
#include "data/new_pieces.h"
#include "data/quests.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "field/field.h"
#include "party/party.h"
#include "party/pieces.h"

#include <algorithm>

namespace {

// give refuses once the count has reached 54, so entries 0 to 53 are open to it.
constexpr int most_entries = 53; // later ones leave room for what the victory itself adds
// Drop 0 is the common one, 1 the rare and 2 the very rare; the number is also the offset of its
// column in the monster's row.
constexpr int drops = 3;

// One enemy's chances, tried one after the other until something drops.
struct DropRoll {
    Rules& game;
    int enemy;

    int item(int drop) const
    {
        return row(game.monster_dat_tbl, enemy - game.btl_ply_max)[monster_column::drops + drop];
    }
    bool has(int drop) const { return item(drop) >= 0; }
    bool is_piece(int drop) const { return store_of(item(drop)) != nullptr; }
    // False means that nothing was left behind, which lets the caller try its next chance.
    bool give(int drop, int place = 0)
    {
        if (!has(drop) || game.get_item_cnt > most_entries) return false;
        BtlEmyItemDropSet(game, enemy, drop, place);
        return true;
    }

    bool usual()
    {
        const int hits = game.over_kill_num[enemy]; // on one who had fallen already
        // No hit or one after the fall leaves 20 per cent, two make 21 and five 24; finder is
        // added on top.
        const int chance = (hits < 2 ? 20 : hits + 19) + PassiveParamGet(game, actor_of(game), passive::finder);
        if (!by_chance(game, chance)) return false;
        const bool towards_rare = srnd(game) % 100 <= 49;
        // Low is good, so the ability is subtracted and may take luck below zero. In the rare half
        // a failure leaves nothing; the other half falls back on the common drop when the very
        // rare one is not won.
        const int luck = srnd(game) % 100 - FarstRoleKoukaGet(game, actor_of(game), role_ability::finds_rare);
        const DropChance& percent = btl_drop_rnd_tbl[difficulty_of(game)];
        if (towards_rare) return luck < percent.rare && give(1);
        return give(luck < percent.very_rare ? 2 : 0);
    }

    bool of_story_enemy()
    {
        const bool first = give(1);
        // Both are tried before the answer is formed, for a story enemy can leave two things. The
        // second lies at place 1 only if the first has taken place 0.
        const bool second = difficulty_of(game) >= 2 && give(0, first ? 1 : 0);
        return first || second;
    }

    bool by_equipment()
    {
        // The effects are tried in turn and the first thing left ends the search. This one gives
        // the rare drop in 80 of 100 cases, otherwise the very rare one.
        if (by_chance(game, soubi_kouka_chk(game, -1, worn::rare_or_rarest_drops)) && give(by_chance(game, 80) ? 1 : 2))
            return true;
        if (by_chance(game, soubi_kouka_chk(game, -1, worn::rarest_drops)) && give(2)) return true;
        return by_chance(game, soubi_kouka_chk(game, -1, worn::rare_drops)) && give(1);
    }

    bool one_more()
    {
        int chance = soubi_kouka_chk(game, actor_of(game), worn::extra_drop);
        const Skill& skill = skill_data(game.selectSkillIdx);
        if (skill.effect == skill_effect::finds_more) chance += skill.value3;
        const bool lucky = by_chance(game, chance);
        if (!lucky && !game.btl_drop_kakutei_flg) return false;
        const int luck = srnd(game) % 100;
        // 70 in 100 start at the common drop, 25 at the rare and 5 at the very rare. If that one
        // cannot be given the next rarer is tried, never a more common one.
        for (int drop = luck <= 69 ? 0 : luck <= 94 ? 1 : 2; drop < drops; ++drop)
            if (give(drop)) return true;
        return false;
    }

    // Variants are more likely to leave weapons and armour.
    bool piece_of_variant()
    {
        constexpr std::array<std::array<int, 2>, 4> more{{{0, 0}, {2, 4}, {3, 6}, {8, 16}}};
        const int marks = game.btl_chr_flg2[enemy];
        // The index adds 1 for fast and 2 for big. An enemy that is both has 9 per cent for a very
        // rare piece, 19 for a rare and 10 for a common one; a plain enemy has 1, 3 and 10.
        const auto& [very_rare, rare] = more[(marks & mark2::fast ? 1 : 0) + (marks & mark2::big ? 2 : 0)];
        const std::array<int, drops> chance{10, rare + 3, very_rare + 1};
        for (int drop = drops - 1; drop >= 0; --drop)
            if (is_piece(drop) && by_chance(game, chance[drop])) return give(drop);
        return false;
    }
};

bool is_hunted(const Rules& game, const QuestTarget& quest, int monster, int area)
{
    constexpr int first_mission = 150;
    if (game.scr_flg[quest.state_flag] != 1) return false;
    // Below 150 the target is a monster's number. From there on it is the index of a word that
    // holds a bestiary area, and whatever falls in that area counts once the daily quest is
    // accepted.
    if (quest.quest < first_mission) return quest.target == monster;
    return area >= 0 && area < encounter_areas &&
           game.scr_hensu[word.daily_accepted[quest.quest - first_mission]] == 1 &&
           row(encounter_area_data, area).bestiary_area == game.scr_hensu[quest.target];
}

void count_for_quests(Rules& game, int enemy)
{
    const int area = nearest_encounter_area(game); // a pillar in a clearing calls them, too
    // Only the first quest that matches counts the fall, so the order of sub_quest_mon_cnt
    // matters.
    const auto quest = std::ranges::find_if(
        sub_quest_mon_cnt, [&](const QuestTarget& row) { return is_hunted(game, row, monster_of(game, enemy), area); });
    if (quest == sub_quest_mon_cnt.end()) return;
    if (sbyte& count = game.scr_flg[quest->counter_flag]; count < quest->count) ++count;
}

}

bool nothing_is_won_here(const Rules& game)
{
    return game.scr_flg[flag.arena] != 0 || is_one_of(battle_of(game), without_prize);
}

void BtlEmyDropItemSet(Rules& game, int battler)
{
    if (game.get_item_cnt > most_entries || nothing_is_won_here(game)) return;
    DropRoll roll{game, battler};
    // One success is enough: equipment, the extra drop and the variant's pieces come into play
    // only when this has left nothing.
    if (game.normalBtlMode ? roll.usual() : roll.of_story_enemy()) return;
    if (!roll.by_equipment() && !roll.one_more()) roll.piece_of_variant();
}

namespace {

// It glitters beside whoever lost it until the battle ends or somebody comes to stand there.
void show_drop(Rules& game, int battler, int drop, int place)
{
    constexpr int vanishes = 1, steps_until_then = 66;
    const int entry = game.get_item_cnt;
    KeptEffect& effect = game.getItemEfeObj[entry];
    effect = keep_effect(game, BtlDropItemEffectNoGet(game.getItem[entry], drop), battler, row(dropPosOfs, place));
    // An effect that is to vanish by itself is not noted in a cell.
    if (game.sys_save[option.drops_shown] == vanishes) return end_effect_in(game, effect, steps_until_then);
    BtlEmyDropEfectAreaSet(game, game.btl_chr_size[battler], game.btl_chr_area[battler]);
}

}

void BtlEmyItemDropSet(Rules& game, int battler, int drop, int place)
{
    const int entry = game.get_item_cnt;
    if (entry < 0 || entry >= static_cast<int>(game.getItem.size())) return;
    const auto& record = row(game.monster_dat_tbl, battler - game.btl_ply_max);
    game.getItem[entry] = static_cast<short>(record[monster_column::drops + drop]);
    // An enemy of level 50 at a rate of 120 leaves a thing of level 60.
    game.getItemEmyLv[entry] = static_cast<short>(game.btl_chr_lv[battler] * lv_rate_tbl[difficulty_of(game)] / 100);
    game.getItemRareLv[entry] = static_cast<short>(drop);
    game.getItemKillChrIdx[entry] = static_cast<short>(actor_of(game));
    game.getSlotKyoukaFlg[entry] = drop == 0 && soubi_kouka_chk(game, actor_of(game), worn::better_slots, 1) != 0;
    show_drop(game, battler, drop, place);
    // Comes last, because show_drop and BtlEmyDropEfectAreaSet find the entry being filled by this
    // same count.
    ++game.get_item_cnt;
}

void BtlEmyDropEfectAreaSet(Rules& game, int size, int cell)
{
    auto& cells = game.getItemEfeArea[game.get_item_cnt];
    cells[0] = cell + (size == enemy_size::lane ? 3 : size == enemy_size::rank ? 1 : 0);
    if (size == enemy_size::two_deep) cells[1] = cell;
}

void BtlEmyKnockOutTypeCounterAdd(Rules& game, int battler)
{
    constexpr int big_ones = 974, hard_ones = 4207, fast_ones = 4557, all = 1260; // play records
    constexpr int fells_big_ones = 36, fells_fast_ones = 38, fells_any = 25;      // missions
    const int marks = game.btl_chr_flg2[battler];
    // Big ones count only in normalBtlMode, while the fast ones below count in every battle.
    if (game.normalBtlMode && marks & mark2::big) {
        Update_Counter(game, big_ones, 1);
        PanelMissionCounterAdd(game, fells_big_ones, 1);
    }
    if (game.btl_chr_def[battler] < 0) Update_Counter(game, hard_ones, 1);
    if (marks & mark2::fast) {
        Update_Counter(game, fast_ones, 1);
        PanelMissionCounterAdd(game, fells_fast_ones, 1);
    }
    Update_Counter(game, all, 1);
    PanelMissionCounterAdd(game, fells_any, 1);
    // A doll counts among the fallen above, but not for quests.
    if (!is_doll(game, battler)) count_for_quests(game, battler);
}

bool IsBtlEnemyTakarabako(const Rules& game, int battler)
{
    if (!is_enemy(game, battler) || is_doll(game, battler)) return false;
    return traits_of(game, battler) & monster_trait::treasure && !is_mimic(monster_of(game, battler));
}

bool IsRrevivalSkillUseBtl(const Rules& game) { return is_one_of(battle_of(game), revivalSkillUseEmyGroup); }

int LivingChrGet(const Rules& game)
{
    // Dolls on the party's side are found as well. The answer 0 also comes when nobody stands, so
    // it does not prove that battler 0 is alive.
    for (int i = 0; i < game.btl_ply_max; ++i)
        if (game.btl_chr_hp_write[i] > 0) return i;
    return 0;
}
