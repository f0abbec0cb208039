// The party that walks behind its leader.
#pragma once

#include "field/field.h"

void fairy_init(gameSystem& game);
void fairy_move_chk(gameSystem& game);
void fairy_end_ctrl(gameSystem& game); // one step of gathering at the leader
void fairy_draw(gameSystem& game, int follower);
