#include "data/story.h"

constexpr std::array<StoryStep, 16> story_steps{{
    {10, 0, 80},
    {11, 0, 105},  // the pot; what the third and fourth hero wear is theirs
    {16, 0, 130},  // daily missions
    {17, 0, 135},  // the god of spring, a second role
    {36, 0, 175},  // from here on finds are as good as what the oasis sells
    {41, 1, 45},   // the god of autumn
    {47, 1, 88},   // weapons of rare luck
    {58, 1, 155},  // ... and the foggy port
    {62, 1, 180},  // the ship
    {64, 1, 195},  // the god of winter, a third role
    {81, 2, 87},   // the god of summer
    {85, 2, 110},  // ... and the sleepless capital
    {107, 2, 235}, // the world as it is at the end; finds are as good as what the white city sells
    {107, 3, 15},
    {112, 3, 75}, // the airship
    {after_the_story, 4, 25},
}};
