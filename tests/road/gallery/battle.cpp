// Shows what models and effects of a battle do, a row of moments each:
//   battle_gallery DATA_SET FOLDER                          the party and some enemies, standing
//   battle_gallery DATA_SET FOLDER motion NAME...           the models play parameters such as Attack, Win or Death
//   battle_gallery DATA_SET FOLDER weapons                  what the heroes hold in each of their roles, and how they
//                                                           strike
#include "core/store_words.h"
#include "data/battle_grid.h"
#include "data/battle_motions.h"
#include "data/battle_places.h"
#include "engine/services.h"
#include "engine/window.h"
#include "render/render.h"
#include "resources/images.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>

using namespace engine;

namespace {

// Builds a battle scene straight from models and tables, without running a battle, and writes PNG
// files of it. The main function makes the window, the services, the game and the sun; a stage
// loads the figures, moves time on in sixtieths of a second and takes pictures; a sheet pastes
// cuts of these into one page. The word after the folder chooses between a single picture, rows of
// motions and rows of weapons. Time has to be moved between pictures, since taking one does not
// advance the scene's frames.
constexpr int width = 1138, height = 640;

struct Stage {
    Services& services;
    gameSystem& game;
    std::vector<int> slots;

    Object* at(int slot) { return services.scene.get(game.cobj3d_tbl[slot]); }
    Object* load(int slot, const std::string& name, Vec3f place, Vec3f turn, Vec3f scale)
    {
        // A model that cannot be read is left out of slots, so shot() does not ask for it.
        if (!fbx_data_read(game, slot, name)) return nullptr;
        Object* const object = at(slot);
        object->position = {place.x, place.y, place.z};
        object->rotation = from_euler({turn.x, turn.y, turn.z});
        object->scale = {scale.x, scale.y, scale.z};
        slots.push_back(slot);
        return object;
    }

    void set_up(int background)
    {
        char name[40];
        std::snprintf(name, sizeof name, "bg_map/btbg%02d", background);
        // The background has slot 54, the heroes 0 to 3 and the enemies 9 to 13; show_motion and
        // show_weapons rely on these numbers.
        load(54, name, {0, -0.01f, 0}, {0, 0, 0}, {1, 1, 1});
        constexpr int hero_cells[] = {1, 3, 5, 7};
        for (int hero = 0; hero < 4; ++hero) {
            const PartyPlace& place = btl_chr_pos_dat_sub[hero_cells[hero]];
            std::snprintf(name, sizeof name, "chr/cha0%d0", hero);
            // Hero 3 starts with weapon 5 and the others with 0.
            if (Object* const model = load(hero, name, place.place, place.rotation, {4, 4, 1}))
                model->animator->set_int("weapon", hero == 3 ? 5 : 0);
        }
        constexpr int monsters[] = {0, 3, 1, 23, 14}, cells[] = {1, 3, 5, 2, 6};
        for (int enemy = 0; enemy < 5; ++enemy) {
            std::snprintf(name, sizeof name, "mon/mon%02d", monsters[enemy]);
            load(9 + enemy, name, btl_emy_pos_dat[0][cells[enemy]], {-14, -5, 0}, {4, 4, 1});
        }
    }

    Picture shot()
    {
        // Each picture asks again for the camera and the loaded slots; rendering follows once the
        // requests are flushed and ended, and the screenshot reads its result.
        req_init(game);
        g3d_req_init(game, 0, 0, 960, 640, 0.3f, 1000, false);
        const BattleCamera& camera = btl_cam_dat[0];
        const Quat turn = from_euler({camera.rotation.x, camera.rotation.y, camera.rotation.z});
        draw3d_camera(game, camera.position, {turn.x, turn.y, turn.z, turn.w}, {0, 1, 0}, camera.field_of_view);
        for (const int slot : slots) g3d_req(game, game.cobj3d_tbl[slot]);
        req_flush(game);
        req_end(game);
        services.renderer->render(services.scene, 1 / 60.0);
        return services.renderer->screenshot();
    }

    void wait(double seconds)
    {
        // The small margin keeps rounding from adding a step: 0.3 seconds are 18 steps. Other
        // lengths are rounded up, so 0.24 makes 15.
        for (double at = 0; at < seconds - 1e-6; at += 1 / 60.0) services.scene.frame(1 / 60.0);
    }
};

// Pieces of pictures side by side.
struct Sheet {
    int columns, cell_width, cell_height;
    Picture page{0, 0, {}};
    int count = 0;

