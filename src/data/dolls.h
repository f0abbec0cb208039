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

// Those with a trick of their own.
namespace doll {
enum Kind : short {
    decoy,              // enemies may have to aim at it
    tapir,              // what it drains feeds Arlo
    penguin = 4,        // guards its neighbours
    little_ones = 6,    // spur their neighbours
    pillow,             // heals its neighbours as it strikes
    princess,           // takes Liora's blows, and can be copied
    iceman,             // delays all enemies as it strikes
    shadow,             // can be called to act; leaves an orb behind
    capybara,           // shortens the recoil of skills
    helper,             // shortens its neighbours' cool times as it strikes
    hawk,               // calls allies to follow up, and lets them strike once more
    ice_snake,          // slows everybody
    thirsty_frog,       // stops healing and cool times
    ghost_frog,         // passes its pain on to its neighbours; never follows up
    cheering_frog,      // enemies strike harder
    guarding_frog,      // the party strikes softer
    skipping_frog = 22, // charges orbs
    locking_frog,       // nobody beside it uses things; nothing touches it
    simple_cat,         // half more criticals
    wise_cat,           // charges orbs
};
}

extern const std::array<std::u16string_view, 26> hitogataNameTbl;

struct ShadowPlace {
    float x, z;
};
extern const std::array<ShadowPlace, 26> hitogataKageOfs; // from the body

extern const std::array<short, 26> actShoukanIconTbl; // in the order of actions
extern const std::array<short, 26> tagShoukanIconTbl; // among targets

extern const std::array<short, 1> golemHpReigaiBtlNoTbl; // battles in which enemies' dolls have all of their HP
