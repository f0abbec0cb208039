// What is worn or known works by itself as a battle begins.
#include "battle/rules/passives.h"

#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_effects.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/enemies.h"
#include "data/equipment.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>

namespace {

using namespace stat_mode;

constexpr int between_signs = 12; // steps
constexpr int shared_battle_signs = 20;

// Only what can still rise shows, and makes the next one wait.
void raise_if_possible(Rules& game, int battler, int mode, int amount, int& wait)
{
    const auto stat = std::ranges::find(moving_stats, mode, &MovingStat::mode);
    if ((game.*stat->level)[battler] >= most_raised) return;
    change_stat(game, battler, mode, amount, wait);
    wait += between_signs;
}

template <class Visit> void for_each_neighbour(const Rules& game, int member, Visit visit)
{
    for (int other = 0; other < 4; ++other)
        if (other != member && character_of(game, other) != -1 && beside(game, member, other)) visit(other);
}

bool any_beast(const Rules& game)
{
    for (int enemy = 0; enemy < game.btl_chr_max - game.btl_ply_max; ++enemy)
        if (game.btl_emy_syuzoku[enemy] == race::beast) return true;
    return false;
}

void apply_arena_rules(Rules& game)
{
    enum Rule { strong_enemies = 4, charged_enemies = 7, restless_enemies = 8 };
    if (IsThisTougijyouRank(game, charged_enemies)) BtlActOrbAdd(game, 3, orbs::enemies, 0);
    for (int enemy = game.btl_ply_max; enemy < game.btl_chr_max; ++enemy) {
        if (IsThisTougijyouRank(game, strong_enemies)) BtlAllParameterUpSet(game, enemy, most_raised, 0);
        if (IsThisTougijyouRank(game, restless_enemies)) game.btl_chr_flg2[enemy] |= mark2::acts_again;
    }
}

// Arlo hunts beasts and shields neighbours, Bongo is quick, and some begin with orbs.
void apply_heroes_gifts(Rules& game)
{
    constexpr int charged_keepsake = 487;
    const int teacher = battler_of_hero(game, arlo), dog = battler_of_hero(game, bongo);
    const auto known = [&](int battler, passive::Skill skill) { return PassiveParamGet(game, battler, skill); };
    int wait = 0;
    if (const int amount = known(teacher, passive::beast_hunter); amount && any_beast(game)) {
        change_stat(game, teacher, str_up, amount, 0);
        wait = between_signs;
    }
    if (const int amount = known(teacher, passive::shields_neighbours))
        for_each_neighbour(game, teacher, [&](int neighbour) {
            change_stat(game, neighbour, def_up, amount, wait);
            change_stat(game, neighbour, mnd_up, amount, wait + 8);
            wait += 24;
        });
    if (const int amount = known(dog, passive::quick_start))
        change_stat(game, dog, agl_up, by_chance(game, 50) ? 2 * amount : amount, wait);

    int orbs = FarstRoleKoukaGet(game, teacher, role_ability::starts_with_orb, 1);
    if (const int chance = known(dog, passive::lucky_orb); chance && by_chance(game, chance)) ++orbs;
    if (item_get(game, charged_keepsake, 0) > 0) ++orbs;
    if (orbs > 0) BtlActOrbAdd(game, orbs, orbs::party, 0);
}

// A place where a doll could stand.
void aim_at_free_place(Rules& game)
{
    constexpr std::array summoning{worn::summons, worn::summons_too};
    const int members = members_of(game);
    const auto is_free = [&](int area) {
        const int there = BtlAreaChrGet(game, area);
        return there == -1 || (there >= members && game.btl_chr_hp[there] < 1);
    };
    for (const worn::Effect effect : summoning)
        for (int member = 0; member < members; ++member) {
            if (soubi_kouka_chk(game, member, effect) == 0) continue;
            if (game.btl_ply_death == 0) return;
            game.btl_com_dat = command::item;
            const int first = srnd(game) % grid_cells;
            for (int i = 0; i < grid_cells; ++i)
                if (const int area = (first + i) % grid_cells; is_free(area)) {
                    game.area_check = area;
                    break;
                }
        }
}

void start_sooner(Rules& game, int member, int& wait)
{
    int& time = game.btl_act_que_time_cnt[member];
    if (soubi_kouka_chk(game, member, worn::acts_first)) {
        time = 0;
        return;
    }
    int neighbours = 0;
    for_each_neighbour(game, member, [&](int) { ++neighbours; });
    const int sooner = soubi_kouka_chk(game, member, worn::sooner_at_start) +
                       PassiveParamGet(game, member, passive::early_riser) +
                       PassiveParamGet(game, member, passive::together) * neighbours;
    if (sooner < 1) return;
    time -= part_of_turn(game, sooner);
    show_hurry(game, member);
    wait = shared_battle_signs + between_signs;
}

void apply_worn_raises(Rules& game, int member, int& wait)
{
    const auto worn = [&](worn::Effect effect) { return soubi_kouka_chk(game, member, effect); };
    if (const int amount = worn(worn::all_at_start)) {
        BtlAllParameterUpSet(game, member, amount, wait);
        wait += between_signs;
    }
    if (const int amount = worn(worn::str_mnd_at_start))
        for (const int mode : {str_up, mnd_up}) raise_if_possible(game, member, mode, amount, wait);
    if (const int amount = worn(worn::def_spd_at_start))
        for (const int mode : {def_up, agl_up}) raise_if_possible(game, member, mode, amount, wait);
    if (const int amount = worn(worn::firm_attack))
        change_stat(game, member, str_up, amount, wait, for_the_whole_battle);
    if (const int amount = worn(worn::spurs_neighbours))
        for_each_neighbour(game, member, [&](int neighbour) {
            for (const int mode : {str_up, mnd_up}) raise_if_possible(game, neighbour, mode, amount, wait);
        });
    if (const int amount = worn(worn::lifts_neighbours))
        for_each_neighbour(game, member, [&](int neighbour) {
            const int mode = BtlRandomChgStatsGet(game, neighbour, 0);
            if (mode < 0) return;
            change_stat(game, neighbour, mode, amount, wait);
            wait += between_signs;
        });
}

void apply_own_gifts(Rules& game, int member, int& wait)
{
    constexpr int revival = 25; // per cent of HP
    if (PassiveParamGet(game, member, passive::second_wind)) promise_revival(game, member, revival);
    if (soubi_kouka_chk(game, member, worn::reflects_first_hit)) {
        BtlChrFlgSet(game, member, mark::magic_mirror | mark::blow_mirror);
        BtlStatusCounterSet(game, member, slot::barrier, for_the_whole_battle, for_the_whole_battle);
    }
    start_sooner(game, member, wait);
    apply_worn_raises(game, member, wait);
    if (member == battler_of_hero(game, liora) && PassiveParamGet(game, member, passive::holding_out))
        game.Ply2TaeruFlg = game.Ply2TaeruDrawFlg = true;
}

void begin_for_member(Rules& game, int member)
{
    constexpr int frozen_arena = 1;
    int wait = shared_battle_signs;
    if (!game.btl_mayose_next_btl_flg) apply_own_gifts(game, member, wait);
    if (IsThisTougijyouRank(game, frozen_arena) && !(game.btl_chr_stat[member] & status::frostbite))
        BtlBadStatusSet(game, member, ailment::frostbite, 0, 100, wait, 0);
    BtlChrStatusMotionChk(game, member);
}

void may_frighten(Rules& game, int enemy)
{
    const int kind = game.btl_emy_syuzoku[enemy - game.btl_ply_max];
    const int by_eye = PassiveParamGet(game, battler_of_hero(game, liora), passive::evil_eye);
    const int by_air = kind == race::animal || kind == race::beast
                           ? FarstRoleKoukaGet(game, battler_of_hero(game, bongo), role_ability::frightens_beasts, 1)
                           : 0;
    if (srnd(game) % 100 >= by_eye + by_air) return;
    frighten(game, enemy);
    BtlMessageReq2(game, by_eye ? u"怖い目つきでひるんだ！" : u"王者の風格にひるんだ！", 60);
    effect_request2(game, sparks::flinch, enemy, 0);
}

void begin_for_enemy(Rules& game, int enemy)
{
    may_frighten(game, enemy);
    const int full = game.btlChrAverageSpd * a_turn;
    int& time = game.btl_act_que_time_cnt[enemy];
    if (time < full)
        time += full * FarstRoleKoukaGet(game, battler_of_hero(game, brenna), role_ability::slows_enemies, 1) / 100;

    const int witch = battler_of_hero(game, liora);
    int wait = 0;
    const auto afflict = [&](int chance, std::initializer_list<int> ailments) {
        if (chance == 0) return;
        for (const int what : ailments) {
            BtlBadStatusSet(game, enemy, what, 0, chance, wait, 0);
            wait += 8;
        }
    };
    afflict(PassiveParamGet(game, witch, passive::cold_silence), {ailment::seal, ailment::frostbite});
    afflict(PassiveParamGet(game, witch, passive::creeping_curse), {ailment::poison, ailment::curse});
}

}

void PhaBtlInitKoukaChk(Rules& game)
{
    constexpr int quick_battle = 14, entry = 40;
    if (game.btl_short_cut_num <= quick_battle) {
        game.btl_start_mov_wait = entry;
        apply_arena_rules(game);
    }
    if (!game.btl_mayose_next_btl_flg) {
        apply_heroes_gifts(game);
        aim_at_free_place(game);
    }
    for (int member = 0; member < 4; ++member)
        if (character_of(game, member) != -1) begin_for_member(game, member);
    for (int enemy = game.btl_ply_max; enemy < game.btl_chr_max; ++enemy) begin_for_enemy(game, enemy);
}
