#include "platform/platform.h"

std::string ver_str_get(const gameSystem&) { return "1.0.0"; }
void vib_ctrl(gameSystem&) {}
void suspendTimeSave(gameSystem&) {}
void keepUtcTimeReset(gameSystem&) {}
void news_window_ctrl(gameSystem&) {}
void news_window_release(gameSystem&) {}
void otoiawase_req(gameSystem&) {}
void open_social_page(gameSystem&) {}
void twitter_req(gameSystem&, int) {}
void twitter_ctrl(gameSystem&) {}
bool isChangeEulaQuestion(const gameSystem&, int) { return false; }
void eulaView(gameSystem&) {}
void eulaCheckOK(gameSystem&) {}
std::u16string eulaVer(const gameSystem&) { return {}; }
void twitter_draw(gameSystem&) {}
