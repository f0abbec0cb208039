// Messages: what runs instead of the script while one is open.
#pragma once

#include "script/script.h"

void message_step(gameSystem& game); // one step of the open message
void scr_msg_clr(gameSystem& game);  // clears the lines and the choice
void txt_spd_chg(gameSystem& game);  // the pace that the options say
void clearSelScrMsg(gameSystem& game);
void init_name_bust_up(gameSystem& game); // no speaker has a portrait of its own
