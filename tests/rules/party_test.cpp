/*
 * Checks the rules of the party by calling them on the game state that the fixture provides and
 * reading the results back from that same state. Most of it lies in the words of scr_hensu and the
 * flags of scr_flg, which the tests also write directly to reach a limit or a special case. Within
 * a test the order of the steps matters, since a call starts from what the earlier ones left
 * behind. What is checked runs from the starting party and its formation through stats and worn
 * pieces to experience, roles and skills.
 */
#include "data/equipment.h"
#include "data/growth.h"
#include "party_fixture.h"

TEST_F(PartyTest, a_new_game_has_four_heroes_ready_for_the_road)
{
    EXPECT_EQ(player_num_get(game), 1);
    EXPECT_EQ(lv_base_data_get(0, 0, 0), 67);
    EXPECT_EQ(lv_base_data_get(0, 0, 100), 10351);
    for (int c = 0; c < 4; ++c) {
        EXPECT_GT(worn_piece(game, 0, c).record, 0);
        EXPECT_EQ(chr_para_get(game, c, 6), chr_para_get(game, c, 8));
        EXPECT_GT(chr_para_get(game, c, 0), get_stat(game, c, 2, 0));
        EXPECT_TRUE(IsRoleUnLock(game, 10 * c));
        // A role has six skills in a row, so skill 60 * c is the first one of role 10 * c: for
        // hero 3, skill 180 of role 30.
        EXPECT_TRUE(IsSkillMaster(game, c, 60 * c));
    }
    EXPECT_EQ(get_have_wep_num(game), 2); // two heroes are yet to join
    EXPECT_EQ(get_now_wep_have_max(game), 98);
    item_set(game, 482, 6, 0);
    EXPECT_EQ(get_now_wep_have_max(game), 150);
    game.scr_hensu[word.story] = 105;
    EXPECT_EQ(get_have_wep_num(game), 4);
}

TEST_F(PartyTest, the_party_follows_a_formation_with_gaps)
{
    // Places 0, 2, 3 and 4 are taken. Counted without the gap, number 2 is therefore place 3,
    // where hero 1 stands; the checks below tell these two ways of counting apart.
    join({0, -1, 2, 1, 7});
    EXPECT_EQ(player_num_get(game), 3);
    EXPECT_EQ(leader_num_get(game), 3);
    EXPECT_EQ(tairetu_num_get(game), 4); // a guest stands with them
    EXPECT_EQ(party_member(game, 1), 2);
    EXPECT_EQ(party_member(game, 3), -1);
    EXPECT_EQ(hen_tairetu_Xth_chr_get(game, 2), 3);
    EXPECT_EQ(getPositionChr(game, 2), 1);
    EXPECT_EQ(chr_soubi_chk(game, 2, game.scr_hensu[word.worn[0][1]]), 1);

    join({-1, -1, 3, -1, -1});
    tairetu_tandoku_chk(game);
    hen_player_reset(game);
    EXPECT_EQ(tairetu_idx_get(game, 3), 0);
    EXPECT_EQ(game.scr_hensu[word.leader_look], 3); // the old leader has left

    set_party_work(game, 500);
    EXPECT_EQ(game.scr_hensu[word.event_leader], 99);
    EXPECT_EQ(game.scr_hensu[word.event_others[4]], 99);
    // Once event_looks[2] matches the number asked for, the others step over index 2: their entry
    // 1 is 1 and their entry 2 is already 3.
    game.scr_hensu[word.event_looks[2]] = 500;
    set_party_work(game, 500);
    EXPECT_EQ(game.scr_hensu[word.event_others[1]], 1);
    EXPECT_EQ(game.scr_hensu[word.event_others[2]], 3);
}

TEST_F(PartyTest, stats_stay_within_their_limits)
{
    auto& words = game.scr_hensu;
    sint_set2(words, word.max_hp_low[0][0], word.max_hp_high[0][0], 99000);
    // 99000 + 2000 would pass the limit of 99999, so the stored pair is expected to sink to 97999,
    // which leaves room for exactly the 2000 gained.
    stat_add_set(game, 0, 0, 2000, 1);
    EXPECT_EQ(sint_get2(words, word.max_hp_low[0][0], word.max_hp_high[0][0]), 97999);
    EXPECT_EQ(chr_para_get(game, 0, 6), 99999);

    words[word.stats[0][0][1]] = 9990;
    stat_add_set(game, 1, 2, 500, 1);
    EXPECT_EQ(get_stat(game, 1, 2, 0), 9999);
    EXPECT_EQ(chr_para_get(game, 1, 0), 9999);
}

