/*
 * Turns the engine clock's seconds into milliseconds, cut first: 2.7 gives 2000.
 */
#include "engine/services.h"
#include "platform/platform.h"

long currentTimeMillis(const gameSystem& game)
{
    return game.engine ? static_cast<long>(game.engine->clock->seconds()) * 1000 : 0;
}
