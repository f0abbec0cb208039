// The player's control on the field, encounters, and the ways out.
#include "app/new_game.h"
#include "core/keys.h"
#include "core/phases.h"
#include "data/walking.h"
#include "field/control.h"
#include "field/player.h"
#include "figures/figures.h"
#include "game_fixture.h"
#include "menu/menu.h"
#include "party/party.h"
#include "save/save.h"

#include <gtest/gtest.h>

namespace {

// The hero stands alone on field 1, whose cells all belong to one area.
class FieldControl : public testing::Test {
protected:
    // game_data_init comes before the other settings, or it could undo them. A cell is 60 wide and
    // crossed in 10 moves, which gives the 6 that walk_unit adds.
    FieldControl()
    {
        game.item_chk_cnt = 1;
        game_data_init(game);
        game.gamPha = phase_field;
        game.map_cel_size = 60;
        game.cel_move_cnt = 10;
        game.layer_zoom[1] = 1;
        game.scr_hensu[word.field] = 1;
        game.scr_hensu[word.event] = game.scr_hensu[word.exit_request] = 0;
        game.scr_hensu[word.party_status] = game.scr_hensu[word.controlled] = 0;
        game.eveChrCnt = 1;
        game.gchr_flg[0] = figure_used;
        game.gchr_hp[0] = 1;
        game.ply_sub_num = no_partner;
        // In these fields -1 means nobody or nothing, because 0 is a valid number or position.
        for (int* none :
             {&game.bk_talk_id, &game.gchr_talk_id, &game.gchr_rinsetu_idx, &game.pshChr, &game.ply_act_flg,
              &game.npc_eve_req, &game.itemEatKeep, &game.hensuEatKeep, &game.top_chg_x, &game.top_chg_y,
              &game.ply_next_pos_x, &game.ply_next_pos_y, &game.scr_msg_idx, &game.move_aft_eve, &game.move_lop_chr})
            *none = -1;
        game.next_key_trg = -1;
        game.map_emy_flg = 1;
        for (auto& column : game.map_emy_data) column.fill(area);
    }

    void set_level(int level)
    {
        // The words hold the level less one: level 1 is stored as 0.
        for (int c = 0; c < 5; ++c) game.scr_hensu[word.level[c]] = static_cast<short>(level - 1);
    }
    // One unit of a cell; answers whether a battle begins.
    bool walk_unit()
    {
        // The old position must be kept first, so that encounter_chk sees a move. After 100 cells
        // of 60 the hero starts over: 5994 + 6 becomes 0.
        game.ply_old_x = game.gchr_x[0];
        game.gchr_x[0] = static_cast<short>((game.gchr_x[0] + 6) % 6000);
        encounter_chk(game);
        // Reading the effect also clears it, so that the next unit answers for itself.
        return std::exchange(game.map_effect_mode, 0) == 1;
    }
    int units_to_battle()
    {
        for (int units = 0; units < 5000; ++units)
            if (walk_unit()) return units;
        return -1;
    }

