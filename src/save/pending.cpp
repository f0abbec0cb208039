// Records that are not kept yet: every start is the first one.
#include "save/save.h"

int getRecord(gameSystem&, int, std::span<sbyte>) { return -1; }
int setRecord(gameSystem&, int, std::span<const sbyte>) { return -1; }
void _initRecordStore(gameSystem& game) { game.shared_data.gamIniFlg = true; }
int getLanguage(const gameSystem&) { return 99; }
void setLanguage(gameSystem&, int, bool) {}
int getQuality(const gameSystem&) { return 99; }
void setQuality(gameSystem&, int) {}
int game_save(gameSystem&, long, int) { return -1; }
int game_load(gameSystem&, int) { return -1; }
bool quick_save_chk(const gameSystem&) { return false; }
void save_item_make(gameSystem&) {}
void clear_save_make(gameSystem&) {}
void ctrlNotifySaveNow(gameSystem&) {}
void menu_load_init(gameSystem&) {}
void menu_load_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_load_draw(gameSystem&) {}
void menu_save_init(gameSystem&) {}
void menu_save_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_save_draw(gameSystem&) {}
