// Short texts that a message puts anywhere on the screen, for a while.
#include "core/table.h"
#include "data/text_colours.h"
#include "render/render.h"
#include "script/messages.h"

#include <algorithm>

namespace {

// Columns of one row. delay and left are counted down by top_msg_draw, total is not, so total -
// left tells how many steps were shown already.
enum { at_x, at_y, text_index, colour, style, delay, left, total, size }; // top_msg_tbl
// Stands in at_x and marks the whole row as unused, so no notice can be placed at x 9999.
constexpr short free_slot = 9999;

// It fades in and out in two steps.
struct Strength {
    int percent, band;
};
// The nearer end decides. With a total of 20, steps shown 0 to 2 give 33, 3 to 5 give 66, then
// 100, until 6 steps left give 66 and 3 give 33. A total of 6 never gets past 33.
Strength strength(int steps_left, int steps_shown)
{
    if (steps_left < 4 || steps_shown <= 2) return {33, 0x1F000000};
    if (steps_left < 7 || steps_shown <= 5) return {66, 0x3F000000};
    return {100, 0x60000000};
}
// Each channel is scaled by itself, so that none spills into its neighbour: 0xFFFFFF at 33 percent
// becomes 0x545454.
int faded(int rgb, int percent)
{
    return ((rgb >> 16 & 255) * percent / 100) << 16 | ((rgb >> 8 & 255) * percent / 100) << 8 |
           (rgb & 255) * percent / 100;
}

// 999 keeps the current size, 0 means 25, and a negative number shrinks the current size but not
// below 1: 19 with -4 gives 15.
void change_size(gameSystem& game, int size)
{
    constexpr int as_it_is = 999, usual = 25;
    if (size != as_it_is) game.font_size = size == 0 ? usual : size < 0 ? std::max(1, game.font_size + size) : size;
}

void draw(gameSystem& game, int slot)
{
    constexpr int outlined = 4, centred = 1, usual_height = 44;
    const auto& notice = game.top_msg_tbl[slot];
    const Strength now = strength(notice[left], notice[total] - notice[left]);
    if (game.scr_flg[flag.notice_band] == 1)
        fillRectRGB(game, -game.screen_ofx, notice[at_y] - 7, game.screen_width,
                    notice[size] == 0 ? usual_height : notice[size] + 19, now.band);
    game.huti_col = 0;
    game.huti_alpha = 255;
    change_size(game, notice[size]);
    __setColor(game, faded(row_or(top_msg_col_tbl, notice[colour], white), now.percent));
    // Bit 2 takes the outline away and bit 1 centres: style 0 gives type 4, style 3 gives type 1.
    const int type = (notice[style] & 2 ? 0 : outlined) + (notice[style] & 1 ? centred : 0);
    const std::u16string& text = row_or(game.top_msg, notice[text_index]);
    if (text.find(u'%') == text.npos)
        drawString_sub(game, text, notice[at_x], notice[at_y], type);
    else
        drawString_sub(game, get_pname_chg(game, text), notice[at_x], notice[at_y], type);
    // A negative size in the next notice counts from this 19, not from the size just used.
    game.font_size = 19;
}

// What has been said is kept, and the next speaker is named again.
void expire(gameSystem& game, int slot)
{
    game.keep_scr_name_idx = -1;
    for (std::u16string& line : game.save_now_scr_msg) line.clear();
    // Has to come before the text is cleared below.
    game.save_now_scr_msg[1] = get_pname_chg(game, game.top_msg[slot]);
    msg_rireki_set(game);
    game.not_key_zero_cnt_time = 300;
    game.key_zero_cnt_time = 0;
    // The row and the text are freed together, because get_top_msg_idx looks for a free row and
    // get_top_msg_idx2 for an empty text.
    game.top_msg_tbl[slot][at_x] = free_slot;
    game.top_msg[slot].clear();
    --game.top_msg_tbl_cnt;
}

// A notice without a text, -1 none.
int get_top_msg_idx2(const gameSystem& game)
{
    const auto slot = std::ranges::find_if(game.top_msg, [](const auto& text) { return text.empty(); });
    return slot == game.top_msg.end() ? -1 : static_cast<int>(slot - game.top_msg.begin());
}

}

void top_msg_draw(gameSystem& game)
{
    game.key_zero_cnt_time = game.scr_msg_draw_cnt_old = game.scr_msg_draw_cnt = 0;
    game.not_key_zero_cnt_time = 3;
    // While this holds, visible notices are still drawn, but neither counter moves.
    const bool stands_still = game.rireki_disp_flg != 0;
    for (unsigned slot = 0; slot < game.top_msg_tbl.size(); ++slot) {
        auto& notice = game.top_msg_tbl[slot];
        if (notice[at_x] == free_slot) continue;
        if (notice[delay] >= 1) {
            if (!stands_still) --notice[delay];
            continue;
        }
        if (notice[left] >= 1) {
            draw(game, static_cast<int>(slot));
            if (!stands_still) --notice[left];
        }
        // The last step is drawn and expires in the same call: with delay 2 and left 3, two calls
        // wait, three draw, and the fifth ends it.
        if (notice[left] <= 0) expire(game, static_cast<int>(slot));
    }
}

int get_top_msg_idx(const gameSystem& game)
{
    const auto slot = std::ranges::find(game.top_msg_tbl, free_slot, [](const auto& notice) { return notice[at_x]; });
    return slot == game.top_msg_tbl.end() ? -1 : static_cast<int>(slot - game.top_msg_tbl.begin());
}

// Stores what follows the code as a notice text: "%T(1)Hello" puts "Hello" into the first empty
// one. Without a closing bracket or an empty text, nothing is stored.
void del_msg_com(gameSystem& game, std::u16string_view line)
{
    const auto code = line.find(u"T("), end = line.find(u')', code == line.npos ? 0 : code);
    const int slot = get_top_msg_idx2(game);
    if (code != line.npos && end != line.npos && slot >= 0) game.top_msg[slot] = line.substr(end + 1);
}

// The counterpart of del_msg_com: it keeps the line up to the end of the code, so "Hi%T(1)Hello"
// gives "Hi%T(1)", and "Hi%T(1" gives "Hi". The result points into the caller's line and must not
// outlive it.
std::u16string_view del_msg_str(std::u16string_view line)
{
    const auto code = line.find(u"%T");
    if (code == line.npos) return line;
    const auto end = line.find(u')', code);
    return line.substr(0, end == line.npos ? code : end + 1);
}
