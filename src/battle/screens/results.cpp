// After a victory: first the rewards, then levels and skills one after the other, then the things won, then the field.
#include "battle/screens/results.h"

#include "battle/battle.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/screens/shared.h"
#include "battle/stage/stage.h"
#include "effects/effects.h"
#include "input/input.h"
#include "menu/layout.h"
#include "party/party.h"
#include "render/wipes.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Steps through the pages after a victory by `selPha`: a press credits the rewards, the sparks run
// out, another press leads to the skill notices or straight past them, then come the treasures,
// and a wipe to black ends it. Control and drawing both go by `selView`, 0 for these pages,
// anything else for the list of things won. The timed steps share `result_wait`, so whoever opens
// one sets it to 0 first. BattleScreens keeps the numbers that the pages still need after
// crediting.
constexpr int notice_slide = 270;

bool pressed(const gameSystem& game) { return game.joyTrg & _KEY_DIR_SELECT || game.joyOldOffTrg & (1L << result_key); }

// The first ten calls after `result_wait` was set to 0 ignore the keys, so the press that closed
// one page can't close the next one too. The eleventh call is the first that looks.
bool can_be_pressed(gameSystem& game)
{
    constexpr short steps = 10;
    if (game.result_wait < steps) {
        ++game.result_wait;
        return false;
    }
    return pressed(game);
}

// The member with the longest list decides the number of notices: with 2, 0 and 1 skills learned,
// notices 0 and 1 are told.
int most_notices(const gameSystem& game)
{
    int most = 0;
    for (int i = 0; i < members_of(game); ++i) most = std::max(most, notices_of(game, i));
    return most;
}

void go_on_to_treasures(gameSystem& game)
{
    game.selPha = game.get_item_cnt > 0 ? result_step::treasures : result_step::leaves;
}

// read_notice begins to count its ten calls only when `ResultSkillWinMove` is down to 0, so a
// notice can't be closed while it slides.
void show_notice(gameSystem& game, int number)
{
    battle_screens(game).notice = number;
    game.result_wait = 0;
    game.ResultSkillWinMove = notice_slide;
    game.selPha = number == 0 ? result_step::first_skills : result_step::further_skills;
}

// Sparks beside each number that rose; only the first ones sound.
struct LevelSparks {
    gameSystem& game;
    bool sounds = true;
    void at(Pos2Int panel, Pos2Int place, int shift)
    {
        constexpr int effect = 199;
        draw_2d_req(game, effect, panel.x + place.x + game.screen_ofx + shift, panel.y + place.y + game.screen_ofy, 0,
                    0, sounds);
        ++game.req_efe_idx;
        sounds = false;
    }
};

void credit(gameSystem& game)
{
    BattleScreens& shown = battle_screens(game);
    shown.exp = game.btl_get_exp;
    shown.exp_bonus = game.btl_get_exp_bonus;
    shown.role_points = game.btl_get_skill_point;
    shown.role_points_bonus = game.btl_get_skill_point_bonus;
    // `levels_won` has room for four.
    const int members = std::min(members_of(game), 4);
    const auto level = [&](int i) {
        return game.scr_hensu[word.level[std::max<int>(game.scr_hensu[word.formation[i]], 0)]];
    };
    // The old level goes in negative and the new one is added after ResultLvUp, which leaves the
    // gain: from 12 to 14 that is -12 + 14 = 2. So this has to run before anything is credited.
    for (int i = 0; i < members; ++i) shown.levels_won[i] = -level(i);
    credit_rewards(game);
    const Pos2Int first = result_point(game, "chara_pos"), margin = result_point(game, "charaData.lv_str_margin");
    LevelSparks sparks{game};
    for (int i = 0; i < members; ++i) {
        // Uses the count up, one ResultLvUp for each level, and leaves it at 0.
        for (; game.lvup_cnt[0][i] > 0; --game.lvup_cnt[0][i]) ResultLvUp(game, i);
        shown.levels_won[i] += level(i);
        const Pos2Int panel{first.x, first.y + i * result_number(game, "m_chara_margin_y")};
        if (shown.levels_won[i] > 0) sparks.at(panel, result_point(game, "charaData.lv_str_pos"), -60);
        for (int role = 0; role < 3; ++role) {
            if (game.role_lvup_cnt[i][role] <= 0) continue;
            const Pos2Int place = result_point(game, "charaData.role_lv_str");
            // Role 0 stands at the place itself, role 1 right of it and lower, role 2 straight
            // below it.
            sparks.at(panel, {place.x + (role == 1 ? margin.x : 0), place.y + (role > 0 ? margin.y : 0)}, 0);
        }
    }
    game.result_wait = 0;
    game.selPha = result_step::levels_rise;
}

