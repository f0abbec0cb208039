// Things used in battle: first the choice costs one and shows it, then it does its work on each target.
#include "battle/rules/items.h"

#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_start.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/equipment.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Carries out the use of an item in two stages. BtlItemUseDataSet takes one from the stock, marks
// the targets, works out the amount and starts the effect; BtlActionItem waits until that has been
// shown and then applies the item to each target. BtlItemKoukaCtrl revives the fallen and
// otherwise runs the first fitting row of the effects table. The stages share itemIdxKeep,
// btl_damage_point and the target table, so these must stay unchanged between them.
constexpr int number_steps = 28, all_cool_time = 99;

// One item applied to one target. It holds references and is built anew for each target, so what
// must outlast a target is kept in game.
struct Use {
    Rules& game;
    const BattleItem& item;
    int actor, target;

    int healing() const { return soubi_kouka_chk(game, actor, worn::healing); }
    bool lasts() const { return game.btl_chr_flg2[target] & mark2::stand_in; } // nothing helps it
    void heal(long amount) const { BtlDamageReqCtrl(game, target, amount, damage::heal, number_steps, 0, 0, -1); }
    // Reads and sets the flag in one step: the first target gets true, later ones false until the
    // flag is cleared. Effects that belong to a whole side use it so that three targets don't
    // triple them.
    bool first_time() const { return !std::exchange(game.oneChkKoukaFlg, true); }
    void say(std::u16string_view text, int steps) const { BtlMessageReq(game, text, u"", steps); }

    bool shorten_cool_times(int turns) const
    {
        if (!BtlSkillCoolTimeSub(game, target, turns)) return false;
        // The user's share is one turn, however many the target gets, and only when the target is
        // someone else whose cut succeeded.
        if (target != actor && PassiveParamGet(game, actor, passive::shared_calm) != 0)
            BtlSkillCoolTimeSub(game, actor, 1);
        return true;
    }
};

// --- What things do to those who stand: the first row of the table that fits ---

struct StatBit {
    int bit, mode;
};
constexpr std::array<StatBit, 4> raised{{{battle_item::str_up, stat_mode::str_up},
                                         {battle_item::def_up, stat_mode::def_up},
                                         {battle_item::agl_up, stat_mode::agl_up},
                                         {battle_item::mnd_up, stat_mode::mnd_up}}};
constexpr std::array<StatBit, 4> lowered{{{battle_item::str_down, stat_mode::str_down},
                                          {battle_item::def_down, stat_mode::def_down},
                                          {battle_item::agl_down, stat_mode::agl_down},
                                          {battle_item::mnd_down, stat_mode::mnd_down}}};

// Handles any mix of stat bits in one item. The sign makes the same positive amount a rise or a
// fall.
void move_stats(const Use& use, std::span<const StatBit> stats, int sign)
{
    constexpr int between = 16;
    int wait = 0;
    for (const auto& [bit, mode] : stats) {
        if (!(use.item.effect & bit)) continue;
        change_stat(use.game, use.target, mode, sign * use.item.amount, wait, usual_turns, true);
        // Only stats that the item changes add to the wait: with defence and mind alone, the waits
        // are 0 and 16, so their displays follow each other without a gap.
        wait += between;
    }
}
void raise_stats(const Use& use) { move_stats(use, raised, 1); }
void lower_stats(const Use& use) { move_stats(use, lowered, -1); }
void raise_all_stats(const Use& use) { BtlAllParameterUpSet(use.game, use.target, use.item.amount, 0); }

void change_orbs(const Use& use)
{
    if (!use.first_time()) return;
    // The sign of the amount chooses the side: -2 breaks two orbs, 2 charges two for the party.
    if (use.item.amount < 1) {
        BtlActOrbAdd(use.game, -use.item.amount, orbs::actor_breaks, 0);
        use.say(u"敵のアクトオーブを破壊した！", 80);
    } else {
        BtlActOrbAdd(use.game, use.item.amount, orbs::party, 0);
        BtlMessageReq2(use.game, u"アクトオーブがチャージされた！", 80);
    }
}

void promise_revival(const Use& use)
{
    Rules& game = use.game;
    // A promise that is as good or better stays: with 50 already waiting, an item worth 30 changes
    // nothing. Otherwise the old marks go before the new promise is made.
    if (game.btl_chr_rerays_value[use.target] >= use.item.waiting_revive) return;
    game.btl_chr_flg[use.target] &= ~mark::revives;
    game.btl_chr_flg3[use.target] &= ~mark3::granted_revival;
    if (!use.lasts()) promise_revival(game, use.target, use.item.waiting_revive);
}

