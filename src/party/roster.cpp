// Who is in the party, in which order, and where on the battle grid.
#include "figures/figures.h"
#include "party/party.h"

#include "core/table.h"
#include "data/characters.h"
#include "field/field.h"
#include "script/script.h"

#include <algorithm>

namespace {

constexpr int front = 4, last_member = 4, grid_size = 3;

// Returns the index of the first match, or none, which lets each caller choose its own mark for
// absence.
int find(const Rules& game, Span places, int length, int character, int none)
{
    for (int i = 0; i < length; ++i)
        if (game.scr_hensu[places[i]] == character) return i;
    return none;
}

int count_taken(const Rules& game, Span places, int length)
{
    return static_cast<int>(std::count_if(&game.scr_hensu[places], &game.scr_hensu[places] + length,
                                          [](short character) { return character >= 0; }));
}

}

int player_num_get(const Rules& game) { return count_taken(game, word.party_order, word.party_order.length); }
int tairetu_num_get(const Rules& game) { return count_taken(game, word.formation, 6); }
int leader_num_get(const Rules& game) { return count_taken(game, word.formation, front); }

int party_member(const Rules& game, int place)
{
    for (int i = 0; i < word.party_order.length; ++i) {
        const int character = game.scr_hensu[word.party_order[i]];
        // Place counts down only at filled entries, so gaps do not matter: with 2, -1, 0 in the
        // order, place 1 is character 0.
        if (character >= 0 && place-- == 0) return character;
    }
    return -1;
}

int tairetu_idx_get(const Rules& game, int character) { return find(game, word.formation, 6, character, -1); }

int hen_tairetu_idx_get(const Rules& game, int character, int none)
{
    return find(game, word.formation, front, character, none);
}

int hen_narabi_idx_get(const Rules& game, int character, int none)
{
    return find(game, word.party_order, front, character, none);
}

int hen_tairetu_Xth_chr_get(const Rules& game, int nth)
{
    for (int slot = 0; slot < front; ++slot)
        if (game.scr_hensu[word.formation[slot]] >= 0 && nth-- == 0) return slot;
    return -1;
}

int getPositionChr(const Rules& game, int cell)
{
    int found = -1;
    for (int slot = 0; slot < front; ++slot) {
        // Cells run row by row, three to a row: cell 5 is row 1, column 2. Characters past 4 are
        // passed over before their grid words are read, and if two share a cell the later slot
        // wins.
        const int c = game.scr_hensu[word.formation[slot]];
        if (c >= 0 && c <= last_member && game.scr_hensu[word.grid_row[c]] == cell / grid_size &&
            game.scr_hensu[word.grid_column[c]] == cell % grid_size)
            found = c;
    }
    return found;
}

std::u16string get_chr_name(const Rules& game, int character)
{
    if (character >= 0 && character < renamed_characters) return game.ply_name_tbl[character];
    return get_pname_chg(game, row_or(chr_name_tbl, character));
}

void hen_player_reset(Rules& game)
{
    auto& words = game.scr_hensu;
    // Cleared first, because the loop below writes just as many entries as it finds members and
    // old ones would remain behind them.
    std::fill_n(&words[word.party_order], word.party_order.length, short{-1});
    int members = 0;
    for (int slot = 0; slot < word.party_order.length; ++slot) {
        const short character = words[word.formation[slot]];
        // Copies in formation order without gaps, and leaves out characters above 4.
        if (character >= 0 && character <= last_member) words[word.party_order[members++]] = character;
    }
    const int leader = words[word.leader_look];
    // A leader who is still in the party stays. Otherwise the first member takes over, or -1 if
    // there is none, and the fairy order is reset.
    if (leader >= 0 && find(game, word.party_order, word.party_order.length, leader, -1) >= 0) return;
    words[word.leader_look] = words[word.party_order];
    fairy_narabi_reset(game);
}

void narabiErrChk(Rules& game)
{
    // Staying below the member count means party_member finds somebody each time, so -1 is not
    // used as an index.
    for (int i = 0; i < player_num_get(game); ++i)
        for (const Span& axis : {word.grid_row, word.grid_column}) {
            short& place = game.scr_hensu[axis[party_member(game, i)]];
            // Limits the place to 2 from above; negative values pass unchanged.
            place = std::min<short>(place, grid_size - 1);
        }
}

void tairetu_tandoku_chk(Rules& game)
{
    if (tairetu_num_get(game) != 1) return;
    const auto first = game.scr_hensu.begin() + word.formation;
    // With exactly one character present the search must succeed. It moves that character to the
    // first place, and swapping the place with itself changes nothing.
    std::iter_swap(first, std::find_if(first, first + 6, [](short character) { return character >= 0; }));
}

void set_party_work(Rules& game, int look)
{
    constexpr int nobody = 99;
    auto& words = game.scr_hensu;
    // Look 0 takes the first in the party order as leader; any other look is searched for among
    // the event looks and gives its index, or 99 when absent.
    const int leader = look == 0 ? words[word.party_order] : find(game, word.event_looks, 6, look, nobody);
    words[word.event_leader] = static_cast<short>(leader);
    for (int i = 0, next = 0; i < word.event_others.length; ++i, ++next) {
        // Steps over the leader's number, so leader 2 gives the others 0, 1, 3, 4 and so on. With
        // nobody as leader each entry becomes 99.
        if (next == leader) ++next;
        words[word.event_others[i]] = static_cast<short>(leader == nobody ? nobody : next);
    }
}
