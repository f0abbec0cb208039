/*
 * Works out where a command points when its aiming begins, and records the command once it is
 * chosen. BtlFastTargetSet clears the old targets, lets a helper for either side pick a starting
 * cell in area_check and a battler in selUse, and then has BtlTargetSetRange gather the targets
 * around that cell. BtlTargetCursorCtrl gathers them again from whatever cell area_check holds.
 * BtlChrCommandKeep writes the result into main_koudou_data, whose rows the aiming of later Act
 * Over commands reads back to avoid cells already taken.
 */
#include "battle/rules/commands.h"

#include "battle/rules/act_over.h"
#include "battle/rules/enemies.h"
#include "battle/rules/items.h"
#include "battle/rules/requests.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>

namespace {

// The cell on which a pattern stands that doesn't follow the cursor; -1 none.
int fixed_cell(const Rules& game, int type, int actor)
{
    // Cells are counted from 0 within one grid. The party's grid starts at 0, so its caller uses
    // the answer as it is, while aim_at_enemies adds 9.
    switch (type) {
    case aim::front_corner: return 0;
    case aim::own_lane: return lane_of(game.btl_chr_area[actor]);
    case aim::back_corner: return 6;
    case aim::middle: return 4;
    default: return -1;
    }
}

// Whoever picks whole lanes or ranks points at their first cell.
int first_of_pick(int area, int type)
{
    // Takes a cell of either grid. If cell 14 lies in lane 2 of the grid that starts at 9, a lane
    // pick gives 11 and a rank pick gives 12.
    if (type == aim::lane) return grid_of(area) + lane_of(area);
    if (type == aim::rank) return area - lane_of(area);
    return area;
}

// Looks at the first enemy's row alone.
bool fills_its_grid(const Rules& game) { return game.monster_dat_tbl[0][1] == enemy_size::whole_grid; }

// Shells and nuts are opened first, where an item opens them.
int enemy_to_open(Rules& game)
{
    // Answers an index among the enemies, not a battler number, or -1 when the command opens
    // nothing or nobody living fits the item.
    const BattleItem& item = battle_item_data(chosen_item(game));
    if (game.btl_com_dat != command::item || !(item.effect & battle_item::open_shell)) return -1;
    // Accepts -1, because the remembered aim in com_set_selUse may be empty. An item with amount 1
    // opens nuts, any other amount shells and mimics.
    const auto opens = [&](int enemy) {
        const int monster = enemy >= 0 && enemy < 9 ? game.btl_emy_no[enemy] : -1;
        const bool right = item.amount == 1 ? is_nut(monster) : is_shell(monster) || is_mimic(monster);
        return right && game.btl_chr_hp[enemy + game.btl_ply_max] > 0;
    };
    // The remembered enemy wins if the item opens it; otherwise the lowest index does, and only
    // then is not_flip_cnt set.
    if (opens(game.com_set_selUse)) return game.com_set_selUse;
    for (int enemy = 0; enemy < 9; ++enemy)
        if (opens(enemy)) {
            game.not_flip_cnt = 1;
            return enemy;
        }
    return -1;
}

// selUse counts differently by side: an enemy is stored without the party's offset, a member as
// the battler number. With btl_ply_max at 4, battler 6 is stored as 2. An empty cell gives 0 on
// both sides.
void point_at(Rules& game, int area, int side)
{
    game.area_check = area;
    const int battler = side == enemy_side ? BtlEmyAreaIdxGet(game, area) : BtlAreaChrGet(game, area);
    game.selUse = side == enemy_side ? std::max(battler - game.btl_ply_max, 0) : std::max(battler, 0);
}

void aim_at_enemies(Rules& game, int range, int type)
{
    // The choices run from strongest to weakest: a fixed pattern, the giant, an enemy to open, the
    // remembered aim, then whatever BtlEmyFastAreaTargetGet finds. Moving one changes who is aimed
    // at first.
    constexpr int front = 9, middle_of_giant = 10;
    const int fixed = fixed_cell(game, type, actor_of(game));
    if (fixed >= 0) return point_at(game, 9 + fixed, enemy_side);
    // Ranges from rank to two_ranks skip this shortcut and go through the ordinary choice even
    // against a giant.
    if (fills_its_grid(game) && (range < skill_range::rank || range > skill_range::two_ranks))
        return point_at(game, middle_of_giant, enemy_side);
    int enemy = enemy_to_open(game), area = enemy >= 0 ? game.btl_chr_area[enemy + game.btl_ply_max] : -1;
    if (enemy < 0 && game.com_set_selUse >= 0 && game.com_set_area_check >= front) {
        enemy = game.com_set_selUse;
        area = game.com_set_area_check;
    }
    // Cells below 9 belong to the party, so this catches both the -1 of "nothing chosen" and a
    // stray cell. If no enemy is found either, the aim falls on enemy 0 and cell 9.
    if (area < front) {
        const int battler = BtlEmyFastAreaTargetGet(game);
        enemy = std::max(battler - game.btl_ply_max, 0);
        area = is_enemy(game, battler) ? game.btl_chr_area[battler] : front;
    }
    // selUse keeps the enemy itself while area_check may move to the start of its lane or rank, so
    // the two needn't name the same cell.
    game.selUse = enemy;
    game.area_check = first_of_pick(std::max<int>(area, front), type);
}

bool revives_one(const Rules& game)
{
    // Medicine counts as reviving too. aim_at_party then targets the one battler it found instead
    // of a range of cells.
    if (game.btl_com_dat != command::item) return skill_data(game.selectSkillIdx).effect == skill_effect::revive;
    const int effect = item_data(chosen_item(game)).effect;
    return effect == item_use::revive || effect == item_use::medicine;
}

// By a command that the Act Over plans already.
bool is_aimed_at(const Rules& game, int area)
{
    // Only rows before actOverSetIdx belong to this plan; later ones may be left from earlier
    // commands. Column 2 is the area, in the order BtlChrCommandKeep writes.
    const int planned = game.isActOver ? std::clamp<int>(game.actOverSetIdx, 0, 4) : 0;
    return std::any_of(game.main_koudou_data.begin(), game.main_koudou_data.begin() + planned,
                       [&](const auto& row) { return row[2] == area; });
}

// False when the targets are settled already.
bool aim_at_party(Rules& game, int range, int type)
{
    // True tells BtlFastTargetSet to gather targets around area_check; false makes it return at
    // once.
    const int actor = actor_of(game), fixed = fixed_cell(game, type, actor);
    if (fixed >= 0) return point_at(game, fixed, party_side), true;
    if (type == aim::at_liora) return point_at(game, std::max(BtlChrAreaGet(game, liora), 0), party_side), true;
    if (IsBtlSkillTargetMeType(range, true)) return point_at(game, game.btl_chr_area[actor], party_side), true;
    if (IsBtlShoukanAction(game)) {
        // Neither loop stops early, so the last match wins, which is the lowest cell. With 2 and 5
        // empty and 2 already planned, the first pass ends on 2 and the second replaces it with 5.
        // If every empty cell is planned, the first pass's choice stands; with no empty cell,
        // area_check keeps its 0.
        for (const bool planned_too : {true, false}) // rather where no other doll of this Act Over will stand
            for (int area = 8; area >= 0; --area)
                if (BtlAreaChrGet(game, area) < 0 && (planned_too || !is_aimed_at(game, area))) game.area_check = area;
        game.selUse = 0;
        return false;
    }
    const int what = game.btl_com_dat == command::item ? chosen_item(game) : game.selectSkillIdx;
    // Takes the first member, by cell, on whom the skill or item would have an effect. If there is
    // none, area_check stays 0 and the range is still gathered from there.
    for (int area = 0; area < 9; ++area) {
        const int battler = BtlAreaChrGet(game, area);
        if (battler < 0 || !IsBtlOneTargetKoukaEffective(game, what, battler)) continue;
        game.selUse = battler;
        game.area_check = first_of_pick(area, type);
        if (!revives_one(game)) return true;
        BtlTargetSet(game, battler, 0);
        return false;
    }
    return true;
}

}

