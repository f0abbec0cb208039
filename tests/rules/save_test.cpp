#include "core/keys.h"
#include "core/phases.h"
#include "core/store.h"
#include "extras/extras.h"
#include "field/travel.h"
#include "game_fixture.h"
#include "save/save.h"
#include "save/slot_screen.h"
#include "state/names.h"
#include "state/play_time.h"

#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

// Enough of a game that a slot accepts it.
void begin_game(gameSystem& game)
{
    for (Span list : {word.party_order, word.formation})
        for (int i = 0; i < list.length; ++i) game.scr_hensu[list[i]] = -1;
    game.scr_hensu[word.party_order] = game.scr_hensu[word.formation] = 0;
    game.scr_hensu[word.field] = 1;
    name_data_set(game, 0, u"ルカ");
}

engine::Bytes slot_bytes(TestGame& test, const char* name) { return test.services.data_folder.read(name).value(); }

}

TEST(Save, a_game_comes_back_as_it_was)
{
    TestGame test;
    gameSystem& game = test.game;
    begin_game(game);
    name_data_set(game, 4, u"ソラ");
    game.scr_hensu[8999] = -2;
    game.scr_flg[6999] = -128;
    EXPECT_EQ(game_save(game, 3'723'000, 4), 25000);
    game.scr_flg = {};
    game.scr_hensu = {};
    EXPECT_EQ(game_load(game, 4), 25000);
    EXPECT_EQ(game.scr_hensu[8999], -2);
    EXPECT_EQ(game.scr_flg[6999], -128);
    EXPECT_EQ(get_game_time(game), 3'723'000);
    EXPECT_TRUE(game.ply_name_tbl[0] == u"ルカ");

    save_item_make(game); // slot 4 is the fourth of the list
    EXPECT_EQ(game.sav_tmp_dat[3][0], 1);
    EXPECT_EQ(game.sav_tmp_dat[3][2], 1);
    EXPECT_EQ(game.sav_tmp_dat[3][3], 2 << 8 | 3);
    EXPECT_TRUE(game.sav_tmp_dat_name[3][0] == u"ルカ");
    EXPECT_TRUE(game.sav_tmp_dat_name[3][4] == u"ソラ"); // chapters tell of all five
    EXPECT_EQ(game.sav_tmp_dat[0][1], 50);
}

// Older games kept travel points by field. What they have seen stays, however often they are loaded.
TEST(Save, an_older_game_still_travels_to_all_places_it_has_seen)
{
    TestGame test;
    gameSystem& game = test.game;
    begin_game(game);
    const std::array seen{1, 2, 20, 21, 22, 24, 27, 30, 49};
    for (const int field : seen) sint_bit_set(game.scr_hensu, word.points_seen, word.points_seen.length, field, true);
    for (int loaded = 0; loaded < 2; ++loaded) {
        game_save(game, 0, 4);
        game_load(game, 4);
        std::vector<short> places;
        for (int i = 0, count = list_travel_points(game); i < count; ++i) places.push_back(game.shop_item_list[i]);
        EXPECT_EQ(places, (std::vector<short>{1, 2, 20, 21, 22, 27, 30, 49}));
    }
}

TEST(Save, a_damaged_slot_is_refused_and_left_alone)
{
    TestGame test;
    gameSystem& game = test.game;
    begin_game(game);
    ASSERT_EQ(game_save(game, 0, 3), 25000);
    const engine::Bytes good = slot_bytes(test, "savedata5");
    EXPECT_TRUE(quick_save_chk(game));

    engine::Bytes truncated(good.begin(), good.end() - 1), longer = good, scrambled = good;
    longer.push_back(0);
    for (std::size_t i = 0; i < scrambled.size(); ++i) scrambled[i] = static_cast<std::uint8_t>(i * 197 + 31);
    for (const engine::Bytes& bad : {truncated, longer, scrambled, engine::Bytes{}}) {
        test.services.data_folder.write("savedata5", bad);
        game.scr_hensu[word.gold] = 77;
        EXPECT_FALSE(quick_save_chk(game));
        EXPECT_EQ(game_load(game, 3), -1);
        EXPECT_EQ(game.scr_hensu[word.gold], 77); // the running game goes on
        EXPECT_EQ(slot_bytes(test, "savedata5"), bad);
    }
}

