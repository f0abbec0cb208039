// The cursor on the grid of a side. What it covers is aimed at in every step; confirming hands the command to the
// rules.
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/commands.h"
#include "battle/rules/items.h"
#include "battle/rules/requests.h"
#include "battle/rules/targets.h"
#include "battle/screens/commands.h"
#include "battle/screens/shared.h"
#include "core/table.h"
#include "data/battle_commands.h"
#include "data/battle_grid.h"
#include "data/items.h"
#include "data/skills.h"
#include "input/input.h"
#include "party/party.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Turns keys and taps into a cell of the aimed side, kept in area_check: 0 to 8 for the party, 9
// to 17 for the enemies. Both controllers handle the back key, then ask is_settled whether this
// step settles the target. If so, the confirm function of that side checks the choice and passes
// it through carry_out to a skill, an item or a plain attack. A choice that fails the check sets
// tap_key_select or shows a message, and the cursor stays with the player. BtlSelectChrCtrlRet
// takes the whole choice back.
constexpr long movement = _KEY_DIR_UP | _KEY_DIR_DOWN | _KEY_DIR_LEFT | _KEY_DIR_RIGHT;

// Patterns that don't follow the cursor: a touch inside the zone confirms, any other goes to the snap cell.
struct Zone {
    short range;
    // Bit n stands for cell n of a side, three bits to a rank with rank 0 lowest, so 0b010'111'010
    // holds cells 1, 3, 4, 5 and 7.
    short cells; // a bit each
    short snap;
};
constexpr std::array<Zone, 10> zones{{{skill_range::front_rank, 0b000'000'111, 0},
                                      {skill_range::front_two_ranks, 0b000'111'111, 0},
                                      {skill_range::back_rank, 0b111'000'000, 6},
                                      {skill_range::outer_lanes, 0b101'101'101, 0},
                                      {skill_range::four_corners, 0b101'000'101, 0},
                                      {skill_range::outer_ranks, 0b111'000'111, 0},
                                      {skill_range::middle_cross, 0b010'111'010, 4},
                                      {skill_range::middle_diagonals, 0b101'010'101, 4},
                                      {skill_range::wide_middle, 0b111'010'111, 4},
                                      {skill_range::zigzag, 0b011'110'011, 4}}};

Zone zone_of(const Rules& game, int range)
{
    // The remainder drops the side, so an actor in area 14 counts as cell 5, lane 2, and its
    // own-lane zone is cells 2, 5 and 8.
    const int actor_area = game.btl_chr_area[game.btl_act_que_tbl[0]] % 9;
    if (range == skill_range::own_lane) {
        const int lane = actor_area % 3;
        return {skill_range::own_lane, static_cast<short>(0b001'001'001 << lane), static_cast<short>(lane)};
    }
    if (range == skill_range::neighbours) {
        int cells = 1 << actor_area;
        for (const int next : areaRinsetuChkTbl[actor_area]) cells |= 1 << next;
        return {skill_range::neighbours, static_cast<short>(cells), static_cast<short>(actor_area)};
    }
    const auto found = std::ranges::find(zones, range, &Zone::range);
    return found == zones.end() ? Zone{-1, 0, 0} : *found;
}

bool has_zone(const Rules& game) { return IsBtlSkillSelect(game) && zone_of(game, range_of_command(game)).range >= 0; }

// When the first enemy covers the whole grid there is nothing to choose between, so a tap confirms
// wherever it lands and moves make no sound. The ranges from rank to two_ranks are left out and
// keep the usual cursor.
bool fills_its_grid(const Rules& game)
{
    const int range = range_of_command(game);
    return game.btl_pha == btl::aims_at_enemies && game.monster_dat_tbl[0][1] == enemy_size::whole_grid &&
           (range < skill_range::rank || range > skill_range::two_ranks);
}

bool IsBtlCursorMoveSkill(const Rules& game)
{
    return !has_zone(game) && range_of_command(game) != skill_range::one_marked;
}

bool IsBtlTagCurSePlay(const Rules& game)
{
    return range_of_command(game) <= skill_range::square && !fills_its_grid(game);
}

void point_at(gameSystem& game, int area)
{
    game.area_check = area;
    if (game.btl_pha == btl::aims_at_enemies)
        if (const int enemy = BtlEmyAreaIdxGet(game, area) - game.btl_ply_max; enemy >= 0) game.selUse = enemy;
}

// The cell that was tapped, -1 none. Over both sides a tap on the party counts as well.
int tapped_area(const gameSystem& game)
{
    if (game.joyCnt & (movement | _KEY_DIR_SELECT)) return -1;
    const int key = get_sc_key_idx(game.joyOldOffTrg), enemies = game.btl_pha == btl::aims_at_enemies;
    if (key < 0 || key > 17) return -1;
    // Party cell 4 stands for area 13 here, the enemy cell at the same rank and lane.
    if (enemies && key < 9) return 9 + key;
    return enemies || key < 9 ? key : -1;
}

