/*
 * Decides at the start of each frame whether the game may run, and does the work of leaving and
 * returning in small portions. pause_game and focus_game mostly set states, which away then works
 * off; while it returns true, frame runs no logic step. Pictures and sound have separate states,
 * since losing the keys silences the game but only a pause releases pictures. pause_game calls
 * focus_game itself, and a repeated focus report is ignored, so the two may arrive in either
 * order.
 */
#include "app/away.h"

#include "app/app.h"
#include "engine/services.h"
#include "platform/platform.h"
#include "render/render.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <utility>

namespace {

// A pause and return go through -1, -2, 1 and back to 0. Negative values mean that pictures are to
// be let go or are gone, which pause_game tests with a single comparison.
enum Pictures { loaded = 0, to_release = -1, released = -2, to_reload = 1 };
enum Sound { sounding = 0, silenced = 1, to_restore = 2 };

void shade(gameSystem& game)
{
    g2d_req_init(game, game.layer_zoom[game.cam_layer]);
    fillRectRGB(game, 0, 0, 960, 640, static_cast<int>(0x80000000));
    req_flush(game);
    req_end(game);
}

// Figures still stand in the scene, but not where a camera of pictures looks.
void cover(gameSystem& game)
{
    deleteModelObject(game, 0, -1);
    req_init(game);
    if (engine::Object* const eye = game.engine->scene.get(game.gcam_tbl[1])) eye->active = false;
}

void release_pictures(gameSystem& game)
{
    map_img_free(game);
    game.map_img_set_flg = released;
}

// One piece a frame: font, system pictures, map pictures, portraits. Models stay loaded meanwhile.
void reload_piece(gameSystem& game)
{
    // The counter starts at 1 and ends at 5, so four successful calls are needed. A call that
    // returns false does not count, and the same piece is tried again next frame.
    if (!map_img_set(game) || ++game.map_img_set_cnt < 5) return;
    game.map_img_set_flg = loaded;
    game.pause_draw_cnt += 2;
    keepUtcTimeReset(game);
}

void restore_sound(gameSystem& game)
{
    text_font_reload(game);
    snd_return(game);
    game.focus_pause_snd_req = sounding;
    game.next_bgm_fukki = 1;
}

}

bool away(gameSystem& game)
{
    if (game.map_img_set_flg == to_release) release_pictures(game);
    if (game.map_img_set_flg == released) {
        cover(game);
        return true;
    }
    // The flag is taken and cleared together, so it grants one logic step after the reload, not a
    // running game.
    const bool lies_anew = std::exchange(game.lies_anew, false);
    if (game.focus_pause || game.focus_pause_snd_req == silenced) {
        if (game.map_img_set_flg == to_reload) { // the window is back, but another one has the keys
            reload_piece(game);
            cover(game);
            game.pause_draw_cnt = 0;
            return game.lies_anew = true;
        }
        if (lies_anew) return false; // a step lays it out for the window's new size
        // The step allowed by lies_anew lets paint use up suspendTime, so the time away starts
        // again here.
        if (game.suspendTime == 0) game.suspendTime = currentTimeMillis(game);
        // `still` is the result of the previous frame. Shading only after a frame that ran keeps
        // the black from growing darker each time.
        if (!game.engine->scene.still) shade(game); // the last picture stays
        return true;
    }
    if (game.focus_pause_snd_req == to_restore) {
        if (game.focus_pause_bgm_wait == 0) {
            restore_sound(game);
            return true;
        }
        // The wait does not hold the game by itself: if no pictures are missing, it runs on
        // silently until the count reaches 0.
        --game.focus_pause_bgm_wait;
    }
    if (game.pause_draw_cnt > 0) {
        --game.pause_draw_cnt;
        cover(game);
        return true;
    }
    if (game.next_bgm_fukki) {
        game.next_bgm_fukki = 0;
        if (game.back_bgm != -1) snd_resume(game, game.back_bgm, 5);
    }
    if (game.map_img_set_flg == loaded) return false;
    reload_piece(game);
    cover(game);
    return true;
}

void pause_game(gameSystem& game, bool paused)
{
    if (paused) {
        focus_game(game, false);
        game.map_img_set_flg = to_release;
        suspendTimeSave(game);
        g2d_camera_disable(game);
    } else {
        focus_game(game, true);
        g2d_camera_enable(game);
        // Returning before away has released anything also finds a negative state, and then
        // reloads as well.
        if (game.map_img_set_flg < 0) {
            game.map_img_set_flg = to_reload;
            game.map_img_set_cnt = 1;
        }
    }
    game.pause_draw_cnt = 3;
}

void focus_game(gameSystem& game, bool focused)
{
    if (focused == (game.focus_pause == 0)) return;
    game.focus_pause = !focused;
    if (focused) {
        if (game.startGameTime == 0) game.suspendTime = 0; // no play time is running
        game.focus_pause_bgm_wait = 5;
        if (game.focus_pause_snd_req == silenced) game.focus_pause_snd_req = to_restore;
        return;
    }
    if (game.suspendTime == 0) game.suspendTime = currentTimeMillis(game);
    if (game.focus_pause_snd_req == sounding) {
        news_window_release(game);
        // If the music was still due to resume, back_bgm already holds the right piece; asking for
        // the playing one now would overwrite it.
        if (game.next_bgm_fukki)
            game.next_bgm_fukki = 0;
        else
            game.back_bgm = playing_music(game);
        snd_leave(game);
    }
    // Leaving again while sound waits to be restored cancels that too, and back_bgm stays as it
    // was.
    game.focus_pause_snd_req = silenced;
}
