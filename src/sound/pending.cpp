/*
 * Gives the sound interface empty bodies: every request is accepted and dropped, and playing_music
 * answers -1, as it does when no music plays.
 */
#include "sound/sound.h"

void snd_req_sub(gameSystem&, int, int) {}
void bgm_req(gameSystem&, int) {}
void bgm_stop(gameSystem&) {}
void snd_stop(gameSystem&, int) {}
void snd_vol_chg(gameSystem&) {}
void map_bgm_req_set(gameSystem&) {}
void snd_init(gameSystem&) {}
void snd_drv_ctrl(gameSystem&) {}
void jingle_play_chk(gameSystem&) {}
void snd_enable(gameSystem&, bool) {}
void snd_leave(gameSystem&) {}
void snd_return(gameSystem&) {}
void snd_resume(gameSystem&, int, int) {}
int playing_music(const gameSystem&) { return -1; }
