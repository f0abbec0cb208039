// Opcodes that act on the game. They read the parameters that the last block left in `makParDat`.
#include "core/table.h"
#include "core/text.h"
#include "data/items.h"
#include "data/new_pieces.h"
#include "data/treasure.h"
#include "extras/extras.h"
#include "field/field.h"
#include "field/maps.h"
#include "field/vehicles.h"
#include "figures/figures.h"
#include "menu/menu.h"
#include "party/party.h"
#include "party/shop.h"
#include "render/render.h"
#include "script/cast.h"
#include "script/events.h"
#include "script/machine.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Marks "no item" in a cell of 16 bits: `item_opcode` accepts it as its item, and a find that is
// no item reports it back.
constexpr int not_in_a_cell = 65535;

int parameter(const gameSystem& game, int i) { return row_or(game.makParDat, i); }

}

// The number of parameters selects the form: none for the current field and place, one for a map,
// three for a spot on this map, four for a spot on a given map. Two parameters set no target. The
// number given to `go_on` is the size of the operands, two bytes each.
Flow warp_opcode(gameSystem& game)
{
    constexpr int keeps_walk = 99;
    worp_chr_clr(game);
    forget_taps(game);
    // A player without hit points is not moved, but the opcode is still passed, so the script does
    // not hang on it.
    if (game.gchr_hp[game.plyIdx] == 0) return go_on(game, 2);

    efe_wait_set(game, 1);
    game.worpPosX = -1;
    game.worpFlg = value_operand(game, 0) == keeps_walk ? 3 : 4;
    short& leaves = game.scr_hensu[word.exit_request];
    const int first = parameter(game, 0);
    switch (std::min(game.makParCnt, 4)) {
    case 0:
        // A field has four map numbers, one for each place: field 12 with place 1 is map 49.
        game.worpMap = game.scr_hensu[word.field] * 4 + game.scr_hensu[word.place];
        leaves = exit_to_map;
        break;
    case 1:
        // Parameters are signed bytes: 192 to 196.
        if (first >= -64 && first <= -60) {
            // As a signed byte 192 reads as -64. These values ask for a hold and leave `worpMap`
            // as it was.
            leaves = exit_hold;
        } else {
            game.worpMap = first;
            leaves = exit_to_map;
        }
        break;
    // Stays on the map, so the figure is moved at once and no exit is requested.
    case 3: chara_worp(game, first, parameter(game, 1), parameter(game, 2)); break;
    case 4:
        game.worpPosX = first;
        game.worpPosY = parameter(game, 1);
        game.worpMuki = parameter(game, 2);
        game.worpMap = parameter(game, 3);
        leaves = exit_to_map;
        break;
    }
    return go_on(game, 2);
}

Flow walk_opcode(gameSystem& game)
{
    // Until the walk reports its end the same opcode runs again, and the script waits here.
    return chr_mov_ctrl(game, place_operand(game, 0)) ? go_on(game, 2) : run_again(game);
}

Flow item_opcode(gameSystem& game)
{
    const int item = value_operand(game, 0);
    // The count is set before `item_chk`, which gets only the item and the mode as arguments.
    game.item_chk_cnt = value_operand(game, 4);
    if (item == not_in_a_cell)
        game.scr_hensu[word.item_handled] = 0;
    else
        game.scr_flg[flag.item_done] = item_chk(game, item, value_operand(game, 2));
    return go_on(game, 6);
}

namespace {

// The number of the message that answers an event, from its parameters.
int message_code(const gameSystem& game)
{
    // With other figure 27, parameter 3 alone gives 3027, and parameters 3 and 45 give 3045. Three
    // parameters, or four whose flag test holds, go on to the sum at the end: 1, 5 and 7 give
    // 40507.
    const int p0 = parameter(game, 0), p1 = parameter(game, 1), p2 = parameter(game, 2);
    constexpr int nobody = 200, not_now = 8888;
    const int other = game.scr_hensu[word.event_other];
    switch (std::min(game.makParCnt, 4)) {
    case 0: return other == nobody ? 0 : other % 1000;
    case 1: return p0 * 1000 + (other == nobody ? 0 : other % 1000);
    case 2: return p0 * 1000 + p1 % 1000;
    case 4: {
        // The third parameter does double duty: it is the flag to test and also supplies the last
        // two digits. A fourth parameter of 0 wants the flag clear, another value wants it to be
        // 1, 2 or 4; if that fails, the code is 8888.
        const int is = row_or(game.scr_flg, p2);
        const bool holds = parameter(game, 3) != 0 ? is == 1 || is == 2 || is == 4 : is == 0;
        if (!holds) return not_now;
    }
    }
    return 30000 + p0 * 10000 + p1 * 100 + p2 % 100;
}

}

