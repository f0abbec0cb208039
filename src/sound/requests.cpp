// What the game asks for, under the player's options.
#include "core/table.h"
#include "data/fields.h"
#include "script/script.h"
#include "sound/driver.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int no_music = 99; // as a request of an event

// A volume of 0 counts as switched off, just like muting.
bool effects_on(const gameSystem& game)
{
    return game.sys_save[option.effect_volume] && !game.sys_save[option.sound_muted];
}
bool music_on(const gameSystem& game)
{
    return game.sys_save[option.music_volume] && !game.sys_save[option.sound_muted];
}

// Full loudness is kept in reserve for the options screen.
float stored_volume(int option_value) { return static_cast<float>(option_value * 80 / 100) / 100; }

// The flag for unchanged music wins over the table. In the table the first row with this field and
// a set flag decides, so the order of rows matters; the field's own music comes last.
int music_of_field(const gameSystem& game)
{
    const int field = game.scr_hensu[word.field];
    if (game.scr_flg[flag.same_music]) return flagged_music;
    const auto change = std::ranges::find_if(map_bgm_chg_tbl, [&](const MusicChange& row) {
        return row.field == field && game.scr_flg[static_cast<std::size_t>(row.flag)];
    });
    return change != map_bgm_chg_tbl.end() ? change->music : field_data(field).music;
}

}

// Channel 0 obeys the music option and the others the effects option; channel 3 plays as a jingle.
// Only channel 1 remembers its number, so the same effect is not started again while plyKeepSeTime
// runs. Skipping a scene drops everything but channel 0.
void snd_req_sub(gameSystem& game, int no, int ch)
{
    if (ch != 0 && skips_scene(game)) return;
    if (ch == 1 && no == game.plyKeepSe && game.plyKeepSeTime) return;
    if (ch == 0 ? music_on(game) : effects_on(game)) play_effect(game, no, ch == 3);
    if (ch != 1) return;
    game.plyKeepSe = no;
    game.plyKeepSeTime = 2;
}

void bgm_req(gameSystem& game, int no)
{
    if (music_on(game)) play_music(game, no);
    // Recorded even with music switched off, so the number of the wanted piece is still known
    // later.
    game.shared_data.bgm_no = no;
}

void bgm_stop(gameSystem& game)
{
    stop_music(game);
    game.shared_data.bgm_no = -1;
}

// Unlike bgm_stop, this leaves the recorded music number as it is.
void snd_stop(gameSystem& game, int ch) { ch == 0 ? stop_music(game) : stop_effects(game); }

// A negative request means the music of the field. Any other is used once and then set to -1, so
// the next call falls back to the field.
void map_bgm_req_set(gameSystem& game)
{
    short& request = game.scr_hensu[word.music_request];
    if (request < 0) return bgm_req(game, music_of_field(game));
    request == no_music ? bgm_stop(game) : bgm_req(game, request);
    request = -1;
}

// Returns a pending request unchanged. Otherwise it gives the current piece only if it differs
// from the field's own: with field music 5, a current 12 gives 12, while a current 5 keeps the
// negative request.
int music_request_to_save(const gameSystem& game)
{
    const int request = game.scr_hensu[word.music_request];
    if (request >= 0 || game.clr_save_flg) return request;
    const int heard = music_on(game) && is_silent(game) ? no_music : game.shared_data.bgm_no;
    return heard == music_of_field(game) ? request : heard;
}

void snd_vol_chg(gameSystem& game)
{
    // An option of 50 gives 50 * 80 / 100 = 40, a volume of 0.4.
    game.shared_data.sound_main_vol = stored_volume(game.sys_save[option.music_volume]);
    set_music_volume(game, game.shared_data.sound_main_vol);
    set_effects_volume(game, stored_volume(game.sys_save[option.effect_volume]));
}

// Takes the percentage as it is, so 100 means a full 1.0 here. Music at 0 is also stopped and has
// to be requested again to be heard.
void snd_vol_chg_idx(gameSystem& game, int idx, int vol)
{
    const float volume = static_cast<float>(vol) / 100;
    if (idx == 0) set_music_volume(game, volume);
    if (idx == 1) set_effects_volume(game, volume);
    if (idx == 0 && vol == 0) stop_music(game);
}

// Each call is one step of the music's return, so how often it is called sets how long the return
// takes.
void jingle_play_chk(gameSystem& game)
{
    if (effects_on(game)) bring_music_back(game);
}
