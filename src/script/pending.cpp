#include "script/messages.h"

void msg_rireki_init(gameSystem&) {}
void cptDraw_clr(gameSystem&, bool) {}
void bup_init(gameSystem&) {}
void bup_set(gameSystem&, int, int) {}
void clearUpdateBustupPosition(gameSystem&) {}
void InitEvePtnCtrl(gameSystem&) {}
void EvePtnCtrl(gameSystem&) {}
void event_pattern_start(gameSystem&, int, int, int) {}
void event_pattern_stop(gameSystem&, int) {}
int _code_drawString(gameSystem&, std::u16string_view, int, int, int, int, int) { return 0; }
PlainText del_com_str(std::u16string_view msg) { return {std::u16string(msg), std::u16string(msg)}; }
std::u16string get_pname_chg(const gameSystem&, std::u16string_view text) { return std::u16string(text); }

bool msg_game_ctrl(gameSystem&) { return true; }
void fukidasi_ctrl(gameSystem&, int) {}
void scr_msg_code_set(gameSystem&) {}
void scr_msg_draw(gameSystem&) {}
void scr_name_draw(gameSystem&) {}
void msg_bup_draw(gameSystem&, int, int, int, int, int, int, int, int) {}
void name_input_draw(gameSystem&) {}
void top_msg_draw(gameSystem&) {}
void rireki_draw(gameSystem&) {}

// A message is over as soon as it begins.
void message_step(gameSystem& game)
{
    game.scr_msg_idx = -1;
    game.scr_msg_wait = 0;
}
void scr_msg_clr(gameSystem& game) { game.scr_msg_wait = 0; }
void txt_spd_chg(gameSystem&) {}
void clearSelScrMsg(gameSystem&) {}
void init_name_bust_up(gameSystem&) {}
void next_msg_set(gameSystem&) {}
void msg_jmp_chk(gameSystem&) {}
void setSelScrMsg(gameSystem&) {}
void msg_game_set(gameSystem&) {}
void clear_face(gameSystem&, int) {}
void show_balloon(gameSystem&, int, int, int) {}
void fukidasi_draw(gameSystem&) {}
void rireki_init(gameSystem&) {}
void start_figure_animation(gameSystem&, int, int, int) {}
void stop_figure_animation(gameSystem&, int) {}
bool animated_figure(gameSystem&, int, FigurePattern&) { return false; }