void wait_for_sparks(gameSystem& game)
{
    constexpr int longest = 90;
    // Without sparks the page goes on at once; with them it waits until their count is 0, or until
    // the 90th call at the latest.
    if (game.req_efe_idx > 0 && ++game.result_wait < longest) return;
    game.req_efe_idx = 0;
    game.selPha = result_step::waits;
}

void read_notice(gameSystem& game)
{
    if (game.ResultSkillWinMove > 0 || !can_be_pressed(game)) return;
    const int next = battle_screens(game).notice + 1;
    next < most_notices(game) ? show_notice(game, next) : go_on_to_treasures(game);
}

void read_treasures(gameSystem& game)
{
    const auto touched = [&](int key) { return (game.joyOldOffTrg & (1L << key)) != 0; };
    // A move or select key in the same step takes precedence: touches are then ignored, both for
    // the details and for closing.
    const bool by_key = game.joyTrg & (DEF_KEY_MOVE | _KEY_DIR_SELECT);
    if (Input_GetButtonDown(game, pad_x) || (!by_key && touched(details_key))) {
        snd_req_sub(game, confirm_sound, 1);
        return battle_result_item_init(game);
    }
    const bool closes = touched(close_key) || touched(close_key + 1) || touched(close_key + 2);
    if (!(game.joyTrg & _KEY_DIR_SELECT) && !Input_GetButtonDown(game, pad_b) && (by_key || !closes)) return;
    snd_req_sub(game, confirm_sound, 1);
    game.selPha = result_step::leaves;
}

void battle_result_ctrl(gameSystem& game)
{
    switch (game.selPha) {
    case result_step::rewards:
        if (can_be_pressed(game)) credit(game);
        return;
    case result_step::levels_rise: return wait_for_sparks(game);
    case result_step::waits:
        if (pressed(game)) most_notices(game) > 0 ? show_notice(game, 0) : go_on_to_treasures(game);
        return;
    case result_step::first_skills:
    case result_step::further_skills: return read_notice(game);
    case result_step::treasures: return read_treasures(game);
    default: return battle_result_end_ctrl(game);
    }
}

}

BattleScreens& battle_screens(gameSystem& game)
{
    // Made on first use with every number at 0 and no tabs, so callers need no setup of their own.
    if (!game.battle_screens) game.battle_screens = std::make_shared<BattleScreens>();
    return *game.battle_screens;
}

int notices_of(const gameSystem& game, int member) { return BtlGetSkillValue(game, member); }

// Runs once a step until the wipe is over. Battle effects have to finish first; before that
// neither the counter nor the wipe starts.
void battle_result_end_ctrl(gameSystem& game)
{
    constexpr int fade_time = 10, leaves_battle = 47;
    if (game.efe_draw_flg != 0) disp_efe_ctrl(game);
    if (!IsBtlEffectDrawEnd(game)) return;
    game.btl_result_end_cnt =
        static_cast<short>(std::max(game.btl_result_end_cnt - static_cast<int>(game.ply_speed), 0));
    // Asked for only while no screen effect is on, so that a running wipe isn't begun anew in each
    // step.
    if (game.efe_draw_flg == 0) efe_set(game, wipe_to_black, fade_time, 1, 0, 0);
    if (!(game.efe_draw_flg & wipe_ended)) return;
    // The saved setting counts from 0, the speed from 1: setting 2 gives speed 3.
    game.ply_speed = static_cast<float>(game.sys_save[option.battle_speed] + 1);
    game.gamPha = leaves_battle;
    efe_all_reset(game);
    game.scr_flg[flag.screen_covered] = 0;
    g3d_del_req(game, map_slot);
}

void BtlResultCtrl(gameSystem& game) { game.selView == 0 ? battle_result_ctrl(game) : battle_result_item_ctrl(game); }

void BtlResultDraw(gameSystem& game) { game.selView == 0 ? battle_result_draw(game) : battle_result_item_draw(game); }
