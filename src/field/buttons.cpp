// The buttons of the field: the action button, the menus, the quick menu and its shortcuts, the change of the leader,
// talking and vehicles.
#include "core/phases.h"
#include "data/pictures.h"
#include "field/actions.h"
#include "field/player.h"
#include "field/routes.h"
#include "field/vehicles.h"
#include "figures/figures.h"
#include "input/input.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// These keys part, reunite or swap the two leaders. part_or_meet takes _KEY_DIR_10, change_leader
// the other three, and hold_back_change_keys strips all four together.
constexpr long change_keys = _KEY_DIR_8 | _KEY_DIR_9 | _KEY_DIR_10 | _KEY_DIR_15;

bool is_zoomed(const gameSystem& game) { return game.layer_zoom[1] != 1; }
bool has_partner(const gameSystem& game) { return game.ply_sub_num == 0 || game.ply_sub_num == 1; }
short& party_status(gameSystem& game) { return game.scr_hensu[word.party_status]; }

// The keys of the action button in all masks at once.
struct ActionKeys {
    // Pointers into the game's own key masks, so the const methods below still change the game.
    std::array<long*, 4> masks;
    explicit ActionKeys(gameSystem& game) : masks{&game.joy, &game.joyTrg, &game.joyAdd, &game.joyAddTrg} {}
    bool have(long keys) const
    {
        return std::ranges::any_of(masks, [&](const long* mask) { return (*mask & keys) != 0; });
    }
    void set(long keys) const
    {
        for (long* mask : masks) *mask |= keys;
    }
    void clear(long keys) const
    {
        // Called with ~0L this empties all four masks, so nothing later in the step sees the
        // press.
        for (long* mask : masks) *mask &= ~keys;
    }
};

// A short press acts when the button is let go, a long one while it is held.
void read_one_button(gameSystem& game)
{
    constexpr int long_press = 20;
    const ActionKeys keys(game);
    if (keys.have(_KEY_DIR_12)) {
        // The raw key is hidden for as long as it is held, since the length of the press is not
        // known yet. Code further down sees _KEY_DIR_12 only once it is let go.
        keys.clear(_KEY_DIR_12 | _KEY_DIR_13);
        // The counter stops at 20, so the long press fires in exactly one step of a hold, and only
        // on foot. Held for 30 steps, it sets _KEY_DIR_10 in the 20th and nothing in the ten
        // after.
        if (game.ply_up_cnt < long_press && ++game.ply_up_cnt == long_press && game.scr_flg[flag.ride] == on_foot)
            keys.set(_KEY_DIR_10);
    } else if (game.ply_up_cnt >= 1) {
        game.ply_up_cnt = 0;
        // For the other leader the release gives nothing back; its press was already turned into
        // _KEY_DIR_17 by prepare_keys.
        if (game.plyIdx != 0) return;
        game.joyTrg |= _KEY_DIR_12;
        game.joy |= _KEY_DIR_12;
    }
}

// Here the two actions have a button each: _KEY_DIR_13 becomes _KEY_DIR_12 and _KEY_DIR_14 becomes
// _KEY_DIR_10. If both are pressed in one step, the first wins. The old _KEY_DIR_12 is cleared
// beforehand, so it can't act by itself in this mode.
void read_two_buttons(gameSystem& game)
{
    const ActionKeys keys(game);
    keys.clear(_KEY_DIR_12);
    if (game.joyTrg & _KEY_DIR_13)
        keys.set(_KEY_DIR_12);
    else if (game.joyTrg & _KEY_DIR_14)
        keys.set(_KEY_DIR_10);
}

// Takes the change keys away while a change is blocked and for four more steps afterwards. Each
// blocked step sets chg_not_cnt back to 4; then it runs 4, 3, 2, 1 with the keys still removed,
// and at 0 they pass again. It has to run after the action button is read, because that may have
// just produced _KEY_DIR_10.
void hold_back_change_keys(gameSystem& game)
{
    constexpr int blocked_steps = 4;
    const bool blocked = party_status(game) & (carries | carried | leader_stays) || game.ply_act_flg == 2 ||
                         game.ply_act_flg == 3 || game.scr_flg[flag.no_change];
    if (!blocked && game.chg_not_cnt < 1) return;
    // game.joy is left as it is, so a held key still shows there.
    for (long* mask : {&game.joyTrg, &game.joyAdd, &game.joyAddTrg}) *mask &= ~change_keys;
    game.chg_not_cnt = blocked ? blocked_steps : game.chg_not_cnt - 1;
}

