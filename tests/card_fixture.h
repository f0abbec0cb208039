// For tests that paint on a card, or on what stands in for one.
#pragma once

#include "engine/gl_context.h"

#include <gtest/gtest.h>

class OnCard : public testing::Test {
protected:
    void SetUp() override
    {
        static const auto* const context =
            engine::make_gl_context().release(); // drivers that are unloaded leave memory behind
        if (!context) GTEST_SKIP() << "no OpenGL ES 3 here";
    }
};
