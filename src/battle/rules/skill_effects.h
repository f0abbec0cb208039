// What the two effects of a skill do to one target. Each kind of effect is a row of a table: one for skills that help,
// one for all others.
#pragma once

#include "battle/rules/ailments.h"
#include "battle/rules/skill_action.h"
#include "data/equipment.h"
#include "data/skills.h"

#include <string_view>

// A skill while it befalls a target.
struct SkillRun {
    Rules& game;
    int actor, target;
    int number = game.selectSkillIdx;
    const Skill& skill = skill_data(number);

    int start = 0;  // steps until anything shows
    int wait = 0;   // ... and until the next number or sign does, so that they follow each other
    int effect = 0; // 0 the first, 1 the second
    skill_effect::Kind kind = skill_effect::none;
    bool tells_miss = false; // when it does not take
    bool over = false;       // nothing more happens to the target

    int now() const { return start + wait; }
    int own_value() const { return effect == 0 ? skill.value : skill.value2; }
    bool has(skill_effect::Kind k) const { return skill.has(k); }
    bool on_party() const { return target < game.btl_ply_max; }
    bool on_other_side() const { return on_party() != (actor < game.btl_ply_max); }
    int worn(worn::Effect what) const; // by the actor
    bool rolls(int percent) const;

    void takes() const { game.attack_hit_flg = true; }
    void say(std::u16string_view text, int steps = 60) const;
    void say_below(std::u16string_view text, int steps = 60) const; // on the second line
};

// Some effects mean something else with these in `value3`.
constexpr int one_way = 99, other_way = 98;

struct EffectRow {
    skill_effect::Kind kind;
    void (*run)(SkillRun&);
};
const EffectRow* support_effect(skill_effect::Kind kind); // nullptr where it does nothing
const EffectRow* offence_effect(skill_effect::Kind kind);

void copy_turns(Rules& game, int from, int to, int slot); // how long it lasts
bool takes_no_change(const Rules& game, int battler);     // dolls and copies

void tell_nothing_happened(SkillRun& run);
void shows_stat_change(const SkillRun& run, int mode, int wait);
// The message and the sparks of one whose turn comes sooner.
void show_hurry(Rules& game, int battler);
void gain_sp(SkillRun& run);
void knock_out(SkillRun& run);
void tell_summoning(SkillRun& run);
void knock_back(SkillRun& run);

using SetMarks = void (*)(Rules&, int, int); // one of BtlChrFlgSet, 2 and 3
void put_mark(SkillRun& run, int battler, SetMarks set, int marks, int slot = 0, int turns = 0); // slot 0: it stays
