// A small map drawn in signs, with people on it. A sign is a cell of 60 pixels.
#pragma once

#include "core/keys.h"
#include "field/control.h"
#include "field/maps.h"
#include "figures/figures.h"
#include "game_fixture.h"

#include <string_view>
#include <vector>

// walk() relies on this order: below 4 is one key, from 4 on a pair of keys.
enum Direction { right, up, left, down, up_right, up_left, down_left, down_right };

struct WalkGame : TestGame {
    // '.' ground, '#' wall, '=' stairs, '~' slippery, 'o' a drop; fences along an edge '^' '_' '[' ']', posts in a
    // corner '1' to '4'.
    static constexpr std::string_view signs = ".#=~o^_[]1234!";
    // Goes in step with `signs`: '=' is the third sign and has the third kind, 23. A new sign
    // needs its kind at the same place.
    static constexpr ubyte kinds[] = {0, 20, 23, 5, 3, 8, 9, 10, 11, 16, 17, 18, 19, 1};

    explicit WalkGame(const std::vector<std::string_view>& rows, const std::vector<std::string_view>& heights = {})
    {
        // 123 zeros come first, so the kind of '.' is entry 123 of the sheet and the others follow
        // it.
        std::vector<ubyte> sheet(123);
        sheet.insert(sheet.end(), std::begin(kinds), std::end(kinds));
        set_walk_codes(game, sheet);
        game.map_size_x = static_cast<short>(rows[0].size());
        game.map_size_y = static_cast<short>(rows.size());
        for (auto* layer : {&game.map_ex_data, &game.map_ex_data2})
            layer->fill([] {
                // The column's type is taken from the layer, so this works whatever its length.
                // The lambda is called on the spot, and its result fills all columns with -1.
                std::remove_cvref_t<decltype((*layer)[0])> column;
                column.fill(-1);
                return column;
            }());
        for (int y = 0; y < game.map_size_y; ++y)
            for (int x = 0; x < game.map_size_x; ++x) {
                game.map_data[x][y] = code(rows[y][x]);
                // Heights are written as digits, '2' for 2; without them the whole map lies at 1.
                game.map_dat_height[x][y] = static_cast<sbyte>(heights.empty() ? 1 : heights[y][x] - '0');
            }
        // Comes after the map's size, from which it works out the view.
        reset_field();
    }

    // Keeps the low 12 bits of the walk code. The sign must be one of `signs`.
    int code(char sign) const { return game.chgWlk[signs.find(sign)] & 0xFFF; }

    void reset_field()
    {
        gchr_init(game);
        gctrl_gchr_init(game);
        game.cel_move_cnt = 10;
        game.map_cel_size = 60;
        game.ply_sub_num = no_partner;
        game.ply_next_pos_x = game.ply_next_pos_y = game.ply_next_talk_id = -1;
        game.sys_save[option.control_mode] = 2;
        // The view is as large as the map, 60 pixels to a cell, so that no figure is out of sight.
        game.v2_scr_put_dot_size_x[0] = game.v2_scr_max_x[0] = game.map_size_x * 60;
        game.v2_scr_put_dot_size_y[0] = game.v2_scr_max_y[0] = game.map_size_y * 60;
    }

    // Puts a figure at a place in pixels and returns its index, which counts up from eveChrCnt.
    // Place and goal are the same, so it stands still at first. Figures 0 and 1 also get their
    // finer position, which moves() compares.
    int add(int x, int y, int kind = 0, int movement = 0)
    {
        const int c = game.eveChrCnt++;
        game.gchr_flg[c] = figure_used;
        game.gchr_x[c] = game.gchr_object_x[c] = game.gchr_make_x[c] = static_cast<short>(x);
        game.gchr_y[c] = game.gchr_object_y[c] = game.gchr_make_y[c] = static_cast<short>(y);
        game.gchr_atr_size_x[c] = game.gchr_atr_size_y[c] = 60;
        game.gchr_char_type[c] = static_cast<sbyte>(kind);
        game.gchr_move_type[c] = static_cast<sbyte>(movement);
        game.gchr_image_num[c] = 5;
        game.gchr_hp[c] = 1;
        game.gchr_talk_flg[c] = game.gchr_spc[c] = -1;
        game.gchr_object_muki[c] = -1;
        game.gchr_alpha[c] = 100;
        chr_height_set(game, c);
        if (c <= 1) gctrl_play_pos_set(game, c);
        return c;
    }

    // The player's box is a step shorter than a cell.
    int add_player(int x, int y)
    {
        const int c = add(x, y);
        game.gchr_atr_size_y[c] = 54;
        // add() set the height for a box of 60, so it is set again for 54.
        chr_height_set(game, c);
        return c;
    }

    // A figure moves while it is away from its goal. Figures 0 and 1 also have a position in
    // 65536ths of a pixel, and a fraction left over there counts as moving: at x 90 it must be
    // exactly 90 * 65536.
    bool moves(int c) const
    {
        return game.gchr_x[c] != game.gchr_object_x[c] || game.gchr_y[c] != game.gchr_object_y[c] ||
               (c <= 1 &&
                (game.ply_fmov_x[c] != game.gchr_x[c] * 65536 || game.ply_fmov_y[c] != game.gchr_y[c] * 65536));
    }

    // Holds a direction for some steps of the game.
    void walk(int c, int direction, int steps, int speed = 6)
    {
        constexpr long keys[] = {_KEY_DIR_RIGHT, _KEY_DIR_UP, _KEY_DIR_LEFT, _KEY_DIR_DOWN};
        constexpr int pairs[][2] = {{0, 1}, {2, 1}, {2, 3}, {0, 3}};
        // up_left is 5, so pairs[1] gives keys 2 and 1, left and up together.
        game.joy = direction < 4 ? keys[direction] : keys[pairs[direction - 4][0]] | keys[pairs[direction - 4][1]];
        for (int i = 0; i < steps; ++i) {
            // A move under way is carried on first; a new one starts only when the figure has
            // reached its goal. One of the two happens in each step.
            if (moves(c))
                gctrl_gchr_move_add_sub(game, c, 1, -1);
            else
                gctrl_gchr_move(game, c, direction, speed, 0, speed);
            UpdateMultiLevelCrossing(game);
        }
        // Lets go of the keys, so that nothing run after the walk finds them held.
        game.joy = 0;
    }

    std::pair<int, int> at(int c) const { return {game.gchr_x[c], game.gchr_y[c]}; }
};
