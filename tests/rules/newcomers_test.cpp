// Dolls and called enemies: they find a place of their own, and everybody who stands is counted and gets a turn.
#include "battle/rules/dolls.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "data/skills.h"
#include "enemies_fixture.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace {

// Three heroes against one enemy.
struct Newcomers : EnemiesGame {
    Newcomers()
    {
        constexpr int heroes = 3;
        game.btlChrAverageSpd = 50;
        // The party has nine places and three heroes; the six empty ones count as fallen, so that
        // the maximum minus the fallen gives those who stand.
        game.btl_ply_death = game.btl_chr_death = 9 - heroes;
        game.btl_chr_area.fill(-1);
        for (int i = 0; i < heroes; ++i) {
            game.scr_hensu[word.formation[i]] = static_cast<short>(i);
            game.btl_chr_area[i] = static_cast<short>(4 * i); // one in each rank and lane
            stand(i);
        }
        game.scr_hensu[word.battle_id] = 0;
        game.scr_hensu[word.story] = 0; // all of the usual size
        // All but the first enemy leave again, the last one first: with three of them, 11 goes
        // before 10 and 9 remains. The queue is rebuilt only then, so that none of them keeps a
        // turn.
        make_enemies(game);
        while (game.btl_emy_max > 1) leave(8 + game.btl_emy_max);
        rebuild_queue(game);
    }
    void stand(int battler)
    {
        game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = game.btl_chr_hp_max[battler] = 1000;
        game.btl_chr_atk[battler] = game.btl_chr_def[battler] = game.btl_chr_agl[battler] = 100;
    }
    // Takes away everything by which an enemy counts: its health, its cells and its share in both
    // counters. Without one of these, fault() would report the fixture itself.
    void leave(int enemy)
    {
        game.btl_chr_hp[enemy] = game.btl_chr_hp_write[enemy] = 0;
        BtlEmyAreaDataDelete(game, enemy);
        --game.btl_emy_max;
        ++game.btl_chr_death;
    }
    void act(int battler, int skill)
    {
        // Swapping brings the battler to the front without losing anybody's turn. The battler must
        // already be in the queue.
        std::ranges::swap(game.btl_act_que_tbl[0], *std::ranges::find(game.btl_act_que_tbl, battler));
        game.selectSkillIdx = static_cast<short>(skill);
        game.btl_com_dat = command::magic;
        // Cleared before each act, so that the flag tells about the latest call only.
        game.hitogataShoukanMissFlg = false;
    }
    // Compares the counters, areas and queue with those who really have health left and names the
    // first rule that is broken; an empty text means that all agree.
    std::string fault() const
    {
        const auto stands = [&](int i) { return game.btl_chr_hp[i] > 0; };
        int standing = 0, enemies = 0;
        std::set<int> areas, queue;
        for (int i = 0; i < game.btl_chr_max; ++i) {
            if (!stands(i)) continue;
            ++standing;
            enemies += i >= game.btl_ply_max;
            const int area = game.btl_chr_area[i];
            if (!areas.insert(area).second) return "two stand on area " + std::to_string(area);
            // Enemy areas start at 9, while the table that leads from an area to its enemy starts
            // at 0.
            if (i >= game.btl_ply_max && game.area_emy_idx_tbl[area - 9] != i) return "nobody can aim at an enemy";
        }
        // A set drops duplicates: with four standing, a queue of 0, 1, 1, 9 leaves three entries
        // and shows that somebody was left out.
        for (int i = 0; i < standing; ++i) queue.insert(game.btl_act_que_tbl[i]);
        if (game.btl_chr_max - game.btl_chr_death != standing) return "the fallen are miscounted";
        if (game.btl_emy_max != enemies) return "the enemies are miscounted";
        if (static_cast<int>(queue.size()) != standing || !std::ranges::all_of(queue, stands))
            return "somebody has no turn";
        return "";
    }
    int standing() const { return game.btl_chr_max - game.btl_chr_death; }
};

}

// The first round fills the six free cells and the second replaces each doll there. The number of
// those who stand therefore grows by 6 and not by 12. A doll has three quarters of its caller's
// values, 750 of 1000 and 75 of 100.
TEST(Newcomers, AHeroCallsADollOntoEachFreeCellAndReplacesIt)
{
    constexpr int lure = 13;
    Newcomers test;
    gameSystem& game = test.game;
    const int before = test.standing();
    for (const int round : {1, 2})
        for (int area = 0; area < 9; ++area) {
            if (area % 4 == 0) continue; // a hero stands there
            test.act(0, lure);
            game.area_check = area;
            BtlHitogataShoukan(game);
            ASSERT_EQ(test.fault(), "") << "round " << round << ", area " << area;
            ASSERT_FALSE(game.hitogataShoukanMissFlg);
        }
    EXPECT_EQ(test.standing() - before, 6);
    const int doll = BtlHitogataHaichiChk(game, 0);
    EXPECT_EQ(game.btl_chr_hp[doll], 750);
    EXPECT_EQ(game.btl_chr_atk[doll], 75);
}

// Both skills aim at the same cell. The range is set from the skill's own data before each call,
// and the second call has to leave three princesses in all.
TEST(Newcomers, TheCopiedPrincessIsJoinedByTwoMore)
{
    constexpr int portrait = 186, copy = 321, princess = 8;
    Newcomers test;
    gameSystem& game = test.game;
    for (const int skill : {portrait, copy}) {
        test.act(0, skill);
        game.area_check = 1;
        BtlTargetSetRange(game, game.area_check, skill_data(skill).range, 0);
        BtlHitogataShoukan(game);
        ASSERT_EQ(test.fault(), "");
    }
    EXPECT_EQ(BtlHitogataCountGet(game, princess), 3);
}

// The caller takes one of nine cells, which leaves eight for dolls. The last four of the twelve
// calls find no room and must change nothing except the flag.
TEST(Newcomers, AnEnemysDollsFillItsGridAndNoMore)
{
    constexpr int lure = 13;
    Newcomers test;
    for (int i = 0; i < 12; ++i) {
        test.act(9, lure);
        BtlHitogataShoukan(test.game);
        ASSERT_EQ(test.fault(), "") << "doll " << i;
    }
    EXPECT_TRUE(test.game.hitogataShoukanMissFlg);
    EXPECT_EQ(BtlHitogataCountGet(test.game), 8);
}

TEST(Newcomers, ACalledEnemyFindsRoomOrStaysAway)
{
    // Searches by effect, so the test does not depend on the skill's number; the distance from the
    // start of the table gives the index.
    const auto call = std::ranges::find(skill_data_tbl, skill_effect::call_once, &Skill::effect);
    for (const bool big : {false, true}) {
        Newcomers test;
        if (big) test.game.btl_chr_flg2[9] |= mark2::big; // its copies reach over two cells where there is room
        for (int i = 0; i < 12; ++i) {
            test.act(9, static_cast<int>(call - skill_data_tbl.begin()));
            BtlNakamaYobuCtrl(test.game);
            ASSERT_EQ(test.fault(), "") << "call " << i << (big ? " of a big one" : "");
        }
        // Small ones must fill all nine cells. Big ones may run out of room earlier, so for them
        // only consistent bookkeeping is demanded.
        EXPECT_TRUE(big || test.game.btl_emy_max == 9);
        EXPECT_EQ(test.game.btl_emy_no[1], test.game.btl_emy_no[0]) << "one of its own kind";
    }
}
