// The signs of a battler's state: ailments and what it resists, barriers, raised and lowered stats. Members have them
// in their panels, from the right; all others below their gauge, in rows of five.
#include "battle/screens/signs.h"

#include "battle/rules/ailments.h"
#include "battle/screens/shared.h"
#include "core/table.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdlib>

namespace {

// Counts a battler's signs first and then draws them, because a centred row can only be placed
// when its length is known. BtlChangeStatusDraw puts both counts into a Block, whose `next` moves
// on with each sign that is put; ailments, barriers and the countdown therefore follow one another
// without knowing their places. Changed stats come last, in rows of their own. The same function
// can merely measure, which lets boxes make room before anything is drawn.
constexpr int in_a_row = 5, panel_signs_on_top = 7;

// Bits of the three words of marks; one is enough.
struct Sign {
    int picture, marks, marks2, marks3;
};
constexpr Sign shield{
    1086, mark::no_magic | mark::no_damage | mark::out_of_reach, mark2::softens_blows | mark2::softens_magic,
    mark3::guarded | mark3::absorbs_fire | mark3::absorbs_magic | mark3::absorbs_water | mark3::no_blows |
        mark3::no_skills | mark3::magic_barrier | mark3::blow_barrier | mark3::absorbs_wood | mark3::magic_wall};
constexpr Sign wall{1087, mark::magic_mirror | mark::blow_mirror, mark2::magic_mirror | mark2::blow_mirror, 0};
constexpr Sign rises_again{1085, mark::revives, 0, mark3::granted_revival};
constexpr Sign flinches{1084, 0, 0, mark3::flinches};

// The shield also stands for a trait, not only for marks: who is immune to blows by nature shows
// it without any mark set.
bool carries(const Rules& game, int battler, const Sign& sign)
{
    const bool marked = game.btl_chr_flg[battler] & sign.marks || game.btl_chr_flg2[battler] & sign.marks2 ||
                        game.btl_chr_flg3[battler] & sign.marks3;
    return marked || (sign.picture == shield.picture && traits_of(game, battler) & monster_trait::immune_to_blows);
}

// Both marks are needed; one alone shows no clock.
bool counts_down(const Rules& game, int battler)
{
    return game.btl_chr_flg[battler] & mark::countdown && game.btl_chr_flg2[battler] & mark2::meteor_falls;
}

// An ailment that is already there hides its resistance, or the same picture would be counted and
// drawn twice.
bool resists(const Rules& game, int battler, int status, const Ailment& ailment)
{
    return game.btl_chr_flg3[battler] & ailment.resistance && !(status & ailment.bit());
}

int changed_stats(int status)
{
    return static_cast<int>(std::ranges::count_if(
        moving_stats, [&](const MovingStat& stat) { return (status & (stat.up | stat.down)) != 0; }));
}

// Where the signs of one battler go. Places are those of full size until something is drawn.
struct Block {
    gameSystem& game;
    int battler, x, y;
    int signs, stats, zoom;
    int next = 0;
    bool panel = battler < members_of(game);
    // Members and dolls have 22 between signs, foes 20.
    int pitch = battler < game.btl_ply_max ? 22 : 20;