// Turns the raw keys of this step into the ones the rest of the file tests. The order matters, as
// each stage rewrites masks that the next one reads.
void prepare_keys(gameSystem& game)
{
    game.shared_data.sys_window_flg |= field_control;
    game.genFlg = 0;
    // Must come before the action button is read, which removes _KEY_DIR_12 and _KEY_DIR_13 from
    // the masks.
    if (game.plyIdx == 1 && game.joyTrg & (_KEY_DIR_12 | _KEY_DIR_13)) game.joyTrg |= _KEY_DIR_17;
    game.sys_save[option.two_buttons] ? read_two_buttons(game) : read_one_button(game);
    // While something is carried, or the leader is, the select key stands in for the action key.
    // Done after the button is read, or the new _KEY_DIR_12 would be cleared again.
    if (game.plyIdx == 0 && game.joyTrg & _KEY_DIR_SELECT && ply_status_chk(game, 0)) {
        game.joyTrg &= ~_KEY_DIR_SELECT;
        game.joyTrg |= _KEY_DIR_12;
    }
    hold_back_change_keys(game);
    if (!game.movKey && !game.worpWalk && !(game.joy & DEF_KEY_MOVE)) game.shared_data.menuKeyChk = _KEY_DIR_SOFT1;
    constexpr long ends_zoom = _KEY_DIR_SOFT1 | _KEY_DIR_SOFT2 | _KEY_DIR_1 | _KEY_DIR_2 | _KEY_DIR_3;
    // In a zoomed view the first press of these keys only ends the zoom. It is taken out of joyTrg
    // so that the same press doesn't also trigger a menu there.
    if (is_zoomed(game) && game.joyTrg & ends_zoom) {
        undo_zoom(game);
        game.joyTrg &= ~ends_zoom;
    }
    if (game.menu_open_flg && game.joyTrg & _KEY_DIR_SELECT) {
        // With the quick menu open, select means the entry under the cursor. The entry's key goes
        // into three masks because press_menu_keys looks in different ones: joy and joyTrg for
        // shortcuts, joyOldOffTrg for the top menu.
        const long key = list_key(game.hard_key_now);
        game.joyTrg = (game.joyTrg & ~_KEY_DIR_SELECT) | key;
        game.joy |= key;
        game.joyOldOffTrg |= key;
    }
}

// The shortcuts of the quick menu. Each sounds, and says so when it is still locked.

void press_save(gameSystem& game)
{
    if (game.scr_flg[flag.no_saving] || game.scr_hensu[word.saving_forbidden])
        dialog(game, u"セーブ禁止のエリアです。ストーリーを進めると解除されます。");
    else
        open_save_screen(game);
}

void press_world_map(gameSystem& game)
{
    if (game.scr_flg[flag.world_map_open])
        open_screen(game, phase_travel);
    else
        dialog(game, u"世界地図はストーリー１をクリア後に解放されます。");
}

void press_pot(gameSystem& game)
{
    constexpr int open_from = 85;
    // The lock is tested first, so it holds however far the story has come.
    if (game.sys_save[option.pot_locked])
        dialog(game, u"不正操作により、現在植木鉢メニューはロックされています。");
    else if (game.scr_hensu[word.story] >= open_from)
        open_screen(game, phase_pot);
    else
        dialog(game, u"ストーリー１２を進行すると解放されます。");
}

void press_roulette(gameSystem& game) { open_screen(game, phase_roulette); }
void press_missions(gameSystem& game) { open_screen(game, phase_missions); }

void press_mini_map(gameSystem& game)
{
    sbyte& size = game.sys_save[option.minimap_size];
    ++size;
    // The size runs from 1 to the range option plus 2 and then starts again: with a range of 1 it
    // goes 1, 2, 3, 1. Where isMini50DrawArea is set it stays at 1.
    if (size > game.sys_save[option.minimap_range] + 2 || game.isMini50DrawArea) size = 1;
    save_options(game);
}

// One row of the shortcut table. A null press means that the key is swallowed without a sound or
// an action, as for _KEY_DIR_24.
struct Shortcut {
    long key;
    // True when the key counts only while the quick menu is open; a pad button gets past this.
    bool in_quick_menu;
    void (*press)(gameSystem&);
};
constexpr Shortcut shortcuts[]{{_KEY_DIR_22, false, press_save},    {_KEY_DIR_3, true, press_world_map},
                               {_KEY_DIR_4, true, press_pot},       {_KEY_DIR_24, true, nullptr},
                               {_KEY_DIR_29, true, press_roulette}, {_KEY_DIR_25, true, press_missions},
                               {_KEY_DIR_20, false, press_mini_map}};

bool has_mini_map(const gameSystem& game)
{
    return game.map_size_x != 0 && game.shared_data.all_img[image_slot::mini_map] != -1;
}

