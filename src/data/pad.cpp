/*
 * Maps the direction keys to the system texture that shows the pad pushed that way.
 */
#include "data/pad.h"

#include "core/keys.h"

// Diagonals join two bits, so a test for _KEY_DIR_UP alone would fit three rows; the whole mask
// tells them apart.
constexpr std::array<PadDirection, 8> padKeyTbl{{
    {_KEY_DIR_RIGHT, 3},                 // right
    {_KEY_DIR_UP | _KEY_DIR_RIGHT, 7},   // up-right
    {_KEY_DIR_UP, 4},                    // up
    {_KEY_DIR_UP | _KEY_DIR_LEFT, 9},    // up-left
    {_KEY_DIR_LEFT, 5},                  // left
    {_KEY_DIR_DOWN | _KEY_DIR_LEFT, 10}, // down-left
    {_KEY_DIR_DOWN, 6},                  // down
    {_KEY_DIR_DOWN | _KEY_DIR_RIGHT, 8}, // down-right
}};
