// The queue of turns: `btl_act_que_tbl` lists who stands, the battler whose turn it is first.
#include "battle/rules/turn_order.h"

#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/dolls.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>
#include <span>

namespace {

// Only as many entries as battlers stand are in the queue, so what lies behind them in the table
// is stale. The result is a view, not a copy: sorting or shifting it changes `btl_act_que_tbl`
// itself. It is right only while `btl_chr_death` is right.
std::span<short> queue(Rules& game)
{
    const int standing = std::clamp<int>(game.btl_chr_max - game.btl_chr_death, 0, game.btl_act_que_tbl.size());
    return std::span(game.btl_act_que_tbl).first(standing);
}

bool stands_still(const Rules& game, int battler) { return game.btl_chr_stat[battler] & status::stands_still; }

// Members and enemies do, even the fallen; dolls only where a lure chain brings them along.
bool takes_part(const Rules& game, int battler)
{
    const int members = members_of(game);
    if (battler < members || is_enemy(game, battler)) return true;
    return game.btl_mayose_next_btl_flg && game.btl_chr_hp[battler] > 0;
}

// Of the first times of a turn, the further back the more.
int scaled(int time, int place) { return time * ((29500 - place * 1300) / 295) / 100; }

// Walks the queue from the front and lowers `place` with each battler of that side, so the table
// must already be in order. Starting at place 3, the times become 86, 91, 95 and 100 per cent; a
// place below 0 would make them longer than before.
void scale_times(Rules& game, bool enemies, int place)
{
    for (const int battler : queue(game))
        if (is_enemy(game, battler) == enemies)
            game.btl_act_que_time_cnt[battler] = scaled(game.btl_act_que_time_cnt[battler], place--);
}

// The first of the side gets time 0 and is ready at once; the others follow at even distances.
// With an average speed of 100 the times are 0, 176 and 352.
void begin_at_once(Rules& game, bool enemies)
{
    int nth = 0;
    for (const int battler : queue(game))
        if (is_enemy(game, battler) == enemies)
            game.btl_act_que_time_cnt[battler] = nth++ * game.btlChrAverageSpd * 520 / 295;
}

// Changes in per cent count on the plain agility only, not on `btl_chr_agl2`. Agility 100, 10 on
// top and a change of 30 give 140; frostbite makes that 126, and `slowed` 120.
int speed_of(const Rules& game, int battler, bool slowed)
{
    const int agl = game.btl_chr_agl[battler];
    const int changed = game.btl_chr_add_agl[battler] + game.btl_chr_add_agl2[battler];
    int speed = agl + game.btl_chr_agl2[battler] + agl * changed / 100;
    if (game.btl_chr_stat[battler] & status::frostbite) speed -= speed / 10;
    return slowed ? speed - speed / 20 : speed;
}

bool ice_snake_stands(const Rules& game)
{
    // Looks through the places between the members and `btl_ply_max`, where the dolls are.
    for (int i = members_of(game); i < game.btl_ply_max; ++i)
        if (is_doll(game, i, doll::ice_snake) && game.btl_chr_hp_write[i] > 0) return true;
    return false;
}

void pass_time(Rules& game, bool slowed)
{
    for (int i = 0; i < game.btl_chr_max; ++i) {
        // The clock of the fallen and of those who stand still is stopped, not reset: whoever can
        // move again goes on with the time that was left.
        if (game.btl_chr_hp[i] <= 0 || stands_still(game, i)) continue;
        int& time = game.btl_act_que_time_cnt[i];
        // What goes below 0 is lost, so several battlers can be ready after the same pass,
        // whatever their speeds.
        time = std::max(time - speed_of(game, i, slowed), 0);
    }
}

// What the battler did: the command that it kept when its turn began.
enum { no_command, skill_command, item_command };
int command_type(const Rules& game) { return game.main_koudou_data[0][1]; }

// How much longer the next turn takes after this skill, per cent.
int recoil_of(Rules& game, int battler)
{
    if (is_enemy(game, battler)) return skill_data(game.selectSkillIdx).recoil;
    if (command_type(game) != skill_command) return 0;
    // After several skills in one turn the last one played counts: `actOverPlayIdxKeep` 3 means
    // row 2. The clamp keeps a count of 0 on the first row.
    const int last = game.isActOverEnd ? std::clamp(game.actOverPlayIdxKeep - 1, 0, 3) : 0;
    // Asking for the recoil also changes `selectSkillIdx`, the field that IsBtlRepeat reads to
    // tell a divine skill.
    const int skill = game.selectSkillIdx = game.main_koudou_data[last][3];
    // This piece works only for skills numbered below `described_skills`; the next one works for
    // magic of any number.
    if (soubi_kouka_chk(game, battler, worn::no_recoil) && skill < described_skills) return 0;
    if (soubi_kouka_chk(game, battler, worn::no_magic_recoil) && IsSkillTypeMagic(skill)) return 0;
    return SkillHandouGet(game, battler, skill, 0);
}

}

