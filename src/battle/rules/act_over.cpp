// An Act Over: as many commands as the side has orbs, and one more, planned first and then carried out one by one.
#include "battle/rules/act_over.h"

#include "battle/rules/attack.h"
#include "battle/rules/items.h"
#include "battle/rules/requests.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/items.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Signs over the picture and around the actor, first the party's, then the enemies'.
constexpr int declared = 9, waiting_aura = 709, starts = 470;
// Each pair is indexed by side_of_actor: 0 is the party, 1 the enemies, so banner[1] is effect
// 489.
constexpr std::array<int, 2> banner{478, 489}, one_more_command{491, 490}, aura{471, 476}, ends{472, 477};

int side_of_actor(const Rules& game) { return is_enemy(game, actor_of(game)) ? 1 : 0; }

// Ends the signs of the planned commands and the waiting aura. The aura of a running Act Over,
// actOverEfeObj, is not among them; BtlActOverEnd ends it separately.
void end_signs(Rules& game)
{
    for (KeptEffect& sign : game.actOverSetEfeObj) end_effect(game, sign);
    end_effect(game, game.actOverWaitEfe);
}

// Only the counters go back to 0. The old rows stay in main_koudou_data until they are
// overwritten.
void forget_plan(Rules& game)
{
    game.actOverSetIdx = game.actOverPlayIdx = 0;
    game.orbUseActOver = game.orbUseActSkill = 0;
}

void declare(Rules& game)
{
    const int actor = actor_of(game);
    forget_plan(game);
    game.isActOver = true;
    game.not_flip_cnt = 2;
    effect_request2(game, declared, actor, 0);
    game.actOverWaitEfe = keep_effect(game, waiting_aura, actor, {});
}

// Undoes what declare set up, and also takes away the revival marks and the signs that planning
// has added since.
void withdraw(Rules& game)
{
    forget_plan(game);
    game.isActOver = false;
    game.commandWait = 0;
    game.not_flip_cnt = 2;
    BtlRevivalTargetMarkDelete(game);
    end_signs(game);
}

// The type decides which table the number in what belongs to, so it must be tested before the
// lookup. Other types are no revival.
bool is_revival(int type, int what)
{
    if (type == planned::skill) return skill_data(what).effect == skill_effect::revive;
    return type == planned::item && battle_item_data(what).effect == battle_item::revive_at;
}

}

void BtlSetActOver(Rules& game)
{
    if (!game.isActOver) return declare(game);
    // Two or more planned commands start the Act Over; with none or one the same button takes it
    // back.
    game.actOverSetIdx > 1 ? BtlActionActOver(game) : withdraw(game);
}

void BtlActOverSetEffectInit(Rules& game, int)
{
    const int row = game.actOverSetIdx - 1; // the command planned last
    if (row < 0 || row >= static_cast<int>(game.actOverSetEfeObj.size())) return;
    const int side = side_of_actor(game);
    KeptEffect& sign = game.actOverSetEfeObj[row];
    // The old sign of this row must end before its handle is overwritten, or nothing could end it
    // any more.
    end_effect(game, sign);
    if (row == 0) {
        sign = keep_effect_on_picture(game, banner[side], 480, 37);
        return;
    }
    constexpr int orb_lights_up = 483, y = 17;
    // Signs stand 24 apart and grow outwards: row 1 of the party is at x 728 and row 3 at 776,
    // while row 3 of the enemies is at 231 - 48 = 183.
    const int along = 24 * (row - 1), x = side == 0 ? 728 + along : 231 - along;
    sign = keep_effect_on_picture(game, one_more_command[side], x, y);
    if (side == 0) draw_2d_req(game, orb_lights_up, x, y, 0, 0, 0);
}

void BtlActOverEffectSet(Rules& game)
{
    const int actor = actor_of(game);
    effect_request2(game, starts, actor, 0);
    end_effect(game, game.actOverEfeObj);
    game.actOverEfeObj = keep_effect(game, aura[side_of_actor(game)], actor, {});
}

void BtlActionActOver(Rules& game)
{
    constexpr int record = 1384, mission = 14, steps = 90;
    game.actOverOrbHeal = 0;
    // From here on the waiting code skips its pauses between commands, until BtlActOverEnd clears
    // the flag.
    game.isActOverPlay = true;
    game.commandWait = steps;
    BtlMessageReq(game, u"アクトオーバー発動！！", u"", steps);
    BtlPlyAnimationSet(game, actor_of(game), hero_motion::take_over, 0);
    BtlActOverEffectSet(game);
    BtlRevivalTargetMarkDelete(game);
    end_effect(game, game.actOverWaitEfe);
    // Keeps the number of orbs as it was when the commands began.
    game.chrActOrbKeep = game.chrActOrb;
    Update_Counter(game, record, 1);
    PanelMissionCounterAdd(game, mission, 1);
}

void BtlActionActOverInit(Rules& game)
{
    const int actor = actor_of(game);
    const auto [battler, type, area, what] = row(game.main_koudou_data, game.actOverPlayIdx);
    game.area_check = area;
    if (type == planned::item) {
        game.btl_com_dat = command::item;
        // The item is put into the first place of the list, because BtlItemUseDataSet gets the
        // place 0 and not the item's number.
        game.have_item_list[0] = what;
        BtlItemUseDataSet(game, 0, item_data(what).effect != item_use::on_enemy, area);
    } else if (type == planned::skill) {
        game.btl_com_dat = command::magic;
        // A skill is not started here: it is stored as the actor's chosen command, and the phase
        // is set back to choosing.
        game.btl_pha = btl::chooses;
        game.btl_chr_flg[actor] |= mark::has_command;
        game.btl_chr_skill[actor] = what;
        game.btl_chr_skill_tag[actor] = static_cast<sbyte>(area);
    } else {
        game.btl_com_dat = command::attack;
        BtlNormalAttackDataSet(game, actor, area);
    }
    ++game.actOverPlayIdx;
}

void BtlActOverEnd(Rules& game)
{
    game.isActOver = game.isActOverPlay = false;
    game.isActOverEnd = true;
    // The number of commands carried out is saved before the next line sets it to 0.
    game.actOverPlayIdxKeep = game.actOverPlayIdx;
    game.actOverSetIdx = game.actOverPlayIdx = 0;
    if (!is_enemy(game, game.act_chr_idx)) BtlRevivalTargetMarkDelete(game);
    effect_request2(game, ends[side_of_actor(game)], actor_of(game), 0);
    end_effect(game, game.actOverEfeObj);
    end_signs(game);
}

void BtlRevivalTargetMarkReset(Rules& game, int withdrawn_row)
{
    const auto& plan = game.main_koudou_data;
    const auto& withdrawn = row(plan, withdrawn_row);
    if (!is_revival(withdrawn[1], withdrawn[3])) return;
    // The marks are deleted together and then drawn again from the rows below actOverSetIdx, so a
    // target that another planned revival also aims at keeps its mark.
    BtlRevivalTargetMarkDelete(game);
    for (int i = 0; i < game.actOverSetIdx; ++i) {
        const auto [battler, type, area, what] = row(plan, i);
        BtlActOverRevivalTargetMark(game, type, what, area);
    }
}
