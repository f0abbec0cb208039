// Counted things, the log of what was found, and the one operation by which scripts, rewards and shops give and take.
#include "data/items.h"

#include "core/table.h"
#include "data/descriptions.h"
#include "data/equipment.h"
#include "data/new_pieces.h"
#include "extras/extras.h"
#include "party/pieces.h"
#include "script/script.h"
#include "state/play_time.h"

#include <algorithm>
#include <span>

namespace {

// Changes and reports what the party holds. Requests meet in item_chk, which takes the amount from
// item_chk_cnt and splits them: pieces go to check_pieces, which adds records, the rest to
// check_counted, which changes a number in scr_flg. Both end in answer, which leaves the state in
// a flag. The log of finds is a length and a row of item numbers in scr_hensu; through
// change_count it follows gains and losses of counted things other than rings. The remaining
// functions look up groups, icons and texts, and time the drop boost by play time.
constexpr int most = 99;
constexpr int state_mission = 35;
enum Request { take = 0, give = 1, ask_held = 2, ask_room = 3, give_too = 4 };
enum State : sbyte { none_held, some_held, full };

// The jewel of a ring tells what it does. Most strike harder.
int ring_icon(int ring)
{
    using namespace worn;
    static constexpr Effect hurries[] = {magic_cool_time,    physical_cool_time, cool_time,     sooner_after_act,
                                         sooner_after_item,  sooner_at_start,    may_act_again, double_start,
                                         act_over_cool_time, may_charge_orb,     slows_enemies, free_first_turn};
    static constexpr Effect protects[] = {
        skip_cures,        healing,        may_wait_revive, holds_out,         no_frostbite,
        magic_guard,       water_guard,    fewer_ailments,  less_damage_taken, no_ailments,
        immune_once_cured, armour_defence, cheers,          cheers_by_chance,  reflects_first_hit};
    static constexpr Effect gains[] = {extra_drop, better_finds,  more_gold,     more_role_points,
                                       level_hp,   level_str_vit, level_int_spd, battle_each_step};
    static constexpr Effect calls[] = {doll_stats,   doll_damage,  doll_hp,           follows_doll,
                                       divine_gauge, beast_damage, beast_hurries_all, beast_waiting_revive};
    constexpr int red = 786, blue = 743, green = 952, yellow = 953, violet = 676;
    // Only the first effect of the ring decides; one that stands in none of the four lists gives
    // red.
    const Effect effect = worn_effects(ring).first.code;
    const auto among = [effect](std::span<const Effect> effects) {
        return std::ranges::find(effects, effect) != effects.end();
    };
    return among(hurries) ? blue : among(protects) ? green : among(gains) ? yellow : among(calls) ? violet : red;
}

// Places in scr_flg, not values: a count is stored in two parts.
struct Count {
    int low, high;
};
Count count_place(int item)
{
    // Key items have flags of their own, indexed from first_key_item.
    if (item >= first_key_item)
        return {flag.event_item_low[item - first_key_item], flag.event_item_high[item - first_key_item]};
    return {flag.item_low[item], flag.item_high[item]};
}

bool is_item(int item) { return item >= 0 && item < item_count; }

// Which of the slots may hold an item of this kind; the third ring has a word, though nobody can fill it.
int worn_by(const Rules& game, int character, int item, int kind)
{
    const auto holds = [&](const Span& slot) { return game.scr_hensu[slot[character]] == item; };
    if (kind & item_kind::body_armour) return holds(word.worn[1]);
    if (kind & item_kind::head_armour) return holds(word.worn[2]);
    // The same ring in both places counts twice, so this answers 0 to 2.
    if (kind & item_kind::ring) return holds(word.worn[3]) + holds(word.worn[4]);
    return kind & item_kind::weapon ? holds(word.worn[0]) : 0;
}

template <class Game> auto log_of(Game& game)
{
    // A stored length outside the log is cut to fit, or the span would reach over other words.
    const int length = std::clamp<int>(game.scr_hensu[word.items_logged], 0, word.item_log.length);
    return std::span(game.scr_hensu).subspan(word.item_log, length);
}

int seconds_played(const Rules& game) { return static_cast<int>(now_get_game_time(game, game.now_time) / 1000); }

// Finds grow with the difficulty of the last battle won.
void improve_find(const Rules& game, std::span<short> find)
{
    const int percent = row_or(tbox_nanido_bai, game.scr_hensu[word.difficulty_won]);
    const auto grown = [&](int value, int maximum) {
        // At 50 percent a value of 5 becomes 5 + 250 / 100 = 7; the division drops the fraction.
        return static_cast<short>(std::min(value + value * percent / 100, maximum));
    };
    find[1] = grown(find[1], 999);
    // Kinds stand at 2, 4 and 6, each with its level right behind it. A kind without a row in the
    // table gets its own level as the maximum and so does not grow.
    for (int i = 2; i < 8; i += 2)
        if (find[i] != 0 && find[i] != slot_locked)
            find[i + 1] = grown(find[i + 1], row_or(slot_param_min_max_tbl, find[i] - 1, {0, find[i + 1]}).maximum);
}

// As many as fit; answers the list index of the last one, -1 none.
int add_pieces(Rules& game, const PieceStore& store, int item, int amount)
{
    const bool is_weapon = &store == &weapons;
    auto& find = is_weapon ? game.tbox_wep_param : game.tbox_amr_param;
    improve_find(game, find);
    // A find[0] other than 0 says that the find has values of its own: the plus value, then three
    // pairs of kind and level. Each piece added by this call gets the same ones.
    const std::span<const short> para = find[0] != 0 ? std::span<const short>(find).subspan(1, 7) : plain_piece;
    int last = -1;
    for (amount = std::min(amount, free_room(game, store)); amount > 0; --amount) {
        const int added = is_weapon ? add_have_wep_item(game, item, 0, para) : add_have_amr_item(game, item, 0, para);
        if (added >= 0) last = added;
    }
    // The find is used up, so later pieces are plain until find[0] is set again. The index is
    // stored one higher, which leaves 0 for none.
    find[0] = 0;
    (is_weapon ? game.tbox_wep_idx : game.tbox_amr_idx) = static_cast<short>(last + 1);
    return last;
}

void change_count(Rules& game, int item, int flg, int amount)
{
    const int held = item_get(game, item, 0);
    const bool is_ring = item >= first_ring && item < first_key_item;
    if (flg == take) {
        item_set(game, item, std::max(0, held - amount), 0);
        // The new count must be stored before this, because the reset forgets whatever is neither
        // held nor worn by then.
        if (held <= amount && !is_ring) have_item_list_reset(game);
    } else {
        if (!is_ring) have_item_list_add(game, item);
        // With 98 held, 5 more give 99. A count that is already higher, such as 120, is kept and
        // not cut down.
        item_set(game, item, std::max(held, std::min(held + amount, most)), 0);
    }
}

void note_handled(Rules& game, int item, std::u16string name)
{
    const int category = item_category(item);
    game.chrMakChk = true;
    game.code_put_work_str[0] = std::move(name);
    // The category goes above the low byte and the number within it into that byte: category 2 and
    // number 5 give 2 << 8 | 5 = 517.
    game.scr_hensu[word.item_handled] = static_cast<short>(category << 8 | (item - item_base_tbl[category]));
}

bool answer(Rules& game, State state, bool result)
{
    game.scr_flg[flag.item_state] = state;
    PanelMissionChk(game, state_mission, 0);
    return result;
}

bool check_pieces(Rules& game, const PieceStore& store, int item, int flg, int amount)
{
    if (flg == give || flg == give_too) {
        const int last = amount > 0 ? add_pieces(game, store, item, amount) : -1;
        const bool is_weapon = &store == &weapons;
        note_handled(game, item,
                     last < 0    ? u""
                     : is_weapon ? get_have_wep_name_code(game, last, 1)
                                 : get_have_amr_name_code(game, last, 1));
    } else if (flg == take) {
        note_handled(game, item, u"");
    }
    // Held and capacity concern the whole store, so the state tells whether there is room for
    // pieces, not whether this item is among them.
    const int held = owned(game, store);
    const bool no_room = held >= capacity(game, store);
    const bool enough = (flg != ask_held && flg != ask_room) || held >= amount;
    return answer(game, no_room ? full : held > 0 ? some_held : none_held, (no_room || held > 0) && enough);
}

bool check_counted(Rules& game, int item, int flg, int amount)
{
    if (flg == take || flg == give || flg == give_too) {
        if (amount > 0) change_count(game, item, flg, amount);
        note_handled(game, item, std::u16string(GetItemName(item)));
    }
    const int held = item_get(game, item, 0);
    // When asked for room, 95 held and 5 more make 100 and count as full, while 4 more fit. Full
    // goes before none_held, yet the result still needs at least one to be held.
    const bool no_room = held >= most || (flg == ask_room && held + amount > most);
    return answer(game,
                  no_room    ? full
                  : held > 0 ? some_held
                             : none_held,
                  held > 0 && (flg != ask_held || held >= amount));
}

}

