// Who falls, what a fall is worth, and who gets up again.
#include "battle/rules/falling.h"

#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/commands.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/enemies.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/who.h"
#include "data/battle_motions.h"
#include "data/dolls.h"
#include "data/enemies.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <utility>

namespace {

// Carries out falls and revivals for both sides. BtlDeathSet is the centre: it may open a box
// instead, sets HP to 0, then sends allies through ally_falls and enemies through enemy_falls, and
// takes the dolls of the fallen along by calling itself. Before that, BtlTotalDamageSet and
// BtlOverKillChk gather damage and extra hits in dam_keep_tbl and over_kill_num, which pay_for
// turns into bonuses. BtlRevivalSet brings a battler back and undoes the bookkeeping of the fall.
constexpr int most_money = 9'999'999, most_points = 9'999;
constexpr int fading_effect = 499, vanishing_effect = 6, great_vanishing_effect = 708;
constexpr int revived_at_once = mark3::granted_revival | mark3::bought_revival;

bool stands(const Rules& game, int battler) { return game.btl_chr_hp[battler] > 0; }

// Two kinds of promise count: the mark set by promise_revival, and the revivals granted or bought,
// which live in btl_chr_flg3.
bool gets_up_again(const Rules& game, int battler)
{
    return game.btl_chr_flg[battler] & mark::revives || game.btl_chr_flg3[battler] & revived_at_once;
}

// Walks the ally slots, which may hold others than members; rules meant for members alone must
// check is_member themselves.
template <class Rule> void for_each_standing_ally(Rules& game, int but, Rule rule)
{
    for (int i = 0; i < game.btl_ply_max; ++i)
        if (i != but && stands(game, i)) rule(i);
}

// For one who falls in its own turn: repeats and extra actions are dropped, so nothing goes on
// acting for it, and an act over in progress ends with it.
void end_its_action(Rules& game)
{
    game.renzoku_koudou_cnt = 0;
    game.other_flg |= action::ended_early;
    game.active_taiki[actor_of(game)] = 0;
    game.two_active_flg = game.two_active_flg_renzoku = game.daishouFastTurnFlg = false;
    game.skill_kasoku_num = 0;
    if (game.isActOver) BtlActOverEnd(game);
}

// A box of treasure opens instead of falling.
bool opens_instead(Rules& game, int battler)
{
    if (!is_enemy(game, battler)) return false;
    // The slot is reached by taking off btl_ply_max, so the check for an enemy has to come first.
    sbyte& is_open = game.kibako_open_chr_flg[battler - game.btl_ply_max];
    if (!IsBtlEnemyTakarabako(game, battler) || is_open) return false;
    BtlEmyHakoOpen(game, battler, 0);
    // One HP keeps the box standing. is_open is then set, so the next deadly blow goes past this
    // method and the box falls like any other enemy.
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = 1;
    game.kibako_open_flg = is_open = 1;
    game.kibako_set_flg = 0;
    game.kibako_idx = static_cast<sbyte>(battler);
    --game.takara_num;
    forget_aim(game, battler);
    BtlEmyAnimationSet(game, battler - game.btl_ply_max, enemy_motion::box, 0, 0);
    return true;
}

void roll_revival(Rules& game, int battler)
{
    constexpr int hp = 25;
    const bool by_itself = by_chance(game, PassiveParamGet(game, battler, passive::rising));
    // A promise already made is left alone, so this roll cannot replace one worth more HP.
    if (by_itself && !(game.btl_chr_flg[battler] & mark::revives) && game.btl_chr_rerays_value[battler] < hp)
        promise_revival(game, battler, hp);

    // The index is negative when Arlo is not there. He can rescue other members, but not himself,
    // and not one who has a promise already, including one just made above.
    const int rescuer = battler_of_hero(game, arlo);
    const bool rescued = rescuer >= 0 && by_chance(game, FarstRoleKoukaGet(game, rescuer, role_ability::rescues));
    if (rescued && is_member(game, battler) && battler != rescuer && !(game.btl_chr_flg[battler] & mark::revives) &&
        !(game.btl_chr_flg3[battler] & mark3::granted_revival))
        promise_revival(game, battler, hp);
}

void leave_the_stage(Rules& game, int battler, bool returns)
{
    const int steps = game.btl_auto_flg ? 1 : 60, wait = game.btl_auto_flg ? 0 : 20;
    // One who returns keeps its object and fades to 1 rather than 0; a doll gone for good has its
    // object destroyed after the same steps and wait.
    BtlObjAlphaChangeReq(game, battler, returns ? 1 : 0, steps, wait);
    if (!returns && is_doll(game, battler)) BtlObjDestroyReq(game, battler, steps, wait);
    effect_at(game, fading_effect, battler, 0);
}

// Each fallen ally makes its avengers stronger.
void stir_avengers(Rules& game, int fallen)
{
    for_each_standing_ally(game, fallen, [&](int i) {
        const int anger = soubi_kouka_chk(game, i, worn::avenges);
        // AvengeParUp may be shorter than the row of ally slots, hence the check of its size.
        if (anger == 0 || i >= static_cast<int>(game.AvengeParUp.size())) return;
        int& per_mille = game.AvengeParUp[i];
        // Each fall adds the item's value, up to ten times that value. With 30, three falls make
        // 90, so an attack of 500 gets 45 extra. The extra is worked out from the base each time,
        // not from the last extra.
        per_mille = std::min(per_mille + anger, 10 * anger);
        game.btl_chr_atk2[i] = static_cast<short>(game.btl_chr_atk[i] * per_mille / 1000);
        game.btl_chr_def2[i] = static_cast<short>(game.btl_chr_def[i] * per_mille / 1000);
    });
}

void doll_takes_leave(Rules& game, int doll)
{
    const int master = game.btl_master_idx[doll];
    // A standing master with the right equipment has its waiting time set to 0 when its doll goes.
    if (master >= 0 && stands(game, master) && soubi_kouka_chk(game, master, worn::follows_doll) != 0) {
        game.btl_act_que_time_cnt[master] = 0;
        BtlMessageReq(game, BtlChrNameGet(game, master), u"の行動順番が早くなった！", 60);
        effect_at(game, sparks::hurry, master, 0);
    }
    if (!is_doll(game, doll, doll::shadow)) return;
    // The shadow doll moves one orb from the enemies to the party.
    BtlActOrbAdd(game, 1, orbs::party, 0);
    BtlActOrbAdd(game, -1, orbs::enemies, 0);
    BtlMessageReq(game, u"味方のアクトオーブを１つチャージした！", u"", 60);
}

void ally_falls(Rules& game, int battler, bool returns)
{
    ++game.btl_ply_death;
    // Anyone who had locked on to the fallen ally is released.
    std::ranges::replace(game.tag_lock_idx, static_cast<sbyte>(battler), sbyte{-1});
    if (soubi_kouka_chk(game, battler, worn::last_gift) != 0) {
        for_each_standing_ally(game, battler, [&](int i) {
            // Those already due to fall are left out, since the gift would be lost on them.
            if (is_member(game, i) && !(game.btl_chr_flg2[i] & mark2::falls_later))
                game.btl_chr_flg3[i] |= mark3::gauge_full_later;
        });
        game.phaActEndRetFlg = true;
    }
    if (!returns && FarstRoleKoukaGet(game, battler, role_ability::falls_for_orb) != 0)
        BtlActOrbAdd(game, 1, orbs::party, 0);

    BtlPlyAnimationSet(game, battler, hero_motion::death, 0);
    if (is_doll(game, battler))
        doll_takes_leave(game, battler);
    else if (game.btl_auto_flg)
        BtlPlyAnimationSet(game, battler, hero_motion::automatic, 0);
    if (BtlChrChk(game, battler, brenna)) game.ply3KaihiFlg = false;
    // What follows is for those who stay down: one who returns neither leaves the stage nor stirs
    // the avengers.
    if (returns) return;

    if (game.btl_chr_flg2[battler] & mark2::stand_in) { // all others lie where they fell
        leave_the_stage(game, battler, false);
        // The old place is kept in btl_chr_death_area before the area becomes -1.
        game.btl_chr_death_area[battler] = std::exchange(game.btl_chr_area[battler], short{-1});
    }
    stir_avengers(game, battler);
}

// What it brings the member who felled it.
void reward_slayer(Rules& game, int actor)
{
    const int character = character_of(game, actor);
    chr_bskill_gauge_add(game, character, 20);
    // The displayed gauge is copied after the gain so that it shows the new value.
    game.btl_chr_bp_write[actor] = game.scr_hensu[word.skill_gauge[character]];
    if (soubi_kouka_chk(game, actor, worn::damage_by_kills) != 0 && game.btlKillEmyValue[actor] < 100)
        ++game.btlKillEmyValue[actor];

    const auto with_effect = [&](skill_effect::Kind kind) {
        // An effect counts whether it comes from the chosen skill or from the act over.
        return skill_data(game.selectSkillIdx).effect == kind || IsBtlActOverSkillFlg(game, kind);
    };
    if (with_effect(skill_effect::act_again_after_kill)) game.two_active_flg_renzoku = true;
    if (with_effect(skill_effect::may_win_orb) && by_chance(game, 20)) BtlActOrbAdd(game, 1, orbs::party, 0);
    if (const int hundredths = FarstRoleKoukaGet(game, actor, role_ability::kills_hurry); hundredths != 0)
        for_each_standing_ally(game, actor, [&](int i) {
            bring_forward(game, i, hundredths);
            effect_at(game, sparks::hurry, i, game.EmyDeathKasokuWait);
            // Each ally's effect starts 8 later than the one before, so they follow one another
            // instead of all showing at once.
            game.EmyDeathKasokuWait += 8;
        });
}

// Adds in long and clamps before narrowing, so a sum can neither wrap round nor drop below zero.
void add_up_to(int& sum, long more, int most) { sum = static_cast<int>(std::clamp(sum + more, 0L, long{most})); }

// Hits on one who had already lost all HP in this action pay once more.
void pay_for(Rules& game, int battler, int actor)
{
    const auto& monster = game.monster_dat_tbl[battler - game.btl_ply_max];
    const int level = game.btl_chr_lv[battler], rate = BtlEmyExpRateGet(game, battler);
    const auto worth = [&](int percent, int mode) -> long {
        // The record holds a percentage of what the level is worth, and the rate comes on top: a
        // base of 200 at a rate of 50 pays 300.
        const long base = BtlEmyDataGet(percent, level, mode);
        return base + base * rate / 100;
    };
    const long exp = worth(monster[monster_column::exp], enemy_stat::exp);
    const long gold = worth(monster[monster_column::gold], enemy_stat::gold);
    add_up_to(game.btl_get_exp, exp, most_money);
    add_up_to(game.btl_get_gold, gold, most_money);

    const int hits = game.over_kill_num[battler];
    if (hits > 1) {
        // Each hit beyond the first is worth 5 percent. Three hits give 10 percent, so 400
        // experience brings 40 more; the bonus is at least 1 even when the share rounds to 0.
        const int per_cent = 5 * hits - 5;
        add_up_to(game.btl_get_exp_bonus, std::max(1L, exp * per_cent / 100), most_money);
        add_up_to(game.btl_get_gold_bonus, std::max(1L, gold * per_cent / 100), most_money);
    }
    add_up_to(game.btl_get_skill_point, 2L * BtlEmySpGet(game, battler), most_points);
    const int more = std::max(0, hits - 1) + PassiveParamGet(game, actor, passive::learning_by_killing);
    add_up_to(game.btl_get_skill_point_bonus, more, most_points);
}

void enemy_vanishes(Rules& game, int battler, bool returns)
{
    if (is_doll(game, battler)) return leave_the_stage(game, battler, returns);
    // Boxes stay in sight after their fall, without a vanishing effect.
    if (IsBtlEnemyTakarabako(game, battler)) return;
    const bool slowly = ends_the_battle(monster_of(game, battler));
    // A battle-ending monster waits 54 and others 36; in automatic battle these drop to 18 and 12.
    const int wait = (slowly ? 18 : 12) * (game.btl_auto_flg ? 1 : 3);
    effect_at(game, slowly ? great_vanishing_effect : vanishing_effect, battler, wait);
}

// Relies on HP being 0 already and over_kill_num not yet cleared, as BtlDeathSet arranges. Dolls
// bring no experience, money or items.
void enemy_falls(Rules& game, int battler, int actor, bool returns)
{
    if (is_member(game, actor)) reward_slayer(game, actor);
    forget_aim(game, battler);
    game.btl_chr_flg[battler] |= mark::fallen;
    const int monster = monster_of(game, battler);
    game.btldeathTime = ends_the_battle(monster) ? 120 : 80;
    --game.btl_emy_max;
    ++game.btl_emy_death_cnt;
    if (!is_doll(game, battler)) {
        BtlEmyKnockOutTypeCounterAdd(game, battler);
        pay_for(game, battler, actor);
    }
    // Kept before the area may be cleared below, because rejoin_enemies puts a revived enemy back
    // here.
    game.btl_chr_death_area[battler] = game.btl_chr_area[battler];
    if (!is_doll(game, battler)) BtlEmyDropItemSet(game, battler);
    enemy_vanishes(game, battler, returns);
    if (!returns) {
        BtlEmyAreaDataDelete(game, battler);
        if (!IsRrevivalSkillUseBtl(game)) game.btl_chr_area[battler] = -1;
    }
    if (is_doll(game, battler) || !ends_the_battle(monster)) return;
    for (int other = game.btl_ply_max; other < game.btl_chr_max; ++other) {
        if (other == battler || !stands(game, other)) continue;
        // The promises must go before the call, or BtlDeathSet would treat these enemies as
        // returning. Since the fallen one has 0 HP already, the nested calls pass over it and the
        // chain comes to an end.
        game.btl_chr_flg[other] &= ~mark::revives;
        game.btl_chr_flg3[other] &= ~revived_at_once;
        BtlDeathSet(game, other);
    }
}

void dolls_follow(Rules& game, int master)
{
    for (int doll = 0; doll < 18; ++doll) {
        // A fallen master takes its standing dolls along. This also runs when a doll falls, but
        // then finds only dolls that name it as their master.
        if (!is_doll(game, doll) || !stands(game, doll) || game.btl_master_idx[doll] != master) continue;
        game.btl_chr_flg2[doll] &= ~mark2::strikes_back;
        BtlDeathSet(game, doll);
    }
}

} // namespace