Flow place_code_opcode(gameSystem& game)
{
    constexpr int wants_item = 6666;
    int code = message_code(game);
    if (value_operand(game, 0) == wants_item) {
        const int handled = game.scr_hensu[word.item_handled];
        // High and low byte of the handled item word become separate digits: 0x020F gives 20000 +
        // 2000 + 15 = 22015.
        code = 20000 + (handled >> 8) * 1000 + (handled & 255);
    }
    // A code that does not fit 16 bits, such as 70000, goes to `scr_work32` and the operand is
    // left alone. Smaller codes go to the operand, and the 0 here shows that the wide one is not
    // in use.
    game.scr_work32 = code > 65535 ? code : 0;
    if (game.scr_work32 == 0) store_operand(game, 0, code);
    return go_on(game, 2);
}

namespace {

// What a box gives, as its message tells it.
struct Find {
    int kind; // for the scripts: 0 to 3 items, 5 gold, 6 coins, 10 nothing, 11 an encounter
    int icon, colour;
    std::u16string text;
    // The defaults serve gold and coins: their amount is already in the text, and no item number
    // goes to the script.
    int shown = 1, cell = not_in_a_cell;
};

constexpr int nothing_inside = 3000, encounter_inside = 4001, no_icon = -1;

std::u16string counted(int amount, std::u16string_view before, std::u16string_view unit)
{
    // An empty text for 0 keeps the message from naming a gain of nothing.
    return amount == 0 ? std::u16string{}
                       : std::u16string(before) + get_str_large_num(amount, 1) + std::u16string(unit);
}

// Gold or coins: full, or nothing at all, is told by `item_state`.
void state_amount(gameSystem& game, int gain, bool too_many, bool only_asks)
{
    // 3 is no gain, 2 is more than fits, 1 is anything else. Too many is told only while asking;
    // when the box is really opened, the sum is cut to the limit and the state is 1.
    game.scr_flg[flag.item_state] = gain == 0 ? 3 : only_asks && too_many ? 2 : 1;
}

Find take_coins(gameSystem& game, const TreasureBox& box, bool only_asks)
{
    constexpr int purse = 481, most = 9999;
    // An `extra` of 0 counts as 1, and the count of item 481 adds further shares: amount 5 with
    // one of them held gives 10. With 9995 coins held, the total then stops at 9999.
    const int gain = box.amount * std::max<int>(box.extra, 1) * (get_have_item_num(game, purse, 1) + 1);
    const int held = sint_get(game.scr_hensu, word.guild_coins);
    state_amount(game, gain, held + gain > most, only_asks);
    if (!only_asks) sint_set(game.scr_hensu, word.guild_coins, std::min(held + gain, most));
    return {6, 824, 14, counted(gain, u"ギルドコイン ", u" 枚")};
}

Find take_gold(gameSystem& game, const TreasureBox& box, bool only_asks)
{
    constexpr long most = 99999999;
    const int gain = box.amount * std::max<int>(box.extra, 1);
    const long held = sint_get(game.scr_hensu, word.gold);
    state_amount(game, gain, held + gain > most, only_asks);
    // Works on the same rule as the coins but without item 481. Asking changes the state and text,
    // not the gold.
    if (!only_asks) sint_set(game.scr_hensu, word.gold, static_cast<int>(std::min(held + gain, most)));
    return {5, 823, 14, counted(gain, u"", u" ＧＯＬＤ")};
}

// The piece itself is given by the script, from this record.
Find find_piece(gameSystem& game, const TreasureBox& box, int kind)
{
    const int item = box.content;
    const bool weapon = kind == item_kind::weapon;
    auto& record = weapon ? game.tbox_wep_param : game.tbox_amr_param;
    record.fill(0);
    record[1] = box.extra;
    // Tells whether the piece has anything beyond its base item. Element 1 is `extra`, and pairs
    // of kind and level follow from element 2: the second slot fills 4 and 5.
    record[0] = box.extra != 0 || !box.slots.empty();
    for (std::size_t i = 0; i < box.slots.size(); ++i) {
        record[2 + 2 * i] = box.slots[i].kind;
        record[3 + 2 * i] = box.slots[i].level;
    }
    // Only slots with a level other than 0 count, from 0 to 3, and the count selects both the
    // colour and the form of the name.
    const int slots = (record[3] != 0) + (record[5] != 0) + (record[7] != 0);
    item_chk(game, item, 2);
    return {weapon                           ? 1
            : kind == item_kind::body_armour ? 2
                                             : 3,
            get_item_icon(item),
            row(col_idx_tbl, slots),
            weapon ? get_wep_name_code(item, record[1], slots, 1) : get_amr_name_code(item, record[1], slots, 1),
            box.amount,
            item};
}

// `open_box` has checked that the content is a row of the item table. Weapons and armour branch
// off because their record of slots must be filled; other items need only an amount.
Find find_item(gameSystem& game, const TreasureBox& box)
{
    const int item = box.content, kind = row(item_dat_tbl, item).kind;
    if (kind == item_kind::weapon || kind == item_kind::body_armour || kind == item_kind::head_armour)
        return find_piece(game, box, kind);
    game.item_chk_cnt = box.amount;
    item_chk(game, item, 3);
    const int group = get_item_group(item);
    // The group serves twice, as the kind for the scripts and, with 10 added, as the colour.
    return {group, get_item_icon(item), group + 10, std::u16string(row(item_nam_tbl, item)), box.amount, item};
}

// The special contents are tested before the item table, and whatever is neither special nor a row
// of that table is taken as gold.
Find open_box(gameSystem& game, const TreasureBox& box, bool only_asks)
{
    if (box.content == nothing_inside) {
        if (only_asks) game.scr_flg[flag.item_state] = 1;
        return {10, no_icon, 10, {}, box.amount};
    }
    if (box.content == box_content::guild_coins) return take_coins(game, box, only_asks);
    if (box.content == encounter_inside) {
        // For an encounter the amount is the number of the battle. The message flag that
        // `treasure_opcode` has just set is taken back, and `extra` reaches the script lowered by
        // one: 3 becomes 2, and 0 stays 0.
        game.scr_hensu[word.battle_id] = box.amount;
        game.scr_tbox_msg_flg = 0;
        game.scr_flg[flag.item_state] = 2;
        return {11, no_icon, 10, {}, box.amount, std::max(box.extra - 1, 0)};
    }
    if (box.content >= 0 && box.content < static_cast<int>(item_dat_tbl.size())) return find_item(game, box);
    return take_gold(game, box, only_asks);
}

void mark_open(gameSystem& game)
{
    constexpr int boxes_opened = 1267, boxes_of_a_map = 32;
    const int field = game.scr_hensu[word.field], box = game.eve_chr_num - game.tboxIdx;
    // A treasure event can also start from a figure that is no box. Its index then falls outside
    // the map's boxes, and nothing is marked or counted.
    if (box < 0 || box >= boxes_of_a_map || box >= get_map_item_cnt(field)) return;
    tbox_open(game, field, box);
    Update_Counter(game, boxes_opened, 1);
    tbx_open_set(game, game.eve_chr_num);
    for (const int mission : {26, 46}) PanelMissionCounterAdd(game, mission, 1);
}

}

