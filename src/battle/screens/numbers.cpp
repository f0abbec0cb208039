// Damage and healing over the battlers, arrows of stats, and the count of hits.
#include "battle/rules/ailments.h"
#include "battle/rules/damage.h"
#include "battle/rules/shown_damage.h"
#include "battle/screens/shared.h"
#include "core/fixed_math.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/equipment.h"
#include "data/text_colours.h"
#include "party/party.h"

#include <algorithm>
#include <cstdlib>

namespace {

using Request = std::array<short, 9>;

// Draws the pop-ups above battlers from the parallel tables req_dam_tbl and req_dam_tbl_num, and
// separately the hit counter of a combo. The sign of the amount picks the path: below zero is a
// loss, above zero a gain, zero a possible stat change. Each path starts from the battler's
// anchor, and a loss is then shifted by its hit place and by a lift that keeps numbers apart. That
// lift is stored back into the request the first time the loss is drawn, so drawing changes game
// state here.
constexpr int first_digit = 1091, digit_width = 27;
constexpr int long_lie_lower = 19; // numbers that bounce

// Screen y grows downwards, so std::min keeps a low-standing battler's numbers from starting below
// 454. An enemy with its feet at 400 and a height of 100 gets 400 - 20 - 50 = 330.
Pos2Int anchor_of(const gameSystem& game, int battler)
{
    constexpr int lowest = 454;
    const int feet = game.btl_chr_down_y[battler] - game.screen_ofy, height = game.btl_chr_height[battler];
    if (is_enemy(game, battler))
        return {game.btl_chr_down_x[battler] + game.btl_chr_pos_ofs_x[battler] - game.screen_ofx,
                std::min(feet - 20 - height / 2, lowest)};
    // A scale of 4 counts as normal size. At scale 4.5 and height 100 the growth is 50, so the
    // anchor rises by another 25.
    const int grown = static_cast<int>((game.btl_chr_scale[battler][1] - 4.0f) * static_cast<float>(height));
    return {game.btl_chr_cen_xd[battler] - game.screen_ofx, std::min(feet - 50 - grown / 2, lowest)};
}

void draw_digit(gameSystem& game, int digit, float x, float y, int zoom, int colour)
{
    draw_ptn_sub_rgbF(game, first_digit + digit, x, y, zoom, zoom, 0, row(btl_ptn_col_tbl, colour), 100);
}

// Around x, as a whole.
void draw_number(gameSystem& game, long number, float x, float y, int colour)
{
    const int digits = std::max(digits_of(number), 1);
    // Digits are drawn from the last to the first, so x becomes the place of the last one. With
    // three digits it is x + 27 - 13, and the others follow at x - 13 and x - 40. Zero would draw
    // nothing, as the loop ends at once.
    x += static_cast<float>(((digits - 1) * digit_width >> 1) - (digit_width >> 1));
    for (number = std::abs(number); number > 0; number /= 10, x -= digit_width)
        draw_digit(game, static_cast<int>(number % 10), x, y, 100, colour);
}

// Entry 0 is the rightmost digit, and the table has room for nine. Each digit has its own time,
// which is why they can bounce one after another.
void draw_bouncing(gameSystem& game, const Array<sbyte, 9, 3>& digits, int count, int x, int y, int colour)
{
    x += ((count * digit_width - digit_width) >> 1) - 13;
    for (int i = 0; i < std::min(count, 9); ++i, x -= digit_width) {
        const auto [digit, time, delay] = digits[i];
        // A digit with a negative time is left out, but the loop still moves x on, so its gap
        // stays open and the others don't shift.
        if (time < 0) continue;
        const float height = BezieDamageMoveGet(static_cast<float>(time) / 30);
        draw_digit(game, digit, static_cast<float>(x), static_cast<float>(y) - height, 100, colour);
    }
}

bool bounces(const gameSystem& game, int digits) { return digits >= digits_that_bounce && !game.btl_auto_flg; }

// Several hits on one stand apart, and none leaves the screen. Short numbers hop as a whole and stand higher.
Pos2Int place_of_hit(const gameSystem& game, const Request& row, Pos2Int at, int digits)
{
    // The sideways offset is a quarter of the table's x for each digit, so wide numbers spread
    // further than short ones.
    const auto [x, y] = row_or(multi_dam_pos, row[request::place], multi_dam_pos[0]);
    const int half = digits * digit_width / 2, left = -game.screen_ofx + half,
              right = game.screen_width - game.screen_ofx - half;
    // std::clamp needs its lower bound not to exceed the upper one. A number wider than the screen
    // would break that, hence the std::max.
    return {std::clamp(at.x + digits * (x / 4), left, std::max(left, right)),
            at.y + y - 14 + (bounces(game, digits) ? long_lie_lower : 0)};
}

// Runs from 0 when left equals length to 1 when left reaches 0. A length of 0 is divided by 1
// instead.
float share_gone(const Request& row)
{
    return static_cast<float>(row[request::length] - row[request::left]) / std::max<short>(row[request::length], 1);
}

// The first number hops high, and those that come to it hardly.
float hop_of(const Request& row, float share)
{
    const bool first = row[request::place] == 0 && row[request::lift] == 0;
    return BezieDamageMoveGet(share) * (first ? 1 : 0.2f);
}

// Numbers that would lie on each other stand in lines. Each keeps its line, or it would fall when another one leaves.
// Those of neighbours stand a little higher or lower: side by side they would read as one.
int lift_of(gameSystem& game, int at, Pos2Int anchor)
{
    constexpr int line = 8, lines = 16, digit_height = 26, step = 18;
    const auto digits = [&](int i) { return std::max(digits_of(game.req_dam_tbl_num[i]), 1); };
    // Tells whether entry i blocks this place. Gains, stat changes, finished losses and losses
    // without a lift yet don't block.
    const auto hides = [&](int i, Pos2Int place) {
        const Request& other = game.req_dam_tbl[i];
        if (i == at || game.req_dam_tbl_num[i] >= 0 || other[request::left] < 0 || other[request::lift] < 0)
            return false;
        // Another battler's number has its own anchor. It needs one half digit more room at the
        // side, but 18 in height is enough: 3 and 4 digits must be 108 apart, against 94 on the
        // same battler.
        if (const int neighbour = other[request::target]; neighbour != game.req_dam_tbl[at][request::target]) {
            const Pos2Int its = place_of_hit(game, other, anchor_of(game, neighbour), digits(i));
            return std::abs(its.x - place.x) < (digits(i) + digits(at) + 1) * digit_width / 2 &&
                   std::abs(its.y - other[request::lift] - place.y) < step;
        }
        const Pos2Int its = place_of_hit(game, other, anchor, digits(i));
        // Positive when the tried place is higher on the screen than the other number. While the
        // other is in the first half of its time, the room above it grows by its hop at a quarter
        // of the way.
        const int above = its.y - other[request::lift] - place.y,
                  hops = share_gone(other) < 0.5f ? static_cast<int>(hop_of(other, 0.25f)) : 0;
        return std::abs(its.x - place.x) < (digits(i) + digits(at)) * digit_width / 2 && above > -digit_height &&
               above < digit_height + hops;
    };
    short& lift = game.req_dam_tbl[at][request::lift];
    // A negative lift means not yet placed. Once set it is returned unchanged, so the search below
    // runs once for a request.
    if (lift >= 0) return lift;
    Pos2Int place = place_of_hit(game, game.req_dam_tbl[at], anchor, digits(at));
    // Tries lifts 0, 8, 16 up to 120. Over a resting number of the same battler at the same
    // height, 8, 16 and 24 are closer than 26, so the result is 32. The counter is the stored lift
    // itself, which is harmless because hides skips its own entry.
    for (lift = 0; lift < lines * line; lift += line, place.y -= line) {
        bool free = true;
        for (int i = 0; free && i < game.dam_req_idx_max; ++i) free = !hides(i, place);
        if (free) return lift;
    }
    // With all sixteen lines taken it falls back to the lowest, and overlaps.
    return lift = 0;
}

void draw_loss(gameSystem& game, int at, Pos2Int anchor)
{
    const Request& row = game.req_dam_tbl[at];
    const int colour = shown_damage(row[request::kind]).loss_colour;
    if (colour == ShownDamage::no_number) return;
    const long amount = game.req_dam_tbl_num[at];
    const int digits = std::max(digits_of(amount), 1);
    Pos2Int place = place_of_hit(game, row, anchor, digits);
    // This must come before hop_of below: row refers to the same table entry, and hop_of reads the
    // lift that is stored here.
    place.y -= lift_of(game, at, anchor);
    if (bounces(game, digits)) return draw_bouncing(game, game.btl_dam_moji[at], digits, place.x, place.y, colour);
    draw_number(game, amount, static_cast<float>(place.x), static_cast<float>(place.y) - hop_of(row, share_gone(row)),
                colour);
}

// Gains take no lift and no hit place; they climb from the anchor to 50 above it during their
// time.
void draw_gain(gameSystem& game, int at, Pos2Int anchor)
{
    const Request& row = game.req_dam_tbl[at];
    const int colour = shown_damage(row[request::kind]).gain_colour;
    if (colour == ShownDamage::no_number) return;
    draw_number(game, game.req_dam_tbl_num[at], static_cast<float>(anchor.x),
                static_cast<float>(anchor.y) - FloatValueLerp(0, 50, share_gone(row)), colour);
}

// Then its signs lie lower, too, or they would stay behind the number.
bool comes_with_long_number(const gameSystem& game, int battler)
{
    for (int i = 0; i < game.dam_req_idx_max; ++i)
        if (game.req_dam_tbl[i][request::target] == battler && game.req_dam_tbl_num[i] < 0 &&
            bounces(game, digits_of(game.req_dam_tbl_num[i])))
            return true;
    return false;
}

void draw_stat_change(gameSystem& game, const Request& row, Pos2Int anchor)
{
    constexpr int up = 1037, down = 1038, time = 28;
    // Modes 0 to 3 are rises and 4 to 7 falls. Another kind with an amount of zero ends up outside
    // this range and draws nothing.
    const int mode = row[request::kind] - damage::stat_change;
    if (mode < 0 || mode >= 8) return;
    if (comes_with_long_number(game, row[request::target])) anchor.y += long_lie_lower;
    // With 14 of 28 left, way is 25: a rise is then 25 above the anchor, and a fall, which starts
    // 40 above, is 15 above it.
    const float way = FloatValueLerp(0, 50, static_cast<float>(time - row[request::left]) / time);
    const int y =
        static_cast<int>(mode < 4 ? static_cast<float>(anchor.y) - way : static_cast<float>(anchor.y - 40) + way);
    draw_picture(game, mode < 4 ? up : down, anchor.x, y);
    draw_picture(game, stat_of(mode).picture, anchor.x - 28, y);
}

}

