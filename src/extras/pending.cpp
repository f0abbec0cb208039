#include "extras/extras.h"

void RouletteDatInit(gameSystem&) {}
void quest_clear_reset(gameSystem&) {}
void day_quest_reset(gameSystem&) {}
void trophy_data_chk(gameSystem&, int) {}
void HosuuCountAdd(gameSystem&) {}
void menu_arena_draw(gameSystem&) {}
void mayose_draw(gameSystem&) {}
void Update_Counter(gameSystem&, int, int) {}
