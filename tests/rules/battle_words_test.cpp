// What the player sees of damage and reads of it also runs where nobody looks: the battle waits for it.
#include "battle/rules/requests.h"
#include "battle/rules/shown_damage.h"
#include "battle/screens/screens.h"
#include "drawing_fixture.h"
#include "party_fixture.h"

#include <gtest/gtest.h>

namespace {

// One member against one enemy. Battlers below 9 belong to the party, so battler 9 is enemy 0 in
// the tables of enemies.
struct BattleWords : testing::Test {
    static constexpr int member = 0, enemy = 9;
    std::unique_ptr<gameSystem> owned = make_game();
    gameSystem& game = *owned;

    void SetUp() override
    {
        game.btl_ply_max = 9;
        game.btl_ply_kara_num = 8;
        game.btl_chr_max = 10;
        game.ply_speed = 1;
        game.battle_flg = true;
        game.scr_hensu[word.formation] = 0;
        // Only the first place of the formation is taken; -1 marks the others as empty.
        for (int i = 1; i < word.formation.length; ++i) game.scr_hensu[word.formation[i]] = -1;
        for (const int i : {member, enemy})
            game.btl_chr_hp[i] = game.btl_chr_hp_write[i] = game.btl_chr_hp_max[i] = 5000;
        // A target of -1 marks a row as free, so all rows start out free.
        for (auto& row : game.req_dam_tbl) row = {-1, 0, 0, -1, 0, 0, -1, 0, 0};
    }
    // Counts the runs after the first, so a number that ends at once gives 0. It gives up at 500,
    // which makes a number that never ends fail the test instead of hanging it.
    int steps_until_shown()
    {
        int steps = 0;
        do run_shown_damage(game);
        while (game.draw_dam_num_chk && ++steps < 500);
        return steps;
    }
};

TEST_F(BattleWords, DamageWaitsThenLowersTheShownHpOnceAndEnds)
{
    BtlDamageReq(game, -300, 28, member, enemy, damage::hit, 5);
    // These five runs use up the wait of 5, in which the HP shown must not move yet.
    for (int i = 0; i < 5; ++i) run_shown_damage(game);
    EXPECT_EQ(game.btl_chr_hp_write[enemy], 5000);
    const int steps = steps_until_shown();
    EXPECT_EQ(game.btl_chr_hp_write[enemy], 4700);
    EXPECT_EQ(game.btl_chr_hp[enemy], 5000); // the commit's business
    EXPECT_EQ(steps, 29);
    EXPECT_EQ(game.skl_combo_draw_num_sub, 1);
    EXPECT_EQ(game.req_dam_tbl[0][request::target], enemy) << "only the commit frees a row";
}

TEST_F(BattleWords, LongNumbersTakeTheirTimeAutomaticBattlesHalfOfIt)
{
    BtlDamageReq(game, -1234, 40, member, enemy, damage::hit, 0);
    EXPECT_EQ(steps_until_shown(), 43);
    game.btl_auto_flg = true;
    // The wait of 30 is longer than the 15 steps expected, so the test fails if automatic battles
    // still wait.
    BtlDamageReq(game, -1234, 40, member, enemy, damage::hit, 30);
    EXPECT_EQ(steps_until_shown(), 15); // no wait, and never longer than a short number
}

TEST_F(Drawing, ANumberLiesOverTheSignThatItsBlowBrings)
{
    // The digit and the arrow lie on different pictures, so the texture of a quad tells which of
    // them it is.
    constexpr int enemy = 9, digit = 1094, arrow = 1038, digits = 1, signs = 2;
    for (const int slot : {digits, signs}) give_picture(slot, 32, 32);
    give_pattern(digit, digits, {0, 0, 32, 32});
    give_pattern(arrow, signs, {0, 0, 32, 32});
    game.btl_ply_max = enemy;
    game.btl_chr_down_x[enemy] = game.btl_chr_down_y[enemy] = 300;
    game.btl_chr_hp[enemy] = game.btl_chr_hp_write[enemy] = game.btl_chr_hp_max[enemy] = 5000;
    game.ply_speed = 1;
    // This fixture does not free the rows by itself as BattleWords does.
    for (auto& row : game.req_dam_tbl) row[request::target] = -1;
    // The number is requested before the sign on purpose: drawn in the order of the requests, the
    // sign would cover it. The last quad is the uppermost.
    BtlDamageReq(game, -3, 28, 0, enemy, damage::hit, 0);
    BtlDamageReq(game, 0, 28, 0, enemy, damage::stat_change + 4, 0);
    run_shown_damage(game);
    BtlDamageDraw(game);
    ASSERT_EQ(quads().size(), 2u);
    EXPECT_EQ(quads().back().texture, digits);
}

TEST_F(BattleWords, EachKindMovesItsOwnValue)
{
    struct Case {
        int kind;
        long amount;
        int hp, sp, gauge;
    };
    // The member starts with 4000 of 5000 HP, 50 of 100 SP and a gauge of 100. So 90 SP stop at
    // 100 rather than 140, healing 7000 stops at 5000, and a blow of 9000 leaves 0, or 1 for the
    // kind that never kills. A gauge change of -40 leaves the 100 as it is.
    for (const Case& c : {Case{damage::hit, -9000, 0, 50, 100},
                          {damage::never_kills, -9000, 1, 50, 100},
                          {damage::sp, -20, 4000, 30, 100},
                          {damage::sp, 90, 4000, 100, 100},
                          {damage::sp_only, 500, 4500, 50, 100},
                          {damage::gauge, 40, 4000, 50, 140},
                          {damage::gauge, -40, 4000, 50, 100},
                          {damage::gauge_full, 5000, 4000, 50, 900},
                          {damage::heal, 7000, 5000, 50, 100}}) {
        // Called again by hand, as the framework does it only once for a whole test; without it
        // and the emptied queue one case would run into the next.
        SetUp();
        game.dam_req_idx_max = 0;
        game.btl_chr_hp_write[member] = 4000;
        game.btl_chr_sp_write[member] = 50;
        game.btl_chr_sp_max[member] = 100;
        game.btl_chr_bp_write[member] = 100;
        BtlDamageReq(game, c.amount, 28, enemy, member, c.kind, 0);
        steps_until_shown();
        EXPECT_EQ(game.btl_chr_hp_write[member], c.hp) << c.kind << ' ' << c.amount;
        EXPECT_EQ(game.btl_chr_sp_write[member], c.sp) << c.kind << ' ' << c.amount;
        EXPECT_EQ(game.btl_chr_bp_write[member], c.gauge) << c.kind << ' ' << c.amount;
    }
}

TEST_F(BattleWords, NothingIsShownOnTheFallenAndAFullQueueDropsTheRest)
{
    game.btl_chr_hp[enemy] = 0;
    // One more than the queue holds: the last request must be dropped without a trace.
    for (int i = 0; i < 2001; ++i) BtlDamageReq(game, -1, 28, member, enemy, damage::hit, 0);
    EXPECT_EQ(game.dam_req_idx_max, 2000);
    run_shown_damage(game);
    EXPECT_FALSE(game.draw_dam_num_chk);
    EXPECT_EQ(game.btl_chr_hp_write[enemy], 5000);
}

TEST_F(BattleWords, MessagesEndByThemselvesUnlessTheyAreToStay)
{
    BtlMessageReq(game, u"銀砂", u"の一閃", 20);
    BtlMessageReq2(game, u"二行目", -1);
    EXPECT_EQ(game.btl_msg_log_tbl, u"銀砂の一閃");
    // Ten calls at speed 3 are enough to use up the 20 of the first line, while the -1 of the
    // second keeps it there.
    game.ply_speed = 3;
    game.btl_moji_flg = words::refuses_command;
    for (int i = 0; i < 10; ++i) BtlMessageCtrl(game);
    EXPECT_EQ(game.btl_msg_log_tbl, u"");
    EXPECT_EQ(game.btl_msg_log_tbl2, u"二行目");
    EXPECT_EQ(game.moji_time, 0);
    EXPECT_EQ(game.btl_moji_flg, 0);

    game.btl_auto_flg = true; // there it is one line, and holds nobody up
    // The text goes to the first line although the second was asked for, and after one call 8 is
    // left of the time instead of nearly 60.
    BtlMessageReq2(game, u"速い", 60);
    BtlMessageCtrl(game);
    EXPECT_EQ(game.btl_msg_log_tbl, u"速い");
    EXPECT_EQ(game.btl_msg_log_tbl2, u"");
    EXPECT_EQ(game.moji_time, 8);
}

TEST_F(BattleWords, NamesTellVariantsAndClosedShells)
{
    game.btl_emy_name[0] = u"ツクリン";
    game.normalBtlMode = true;
    game.btl_chr_agl[enemy] = 5;
    // Both marks show at once, each with its own word in front of the name.
    game.btl_chr_flg2[enemy] = mark2::big | mark2::fast;
    EXPECT_EQ(BtlChrNameGet(game, enemy), u"ボスリニアツクリン");
    game.btl_chr_flg2[enemy] = 0;
    // For enemy 198 the speed decides: at 0 it goes by another name, and at 5 by the one in the
    // table.
    game.btl_emy_no[0] = 198;
    game.btl_chr_agl[enemy] = 0;
    EXPECT_EQ(BtlChrNameGet(game, enemy), u"ヒカエメシェル");
    game.btl_chr_agl[enemy] = 5;
    EXPECT_EQ(BtlChrNameGet(game, enemy), u"ツクリン");
    // A battler without HP is named as an empty place, and a number outside the battle gives an
    // empty text.
    game.btl_chr_hp[enemy] = 0;
    EXPECT_EQ(BtlChrNameGet(game, enemy), u"空き");
    EXPECT_EQ(BtlChrNameGet(game, 99), u"");
}

}
