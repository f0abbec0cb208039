// The turn of a member: eight commands, some refused with a word, lists of skills and items, and the way out.
#include "battle/screens/commands.h"

#include "battle/battle.h"
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/commands.h"
#include "battle/rules/dolls.h"
#include "battle/rules/enemies.h"
#include "battle/rules/minds.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/screens/shared.h"
#include "core/table.h"
#include "data/battle_commands.h"
#include "data/items.h"
#include "data/skills.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "party/party.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

using namespace battle_command;

// In this battle neither the commands nor the skill list ask for a lesson.
constexpr int tutorial_battle = 999;
constexpr int command_layout = 10; // of the key cursor; it counts the buttons from 1

// Lessons that each show once.
bool teaches(gameSystem& game)
{
    // Numbers of the charts: 0, 1, 3, 4, 6, 9 and 10. Number 2 belongs to the skill list and is
    // asked for in BtlSelectItemAndSkillCtrl.
    enum { first_command, act_orbs, act_over_input = 3, automatic, dolls = 6, divine_gauge = 9, more_act_orbs };
    constexpr int routine = 5; // victories, after which plain fights may go on by themselves
    if (game.scr_hensu[word.battle_id] == tutorial_battle) return false;
    // True tells the caller that a chart has been set and that this picture is over for the
    // commands. At most one is set in a call, so others that are due wait for a later picture.
    if (BtlChartSet(game, first_command)) return true;
    if (game.scr_hensu[word.battles_won] > 0 && (BtlChartSet(game, act_orbs) || BtlChartSet(game, more_act_orbs)))
        return true;
    // Each condition stands before its BtlChartSet on purpose: that call sets the chart, so asking
    // it first would teach something that isn't there yet.
    return (game.normalBtlMode && game.scr_hensu[word.battles_won] >= routine && BtlChartSet(game, automatic)) ||
           (IsShoukanChk(game) && BtlChartSet(game, dolls)) ||
           (game.scr_hensu[word.divine_gauge] == 100 && BtlChartSet(game, divine_gauge)) ||
           (game.isActOver && BtlChartSet(game, act_over_input));
}

void remember_enemy(gameSystem& game, int battler)
{
    // The choice is kept as a number among the enemies, counted from 0, and not as a battler.
    // BtlPlyCommandCtrl takes -1 for no choice.
    game.com_set_selUse = battler - game.btl_ply_max;
    game.com_set_area_check = game.btl_chr_area[battler];
}

// --- What is refused, and why ---

struct Refusal {
    int slot;
    bool (*holds)(Rules&);
    std::u16string_view words;
    int steps = 60;
};
constexpr std::u16string_view no_more_actions = u"アクトオーバーの行動選択限界です",
                              after_the_first_battle = u"次回の戦闘から使用できます。";
bool is_sealed(Rules& game) { return game.btl_chr_stat[actor_of(game)] & status::seal; }
bool no_orb_is_left(Rules& game) { return every_orb_is_spoken_for(game); }
bool has_never_won(Rules& game) { return game.scr_hensu[word.battles_won] == 0; }
bool gave_up_items(Rules& game)
{
    // A character's number, not a place: the formation translates the actor's place into it before
    // the comparison.
    constexpr int character = 2;
    return game.nonItemUseDamUpFlg && game.scr_hensu[word.formation[actor_of(game)]] == character;
}
bool frog_locks_items(Rules& game)
{
    constexpr int locking_frog = 23;
    return BtlHitogataRinsetuCountGet(game, actor_of(game), locking_frog) > 0;
}
// The first row that fits gives the words, so the order decides between several reasons: a sealed
// actor without free orbs reads about the seal. Speed and auto_off have no row and are never
// refused. The size of the array has to grow with the rows.
const std::array<Refusal, 12> refusals{{
    {skill, is_sealed, u"封印されているためスキルは使えません"},
    {attack, no_orb_is_left, no_more_actions},
    {skill, no_orb_is_left, no_more_actions},
    {item, gave_up_items, u"アイテム使用を封印しているため使えません"},
    {item, is_sealed, u"封印されているためアイテムは使えません"},
    {item, frog_locks_items, u"ロックアイテムカエルの効果でアイテムは使えません"},
    {item, no_orb_is_left, no_more_actions},
    {act_over, [](Rules& game) { return game.chrActOrb == 0; }, u"アクトオーブがチャージされていません"},
    {act_over, has_never_won, after_the_first_battle, 90},
    {skip, has_never_won, after_the_first_battle, 90},
    {skip, [](Rules& game) { return game.isActOver; }, u"アクトオーバーの行動選択中は使用できません", 90},
    {escape, [](Rules& game) { return !game.normalBtlMode; }, u"今、逃げ出すわけにはいかない"},
}};

