// Codes that lead away: to another text, and to another place.
#include "core/store.h"
#include "core/table.h"
#include "data/fields.h"
#include "data/items.h"
#include "field/field.h"
#include "field/travel.h"
#include "party/party.h"
#include "script/conditions.h"
#include "script/events.h"
#include "script/text_codes.h"
#include "script/texts.h"

#include <algorithm>

namespace {

// A label alone leaves x, y and facing at -1 and takes the map from word.field. Label 0 is a
// special case in conditional_jump, where it never leads to a jump.
struct Target {
    int map, x, y, facing, label;
    bool position;
};
// A label alone, or map, cell, facing and label. "H" reads the label from a word, "'" makes it a position.
Target read_target(const gameSystem& game, std::u16string_view list, int& at, std::u16string_view ends, char16_t& end)
{
    // The bounds are checked before the sign, so a list that stops after its "H" is not read past
    // its end. "H" is stepped over before the apostrophe is looked for, so it has to come first.
    const auto starts = [&](char16_t sign) { return static_cast<std::size_t>(at) < list.size() && list[at] == sign; };
    const bool from_word = starts(u'H');
    if (from_word) ++at;
    const bool position = starts(u'\'');
    std::array<int, 5> value{};
    int count = 0;
    ReadNumber number{};
    // Reads up to five numbers; count < 5 keeps the loop inside value. The caller's at moves along
    // with it, and end hands back the sign that stopped the last number, by which conditional_jump
    // knows whether another group follows.
    do {
        number = str_num_get(list, at, ends, 0);
        value[count++] = number.value;
        at = number.next;
    } while (number.end == u',' && count < 5);
    end = number.end;
    // The last number read is the label: "3,10,20,2,7" gives map 3, cell 10,20, facing 2 and label
    // 7. After "H" that number is an index, and the word it leads to in scr_hensu becomes the
    // label.
    int label = value[count - 1];
    if (from_word) label = row_or(game.scr_hensu, label);
    // Fewer than five numbers do not make a place. A single one is the label, looked up if "H"
    // asked for it; of two to four, the first is the label just as written and the rest are
    // dropped.
    if (count < 5) return {game.scr_hensu[word.field], -1, -1, -1, count == 1 ? label : value[0], position};
    const auto at_most = [&](int i, int most) { return std::clamp(value[i], -1, most); };
    // Map, cell and facing are held to their ranges, with -1 as the lowest value: map 400 becomes
    // 255. The label is passed on unclamped.
    return {at_most(0, 255), at_most(1, 299), at_most(2, 229), at_most(3, 3), label, position};
}

// Conditions of a jump.

enum class Asks { flag_bit, flag, word, word_bit, item, item_in_bag, gold, skill, role };
using Compare = bool (*)(int, int);
constexpr Compare equal = [](int a, int b) { return a == b; }, other = [](int a, int b) { return a != b; },
                  at_least = [](int a, int b) { return a >= b; }, at_most = [](int a, int b) { return a <= b; };
// holds() looks a condition up by its exact name. It answers word_bit, skill and role without
// using compare, so changing the comparison in those rows has no effect.
struct Condition {
    std::u16string_view name;
    Asks asks;
    Compare compare;
};
constexpr Condition conditions[]{
    {u"FON", Asks::flag_bit, equal},      {u"FOF", Asks::flag_bit, other},       {u"FOFF", Asks::flag_bit, other},
    {u"FEQ", Asks::flag, equal},          {u"FDE", Asks::flag, at_least},        {u"FGE", Asks::flag, at_least},
    {u"FSE", Asks::flag, at_most},        {u"FLE", Asks::flag, at_most},         {u"HEQ", Asks::word, equal},
    {u"HNE", Asks::word, other},          {u"HDE", Asks::word, at_least},        {u"HGE", Asks::word, at_least},
    {u"HSE", Asks::word, at_most},        {u"HLE", Asks::word, at_most},         {u"HBIT", Asks::word_bit, equal},
    {u"IEQ2", Asks::item, equal},         {u"IDE2", Asks::item, at_least},       {u"ISE2", Asks::item, at_most},
    {u"IEQ", Asks::item_in_bag, equal},   {u"IDE", Asks::item_in_bag, at_least}, {u"IGE", Asks::item_in_bag, at_least},
    {u"ISE", Asks::item_in_bag, at_most}, {u"ILE", Asks::item_in_bag, at_most},  {u"GEQ", Asks::gold, equal},
    {u"GDE", Asks::gold, at_least},       {u"GGE", Asks::gold, at_least},        {u"GSE", Asks::gold, at_most},
    {u"GLE", Asks::gold, at_most},        {u"SKLCHK", Asks::skill, equal},       {u"ROLE", Asks::role, equal},
};

// A name that is not in the table counts as fulfilled, so it does not keep its group from jumping.
bool holds(gameSystem& game, const NamedCommand& command)
{
    const auto found = std::ranges::find(conditions, command.name, &Condition::name);
    if (found == std::end(conditions)) return true;
    const int a = command.number[0], b = command.number[1], c = command.number[2];
    // For items, a picks a row of item_base_tbl and b is added to what stands there; the amount to
    // compare with is c. For gold the amount is a, the first number.
    const auto item = [&] { return row_or(item_base_tbl, a) + b; };
    switch (found->asks) {
    case Asks::flag_bit: return found->compare(row_or(game.scr_flg, a) & 1, 1);
    case Asks::flag: return found->compare(row_or(game.scr_flg, a), b);
    // hen_calc_chk is called before the word is read, here and for word_bit; keep that order.
    case Asks::word: hen_calc_chk(game, a); return found->compare(hensu_chk_data_get(game, a, b), b);
    case Asks::word_bit: {
        hen_calc_chk(game, a);
        // The b words starting at a must all lie in scr_hensu: a = 10 and b = 2 need words 10 and
        // 11. Outside that range the condition fails and nothing is read.
        const bool inside = a >= 0 && b > 0 && a + b <= static_cast<int>(game.scr_hensu.size());
        return inside && sint_bit_get(game.scr_hensu, a, b, c + 1);
    }
    case Asks::item: return found->compare(get_have_item_num(game, item(), 0), c);
    case Asks::item_in_bag: return found->compare(item_get(game, item(), 0), c);
    case Asks::gold: return found->compare(sint_get(game.scr_hensu, word.gold), a);
    case Asks::skill: return a >= 0 && a < 8 && IsSkillMaster(game, a, b);
    case Asks::role: return IsRoleUnLock(game, a);
    }
    return true;
}

// Fills only slot 0 of the msg_if_jmp arrays. It is called for groups that fail as well, so these
// values mean a jump only when msg_if_jmp_cnt is 1.
void prepare(gameSystem& game, const Target& target)
{
    game.msg_if_jmp_map[0] = target.map;
    game.msg_if_jmp_lavel[0] = target.label;
    game.msg_if_jmp_x[0] = target.x;
    game.msg_if_jmp_y[0] = target.y;
    game.msg_if_jmp_muki[0] = target.facing;
    game.msg_if_jmp_lavel_adr[0] = target.position;
}

// Ways out of dungeons lead to where the place was entered.

const Refuge* refuge(const gameSystem& game, int place)
{
    // Positions are kept in pixels and the table in cells, so the player's place is divided first.
    // Both edges of a row's area belong to it, a row with entered 0 fits every entrance, and the
    // first fitting row wins, so the order of the table matters.
    const int x = game.gchr_x[game.plyIdx] / cell_size, y = game.gchr_y[game.plyIdx] / cell_size;
    const auto found = std::ranges::find_if(map_escape_ex_tbl, [&](const Refuge& row) {
        const bool entered_there = row.entered == 0 || row.entered == game.scr_hensu[word.point_entered];
        return row.place == place && entered_there && x >= row.first.x && x <= row.last.x && y >= row.first.y &&
               y <= row.last.y;
    });
    return found == map_escape_ex_tbl.end() ? nullptr : &*found;
}

// Takes a field and a cell, but stores four times the field and pixels: field 3 becomes worpMap
// 12.
void land(gameSystem& game, int field, MapCell at)
{
    game.worpMap = field * 4;
    game.worpPosX = at.x * cell_size;
    game.worpPosY = at.y * cell_size;
}

void escape(gameSystem& game)
{
    constexpr int escapes = 4, last_place = 18, slow = 4;
    // A reference into scr_hensu: what is assigned to place below changes the stored word itself.
    short& place = game.scr_hensu[word.place_name];
    game.scr_flg[flag.warp_wipe] = 2;
    if (place < 1) {
        land(game, 0, {0, 0});
        place = 0;
    } else {
        const Refuge* other = refuge(game, place);
        const Landing& arrival = other ? other->landing : field_data(place).travel.arrival;
        // The landing is worked out before place may change to other->next, because field_data is
        // looked up by the old place. The test against last_place comes after it and so sees the
        // new one.
        land(game, arrival.field, landing(game, arrival));
        if (other && other->next >= 0) place = other->next;
        if (other && other->entered == 0) game.scr_flg[flag.warp_wipe] = slow;
        if (place <= last_place) game.scr_hensu[word.place_name_last] = place;
    }
    // Replaces the kind of warp that warp_code has already put into worpFlg.
    game.worpFlg = escapes;
}

void return_to_saved_place(gameSystem& game)
{
    // The saved words are taken over without a factor of cell_size. worpMap is left as warp_code
    // set it, and clearing the flag makes the return happen once.
    game.worpPosX = game.scr_hensu[word.saved_place[0]];
    game.worpPosY = game.scr_hensu[word.saved_place[1]];
    game.worpMuki = game.scr_hensu[word.saved_place[2]];
    game.scr_flg[flag.returns_to_saved_place] = 0;
}

}

