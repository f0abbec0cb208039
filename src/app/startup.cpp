// From nothing to the first frame.
#include "app/app.h"
#include "app/scene.h"
#include "battle/battle.h"
#include "core/phases.h"
#include "core/text.h"
#include "data/characters.h"
#include "data/downloads.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "platform/platform.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"

namespace {

// Options as they stand before the player changes them.
void set_default_options(gameSystem& game)
{
    struct Default {
        int place;
        sbyte value;
    };
    static constexpr Default defaults[] = {
        {option.music_volume, 40},   {option.effect_volume, 40},  {option.vibration, 1},
        {option.text_speed, 2},      {option.effects_shown, 1},   {option.difficulty, 1},
        {option.pad_alpha, 100},     {option.button_alpha, 100},  {option.touch_particle, 1},
        {option.keep_quick_menu, 1}, {option.accept_missions, 1}, {option.encounter_mode, 2},
        {option.minimap_range, 1},   {option.minimap_size, 1},    {option.command_memory, 1},
        {option.spins_a_day, 3},     {option.sharing, 1},
    };
    constexpr int standard_quality = 1, best_quality = 2;
    // Cleared before the table is applied, so an option that the table leaves out starts at zero.
    game.sys_save = {};
    for (const Default& d : defaults) game.sys_save[d.place] = d.value;
    game.sys_save[option.quality] = game.engine->renderer->card ? best_quality : standard_quality;
    icade_btn_data_init(game);
    // The second random stream is kept with the options: its four state words go to places 0, 4, 8
    // and 12 of forging_random. seed_streams must therefore have run before, or the options would
    // hold a state that was never seeded.
    const long state[] = {game.srnd_x[1], game.srnd_y[1], game.srnd_z[1], game.srnd_w[1]};
    for (int i = 0; i < 4; ++i) bdat_set(game.sys_save, option.forging_random[4 * i], static_cast<int>(state[i]), 4);
}

void seed_streams(gameSystem& game)
{
    // Stream 0 starts from fixed numbers and so begins alike at each start; stream 1 takes the
    // clock's milliseconds, 0 to 999, moved up by one so that its seed is not zero.
    set_seed(game, 0, 123456789, 362436069, 521288629, 88675123);
    set_seed(game, 1, game.engine->clock->local().millisecond + 1);
}

void init_draw_state(gameSystem& game)
{
    game.fontHeight = 15;
    game.huti_alpha = 255;
    game.old_font_size = game.font_size = 19;
    game.draw_req_alpha = 100;
    game.shared_data.all_img.fill(-1);
    set_font_type(game, 0);
}

void init_menu_state(gameSystem& game)
{
    game.sftKeyChg = game.sftKeyChg2 = label_as_is;
    game.tapStartFlg = true;
    // -1 means that no cursor waits to be put back; the title acts on any other value once its
    // notice is closed.
    game.returnIcadeCursor = -1;
    game.shared_data._selNum = -1;
    game.msgIcon = game.menu_flick_jump_idx = game.menu_flick_jump_csr = -1;
    game.page_window_touch_id = game.page_window_touch_idx = -1;
    game.item_chk_cnt = 1;
    for (int i = 0; i < 6; ++i) game.ply_name_tbl[i] = chr_name_tbl[i];
}

// The work of every subsystem as the first logic step expects it.
void game_sys_init(gameSystem& game)
{
    touch_pos_clr(game);
    key_old_posi_work_init(game);
    sys_key_init(game);
    sys_key_req_init(game);
    sjis_tbl_set(game);

    efe_all_reset(game);
    seed_streams(game);
    init_draw_state(game);
    set_default_options(game);
    init_menu_state(game);
    game.bup_read_idx = -1;
    game.shared_data.key_deg = -1;
    game.archive_parts = sub_download_file_tbl;
    game.mem_path = game.engine->data_folder.path().string() + "/";

    g2d_init(game, game.screen_width, game.screen_height);
    initImgCtrl(game);
    game.kazuSmallSize = static_cast<ubyte>(str_getWidth(game, u"1"));
    InitEvePtnCtrl(game);
    menu_init(game);
    game._init_flg = 1;
}

// The one object of the scene that the game hangs on.
struct GSYS final : engine::Behaviour {
    explicit GSYS(gameSystem& game) : game(game) {}
    void frame(double) override { ::frame(game); }
    void pause(bool on) override { pause_game(game, on); }
    void focus(bool on) override { focus_game(game, on); }
    // Held by reference: the game belongs to whoever took it from start_game, and must live as
    // long as the scene still calls this behaviour.
    gameSystem& game;
};

}

void apply_resolution(gameSystem& game)
{
    engine::Renderer& renderer = *game.engine->renderer;
    if (renderer.window_width == 0) return; // no window that could be filled from fewer pixels
    const bool reduced = game.qualityLevel == 1;
    // Multiplied before dividing, so a window of 1280 by 720 is drawn at 853 by 480, rounded down.
    // The window's own size stays untouched, so a repeated call does not shrink the picture
    // further.
    renderer.width = reduced ? renderer.window_width * 10 / 15 : renderer.window_width;
    renderer.height = reduced ? renderer.window_height * 10 / 15 : renderer.window_height;
}

std::unique_ptr<gameSystem> start_game(engine::Services& services)
{
    services.data_folder.sweep();
    // This creates the MainCamera to which the game is attached below, so it must come first.
    build_scene(services.scene);
    auto game = make_game(&services);
    game->qualityLevel = getQuality(*game);
    apply_resolution(*game);
    // 99 stands for a language not chosen yet: a Japanese device then gets 0, another one 1.
    if (getLanguage(*game) == 99) setLanguage(*game, services.device.japanese ? 0 : 1, false);
    game->back_bgm = -1;
    eulaInit(*game);
    snd_init(*game);
    set_screen_size(*game);
    game_sys_init(*game);
    // Attached last, so that the scene cannot call frame on a game whose subsystems are not set
    // up.
    services.scene.find("MainCamera")->add<GSYS>(*game);
    return game;
}
