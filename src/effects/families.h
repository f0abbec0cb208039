// What the numbered effects do. Many numbers share a family, and a family is a line of time, as the data set has it.
#pragma once

#include "engine/assets.h"
#include "engine/math.h"

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct EffectStep {
    // all: the middle of the target's side; sky: above it; panels: behind those of the party, in its middle
    enum class On { target, ground, head, weapon, actor, hand, victim, all, sky, panels };
    float at = 0, lasts = 0; // seconds
    const struct EffectWord* word = nullptr;
    std::string what; // a name: of a spray, a place, a motion ...
    float number = 0;
    engine::Vec4 colour{1};
    On on = On::target;
    std::optional<On> from; // flies from there
    float size = 1, power = 1, flicker = 0;
};

// Where an effect shows itself that belongs to several cells at once: from the cell at which the action aims.
enum class EffectHoseiType {
    None, // where the target is
    EHOSEI_TATE,
    EHOSEI_YOKO,
    EHOSEI_WCENTER,
    EHOSEI_CCENTER,
    EHOSEI_CCENTER2,
    EHOSEI_TATE2,
    EHOSEI_YOKO2,
    EHOSEI_2x2CEN,
    EHOSEI_1x2CEN,
    EHOSEI_2x1CEN,
    EHOSEI_KIJYUN,
};

struct EffectFamily {
    std::string name;
    float seconds = 0; // it counts as running so long, whatever its sparks do; 0: until somebody ends it
    EffectHoseiType place = EffectHoseiType::None;
    bool at_place = false;         // and not where its target stands
    std::vector<EffectStep> steps; // by time
};

class EffectFamilies {
public:
    explicit EffectFamilies(const engine::Assets& assets);                                 // reads all of them once
    EffectFamilies(std::string_view text, std::span<const struct EffectWord> known_words); // as a file holds it
    const EffectFamily* of(int number) const; // none for a number that shows nothing
    const EffectFamily* named(std::string_view name) const;

private:
    void read(std::string_view text, std::span<const struct EffectWord> known_words);
    std::map<std::string, EffectFamily, std::less<>> families_;
    std::map<int, const EffectFamily*> by_number_;
};

engine::Vec4 read_colour(std::string_view text); // "#RRGGBBAA"; white for anything else