TEST(Save, only_a_missing_system_record_is_a_first_start)
{
    TestGame test;
    gameSystem& game = test.game;
    _initRecordStore(game);
    EXPECT_TRUE(game.shared_data.gamIniFlg);

    game.sys_save = {};
    game.sys_save[option.written] = 1;
    game.sys_save[option.music_volume] = 40;
    EXPECT_EQ(setRecord(game, system_record, game.sys_save), 356);
    _initRecordStore(game);
    EXPECT_FALSE(game.shared_data.gamIniFlg);

    const engine::Bytes junk(356, 0x7F);
    test.services.data_folder.write("savedata0", junk);
    _initRecordStore(game);
    EXPECT_TRUE(game.shared_data.gamIniFlg);
    EXPECT_EQ(slot_bytes(test, "savedata0.damaged"), junk);
}

TEST(Save, names_fit_their_slots)
{
    TestGame test;
    name_data_set(test.game, 0, u"ながいなまえです"); // three bytes a letter
    EXPECT_TRUE(test.game.ply_name_tbl[0] == u"ながいなまえ");
    test.game.scr_flg[flag.name] = -1;
    name_str_set(test.game, 0);
    EXPECT_TRUE(test.game.ply_name_tbl[0] == u"アルロ") << "a damaged name is none";
    name_data_set(test.game, 0, u"%U(450)");
    name_str_set(test.game, 0);
    EXPECT_TRUE(test.game.ply_name_tbl[0] == u"アルロ") << "texts would run it";
}

TEST(PlayTime, counts_whole_seconds_up_to_its_end)
{
    TestGame test;
    test.game.startGameTime = 5000;
    EXPECT_EQ(now_get_game_time(test.game, 65000), 60000);
    game_save(test.game, play_time_max - 1000, 0);
    EXPECT_EQ(now_get_game_time(test.game, test.game.startGameTime + 5000), play_time_max);
}

namespace {

// Every part of the record says which save it belongs to.
void stamp(gameSystem& game, int save)
{
    std::fill(game.scr_flg.begin() + 6000, game.scr_flg.end(), static_cast<sbyte>(save % 100));
    std::fill(game.scr_hensu.begin() + 7000, game.scr_hensu.end(), static_cast<short>(save));
}

int stamp_of(const gameSystem& game)
{
    const int save = game.scr_hensu[7000];
    for (int i = 7000; i < 9000; ++i)
        if (game.scr_hensu[i] != save) return -1;
    for (int i = 6000; i < 7000; ++i)
        if (game.scr_flg[i] != save % 100) return -1;
    return save;
}

}

