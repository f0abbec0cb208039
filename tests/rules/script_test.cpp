#include "script_fixture.h"

#include "data/treasure.h"
#include "field/field.h"
#include "script/cast.h"
#include "script/conditions.h"
#include "script/events.h"

namespace {

const Bytes waits = label(1) + Bytes{0, 1} + ref(1); // yields for ever
const Bytes cells = label(10) + number(3) + label(11) + number(5) + label(12) + number(0) + label(199);

TEST_F(ScriptTest, LabelsOfTheMapReplaceCommonOnes)
{
    load(label(0) + label(3) + number(7) + label(3) + number(263) + label(4));
    EXPECT_EQ(game.scr_idx, 3);
    EXPECT_EQ(cell(3), 263);
    const int reference = game.scr_label[3] + 100;
    game.scr_data[reference] = static_cast<sbyte>(252);
    game.scr_data[reference + 1] = 3;
    EXPECT_EQ(get_scr_code(game, reference, Operand::value), 263);
    EXPECT_EQ(get_scr_code(game, reference, Operand::position), game.scr_label[3]);
    EXPECT_EQ(get_scr_code(game, reference, Operand::raw), 252 + 3 * 256);
}

TEST_F(ScriptTest, MessagesAreFoundByNumber)
{
    const Bytes five{'\\', '5', 0, 'a', 0}, twelve{'\\', '1', '2', 0, 'b', 0}, any{'\\', '9', '9', '9', '9', 0, 'c'};
    const Bytes trap{0x83, '\\', 0, 'x'}; // a character whose second byte is the sign of a header
    load(label(2) + trap + five + twelve + any + label(3));
    const auto text = [&](int number) { return get_byte_code(game, chk_scr_msg(game, game.scr_label[2], number)); };
    EXPECT_EQ(text(12), 'b');
    EXPECT_EQ(text(5), 'a');
    EXPECT_EQ(text(7), 'c');
    EXPECT_EQ(text(0), 'c');
    load(label(2) + five + label(3) + twelve);
    EXPECT_EQ(chk_scr_msg(game, game.scr_label[2], 12), -1);
}

TEST_F(ScriptTest, Arithmetic)
{
    struct Case {
        int opcode, result;
        Bytes second;
    };
    for (const Case& c : {Case{15, 8, ref(11)}, Case{16, 65534, ref(11)}, Case{17, 15, ref(11)}, Case{18, 0, number(0)},
                          Case{18, 1, number(2)}, Case{19, 0, number(0)}, Case{21, 9, number(9)}}) {
        load(Bytes{} + label(0) + Bytes{c.opcode} + ref(10) + c.second + waits + cells);
        steps(1);
        EXPECT_EQ(cell(10), c.result) << c.opcode;
    }
}

TEST_F(ScriptTest, CallsAndJumps)
{
    // A table of two labels, chosen by cell 10 = 1; the called part adds 5 to cell 12 and returns.
    load(label(0) + Bytes{21} + ref(10) + number(1) + Bytes{35} + ref(5) + ref(10) + Bytes{15} + ref(12) + number(1) +
         waits + label(5) + ref(1) + ref(6) + label(6) + Bytes{15} + ref(12) + ref(11) + Bytes{31} + cells);
    steps(1);
    EXPECT_EQ(cell(12), 6);
    EXPECT_EQ(game.ret_cnt, 0);
}

TEST_F(ScriptTest, AFaultEndsTheEventAndNotTheGame)
{
    const Bytes faults[] = {
        Bytes{1} + number(5),                 // a jump to a number
        label(7) + Bytes{1} + ref(7),         // a loop that never waits
        label(7) + Bytes{29} + ref(7),        // calls without end
        Bytes{23} + number(9000) + number(1), // no such flag
    };
    for (const Bytes& fault : faults) {
        load(label(0) + Bytes{0} + fault + cells);
        steps(1);
        game.scr_flg[flag.event_runs] = 1;
        game.scr_hensu[word.event] = 4;
        steps(1);
        EXPECT_EQ(game.scr_flg[flag.event_runs], 0);
        EXPECT_EQ(game.scr_hensu[word.event], 0);
        EXPECT_EQ(game.scr_idx, game.scr_idxw);
    }
}

TEST_F(ScriptTest, AFaultThatComesBackRestsUntilTheMapIsEnteredAgain)
{
    load(label(0) + Bytes{0} + label(7) + Bytes{1} + ref(7) + cells);
    steps(20);
    EXPECT_EQ(game.scr_idx, -1);
    load(label(0) + waits);
    steps(1);
    EXPECT_NE(game.scr_idx, -1);
}

TEST_F(ScriptTest, ChangedFlagsLookAtTheFiguresAgain)
{
    load(label(0) + Bytes{23} + number(36) + number(1) + Bytes{0} + Bytes{23} + number(500) + number(2) + waits);
    steps(1);
    EXPECT_FALSE(game.chrMakChk);
    steps(1);
    EXPECT_TRUE(game.chrMakChk);
    EXPECT_EQ(game.scr_flg[500], 2);
}

// Conditions: a choice list with one block.
struct BlockCase {
    const char* what;
    Bytes codes;
    bool holds, acts;
};
TEST_F(ScriptTest, ConditionsOfABlock)
{
    const Bytes act{235, 200, 1}; // flag 200 = 1
    const BlockCase cases[] = {
        {"actions alone hold", act, true, true},
        {"one of several comparisons suffices, but what follows a failed test does not happen",
         Bytes{226, 30, 5, 246, 30, 7} + act, true, false},
        {"a flag that is not 0", Bytes{252, 100, 101} + act, false, false},
        {"flags that are all 1", Bytes{253, 101} + act, true, true},
        {"hundreds of 1,342 are 3, and not 1", Bytes{230, 31, 200} + act, false, false},
        {"signed flags", Bytes{242, 102, 0} + act, true, true},
        {"the player stands in the rectangle", Bytes{231, 1, 2, 2, 1, 1} + act, true, true},
        {"the player stands elsewhere", Bytes{231, 0, 2, 2} + act, false, false},
        {"whom the event is about", Bytes{237, 4, 9} + act, true, true},
        {"nobody is named", Bytes{237} + act, false, false},
    };
    for (const BlockCase& c : cases) {
        load(label(0) + label(2) + Bytes{255, 0, 0, 0} + c.codes + Bytes{254});
        game.scr_hensu[30] = 7;
        game.scr_hensu[31] = 1342;
        game.scr_flg[101] = 1;
        game.scr_flg[102] = -1;
        game.scr_flg[200] = 0;
        game.scr_hensu[word.event_other] = 9;
        game.scr_hensu[word.player_x] = 180;
        game.scr_hensu[word.player_y] = 120;
        EXPECT_EQ(scr_action_chk_sub(game, game.scr_label[2], choice_list, false) >= 0, c.holds) << c.what;
        EXPECT_EQ(game.scr_flg[200] == 1, c.acts) << c.what;
    }
}

TEST_F(ScriptTest, ATalkFindsItsEvent)
{
    // Figure 3 starts event 7 with parameters 5 and 6; figure 4 has none.
    load(label(0) + waits + label(2) + Bytes{255, 7, 237, 3, 236, 5, 6} + Bytes{254});
    game.scr_hensu[word.event_list] = static_cast<short>(game.scr_label[2]);
    game.scr_hensu[word.event_character] = static_cast<short>(game.plyIdx);
    EXPECT_FALSE(Scr_event_go_chk_sub(game, 4, 0));
    EXPECT_TRUE(Scr_event_go_chk_sub(game, 3, 1));
    EXPECT_FALSE(Scr_lock_chk(game));
    game.scr_hensu[word.event] = 0;
    EXPECT_TRUE(Scr_event_go_chk_sub(game, 3, 0));
    EXPECT_EQ(game.scr_hensu[word.event], 7);
    EXPECT_EQ(game.makParCnt, 2);
    EXPECT_EQ(game.makParDat[1], 6);
    EXPECT_TRUE(Scr_lock_chk(game));
    EXPECT_FALSE(Scr_event_go_chk_sub(game, 3, 0)) << "one event at a time";
}

TEST_F(ScriptTest, TheSearchGoesOnBehindTheLastBlock)
{
    load(label(0) + label(2) + Bytes{255, 7, 255, 8, 254});
    game.scr_hensu[word.event_search] = static_cast<short>(game.scr_label[2]);
    game.scr_hensu[word.event_character] = 200;
    const auto next = [&] { return scr_action_chk_sub(game, 0, event_list, false) - game.scr_label[2]; };
    EXPECT_EQ(next(), 0);
    EXPECT_EQ(next(), 2);
    EXPECT_EQ(next(), -1 - game.scr_label[2]);
    EXPECT_EQ(game.scr_hensu[word.event_search], 0);
}

TEST_F(ScriptTest, EventsOfAMapWaitForTheirConditions)
{
    const auto head = [](int kind) { return number(kind); };
    const Bytes end = number(0xA5A5);
    // Event 4 wants word 300 at least 2 and flag 410 clear; event 9 wants nothing.
    load(label(0) + label(2) + end + number(4) + head(0x200) + number(300) + number(2) + head(0x1000) + number(410) +
         end + number(9) + end + label(3));
    game.scr_hensu[word.field] = 5;
    make_eve_field_map_tbl(game, game.scr_label[2]);
    EXPECT_EQ(chk_event(game, 5), 9);
    game.scr_hensu[300] = 2;
    EXPECT_EQ(chk_event(game, 5), 4);
    flg_eve_sys_set(game, 4);
    EXPECT_EQ(chk_event(game, 5), 9);
    flg_eve_sys_set(game, 9);
    EXPECT_EQ(chk_event(game, 5), no_event);
    EXPECT_EQ(chk_event(game, 50), no_event);
}

TEST_F(ScriptTest, GuardedSetters)
{
    scr_flg_set(game, 7, 1);
    EXPECT_EQ(game.scr_flg[7], 0);
    scr_hensu_set(game, 9999, 1);
    scr_flg_set(game, 7, 1);
    EXPECT_EQ(game.scr_flg[7], 1);
    scr_hensu_set(game, 9999, 0);
    scr_hensu_set(game, 470, 5);
    scr_hensu_set(game, -3, 5);
    EXPECT_EQ(game.scr_hensu[470], 0);
    EXPECT_EQ(hensu_min_max_chk(21, 130), 100);
    EXPECT_EQ(hensu_min_max_chk(30, 130), 130);
    flg_hen_rnd_set(game, 1, 300, 1, 0); // the only value is excluded
    EXPECT_EQ(game.scr_hensu[300], 0);
}

TEST_F(ScriptTest, WarpsOfTheCreationList)
{
    // At cell (3, 4): two cells wide between two cells, one high, to cell (8, 9) of this map.
    const Bytes warp{224, 0, 1, 208, 3, 0, 4, 0, 52, 1, 8, 0, 9, 0, 1, 207, 0, 0, 0, 0};
    load(label(0) + label(2) + warp + Bytes{252, 100} + Bytes{254});
    game.scr_hensu[word.creation_list] = static_cast<short>(game.scr_label[2]);
    game.map_cel_size = 60;
    game.chrMakChk = true;
    game.makFlgCnt = 1; // figures are made first
    mes_chr_make_chk(game);
    worp_make_ctrl(game);
    EXPECT_EQ(game.worp_x[0], 210);
    EXPECT_EQ(game.worp_atr_size_x[0], 120);
    EXPECT_EQ(game.worp_para[0][1], 540);
    EXPECT_EQ(game.worp_para_cnt[0], 3);
    EXPECT_EQ(game.worp_chr_cnt, 1);

    game.scr_flg[100] = 1;
    game.chrMakChk = true;
    mes_chr_make_chk(game);
    worp_make_ctrl(game);
    EXPECT_EQ(game.worp_flg[0], 0);
}

TEST_F(ScriptTest, AWarpOnTheSameMapMayEnterItAgain)
{
    constexpr int field = 5;
    for (const bool again : {false, true}) {
        game.scr_hensu[word.exit_request] = 0;
        game.scr_flg[flag.warp_reloads] = again;
        game.mapNum = field * 4;
        game.worpMap = same_map;
        game.worpPosX = 120;
        game.mes_worp_flg = 1;
        mes_worp_chk(game);
        EXPECT_EQ(game.scr_hensu[word.exit_request], again ? exit_to_map : 0);
        EXPECT_EQ(again ? game.worpMap : game.gchr_x[game.plyIdx], again ? field * 4 : 120);
    }
}

TEST_F(ScriptTest, ABoxOfGold)
{
    int box = 0;
    while (tbox_data[box].content != box_content::gold || tbox_data[box].amount == 0) ++box;
    const int amount = tbox_data[box].amount * std::max<int>(tbox_data[box].extra, 1);
    load(label(0) + Bytes{39} + ref(10) + waits + cells);
    game.makParDat[0] = box;
    game.makParCnt = 1;

    game.scr_flg[flag.box_kind] = 99;
    sint_set(game.scr_hensu, word.gold, 99999999);
    steps(1);
    EXPECT_EQ(game.scr_flg[flag.item_state], 2) << "a first look tells that the purse is full";
    EXPECT_EQ(game.scr_flg[flag.box_kind], 5);
    EXPECT_EQ(cell(10), 3);

    game.scr_idx = game.scr_idxw;
    sint_set(game.scr_hensu, word.gold, 100);
    game.scr_flg[flag.box_kind] = 0;
    steps(1);
    EXPECT_EQ(sint_get(game.scr_hensu, word.gold), 100 + amount);
    EXPECT_EQ(cell(10), 65535);
}

TEST_F(ScriptTest, AWalkGoesFromFigureToFigure)
{
    constexpr int walks = 1, reads = 2, led = 0x40000;
    load(label(0) + Bytes{34} + ref(5) + Bytes{21} + ref(10) + number(9) + waits + label(5) + Bytes{0x81, 3, 1, 0x80} +
         cells);
    steps(2);
    EXPECT_EQ(game.chr_mov_num, 3);
    EXPECT_EQ(game.chr_mov_cod, 1);
    EXPECT_EQ(game.chr_mov_flg, walks);
    EXPECT_TRUE(game.gchr_flg[3] & led);

    game.chr_mov_flg = reads;
    game.gchr_object_y[3] = 60;
    steps(1);
    EXPECT_EQ(cell(10), 3) << "it has not arrived";
    game.gchr_y[3] = 60;
    steps(1);
    EXPECT_EQ(cell(10), 9);
    EXPECT_FALSE(game.gchr_flg[3] & led);
}

}
