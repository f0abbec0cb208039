// How battlers come to be: members from the party's record, enemies from the strength of their level.
#include "battle/flow/flow.h"
#include "battle/rules/ailments.h"
#include "battle/rules/enemies.h"
#include "battle/rules/minds.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/enemies.h"
#include "data/equipment.h"
#include "data/new_pieces.h"
#include "party/party.h"

#include <algorithm>

namespace {

constexpr int most_hp = 99'999'999, most_stat = 32'000;
constexpr int hard_target = -1; // a defence that no blow gets through; its HP are points
constexpr int party_side = 9;

// `enemy` counts from 0 among the enemies; it is not the battler's index. The product loses its
// fraction: 1.5 levels at size 3 give 4.
int level_by_size(const Rules& game, int enemy)
{
    const float levels = row_or(lv_nanido_bai, game.scr_flg[flag.difficulty], 0);
    return static_cast<int>(levels * static_cast<float>(row_or(game.BtlEmySclPar, enemy, 0)));
}

NewBattler clamped(NewBattler made)
{
    // The maximum comes first because it is the upper bound for the HP below. It must be at least
    // 1, or that clamp would have its bounds the wrong way round.
    made.hp_max = std::clamp(made.hp_max, 1, most_hp);
    made.hp = std::clamp(made.hp, 1, made.hp_max);
    for (int* stat : {&made.str, &made.mnd, &made.mdef, &made.agl}) *stat = std::clamp(*stat, 1, most_stat);
    // Zero becomes 1, but a negative defence passes unchanged, or hard_target would be lost here.
    made.def = made.def == 0 ? 1 : std::min(made.def, most_stat);
    made.sp_max = std::clamp(made.sp_max, 0, most_stat);
    made.sp = std::min(made.sp, most_stat);
    return made;
}

NewBattler enemy_at_level(Rules& game, NewBattler made, int enemy)
{
    using namespace enemy_stat;
    // The level must rise before the first use of `value`, which reads made.level at each call.
    // Until then the figures in `made` are percentages, not points.
    made.level += level_by_size(game, enemy);
    const auto value = [&](int percent, int mode) { return BtlEmyDataGet(percent, made.level, mode); };
    // A hard target keeps its HP and defence as given; its other figures still follow the level.
    if (made.def != hard_target) {
        made.hp_max = value(made.hp_max, hp);
        made.def = value(made.def, def);
    }
    made.str = value(made.str, str);
    made.mnd = value(made.mnd, mnd);
    made.mdef = value(made.mdef, mdef);
    made.agl = value(made.agl, spd);
    // Enemies start with full HP, so this has to follow the change of the maximum.
    made.hp = made.hp_max;
    return clamped(made);
}

// Some pieces hurry others: whoever wears the first of them stands in the middle and drives all but itself.
int speed_with_pieces(Rules& game, int battler, int speed)
{
    constexpr int middle = 4, also_before_battle = 3;
    // The search ends at the first wearer; 4 means that nobody wears it. If that one does not
    // stand in the middle, a second wearer is not looked for.
    int driver = 0;
    while (driver < 4 && !soubi_kouka_chk(game, driver, worn::drives_others, also_before_battle)) ++driver;
    if (driver < 4 && driver != battler) {
        const int member = character_of(game, driver);
        if (member >= 0 && home_of(game, member) == middle)
            speed += speed * soubi_kouka_chk(game, driver, worn::drives_others, also_before_battle) / 100;
    }
    // The battler's own piece works on the speed already raised: 100 with 20 percent from the
    // driver is 120, and 10 percent of its own makes 132.
    return speed + speed * soubi_kouka_chk(game, battler, worn::speed, also_before_battle) / 100;
}

void store(Rules& game, int battler, const NewBattler& made)
{
    // Writes one value to all the fields given, each cast to its own element type. Current values
    // and their `_write` or `_keep` twins thus start out equal.
    const auto set = [battler](auto value, auto&... fields) {
        ((fields[battler] = static_cast<std::remove_cvref_t<decltype(fields[0])>>(value)), ...);
    };
    set(made.hp_max, game.btl_chr_hp_max);
    set(made.hp, game.btl_chr_hp, game.btl_chr_hp_write);
    set(made.sp_max, game.btl_chr_sp_max);
    set(made.sp, game.btl_chr_sp, game.btl_chr_sp_write);
    set(made.str, game.btl_chr_atk, game.btl_chr_atk_keep);
    set(made.def, game.btl_chr_def, game.btl_chr_def_keep);
    set(made.mnd, game.btl_chr_mnd, game.btl_chr_mnd_keep);
    set(made.mdef, game.btl_chr_mdef, game.btl_chr_mdef_keep);
    set(made.agl, game.btl_chr_agl, game.btl_chr_agl_keep);
    set(made.size, game.btl_chr_size);
    set(made.area, game.btl_chr_area);
    set(made.level, game.btl_chr_lv);
    set(made.status & 0xFFFF, game.btl_chr_stat);
}

void finish_member(Rules& game, int battler, NewBattler& made)
{
    // The figures were clamped before the pieces were counted, so the speed needs its limits once
    // more.
    made.agl = std::clamp(speed_with_pieces(game, battler, made.agl), 1, most_stat);
    if (const int percent = FarstRoleKoukaGet(game, battler, role_ability::more_hp, 1)) {
        // 4000 HP with 25 percent become 5000. The cap is applied again because the bonus may lead
        // past it.
        made.hp_max =
            static_cast<int>(std::min<long>(made.hp_max + static_cast<long>(made.hp_max) * percent / 100, most_hp));
        made.hp = made.hp_max;
    }
    game.btl_chr_width[battler] = 28;
    game.btl_chr_height[battler] = 58;
    game.btl_chr_bp_write[battler] = game.scr_hensu[word.skill_gauge[character_of(game, battler)]];
    BtlChangeParameterClear(game, battler, 0);
}

void finish_enemy(Rules& game, int battler, NewBattler& made)
{
    // Without that hero in the battle the defence stays as it is. The test for a positive defence
    // keeps a hard target's -1 from being turned into 1. Otherwise 200 softened by 15 percent
    // leaves 170, and at least 1 remains.
    const int hero = battler_of_hero(game, bongo);
    if (hero >= 0 && made.def > 0)
        made.def =
            std::max(made.def - made.def * FarstRoleKoukaGet(game, hero, role_ability::softens_enemies, 1) / 100, 1);
    BtlChangeParameterClear(game, battler, 1);
}

}

