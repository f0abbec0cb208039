/*
 * Walks through blocks of script code, tests their conditions against words and flags, and carries
 * out the assignments that stand between them. scr_action_chk_sub makes a Block at each position;
 * read() runs its codes in order, and end() tells where the next one starts. Tests of words and
 * flags go through chk_hensu and chk_flg, which share compare(), and some words are worked out by
 * hensu_chk_data_get instead of being read. A scan of all blocks leaves its results in makFlgIdx
 * and makWorpIdx, while other scans return the block that holds. Stores raise chrMakChk, since a
 * new value can change which blocks hold.
 */
#include "script/conditions.h"

#include "core/table.h"
#include "data/items.h"
#include "data/roles.h"
#include "field/field.h"
#include "field/vehicles.h"
#include "figures/figures.h"
#include "party/party.h"
#include "script/image.h"

namespace {

// Values from 224 up are codes, so a list of operands needs no length: it stops at the first of
// them. 225 to 228 have no names here; run() hands them to chk_hensu.
enum Code : int {
    warp_block = 224,
    end_of_list = 254,
    next_block = 255,
    digit_differs = 229,
    digit_equals = 230,
    player_at = 231,
    show_figures = 232,
    handle_item = 233,
    set_word = 234,
    set_flag = 235,
    parameters = 236,
    event_of = 237,
    started_by = 238,
    holds_item = 239,
    first_flag_test = 240,
    last_flag_test = 245,
    first_word_test = 246,
    last_word_test = 251,
    all_clear = 252,
    all_set = 253,
};
constexpr int nobody = 200, blocks_noted = 190, warps_noted = 120, parameters_noted = 64;

bool is_code(int byte) { return byte >= warp_block; }
// The code that ends a block is also the first byte of the next one, which is why read() leaves
// at_ standing on it. 254 ends the whole list.
bool ends_block(int byte) { return byte == warp_block || byte >= end_of_list; }

// Reads one block.
class Block {
public:
    Block(gameSystem& game, int start, int header, bool only_asks)
        : game_(game), at_(start + header), asks_(only_asks),
          boxed_(get_byte_code(game, start + 1) == event_treasure && game.scr_flg[flag.item_state] != 0)
    {
    }

    bool read() // false: no code stands where one should
    {
        for (;;) {
            const int code = byte(0);
            if (!is_code(code)) return false;
            if (ends_block(code)) return true;
            ++at_;
            run(code);
        }
    }
    int end() const { return at_; }
    // One passed test with a code from 225 to 228 is enough for the block to hold, even if another
    // test fails. acts() does not count this: assignments need all tests so far to have passed.
    bool holds() const { return all_ || any_; }
    bool names_trigger() const { return names_trigger_; }

private:
    int byte(int offset) const { return get_byte_code(game_, at_ + offset); }
    // Looks only at the tests already read, so the order within a block matters: an assignment in
    // front of a failing test has been carried out by then.
    bool acts() const { return all_ && !asks_ && !boxed_; }
    void test(bool passed) { all_ = all_ && passed; }

    template <class Each> void each(Each&& operand)
    {
        while (!is_code(byte(0))) operand(get_byte_code(game_, at_++));
    }

    // at_ already stands behind the code. Each branch must step over exactly its own operands,
    // even when it does nothing with them, or the next operand would be taken for a code.
    void run(int code)
    {
        if (code >= first_flag_test && code <= last_flag_test) {
            test(chk_flg(game_, byte(0), byte(1), code));
            at_ += 2;
        } else if (code < player_at || (code >= first_word_test && code <= last_word_test)) {
            const bool passed = chk_hensu(game_, byte(0), byte(1), code);
            any_ = any_ || (passed && code < digit_differs);
            test(passed);
            at_ += 2;
        } else {
            run_other(code);
        }
    }

    void run_other(int code)
    {
        switch (code) {
        case player_at: test_position(); break;
        case show_figures: show(); break;
        case handle_item:
            if (acts()) item_chk(game_, byte(0), byte(1));
            at_ += 2;
            break;
        case set_word:
            if (acts()) store_word(byte(0), byte(1));
            at_ += 2;
            break;
        case set_flag:
            if (acts()) store_flag(byte(0), byte(1));
            at_ += 2;
            break;
        case parameters: take_parameters(); break;
        case event_of: test(lists(game_.scr_hensu[word.event_other])); break;
        case started_by:
            names_trigger_ = true;
            test(lists(game_.scr_hensu[word.event_character]));
            break;
        case holds_item: test_item(); break;
        case all_clear:
        case all_set: test_flags(code == all_set); break;
        }
    }