    static constexpr sbyte area = 0;
    // Must be declared before the reference below, which is bound to its game; members are
    // initialised in order of declaration.
    TestGame test;
    gameSystem& game = test.game;
};

TEST_F(FieldControl, BattlesComeWithinTheWindowOfTheirField)
{
    struct Case {
        const char* name;
        int field, ride, level, earliest, window; // steps; the window's longest
    };
    constexpr Case cases[]{
        {"village", 1, 0, 1, 55, 83}, {"far stronger party", 1, 0, 90, 110, 167}, {"world map", 0, 0, 1, 19, 39},
        {"at sea", 0, 1, 1, 20, 50},  {"short passage", 3, 0, 1, 40, 68},
    };
    for (const Case& c : cases)
        for (int round = 0; round < 40; ++round) {
            SCOPED_TRACE(c.name);
            game.scr_hensu[word.field] = static_cast<short>(c.field);
            game.scr_flg[flag.ride] = static_cast<sbyte>(c.ride);
            set_level(c.level);
            // Comes after field, ride and level are set, since the distance to the next battle
            // depends on them.
            encounter_init(game);
            // Whole steps, ten units each. If no battle came, -1 / 10 is 0, which is below each
            // earliest step in the table, so that fails too.
            const int steps = units_to_battle() / game.cel_move_cnt;
            EXPECT_GE(steps, c.earliest);
            EXPECT_LT(steps, c.window);
            EXPECT_GE(game.scr_hensu[word.encounter_id], 0);
            EXPECT_EQ(game.scr_hensu[word.battle_id], game.scr_hensu[word.encounter_id]);
        }
}

TEST_F(FieldControl, NobodyIsMetWhereNobodyLivesOrEncountersAreOff)
{
    struct Case {
        const char* name;
        void (*prepare)(gameSystem&);
    };
    constexpr Case cases[]{
        {"no area",
         [](gameSystem& g) {
             for (auto& column : g.map_emy_data) column.fill(-1);
         }},
        {"in the airship", [](gameSystem& g) { g.scr_flg[flag.ride] = 2; }},
        {"a script forbids them", [](gameSystem& g) { g.scr_flg[flag.no_encounters] = 1; }},
        {"an area beyond the tables",
         [](gameSystem& g) {
             for (auto& column : g.map_emy_data) column.fill(100);
         }},
        {"a strong party avoids weak ones",
         [](gameSystem& g) {
             // Level 99 for all five. The loop resets neither the levels nor avoid_steps, so this
             // case has to stay last.
             for (int c = 0; c < 5; ++c) g.scr_hensu[word.level[c]] = 98;
             g.scr_hensu[word.avoid_steps] = 30000;
         }},
    };
    const auto start = game.map_emy_data;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        game.map_emy_data = start;
        game.scr_flg[flag.ride] = game.scr_flg[flag.no_encounters] = 0;
        // The encounter is set up under ordinary conditions and the case prepared afterwards, so
        // what prevents the battle is looked at while walking.
        encounter_init(game);
        c.prepare(game);
        // No battle in 5000 units, or 500 steps, three times the longest window in the test above.
        EXPECT_EQ(units_to_battle(), -1);
    }
}

TEST_F(FieldControl, ItemEffectsEndAfterTheirStepsAndOnlyOnce)
{
    encounter_init(game);
    game.scr_hensu[word.effect_steps] = 3;
    for (int i = 0; i < 3; ++i) walk_unit();
    EXPECT_EQ(game.scr_hensu[word.effect_steps], 0);
    // The exchange also puts back -1, so a second request in the next unit would be noticed.
    EXPECT_EQ(std::exchange(game.itemEatKeep, -1), 54);
    walk_unit();
    EXPECT_EQ(game.itemEatKeep, -1);
}

TEST_F(FieldControl, EveryWayOutLeadsToItsPhase)
{
    struct Case {
        int request, phase, field, place, request_after;
    };
    constexpr Case cases[]{{1, phase_title_reset, 1, 0, 1}, {2, phase_leave_for_map, 1, 0, 2},
                           {3, phase_field, 1, 0, 3},       {6, phase_leave_for_map, 19, 2, 6},
                           {7, phase_after_clear, 1, 0, 7}, {8, phase_field, 1, 0, 3},
                           {10, phase_ending, 1, 0, 10}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.request);
        // game_end_chk writes to the phase, field, place and request, so each case has to set them
        // anew.
        game.gamPha = phase_field;
        game.scr_hensu[word.field] = 1;
        game.scr_hensu[word.place] = 0;
        // 0x4E is 78 = 4 * 19 + 2, which request 6 turns into field 19 and place 2.
        game.worpMap = 0x4E;
        game.worp_name_bk = game.worp_bit_bk = -1;
        game.scr_hensu[word.exit_request] = static_cast<short>(c.request);
        game_end_chk(game);
        EXPECT_EQ(game.gamPha, c.phase);
        EXPECT_EQ(game.scr_hensu[word.field], c.field);
        EXPECT_EQ(game.scr_hensu[word.place], c.place);
        EXPECT_EQ(game.scr_hensu[word.exit_request], c.request_after);
    }
}

TEST_F(FieldControl, AShortPressActsWhenLetGoAndALongOneOnceWhileHeld)
{
    int taps = 0, holds = 0;
    // Plays one frame with the key held or not. The triggers are cleared first, so a tap can come
    // from press_buttons alone. A long press shows up as another key, _KEY_DIR_10, in joyAdd.
    const auto step = [&](bool down) {
        game.joy = game.joyAdd = down ? long{_KEY_DIR_12} : 0;
        game.joyTrg = game.joyAddTrg = 0;
        press_buttons(game, -1);
        taps += (game.joyTrg & _KEY_DIR_12) != 0;
        holds += (game.joyAdd & _KEY_DIR_10) != 0;
    };
    for (int i = 0; i < 5; ++i) step(true);
    EXPECT_EQ(taps, 0);
    step(false);
    EXPECT_EQ(taps, 1);
    for (int i = 0; i < 40; ++i) step(true);
    // Counted from the start, so it also shows that the five frames of the short press were no
    // long one. Forty frames bring a single hold, not a repeating one.
    EXPECT_EQ(holds, 1);
}

