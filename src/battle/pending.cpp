// A battle that is not built yet ends at once as won.
#include "battle/battle.h"

#include "resources/images.h"

void PhaBtlInit(gameSystem& game) { game.gamPha = 47; }
void PhaBtlRetryInit(gameSystem& game) { game.gamPha = 47; }
void PhaBtlInitImg(gameSystem& game) { game.gamPha = 47; }
void PhaBtlInitData(gameSystem& game) { game.gamPha = 47; }
void PhaBtlInitPlyMake(gameSystem& game, int) { game.gamPha = 47; }
void PhaBtlInitEmyMake(gameSystem& game, int) { game.gamPha = 47; }
void PhaBtlInitData2(gameSystem& game) { game.gamPha = 47; }
void PhaBtlMain(gameSystem& game) { game.gamPha = 47; }
void PhaBtlEndInit(gameSystem& game)
{
    constexpr short shows_the_map_again = 2;
    if (game.scr_hensu[word.saving_forbidden] == 0) game.scr_hensu[word.saving_forbidden] = shows_the_map_again;
    game.scr_flg[flag.screen_covered] = 0;
    game.gamPha = 37;
}
void PhaBtlEndCtrl(gameSystem& game)
{
    game.gamPha = 71;
    game.genCnt = 5;
    if (game.scr_hensu[word.facility] != 0) game.scr_hensu[word.facility] = 1; // the message that began it goes on
}
void PhaBtlGameOverInit(gameSystem&) {}
void PhaBtlGameOverCtrl(gameSystem& game) { game.gamPha = 5; }
void PhaBtlGameOverDraw(gameSystem&) {}
void BtlEndDataReset(gameSystem& game, int mode) { FieldImageSet(game, mode); }
void BtlImageAndObjectInit(gameSystem&) {}
void BtlPlyObjLoad(gameSystem&, int, int) {}
void BtlBloomOn(gameSystem&, int) {}
void btl_snow_set(gameSystem&) {}
bool IsRealShadowDraw(const gameSystem&) { return false; }
void efe_all_reset(gameSystem&) {}
void SuspendObjDataRelease(gameSystem&) {}
void ResumeObjDataReset(gameSystem&) {}
void EndDialogBtlMapChk(gameSystem&, bool) {}
int BtlGetSkillValue(const gameSystem&, int) { return 0; }
int ace_shouhi_sp_get(const gameSystem&, int, int base, int) { return base; }
void efe_kill(gameSystem&, int) {}
