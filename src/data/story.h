// How far the five words of the story have come. What menus, shops and travel open asks them.
#pragma once

#include <array>

struct StoryStep { // from the beginning of a chapter on
    short chapter;
    short story; // which of the words
    short value;
};
extern const std::array<StoryStep, 17> story_steps;

constexpr int last_chapter = 120, after_the_story = 121;
