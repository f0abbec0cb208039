// The game gives its pictures back while it is away. Each texture remembers its file and gets just that again, so
// whatever a screen had loaded is there when it goes on.
#include "render/render.h"
#include "resources/images.h"
#include "resources/work.h"

namespace {

// Models stay, and with them the textures that they wear.
bool is_picture(const ResourceWork::Texture& one) { return !one.file.empty() && one.name.empty(); }

}

void map_img_free(gameSystem& game)
{
    for (ResourceWork::Texture& one : kept(game).textures)
        if (is_picture(one)) one.picture = nullptr;
    kept(game).released.clear();
    text_font_release(game);
}

int map_img_set(gameSystem& game)
{
    constexpr int pieces = 4;
    const int piece = game.map_img_set_cnt - 1;
    if (piece == 0) text_font_reload(game);
    auto& textures = kept(game).textures;
    for (std::size_t i = 0; i < textures.size(); ++i)
        if (static_cast<int>(i) % pieces == piece && is_picture(textures[i]))
            textures[i].picture = load_picture(game, textures[i].file);
    return 1;
}
