// A battle's record with enemies in it: no engine, no data set.
#pragma once

#include "battle/rules/enemies.h"
#include "core/random.h"
#include "data/enemies.h"
#include "state/game.h"

#include <memory>
#include <vector>

// Every monster has what is usual at its level, the first mind, and no skills.
inline std::vector<sbyte> plain_parameters()
{
    constexpr int columns = 15, first_drop = 9, mind = 12;
    std::vector<sbyte> file{0, 0, columns, 0};
    for (int monster = 0; monster < monster_count; ++monster)
        for (int i = 0; i < columns; ++i) {
            const int value = i < first_drop ? 100 : i < mind ? -1 : 0;
            for (int shift = 0; shift < 32; shift += 8) file.push_back(static_cast<sbyte>(value >> shift));
        }
    return file;
}

struct EnemiesGame {
    EnemiesGame()
    {
        read_enemy_parameters(plain_parameters());
        set_seed(game, 0, 1);
        game.normalBtlMode = true;
        game.btl_ply_max = game.btl_chr_max = 9;
        game.btl_ply_kara_num = 6;
        game.scr_hensu[word.story] = 200;
        game.area_emy_idx_tbl.fill(-1);
    }
    std::unique_ptr<gameSystem> owned = make_game();
    gameSystem& game = *owned;
};