bool confirms_by_touch(gameSystem& game, int area)
{
    if (area == game.area_check || IsBtlAtkRangeTypeZen(game) || fills_its_grid(game)) return true;
    if (has_zone(game)) {
        const Zone zone = zone_of(game, range_of_command(game));
        // % binds tighter than >>, so area 13 tests bit 4. A tap on a zone's cell confirms without
        // moving area_check.
        if (zone.cells >> area % 9 & 1) return true;
        // Keeps the side and swaps the cell: area 9 with snap 4 becomes 9 + 4 = 13. A second tap
        // there then confirms.
        area = area / 9 * 9 + zone.snap;
    }
    point_at(game, area);
    snd_req_sub(game, cursor_sound, 1);
    BtlTargetCursorCtrl(game);
    return false;
}

// Ranks lie across the screen: up and down go from rank to rank, left and right along them.
void move_cursor(gameSystem& game)
{
    const long keys = game.joyCnt & movement;
    if (!keys || !IsBtlCursorMoveSkill(game)) return;
    const bool enemies = game.btl_pha == btl::aims_at_enemies;
    const int range = range_of_command(game), base = enemies ? 9 : 0;
    const bool lanes_only = range >= skill_range::lane && range <= skill_range::two_lanes,
               ranks_only = range >= skill_range::rank && range <= skill_range::two_ranks;
    // Clamping and remainder keep both within 0 to 2 even if area_check still holds a cell of the
    // other side: 4 - 9 becomes 0, and 12 in the party grid gives rank 1.
    int rank = std::max(game.area_check - base, 0) / 3 % 3, lane = std::max(game.area_check - base, 0) % 3;
    const bool sideways = keys & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT);
    const auto step = [](int at, bool back) { return (at + (back ? 2 : 1)) % 3; };
    // Left and right change the rank, up and down the lane, unless the range spans whole ranks or
    // lanes; then all four keys move along the one axis left. The enemy grid is mirrored, so right
    // leads back to rank 0 there: from area 12, right gives 9 and left gives 15.
    if (ranks_only || (sideways && !lanes_only))
        rank = step(rank, enemies ? keys & (_KEY_DIR_RIGHT | _KEY_DIR_DOWN) : keys & (_KEY_DIR_LEFT | _KEY_DIR_UP));
    else
        lane = step(lane, keys & (_KEY_DIR_UP | (enemies ? _KEY_DIR_RIGHT : _KEY_DIR_LEFT)));
    point_at(game, base + rank * 3 + lane);
    if (!IsBtlTagCurSePlay(game)) return;
    snd_req_sub(game, cursor_sound, 1);
    BtlTargetCursorCtrl(game);
}

bool aims_at_oneself(const gameSystem& game)
{
    return game.btl_pha == btl::aims_at_party &&
           IsBtlSkillTargetMeType(range_of_command(game), game.sys_save[option.target_mode] == 0);
}

// True in the step in which the player, or the command itself, settles the target.
bool is_settled(gameSystem& game, bool& by_player)
{
    by_player = game.joyTrg & _KEY_DIR_SELECT;
    if (const int area = tapped_area(game); area >= 0) by_player = confirms_by_touch(game, area);
    if (by_player) return true;
    // With tap_key_select off the target settles by itself, and by_player stays false so that no
    // confirm sound plays. If the confirm function then finds nobody aimed at, it can switch
    // tap_key_select on, and from the next step the player aims.
    if (!game.tap_key_select || aims_at_oneself(game)) {
        BtlTargetCursorCtrl(game);
        return true;
    }
    if (game.joyCnt & movement)
        move_cursor(game);
    else
        BtlTargetCursorCtrl(game);
    return false;
}

void refuse(gameSystem& game, std::u16string_view words, int steps)
{
    BtlMessageReq(game, words, u"", steps);
    game.btl_moji_flg = words::refuses_target;
    game.btlCountTime = game.moji_time = 70;
}

void keep_what_it_costs(gameSystem& game)
{
    const int actor = game.btl_act_que_tbl[0];
    game.btl_keep_sp = game.btl_chr_sp_write[actor];
    game.btl_keep_bp = game.btl_chr_bp_write[actor];
}

void plan_skill(gameSystem& game, int actor)
{
    const Skill& skill = skill_data(game.selectSkillIdx);
    const bool uses_orbs =
        skill.effect == skill_effect::spend_orbs_to_break || skill.effect == skill_effect::break_both_orbs;
    if (uses_orbs) game.orbUseActOver = static_cast<sbyte>(game.orbUseActOver + skill.value);
    BtlActOverRevivalTargetMark(game, 1, game.selectSkillIdx, game.area_check);
    // A plan ends no action: the actor loses has_command and is back at choosing.
    game.btl_pha = btl::chooses;
    game.btl_com_dat = command::turn_start;
    game.btl_chr_flg[actor] &= ~mark::has_command;
}

void use_skill(gameSystem& game)
{
    const int actor = game.btl_act_que_tbl[0];
    if (!game.isActOverPlay) BtlChrCommandKeep(game, actor, 1, game.selectSkillIdx, game.area_check);
    if (plans_act_over(game)) return plan_skill(game, actor);
    game.btl_chr_skill_tag[actor] = static_cast<sbyte>(game.area_check);
    game.btl_pha = btl::ends_action;
    game.btlPhaEndChk = 0;
}

