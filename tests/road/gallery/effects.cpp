// Shows what effects do, a row of moments each, over a real place of battle:
//   effects_gallery DATA_SET FOLDER              all families, on pages effects_00.png, effects_01.png ...
//   effects_gallery DATA_SET FOLDER NAME...      some of them
// PLACE=n chooses the place, MOMENTS=n how many of each, WHOLE=1 shows the whole picture.
#include "battle/battle.h"
#include "battle/rules/requests.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "core/text.h"
#include "data/battle_grid.h"
#include "effects/playing.h"
#include "engine/window.h"
#include "render/render.h"
#include "resources/images.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <toml++/toml.h>

using namespace engine;

namespace {

// Pictures are taken at this size. With WHOLE=1 a third of each side makes a cell: 1138 / 3 = 379
// by 640 / 3 = 213.
constexpr int width = 1138, height = 640;
// The target foe is battler 9, the number that the first add_foe() hands out when party_slots is
// 9. Adding foes in another order puts a different figure under the effects.
constexpr int hero = 0, helped = 1, foe = 9; // battlers

// Text that does not start with a number counts as 0, because atoi gives 0 for it; the fallback is
// used only when the variable is missing.
int setting(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }

// As the game does it each step.
struct Step final : Behaviour {
    explicit Step(gameSystem& game) : game(game) {}
    // Runs inside every services.scene.frame(), so a change to title or to the battle shows only
    // after the next frame. Drawing has to stay between the two init calls and req_flush() with
    // req_end().
    void frame(double) override
    {
        deleteModelObject(game, 0, -1);
        req_init(game);
        g2d_req_init(game, 1);
        btl_main_draw(game);
        __setColor(game, 0xFFFFFF);
        // The name is written twice because show() cuts a different part of the picture for heroes
        // than for foes, and each cut needs its own copy.
        for (const int x : {230, 650}) drawString_sub(game, utf16(title), x, 140, 4);
        req_flush(game);
        req_end(game);
    }
    gameSystem& game;
    std::string title;
};

void add_heroes(gameSystem& game)
{
    // Cells by hero: hero 0 stands in cell 1, hero 1 in cell 0, hero 2 in cell 5 and hero 3 in
    // cell 4. The same cell picks the home position and the area.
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
}

void add_foe(gameSystem& game, int look, int cell)
{
    // The next free number is taken by raising btl_chr_max, so set_up() must have set that to
    // party_slots first, and the order of calls decides who gets which number.
    const int battler = game.btl_chr_max++;
    game.btl_chr_img_no[battler] = static_cast<short>(look);
    // Areas of foes follow those of the heroes: cell 4 becomes area 13.
    game.btl_chr_area[battler] = static_cast<short>(9 + cell);
    // Enemy tables count from the first foe, battler tables from the first hero, hence the
    // subtraction.
    game.monster_dat_tbl[battler - game.btl_ply_max] = {look};
    game.btl_chr_scale[battler] = {4, 4, 1};
    game.btl_chr_hp[battler] = game.btl_chr_hp_max[battler] = 100;
    BtlEmyObjLoad(game, battler, 9 + cell);
}

void set_up(gameSystem& game, int place)
{
    BtlImageAndObjectInit(game);
    game.battle_flg = true;
    game.ply_speed = 1;
    // Both counts start after all party slots, though only four heroes are put on the stage, so
    // foes never take a number that belongs to the party.
    game.btl_ply_max = game.btl_chr_max = party_slots;
    game.btl_ply_kara_num = 5;
    game.battle_efe_idx = game.btlSnowType = -1;
    // Every area is emptied before heroes and foes write theirs; doing it later would wipe the
    // cells they stand in.
    game.btl_chr_area.fill(-1);
    for (auto& colour : game.btl_chr_col) colour.fill(1);
    game.btl_chr_alpha.fill(100);
    game.btl_chr_alpha_now.fill(1);
    load_place(game, place);
    show_place(game);
    add_heroes(game);
    // The first foe added is the one that effects are aimed at; the other three only fill the
    // stage.
    add_foe(game, 5, 0);
    add_foe(game, 0, 4);
    add_foe(game, 7, 2);
    add_foe(game, 23, 7);
    light_battle(game);
    BtlCameraSet(game, 0);
}

// Pieces of pictures side by side.
struct Sheet {
    // Cell sizes are in pixels of the page. Each such pixel stands for a square of the picture
    // with sides of smaller pixels, so a cell of 284 by 190 with smaller 2 covers 568 by 380.
    int columns, cell_width, cell_height, smaller;
    Picture page{0, 0, {}};
    int count = 0;

