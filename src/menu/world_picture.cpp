/*
 * Lays a fixed 512 by 392 picture over the page at a given per cent, whatever size its texture
 * has, then pins the listed places on top. Loading comes first, since drawing takes the texture
 * from the slot that loading fills.
 */
#include "menu/world_picture.h"

#include "data/fields.h"
#include "render/render.h"
#include "resources/images.h"

#include <algorithm>

namespace {

constexpr int columns = 300, rows = 226, width = 512, height = 392; // cells of the world, pixels of the whole picture

}

// Multiplies before dividing to keep whole pixels exact: at 50 per cent the width is 256, so cell
// 150 of 300 lies 128 pixels right of x.
Pos2Int WorldPicture::at(int cell_x, int cell_y) const
{
    return {x + cell_x * (width * scale / 100) / columns, y + cell_y * (height * scale / 100) / rows};
}

void load_world_picture(gameSystem& game)
{
    constexpr int whole_world = 4;
    image_set_png(game, game.scr_hensu[word.story[3]] > whole_world ? "set_027" : "set_026", image_slot::screen);
}

void draw_pin(gameSystem& game, int picture, Pos2Int at)
{
    // 30 per cent is half of the 60 drawn, so the pin's middle lies on the point.
    draw_ptn_sub(game, picture, at.x - get_ptn_width(game, picture) * 30 / 100,
                 at.y - get_ptn_height(game, picture) * 30 / 100, 60, 60, 0);
}

void draw_world_picture(gameSystem& game, const WorldPicture& world, int places)
{
    constexpr int town = 716, dungeon = 717;
    const int texture = game.shared_data.all_img[image_slot::screen];
    if (texture != -1) {
        const int texels_x = tex_getWidth(game, texture), texels_y = tex_getHeight(game, texture);
        // The floor of 1 keeps an empty texture from dividing by zero.
        drawImage(game, texture, world.x, world.y, 0, 0, texels_x, texels_y,
                  static_cast<float>(width * world.scale / 100) / static_cast<float>(std::max(1, texels_x)),
                  static_cast<float>(height * world.scale / 100) / static_cast<float>(std::max(1, texels_y)), 0, 0, 0,
                  {1, 1, 1, 1}, {1, 1, 1, 1}, {1, 1, 1, 1}, {1, 1, 1, 1}, 0, 0);
    }
    for (int i = 0; i < places; ++i) {
        const Field& field = field_data(game.shop_item_list[i]);
        const MapCell at = field.travel.sign;
        if (at.x == off_the_map) continue;
        draw_pin(game, field.files.kind == MapKind::town ? town : dungeon, world.at(at.x, at.y));
    }
}
