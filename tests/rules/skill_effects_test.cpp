// What each effect of a skill changes, and on whom.
#include "battle/rules/skill_effects.h"
#include "battle_fixture.h"

#include <bit>
#include <gtest/gtest.h>
#include <set>
#include <sstream>

namespace {

// Foes are numbered from 9 on, so tables that hold foes alone are read at battler - foe.
constexpr int user = 0, ally = 1, foe = 9, other_foe = 10;

// Holds its own copies of both parts of the state, taken before an effect runs, so that changes()
// can set them against the same game afterwards.
struct Snapshot {
    BattlersState battlers;
    TurnState turn;
    explicit Snapshot(const Rules& game) : battlers(game), turn(game) {}
};

// A switch that belongs to the whole game and not to one battler. It is not compared with a
// snapshot: changes() names it whenever it is set, so it has to be off when the effect starts.
struct Flag {
    bool (*is_set)(const Rules&);
    const char* name;
};
// A lambda that captures nothing converts to a plain function pointer, which is what lets this
// table be constexpr.
constexpr Flag flags[] = {{[](const Rules& game) { return game.two_active_flg; }, "acts again"},
                          {[](const Rules& game) { return game.two_active_flg_renzoku; }, "acts again and again"},
                          {[](const Rules& game) { return game.nonItemUseDamUpFlg; }, "no more things"},
                          {[](const Rules& game) { return game.ply3KaihiFlg; }, "dodges"},
                          {[](const Rules& game) { return game.btl_exp_up_flg; }, "more experience"},
                          {[](const Rules& game) { return game.btl_sp_up_flg; }, "more role points"},
                          {[](const Rules& game) { return game.btl_gold_up_flg; }, "more gold"},
                          {[](const Rules& game) { return game.takara_rare_lv_up_flg; }, "rarer treasure"},
                          {[](const Rules& game) { return game.MaeAtkChk; }, "soon again: front rank"},
                          {[](const Rules& game) { return game.ZeroHitChk; }, "soon again: no hit"},
                          {[](const Rules& game) { return game.StatUpAglChk; }, "soon again: fast"},
                          {[](const Rules& game) { return game.EmySizeChk; }, "soon again: large foe"},
                          {[](const Rules& game) { return game.FirstTurnChk; }, "soon again: first turn"},
                          {[](const Rules& game) { return game.pasteCount == 2; }, "two handed over"}};

// "foe ATK-15 str:5" reads: the foe's attack falls by 15, and the slot of that stat lasts 5 turns.
std::string changes(const Snapshot& before, const Rules& game)
{
    std::ostringstream text;
    // Only the four battlers named below are looked at; a change on anybody else would not show in
    // the text.
    const BattlersState& was = before.battlers;
    for (const auto& [battler, name] : {std::pair(user, "user"), {ally, "ally"}, {foe, "foe"}, {other_foe, "other"}}) {
        std::ostringstream line;
        // A negative difference brings its own minus sign, so only the plus is added by hand: from
        // -10 to 5 reads "+15", from 10 to -5 reads "-15".
        const auto number = [&](const char* what, long from, long to) {
            if (to != from) line << ' ' << what << (to > from ? "+" : "") << to - from;
        };
        // Writes the bits that were set and those that were cleared as two hexadecimal numbers. If
        // 2 is set and 20 is cleared, the text is "state+2 state-20". The stream must go back to
        // decimal at the end, as the numbers of slots and turns are written to it later: slot 10
        // would otherwise read "a".
        const auto marks = [&](const char* what, unsigned from, unsigned to) {
            line << std::hex;
            if (to & ~from) line << ' ' << what << '+' << (to & ~from);
            if (from & ~to) line << ' ' << what << '-' << (from & ~to);
            line << std::dec;
        };
        // The names in capitals stand for the amounts added to a stat, the lower-case ones further
        // down for the stat itself. An effect may touch either, as "ATK+15" and "attack+50" in the
        // tables show.
        number("ATK", was.btl_chr_add_str[battler], game.btl_chr_add_str[battler]);
        number("DEF", was.btl_chr_add_def[battler], game.btl_chr_add_def[battler]);
        number("SPD", was.btl_chr_add_agl[battler], game.btl_chr_add_agl[battler]);
        number("MND", was.btl_chr_add_mnd[battler], game.btl_chr_add_mnd[battler]);
        number("attack", was.btl_chr_atk[battler], game.btl_chr_atk[battler]);
        number("attack2", was.btl_chr_atk2[battler], game.btl_chr_atk2[battler]);
        number("speed", was.btl_chr_agl[battler], game.btl_chr_agl[battler]);
        number("time", before.turn.btl_act_que_time_cnt[battler], game.btl_act_que_time_cnt[battler]);
        number("revival", was.btl_chr_rerays_value[battler], game.btl_chr_rerays_value[battler]);
        if (before.turn.hajaUseFlg[battler] != game.hajaUseFlg[battler]) line << " once a battle";
        if (was.btl_chr_vector[battler] != game.btl_chr_vector[battler]) line << " turns";
        // HP is reported only when it crosses the line between standing and fallen. Damage that is
        // merely noted appears as "HP" below.
        if (was.btl_chr_hp[battler] > 0 && game.btl_chr_hp[battler] < 1) line << " falls";
        if (was.btl_chr_hp[battler] < 1 && game.btl_chr_hp[battler] > 0) line << " rises";
        number("count", before.turn.skl_count[battler], game.skl_count[battler]);
        // The table keeps damage as a positive number, so both sides are negated: 500 points of
        // damage read "HP-500".
        number("HP", -before.turn.dam_keep_tbl[battler], -game.dam_keep_tbl[battler]);
        marks("state", was.btl_chr_stat[battler], game.btl_chr_stat[battler]);
        marks("flg", was.btl_chr_flg[battler], game.btl_chr_flg[battler]);
        marks("flg2", was.btl_chr_flg2[battler], game.btl_chr_flg2[battler]);
        marks("flg3", was.btl_chr_flg3[battler], game.btl_chr_flg3[battler]);
        // For a slot the new number of turns is written, not the difference, and only if it has
        // changed. A stat that stir() gave 4 turns reads ":5" when it is set anew, ":0" when it is
        // cleared, and nothing if it is left at 4.
        for (int slot = 0; slot < slot::count; ++slot)
            if (const int turns = game.btl_stat_chk_max_cnt[battler][slot];
                turns != was.btl_stat_chk_max_cnt[battler][slot])
                line << " #" << slot << ':' << turns;
        if (battler >= foe) number("element", was.btl_emy_zoku[battler - foe], game.btl_emy_zoku[battler - foe]);
        if (battler >= foe && game.btl_chr_area[battler] != was.btl_chr_area[battler])
            line << " moves to " << game.btl_chr_area[battler];
        // A battler without changes is not even named, so an effect that does nothing gives an
        // empty text.
        if (!line.str().empty()) text << (text.str().empty() ? "" : "; ") << name << line.str();
    }
    for (const auto& [is_set, name] : flags)
        if (is_set(game)) text << (text.str().empty() ? "" : "; ") << name;
    return text.str();
}

// Something for every effect to work on: the user is fast, poisoned and open to blows; the ally is weak, sealed and
// cursed; the foe is human and has a firm mind, a soft skin, a barrier and a resistance.
void stir(Rules& game)
{
    // Sets the mark, the level and both counters together, as a stat in motion has all of them.
    // The 4 turns differ from the 5 that most effects grant, so a renewed stat is visible in the
    // text.
    const auto move = [&](int battler, const MovingStat& stat, int level) {
        game.btl_chr_stat[battler] |= level > 0 ? stat.up : stat.down;
        set_level(game, battler, stat, level);
        game.btl_stat_chk_start_cnt[battler][stat.slot] = game.btl_stat_chk_max_cnt[battler][stat.slot] = 4;
    };
    // The names are bound by position, so they hold only as long as moving_stats keeps this order.
    const auto& [attack, defence, speed, mind] = moving_stats;
    move(user, speed, 10);
    move(user, defence, -10);
    move(ally, attack, -10);
    move(foe, mind, 10);
    move(foe, defence, -10);
    game.btl_chr_stat[user] |= status::poison;
    game.btl_chr_stat[ally] |= status::seal | status::curse;
    // Marks that are already set cannot show up as new: first_step and second_step appear in the
    // table below with nothing but their slots, #33 and #43.
    game.btl_chr_flg2[user] |= mark2::after_first_step | mark2::after_second_step;
    game.btl_chr_flg3[foe] |= mark3::magic_barrier | mark3::never_poisoned;
    // Gives counts_anew something to take away; its row expects "count-3".
    game.skl_count[user] = 3;
    // Element 2 is what the row of fell_element asks for in value3, and set_element with 3 reads
    // "element+1" because of it.
    game.btl_emy_zoku[0] = 2;
    game.btl_emy_syuzoku[0] = race::human;
    game.btl_chr_turn[user] = 1;
}

// The usual scene comes first, so it is also what a value-initialised Scene means.
enum Scene { usual, well, fallen, doll }; // the target: without ailments, without HP ...

// One row: an effect, the numbers of a made-up skill, and the text that changes() must give. An
// effect may come more than once, to show how its numbers alter what it does.
struct Case {
    skill_effect::Kind kind;
    std::array<short, 4> values; // power, value, value2, value3
    const char* changed;
    Scene scene = usual;
};

// Plays one row in a battle of its own and returns what changed. The caller says which table of
// effects to search, since helping and hostile skills have separate ones. The order inside
// matters: stir(), then the scene, then the snapshot, then the effect.
std::string run(const Case& c, int type, int target, const EffectRow* (*find)(skill_effect::Kind))
{
    // The foes stand in areas 9 and 11 with a gap between them, which leaves area 10 free for the
    // row that pushes the foe by one.
    BattleGame battle("01./.../...", "a.b/.../...");
    Rules& game = battle.game;
    game.normalBtlMode = true;
    game.btlChrAverageSpd = 100;
    // Everybody has time left to wait, so a turn can be brought forward as well as put off:
    // next_turn_now takes away the whole 3000.
    game.btl_act_que_time_cnt.fill(3000);
    battle.use(user, 0);
    stir(game);
    // Has to follow stir(), which would set the marks again. It clears the marks of the target but
    // not the levels, so an ailment the ally already has, such as the seal, can be given anew and
    // show in the text.
    if (c.scene == well) game.btl_chr_stat[target] = 0;
    if (c.scene == fallen) battle.fell(target);
    if (c.scene == doll) game.btl_chr_flg2[target] |= mark2::doll;
    if (c.scene == doll) game.btl_hitogata_idx[target] = 10;
    // The effects read their numbers from this skill instead of the game's table. The second
    // effect is none, so a row tests one effect at a time. Designated initialisers must stay in
    // the order in which the members are declared.
    const Skill skill{.type = static_cast<short>(type),
                      .power = c.values[0],
                      .effect = c.kind,
                      .effect2 = skill_effect::none,
                      .value = c.values[1],
                      .value2 = c.values[2],
                      .value3 = c.values[3]};
    SkillRun effect{.game = game, .actor = user, .target = target, .skill = skill, .kind = c.kind};
    // Taken last, after the scene is set, so that the preparations are not reported as the work of
    // the effect.
    const Snapshot before(game);
    const EffectRow* const row = find(c.kind);
    // This text equals none of the expected ones, so an effect without a row fails its case
    // instead of following a null pointer.
    if (!row) return "no such effect";
    row->run(effect);
    return changes(before, game);
}

// In "state" the bits 1, 2, 4 and 8 are speed, attack, defence and mind raised, and 10 to 80 the
// same four lowered; slots 8 to 11 are attack, defence, speed and mind. The -1 fills a number that
// must not be used: str_up with {15, 20, -1, 0} raises by the power, 15, and with 99 at the end by
// the value, 20. Amounts are differences, so the ally's attack goes from -10 to 5 when it reads
// "ATK+15", and its mark for lowered attack, 20, goes away.
constexpr Case helping[] = {
    {skill_effect::spd_up, {20, 15, -1, 0}, "ally SPD+20 state+1 #10:5"},
    {skill_effect::str_up, {15, 20, -1, 0}, "ally ATK+15 state+2 state-20 #8:5"},
    {skill_effect::str_up, {15, 20, -1, 99}, "ally ATK+20 state+2 state-20 #8:5"},
    {skill_effect::def_up, {15, -1, 20, 98}, "ally DEF+20 state+4 #9:5"},
    {skill_effect::def_up, {15, -1, 20, 99}, "ally DEF+15 state+4 #9:3"},
    {skill_effect::mnd_up, {15, 0, 0, 0}, "ally MND+15 state+8 #11:5"},
    {skill_effect::poison, {0, 200, 0, 0}, "ally state+200 #1:5", well},
    {skill_effect::seal, {0, 200, 0, 0}, "ally state+800 #4:3", well},
    {skill_effect::curse, {0, 200, 0, 0}, "ally DEF-30 state+10040 #5:5 #9:5", well},
    {skill_effect::cure_seal, {0, 0, 0, 0}, "ally state-800"},
    {skill_effect::cure_poison, {0, 0, 0, 0}, "ally state-10000"},
    {skill_effect::cure_cold, {0, 0, 0, 0}, "ally state-800"},
    {skill_effect::mnd_def_up, {0, 15, 0, 0}, "ally DEF+15 MND+15 state+c #9:5 #11:5"},
    {skill_effect::revive, {50, 0, 0, 0}, "ally time+1000 rises state-10820", fallen},
    {skill_effect::all_up, {15, 0, 0, 0}, "ally ATK+15 DEF+15 SPD+15 MND+15 state+f state-20 #8:5 #9:5 #10:5 #11:5"},
    {skill_effect::all_up, {15, 0, 0, 98}, "ally ATK+15 SPD+15 MND+15 state+b state-20 #8:5 #10:5 #11:5"},
    {skill_effect::all_up, {15, 0, 0, 99}, "ally ATK+15 DEF+15 SPD+15 state+7 state-20 #8:5 #9:5 #10:5"},
    {skill_effect::regeneration, {0, 0, 0, 0}, "ally flg3+400 #12:99"},
    {skill_effect::mirror, {0, 0, 0, 0}, "ally flg+2000 #7:99"},
    {skill_effect::mirror, {1, 0, 0, 0}, "ally flg+20002000 #7:99"},
    {skill_effect::no_magic, {0, 0, 0, 0}, "ally flg+4000 #14:5"},
    {skill_effect::no_damage, {0, 0, 0, 0}, "ally flg+400000 #18:1"},
    {skill_effect::cover_allies, {0, 0, 0, 0}, "user flg+100000"},
    {skill_effect::strengthen_doll, {1, 2, 3, 0}, "ally speed+100 flg+4000000 #16:3", doll},
    {skill_effect::strengthen_doll, {0, 2, 3, 0}, "ally attack+50 speed+50", doll},
    {skill_effect::wait_revive, {0, 25, 0, 0}, "ally revival+25 flg+2000000"},
    {skill_effect::physical_mirror, {0, 0, 0, 0}, "ally flg+20000000 #7:99"},
    {skill_effect::forswear_items, {0, 0, 0, 0}, "no more things"},
    {skill_effect::cure_and_heal, {50, 0, 0, 0}, "ally ATK+10 state-10820"},
    {skill_effect::counter, {0, 3, 0, 0}, "ally flg+800 #24:3"},
    {skill_effect::next_turn_now, {0, 0, 0, 0}, "ally time-3000"},
    {skill_effect::next_turn_now, {1, 0, 0, 0}, ""},
    {skill_effect::one_up, {15, 0, 0, 0}, "ally ATK+15 state+2 state-20 #8:5"},
    {skill_effect::once_a_battle, {0, 0, 0, 0}, "user once a battle"},
    {skill_effect::charge, {0, 0, 0, 0}, "ally flg3+8000000 #38:2"},
    {skill_effect::reflect_magic, {0, 0, 0, 0}, "ally flg2+4000 #17:3"},
    {skill_effect::act_again, {0, 0, 0, 0}, "acts again"},
    {skill_effect::burn_life, {0, 0, 0, 0}, "ally speed+40 flg2+100 #23:99"},
    {skill_effect::burn_life, {1, 0, 0, 0}, "ally attack+50 speed+50"},
    {skill_effect::soften, {0, 0, 0, 98}, "ally flg2+8020 #19:99"},
    {skill_effect::soften, {0, 0, 0, 99}, "ally flg2+a0 #19:99"},
    {skill_effect::make_whole, {0, 0, 0, 0}, "ally ATK+10 state-10820"},
    {skill_effect::sure_criticals, {0, 0, 0, 0}, "ally flg2+20000"},
    {skill_effect::sure_criticals, {1, 0, 0, 0}, "ally flg2+200 #22:2"},
    {skill_effect::reflect_physical, {0, 0, 0, 0}, "ally flg2+10000 #17:3"},
    {skill_effect::counts_up, {2, 0, 0, 0}, "ally count+2"},
    {skill_effect::break_limiter, {2, 20, 0, 0}, "ally flg2+840000"},
    {skill_effect::magic_barrier, {0, 0, 0, 0}, "ally flg3+400000 #7:99"},
    {skill_effect::physical_barrier, {0, 0, 0, 0}, "ally flg3+800000 #7:99"},
    {skill_effect::both_barriers, {0, 0, 0, 0}, "ally flg3+c00000 #7:99"},
    {skill_effect::both_barriers, {1, 0, 0, 0}, "ally flg3+80000000 #7:1"},
    {skill_effect::more_gold, {0, 0, 0, 0}, "more gold"},
    {skill_effect::more_role_points, {0, 0, 0, 0}, "more role points"},
    {skill_effect::more_exp, {0, 0, 0, 0}, "more experience"},
    {skill_effect::cure_downs, {0, 0, 0, 0}, "ally ATK+10 state-20"},
    {skill_effect::cure_downs, {1, 0, 0, 0}, "ally ATK+10 state-10820"},
    {skill_effect::absorb_fire, {0, 0, 0, 0}, "ally flg3+4000 #7:99"},
    {skill_effect::absorb_water, {0, 0, 0, 0}, "ally flg3+40000 #7:99"},
    {skill_effect::absorb_wood, {0, 0, 0, 0}, "ally flg3+1000000 #7:99"},
    {skill_effect::expose, {0, 0, 0, 0}, "ally flg+200000"},
    {skill_effect::cure_everything, {0, 0, 0, 0}, "ally ATK+10 state-10820"},
    {skill_effect::share_ups, {0, 0, 0, 0}, "ally SPD+10 state+1 #10:4"},
    {skill_effect::hurry, {0, 25, 0, 98}, "ally SPD+30 time-1000 state+1 #10:5"},
    {skill_effect::ups_by_rank, {15, 0, 0, 0}, "ally ATK+15 DEF+15 state+6 state-20 #8:5 #9:5"},
    {skill_effect::sure_critical, {0, 0, 0, 0}, "ally flg2+10000000"},
    {skill_effect::str_spd_up, {0, 15, 0, 0}, "ally ATK+15 SPD+15 state+3 state-20 #8:5 #10:5"},
    {skill_effect::def_spd_up, {0, 15, 0, 0}, "ally DEF+15 SPD+15 state+5 #9:5 #10:5"},
    {skill_effect::cure_ailments, {0, 0, 0, 0}, "ally state-10800"},
    {skill_effect::all_up_by_orbs,
     {0, 0, 0, 0},
     "ally ATK+15 DEF+15 SPD+15 MND+15 state+f state-20 #8:5 #9:5 #10:5 #11:5"},
    {skill_effect::hand_out_ups, {0, 0, 0, 0}, "ally SPD+10 state+1 #10:4"},
    {skill_effect::all_up_in_act_over,
     {0, 0, 0, 0},
     "ally ATK+15 DEF+15 SPD+15 MND+15 state+f state-20 #8:5 #9:5 #10:5 #11:5"},
    {skill_effect::prepare_claws, {0, 0, 0, 0}, "user flg2+40000000 #41:2"},
    {skill_effect::first_step, {0, 0, 0, 0}, "user #33:2"},
    {skill_effect::second_step, {0, 0, 0, 0}, "user #43:2"},
    {skill_effect::dodge, {0, 0, 0, 0}, "dodges"},
    {skill_effect::barrier, {0, 0, 0, 0}, "ally flg3+c00000 #7:99"},
    {skill_effect::cure_curse, {0, 0, 0, 0}, "ally state-10000"},
    {skill_effect::doll_turn_now, {0, 0, 0, 0}, "ally time-3000", doll},
    {skill_effect::cover_allies_too, {0, 0, 0, 0}, "user flg+100000"},
};

// The foe starts with defence at -10 and mind at 10, which shapes many texts. def_down adds no
// mark, since 40 is set already, while mnd_down brings mind to -5 and so swaps mark 8 for 80. A
// foe that falls loses its levels as well, hence "DEF+10 MND-10", both slots at 0, its barrier and
// resistance gone, and area -1. Ailments carry a value of 200 and take hold although the foe is
// marked as never poisoned.
constexpr Case hostile[] = {
    {skill_effect::spd_down, {0, 15, 30, 99}, "foe SPD-30 state+10 #10:5"},
    {skill_effect::str_down, {0, 15, 0, 0}, "foe ATK-15 state+20 #8:5"},
    {skill_effect::def_down, {0, 15, 0, 0}, "foe DEF-15 #9:5"},
    {skill_effect::mnd_down, {0, 15, 0, 0}, "foe MND-15 state+80 state-8 #11:5"},
    {skill_effect::poison, {0, 200, 0, 0}, "foe state+200 #1:5"},
    {skill_effect::paralysis, {0, 200, 0, 0}, "foe state+400 #2:2"},
    {skill_effect::seal, {0, 200, 0, 0}, "foe state+800 #4:3"},
    {skill_effect::frozen, {0, 200, 0, 0}, "foe state+42000 flg+8000000 #32:99"},
    {skill_effect::frostbite, {0, 200, 0, 0}, "foe state+8000 #6:5"},
    {skill_effect::curse, {0, 200, 0, 0}, "foe DEF-20 state+10000 #5:5 #9:5"},
    {skill_effect::knock_out,
     {0, 100, 0, 0},
     "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1"},
    {skill_effect::strip_ups, {0, 0, 0, 0}, "foe MND-10 state-8 #11:0"},
    {skill_effect::def_to_atk, {0, 50, 0, 0}, "foe attack2+50"},
    {skill_effect::delay, {0, 0, 0, 0}, "foe time+1000"},
    {skill_effect::delay, {0, 0, 0, 99}, "foe time+1000"},
    {skill_effect::all_down, {0, -15, 0, 0}, "foe ATK-15 DEF-15 SPD-15 MND-15 state+b0 state-8 #8:5 #9:5 #10:5 #11:5"},
    {skill_effect::set_element, {0, 0, 0, 3}, "foe element+1"},
    {skill_effect::charge, {0, 0, 0, 0}, "foe flg3+8000000 #38:2"},
    {skill_effect::guard, {0, 0, 0, 0}, "user flg3+4 #26:2"},
    {skill_effect::weaken, {0, 0, 0, 0}, "foe HP-500"},
    {skill_effect::weaken, {1, 0, 0, 0}, "foe HP-999"},
    {skill_effect::flinch, {0, 100, 0, 0}, "foe flg3+800 #15:2"},
    {skill_effect::poison_and_paralysis, {0, 200, 0, 0}, "foe state+600 #1:5 #2:2"},
    {skill_effect::act_again, {0, 0, 0, 0}, "acts again"},
    {skill_effect::act_again, {0, 0, 0, 99}, "acts again and again"},
    {skill_effect::turn_away, {0, 0, 100, 0}, "foe turns flg+8000"},
    {skill_effect::strip_ups_quietly, {0, 0, 0, 0}, "foe MND-10 state-8 #11:0"},
    {skill_effect::all_up_or_down,
     {15, 0, 0, 0},
     "foe ATK-15 DEF-15 SPD-15 MND-15 state+b0 state-8 #8:5 #9:5 #10:5 #11:5"},
    {skill_effect::reckless, {0, 0, 0, 0}, "user flg3+10000 #13:1"},
    {skill_effect::leave_one_hp, {0, 0, 0, 0}, "foe HP-999"},
    {skill_effect::fell_element,
     {0, 100, 0, 2},
     "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1"},
    {skill_effect::counts_anew, {0, 0, 0, 0}, "user count-3"},
    {skill_effect::rarer_treasure, {0, 0, 0, 0}, "rarer treasure"},
    {skill_effect::call_meteor, {0, 5, 0, 0}, "foe flg+4000000 flg2+1000 #16:5"},
    {skill_effect::prolong_downs, {0, 3, 0, 0}, "foe #9:7"},
    {skill_effect::forget_skills, {0, 0, 0, 0}, "foe flg3+20 #35:2"},
    {skill_effect::spread_downs, {0, 0, 0, 0}, "other DEF-10 state+40 #9:4"},
    {skill_effect::erase_doll,
     {0, 100, 0, 0},
     "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1",
     doll},
    {skill_effect::push, {0, 0, 0, 1}, "foe moves to 10"},
    {skill_effect::push, {0, 0, 0, 3}, "foe moves to 12"},
    {skill_effect::hand_over_downs, {0, 0, 0, 0}, "user state-240; foe state+200; two handed over"},
    {skill_effect::trade_mind, {0, 15, 0, 0}, "user MND+15 state+8 #11:5; foe MND-15 state+80 state-8 #11:5"},
    {skill_effect::turn_ups_around, {0, 0, 0, 0}, "foe MND-20 state+80 state-8"},
    {skill_effect::def_down_or_str_up, {0, 15, 0, 0}, "foe DEF-15 #9:5"},
    {skill_effect::strip_barriers, {0, 0, 0, 0}, "foe flg3-400000"},
    {skill_effect::deepen_downs, {0, 0, 0, 0}, "foe DEF-20"},
    {skill_effect::pass_on_ups_as_downs, {0, 0, 0, 0}, "foe SPD-10 state+10 #10:4"},
    {skill_effect::body_up_or_down, {0, 15, 0, 0}, "foe ATK-15 DEF-15 state+20 #8:5 #9:5"},
    {skill_effect::prepare_def_to_atk, {0, 0, 0, 0}, "user flg3+40 #27:2"},
    {skill_effect::sooner_after_front, {0, 0, 0, 0}, "soon again: front rank"},
    {skill_effect::sooner_after_first_hit, {0, 0, 0, 0}, "soon again: no hit"},
    {skill_effect::sooner_with_spd_up, {0, 0, 0, 0}, "soon again: fast"},
    {skill_effect::act_again_once, {0, 0, 0, 0}, "user once a battle; acts again"},
    {skill_effect::first_turn_sooner, {0, 25, 0, 0}, "soon again: first turn"},
    {skill_effect::prepare_strike, {0, 0, 0, 0}, "user flg2+4 #39:2"},
    {skill_effect::share_element, {0, 0, 0, 0}, "other element+2"},
    {skill_effect::feint, {0, 0, 0, 0}, "user flg2+2000000 #40:2; foe flg3+4000000 #45:99"},
    {skill_effect::strip_one_up, {0, 0, 0, 0}, "foe MND-10 state-8 #11:0"},
    {skill_effect::prepare_arrow, {0, 0, 0, 0}, "user flg2+100000 #42:2"},
    {skill_effect::third_step, {0, 0, 0, 0}, "user flg2+20000000 #44:2"},
    {skill_effect::flinch_humans, {0, 0, 100, 0}, "foe flg3+800 #15:2"},
    {skill_effect::make_weak_to_shoot, {0, 0, 0, 0}, "foe element+5"},
    {skill_effect::fell_half_dead,
     {0, 100, 0, 0},
     "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1"},
    {skill_effect::after_feint, {0, 0, 0, 0}, "foe flg3+20000000 #46:99"},
    {skill_effect::gather_force, {0, 0, 0, 0}, "user flg2+2000 #47:2"},
    {skill_effect::four_ailments, {0, 200, 0, 0}, "foe DEF-20 state+10e00 #1:5 #2:2 #4:3 #5:5 #9:5"},
    {skill_effect::ordinary_frostbite, {0, 0, 200, 0}, "foe state+8000 #6:5"},
    {skill_effect::sure_ailments, {0, 0, 200, 0}, "foe state+8600 #1:5 #2:2 #6:5"},
};

TEST(SkillEffects, OfHelpingSkillsChangeWhatTheyShould)
{
    // The texts alone do not tell which row failed, so the number of the effect is added to the
    // message.
    for (const Case& c : helping)
        EXPECT_EQ(run(c, skill_type::support, ally, support_effect), c.changed)
            << "effect " << static_cast<int>(c.kind);
}

TEST(SkillEffects, OfHostileSkillsChangeWhatTheyShould)
{
    // Some effects, such as poison, charge and act_again, stand in both lists, because each side
    // looks them up in its own table.
    for (const Case& c : hostile)
        EXPECT_EQ(run(c, skill_type::physical, foe, offence_effect), c.changed)
            << "effect " << static_cast<int>(c.kind);
}

// Each skill of the table whose effects belong to no row is read elsewhere: as it strikes, or after its action.
TEST(SkillEffects, HaveARowOrAreReadElsewhere)
{
    using namespace skill_effect;
    // An effect that is handled outside the two tables has to be entered here, or the test fails
    // for the first skill that uses it. An effect that has a row passes whether it is listed or
    // not.
    const std::set elsewhere{
        drain,        share_of_hp, when_hurt,       names_the_user,  steal,           heal_or_revive, is_magic,
        more_hits,    dies,        recoil,          hits_back_rank,  user_spd_str_up, message_only,   critical,
        user_spd_up,  spares,      hits_from_front, after_many_hits, hits_aimed,      for_each_ally,  slays_spirits,
        slays_beasts, copy_doll,   orb_break,       break_both_orbs, prepared_claws,  first_turn,     by_level};
    for (int number = 0; number < std::ssize(skill_data_tbl); ++number) {
        const Skill& skill = skill_data(number);
        if (skill.type == skill_type::passive) continue;
        // Relies on the order of the skill types: those up to hindrance use the hostile rows, and
        // those after it the helping ones.
        const auto find = skill.type > skill_type::hindrance ? support_effect : offence_effect;
        // Both effects of a skill are looked up; none is allowed, as a skill need not have two.
        for (const Kind kind : {skill.effect, skill.effect2})
            EXPECT_TRUE(kind == none || find(kind) || elsewhere.contains(kind))
                << static_cast<int>(kind) << " of skill " << number;
    }
}

TEST(SkillEffects, LowerOneStatOrUpToFour)
{
    // The first number goes into value3, the second is the count of lowered stats that must be
    // reached: with 99 a single stat, with 0 at least three in one of the runs.
    for (const auto& [value3, most] : {std::pair(99, 1), {0, 3}}) {
        std::set<int> counts;
        for (int seed = 1; seed < 60; ++seed) {
            // A new battle for each seed, so that marks from an earlier run are not counted again.
            // Fixed seeds give the same rolls every time the test runs.
            BattleGame battle;
            set_seed(battle.game, 0, seed);
            const Skill skill{.value = 15, .value3 = static_cast<short>(value3)};
            SkillRun effect{.game = battle.game, .actor = user, .target = foe, .skill = skill};
            offence_effect(skill_effect::some_down)->run(effect);
            const int lowered = battle.game.btl_chr_stat[foe] & status::any_down;
            // Each lowered stat has one bit, so the number of set bits is the number of stats:
            // marks 10 and 20 together give 2. std::popcount takes unsigned types only, hence the
            // cast.
            counts.insert(std::popcount(static_cast<unsigned>(lowered)));
        }
        // The smallest count over all seeds is 1, so no run leaves the foe unharmed.
        EXPECT_EQ(*counts.begin(), 1);
        // Which counts turn up depends on the rolls, so the largest is only required to reach the
        // bound, not to equal it.
        EXPECT_GE(*counts.rbegin(), most);
        // With 99 only one count may occur, and as the smallest is 1, every seed then lowers
        // exactly one stat.
        EXPECT_TRUE(most > 1 || counts.size() == 1);
    }
}

}
