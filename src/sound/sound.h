// What others may ask of music and sound effects. Numbers: 0 to 13 music, 14 to 16 jingles, 17 to 75 effects.
#pragma once

#include "state/game.h"

void snd_req_sub(gameSystem& game, int no, int ch); // 1 effect (not twice within 2 steps), 3 jingle
void bgm_req(gameSystem& game, int no);
void bgm_stop(gameSystem& game);
void snd_stop(gameSystem& game, int ch); // 0 the music, which is remembered; 1 the effects
void snd_vol_chg(gameSystem& game);      // applies the volumes of the options
void map_bgm_req_set(gameSystem& game);  // the tune of the map

// The driver, stepped by the frame.
void snd_init(gameSystem& game);
void snd_drv_ctrl(gameSystem& game);
void jingle_play_chk(gameSystem& game);
void snd_enable(gameSystem& game, bool on);
void snd_leave(gameSystem& game);  // the window lost the focus: silence, clips unloaded
void snd_return(gameSystem& game); // clips loaded again
void snd_resume(gameSystem& game, int no, int wait);
int playing_music(const gameSystem& game); // -1 none
