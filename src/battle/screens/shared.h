// What the screens of the battle share. Only this folder uses it.
#pragma once

#include "battle/rules/who.h"
#include "battle/screens/screens.h"
#include "render/render.h"

// Helpers that the battle screens share: a picture drawn with one zoom for both directions, the
// question whether the turn is being planned, and declarations of the pieces that draw portraits,
// hits, commands and target choices.
inline void draw_picture(gameSystem& game, int picture, int x, int y, int zoom = 100, int brightness = 100)
{
    draw_ptn_sub2(game, picture, x, y, zoom, zoom, 0, 100, brightness);
}
// True only while `isActOver` is set and `isActOverPlay` isn't yet.
inline bool plans_act_over(const Rules& game) { return game.isActOver && !game.isActOverPlay; }
int ping_pong_num_get2(const gameSystem& game, int most, float depth, int speed); // dips and comes back

constexpr int portrait_side = 84;
bool draw_portrait(gameSystem& game, int foe, const RectInt& part, int x, int y, int zoom, int brightness);

void BtlHitAndTotalDamDraw(gameSystem& game);
void BtlCommandDraw(gameSystem& game);
void BtlAutoKaijyoButtonDraw(gameSystem& game);
void BtlEscapeAskDraw(gameSystem& game);
void BtlChrSelectDraw(gameSystem& game);
void BtlEmySelectDraw(gameSystem& game);
