// Messages: what runs instead of the script while one is open, and everything that is shown with it.
#pragma once

#include "script/script.h"

// The open message.
void message_step(gameSystem& game); // one step of it
void next_msg_set(gameSystem& game); // the page is done, and the message when its text has ended
enum TextJump { jump_none, jump_to_message, jump_to_block, jump_to_position, jump_back, jump_to_part }; // msg_jmp_flg
void msg_jmp_chk(gameSystem& game); // follows the jump that a code asked for
void scr_msg_clr(gameSystem& game); // clears the lines and the choice
void txt_spd_chg(gameSystem& game); // the pace that the options say
void offer_to_skip(gameSystem& game);
void end_skipping(gameSystem& game);

// What the reading of a page has met. After a jump it begins anew.
struct PageMarks {
    bool command = false, letter = false;
    bool leads_away = true; // the last command was a jump
    bool header = false;    // the line is the number of the next message: it leaves no trace
    bool any = false;
};
void read_message(gameSystem& game, PageMarks& marks); // fills a page from `scr_msg_idx` on

// Choices, and the question above them.
void setSelScrMsg(gameSystem& game);
void clearSelScrMsg(gameSystem& game);
void forget_choice(gameSystem& game);
bool quest_is_closed(const gameSystem& game); // the one that is offered can only be refused

// Facilities that a message opens (variable 438 says which); the reading goes on behind their parameters.
void msg_game_set(gameSystem& game);

// Portraits: three places, 0 the middle, 1 left, 2 right.
constexpr int speaker_again = 998; // in place of a speaker: the next page names it once more
struct Face {
    int eyes, mouth, blush, eyes_kind, mouth_kind;
};
struct PortraitPlace {
    int place, portrait;
};
PortraitPlace changeBustupPosition(gameSystem& game, std::u16string_view text, int at); // "2": a place; "x": its own
void clear_face(gameSystem& game, int place);
void req_name_bust_up(gameSystem& game, int name, int portrait, int place, const Face& face);
void set_name_bust_up(gameSystem& game, int name);
void init_name_bust_up(gameSystem& game); // no speaker has a portrait of its own
void HoseiBupNameEnN(gameSystem& game);

// Notices at the top of the screen.
int get_top_msg_idx(const gameSystem& game); // a free slot, -1 none
void del_msg_com(gameSystem& game, std::u16string_view line);
std::u16string_view del_msg_str(std::u16string_view line); // the line without the notice's text

// Balloons over figures.
enum BalloonLife { balloon_ends_with_page = -2, balloon_ends_with_message = -3 };
void show_balloon(gameSystem& game, int character, int kind, int life);
void fukidasi_draw(gameSystem& game);

// The record of what was said.
void msg_rireki_set(gameSystem& game); // files the page in `save_now_scr_msg`
void rireki_init(gameSystem& game);    // opens it

// Animated figures of events: a table of patterns takes the place of their own.
struct FigurePattern {
    int image, pattern;
};
bool animated_figure(gameSystem& game, int character, FigurePattern& shown); // also sets `trans_mode`