TEST(Save, a_killed_game_leaves_a_whole_record)
{
    TestGame test;
    begin_game(test.game);
    stamp(test.game, 0);
    ASSERT_GT(game_save(test.game, 0, 4), 0);
    std::minstd_rand random(1);
    for (int saves = 0, kills = 0; saves < 1000 || kills < 30; ++kills) {
        const pid_t child = fork();
        if (child == 0)
            for (int save = saves + 1;; ++save) {
                stamp(test.game, save);
                game_save(test.game, 0, 4);
            }
        usleep(random() % 20'000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        ASSERT_EQ(game_load(test.game, 4), 25000) << "after kill " << kills;
        const int found = stamp_of(test.game);
        ASSERT_GE(found, saves);
        saves = found;
    }
    // What the killed ones left half written is swept away by the next start.
    test.services.data_folder.write("savedata9.1.tmp", {}); // somebody else still runs
    test.services.data_folder.sweep();
    int left = 0;
    for (const auto& file : std::filesystem::directory_iterator(test.folder.path()))
        left += file.path().extension() == ".tmp";
    EXPECT_EQ(left, 1);
}

TEST(Save, a_full_disk_keeps_the_old_record)
{
    TestGame test;
    begin_game(test.game);
    stamp(test.game, 1);
    ASSERT_GT(game_save(test.game, 0, 4), 0);

    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const auto ignored = signal(SIGXFSZ, SIG_IGN);
    const rlimit nearly_full{10'000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &nearly_full);
    stamp(test.game, 2);
    const int written = game_save(test.game, 0, 4);
    setrlimit(RLIMIT_FSIZE, &before);
    signal(SIGXFSZ, ignored);

    EXPECT_EQ(written, -1);
    game_load(test.game, 4);
    EXPECT_EQ(stamp_of(test.game), 1);
}

namespace {

// The screens of saved games as they open from the title; a key for each step.
struct SlotScreens : testing::Test {
    SlotScreens()
    {
        begin_game(game);
        game.title_jump = 1;
        game.bk_gamPha = phase_title_list;
    }
    void press(long key)
    {
        const bool answers = key == list_key(8); // the second answer of a question
        game.joyTrg = key;
        game.joyOldOffTrg = answers ? 0 : key;
        run();
        game.joyTrg = game.joyOldOffTrg = 0;
        for (int i = 0; i < 30; ++i) run(); // a page slides
    }
    void run() { game.gamPha == phase_save_runs ? menu_save_ctrl(game) : menu_load_ctrl(game); }

    TestGame test;
    gameSystem& game = test.game;
};

}

TEST_F(SlotScreens, a_game_goes_into_a_slot_and_comes_back)
{
    menu_save_init(game);
    press(_KEY_DIR_LEFT); // round the start, to the last slot
    press(_KEY_DIR_SELECT);
    game.scr_hensu[word.gold] = 55;
    begin_chapter(game, 16);
    press(list_key(8));
    EXPECT_EQ(save_screen(game).told[0], u"データ．５にセーブしました。");
    EXPECT_TRUE(test.services.data_folder.exists("savedata10"));
    EXPECT_TRUE(quick_save_chk(game));
    press(_KEY_DIR_SELECT);
    press(_KEY_DIR_SOFT1);
    EXPECT_EQ(game.gamPha, phase_title_list);

    game.title_jump = 1;
    game.scr_hensu[word.gold] = 0;
    menu_load_init(game); // opens where the last one was saved
    const SaveScreen& screen = save_screen(game);
    EXPECT_EQ(screen.texts[screen.shown].story[1], u"春神は、ルカの中に読めないロールがあると告げる。");
    press(_KEY_DIR_SELECT);
    press(list_key(8));
    EXPECT_EQ(game.gamPha, phase_leave_for_map);
    EXPECT_EQ(game.scr_hensu[word.gold], 55);
}

// A question over a page that slides would leave the slide behind, and no menu closes while something slides.
TEST_F(SlotScreens, nothing_is_chosen_as_a_page_begins_to_turn)
{
    menu_save_init(game);
    press(_KEY_DIR_RIGHT | _KEY_DIR_SELECT);
    EXPECT_EQ(game.menu_pos_spd_x, 0);
    EXPECT_EQ(save_screen(game).shown, 1);
    EXPECT_EQ(save_screen(game).state, SaveScreen::State::chooses);
}

TEST_F(SlotScreens, say_what_does_not_work)
{
    menu_load_init(game);
    press(_KEY_DIR_SELECT);
    EXPECT_EQ(save_screen(game).told[0], u"セーブデータがありません。セーブデータ作成後選択できます。");
    press(_KEY_DIR_SELECT);
    press(_KEY_DIR_SOFT1);

    game.title_jump = 1;
    test.services.data_folder = engine::Folder("/dev/full/of things");
    menu_save_init(game);
    press(_KEY_DIR_SELECT);
    press(list_key(8));
    EXPECT_EQ(save_screen(game).told[0], u"データ．１にセーブできませんでした。");
    EXPECT_EQ(save_screen(game).told[1], u"空き容量や設定等をご確認ください。");
}
