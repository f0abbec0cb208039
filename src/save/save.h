// What others may ask of the records on disk.
#pragma once

#include "state/game.h"

#include <span>

enum Record { system_record = 0, stones_record = 6, roulette_record = 8 };

int getRecord(gameSystem& game, int num, std::span<sbyte> buffer);       // bytes read, or -1
int setRecord(gameSystem& game, int num, std::span<const sbyte> buffer); // bytes written, or -1
int load_shorts(gameSystem& game, int num, std::span<short> values);
int save_shorts(gameSystem& game, int num, std::span<const short> values);
void _initRecordStore(gameSystem& game);        // sets gamIniFlg when there is no system record yet
void repair_options(Array<sbyte, 356>& record); // values that no option has become its first one

int getLanguage(const gameSystem& game); // 0 Japanese, 1 other, 99 none stored
void setLanguage(gameSystem& game, int value, bool keep);
int getQuality(const gameSystem& game); // 1 speed, 0 standard, 2 high, 99 none stored
void setQuality(gameSystem& game, int quality);

// The words of `sav_tmp_dat`, a summary for each place in the list; what belongs to members follows for each of them.
namespace slot_word {
enum : int {
    state, // 0 empty
    place_name,
    hours,
    minutes_and_seconds,
    quest,
    gold = 6, // two words
    party_order = 8,
    level = 16,
    hp_low = 24,
    sp = 32,
    exp_low = 40,
    max_hp_low = 48,
    max_sp = 56,
    trust = 64,
    hp_high = 89,
    max_hp_high = 97,
    exp_high = 105,
    formation = 113,
    difficulty = 121,
    place_name_below,
    guild_coins = 125, // two words
    clear_items = 135,
};
}

// Slots: 3 is the automatic save.
int game_save(gameSystem& game, long play_time, int slot);
int game_load(gameSystem& game, int slot);
void grant_unlocks(gameSystem& game);  // what belongs to every game of this player
bool quick_save_chk(gameSystem& game); // is there an automatic save that can be played
void save_item_make(gameSystem& game);
void clear_save_make(gameSystem& game);
bool can_save_by_itself(const gameSystem& game);
void step_automatic_save(gameSystem& game);                   // after a walk, and after every scene
void save_options(gameSystem& game);                          // tells once when they cannot be kept
void requestNotifySaveNow(gameSystem& game, bool with_shade); // a sign in the corner for a second
void ctrlNotifySaveNow(gameSystem& game);
void requestSaveKakinShop(gameSystem& game, int draw); // saves again once premium stones were spent

void menu_load_init(gameSystem& game);
void menu_load_ctrl(gameSystem& game);
void menu_load_draw(gameSystem& game);
void menu_save_init(gameSystem& game);
void menu_save_ctrl(gameSystem& game);
void menu_save_draw(gameSystem& game);
// At a save point the player first saves: whatever stones buy is saved in the same place.
void open_save_point_slots(gameSystem& game);
bool has_save_point_slot(gameSystem& game); // the player has chosen one since
