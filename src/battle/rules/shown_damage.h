// What the player sees of damage: how each kind of request is shown, and which of the shown values follows it.
#pragma once

#include "state/game.h"

enum class ShownValue : sbyte { none, hp, sp, gauge };

struct ShownDamage {
    static constexpr sbyte no_number = -1;

    ShownValue loss = ShownValue::hp, gain = ShownValue::hp;
    sbyte loss_colour = 0, gain_colour = 2; // of btl_ptn_col_tbl
    bool flinches = true;                   // a member who is hit
    bool counts = true;                     // as a hit
    bool kills = true;
};
const ShownDamage& shown_damage(int kind);

constexpr int digits_that_bounce = 4; // shorter numbers hop as a whole
int digits_of(long amount);