int BtlChrAverageSpdGet(const Rules& game)
{
    int sum = 0, count = 0;
    for (int i = 0; i < game.btl_chr_max; ++i)
        if (takes_part(game, i)) {
            sum += game.btl_chr_agl[i];
            ++count;
        }
    // With nobody taking part the average is 0 instead of a division by zero.
    return count ? sum / count : 0;
}

// --- The first turns ---

void BtlActQueTblInit(Rules& game)
{
    int count = 0;
    for (int i = 0; i < game.btl_chr_max; ++i)
        if (takes_part(game, i)) game.btl_act_que_tbl[count++] = static_cast<short>(i);
    // Puts the highest `btl_chr_agl` first. Neither time nor changes of agility count yet, and
    // scale_times and begin_at_once rely on this order.
    for (int j = 0; j < count; ++j)
        for (int k = j + 1; k < count; ++k) {
            short &first = game.btl_act_que_tbl[j], &later = game.btl_act_que_tbl[k];
            if (game.btl_chr_agl[later] > game.btl_chr_agl[first]) std::swap(first, later);
        }
}

// Modes 0 and 1 each treat one side, modes 2 and 3 both. Scaling multiplies the times that are
// there, so they must have been filled in before, and a second call for the same side would
// shorten them again.
void BtlActQueTimeCntInit(Rules& game, int mode)
{
    enum { party_as_usual, enemies_as_usual, first_strike, ambush };
    const int enemies = game.btl_emy_all_max, members = members_of(game);
    // Both sides start from the same place as usual, so that the smaller one is not held back.
    // With 4 enemies against 2 of the party, the first of either side gets 86 per cent of the
    // time.
    const int larger_side = std::max(enemies, game.btl_ply_max - game.btl_ply_death);
    switch (mode) {
    case party_as_usual: return scale_times(game, false, larger_side - 1);
    case enemies_as_usual: return scale_times(game, true, larger_side - 1);
    case first_strike: begin_at_once(game, false); return scale_times(game, true, enemies - 1);
    case ambush: begin_at_once(game, true); return scale_times(game, false, members - 1);
    }
}

void BtlActQueDataSet(Rules& game, int mode)
{
    enum { as_usual, first_strike, ambush };
    if (mode == as_usual) {
        game.btlCountTime = game.moji_time = 0;
        game.btl_act_que_tbl[0] = 0;
        BtlActQueTblInit(game);
        BtlActQueTimeCntInit(game, 0);
        BtlActQueTimeCntInit(game, 1);
        return;
    }
    game.btl_moji_flg |= mode == first_strike ? words::first_strike : words::ambush;
    BtlActQueTblInit(game);
    // The modes of BtlActQueTimeCntInit are one higher here: first strike 1 becomes 2, ambush 2
    // becomes 3.
    BtlActQueTimeCntInit(game, mode + 1);
}

namespace {

struct Chances {
    int first_strike, ambush; // per cent
};

Chances chances_of_surprise(Rules& game)
{
    if (!game.normalBtlMode || game.btl_mayose_next_btl_flg || game.btl_short_cut_num >= quick_battle) return {0, 0};
    // battler_of_hero gives a negative number for a hero who is not there; such a hero adds
    // nothing.
    const auto passive = [&](int hero, passive::Skill skill) {
        const int battler = battler_of_hero(game, hero);
        return battler < 0 ? 0 : PassiveParamGet(game, battler, skill);
    };
    const auto role = [&](int hero, role_ability::Ability ability) {
        const int battler = battler_of_hero(game, hero);
        return battler < 0 ? 0 : FarstRoleKoukaGet(game, battler, ability, 1);
    };
    const int members = members_of(game);
    // Any one of these rules out the ambush. The chance of a first strike stays as it is.
    const bool safe = game.scr_flg[flag.difficulty] == 0 || game.big_emy_flg || members <= 2 ||
                      passive(bongo, passive::never_surprised) != 0 || role(arlo, role_ability::never_ambushed) != 0;
    // What pieces, skills and roles give is added to a base of 8 per cent.
    return {soubi_kouka_chk(game, -1, worn::first_strike) + passive(bongo, passive::watches) +
                passive(brenna, passive::listens) + role(brenna, role_ability::first_strike) + 8,
            safe ? 0 : 3};
}

}