// True when a key belongs to a menu or a shortcut.
bool press_menu_keys(gameSystem& game)
{
    // The same pad button has two meanings: with the quick menu open it closes it, otherwise it is
    // the shortcut to the world map.
    const bool pad = Input_GetButtonDown(game, pad_map), open = game.menu_open_flg;
    const bool by_key = open && game.joyTrg & _KEY_DIR_SOFT1; // the quick menu forgets keys before they are released
    const bool opens_menu = by_key || game.joyOldOffTrg & (_KEY_DIR_SOFT1 | _KEY_DIR_26);
    // A key that is merely held is also claimed, so it reaches nothing else before the menu opens.
    // When the top menu is forbidden, the key falls through to the tests below.
    if ((opens_menu || game.joy & _KEY_DIR_SOFT1) && !game.scr_flg[flag.no_top_menu]) {
        if (opens_menu) open_top_menu(game);
        return true;
    }
    if ((game.joy | game.joyTrg) & (_KEY_DIR_SOFT2 | _KEY_DIR_2 | _KEY_DIR_23) || (pad && open)) {
        // _KEY_DIR_23 counts from joy, the other two only when newly pressed.
        const bool pressed = game.joyTrg & (_KEY_DIR_SOFT2 | _KEY_DIR_2) || game.joy & _KEY_DIR_23;
        if (pressed || pad) toggle_quick_menu(game);
        return true;
    }
    const bool pad_corner = Input_GetButtonDown(game, pad_mini_map);
    for (const Shortcut& shortcut : shortcuts) {
        const bool by_pad = (pad && shortcut.key == _KEY_DIR_3) || (pad_corner && shortcut.key == _KEY_DIR_20);
        // A held shortcut key still matches here and ends the search, but the shortcut itself runs
        // only on a new press or from the pad.
        if (!by_pad && (!(game.joy & shortcut.key) || (shortcut.in_quick_menu && !open))) continue;
        // Without a map to show, the key is used up silently and the saved size stays the same.
        if (shortcut.key == _KEY_DIR_20 && !has_mini_map(game)) return true;
        if (shortcut.press && (by_pad || game.joyTrg & shortcut.key)) {
            snd_req_sub(game, confirm_sound, 1);
            shortcut.press(game);
        }
        return true;
    }
    return false;
}

// The two leaders part, meet and change.

bool both_can_lead(const gameSystem& game)
{
    // Clearing the lowest bit leaves 0 for members 0 and 1 alone. Member 2 stays 2, and an empty
    // place of -1 becomes -2, so both fail.
    const auto leads = [&](int place) { return (game.scr_hensu[word.party_order[place]] & ~1) == 0; };
    return has_partner(game) && leads(0) && leads(1);
}

// One key does both: standing together, the partner is told to wait; standing apart, the two join
// again if they are near enough. True means the key was used up, which ends the step in
// press_buttons.
bool part_or_meet(gameSystem& game)
{
    constexpr int pause = 7, meets_within = 60;
    if (!((game.joyAdd | game.joyAddTrg) & _KEY_DIR_10)) return false;
    // last_sepa_cnt is a pause shared with change_leader, so parting and changing can't follow
    // each other at once.
    if (party_status(game) & partner_stays || !both_can_lead(game) || game.last_sepa_cnt != 0) return false;
    const bool apart = party_status(game) & partner_apart;
    // Too far away to meet: the key is used up, but there is no sound and no pause.
    if (apart && chr_dis_get(game, game.plyIdx, game.ply_sub_num) >= meets_within) return true;
    if (apart) {
        party_status(game) = static_cast<short>(party_status(game) & ~partner_apart);
    } else {
        ply_act_init(game, game.plyIdx, action_wait_here);
        game.gchr_muki[game.ply_sub_num] = way::down;
    }
    game.last_sepa_cnt = pause;
    snd_req_sub(game, confirm_sound, 1);
    return true;
}

bool press_system_window(gameSystem& game)
{
    if (!(game.joyTrg & _KEY_DIR_MENU)) return false;
    snd_req_sub(game, cursor_sound, 1);
    hide_banner(game);
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    game.shared_data._selNum = -1;
    game.shared_data.syswindow_key_on_wait = 1;
    // Takes back the bit that prepare_keys sets at the start of the step.
    game.shared_data.sys_window_flg &= ~field_control;
    return true;
}

void put_down(gameSystem& game)
{
    if (stands_on_moving_floor(game)) return;
    game.last_sepa_cnt = 6;
    ply_act_init(game, game.plyIdx, action_put_down);
    snd_req_sub(game, confirm_sound, 1);
    ActionKeys(game).clear(~0L);
}