int item_get(const Rules& game, int item, int key_item)
{
    if (key_item) item += first_key_item;
    if (!is_item(item)) return 0;
    const auto [low, high] = count_place(item);
    if (const PieceStore* store = store_of(item)) {
        // Weapons answer 0 here, whatever the bag holds; pieces of armour are counted entry by
        // entry.
        if (store == &weapons) return 0;
        const auto held = std::span(game.scr_hensu).subspan(store->held, store->held.length);
        return static_cast<int>(std::count_if(held.begin(), held.end(),
                                              [&](short entry) { return piece_of_entry(*store, entry).item == item; }));
    }
    return bdat_get2(game.scr_flg, low, high);
}

void item_set(Rules& game, int item, int count, int key_item)
{
    if (key_item) item += first_key_item;
    // Pieces exist as records and have no number to set, so a call for one changes nothing.
    if (!is_item(item) || store_of(item)) return;
    const auto [low, high] = count_place(item);
    // The limit is what two bytes can hold. The lower one, most, is applied in change_count, so
    // item_add can go past 99.
    bdat_set2(game.scr_flg, low, high, std::clamp(count, 0, 0xFFFF));
}

void item_add(Rules& game, int item, int add, int key_item)
{
    item_set(game, item, item_get(game, item, key_item) + add, key_item);
}

