// What others may ask of quests, missions, the roulette and other side content.
#pragma once

#include "state/game.h"

void reward_daily_bonus_chk(gameSystem& game);
int get_now_quest(const gameSystem& game); // for the list of saves, -1 none
void quest_clear_reset(gameSystem& game);
void day_quest_reset(gameSystem& game);
void trophy_data_chk(gameSystem& game, int trophy); // -1 all
void InitTicket(gameSystem& game);
int GetTicket(const gameSystem& game);
void RouletteDatInit(gameSystem& game);
void RouletteInit(gameSystem& game);
void RouletteCtrl(gameSystem& game);
void RouletteDraw(gameSystem& game);
void PanelMissionCounterAdd(gameSystem& game, int mission, int add);
void PanelMissionCounterSet(gameSystem& game, int mission, int value);
void PanelMissionChk(gameSystem& game, int mission, int value); // recounts what a state decides
bool PanelMissionClearChk(const gameSystem& game, int mission);
int panel_mission_counter(const gameSystem& game, int mission);
int PanelMissionTabMax(const gameSystem& game); // pages that are open
bool panel_mission_paid(const gameSystem& game, int mission);
void pay_panel_mission(gameSystem& game, int mission); // marks it
void PanelMissionInit(gameSystem& game);
void PanelMissionCtrl(gameSystem& game);
void PanelMissionDraw(gameSystem& game);

enum QuestList { story_quests, side_quests, daily_missions };
enum { quest_unknown, quest_runs, chapter_done, quest_done }; // chapters end at 2, all others at 3
int quest_state(const gameSystem& game, int quest);
void begin_chapter(gameSystem& game, int chapter);          // of the story: those before it are done
void set_quest_list(gameSystem& game, QuestList list);      // those that the player has met, into the list on screen
bool SubQuestClearCheck(const gameSystem& game, int quest); // its conditions hold
bool sub_quest_to_report(const gameSystem& game, bool missions_too = true); // one can be reported
bool PanelMissionAllChk(const gameSystem& game);                            // a reward waits
void HosuuCountAdd(gameSystem& game);                                       // a step was walked
void menu_arena_draw(gameSystem& game);
void mayose_draw(gameSystem& game);
void Update_Counter(gameSystem& game, int counter, int add); // play records: a word of scr_hensu