bool is_refused(gameSystem& game, int slot)
{
    const auto why = std::ranges::find_if(refusals, [&](const Refusal& r) { return r.slot == slot && r.holds(game); });
    if (why == refusals.end()) return false;
    snd_req_sub(game, confirm_sound, 1);
    BtlMessageReq(game, why->words, u"", why->steps);
    // From the next picture on this flag hands the input to reads_refusal.
    game.btl_moji_flg |= words::refuses_command;
    // Has to follow BtlMessageReq, so that the countdown starts from the time of the new message.
    game.btlCountTime = game.moji_time;
    return true;
}

// No input while the reason is up; any key takes it away.
bool reads_refusal(gameSystem& game)
{
    if (!(game.btl_moji_flg & words::refuses_command)) return false;
    // The count falls by ply_speed and stops at 0: 60 steps last 60 pictures at speed 1 and 20 at
    // speed 3.
    game.btlCountTime = static_cast<short>(std::max(game.btlCountTime - static_cast<int>(game.ply_speed), 0));
    if (game.btlCountTime > 0 && !game.joyTrg) return true;
    game.btlCountTime = game.moji_time = 0;
    game.btl_moji_flg = 0;
    BtlMessageClear(game);
    // Still true in the picture that removes the words, so the key that closed them doesn't press
    // a command as well.
    return true;
}

// --- The commands ---

int living_enemies(const Rules& game)
{
    const auto enemies = game.btl_chr_hp.begin() + game.btl_ply_max;
    return static_cast<int>(std::count_if(enemies, game.btl_chr_hp.end(), [](int hp) { return hp > 0; }));
}

void start_attack(gameSystem& game)
{
    game.btl_com_dat = command::attack;
    game.area_check = 0;
    // With a single living enemy there is nothing to choose, unless the option asks for a choice
    // every time.
    game.tap_key_select = living_enemies(game) > 1 || game.sys_save[option.target_mode] != 0;
    BtlFastTargetSet(game, enemy_side);
    game.btlTagRange = -1;
}

void reset_list(gameSystem& game)
{
    start_list(game);
    game.selTab = 0;
    game.show_chr = actor_of(game);
}

void put_cursor_on(gameSystem& game, int entry)
{
    constexpr int on_page = 8;
    game.itemIdx = entry;
    // The first entry of the page that holds the cursor, by whole division: entry 19 gives 19 / 8
    // * 8 = 16, entry 7 gives 0.
    game.itemIdxSta = entry / on_page * on_page;
}

int entry_of(const Rules& game, int value)
{
    // Only the first have_item_list_max entries belong to the open list; what lies behind them is
    // not searched.
    const auto first = game.have_item_list.begin(), end = first + game.have_item_list_max;
    const auto found = std::find(first, end, value);
    return found == end ? -1 : static_cast<int>(found - first);
}

void open_skills(gameSystem& game)
{
    reset_list(game);
    const int character = game.scr_hensu[word.formation[actor_of(game)]];
    UseSkillTypeSet(game, character);
    // Without the option last is -1, the loop never runs and the first tab opens.
    const int last = game.sys_save[option.command_memory] ? game.scr_hensu[word.last_skill[character]] : -1;
    // entry_of searches the list of the open tab only, so the tabs are opened one after another
    // until the skill turns up. Returning at once leaves the right tab open.
    for (int tab = 0; last >= 0 && tab < game.useSkillTypeMax; ++tab) {
        open_skill_tab(game, tab);
        if (const int entry = entry_of(game, last); entry >= 0) return put_cursor_on(game, entry);
    }
    // Also reached when no tab has the remembered skill; the search has then left the last tab
    // open.
    open_skill_tab(game, 0);
}

void open_items(gameSystem& game)
{
    reset_list(game);
    // The loop appends, so the count has to start from 0 each time.
    game.have_item_list_max = 0;
    for (int i = 0; i < static_cast<int>(btlItemDataTbl.size()); ++i)
        if (item_get(game, i, 0) > 0 && item_data(i).kind & item_kind::battle_use)
            game.have_item_list[game.have_item_list_max++] = static_cast<short>(i);
    if (!game.sys_save[option.command_memory]) return;
    // When the last item is used up it isn't in the list, entry_of gives -1 and the cursor stays
    // where reset_list put it.
    if (const int entry = entry_of(game, game.scr_hensu[word.last_item]); entry >= 0) put_cursor_on(game, entry);
}

