// A battle without an engine, drawn as two grids with the front rank first: '0' to '3' are members, 'a' to 'i' enemies,
// who may hold several cells.
#pragma once

#include "core/random.h"
#include "data/enemies.h"
#include "state/game.h"

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>

// The constructor turns the two grids into a battle that is ready for rules to run on; a test then
// changes single values through `game`, or calls the helpers below. Members have the numbers from
// 0, enemies those from 9, and areas are split in the same way.
struct BattleGame {
    static constexpr int first_enemy = 9, nobody = -1;

    explicit BattleGame(std::string_view party = "0../.../...", std::string_view enemies = "a../.../...")
    {
        set_seed(game, 0, 1);
        game.battle_flg = true;
        game.btl_ply_max = first_enemy;
        // These tables need -1 for an empty entry, since 0 is a valid member and a valid cell.
        game.btl_tag_set_tbl.fill(-1);
        game.btl_chr_area.fill(nobody);
        game.area_emy_idx_tbl.fill(nobody);
        game.tag_lock_idx.fill(nobody);
        std::fill_n(&game.scr_hensu[word.formation], 4, short{nobody});
        std::fill_n(&game.scr_hensu[word.party_order], 6, short{nobody});
        std::fill_n(&game.scr_hensu[word.role_slot], 12, short{nobody});
        for (const auto& worn : word.worn) std::fill_n(&game.scr_hensu[worn], 8, short{nobody});
        int members = 0;
        for_each_cell(party, [&](char sign, int cell) {
            const int member = sign - '0';
            // A member stands in both lists at the index of its own digit, so a grid with only '2'
            // leaves entries 0 and 1 empty.
            game.scr_hensu[word.formation[member]] = game.scr_hensu[word.party_order[member]] =
                static_cast<short>(member);
            stand(member, cell);
            ++members;
        });
        // Seats without a member count as dead from the start: one member gives 9 - 1 = 8.
        game.btl_ply_kara_num = static_cast<short>(first_enemy - members);
        game.btl_ply_death = game.btl_chr_death = game.btl_ply_kara_num;
        game.btl_chr_max = first_enemy;
        for_each_cell(enemies, [&](char sign, int cell) {
            const int enemy = first_enemy + sign - 'a';
            game.area_emy_idx_tbl[cell] = static_cast<sbyte>(enemy);
            // Only the first cell of a broad enemy becomes its area; its other cells just point to
            // it. With "a../a../..." enemy 9 stands in area 9, and cells 0 and 3 both hold 9.
            if (game.btl_chr_area[enemy] == nobody) stand(enemy, first_enemy + cell);
            // The highest letter decides, not how many there are: 'c' alone gives 12 battlers and
            // 3 enemies.
            game.btl_chr_max = std::max<short>(game.btl_chr_max, static_cast<short>(enemy + 1));
        });
        game.btl_emy_max = game.btl_emy_all_max = static_cast<short>(game.btl_chr_max - first_enemy);
    }

    void stand(int battler, int area)
    {
        game.btl_chr_area[battler] = static_cast<short>(area);
        // The rank, 0 in front, for both sides alike: area 13 is an enemy's cell 4, and 4 / 3
        // gives rank 1.
        game.btl_chr_pos[battler] = static_cast<short>(area % 9 / 3);
        game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = game.btl_chr_hp_max[battler] = 1000;
        game.btl_chr_sp[battler] = game.btl_chr_sp_write[battler] = game.btl_chr_sp_max[battler] = 100;
        for (auto* stat : {&game.btl_chr_atk, &game.btl_chr_def, &game.btl_chr_mnd, &game.btl_chr_mdef,
                           &game.btl_chr_agl, &game.btl_chr_atk_keep, &game.btl_chr_def_keep, &game.btl_chr_mnd_keep,
                           &game.btl_chr_mdef_keep, &game.btl_chr_agl_keep})
            (*stat)[battler] = 100;
        game.btl_chr_lv[battler] = 10;
    }
    // Both copies of the hit points drop to 0; the counts of the dead stay as they were.
    void fell(int battler) { game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = 0; }

    // The actor begins a skill.
    void use(int actor, int skill, int com = command::magic)
    {
        game.btl_act_que_tbl[0] = static_cast<short>(actor);
        game.selectSkillIdx = static_cast<short>(skill);
        game.btl_com_dat = com;
    }

    template <class Visit> static void for_each_cell(std::string_view grid, Visit visit)
    {
        // Dots advance the cell and slashes do not, so in "0../.1./..." member 1 gets cell 4.
        int cell = 0;
        for (const char sign : grid) {
            if (sign == '/') continue;
            if (sign != '.') visit(sign, cell);
            ++cell;
        }
    }

    // Has to stay above `game`: members are initialised in the order of their declaration, and the
    // reference binds to what this one owns.
    std::unique_ptr<Rules> owned = std::make_unique<Rules>();
    Rules& game = *owned;
};
