// What others may ask of the device: time, version, sharing, agreement, mail, vibration.
#pragma once

#include "state/game.h"

#include <optional>
#include <string>

long currentTimeMillis(const gameSystem& game);  // since the start, in whole seconds x 1000
std::string ver_str_get(const gameSystem& game); // "1.0.0"
std::string version_text(int code);              // 123: "1.2.3"

void vib_ctrl(gameSystem& game);

// The trusted clock: changing the machine's date while the game is away does not move it. Milliseconds since 1970, UTC.
long getUtcTime(const gameSystem& game);
void suspendTimeSave(gameSystem& game);             // the game is leaving
void keepUtcTimeReset(gameSystem& game);            // it is back
std::optional<long> trusted_date(gameSystem& game); // as the title begins: what the date service said, if it did
void news_window_ctrl(gameSystem& game);
void news_window_release(gameSystem& game);
void otoiawase_req(gameSystem& game);
void open_social_page(gameSystem& game);
void twitter_req(gameSystem& game, int kind);
void twitter_ctrl(gameSystem& game);
void twitter_draw(gameSystem& game);
void eulaInit(gameSystem& game);
bool isChangeEulaQuestion(const gameSystem& game, int choice); // must the player accept the agreement first?
void eulaView(const gameSystem& game);
void eulaCheckOK(gameSystem& game);
std::u16string eulaVer(const gameSystem& game);
