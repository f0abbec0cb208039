// What others may ask of a battle. Inside, `flow` walks from state to state (flow/machine.cpp lists them), `rules`
// decide and never draw, `stage` shows what they ask for (rules/requests.h), and on `screens` the player reads and
// commands.
#pragma once

#include "state/game.h"

// The phases of a battle, each a step that names the next.
void PhaBtlInit(gameSystem& game);
void PhaBtlRetryInit(gameSystem& game);
void PhaBtlInitImg(gameSystem& game);
void PhaBtlInitData(gameSystem& game);
void load_battle_party(gameSystem& game);
void PhaBtlInitPlyMake(gameSystem& game);
void PhaBtlInitEmyMake(gameSystem& game);
void PhaBtlInitData2(gameSystem& game);
void PhaBtlMain(gameSystem& game);
void PhaBtlEndInit(gameSystem& game);
void PhaBtlEndCtrl(gameSystem& game);
void return_to_field(gameSystem& game);
void PhaBtlGameOverInit(gameSystem& game);
void PhaBtlGameOverCtrl(gameSystem& game);
void PhaBtlGameOverDraw(gameSystem& game);

// For whoever does not want to wait for a battle.
void win_battle(gameSystem& game);      // at once, without results
void fight_by_itself(gameSystem& game); // at full speed

bool IsBtlCommandDraw(const Rules& game); // the actor is asked what to do

void BtlEndDataReset(gameSystem& game, int mode);
void BtlImageAndObjectInit(gameSystem& game);
void BtlPlyObjLoad(gameSystem& game, int member, int mode);
void BtlBloomOn(gameSystem& game, int battle_map);
void btl_snow_set(gameSystem& game);
void EndDialogBtlMapChk(gameSystem& game, bool show); // the battle map, around the quit dialog
bool IsRealShadowDraw(const gameSystem& game);
void efe_all_reset(Rules& game);
void efe_kill(Rules& game, int effect);                            // ends one
int BtlGetSkillValue(const Rules& game, int place);                // how many skills were learned in this battle
int ace_shouhi_sp_get(Rules& game, int slot, int base, int skill); // what a skill costs the member

// Which cells of a grid a skill reaches, as menus preview it.
int SkillTargetKijyunAreaGet(const Rules& game, int range, int character); // the cell that the preview aims at
std::array<bool, 9> SkillTargetAreaWhetherSet(int range, int cell);

// A monster that is looked at in the bestiary.
struct MonsterFacts {
    int element;
    long hp, exp, gold;
    std::array<int, 3> drops; // from the usual to the very rare one, -1 none
    bool opens;               // it has a motion of its own for that
};
bool load_enemy_parameters(gameSystem& game); // once; without them nobody fights or is looked at
MonsterFacts monster_facts(const Rules& game, int monster);
bool zukan_mon_img_get(gameSystem& game, int monster); // its figure; false when there is none
void zukan_mon_img_del(gameSystem& game);
void draw_looked_at(gameSystem& game, RectInt window, int step); // over all that was drawn before
