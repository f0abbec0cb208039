// Saving without being asked: whenever the player stops after a walk, and after every scene.
#include "menu/menu.h"
#include "platform/platform.h"
#include "save/save.h"
#include "state/play_time.h"

namespace {

void tell_failure_once(gameSystem& game)
{
    if (game.save_failure_told) return;
    game.save_failure_told = true;
    dialog(game, u"セーブができませんでした。空き容量や設定等をご確認ください。");
}

}

void save_options(gameSystem& game)
{
    if (setRecord(game, system_record, game.sys_save) < 0) tell_failure_once(game);
}

// A colour that fades over the map would stay there in the loaded game.
bool can_save_by_itself(const gameSystem& game)
{
    const bool fades = game.scr_flg[flag.map_tint] != 0 && game.data_FlgHalfDrawAlphaWait > 0;
    return game.scr_hensu[word.saving_forbidden] == 0 && !fades;
}

void step_automatic_save(gameSystem& game)
{
    constexpr int slot = 3, steps_to_next_try = 10 * 60;
    if (game.game_q_save_wait >= 1) {
        --game.game_q_save_wait;
        return;
    }
    if (game.game_q_save_flg < 1 || !can_save_by_itself(game)) return;
    if (game_save(game, now_get_game_time(game, currentTimeMillis(game)), slot) >= 0) {
        game.game_q_save_flg = 0;
        game.save_failure_told = false;
        return;
    }
    game.game_q_save_wait = steps_to_next_try;
    tell_failure_once(game);
}
