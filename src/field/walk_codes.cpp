// A part of a map's sheets has a kind: ground, wall, stairs, water ... Codes are dealt out kind by kind, so that rules
// can ask with one comparison whether a cell bars the way.
#include "field/maps.h"
#include "figures/figures.h"

#include <algorithm>

namespace {

using namespace terrain;

// Turns the kind of each part into a walk code, and keeps for each kind a bound in atrWlk with
// which codes are compared. read_kinds loads the kinds, then deal gives out rising codes in the
// order of this list, so that the parts of one kind lie together and the kinds follow each other.
// Moving an entry changes what lies below or above each bound. Kinds without parts get their
// bounds afterwards from neighbouring ones.
constexpr std::array<short, 29> order{stairs, plain, rough, drop, sea, 4,  5,  6,  hole, blocked,
                                      wall,   solid, 8,     9,    10,  11, 12, 13, 14,   15,
                                      16,     17,    18,    19,   24,  25, 26, 27, 33};

constexpr int header = 123;
constexpr int second_form = 34; // the same kind once more, marked
// The first bit makes a part negative, so a code just dealt is not mistaken for a kind still to
// come; it is removed at the end. The second stays: code 5 ends as 0x0005, or as 0x4005 for the
// second form.
constexpr int dealt = 0x8000, marked = 0x4000;
constexpr short last_code = known_parts - 1;

void read_kinds(gameSystem& game, std::span<const ubyte> file)
{
    for (auto* table : {&game.atrWlk, &game.atrWlkCnt, &game.atrWlkSta}) table->fill(0);
    game.chgWlk.fill(-1);
    // A file no longer than the header gives no kinds, and all parts stay -1. One with more parts
    // than the table is cut off.
    const std::size_t parts = file.size() > header ? std::min(file.size() - header, game.chgWlk.size()) : 0;
    std::copy_n(file.begin() + (parts ? header : 0), parts, game.chgWlk.begin());
}

// Gives the parts of a kind their codes and answers the next free one.
int deal(gameSystem& game, int kind, int code)
{
    int count = 0, first = -1;
    game.atrWlk[kind] = 0;
    game.atrWlkSta[kind] = static_cast<short>(code);
    for (short& part : game.chgWlk) {
        if (part != kind && part != kind + second_form) continue;
        // Blocked is dealt before wall. If it had no parts, its bound becomes the code of the
        // first wall part.
        if (kind == wall && code >= 1 && game.atrWlk[blocked] == 0) game.atrWlk[blocked] = static_cast<short>(code);
        if (first == -1) first = code;
        part = static_cast<short>(code++ | dealt | (part == kind ? 0 : marked));
        ++count;
    }
    // The spare code is counted too, so plain has a count of at least 1 even on sheets without
    // such parts.
    if (kind == plain) ++count, ++code; // one to spare
    game.atrWlkCnt[kind] = static_cast<short>(count);
    // For most kinds the bound is the last code dealt, for these two the next free one. Three
    // stairs at the start get 0, 1 and 2 and the bound 3, so a code below it means stairs.
    if (count >= 1) game.atrWlk[kind] = static_cast<short>(kind == plain || kind == stairs ? code : code - 1);
    if (count >= 1 && kind == stairs) game.atrWlkStiStart = static_cast<short>(first);
    // Without solid parts the bound is the last code before them, so that later codes still lie
    // above it.
    if (count == 0 && kind == solid) game.atrWlk[solid] = static_cast<short>(code - 1);
    return code;
}

// 0 stands for a bound that was not set.
short first_set(std::initializer_list<short> values, short otherwise)
{
    for (const short value : values)
        if (value != 0) return value;
    return otherwise;
}

// Sheets without a kind take the bound of a neighbouring one.
void fill_in_bounds(gameSystem& game)
{
    auto& bound = game.atrWlk;
    const auto& count = game.atrWlkCnt;
    if (bound[drop] == 0) {
        // The code just before the sea: three parts with codes 10 to 12 have the bound 12, and 12
        // - 3 gives 9. Without sea this is 0, and the hole's bound is used instead.
        const short before_sea = static_cast<short>(bound[sea] - count[sea]);
        bound[drop] = before_sea >= 1 ? before_sea : first_set({bound[hole]}, last_code);
    }
    // Needs the bound of drop, which is filled in above; the blocked bound below needs this one in
    // turn.
    bound[wall] = first_set({bound[wall], bound[hole]}, bound[drop]);
    if (bound[blocked] == 0) bound[blocked] = bound[wall] == last_code ? bound[plain] : bound[wall];
    if (count[sea] >= 1 && count[blocked] == 0) {
        // Drawn back to the bound of plain, so that no code of the sea falls below it.
        if (bound[blocked] > bound[sea]) bound[blocked] = bound[plain];
        if (count[drop] == 0 && bound[drop] > bound[plain]) bound[drop] = bound[plain];
    }
    // Comes last because it copies the blocked bound, which the steps above may still change.
    if (bound[rough] == 0) bound[rough] = bound[blocked];
}

void fill_in_obstacles(gameSystem& game)
{
    auto& bound = game.atrWlk;
    const auto corners = std::span(bound).subspan(corner, post - corner);
    if (corners.front() > corners.back()) std::ranges::replace(corners, short{0}, *std::ranges::max_element(corners));
    // Kinds without parts repeat the bound before them. With solid at 40, an empty fence gets 41;
    // if the next kind has 45, an empty one after it gets 45 as well.
    short before = static_cast<short>(bound[solid] + 1);
    for (int kind = fence; kind <= last_post; ++kind) {
        if (bound[kind] == 0) bound[kind] = before;
        before = bound[kind];
    }
}

}

void set_walk_codes(gameSystem& game, std::span<const ubyte> file)
{
    read_kinds(game, file);
    int code = 0;
    for (const short kind : order) code = deal(game, kind, code);
    // Only after all kinds have been dealt, since deal starts by clearing the bound of its kind.
    fill_in_bounds(game);
    for (short& part : game.chgWlk)
        if (part <= -2) part = static_cast<short>(part & ~dealt);
    fill_in_obstacles(game);
}
