// What others may ask of event scripts and messages.
#pragma once

#include "state/game.h"

#include <string_view>

bool Scr_lock_chk(gameSystem& game); // a message, an event or a scripted move holds the field
void msg_rireki_init(gameSystem& game);
void cptDraw_clr(gameSystem& game, bool keepPortraits);
void initScrFlgMapInEveTyp(gameSystem& game);
void efe_wait_set(gameSystem& game, int pha); // the iris around the player

void bup_init(gameSystem& game); // portraits
void bup_set(gameSystem& game, int num, int pos);
void clearUpdateBustupPosition(gameSystem& game);

std::u16string get_pname_chg(const gameSystem& game, std::u16string_view text); // names in place of "%P0" to "%P7"

void InitEvePtnCtrl(gameSystem& game); // animated figures of events
void EvePtnCtrl(gameSystem& game);

// A line of text with inline codes: drawn, and split into what is read and what is drawn.
int _code_drawString(gameSystem& game, std::u16string_view text, int start, int length, int x, int y, int flags);
struct PlainText
{
    std::u16string plain, drawn;
};
PlainText del_com_str(std::u16string_view msg);
