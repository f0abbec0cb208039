// Shows the stage of battles with everybody on it, as the rules would ask for it:
//   stage_gallery DATA_SET FOLDER places               all places, small
//   stage_gallery DATA_SET FOLDER scene [PLACE [QUALITY]]  heroes and foes, in full
//   stage_gallery DATA_SET FOLDER changes              fades, glides, growth, dolls, falls: a row of moments each
//   stage_gallery DATA_SET FOLDER foes                 each kind of enemy
#include "battle/battle.h"
#include "battle/rules/requests.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "data/battle_grid.h"
#include "data/battle_motions.h"
#include "data/battle_places.h"
#include "data/enemy_models.h"
#include "engine/services.h"
#include "engine/window.h"
#include "render/render.h"
#include "resources/images.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>

using namespace engine;

namespace {

// Size of the window and of each picture; the sheets below work out their cells from it.
constexpr int width = 1138, height = 640;

struct Battle {
    Services& services;
    gameSystem& game;

    // Can be called again for another battle in the same game, so it puts back whatever the last
    // one may have changed: counts, HP, marks, areas, colours and visibility. A new kind of change
    // in the pages below needs its reset here.
    void begin(int place, int quality)
    {
        // Quality is kept in two places, the game's settings and the renderer, and both must
        // agree.
        game.sys_save[option.quality] = static_cast<sbyte>(quality);
        services.renderer->quality = quality;
        BtlImageAndObjectInit(game);
        forget_figure_requests(game);
        game.battle_flg = true;
        game.ply_speed = 1;
        // Brings the count back to the party slots, so foes of the last battle are forgotten and
        // the new ones get the same numbers again.
        game.btl_ply_max = game.btl_chr_max = party_slots;
        game.btl_ply_kara_num = 5;
        game.battle_efe_idx = -1;
        // WEATHER picks the weather by number; without it the value is -1.
        game.btlSnowType = std::getenv("WEATHER") ? std::atoi(std::getenv("WEATHER")) : -1;
        game.btl_chr_hp = {};
        game.btl_chr_flg2 = {};
        game.btl_chr_area.fill(-1);
        for (auto& colour : game.btl_chr_col) colour.fill(1);
        game.btl_chr_alpha.fill(100);
        game.btl_chr_alpha_now.fill(1);
        load_place(game, place);
        show_place(game);
        constexpr int cells[] = {1, 0, 5, 4};
        for (int hero = 0; hero < 4; ++hero) {
            game.scr_hensu[word.formation + hero] = static_cast<short>(hero);
            const PartyPlace& home = btl_chr_pos_dat_sub[cells[hero]];
            game.btl_chr_pos_dat[hero] = {home.place.x,    home.place.y,    home.place.z,
                                          home.rotation.x, home.rotation.y, home.rotation.z};
            game.btl_chr_area[hero] = static_cast<short>(cells[hero]);
            game.btl_chr_scale[hero] = {4, 4, 1};
            game.btl_chr_hp[hero] = game.btl_chr_hp_max[hero] = 100;
            BtlPlyObjLoad(game, hero, 2);
        }
        light_battle(game);
        BtlCameraSet(game, 0);
    }

    // Adds a foe behind the ones already there and returns its battler number. Call it after
    // begin(), which resets the count it takes numbers from.
    int foe(int look, int colour, int cell, int size = 0, float scale = 4)
    {
        const int battler = game.btl_chr_max++, enemy = battler - game.btl_ply_max;
        game.btl_chr_img_no[battler] = static_cast<short>(look);
        game.btl_chr_col_no[battler] = static_cast<short>(colour);
        game.btl_chr_area[battler] = static_cast<short>(9 + cell);
        // The look fills the low byte and the colour the bits above: look 23 in colour 2 gives 23
        // + 512 = 535. A look above 255 would run into the colour.
        game.monster_dat_tbl[enemy][0] = look | colour << 8;
        game.monster_dat_tbl[enemy][1] = size;
        game.btl_chr_scale[battler] = {scale, scale, 1};
        game.btl_chr_hp[battler] = game.btl_chr_hp_max[battler] = 100;
        BtlEmyObjLoad(game, battler, 9 + cell);
        return battler;
    }