// The order matters throughout. Anything that asks who still stands must come after HP is set to
// 0, rewards before over_kill_num is cleared, and the revival roll before ally_falls. With
// without_hp the actor's turn, promised returns and the overkill count are left out.
void BtlDeathSet(Rules& game, int battler, int mode)
{
    const bool in_battle = mode != without_hp;
    const int actor = actor_of(game);
    if (in_battle && actor == battler) end_its_action(game);
    if (mode == in_the_fight) {
        // An opened box goes no further: it is neither counted as fallen nor paid for.
        if (opens_instead(game, battler)) return;
        // A mimic killed while still closed is opened first, then falls normally.
        if (IsBtlEmyMimikku(game, battler)) BtlEmyMimikkuOpen(game, battler);
    }
    // Read before roll_revival, so for allies the mark is looked at again below in case the roll
    // has just set it.
    const bool returns = in_battle && gets_up_again(game, battler);
    game.btl_chr_vector[battler] = 0;
    if (!game.countDownDeathFlg) game.btl_chr_flg2[battler] &= ~mark2::strikes_all;

    // Set before anything that may call this method again, so that stands already answers no for
    // this battler.
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = 0;
    BtlChangeParameterClear(game, battler, 1);
    BtlActQueTblIdxDelete(game, battler);
    ++game.btl_chr_death;
    if (is_enemy(game, battler)) {
        enemy_falls(game, battler, actor, returns);
    } else {
        roll_revival(game, battler);
        ally_falls(game, battler, returns || game.btl_chr_flg[battler] & mark::revives);
    }
    dolls_follow(game, battler);
    if (!in_battle) return;
    constexpr int overkills = 1170;
    if (is_enemy(game, battler) && game.over_kill_num[battler] > 1)
        Update_Counter(game, overkills, game.over_kill_num[battler] - 1);
    game.over_kill_num[battler] = 0;
}