// A battle that is tried again begins as it began the first time.
void BtlActQueInit(Rules& game)
{
    enum { as_usual, first_strike, ambush };
    constexpr int message_time = 90;
    game.btlChrAverageSpd = static_cast<short>(BtlChrAverageSpdGet(game));
    // Must come after the average and before BtlActQueDataSet, which shortens these times or
    // replaces them.
    for (int i = 0; i < game.btl_chr_max; ++i) game.btl_act_que_time_cnt[i] = game.btlChrAverageSpd * a_turn;

    // On a retry the flags kept from the last beginning turn into certainties: 100 for what
    // happened then, 0 for the rest.
    const Chances chances = !game.btl_retry_flg ? chances_of_surprise(game)
                            : game.sensei_flg   ? Chances{100, 0}
                                                : Chances{0, game.fuiuchi_flg ? 100 : 0};
    // The ambush is rolled for only when the first strike has failed. With 8 and 3 per cent it
    // comes in about 2.8 of 100 battles.
    const int mode = by_chance(game, chances.first_strike) ? first_strike
                     : by_chance(game, chances.ambush)     ? ambush
                                                           : as_usual;
    // These two flags are what a retry reads above, so they may be written only after the chances
    // are settled.
    game.sensei_flg = mode == first_strike;
    game.fuiuchi_flg = mode == ambush;
    BtlActQueDataSet(game, mode);
    if (mode == as_usual) return;
    BtlMessageReq(game, mode == first_strike ? u"先制攻撃！" : u"不意をつかれた！", u"", message_time);
    game.sensei_msg_wait = message_time;
}

// --- Time runs ---

void BtlActQueTblSort(Rules& game)
{
    // Battlers with equal times may change places: A, B and C with 5, 5 and 0 come out as C, B, A.
    const auto order = queue(game);
    for (std::size_t i = 0; i < order.size(); ++i)
        for (std::size_t j = i + 1; j < order.size(); ++j)
            if (game.btl_act_que_time_cnt[order[j]] < game.btl_act_que_time_cnt[order[i]])
                std::swap(order[i], order[j]);
}

// True when somebody in the queue can act now. Then `act_chr_flg` goes up, which stops the clocks
// in BtlActQueCtrl, and the queue is sorted by time.
bool BtlActiveTurnChrChk(Rules& game)
{
    const auto ready = [&](int battler) {
        return game.btl_chr_hp[battler] > 0 && !stands_still(game, battler) && game.btl_act_que_time_cnt[battler] < 1;
    };
    if (std::ranges::none_of(queue(game), ready)) return false;
    game.act_chr_flg = true;
    BtlActQueTblSort(game);
    return true;
}

void BtlActQueCtrl(Rules& game)
{
    constexpr int most_passes = 201; // of an automatic battle in one step: nobody may be able to act
    // No time passes while a turn is running, nor while somebody is still ready from an earlier
    // pass. So those who reached 0 together act one after the other before the clocks go on.
    if (game.act_chr_flg || BtlActiveTurnChrChk(game)) return;
    const bool slowed = ice_snake_stands(game);
    const int passes = game.btl_auto_flg ? most_passes : 1;
    for (int pass = 0; pass < passes; ++pass) {
        pass_time(game, slowed);
        if (BtlActiveTurnChrChk(game)) return;
    }
    // Raises the flag although nobody became ready, so that an automatic battle goes on instead of
    // passing time for ever.
    if (game.btl_auto_flg) game.act_chr_flg = true;
}

// The new time is one turn at average speed, less what hastens and plus what delays. The battler's
// own speed plays no part here; it counts in pass_time, where the time runs down.
int BtlActQueTimeWaitGet(Rules& game)
{
    const int battler = game.atc_end_idx, average = game.btlChrAverageSpd;
    // A turn that ended early earns nothing for the kind of command and costs no recoil, but
    // `worn::sooner_after_act` still counts.
    const bool enemy = is_enemy(game, battler), fell = game.other_flg & action::ended_early;
    const auto share = [&](int percent) { return part_of_turn(game, percent); };

    int sooner = soubi_kouka_chk(game, battler, worn::sooner_after_act);
    if (!fell && !enemy) {
        if (command_type(game) == no_command) sooner += soubi_kouka_chk(game, -1, worn::party_sooner);
        if (command_type(game) == item_command) sooner += soubi_kouka_chk(game, battler, worn::sooner_after_item);
    }
    int time = average * a_turn - share(sooner) - game.skill_kasoku_num;
    if (game.other_flg & action::recoil) {
        // Asked even if the turn ended early, so `selectSkillIdx` is brought up to date in that
        // case too.
        const int recoil = recoil_of(game, battler);
        if (!enemy && command_type(game) == skill_command && soubi_kouka_chk(game, battler, worn::chained_skills)) {
            game.btl_chr_flg3[battler] |= mark3::slow_after_skill;
            BtlStatusCounterSet(game, battler, slot::slow_after_skill, 2, 2);
        }
        if (!fell) time += share(recoil);
    }
    if (enemy) time += share(soubi_kouka_chk(game, -1, worn::slows_enemies));
    // Compares the final sum, so a bonus that recoil has eaten up shows no effect.
    if (time < average * a_turn) effect_request2(game, sparks::hurry, battler, 0);
    return time;
}

