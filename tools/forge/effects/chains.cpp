/*
 * Turns the skill and item tables into TOML: which effects to play, when they start and when the
 * damage counts. write_chains walks both tables, leaving out passive skills and items whose marker
 * is -1. write_skill sorts a skill by type, id and level, picks its main family and lets Chain
 * collect pairs of effect number and start. Starts are in hundredths of a second, damage times in
 * steps, sixty to the second. Families are looked up by name with at(), so a name used here must
 * exist among them, or the lookup throws std::out_of_range.
 */
#include "chains.h"

#include "data/items.h"
#include "data/skills.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <sstream>

namespace {

constexpr int first_divine = 344, last_divine = 349;
constexpr int heroes = 350; // skills below belong to them: what they do with their bodies is part of the effect
constexpr int mastery = 20; // the level that teaches a role's last skill
constexpr int first_sublimation = 240, high_sublimation = 3;

struct Element {
    int bit;
    const char *blow, *great;
};

// The first matching bit wins, so a skill of both fire and slash counts as fire. The last row has
// no bit and takes whatever is left, so it must stay last.
const Element& element_of(const Skill& skill)
{
    static constexpr Element elements[] = {
        {skill_element::fire, "fire", "great_fire"},       {skill_element::water, "water", "great_water"},
        {skill_element::wood, "wood", "great_wood"},       {skill_element::rock, "rock", "great_rock"},
        {skill_element::slash, "slash", "great_slash"},    {skill_element::shoot, "shoot", "great_shot"},
        {skill_element::strike, "strike", "great_strike"}, {0, "magic", "great_magic"}};
    for (const Element& element : elements)
        if (skill.element & element.bit || element.bit == 0) return element;
    return elements[0];
}

bool strikes_often(const Skill& skill)
{
    // Relies on the order of the skill types: whatever lies from magic_hits to physical_random
    // counts as several hits.
    return skill.type >= skill_type::magic_hits && skill.type <= skill_type::physical_random;
}

// What enemies do without an element is a blow or a spell.
const char* blow_of(int id, const Skill& skill, const Element& element)
{
    const bool bare = skill.element == skill_element::plain && BtlSkillModeGet(id) == physical_skill_command;
    return !bare ? element.blow : strikes_often(skill) ? "flurry_of_a_foe" : "enemy_blow";
}

bool is_great(int id, const Skill& skill)
{
    // Ids 240 to 343 are measured by a level of their own, 3; 344 to 349 are great at any level,
    // and the others from 20 on. Level 5 is thus great for id 300 but not for id 200.
    if (id >= first_sublimation && id < first_divine) return skill.level >= high_sublimation;
    return id >= first_divine && id <= last_divine ? true : skill.level >= mastery;
}

// A word about the one or the other effect of a skill, where it says more than its kind.
template <std::size_t n>
const char* told_by_effect(const Skill& skill, const std::pair<skill_effect::Kind, const char*> (&families)[n])
{
    // The whole table is tried for the first effect before the second gets its turn, so a skill
    // that revives first and shields second counts as a revival.
    for (const skill_effect::Kind effect : {skill.effect, skill.effect2})
        for (const auto& [own, family] : families)
            if (own == effect) return family;
    return nullptr;
}

const char* help_of(const Skill& skill)
{
    static constexpr std::pair<skill_effect::Kind, const char*> families[] = {
        {skill_effect::summon, "doll"},           {skill_effect::copy_doll, "doll"},
        {skill_effect::revive, "revive"},         {skill_effect::wait_revive, "revive"},
        {skill_effect::heal_or_revive, "revive"}, {skill_effect::barrier, "shield"},
        {skill_effect::magic_barrier, "shield"},  {skill_effect::physical_barrier, "shield"},
        {skill_effect::reflect_magic, "shield"},  {skill_effect::reflect_physical, "shield"},
        {skill_effect::cover_allies, "shield"},   {skill_effect::cure_ailments, "cure"},
        {skill_effect::cure_everything, "cure"},  {skill_effect::next_turn_now, "hurry"},
        {skill_effect::hurry, "hurry"},           {skill_effect::doll_turn_now, "hurry"},
        {skill_effect::cut_cool_time, "vigour"}};
    // The effects are asked before the type, so a healing skill that also revives shows "revive"
    // and its level no longer matters.
    if (const char* family = told_by_effect(skill, families)) return family;
    if (skill.type != skill_type::heal) return "support";
    return skill.level >= mastery ? "great_heal" : "heal";
}

// Null when neither effect is in the table; write_skill then falls back on "hindrance".
const char* ailment_of(const Skill& skill)
{
    static constexpr std::pair<skill_effect::Kind, const char*> families[] = {
        {skill_effect::poison, "poison"}, {skill_effect::paralysis, "paralysis"}, {skill_effect::seal, "silence"},
        {skill_effect::frozen, "frozen"}, {skill_effect::frostbite, "frostbite"}, {skill_effect::curse, "curse"},
        {skill_effect::flinch, "flinch"}};
    return told_by_effect(skill, families);
}

// How a hero goes about it; the blow follows so many hundredths of a second later.
struct Approach {
    const char* family;
    int until_blow;
};

Approach approach_of(int id, const Skill& skill)
{
    static constexpr Approach with_a_weapon[] = {{"lunge", 32}, {"through", 30}, {"leap", 42}};
    const bool physical = BtlSkillModeGet(id) == physical_skill_command;
    // A foe's spell has no approach: the null family tells write_skill to add nothing and to lose
    // no time.
    if (id >= heroes) return physical ? Approach{"step_of_a_foe", 22} : Approach{nullptr, 0};
    if (!physical) return {"speaks_magic", 20};
    if (skill.element & skill_element::shoot) return {"takes_aim", 26};
    // The id picks the move, so a skill keeps the same one on each run: 100 % 3 is 1, which gives
    // "through" and a blow 30 hundredths later.
    return with_a_weapon[id % 3];
}

// Collects the effects of one skill as the text of a TOML array. The sign tells the aim: family 12
// once at 0 and family 30 on each target at 95 become [[-12, 0], [30, 95]]. It keeps a reference
// to the families, which must outlive it.
class Chain {
public:
    explicit Chain(const Families& families) : families_(families) {}
    void once(const char* family, int at) { add(-number(family), at); } // for all targets together
    void on_each(const char* family, int at) { add(number(family), at); }
    int number(const char* family) const { return families_.at(family).number; }
    std::string text() const { return '[' + text_ + ']'; }

private:
    void add(int effect, int at)
    {
        text_ += (text_.empty() ? "[" : ", [") + std::to_string(effect) + ", " + std::to_string(at) + ']';
    }
    const Families& families_;
    std::string text_;
};

// Gives the first family, in order of name, that lists the skill, or null. The pointer leads into
// the map's own key and lasts as long as that entry.
const char* family_naming(const Families& families, int skill)
{
    for (const auto& [name, family] : families)
        if (std::ranges::find(family.skills, skill) != family.skills.end()) return name.c_str();
    return nullptr;
}

void write_skill(const Families& families, int id, std::ostream& out)
{
    const Skill& skill = skill_data_tbl[std::size_t(id)];
    const bool helps = skill.type == skill_type::heal || skill.type == skill_type::support,
               hinders = skill.type == skill_type::hindrance, divine = id >= first_divine && id <= last_divine,
               great = !helps && !hinders && is_great(id, skill);
    const char* const ailment = helps ? nullptr : ailment_of(skill);
    const Element& element = element_of(skill);
    const char* const blow = blow_of(id, skill, element);
    const char* const own = family_naming(families, id);
    // A family that lists this skill by number goes before all other rules, even for a great or a
    // helping skill.
    const char* const main = own       ? own
                             : helps   ? help_of(skill)
                             : hinders ? (ailment ? ailment : "hindrance")
                             : great   ? element.great
                                       : blow;
    Chain chain(families);
    int begins = 0;
    if (divine) {
        chain.once(helps ? "divine_help" : "divine", 0);
        begins = helps ? 450 : 170; // whom it helps must be back
    } else {
        if (great) chain.once("gathers_all", 0), begins = 95;
        const Approach approach = approach_of(id, skill);
        // A great spell has already spent its time on gathering, so the speaking is left out. The
        // string_view makes this a comparison of letters instead of addresses.
        if (approach.family && !(great && approach.family == std::string_view("speaks_magic"))) {
            chain.once(approach.family, begins);
            begins += approach.until_blow;
        }
    }
    constexpr int between_hits = 9; // steps
    // Seconds times 60 and hundredths times 0.6 both give steps. A foe's blow with a hit of 0.3
    // after an approach of 22 counts at 18 + 13.2, rounded to 31.
    const int hit = int(std::lround(families.at(main).hit * 60 + begins * 0.6));
    const bool often = strikes_often(skill);
    // Skills of several hits leave their blow out of the chain; it is written below as "each" and
    // "last".
    if (!often) families.at(main).for_all ? chain.once(main, begins) : chain.on_each(main, begins);
    out << "[skills." << id << "]\nchain = " << chain.text() << "\ndamage = [" << hit << ", " << between_hits << "]\n";
    if (!often) return;
    // The repeated hits show the ordinary blow even if the skill is great; the great one is kept
    // for the last hit.
    const char* const each = own ? own : blow;
    out << "each = [" << chain.number(each) << ", " << std::lround(families.at(each).hit * 60) << "]\n";
    if (great) out << "last = [" << chain.number(element.great) << ", 0]\n";
}

const char* family_of(const BattleItem& item)
{
    static constexpr std::pair<int, const char*> families[] = {
        {battle_item::summon_doll, "doll"},         {battle_item::revive_at, "revive"},
        {battle_item::medicine_full, "great_heal"}, {battle_item::medicine_half, "great_heal"},
        {battle_item::restore_hp, "heal"},          {battle_item::cure_ailments, "cure"},
        {battle_item::cut_cool_time, "vigour"},     {battle_item::act_orbs, "orb_charged"},
        {battle_item::charge_divine, "acts_again"}, {battle_item::open_shell, "rock"},
        {battle_item::drop_boost, "coins"}};
    // This compares the whole value, so it has to come before the search bit by bit.
    if (item.effect == battle_item::special) return item.waiting_revive > 0 ? "revive" : "flinch";
    // The order of the rows decides between several bits: an item that both revives and restores
    // shows "revive".
    for (const auto& [bit, family] : families)
        if (item.effect & bit) return family;
    return "support";
}

}

void write_chains(const Families& families, const std::filesystem::path& path)
{
    std::ofstream out(path);
    for (int id = 0; id < int(skill_data_tbl.size()); ++id)
        if (skill_data_tbl[std::size_t(id)].type != skill_type::passive) write_skill(families, id, out);
    // The place in the table is the item's number. Items have no approach, so their effect starts
    // at 0 on each target; the 9 steps between hits are the same as for skills.
    for (std::size_t item = 0; item < btlItemDataTbl.size(); ++item)
        if (btlItemDataTbl[item].marker != -1)
            out << "[items." << item << "]\nchain = [[" << families.at(family_of(btlItemDataTbl[item])).number
                << ", 0]]\ndamage = [18, 9]\n";
}