void BtlDamageDraw(gameSystem& game)
{
    for (const bool numbers : {false, true}) // they lie over the signs
        for (int i = 0; i < game.dam_req_idx_max; ++i) {
            const Request& row = game.req_dam_tbl[i];
            const long amount = game.req_dam_tbl_num[i];
            if (row[request::target] < 0 || row[request::left] < 0 || row[request::shown] == 0) continue;
            // The first pass takes the zero amounts, the second the rest.
            if (numbers != (amount != 0)) continue;
            const Pos2Int anchor = anchor_of(game, row[request::target]);
            if (amount < 0) draw_loss(game, i, anchor);
            if (amount > 0) draw_gain(game, i, anchor);
            if (amount == 0) draw_stat_change(game, row, anchor);
        }
}

void BtlHitAndTotalDamDraw(gameSystem& game)
{
    constexpr int hit = 1021, power = 1053, plus = 1050, per_cent = 1022, below = 56;
    if (game.skl_combo_draw_num <= 0) return;
    draw_picture(game, hit, 890, 30);
    int more = BtlComboDamageUpGet(game, game.skl_combo_draw_num);
    if (const int actor = game.btl_act_que_tbl[0]; actor >= 0 && actor < members_of(game))
        more += more * soubi_kouka_chk(game, actor, worn::hit_bonus, 0) / 100;
    if (more >= 1) {
        const int digits = digits_of(more);
        draw_picture(game, power, 855 - 10 * digits, below);
        draw_ptn_sub_rgb(game, plus, 905 - 10 * digits, below, 100, 100, 0, yellow, 100);
        draw_kazu_img_sub(game, more, 1, 906, below, 100, 100, 4, 0, 0, 0, 0, 255);
        draw_picture(game, per_cent, 916, below);
    }
    // At hitFadeTime 5, larger is 100: the digits are twice as big, 54 apart instead of 27, and 18
    // higher, so they seem to grow from their middle. At 0 they rest at normal size.
    const int larger = game.hitFadeTime * 20; // each new hit pops up
    float x = 864;
    for (int rest = game.skl_combo_draw_num; rest > 0;
         rest /= 10, x -= static_cast<float>(digit_width + larger * digit_width / 100))
        draw_digit(game, rest % 10, x, static_cast<float>(12 - larger * 36 / 200), 100 + larger, 0);
}