void jump_code(GameActor& actor, const TextCode& code)
{
    gameSystem& game = actor.game;
    // The first jump wins: while one is pending, later jump codes change nothing. part_code has
    // the same guard on the same field.
    if (game.msg_jmp_flg != jump_none) return;
    int at = 0;
    char16_t end = 0;
    const Target target = read_target(game, code.list, at, u",)", end);
    // An apostrophe in the target outweighs the letter, so even an R code with one becomes
    // jump_to_position.
    game.msg_jmp_flg = target.position ? jump_to_position : code.letter == u'R' ? jump_to_block : jump_to_message;
    game.msg_jmp_lavel = target.label;
    game.msg_jmp_map = target.map;
    game.msg_jmp_x = target.x;
    game.msg_jmp_y = target.y;
    game.msg_jmp_muki = target.facing;
}

void part_code(GameActor& actor, const TextCode& code)
{
    gameSystem& game = actor.game;
    if (game.msg_jmp_flg != jump_none) return;
    NumberList list(code.list);
    const int label = list.next(-1), character = list.next(-1);
    // Label 0 means the way back; other labels lead to a part.
    game.msg_jmp_flg = label == 0 ? jump_back : jump_to_part;
    game.msg_not_clr_cnt = 1;
    ++game.not_flip_cnt;
    // A character of -1 keeps the one already stored, unless wk_scr_gosub_cnt is negative; then -1
    // itself is stored.
    if (character != -1 || game.wk_scr_gosub_cnt < 0) game.wk_scr_gosub_chr = character;
    game.msg_jmp_lavel = label;
    game.scr_msg_wait = follows_jump;
}