// Shows the battler at 0 HP while its real HP stays, so it still counts as standing until
// fall_who_waited. Its HP is added to the kept damage, so the blow counts as deadly for the
// overkill bonus.
void fall_later(Rules& game, int battler)
{
    const int hp = game.btl_chr_hp[battler];
    game.btl_chr_flg2[battler] |= mark2::falls_later;
    game.btl_chr_hp_write[battler] = 0;
    game.dam_keep_tbl[battler] += hp;
    if (game.dam_keep_tbl[battler] >= hp) ++game.over_kill_num[battler];
    game.dam_bar_write_flg[battler] = true;
}

void fall_who_waited(Rules& game)
{
    for (int i = 0; i < game.btl_chr_max; ++i)
        if (game.btl_chr_flg2[i] & mark2::falls_later && game.btl_chr_hp[i] > 0) BtlDeathSet(game, i);
}

bool ends_the_battle(int monster) { return monster == 274 || monster == 284; }

void BtlTotalDamageSet(Rules& game, int battler, long amount, int)
{
    // Damage comes in as a negative amount: -50 raises a kept sum of 100 to 150, while healing of
    // 30 lowers it to 70. Once a deadly hit is counted, healing no longer lowers the sum.
    if (amount >= 0 && game.over_kill_num[battler] != 0) return;
    game.dam_keep_tbl[battler] = std::min(game.dam_keep_tbl[battler] - amount, most_damage);
}

