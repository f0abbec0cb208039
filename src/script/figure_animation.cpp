// Figures that turn or tumble during an event: a list of patterns takes the place of their walk.
#include "core/table.h"
#include "script/messages.h"

#include <algorithm>

namespace {

// A step shows a pattern of the figure's own picture in one of the eight turned and mirrored ways.
struct Step {
    int pattern, steps, transform;
};
constexpr std::array<Step, 4> turns{{{8, 1, 0}, {8, 1, 3}, {8, 1, 2}, {8, 1, 1}}},
    tumbles{{{8, 1, 4}, {8, 1, 5}, {8, 1, 6}, {8, 1, 7}}};
constexpr std::array tables{&turns, &tumbles}; // from 1 on; both go round until they are stopped

FigureAnimation* running(gameSystem& game, int character)
{
    const auto found = std::ranges::find_if(game.figure_animations, [&](const FigureAnimation& animation) {
        return animation.table != 0 && animation.character == character;
    });
    return found == game.figure_animations.end() ? nullptr : &*found;
}

}

void InitEvePtnCtrl(gameSystem& game) { game.figure_animations = {}; }

void event_pattern_start(gameSystem& game, int character, int table, int speed)
{
    if (table < 1 || table > static_cast<int>(tables.size())) return event_pattern_stop(game, character);
    FigureAnimation* animation = running(game, character);
    if (!animation) {
        const auto free = std::ranges::find(game.figure_animations, 0, &FigureAnimation::table);
        if (free == game.figure_animations.end()) return;
        animation = &*free;
    }
    animation->character = character;
    animation->table = table;
    animation->speed = std::max(speed, 1);
    animation->left = row(*row(tables, table - 1), animation->step).steps * animation->speed;
}

void event_pattern_stop(gameSystem& game, int character)
{
    if (FigureAnimation* animation = running(game, character)) *animation = {};
}

void EvePtnCtrl(gameSystem& game)
{
    for (FigureAnimation& animation : game.figure_animations) {
        if (animation.table == 0 || --animation.left > 0) continue;
        const auto& steps = *row(tables, animation.table - 1);
        animation.step = (animation.step + 1) % static_cast<int>(steps.size());
        animation.left = row(steps, animation.step).steps * animation.speed;
    }
}

bool animated_figure(gameSystem& game, int character, FigurePattern& shown)
{
    const FigureAnimation* animation = running(game, character);
    if (!animation) return false;
    const Step step = row(*row(tables, animation->table - 1), animation->step);
    shown.pattern = step.pattern;
    game.trans_mode = step.transform;
    return true;
}