bool IsBtlRepeat(Rules& game, int battler)
{
    if (game.repeat_flg || game.unableActFlg || game.other_flg & action::ended_early || game.non_act_flg) return false;
    // The time must still be the used-up 0, so this has to be asked before the battler gets new
    // time.
    if (game.btl_com_dat == command::escape || game.btl_act_que_time_cnt[battler] != 0) return false;
    if (game.btl_chr_stat[battler] & status::cannot_act) return false;
    const int roll = srnd(game) % 100;
    // The roll runs from 0 to 99: a value of 0 never succeeds, 100 always does.
    if (roll < soubi_kouka_chk(game, battler, worn::acts_again)) return true;
    if (game.btl_chr_turn[battler] == 1 && soubi_kouka_chk(game, battler, worn::double_start)) return true;
    const bool divine = game.isActOverEnd ? IsBtlActOverSkillTypeSinjyuu(game) : is_divine_skill(game.selectSkillIdx);
    return divine && !is_enemy(game, battler) && PassiveParamGet(game, battler, passive::beasts_come_twice);
}

void BtlNextTernInit(Rules& game)
{
    const auto order = queue(game);
    for (std::size_t i = 0; i < order.size(); ++i) {
        game.btl_chr_flg[order[i]] &= ~(mark::stays_turned | mark::just_frozen);
        game.dam_bar_write_flg[i] = false;
        // This array can be shorter than the queue; the test keeps the write inside it.
        if (i < game.kabau_dam_draw_wait.size()) game.kabau_dam_draw_wait[i] = 0;
    }
}

// --- Who is in the queue ---

int BtlActQueTblIdxGet(const Rules& game, int battler)
{
    // Searches behind the standing battlers too. A battler who is not found gives 0, the same as
    // the one in front.
    const auto begin = game.btl_act_que_tbl.begin(), end = begin + game.btl_chr_max;
    const auto found = std::find(begin, end, battler);
    return found == end ? 0 : static_cast<int>(found - begin);
}

// Closes the gap but leaves the count alone: [3, 0, 5, 1] without 0 becomes [3, 5, 1, 1]. Call it
// before `btl_chr_death` goes up; afterwards the view would be one shorter and the last battler
// would be lost.
void BtlActQueTblIdxDelete(Rules& game, int battler)
{
    const auto order = queue(game);
    const auto found = std::ranges::find(order, battler);
    if (found != order.end()) std::move(found + 1, order.end(), found);
}

// Whoever was in it keeps the place; the revived follow.
void rebuild_queue(Rules& game)
{
    const auto stands = [&](int battler) { return game.btl_chr_hp[battler] > 0; };
    std::array<short, 18> order;
    int count = 0;
    const auto add = [&](short battler) {
        const auto end = order.begin() + count;
        // Skips the fallen and whoever is already in, so a doubled entry disappears as well.
        if (stands(battler) && std::find(order.begin(), end, battler) == end) order[count++] = battler;
    };
    for (const short battler : queue(game)) add(battler);
    for (short i = 0; i < game.btl_chr_max; ++i) add(i);
    std::copy_n(order.begin(), count, game.btl_act_que_tbl.begin());
    // Written after the old queue has been read, because queue() takes its length from this
    // number. With queue [3, 0], four battlers and 1 revived, the new queue is [3, 0, 1] and the
    // count of the fallen 1.
    game.btl_chr_death = static_cast<short>(game.btl_chr_max - count);
    const auto party = game.btl_chr_hp.begin();
    game.btl_ply_death =
        static_cast<short>(std::count_if(party, party + game.btl_ply_max, [](int hp) { return hp <= 0; }));
}

// --- Other clocks ---

void BtlTimeCtrl(Rules& game)
{
    if (game.btl_pha != btl::runs_event && game.btl_pha != btl::acts) return;
    const int steps = steps_of(game);
    const auto run = [](short& time, int by) { time = static_cast<short>(std::max(time - by, 0)); };
    // While this wait runs, the two clocks below stand still.
    if (game.atk_btl_wait != 0) return run(game.atk_btl_wait, steps);
    if (game.btlCountTime > 0) run(game.btlCountTime, game.kaiwa_flg && game.btl_auto_flg ? 2 * steps : steps);
    if (game.btl_result_end_cnt > 0) run(game.btl_result_end_cnt, steps);
}

bool IsBtlChrActionTurn(const Rules& game) { return !is_enemy(game, actor_of(game)); }
bool IsBtlEmyActionTurn(const Rules& game) { return is_enemy(game, actor_of(game)); }