// Can run twice for one box: with 99 in `flag.box_kind` it only prepares the message and state,
// otherwise it gives the content, marks the box and reports the item. The same flag then receives
// the kind found, so the script must write 99 again for another question.
Flow treasure_opcode(gameSystem& game)
{
    constexpr int only_asked = 99, found_jingle = 14;
    if (parameter(game, 0) < 0 || parameter(game, 0) >= static_cast<int>(tbox_data.size())) {
        script_fault(game, game.scr_idx - 1, "a treasure box that no table has");
        return Flow::yield;
    }
    const TreasureBox& box = row(tbox_data, parameter(game, 0));
    // Read before the flag is overwritten below. An encounter is carried out even when the script
    // only asks.
    const bool only_asks = game.scr_flg[flag.box_kind] == only_asked && box.content != encounter_inside;

    // Must come before `open_box`, which clears it for an encounter.
    game.scr_tbox_msg_flg = 1;
    const Find find = open_box(game, box, only_asks);
    game.item_col_idx2 = find.icon;
    game.item_col_idx = find.colour;
    game.code_put_work_str[0] = find.text;
    game.code_put_work[0] = find.shown;
    // Must come before `TboxMsgModeSet`, which reads the amount from this word.
    game.scr_hensu[word.encounter_id] = static_cast<short>(find.shown);
    game.scr_flg[flag.box_kind] = static_cast<sbyte>(find.kind);
    TboxMsgModeSet(game, find.cell);

    if (!only_asks) {
        // An encounter or a gain of 0 gets the plain confirm sound in place of the jingle.
        const bool empty = find.kind == 11 || game.scr_flg[flag.item_state] == 3;
        snd_req_sub(game, empty ? confirm_sound : found_jingle, empty ? 1 : 3);
        mark_open(game);
        store_operand(game, 0, find.cell);
    }
    return go_on(game, 2);
}

