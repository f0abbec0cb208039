// The queue of damage as the player sees it: shown HP, SP and gauge follow the numbers, hits count, the struck flinch.
// The commit moves the real values later. Who still stands is judged by the shown HP, so this also runs unseen.
#include "battle/rules/shown_damage.h"

#include "battle/rules/damage.h"
#include "battle/rules/requests.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>
#include <array>
#include <cstdlib>

namespace {

using Request = std::array<short, 9>;

constexpr int short_number_time = 28;

constexpr auto kinds = [] {
    constexpr sbyte unseen = ShownDamage::no_number, white = 0, red = 1, blue = 2, green = 3, yellow = 4, purple = 5;
    using enum ShownValue;
    std::array<ShownDamage, 38> table{};
    table[damage::sp] = {sp, sp, purple, green};
    table[damage::critical_hit].loss_colour = red;
    table[7] = table[damage::returned] = {hp, hp, white, blue, false, false};
    table[damage::never_kills] = {hp, hp, white, blue, true, false, false};
    table[10] = {none, sp, white, green};
    table[damage::sp_only] = {sp, hp, purple, blue, true, false};
    table[damage::plain] = {hp, hp, unseen, unseen, false, false};
    table[damage::gauge] = {none, gauge, white, yellow};
    table[damage::gauge_full] = table[31] = {gauge, gauge, unseen, unseen, true, false};
    table[32] = {gauge, gauge, unseen, unseen, false, false};
    table[damage::sp_unresolved] = {sp, sp, unseen, unseen, false, false};
    table[30] = {gauge, gauge, white, yellow};
    table[34].kills = false;
    table[35] = {hp, hp, red, blue, true, true, false};
    table[damage::passed_on].counts = false;
    return table;
}();

bool is_of_party(const Rules& game, int battler) { return battler >= 0 && battler < members_of(game); }

void keep_best(Rules& game, int record, long value)
{
    if (value <= slong_get(game.scr_hensu, record)) return;
    slong_set(game.scr_hensu, record, value);
    trophy_data_chk(game, record);
}

void flinch(Rules& game, int target, const ShownDamage& kind)
{
    if (game.btl_chr_stat[target] & status::stands_still) return;
    if (is_enemy(game, target)) {
        if (game.btl_chr_agl[target] != 0)
            BtlEmyAnimationSet(game, target - game.btl_ply_max, enemy_motion::damage, 0, 0);
    } else if (kind.flinches && skill_data(game.selectSkillIdx).effect != skill_effect::leaves_unmoved) {
        BtlPlyAnimationSet(game, target, hero_motion::damage, 0);
    }
}

void count_hit(Rules& game, int actor, int target)
{
    const int hits = skill_data(game.selectSkillIdx).effect == skill_effect::counts_twice ? 2 : 1;
    const bool by_enemy = is_enemy(game, actor);
    int& count = game.skl_combo_draw_num_sub;
    game.skl_combo_num_flg = true;
    count = std::min(count + hits + (by_enemy ? 0 : soubi_kouka_chk(game, actor, worn::more_hits)), most_hits);
    if (!by_enemy && count > game.skl_combo_draw_num_max) {
        game.skl_combo_draw_num_max = count;
        Update_Counter(game, word.longest_combo, count);
    }
    int& time = game.btl_act_que_time_cnt[target];
    if (by_enemy && !is_enemy(game, target) && time >= 1)
        time -= part_of_turn(game, soubi_kouka_chk(game, target, worn::hurries_when_hit));
}

bool keeps_one_hp(Rules& game, int target, int before, const ShownDamage& kind)
{
    if (game.btl_chr_stat[target] & status::frozen) return false; // it shatters
    return !kind.kills || BtlNonDeathChk(game, target, 1) ||
           (before >= 2 && !is_enemy(game, target) && soubi_kouka_chk(game, target, worn::holds_out));
}

void lower_hp(Rules& game, int target, long amount, const ShownDamage& kind)
{
    int& hp = game.btl_chr_hp_write[target];
    const int before = hp;
    if (before < 1) return;
    hp = static_cast<int>(std::max(before + amount, 0L));
    if (hp > 0 || !keeps_one_hp(game, target, before, kind)) return;
    hp = 1;
}

// Totals that may be shared, once a battle.
void tell_milestone(Rules& game)
{
    constexpr std::array<long, 4> milestones{500'000, 1'000'000, 2'000'000, 3'000'000};
    if (game.btl_tw_flg_set) return;
    for (int i = 0; i < 4; ++i) {
        sbyte& told = game.scr_flg[flag.damage_reached[i]];
        if (told || game.sys_save[option.damage_shared[i]] || game.btl_total_dam < milestones[i]) continue;
        told = 1;
        game.btl_tw_flg_set = true;
        return;
    }
}

void add_to_total(Rules& game, int target, long damage)
{
    constexpr long a_million = 1'000'000;
    if (!is_enemy(game, target) || !counts_damage_only(game)) return;
    game.btl_total_dam += damage;
    if (game.btl_total_dam > slong_get(game.scr_hensu, word.total_damage)) {
        if (game.btl_total_dam >= a_million) game.scr_flg[flag.total_of_a_million] = 1;
        game.scr_flg[flag.new_best_total] = 1;
        keep_best(game, word.total_damage, game.btl_total_dam);
    }
    tell_milestone(game);
    game.btl_chr_hp_write[target] = game.btl_chr_hp_max[target];
}

void move_value(Rules& game, int target, ShownValue value, long amount)
{
    const auto within = [amount](int& shown, int most) {
        shown = static_cast<int>(std::clamp(shown + amount, 0L, static_cast<long>(std::max(shown, most))));
    };
    if (value == ShownValue::sp) within(game.btl_chr_sp_write[target], game.btl_chr_sp_max[target]);
    if (value == ShownValue::gauge) within(game.btl_chr_bp_write[target], full_skill_gauge);
}

void show_loss(Rules& game, Request& row, long amount)
{
    const int target = row[request::target], actor = row[request::actor], number = row[request::kind];
    const ShownDamage& kind = shown_damage(number);
    if (number != damage::plain) {
        game.dam_bar_write_flg[target] = true;
        if (is_enemy(game, target)) keep_best(game, word.best_damage, -amount);
    }
    const bool hops = digits_of(amount) < digits_that_bounce || game.btl_auto_flg;
    if (kind.loss_colour != ShownDamage::no_number && hops && row[request::left] > short_number_time)
        row[request::left] = row[request::length] = short_number_time;
    if (row[request::shown] != 0) return;

    flinch(game, target, kind);
    if (kind.counts) count_hit(game, actor, target);
    if (kind.loss != ShownValue::hp) return move_value(game, target, kind.loss, amount);
    lower_hp(game, target, amount, kind);
    add_to_total(game, target, -amount);
}

void show_gain(Rules& game, const Request& row, long amount)
{
    const int target = row[request::target];
    const ShownValue value = shown_damage(row[request::kind]).gain;
    int& hp = game.btl_chr_hp_write[target];
    if (value != ShownValue::sp && hp >= 1) game.dam_bar_write_flg[target] = true;
    if (row[request::shown] != 0) return;
    if (value != ShownValue::hp) return move_value(game, target, value, amount);
    if (hp >= 1) hp = static_cast<int>(std::min(hp + amount, static_cast<long>(game.btl_chr_hp_max[target])));
}

// Requests without an amount show an effect: nothing happened, a critical hit, more than enough.
void show_word(Rules& game, const Request& row)
{
    constexpr int nothing = 84, critical = 85, overkill = 86, small_overkill = 703, dodged = 998;
    const int target = row[request::target], actor = row[request::actor], kind = row[request::kind];
    const bool arrow = kind >= damage::stat_change && kind < damage::stat_change + 8;
    if (row[request::shown] != 0 || arrow) return;
    if (kind == damage::overkill_label) {
        const bool in_full = game.sys_save[option.effects_shown] == 1 && quality(game) != Quality::fast;
        effect_request2(game, in_full ? overkill : small_overkill, target, 0);
        if (!is_of_party(game, actor)) return;
        BtlDamageReqCtrl(game, actor, 5, damage::sp_unresolved, short_number_time, 0, 0, actor);
        BtlDamageReqCtrl(game, actor, 10, 32, short_number_time, 0, 0, actor);
        return;
    }
    effect_request2(game, kind == damage::critical_label ? critical : nothing, target, 0);
    if (kind != damage::evaded) return;
    BtlEffectRequestInit(game, target);
    effect_request2(game, dodged, target, 0);
}

// Long numbers bounce digit by digit, the lowest first.
void step_digits(Rules& game, int at)
{
    constexpr int last_moving = 27, at_rest = 30;
    const int steps = steps_of(game);
    for (auto& [value, time, delay] : game.btl_dam_moji[at]) {
        if (time >= 0 && time <= last_moving && delay <= 0) time = static_cast<sbyte>(std::min(time + steps, at_rest));
        delay = static_cast<sbyte>(std::max(delay - steps, 0));
    }
}

void end_request(Rules& game, int at)
{
    Request& row = game.req_dam_tbl[at];
    row[request::left] = -1;
    row[request::shown] = row[request::wait] = 0;
    game.btl_dam_moji[at].fill({-1, -1, 0});
}

void step_request(Rules& game, int at)
{
    Request& row = game.req_dam_tbl[at];
    const int target = row[request::target], steps = steps_of(game);
    if (target < 0 || row[request::left] < 0 || game.btl_chr_hp[target] <= 0) {
        row[request::left] = row[request::length] = -1;
        row[request::wait] = 0;
        return;
    }
    game.draw_dam_num_chk = true;
    if (row[request::wait] >= 1) {
        row[request::wait] = static_cast<short>(row[request::wait] - steps);
        return;
    }
    const long amount = game.req_dam_tbl_num[at];
    if (amount < 0) show_loss(game, row, amount);
    if (amount > 0) show_gain(game, row, amount);
    if (amount == 0) show_word(game, row);

    game.btl_chr_hp_write[target] = std::min(game.btl_chr_hp_write[target], game.btl_chr_hp_max[target]);
    step_digits(game, at);
    row[request::shown] = static_cast<short>(row[request::shown] + steps);
    row[request::left] = static_cast<short>(row[request::left] - steps * (game.btl_auto_flg ? 2 : 1));
    if (row[request::left] < 0) end_request(game, at);
}

void set_digits(Rules& game, int at, long amount)
{
    long rest = std::abs(amount);
    for (int i = 0; i < 9 && rest > 0; ++i, rest /= 10)
        game.btl_dam_moji[at][i] = {static_cast<sbyte>(rest % 10), static_cast<sbyte>(i == 0),
                                    static_cast<sbyte>(std::max(i - 1, 0))};
}

}

const ShownDamage& shown_damage(int kind)
{
    static constexpr ShownDamage ordinary;
    return kind >= 0 && kind < static_cast<int>(kinds.size()) ? kinds[kind] : ordinary;
}

int digits_of(long amount)
{
    int digits = 0;
    for (amount = std::abs(amount); amount > 0; amount /= 10) ++digits;
    return digits;
}

void BtlDamageReq(Rules& game, long amount, int time, int actor, int target, int kind, int wait)
{
    const auto free = std::ranges::find(game.req_dam_tbl, -1, [](const Request& row) { return row[request::target]; });
    if (free == game.req_dam_tbl.end()) return;
    const int at = static_cast<int>(free - game.req_dam_tbl.begin());
    game.req_dam_tbl_num[at] = amount;
    int delay = 0;
    if (!game.btl_auto_flg) {
        delay = wait + game.btl_req_wait_time[actor];
        set_digits(game, at, amount);
        if (const int digits = digits_of(amount); digits >= digits_that_bounce) time += digits - 2;
    }
    Request& row = *free;
    row[request::target] = static_cast<short>(target);
    row[request::actor] = static_cast<short>(actor);
    row[request::kind] = static_cast<short>(kind);
    row[request::left] = row[request::length] = static_cast<short>(time);
    row[request::wait] = static_cast<short>(delay);
    row[request::place] = static_cast<short>(game.dam_draw_position);
    row[request::shown] = 0;
    row[request::lift] = -1;
    game.dam_req_idx_max = std::max(game.dam_req_idx_max, at + 1);
}

void run_shown_damage(Rules& game)
{
    game.draw_dam_num_chk = false;
    if (game.sensei_msg_wait > 0) {
        --game.sensei_msg_wait;
        return;
    }
    for (int i = 0; i < game.dam_req_idx_max; ++i) step_request(game, i);
}

// The shown count climbs to the real one, three steps a hit.
void BtlComboDrawControl(Rules& game)
{
    if (game.hitFadeTime > 0) --game.hitFadeTime;
    const int missing = game.skl_combo_draw_num_sub - game.skl_combo_draw_num;
    if (missing <= 0 || game.hitFadeTime != 0) return;
    game.skl_combo_draw_num += missing > 1 ? 2 : 1;
    game.hitFadeTime = 3;
}