    void store_word(int place, int value)
    {
        game_.scr_hensu[place] = static_cast<short>(value);
        game_.chrMakChk = true;
    }
    void store_flag(int place, int value)
    {
        sbyte& stored = game_.scr_flg[place];
        if (place >= flag.bit_sets && place < flag.bit_sets + flag.bit_sets.length) {
            // Each player has a bit in these flags: player number 3 sets or clears bit 8 and
            // leaves the others alone.
            const int bit = 1 << (game_.scr_flg[flag.player_number] & 7);
            stored = static_cast<sbyte>(value ? stored | bit : stored & ~bit);
        } else {
            stored = static_cast<sbyte>(value);
        }
        game_.chrMakChk = true;
    }

    // A block that has passed so far starts the list anew, even when only asking, but then no
    // values are noted. Values beyond 64 are dropped yet still read, so that at_ reaches the next
    // code.
    void take_parameters()
    {
        if (all_) {
            game_.makParCnt = 0;
            game_.set_par_flg = 1;
        }
        each([&](int value) {
            if (!all_ || asks_ || game_.makParCnt >= parameters_noted) return;
            game_.makParDat[game_.makParCnt++] = static_cast<sbyte>(value);
        });
    }

    bool lists(int wanted)
    {
        bool found = false;
        each([&](int value) { found = found || value == wanted; });
        return found;
    }

    void test_position()
    {
        const int x = game_.scr_hensu[word.player_x], y = game_.scr_hensu[word.player_y];
        const int left = byte(1) * cell_size, top = byte(2) * cell_size;
        // Form 1 is an area with five operands whose edges all count as inside: cell 3 with width
        // 2 takes x from 3 to 5 cells. Any other form needs the exact place and has three
        // operands.
        if ((byte(0) & 15) == 1) {
            test(x >= left && x <= left + byte(3) * cell_size && y >= top && y <= top + byte(4) * cell_size);
            at_ += 5;
        } else {
            test(x == left && y == top);
            at_ += 3;
        }
    }

    void test_item()
    {
        const int item = row_or(item_base_tbl, byte(0)) + byte(1), wanted = byte(2);
        at_ += 3;
        // The amount is optional: if a code follows at once, it is 1. It has to be stored before
        // item_chk is called.
        game_.item_chk_cnt = is_code(byte(0)) ? 1 : get_byte_code(game_, at_++);
        test(static_cast<int>(item_chk(game_, item, 2)) == wanted);
    }

    void test_flags(bool set)
    {
        each([&](int place) {
            int value = game_.scr_flg[place];
            if (place == flag.parked_airship2) value = world_flg_ride_map_get(game_, 3);
            if (place == flag.parked_airship) value = world_flg_ride_map_get(game_, 2);
            if (place == flag.parked_ship) value = world_flg_ride_map_get(game_, 1);
            // A flag with player bits counts as set by the current player's bit, but as clear only
            // when the whole value is 0. Other flags must be exactly 1 or 0, so a value of 2
            // passes neither test.
            if (set && place >= flag.bit_sets && place < flag.bit_sets + flag.bit_sets.length)
                test(value >> (game_.scr_flg[flag.player_number] & 7) & 1);
            else
                test(value == (set ? 1 : 0));
        });
    }

    void show()
    {
        const int mode = get_byte_code(game_, at_++);
        // Bringing figures back counts as naming the trigger, so such a block may also answer an
        // event that a figure started.
        if (mode == 0 && acts()) names_trigger_ = true;
        each([&](int character) {
            if (!acts() || character >= figures) return;
            int& flags = game_.gchr_flg[character];
            constexpr int parked = figure_stays | figure_slides | figure_keeps_facing;
            if (mode == 1) flags |= parked;
            if (mode == 2) flags &= ~parked;
            if (mode == 0) revive(character);
        });
    }
    void revive(int character)
    {
        game_.gchr_flg[character] &= ~figure_removed;
        gchr_Reset(game_, character);
        chr_idx_search(game_, character, game_.gchr_x[character], game_.gchr_y[character], 1);
        game_.map_rewrite_flg = 1;
    }

    gameSystem& game_;
    int at_;
    bool asks_, boxed_; // a treasure event takes nothing while its box cannot be emptied
    bool all_ = true, any_ = false, names_trigger_ = false;
};

// A block that does not hold is noted as 0 and not left out, so an entry keeps belonging to the
// same figure or warp from one scan to the next. update_figure and worp_make_ctrl rely on this.
void note_block(gameSystem& game, int start, bool holds)
{
    const int header = get_byte_code(game, start), kind = get_byte_code(game, start + 3);
    const int noted = holds ? start : 0;
    if (header == next_block && game.makFlgCnt < blocks_noted) game.makFlgIdx[game.makFlgCnt++] = noted;
    if (header == warp_block && kind >= 208 && kind <= 223 && game.makWorpCnt < warps_noted)
        game.makWorpIdx[game.makWorpCnt++] = noted;
}

}