constexpr int leader_changed = 10;

// 0 or leader_changed when the keys were for this, -1 otherwise.
int change_leader(gameSystem& game)
{
    const long keys = game.joyAddTrg & change_keys;
    // Exactly one change key must be newly pressed. Two at once match none of these values and are
    // left for the later tests.
    if (keys != _KEY_DIR_8 && keys != _KEY_DIR_9 && keys != _KEY_DIR_15) return -1;
    if (game.worpWalk || game.last_sepa_cnt != 0) return -1;
    const int status = party_status(game);
    // Answering 0 instead of -1 uses up the key, so that a refused change doesn't turn into a step
    // or a talk.
    if (status & leader_stays || !both_can_lead(game) || game.scr_flg[flag.no_change]) return 0;
    const bool carrying = (status & carries && !(status & partner_stays)) || status & carried;
    if (game.joyTrg & _KEY_DIR_10 && carrying) return put_down(game), 0;
    // Leader 0 hands over with _KEY_DIR_9, leader 1 with _KEY_DIR_8, and _KEY_DIR_15 works for
    // both. The key of the one already leading does nothing.
    const long to_the_other = game.plyIdx == 0 ? _KEY_DIR_9 : _KEY_DIR_8;
    if (status & partner_stays || !(keys & (to_the_other | _KEY_DIR_15))) return 0;
    game.last_sepa_cnt = 6;
    ply_main_chg(game);
    if (game.continue_flg == 2)
        game.last_sepa_cnt = 20;
    else
        sp_chr_save(game);
    // Without this the press that made the change would still be in the masks for the new leader.
    ActionKeys(game).clear(~0L);
    snd_req_sub(game, confirm_sound, 1);
    return leader_changed;
}

// Vehicles of the world map.

void board(gameSystem& game, int event)
{
    constexpr int rises = 6;
    start_event(game, event);
    game.air_ship_ofy = 0;
    game.air_ship_addy = rises;
}

void board_vehicle_ahead(gameSystem& game)
{
    // The reach is counted from 1 and the vehicles from 0, hence the minus one here and the plus
    // one in the lookups below.
    const int vehicle = reach(game, reach_vehicle) - 1;
    if (vehicle == vehicle_airship && world_flg_ride_map_get(game, vehicle + 1)) board(game, event_board_airship);
    if (vehicle == vehicle_airship_2 && world_flg_ride_map_get(game, vehicle + 1)) board(game, event_board_airship_2);
}

void leave_ship(gameSystem& game)
{
    if (!ship_oriru_chk(game) || game.scr_flg[flag.ride] != by_ship) return;
    start_event(game, event_leave_ship);
    leave_vehicle_here(game, vehicle_ship);
}

// Starts the descent only if both checks pass. The position is corrected first, then the negative
// speed takes the ship down, the opposite of the 6 in board. ship_btn_ctrl tests the same two
// checks, so change them together or the button will promise something else.
void land(gameSystem& game)
{
    constexpr int sinks = -6;
    if (!airship_oriru_chk(game, 2) || !airship_oriru_chk(game, 0)) return;
    airship_ori_pos_hosei(game);
    game.air_ship_addy = sinks;
}

// Flying comes before sailing, and boarding is tried only when neither holds.
void use_vehicle(gameSystem& game)
{
    if (!IsWorldMap(game)) return;
    if (flies(game)) return land(game);
    sails(game) ? leave_ship(game) : board_vehicle_ahead(game);
}

// Talking.

void face_each_other(gameSystem& game, int talker)
{
    // Directions run from 0 to 3, so adding 2 and masking with 3 gives the opposite one: 0 becomes
    // 2, and 3 becomes 1. With -1 there is no direction to oppose, and the player's facing is
    // worked out from the two positions, unless it already matches its movement.
    const int p = game.plyIdx, turned = talk_dir_chk(game, talker, p);
    game.gchr_talk_flg[talker] = static_cast<sbyte>(turned);
    int facing = (turned + 2) & 3;
    if (turned == -1) {
        if (game.gchr_move_muki[p] == game.gchr_muki[p]) return;
        facing = move_muki_get(game.gchr_x[p], game.gchr_y[p], game.gchr_x[talker], game.gchr_y[talker]);
    }
    game.gchr_muki[p] = game.gchr_move_muki[p] = static_cast<sbyte>(facing);
}

