// The game gives its pictures back while it is away, and loads them again before it goes on.
#include "core/store_words.h"
#include "core/table.h"
#include "field/field.h"
#include "render/render.h"
#include "resources/images.h"
#include "resources/work.h"

#include <initializer_list>

namespace {

enum Phase { field_phase = 13, world_phase = 41, pot_phase = 82, pot_phase_second = 83 };

bool in_field(const gameSystem& game) { return game.gamPha == field_phase || game.gamPha == world_phase; }
bool at_pot(const gameSystem& game) { return game.gamPha == pot_phase || game.gamPha == pot_phase_second; }

void release(gameSystem& game, std::initializer_list<int> slots)
{
    for (const int slot : slots) image_delete(game, slot);
}

void release_title(gameSystem& game)
{
    release(game, {1, 14, 15, 2, 9, 20, 21});
    if (game.engine && game.titleLogoObj) game.engine->scene.destroy(game.titleLogoObj);
    game.titleLogoObj = {};
    release(game, {27});
}

void load_system_sets(gameSystem& game)
{
    load_system_picture(game, nsys00_ptn);
    if (game.sys_img_read) {
        if (game.map_op_del_flg) {
            load_system_picture(game, sys01_ptn);
        } else {
            image_ptn_set_name_png(game, "set1", 39, -1, 25);
            image_ptn_set_name_png(game, "set", 8, -1, 12);
            image_ptn_set_name_png(game, "set", 16, -1, 8);
        }
        load_system_picture(game, sys06_ptn);
    }
    for (int i = 0; i < 11 && game.gamPha == field_phase; ++i) image_set_tbl(game, i);
    menu_bup_img_set(game);
}

void load_map_sets(gameSystem& game)
{
    const int field = game.scr_hensu[word.field];
    if (in_field(game)) {
        map_chr_img_set(game, field);
        if (game.kakin_img_read) load_system_picture(game, sys05_ptn);
        FieldImageSet(game, 0);
        gctrl_map_png_set(game, field, game.scr_hensu[word.place]);
        KisetuNpcImgLoad(game, field);
        if (game.gamPha == world_phase) image_ptn_set_name_png(game, "set", 1, -1, 26);
    }
    if (game.menuBupLoadFlg) {
        load_system_picture(game, st_bup_p_ptn);
        load_system_picture(game, sys01_ptn);
    }
}

void load_portrait(gameSystem& game)
{
    const int set = game.bup_read_idx, slot = game.bup_read_img_idx + 4;
    if (set == -1) return;
    if (set == 1) load_system_picture(game, bup10_ptn);
    constexpr int expressions_alone = 10, from_here = 2120;
    const bool known = set >= 0 && set < expressions_alone;
    const int first = known                      ? system_pictures[bup00_ptn + set].first_pattern
                      : set == expressions_alone ? from_here
                                                 : -1;
    image_ptn_set_name_png(game, "set1", slot, first, set);
}

}

void map_img_free(gameSystem& game)
{
    release(game, {31, 18});
    if (game.map_op_del_flg)
        release(game, {44});
    else
        release(game, {8, 16, 39});
    release(game, {63});
    if (game.gamPha == field_phase) app_image_delate(game);
    release(game, {35, 36, 46, 47});
    if (in_field(game)) {
        release(game, {61, 62, 0, 12, 17, 11, 49});
        game.map_parts_up2_flg = true;
        release(game, {51, 52, 50, 60});
    }
    if (game.gamPha == world_phase) release_title(game);
    release(game, {59, 44, 4, 5, 6, 7});
    if (at_pot(game)) release(game, {48});
    text_font_release(game);
}

void app_image_delate(gameSystem& game)
{
    for (int i = 0; i < 11; ++i) {
        deleteTexture2(game, first_system_texture + i);
        game.shared_data.sys_tex_font[i] = -1;
    }
}

int map_img_set(gameSystem& game)
{
    switch (game.map_img_set_cnt) {
    case 1: text_font_reload(game, 0); break;
    case 2: load_system_sets(game); break;
    case 3: load_map_sets(game); break;
    case 4:
        if (at_pot(game)) load_system_picture(game, sys03_ptn);
        load_portrait(game);
        break;
    }
    return 1;
}
