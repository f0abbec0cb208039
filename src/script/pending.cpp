#include "script/script.h"

bool Scr_lock_chk(gameSystem&) { return false; }
void msg_rireki_init(gameSystem&) {}
void cptDraw_clr(gameSystem&, bool) {}
void initScrFlgMapInEveTyp(gameSystem&) {}
void efe_wait_set(gameSystem&, int) {}
void bup_init(gameSystem&) {}
void bup_set(gameSystem&, int, int) {}
void clearUpdateBustupPosition(gameSystem&) {}
void InitEvePtnCtrl(gameSystem&) {}
void EvePtnCtrl(gameSystem&) {}
int _code_drawString(gameSystem&, std::u16string_view, int, int, int, int, int) { return 0; }
PlainText del_com_str(std::u16string_view msg) { return {std::u16string(msg), std::u16string(msg)}; }
std::u16string get_pname_chg(const gameSystem&, std::u16string_view text) { return std::u16string(text); }

void run_scr_work_clr(gameSystem&) {}
void scr_go(gameSystem&, int) {}
bool msg_game_ctrl(gameSystem&) { return true; }
void fukidasi_ctrl(gameSystem&, int) {}
bool Scr_event_go_chk_sub(gameSystem&, int, int) { return false; }
bool eve_msg_go_chk(gameSystem&) { return false; }
int talk_chk(gameSystem&, int, int, int, int, int) { return -1; }
void checkMapInEveTyp(gameSystem&, int) {}
void scr_flg_set(gameSystem& game, int place, int value) { game.scr_flg[place] = static_cast<sbyte>(value); }
void scr_hensu_set(gameSystem& game, int place, int value) { game.scr_hensu[place] = static_cast<short>(value); }
void scr_snd_req(gameSystem&, int, int) {}
void scr_msg_code_set(gameSystem&) {}
void scr_msg_draw(gameSystem&) {}
void scr_name_draw(gameSystem&) {}
void msg_bup_draw(gameSystem&, int, int, int, int, int, int, int, int) {}
void name_input_draw(gameSystem&) {}
void top_msg_draw(gameSystem&) {}
void rireki_draw(gameSystem&) {}
