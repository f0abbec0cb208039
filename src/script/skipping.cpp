// Scenes that are skipped: the text runs on unseen and unheard, as if every page were turned at once. So the scene
// leaves behind what it always does, and it stands still where the player is needed.
#include "core/phases.h"
#include "input/input.h"
#include "script/messages.h"
#include "sound/sound.h"

namespace {

constexpr int runs_unseen = 2;

// The words that offer it stand above the part of the screen where a tap turns the page: whoever reads fast skips
// nothing.
bool asks_to_skip(const gameSystem& game)
{
    constexpr int pages_begin = 64;
    return double_touch_chk(game, -1) && game.touch_pos_y[0] < pages_begin;
}

// Notices that the scene left at the top of the screen would tell of what nobody has seen.
void clear_notices(gameSystem& game)
{
    for (std::size_t i = 0; i < game.top_msg_tbl.size(); ++i) {
        auto& notice = game.top_msg_tbl[i];
        if (notice[6] >= 3) notice[6] = 2;
        if (notice[5] < 1) continue;
        notice[0] = 9999;
        game.top_msg[i].clear();
    }
}

}

bool skips_scene(const gameSystem& game)
{
    const bool talks = game.scr_msg_wait != reads_text || game.scr_msg_idx != -1;
    return game.scr_flg[flag.skipping] == runs_unseen && talks && game.gamPha == phase_field && !game.dialogFlg;
}

void offer_to_skip(gameSystem& game)
{
    if (game.scr_flg[flag.no_skipping] || skips_scene(game) || game.rireki_disp_flg || game.mes_worp_flg ||
        game.scr_hensu[word.facility] != 0 || game.scr_msg_wait == offers_choice)
        return;
    game.sftKeyChg = label_skip;
    if (!asks_to_skip(game)) return;
    snd_req_sub(game, confirm_sound, 1);
    double_touch_init(game, 0);
    game.scr_flg[flag.skipping] = runs_unseen;
}

void end_skipping(gameSystem& game)
{
    if (game.scr_flg[flag.skipping] == runs_unseen) clear_notices(game);
    game.scr_flg[flag.skipping] = 0;
}