    // One turn of the game without its rules: requests are opened, the battle drawn and the
    // requests closed before the scene moves on by 1/60 second.
    void step(int count = 1)
    {
        for (int i = 0; i < count; ++i) {
            deleteModelObject(game, 0, -1);
            req_init(game);
            g2d_req_init(game, 1);
            btl_main_draw(game);
            req_flush(game);
            req_end(game);
            services.scene.frame(1 / 60.0);
        }
    }

    // Shows what the last step left and does not run the battle itself, so a step has to come
    // before it.
    Picture shot()
    {
        services.renderer->render(services.scene, 1 / 60.0);
        return services.renderer->screenshot();
    }
};

// Pictures side by side, smaller; of changes only where the figures stand.
struct Sheet {
    // Only one pixel in every smaller is kept across and down, without averaging, which is quick
    // but coarse.
    int columns, smaller;
    // Pixels of the full picture to cut: left_out at both sides, above and below at the top and
    // bottom.
    int left_out = 0, above = 0, below = 0;
    Picture page{0, 0, {}};
    int count = 0;

    void add(const Picture& picture)
    {
        // For the page of changes a piece is (1138 - 300) / 2 = 419 by (640 - 200 - 110) / 2 =
        // 165. Since the sizes are taken from each picture anew, all pictures of a sheet must be
        // equally large.
        const int wide = (picture.width - 2 * left_out) / smaller, tall = (picture.height - above - below) / smaller;
        const int left = count % columns * wide, top = count / columns * tall;
        ++count;
        page.width = columns * wide;
        page.height = top + tall;
        // The width stays the same while the page grows downwards, so pieces already copied keep
        // their place.
        page.rgba.resize(static_cast<std::size_t>(page.width * page.height * 4));
        for (int y = 0; y < tall; ++y)
            for (int x = 0; x < wide; ++x)
                std::memcpy(&page.rgba[static_cast<std::size_t>(((top + y) * page.width + left + x) * 4)],
                            &picture.rgba[static_cast<std::size_t>(
                                ((above + y * smaller) * picture.width + left_out + x * smaller) * 4)],
                            4);
    }
};

void add_foes(Battle& battle)
{
    // With 9 party slots these become battlers 9 to 12, numbers that show_changes() uses directly;
    // changing the order here changes who is hurt, falls or grows there.
    battle.foe(5, 0, 0);
    battle.foe(0, 0, 2);
    battle.foe(7, 0, 4);
    battle.foe(23, 0, 7);
}

void show_changes(Battle& battle, const std::filesystem::path& folder)
{
    gameSystem& game = battle.game;
    Sheet sheet{6, 2, 150, 200, 110};
    // Fills one row: six pictures, each taken after the given number of steps. The state carries
    // over, so the next row continues where this one ended.
    const auto watch = [&](int steps) {
        for (int i = 0; i < sheet.columns; ++i) battle.step(steps), sheet.add(battle.shot());
    };
    battle.begin(2, 2);
    add_foes(battle);
    battle.step(5);
    BtlPlyAnimationSet(game, 0, hero_motion::attack, 0);
    BtlObjPositionChgReq(game, 0, {1.5f, 0, 10.5f}, 0, 20, 0, 1);
    // Enemy calls count from the first foe, while the calls for objects count all battlers: enemy
    // 2 here is battler 11.
    BtlEmyAnimationReq(game, 2, enemy_motion::damage, 0, 0, 32);
    watch(8);
    // Undoes changes of visibility before the second row starts its own fade.
    BtlChrAlphaReset(game);
    BtlObjPositionChgReq(game, 0, {-1.27f, 0, 10.3f}, 0, 20, 0, 1);
    BtlEmyAnimationSet(game, 1, enemy_motion::death, 0, 0);
    // Battler 10 is enemy 1, whose death was set just before. Its HP and its mark are set as well,
    // as the rules would have done it.
    BtlObjAlphaChangeReq(game, 10, 0, 60, 20);
    game.btl_chr_hp[10] = 0;
    game.btl_chr_flg[10] |= mark::fallen;
    BtlPlyAnimationSet(game, 2, hero_motion::death, 0);
    BtlObjScaleChgReq(game, 12, 7, 7, 1, 40, 0);
    // Six pictures at 15 steps cover 90 steps, more than the 60 and 20 of the fade together, so
    // its end is seen.
    watch(15);
    // The mark and the room come before the doll is loaded. The figure then starts at 0 and is
    // faded back in to 100.
    game.btl_chr_flg2[1] |= mark2::doll;
    make_room_for_doll(game, 1);
    BtlHitogataFbxLoad(game, 1, 4);
    game.btl_chr_alpha[1] = 0;
    BtlObjAlphaChangeReq(game, 1, 100, 60, 20);
    watch(15);
    write_png(folder / "changes.png", sheet.page);
}

void measure_time(Battle& battle)
{
    using Clock = std::chrono::steady_clock;
    const auto begins = Clock::now();
    // Steps alone are timed first, over 600 of them, because a single one is too short to measure
    // well.
    battle.step(600);
    const double step = std::chrono::duration<double, std::milli>(Clock::now() - begins).count() / 600;
    const auto paints = Clock::now();
    // Each round has a step and a picture, so the second number printed includes the first.
    for (int i = 0; i < 20; ++i) battle.step(), battle.shot();
    std::printf("a step: %.3f ms; with its picture: %.1f ms\n", step,
                std::chrono::duration<double, std::milli>(Clock::now() - paints).count() / 20);
}

}

