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
