// A turn begins: the record of the last action is wiped, and what counts turns counts.
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/dolls.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/turn_start.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/dolls.h"
#include "data/enemy_groups.h"
#include "data/equipment.h"
#include "party/party.h"

#include <algorithm>

namespace {

// With 2 orbs a charge is still tried, with 3 it is not.
constexpr int message_time = 90, most_charged_orbs = 2;

void charge_orb(Rules& game, std::u16string_view why)
{
    BtlActOrbAdd(game, 1, orbs::party, 0);
    BtlMessageReq(game, why, u"", message_time);
    // BtlInitEveryTurn clears this at its start, so when set it tells that this very turn began
    // with a message.
    game.turnInitMsgFlg = true;
}

void begin_turn_of_doll(Rules& game, int doll)
{
    if (is_doll(game, doll, doll::wise_cat) && game.chrActOrb <= most_charged_orbs)
        charge_orb(game, u"悟った猫がアクトオーブをチャージ！");
}

void begin_turn_of_member(Rules& game, int member)
{
    // The gauge grows by at least 1 without any equipment: an effect of 0 counts as 1, and one of
    // 5 stays 5.
    DivineGaugeAdd(game, std::max(soubi_kouka_chk(game, member, worn::divine_gauge), 1));
    BtlActOrbCounterAdd(game, 0);
    if (game.chrActOrb <= most_charged_orbs)
        if (const int chance = soubi_kouka_chk(game, member, worn::may_charge_orb); chance && by_chance(game, chance))
            charge_orb(game, u"装備の効果でアクトオーブを１つチャージ！");
    BtlSkillCoolTimeSub(game, member, 1);
}

void begin_turn_of_enemy(Rules& game, int enemy)
{
    // Only a turn of a monster in mon_no_tbl adds to how long the fallen enemies have lain. The
    // counters are numbered by enemy, hence the party's size is taken off.
    if (is_one_of(monster_of(game, enemy), mon_no_tbl))
        for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
            if (game.btl_chr_hp[i] <= 0) ++game.btl_chr_death_turn[i - game.btl_ply_max];
    // Noted before the counter below moves, so it is the stock with which the turn began.
    game.emyActOrbTurnStartValue = game.emyActOrb;
    BtlActOrbCounterAdd(game, 1);
}

// A skill of Brenna's strikes harder at those at whom she aimed in her last turn.
void turn_page_of_targets(Rules& game)
{
    game.btlTargetFirst.fill(0);
    // Targets of her own side give a negative number and are passed over. With a party of 4,
    // battler 6 marks enemy 2.
    for (int i = 0; i < game.old_btl_tag_max; ++i)
        if (const int enemy = game.old_btl_tag_tbl[i] - game.btl_ply_max; enemy >= 0) game.btlTargetFirst[enemy] = 1;
    game.old_btl_tag_max = 0;
}

void begin_new_turn(Rules& game, int actor)
{
    ++game.btl_chr_turn[actor];
    if (is_enemy(game, actor)) {
        if (!game.isActOver) begin_turn_of_enemy(game, actor);
    } else {
        const bool counts = !game.isActOver && !is_doll(game, actor);
        // A member in an Act Over also takes the second way, where the test for the doll fails and
        // nothing is charged.
        counts ? begin_turn_of_member(game, actor) : begin_turn_of_doll(game, actor);
        game.btl_menu_move_time = 6;
    }
    game.skill_kasoku_num = 0;
    ++game.btl_all_trun;
    // Cleared when a turn begins but not in the pass that carries out, so a flag set in between is
    // still there for acts_twice.
    game.two_active_flg = game.two_active_end_flg = false;
    if (actor == battler_of_hero(game, brenna)) turn_page_of_targets(game);
}

// The commands of an Act Over are one action in several parts: these outlive a part.
void clear_last_action(Rules& game)
{
    game.dam_keep_tbl.fill(0);
    game.over_kill_num.fill(0);
    game.countDownDeathFlg = game.skl_combo_num_flg = false;
    // The time was set to 0 earlier in this pass. If it runs now, the start of the turn asked for
    // a message, which has to stay readable.
    if (game.moji_time == 0) BtlMessageClear(game);
}

void clear_record(Rules& game)
{
    // The whole record goes back to its defaults first. The -1 values have to follow, or they
    // would be wiped with it.
    static_cast<ActionState&>(game) = {};
    game.battle_efe_idx = game.btl_act_chr_idx = -1;
    game.steal_msg_idx = game.steal_msg_draw_idx = game.kibako_idx = 0;
    game.steal_msg.fill({});
    game.item_drop_efe_req_flg = false;
}

}

// The acting side changed since the last turn.
void BtlComboResetChk(Rules& game)
{
    // Sides are compared, not battlers, so one member acting after another keeps the combo.
    if (is_enemy(game, actor_of(game)) != is_enemy(game, game.act_chr_idx)) clear_combo(game);
}

// Choosing a skill and carrying it out are two passes of one turn: the second finds the command that the first fixed.
void BtlInitEveryTurn(Rules& game)
{
    const int actor = actor_of(game);
    const bool carries_out = game.btl_chr_flg[actor] & mark::has_command;
    BtlAutoChangeChk(game);
    game.ret_btl_pha_idx = game.selectSkillIdx = 0;
    game.btlCountTime = game.moji_time = 0;
    game.btl_com_dat = command::none;
    game.other_flg = 0;
    game.itemIdx = 0;
    game.turnInitMsgFlg = false;

    // A pass that carries out counts no turn and only checks the combo. A choosing pass opens a
    // new turn, unless an Act Over is being played, where the combo is cleared if neither flag
    // protects it.
    if (carries_out)
        BtlComboResetChk(game);
    else if (!game.isActOverPlay)
        begin_new_turn(game, actor);
    else if (!game.skl_combo_num_flg && !game.daishouFastTurnFlg)
        clear_combo(game);
    game.keep_act_chr_idx = static_cast<short>(actor);
    if (game.isActOverPlay) {
        game.BtlSkillActionDataSetFlg = false;
        game.btlCountTime = game.moji_time = 30;
    } else {
        clear_last_action(game);
    }
    clear_record(game);
    // Endurance given earlier lasts until its bearer's own next pass, whether that one chooses or
    // carries out.
    game.btl_chr_flg[actor] &= ~mark::endures;
    BtlEffectWaitClear(game);
}
