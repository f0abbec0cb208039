/*
 * Drives menus, lists, quests and rewards by writing keys straight into the game's state, running
 * steps and reading cursors, counts and script words. A key stays set until somebody clears it, so
 * the helpers take care when it is fresh, held or gone. Turning a page takes many steps, and the
 * paging tests let the slide end before they look at the cursor. The later tests call the rules
 * behind the screens directly and mostly check what happens right at a limit.
 */
#include "app/new_game.h"
#include "core/store.h"
#include "data/items.h"
#include "data/options.h"
#include "data/treasure.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/item_use.h"
#include "menu/menu.h"
#include "menu/name_entry.h"
#include "menu/options.h"
#include "menu/rewards.h"
#include "menu/roles.h"
#include "menu/roulette.h"
#include "party/party.h"
#include "party_fixture.h"
#include "state/names.h"

#include <gtest/gtest.h>

namespace {

// 21 things in two columns, 8 on a page.
struct PagesTest : testing::Test {
    // The pages begin at 0, 8 and 16, and the last holds only 5 entries. That short page is what
    // makes turning round the ends difficult.
    static constexpr int rows = 4, columns = 2, entries = 21;

    PagesTest()
    {
        game.have_item_list_max = entries;
        game.menu_flick_jump_idx = game.menu_flick_jump_csr = -1;
    }
    // Presses a key, and lets the page slide as the screens do.
    void go(long key)
    {
        // The page arrows are read from another field than the directions, so the key goes into
        // just one of the two. Both are cleared before the slide, or the key would count again.
        const bool arrow = key & (_KEY_DIR_SC_UP | _KEY_DIR_SC_DN);
        (arrow ? game.joyOldOffTrg : game.joyCnt) = key;
        item_csr_ctrl3(game, rows, entries, columns, game.itemIdx, game.itemIdxSta);
        game.joyCnt = game.joyOldOffTrg = 0;
        // The bound of 100 makes a slide that never ends fail the test instead of hanging it.
        for (int i = 0; i < 100 && game.menu_pos_spd_x != 0; ++i) menu_flic_itemIdx_ctrl(game, rows * columns);
    }
    Pos2Int place() const { return {game.itemIdx, game.itemIdxSta}; }

    TestGame test;
    gameSystem& game = test.game;
};

bool operator==(Pos2Int a, Pos2Int b) { return a.x == b.x && a.y == b.y; }

}

TEST_F(PagesTest, the_cursor_crosses_pages_in_its_row)
{
    struct Case {
        const char* name;
        int cursor;
        long key;
        Pos2Int after; // cursor and first of the page
    };
    // Turning sideways keeps the row and enters at the near column: 3 is the right end of row 1,
    // so the next page is entered at 8 + 2 = 10. From 6, in row 3, the way back leads to the last
    // page, which has no such row, so the cursor takes the last entry, 20.
    const Case cases[] = {{"inside", 2, _KEY_DIR_RIGHT, {3, 0}},
                          {"to the next page", 3, _KEY_DIR_RIGHT, {10, 8}},
                          {"and back", 10, _KEY_DIR_LEFT, {3, 0}},
                          {"round the start, where the last page is short", 6, _KEY_DIR_LEFT, {20, 16}},
                          {"round the end", 19, _KEY_DIR_RIGHT, {2, 0}},
                          {"down stops at the page", 14, _KEY_DIR_DOWN, {14, 8}},
                          {"arrow on", 3, _KEY_DIR_SC_DN, {11, 8}},
                          {"arrow round the end", 19, _KEY_DIR_SC_DN, {2, 0}},
                          {"arrow round the start", 2, _KEY_DIR_SC_UP, {19, 16}}};
    for (const Case& c : cases) {
        game.itemIdx = c.cursor;
        // Integer division finds the first entry of the page: 14 / 8 * 8 = 8.
        game.itemIdxSta = c.cursor / 8 * 8;
        go(c.key);
        EXPECT_TRUE(place() == c.after) << c.name << ": " << game.itemIdx << ", " << game.itemIdxSta;
    }
}

