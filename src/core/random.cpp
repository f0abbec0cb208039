/*
 * Keeps four numbers of state for each stream and draws from them. A single seed is spread into
 * four by a chain in which each number is made from the one before; step then shifts them along
 * and makes a new last one. srnd and srnd_i both advance stream 0, so every call to either changes
 * what the other draws next.
 */
#include "core/random.h"

#include <cstdlib>

void set_seed(RandomStreams& random, int stream, int seed)
{
    const auto spread = [](std::uint32_t last, std::uint32_t shifted) { return (last ^ shifted) * 1812433253u; };
    // The additions may carry into bit 32; the state keeps it.
    const long x = spread(static_cast<std::uint32_t>(seed), static_cast<std::uint32_t>(seed >> 30));
    const auto next = [&](long last, long add) {
        return long{spread(static_cast<std::uint32_t>(last), static_cast<std::uint32_t>(last >> 30))} + add;
    };
    const long y = next(x, 1), z = next(y, 2);
    set_seed(random, stream, x, y, z, next(z, 3));
}

void set_seed(RandomStreams& random, int stream, long x, long y, long z, long w)
{
    if (stream < 0 || stream >= 2) return;
    random.srnd_x[stream] = x;
    random.srnd_y[stream] = y;
    random.srnd_z[stream] = z;
    random.srnd_w[stream] = w;
}

long step(RandomStreams& random, int stream)
{
    long &x = random.srnd_x[stream], &y = random.srnd_y[stream], &z = random.srnd_z[stream], &w = random.srnd_w[stream];
    // The masks make shifts of a long act as on 32 unsigned bits: 21 bits moved up by 11 end at
    // bit 31.
    const long t = x ^ (x & 0x1FFFFF) << 11;
    x = y;
    y = z;
    z = w;
    w = w ^ (w >> 19 & 0x1FFF) ^ t ^ (t >> 8 & 0xFFFFFF);
    return w;
}

int srnd(RandomStreams& random) { return static_cast<int>(step(random, 0) & 0x7FFFFFFF); }

int srnd_i(RandomStreams& random, long max)
{
    const long value = step(random, 0);
    // The sign of `max` does not matter, and 0 must be caught before the division.
    return static_cast<int>(max == 0 ? value : value % std::labs(max));
}
