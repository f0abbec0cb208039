/*
 * Finds the event that a figure, a treasure box or a map's conditions call for, and registers it
 * in the script's words and flags. For figures the way in is `Scr_event_go_chk_sub`: a closed box
 * supplies its own parameters, while other figures are looked up in the map's event list, where a
 * message event also needs a due event whose message exists. What happens on entering a map and
 * the warp that a message asks for work as requests: each waits in a flag or field that is cleared
 * when it is handled, so that it acts once.
 */
#include "script/events.h"

#include "core/table.h"
#include "data/fields.h"
#include "data/roles.h"
#include "data/story_guards.h"
#include "data/treasure.h"
#include "field/field.h"
#include "figures/figures.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/conditions.h"
#include "script/image.h"
#include "script/messages.h"
#include "sound/sound.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int events = 170;

// Leaves the same kind of parameters that a block of the list would: the box number first, by
// which `treasure_opcode` finds the table row again, then content and amount.
void take_box(gameSystem& game, int character)
{
    const int box = game.gchr_para1[character];
    const TreasureBox data = row_or(tbox_data, box);
    game.makParDat[0] = static_cast<short>(box);
    game.makParDat[1] = data.content;
    game.makParDat[2] = data.amount;
    game.makParCnt = 3;
}

// Its kind, 0 when the map's list has none for this figure now.
int find_event(gameSystem& game, bool only_asks)
{
    const int block = scr_action_chk_sub(game, game.scr_hensu[word.event_list], event_list, only_asks);
    if (block < 0) return 0;
    const int kind = get_byte_code(game, block + 1);
    // Parameters left from an earlier block would otherwise reach the story event. `set_par_flg`
    // keeps them.
    if (kind == event_story && game.set_par_flg == 0) game.makParCnt = 0;
    // The check also writes the due event and the waiting message, even when the caller only asks.
    if (kind == event_message && !eve_msg_go_chk(game)) return 0;
    return kind;
}

void setMapInEveTyp(gameSystem& game, EMapInEveTyp type)
{
    if (type != EMapInEveTyp::FadeOut && type != EMapInEveTyp::FadeOutHideName) return;
    game.scr_flg[flag.fades_in] = 1;
    game.efe_wait_pha = 0;
    if (type == EMapInEveTyp::FadeOutHideName) game.map_name_cancel = 1;
}

// Puts the marker on the world map at the sign of a field, turned from cells into pixels. 999
// stands for the field in `word.field`; numbers below 1 or past the table leave the old position.
void set_map_pos(gameSystem& game, int place)
{
    constexpr int this_field = 999;
    const int number = place == this_field ? game.scr_hensu[word.field] : place;
    if (number < 1 || number >= static_cast<int>(fields.size())) return;
    const MapCell at = fields[static_cast<std::size_t>(number)].travel.sign;
    game.scr_hensu[word.world_x] = static_cast<short>(at.x * cell_size);
    game.scr_hensu[word.world_y] = static_cast<short>(at.y * cell_size);
}

}

// With a `mode` other than 0 it only asks: it answers true before anything is started, but the
// search start, the other figure and the player's position have been written by then.
bool Scr_event_go_chk_sub(gameSystem& game, int character, int mode)
{
    if (character < 0 || character >= static_cast<int>(game.gchr_flg.size())) return false;
    const int one = character, player = game.plyIdx;
    if (game.gchr_flg[one] & figure_open || game.scr_flg[flag.event_runs] != 0 || game.scr_hensu[word.event] != 0 ||
        game.gchr_char_type[one] == kind_townsman)
        return false;

    game.scr_hensu[word.event_search] = game.scr_hensu[word.event_list];
    game.scr_hensu[word.event_other] = static_cast<short>(character & 255);
    game.scr_hensu[word.player_x] = game.gchr_object_x[player];
    game.scr_hensu[word.player_y] = game.gchr_object_y[player];

    int kind = event_treasure;
    if (is_closed_box(game.gchr_image_num[character]))
        take_box(game, character); // no block of the map's list is needed
    else
        kind = find_event(game, mode != 0);
    if (kind == 0) return false;
    if (mode != 0) return true;

    game.movKey = 0;
    game.eve_chr_num = character;
    // The word and the flag set here are both tested at the top, so no second event starts until
    // they are cleared.
    game.scr_hensu[word.event] = static_cast<short>(kind);
    game.scr_hensu[word.event_go] = 2;
    game.scr_flg[flag.event_runs] = 1;
    return true;
}

