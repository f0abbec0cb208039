/*
 * Holds effect numbers and positions for the battle screen, and picks the effect of a dropped item
 * from its number and drop slot.
 */
#include "data/battle_effects.h"

namespace {

// From this item on; the weapons differ by kind.
struct DropEffects {
    short first_item;
    std::array<short, 3> by_slot;
};
// Must stay sorted by first_item, because drop_effect keeps the last row that the item reaches.
// Item 100 in slot 1 passes the rows from 0, 75 and 95 and ends with 401.
constexpr std::array<DropEffects, 8> drop_effects{{
    {0, {18, 19, 20}},
    {75, {400, 466, 458}},
    {95, {451, 401, 467}},
    {115, {454, 452, 402}},
    {120, {460, 461, 462}},
    {167, {463, 464, 465}},
    {210, {480, 481, 482}},
    {438, {480, 481, 482}},
}};

}

int drop_effect(int item, int slot)
{
    if (slot < 0 || slot > 2) return -1;
    int effect = drop_effects[0].by_slot[slot];
    for (const DropEffects& row : drop_effects)
        if (item >= row.first_item) effect = row.by_slot[slot];
    return effect;
}

constexpr std::array<Vec3f, 3> dropPosOfs{{
    {0.0f, 0.0f, 0.0f},
    {-0.38f, 0.0f, 0.5f},
    {0.38f, 0.0f, 0.5f},
}};

// Runs through each rank from its last lane to its first, beginning with the front rank; the
// enemies' cells are counted from 9 here.
constexpr std::array<sbyte, 9> btlEmyStatusDrawAreaOrder{11, 10, 9, 14, 13, 12, 17, 16, 15};

constexpr std::array<short, 25> efe_use_tbl{18,  403, 19,  404, 20,  405, 400, 451, 454, 457, 466, 401, 452,
                                            455, 458, 467, 480, 481, 482, 402, 453, 456, 459, 468, 6};

constexpr std::array<short, 8> efe_non_hanten_tbl{84, 85, 86, 703, 472, 477, 470, 469};