void conditional_jump(GameActor& actor, const TextCode& code)
{
    gameSystem& game = actor.game;
    // Once a group has been chosen, msg_if_jyoken is no longer -1 and later conditional codes are
    // passed over until it is reset.
    if (game.msg_if_jyoken != -1) return;
    game.msg_if_jmp_cnt = 0;
    // Each round reads one group, conditions joined by "&", then ":" and a target; "#" leads to
    // the next. In "A&B:12#C:30", A and B together give label 12, otherwise C alone gives 30. The
    // first group that holds and has a label other than 0 ends the search.
    for (int at = 0; at < static_cast<int>(code.list.size());) {
        bool group_holds = true;
        NamedCommand command;
        do {
            command = msg_cmd_get(code.list, at, u"&:,)");
            at = command.next;
            // holds() stands on the left of && so that it is called for every condition, even
            // after one has failed; swapping the sides would skip its calls to hen_calc_chk.
            group_holds = holds(game, command) && group_holds;
        } while (command.end == u'&');
        if (command.end != u':') return;
        char16_t end = 0;
        const Target target = read_target(game, code.list, at, u"#:,)", end);
        prepare(game, target);
        if (group_holds && target.label != 0) {
            game.msg_if_jmp_cnt = 1;
            game.msg_if_jyoken = 0;
            return;
        }
        if (end != u'#') return;
    }
}