int main(int count, char** words)
{
    if (count < 4) {
        std::fprintf(stderr,
                     "usage: stage_gallery DATA_SET FOLDER places | scene [PLACE [QUALITY]] | changes | foes\n");
        return 2;
    }
    // Leaves a driver that is already set alone, and must come before the window is opened, when
    // SDL reads it.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    std::string why;
    // Stands before the services so that it is still there when the renderer goes.
    auto window = open_window({"stage", width, height}, why);
    Services services{.clock = std::make_unique<SteppedClock>(),
                      .renderer = make_gl_renderer(width, height),
                      .audio = make_silent_audio(),
                      .http = nullptr,
                      .assets = Assets(words[1]),
                      .data_folder = Folder(words[2]),
                      .scene = {},
                      .input = {},
                      .text_field = {},
                      .device = {}};
    const auto owned = make_game(&services);
    gameSystem& game = *owned;
    game.shared_data.all_img.fill(-1);
    set_screen_size(game);
    g2d_init(game, game.screen_width, game.screen_height);
    services.scene.create("camPos");
    services.scene.create("Directional light").light = std::make_unique<Light>();

    Battle battle{services, game};
    const std::filesystem::path folder = words[2];
    const std::string what = words[3];
    // The words are compared one after another, and one that fits none of them ends the program
    // without a picture.
    if (what == "scene") {
        // Without further words this is place 1 at quality 2.
        battle.begin(count > 4 ? std::atoi(words[4]) : 1, count > 5 ? std::atoi(words[5]) : 2);
        add_foes(battle);
        battle.step(40);
        write_png(folder / "scene.png", battle.shot());
        measure_time(battle);
    }
    if (what == "places") {
        Sheet sheet{5, 3};
        // Every place gets a fresh battle with the same foes and 20 steps before its picture, so
        // the pictures differ only by place.
        for (int place = 0; place < backgrounds; ++place) {
            battle.begin(place, 2);
            add_foes(battle);
            battle.step(20);
            sheet.add(battle.shot());
        }
        write_png(folder / "places.png", sheet.page);
    }
    if (what == "changes") show_changes(battle, folder);
    if (what == "foes") {
        Sheet sheet{4, 3};
        for (int look = 0; look < enemy_models; look += 4) {
            battle.begin(16, 2);
            constexpr int cells[] = {6, 3, 4, 2};
            // Four looks to a picture, each in its own cell. The second condition stops at the
            // last model, so the final picture may hold fewer.
            for (int i = 0; i < 4 && look + i < enemy_models; ++i) battle.foe(look + i, 0, cells[i]);
            battle.step(20);
            sheet.add(battle.shot());
        }
        write_png(folder / "foes.png", sheet.page);
    }
}