TEST_F(FieldControl, LockedShortcutsSayWhyAndOpenNothing)
{
    struct Case {
        long key;
        int unlocked_phase;
        void (*unlock)(gameSystem&);
    };
    constexpr Case cases[]{
        {_KEY_DIR_3, phase_travel, [](gameSystem& g) { g.scr_flg[flag.world_map_open] = 1; }},
        {_KEY_DIR_4, phase_pot, [](gameSystem& g) { g.scr_hensu[word.story] = 85; }},
    };
    game.scr_hensu[word.story] = 84;
    for (const Case& c : cases) {
        // Locked goes first, because nothing takes an unlocking back. The dialog of the locked
        // round has to be closed again for the next.
        for (const bool unlocked : {false, true}) {
            game.gamPha = phase_field;
            game.dialogFlg = 0;
            game.menu_open_flg = true;
            if (unlocked) c.unlock(game);
            game.joy = game.joyTrg = c.key;
            press_buttons(game, -1);
            EXPECT_EQ(game.gamPha, unlocked ? c.unlocked_phase : phase_field);
            EXPECT_EQ(game.dialogFlg != 0, !unlocked);
        }
    }
}

TEST_F(FieldControl, AFailedAutomaticSaveIsToldOnceAndTriedAgain)
{
    game.game_q_save_flg = 3;
    game.game_q_save_wait = 0;
    const auto folder = test.folder.path();
    std::filesystem::remove_all(folder);
    step_automatic_save(game);
    EXPECT_TRUE(game.dialogFlg);
    EXPECT_EQ(game.game_q_save_flg, 3);

    game.dialogFlg = 0;
    // Goes on failing in silence: the flag stays 3 and no second dialog appears. The 700 steps
    // further down are enough for a new attempt, so these 1300 contain at least one that fails.
    for (int i = 0; i < 1300; ++i) step_automatic_save(game);
    EXPECT_FALSE(game.dialogFlg);
    EXPECT_EQ(game.game_q_save_flg, 3);

    std::filesystem::create_directories(folder);
    for (int i = 0; i < 700; ++i) step_automatic_save(game);
    EXPECT_EQ(game.game_q_save_flg, 0);
    EXPECT_TRUE(quick_save_chk(game));
}

TEST_F(FieldControl, HopsOfAMessageEndThoughThePlayerWalksAgain)
{
    constexpr int kind = 2, hops = 2;
    // One number holds both: the tens are the kind of hop, the units the hops still to come. Here
    // it is 22, and 0 ends the loop.
    game.gchr_old_z[0] = 10 * kind + hops;
    game.gchr_make_z[0] = game.gchr_object_z[0] = pyon_spd_tbl[kind].speed;
    std::vector<int> heights;
    while (game.gchr_old_z[0] && heights.size() < 40) {
        gctrl_gchr_think(game, 0);
        heights.push_back(game.gchr_z[0] / 4096);
    }
    // Heights are kept in units of 1/4096 and cut to whole numbers here. The same seven values
    // come twice, once for each hop, and both end on the ground.
    EXPECT_EQ(heights, (std::vector{9, 14, 16, 15, 10, 1, 0, 9, 14, 16, 15, 10, 1, 0}));
}

TEST_F(FieldControl, AfterTheHopTheNextMemberWalksInFront)
{
    game.scr_hensu[word.formation[0]] = 0;
    game.scr_hensu[word.formation[1]] = 2;
    hen_player_reset(game);
    for (const int front : {2, 0}) {
        game.top_chg_flg = 1;
        // In the same units of 1/4096 this is 12.
        game.gchr_object_z[0] = 0xC000;
        int steps = 0;
        while (game.top_chg_flg && steps < 100) {
            gctrl_player_main(game);
            ++steps;
        }
        EXPECT_EQ(steps, 12);
        EXPECT_EQ(game.scr_hensu[word.leader_look], front);
    }
}

