// Gold, things and stones are the party's as soon as the battle is won; experience and role points when it has read of
// them. Each is given once, and none beyond its limit.
#include "battle/rules/rewards.h"

#include "battle/battle.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/enemies.h"
#include "data/enemy_groups.h"
#include "data/equipment.h"
#include "extras/extras.h"
#include "party/party.h"
#include "party/pieces.h"

#include <algorithm>

namespace {

constexpr int most_money = 9'999'999, most_points = 9'999;

namespace thing {
enum : int {
    first_seed = 36,
    exp_treasure = 478,
    role_point_treasure = 479,
    gold_treasure = 480,
    platinum_medal = 488,
    one_stone = 531,
    ten_stones = 532,
};
}

// --- Gold, experience and role points ---

struct Prize {
    int Rules::*total, Rules::*bonus;
    bool Rules::*half_more; // a skill of this battle adds half of it
    int limit;
    worn::Effect worn;
    int treasure;
};
constexpr std::array<Prize, 3> prizes{{
    {&Rules::btl_get_exp, &Rules::btl_get_exp_bonus, &Rules::btl_exp_up_flg, most_money, worn::more_exp,
     thing::exp_treasure},
    {&Rules::btl_get_gold, &Rules::btl_get_gold_bonus, &Rules::btl_gold_up_flg, most_money, worn::more_gold,
     thing::gold_treasure},
    {&Rules::btl_get_skill_point, &Rules::btl_get_skill_point_bonus, &Rules::btl_sp_up_flg, most_points,
     worn::more_role_points, thing::role_point_treasure},
}};

void add_bonus(Rules& game, const Prize& prize)
{
    const long most = prize.limit, total = std::clamp<long>(game.*prize.total, 0, most);
    long bonus = game.*prize.bonus;
    if (game.*prize.half_more) bonus += total / 2;
    bonus = std::min(bonus, most);
    const long worn = soubi_kouka_chk(game, -1, prize.worn);
    bonus += prize.worn == worn::more_role_points ? worn : total * worn / 100;
    bonus = std::clamp(bonus, 0L, most);
    const long held = std::max(0, get_have_item_num(game, prize.treasure, 1)); // each repeats the whole prize
    bonus += (total + bonus) * held;
    game.*prize.total = static_cast<int>(total);
    game.*prize.bonus = static_cast<int>(std::min(bonus, most));
}

// --- Things ---

void give_counted(Rules& game, int item)
{
    constexpr int most_held = 99;
    if (get_have_item_num(game, item, 0) < most_held) AddItem(game, item, 1);
}

int give_piece(Rules& game, int entry, int held, int capacity, decltype(&BtlWeaponGet) make)
{
    if (held >= capacity) return -1;
    constexpr int pieces_won = 1383;
    Update_Counter(game, pieces_won, 1);
    return make(game, game.getItem[entry], game.getItemEmyLv[entry], game.getItemRareLv[entry],
                game.getItemKillChrIdx[entry], 0, game.getSlotKyoukaFlg[entry]);
}

void give_thing(Rules& game, int entry)
{
    const int item = game.getItem[entry];
    if (item < 0) return;
    if (is_in(weapons, item))
        game.getWepSetIdx[entry] = static_cast<short>(
            give_piece(game, entry, get_have_wep_num(game), get_now_wep_have_max(game), BtlWeaponGet));
    else if (is_in(armour, item))
        game.getAmrSetIdx[entry] = static_cast<short>(
            give_piece(game, entry, get_have_amr_num(game), get_now_amr_have_max(game), BtlArmorGet));
    else
        give_counted(game, item);
}

// On the page of things won, whether or not the bag has room for it.
void show_thing(Rules& game, int item)
{
    if (game.get_item_cnt < static_cast<int>(game.getItem.size()))
        game.getItem[game.get_item_cnt++] = static_cast<short>(item);
}

// --- What every so many battles bring ---

void count_battle(Rules& game)
{
    short& won = game.scr_hensu[word.battles_won];
    won = static_cast<short>(std::min(won + 1, 9'999));
}

void count_towards_seed(Rules& game)
{
    constexpr Span since_seed{1270};
    short& battles = game.scr_hensu[since_seed];
    if (++battles < 10) return;
    battles = 0;
    const bool any_kind = srnd(game) % 100 <= 32; // those of abilities and life are rare
    const int seed = thing::first_seed + srnd(game) % (any_kind ? 7 : 5);
    show_thing(game, seed);
    give_counted(game, seed);
}

int count_towards_stones(Rules& game)
{
    sbyte& battles = game.sys_save[option.stones_count];
    if (++battles < 3) return 0;
    battles = 0;
    const bool ten = get_have_item_num(game, thing::platinum_medal, 1) > 0;
    show_thing(game, ten ? thing::ten_stones : thing::one_stone);
    return ten ? 10 : 1;
}

void count_towards_new_stock(Rules& game)
{
    sbyte& battles = game.sys_save[option.stock_count];
    if (++battles < 15) return;
    battles = 0;
    shop_random_wep_reset(game);
    shop_random_amr_reset(game);
}

// A chain of lured battles counts as the three that it was.
int battles_of_this_victory(const Rules& game)
{
    return game.mayose_btl_flg && game.scr_hensu[word.lured_battle] < shell_and_nut_groups ? 3 : 1;
}

int count_victory(Rules& game)
{
    constexpr int longest_ordinary = 14; // enemies of a shortened battle were beaten at once
    int stones = 0;
    for (int i = battles_of_this_victory(game); i > 0; --i) {
        count_battle(game);
        count_towards_seed(game);
        if (game.btl_short_cut_num > longest_ordinary) continue;
        stones += count_towards_stones(game);
        count_towards_new_stock(game);
    }
    return stones;
}

void repair_missing_exp(Rules& game)
{
    for (int slot = 0; slot < 4; ++slot) {
        const int c = character_of(game, slot);
        if (c < 0 || c >= word.exp.length / 2) continue;
        const bool stands = sint_get2(game.scr_hensu, word.hp_low[c], word.hp_high[c]) > 0;
        if (stands && sint_get(game.scr_hensu, word.exp[2 * c]) < 0) sint_set(game.scr_hensu, word.exp[2 * c], 0);
    }
}

void open_result_pages(Rules& game)
{
    game.selView = game.selPha = game.selTab = 0;
    game.result_wait = game.dialogAniTimeBtl = 0;
    game.btl_pha = btl::shows_results;
    game.btl_result_flg = true;
    game.sys_save[option.battle_speed] = static_cast<sbyte>(std::clamp(static_cast<int>(game.ply_speed) - 1, 0, 2));
    game.ply_speed = 1;
}

}

int BtlResultInit(Rules& game)
{
    open_result_pages(game);
    BtlChrHpHensuuKousin(game);
    for (const Prize& prize : prizes) add_bonus(game, prize);
    repair_missing_exp(game);
    for (int entry = 0; entry < game.get_item_cnt; ++entry) give_thing(game, entry);
    hen_gold_add(game, game.btl_get_gold);
    hen_gold_add(game, game.btl_get_gold_bonus);
    return count_victory(game);
}

void credit_rewards(Rules& game)
{
    const int members = std::min(members_of(game), 4);
    for (int i = 0; i < members; ++i) {
        exp_dat_set(game, i, game.btl_get_exp_bonus);
        exp_dat_set(game, i, game.btl_get_exp);
    }
    for (auto& skills : game.btl_get_skill) skills.fill(0);
    for (int i = 0; i < members; ++i)
        for (int role = 0; role < 3; ++role)
            rp_dat_set(game, i, role, game.btl_get_skill_point + game.btl_get_skill_point_bonus);
    game.btl_get_exp = game.btl_get_exp_bonus = game.btl_get_skill_point = game.btl_get_skill_point_bonus = 0;
    for (int i = 0; i < members; ++i)
        for (; game.lvup_cnt[0][i] > 0; --game.lvup_cnt[0][i]) ResultLvUp(game, i);
}

// What the maximum was raised by in battle is not kept.
void BtlChrHpHensuuKousin(Rules& game)
{
    const int members = std::min(leader_num_get(game), 4);
    for (int i = 0; i < members; ++i) {
        const int c = character_of(game, i);
        if (c < 0 || c >= word.hp_low.length) continue;
        const int most = chr_para_get(game, c, para::max_hp), least = game.btl_chr_hp[i] > 0 ? 1 : 0;
        const int hp = std::clamp(game.btl_chr_hp[i] - game.btl_chr_hp_max[i] + most, least, std::max(least, most));
        sint_set2(game.scr_hensu, word.hp_low[c], word.hp_high[c], game.btl_chr_hp[i] > 0 ? hp : 0);
    }
}

int BtlGetSkillValue(const Rules& game, int place)
{
    const auto& skills = row(game.btl_get_skill, place);
    return static_cast<int>(std::ranges::find(skills, 0) - skills.begin());
}

// --- What an enemy is worth ---

namespace {

int points_by_size(int size)
{
    if (size == enemy_size::whole_grid) return 8;
    constexpr int another_lane = 6;
    return size == enemy_size::rank || size == enemy_size::lane || size == another_lane ? 4 : 1;
}

}

int EmyLvHoseiLateGet(const Rules& game, int level)
{
    const int harder = difficulty_of(game) >= 2 ? level * slv_late[difficulty_of(game)] / 100 : 0;
    return std::clamp(100 + 10 * (level + harder - game.btl_chr_lv_ave), 50, 150);
}

int BtlEmyExpRateGet(const Rules& game, int battler)
{
    constexpr std::array<int, 4> by_difficulty{0, 0, 25, 50};
    const bool fast = game.btl_chr_flg2[battler] & mark2::fast;
    const bool big = game.normalBtlMode && game.btl_chr_flg2[battler] & mark2::big;
    int rate = EmyLvHoseiLateGet(game, game.btl_chr_lv[battler]) - 100 + by_difficulty[difficulty_of(game)];
    if (big) rate += 350;
    if (fast) rate += 200;
    if (game.normalBtlMode && (fast || big)) rate += 200;
    return rate;
}

int BtlEmySpGet(const Rules& game, int battler)
{
    constexpr std::array<int, 3> by_rank{5, 10, 30}; // the first three traits: leaders of their kind
    constexpr std::array<int, 4> by_difficulty{100, 100, 125, 150};
    const int traits = traits_of(game, battler);
    const int level = game.btl_chr_lv[battler], size = game.btl_chr_size[battler];
    const bool fast = game.btl_chr_flg2[battler] & mark2::fast;
    const bool big = game.normalBtlMode && game.btl_chr_flg2[battler] & mark2::big;

    int points = level / 4 + 15;
    if (const int rank = std::countr_zero(static_cast<unsigned>(traits)); rank < 3)
        points = level / 4 + by_rank[rank];
    else if (game.normalBtlMode)
        points = (level / 10 + 1) * points_by_size(size);
    if (big) points *= 8;
    if (fast) points *= 3;
    if (game.normalBtlMode && (fast || big)) points *= 3;
    return points * by_difficulty[difficulty_of(game)] / 100;
}