TEST_F(PartyTest, a_preview_is_what_wearing_gives_and_changes_nothing)
{
    for (int item = 75; item < 210; item += 7) AddItem(game, item, 1);
    for (int item = 210; item < 438; item += 9) AddItem(game, item, 1);
    for (const int c : {0, 3})
        for (int slot = 0; slot < 5; ++slot) {
            soubi_list_set(game, c, slot);
            // A copy, together with a size read once, keeps the loop steady whatever the calls
            // below do to the shared list.
            const auto list = game.have_item_list;
            for (int i = 0, size = game.have_item_list_max; i < size; ++i) {
                int piece = list[i];
                if (slot < 3 && piece != take_off) {
                    const auto [item, record] = piece_at(game, store_of_slot(slot), piece);
                    // For the first three slots the list holds places in a store, while the calls
                    // below take record and item in one number: record 2 of item 75 becomes 2 <<
                    // 16 | 75 = 131147.
                    piece = record << 16 | item;
                }
                // Serves twice: to show that the preview wrote nothing, and to undo the wearing at
                // the end, so that the next piece is tried from the same start.
                const auto words = game.scr_hensu;
                const auto flags = game.scr_flg;
                const ShownStats expected = stats_if_worn(game, c, slot, piece);
                ASSERT_TRUE(words == game.scr_hensu && flags == game.scr_flg);
                ASSERT_TRUE(item_soubi_sub(game, slot, piece, c, -1, 0, 0));
                EXPECT_EQ(shown_stats(game, c), expected);
                EXPECT_EQ(chr_para_get(game, c, 8), expected[0]);
                EXPECT_EQ(get_equ_wep_atk(game, c, 0, -1), expected[1]);
                EXPECT_EQ(get_equ_amr_def(game, c, 0, -1), expected[2]);
                game.scr_hensu = words;
                game.scr_flg = flags;
            }
        }
}

TEST_F(PartyTest, small_percentages_give_a_point_for_each_piece)
{
    // Looks for a ring that gives between 1 and 15 percent. The table begins with item 75, hence
    // the offset.
    int ring = 210;
    while (equ_up_stat_tbl[ring - 75][2] <= 0 || equ_up_stat_tbl[ring - 75][2] > 15) ++ring;
    for (int part = 0; part < 2; ++part) game.scr_hensu[word.stats[0][part][0]] = 0;
    // Even 15 percent of 5 is just 0.75, which rounding down would lose; the 6 expected at the end
    // shows that a whole point is given.
    game.scr_hensu[word.stats[0][1][0]] = 5;
    item_soubi_sub(game, 0, take_off, 0, -1, 0, 0);
    EXPECT_EQ(get_stat(game, 0, 2, 0), 5);
    EXPECT_TRUE(item_soubi_sub(game, 3, 0, 0, ring, 0, 0));
    EXPECT_EQ(get_stat(game, 0, 2, 0), 6);
}

