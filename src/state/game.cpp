/*
 * Makes a zeroed game record and stores the engine pointer, which may be null.
 */
#include "state/game.h"

std::unique_ptr<gameSystem> make_game(engine::Services* engine)
{
    auto game = std::make_unique<gameSystem>();
    game->engine = engine;
    return game;
}
