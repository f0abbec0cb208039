/*
 * Turns a TOML text into effect families and answers lookups by number or by name. Each table at
 * the top of the text becomes a family; its steps are matched against a list of known words,
 * thinned out and sorted by time, and its numbers are then pointed at it. The families sit in a
 * map whose nodes do not move, so the pointers kept by number and handed out by both lookups hold
 * as long as this object does.
 */
#include "effects/families.h"

#include "effects/words.h"
#include "engine/services.h"

#include <algorithm>
#include <charconv>
#include <toml++/toml.h>

namespace {

// An empty or unknown name falls through to the target, so a step without "on" plays there.
EffectStep::On place_named(std::string_view name)
{
    using On = EffectStep::On;
    static constexpr std::pair<std::string_view, On> places[] = {
        {"ground", On::ground}, {"head", On::head}, {"weapon", On::weapon}, {"actor", On::actor},  {"hand", On::hand},
        {"victim", On::victim}, {"all", On::all},   {"sky", On::sky},       {"panels", On::panels}};
    for (const auto& [own_name, place] : places)
        if (own_name == name) return place;
    return On::target;
}

// The position in the list is the value of the enum, so both must keep the same order: "lane" is
// at 2 and gives EHOSEI_YOKO, "cell" at 11 gives EHOSEI_KIJYUN.
EffectHoseiType cells_named(std::string_view name)
{
    static constexpr std::string_view names[] = {"",
                                                 "rank",             // at the first cell of the aimed cell's rank
                                                 "lane",             // at the front of its lane
                                                 "stage",            // between the two sides
                                                 "side",             // in the middle of its side
                                                 "other side",       //
                                                 "two ranks",        // the same for what reaches over two of them
                                                 "two lanes",        //
                                                 "square",           //
                                                 "two cells across", //
                                                 "two cells deep",   //
                                                 "cell"};
    const auto found = std::ranges::find(names, name);
    return static_cast<EffectHoseiType>(found == std::end(names) ? 0 : found - names);
}

EffectStep read_step(const toml::table& table, std::span<const EffectWord> words)
{
    EffectStep step;
    const auto number = [&](const char* name, float otherwise) { return table[name].value_or(otherwise); };
    step.at = number("at", 0), step.lasts = number("for", 0);
    step.size = number("size", 1), step.power = number("power", 1), step.flicker = number("flicker", 0);
    step.on = place_named(table["on"].value_or(std::string_view()));
    // Without the key `from` stays empty and nothing flies; a key with an unknown name still
    // counts and means the target.
    if (const auto from = table["from"].value<std::string_view>()) step.from = place_named(*from);
    // If a step holds several known words, the one latest in `words` wins, whatever their order in
    // the text. The step keeps a pointer into `words`, which must therefore outlive the families.
    for (const EffectWord& word : words) {
        const auto value = table[word.name];
        if (!value) continue;
        step.word = &word;
        step.what = value.value_or(std::string());
        step.number = value.value_or(0.0f);
        step.colour = read_colour(step.what);
    }
    return step;
}

}

engine::Vec4 read_colour(std::string_view text)
{
    // Stays white when the length or the '#' is wrong. "#FF8000FF" becomes 1, 0.5, 0, 1, as red
    // sits in the highest byte.
    std::uint32_t rgba = 0xFFFFFFFF;
    if (text.size() == 9 && text[0] == '#') std::from_chars(text.data() + 1, text.data() + 9, rgba, 16);
    return engine::Vec4(rgba >> 24, rgba >> 16 & 255, rgba >> 8 & 255, rgba & 255) / 255.0f;
}

EffectFamilies::EffectFamilies(const engine::Assets& assets)
{
    if (const auto file = assets.read("efe/families", engine::AssetKind::record))
        read({reinterpret_cast<const char*>(file->data()), file->size()}, effect_words());
}

EffectFamilies::EffectFamilies(std::string_view text, std::span<const EffectWord> known_words)
{
    read(text, known_words);
}

void EffectFamilies::read(std::string_view text, std::span<const EffectWord> known_words)
try {
    // A syntax error is thrown before the first family is stored, so a broken text leaves both
    // maps empty and one line in the log.
    for (const auto& [key, value] : toml::parse(text)) {
        const toml::table* const table = value.as_table();
        if (!table) continue;
        EffectFamily& family = families_[std::string(key.str())];
        family.name = key.str();
        family.seconds = (*table)["seconds"].value_or(0.0f);
        family.place = cells_named((*table)["place"].value_or(std::string_view()));
        family.at_place = table->contains("place");
        if (const toml::array* steps = (*table)["steps"].as_array())
            for (const toml::node& step : *steps)
                if (step.is_table()) family.steps.push_back(read_step(*step.as_table(), known_words));
        std::erase_if(family.steps, [](const EffectStep& step) { return !step.word; });
        // Stable, so that steps with the same time keep the order in which they were written.
        std::ranges::stable_sort(family.steps, {}, &EffectStep::at);
        // A number listed by two families belongs to the one read last.
        if (const toml::array* numbers = (*table)["numbers"].as_array())
            for (const toml::node& number : *numbers) by_number_[number.value_or(-1)] = &family;
    }
} catch (const toml::parse_error& error) {
    engine::log_once("efe/families: " + std::string(error.description()));
}

const EffectFamily* EffectFamilies::of(int number) const
{
    const auto found = by_number_.find(number);
    return found == by_number_.end() ? nullptr : found->second;
}

const EffectFamily* EffectFamilies::named(std::string_view name) const
{
    const auto found = families_.find(name);
    return found == families_.end() ? nullptr : &found->second;
}
