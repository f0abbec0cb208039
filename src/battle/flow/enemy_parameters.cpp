/*
 * Reads the enemies' parameters through the shared buffer any_buff when they are first needed;
 * after a success later calls return at once.
 */
#include "battle/battle.h"
#include "battle/rules/enemies.h"
#include "engine/services.h"
#include "resources/resources.h"

bool load_enemy_parameters(gameSystem& game)
{
    if (enemy_parameters_read()) return true;
    const int size = file_read(game, "set1_023", game.any_buff);
    if (size > 0 && read_enemy_parameters(std::span(game.any_buff).first(static_cast<std::size_t>(size)))) return true;
    engine::log_once("the enemies' parameters can't be read: no battle");
    return false;
}
