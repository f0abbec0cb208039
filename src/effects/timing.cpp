/*
 * Reads which effects belong to skills and items and when their hits count, and answers by number.
 * Reading fills two tables of fixed length, first with the default entry and then with the entries
 * that have a number of their own. GetSkillData treats them as one row, skills first, and
 * wait_of_hit works on the entry it returns.
 */
#include "effects/timing.h"

#include "data/skills.h"
#include "engine/services.h"

#include <toml++/toml.h>

namespace {

constexpr std::size_t items = 600; // numbers of items stay below

// What is no number becomes 0 and keeps its place, so later waits do not move up to another hit.
std::vector<int> numbers(const toml::node_view<const toml::node>& list)
{
    std::vector<int> all;
    if (const toml::array* array = list.as_array())
        for (const toml::node& number : *array) all.push_back(number.value_or(0));
    return all;
}

// Changes nothing unless there are exactly two entries.
bool read_pair(const toml::node_view<const toml::node>& pair, int& effect, int& wait)
{
    const std::vector<int> both = numbers(pair);
    if (both.size() != 2) return false;
    effect = both[0], wait = both[1];
    return true;
}

SkillWorkData read_one(const toml::table& table)
{
    SkillWorkData data;
    if (const toml::array* chain = table["chain"].as_array())
        for (std::size_t i = 0; i < chain->size(); ++i)
            if (EffectAnimeLinkData link; read_pair(table["chain"][i], link.efeID, link.wait))
                data.anime_link.push_back(link);
    // If a table has both, "damage" wins, because it comes second.
    for (const auto& [name, type] : {std::pair{"hits", EffectDamWaitType::Self}, {"damage", EffectDamWaitType::Auto}})
        if (table.contains(name)) data.damWaitType = type, data.damWait = numbers(table[name]);
    // wait_of_hit reads the first two waits unasked for Auto, so there must be two.
    data.damWait.resize(std::max<std::size_t>(data.damWait.size(), 2));
    data.randomFlag = read_pair(table["each"], data.randomEfeID, data.randomEfeWait);
    data.ranEndFlag = read_pair(table["last"], data.ranEndEfeID, data.ranEndEfeWait);
    return data;
}

std::vector<SkillWorkData> read_all(const toml::node_view<const toml::node>& list, std::size_t count)
{
    std::vector<SkillWorkData> all(count);
    const toml::table* const table = list.as_table();
    if (!table) return all;
    // An entry of its own replaces the default as a whole; what it leaves out is not filled in
    // from there.
    if (const toml::table* usual = (*table)["default"].as_table()) std::ranges::fill(all, read_one(*usual));
    for (const auto& [key, value] : *table)
        if (const auto number = static_cast<std::size_t>(std::atoi(std::string(key.str()).c_str()));
            key.str() != "default" && number < count && value.is_table())
            all[number] = read_one(*value.as_table());
    return all;
}

}

int SkillWorkData::wait_of_hit(int hit) const
{
    // Waits of 20 and 5 give hit 3 a wait of 20 + 3 * 5 = 35. With Self each hit has its own, and
    // one outside the list gets 0.
    if (damWaitType == EffectDamWaitType::Auto) return damWait[0] + hit * damWait[1];
    const bool known = damWaitType == EffectDamWaitType::Self && hit >= 0 && hit < static_cast<int>(damWait.size());
    return known ? damWait[static_cast<std::size_t>(hit)] : 0;
}

const SkillWorkData& EffectWorkTable::GetSkillData(int index) const
{
    static const SkillWorkData nothing;
    // A negative index becomes a huge one and ends at the empty entry, which is static so that the
    // reference stays valid.
    const auto at = static_cast<std::size_t>(index);
    if (at < skills.size()) return skills[at];
    return at - skills.size() < items.size() ? items[at - skills.size()] : nothing;
}

EffectWorkTable EffectWorkTable::read(std::string_view text)
try {
    const toml::table all = toml::parse(text);
    // The colons are needed: inside this struct plain items means the list of entries, not the
    // number 600.
    return {read_all(all["skills"], skill_data_tbl.size()), read_all(all["items"], ::items)};
} catch (const toml::parse_error& error) {
    engine::log_once("efe/work: " + std::string(error.description()));
    return {};
}

EffectWorkTable EffectWorkTable::read(const engine::Assets& assets)
{
    const auto file = assets.read("efe/work", engine::AssetKind::record);
    return read(file ? std::string_view(reinterpret_cast<const char*>(file->data()), file->size())
                     : std::string_view());
}