// Call after the damage is added to the kept sum. With 500 HP and a sum of 620, ordinary damage
// counts one deadly hit, while damage that must not kill is cut back to 499, unless a deadly hit
// was already counted.
void BtlOverKillChk(Rules& game, int battler, int kind)
{
    if (kind == damage::returned || kind == damage::passed_on || BtlNonDeathChk(game, battler, 0)) return;
    long& sum = game.dam_keep_tbl[battler];
    const int hp = game.btl_chr_hp[battler];
    if (sum < hp) return;
    if (kind != damage::never_kills && kind != damage::leaves_one && kind != damage::leaves_one_critical)
        ++game.over_kill_num[battler];
    else if (game.over_kill_num[battler] == 0)
        sum = hp - 1;
}

void BtlComboNumAdd(Rules& game, int battler)
{
    // A hit counts as one, plus what the equipment adds, plus one more for a skill that counts
    // twice.
    const int more = soubi_kouka_chk(game, battler, worn::more_hits) +
                     (skill_data(game.selectSkillIdx).effect == skill_effect::counts_twice ? 1 : 0);
    game.skl_combo_num = std::min(game.skl_combo_num + 1 + more, most_hits);
}

void clear_combo(Rules& game) { game.skl_combo_num = game.skl_combo_draw_num = game.skl_combo_draw_num_sub = 0; }

