// The game's dice: xorshift128. Stream 0 serves the whole game and starts alike every time; stream 1 is the forging
// lottery's, whose state outlives the program in the system record.
#pragma once

#include "core/types.h"

struct RandomStreams {
    Array<long, 2> srnd_x, srnd_y, srnd_z, srnd_w; // one entry a stream, 32 bits of state each
};

void set_seed(RandomStreams& random, int stream, int seed);
void set_seed(RandomStreams& random, int stream, long x, long y, long z, long w);
long step(RandomStreams& random, int stream); // the new w

int srnd(RandomStreams& random);             // 0 to 2,147,483,647
int srnd_i(RandomStreams& random, long max); // 0 to max - 1; the raw value for 0
