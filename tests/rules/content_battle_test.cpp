// Guards the tables of battles: what one of them says about an id must hold in the others.
#include "core/text.h"
#include "data/auto_battle.h"
#include "data/battle_grid.h"
#include "data/battle_texts.h"
#include "data/bestiary.h"
#include "data/dolls.h"
#include "data/elements.h"
#include "data/encounters.h"
#include "data/enemies.h"
#include "data/enemy_groups.h"
#include "data/enemy_models.h"
#include "data/enemy_thinking.h"
#include "data/skills.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <set>
#include <vector>

namespace {

// Measures a line in half-width columns: ASCII and the half-width forms from 0xff61 to 0xff9f take
// one, everything else two. The tag [物理･斬] comes to 9, as its dot is a half-width one.
int half_widths(std::u16string_view text)
{
    int halves = 0;
    for (char16_t c : text) halves += c < 0x80 || (c >= 0xff61 && c <= 0xff9f) ? 1 : 2;
    return halves;
}

// The range is tested first, so -1 and other ids outside the table never reach it. An empty name
// marks an unused id.
bool is_monster(int id) { return id >= 0 && id < monster_count && !monster_name_tbl[id].empty(); }

// The cells under an enemy that stands on this one.
std::vector<int> footprint(int size, int cell)
{
    // Adding 3 goes one row deeper. Nothing is cut at the edge: two_deep on cell 7 gives 7 and 10,
    // and the caller has to check for cells of 9 and above.
    switch (size) {
    case enemy_size::two_deep: return {cell, cell + 3};
    case enemy_size::lane: return {cell, cell + 3, cell + 6};
    case enemy_size::whole_grid: return {0, 1, 2, 3, 4, 5, 6, 7, 8};
    }
    return {cell};
}

}

TEST(ContentBattle, skills_are_what_their_id_range_says)
{
    // Below 240, ids come in sixes, one six to a role, and every tenth six, beginning with id 0,
    // uses the first table. Skill 7 is place 1 of the second six and needs level 4; skill 63 is
    // place 3 of the eleventh, a first role again, and needs level 8.
    constexpr int first_role[] = {1, 1, 1, 8, 12, 20}, other_role[] = {1, 4, 8, 12, 16, 20};
    for (int id = 0; id < 557; ++id) {
        SCOPED_TRACE(id);
        const Skill& skill = skill_data(id);
        const bool passive = skill.type == skill_type::passive;
        if (id < 240) {
            const bool first = id / 6 % 10 == 0;
            EXPECT_EQ(skill.level, first ? first_role[id % 6] : other_role[id % 6]);
            // Place 4 is passive in every six, place 2 only outside the first role: skill 2 is
            // active, skill 8 passive.
            EXPECT_EQ(passive, id % 6 == 4 || (id % 6 == 2 && !first));
        } else if (id < 344) {
            EXPECT_TRUE(skill.level >= 1 && skill.level <= 4);
        }
        EXPECT_EQ(skill.cool_time == 0, passive || (id >= 344 && id < 350));
        // Clearing the lowest set bit leaves 0 only if at most one was set: 4 & 3 is 0, but 6 & 5
        // is 4. No element at all passes too.
        EXPECT_EQ(skill.element & (skill.element - 1), 0) << "one element";
        // Relies on the order of the skill types: those from one end to the other strike more than
        // once, and the types up to last_damage need a power.
        const bool many = skill.type >= skill_type::magic_hits && skill.type <= skill_type::physical_random;
        EXPECT_TRUE(many ? skill.hits > 1 : skill.hits == 1);
        EXPECT_TRUE(skill.power > 0 || skill.type > skill_type::last_damage);
        EXPECT_TRUE(skill.value3 > 0 || !skill.has(skill_effect::more_hits));
    }
    EXPECT_EQ(skill_data(557).name, skill_data(skill_of_empty_slot).name);
}

// Screens, rules and the drawing of lists count on these names.
TEST(ContentBattle, skills_have_names_of_their_own)
{
    std::set<std::u16string_view> seen;
    std::set<int> stat_passives;
    for (const StatSkill& stat : stat_skills) stat_passives.insert(stat.skill);
    for (int id = 0; id < 557; ++id) {
        const std::u16string_view name = skill_name_tbl[id];
        EXPECT_TRUE(name.size() >= 2 && name.size() <= 12) << id;
        // The insertion runs first, so passives are recorded too. Only they may share a name, as
        // theirs is built from stat and value alone.
        EXPECT_TRUE(seen.insert(name).second || stat_passives.contains(id)) << id;
    }
    constexpr std::u16string_view words[] = {u"ＨＰ", u"", u"ＳＴＲ", u"ＶＩＴ", u"ＩＮＴ", u"ＳＰＤ"};
    for (const StatSkill& stat : stat_skills)
        EXPECT_EQ(skill_name_tbl[stat.skill],
                  std::u16string(words[stat.stat]) + u"＋" + get_str_large_numL(skill_data(stat.skill).value, 0));
    EXPECT_EQ(skill_name_tbl[478], u"様子を見ている");
    EXPECT_EQ(skill_name_tbl[226], u"ディナータイム") << "a message of the battle names it";
}