// Multiplies in long so that large HP cannot overflow, and rounds down: 25 percent of 999 is 249.
int BtlHpCalc(int hp, int rate) { return static_cast<int>(static_cast<long>(hp) * rate / 100); }

bool IsBtlEmyMimikku(const Rules& game, int battler)
{
    if (!is_enemy(game, battler) || is_doll(game, battler)) return false;
    // Both the treasure trait and a mimic's number are needed, which tells it from an ordinary
    // box.
    return traits_of(game, battler) & monster_trait::treasure && is_mimic(monster_of(game, battler));
}

void BtlEmyMimikkuOpen(Rules& game, int battler)
{
    const int enemy = battler - game.btl_ply_max;
    // A closed mimic is known by its agility of 0. Opening gives it the speed kept in takara_spd,
    // so a second call does nothing.
    if (game.kibako_open_chr_flg[enemy] || game.btl_chr_agl[battler] != 0) return;
    BtlEmyAnimationSet(game, enemy, enemy_motion::box, 0, 0);
    game.takara_op_ani_wait = 60;
    --game.takara_num;
    game.kibako_open_chr_flg[enemy] = 1;
    game.btl_chr_agl[battler] = game.takara_spd[enemy];
}

namespace {

void rejoin_party(Rules& game, int battler)
{
    BtlObjAnimationStopReq(game, hero_motion::death, BtlChrObjIdxGet(game, battler), 0);
    BtlChrStatusMotionChk(game, battler);
    // Given again on revival, because the fall ran the stat changes through
    // BtlChangeParameterClear.
    if (const int firm = soubi_kouka_chk(game, battler, worn::firm_attack); firm != 0)
        change_stat(game, battler, stat_mode::str_up, firm, 0, for_the_whole_battle);
}

void rejoin_enemies(Rules& game, int battler)
{
    const int enemy = battler - game.btl_ply_max;
    const auto& monster = game.monster_dat_tbl[enemy];
    // Balances the decrease in enemy_falls, so this must run only for an enemy that had really
    // fallen.
    ++game.btl_emy_max;
    game.btl_chr_death_turn[enemy] = 0;
    // Element and race are taken from the record again, dropping whatever they were changed to
    // during the battle.
    game.btl_emy_zoku[enemy] = static_cast<sbyte>(monster[monster_column::element]);
    game.btl_emy_syuzoku[enemy] = static_cast<sbyte>(monster[monster_column::race]);
    // The area is negative only if the fall cleared it; the place kept at the fall is used then.
    if (game.btl_chr_area[battler] < 0) game.btl_chr_area[battler] = game.btl_chr_death_area[battler];
    BtlEmyAreaDataSet(game, game.btl_chr_area[battler], battler, monster[monster_column::size]);
    BtlEmyDropEfectMoveChk(game, battler);
    // With its counters at zero, the limits in its think program and its events start afresh.
    game.btl_emy_ev_cnt[enemy].fill(0);
    game.btl_emy_ev_chk[enemy].fill(false);
    // BtlRevivalSet does not keep this mark, so it is set again from the record.
    if (monster[monster_column::traits] & monster_trait::acts_again) game.btl_chr_flg2[battler] |= mark2::acts_again;
    BtlObjAlphaChangeReq(game, battler, 100, 1, 0);
    BtlObjAnimationStopReq(game, enemy_motion::death, BtlChrObjIdxGet(game, battler), 0);
    BtlEmyAnimationSet(game, enemy, enemy_motion::automatic, 0, 0);
}

} // namespace