    // Panels fill from the right edge to the left. Elsewhere each row is centred on x: a foe with
    // 7 signs has five from x - 50 on, and the other two from x - 20 on, 20 lower.
    Pos2Int place(int i) const
    {
        if (panel) return {x + 172 - 22 * i, y + 5};
        if (i < in_a_row) return {x - pitch * std::min(signs, in_a_row) / 2 + pitch * i, y};
        return {x - pitch * (signs - in_a_row) / 2 + pitch * (i - in_a_row), y + 20};
    }
    // Shrinks the distance from the block's corner, not the place itself: at zoom 72 a sign 50 to
    // the left comes to stand 36 to the left.
    Pos2Int seen_at(Pos2Int at) const { return {x + (at.x - x) * zoom / 100, y + (at.y - y) * zoom / 100}; }
    void draw(int picture, Pos2Int at, int size) const
    {
        const auto [left, top] = seen_at(at);
        draw_picture(game, picture, left, top, size * zoom / 100);
    }
    // Takes the next place and hands it back at full size, so that an overlay can be drawn on the
    // same spot; draw() does the zooming.
    Pos2Int put(int picture)
    {
        const Pos2Int at = place(next++);
        draw(picture, at, panel ? 66 : 60);
        return at;
    }
};

// Resisted ailments come first, each with a second picture laid over it, then those the battler
// suffers from.
void draw_ailments(Block& block, int status)
{
    constexpr int resisted = 1270, resisted_in_panel = 1271;
    for (const Ailment& ailment : ailments) {
        if (!resists(block.game, block.battler, status, ailment)) continue;
        const Pos2Int at = block.put(ailment.picture);
        block.draw(block.panel ? resisted_in_panel : resisted, at, 100);
    }
    for (const Ailment& ailment : ailments)
        if (status & ailment.bit()) block.put(ailment.picture);
}

void draw_countdown(Block& block)
{
    constexpr int clock = 1082;
    const gameSystem& game = block.game;
    const int left = game.btl_stat_chk_max_cnt[block.battler][slot::countdown] -
                     game.btl_chr_stat_counter[block.battler][slot::countdown];
    const Pos2Int at = block.put(clock);
    // The number goes where the next sign would stand: left of the clock in a panel, right of it
    // elsewhere. It isn't drawn through the block, so its place has to be zoomed here.
    const Pos2Int number =
        block.seen_at(block.panel ? Pos2Int{at.x - 12, at.y + 3} : Pos2Int{at.x + block.pitch + 2, at.y + 2});
    // The number uses up a place of its own, which is why count_special_signs adds 2 for a
    // countdown.
    ++block.next;
    const int digit_width = block.zoom / 10;
    draw_kazu_img_sub(block.game, left, 1, number.x, number.y, block.zoom, block.zoom, 0, 0, digit_width, 0, 0, 255);
}

// An arrow that bobs, two where the stat has moved twice as far.
void draw_arrow(const Block& block, bool up, int level, int x, int y, int size)
{
    const int picture = up ? 1037 : 1038;
    // Stands still for 20 ticks and is one pixel off for the next 20, against the direction in
    // which the arrow points.
    y += block.game.sysTim % 40 / 20 * (up ? 1 : -1);
    // Whole steps of 15 count: a level of 29 gives one arrow, 30 gives two, and -30 as well.
    if (std::abs(level) / 15 < 2) return block.draw(picture, {x, y}, size);
    block.draw(picture, {x, y - 3}, size);
    block.draw(picture, {x, y + 3}, size);
}

void draw_stats(const Block& block, int status, int row)
{
    gameSystem& game = block.game;
    // With four stats and no signs, the shift puts the first pair where a lone pair would be: x -
    // 1 - 44 + 22 is x - 23, the same as x - 1 - 22.
    int shown = block.stats, shift = block.signs == 0 && shown == 4 ? 22 : 0, i = 0;
    for (const int mode : {stat_mode::agl_up, stat_mode::str_up, stat_mode::def_up, stat_mode::mnd_up}) {
        const MovingStat& stat = stat_of(mode);
        if (!(status & (stat.up | stat.down))) continue;
        const bool up = status & stat.up;
        const int level = (game.*stat.level)[block.battler];
        if (block.panel) {
            // From seven signs on, their row reaches so far left that the stats move down by 20.
            // Then, and also with four stats, they stand in columns of two, 30 apart; otherwise in
            // a single column.
            const bool one_column = block.signs < panel_signs_on_top && block.stats != 4;
            const int x = block.x + 3 + (one_column ? 0 : 30 * (i / 2)),
                      y = block.y + 6 + 22 * (one_column ? i : i % 2) + (block.signs >= panel_signs_on_top ? 20 : 0);
            block.draw(stat.picture, {x, y}, 75);
            draw_arrow(block, up, level, x + 15, y, 65);
        } else {
            if (block.signs == 0 && i == 2 && shown != 2) row += 14, shown = 2, i = shift = 0; // a second pair
            const int x = block.x - 1 - 11 * shown + 22 * i + shift;
            block.draw(stat.picture, {x, row}, 60);
            draw_arrow(block, up, level, x + 12, row, 50);
        }
        ++i;
    }
}

}

// The remainder runs from 0 to 90 and is doubled to 0 to 180 degrees, half a wave. With most 100
// and depth 20, remainder 15 gives 30 degrees, 21 * 0.5 is cut to 10, and the result is 90.
int ping_pong_num_get2(const gameSystem& game, int most, float depth, int speed)
{
    const float degrees = static_cast<float>(speed * game.sysTim % 91 * 2);
    return most - static_cast<int>((depth + 1) * std::sin(degrees * 0.017453292f));
}

int count_ailments(int status) { return std::popcount(static_cast<unsigned>(status & status::any_ailment)); }

int count_special_signs(const Rules& game, int battler, int status)
{
    int count = carries(game, battler, shield) || carries(game, battler, wall);
    count += carries(game, battler, rises_again) + carries(game, battler, flinches);
    if (counts_down(game, battler)) count += 2;
    for (const Ailment& ailment : ailments) count += resists(game, battler, status, ailment);
    return count;
}

// At full size; the caller applies the zoom. Six signs and one changed stat give 20 + 23 = 43.
// Without signs, only a third stat opens another row, 14 lower.
int rows_below_first(const Rules& game, int battler, int status)
{
    const int signs = count_ailments(status) + count_special_signs(game, battler, status),
              stats = changed_stats(status);
    const int more_signs = signs > in_a_row ? 20 : 0;
    return signs == 0 ? (stats > 2 ? 14 : 0) : more_signs + (stats > 0 ? 23 : 0);
}

int BtlChangeStatusDraw(gameSystem& game, int battler, int x, int y, int status, bool only_measure, int zoom)
{
    Block block{
        game, battler, x, y, count_ailments(status) + count_special_signs(game, battler, status), changed_stats(status),
        zoom};
    if (!only_measure) {
        draw_ailments(block, status);
        for (const Sign& sign : {shield, wall, rises_again, flinches})
            if (carries(game, battler, sign)) block.put(sign.picture);
        if (counts_down(game, battler)) draw_countdown(block);
    }
    const int row = y + (block.signs == 0 ? 2 : 23) + (block.signs >= in_a_row ? 20 : 0);
    if (!only_measure) draw_stats(block, status, row);
    // Nothing to show takes no height, so the caller gets its own y back.
    if (block.signs + block.stats == 0) return y;
    int end = y;
    // Lower rows count only when measuring outside a panel; otherwise the answer is the end of a
    // single row. A foe with three signs and one stat measures 23 + 15 = 38, at zoom 72 only 27.
    if (only_measure && !block.panel) end = block.stats ? row : y + (block.signs > in_a_row ? 20 : 0);
    return y + (end - y + (block.stats ? 15 : 20)) * zoom / 100;
}
