// The pages after a victory, and what the screens of a battle remember. Only this folder uses them.
#pragma once

#include "state/game.h"

#include <string_view>
#include <vector>

struct BattleScreens {
    std::array<int, 9> portraits; // what each foe looks like whose portrait is loaded, 0 nobody
    std::array<float, 18> gauges; // where the gauges have come to that run down
    // What the pages remember of the moment in which they opened: crediting takes it away.
    int exp, exp_bonus, role_points, role_points_bonus;
    std::array<int, 4> levels_won;
    int notice;            // which of the learned skills is told now
    std::vector<int> tabs; // categories of the things won
    bool cursor_on_tabs;
};
BattleScreens& battle_screens(gameSystem& game);

namespace result_step {
enum : int { rewards, levels_rise, waits, first_skills, further_skills, treasures, leaves };
}
constexpr int result_key = 14, details_key = 15, close_key = 16;

// Places of the page, by their names in its layout.
RectInt result_rect(gameSystem& game, std::string_view name);
Pos2Int result_point(gameSystem& game, std::string_view name);
int result_number(gameSystem& game, std::string_view name);
void set_text_size(gameSystem& game, int size); // 999 keeps it, a negative one is added

int notices_of(const gameSystem& game, int member); // skills learned in this battle
void battle_result_draw(gameSystem& game);
void battle_result_drop_draw(gameSystem& game);

void battle_result_item_init(gameSystem& game);
void battle_result_item_ctrl(gameSystem& game);
void battle_result_item_draw(gameSystem& game);
void battle_result_end_ctrl(gameSystem& game);
