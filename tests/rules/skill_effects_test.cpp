// What each effect of a skill changes, and on whom.
#include "battle/rules/skill_effects.h"
#include "battle_fixture.h"

#include <bit>
#include <gtest/gtest.h>
#include <set>
#include <sstream>

namespace {

constexpr int user = 0, ally = 1, foe = 9, other_foe = 10;

struct Snapshot {
    BattlersState battlers;
    TurnState turn;
    explicit Snapshot(const Rules& game) : battlers(game), turn(game) {}
};

struct Flag {
    bool (*is_set)(const Rules&);
    const char* name;
};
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
                          {[](const Rules& game) { return game.FirstTurnChk; }, "soon again: first turn"}};

// "foe ATK-15 str:5" reads: the foe's attack falls by 15, and the slot of that stat lasts 5 turns.
std::string changes(const Snapshot& before, const Rules& game)
{
    std::ostringstream text;
    const BattlersState& was = before.battlers;
    for (const auto& [battler, name] : {std::pair(user, "user"), {ally, "ally"}, {foe, "foe"}, {other_foe, "other"}}) {
        std::ostringstream line;
        const auto number = [&](const char* what, long from, long to) {
            if (to != from) line << ' ' << what << (to > from ? "+" : "") << to - from;
        };
        const auto marks = [&](const char* what, unsigned from, unsigned to) {
            line << std::hex;
            if (to & ~from) line << ' ' << what << '+' << (to & ~from);
            if (from & ~to) line << ' ' << what << '-' << (from & ~to);
            line << std::dec;
        };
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
        if (was.btl_chr_hp[battler] > 0 && game.btl_chr_hp[battler] < 1) line << " falls";
        if (was.btl_chr_hp[battler] < 1 && game.btl_chr_hp[battler] > 0) line << " rises";
        number("count", before.turn.skl_count[battler], game.skl_count[battler]);
        number("HP", -before.turn.dam_keep_tbl[battler], -game.dam_keep_tbl[battler]);
        marks("state", was.btl_chr_stat[battler], game.btl_chr_stat[battler]);
        marks("flg", was.btl_chr_flg[battler], game.btl_chr_flg[battler]);
        marks("flg2", was.btl_chr_flg2[battler], game.btl_chr_flg2[battler]);
        marks("flg3", was.btl_chr_flg3[battler], game.btl_chr_flg3[battler]);
        for (int slot = 0; slot < slot::count; ++slot)
            if (const int turns = game.btl_stat_chk_max_cnt[battler][slot];
                turns != was.btl_stat_chk_max_cnt[battler][slot])
                line << " #" << slot << ':' << turns;
        if (battler >= foe) number("element", was.btl_emy_zoku[battler - foe], game.btl_emy_zoku[battler - foe]);
        if (battler >= foe && game.btl_chr_area[battler] != was.btl_chr_area[battler])
            line << " moves to " << game.btl_chr_area[battler];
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
    const auto move = [&](int battler, const MovingStat& stat, int level) {
        game.btl_chr_stat[battler] |= level > 0 ? stat.up : stat.down;
        set_level(game, battler, stat, level);
        game.btl_stat_chk_start_cnt[battler][stat.slot] = game.btl_stat_chk_max_cnt[battler][stat.slot] = 4;
    };
    const auto& [attack, defence, speed, mind] = moving_stats;
    move(user, speed, 10);
    move(user, defence, -10);
    move(ally, attack, -10);
    move(foe, mind, 10);
    move(foe, defence, -10);
    game.btl_chr_stat[user] |= status::poison;
    game.btl_chr_stat[ally] |= status::seal | status::curse;
    game.btl_chr_flg2[user] |= mark2::after_468 | mark2::after_469;
    game.btl_chr_flg3[foe] |= mark3::magic_barrier | mark3::never_poisoned;
    game.skl_count[user] = 3;
    game.btl_emy_zoku[0] = 2;
    game.btl_emy_syuzoku[0] = race::human;
    game.btl_chr_turn[user] = 1;
}

enum Scene { usual, well, fallen, doll }; // the target: without ailments, without HP ...

struct Case {
    int kind;
    std::array<short, 4> values; // power, value, value2, value3
    const char* changed;
    Scene scene = usual;
};

std::string run(const Case& c, int type, int target, const EffectRow* (*find)(int))
{
    BattleGame battle("01./.../...", "a.b/.../...");
    Rules& game = battle.game;
    game.normalBtlMode = true;
    game.btlChrAverageSpd = 100;
    game.btl_act_que_time_cnt.fill(3000);
    battle.use(user, 0);
    stir(game);
    if (c.scene == well) game.btl_chr_stat[target] = 0;
    if (c.scene == fallen) battle.fell(target);
    if (c.scene == doll) game.btl_chr_flg2[target] |= mark2::doll;
    if (c.scene == doll) game.btl_hitogata_idx[target] = 10;
    const Skill skill{.type = static_cast<short>(type),
                      .power = c.values[0],
                      .effect = static_cast<short>(c.kind),
                      .effect2 = -1,
                      .value = c.values[1],
                      .value2 = c.values[2],
                      .value3 = c.values[3]};
    SkillRun effect{.game = game, .actor = user, .target = target, .skill = skill, .kind = c.kind};
    const Snapshot before(game);
    const EffectRow* const row = find(c.kind);
    if (!row) return "no such effect";
    row->run(effect);
    return changes(before, game);
}

constexpr Case helping[] = {
    {0, {20, 15, -1, 0}, "ally SPD+20 state+1 #10:5"},
    {1, {15, 20, -1, 0}, "ally ATK+15 state+2 state-20 #8:5"},
    {1, {15, 20, -1, 99}, "ally ATK+20 state+2 state-20 #8:5"},
    {2, {15, -1, 20, 98}, "ally DEF+20 state+4 #9:5"},
    {2, {15, -1, 20, 99}, "ally DEF+15 state+4 #9:3"},
    {3, {15, 0, 0, 0}, "ally MND+15 state+8 #11:5"},
    {9, {0, 200, 0, 0}, "ally state+200 #1:5", well},
    {11, {0, 200, 0, 0}, "ally state+800 #4:3", well},
    {16, {0, 200, 0, 0}, "ally DEF-30 state+10040 #5:5 #9:5", well},
    {18, {0, 0, 0, 0}, "ally state-800"},
    {19, {0, 0, 0, 0}, "ally state-10000"},
    {20, {0, 0, 0, 0}, "ally state-800"},
    {21, {0, 15, 0, 0}, "ally DEF+15 MND+15 state+c #9:5 #11:5"},
    {22, {50, 0, 0, 0}, "ally time+1000 rises state-10820", fallen},
    {27, {15, 0, 0, 0}, "ally ATK+15 DEF+15 SPD+15 MND+15 state+f state-20 #8:5 #9:5 #10:5 #11:5"},
    {27, {15, 0, 0, 98}, "ally ATK+15 SPD+15 MND+15 state+b state-20 #8:5 #10:5 #11:5"},
    {27, {15, 0, 0, 99}, "ally ATK+15 DEF+15 SPD+15 state+7 state-20 #8:5 #9:5 #10:5"},
    {30, {0, 0, 0, 0}, "ally flg3+400 #12:99"},
    {31, {0, 0, 0, 0}, "ally flg+2000 #7:99"},
    {31, {1, 0, 0, 0}, "ally flg+20002000 #7:99"},
    {32, {0, 0, 0, 0}, "ally flg+4000 #14:5"},
    {33, {0, 0, 0, 0}, "ally flg+400000 #18:1"},
    {36, {0, 0, 0, 0}, "user flg+100000"},
    {57, {1, 2, 3, 0}, "ally speed+100 flg+4000000 #16:3", doll},
    {57, {0, 2, 3, 0}, "ally attack+50 speed+50", doll},
    {60, {0, 25, 0, 0}, "ally revival+25 flg+2000000"},
    {64, {0, 0, 0, 0}, "ally flg+20000000 #7:99"},
    {71, {0, 0, 0, 0}, "no more things"},
    {76, {50, 0, 0, 0}, "ally ATK+10 state-10820"},
    {83, {0, 3, 0, 0}, "ally flg+800 #24:3"},
    {84, {0, 0, 0, 0}, "ally time-3000"},
    {84, {1, 0, 0, 0}, ""},
    {86, {15, 0, 0, 0}, "ally ATK+15 state+2 state-20 #8:5"},
    {108, {0, 0, 0, 0}, "user once a battle"},
    {113, {0, 0, 0, 0}, "ally flg3+8000000 #38:2"},
    {139, {0, 0, 0, 0}, "ally flg2+4000 #17:3"},
    {141, {0, 0, 0, 0}, "acts again"},
    {149, {0, 0, 0, 0}, "ally speed+40 flg2+100 #23:99"},
    {149, {1, 0, 0, 0}, "ally attack+50 speed+50"},
    {150, {0, 0, 0, 98}, "ally flg2+8020 #19:99"},
    {150, {0, 0, 0, 99}, "ally flg2+a0 #19:99"},
    {202, {0, 0, 0, 0}, "ally ATK+10 state-10820"},
    {207, {0, 0, 0, 0}, "ally flg2+20000"},
    {207, {1, 0, 0, 0}, "ally flg2+200 #22:2"},
    {227, {0, 0, 0, 0}, "ally flg2+10000 #17:3"},
    {239, {2, 0, 0, 0}, "ally count+2"},
    {245, {2, 20, 0, 0}, "ally flg2+840000"},
    {262, {0, 0, 0, 0}, "ally flg3+400000 #7:99"},
    {263, {0, 0, 0, 0}, "ally flg3+800000 #7:99"},
    {266, {0, 0, 0, 0}, "ally flg3+c00000 #7:99"},
    {266, {1, 0, 0, 0}, "ally flg3+80000000 #7:1"},
    {282, {0, 0, 0, 0}, "more gold"},
    {283, {0, 0, 0, 0}, "more role points"},
    {284, {0, 0, 0, 0}, "more experience"},
    {285, {0, 0, 0, 0}, "ally ATK+10 state-20"},
    {285, {1, 0, 0, 0}, "ally ATK+10 state-10820"},
    {305, {0, 0, 0, 0}, "ally flg3+4000 #7:99"},
    {306, {0, 0, 0, 0}, "ally flg3+40000 #7:99"},
    {307, {0, 0, 0, 0}, "ally flg3+1000000 #7:99"},
    {312, {0, 0, 0, 0}, "ally flg+200000"},
    {323, {0, 0, 0, 0}, "ally ATK+10 state-10820"},
    {325, {0, 0, 0, 0}, "ally SPD+10 state+1 #10:4"},
    {359, {0, 25, 0, 98}, "ally SPD+30 time-1000 state+1 #10:5"},
    {361, {15, 0, 0, 0}, "ally ATK+15 DEF+15 state+6 state-20 #8:5 #9:5"},
    {418, {0, 0, 0, 0}, "ally flg2+10000000"},
    {429, {0, 15, 0, 0}, "ally ATK+15 SPD+15 state+3 state-20 #8:5 #10:5"},
    {433, {0, 15, 0, 0}, "ally DEF+15 SPD+15 state+5 #9:5 #10:5"},
    {437, {0, 0, 0, 0}, "ally state-10800"},
    {438, {0, 0, 0, 0}, "ally ATK+15 DEF+15 SPD+15 MND+15 state+f state-20 #8:5 #9:5 #10:5 #11:5"},
    {448, {0, 0, 0, 0}, "ally SPD+10 state+1 #10:4"},
    {450, {0, 0, 0, 0}, "ally ATK+15 DEF+15 SPD+15 MND+15 state+f state-20 #8:5 #9:5 #10:5 #11:5"},
    {451, {0, 0, 0, 0}, "user flg2+40000000 #41:2"},
    {468, {0, 0, 0, 0}, "user #33:2"},
    {469, {0, 0, 0, 0}, "user #43:2"},
    {479, {0, 0, 0, 0}, "dodges"},
    {486, {0, 0, 0, 0}, "ally flg3+c00000 #7:99"},
    {493, {0, 0, 0, 0}, "ally state-10000"},
    {501, {0, 0, 0, 0}, "ally time-3000", doll},
    {503, {0, 0, 0, 0}, "user flg+100000"},
};

constexpr Case hostile[] = {
    {4, {0, 15, 30, 99}, "foe SPD-30 state+10 #10:5"},
    {5, {0, 15, 0, 0}, "foe ATK-15 state+20 #8:5"},
    {6, {0, 15, 0, 0}, "foe DEF-15 #9:5"},
    {7, {0, 15, 0, 0}, "foe MND-15 state+80 state-8 #11:5"},
    {9, {0, 200, 0, 0}, "foe state+200 #1:5"},
    {10, {0, 200, 0, 0}, "foe state+400 #2:2"},
    {11, {0, 200, 0, 0}, "foe state+800 #4:3"},
    {13, {0, 200, 0, 0}, "foe state+42000 flg+8000000 #32:99"},
    {15, {0, 200, 0, 0}, "foe state+8000 #6:5"},
    {16, {0, 200, 0, 0}, "foe DEF-20 state+10000 #5:5 #9:5"},
    {23, {0, 100, 0, 0}, "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1"},
    {41, {0, 0, 0, 0}, "foe MND-10 state-8 #11:0"},
    {56, {0, 50, 0, 0}, "foe attack2+50"},
    {78, {0, 0, 0, 0}, "foe time+1000"},
    {78, {0, 0, 0, 99}, "foe time+1000"},
    {80, {0, -15, 0, 0}, "foe ATK-15 DEF-15 SPD-15 MND-15 state+b0 state-8 #8:5 #9:5 #10:5 #11:5"},
    {85, {0, 0, 0, 3}, "foe element+1"},
    {113, {0, 0, 0, 0}, "foe flg3+8000000 #38:2"},
    {115, {0, 0, 0, 0}, "user flg3+4 #26:2"},
    {116, {0, 0, 0, 0}, "foe HP-500"},
    {116, {1, 0, 0, 0}, "foe HP-999"},
    {124, {0, 100, 0, 0}, "foe flg3+800 #15:2"},
    {134, {0, 200, 0, 0}, "foe state+600 #1:5 #2:2"},
    {141, {0, 0, 0, 0}, "acts again"},
    {141, {0, 0, 0, 99}, "acts again and again"},
    {144, {0, 0, 100, 0}, "foe turns flg+8000"},
    {159, {0, 0, 0, 0}, "foe MND-10 state-8 #11:0"},
    {162, {15, 0, 0, 0}, "foe ATK-15 DEF-15 SPD-15 MND-15 state+b0 state-8 #8:5 #9:5 #10:5 #11:5"},
    {179, {0, 0, 0, 0}, "user flg3+10000 #13:1"},
    {195, {0, 0, 0, 0}, "foe HP-999"},
    {205, {0, 100, 0, 2}, "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1"},
    {240, {0, 0, 0, 0}, "user count-3"},
    {294, {0, 0, 0, 0}, "rarer treasure"},
    {313, {0, 5, 0, 0}, "foe flg+4000000 flg2+1000 #16:5"},
    {318, {0, 3, 0, 0}, "foe #9:7"},
    {322, {0, 0, 0, 0}, "foe flg3+20 #35:2"},
    {326, {0, 0, 0, 0}, "other DEF-10 state+40 #9:4"},
    {335, {0, 100, 0, 0}, "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1", doll},
    {343, {0, 0, 0, 1}, "foe moves to 10"},
    {343, {0, 0, 0, 3}, "foe moves to 12"},
    {344, {0, 0, 0, 0}, "user state-240; foe state+200"},
    {350, {0, 15, 0, 0}, "user MND+15 state+8 #11:5; foe MND-15 state+80 state-8 #11:5"},
    {356, {0, 0, 0, 0}, "foe MND-20 state+80 state-8"},
    {362, {0, 15, 0, 0}, "foe DEF-15 #9:5"},
    {379, {0, 0, 0, 0}, "foe flg3-400000"},
    {381, {0, 0, 0, 0}, "foe DEF-20"},
    {384, {0, 0, 0, 0}, "foe SPD-10 state+10 #10:4"},
    {385, {0, 15, 0, 0}, "foe ATK-15 DEF-15 state+20 #8:5 #9:5"},
    {388, {0, 0, 0, 0}, "user flg3+40 #27:2"},
    {404, {0, 0, 0, 0}, "soon again: front rank"},
    {405, {0, 0, 0, 0}, "soon again: no hit"},
    {407, {0, 0, 0, 0}, "soon again: fast"},
    {424, {0, 0, 0, 0}, "user once a battle; acts again"},
    {435, {0, 25, 0, 0}, "soon again: first turn"},
    {439, {0, 0, 0, 0}, "user flg2+4 #39:2"},
    {442, {0, 0, 0, 0}, "other element+2"},
    {445, {0, 0, 0, 0}, "user flg2+2000000 #40:2; foe flg3+4000000 #45:99"},
    {459, {0, 0, 0, 0}, "foe MND-10 state-8 #11:0"},
    {463, {0, 0, 0, 0}, "user flg2+100000 #42:2"},
    {470, {0, 0, 0, 0}, "user flg2+20000000 #44:2"},
    {472, {0, 0, 100, 0}, "foe flg3+800 #15:2"},
    {480, {0, 0, 0, 0}, "foe element+5"},
    {481, {0, 100, 0, 0}, "foe DEF+10 MND-10 falls state-48 flg+20 flg3-401000 #9:0 #11:0 moves to -1"},
    {489, {0, 0, 0, 0}, "foe flg3+20000000 #46:99"},
    {491, {0, 0, 0, 0}, "user flg2+2000 #47:2"},
    {495, {0, 200, 0, 0}, "foe DEF-20 state+10e00 #1:5 #2:2 #4:3 #5:5 #9:5"},
    {497, {0, 0, 200, 0}, "foe state+8000 #6:5"},
    {499, {0, 0, 200, 0}, "foe state+8600 #1:5 #2:2 #6:5"},
};

TEST(SkillEffects, OfHelpingSkillsChangeWhatTheyShould)
{
    for (const Case& c : helping)
        EXPECT_EQ(run(c, skill_type::support, ally, support_effect), c.changed) << "effect " << c.kind;
}

TEST(SkillEffects, OfHostileSkillsChangeWhatTheyShould)
{
    for (const Case& c : hostile)
        EXPECT_EQ(run(c, skill_type::physical, foe, offence_effect), c.changed) << "effect " << c.kind;
}

// Each skill of the table whose effects belong to no row is read elsewhere: as it strikes, or after its action.
TEST(SkillEffects, HaveARowOrAreReadElsewhere)
{
    const std::set<int> elsewhere{24,  38,  49,  63,  74,  92,  118, 120, 137, 165, 210, 230, 243, 257,
                                  301, 330, 336, 358, 363, 366, 372, 374, 417, 431, 446, 452, 478, 498};
    for (int number = 0; number < std::ssize(skill_data_tbl); ++number) {
        const Skill& skill = skill_data(number);
        if (skill.type == skill_type::passive) continue;
        const auto find = skill.type > skill_type::hindrance ? support_effect : offence_effect;
        for (const int kind : {skill.effect, skill.effect2})
            EXPECT_TRUE(kind == -1 || find(kind) || elsewhere.contains(kind)) << kind << " of skill " << number;
    }
}

TEST(SkillEffects, LowerOneStatOrUpToFour)
{
    for (const auto& [value3, most] : {std::pair(99, 1), {0, 3}}) {
        std::set<int> counts;
        for (int seed = 1; seed < 60; ++seed) {
            BattleGame battle;
            set_seed(battle.game, 0, seed);
            const Skill skill{.value = 15, .value3 = static_cast<short>(value3)};
            SkillRun effect{.game = battle.game, .actor = user, .target = foe, .skill = skill};
            offence_effect(skill_effect::some_down)->run(effect);
            const int lowered = battle.game.btl_chr_stat[foe] & status::any_down;
            counts.insert(std::popcount(static_cast<unsigned>(lowered)));
        }
        EXPECT_EQ(*counts.begin(), 1);
        EXPECT_GE(*counts.rbegin(), most);
        EXPECT_TRUE(most > 1 || counts.size() == 1);
    }
}

}