TEST(ContentBattle, descriptions_open_with_the_class_and_element_of_the_skill)
{
    const struct {
        int skill;
        std::u16string_view first, second;
    } cases[] = {
        {1, u"[物理･斬]敵１体に威力３０％の攻撃を６回", u"特殊効果:自身のＳＰＤを１ランクアップ"},
        {7, u"[魔法･火]味方２ｘ２マスのＤＥＦとＭＮＤを１ランクアップ", u""},
        {12, u"[物理･射]敵横一列に威力１３０％の攻撃", u"特殊効果:ねらった敵へのダメージが２５％アップ"},
        {13, u"[魔法･召喚]空いているマスに疑似餌を呼び出す", u"敵の攻撃を６５％の確率で引き付ける"},
        {66, u"[物理･無]隣接する味方のＨＰを癒力７５０％で回復", u""},
        {139, u"[物理･無]隣接する味方のターンが０.２５ターン早く来る", u""},
        {240, u"[パッシブ]自身のＳＴＲが増加", u""},
        {344, u"[魔法･木]敵全員に魔力１０００％の攻撃", u"特殊効果:自身のＬＶが高いほど威力がアップ"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(skill_setumei(c.skill, 0), c.first) << c.skill;
        EXPECT_EQ(skill_setumei(c.skill, 1), c.second) << c.skill;
    }
    std::map<std::u16string, int> tags;
    for (int id = 0; id < described_skills; ++id) {
        SCOPED_TRACE(id);
        const std::u16string lines[] = {skill_setumei(id, 0), skill_setumei(id, 1)};
        // A line without a closing bracket yields npos + 1, which is 0, and so an empty tag that
        // would upset the count of 16 below.
        ++tags[lines[0].substr(0, lines[0].find(u']') + 1)];
        EXPECT_GT(lines[0].size(), lines[0].find(u']') + 1) << "an effect without a sentence";
        for (const std::u16string& line : lines) {
            EXPECT_LE(line.size(), 45u);
            EXPECT_LE(half_widths(line), id < 344 ? 88 : 84);
            EXPECT_EQ(line.find_first_of(u"{}"), line.npos);
        }
    }
    // Fixed totals: moving a described skill to another class or element means changing them.
    EXPECT_EQ(tags.size(), 16u);
    EXPECT_EQ(tags[u"[パッシブ]"], 136);
    EXPECT_EQ(tags[u"[魔法･召喚]"], 12);
    EXPECT_EQ(tags[u"[物理･斬]"], 23);
}

TEST(ContentBattle, dolls_are_summoned_and_act_with_skills_that_exist)
{
    std::set<int> summoned;
    for (const Skill& skill : skill_data_tbl)
        if (skill.effect == skill_effect::summon) summoned.insert(skill.value);
    EXPECT_EQ(summoned.size(), 24u) << "all but the two cats";
    for (const Doll& doll : hitogataStatusTbl)
        EXPECT_TRUE(!doll.uses_skill || skill_data(doll.skill).type != skill_type::passive);
}

TEST(ContentBattle, the_automatic_battle_knows_skills_that_do_what_it_wants)
{
    const auto all_are = [](const auto& skills, int type) {
        return std::all_of(skills.begin(), skills.end(), [&](int id) { return skill_data(id).type == type; });
    };
    EXPECT_TRUE(all_are(hp_heal_skl_tbl_num, skill_type::heal));
    EXPECT_TRUE(all_are(zen_hp_heal_skl_tbl, skill_type::heal));
    for (int id : {revival_skl_tbl[0], revival_skl_tbl[1], zen_revival_skl_tbl[0]})
        EXPECT_EQ(skill_data(id).effect, skill_effect::revive);
    for (const UsefulSkill& useful : support_skills) {
        const Skill& skill = skill_data(useful.skill);
        EXPECT_EQ(skill.type, skill_type::support) << useful.skill;
        // Equality works both ways: a skill for the user alone must be listed under oneself, and
        // no other skill may be. The same holds for neighbours.
        EXPECT_EQ(skill.range == skill_range::user, useful.receiver == UsefulSkill::oneself) << useful.skill;
        EXPECT_EQ(skill.range == skill_range::neighbours, useful.receiver == UsefulSkill::neighbour) << useful.skill;
    }
    for (const UsefulSkill& useful : hindering_skills) EXPECT_EQ(skill_data(useful.skill).type, skill_type::hindrance);
}

TEST(ContentBattle, monsters_have_a_name_a_look_and_a_place_in_the_bestiary)
{
    const std::set<int> listed(mon_zukan_narabi_tbl2.begin(), mon_zukan_narabi_tbl2.end());
    for (int id = 0; id < monster_count; ++id) {
        SCOPED_TRACE(id);
        const Monster& monster = monster_dat_tbl2[id];
        EXPECT_LE(monster_name_tbl[id].size(), 11u);
        // Ids from 400 on may have a name but stay out of the bestiary; the trial monsters below
        // are among them.
        EXPECT_EQ(listed.contains(id), is_monster(id) && id < 400);
        EXPECT_EQ(monster.level > 1, is_monster(id));
        EXPECT_LT(monster.model(), enemy_models);
        EXPECT_LT(monster.colour(), 20);
    }
    for (int rank = 0; rank < 5; ++rank) EXPECT_EQ(monster_name_tbl[192 + rank], hako_name_tbl[rank]);
    // Elements 1 to 7 belong to monsters 400 to 406, each weak to the element in its name.
    for (int element = 1; element < 8; ++element) {
        EXPECT_EQ(monster_name_tbl[399 + element], u"お試し：" + std::u16string(zokuNameTbl[element]));
        EXPECT_EQ(monster_dat_tbl2[399 + element].weakness, element);
    }
    EXPECT_EQ(monster_data(407).image, monster_data(0).image);
}

TEST(ContentBattle, skills_of_monsters_exist_and_leave_no_gaps)
{
    for (int id = 0; id < 401; ++id) {
        const auto& set = monster_skill_tbl[id];
        // If the set is full, this is its end and the first check has nothing to look at.
        // Otherwise only no_skill may follow, and only 350 to 556 may come before.
        const auto end = std::find(set.begin(), set.end(), no_skill);
        EXPECT_TRUE(std::all_of(end, set.end(), [](int skill) { return skill == no_skill; })) << id;
        EXPECT_TRUE(std::all_of(set.begin(), end, [](int skill) { return skill >= 350 && skill < 557; })) << id;
        EXPECT_TRUE(set[0] == no_skill || is_monster(id)) << id;
    }
}

TEST(ContentBattle, groups_consist_of_monsters_that_find_room)
{
    for (int id = 0; id < random_groups; ++id) {
        SCOPED_TRACE(id);
        const RandomGroup& group = monster_group_tbl[id];
        EXPECT_TRUE(1 <= group.least && group.least <= group.most && group.most <= 9);
        // The comparison only puts monsters before empty entries, so sorted means that no monster
        // follows a -1: 5, -1, 7 fails, while 7, 5, -1 passes.
        EXPECT_TRUE(
            std::is_sorted(group.monsters.begin(), group.monsters.end(), [](int a, int b) { return a >= 0 && b < 0; }));
        for (int monster : group.monsters) EXPECT_TRUE(monster == -1 || is_monster(monster)) << monster;
        const auto& met = group.monsters;
        EXPECT_TRUE(group.limited == -1 || std::find(met.begin(), met.end(), group.limited) != met.end());
    }
    for (int id = random_groups; id < group_count; ++id) {
        SCOPED_TRACE(id);
        const Formation& formation = formation_tbl[id - random_groups];
        // Eight empty cells mean a single monster, which is excused from the check of the cells
        // under it.
        const bool alone = std::count(formation.begin(), formation.end(), -1) == 8; // stands where it fits
        std::set<int> taken;
        for (int cell = 0; cell < 9; ++cell) {
            if (formation[cell] == -1) continue;
            ASSERT_TRUE(is_monster(formation[cell]));
            // The insertion fails on a cell that an earlier monster covers, so overlaps show up.
            // The bound comes first and keeps cells outside the grid out of the set.
            for (int under : footprint(monster_data(formation[cell]).size, cell))
                EXPECT_TRUE(alone || (under < 9 && taken.insert(under).second)) << formation[cell];
        }
    }
}

TEST(ContentBattle, encounter_areas_draw_from_random_groups)
{
    for (const EncounterArea& area : encounter_area_data) {
        SCOPED_TRACE(testing::Message() << "level " << area.level);
        EXPECT_TRUE(area.groups.size() == 1 || area.groups.size() == 7);
        EXPECT_EQ(area.gauge == -1, area.lure_areas.empty());
        EXPECT_LT(area.bestiary_area, bestiary_areas);
        for (int group : area.groups) EXPECT_LT(group, 92) << "the others are fillers";
    }
}

TEST(ContentBattle, thinking_always_comes_to_an_end)
{
    // With 100 at the end, a roll in per cent cannot run past the last entry.
    for (const EnemyChances& chances : btl_emy_act_tbl) EXPECT_EQ(chances[chances.size() - 1].chance, 100);
    for (std::size_t id = 0; id < btl_emy_thk_tbl.size(); ++id) {
        SCOPED_TRACE(id);
        const ThinkProgram& program = btl_emy_thk_tbl[id];
        const ThinkRule& last = program[program.size() - 1];
        // The last rule must fit any situation. Its action has to be a row of btl_emy_act_tbl,
        // because the loop below accepts numbers up to 100 only as such.
        EXPECT_TRUE(last.condition == ThinkRule::always && last.action <= 100 && last.limit == 0);
        for (const ThinkRule& rule : program) {
            EXPECT_TRUE(rule.action < std::ssize(btl_emy_act_tbl) || rule.action > 100);
            EXPECT_TRUE(rule.condition != ThinkRule::every_turns || rule.parameter > 0) << "divides by it";
            // 350 is where the skills of monsters begin, as the test of their skill sets has it.
            EXPECT_TRUE(rule.action != ThinkRule::use_skill || rule.value >= 350);
        }
    }
}