void make_noise(const Use& use)
{
    Rules& game = use.game;
    frighten(game, use.target);
    use.say(u"大きな音で敵がひるんだ！", 60);
    effect_request2(game, sparks::flinch, use.target, 0);
    if (is_enemy(game, use.target))
        BtlEmyAnimationSet(game, use.target - game.btl_ply_max, enemy_motion::damage, 0, 0);
    else
        BtlPlyAnimationSet(game, use.target, hero_motion::damage, 0);
}

void do_something_special(const Use& use)
{
    // Older reflections and barriers are reset before the new marks go on. All kinds share one
    // counter slot, so a double barrier is two marks under a single count.
    const auto put_barrier = [&](int marks) {
        BtlReflectAndMukouFlgReset(use.game, use.target);
        use.game.btl_chr_flg3[use.target] |= marks;
        BtlStatusCounterSet(use.game, use.target, slot::barrier, for_the_whole_battle, for_the_whole_battle);
    };
    switch (use.item.special_effect()) {
    case skill_effect::wait_revive: return promise_revival(use);
    case skill_effect::flinch: return make_noise(use);
    case skill_effect::magic_barrier: return put_barrier(mark3::magic_barrier);
    case skill_effect::physical_barrier: return put_barrier(mark3::blow_barrier);
    case skill_effect::both_barriers: return put_barrier(mark3::magic_barrier | mark3::blow_barrier);
    case skill_effect::absorb_magic: return put_barrier(mark3::absorbs_magic);
    default: return;
    }
}

void make_all_drop(const Use& use)
{
    if (!use.first_time()) return;
    drop_item_use_time_save(use.game);
    use.game.btl_drop_kakutei_flg = true;
    use.say(u"しばらくの間、敵が必ず何かドロップするようになった！", 56);
}

void cure(const Use& use) { BtlStatusFlgOff(use.game, use.target, use.item.amount); }
// The amount comes from btl_damage_point, as prepared_amount left it, not from the item itself.
void fill_gauge(const Use& use)
{
    BtlDamageReqCtrl(use.game, use.target, use.game.btl_damage_point, damage::gauge, number_steps, 0, 0, -1);
}
void tell_of_doll(const Use& use) { use.say(u"召喚に成功した！", 56); }

void charge_divine(const Use& use)
{
    // The gauge is not kept per target, so it is charged once however many are marked.
    if (!use.first_time()) return;
    DivineGaugeAdd(use.game, static_cast<int>(use.game.btl_damage_point));
    use.say(u"ディバインゲージがチャージされた！", 60);
}

void give_medicine(const Use& use)
{
    if (use.lasts()) return;
    BtlStatusFlgOff(use.game, use.target, status::any_ailment);
    const int most = use.game.btl_chr_hp_max[use.target];
    // Healing gear lifts the half medicine to a full one for HP, but the cool times below still
    // ask for the full medicine's own bit. Half of an odd maximum is rounded down: 101 gives 50.
    const bool full = use.item.effect & battle_item::medicine_full || use.healing() != 0;
    use.heal(full ? most : most / 2);
    if (use.item.effect & battle_item::medicine_full) use.shorten_cool_times(all_cool_time);
}

void open_shell(const Use& use)
{
    Rules& game = use.game;
    // For a party member the monster is -1, so that neither kind of shell is looked up from a slot
    // that has no monster.
    const int monster = is_enemy(game, use.target) ? monster_of(game, use.target) : -1;
    const bool nut = use.item.amount == 1;
    // An amount of 1 is the tool for nuts, any other the one for shells. The right tool fells the
    // target at once, whatever HP it has.
    if (nut ? is_nut(monster) : is_shell(monster)) {
        game.turuhasi_flg = true;
        BtlDeathSet(game, use.target);
        return use.say(nut ? u"木の実をうまく割った！" : u"貝をうまくこじ開けた！", 80);
    }
    // On any other target the tool is an ordinary blow, and the combo grows only if the call
    // reports something other than 0.
    if (BtlDamageReqCtrl_O(game, use.target, -1, 0, damage::unnamed, 0, use.actor) != 0)
        BtlComboNumAdd(game, use.actor);
}