Flow table_entry_opcode(gameSystem& game)
{
    // Entries are two bytes wide, so index 3 is read 6 bytes after the start of the table.
    store_operand(game, 0, get_scr_code(game, place_operand(game, 2) + 2 * value_operand(game, 4), Operand::position));
    return go_on(game, 6);
}

Flow parameter_opcode(gameSystem& game)
{
    const int i = value_operand(game, 0);
    // An index past the parameters that were given leaves the target unchanged, so a script can
    // put a default there first.
    if (i < game.makParCnt) store_operand(game, 2, parameter(game, i));
    return go_on(game, 4);
}

// The first run starts the wipe, later runs move it on, and the script waits until its end is
// reported.
Flow wipe_opcode(gameSystem& game)
{
    if (game.efe_draw_flg == 0) {
        efe_set(game, value_operand(game, 0), value_operand(game, 2), value_operand(game, 4), value_operand(game, 6),
                value_operand(game, 8));
        return run_again(game);
    }
    if (!(disp_efe_ctrl(game) & 1)) return run_again(game);
    // Without this reset the next wipe opcode would find the flag set and not start its own wipe.
    game.efe_draw_flg = 0;
    return go_on(game, 10);
}

Flow music_opcode(gameSystem& game)
{
    // 9996 to 9999 are commands, other numbers are pieces of music. 9997 notes the music that was
    // last asked for, and 9996 brings it back later.
    enum { play_kept = 9996, keep, play_maps, silence };
    const int number = value_operand(game, 0);
    switch (number) {
    case play_kept: bgm_req(game, game.scr_snd_memo); break;
    case keep: game.scr_snd_memo = last_music(game); break;
    case play_maps: map_bgm_req_set(game); break;
    case silence: snd_stop(game, 0); break;
    default: bgm_req(game, number);
    }
    return go_on(game, 2);
}

Flow sound_opcode(gameSystem& game)
{
    constexpr int by_parameter = 5555, last = 75;
    int number = value_operand(game, 0);
    // Parameters are signed bytes; the mask turns -56 back into 200. Numbers above 75 pass without
    // a sound.
    if (number == by_parameter) number = parameter(game, 0) & 255;
    if (number <= last) snd_req_sub(game, number, 1);
    return go_on(game, 2);
}

Flow event_table_opcode(gameSystem& game)
{
    enum { due_events, treasure_events };
    const int place = place_operand(game, 2), mode = value_operand(game, 0);
    // The lists must be built by this opcode before they can be searched: `chk_event` finds
    // nothing for a map whose list is still empty.
    if (place >= 0 && mode == due_events) make_eve_field_map_tbl(game, place);
    if (place >= 0 && mode == treasure_events) makeItemNumTbxTbl(game);
    return go_on(game, 4);
}

namespace {

// Getting on and off the world's vehicles.
void follow_ride(gameSystem& game, int place, int value)
{
    const int facing = game.gchr_muki[game.plyIdx];
    // The caller has already stored the new flag. For the parked flags this still tells which
    // vehicle the player is leaving, so only that one is turned.
    const int ride = game.scr_flg[flag.ride];
    // Figure 2 must stand inside an enclosing figure. Index 0 does not count, nor does -1 for
    // none.
    if (place == flag.ride && value == by_airship && kakoi_hit_chk(game, 2) >= 1) {
        game.air_ship_ofy = 0;
        game.air_ship_addy = 6;
        bgm_req(game, 0);
    }
    if (place == flag.parked_ship && value == 1 && ride == by_ship) turn_vehicle(game, vehicle_ship, facing);
    if (place == flag.parked_airship && value == 1 && ride == by_airship) turn_vehicle(game, vehicle_airship, facing);
}

}

