// The 190 figures of a map: who they are, how they look, walk, stand in each other's way and reach one another. A
// figure stands at its box's top left.
#pragma once

#include "core/table.h"
#include "state/game.h"

constexpr int figures = 190;
constexpr int no_partner = 189; // ply_sub_num

enum FigureFlag : unsigned { // gchr_flg
    figure_used = 0x1,
    figure_stays = 0x2, // whatever its script says
    figure_removed = 0x10,
    figure_hidden = 0x20,
    figure_slides = 0x40, // its walking picture stays as it is
    figure_keeps_facing = 0x80,
    figure_blinks = 0x100,
    // Two bits mean one thing to the people of a map, and another under whoever walks with the party.
    figure_gives_way = 0x400,
    figure_on_belt = 0x400,
    figure_steps_in_place = 0x800,
    figure_on_ice = 0x800,
    figure_trembles = 0x1000,
    figure_always_acts = 0x2000, // out of sight, and while scripts hold the field
    figure_acts_alive = 0x4000,
    figure_looks_around = 0x8000, // the player, when it asks what it reaches
    figure_ignores_map = 0x40000,
    figure_fades_with_zoom = 0x400000,
    figure_spins = 0x800000,
    figure_spins_back = 0x10000000,
    figure_open = 0x20000000, // a treasure box
    figure_without_shadow = 0x40000000,
    figure_hops = 0x80000000,
};
enum FigureFlag2 {                   // gchr_flg2
    figure_turns_when_led = 0x8,     // though it keeps its facing
    figure_ignores_talkers = 0x8000, // does not turn to whoever talks to it
    figure_fades_behind = 0x10000,   // its move goes on while it fades
};
enum FigureKind { // gchr_char_type, as far as one of them is treated apart
    kind_person = 0,
    kind_townsman = 1,
    kind_stepped_on = 2, // things that act when somebody stands on them; 9, vehicles and exits too
    kind_stone = 4,      // can be pushed; keeps place and look while the player stays on the map
    kind_special = 5,
    kind_box = 8,
    kind_solid = 10, // also for those who fly
    kind_vehicle = 11,
    kind_exit = 12,
    kind_placeholder = 13,
    kind_untouched = 14, // never in the way
    kind_below = 15,     // drawn under everybody
};
namespace image { // gchr_image_num, as far as one of them is treated apart
enum {
    hero = 1,
    first_townsman = 16,
    last_person = 47, // without a shadow
    first_thing = 52,
    small_box = first_thing,
    box = 54,
    switch_off = 56,
    switch_on = 57,
    first_sign = 65,
    tiled = 72,
    last_sign = 88,
    large_person = 94,
    ship = 118,
    airship = 119,
    on_top = 124
};
}
constexpr bool is_person(int look) { return (look >= 0 && look <= image::last_person) || look == image::large_person; }
constexpr bool is_closed_box(int look) { return look == image::small_box || look == image::box; }

namespace gait { // gchr_move_type
enum {
    waits = 1,
    floor = 5,       // carries others
    large = 9,       // two cells wide
    wraps_back = 10, // it and the next three walk by themselves, until the map or somebody stops them
    turns_back = 11,
    vanishes = 12,
    bursts = 13,
    stands_on_warps = 14,
    stops_walkers = 16 // and starts an event
};
}

constexpr bool is_walked_on(int kind)
{
    return kind == kind_stepped_on || kind == 9 || kind == kind_vehicle || kind == kind_exit;
}

// The table.
void gctrl_gchr_init(gameSystem& game);                    // what the player and the views remember of the last map
void gchr_init(gameSystem& game);                          // all figures, and the notices that wait
bool gchr_chk_life(const gameSystem& game, int character); // it is on the map
void gchr_Reset(gameSystem& game, int character);          // back to where it was made
int move_muki_get(int src_x, int src_y, int dst_x, int dst_y);
void set_eat_data(gameSystem& game, int mode, int item); // queues the notice that an item's effect has ended

// Where it stands, and where it goes. The two leaders have an exact position besides.
constexpr bool is_leader(int character) { return character == 0 || character == 1; }
bool at_target(const gameSystem& game, int character);
void place_figure(gameSystem& game, int character, int x, int y); // it goes nowhere from there
void settle(gameSystem& game, int leader);                        // exactly where it is drawn

// Where figures look, and go; nobody looks along the diagonals.
namespace way {
enum { right, up, left, down, up_right, up_left, down_left, down_right };
}

// A step to the next cell in each direction; other numbers lead nowhere.
inline Pos2Int way_of(int movement)
{
    constexpr Pos2Int ways[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}, {1, -1}, {-1, -1}, {-1, 1}, {1, 1}};
    return row_or(ways, movement);
}

// What a script says about a figure that it wants; cells, and numbers as its image and thinking mean them.
struct NewFigure {
    int x, y, image, facing, kind, movement, hp, str, def1, def2, speed, thinking, damage, alpha, event, angle;
};
void gchr_Chara(gameSystem& game, int character, const NewFigure& figure);

// Lasting figures are remembered in the store, 20 at most.
void sp_chr_init(gameSystem& game);
void sp_chr_save(gameSystem& game);           // where special figures stand, for a save
bool sp_chr_save_chk(const gameSystem& game); // do they stand elsewhere by now

// The party that walks behind its leader.
void fairy_init(gameSystem& game);
void fairy_narabi_reset(Rules& game); // who follows the leader
void fairy_move_chk(gameSystem& game);
void fairy_end_ctrl(gameSystem& game); // one step of gathering at the leader
void call_followers(gameSystem& game); // they come out, if there are any
bool in_disguise(const Rules& game);   // a costume or a ring of the party: all look alike, and no enemy knows them