int get_have_item_num(const Rules& game, int item, int without_worn)
{
    if (!is_item(item)) return 0;
    int count = item_get(game, item, 0);
    // With 3 in the bag and one member wearing two of them as rings, the answer is 5.
    for (int i = 0; !without_worn && i < player_num_get(game); ++i)
        count += worn_by(game, party_member(game, i), item, item_data(item).kind);
    return count;
}

bool item_chk(Rules& game, int item, int flg)
{
    // The amount goes back to 1 before the item is checked, so even a refused call does not pass
    // it on to the next one.
    const int amount = std::exchange(game.item_chk_cnt, 1);
    if (!is_item(item)) return false;
    const PieceStore* store = store_of(item);
    return store ? check_pieces(game, *store, item, flg, amount) : check_counted(game, item, flg, amount);
}

void AddItem(Rules& game, int item, int amount)
{
    // The sign picks the request and the size becomes the amount. An amount of 0 is a give that
    // changes no count but is still noted as handled.
    game.item_chk_cnt = std::abs(amount);
    item_chk(game, item, amount >= 0 ? give : take);
}

int get_item_group(int item)
{
    if (item < weapons.first_item || item >= item_count) return 0;
    return item < weapons.end_item ? 1 : item < first_key_item ? 2 : 5;
}

int get_item_icon(int item)
{
    if (item >= first_ring && item < first_key_item) return ring_icon(item);
    const auto icon_in = [item](std::span<const ItemIcon> table) {
        const auto row =
            std::ranges::find_if(table, [=](const ItemIcon& i) { return item >= i.first && item < i.end; });
        return row == table.end() ? -1 : row->icon;
    };
    // This table is asked first, so its ranges win over the general ones. The end of a range is
    // exclusive, and -1 means that no row fits.
    const int special = icon_in(item_tokubetu_icon_tbl);
    return special >= 0 ? special : icon_in(item_icon_idx_tbl);
}

std::array<std::u16string, 2> GetItemDescription(const Rules& game, int item)
{
    return {get_pname_chg(game, item_setumei(item, 0)), get_pname_chg(game, item_setumei(item, 1))};
}

int GetItemATK(int item) { return is_in(weapons, item) ? piece_strength(item) : 0; }
int GetItemDEF(int item) { return is_in(armour, item) ? piece_strength(item) : 0; }

void have_item_list_init(Rules& game)
{
    // Emptied first and then filled by item number, so the order in which things were found is
    // lost.
    game.scr_hensu[word.items_logged] = 0;
    for (int item = 0; item < item_count; ++item)
        if ((item >= first_key_item || item_data(item).kind & item_kind::listed) && item_get(game, item, 0) > 0)
            have_item_list_add(game, item);
}

bool have_item_list_chk(const Rules& game, int item)
{
    const auto log = log_of(game);
    return std::find(log.begin(), log.end(), item) != log.end();
}

void have_item_list_add(Rules& game, int item)
{
    // As this is a reference, count++ below both picks the free entry and stores the new length.
    // An item already logged, or a full log, leaves everything as it is.
    short& count = game.scr_hensu[word.items_logged];
    if (have_item_list_chk(game, item) || count >= word.item_log.length) return;
    count = std::max<short>(count, 0);
    game.scr_hensu[word.item_log[count++]] = static_cast<short>(item);
}

void have_item_list_reset(Rules& game)
{
    const auto log = log_of(game);
    // What is kept closes up in its old order; the shorter length then cuts off the rest.
    const auto end =
        std::remove_if(log.begin(), log.end(), [&](short item) { return get_have_item_num(game, item, 0) == 0; });
    game.scr_hensu[word.items_logged] = static_cast<short>(end - log.begin());
}

void drop_item_use_time_save(Rules& game)
{
    // The start is split because a short ends at 32767 seconds, about nine hours of play. 4000
    // seconds are stored as 1, 6 and 40, and the last word marks the boost as running.
    const int seconds = seconds_played(game);
    auto& words = game.scr_hensu;
    words[word.drop_boost[0]] = static_cast<short>(seconds / 3600);
    words[word.drop_boost[1]] = static_cast<short>(seconds / 60 % 60);
    words[word.drop_boost[2]] = static_cast<short>(seconds % 60);
    words[word.drop_boost[3]] = 1;
}

bool drop_item_use_time_chk(Rules& game) { return drop_item_use_time_chk(game, seconds_played(game)); }

bool drop_item_use_time_chk(Rules& game, int seconds)
{
    constexpr int lasts = 3600;
    auto& words = game.scr_hensu;
    const int began = words[word.drop_boost[0]] * 3600 + words[word.drop_boost[1]] * 60 + words[word.drop_boost[2]];
    // A boost begun at 4000 lasts through 7599. From 7600 on the mark is cleared, so the check
    // stays false until a new start is saved.
    if (words[word.drop_boost[3]] == 1 && seconds - began < lasts) return true;
    words[word.drop_boost[3]] = 0;
    return false;
}
