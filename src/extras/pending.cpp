#include "extras/extras.h"

void RouletteDatInit(gameSystem&) {}
void quest_clear_reset(Rules&) {}
void day_quest_reset(Rules&) {}
void trophy_data_chk(Rules&, int) {}
void HosuuCountAdd(Rules&) {}
void menu_arena_draw(gameSystem&) {}
void mayose_draw(gameSystem&) {}
void Update_Counter(Rules&, int, int) {}