// How they look.
void char_disp_sub2(gameSystem& game);                       // those under the map's upper layers,
void char_disp(gameSystem& game);                            // among them,
void char_disp_sub(gameSystem& game);                        // over them,
void top_draw_chr_disp(gameSystem& game);                    // and over everything
void gchr_ptn_add(gameSystem& game, int character, int add); // goes on walking
int chr_pat_get(const gameSystem& game, int image, int facing, int count);
int get_PlayerHoseiY(const gameSystem& game); // on fields the player's box is shorter by this: a step

// A frame of a figure's sheet, with its shadow below. Scales are 1 at natural size.
struct FigureLook {
    int x, y, pattern;
    int alpha = 100, brightness = 100; // per cent
    bool shadow = false;
    int lift = 0; // how far above its shadow it is
    float scale_x = 1, scale_y = 1;
};
void gchr_draw_chr(gameSystem& game, int image_slot, const FigureLook& look);

// Ground. Parts of a map have a kind each. Walk codes are dealt out kind by kind (field/walk_codes.cpp), and atrWlk
// holds the last one of each kind: a cell is free below that of `blocked`; above `solid` a part of it is.
namespace terrain {
enum Kind {
    plain = 0,
    blocked = 1,
    rough = 2,
    sea = 3, // with `drop`: where one falls
    slippery = 5,
    hole = 7,
    fence = 8,   // to 11: along the top, bottom, left and right of a cell
    corner = 12, // to 15: walls around its corners
    post = 16,   // in them
    last_post = 19,
    wall = 20,
    drop = 21,
    solid = 22,
    stairs = 23,
    seen_through = 24, // these two on the upper layers alone
    ignored = 33
};
}

// Those that take a whole `gameSystem&` also note the ground they saw last in map_hit_base and map_hit_umi.
int map_data_get(gameSystem& game, int mx, int my); // blocked outside the map
int map_hit_get(gameSystem& game, int character, int mx, int my,
                int mode);                                                // as the figure sees it; mode 0 with vehicles
int getMapExData(const gameSystem& game, int mx, int my);                 // the part that lies on top, -1 none
bool map_over_chk(const gameSystem& game, int character, int mx, int my); // outside what the figure may use
int land_hit_chk(gameSystem& game, int character, int x, int y); // 0 it may not stand there, 2 it would on height 15
bool map_fal_chk(gameSystem& game, int character);               // it stands where one falls

// Figures in the way: who it is, -1 nobody.
int chr_hit_chk_sub(gameSystem& game, int character, int x, int y, int mode, int not_chk, bool same_height); // a point
int squ_hit_chk(gameSystem& game, int character, int x, int y, int mode); // boxes; mode 2 counts them in squ_hit_cnt
int chr_hit_chk2(const gameSystem& game, int character, int x, int y);
int chr_box_hit_chk(const gameSystem& game, int character, int x, int y); // cells of treasure boxes

// Moves.
int gctrl_gchr_move(gameSystem& game, int character, int movement, int distance, int mode, int speed);
int mov_hit_chk(gameSystem& game, int character, int x, int y, int movement, int mode); // the walk code that it meets
int gctrl_gchr_move_add_sub(gameSystem& game, int character, int mode, int mover);      // 255 on the way, 2 arrived
int key_vect_get(const gameSystem& game, long keys);                                    // -1 none

// Slides on slippery ground.
void spc_key_set(gameSystem& game, long keys, int steps, int mode); // 1 starts or lengthens, 2 empties, 4 shortens
bool spc_key_info(const gameSystem& game);                          // one is queued
long spc_key_chk(gameSystem& game);                                 // uses up a step of it
void spc_key_init(gameSystem& game);

// Everybody's thinking, and moves by scripts.
int gchr_think(gameSystem& game, int character); // 0 when it was at rest
void gchr_move(gameSystem& game, int character, int movement, int distance, int speed, int size);
bool chr_mov_code_get(gameSystem& game, int character); // where a script lets it walk, in chr_mov_*
bool move_play_chk(const gameSystem& game, int character);
bool move_char_chk(const gameSystem& game, int character);
int move_chr_chk(const gameSystem& game, int character); // its mover, -1 none
constexpr int mover_strolls = 2;                         // in move_lop_flg: again and again, and nothing waits for it
bool strolls(const gameSystem& game, int character);
void move_chr_kill(gameSystem& game, int character);
bool tnk_act_chk(gameSystem& game, int character);
bool muki_chg_chk(gameSystem& game, int character);
int chr_idx_search(gameSystem& game, int character, int x, int y, int mode); // who holds its box there

// Reach.
int talk_chk_sub(gameSystem& game, int character, int x, int y, int movement, int mode, int not_chk, int dist);
int talk_dir_chk(const gameSystem& game, int talker, int player); // where the talker turns, -1 not at all

// Warps. A hit dresses up the one warp figure, whose event then leads away.
int gctrl_chr_idx_search_sub(gameSystem& game, int character, int x, int y, int mode, int sub); // -1 none
int gctrl_worp_idx_search(const gameSystem& game, int character, int x, int y);                 // -1 none
int map_worp_chk(const gameSystem& game, int x, int y); // the warp under a cell, -1 none
void worp_chr_clr(gameSystem& game);

// Heights. A crossing is a bridge with a way below it; `up` asks for who walks on it.
void gchr_hig_set(gameSystem& game, int character, int height);
void chr_height_set(gameSystem& game, int character);
void UpdateMultiLevelCrossing(gameSystem& game);
bool IsOnMLCData(const gameSystem& game, int mx, int my);
bool IsCharMultiLevelCrossing(const gameSystem& game, int x, int y, bool with_head, int height, bool up);
bool IsDrawMLCData(const gameSystem& game, bool up);
