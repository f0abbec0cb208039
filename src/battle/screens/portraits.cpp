// Small portraits of foes, in the colours that they wear in this fight.
#include "battle/screens/results.h"
#include "battle/screens/shared.h"
#include "core/text.h"
#include "resources/images.h"

#include <utility>

namespace {

constexpr int first_texture = 130;

// Its texture, which is loaded when it is first shown.
int portrait_of(gameSystem& game, int foe)
{
    const int enemy = foe - game.btl_ply_max, look = game.btl_chr_img_no[foe], colour = game.btl_chr_col_no[foe];
    const int texture = first_texture + enemy, looks_like = 1 + (look << 8 | colour);
    if (std::exchange(battle_screens(game).portraits[enemy], looks_like) != looks_like)
        makeTexture_png(game, texture, "mon/face/mon" + zero_fill(look, 2) + 'p' + std::to_string(colour));
    return game.isTexLoadSuccess[texture] ? texture : -1;
}

}

bool draw_portrait(gameSystem& game, int foe, const RectInt& part, int x, int y, int zoom, int brightness)
{
    const int texture = portrait_of(game, foe);
    if (texture < 0) return false;
    SprReqSub(game, texture, x, y, part.x, part.y, part.width, part.height, zoom, zoom, 0, 0, 100, brightness);
    return true;
}