TEST_F(PagesTest, lists_that_turn_by_themselves_agree)
{
    const auto go = [&](int cursor, long key) {
        game.itemIdx = cursor;
        game.itemIdxSta = cursor / 8 * 8;
        game.joyCnt = key;
        // list_ctrl reports here whether the page turns. At 0 the cursor moved within its page,
        // and there is no slide to finish.
        int turned = 0;
        list_ctrl(game, columns, rows * columns, turned);
        flick_start(game, turned, rows * columns, 960);
        while (game.menu_pos_spd_x != 0) flick_update(game, 960);
        if (turned != 0) flick_end(game);
        return game.itemIdx;
    };
    EXPECT_EQ(go(3, _KEY_DIR_RIGHT), 10);
    EXPECT_EQ(go(10, _KEY_DIR_LEFT), 3);
    EXPECT_EQ(go(6, _KEY_DIR_LEFT), 20);
    // 20 is the last entry and has no right neighbour, so the key leads round to row 2 of the
    // first page, which is 4.
    EXPECT_EQ(go(20, _KEY_DIR_RIGHT), 4);
    // Up and down go round within the page and its column: 1 leads to 7, and on the short page 17
    // leads to 19 and 20 to 16.
    EXPECT_EQ(go(1, _KEY_DIR_UP), 7);
    EXPECT_EQ(go(17, _KEY_DIR_UP), 19);
    EXPECT_EQ(go(20, _KEY_DIR_DOWN), 16);
}

// The pot can be left while its list still slides, and nothing closes before a slide has ended.
TEST_F(PagesTest, a_menu_opens_at_rest)
{
    game_data_init(game);
    // Stands for a slide that was still under way when the other screen was left.
    game.menu_pos_spd_x = -1;
    open_top_menu(game);
    EXPECT_EQ(game.menu_pos_spd_x, 0);
}

TEST(Notice, gives_the_keys_back_to_the_item_in_use)
{
    constexpr int healing = 0, box_counter = 46;
    TestGame test;
    gameSystem& game = test.game;
    game_data_init(game);
    game.player_max = 4;
    // Opens a notice as if the item had just been used with this many left, closes it by key, and
    // answers whether the item is still in use afterwards.
    const auto close_notice = [&](int item, int held) {
        item_set(game, item, held, 0);
        game.use_item_num = item;
        game.item_use_mode = 1;
        game.selMax = 0;
        dialog(game, u"used");
        // The key is down from the start, but the notice must ignore it for four steps and close
        // on the fifth. Otherwise the press that opened it could close it unread.
        game.joyTrg = game.dialog_trg = _KEY_DIR_SELECT;
        for (int i = 0; i < 4; ++i) {
            ++game.dialogAniTime;
            EXPECT_TRUE(drawDialog(game));
            EXPECT_NE(game.dialogFlg, 0) << "too early";
        }
        ++game.dialogAniTime;
        drawDialog(game);
        EXPECT_EQ(game.dialogFlg, 0);
        EXPECT_EQ(game.joyTrg, 0) << "what lies below hears the key, too";
        return game.item_use_mode != 0;
    };
    EXPECT_TRUE(close_notice(healing, 2));
    EXPECT_EQ(game.selMax, 1) << "one member fights";
    // With none left there is nothing to go on using.
    EXPECT_FALSE(close_notice(healing, 0));
    // Both are looked up by effect and not by number, so the test survives a reordered table; the
    // table must hold one of each, or the search would not end.
    int seed = 0, counter = 0;
    while (item_data(seed).effect != item_use::raise_str) ++seed;
    while (item_data(counter).effect != box_counter) ++counter;
    EXPECT_TRUE(close_notice(seed, 1));
    EXPECT_EQ(game.selMax, 4) << "everyone may grow";
    // Five are left, but this kind is not offered again after use.
    EXPECT_FALSE(close_notice(counter, 5));
}

// By keys the bag opens on its tabs. A fight lists skills without tabs for a hero who has no role.
TEST(Bag, keeps_its_cursor_to_itself)
{
    TestGame test;
    gameSystem& game = test.game;
    game_data_init(game);
    // With this set the bag counts as used by keys and puts its cursor on the tabs.
    game.sys_save[option.pad_used] = 1;
    for (const bool in_battle : {false, true}) {
        menu_item_init(game);
        EXPECT_TRUE(cursor_on_tabs(game));
        // Two ways out of that state: opening the skills of a fight over it, and leaving the bag.
        // After neither may the cursor still count as standing on tabs.
        in_battle ? open_skill_tab(game, 0) : menu_exec(game, menu_back);
        EXPECT_FALSE(cursor_on_tabs(game)) << in_battle;
    }
}

