// What the battle shows over its stage, and how the party is told what to do. Positions are those of the design area.
#pragma once

#include "state/game.h"

// Drawing, in the order of a frame. It only reads the battle.
void BtlScreenStatusDraw(gameSystem& game); // signs and gauges over enemies and dolls
void BtlTargetCursorDraw(gameSystem& game); // marks whom the player aims at, for the signs
void BtlDamageDraw(gameSystem& game);       // numbers over battlers
void BtlActQueDraw(gameSystem& game);       // the bar of turns, with the orbs
void BtlMenuDraw(gameSystem& game);         // the party's panels, the hits, and what the state asks for
void BtlResultDraw(gameSystem& game);       // instead of the menu, after a victory
void BtlSoftKeyButtonDraw(gameSystem& game);
void btl_chart_draw(gameSystem& game);
void BtlMojiDraw(gameSystem& game); // words, over everything else

// One step of a state.
void BtlPlyCommandCtrl(gameSystem& game);         // btl::chooses
void BtlSelectItemAndSkillCtrl(gameSystem& game); // btl::lists_items, btl::lists_skills
void BtlChrSelectCtrl(gameSystem& game);          // btl::aims_at_party
void BtlEmySelectCtrl(gameSystem& game);          // btl::aims_at_enemies
void BtlPlyEscapeAskCtrl(gameSystem& game);       // btl::asks_to_escape
void BtlPlyEscapeCtrl(gameSystem& game);          // btl::escapes
void BtlResultCtrl(gameSystem& game);             // btl::shows_results

// What the lists of skills and items hand over.
void BtlSkillUseInit(gameSystem& game, int skill);
void use_item_in_battle(gameSystem& game, int item);

// After a defeat: a night's picture, three choices or one question, and what the party has left to pay with.
void load_game_over_picture(gameSystem& game);
void free_game_over_picture(gameSystem& game);
void draw_game_over_picture(gameSystem& game);
void draw_game_over_menu(gameSystem& game);                 // the cursor is `selAsk`; soft keys from 14
void draw_game_over_question(gameSystem& game, int choice); // `q_selAsk`: 0 yes, 1 no; soft keys from 14
void draw_game_over_balance(gameSystem& game);

// Pieces that panels of the party use, too.
int BtlChangeStatusDraw(gameSystem& game, int battler, int x, int y, int status, bool only_measure,
                        int zoom = 100);                                                  // its lower end
void draw_lost_share(gameSystem& game, int battler, int x, int y, int width, int height); // over its gauge
void BtlBupDraw(gameSystem& game, int x, int y, int character, int mood, bool grey);