void cool_down(const Use& use)
{
    if (use.lasts()) return;
    if (use.shorten_cool_times(static_cast<int>(use.game.btl_damage_point)))
        use.say(u"残りＣｏｏｌＴｉｍｅが減少しました。", 80);
    else if (use.target < members_of(use.game))
        use.say(u"ＣｏｏｌＴｉｍｅが回復できなかった。", 80);
}

void heal(const Use& use) { use.heal(use.game.btl_damage_point); }

struct ItemEffect {
    int bits;
    void (*apply)(const Use&);
};
// The order decides, because only the first row that shares a bit with the item is run: an item
// with cure_ailments and restore_hp would cure and not heal. The last row has all bits set and
// takes whatever effect is left, so new rows must go above it.
constexpr std::array<ItemEffect, 14> effects{{
    {battle_item::any_up, raise_stats},
    {battle_item::all_up, raise_all_stats},
    {battle_item::any_down, lower_stats},
    {battle_item::act_orbs, change_orbs},
    {battle_item::special, do_something_special},
    {battle_item::drop_boost, make_all_drop},
    {battle_item::cure_ailments, cure},
    {battle_item::fill_gauge, fill_gauge},
    {battle_item::summon_doll, tell_of_doll},
    {battle_item::charge_divine, charge_divine},
    {battle_item::medicine_half | battle_item::medicine_full, give_medicine},
    {battle_item::open_shell, open_shell},
    {battle_item::cut_cool_time, cool_down},
    {-1, heal},
}};

// Only these three bits do anything for the fallen; other items leave them as they are.
void revive(const Use& use)
{
    const int bits = use.item.effect;
    if (bits & battle_item::revive_at) {
        // Healing gear adds its percentage of the amount, not percentage points: 50 with gear of
        // 20 gives 60. The cap keeps 90 with the same gear from giving 108.
        const int percent = use.item.amount + use.item.amount * use.healing() / 100;
        BtlRevivalSet(use.game, use.target, std::min(percent, 100));
    } else if (bits & battle_item::medicine_half) {
        BtlRevivalSet(use.game, use.target, use.healing() != 0 ? 100 : 50);
    } else if (bits & battle_item::medicine_full) {
        use.shorten_cool_times(all_cool_time);
        BtlRevivalSet(use.game, use.target, 100);
    }
}

// --- Using one ---

long prepared_amount(Rules& game, const BattleItem& item)
{
    // Only these effects read btl_damage_point later; the rest get -1. The bonuses are for HP
    // alone, so gauges and cool times take the bare amount.
    constexpr int by_amount =
        battle_item::restore_hp | battle_item::cut_cool_time | battle_item::fill_gauge | battle_item::charge_divine;
    if (!(item.effect & by_amount)) return -1;
    if (!(item.effect & battle_item::restore_hp)) return item.amount;
    const long more =
        PassiveParamGet(game, actor_of(game), passive::healer) + soubi_kouka_chk(game, actor_of(game), worn::healing);
    // The two percentages are summed before they are applied: 200 with 15 and 10 gives 250.
    // Fractions are dropped.
    return item.amount + item.amount * more / 100;
}

void show_use(Rules& game, int item)
{
    constexpr int first_effect = 5100, after_the_thing = 68;
    // Item effects are numbered after those of the skills: with 300 skills, item 7 has effect
    // 5407. The number shifts with the size of the skill table.
    const int effect = first_effect + static_cast<int>(skill_data_tbl.size()) + item;
    for (int i = 0; i < game.tag_set_idx_max; ++i) {
        const int target = game.btl_tag_set_tbl[i];
        if (target < 0) continue;
        game.battle_efe_idx = effect_request2(game, effect, target, game.btl_req_wait_time[target] + after_the_thing);
    }
    game.skl_effect_on = true;
    game.not_flip_cnt = 3;
}

void show_thing(Rules& game, int actor)
{
    constexpr int held_up = 638;
    BtlPlyAnimationSet(game, actor, hero_motion::magic, 0);
    effect_request2(game, held_up, actor, 0);
}

// Only notes the use for the Act Over and hands the turn back. Nothing is taken from the stock
// until the plan is played.
void plan_use(Rules& game, int item, int area)
{
    BtlActOverRevivalTargetMark(game, planned::item, item, area);
    game.btl_pha = btl::chooses;
    game.btl_com_dat = command::turn_start;
}

void nothing_left(Rules& game) // an earlier command of the same Act Over took the last one
{
    end_action(game);
}