// Goes round 1, 2, 3 and back to 1.
void change_speed(gameSystem& game) { game.ply_speed = game.ply_speed >= 3 ? 1 : game.ply_speed + 1; }

// Does the work of one command. The next state is set by press() afterwards, except for skip,
// whose state must not be overwritten.
void begin(gameSystem& game, int slot)
{
    switch (slot) {
    case attack: return start_attack(game);
    case skill: return open_skills(game);
    case item: return open_items(game);
    case act_over:
        BtlSetActOver(game);
        game.selBtlBk = attack; // what comes next is an action, or a turn without orbs
        return;
    case skip: return BtlActionSkip(game);
    case speed: return change_speed(game);
    case escape:
        game.genFlg = 0;
        game.btl_com_dat = command::escape;
        game.dialogAniTime = 0;
        return;
    case auto_off:
        game.btl_auto_flg = false;
        game.btl_auto_flg_keep = true;
        game.selBtlBk = attack;
        return;
    }
}

void press(gameSystem& game, int slot)
{
    const bool stays = slot == speed || slot == auto_off;
    // Set before the refusal is checked, so the cursor rests on the pressed button even when it
    // does nothing.
    game.selBtl = game.selBtlBk = slot;
    if (is_refused(game, slot)) return;
    snd_req_sub(game, confirm_sound, 1);
    game.btlCountTime = 0;
    BtlMessageClear(game);
    // The commands that open a list, an aim or the escape question keep the present state first,
    // so that the back key can return to it. It has to happen before begin() changes anything.
    if (!stays && slot != act_over && slot != skip) {
        remember_state(game);
        game.sftKeyChg = label_back;
    }
    // Taken before begin(), because BtlSetActOver may change the number of planned actions.
    const int planned = game.actOverSetIdx;
    begin(game, slot);
    if (slot == skip) return; // it has chosen its own state
    // With fewer than two planned actions the Act Over button leads back to choosing; from two on
    // it takes its state from the table like the other commands.
    game.btl_pha = slot == act_over && planned < 2 ? int{btl::chooses} : btl_pha_tbl[slot];
    // Asked after begin(), when it is settled whether an Act Over is now being planned.
    if (slot == act_over) game.sftKeyChg = plans_act_over(game) ? label_back : label_none;
    if (slot == auto_off) game.sftKeyChg = label_none; // an Act Over that is being planned begins
}

// Berserkers and dolls strike whoever stands in front.
void attack_unasked(gameSystem& game)
{
    game.btl_com_dat = command::attack;
    BtlFastTargetSet(game, enemy_side);
    // area_check holds the cell that BtlFastTargetSet has just picked.
    int target = BtlEmyAreaIdxGet(game, game.area_check);
    // An empty cell or a fallen enemy calls for another target. The maximum turns -1 into the
    // first enemy's place, as a search can't start from a negative one.
    if (target < 0 || game.btl_chr_hp[target] <= 0)
        target = BtlChangeDeathTarget(game, std::max<int>(target, game.btl_ply_max), 0);
    // The attack is given by cell, so area_check has to follow a changed target.
    game.area_check = game.btl_chr_area[target];
    BtlNormalAttackDataSet(game, actor_of(game), game.area_check);
}

// Large enemies stand before each other: of those under the finger the nearest is meant.
int nearest_touched(const gameSystem& game, int area)
{
    const auto key_of = [&](int there) { return game.sys_button_key[KEY_DIR_0 + there]; };
    const Pos2Int finger = key_of(area).points[1];
    int nearest = -1;
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) {
        // Cells of the enemies begin at 9. The test also drops an enemy that is away, at -1,
        // before its cell is used to find a key.
        if (game.btl_chr_hp[i] <= 0 || game.btl_chr_area[i] < 9) continue;
        const SoftKey key = key_of(game.btl_chr_area[i]);
        const bool touched =
            finger.x >= key.x && finger.x <= key.x + key.w && finger.y >= key.y && finger.y <= key.y + key.h;
        // A larger btl_chr_down_y lies further down the screen and so in front. On a tie the
        // earlier enemy stays.
        if (touched && (nearest == -1 || game.btl_chr_down_y[i] > game.btl_chr_down_y[nearest])) nearest = i;
    }
    // If no living enemy's key holds the finger, the touched cell is passed on as it is.
    return nearest == -1 ? area : game.btl_chr_area[nearest];
}