namespace {

// "R,X12,Y7.5,0x4C": a facing, a cell and a map. What the text leaves out stays as it is.
void read_warp(gameSystem& game, std::u16string_view list)
{
    constexpr std::u16string_view facings = u"RULD";
    for (int at = 0; at < static_cast<int>(list.size());) {
        const char16_t sign = list[at];
        if (const auto facing = facings.find(sign); facing != facings.npos) {
            // The index in "RULD" is the facing: R is 0, U 1, L 2 and D 3.
            game.worpMuki = static_cast<int>(facing);
            if (list.substr(at + 1).starts_with(u')')) break;
            // Steps over the letter and the comma behind it.
            at += 2;
            continue;
        }
        const bool place = sign == u'X' || sign == u'Y', map = list.substr(at).starts_with(u"0x");
        if (!place && !map) {
            ++at;
            continue;
        }
        // place counts as 1 here and steps over the X or Y; a map is read from its own "0x" on.
        const ReadNumber number = str_num_get(list, at + place, u",)", 0);
        const int pixels = in_units(number, cell_size);
        (map ? game.worpMap : sign == u'X' ? game.worpPosX : game.worpPosY) = map ? number.value : pixels;
        if (number.end != u',') break;
        at = number.next;
    }
}

}

void warp_code(GameActor& actor, const TextCode& code)
{
    constexpr int warps = 2;
    gameSystem& game = actor.game;
    if (game.mes_worp_flg != 0) return;
    game.mes_worp_flg = 1;
    const int player = game.plyIdx;
    // The player's own cell, facing and map go in first, so read_warp need only replace what the
    // text names. Dividing and multiplying again rounds down to the cell's edge: with cells of 20
    // pixels, 47 would become 40.
    game.worpPosX = game.gchr_x[player] / cell_size * cell_size;
    game.worpPosY = game.gchr_y[player] / cell_size * cell_size;
    game.worpMuki = game.gchr_muki[player];
    game.worpMap = same_map;
    game.worpFlg = warps;
    read_warp(game, code.list);
    const int wipe = game.scr_flg[flag.warp_wipe];
    // At most one of these three applies, in this order, and they must follow read_warp: escape
    // and return_to_saved_place overwrite the position that the text gave.
    if (wipe == 1)
        escape(game);
    else if (game.scr_flg[flag.airship_takes_off])
        game.scr_flg[flag.warp_wipe] = 3;
    else if (game.scr_flg[flag.returns_to_saved_place])
        return_to_saved_place(game);
    if (const int event = game.scr_hensu[word.event_due]; event != no_event) flg_eve_sys_set(game, event);
}
