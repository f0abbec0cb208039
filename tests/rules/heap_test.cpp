// A step that is like the last one must not ask for memory: the game draws a thousand things sixty times a second.
#include "battle/screens/screens.h"
#include "drawing_fixture.h"
#include "input/input.h"
#include "menu/menu.h"
#include "script/messages.h"

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <fstream>
#include <new>

#ifndef __SANITIZE_ADDRESS__ // which brings its own

namespace {

// Gate for the counter below: allocations made by the fixture, the test framework or the warm-up
// steps pass uncounted while this is false. Both are atomic because the operators below serve the
// whole program, whatever thread calls them.
std::atomic<bool> counting = false;
std::atomic<int> allocations = 0;

// Shared by both forms of new. A failed malloc becomes an exception, because operator new may not
// answer null.
void* counted(std::size_t size)
{
    if (counting) ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}

}

// Replacing the global operators catches every plain new in the program, also those inside
// containers and std::function. The deletes have to be replaced along with them: memory that came
// from malloc must go back through free.
void* operator new(std::size_t size) { return counted(size); }
void* operator new[](std::size_t size) { return counted(size); }
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete[](void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
void operator delete[](void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

class Heap : public Drawing {
protected:
    // All 1300 patterns are the same 20 by 20 piece of picture 0, so whatever pattern below 1300 a
    // screen asks for, there is something to draw. The layout file is written and closed here,
    // before a screen can want it.
    Heap()
    {
        give_font();
        give_picture(0, 1024, 1024);
        for (int pattern = 0; pattern < 1300; ++pattern) give_pattern(pattern, 0, {0, 0, 20, 20});
        sys_key_init(game);
        std::ofstream(test.folder.path() / "assets" / "LayoutData.toml")
            << "[m_itemButton]\nicon_win = [0, 0, 60, 60]\nm_icon_scale = 80\nhave_num = [5, 20]\n";
    }
    // Runs four whole steps, from input to flush, and answers what the last one allocated. The
    // counter starts again at zero in each step, so the first three leave nothing in the result.
    int allocations_of(const std::function<void()>& screen)
    {
        for (int step = 0; step < 4; ++step) {
            allocations = 0;
            // The three steps before may allocate: buffers grow to their lasting size there and
            // caches are filled.
            counting = step == 3;
            onTouchEvent(game);
            sys_touch_ctrl(game);
            key_ctrl(game);
            check_dim_key_get(game);
            dim_key_move_ctrl(game);
            begin_key_registration(game);
            key_proc(game);
            begin();
            screen();
            req_flush(game);
            req_end(game);
            end_key_registration(game);
            // Switched off before the input ends its frame, which is not part of what is measured.
            counting = false;
            test.services.input.end_frame();
        }
        return allocations;
    }
};

}

TEST_F(Heap, warm_drawing_asks_for_no_memory)
{
    // The table is built before counting starts, so what its functions capture costs nothing. The
    // empty screen comes first: if that one fails, the surrounding step allocates and not a
    // screen.
    const std::pair<const char*, std::function<void()>> screens[] = {
        {"nothing", [] {}},
        {"rectangles", [&] { fillRectRGB(game, 0, 0, 960, 640, 0x7F000000); }},
        {"windows", [&] { window_draw(game, 20, 20, 300, 200, window_box, 1, 100, 100); }},
        {"text", [&] { drawString_sub(game, u"しろがねの砂が歌う夜に鐘は鳴る、そして朝が来る。", 480, 20, 5); }},
        {"numbers", [&] { draw_kazu_img_sub(game, 123456, 0, 300, 100, 100, 100, 0, 0, 10, 0, 0, 255); }},
        {"buttons", [&] { draw_ptn_key2(game, u"ニューゲーム", 103, 377, 14, 0, 0, 0); }},
        {"gauges", [&] { stat_gauge_draw_sub(game, 5, 10, 0, 0, 0, 62, 56, 100, 100, 100); }},
        {"a notice", [&] { dialog_style_msg_draw(game, u"セーブデータがありません。", 20); }},
        {"the cell of an item", [&] { item_icon_draw(game, 500, 100, 100, 100, 42); }},
    };
    for (const auto& [name, screen] : screens) EXPECT_EQ(allocations_of(screen), 0) << name;
}

TEST_F(Heap, a_page_of_a_message_asks_for_no_memory)
{
    for (int i = 1; i < 128; ++i) game.uni[i] = static_cast<char16_t>(i);
    game.font_size = game.old_font_size = 23;
    // The bars stand for zero bytes. Written into the literal, a zero would end the string there,
    // since it is built from a plain character pointer; they are put in afterwards, and
    // text.size() counts them.
    std::string text = "\xFF\xFC\x01%N001%%F(410,1)%Good morning to you all|and a second line|%C2%of three\\E";
    std::ranges::replace(text, '|', '\0');
    std::ranges::copy(text, game.scr_data.begin());
    scr_init(game, 0, static_cast<int>(text.size()));
    game.scr_msg_idx = 3;
    game.old_scr_msg_wait = 0;
    const auto page = [&] {
        message_step(game);
        scr_msg_code_set(game);
        scr_msg_draw(game);
        scr_name_draw(game);
        game.not_flip_cnt = 0;
    };
    // 300 calls of four steps each make 1200 steps. The assertion after them makes sure that a
    // finished page is measured and not one that is still being written.
    for (int i = 0; i < 300; ++i) allocations_of(page); // until it stands there, and is recorded
    ASSERT_EQ(game.scr_msg_wait, waits_for_key);
    EXPECT_EQ(allocations_of(page), 0);
}

TEST_F(Heap, a_page_of_commands_asks_for_no_memory)
{
    // Nine places belong to the party, so index 9 is the first foe, and a btl_chr_max of 10 ends
    // the list right behind it.
    constexpr int member = 0, foe = 9;
    game.btl_ply_max = 9;
    game.btl_ply_kara_num = 8;
    game.btl_chr_max = 10;
    game.ply_speed = 1;
    game.battle_flg = game.normalBtlMode = true;
    // Starts at 1: the first place of the formation keeps its value and the others are set to -1.
    for (int i = 1; i < word.formation.length; ++i) game.scr_hensu[word.formation[i]] = -1;
    game.btl_act_que_tbl.fill(-1);
    game.btl_act_que_tbl[0] = member, game.btl_act_que_tbl[1] = foe;
    game.btl_chr_area[foe] = 9;
    for (const int i : {member, foe}) {
        game.btl_chr_hp[i] = game.btl_chr_hp_write[i] = game.btl_chr_hp_max[i] = 5000;
        game.btl_chr_stat[i] = status::poison;
        game.btl_chr_alpha[i] = 1;
    }
    game.tap_key_select = true;
    game.skl_combo_draw_num = 12;
    game.btl_msg_log_time = -1;
    game.btl_msg_log_tbl = u"引き続き行動を選択するか『発動』を選択してください";
    const auto page = [&] {
        BtlTargetCursorDraw(game);
        BtlScreenStatusDraw(game);
        BtlDamageDraw(game);
        BtlActQueDraw(game);
        BtlMenuDraw(game);
        BtlMojiDraw(game);
    };
    // Each state gets its own warm-up inside allocations_of, so what it needs only once is not
    // held against it.
    for (const int state : {btl::chooses, btl::aims_at_party, btl::asks_to_escape}) {
        game.btl_pha = static_cast<decltype(game.btl_pha)>(state);
        EXPECT_EQ(allocations_of(page), 0) << "state " << state;
    }
}

#endif