void touch_enemy(gameSystem& game, int area)
{
    area = nearest_touched(game, area);
    const int battler = BtlEmyAreaIdxGet(game, area), before = game.com_set_selUse;
    // A cell without an enemy changes nothing and makes no sound.
    if (battler < game.btl_ply_max) return;
    remember_enemy(game, battler);
    game.btl_moji_flg |= words::names_target;
    game.moji_time = 60;
    // Touching the chosen enemy again renews its name for 60 steps but stays silent.
    if (game.com_set_selUse != before) snd_req_sub(game, confirm_sound, 1);
}

// The last planned action is taken back; without one the Act Over itself.
void take_back(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    if (game.actOverSetIdx == 0) {
        game.sftKeyChg = label_none;
        // Only reached during an Act Over, where calling BtlSetActOver again switches it off.
        return BtlSetActOver(game);
    }
    // The index is lowered first and then names the row to undo: with 3 planned, row 2 goes. The
    // row keeps its contents, so readers must stop at actOverSetIdx.
    const int row = --game.actOverSetIdx;
    end_effect(game, game.actOverSetEfeObj[row]);
    const auto [battler, type, area, what] = game.main_koudou_data[row];
    BtlRevivalTargetMarkReset(game, row);
    const Skill& planned = skill_data(what);
    // what is a skill's number only for type 1; without that test an item of the same number could
    // give orbs back. Of 3 promised orbs, taking back a skill of value 2 leaves 1 promised.
    if (type == 1 &&
        (planned.effect == skill_effect::spend_orbs_to_break || planned.effect == skill_effect::break_both_orbs))
        game.orbUseActOver = static_cast<sbyte>(game.orbUseActOver - planned.value);
}

// One input is handled in a picture, in this order: the select key, a command button, an enemy's
// cell, then moving the cursor or going back. The early returns keep one touch from doing two
// things.
void read_commands(gameSystem& game)
{
    constexpr int first_area_key = 9;
    // The buttons are still sliding in; BtlPlyCommandCtrl counts this down by one in each picture.
    if (game.btl_menu_move_time != 0) return;
    if (game.joyTrg & _KEY_DIR_SELECT) return press(game, game.selBtlBk);
    const int key = get_sc_key_idx(game.joyOldOffTrg);
    // Button keys count from 1 and slots from 0, so key 3 presses slot 2. Keys 9 to 17 are the
    // enemies' cells.
    if (key >= 1 && key <= static_cast<int>(command_buttons.size())) return press(game, key - 1);
    if (key >= first_area_key && key < first_area_key + 9) return touch_enemy(game, key);
    if (game.joyCnt & DEF_KEY_MOVE) {
        // The key cursor counts from 1 as well: slot 2 goes in as 3 and the result comes back less
        // one.
        hard_key_data_init(game, command_layout, game.selBtlBk + 1);
        hard_key_ctrl(game, true);
        game.selBtlBk = game.hard_key_now - 1;
    } else if (game.isActOver && game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        take_back(game);
    }
}

}

bool IsBtlCommandDraw(const Rules& game)
{
    const int actor = game.btl_act_que_tbl[0];
    // The range is checked first, as actor is an index for what follows and may be negative.
    return actor >= 0 && actor < game.btl_ply_max && !IsBtlBerserkerMode(game, actor) && !game.isActOverPlay &&
           !(game.btl_chr_flg[actor] & mark::has_command);
}

void BtlPlyCommandCtrl(gameSystem& game)
{
    // Marks that outlive the start of a command. All others, has_command among them, are wiped
    // below.
    constexpr int lasting = mark::magic_mirror | mark::no_magic | mark::box_opened | mark::no_damage | mark::fierce |
                            mark::strong_poison | mark::revives | mark::countdown | mark::just_frozen |
                            mark::blow_mirror;
    game.btl_menu_move_time = IsBtlCommandDraw(game) ? static_cast<sbyte>(std::max(game.btl_menu_move_time - 1, 0)) : 0;
    game.btl_com_dat = command::turn_start;
    // A lesson ends the picture here, before marks are wiped or input is read.
    if (teaches(game)) return;
    const int actor = actor_of(game);
    if (game.com_set_selUse == -1)
        if (const int enemy = BtlEmyFastAreaTargetGet(game); enemy >= game.btl_ply_max) remember_enemy(game, enemy);
    if (BtlAutoChangeChk(game)) {
        if (plans_act_over(game) && !game.btl_auto_flg) game.sftKeyChg = label_back; // stopped before it began
        return;
    }
    // Runs in every picture of choosing, so a has_command left by a skill that was given up
    // doesn't survive.
    game.btl_chr_flg[actor] &= lasting;
    if (reads_refusal(game)) return;
    // Stands before the automatic choice, so berserkers and dolls attack in their own way even
    // when the fight goes on by itself.
    if (IsBtlBerserkerMode(game, actor) || game.btl_chr_flg2[actor] & mark2::doll) return attack_unasked(game);
    if (game.btl_chr_flg2[actor] & mark2::untouchable || game.btl_auto_flg) return auto_brain_set(game, actor);
    read_commands(game);
}

