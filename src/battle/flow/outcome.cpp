// How a fight ends: won, lost or broken off, and what follows.
#include "battle/battle.h"
#include "battle/flow/states.h"
#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/who.h"
#include "battle/stage/stage.h"
#include "core/phases.h"
#include "core/table.h"
#include "data/encounters.h"
#include "data/enemy_groups.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "field/field.h"
#include "field/maps.h"
#include "input/input.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"

#include <algorithm>

namespace {

// Steps a running wipe; true in the step in which it ends.
bool wipe_ends(gameSystem& game)
{
    // No wipe at all also answers false, so callers that must tell it from a running one test
    // efe_draw_flg themselves. An ended wipe is not stepped again and keeps answering true until
    // the flag is reset.
    if (game.efe_draw_flg == 0) return false;
    if (!(game.efe_draw_flg & wipe_ended)) disp_efe_ctrl(game);
    return game.efe_draw_flg & wipe_ended;
}

// Battles after which nothing is counted.
bool has_no_results(const Rules& game)
{
    return game.btl_chr_flg[actor_of(game)] & mark::escaped || nothing_is_won_here(game) || counts_damage_only(game) ||
           game.battle_kyousei_end_flg || game.mayose_btl_num != 0;
}

// Called once the closing wipe has ended. Setting efe_draw_flg to zero makes wipe_ends answer
// false again, so the same ending is not handled twice.
void clear_stage(gameSystem& game)
{
    EndDialogBtlMapChk(game, false);
    empty_stage(game);
    game.scr_flg[flag.screen_covered] = 0;
    game.efe_draw_flg = 0;
}

}

bool BtlWinChk(Rules& game)
{
    const int battle = battle_of(game);
    // In these groups treasures count like other enemies: nobody may be left, unless the end was
    // forced.
    if (battle >= shell_and_nut_groups && battle < group_count)
        return game.btl_emy_max < 1 || game.battle_kyousei_end_flg;
    const bool struck = game.btl_damage_flg && (!(game.btl_chr_flg[actor_of(game)] & mark::has_command) ||
                                                game.other_flg & action::ended_early);
    // Elsewhere the fight is won when only treasures remain: 2 enemies of which 2 are treasures is
    // a win, 3 with 2 is not. Where only damage counts, one strike that was carried out or broken
    // off is enough.
    return game.btl_emy_max <= game.takara_num || game.battle_kyousei_end_flg || (counts_damage_only(game) && struck);
}

// A second opinion behind BtlWinChk: counts anew, and says yes when nothing had changed.
bool IsBtlEmyZenmetu(Rules& game)
{
    int fallen = 0, enemies = 0, treasures = 0;
    for (int i = 0; i < game.btl_chr_max; ++i) {
        // The fallen of both sides go into one number, while enemies and treasures are counted
        // among the living.
        if (game.btl_chr_hp[i] <= 0) {
            ++fallen;
            continue;
        }
        const int enemy = i - game.btl_ply_max;
        if (enemy < 0) continue;
        ++enemies;
        // A mimic passes for treasure only while its agility is 0. Other monsters with the trait
        // need no such test.
        const bool lurks = !is_mimic(game.btl_emy_no[enemy]) || game.btl_chr_agl[i] == 0;
        if (traits_of(game, i) & monster_trait::treasure && lurks) ++treasures;
    }
    if (enemies == game.btl_emy_max && treasures == game.takara_num) return true;
    if (enemies != game.btl_emy_max) game.btl_chr_death = static_cast<short>(fallen);
    game.btl_emy_max = static_cast<short>(enemies);
    game.takara_num = static_cast<sbyte>(treasures);
    // Decided from the corrected counts, so a wrong number of enemies or treasures is mended for
    // the next BtlWinChk as well.
    return game.takara_num >= game.btl_emy_max;
}

namespace {

void leave_results(gameSystem& game)
{
    credit_rewards(game); // what was shown already counts no more
    // The option counts from 0 and the speed from 1, so a setting of 2 gives speed 3.
    game.ply_speed = static_cast<float>(game.sys_save[option.battle_speed] + 1);
    game.gamPha = phase_after_last_blow;
    efe_all_reset(game);
}

}

// What happens depends on the state: shown results are left, a victory already running is cut to
// zero time so that show_victory finishes it, and an open fight is forced to its end.
void win_battle(gameSystem& game)
{
    if (game.btl_pha == btl::shows_results) return leave_results(game);
    const bool can_be_ended = game.battle_flg && game.btl_pha != btl::opens && !game.btlWinFlg;
    if (game.btlWinFlg) game.btlCountTime = game.moji_time = 0;
    if (!can_be_ended) return;
    // This flag makes BtlWinChk say yes, keeps say_who_won silent and makes has_no_results true.
    game.battle_kyousei_end_flg = true;
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) {
        // The promise of revival is taken away before the enemy is felled, so that it cannot hold
        // when BtlDeathSet runs.
        game.btl_chr_flg[i] &= ~mark::revives;
        if (game.btl_chr_hp[i] > 0) BtlDeathSet(game, i);
    }
    end_action(game);
    game.btldeathTime = game.moji_time = 0;
}

void fight_by_itself(gameSystem& game)
{
    constexpr float full_speed = 3;
    game.btl_auto_flg_keep = game.battle_flg;
    // Equals the highest speed that BtlInit derives from the option.
    game.ply_speed = full_speed;
    if (game.btl_pha == btl::shows_chart) close_lesson(game);
}

// --- Won ---

