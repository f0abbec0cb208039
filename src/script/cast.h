// Figures and warps that scripts make, the moves and views that they lead, and the sounds that go with them.
#pragma once

#include "script/script.h"

void char_make_ctrl(gameSystem& game);   // makes and removes what the last look at the creation list says
void mes_chr_make_chk(gameSystem& game); // looks again when a flag or word has changed
void worp_make_ctrl(gameSystem& game);
void kotei_flo_free(gameSystem& game, int character);

bool chr_mov_ctrl(gameSystem& game, int moves);             // one step of a scripted walk; true when it has ended
int move_chr_make_idx_get(gameSystem& game, int character); // a free mover, or -1
bool chr_move_chk(const gameSystem& game);                  // anybody, or the view, is on the way

// The view of an event. Movers that are no figures lead it.
enum ViewMover { view_goes = 200, view_centres = 201, view_returns = 202 };

// "Eased" views are led by view_start and view_object, others go straight.
void MoveViewPosition(gameSystem& game, int view, int x, int y, int to_x, int to_y, int speed, bool eased);
Pos2Int UpdateViewPosition(gameSystem& game, bool eased);
bool IsMoveViewPosition(const gameSystem& game);
bool IsViewMove(const gameSystem& game);
Pos2Int GetPlayerScrollPointerViewMove(gameSystem& game, Pos2Int scroll);
void CreateResetEventViewMove(gameSystem& game); // back to the player