void use_item(gameSystem& game)
{
    const bool on_enemies = item_data(chosen_item(game)).effect == item_use::on_enemy;
    BtlItemUseDataSet(game, game.itemIdx, on_enemies ? 0 : 1, game.area_check);
}

void carry_out(gameSystem& game)
{
    game.sftKeyChg = plans_act_over(game) ? label_back : label_none; // a plan can be taken back
    keep_what_it_costs(game);
    if (IsBtlSkillSelect(game)) return use_skill(game);
    if (game.btl_com_dat == command::item) return use_item(game);
    BtlNormalAttackDataSet(game, game.btl_act_que_tbl[0], game.area_check);
}

bool nobody_aimed_at(const Rules& game) { return game.tag_set_idx_max == 0 || game.btl_tag_set_tbl[0] < 0; }

void confirm_in_party(gameSystem& game, bool by_player)
{
    const bool summons = IsBtlShoukanAction(game);
    const int there = BtlAreaChrGet(game, game.area_check);
    const int what = game.btl_com_dat == command::item ? chosen_item(game) : game.selectSkillIdx;
    // Stands before the plain test for nobody, which would hand back the cursor without a word.
    if (IsBtlNonMeUseSkill(game, game.selectSkillIdx) && nobody_aimed_at(game))
        return refuse(game, u"自分に使用することは出来ない", 90);
    if (nobody_aimed_at(game) && !summons) {
        game.tap_key_select = true;
        return;
    }
    // A summon needs room. Members block their cell even when fallen, others just while they have
    // HP, and a skill that has an effect on whoever stands there may go ahead.
    if (summons && there >= 0 && (game.btl_chr_hp[there] > 0 || there < members_of(game)) &&
        !IsBtlOneTargetKoukaEffective(game, what, there))
        return refuse(game, u"そのエリアには別のキャラが配置されています。", 70);
    // Just the single-target range is checked here, as a wider pattern can be centred on somebody
    // it does nothing for.
    if (!summons && there >= 0 && range_of_command(game) == skill_range::one &&
        !IsBtlOneTargetKoukaEffective(game, what, there)) {
        game.tap_key_select = true;
        return;
    }
    if (!aims_at_oneself(game) && by_player) snd_req_sub(game, confirm_sound, 1);
    carry_out(game);
}

void confirm_among_enemies(gameSystem& game, bool by_player)
{
    const int enemy = BtlEmyAreaIdxGet(game, game.area_check);
    // An empty cell gives an index below btl_ply_max and passes, so a pattern may be centred on it
    // as long as it reaches somebody.
    if (nobody_aimed_at(game) || (enemy >= game.btl_ply_max && !IsBtlEmySkillKoukaOk(game, enemy))) {
        game.tap_key_select = true;
        return;
    }
    if (by_player) snd_req_sub(game, confirm_sound, 1);
    // Set before carry_out, since plan_skill puts the phase back to choosing; set afterwards, it
    // would undo that.
    game.btl_pha = btl::ends_action;
    game.btlPhaEndChk = 0;
    carry_out(game);
}

bool waits_for_message(gameSystem& game)
{
    if (!(game.btl_moji_flg & words::refuses_target)) return false;
    // The key that closes the message also ends the step, so it can't confirm or go back as well.
    if (!game.joyTrg && !game.joyOldOffTrg) return true;
    BtlMessageClear(game);
    game.btl_moji_flg = 0;
    game.btlCountTime = game.moji_time = 0;
    game.sftKeyChg = label_back;
    game.not_flip_cnt = 1;
    return true;
}

}

void BtlSelectChrCtrlRet(gameSystem& game)
{
    const int actor = game.btl_act_que_tbl[0];
    snd_req_sub(game, confirm_sound, 1);
    return_to_state(game);
    if (game.ret_btl_pha_idx == 0 && !game.isActOver) game.sftKeyChg = label_none;
    BtlMessageClear(game);
    game.btl_chr_flg[actor] &= ~(mark::has_command | 1 << 28);
    game.selectSkillIdx = 0;
    game.selUse = 0;
    game.btl_tag_set_tbl[0] = -1;
    game.tap_key_select = false;
}

void BtlChrSelectCtrl(gameSystem& game)
{
    if (waits_for_message(game)) return;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return BtlSelectChrCtrlRet(game);
    if (bool by_player; is_settled(game, by_player)) confirm_in_party(game, by_player);
}

void BtlEmySelectCtrl(gameSystem& game)
{
    constexpr int aiming = 7;
    // If BtlChartSet returns true, no key is read in this step; that needs target_mode 0 and an
    // aim that the player steers.
    if (game.tap_key_select && game.sys_save[option.target_mode] == 0 && BtlChartSet(game, aiming)) return;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return BtlSelectChrCtrlRet(game);
    if (bool by_player; is_settled(game, by_player)) confirm_among_enemies(game, by_player);
}