// --- Lists of skills and items ---

void BtlSkillUseInit(gameSystem& game, int number)
{
    const int actor = actor_of(game);
    const Skill& skill = skill_data(number);
    // Kept before btl_pha changes, so that backing out of the aim leads to the list again.
    remember_state(game);
    game.selectSkillIdx = static_cast<short>(number);
    game.btl_chr_flg[actor] |= mark::has_command;
    game.btl_chr_skill[actor] = static_cast<short>(number);
    game.btl_com_dat = command::magic;
    game.selUse = 0;
    const bool both_sides = skill.range == skill_range::both_sides || skill.range == skill_range::both_front_ranks;
    // A supporting skill aims at the party, unless its range takes in both sides; then it is aimed
    // at the enemies like an attack.
    const bool on_party = IsSupportTypeSkill(number) && !both_sides;
    game.btl_pha = on_party ? btl::aims_at_party : btl::aims_at_enemies;
    BtlFastTargetSet(game, on_party ? party_side : enemy_side);
    // Compares ranges by their order, so a new value in skill_range has to be placed with care.
    const bool reaches_a_group = (skill.range >= skill_range::master && skill.range <= skill_range::back_rank) ||
                                 skill.range >= skill_range::all;
    // The option forces a choice. Otherwise one is needed if the side has more than one to choose
    // from. For a group range without a key pad neither branch runs and tap_key_select keeps its
    // value.
    if (game.sys_save[option.target_mode])
        game.tap_key_select = true;
    else if (IsKeyPad(game) || !reaches_a_group)
        game.tap_key_select = on_party ? members_of(game) >= 2 : living_enemies(game) > 1;
}

void use_item_in_battle(gameSystem& game, int number)
{
    const BattleItem& item = row(btlItemDataTbl, number);
    const bool on_enemies = item_data(number).effect == item_use::on_enemy;
    snd_req_sub(game, confirm_sound, 1);
    remember_state(game);
    game.btl_com_dat = command::item;
    game.not_flip_cnt = 1;
    // Cursor and page are set aside together, since the page start has to belong to the entry.
    game.itemIdxKeep = static_cast<short>(game.itemIdx);
    game.itemIdxStaKeep = game.itemIdxSta;
    // Whatever isn't meant for an enemy is aimed at the party.
    game.btl_pha = on_enemies ? btl::aims_at_enemies : btl::aims_at_party;
    BtlFastTargetSet(game, on_enemies ? enemy_side : party_side, item.range);
    // Revival at a place needs a choice even for a party of one.
    const bool has_to_choose = members_of(game) > 1 || item.effect & battle_item::revive_at;
    game.tap_key_select =
        game.sys_save[option.target_mode] || (has_to_choose && item.range < skill_range::all) || on_enemies;
}

void BtlSelectItemAndSkillCtrl(gameSystem& game)
{
    constexpr int skill_lesson = 2;
    // from is kept because the list controls below may change btl_pha, and the end of the method
    // has to know which list was open.
    const int actor = actor_of(game), from = game.btl_pha;
    if (from == btl::lists_skills && game.scr_hensu[word.battle_id] != tutorial_battle &&
        BtlChartSet(game, skill_lesson))
        return;
    game.sftKeyChg = label_back;
    // Going back waits until the list has stopped sliding.
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1 && game.menu_pos_spd_x == 0) {
        snd_req_sub(game, confirm_sound, 1);
        game.selectSkillIdx = 0;
        game.btl_chr_flg[actor] &= ~(mark::has_command | 1 << 28);
        return_to_state(game);
        // During an Act Over the label stays, as the same key then takes back planned actions.
        if (!game.isActOver) game.sftKeyChg = label_none;
        return;
    }
    from == btl::lists_items ? menu_item_ctrl(game) : menu_stat_skill_ctrl(game);
    // Still in the list or gone elsewhere: nothing has been chosen, so there is nothing to
    // remember.
    if (game.btl_pha != btl::aims_at_party && game.btl_pha != btl::aims_at_enemies) return;
    constexpr int first_divine = 344;
    if (from == btl::lists_items)
        game.scr_hensu[word.last_item] = game.have_item_list[game.itemIdx];
    else if (game.selectSkillIdx < first_divine)
        game.scr_hensu[word.last_skill[game.scr_hensu[word.formation[actor]]]] = game.selectSkillIdx;
}
