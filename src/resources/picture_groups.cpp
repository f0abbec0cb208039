// Pictures that are loaded and released together.
#include "core/store_words.h"
#include "core/table.h"
#include "data/fields.h"
#include "data/figures.h"
#include "data/pictures.h"
#include "data/weather.h"
#include "field/field.h"
#include "resources/images.h"
#include "script/script.h"

#include <initializer_list>

namespace {

void load_all(gameSystem& game, std::initializer_list<SystemPictureId> pictures)
{
    for (const SystemPictureId id : pictures) load_system_picture(game, id);
}

void load_drifting_things(gameSystem& game, int field)
{
    // The pattern argument -1 loads the picture without reading any cuts, so the pattern tables
    // stay as they are.
    image_ptn_set_name_png(game, "set1", image_slot::things, -1, field != 0 ? 20 : 22);
    image_delete(game, image_slot::story_figures);
    load_system_picture(game, field_data(field).clouds < 0 ? kumo00_ptn : kumo01_ptn);
}

void load_for_menus_and_wipes(gameSystem& game)
{
    load_system_picture(game, sys02_ptn);
    image_ptn_set_name_png(game, "set", image_slot::menu_left, -1, 12);
    image_ptn_set_name_png(game, "set", image_slot::menu_right, -1, 8);
    image_ptn_set_name_png(game, "set1", image_slot::brush_strokes, -1, 25);
}

void set_up_cells(gameSystem& game)
{
    constexpr int cell = 60;
    game.map_cel_size = cell;
}

// Entry 0 is left alone. Entry 1 is first filled from the table like the others and then
// overwritten, so the last line must stay after the loop.
void choose_figures(gameSystem& game)
{
    for (std::size_t i = 1; i < chr_ptn_idx_tbl.size(); ++i) game.image_ptn[i] = chr_ptn_idx_tbl[i].look;
    game.image_ptn[1] = first_hero_look;
}

}

void load_system_picture(gameSystem& game, SystemPictureId id)
{
    const SystemPicture& picture = system_pictures[id];
    image_ptn_set_name_png(game, picture.set, picture.slot, picture.first_pattern, picture.number);
}

void free_system_picture(gameSystem& game, SystemPictureId id) { image_delete(game, system_pictures[id].slot); }

// Loads on first use: a number already marked as loaded comes back at once, otherwise
// makeTexture_png reads the file and answers the number, or -1 when that fails.
int system_texture(gameSystem& game, int idx)
{
    const int no = first_system_texture + idx;
    return row_or(game.isTexLoadSuccess, no) ? no : makeTexture_png(game, no, row(texture_tbl, idx).name);
}

// Each bit asks for one group, and bits can be combined. 0x20 and 0x40 both fill the slot of
// things, so with both set the later one, 0x40, stays.
void char_font_set(gameSystem& game, int bits)
{
    if (bits & 0x1) load_system_picture(game, nsys00_ptn);
    if (bits & 0x100) {
        load_for_menus_and_wipes(game);
        load_system_picture(game, sys06_ptn);
    }
    if (bits & 0x80) {
        set_up_cells(game);
        mov_yuka_chk_init(game);
        menu_bup_img_set(game);
        map_chr_img_set(game, 0);
    }
    if (bits & 0x2) choose_figures(game);
    if (bits & 0x20) {
        image_ptn_set_name_png(game, "set1", image_slot::things, -1, 22);
        load_system_picture(game, kumo01_ptn);
    }
    if (bits & 0x40) load_drifting_things(game, game.scr_hensu[word.field]);
}

void menu_bup_img_set(gameSystem& game) { load_all(game, {st_bup00_ptn, st_bup01_ptn, st_bup02_ptn, st_bup03_ptn}); }

void map_chr_img_set(gameSystem& game, int map)
{
    image_ptn_set_name_png(game, "set", image_slot::main_people, -1, 2);
    image_ptn_set_name_png(game, "set1", image_slot::villagers, -1, 21);
    KisetuNpcImgLoad(game, map);
}

// Mode 1 loads the shared pictures with the people of map 0 and stops there. Mode 2 skips the
// shared ones unless map_op_del_flg says that they are gone. With mode 2, the flag clear and field
// 5, only char_font_set(0x40) runs.
void FieldImageSet(gameSystem& game, int reset_mode)
{
    const int field = game.scr_hensu[word.field];
    constexpr int with_start_of_game = 1, only_after_battle = 2;
    if (reset_mode != only_after_battle || game.map_op_del_flg) {
        load_for_menus_and_wipes(game);
        map_chr_img_set(game, reset_mode == with_start_of_game ? 0 : field);
    }
    if (reset_mode == with_start_of_game) return;
    char_font_set(game, field < 1 ? 0x20 : 0x40);
}

void ctl_img_free(gameSystem& game)
{
    bup_init(game);
    // Both ends of the range are included, so the slots between portrait and expressions must
    // belong to the same group. A slot put between them is emptied here too.
    for (int slot = image_slot::portrait; slot <= image_slot::expressions; ++slot) image_delete(game, slot);
    game.bup_read_idx = -1;
    image_delete(game, image_slot::title_band);
}