    // Places the next piece by its count: with 4 columns, count 5 goes to column 1 of row 1. The
    // width of the page never changes while it fills, so growing it by a row leaves the earlier
    // rows where they are in memory.
    void add(const Picture& picture, int left, int top)
    {
        const int column = count % columns, row = count / columns;
        ++count;
        page.width = columns * cell_width, page.height = (row + 1) * cell_height;
        page.rgba.resize(static_cast<std::size_t>(page.width * page.height * 4));
        for (int y = 0; y < cell_height; ++y)
            for (int x = 0; x < cell_width; ++x)
                for (int part = 0; part < 4; ++part) {
                    int sum = 0;
                    // One index walks the square: with smaller 2, i = 3 is the pixel one to the
                    // right and one down. The mean of the square softens the picture instead of
                    // skipping pixels.
                    for (int i = 0; i < smaller * smaller; ++i) {
                        // A cut that reaches over the border repeats the pixels at the edge rather
                        // than reading outside the picture.
                        const int from_x = std::clamp(left + x * smaller + i % smaller, 0, picture.width - 1),
                                  from_y = std::clamp(top + y * smaller + i / smaller, 0, picture.height - 1);
                        sum += picture.rgba[static_cast<std::size_t>((from_y * picture.width + from_x) * 4 + part)];
                    }
                    const int at = ((row * cell_height + y) * page.width + column * cell_width + x) * 4 + part;
                    page.rgba[static_cast<std::size_t>(at)] = static_cast<std::uint8_t>(sum / (smaller * smaller));
                }
    }
};

struct Family {
    std::string name;
    int number;
    double seconds;
    bool helps; // shown on a hero
};

// Gives an empty list if the record is not there, and then no page is written. The table keeps its
// keys sorted, so the rows come in order of name, not in the order of the text.
std::vector<Family> all_families(const Assets& assets)
{
    std::vector<Family> families;
    const auto file = assets.read("efe/families", AssetKind::record);
    if (!file) return families;
    const toml::table all = toml::parse(std::string_view(reinterpret_cast<const char*>(file->data()), file->size()));
    for (const auto& [key, value] : all) {
        const toml::table& family = *value.as_table();
        // Only the first of a family's numbers is shown. Missing entries fall back to number 0,
        // one second and a foe as target.
        families.push_back({std::string(key.str()), family["numbers"][0].value_or(0), family["seconds"].value_or(1.0),
                            family["helps"].value_or(false)});
    }
    return families;
}

// Plays one effect from start to end and adds one full row to the sheet. It adds exactly
// sheet.columns pieces, which main() relies on to notice a full page.
void show(gameSystem& game, Step& step, Sheet& sheet, const Family& family)
{
    Services& services = *game.engine;
    step.title = family.name;
    services.scene.frame(1 / 60.0);
    const int target = family.helps ? helped : foe;
    const ObjectId root =
        effects_playing(game).begin(EffectStart{.number = family.number, .target = target, .actor = hero});
    // A length of zero or less is replaced by 1.2 seconds, and a tenth is added so that the last
    // moments reach the end.
    const double length = (family.seconds > 0 ? family.seconds : 1.2) + 0.1;
    double at = 0;
    for (int moment = 0; moment < sheet.columns; ++moment) {
        // With 4 moments and 1 second the length is 1.1, and the pictures fall due at about 0.09,
        // 0.33, 0.63 and 0.96 seconds.
        const double until = length * std::pow((moment + 0.6) / sheet.columns, 1.3); // the beginning matters most
        // The time runs on from one moment to the next and moves in whole steps: 0.09 seconds
        // takes 6 steps of 1/60.
        for (; at < until; at += 1 / 60.0) services.scene.frame(1 / 60.0);
        services.renderer->render(services.scene, 1 / 60.0);
        // Centre of the cut in pixels: heroes get columns 476 to 1044, foes 46 to 614.
        const int middle = family.helps ? 760 : 330;
        // There is no flag for whole pictures here; main() gives smaller the value 3 only for
        // them.
        const bool whole = sheet.smaller == 3;
        sheet.add(services.renderer->screenshot(), whole ? 0 : middle - sheet.cell_width * sheet.smaller / 2,
                  whole ? 0 : 130);
    }
    services.scene.destroy(root);
    // A second passes so that what the effect left moving does not run into the next row.
    for (int i = 0; i < 60; ++i) services.scene.frame(1 / 60.0);
}

}

int main(int count, char** words)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: effects_gallery DATA_SET FOLDER [NAME...]\n");
        return 2;
    }
    // The final 0 keeps a driver that the caller has already chosen. It has to stand before
    // open_window(), as SDL reads it when video starts.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    std::string why;
    // Declared before the services so that it is destroyed after the renderer that draws with GL.
    auto window = open_window({"effects", width, height}, why);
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
    services.renderer->quality = 2;
    game->sys_save[option.quality] = 2;
    set_screen_size(*game);
    effects_playing(*game); // steps before the game does
    g2d_init(*game, game->screen_width, game->screen_height);
    game->huti_alpha = 255;
    text_font_reload(*game, 0);
    game->font_size = 30;

    services.scene.create("camPos");
    services.scene.create("Directional light").light = std::make_unique<Light>();
    set_up(*game, setting("PLACE", 1));
    load_system_picture(*game, sys01_ptn); // signs
    Step& step = services.scene.create("game").add<Step>(*game);
    for (int i = 0; i < 20; ++i) services.scene.frame(1 / 60.0);

    const bool whole = setting("WHOLE", 0);
    // An empty sheet to copy for each page, so that the sizes are worked out once.
    const Sheet empty{setting("MOMENTS", whole ? 3 : 4), whole ? width / 3 : 284, whole ? height / 3 : 190,
                      whole ? 3 : 2};
    constexpr int rows = 6;
    Sheet sheet = empty;
    int page = 0;
    // Writes nothing for an empty sheet and then keeps the page number, so the call after the loop
    // is harmless when the last page was just full.
    const auto finish_page = [&] {
        const std::filesystem::path folder = words[2];
        if (sheet.count) write_png(folder / ("effects_" + zero_fill(page++, 2) + ".png"), sheet.page);
        sheet = empty;
    };
    for (const Family& family : all_families(services.assets)) {
        // Without names everything is shown; with names a family must match one of them exactly.
        if (count > 3 && std::find(words + 3, words + count, family.name) == words + count) continue;
        show(*game, step, sheet, family);
        if (sheet.count == rows * sheet.columns) finish_page();
    }
    finish_page();
}
