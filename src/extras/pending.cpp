#include "extras/extras.h"

void InitTicket(gameSystem&) {}
int GetTicket(const gameSystem&) { return 0; }
void RouletteDatInit(gameSystem&) {}
void PanelMissionCounterAdd(gameSystem&, int, int) {}
void PanelMissionCounterSet(gameSystem&, int, int) {}
void PanelMissionChk(gameSystem&, int, int) {}
void PanelMissionInit(gameSystem&) {}
void PanelMissionCtrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void PanelMissionDraw(gameSystem&) {}
void quest_clear_reset(gameSystem&) {}
void day_quest_reset(gameSystem&) {}
void trophy_data_chk(gameSystem&, int) {}
bool PanelMissionAllChk(const gameSystem&) { return false; }
void HosuuCountAdd(gameSystem&) {}
void menu_arena_draw(gameSystem&) {}
void mayose_draw(gameSystem&) {}
void Update_Counter(gameSystem&, int, int) {}
