// Which effects a skill or an item shows, and when its hits count, as the data set has it.
#pragma once

#include "engine/assets.h"

#include <map>
#include <string_view>
#include <vector>

struct EffectAnimeLinkData {
    int efeID; // below 0: once for an action, though all its targets ask for it
    int wait;  // hundredths of a second after the request; below 0: steps, whatever the request's own wait
};

enum class EffectDamWaitType { None, Self, Auto };

struct SkillWorkData {
    std::vector<EffectAnimeLinkData> anime_link;
    EffectDamWaitType damWaitType = EffectDamWaitType::None;
    std::vector<int> damWait;                    // steps: of each hit, or of the first and from one to the next
    bool randomFlag = false, ranEndFlag = false; // each hit shows an effect, the last one another
    int randomEfeID = 0, randomEfeWait = 0;      // steps before its hit
    int ranEndEfeID = 0, ranEndEfeWait = 0;      // steps after the last hit

    int wait_of_hit(int hit) const;
};

struct EffectWorkTable {
    std::vector<SkillWorkData> skills, items;
    const SkillWorkData& GetSkillData(int index) const; // items follow the skills

    static EffectWorkTable read(std::string_view text);
    static EffectWorkTable read(const engine::Assets& assets);
};
