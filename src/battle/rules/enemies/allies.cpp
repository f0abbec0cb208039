// An enemy calls another: one of its own kind, or whoever serves it.
#include "battle/rules/dolls.h"
#include "battle/rules/enemies/making.h"
#include "battle/rules/requests.h"
#include "core/table.h"
#include "data/enemy_groups.h"
#include "data/enemy_models.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "script/script.h"

#include <algorithm>
#include <numeric>

namespace {

// What a copy takes from its model.
constexpr int of_its_kind = mark2::fast | mark2::big | mark2::may_flee | mark2::strikes_all;

// The outcome of reading the skill, passed to the steps that build the newcomer. `caller` counts
// among all battlers. `record` is held by value, so later writes to the monster tables leave it as
// it was.
struct Call {
    int caller, monster;
    MonsterRecord record;
    int size;
    bool is_copy;
};

// With skill power 2 the caller's monster number is looked up in y_mon_idx_tbl, and a caller that
// isn't listed there gets monster 0. Any other power copies the caller: its number, its record and
// the size it has now.
Call understand(Rules& game, const Skill& skill)
{
    constexpr int another = 2;
    // Tables kept per enemy start at 0, while battlers count the party's places first. With 6 such
    // places, battler 8 is enemy 2.
    const int caller = actor_of(game), enemy = caller - game.btl_ply_max;
    if (skill.power != another)
        return {caller, game.btl_emy_no[enemy], game.monster_dat_tbl[enemy], game.btl_chr_size[caller], true};
    const auto found = std::ranges::find(y_mon_idx_tbl, game.btl_emy_no[enemy], &CalledMonster::caller);
    const int monster = found == y_mon_idx_tbl.end() ? 0 : found->called;
    BtlEmyNakamaYobuDataSet(game, monster);
    const MonsterRecord& record = game.monster_dat_tbl_uni;
    return {caller, monster, record, record[monster_column::size], false};
}

// Looks through the whole hp table, past btl_chr_max as well, so a slot not yet in use can be
// found as well as a fallen enemy's. Returns a battler number, or -1 when every slot has hp left.
int fallen_enemy(const Rules& game)
{
    const auto begin = game.btl_chr_hp.begin() + game.btl_ply_max;
    const auto found = std::find_if(begin, game.btl_chr_hp.end(), [](int hp) { return hp <= 0; });
    return found == game.btl_chr_hp.end() ? -1 : static_cast<int>(found - game.btl_chr_hp.begin());
}

// A copy is as large, fast or strange as the one that calls it.
void take_looks(Rules& game, int battler, const Call& call)
{
    // The slot may have belonged to somebody else, so the four marks are cleared before new ones
    // are set. The rates and the size worked out later read them.
    int& marks = game.btl_chr_flg2[battler];
    marks &= ~of_its_kind;
    game.btl_chr_col[battler] = {1, 1, 1};
    if (!call.is_copy) return set_scale(game, battler, call.record);
    const int of_caller = game.btl_chr_flg2[call.caller];
    marks |= of_caller & mark2::big;
    // Of these three marks the first match alone is passed on, in this order: a caller that is
    // both fast and strikes_all gives a copy that is just fast. Being big is separate and can go
    // with any of them.
    for (const int mark : {mark2::fast, mark2::may_flee, mark2::strikes_all})
        if (of_caller & mark) {
            marks |= mark;
            break;
        }
    game.btl_chr_scale[battler] = game.btl_chr_scale_kp[battler] = game.btl_chr_scale[call.caller];
    game.btl_chr_col[battler] = game.btl_chr_col[call.caller];
}

// Percentages for strengthened(). They depend on the marks in btl_chr_flg2, so take_looks has to
// come first.
EnemyRates rates_of_ally(const Rules& game, int battler, const Call& call)
{
    const int marks = game.btl_chr_flg2[battler];
    const bool big = marks & mark2::big;
    // Fast is asked before big, so a copy that is both gets speed 250, not 70.
    const int more = big ? 200 : 100, speed = marks & mark2::fast ? 250 : big ? 70 : 100;
    const EnemyRates usual = rates_at(game, call.record, call.monster);
    // In the arena just the strength follows the monster, its bigness and the rank. A big one with
    // a usual 120 at rank 3 gets 200 * 120 / 100 + 3 * 8 = 264.
    if (game.scr_flg[flag.arena])
        return {.hp = 150,
                .sp = 100,
                .str = more * usual.str / 100 + game.scr_hensu[word.arena_rank] * 8,
                .def = 100,
                .spd = 100};
    // Big ones gain more in hp than in the rest: a usual 120 becomes 360 hp, but 240 in sp,
    // strength or defence.
    return {.hp = usual.hp * (big ? 300 : 100) / 100,
            .sp = usual.sp * more / 100,
            .str = usual.str * more / 100,
            .def = usual.def * more / 100,
            .spd = usual.spd * speed / 100};
}

// Builds the battler in the slot that fallen_enemy found, then enters it in the table of areas.
void make_ally(Rules& game, int battler, int area, const Call& call)
{
    const int enemy = battler - game.btl_ply_max, battlers = game.btl_chr_max, enemies = game.btl_emy_all_max;
    const bool big = game.btl_chr_flg2[battler] & mark2::big;
    game.monster_dat_tbl[enemy] = call.record;
    NewBattler made = strengthened(call.record, rates_of_ally(game, battler, call));
    made.area = area;
    // A big one of a single cell takes two cells in depth. The changed size goes into the enemy's
    // own record too, so that record and battler agree.
    made.size = big && call.size == enemy_size::cell ? +enemy_size::two_deep : call.size;
    game.monster_dat_tbl[enemy][monster_column::size] = made.size;
    // BtlChrMake is told the slot through btl_chr_max, so the count is bent for that one call and
    // then put back. With 7 battlers, reusing slot 5 ends at 7 again, while filling slot 7 ends at
    // 8.
    game.btl_chr_max = static_cast<short>(battler); // the slot to fill
    BtlChrMake(game, made);
    game.btl_chr_max = static_cast<short>(std::max(battlers, battler + 1));
    game.btl_emy_all_max = static_cast<short>(std::max(enemies, enemy + 1));
    BtlEmyAreaDataSet(game, area, battler, made.size);
    BtlEmyDropEfectMoveChk(game, battler);
}

// Gives the slot its identity and wipes what its former owner left there. It runs after make_ally,
// because it reads the stored record and the area.
void become_itself(Rules& game, int battler, const Call& call)
{
    const int enemy = battler - game.btl_ply_max, caller = call.caller - game.btl_ply_max;
    const MonsterRecord& record = game.monster_dat_tbl[enemy];
    game.btl_emy_no[enemy] = static_cast<short>(call.monster);
    // A copy bears the caller's own name, not the one in the table.
    game.btl_emy_name[enemy] =
        call.is_copy ? game.btl_emy_name[caller] : get_pname_chg(game, row_or(monster_name_tbl, call.monster));
    mon_zukan_set(game, call.monster);
    game.btl_chr_vector[battler] = 0;
    game.btl_chr_turn[battler] = 0;
    game.btl_chr_pos[battler] = static_cast<short>(rank_of(game.btl_chr_area[battler]));
    game.btl_emy_skl_tbl_no[enemy] = 0;
    game.steal_end_chk[enemy].fill(false);
    game.btl_emy_ev_cnt[enemy].fill(0);
    game.btl_emy_ev_chk[enemy].fill(false);
    choose_mind(game, enemy, call.is_copy ? game.btl_emy_thk[caller] : record[monster_column::mind]);
    game.btl_emy_zoku[enemy] = static_cast<sbyte>(record[monster_column::element]);
    game.btl_emy_syuzoku[enemy] = static_cast<sbyte>(record[monster_column::race]);
    // The record counts skill sets from 1, with 0 for none: a 3 chooses set 2. Without a set, the
    // 0 written above stays.
    if (const int set = record[monster_column::skill_set]) BtlEmySkillSet(game, enemy, set - 1);
    BtlJyouchuuKoukaChk(game, battler);
}

// From beside the caller, or from outside.
void walk_in(Rules& game, int battler, int caller, bool from_caller)
{
    constexpr int steps = 16;
    constexpr float outside = 11;
    const auto place_of = [&](int i) {
        const Vec3f cell =
            row(row(btl_emy_pos_dat, enemy_place_block(game.btl_chr_size[i])), cell_of(game.btl_chr_area[i]));
        const Vec3f offset = row_or(enemy_model_data, game.btl_chr_img_no[i]).offset;
        return Vec3f{cell.x + offset.x, cell.y + offset.y, cell.z + offset.z};
    };
    const Vec3f home = place_of(battler);
    const Vec3f start = from_caller ? place_of(caller) : Vec3f{home.x + outside, home.y, home.z};
    game.btl_chr_alpha[battler] = 100;
    // Two requests in this order: one without steps puts it at the start, the next moves it home
    // in 16 steps.
    BtlObjPositionChgReq(game, battler, start, 0, 0, 0, 0);
    BtlObjPositionChgReq(game, battler, home, 0, steps, 0, 0);
}

void announce(Rules& game, int battler, const Skill& skill)
{
    constexpr short steps = 90;
    constexpr int another = 2;
    const bool once = skill.effect == skill_effect::call_once;
    BtlMessageClear(game);
    BtlMessageReq2(game, BtlEmyNameGet(game, battler) + u"が現れた", steps);
    game.btlCountTime = steps;
    game.btl_moji_flg |= words::somebody_came;
    // A call_once skill or a call for another monster also starts startBtlCountTime and marks
    // ally_called. A plain copy just leaves its somebody_came mark.
    if (once || skill.power == another) {
        game.startBtlCountTime = steps;
        game.other_flg |= action::ally_called;
    }
    // For call_once the mark set above is taken back, so ally_called is what remains.
    if (once) game.btl_moji_flg &= ~words::somebody_came;
}

void call_in_vain(Rules& game, const Skill& skill)
{
    constexpr int steps = 60;
    game.btl_moji_flg |= words::nobody_came;
    // An ordinary call ends here with its mark and its message. For call_once the hit is
    // cancelled, the phase waits for the stage and the mark is removed again.
    if (skill.effect != skill_effect::call_once) return BtlMessageReq2(game, u"だが､来てくれなかった・・・", steps);
    game.attack_hit_flg = false;
    game.btl_pha = btl::waits_for_stage;
    game.btl_moji_flg &= ~words::nobody_came;
    BtlMessageReq2(game, u"だがうまくいかなかった・・・", steps);
}

}