// Appends a battler and returns its index, or -1 with nothing changed when the arrays are full.
// Members must be made before enemies, since an enemy's own number is its index less btl_ply_max.
int BtlChrMake(Rules& game, const NewBattler& of)
{
    const int battler = game.btl_chr_max;
    if (battler >= static_cast<int>(game.btl_chr_hp.size())) return -1;
    // The low byte is the image, the next one the colour: 0x0203 means image 3 in colour 2. A
    // negative picture gives image -1.
    game.btl_chr_img_no[battler] = static_cast<short>(of.picture < 0 ? -1 : of.picture & 0xFF);
    game.btl_chr_col_no[battler] = static_cast<short>(of.picture >> 8 & 0xFF);
    // How large it has grown decides how strong it is.
    if (of.is_enemy && of.picture >= 0 && !is_quick_battle(game)) BtlEmyObjLoad(game, battler, of.area);
    NewBattler made = of.is_enemy ? enemy_at_level(game, of, battler - game.btl_ply_max) : clamped(of);
    // Both finishers change `made`, so they have to run before it is stored.
    of.is_enemy ? finish_enemy(game, battler, made) : finish_member(game, battler, made);
    store(game, battler, made);
    of.is_enemy ? ++game.btl_emy_all_max : ++game.btl_ply_max;
    ++game.btl_chr_max;
    return battler;
}

// --- The party ---