Flow set_flag_opcode(gameSystem& game)
{
    const int place = value_operand(game, 0), value = value_operand(game, 2), event = place - flag.events_done;
    if (place >= static_cast<int>(game.scr_flg.size())) {
        script_fault(game, game.scr_idx - 1, "a flag that does not exist");
        return Flow::yield;
    }
    const bool ends_event = event >= 0 && event < flag.events_done.length;
    // Clearing an event's flag is allowed for all events, but marking one as done needs the
    // consent of `flg_eve_sys_set_chk`. The flag is then left as it was, and the steps below still
    // run.
    if (!ends_event || value == 0 || flg_eve_sys_set_chk(event)) game.scr_flg[place] = static_cast<sbyte>(value);
    if (place == flag.item_done) { // also turns the figure of the event
        sbyte& facing = game.gchr_muki[std::clamp(game.eve_chr_num, 0, 189)];
        // One step back through the four directions: 2 becomes 1, and 0 wraps to 3.
        facing = static_cast<sbyte>((facing - 1) & 3);
    }
    if (place == flag.parked_ship || place == flag.parked_airship2) scr_flg_set(game, place, value);
    follow_ride(game, place, value);
    // Figures may depend on flags, so a check of them is requested. The flag of the running event
    // is exempt.
    if (place != flag.event_runs) game.chrMakChk = true;
    return go_on(game, 4);
}

namespace {

// Turns a command into the value to store: 2 stays 2, 14 gives the first parameter plus 30000, 3
// rolls, and other commands give 0.
int dice_value(gameSystem& game, int value)
{
    switch (value) {
    case 2: return 2;
    case 14: return parameter(game, 0) + 30000;
    // The upper limit is included: a limit of 5 gives 0 to 5. A negative limit counts as 0, which
    // keeps the divisor at 1 or more.
    case 3: return srnd(game) % (std::max<int>(game.scr_hensu[word.random_most], 0) + 1);
    default: return 0;
    }
}

// The command has already been stored in `word.event_message`; the checks called here replace it
// with the waiting message or `no_event`. 2 tries the event that is due, 1 searches for one, and 0
// ends the message.
void answer_message_event(gameSystem& game, int value)
{
    if (value == 2) eve_msg_go_chk_sub(game, game.scr_hensu[word.event_due]);
    if (value == 1 && !eve_msg_go_chk(game)) clearMapInEveTyp(game); // no scene that would show the player
    if (value != 0) return;
    game.scr_hensu[word.event_due] = no_event;
    eve_msg_go_chk_sub(game, no_event);
    // `map_msg_eve` still names the event found by the last search, as the lines above reset only
    // the words. If that was `no_event`, nothing is marked.
    flg_eve_sys_set(game, game.map_msg_eve);
}

}

Flow set_word_opcode(gameSystem& game)
{
    constexpr int find_event = 9998;
    // The operand is taken raw because it is the number of the word to write, not a word to read.
    const int place = raw_operand(game, 0);
    int value = value_operand(game, 2);
    if (place >= static_cast<int>(game.scr_hensu.size())) {
        script_fault(game, game.scr_idx - 1, "a variable that does not exist");
        return Flow::yield;
    }
    // Must happen before the store, so that the word receives the roll and not the command.
    if (place == word.random_value) value = dice_value(game, value);
    game.scr_hensu[place] = static_cast<short>(value);

    if (place == word.event_due && value == find_event) {
        // The 9998 just stored is replaced by the event found, or by `no_event`. The map to search
        // is read from `word.wipe_colour`, so the script has to put it there first.
        const int event = chk_event(game, game.scr_hensu[word.wipe_colour]);
        game.scr_hensu[word.event_due] = static_cast<short>(event);
    }
    if (place == word.shop_open_mode) menu_shop_init(game, value, parameter(game, 0));
    if (place == word.event_message) answer_message_event(game, value);
    game.chrMakChk = true;
    return go_on(game, 4);
}