TEST(Options, a_page_without_its_last_row_leads_on_to_the_buttons)
{
    TestGame test;
    gameSystem& game = test.game;
    menu_option_init(game);
    OptionsScreen& screen = options_screen(game);
    // Presses down until the cursor has left the rows for the buttons. The press that leaves the
    // last row counts too, so the number of presses is the number of rows. The limit of 9 ends a
    // page that never lets go.
    const auto rows_of_page = [&](int first) {
        screen.row = screen.first_row = first;
        screen.button = 0;
        int rows = 0;
        for (; screen.button == 0 && rows < 9; ++rows) {
            game.joyCnt = _KEY_DIR_DOWN;
            menu_option_ctrl(game);
        }
        return rows;
    };
    EXPECT_EQ(rows_of_page(0), 4);
    EXPECT_EQ(rows_of_page(4), 3) << "no voice speaks in a battle";
    // First row of the last page, with four to a page: 9 options give 8, and 8 options give 4, not
    // an empty page at 8.
    const int all = static_cast<int>(opt_dat_idx.size()), last_page = (all - 1) / 4 * 4;
    EXPECT_EQ(rows_of_page(last_page), all - last_page);
}

// Nobody lets go of a key within one step, and the text runs on for a while after that.
TEST(Rights, keys_lead_their_way_and_past_an_end_to_the_other)
{
    TestGame test;
    gameSystem& game = test.game;
    int& scroll = options_screen(game).scroll;
    // Holds the key for the given number of steps out of 60; the rest lets the text run out before
    // its place is read. Only the first step sees the key as freshly pressed.
    const auto press = [&](long key, int steps) {
        game.joy = game.joyNowTrg = key;
        for (int step = 0; step < 60; ++step, game.joyNowTrg = 0) {
            if (step == steps) game.joy = 0;
            scroll_rights(game);
        }
        return scroll;
    };
    // The text stands at its start, so going up leads round to the end. The second press moves
    // back from there in the usual way.
    const int end = press(_KEY_DIR_UP, 10);
    EXPECT_GT(end, 500);
    const int above = press(_KEY_DIR_UP, 10);
    EXPECT_LT(above, end - 100);
    EXPECT_GT(press(_KEY_DIR_DOWN, 5), above);
    // A key held all the time reaches the end but does not go round; that takes a fresh press, as
    // the next line does.
    EXPECT_EQ(press(_KEY_DIR_DOWN, 59), end) << "a key from afar stops there";
    EXPECT_EQ(press(_KEY_DIR_DOWN, 10), 0);
}

TEST(NewGame, one_hero_sets_out_and_three_are_ready)
{
    TestGame test;
    gameSystem& game = test.game;
    // Fills the words with rubbish, so that a word which is not set up anew shows itself.
    game.scr_hensu.fill(7);
    game.item_chk_cnt = 1;
    // This is kept outside the single game, so it outlives game_data_init and puts the item into
    // the new bag.
    game.sys_save[option.key_item_held] = 1;
    game.sys_save[option.tickets] = 3;
    game_data_init(game);
    EXPECT_EQ(player_num_get(game), 1);
    EXPECT_EQ(sint_get(game.scr_hensu, word.gold), 3000);
    // Three of them are not in the party yet, but must already have their values and their gear.
    for (int hero = 0; hero < 4; ++hero) {
        EXPECT_GT(chr_para_get(game, hero, 8), 0);
        EXPECT_EQ(chr_para_get(game, hero, 6), chr_para_get(game, hero, 8)) << hero;
        EXPECT_GT(game.scr_hensu[word.worn[0][hero]], 0) << hero;
    }
    EXPECT_EQ(get_have_item_num(game, 477, 0), 1) << "found in an earlier game";
    EXPECT_EQ(game.scr_hensu[word.event_due], 9999);
}

using ItemUseTest = PartyTest;
using QuestTest = PartyTest;
using RoleMenuTest = PartyTest;