namespace {

int stat_of(const Rules& game, int stat, int member)
{
    // A stat is kept in several parts, each with one entry per member; their sum is what counts.
    int sum = 0;
    for (const Span& part : word.stats[stat]) sum += game.scr_hensu[part[member]];
    return sum;
}

NewBattler member_figures(Rules& game, int slot, int member)
{
    constexpr int most = 9999, also_before_battle = 3;
    // These number the rows of word.stats and must follow their order.
    enum { strength, vitality, intellect, speed };
    enum { body, head };
    const auto worn_by = [&](worn::Effect effect) { return soubi_kouka_chk(game, slot, effect, also_before_battle); };
    const int weapon = get_equ_wep_atk(game, member, 3, -1);
    const int armour = get_equ_amr_def(game, member, 3, body) + get_equ_amr_def(game, member, 3, head);
    const int mind = std::min(stat_of(game, intellect, member), most);
    // The limit of 9999 holds for the stat with its bonus; equipment comes on top. A weapon of 200
    // with 10 percent adds 220. Mind serves both as magic attack and as magic defence.
    return {.is_enemy = false,
            .hp_max = chr_para_get(game, member, para::max_hp),
            .hp = chr_para_get(game, member, para::hp),
            .sp_max = chr_para_get(game, member, para::max_mp),
            .sp = game.scr_hensu[word.sp[member]],
            .str = std::min(stat_of(game, strength, member) + game.scr_hensu[word.attack_bonus[member]], most) +
                   weapon + weapon * worn_by(worn::weapon_attack) / 100,
            .def = std::min(stat_of(game, vitality, member) + game.scr_hensu[word.defence_bonus[member]], most) +
                   armour + armour * worn_by(worn::armour_defence) / 100,
            .mnd = mind,
            .mdef = mind,
            .agl = stat_of(game, speed, member),
            .picture = -1,
            .status = game.scr_hensu[word.ailments[member]],
            .size = 1,
            .area = home_of(game, member),
            .level = game.scr_hensu[word.level[member]]};
}

int level_of_party(const Rules& game)
{
    // Levels are recorded from 0, hence the 1 added: records of 4 and 7 give (5 + 8) / 2 = 6. An
    // empty party gives 0 instead of a division by zero.
    int sum = 0;
    for (int slot = 0; slot < 4; ++slot)
        if (const int member = character_of(game, slot); member >= 0) sum += game.scr_hensu[word.level[member]] + 1;
    const int size = player_num_get(game);
    return size > 0 ? sum / size : 0;
}

void make_party(Rules& game)
{
    constexpr float size = 4;
    // Counting ends at the first empty slot, so members must stand in the record without gaps.
    int members = 0;
    for (; members < 4 && character_of(game, members) >= 0; ++members) {
        BtlChrMake(game, member_figures(game, members, character_of(game, members)));
        game.btl_chr_scale[members] = game.btl_chr_scale_kp[members] = {size, size, 1};
    }
    // The party's side has nine places whoever is in it: three members leave six empty.
    game.btl_ply_kara_num = static_cast<short>(party_side - members);
    // BtlChrMake has counted the members alone. Both counters move on to 9 so that the first enemy
    // gets index 9 and the places between stay free for the party's side.
    game.btl_ply_max = game.btl_chr_max = party_side;
    // Empty places count as dead. With three members the count starts at 6, and three falls bring
    // it to 9, which is btl_ply_max.
    game.btl_ply_death = game.btl_chr_death = game.btl_ply_kara_num;
    for (int i = members; i < party_side; ++i) game.btl_chr_area[i] = game.btl_chr_death_area[i] = -1;
    btl_brain_set(game);
}

// The party of a lure chain goes on as it stands.
void count_party(Rules& game)
{
    // Looks at the places behind the members; those at exactly 0 HP count as dead.
    const auto dolls = game.btl_chr_hp.begin() + members_of(game);
    const auto gone = std::count(dolls, game.btl_chr_hp.begin() + game.btl_ply_max, 0);
    game.btl_ply_death = game.btl_chr_death = static_cast<short>(gone);
    // Drops the enemies of the last fight, so that the next ones take their indexes from the end
    // of the party's side.
    game.btl_chr_max = game.btl_ply_max;
    for (int i = members_of(game); i < game.btl_ply_max; ++i) {
        if (!is_doll(game, i) || game.btl_chr_hp[i] > 0) continue;
        game.btl_chr_alpha_now[i] = 0; // it was still fading
        BtlObjDestroyReq(game, i, 0, 0);
    }
}

}

void make_members(Rules& game)
{
    // The average below is taken from the record, so it is fresh for either way.
    game.btl_mayose_next_btl_flg ? count_party(game) : make_party(game);
    game.btl_chr_lv_ave = static_cast<short>(level_of_party(game));
}