// Does nothing unless the selected skill is one of the two calls. A slot and an area are both
// found before anything about the battle is counted, so a call in vain leaves the counts alone.
void BtlNakamaYobuCtrl(Rules& game)
{
    const Skill& skill = skill_data(game.selectSkillIdx);
    if (skill.effect != skill_effect::call_once && skill.effect != skill_effect::call_ally) return;
    const Call call = understand(game, skill);
    const int battler = fallen_enemy(game);
    const int area = battler >= 0 && IsBtlEmyCanPlaced(game, call.size, 1, 0)
                         ? BtlEmySetAreaGet(game, call.size, 1, game.btl_emy_max)
                         : -1;
    if (area < 0) return call_in_vain(game, skill);
    ++game.btl_emy_max;
    // A reused slot was counted among the dead, a new one wasn't. This must be asked before
    // make_ally raises btl_chr_max. Either way btl_chr_max - btl_chr_death grows by one: from 7 -
    // 2 to 7 - 1, or to 8 - 2.
    if (battler < game.btl_chr_max) --game.btl_chr_death;
    take_looks(game, battler, call);
    make_ally(game, battler, area, call);
    become_itself(game, battler, call);
    join_queue(game, battler);
    walk_in(game, battler, call.caller, skill.effect == skill_effect::call_once);
    announce(game, battler, skill);
}