void talk(gameSystem& game, int talker)
{
    game.jidou_muki = -1;
    // Nobody to talk to, or already riding: the press goes to the vehicles instead.
    if (talker < 0 || game.scr_flg[flag.ride]) return use_vehicle(game);
    if (game.gchr_rinsetu_idx != -1) {
        constexpr int is_faced = 2;
        if (game.gchr_spc_type[game.gchr_rinsetu_idx] == is_faced)
            game.gchr_muki[game.plyIdx] = static_cast<sbyte>(talk_dir_chk(game, game.plyIdx, talker));
        // Cleared before the scene is tried, so it is gone even if none starts.
        game.gchr_rinsetu_idx = -1;
    }
    // Set before the script is asked, so it names the leader whether or not a scene begins.
    game.scr_hensu[word.event_character] = static_cast<short>(game.plyIdx);
    if (!Scr_event_go_chk_sub(game, talker, 0)) return;
    // Undoes the 1 that check has set, now that a scene has taken the press.
    game.genFlg = 0;
    game.gchr_talk_id = talker;
    face_each_other(game, talker);
    hide_banner(game);
}

// What was tapped, or whoever answers for it: a box may have a scene of its own in front.
bool walked_up_to(const gameSystem& game, int talker)
{
    const int tapped = game.ply_next_talk_id;
    // The tapped id is used as an index below, so it must lie within the figures.
    if (talker < 0 || tapped < 0 || tapped >= figures) return false;
    return tapped == talker ||
           (game.gchr_x[tapped] == game.gchr_x[talker] && game.gchr_y[tapped] == game.gchr_y[talker]);
}

// Decides whether this step is a check or a walk. Keys count anywhere; a tapped target counts only
// once the player stands exactly on a cell in both directions, or has been stuck for more than one
// step.
bool checks(const gameSystem& game, int talker)
{
    if (game.joyTrg & (_KEY_DIR_12 | _KEY_DIR_13 | _KEY_DIR_17) || game.joy & _KEY_DIR_SELECT || game.magTrg)
        return true;
    const int p = game.plyIdx;
    const bool on_cell = game.gchr_x[p] % cell_size == 0 && game.gchr_y[p] % get_ROUTE_CEL_SIZE(game) == 0;
    const bool in_the_way = game.route_stuck > 1; // whoever walks about may stop one anywhere
    return walked_up_to(game, talker) && (on_cell || in_the_way);
}

void check(gameSystem& game, int talker)
{
    if (is_zoomed(game)) {
        undo_zoom(game);
        // Drops the walking target too, so the press that ends the zoom does nothing else.
        return ply_next_pos_init(game);
    }
    game.genFlg = 1;
    // The action key leaves genFlg at 1 and starts no talk here.
    if (game.joyTrg & _KEY_DIR_12) return;
    // Holding select is enough to get past checks, but talking needs a fresh press. With the quick
    // menu open, select belongs to the menu.
    const bool pressed = (game.joyNowTrg & _KEY_DIR_SELECT || game.magTrg) && !game.menu_open_flg;
    if (pressed || walked_up_to(game, talker)) talk(game, talker);
}

void walk_or_slide(gameSystem& game)
{
    if (!(game.gchr_flg[game.plyIdx] & figure_gives_way)) game.genFlg = 1;
}

}

// Handles one step in a fixed order: menus, parting, the system window, the change of leader, then
// checking or walking. The first that claims the keys ends the step. The answer is 10 if the
// leader changed and 0 otherwise.
int press_buttons(gameSystem& game, int talker)
{
    prepare_keys(game);
    // The keys are prepared even during such movement, so the long press and the change block keep
    // counting.
    if (game.movKey) return walk_or_slide(game), 0;
    // While the player walks to a target, menu keys are not looked at.
    if (!has_target(game) && press_menu_keys(game)) return 0;
    if (part_or_meet(game) || press_system_window(game)) return 0;
    if (const int answer = change_leader(game); answer != -1) return answer;
    checks(game, talker) ? check(game, talker) : walk_or_slide(game);
    return 0;
}

// What the button for vehicles would do here.
void ship_btn_ctrl(gameSystem& game, int vehicle)
{
    // The enum is local, so outside this function the field is just a number from 0 to 3.
    enum { none, get_off, board_airship, board_other };
    game.ship_btn_ctrl_typ = none;
    if (!IsWorldMap(game)) return;
    if (flies(game))
        game.ship_btn_ctrl_typ = airship_oriru_chk(game, 2) && airship_oriru_chk(game, 0) ? get_off : none;
    else if (sails(game))
        game.ship_btn_ctrl_typ = ship_oriru_chk(game) ? get_off : none;
    else
        game.ship_btn_ctrl_typ = vehicle == 1 || vehicle == 3 ? board_other : vehicle == 2 ? board_airship : none;
}
