/*
 * Sets up a game with a stepped clock, silent audio and a pixel renderer, and puts a party and
 * foes on a stage without starting a fight. The constructor does what is needed once; begin then
 * resets the battle and loads place, heroes, light and camera, and foe adds battlers behind the
 * party slots. After that step draws frames through the game's own battle drawing, and shot
 * renders the scene as the last step left it. Begin must come before foe, and at least one step
 * before a shot that is to show a change. Sheet gathers reduced parts of such pictures on one
 * page.
 */
#include "studio.h"

#include "battle/battle.h"
#include "battle/rules/requests.h"
#include "battle/stage/work.h"
#include "data/battle_grid.h"
#include "effects/playing.h"
#include "render/render.h"
#include "resources/images.h"

#include <algorithm>
#include <cstdlib>

using namespace engine;

// The other value counts only when the variable is not set at all: atoi turns a word that is no
// number into 0.
int setting(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }

namespace {

// Place, area, scale and hit points are written before BtlPlyObjLoad is called for the hero. Hero
// and cell differ: hero 0 stands on cell 1 and hero 1 on cell 0.
void add_heroes(gameSystem& game)
{
    constexpr int cells[] = {1, 0, 5, 4};
    for (int hero = 0; hero < 4; ++hero) {
        const PartyPlace& home = btl_chr_pos_dat_sub[cells[hero]];
        game.scr_hensu[word.formation[hero]] = game.scr_hensu[word.party_order[hero]] = static_cast<short>(hero);
        game.btl_chr_pos_dat[hero] = {home.place.x,    home.place.y,    home.place.z,
                                      home.rotation.x, home.rotation.y, home.rotation.z};
        game.btl_chr_area[hero] = static_cast<short>(cells[hero]);
        game.btl_chr_scale[hero] = {4, 4, 1};
        game.btl_chr_hp[hero] = game.btl_chr_hp_write[hero] = game.btl_chr_hp_max[hero] = 1000;
        BtlPlyObjLoad(game, hero, 2);
    }
}

}

// The game receives the address of services, and game refers to what owner holds. Members are made
// in the order of their declaration in the class, so services, owner and game must stay in that
// order; on the way out the game goes before its services.
Studio::Studio(const char* data, const std::filesystem::path& folder)
    : folder_(folder), services{.clock = std::make_unique<SteppedClock>(),
                                .renderer = make_pixel_renderer(studio_width, studio_height),
                                .audio = make_silent_audio(),
                                .http = nullptr,
                                .assets = Assets(data),
                                .data_folder = Folder(folder),
                                .scene = {},
                                .input = {},
                                .text_field = {},
                                .device = {}},
      owner(make_game(&services)), game(*owner)
{
    // Has to come before the pictures are loaded, as it overwrites the whole table.
    game.shared_data.all_img.fill(-1);
    // g2d_init below takes the width and height that this sets.
    set_screen_size(game);
    effects_playing(game); // steps before the game does
    g2d_init(game, game.screen_width, game.screen_height);
    services.scene.create("camPos");
    services.scene.create("Directional light").light = std::make_unique<Light>();
    sjis_tbl_set(game);
    text_font_reload(game);
    for (const SystemPictureId id : {nsys00_ptn, sys02_ptn, sys06_ptn}) load_system_picture(game, id);
    game.font_size = 19;
    game.huti_alpha = game.shadow_alpha = 255;
}

// Starts a battle with four heroes and no foes, and can be called again for the next picture. The
// quality goes to the game's option and to the renderer, which must agree.
void Studio::begin(int place, int quality)
{
    game.sys_save[option.quality] = static_cast<sbyte>(quality);
    services.renderer->quality = quality;
    BtlImageAndObjectInit(game);
    for (const SystemPictureId id : {sys01_ptn, st_bup_p_ptn}) load_system_picture(game, id);
    forget_figure_requests(game);
    game.battle_flg = true;
    game.ply_speed = 1;
    // Foes are counted from here: btl_chr_max grows with each call of foe, while btl_ply_max stays
    // as the border between the sides.
    game.btl_ply_max = game.btl_chr_max = party_slots;
    game.btl_ply_kara_num = 5;
    game.btl_chr_death = 5;
    game.battle_efe_idx = -1;
    game.btlSnowType = setting("WEATHER", -1);
    game.keepRandTblIdx = -1;
    game.btl_chr_hp = {};
    game.btl_chr_flg = game.btl_chr_flg2 = {};
    game.btl_chr_area.fill(-1);
    for (auto& colour : game.btl_chr_col) colour.fill(1);
    game.btl_chr_alpha.fill(100);
    game.btl_chr_alpha_now.fill(1);
    for (auto& row : game.req_dam_tbl) row = {-1, 0, 0, -1, 0, 0, -1, 0, 0};
    game.btl_tag_set_tbl.fill(-1);
    game.btl_pha = btl::acts;
    game.btl_act_que_tbl = {};
    load_place(game, place);
    show_place(game);
    add_heroes(game);
    light_battle(game);
    BtlCameraSet(game, 0);
}