// Both must be over: the count alone could run out while the effect is still being drawn.
bool still_shown(const Rules& game) { return game.btlCountTime > 0 || !IsBtlEffectDrawEnd(game); }

}

const BattleItem& battle_item_data(int item)
{
    // Static, because callers keep a reference to it after the function has returned.
    static constexpr BattleItem none{-1, 0, 0, 0, 0};
    return item >= 0 && item < static_cast<int>(btlItemDataTbl.size()) ? btlItemDataTbl[item] : none;
}

void BtlItemUseDataSet(Rules& game, int entry, int mode, int area)
{
    // The entry is a position in the list of things held, not an item number; one outside the list
    // becomes item -1.
    const int actor = actor_of(game), item = row_or(game.have_item_list, entry, short{-1});
    game.itemIdx = entry;
    // A command played from the Act Over is neither kept nor planned again; it goes straight on to
    // the use.
    if (!game.isActOverPlay) {
        BtlChrCommandKeep(game, actor, planned::item, item, area);
        if (game.isActOver) return plan_use(game, item, area);
    }
    // Stock is checked here and not when planning, since several plans may count on the same last
    // item.
    if (item_get(game, item, 0) < 1) return nothing_left(game);
    game.btl_com_dat = command::item;
    game.btlAction = btl_action::item;
    game.btl_pha = btl::acts;
    game.btl_chr_flg[actor] |= mark::until_commit;
    BtlMessageReq(game, GetItemName(item), u"", -1);

    const BattleItem& data = battle_item_data(item);
    // A doll is made here, before the targets are set; the later effect row merely announces it.
    if (data.effect & battle_item::summon_doll)
        HitogataSet(game, actor, data.amount, 1);
    else if (mode == 1)
        game.btl_damage_point = prepared_amount(game, data);
    // The targets must be in the table before show_use, which gives each of them its own effect.
    BtlTargetReset(game);
    BtlTargetSetRange(game, area, data.range, 0);
    BtlEffectWaitSet(game);

    game.itemIdxKeep = static_cast<short>(item); // the list may lose it now
    if (!game.btl_auto_flg) show_thing(game, actor);
    item_add(game, item, -1, 0);
    if (item_get(game, item, 0) == 0) have_item_list_reset(game);
    if (IsBtlEffectDrawOk(game))
        show_use(game, item);
    else
        game.btlCountTime = 0;
}

// Returns without doing anything while the use is still shown, so it has to be called again until
// the phase changes.
void BtlActionItem(Rules& game)
{
    if (still_shown(game)) return;
    for (int i = 0; i < game.tag_set_idx_max; ++i) {
        // Entries below 0 are gaps in the table, not its end, so the loop goes on.
        if (game.btl_tag_set_tbl[i] < 0) continue;
        game.Attack_Target = game.btl_tag_set_tbl[i];
        BtlItemKoukaCtrl(game, game.Attack_Target);
    }
    game.btl_chr_flg[actor_of(game)] &= ~mark::until_commit;
    game.btl_pha = btl::waits_for_stage;
}

void BtlItemKoukaCtrl(Rules& game, int target)
{
    constexpr int hard_shell = -1; // defence
    const Use use{game, battle_item_data(game.itemIdxKeep), actor_of(game), target};
    game.attack_hit_flg = true;
    // Comes before the test for HP: on a hard shell anything but an opening tool shows a healing
    // of 0 and has no other effect.
    if (game.btl_chr_def[target] == hard_shell && !(use.item.effect & battle_item::open_shell)) {
        BtlDamageReqCtrl(game, target, 0, damage::heal, number_steps, 0, 0, -1);
    } else if (game.btl_chr_hp[target] < 1) {
        revive(use);
    } else {
        game.dam_draw_position = 0;
        std::ranges::find_if(effects, [&](const ItemEffect& row) { return row.bits & use.item.effect; })->apply(use);
    }
}

// Refuses only things that raise experience, and those only where nothing can be won.
bool IsBtlExpUpItemUseOK(const Rules& game, int item)
{
    return !(battle_item_data(item).effect & battle_item::more_exp) || !nothing_is_won_here(game);
}

void BtlItemKoukaMesageSet(Rules& game, int item, int mode)
{
    const std::u16string text = std::u16string(GetItemName(item)) + u"の効果発動！";
    // Any mode but 0 puts the words on the second line, which leaves the first one standing.
    if (mode != 0)
        BtlMessageReq2(game, text, 60);
    else
        BtlMessageReq(game, text, u"", 60);
}
