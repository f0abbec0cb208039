// For tests that paint on a card, or on what stands in for one.
#pragma once

#include "engine/window.h"

#include <gtest/gtest.h>

#include <cstdlib>

class InWindow : public testing::Test {
protected:
    void SetUp() override
    {
        // One window for all: drivers that are unloaded leave memory behind.
        static std::string why_not;
        static engine::Window* const window = [] {
            setenv("SDL_VIDEODRIVER", "offscreen", 1);
            return engine::open_window({"test", 960, 640}, why_not).release();
        }();
        if (!window) GTEST_SKIP() << "no OpenGL ES 3 here: " << why_not;
    }
};
