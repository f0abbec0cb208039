// What texts do with the party: who joins and leaves, rest, levels, equipment, and copies of the game for later.
#include "core/store.h"
#include "core/table.h"
#include "data/items.h"
#include "data/roles.h"
#include "extras/extras.h"
#include "field/field.h"
#include "figures/figures.h"
#include "party/party.h"
#include "script/named_commands.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int heroes = 5, characters = 8, nobody = -1, full_gauge = 900;

// Hit points are split over two words, so they have to be read and written through this pair of
// functions.
int hp_of(const gameSystem& game, int c) { return sint_get2(game.scr_hensu, word.hp_low[c], word.hp_high[c]); }
void set_hp(gameSystem& game, int c, int hp) { sint_set2(game.scr_hensu, word.hp_low[c], word.hp_high[c], hp); }
// Negative numbers are refused first, since nobody is -1 and would be found in every unused place.
bool in_party(const gameSystem& game, int c)
{
    const short* order = &game.scr_hensu[word.party_order];
    return c >= 0 && std::find(order, order + word.party_order.length, c) != order + word.party_order.length;
}

void rest(gameSystem& game, const Numbers&)
{
    enum { most_hp = 8, most_mp = 9 };
    // The flag is set and its old value asked in one go, so another YAD does nothing until the
    // flag is 0 again.
    if (std::exchange(game.scr_yad_flg, sbyte{1})) return;
    for (int place = 0; place < heroes; ++place) {
        const int c = party_member(game, place);
        if (c < 0 || c >= characters) continue;
        set_hp(game, c, chr_para_get(game, c, most_hp));
        game.scr_hensu[word.sp[c]] = static_cast<short>(chr_para_get(game, c, most_mp));
        game.scr_hensu[word.ailments[c]] = 0;
        game.scr_hensu[word.skill_gauge[c]] = full_gauge;
    }
}

void cure(gameSystem& game, const Numbers& n)
{
    // in_party only refuses numbers below 0, so the upper limit is checked here before n[0] picks
    // a word.
    if (n[0] < characters && in_party(game, n[0])) game.scr_hensu[word.ailments[n[0]]] = 0;
}

// The others move up: menus and battles know no gaps.
void leaves_formation(gameSystem& game, int c)
{
    short* const formation = &game.scr_hensu[word.formation];
    short* const end = formation + heroes;
    // std::remove moves the rest forward but leaves an old value at the end: 0 1 2 3 4 without 1
    // becomes 0 2 3 4 4, and the last 4 is then overwritten with nobody. This counts on a
    // character standing here at most once.
    if (short* const last = std::remove(formation, end, static_cast<short>(c)); last != end) *last = nobody;
}

void leave(gameSystem& game, const Numbers& n)
{
    const int c = n[0];
    if (!in_party(game, c)) {
        // Numbers from 5 on may stand in the formation without being in the party order, so for
        // them only the formation is put right.
        if (c < heroes) return;
        leaves_formation(game, c);
        tairetu_tandoku_chk(game);
        return hen_player_reset(game);
    }
    leaves_formation(game, c);
    short* order = &game.scr_hensu[word.party_order];
    // in_party has found c above, so std::remove ends before the end of the order and there is a
    // place to write nobody to.
    short* const end = order + word.party_order.length;
    *std::remove(order, end, static_cast<short>(c)) = nobody;
    const int members = player_num_get(game);
    if (members == 0) return;
    const bool somebody_stands = std::any_of(
        order, order + members, [&](short member) { return member < characters && hp_of(game, member) >= 1; });
    // If all who remain are down, the first of them gets 1 hit point, so that somebody can stand.
    if (!somebody_stands) set_hp(game, order[0], 1);
    // The look of the leader is replaced only if hen_narabi_idx_get finds no place for it any
    // more; the first member then takes the lead.
    if (hen_narabi_idx_get(game, game.scr_hensu[word.leader_look], nobody) != nobody) return;
    game.scr_hensu[word.leader_look] = order[0];
    fairy_narabi_reset(game);
}

void stand_on_grid(gameSystem& game, int c)
{
    // Cells count row by row, three to a row, and the search begins in row 1: cell 5 is row 1,
    // column 2. If all six cells are taken, the words of the character stay as they were.
    for (int cell = 3; cell < 9; ++cell) {
        if (getPositionChr(game, cell) != nobody) continue;
        game.scr_hensu[word.grid_row[c]] = static_cast<short>(cell / 3);
        game.scr_hensu[word.grid_column[c]] = static_cast<short>(cell % 3);
        return;
    }
}

// What the newcomer wears may not be one too many.
void make_room_for_equipment(gameSystem& game, int c)
{
    constexpr int one_too_many = 100;
    for (int slot = 0; slot < 5; ++slot) {
        const int item = game.scr_hensu[word.worn[slot][c]];
        // Negative entries are no items and are passed over; a count of up to 99 needs no room.
        if (item >= 0 && get_have_item_num(game, item, 0) >= one_too_many) item_chk(game, item, 0);
    }
}