    // Copies one cell from the picture, starting at left and top and taking each pixel that is
    // "smaller" apart. The cell is chosen by count, which callers may set beforehand.
    void add(const Picture& picture, int left, int top, int smaller = 1)
    {
        const int column = count % columns, row = count / columns;
        ++count;
        page.width = columns * cell_width, page.height = (row + 1) * cell_height;
        // Only ever grows, since show_weapons goes back to earlier rows; cells not yet filled stay
        // zero.
        if (const auto size = static_cast<std::size_t>(page.width * page.height * 4); size > page.rgba.size())
            page.rgba.resize(size);
        // Height comes from the buffer again: back in row 0 of a page with two rows of 150, the
        // line above said 150, and this restores 300.
        page.height = static_cast<int>(page.rgba.size()) / 4 / page.width;
        for (int y = 0; y < cell_height; ++y)
            for (int x = 0; x < cell_width; ++x) {
                // A cut that reaches over the picture's border repeats the pixels at its edge.
                const int from_x = std::clamp(left + x * smaller, 0, picture.width - 1),
                          from_y = std::clamp(top + y * smaller, 0, picture.height - 1);
                std::memcpy(&page.rgba[static_cast<std::size_t>(
                                ((row * cell_height + y) * page.width + column * cell_width + x) * 4)],
                            &picture.rgba[static_cast<std::size_t>((from_y * picture.width + from_x) * 4)], 4);
            }
    }
};

void show_motion(Stage& stage, Sheet& sheet, const std::string& name)
{
    const auto play = [&](int slot, const auto& motions) {
        Object* const model = stage.at(slot);
        if (!model) return;
        model->animator->rebind();
        // Lasting motions are switched on as a bool, others fired as a trigger. A name that is in
        // neither table sets nothing, yet its row is still painted.
        for (const auto& motion : motions)
            if (motion.name == name && motion.kind == Motion::lasting)
                model->animator->set_bool(name, true);
            else if (motion.name == name)
                model->animator->set_trigger(name);
    };
    for (int slot = 0; slot < 4; ++slot) play(slot, hero_motions);
    for (int slot = 9; slot < 14; ++slot) play(slot, enemy_motions);
    // Each wait makes 15 steps, so four columns cover one second.
    for (int moment = 0; moment < sheet.columns; ++moment) {
        stage.wait(0.24);
        sheet.add(stage.shot(), 60, 180, 2);
    }
}

void show_weapons(Stage& stage, Sheet& sheet, int hero)
{
    // Hides the other heroes. All four must have been loaded, as their objects are used directly.
    for (int other = 0; other < 4; ++other) stage.at(other)->active = other == hero;
    for (int role = 0; role < sheet.columns; ++role) {
        Object& model = *stage.at(hero);
        model.animator->rebind();
        model.animator->set_int("weapon", role);
        // Shifts the texture to the role's tile, eight to a column: role 9 gives 0.5 across and
        // -0.125 down.
        model.each([role](Object& part) { // the costume goes with it
            if (part.mesh)
                part.overrides = {
                    {"_MainTex_ST",
                     {1, 1, 0.5f * static_cast<float>(role / 8), -0.125f * static_cast<float>(role % 8)}}};
        });
        // Projects a point one unit above the model's origin. The result runs from 0 to 1 with y
        // upwards, hence the flip below; the centre of the screen gives left 494 and top 245, so
        // that the cell of 150 lies around the point.
        const Vec3 middle = to_viewport(*stage.services.scene.get(stage.game.gcam_tbl[1]), float(width) / height,
                                        model.position + Vec3(0, 1, 0));
        const int left = int(middle.x * width) - 75, top = int((1 - middle.y) * height) - 75;
        stage.wait(0.2);
        // Heroes 0, 2 and 3 get two rows each, beginning at rows 0, 2 and 4. Role 3 of hero 2 is
        // cell 23.
        sheet.count = (hero == 0 ? 0 : hero == 2 ? 2 : 4) * sheet.columns + role;
        sheet.add(stage.shot(), left, top);
        model.animator->set_trigger("Attack");
        stage.wait(0.58);
        // add() has already moved one cell on, so this lands in the same column a row lower: from
        // 23 to 33.
        sheet.count += sheet.columns - 1;
        sheet.add(stage.shot(), left, top);
        // Takes the costume's shift away again, so that it does not outlast this role.
        model.each([](Object& part) { part.overrides.clear(); });
    }
}

}

int main(int count, char** words)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: battle_gallery DATA_SET FOLDER [motion NAME... | weapons]\n");
        return 2;
    }
    // The last 0 keeps a driver that the caller has already set.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    std::string why;
    // Declared before the services and so destroyed after them: the renderer needs the window's
    // context.
    auto window = open_window({"battle", width, height}, why);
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
    auto game = make_game(&services);
    game->shared_data.all_img.fill(-1);
    set_screen_size(*game);
    g2d_init(*game, game->screen_width, game->screen_height);
    services.renderer->quality = 2;
    game->sys_save[option.quality] = 2;

    // The number picks both the background model and its light, so it must be valid for both
    // tables.
    const int background = std::getenv("PLACE") ? std::atoi(std::getenv("PLACE")) : 1;
    Object& sun = services.scene.create("Directional light");
    sun.light = std::make_unique<Light>();
    const SunLight& light = btl_d_light_tbl[background];
    sun.rotation = from_euler({light.rotation.x, light.rotation.y, light.rotation.z});
    sun.light->intensity = light.intensity;
    sun.light->colour = {1, 253 / 255.f, 235 / 255.f};
    sun.light->mask = 2;
    sun.light->shadows = true;

    Stage stage{services, *game, {}};
    stage.set_up(background);
    stage.wait(0.3);
    const std::filesystem::path folder = words[2];
    const std::string what = count > 3 ? words[3] : "";
    if (what.empty()) write_png(folder / "battle.png", stage.shot());
    if (what == "motion") {
        Sheet sheet{4, 509, 220};
        for (int i = 4; i < count; ++i) show_motion(stage, sheet, words[i]);
        write_png(folder / "motions.png", sheet.page);
    }
    if (what == "weapons") {
        // This picture is thrown away, but it sets up the camera through which show_weapons
        // projects before its own first shot.
        stage.shot();
        Sheet sheet{10, 150, 150};
        for (const int hero : {0, 2, 3}) show_weapons(stage, sheet, hero);
        write_png(folder / "weapons.png", sheet.page);
    }
}