// A seed is not wasted on a stat that cannot grow, and says by how much it grew in all.
TEST_F(ItemUseTest, all_seeds_at_once_stop_where_the_stat_ends)
{
    constexpr int seed_of_str = 36, str = 2, hero = 0;
    join({hero});
    game.scr_hensu[word.hp_low[hero]] = 1;
    // Adds just what is missing to 9996, whatever the hero starts with. Each seed gives one point,
    // so 3 of the 12 are used and 9 stay.
    stat_add_set(game, hero, str, 9996 - get_stat(game, hero, str, 2), 0);
    item_set(game, seed_of_str, 12, 0);

    start_item_use(game, seed_of_str);
    game.joyTrg = _KEY_DIR_UP; // to all of them
    // Each key gets its own step: the first sets the amount, the second confirms it.
    step_item_use(game);
    game.joyTrg = _KEY_DIR_SELECT;
    step_item_use(game);

    EXPECT_EQ(get_stat(game, hero, str, 2), 9999);
    EXPECT_EQ(item_get(game, seed_of_str, 0), 9);
    EXPECT_EQ(game.diaStr, u"ＳＴＲが３アップしました。");
}

TEST_F(ItemUseTest, the_bag_stays_open_where_the_last_thing_was_used)
{
    constexpr int box_counter = 55, things = 0;
    join({0});
    item_set(game, box_counter, 1, 0);
    menu_item_init(game);
    // Picks the counter, moves to the other answer and confirms.
    for (const long key : {long{_KEY_DIR_SELECT}, long{_KEY_DIR_RIGHT}, long{_KEY_DIR_SELECT}}) {
        game.joyTrg = game.joyCnt = key;
        menu_item_ctrl(game);
    }
    EXPECT_EQ(item_get(game, box_counter, 0), 0);
    // The keys are cleared first, so that the bag does not take the last press as a new one. At an
    // age of 5 the notice is old enough to heed its own key.
    game.joyTrg = game.joyCnt = 0;
    game.dialogAniTime = 5;
    game.dialog_trg = _KEY_DIR_SELECT;
    drawDialog(game);
    menu_item_ctrl(game);
    EXPECT_EQ(game.selGrp, things);
}

TEST_F(QuestTest, a_side_quest_is_reported_when_all_its_terms_hold)
{
    constexpr int quest = 1, wanted = 457; // two of them, for somebody who has been spoken to
    game.scr_hensu[word.side_quest[quest]] = 10;
    // One of the two is not enough although the other term already holds; the second one tips it.
    item_set(game, wanted, 1, 0);
    EXPECT_FALSE(SubQuestClearCheck(game, quest));
    item_set(game, wanted, 2, 0);
    EXPECT_TRUE(SubQuestClearCheck(game, quest));
    EXPECT_TRUE(sub_quest_to_report(game));
}

// Roles of hero 0: what stands in the first two slots after a choice.
TEST_F(RoleMenuTest, a_role_leaves_its_slot_or_changes_places)
{
    constexpr int hero = 0;
    struct Case {
        const char* name;
        int cursor;
        bool swaps;
        std::array<int, 2> after;
    };
    // The slots hold roles 1 and 2 at the start. Cursor 0 picks role 1, which is where it would
    // go, so it leaves. Cursor 1 picks role 2 from the other slot, which asks first: with a step
    // to the right it is yes and they swap, without it nothing changes.
    const Case cases[] = {{"the one that is there leaves", 0, false, {-1, 2}},
                          {"one from another slot changes places", 1, true, {2, 1}},
                          {"unless the player thinks better of it", 1, false, {1, 2}}};
    game.scr_hensu[word.charts_seen] = -1; // nothing is explained any more
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        join({hero});
        game.scr_hensu[word.role_slot[hero]] = 1;
        // The words hold the first slots of all four heroes, then the second ones, so the next
        // slot of a hero lies four words on.
        game.scr_hensu[word.role_slot[hero + 4]] = 2;
        game.selEqu = 0;
        menu_soubi_role_init(game);
        game.itemIdx = c.cursor;
        for (const long key :
             std::array<long, 3>{_KEY_DIR_SELECT, c.swaps ? long{_KEY_DIR_RIGHT} : 0L, _KEY_DIR_SELECT}) {
            // The zero only fills the place of the key that is not pressed. The menu may have
            // closed after the first key, as it does when a role just leaves, and then gets no
            // more.
            game.joyTrg = key;
            if (game.delegate_idx > 0 && key != 0) menu_exec(game, menu_control);
        }
        const std::array<int, 2> after{game.scr_hensu[word.role_slot[hero]], game.scr_hensu[word.role_slot[hero + 4]]};
        EXPECT_EQ(after, c.after);
        // Closes what is still open, so that the next case starts without menus.
        kill_menu_all(game);
    }
}