int range_of_command(const Rules& game)
{
    // Commands other than skills and items have range 0.
    if (IsBtlSkillSelect(game)) return skillTargetGet(game.selectSkillIdx);
    return game.btl_com_dat == command::item ? battle_item_data(chosen_item(game)).range : 0;
}

bool IsBtlSkillSelect(const Rules& game)
{
    return game.btl_com_dat == command::magic || game.btl_com_dat == command::physical;
}

bool IsBtlShoukanAction(const Rules& game)
{
    return game.btl_com_dat == command::item ? battle_item_data(chosen_item(game)).effect & battle_item::summon_doll
                                             : skill_data(game.selectSkillIdx).effect == skill_effect::summon;
}

bool IsBtlNonMeUseSkill(const Rules& game, int number)
{
    // Can be true only for a skill, and only while area_check is the actor's own cell. A
    // next_turn_now skill answers true if it reaches one battler or nobody else lives; with a
    // wider range and living companions it is false.
    const int actor = actor_of(game);
    if (!IsBtlSkillSelect(game) || game.area_check != game.btl_chr_area[actor]) return false;
    const auto lives = [&](int hp) { return hp > 0; };
    const auto party = game.btl_chr_hp.begin();
    // Exactly one member with HP left.
    const bool alone = std::count_if(party, party + game.btl_ply_max, lives) == 1;
    const Skill& skill = skill_data(number);
    if (skill.effect == skill_effect::next_turn_now) return skill.range == skill_range::one || alone;
    return IsNonMeSkill(number) && (alone || BtlAreaChrGet(game, game.area_check) == actor);
}

void remember_state(Rules& game)
{
    // A stack of states. When it is full, the clamp makes a further call overwrite the top slot
    // instead of writing past the end.
    const int depth = std::clamp(game.ret_btl_pha_idx, 0, static_cast<int>(game.ret_btl_pha.size()) - 1);
    game.ret_btl_pha[depth] = game.btl_pha;
    game.ret_btl_pha_idx = depth + 1;
}

