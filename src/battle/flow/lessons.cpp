// Pictures that explain something of the battle, each once in a game.
#include "battle/flow/states.h"
#include "core/table.h"
#include "data/battle_commands.h"
#include "input/input.h"
#include "resources/images.h"
#include "sound/sound.h"

namespace {

constexpr int opening_steps = 5;

}

bool BtlChartSet(gameSystem& game, int chart)
{
    const BattleLesson& lesson = row(chart_chk_tbl, chart);
    // The flag is set when the picture opens, not when it is closed. A state that asks again after
    // the lesson therefore gets false and goes on.
    if (!game.engine || game.scr_flg[lesson.flag] != 0) return false;
    _setSoftLabel(game, 0, u"", 0);
    game.menu_return[0] = 0;
    // The lesson interrupts the state that asked for it; close_lesson goes back to the one kept
    // here.
    game.kepp_btl_pha = game.btl_pha;
    game.btl_pha = btl::shows_chart;
    game.btl_chart_draw_cnt = opening_steps;
    game.scr_flg[lesson.flag] = 1;
    image_ptn_set_name_png(game, "set1", image_slot::lesson, -1, lesson.picture);
    game.not_flip_cnt = 1;
    return true;
}

void BtlChartCtrl(gameSystem& game)
{
    // No key is read during the first five steps, so the press that led here can't close the
    // picture unseen.
    if (game.btl_chart_draw_cnt > 0) {
        --game.btl_chart_draw_cnt;
        return;
    }
    if (game.joyTrg & _KEY_DIR_SELECT || game.joyOldOffTrg & _KEY_DIR_0) close_lesson(game);
}

void close_lesson(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    game.sftKeyChg = game.sftKeyNum;
    game.sftKeyNum = label_none;
    game.btl_pha = game.kepp_btl_pha;
    image_delete(game, image_slot::lesson);
    game.not_flip_cnt = 1;
}
