// How far the five words of the story have come. What menus, shops and travel open asks them.
#pragma once

#include <array>

struct StoryStep { // from the beginning of a chapter on
    short chapter;
    short story; // which of the words
    short value;
};
extern const std::array<StoryStep, 16> story_steps;

constexpr int last_chapter = 120, after_the_story = 121;

// The year that goes on after the last chapter: the flags of the scripts with which each of its steps begins.
constexpr std::array<short, 4> steps_after_the_story{6240, 6249, 6250, 6252};
