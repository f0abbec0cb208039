// What others may ask of event scripts and messages.
#pragma once

#include "state/game.h"

#include <string_view>

void tell_what_waits(gameSystem& game);   // to whoever looks for a fault: why an event stands still
bool Scr_lock_chk(gameSystem& game);      // a message, an event or a scripted move holds the field
bool scripts_rest(gameSystem& game);      // nor does one wait: the player may be stopped
bool skips_scene(const gameSystem& game); // it runs on, but nobody sees or hears it
void msg_rireki_init(gameSystem& game);
void cptDraw_clr(gameSystem& game, bool keepPortraits);
void initScrFlgMapInEveTyp(gameSystem& game);
void efe_wait_set(gameSystem& game, int pha); // the iris around the player

// Kinds of events, `word.event`: content/scripts/common answers them.
enum EventKind {
    event_warp = 1,
    event_story = 4, // a scene that a figure started
    event_treasure = 13,
    event_message = 22, // of a map that was entered
    event_board_ship = 26,
    event_leave_ship = 27,
    event_board_airship = 28,
    event_leave_airship = 29,
    event_airship_lands = 30,
    event_role = 38,
    event_notice = 39,
    event_board_airship_2 = 40,
    event_leave_airship_2 = 41,
    event_steps_ashore = 42,
    event_floats = 46, // the player neither turns nor falls
    event_touched = 58
};

// The open message, `scr_msg_wait`.
enum MessageState {
    reads_text,
    waits_for_key,
    offers_choice,
    waits_for_moves,
    runs_codes,
    facility_open,
    follows_jump
};

// A screen that a message opens in its middle, `word.facility_kind`.
enum FacilityKind {
    facility_battle,
    facility_shop,
    facility_battle_too,
    facility_name = 4,
    facility_arena = 5,
    facility_last_battle = 7,
    facility_review = 9,
    facility_lures = 11,
    facility_lures_too = 12,
    facility_world_map = 13,
    facility_roles = 14
};

void scr_init(gameSystem& game, int common_size, int scr_size); // a new map's scripts lie in scr_data

// The machine's step on the field, and what the field starts in it.
void run_scr_work_clr(gameSystem& game);
void scr_go(gameSystem& game);
bool msg_game_ctrl(gameSystem& game); // a facility that a message opened; false while it holds the screen
void fukidasi_ctrl(gameSystem& game, int mode);
bool Scr_event_go_chk_sub(gameSystem& game, int character, int mode); // starts the figure's event; mode 1 only asks
bool eve_msg_go_chk(gameSystem& game);                                // the message of a map that was entered
int talk_chk(gameSystem& game, int character, int x, int y, int movement, int mode); // whom it reaches, -1 none
void checkMapInEveTyp(gameSystem& game, int map);
void scr_flg_set(gameSystem& game, int place, int value);
void scr_hensu_set(gameSystem& game, int place, int value);
void scr_snd_req(gameSystem& game, int track, int number);

void scr_msg_code_set(gameSystem& game); // runs the codes of the message's page: gifts, warps, flags

// Drawn by the overlay.
void scr_msg_draw(gameSystem& game);
void scr_name_draw(gameSystem& game);
void msg_bup_draw(gameSystem& game, int x, int y, int character, int portrait, int face, int mouth, int blush,
                  int rgb_alpha);
void top_msg_draw(gameSystem& game);
void rireki_draw(gameSystem& game); // the backlog

void bup_init(gameSystem& game); // portraits
void bup_set(gameSystem& game, int num, int pos);
void clearUpdateBustupPosition(gameSystem& game);
void name_bup_init(gameSystem& game, int character); // the large portrait of a hero, for a screen of its own

std::u16string get_pname_chg(const Rules& game, std::u16string_view text); // names in place of "%P0" to "%P7"

void InitEvePtnCtrl(gameSystem& game); // animated figures of events
void EvePtnCtrl(gameSystem& game);
void event_pattern_start(gameSystem& game, int character, int table, int speed);
void event_pattern_stop(gameSystem& game, int character);
void ClearViewPosition(gameSystem& game); // where an event moved the view

// A line of text with inline codes: drawn, and split into what is read and what is drawn.
int _code_drawString(gameSystem& game, std::u16string_view text, int start, int length, int x, int y, int flags);
struct PlainText {
    std::u16string plain, drawn;
};
PlainText del_com_str(std::u16string_view msg);
