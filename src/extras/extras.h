// What others may ask of quests, missions, the roulette and other side content.
#pragma once

#include "state/game.h"

void reward_daily_bonus_chk(gameSystem& game);
void keep_lottery(Rules& game);       // the stream of forging goes on where it stood, whichever save is loaded
int get_now_quest(const Rules& game); // for the list of saves, -1 none
void day_quest_reset(Rules& game);    // new daily missions, when the day is a new one
bool dailyQuestExclusionChk(int heading);
void InitTicket(Rules& game);
int GetTicket(const Rules& game);
void PanelMissionCounterAdd(Rules& game, int mission, int add);
void PanelMissionCounterSet(Rules& game, int mission, int value);
void PanelMissionChk(Rules& game, int mission, int value); // recounts what a state decides
bool PanelMissionClearChk(const Rules& game, int mission);
int panel_mission_counter(const Rules& game, int mission);
int PanelMissionTabMax(const Rules& game); // pages that are open
bool panel_mission_paid(const Rules& game, int mission);
void pay_panel_mission(Rules& game, int mission); // marks it

enum QuestList { story_quests, side_quests, daily_missions };
enum { quest_unknown, quest_runs, chapter_done, quest_done }; // chapters end at 2, all others at 3
int quest_state(const Rules& game, int quest);
void begin_chapter(Rules& game, int chapter);          // of the story: those before it are done
int aim_of_story(const Rules& game);                   // the field; 0 none
void set_quest_list(Rules& game, QuestList list);      // those that the player has met, into the list on screen
bool SubQuestClearCheck(const Rules& game, int quest); // its conditions hold
bool sub_quest_to_report(const Rules& game, bool missions_too = true); // one can be reported
bool PanelMissionAllChk(const Rules& game);                            // a reward waits
bool SubQuestGetItem(gameSystem& game, int quest); // pays a daily mission; false when there is no room
void AllSubQuestChk(Rules& game);                  // tells the scripts when every side quest is done

// Play records are words of scr_hensu; five of them earn grades.
void Update_Counter(Rules& game, int word, int data); // adds, or raises a record to its new best
void HosuuCountAdd(Rules& game);                      // the player has moved
void trophy_data_chk(Rules& game, int word);          // -1 all
int grade_of(const Rules& game, int word);            // 0 to 3, -1 for records without grades

void menu_forge_init(gameSystem& game); // weapons, from the save point

// The bestiary: areas (0 to 56) with their monsters.
void mon_zukan_set(Rules& game, int monster);   // the party has met it
void look_at_monster(Rules& game, int monster); // in the bestiary: it is no longer new
bool is_new_in_bestiary(const Rules& game, int monster);
void zukan_data_touroku(Rules& game);                    // the list on screen: monsters that nobody has met are -1
bool zukan_list_kaihou_chk(const Rules& game, int area); // somebody from there has been met
int get_zukan_num(const Rules& game);                    // monsters met

void menu_arena_init(gameSystem& game);
void menu_arena_ctrl(gameSystem& game);
void menu_arena_draw(gameSystem& game);
bool IsThisTougijyouRank(const Rules& game, int rank); // a battle of the arena, with this special rule
void mayose_init(gameSystem& game);                    // how often enemies are met, and luring them
void mayose_ctrl(gameSystem& game);
void mayose_draw(gameSystem& game);
int GetMayoseGroup(Rules& game, int area); // whom a lure brings there, or who lives there; -1 nobody
