// Thousands of battles between random parties and random groups, fought to their end without a screen: by themselves,
// and by a player who presses whatever there is.
#include "app/new_game.h"
#include "battle/battle.h"
#include "battle/flow/flow.h"
#include "battle/rules/rewards.h"
#include "battle/rules/simulate.h"
#include "core/keys.h"
#include "data/battle_commands.h"
#include "data/enemy_groups.h"
#include "data/enemy_thinking.h"
#include "enemies_fixture.h"
#include "game_fixture.h"
#include "party/party.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <random>
#include <thread>

namespace {

constexpr int tactics = 1174; // words of scr_hensu, by character

// Monsters with every mind there is, each with its skills; boxes and nuts among them.
std::vector<sbyte> lively_parameters()
{
    // The file has 4 bytes in front, then a row of 15 numbers for each monster, 4 bytes a number
    // with the lowest first. The mind of monster 2 starts at 4 + 4 * (15 * 2 + 12) = 172.
    constexpr int columns = 15, mind = 12, skill_set = 13, traits = 14;
    std::vector<sbyte> file = plain_parameters();
    const auto set = [&](int monster, int column, int value) {
        for (int byte = 0; byte < 4; ++byte)
            file[4 + 4 * (columns * monster + column) + byte] = static_cast<sbyte>(value >> 8 * byte);
    };
    // Minds are dealt round in turn, starting again at 0 after the last. Skill sets count from 1,
    // so monster 0 has set 1, and monsters beyond the table get 0.
    for (int monster = 0; monster < monster_count; ++monster) {
        set(monster, mind, monster % static_cast<int>(btl_emy_thk_tbl.size()));
        set(monster, skill_set, monster < static_cast<int>(monster_skill_tbl.size()) ? monster + 1 : 0);
        if (monster >= 192 && monster <= 206) set(monster, traits, monster_trait::treasure);
    }
    return file;
}

// A party as no player would have it: any members on any cells, any level, whatever can be worn, half of all skills.
void make_random_party(gameSystem& game, std::minstd_rand& chance)
{
    // Gives 0 to end - 1; end must be above zero.
    const auto below = [&](int end) { return static_cast<int>(chance() % static_cast<unsigned>(end)); };
    game.item_chk_cnt = 1;
    game_data_init(game);
    for (const BattleLesson& lesson : chart_chk_tbl) game.scr_flg[lesson.flag] = 1;
    game.scr_flg[flag.difficulty] = static_cast<sbyte>(below(4));
    game.scr_hensu[word.story] = static_cast<short>(below(200));
    game.scr_hensu[word.battles_won] = 1;
    std::array<short, 4> heroes{0, 1, 2, 3}, slots{0, 1, 2, 3};
    std::shuffle(heroes.begin(), heroes.end(), chance);
    std::shuffle(slots.begin(), slots.end(), chance);
    // Only as many cells as there are members are filled below, so the others must be emptied
    // first. Taking the first few of two shuffled lists keeps members and cells from coming up
    // twice.
    std::fill_n(&game.scr_hensu[word.formation], 4, short{-1});
    const int members = 1 + below(4);
    for (int i = 0; i < members; ++i) {
        const int hero = heroes[i];
        game.scr_hensu[word.formation[slots[i]]] = static_cast<short>(hero);
        game.scr_hensu[word.level[hero]] = static_cast<short>(below(100));
        lvup_dat_set(game, hero, 2);
        for (int slot = 0; slot < 5; ++slot) {
            // The item lies between this slot's first number and the next one's, both included:
            // slot 0 gets 75 + below(46), so 75 to 120. The index stops at 3, which leaves slots 3
            // and 4 a range of one, always 210.
            constexpr std::array first{75, 120, 167, 210, 210, 438};
            item_soubi_sub(game, slot, -1, hero, first[slot] + below(first[std::min(slot + 1, 3)] - first[slot] + 1), 0,
                           2);
        }
        all_stat_add(game, hero, 0);
        // Skills are kept as bits, 27 words to a hero, and the low 16 bits of a random number set
        // about one in two. This i hides the outer one; the place goes by hero.
        for (int i = 0; i < 27; ++i) game.scr_hensu[word.skills[27 * hero + i]] = static_cast<short>(chance());
        // Hero 2 gets a role from 20 to 29. The words lie by slot first, with four heroes to a
        // slot.
        for (int slot = 0; slot < 3; ++slot)
            game.scr_hensu[word.role_slot[4 * slot + hero]] = static_cast<short>(10 * hero + below(10));
        game.scr_hensu[tactics + hero] = static_cast<short>(below(6));
    }
    for (int item = 0; item < 75; ++item) item_set(game, item, below(4), 0);
    hen_player_reset(game);
}

// Whoever stands has a cell, and so has each member who fell: that's where revivals are aimed at.
std::string fault_on_grid(const Rules& game)
{
    std::array<bool, 18> taken{};
    for (int i = 0; i < game.btl_chr_max; ++i) {
        // Members come first and the party's empty places after them: with btl_ply_max 4 and
        // btl_ply_kara_num 2, battlers 0 and 1 are members. Empty places and fallen enemies are
        // passed over.
        const bool member = i < game.btl_ply_max - game.btl_ply_kara_num;
        if (game.btl_chr_hp[i] <= 0 && !member) continue;
        const int area = game.btl_chr_area[i];
        if (area < 0) return "battler " + std::to_string(i) + " has no cell";
        // Enemies' cells start at 9, and area_emy_idx_tbl tells who stands on each. Both records
        // must agree, or a blow at a cell would reach someone else.
        if (i >= game.btl_ply_max && game.area_emy_idx_tbl[area - 9] != i) return "an enemy's cell is another's";
        // The exchange marks the cell and tells whether it was marked before, so the second
        // battler on it is caught. A fallen member still holds a cell here.
        if (std::exchange(taken[area], true)) return "two stand on one cell";
    }
    return "";
}

// What is wrong with the record between two turns; empty when all is well.
std::string fault_of(const Rules& game)
{
    // Requests lie in the first dam_req_idx_max rows; a target of 0 or more behind them is one
    // that the count has lost.
    if (std::any_of(game.req_dam_tbl.begin() + game.dam_req_idx_max, game.req_dam_tbl.end(),
                    [](const auto& row) { return row[request::target] >= 0; }))
        return "damage was forgotten";
    int fallen = 0, fallen_party = 0;
    for (int i = 0; i < game.btl_chr_max; ++i) {
        const std::string who = "battler " + std::to_string(i);
        if (game.btl_chr_hp[i] > game.btl_chr_hp_max[i] || game.btl_chr_hp[i] < 0) return who + " has impossible HP";
        // The maximum may be below zero; the limit is then 0.
        if (game.btl_chr_sp[i] > std::max(game.btl_chr_sp_max[i], 0)) return who + " has more SP than it can";
        if (game.btl_chr_hp[i] > 0) continue;
        ++fallen;
        // Empty places of the party have an index below btl_ply_max too, so with no HP they count
        // among its fallen.
        fallen_party += i < game.btl_ply_max;
    }
    // An enemy leaves three things at most: after two deaths, 6 is still right and 7 is not.
    if (game.get_item_cnt > 3 * game.btl_emy_death_cnt) return "more was won than the fallen carried";
    if (game.btl_ply_death != fallen_party) return "the party's fallen are miscounted";
    if (game.btl_chr_death != fallen) return "the fallen are miscounted";
    std::array<bool, 18> queued{};
    // Only as many entries count as battlers stand: of 7 with 2 fallen, the first 5. As these must
    // be alive and all different, nobody who stands can be left out.
    for (int i = 0; i < game.btl_chr_max - fallen; ++i) {
        const int battler = game.btl_act_que_tbl[i];
        if (battler < 0 || battler >= game.btl_chr_max || game.btl_chr_hp[battler] <= 0)
            return "one who fell has a turn";
        if (std::exchange(queued[battler], true)) return "one has two turns";
    }
    return fault_on_grid(game);
}

// Any key of those that battles know, or a touch on any button, entry or cell.
void press_anything(gameSystem& game, std::minstd_rand& chance)
{
    constexpr std::array keys{_KEY_DIR_SELECT, _KEY_DIR_SELECT, _KEY_DIR_UP,   _KEY_DIR_DOWN,
                              _KEY_DIR_LEFT,   _KEY_DIR_RIGHT,  _KEY_DIR_SOFT1};
    // Rolls 0 to 6 pick from the list, where the select key stands twice; 7 to 23 give the 17 bits
    // from KEY_DIR_0 upwards.
    const auto roll = chance() % 24;
    const long key = roll < keys.size() ? long{keys[roll]} : 1L << (KEY_DIR_0 + roll - keys.size());
    game.joyTrg = game.joyCnt = game.joyOldOffTrg = key;
}

// Fights battles from `from` up to, but not including, `end`, and stops at the first trouble. It
// runs on a thread of its own, so the game and the generator are its own and it reports through
// `trouble` alone.
void fight_many(int from, int end, bool by_hand, std::string& trouble)
{
    const TestGame test;
    gameSystem& game = test.game;
    std::minstd_rand chance;
    const auto press = [&](Rules&) {
        // Checked before the key is pressed and only while a turn is awaited, since the counts may
        // be half updated in the midst of an action. The first fault found is kept.
        if (game.btl_pha == btl::waits_for_a_turn && trouble.empty()) trouble = fault_of(game);
        game.btl_auto_flg_keep = false;
        press_anything(game, chance);
    };
    for (int i = from; i < end && trouble.empty(); ++i) {
        // Seeded by the battle's number, so its party and group don't depend on how many threads
        // share the work. The 1 is added because this generator treats seed 0 as 1, and battles 0
        // and 1 would be alike.
        chance.seed(static_cast<unsigned>(i + 1));
        make_random_party(game, chance);
        set_seed(game, 0, i + 1);
        const int group = static_cast<int>(chance() % group_count);
        const FoughtBattle fought = by_hand ? fight_battle(game, group, press) : fight_battle(game, group);
        if (trouble.empty() && fought.winner == FoughtBattle::hangs) trouble = "does not end";
        // Battles that fight by themselves have no check between turns, so their record is looked
        // at here, once the party has won.
        if (trouble.empty() && fought.winner == FoughtBattle::party) trouble = fault_of(game);
        if (!trouble.empty())
            trouble = "battle " + std::to_string(i) + " against group " + std::to_string(group) + ": " + trouble;
    }
}

void fight_all(int battles, bool by_hand)
{
    // The parameters are not part of a game but shared by all threads, so they must be read before
    // the first one starts.
    read_enemy_parameters(lively_parameters());
    // hardware_concurrency may give 0 when it cannot tell.
    const int count = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
    // Full size from the start: threads hold references to these strings, which growing the vector
    // would break. Each writes to its own, and they are read only after the joins.
    std::vector<std::string> troubles(count);
    std::vector<std::thread> threads;
    // The shares meet without gap or overlap: with 3 threads, 10000 battles split at 3333 and
    // 6666. The index is captured by value because the loop goes on changing it.
    for (int i = 0; i < count; ++i)
        threads.emplace_back(
            [&, i] { fight_many(battles * i / count, battles * (i + 1) / count, by_hand, troubles[i]); });
    for (std::thread& thread : threads) thread.join();
    for (const std::string& trouble : troubles) EXPECT_EQ(trouble, "");
}

}