void return_to_state(Rules& game)
{
    // At the bottom it stays at slot 0 and loads that state again, so cancelling once too often
    // does not go below the array.
    game.ret_btl_pha_idx = std::max(game.ret_btl_pha_idx - 1, 0);
    game.btl_pha = game.ret_btl_pha[game.ret_btl_pha_idx];
}

void BtlFastTargetSet(Rules& game, int side, int range)
{
    // The reset must come before the helpers, since aim_at_party may set a target itself. The 0 in
    // area_check is what that helper falls back on when it finds nobody.
    BtlTargetReset(game);
    game.area_check = 0;
    const int type = BtlAtkRangeTyepGet(game);
    if (side == enemy_side)
        aim_at_enemies(game, range, type);
    else if (!aim_at_party(game, range, type))
        return;
    BtlTargetSetRange(game, game.area_check, range, 0);
}

void BtlFastTargetSet(Rules& game, int side)
{
    // Anything but a skill is aimed with range 0 here, items included; range_of_command does look
    // up an item's range.
    BtlFastTargetSet(game, side, IsBtlSkillSelect(game) ? skill_data(game.selectSkillIdx).range : 0);
}

void forget_aim(Rules& game, int battler)
{
    // Both halves are cleared together, as aim_at_enemies uses the remembered aim only when both
    // are set.
    if (game.com_set_selUse == battler - game.btl_ply_max) game.com_set_selUse = game.com_set_area_check = -1;
}

void BtlTargetCursorCtrl(Rules& game)
{
    // Targets are rebuilt from nothing on each call, so those of the previous cell don't linger.
    BtlTargetReset(game);
    BtlTargetSetRange(game, game.area_check, range_of_command(game), 0);
    if (game.btl_pha == btl::aims_at_party && IsBtlShoukanAction(game) && !(game.btl_moji_flg & words::refuses_target))
        BtlMessageReq(game, u"配置するエリアを選択して下さい。", u"", 1);
}

void BtlSkillUseDataSet(Rules& game, int entry, int area)
{
    // entry is a row of have_item_list, not a skill number, and area is stored as the skill's
    // target. The command becomes magic whatever kind of skill it is.
    const int actor = actor_of(game);
    const short skill = row_or(game.have_item_list, entry, short{0});
    game.btl_com_dat = command::magic;
    game.selectSkillIdx = skill;
    game.btl_chr_flg[actor] |= mark::has_command;
    game.btl_chr_skill[actor] = skill;
    game.btl_chr_skill_tag[actor] = static_cast<sbyte>(area);
}

void BtlChrCommandKeep(Rules& game, int battler, int type, int what, int area)
{
    // The row is written outside Act Over as well, but only planning moves on to the next one.
    // Past the last row, the clamp makes further commands overwrite that row.
    const int row = std::clamp<int>(game.actOverSetIdx, 0, static_cast<int>(game.main_koudou_data.size()) - 1);
    game.main_koudou_data[row] = {static_cast<short>(battler), static_cast<short>(type), static_cast<short>(area),
                                  static_cast<short>(what)};
    if (!game.isActOver || game.isActOverPlay) return;
    game.actOverSetIdx = static_cast<sbyte>(row + 1);
    BtlActOverSetEffectInit(game, row);
    // Empties the stack of remember_state, so cancelling can't step back into the menus of a
    // command already kept.
    game.ret_btl_pha_idx = 0;
    game.tap_key_select = false;
    // Asked after actOverSetIdx has moved on, so the command just kept is counted.
    if (every_orb_is_spoken_for(game)) game.selBtlBk = 3;
}

// The fallen whom a planned command will revive can be aimed at by later ones.
void BtlActOverRevivalTargetMark(Rules& game, int type, int what, int area)
{
    enum { skill = 1, item = 2 };
    const bool revives = (type == skill && skill_data(what).effect == skill_effect::revive) ||
                         (type == item && battle_item_data(what).effect == battle_item::revive_at);
    if (!revives || !game.isActOver || game.isActOverPlay) return;
    // The command and the target table are overwritten to work out the range, and neither is put
    // back afterwards.
    game.btl_com_dat = type == skill ? command::magic : command::item;
    BtlTargetReset(game);
    BtlTargetSetRange(game, area, type == skill ? skill_data(what).range : battle_item_data(what).range, 0);
    for (int i = 0; i < game.tag_set_idx_max; ++i)
        if (const int target = game.btl_tag_set_tbl[i]; target >= 0)
            game.btl_chr_flg3[target] |= mark3::revival_planned;
}

void BtlRevivalTargetMarkDelete(Rules& game)
{
    // Clears the mark from party members only, the battlers below btl_ply_max.
    for (int i = 0; i < game.btl_ply_max; ++i) game.btl_chr_flg3[i] &= ~mark3::revival_planned;
}

bool every_orb_is_spoken_for(const Rules& game)
{
    // One command more than the orbs allows for: with chrActOrb at 2 and none used, the plan is
    // full at the third command.
    return game.isActOver && game.orbUseActOver + game.actOverSetIdx >= game.chrActOrb + 1;
}