TEST(NameTest, names_hold_nothing_that_texts_read_as_codes)
{
    // A single slash is harmless, a double one is not. A leading space is allowed, but a name of
    // nothing but spaces is none, be they narrow or wide.
    for (const std::u16string_view good : {u"アルロ", u"a/b", u" a"}) EXPECT_TRUE(is_name(good));
    for (const std::u16string_view bad : {u"", u" 　", u"100%", u"a//b", u"(a", u"#1"}) EXPECT_FALSE(is_name(bad));
}

TEST(RouletteTest, the_arrow_stops_on_the_prize_and_the_rare_ones_are_rare)
{
    // Trying each of the 100 chances once gives the exact shares instead of a sample: the eight
    // numbers add up to 100, and the rarest prize has 3.
    std::array<int, 8> drawn{};
    for (int chance = 0; chance < 100; ++chance) ++drawn[roulette_prize(chance)];
    EXPECT_EQ(drawn, (std::array<int, 8>{5, 7, 3, 12, 14, 17, 19, 23}));
    for (int panel = 0; panel < 8; ++panel) {
        EXPECT_EQ(roulette_panel_at(roulette_angle(panel, roulette_steps(panel))), panel);
        for (int step = 1; step <= roulette_steps(panel); ++step) { // it never jumps
            // Keeps the difference right where the angle passes zero: from 350 to 5 it is -345 +
            // 360 = 15. A step backwards would come out near 360 and fail as well.
            const int turn = (roulette_angle(panel, step) - roulette_angle(panel, step - 1) + 360) % 360;
            EXPECT_TRUE(turn >= 1 && turn <= 20) << step;
        }
    }
}

TEST_F(QuestTest, a_mission_stops_at_its_goal_and_nine_open_the_next_page)
{
    constexpr int spins = 2, whole_page = 9;
    // The goal is 3, so two of the five are lost.
    PanelMissionCounterAdd(game, spins, 5);
    EXPECT_EQ(panel_mission_counter(game, spins), 3);
    EXPECT_TRUE(PanelMissionAllChk(game));
    pay_panel_mission(game, spins);
    EXPECT_FALSE(PanelMissionAllChk(game));
    // 99 stops at each goal, so all nine are done. The tenth mission counts finished ones and
    // therefore stands at 9.
    for (int mission = 0; mission < whole_page; ++mission) PanelMissionCounterSet(game, mission, 99);
    EXPECT_EQ(panel_mission_counter(game, whole_page), 9);
    EXPECT_EQ(PanelMissionTabMax(game), 2);
}

