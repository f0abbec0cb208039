// Guards the tables of battles: what one of them says about an id must hold in the others.
#include "core/text.h"
#include "data/dolls.h"
#include "data/skills.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <set>

namespace {

int half_widths(std::u16string_view text)
{
    int halves = 0;
    for (char16_t c : text) halves += c < 0x80 || (c >= 0xff61 && c <= 0xff9f) ? 1 : 2;
    return halves;
}

bool has_effect(const Skill& skill, int effect) { return skill.effect == effect || skill.effect2 == effect; }

}

TEST(ContentBattle, skills_are_what_their_id_range_says)
{
    constexpr int first_role[] = {1, 1, 1, 8, 12, 20}, other_role[] = {1, 4, 8, 12, 16, 20};
    for (int id = 0; id < 557; ++id) {
        SCOPED_TRACE(id);
        const Skill& skill = skill_data(id);
        const bool passive = skill.type == skill_type::passive;
        if (id < 240) {
            const bool first = id / 6 % 10 == 0;
            EXPECT_EQ(skill.level, (first ? first_role : other_role)[id % 6]);
            EXPECT_EQ(passive, id % 6 == 4 || (id % 6 == 2 && !first));
        } else if (id < 344) {
            EXPECT_TRUE(skill.level >= 1 && skill.level <= 4);
        }
        EXPECT_EQ(skill.cool_time == 0, passive || (id >= 344 && id < 350));
        EXPECT_EQ(skill.element & (skill.element - 1), 0) << "one element";
        const bool many = skill.type >= skill_type::magic_hits && skill.type <= skill_type::physical_random;
        EXPECT_TRUE(many ? skill.hits > 1 : skill.hits == 1);
        EXPECT_TRUE(skill.power > 0 || skill.type > skill_type::last_damage);
        EXPECT_TRUE(skill.value3 > 0 || !has_effect(skill, skill_effect::more_hits));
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
        {13, u"[魔法･召喚]空いているマスに疑似餌を呼び出す", u""},
        {66, u"[物理･無]隣接する味方のＨＰを癒力７５０％で回復", u""},
        {139, u"[物理･無]隣接する味方のターンが０.２５ターン早く来る", u""},
        {240, u"[パッシブ]自身のＳＴＲが増加", u""},
        {344, u"[魔法･木]敵全員に威力１０００％の攻撃", u"特殊効果:自身のＬＶが高いほど威力がアップ"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(skill_setumei(c.skill, 0), c.first) << c.skill;
        EXPECT_EQ(skill_setumei(c.skill, 1), c.second) << c.skill;
    }
    std::map<std::u16string, int> tags;
    for (int id = 0; id < described_skills; ++id) {
        SCOPED_TRACE(id);
        const std::u16string lines[] = {skill_setumei(id, 0), skill_setumei(id, 1)};
        ++tags[lines[0].substr(0, lines[0].find(u']') + 1)];
        EXPECT_GT(lines[0].size(), lines[0].find(u']') + 1) << "an effect without a sentence";
        for (const std::u16string& line : lines) {
            EXPECT_LE(line.size(), 45u);
            EXPECT_LE(half_widths(line), id < 344 ? 88 : 84);
            EXPECT_EQ(line.find_first_of(u"{}"), line.npos);
        }
    }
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
