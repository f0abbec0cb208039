/*
 * Gives sines, angles and products in whole numbers, and a few curves in floats for moving things
 * on the screen. Sines are read from a table of a quarter turn, and sub_deg_get searches the same
 * table backwards for an angle. The other way to an angle runs from search_deg4096 through _atan2,
 * which picks the quadrant, to _atan. Nothing here keeps state.
 */
#include "core/fixed_math.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int half_turn = 12867, quarter_turn = half_turn / 2; // pi in 4.12

// Newton's steps from above, giving the whole part of the root. 25 runs through 12, 7, 5 and 4,
// then rises to 5; hence `closer` is returned, not `root`.
long square_root(long square)
{
    if (square <= 1) return square;
    for (long root = square;;) {
        const long closer = (root + (square - 1) / root) / 2;
        if (closer >= root) return closer;
        root = closer;
    }
}

float arch(float u) { return 4 * u * (1 - u); }

}

constexpr std::array<int, 91> sin90_tbl{
    0,     1143,  2287,  3429,  4571,  5711,  6850,  7986,  9120,  10252, 11380, 12504, 13625, 14742, 15854, 16961,
    18064, 19160, 20251, 21336, 22414, 23486, 24550, 25606, 26655, 27696, 28729, 29752, 30767, 31772, 32767, 33753,
    34728, 35693, 36647, 37589, 38521, 39440, 40347, 41243, 42125, 42995, 43852, 44695, 45525, 46340, 47142, 47929,
    48702, 49460, 50203, 50931, 51643, 52339, 53019, 53683, 54331, 54963, 55577, 56175, 56755, 57319, 57864, 58393,
    58903, 59395, 59870, 60326, 60763, 61183, 61583, 61965, 62328, 62672, 62997, 63302, 63589, 63856, 64103, 64331,
    64540, 64729, 64898, 65047, 65176, 65286, 65376, 65446, 65496, 65526, 65536};

int sin_get(int degrees)
{
    // The remainder of a negative number is negative, so a turn is added: -90 becomes 270.
    const int angle = (degrees % 360 + 360) % 360;
    const int a = angle > 180 ? angle - 180 : angle;
    const int sine = sin90_tbl[a <= 90 ? a : 180 - a];
    return angle > 180 ? -sine : sine;
}

int sub_deg_get(int x1, int y1, int x2, int y2)
{
    const long dx = long{x1} - x2, dy = long{y1} - y2;
    if (dx == 0 && dy == 0) return 0;
    // Scaled by 65535, the sine never passes the last entry, so the search always finds one. It
    // rounds up: from (0, 10) to (10, 0) the root is cut to 14, the sine is 46810, and the answer
    // is 46.
    const long sine = std::labs(dy) * 65535 / square_root(dx * dx + dy * dy);
    const int rise = static_cast<int>(std::ranges::lower_bound(sin90_tbl, sine) - sin90_tbl.begin());
    if (y2 < y1) return x1 < x2 ? rise : 180 - rise;
    return (x1 > x2 ? 180 + rise : 360 - rise) % 360;
}

int fix_mul(int x, int y) { return static_cast<int>(long{x} * y / BFIXED); }

int _atan(int x)
{
    const int sign = x > BFIXED ? 1 : x < -BFIXED ? -1 : 0;
    // Beyond 1.0 the reciprocal is used and its angle taken from a quarter turn: 8192 becomes
    // 2048, whose angle 1899 gives 6433 - 1899 = 4534.
    if (sign != 0) x = BFIXED * BFIXED / x;
    // x / (1 + x^2 / (3 + 4x^2 / (5 + 9x^2 / 7))), from the inside out
    long c = 0;
    for (int n = 3 * BFIXED; n > 0; n -= BFIXED) {
        const long below = c + fix_mul(2 * BFIXED, n) + BFIXED;
        c = below == 0 ? 0 : long{fix_mul(fix_mul(fix_mul(n, n), x), x)} * BFIXED / below;
    }
    const int angle = static_cast<int>(c + BFIXED == 0 ? 0 : long{x} * BFIXED / (c + BFIXED));
    return sign == 0 ? angle : sign * quarter_turn - angle;
}

int _atan2(int y, int x)
{
    if (x == 0) return y == 0 ? 0 : y > 0 ? quarter_turn : -quarter_turn;
    if (x < 0 && y == 0) return half_turn;
    const int slope = static_cast<int>(long{y} * BFIXED / x);
    if (y > 0) return x > 0 ? _atan(slope) : _atan(slope) + half_turn;
    const int b = _atan(-slope);
    return x < 0 && y < 0 ? -half_turn - b : -b;
}

int search_deg4096(int x1, int y1, int x2, int y2)
{
    int angle = _atan2((y2 - y1) * 10, (x2 - x1) * 10);
    if (angle < 0) angle += 2 * half_turn;
    // Adding 314 rounds to the nearest step: 6433, straight down, gives 1024. Just short of a full
    // turn the quotient reaches 4098, hence the limit.
    return std::min((angle * 100 + 314) / 628, 4095);
}

float FloatValueLerp(float start, float end, float t) { return start + (end - start) * std::clamp(t, 0.0f, 1.0f); }

int ping_pong_num_get(int sysTim, int max, float amplitude, int speed)
{
    // Each of the 91 steps lasts `speed` ticks, which must not be 0. Step 45 is the lowest point,
    // max - (amplitude + 1).
    const auto k = static_cast<float>(sysTim / speed % 91); // single precision: a double swings one less at the end
    const float swing = std::sin(k * 180.0f / 90.0f * 0.017453292f);
    return max - static_cast<int>((amplitude + 1) * swing);
}

float BezieDamageMoveGet(float seconds)
{
    // Two bounces: 40 high at 0.25 seconds, then 8 high at 0.65.
    if (seconds <= 0.5f) return FloatValueLerp(0, 40, arch(2 * seconds));
    if (seconds <= 0.8f) return FloatValueLerp(0, 8, arch((seconds - 0.5f) / 0.3f));
    return 0;
}