// A best hit chain, a sum and a capped sum; the grades stay where they are when the record is only equalled.
TEST_F(QuestTest, records_grow_and_earn_grades)
{
    constexpr int chain = 1173, boxes = 1267, steps = 1258, damage = 1264;
    // A chain keeps its best: 15 replaces 14, and 9 changes nothing. Reaching 15 earns the first
    // grade.
    for (const int hits : {14, 15, 9}) Update_Counter(game, chain, hits);
    EXPECT_EQ(game.scr_hensu[chain], 15);
    EXPECT_EQ(game.scr_flg[162], 1);
    game.scr_hensu[boxes] = 9'998;
    // 9'998 and 5 stop at 9'999 instead of 10'003.
    Update_Counter(game, boxes, 5);
    EXPECT_EQ(game.scr_hensu[boxes], 9'999);
    EXPECT_EQ(game.scr_flg[161], 3);

    sint_set(game.scr_hensu, steps, 24'999);
    // On foot it takes ten calls to count one step, so nine leave the record at 24'999 and earn
    // nothing. The tenth makes it 25'000.
    for (int i = 0; i < 9; ++i) HosuuCountAdd(game);
    EXPECT_EQ(game.scr_flg[160], 0);
    HosuuCountAdd(game);
    EXPECT_EQ(sint_get(game.scr_hensu, steps), 25'000);
    EXPECT_EQ(game.scr_flg[160], 2);
    // With this set a single call counts one step.
    game.scr_flg[flag.ride] = 1;
    HosuuCountAdd(game);
    EXPECT_EQ(sint_get(game.scr_hensu, steps), 25'001);

    // More than 32 bits can hold, so this record is kept in a wider form than the others.
    slong_set(game.scr_hensu, damage, 5'000'000'000);
    trophy_data_chk(game, -1);
    EXPECT_EQ(game.scr_flg[163], 3);
}

TEST_F(QuestTest, rewards_of_all_kinds_are_given_while_there_is_room)
{
    constexpr int potion = 1, coins = 533, gold = box_content::gold, most_gold = 99'999'999;
    sint_set(game.scr_hensu, word.gold, 0);
    // Each of the three goes to another place: the potion into the bag, the coins to the guild's
    // count, the gold to the purse.
    for (const int item : {potion, coins, gold}) {
        ASSERT_TRUE(has_room_for(game, item, 3));
        give_reward(game, item, 3);
    }
    EXPECT_EQ(get_have_item_num(game, potion, 0), 3);
    EXPECT_EQ(guild_coin_get(game), 3);
    EXPECT_EQ(sint_get(game.scr_hensu, word.gold), 3);
    // Three are there already, so this fills the purse to the last piece, and one more has no
    // room.
    EXPECT_TRUE(has_room_for(game, gold, most_gold - 3));
    EXPECT_FALSE(has_room_for(game, gold, most_gold - 2));
    EXPECT_EQ(reward_text(gold, 50), u"５０ＧＯＬＤ");
}

TEST_F(QuestTest, a_new_day_brings_three_missions_where_monsters_were_met)
{
    constexpr int state = 550, kills = 80, habitat = 95;
    // A fixed seed makes the draw the same in each run.
    set_seed(game, 0, 1);
    game.scr_hensu[word.story] = 130;
    for (const int monster : {0, 11, 307}) mon_zukan_set(game, monster); // the last lives in the arena
    day_quest_reset(game);
    EXPECT_EQ(game.scr_flg[state], 0) << "two habitats are too few";

    // A monster of a third habitat makes the draw possible. Met twice, it still counts once: 0,
    // 11, 307 and 1 are four.
    mon_zukan_set(game, 1);
    mon_zukan_set(game, 1);
    EXPECT_EQ(get_zukan_num(game), 4);
    day_quest_reset(game);
    std::array drawn{game.scr_hensu[habitat], game.scr_hensu[habitat + 1], game.scr_hensu[habitat + 2]};
    // The order of the draw is left to chance; what counts is that each habitat comes once.
    std::ranges::sort(drawn);
    EXPECT_EQ(drawn, (std::array<short, 3>{0, 1, 2}));

    game.scr_flg[kills] = 15;
    // The reward is 10 stones: 99'990 would pass the limit of 99'999, so it is refused whole and
    // not cut. One stone less, and it fits exactly.
    kakin_dat_set(game, 99'990, false);
    EXPECT_TRUE(SubQuestClearCheck(game, 20));
    EXPECT_FALSE(SubQuestGetItem(game, 20));
    kakin_dat_set(game, 99'989, false);
    EXPECT_TRUE(SubQuestGetItem(game, 20));
    EXPECT_EQ(kakin_dat_get(game), 99'999);

    // That the quest was paid today is noted outside the single game, so a reset on the same day
    // turns a running one into a done one and it cannot be earned twice.
    game.scr_flg[state] = quest_runs; // as another game has it that day
    day_quest_reset(game);
    EXPECT_EQ(game.scr_flg[state], quest_done);
    // The next day needs both: a new number and the note taken back. Then the quest runs again and
    // its kills start from zero.
    ++game.sys_save[option.day_count];
    game.sys_save[option.daily_quest_done] = 0;
    day_quest_reset(game);
    EXPECT_EQ(game.scr_flg[state], quest_runs);
    EXPECT_EQ(game.scr_flg[kills], 0);
}
