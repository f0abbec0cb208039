// Dolls: battlers that a skill or a thing calls into a free place. They have a share of their summoner's strength, and
// many of them a trick of their own, which other rules ask for.
#include "battle/rules/dolls.h"
#include "battle/rules/ailments.h"
#include "battle/rules/enemies/making.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/who.h"
#include "core/random.h"
#include "core/table.h"
#include "data/auto_battle.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>
#include <bit>

namespace {

// Cells 0 to 8 belong to the party and 9 to 17 to the enemies. free_slot also takes nine as the
// number of battler slots it searches on a side.
constexpr int first_enemy_area = 9, cells = 9;
constexpr int everybody_comes = 523; // a skill that calls what four others call
constexpr int nobody = -1;

// Looks at btl_chr_hp_write, while is_taken looks at btl_chr_hp. A doll that is removed must lose
// both, or its slot would be free in one view and held in the other.
bool stands_as_doll(const Rules& game, int battler)
{
    return is_doll(game, battler) && game.btl_chr_hp_write[battler] > 0;
}
// Starts behind the members and stops before end, so btl_ply_max counts the party's dolls and
// btl_chr_max those of both sides. The test runs only for dolls that stand.
template <class Test> int count_dolls(const Rules& game, int end, Test test)
{
    int count = 0;
    for (int i = members_of(game); i < end; ++i) count += stands_as_doll(game, i) && test(i);
    return count;
}

// --- Where it can stand ---

// A fallen member stays where it fell; a fallen doll or enemy leaves its slot.
bool is_taken(const Rules& game, int battler) { return battler < members_of(game) || game.btl_chr_hp[battler] > 0; }

// The lowest free slot wins. On the enemies' side it may lie at btl_chr_max or beyond, and
// count_in then widens the range of battlers.
int free_slot(const Rules& game, bool among_party)
{
    const int first = among_party ? 0 : game.btl_ply_max, end = first + cells;
    for (int i = first; i < end; ++i)
        if (!is_taken(game, i)) return i;
    return nobody;
}

bool is_free_for_doll(const Rules& game, int area)
{
    for (int i = 0; i < game.btl_ply_max; ++i)
        if (is_taken(game, i) && game.btl_chr_area[i] == area) return false;
    return true;
}

// Draws cells until one fits: with first at 9, a roll of 22 gives 22 % 9 = 4 and so cell 13. The
// limit on tries ends the search when no cell fits; very rarely it can also end it with a cell
// still free.
template <class Test> int random_area(Rules& game, int first, Test fits)
{
    constexpr int most_tries = 99;
    for (int tries = 0; tries < most_tries; ++tries)
        if (const int area = first + srnd(game) % cells; fits(area)) return area;
    return nobody;
}

int choose_area(Rules& game, int summoner, bool among_party)
{
    if (!among_party)
        return random_area(game, first_enemy_area, [&](int area) {
            return IsBtlEmyAreaFree(game, area, -1, 1) && is_clear_on_the_right(game, area, 1);
        });
    // The aimed cell is taken without a look at who stands there; a doll in it has been cleared
    // away by then. An enemy who calls into the party's side has no such aim and gets a random
    // cell.
    if (!is_enemy(game, summoner) && !IsBtlRandomHaichiSkill(game)) return game.area_check;
    return random_area(game, 0, [&](int area) { return is_free_for_doll(game, area); });
}

// Who aims at a doll's place calls the new one in its stead.
int take_place_of_doll(Rules& game, int area)
{
    const int battler = BtlAreaChrGet(game, area);
    if (battler < members_of(game) || is_enemy(game, battler) || !stands_as_doll(game, battler)) return nobody;
    make_room_for_doll(game, battler);
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = 0;
    BtlChangeParameterClear(game, battler, 0);
    BtlActQueTblIdxDelete(game, battler);
    // The old doll is booked as a death because count_in takes one off both counters for the
    // newcomer. Without this the counts would end one too low, and join_queue would put the
    // newcomer one entry too far back.
    ++game.btl_chr_death;
    ++game.btl_ply_death;
    return battler;
}

bool takes_places(const Rules& game)
{
    constexpr int last_placed = 97;
    const Skill& skill = skill_data(game.selectSkillIdx);
    return game.btl_com_dat == command::item || (skill.type == skill_type::support && skill.value3 <= last_placed);
}

void take_enemy_cell(Rules& game, int battler, int area)
{
    const int enemy = battler - game.btl_ply_max;
    BtlEmyAreaDataSet(game, area, battler, enemy_size::cell);
    game.area_check = area;
    BtlEmyDropEfectMoveChk(game, battler);
    // The slot may have belonged to an earlier enemy, whose row, number and event counts must not
    // pass to the doll. Only the scale is set again, to 100.
    game.monster_dat_tbl[enemy] = {};
    game.monster_dat_tbl[enemy][monster_column::scale] = 100;
    game.btl_emy_no[enemy] = game.btl_emy_thk[enemy] = 0;
    game.btl_emy_zoku[enemy] = game.btl_emy_syuzoku[enemy] = 0;
    game.btl_emy_ev_cnt[enemy].fill(0);
    game.btl_emy_ev_chk[enemy].fill(false);
}

void take_party_cell(Rules& game, int battler, int area)
{
    const auto [place, turned] = party_place(game, area);
    game.btl_chr_pos_dat[battler] = {place.x, place.y, place.z, turned.x, turned.y, turned.z};
    game.btl_ply_zoku[battler] = 0;
    game.job_brain_tbl[battler] = std::bit_cast<std::array<sbyte, sizeof(Brain)>>(sinsi_brain_tbl_sub);
}

// --- How strong it is ---

int raised(long value, int percent)
{
    // The sum is formed as a long and capped before it is narrowed to int. Division drops
    // fractions: 99 raised by 10 per cent is 99 + 9 = 108.
    constexpr long most = 99'999'999;
    return static_cast<int>(std::min(value + value * percent / 100, most));
}

// Grows with the summoner's turns, not the doll's own: 5 per cent over 4 turns makes 20, until the
// skill's value3 stops it.
int growth_of_princess(Rules& game, int summoner)
{
    const int percent = PassiveParamGet(game, summoner, passive::doll_grows);
    return std::min<int>(percent * game.btl_chr_turn[summoner], skill_data(passive::doll_grows).value3);
}

// The share has three readings: 1 means exactly one HP, above 999 it is a number of HP scaled by
// difficulty, and otherwise it is a percentage of the summoner's maximum.
int hp_of_doll(Rules& game, int summoner, int kind, int bonus)
{
    constexpr int most_percent = 999;
    const int share = row(hitogataStatusTbl, kind).hp;
    const long of_summoner = game.btl_chr_hp_max[summoner];
    if (share == 1) return 1;
    if (share > most_percent) return share * row_or(game_lv_late, game.scr_flg[flag.difficulty], 100) / 100;
    const bool by_party = !is_enemy(game, summoner);
    // Outside normalBtlMode an enemy's doll gets a tenth of its summoner's HP, or a twentieth for
    // the thirsty frog, in place of its listed percentage. The battles named by IsBtlGolemHpReigai
    // keep the percentage.
    if (!by_party && !game.normalBtlMode && !IsBtlGolemHpReigai(game))
        return std::max(static_cast<int>(of_summoner / (kind == doll::thirsty_frog ? 20 : 10)), 1);
    // A summoner with 4000 HP, a share of 50 and bonuses of 10 and 5 give 2000 raised by 15 per
    // cent, which is 2300. A princess's growth comes on top of that: 20 per cent more makes 2760.
    const int hp = raised(share * of_summoner / 100, soubi_kouka_chk(game, summoner, worn::doll_hp) + bonus);
    return std::max(kind == doll::princess ? raised(hp, growth_of_princess(game, summoner)) : hp, 1);
}

void give_stats(Rules& game, int battler, int summoner, int kind)
{
    const Doll& doll = row(hitogataStatusTbl, kind);
    const int bonus = is_enemy(game, summoner) ? 0
                                               : soubi_kouka_chk(game, summoner, worn::doll_stats) +
                                                     FarstRoleKoukaGet(game, summoner, role_ability::doll_stats);
    // Each stat is a percentage of the same stat of the summoner: 60 per cent of 500 is 300, and a
    // bonus of 10 makes 330. The cap of 32,000 keeps the result within a short.
    const auto give = [&](auto& stat, int percent) {
        stat[battler] = static_cast<short>(std::min(raised(percent * stat[summoner] / 100, bonus), 32'000));
    };
    game.btl_chr_hp_max[battler] = hp_of_doll(game, summoner, kind, bonus);
    game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = game.btl_chr_hp_max[battler];
    game.btl_chr_sp[battler] = game.btl_chr_sp_max[battler] = game.btl_chr_sp_write[battler] =
        game.btl_chr_sp_write[summoner];
    game.btl_chr_bp_write[battler] = full_skill_gauge;
    give(game.btl_chr_atk, doll.str);
    give(game.btl_chr_def, doll.def);
    give(game.btl_chr_mnd, doll.mnd);
    give(game.btl_chr_mdef, doll.mnd);
    give(game.btl_chr_agl, doll.spd);
}

// Takes present HP and SP along with the maxima, so the copy of a wounded doll is just as wounded.
void copy_stats(Rules& game, int battler, int from)
{
    for (auto* values : {&game.btl_chr_hp, &game.btl_chr_hp_write, &game.btl_chr_hp_max, &game.btl_chr_sp,
                         &game.btl_chr_sp_write, &game.btl_chr_sp_max, &game.btl_chr_bp_write})
        (*values)[battler] = (*values)[from];
    for (auto* stat : {&game.btl_chr_atk, &game.btl_chr_def, &game.btl_chr_mnd, &game.btl_chr_mdef, &game.btl_chr_agl})
        (*stat)[battler] = (*stat)[from];
}

void make_battler(Rules& game, int battler, int summoner, int kind)
{
    // The slot of the original comes from btl_hitogataPrincess_tag_tbl; dolls_called has made sure
    // that a princess is there before BtlHitogataShoukan comes this far.
    if (skill_data(game.selectSkillIdx).effect == skill_effect::copy_doll)
        copy_stats(game, battler, game.btl_hitogataPrincess_tag_tbl[0]);
    else
        give_stats(game, battler, summoner, kind);
    if (kind == doll::locking_frog) game.btl_chr_def[battler] = hard_target;
    // The kept values are taken once the stats are final, so btl_chr_def_keep holds the locking
    // frog's hard_target as well.
    game.btl_chr_atk_keep[battler] = game.btl_chr_atk[battler];
    game.btl_chr_def_keep[battler] = game.btl_chr_def[battler];
    game.btl_chr_mnd_keep[battler] = game.btl_chr_mnd[battler];
    game.btl_chr_mdef_keep[battler] = game.btl_chr_mdef[battler];
    game.btl_chr_agl_keep[battler] = game.btl_chr_agl[battler];
    BtlChangeParameterClear(game, battler, 0);
    game.btl_chr_flg2[battler] |= mark2::doll;
    game.btl_hitogata_idx[battler] = game.btl_chr_img_no[battler] = static_cast<short>(kind);
    game.btl_master_idx[battler] = static_cast<short>(summoner);
    game.btl_chr_col_no[battler] = game.btl_chr_size[battler] = 0;
    game.btl_chr_turn[battler] = 0;
    game.btl_chr_vector[battler] = 0;
    game.btl_chr_lv[battler] = game.btl_chr_lv[summoner];
    game.btl_chr_scale[battler] = game.btl_chr_scale_kp[battler] = game.btl_nakama_scale[battler];
    game.btl_chr_height[battler] = static_cast<short>(row(hitogataStatusTbl, kind).height);
    game.btl_chr_col[battler] = {1, 1, 1};
}

// --- It joins the fight ---

void count_in(Rules& game, int battler)
{
    // Must be read before btl_chr_max grows below. With btl_chr_max at 12, slot 12 is new and
    // raises it to 13, while slot 10 is a used one whose earlier fall is taken back from
    // btl_chr_death.
    const bool takes_used_slot = battler < game.btl_chr_max;
    if (!is_enemy(game, battler)) {
        --game.btl_ply_death;
    } else {
        ++game.btl_emy_max;
        if (!takes_used_slot) {
            ++game.btl_emy_all_max;
            ++game.btl_chr_max;
        }
    }
    if (takes_used_slot) --game.btl_chr_death;
}

void appear(Rules& game, int battler, int summoner, bool first)
{
    constexpr int steps = 14, wait = 24, smoke = 498, enemies_smoke = 356; // in the thick of it
    // count_in must have run before this, for the place in the queue follows from its counters.
    join_queue(game, battler);
    game.btl_chr_alpha[battler] = 0;
    BtlObjAlphaChangeReq(game, battler, 100, steps, wait);
    if (first) effect_request2(game, smoke, battler, 0);
    if (is_enemy(game, summoner) && !game.minnaFlg)
        game.battle_efe_idx = effect_request2(game, enemies_smoke, battler, 0);
}

bool has_room(Rules& game, int summoner)
{
    const bool by_party = !is_enemy(game, summoner);
    // An aimed skill has room even with every slot held, since it may take the place of a doll.
    if (by_party) return BtlChrFreeAreaExists(game) || !IsBtlRandomHaichiSkill(game);
    return IsPlayerAreaShoukanSkill(game.selectSkillIdx) ? BtlChrFreeAreaExists(game)
                                                         : IsBtlEmyCanPlaced(game, enemy_size::cell, 1, 1);
}

int dolls_called(const Rules& game)
{
    constexpr int four = 99;
    const Skill& skill = skill_data(game.selectSkillIdx);
    if (game.minnaFlg || skill.value3 == four) return 4;
    if (skill.effect != skill_effect::copy_doll) return 1;
    const int copied = game.btl_hitogataPrincess_tag_tbl[0];
    return copied >= 0 && is_doll(game, copied, doll::princess) ? 2 : 0;
}

}

void join_queue(Rules& game, int battler)
{
    // The newcomer is already counted, so this is the last entry of those alive: 12 battlers with
    // 3 fallen give entry 8.
    const int last = game.btl_chr_max - 1 - game.btl_chr_death;
    game.btl_act_que_time_cnt[battler] = game.btlChrAverageSpd * a_turn;
    if (last >= 0) game.btl_act_que_tbl[last] = static_cast<short>(battler);
}

void BtlHitogataShoukan(Rules& game)
{
    constexpr std::array<short, 4> their_skills{516, 517, 519, 520};
    const int summoner = actor_of(game);
    game.minnaFlg = game.selectSkillIdx == everybody_comes;
    const int count = dolls_called(game);
    for (int i = 0; i < count; ++i) {
        // Room is looked for again before each doll, as the one before may have used it up.
        // Running out after the first is no miss.
        if (!has_room(game, summoner)) {
            if (i == 0) game.hitogataShoukanMissFlg = true;
            break;
        }
        // HitogataSet and its helpers read selectSkillIdx, so each doll needs its own skill there;
        // the calling skill is put back after the loop.
        if (game.minnaFlg) game.selectSkillIdx = their_skills[i];
        HitogataSet(game, summoner, skill_data(game.selectSkillIdx).value, i == 0);
    }
    if (game.minnaFlg) game.selectSkillIdx = everybody_comes;
}

// Finds a slot, then a cell, and only then writes the battler: place, model, stats, counters and
// queue, in that order. It returns -1 when either search fails.
int HitogataSet(Rules& game, int summoner, int kind, int first)
{
    const bool by_party = !is_enemy(game, summoner);
    const bool among_party = by_party || IsPlayerAreaShoukanSkill(game.selectSkillIdx);
    const bool in_place = by_party && !IsBtlRandomHaichiSkill(game) && takes_places(game);
    int battler = in_place ? take_place_of_doll(game, game.area_check) : nobody;
    if (battler == nobody) battler = free_slot(game, among_party);
    if (battler == nobody) return nobody;
    const int area = choose_area(game, summoner, among_party);
    if (area == nobody) {
        game.hitogataShoukanMissFlg = true;
        return nobody;
    }
    game.btl_chr_area[battler] = static_cast<short>(area);
    game.btl_chr_pos[battler] = static_cast<short>(rank_of(area));
    among_party ? take_party_cell(game, battler, area) : take_enemy_cell(game, battler, area);
    BtlHitogataFbxLoad(game, battler, kind);
    make_battler(game, battler, summoner, kind);
    count_in(game, battler);
    appear(game, battler, summoner, first);
    // take_enemy_cell has moved area_check to the doll's own cell; the summoner's aim is put back
    // here for whatever follows.
    game.area_check = game.btl_chr_skill_tag[summoner];
    return battler;
}

bool IsBtlRandomHaichiSkill(const Rules& game)
{
    constexpr int last_placed = 97;
    const Skill& skill = skill_data(game.selectSkillIdx);
    const bool aimed = IsSupportTypeSkill(game.selectSkillIdx) && skill.value3 <= last_placed &&
                       skill.effect != skill_effect::copy_doll;
    return game.btl_com_dat != command::item && !aimed;
}

bool IsPlayerAreaShoukanSkill(int skill) { return skill == 515 || skill == 522; }
bool BtlChrFreeAreaExists(const Rules& game) { return free_slot(game, true) != nobody; }

bool IsBtlGolemHpReigai(const Rules& game) { return is_one_of(battle_of(game), golemHpReigaiBtlNoTbl); }

void BtlHitogataSkillSet(Rules& game)
{
    const int actor = actor_of(game), party = members_of(game);
    // A command already given stands. The mark is set only once the doll is known to use a skill,
    // so one that does not stays without a command.
    if (game.btl_chr_flg[actor] & mark::has_command || !is_doll(game, actor)) return;
    const Doll& doll = row(hitogataStatusTbl, game.btl_hitogata_idx[actor]);
    if (!doll.uses_skill) return;
    game.btl_chr_flg[actor] |= mark::has_command;
    game.btl_chr_skill[actor] = game.selectSkillIdx = static_cast<short>(doll.skill);
    int target = actor;
    if (!IsBtlSkillTargetMeType(skill_data(doll.skill).range, true)) {
        const bool helps = skill_data(doll.skill).type == skill_type::support, of_party = !is_enemy(game, actor);
        // A supporting skill draws twice and uses the second roll. Dropping a draw would shift the
        // random numbers that follow.
        const int roll = srnd(game), chosen = helps ? srnd(game) : roll;
        // Help from the party and harm from the enemies both go to the members, the rest to the
        // enemies' slots. With 4 members a roll of 17 gives member 1. The lower bound of 1 keeps
        // the remainder from dividing by zero.
        target = helps == of_party ? chosen % std::max(party, 1)
                                   : game.btl_ply_max + chosen % std::max(game.btl_chr_max - game.btl_ply_max, 1);
    }
    target = BtlChangeDeathTarget(game, target, 1);
    game.btl_chr_skill_tag[actor] = static_cast<sbyte>(BtlSkillTargetChk(game, game.btl_chr_area[target]));
}

// --- Who of them is there ---

int BtlHitogataCountGet(const Rules& game, int kind)
{
    return count_dolls(game, game.btl_chr_max, [&](int i) { return game.btl_hitogata_idx[i] == kind; });
}
int BtlHitogataCountGet(const Rules& game)
{
    return count_dolls(game, game.btl_chr_max, [](int) { return true; });
}
int BtlPlyLivingHitogataGet(const Rules& game)
{
    return count_dolls(game, game.btl_ply_max, [](int) { return true; });
}
bool IsShoukanChk(const Rules& game) { return BtlHitogataCountGet(game) > 0; }

int BtlHitogataHaichiChk(const Rules& game, int kind)
{
    for (int i = members_of(game); i < game.btl_chr_max; ++i)
        if (stands_as_doll(game, i) && game.btl_hitogata_idx[i] == kind) return i;
    return nobody;
}

int BtlHitogataRinsetuCountGet(const Rules& game, int battler, int kind)
{
    // A negative battler is sorted out first, so the result of a search that found nobody may be
    // passed in directly.
    if (battler < 0 || is_enemy(game, battler)) return 0;
    return count_dolls(game, game.btl_chr_max,
                       [&](int i) { return game.btl_hitogata_idx[i] == kind && beside(game, battler, i); });
}

// The second argument is not used; the answer depends on the skill alone. A healing skill is
// wasted whatever its effect, another one if it has an effect from the list.
bool IsBtlHitogataSkillEffective(int skill, int)
{
    using namespace skill_effect;
    constexpr std::array wasted{spd_up,
                                str_up,
                                def_up,
                                mnd_up,
                                all_up,
                                cure_poison,
                                cure_cold,
                                wait_revive,
                                gain_sp,
                                useless_to_dolls,
                                cure_and_heal_fully};
    const Skill& used = skill_data(skill);
    return used.type != skill_type::heal && std::ranges::none_of(wasted, [&](Kind effect) { return used.has(effect); });
}
