/*
 * Quads queue up in a work area made on first use; one that fits is shifted by the drawing offset
 * as it enters, and one beyond max_quads is dropped.
 */
#include "render/requests.h"

RenderWork& drawing(gameSystem& game)
{
    if (!game.render) {
        game.render = std::make_shared<RenderWork>();
        game.render->quads.reserve(max_quads);
    }
    return *game.render;
}

void add_quad(gameSystem& game, const Quad& quad)
{
    RenderWork& work = drawing(game);
    if (work.quads.size() >= max_quads) {
        engine::log_once("a layer holds more pictures and letters than it can show");
        return;
    }
    Quad& placed = work.quads.emplace_back(quad);
    for (engine::Vec2& corner : placed.corner) corner += engine::Vec2(game.draw_ofx, game.draw_ofy);
}