// Returns the start of the block that holds, or -1 if none does. 0 means that all blocks were
// scanned and noted, or that a block could not be read.
int scr_action_chk_sub(gameSystem& game, int start, BlockList list, bool only_asks)
{
    const auto [header, scan] = block_kinds[list];
    game.set_par_flg = 0;
    game.makFlgCnt = 0;
    game.makWorpCnt = 0;

    short& resume = game.scr_hensu[word.event_search];
    bool others_event = false; // a figure started it: only blocks that name their trigger may answer
    // Positions are kept in signed words: 40000 is stored as -25536, and the mask turns it back.
    int at = start & 0xFFFF;
    if (scan == BlockScan::from_the_last) {
        game.scr_hensu[word.event] = 0;
        // The given start is not used here: the search goes on where the last call stopped. At the
        // end of the list the stored place is reset to 0 and the search is over.
        at = resume & 0xFFFF;
        if (get_byte_code(game, at) == end_of_list) {
            resume = 0;
            return -1;
        }
        const int trigger = game.scr_hensu[word.event_character];
        others_event = trigger != nobody && trigger != game.plyIdx;
    }

    for (;;) {
        Block block(game, at, header, only_asks);
        if (!block.read()) return 0;
        const bool holds = block.holds() && (!others_event || block.names_trigger());
        const int end = get_byte_code(game, block.end());
        if (scan == BlockScan::all) {
            note_block(game, at, holds);
            if (end == end_of_list) return 0;
        } else if (holds || end == end_of_list) {
            // Stored for a miss as well: it then points at the end of the list, and the next call
            // resets it.
            if (scan == BlockScan::from_the_last) resume = static_cast<short>(block.end());
            return holds ? at : -1;
        }
        at = block.end();
    }
}

namespace {

// With room for 20, holding 20 gives 1, holding 19 gives 2, and fewer give 0.
int room_left(int held, int room) { return held >= room ? 1 : held == room - 1 ? 2 : 0; }

// Of the keepsakes that unlock roles: 0 none held, 1 all can be used, 2 some, 3 none.
int role_items_state(const gameSystem& game)
{
    constexpr int first = 496, last = 528;
    bool usable = false, useless = false;
    for (int item = first; item <= last; ++item) {
        if (get_have_item_num(game, item, 1) == 0) continue;
        (IsRoleItemUse(game, row(sinshouUnLockRole, item - first)) ? usable : useless) = true;
    }
    return !usable && !useless ? 0 : !useless ? 1 : usable ? 2 : 3;
}

bool in_party(const gameSystem& game, int character)
{
    for (int i = 0; i < word.party_order.length; ++i)
        if (game.scr_hensu[word.party_order[i]] == character) return true;
    return false;
}

// The lowest digit of the wanted number that is not 0 is compared with the same digit of the value.
bool same_digit(int value, int wanted)
{
    // For wanted = 30 the place is 10, so 1234 matches and 1243 does not. The limit of five rounds
    // ends the loop when wanted is 0.
    int place = 1;
    for (int i = 0; i < 5 && wanted / place % 10 == 0; ++i) place *= 10;
    return value / place % 10 == wanted / place % 10;
}

// Takes the distance from the first code of a range, so flag test 242 and word test 248 both
// arrive as 2, "less than".
bool compare(int comparison, int value, int wanted)
{
    switch (comparison) {
    case 0: return value != wanted;
    case 1: return value == wanted;
    case 2: return value < wanted;
    case 3: return value > wanted;
    case 4: return value <= wanted;
    default: return value >= wanted;
    }
}

}

int hensu_chk_data_get(gameSystem& game, int place, int value)
{
    switch (place) {
    case 13: return 1;
    case 15: return room_left(get_have_wep_num(game), get_now_wep_have_max(game));
    case 16: return room_left(get_have_amr_num(game), get_now_amr_have_max(game));
    case 25: return role_items_state(game);
    // Gives back the value asked for when that character is in the party, so a test for equality
    // means "is a member".
    case 403: return in_party(game, value) ? value : -1;
    case 416: return sint_get(game.scr_hensu, word.guild_coins);
    case 447: return 0;
    case 5820: {
        int members = 0;
        for (int i = 0; i < word.party_order.length; ++i) members += game.scr_hensu[word.party_order[i]] >= 0;
        return members;
    }
    case 404: return static_cast<ubyte>(game.gchr_muki[game.plyIdx]);
    default: return row_or(game.scr_hensu, place);
    }
}

bool chk_hensu(gameSystem& game, int place, int value, int comparison)
{
    const int is = hensu_chk_data_get(game, place, value);
    switch (comparison) {
    case 225: return is <= value;
    case 226: return is >= value;
    case 227: return is != value;
    case 228: return is == value;
    case digit_differs: return !same_digit(is, value);
    case digit_equals: return same_digit(is, value);
    default:
        return comparison >= first_word_test && comparison <= last_word_test &&
               compare(comparison - first_word_test, is, value);
    }
}

// A code outside the flag tests gives false.
bool chk_flg(const gameSystem& game, int place, int value, int comparison)
{
    return comparison >= first_flag_test && comparison <= last_flag_test &&
           compare(comparison - first_flag_test, row_or(game.scr_flg, place), value);
}