// Only notes the wish and the share of HP; the battler stays as it is until BtlRevivalSet brings
// it back. A later promise overwrites the share of an earlier one.
void promise_revival(Rules& game, int battler, int hp_percent)
{
    game.btl_chr_flg[battler] |= mark::revives;
    game.btl_chr_rerays_value[battler] = hp_percent;
}

void BtlRevivalSet(Rules& game, int battler, int hp_percent)
{
    // Marks that belong to the battler itself survive. All others in btl_chr_flg2 go, among them
    // falls_later, which would otherwise make fall_who_waited strike it down again.
    constexpr int kept2 = mark2::strikes_all | mark2::big | mark2::doll | mark2::fast | mark2::may_flee;
    // Must be read before HP is written below, after which everyone here stands.
    const bool had_fallen = !stands(game, battler); // a frozen one is thawed in the same way
    game.btl_chr_flg[battler] &= mark::revives;
    game.btl_chr_flg2[battler] &= kept2;
    game.btl_chr_flg3[battler] &= revived_at_once;
    game.btl_chr_stat[battler] = 0;
    // The battler waits a full turn at the average speed instead of acting at once.
    game.btl_act_que_time_cnt[battler] = game.btlChrAverageSpd * a_turn;
    const int most = game.btl_chr_hp_max[battler];
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] =
        std::clamp(BtlHpCalc(most, std::max(hp_percent, 0)), 1, std::max(most, 1));
    game.btl_chr_vector[battler] = 0;
    if (is_enemy(game, battler)) {
        // An enemy that was still standing never left, and rejoining would count it twice in
        // btl_emy_max.
        if (had_fallen) rejoin_enemies(game, battler);
    } else {
        rejoin_party(game, battler);
    }
    // Last, so that the queue is built from the new HP and waiting time.
    rebuild_queue(game); // which also counts the fallen anew
}