void join(gameSystem& game, const Numbers& n)
{
    constexpr int mission = 8, most_see_it = 80;
    const int c = n[0];
    short* order = &game.scr_hensu[word.party_order];
    short* const free = std::find(order, order + word.party_order.length, nobody);
    // Only characters 0 to 4 can join, once each, and only while the order has a free place. A
    // full formation doesn't prevent it: the newcomer is then in the party without a place there.
    if (c >= 0 && c < heroes && !in_party(game, c) && free != order + word.party_order.length) {
        *free = static_cast<short>(c);
        make_room_for_equipment(game, c);
        short* formation = &game.scr_hensu[word.formation];
        short* const slot = std::find(formation, formation + heroes, nobody);
        if (slot != formation + heroes) *slot = static_cast<short>(c);
        stand_on_grid(game, c);
    }
    // From here on it runs even if nobody has joined, so CON also refreshes the party and the
    // mission.
    hen_player_reset(game);
    const int members = player_num_get(game);
    // Before story value 80, only party sizes below 3 are reported.
    if (game.scr_hensu[word.story] >= most_see_it || members < 3) PanelMissionCounterSet(game, mission, members);
}

// Everything here concerns character 0. Its level word becomes 0, which is level 1, because levels
// are stored one lower, as in set_level.
void start_over(gameSystem& game, const Numbers&)
{
    item_soubi_sub(game, 0, take_off, 0, nobody, 0, 2);
    del_have_wep_item_list(game, nobody, 1);
    game.scr_hensu[word.level] = 0;
    lvup_dat_set(game, 0, 2);
    for (int slot = 0; slot < 3; ++slot)
        if (const int role = game.scr_hensu[word.start_values[slot]]; role != nobody)
            magic_master_chk(game, 0, role, 1);
}

// Parts of the story leave the party behind and come back to it.
void keep_party(gameSystem& game, const Numbers& n)
{
    // 0 puts the party away, 1 brings it back, and other numbers do nothing.
    const bool keeps = n[0] == 0;
    if (n[0] != 0 && n[0] != 1) return;
    auto& words = game.scr_hensu;
    // Both helpers copy in the direction that keeps tells, so one list of fields serves both ways
    // and they cannot drift apart. The bytes are signed, so a -1 for nobody survives the trip;
    // values outside -128 to 127 would not.
    const auto in_byte = [&](sbyte& kept, short& now) {
        if (keeps)
            kept = static_cast<sbyte>(now);
        else
            now = kept;
    };
    const auto in_word = [&](short& kept, short& now) { keeps ? kept = now : now = kept; };
    in_word(words[word.kept_leader], words[word.leader_look]);
    for (int i = 0; i < 6; ++i) {
        in_byte(game.scr_flg[flag.kept_order[i]], words[word.party_order[i]]);
        in_byte(game.scr_flg[flag.kept_formation[i]], words[word.formation[i]]);
        in_byte(game.scr_flg[flag.kept_rows[i]], words[word.grid_row + i]);
        in_word(words[word.kept_columns[i]], words[word.grid_column + i]);
    }
    in_word(words[word.kept_lead], words[word.lead]);
    // Needed only on the way back, when the leader and the order have just changed.
    if (!keeps) fairy_narabi_reset(game);
}

// Raises a level, never lowers it. Mode 0 goes value levels above the best of the party, mode 1
// copies the level of character value, and other modes take value as the level itself.
void set_level(gameSystem& game, const Numbers& n)
{
    enum { above_best, like_somebody };
    constexpr int highest = 998;
    const int c = n[0], mode = n[1], value = n[2];
    if (c < 0 || c >= characters) return;
    const auto level = [&](int who) { return game.scr_hensu[word.level[who]]; };
    int best = 0;
    for (int i = 0; i < player_num_get(game); ++i)
        best = std::max<int>(best, level(std::min(party_member(game, i), 7)));
    // Levels are stored one lower: value 20 is stored as 19, and the highest, 998, stands for 999.
    int next = value - 1;
    // Only somebody below the best is raised: stored 10 with a best of 29 and value 2 becomes 31.
    // Whoever already equals the best gets nobody, which ends the function below.
    if (mode == above_best) next = level(c) < best ? std::min(best + value, highest) : nobody;
    if (mode == like_somebody) next = value >= 0 && value < characters ? level(value) : nobody;
    // Outside mode 0 an equal level passes too, so the level data is set and sp filled again
    // without a rise.
    const bool rises = mode == above_best ? next > level(c) : next >= level(c);
    if (next < 0 || !rises) return;
    game.scr_hensu[word.level[c]] = static_cast<short>(next);
    lvup_dat_set(game, c, 2);
    game.scr_hensu[word.sp[c]] = static_cast<short>(chr_para_get(game, c, 9));
}

