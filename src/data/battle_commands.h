// The buttons of a hero's turn and the lessons that interrupt it once.
#pragma once

#include "core/types.h"

namespace battle_command {
enum Slot { attack, skill, item, act_over, skip, speed, escape, auto_off };
}
constexpr int first_command_key = 15; // soft key of the first command; the others follow

struct CommandButton {
    short icon, caption; // pictures
    short x, y;          // as a rule; in the mirrored layout
    short mirrored_x;
};
extern const std::array<CommandButton, 8> command_buttons; // by slot
extern const std::array<short, 8> btl_pha_tbl;             // state of the battle that follows the command

struct BattleLesson {
    short flag, picture; // shown while the byte of scr_flg is 0
};
extern const std::array<BattleLesson, 11> chart_chk_tbl;