// A tap on the leader changes it when the finger leaves, and until then no key does.
TEST_F(FieldControl, ATapOnTheMenuIsNoneOnTheLeaderBelowIt)
{
    game.scr_hensu[word.formation[0]] = 0;
    game.scr_hensu[word.formation[1]] = 2;
    hen_player_reset(game);
    game.MoveChr.fill(-1);
    game.sys_save[option.control_mode] = control_pad;
    // The finger is at 30, 30: a menu of 100 covers it, one of 0 does not. In the second round the
    // tap is the leader's and locks the change. That round is last because its tap is still
    // pending afterwards.
    for (const int menu : {100, 0}) {
        game.first_touch_pos_x[0] = game.first_touch_pos_y[0] = 30;
        game.tapCancelAreaW = game.tapCancelAreaH = menu;
        gctrl_player_main(game);
        EXPECT_EQ(isEnableChangeFrontCharacter(game), menu != 0);
    }
}

TEST_F(FieldControl, FollowersWalkOnTheLeadersTrailACellApart)
{
    for (int slot = 0; slot < 3; ++slot) game.scr_hensu[word.formation[slot]] = static_cast<short>(slot);
    hen_player_reset(game);
    game.scr_flg[flag.followers] = 1;
    fairy_init(game);
    const auto walk = [&](int dx, int dy, int steps) {
        for (int i = 0; i < steps; ++i) {
            game.gchr_x[0] = static_cast<short>(game.gchr_x[0] + dx);
            game.gchr_y[0] = static_cast<short>(game.gchr_y[0] + dy);
            fairy_move_chk(game);
            fairy_move_chk(game); // who stands does not draw the others on
        }
    };
    walk(6, 0, 20);
    walk(0, 6, 5);
    // The leader stands at 120, 30. One cell, or 60, back along the trail is 30 up to the corner
    // and 30 to the left: 90, 0. Another 60 back is 30, 0. Three members make two followers, so
    // the third place stays -1.
    EXPECT_EQ((std::array{game.fairy_x[0], game.fairy_y[0]}), (std::array<short, 2>{90, 0}));
    EXPECT_EQ((std::array{game.fairy_x[1], game.fairy_y[1]}), (std::array<short, 2>{30, 0}));
    EXPECT_EQ(game.fairy_narabi[2], -1);

    game.fairy_end_flg = 1;
    // Twenty calls are enough for the followers to close up to the leader, after which the flag
    // clears itself.
    for (int i = 0; i < 20; ++i) fairy_end_ctrl(game);
    EXPECT_EQ(game.fairy_end_flg, 0);
    EXPECT_EQ(game.fairy_x[1], game.gchr_x[0]);
}

TEST_F(FieldControl, FloorsHurtButNobodyFalls)
{
    // HP are spread over two words, so they are written and read as a pair. Damage of 99 against 5
    // stops at 1.
    sint_set2(game.scr_hensu, word.hp_low[0], word.hp_high[0], 5);
    EXPECT_GE(party_dmg(game, -1, 99), 1);
    EXPECT_EQ(sint_get2(game.scr_hensu, word.hp_low[0], word.hp_high[0]), 1);
}

TEST_F(FieldControl, TheLeadersChangePlacesOnlyWhenThereAreTwo)
{
    game.gchr_object_x[0] = game.gchr_x[0] = 120;
    game.gchr_object_x[1] = game.gchr_x[1] = 300;
    ply_main_chg(game);
    EXPECT_EQ(game.scr_hensu[word.controlled], 0);
    game.ply_sub_num = 1;
    ply_main_chg(game);
    // The control passes to figure 1 but the spot stays: figure 1 now stands at 120, where the
    // leader was, and figure 0 at its 300.
    EXPECT_EQ(game.scr_hensu[word.controlled], 1);
    EXPECT_EQ(game.plyIdx, 1);
    EXPECT_EQ(game.gchr_x[1], 120);
    EXPECT_EQ(game.gchr_x[0], 300);
}

TEST_F(FieldControl, WhatTheOverlayCannotShowNowIsAskedForAgain)
{
    constexpr int top_menu = 0x20, menu = 0x10, unknown = 0x4;
    // Requests are bits, and a call serves one at most: 0x34 becomes 0x24 when the menu is shown,
    // then 0x04 after the top menu. The unknown bit is never cleared, as nothing has shown it.
    game.cptDrw = top_menu | menu | unknown;
    cock_disp(game);
    EXPECT_EQ(game.cptDrw, top_menu | unknown);
    cock_disp(game);
    EXPECT_EQ(game.cptDrw, unknown);
}

}