namespace {

void say_who_won(gameSystem& game)
{
    game.btl_moji_flg = words::victory;
    BtlMessageClear(game);
    // The old message is cleared in any case, but a forced end or a lure battle gets no new text.
    if (game.battle_kyousei_end_flg || game.mayose_btl_flg) return;
    const std::u16string_view text = counts_damage_only(game) ? u"給仕神　受付嬢：はい～、終了～♪"
                                     : is_quick_battle(game)  ? u"敵を圧倒し、勝利しました！！"
                                                              : u"戦いに勝利しました！";
    const short time = game.moji_time;
    BtlMessageReq(game, text, u"", 1);
    // The time running before the request is put back, so the text does not change how long the
    // victory lasts.
    game.moji_time = time;
}

void skip_victory(gameSystem& game)
{
    constexpr int first_steps = 379;
    sys_key_req(game, 29, -game.screen_ofx, 64, game.screen_width, game.screen_height - 64, 2);
    // Pressing does nothing until the count has run down to 379. It is set to 1 and not 0, so that
    // show_victory ends in its usual way: one step later it reaches 0.
    if (game.joyTrg & (_KEY_DIR_SELECT | _KEY_DIR_15) && game.btlCountTime <= first_steps)
        game.btlCountTime = game.moji_time = 1;
}

}

bool show_victory(gameSystem& game)
{
    if (game.battle_kyousei_end_flg && game.efe_draw_flg != 0 && !wipe_ends(game)) return false;
    // Held at zero because the end is recognised by exactly 0: with 2 left and 3 steps taken the
    // count would otherwise jump to -1.
    game.btlCountTime = static_cast<short>(std::max(game.btlCountTime - steps_of(game), 0));
    if (!game.btlWinFlg || game.btlCountTime == 0) {
        game.btlCountTime = 0;
        return true;
    }
    say_who_won(game);
    // The difficulty is noted only for a fight outside the arena that is neither a damage count
    // nor a quick battle.
    const bool counts =
        game.scr_flg[flag.arena] == 0 && !counts_damage_only(game) && game.btl_short_cut_num_keep < quick_battle;
    if (counts) game.scr_hensu[word.difficulty_won] = game.scr_flg[flag.difficulty];
    skip_victory(game);
    return false;
}

void end_fight(gameSystem& game)
{
    constexpr int wipe_time = 10;
    game.battle_flg = false;
    game.battle_end_flg = true;
    // Only a fight without results needs this wipe. With results, hand_over goes on without
    // waiting for one.
    if (has_no_results(game)) efe_set(game, wipe_to_black, wipe_time, 0, 0, 0);
}

namespace {

int next_lured_group(gameSystem& game)
{
    const int lured = GetMayoseGroup(game, nearest_encounter_area(game));
    // A negative answer means that no group was found, and the present one is met again.
    return lured >= 0 ? lured : battle_of(game);
}

void start_next_of_chain(gameSystem& game)
{
    constexpr int arena_of_three = 2;
    game.btl_pha = btl::opens;
    game.gamPha = phase_battle_again;
    // Tells BtlInit to carry the party and its winnings over instead of starting clean.
    game.btl_mayose_next_btl_flg = true;
    white_fog_off(game);
    drop_enemies(game);
    const bool arena = game.scr_flg[flag.arena] == arena_of_three;
    // The arena takes the next group by number, so 40 is followed by 41. Outside it the group is
    // drawn and also noted as the lured battle.
    const auto next = static_cast<short>(arena ? battle_of(game) + 1 : next_lured_group(game));
    game.scr_hensu[word.battle_id] = next;
    if (!arena) game.scr_hensu[word.lured_battle] = next;
}

}

bool hand_over(gameSystem& game)
{
    // The answer is taken before efe_all_reset and before the flag is cleared below.
    const bool ended = wipe_ends(game);
    efe_all_reset(game);
    if (!has_no_results(game)) {
        game.scr_flg[flag.screen_covered] = 0;
        game.result_start_flg = true;
        game.efe_draw_flg = 0;
        return true;
    }
    if (!ended) return false;
    clear_stage(game);
    BtlChrHpHensuuKousin(game);
    // Cleared only after has_no_results was asked, since an escape is one of its reasons. Earlier,
    // a party that fled would be sent to the results.
    game.btl_chr_flg[actor_of(game)] &= ~mark::escaped;
    if (game.mayose_btl_num != 0) {
        start_next_of_chain(game);
    } else {
        game.gamPha = phase_after_last_blow;
        game.result_start_flg = true;
        game.btl_pha = btl::opens;
    }
    return false;
}

// --- Lost ---

void show_defeat(gameSystem& game)
{
    constexpr int at_least = 20, at_most = 240, wipe_time = 30, wipe_speed = 2;
    // Once the wipe runs, keys and time no longer count. The phase changes in the step in which it
    // ends.
    if (game.efe_draw_flg != 0) {
        if (!wipe_ends(game)) return;
        clear_stage(game);
        game.not_flip_cnt = 2;
        // Losing the first lesson goes on with the story phase instead of the game over, provided
        // a script called the battle.
        game.gamPha = !game.normalBtlMode && battle_of(game) == special_battle::first_lesson ? phase_after_last_blow
                                                                                             : phase_game_over;
        return;
    }
    // A key works from a count of 21. Without one the wipe starts by itself at 241.
    if ((game.btlCountTime > at_least && game.joyTrg & confirm_keys) || game.btlCountTime > at_most) {
        efe_set(game, wipe_blinds, wipe_time, wipe_speed, 0, 0);
        // The press is used up, so nothing that reads the keys later in this step takes it for its
        // own.
        game.joyTrg &= ~confirm_keys;
    }
    ++game.btlCountTime;
}