// Adds a foe in the next free slot and returns its battler number; enemy is the same foe counted
// from 0, for the tables that hold foes only.
int Studio::foe(int look, int cell, int colour, int size, float scale)
{
    const int battler = game.btl_chr_max++, enemy = battler - game.btl_ply_max;
    game.btl_chr_img_no[battler] = static_cast<short>(look);
    game.btl_chr_col_no[battler] = static_cast<short>(colour);
    game.btl_chr_area[battler] = static_cast<short>(9 + cell);
    game.monster_dat_tbl[enemy] = {};
    // Look and colour share one number, with the colour from bit 8 upwards: look 23 in colour 2
    // gives 23 + 512 = 535.
    game.monster_dat_tbl[enemy][0] = look | colour << 8;
    game.monster_dat_tbl[enemy][1] = size;
    game.btl_chr_scale[battler] = {scale, scale, 1};
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = game.btl_chr_hp_max[battler] = 1000;
    // The first four places of the queue are left to the heroes, so the first foe goes to place 4
    // and the second to place 5.
    game.btl_act_que_tbl[battler - party_slots + 4] = static_cast<short>(battler);
    BtlEmyObjLoad(game, battler, 9 + cell);
    return battler;
}

// Called straight after begin, these become the four battlers behind the party slots, in this
// order; set_people and the pages rely on both order and cells.
void Studio::usual_foes()
{
    foe(5, 0);
    foe(0, 2);
    foe(7, 4);
    foe(23, 7);
}

// One turn is one frame: the requests are opened, filled by btl_main_draw, flushed and closed, and
// only then does the scene move on by a sixtieth of a second.
void Studio::step(int count)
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

// Does not draw the battle again, so changes made to the game since the last step are not in the
// picture.
Picture Studio::shot()
{
    services.renderer->render(services.scene, 1 / 60.0);
    return services.renderer->screenshot();
}

void Studio::write(const std::string& name, const Picture& picture) const
{
    write_png(folder_ / (name + ".png"), picture);
}

// Puts a part in the next cell, row by row: with 3 columns the fifth part, count 4, lands in
// column 1 of row 1. Left and top are pixels of the picture, and a cell covers width * smaller by
// height * smaller of them.
void Sheet::add(const Picture& picture, int left, int top)
{
    const int column = count % columns, row = count / columns;
    ++count;
    page.width = columns * width, page.height = std::max(page.height, (row + 1) * height);
    // The page only grows downwards, so earlier rows keep their position; columns and width must
    // not change between calls.
    page.rgba.resize(static_cast<std::size_t>(page.width * page.height * 4));
    // Averages a square of smaller by smaller pixels for one colour part. Beyond the edge of the
    // picture the nearest pixel is repeated, and with smaller 1 this is a plain copy.
    const auto mean = [&](int from_x, int from_y, int part) {
        int sum = 0;
        for (int i = 0; i < smaller * smaller; ++i) {
            const int x = std::clamp(from_x + i % smaller, 0, picture.width - 1),
                      y = std::clamp(from_y + i / smaller, 0, picture.height - 1);
            sum += picture.rgba[static_cast<std::size_t>((y * picture.width + x) * 4 + part)];
        }
        return static_cast<std::uint8_t>(sum / (smaller * smaller));
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            for (int part = 0; part < 4; ++part)
                page.rgba[static_cast<std::size_t>(((row * height + y) * page.width + column * width + x) * 4 + part)] =
                    mean(left + x * smaller, top + y * smaller, part);
}