TEST(WholeBattle, EndsAndLeavesASoundRecord) { fight_all(10'000, false); }
TEST(WholeBattle, IsSoundAtEachTurnWhateverThePlayerPresses) { fight_all(4'000, true); }

TEST(WholeBattle, RunsAlikeWithTheSameDice)
{
    read_enemy_parameters(lively_parameters());
    const auto fight = [] {
        const auto game = make_game();
        std::minstd_rand chance(7);
        make_random_party(*game, chance);
        set_seed(*game, 0, 7);
        const FoughtBattle fought = fight_battle(*game, 3);
        // The state of the dice is compared too, so one roll more or less shows even where HP and
        // turns come out the same.
        return std::tuple(fought.steps, fought.turns, game->btl_chr_hp, game->srnd_w);
    };
    EXPECT_EQ(fight(), fight());
}

TEST(LuredBattles, AreOrdinaryToTheLastInAClearingToo)
{
    const TestGame test;
    gameSystem& game = test.game;
    game_data_init(game);
    // With -1 everywhere, the entry at 3, 3 is the only one on the map.
    for (auto& column : game.map_emy_data) column.fill(-1);
    game.map_emy_data[3][3] = 24; // the party stands at 0, 0
    game.map_emy_data_x_ed = game.map_emy_data_y_ed = 9;
    game.mayose_btl_flg = game.btl_mayose_next_btl_flg = true;
    // normalBtlMode must come out true although both flags above are set.
    PhaBtlInitData(game);
    EXPECT_TRUE(game.normalBtlMode);
}
