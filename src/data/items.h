// Every item of the game by its id: 0-74 things to use, 75-119 weapons, 120-166 body armour, 167-209 head armour,
// 210-437 rings, 438-533 story and key items.
#pragma once

#include "data/skills.h"

// The first id of each category; scripts name an item as category and place. The last one closes the list.
extern const std::array<short, 7> item_base_tbl;

namespace item_kind {
enum : short {
    weapon = 0x1,
    body_armour = 0x4,
    head_armour = 0x10,
    ring = 0x20,
    menu_use = 0x40,
    keepsake = 0x80, // cannot be thrown away
    battle_use = 0x100,
    equipment = weapon | body_armour | head_armour | ring,
    listed = menu_use | keepsake | battle_use, // what the list of held things shows
};
}

// What using an item does. Codes 1-6 restore HP, 11-16 shorten cool times, both from weak to strong.
namespace item_use {
enum : short {
    last_auto_battle = 33, // the auto-battle looks at codes 1 to 33 alone
    cure = 26,
    revive = 33,
    on_enemy = 35,
    raise_hp = 37,
    raise_str = 39,
    raise_vit = 40,
    raise_int = 41,
    raise_spd = 42,
    raise_four = 43, // STR, VIT, INT and SPD
    medicine = 45,   // for the fallen, too
    count_boxes = 46,
    sure_drops = 47,
    fill_divine = 58,
    see_passages = 67,
    raise_two = 79, // two of the four, by chance
};
}

struct Item {
    short kind;   // bits of item_kind
    short scope;  // used from the menu: 0 on one member, 1 on all or on nobody, -1 not at all
    short effect; // item_use; of a ring: 1 when one character may wear two of them
    short amount; // seeds and flowers: the gain (0 and 1 choose a range); worn things: bit c = character c may wear it
};
extern const std::array<Item, 534> item_dat_tbl;

namespace battle_item {
enum : int {
    restore_hp = 0x1,
    cut_cool_time = 0x2,
    special = 0x4, // an effect of skills
    fill_gauge = 0x8,
    cure_ailments = 0x10,
    only_in_lesson = 0x80,
    summon_doll = 0x100,
    revive_at = 0x200,
    more_exp = 0x800,
    str_up = 0x1000,
    def_up = 0x2000,
    agl_up = 0x4000,
    mnd_up = 0x8000,
    act_orbs = 0x40000, // above 0 charges ours, below 0 breaks theirs
    medicine_half = 0x80000,
    drop_boost = 0x100000,
    open_shell = 0x800000, // 0 shells, 1 nuts
    str_down = 0x1000000,
    def_down = 0x2000000,
    agl_down = 0x4000000,
    mnd_down = 0x8000000,
    all_up = 0x10000000,
    charge_divine = 0x20000000,
    medicine_full = 0x40000000,

    any_up = str_up | def_up | agl_up | mnd_up,
    any_down = str_down | def_down | agl_down | mnd_down,
};
}

struct BattleItem {
    int marker;         // -1: not usable in battle
    int range;          // 0 one battler, 25 1 x 2 cells, 27 2 x 2 cells, 28 all of a side
    int effect;         // bits of battle_item
    int amount;         // HP, turns, per cent, ailment bits, orbs, stat levels or a doll, by the effect
    int waiting_revive; // per cent of HP

    constexpr skill_effect::Kind special_effect() const
    {
        return effect & battle_item::special ? skill_effect::Kind(amount) : skill_effect::none;
    }
};
extern const std::array<BattleItem, 75> btlItemDataTbl;

// Picture numbers by range of ids; the special ones go first.
struct ItemIcon {
    short icon, first, end;
};
extern const std::array<ItemIcon, 6> item_icon_idx_tbl;
extern const std::array<ItemIcon, 46> item_tokubetu_icon_tbl;

extern const std::array<std::u16string_view, 534> item_nam_tbl;

const Item& item_data(long long item); // all zero for an id that no item has
int item_category(int item);           // 0 to 5
std::u16string_view GetItemName(long long item);

// What a seed or a flower adds to each stat that it raises; a random number from this range.
struct Gain {
    int from, to;
};
Gain stat_gain(const Item& item);