// Events 0 to 169 can be marked, except those in the table of exceptions. `no_event` fails the
// range test, so callers may pass it on unchecked.
bool flg_eve_sys_set_chk(int event)
{
    const auto& never = flg_eve_sys_set_cancel_tbl;
    return event >= 0 && event < events && std::ranges::find(never, event) == never.end();
}

void flg_eve_sys_set(gameSystem& game, int event)
{
    if (flg_eve_sys_set_chk(event)) game.scr_flg[flag.events_done[event]] = 1;
}

bool eve_msg_go_chk_sub(gameSystem& game, int event)
{
    constexpr int first_message = 10000;
    short& waiting = game.scr_hensu[word.event_message];
    // Set first, so that a failed check leaves no older message waiting. Event 25 would wait as
    // 10025, which cannot be mistaken for `no_event`, 9999.
    waiting = no_event;
    if (event == no_event || chk_scr_msg(game, game.scr_hensu[word.message_base], first_message + event) < 0)
        return false;
    waiting = static_cast<short>(first_message + event);
    scr_msg_clr(game);
    return true;
}

bool eve_msg_go_chk(gameSystem& game)
{
    const int event = chk_event(game, game.scr_hensu[word.field]);
    game.scr_hensu[word.event_due] = static_cast<short>(event);
    // Kept apart from `word.event_due` because `answer_message_event` needs it later to mark the
    // event as done.
    game.map_msg_eve = event;
    return eve_msg_go_chk_sub(game, event);
}

void makeItemNumTbxTbl(gameSystem& game)
{
    constexpr int block = 255, end = 254, parameters = 236;
    game.itemNumTbxTblMax = 0;
    // The word is signed but positions go up to 65535: a stored -1536 means position 64000.
    int at = game.scr_hensu[word.event_list] & 0xFFFF;
    for (; get_byte_code(game, at) != end; ++at) {
        // A treasure block starts with 255 and its kind. From there the search runs on to the
        // parameter mark, and the item number begins in the byte after it. The end mark stops both
        // loops.
        if (get_byte_code(game, at) != block || get_byte_code(game, at + 1) != event_treasure) continue;
        while (get_byte_code(game, at) != parameters && get_byte_code(game, at) != end) ++at;
        if (get_byte_code(game, at) == end) return;
        if (game.itemNumTbxTblMax >= static_cast<int>(game.itemNumTbxTbl.size())) return;
        game.itemNumTbxTbl[game.itemNumTbxTblMax++] = getItemNumScrData(game, at + 1);
    }
}
void clearTbxPicChange(gameSystem& game)
{
    game.itemNumTbxTbl.fill(0);
    game.itemNumTbxTblMax = 0;
}

void TboxMsgModeSet(gameSystem& game, int item)
{
    constexpr int first_role_item = 496, stacked_item = 532;
    enum { plain, unlocks_role, several = 6 };
    short& mode = game.scr_hensu[word.box_message];
    // Items from 496 on have a row in `sinshouUnLockRole`, so item 498 reads row 2. That value
    // divided by 10 selects the name that goes into the second text slot; the first belongs to the
    // find itself.
    mode = plain;
    if (item >= first_role_item && item < first_role_item + static_cast<int>(sinshouUnLockRole.size())) {
        mode = unlocks_role;
        game.code_put_work_str[1] = get_chr_name(game, row(sinshouUnLockRole, item - first_role_item) / 10);
    } else if (item == stacked_item && game.scr_hensu[word.encounter_id] >= 2) {
        // `word.encounter_id` holds the amount found here, because `treasure_opcode` stores it
        // just before the call.
        mode = several;
    }
}

