// The pad on the screen.
#pragma once

#include <array>

struct PadDirection {
    long keys;   // key mask
    int texture; // system texture that shows the pad pushed this way
};
constexpr int pad_at_rest = 2;
extern const std::array<PadDirection, 8> padKeyTbl;
