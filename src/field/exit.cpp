// Leaving the field when a script or a warp asks for it.
#include "core/phases.h"
#include "effects/effects.h"
#include "field/player.h"
#include "input/input.h"
#include "resources/images.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"

namespace {

// Runs before the switch in game_end_chk, while gamPha still names the phase being left; with the
// calls swapped, the tests below would see the new phase.
void blank_field(gameSystem& game, int request)
{
    _setSoftLabel(game, 1, u"", 0);
    _setSoftLabel(game, 0, u"", 0);
    game.sftKeyChg = game.sftKeyChg2 = label_as_is;
    game.sftKeyNum = game.sftKeyNum2 = label_none;
    const bool in_field = game.gamPha == phase_field;
    // Sound goes on across a change of map and into an ending that starts from the field; other
    // requests stop it.
    if (request != exit_to_map && !(request == exit_ending && in_field)) snd_stop(game, 0);
    fill_cover(game);
    ctl_img_free(game);
    if (!in_field || request == exit_to_map) return;
    game.fldNum = game.plaNum = -1; // the next map loads its sheets anew
    game.scr_flg[flag.no_saving] = 0;
}

void enter_again(gameSystem& game)
{
    forget_taps(game);
    game.worpWalk = 4;
    game.gamPha = phase_leave_for_map;
}

// What the warp said about the place it leads to.
void announce_place(gameSystem& game)
{
    constexpr int last_village = 18;
    if (game.worp_name_bk != -1) {
        game.scr_hensu[word.place_name] = game.worp_name_bk;
        // A warp to place 12 sets both words, one to place 25 just the first.
        if (game.worp_name_bk <= last_village) game.scr_hensu[word.place_name_last] = game.worp_name_bk;
    }
    // The warp's number counts from 1 and the bits from 0: 5 is stored as 5 but sets bit 4.
    if (game.worp_bit_bk >= 1) {
        game.scr_hensu[word.point_entered] = game.worp_bit_bk;
        MapBitSet(game, game.worp_bit_bk - 1);
    }
    // Cleared so that a later change of map without an announcement leaves the words as they are.
    game.worp_name_bk = game.worp_bit_bk = -1;
}

void change_map(gameSystem& game)
{
    // Has to come before announce_place, which overwrites place_name with the name of the
    // destination.
    if (const short left = game.scr_hensu[word.place_name]; left >= 1 && left <= 50)
        game.scr_hensu[word.place_left] = left;
    game.chr_make_pos_typ = 1;
    game.statAirShipWorp2Char = game.hitAirShipWorp2Char;
    // worpMap packs the field above two bits of place, as map_code does: 27 gives field 6 and
    // place 3.
    const int field = game.worpMap >> 2 & 63;
    checkMapInEveTyp(game, field);
    forget_taps(game);
    image_delete(game, image_slot::screen);
    game.scr_flg[flag.no_saving] = 0;
    game.scr_hensu[word.field] = static_cast<short>(field);
    game.scr_hensu[word.place] = static_cast<short>(game.worpMap & 3);
    game.gamPha = phase_leave_for_map;
    announce_place(game);
    game.scr_flg[flag.screen_covered] = 0;
    game.scr_flg[flag.map_tint] = 0;
    game.scr_hensu[word.bloom] = 0;
    game.worpWalk = 4;
}

void end_game(gameSystem& game)
{
    // The labels set in either branch replace what blank_field has just put there, so this must
    // run after it.
    if (game.scr_hensu[word.new_chapter] != 0) {
        game.gamPha = phase_save;
        game.clr_save_flg = 1;
        game.title_jump = 1;
        clear_save_make(game);
        game.sys_save[option.cleared] = 1;
        save_options(game);
        game.sftKeyChg = label_title;
    } else {
        game.gamPha = phase_after_clear;
        game.sftKeyChg2 = label_none;
        game.sftKeyChg = label_next;
        game.credit_idx = 0;
        game.genCnt = 30;
    }
    game.shared_data.sys_window_flg |= closed_screen;
}

void start_ending(gameSystem& game)
{
    game.gamPha = phase_ending;
    game.proPha = 0;
    game.shared_data.key_spr_not_draw = 1;
}

}

void game_end_chk(gameSystem& game)
{
    short& request = game.scr_hensu[word.exit_request];
    // While efe_wait_pha is 1 the request stays in its word and is taken up by a later call.
    if (game.efe_wait_pha == 1 || request == exit_none) return;
    if (request == exit_hold_soon) {
        // Written through the reference into the store, so the blanking begins one call later.
        request = exit_hold;
        return;
    }
    blank_field(game, request);
    switch (request) {
    case exit_to_title: game.gamPha = phase_title_reset; break;
    case exit_again: enter_again(game); break;
    case exit_to_map: change_map(game); break;
    case exit_cleared: end_game(game); break;
    case exit_ending: start_ending(game); break;
    // The phase and the request both stay, so exit_hold blanks the field again at the next call.
    default: game.not_flip_cnt = 0;
    }
}