void initScrFlgMapInEveTyp(gameSystem& game)
{
    for (std::size_t i = 0; i < fields.size(); ++i)
        game.scr_flg[flag.map_entry[static_cast<int>(i)]] = static_cast<sbyte>(fields[i].first_entry);
    game.m_MapInEveTyp = EMapInEveTyp::Null;
}

void checkMapInEveTyp(gameSystem& game, int map)
{
    game.m_MapInEveTyp = EMapInEveTyp::Null;
    if (map < 0 || map >= flag.map_entry.length) return;
    // Taking the entry type also clears it, so a second visit finds `Null` until
    // `initScrFlgMapInEveTyp` fills the flags again.
    const auto type = EMapInEveTyp{std::exchange(game.scr_flg[flag.map_entry[map]], sbyte{0})};
    if (type != EMapInEveTyp::Null) setMapInEveTyp(game, type);
    game.m_MapInEveTyp = type;
}

void clearMapInEveTyp(gameSystem& game)
{
    sbyte& alpha = game.gchr_alpha[game.plyIdx];
    // An alpha other than 0 is left alone, since something else has already made the player
    // visible.
    if (game.m_MapInEveTyp == EMapInEveTyp::HidePlayer && alpha == 0) alpha = 100;
    game.m_MapInEveTyp = EMapInEveTyp::Null;
}

namespace {

void leave_map(gameSystem& game)
{
    // `same_map` is only a mark. When the map is left and loaded again, the exit needs the real
    // number.
    if (game.worpMap == same_map) game.worpMap = game.mapNum;
    set_map_pos(game, game.scr_hensu[word.place_name]);
    game.scr_hensu[word.exit_request] = exit_to_map;
    if (game.scr_flg[flag.banner_wait] == 0) game.map_name_cancel = 1;
    game.worp_name_bk = -1;
    game.worp_bit_bk = -1;
}

void move_on_map(gameSystem& game)
{
    chara_worp(game, game.worpPosX, game.worpPosY, game.worpMuki);
    sbyte& wipe = game.scr_flg[flag.warp_wipe];
    if (wipe == 4) efe_set(game, wipe_from_black, 80, 0, 0, 0);
    if (wipe == 2) efe_set(game, wipe_iris_open, 8, 480, 320, 0);
    // Only the two values handled here are used up; another value stays in the flag.
    if (wipe == 4 || wipe == 2) wipe = 0;
    if (game.scr_hensu[word.music_request] != -1) map_bgm_req_set(game);
}

}

void mes_worp_chk(gameSystem& game)
{
    if (game.mes_worp_flg == 0) return;
    // Naming the current map counts as staying too. The flag `warp_reloads` still forces the way
    // out through `leave_map`.
    const bool stays = game.worpMap == same_map || game.worpMap == game.mapNum;
    if (!stays || game.scr_flg[flag.warp_reloads] != 0)
        leave_map(game);
    else
        move_on_map(game);
    game.mes_worp_flg = 0;
}

int talk_chk(gameSystem& game, int character, int x, int y, int movement, int mode)
{
    return talk_chk_sub(game, character, x, y, movement, mode, -1, -1);
}

// The first enclosing figure in list order wins. Left and top edges belong to the area, right and
// bottom do not: at x 100 with width 32 it covers 100 to 131.
int kakoi_hit_chk(const gameSystem& game, int one)
{
    const int x = game.gchr_x[one], y = game.gchr_y[one];
    for (int i = 0; i < std::min(game.kakoi_cnt, static_cast<int>(game.kakoi_num.size())); ++i) {
        const int k = game.kakoi_num[i];
        if (x >= game.gchr_x[k] && x < game.gchr_x[k] + game.gchr_atr_size_x[k] && y >= game.gchr_y[k] &&
            y < game.gchr_y[k] + game.gchr_atr_size_y[k])
            return k;
    }
    return -1;
}
