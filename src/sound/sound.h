// What others may ask of music and sound effects. Numbers: 0 to 13 music, 14 to 16 jingles, 17 to 75 effects.
#pragma once

#include "state/game.h"

enum Sound { cursor_sound = 26, confirm_sound = 27 }; // the cursor moves; something is chosen or closed

void snd_req_sub(gameSystem& game, int no, int ch); // 1 effect (not twice within 2 steps), 3 jingle
void bgm_req(gameSystem& game, int no);
void bgm_stop(gameSystem& game);
void snd_stop(gameSystem& game, int ch);                  // 0 the music, which is remembered; 1 the effects
void snd_vol_chg(gameSystem& game);                       // applies the volumes of the options
void snd_vol_chg_idx(gameSystem& game, int idx, int vol); // one of them while it is being chosen: 0 music, 1 effects
void map_bgm_req_set(gameSystem& game);                   // the tune of the map, or the one that an event asked for
int music_request_to_save(const gameSystem& game);        // so that what a scene has left playing goes on after loading

// The driver, stepped by the frame.
void snd_init(gameSystem& game);
void snd_drv_ctrl(gameSystem& game);
void jingle_play_chk(gameSystem& game);
void snd_enable(gameSystem& game, bool on);          // no music before the end of the boot
void snd_leave(gameSystem& game);                    // the window lost the focus: silence, and no request is served
void snd_return(gameSystem& game);                   // requests are served again
void snd_resume(gameSystem& game, int no, int wait); // music starts after that many steps
int playing_music(const gameSystem& game);           // -1 none
int last_music(const gameSystem& game);              // the one started last, also after it has stopped
