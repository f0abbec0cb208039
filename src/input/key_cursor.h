/*
 * Declares the one function through which soft key setup resets the key cursor.
 */
#pragma once

#include "input/input.h"

void reset_key_cursor(gameSystem& game);
