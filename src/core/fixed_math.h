// Integer maths of rules and layout. Results are exact: they steer movement on the map and animated screens.
#pragma once

#include <array>

constexpr int BFIXED = 4096; // 1.0 in 4.12 fixed point

extern const std::array<int, 91> sin90_tbl; // sines of whole degrees, 65,536 = 1.0

int sin_get(int degrees);                           // any angle
int sub_deg_get(int x1, int y1, int x2, int y2);    // whole degrees on the screen: 0 right, 90 up
int search_deg4096(int x1, int y1, int x2, int y2); // 4,096 steps a turn, from right towards down
int fix_mul(int x, int y);
int _atan(int x);
int _atan2(int y, int x);

float FloatValueLerp(float start, float end, float t);
int ping_pong_num_get(int sysTim, int max, float amplitude, int speed);
float BezieDamageMoveGet(float seconds); // how high a damage number has bounced, in pixels