void equip(gameSystem& game, const Numbers& n)
{
    // kind counts from 1, the slots of item_soubi_sub from 0. item counts within its kind and gets
    // the base of that kind added, except take_off, which has to arrive unchanged.
    const int c = n[0], kind = n[1], item = n[2];
    if (c < 0 || c >= characters || kind < 1 || kind > 4) return;
    if (item == take_off)
        item_soubi_sub(game, kind - 1, take_off, c, nobody, 0, 0);
    else
        item_soubi_sub(game, kind - 1, nobody, c, row_or(item_base_tbl, kind) + item, 0, 0);
}

void unlock_role(gameSystem& game, const Numbers& n)
{
    constexpr int first_crystal = 496;
    // A number names the role directly and no crystal is looked at; 0 or no number goes through
    // the crystals.
    if (n[0] != 0) return RoleUnLock(game, n[0]);
    for (int i = 0; i < static_cast<int>(sinshouUnLockRole.size()); ++i) {
        // Crystals and roles run in parallel: item 498 belongs to entry 2 of sinshouUnLockRole.
        // Crystals not held, or whose role IsRoleItemUse refuses, are passed over.
        if (item_get(game, first_crystal + i, 0) < 1 || !IsRoleItemUse(game, sinshouUnLockRole[i])) continue;
        RoleUnLock(game, sinshouUnLockRole[i]);
        UnlockRoleDataSet(game, sinshouUnLockRole[i]);
        item_chk(game, first_crystal + i, 0);
    }
}

// The game as it shall be saved later, with the party at some other place.
struct Return {
    short x, y, facing;
};
bool copy_game(gameSystem& game, const Return& place)
{
    constexpr int nobody_talks = 200;
    // Only the first call copies, until the flag is cleared. The false tells the caller to leave
    // the existing copy alone.
    if (std::exchange(game.mes_clear_save_flg, sbyte{1})) return false;
    game.mem_flg = game.scr_flg;
    game.mem_hensu = game.scr_hensu;
    // From here on only the copy is changed; the game being played keeps its place and its running
    // event.
    auto& words = game.mem_hensu;
    words[word.event] = words[word.event_go] = words[word.event_search] = 0;
    game.mem_flg[flag.event_runs] = 0;
    words[word.event_other] = words[word.event_character] = nobody_talks;
    words[word.screen_open] = 1;
    words[word.player_x] = place.x;
    words[word.player_y] = place.y;
    words[word.player_facing] = place.facing;
    return true;
}
void copy_for_next_game(gameSystem& game, const Numbers& n)
{
    if (!copy_game(game, {780, 4920, 1})) return;
    auto& words = game.mem_hensu;
    // All eight characters are restored, not just the party as in rest.
    for (int c = 0; c < characters; ++c) {
        int hp = 0;
        // The maximum is the sum of three parts, each split over a low and a high word.
        for (int part = 0; part < 3; ++part)
            hp += sint_get2(words, word.max_hp_low[part][c], word.max_hp_high[part][c]);
        sint_set2(words, word.hp_low[c], word.hp_high[c], hp);
        // chr_para_get is given the running game, but the result goes into the copy.
        words[word.sp[c]] = static_cast<short>(chr_para_get(game, c, 9));
        words[word.skill_gauge[c]] = full_gauge;
        words[word.ailments[c]] = 0;
    }
    words[word.new_chapter] = n[0] != 0 ? 2 : 1;
}

void note_place(gameSystem& game, const Numbers&)
{
    const int player = game.plyIdx;
    game.scr_hensu[word.saved_place[0]] = game.gchr_x[player];
    game.scr_hensu[word.saved_place[1]] = game.gchr_y[player];
    game.scr_hensu[word.saved_place[2]] = game.gchr_muki[player];
}

constexpr CommandRow rows[]{
    {u"YAD", rest},
    {u"CSTC", cure},
    {u"PRSET", [](gameSystem& game, const Numbers&) { hen_player_reset(game); }},
    {u"COF", leave},
    {u"CON", join},
    {u"S_SOUBI", start_over},
    {u"PSAV", keep_party},
    {u"LSET", set_level},
    {u"EQU_SET", equip},
    {u"ROLE_SET", unlock_role},
    {u"CLRSAV", copy_for_next_game},
    {u"TKSAV",
     [](gameSystem& game, const Numbers&) {
         // The result can be ignored, because nothing more is written to this copy, unlike with
         // CLRSAV.
         copy_game(game, {1620, 1380, 0});
     }},
    {u"SAVPOS", note_place},
};

}

const std::span<const CommandRow> party_commands = rows;
