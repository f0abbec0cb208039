// Placing a figure somewhere else on the map, with everything that a jump of the player ends or takes along.
#include "core/keys.h"
#include "data/fields.h"
#include "effects/effects.h"
#include "field/routes.h"
#include "field/view.h"
#include "figures/walkers.h"
#include "script/script.h"

#include <algorithm>

namespace {

// Puts a figure on a new spot at once and carries the consequences through. gctrl_chara_worp does
// the work: it drops the state of scrolling, places the figure, lets the kept place of a leader
// override the asked one through Place, and then moves the view and the load after it. Those last
// steps read the coordinates of the figure, so they have to follow the placing. chara_worp does
// this for the player, or just notes the target while a wipe is closing.
struct Place {
    int x, y, facing;
};

bool status(const gameSystem& game, int bits) { return game.scr_hensu[word.party_status] & bits; }

// The facings of both leaders share a word, a byte each.
int kept_facing(const gameSystem& game, int leader)
{
    // The narrowing to a signed byte drops the bits of the other leader: from 0x0302 leader 0 gets
    // 2 and leader 1 gets 3.
    return static_cast<sbyte>(game.scr_hensu[word.leader_facing] >> (8 * leader));
}

void forget_scrolling(gameSystem& game, int c)
{
    constexpr int unset = -9999;
    game.scr_hensu[word.party_status] &= ~acts;
    game.next_sroll_init = 2;
    game.scr_x = game.scr_y = unset;
    if (c == game.plyIdx) spc_key_init(game);
}

void go_back_to_kept_place(gameSystem& game, int c, Place& place)
{
    if (!is_leader(c) || !status(game, leaders_kept)) return;
    // A partner who is apart stays at the asked place even while kept places are in force.
    if (status(game, partner_apart) && c == game.ply_sub_num) return;
    // Changing the caller's Place, and not just the figure, lets the kept facing reach take_along
    // too.
    place = {game.scr_hensu[word.leader_x[c]], game.scr_hensu[word.leader_y[c]], kept_facing(game, c)};
    place_figure(game, c, place.x, place.y);
}

void show_from(gameSystem& game, int c)
{
    game.scr_now_x = game.gchr_x[c];
    game.scr_now_y = game.gchr_y[c];
    gctrl_char_view_change(game, c);
}

void send_townspeople_back(gameSystem& game)
{
    if (game.scr_flg[flag.no_saving]) return;
    for (int other = game.eveChrCnt - 1; other >= 0; --other) {
        if (game.gchr_char_type[other] != kind_townsman || !gchr_chk_life(game, other)) continue;
        place_figure(game, other, game.gchr_make_x[other], game.gchr_make_y[other]);
        chr_height_set(game, other);
    }
}

void follow_with_view(gameSystem& game, int c)
{
    if (c != game.scr_hensu[word.controlled]) return;
    // Both calls write the same scr_now_x and scr_now_y, so the figure that has jumped comes last
    // and its position stays there.
    if (game.scr_hensu[word.views] != 0) show_from(game, c ^ 1);
    show_from(game, c);
    // The backup is used up here: another jump without a new backup sets the flag to 0.
    game.player_walk_end_flg = game.player_walk_end_flg_bk;
    game.player_walk_end_flg_bk = 0;
    game.map_rewrite_flg = 1;
    game.scr_flg[flag.view_stays] = 0;
    game.m_ViewMoveX = game.m_ViewMoveY = 0;
    ClearViewPosition(game);
    game.cptDrw |= ask_menu_mark;
    game.scr_flg[flag.snaps_to_steps] = 0;
    send_townspeople_back(game);
}

void take_along(gameSystem& game, int direction)
{
    short& hands = game.scr_hensu[word.party_status];
    if (!(hands & (carries | carried))) return;
    const int load = game.ply_act_num;
    // Number 0 is the carrier itself, so 0 or a number beyond the figures means that nothing is
    // held; both bits are cleared and nothing is placed.
    if (load < 1 || load >= figures) {
        hands &= ~(carries | carried);
        return;
    }
    // A taller load is set higher: one of 24 comes 15 above the y of the carrier, one of 9 level
    // with it.
    place_figure(game, load, game.gchr_x[0], game.gchr_y[0] + 9 - game.gchr_atr_size_y[load]);
    const sbyte facing = static_cast<sbyte>(load == 1 ? direction : way::down);
    game.gchr_muki[load] = game.gchr_move_muki[load] = facing;
    if (is_leader(load)) game.ply_fmov_muki[load] = facing;
}

}

void gctrl_chara_worp(gameSystem& game, int c, int x, int y, int direction)
{
    constexpr int behind[]{_KEY_DIR_LEFT, _KEY_DIR_DOWN, _KEY_DIR_RIGHT, _KEY_DIR_UP};
    const bool player = c == game.plyIdx;
    if (player) {
        fukidasi_ctrl(game, -1);
        // Of the keys in joy_back just the one opposite to the new direction can remain, for
        // direction 0 the left one. The mask with 3 keeps the index within the four entries.
        game.joy_back &= behind[direction & 3];
    }
    if (is_leader(c)) {
        game.old_speed = -1;
        if (player) game.first_suberi_flg = 0;
    }
    forget_scrolling(game, c);
    Place place{x, y, direction};
    place_figure(game, c, x, y);
    go_back_to_kept_place(game, c, place);
    game.gchr_move_muki[c] = game.gchr_muki[c] = static_cast<sbyte>(place.facing);
    chr_height_set(game, c);
    follow_with_view(game, c);
    if (c == 0) take_along(game, place.facing);
    if (player) map_top_obj_chk(game);
}

void chara_worp(gameSystem& game, int x, int y, int direction)
{
    constexpr int wipe_closes = 1;
    // In this phase nothing moves: the target is stored, and the call returns before route and
    // followers are touched.
    if (game.efe_wait_pha == wipe_closes) {
        game.efe_wait_worp_x = static_cast<short>(x);
        game.efe_wait_worp_y = static_cast<short>(y);
        game.efe_wait_worp_muki = static_cast<sbyte>(direction);
        return;
    }
    gctrl_chara_worp(game, game.plyIdx, x, y, static_cast<sbyte>(direction));
    ply_next_pos_init(game);
    fairy_init(game);
    game.scr_flg[flag.steps_outside] = 16;
}

void map_savplace2_chk(gameSystem& game)
{
    const int area = map_stop_area_chk2(game, game.gchr_x[game.plyIdx], game.gchr_y[game.plyIdx]);
    const auto& parts = field_data(game.scr_hensu[word.field]).parts;
    const auto* part = std::ranges::find(parts, area, &NamedArea::area);
    // Counted from 1, so that 0 is left for an area without an entry: the third part gives 3.
    game.scr_hensu[word.place_name_below] = static_cast<short>(part == parts.end() ? 0 : part - parts.begin() + 1);
}
