// The order in which the things of a battle are painted, from back to front. Ground and sky lie on layer 0.
#pragma once

namespace sorting_layer {
constexpr int behind_all = 1, behind_middle = 10, behind_near = 19, before_all = 28;
constexpr int battlers = 24;

// Battlers stand on layers of their own, 0 the farthest: eight to a lane, with room for effects between the lanes.
constexpr int of_battler(int place) { return behind_all + 1 + place + place / 8; }
static_assert(of_battler(7) < behind_middle && behind_middle < of_battler(8));
static_assert(of_battler(15) < behind_near && behind_near < of_battler(16) && of_battler(23) < before_all);
}
