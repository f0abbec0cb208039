// Running away: the question, and how the party leaves.
#include "battle/battle.h"
#include "battle/rules/commands.h"
#include "battle/rules/requests.h"
#include "battle/screens/shared.h"
#include "data/battle_commands.h"
#include "data/battle_motions.h"
#include "input/input.h"
#include "party/party.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Asks whether the party flees and plays out the answer. BtlPlyEscapeAskCtrl turns keys and
// touches into genFlg, then either goes back to the commands or sets the escape phase.
// BtlPlyEscapeCtrl is then called repeatedly: the first call settles the outcome and keeps it as a
// mark on the acting character, and later calls count btlCountTime down to 0 before the phase
// changes.
constexpr int leaving_time = 48;

// Both fields are set after return_to_state, so these values stand whatever that call leaves in
// them. selBtlBk puts the cursor back on the escape command.
void stay(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    return_to_state(game);
    game.sftKeyChg = plans_act_over(game) ? label_back : label_none; // a plan can still be taken back
    game.selBtlBk = battle_command::escape;
}

void lose_rewards(Rules& game)
{
    game.btl_get_exp = game.btl_get_exp_bonus = game.btl_get_gold = game.btl_get_gold_bonus = 0;
    game.btl_get_skill_point = game.btl_get_skill_point_bonus = 0;
    game.get_item_cnt = 0;
    game.btl_emy_max = 0;
    game.mayose_btl_num = 0;
}

// They turn and run out of the picture.
void run_away(Rules& game, int member)
{
    constexpr int way = -8, easing = 2;
    if (game.btl_chr_hp[member] <= 0) return;
    // The sign is flipped only while the vector is still 0, so a member already turned this way is
    // not turned back.
    if (!game.btl_chr_vector[member]) {
        game.btl_chr_vector[member] = 1;
        game.btl_chr_scale[member][0] *= -1;
    }
    const auto& at = game.btl_chr_pos_dat[member];
    BtlObjPositionChgReq(game, member, {at[0] + way, at[1], at[2]}, 0, leaving_time, 0, easing);
    BtlObjAlphaChangeReq(game, member, 0, leaving_time / 2, leaving_time / 2);
    BtlPlyAnimationSet(game, member, hero_motion::run, 0);
}

void escape(gameSystem& game)
{
    constexpr int lasting = mark2::fast | mark2::big | mark2::doll | 1 << 27 | 1 << 31;
    const int actor = game.btl_act_que_tbl[0];
    lose_rewards(game);
    for (int i = 0; i < game.btl_chr_max; ++i) {
        game.btl_chr_flg[i] = 0;
        game.btl_chr_flg2[i] &= lasting;
    }
    for (int i = 0; i < members_of(game); ++i) run_away(game, i);
    const std::u16string who = BtlChrNameGet(game, actor) + (members_of(game) > 1 ? u"たちは" : u"は");
    BtlMessageReq(game, who, u"逃げ出した", 60);
    efe_all_reset(game);
    game.sftKeyChg = label_none;
    game.battle_flg = false;
    game.battle_end_flg = true;
    // This has to follow the loop that wipes btl_chr_flg. Without the mark, the next
    // BtlPlyEscapeCtrl call would start the escape all over again.
    game.btl_chr_flg[actor] |= mark::escaped;
    game.btlCountTime = leaving_time;
}

void fail(gameSystem& game)
{
    game.btl_chr_flg[game.btl_act_que_tbl[0]] |= mark::escape_failed;
    BtlMessageReq(game, u"まわりこまれた！", u"", 60);
    game.btlCountTime = static_cast<short>(game.moji_time - 1);
}

}

void BtlPlyEscapeAskCtrl(gameSystem& game)
{
    constexpr int first_answer = 4;
    const int touched = get_sc_key_idx(game.joyOldOffTrg) - first_answer;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return stay(game);
    bool answered = game.joyTrg & _KEY_DIR_SELECT;
    // A touch on an answer counts at once, whereas left and right only switch genFlg and still
    // need the select key. 0 stays and 1 leaves.
    if (touched == 0 || touched == 1) {
        answered = true;
        game.genFlg = static_cast<sbyte>(touched);
    } else if (game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT)) {
        game.genFlg = !game.genFlg;
        snd_req_sub(game, cursor_sound, 1);
    }
    if (!answered) return;
    if (game.genFlg == 0) return stay(game);
    snd_req_sub(game, confirm_sound, 1);
    game.btl_pha = btl::escapes;
    game.btlCountTime = 0;
}

void BtlPlyEscapeCtrl(gameSystem& game)
{
    const int actor = game.btl_act_que_tbl[0];
    const bool escaped = game.btl_chr_flg[actor] & mark::escaped;
    if (!escaped && !(game.btl_chr_flg[actor] & mark::escape_failed))
        return game.normalBtlMode ? escape(game) : fail(game);
    // At a ply_speed of 3, the 48 of an escape run out in 16 calls. The clamp stops the last step
    // from going below 0.
    game.btlCountTime = static_cast<short>(std::max(game.btlCountTime - static_cast<int>(game.ply_speed), 0));
    if (game.btlCountTime > 0) return;
    game.btl_pha = escaped ? btl::over : btl::ends_action;
    game.btlPhaEndChk = 0;
    // With escape_failed gone, a later attempt by this character is decided afresh instead of
    // being taken for one already settled.
    if (!escaped) game.btl_chr_flg[actor] &= ~(mark::escape_failed | mark::has_command);
}
