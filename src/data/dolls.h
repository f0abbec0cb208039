// Those whom skills summon: battlers with a share of their summoner's stats. Index: kind of doll.
#pragma once

#include <array>
#include <string_view>

struct Doll {
    int hp; // per cent of the summoner's, as the next four; 1: exactly 1 HP, above 999: so many HP, by difficulty
    int str, def, mnd, spd;
    // The skill of its first action. Else: of kind 0 the chance that an enemy must aim at it, of kinds 4 and 6 by how
    // many per cent it guards or spurs those beside it.
    int skill;
    int height; // of the model, 0 measured
    int uses_skill;
};
extern const std::array<Doll, 26> hitogataStatusTbl;

extern const std::array<std::u16string_view, 26> hitogataNameTbl;

struct ShadowPlace {
    float x, z;
};
extern const std::array<ShadowPlace, 26> hitogataKageOfs; // from the body

extern const std::array<short, 26> actShoukanIconTbl; // in the order of actions
extern const std::array<short, 26> tagShoukanIconTbl; // among targets

extern const std::array<short, 1> golemHpReigaiBtlNoTbl; // battles in which enemies' dolls have all of their HP