TEST_F(PartyTest, experience_wins_levels_that_the_result_applies)
{
    auto& words = game.scr_hensu;
    // The word holds what is still missing, not what was earned, so one point less than that wins
    // nothing and the next point wins the level.
    const int missing = sint_get(words, word.exp);
    EXPECT_EQ(exp_dat_set(game, 0, missing - 1), 0);
    EXPECT_EQ(exp_dat_set(game, 0, 1), 1);
    // The level word has not moved yet, but the missing experience is already that of the level
    // after the one just won. ResultLvUp raises the word later.
    EXPECT_EQ(sint_get(words, word.exp), GetNextExp(words[word.level] + 1));
    const int level = words[word.level];
    const int hp = chr_para_get(game, 0, 8);
    game.scr_flg[flag.difficulty] = 2;
    game.btl_chr_sp[0] = 3;
    game.btl_chr_sp_max[0] = chr_para_get(game, 0, 9);
    const int sp = game.btl_chr_sp_max[0];
    ResultLvUp(game, 0);
    EXPECT_EQ(words[word.level], level + 1);
    EXPECT_GT(chr_para_get(game, 0, 6), hp);
    // The points in hand grow by as much as their maximum does and are not filled up.
    EXPECT_EQ(game.btl_chr_sp[0], 3 + game.btl_chr_sp_max[0] - sp);

    struct Case {
        int level, exp;
    };
    for (const auto& [from, exp] :
         {Case{97, 420752}, Case{98, 490000}, Case{199, 544000}, Case{997, 1200000}, Case{998, 0}})
        EXPECT_EQ(GetNextExp(from), exp) << from;

    words[word.level] = 997;
    game.lvup_cnt = {};
    // Close to the largest 32-bit int, yet it wins a single level: 998 needs 0 more, which marks
    // the end.
    EXPECT_EQ(exp_dat_set(game, 0, 2'000'000'000), 1);
    EXPECT_EQ(exp_dat_set(game, 0, 5), 0);
    EXPECT_EQ(sint_get(words, word.exp), 0);
}

TEST_F(PartyTest, guests_and_empty_slots_neither_grow_nor_harm_others)
{
    // Place 1 holds a guest and place 2 nobody; neither may cause a write to the words.
    join({0, 4, -1});
    const auto words = game.scr_hensu;
    for (int slot = 1; slot < 3; ++slot) {
        EXPECT_EQ(exp_dat_set(game, slot, 100000), 0);
        EXPECT_EQ(rp_dat_set(game, slot, 0, 100000), 0);
        ResultLvUp(game, slot);
    }
    lvup_dat_set(game, 4, 2);
    EXPECT_TRUE(game.scr_hensu == words);
}

TEST_F(PartyTest, role_points_raise_the_role_its_hero_and_its_skills)
{
    const int str_before = get_stat(game, 0, 2, 2);
    EXPECT_EQ(rp_dat_set(game, 0, 0, 7), 0); // exactly what is needed is not enough
    EXPECT_EQ(rp_dat_set(game, 0, 0, 1), 1);
    EXPECT_EQ(RoleLvGet(game, 0), 2);
    // From level 2 the role stops at 20, so 18 levels are won and no experience is left over.
    EXPECT_EQ(rp_dat_set(game, 0, 0, 10'000'000), 18);
    EXPECT_EQ(RoleLvGet(game, 0), 20);
    EXPECT_EQ(RoleExpGet(game, 0), 0);
    for (int skill = 0; skill < 6; ++skill) EXPECT_TRUE(IsSkillMaster(game, 0, skill));
    EXPECT_GE(get_stat(game, 0, 2, 2), str_before);

    game.battle_flg = true; // in battle only the chosen roles count
    EXPECT_TRUE(IsSkillMaster(game, 0, 5));
    game.scr_hensu[word.role_slot] = 1;
    EXPECT_FALSE(IsSkillMaster(game, 0, 5));
}

TEST_F(PartyTest, skills_belong_to_roles)
{
    struct Case {
        int skill, role;
    };
    // Below 240 the role is the skill divided by six, as in 239 / 6 = 39. From 240 on that no
    // longer holds, and -1 means no role.
    for (const auto& [skill, role] : {Case{5, 0}, Case{239, 39}, Case{240, 0}, Case{252, 6}, Case{261, 9}, Case{265, 9},
                                      Case{266, 10}, Case{291, 19}, Case{344, -1}})
        EXPECT_EQ(SkillRoleGet(skill), role) << skill;
    for (int role = 0; role < 40; ++role)
        for (int nth = 0; GetShoukaSkill(role, nth) >= 0; ++nth)
            EXPECT_EQ(SkillRoleGet(GetShoukaSkill(role, nth)), role);

    UseSkillTypeSet(game, 1);
    EXPECT_EQ(game.useSkillTypeMax, 1);
    RoleSkillListSet(game, 1, 0);
    EXPECT_EQ(game.have_item_list_max, 6);
    EXPECT_EQ(game.have_item_list[0], 60);
    // The first skill is known from the start and listed as 60 itself; the sixth is listed as 65 +
    // 351 = 416.
    EXPECT_EQ(game.have_item_list[5], 65 + 351);
    for (int effect = 0; effect < 506; ++effect)
        EXPECT_LE(HaveSkillListFlgChk(game, skill_effect::Kind(effect)), 0); // the learned one
    UseSkillTypeSetAll(game, 1);
    EXPECT_EQ(game.useSkillTypeMax, 3);
    EXPECT_TRUE(game.useSkillTabName[2] == u"サード");
}
