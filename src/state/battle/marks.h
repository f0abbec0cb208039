// The names of all bits that battlers carry, of the slots that time them, and of the states that a battle walks
// through.
#pragma once

#include "core/types.h"

// btl_chr_stat: ailments, and the direction in which each stat has moved.
namespace status {
enum : int {
    agl_up = 0x1,
    str_up = 0x2,
    def_up = 0x4,
    mnd_up = 0x8,
    agl_down = 0x10,
    str_down = 0x20,
    def_down = 0x40,
    mnd_down = 0x80,
    poison = 0x200,
    paralysis = 0x400,
    seal = 0x800,
    frozen = 0x2000,
    frostbite = 0x8000,
    curse = 0x10000,
    helpless = 0x20000,    // cannot act
    stop_motion = 0x40000, // the figure stands still from the next step on

    any_up = 0xF,
    any_ailment = 0x1AE00,
    any_down = 0xF0,
    cannot_act = paralysis | frozen | helpless,
    stands_still = frozen | helpless,
    cannot_use_skills = cannot_act | seal,
};
}

// btl_chr_flg
namespace mark {
enum : int {
    sturdy = 0x1,      // an enemy takes 1 from any blow, a member half
    attacks = 0x2,     // its normal attack runs
    has_command = 0x4, // an action is fixed in advance
    escaped = 0x8,
    escape_failed = 0x10,
    fallen = 0x20,
    strikes_back = 0x800,  // at whoever strikes it
    magic_mirror = 0x2000, // gives one magic blow back
    no_magic = 0x4000,     // magic does nothing
    stays_turned = 0x8000, // a blow doesn't turn it back
    box_opened = 0x20000,
    endures = 0x100000, // steps in front of allies, and once holds out with 1 HP
    exposed = 0x200000, // blows hurt it more
    no_damage = 0x400000,
    fierce = 0x800000, // strikes twice as hard
    strong_poison = 0x1000000,
    revives = 0x2000000, // by itself, with btl_chr_rerays_value per cent
    countdown = 0x4000000,
    just_frozen = 0x8000000,
    until_commit = 0x10000000,
    blow_mirror = 0x20000000, // gives one physical blow back
    out_of_reach = 0x40000000,

    // What a battler keeps when its turn begins or is lost.
    outlast_a_turn = magic_mirror | no_magic | box_opened | no_damage | fierce | strong_poison | revives | countdown |
                     just_frozen | blow_mirror,
};
}

// btl_chr_flg2
namespace mark2 {
enum : int {
    revives_by_itself = 0x1, // at the end of this action, as revives_fully
    strike_prepared = 0x4,
    strikes_back = 0x8, // once it has fallen
    after_first_step = 0x10,
    softens_by_choice = 0x20, // not by luck
    revives_fully = 0x40,
    softens_blows = 0x80, // only 1 gets through
    berserk = 0x100,
    sure_criticals = 0x200,
    fast = 0x400,          // the enemy's fast variant
    untouchable = 0x800,   // takes no ailment and no change
    meteor_falls = 0x1000, // when its countdown ends
    force_gathered = 0x2000,
    magic_mirror = 0x4000, // gives all magic blows back
    softens_magic = 0x8000,
    blow_mirror = 0x10000, // gives all physical blows back
    critical_attacks = 0x20000,
    acts_again = 0x40000,       // consecutive actions
    strikes_together = 0x80000, // follows another's attack, or is followed
    arrow_prepared = 0x100000,
    falls_later = 0x200000,     // after the Act Over
    big = 0x400000,             // the enemy's big variant
    actions_counted = 0x800000, // acts several times, then not at all
    doll = 0x1000000,
    has_feinted = 0x2000000,
    after_second_step = 0x4000000,
    may_flee = 0x8000000,
    one_sure_critical = 0x10000000,
    after_third_step = 0x20000000,
    claws_prepared = 0x40000000,
    strikes_all = static_cast<int>(0x80000000),

    stand_in = doll | untouchable, // takes no ailment and no change of stats
};
}

// btl_chr_flg3
namespace mark3 {
enum : int {
    no_ailment = 0x1,
    never_frozen = 0x2,
    guarded = 0x4,          // blows hurt it half as much
    revives_fully = 0x8,    // at the end of this action
    granted_revival = 0x10, // by a skill
    distracted = 0x20,      // may just attack
    def_to_atk_prepared = 0x40,
    bought_revival = 0x80,   // after a defeat
    revival_planned = 0x100, // aimed at by a revival of the running Act Over
    slow_after_skill = 0x200,
    regenerates = 0x400,
    flinches = 0x800,
    never_poisoned = 0x1000,
    never_paralysed = 0x2000,
    absorbs_fire = 0x4000,  // heals from one blow of an enemy of fire
    absorbs_magic = 0x8000, // one of any kind
    reckless = 0x10000,     // blows hurt it twice as much
    gauge_full_later = 0x20000,
    absorbs_water = 0x40000,
    never_sealed = 0x80000,
    no_blows = 0x100000,      // physical damage does nothing
    no_skills = 0x200000,     // the next damage skill does nothing
    magic_barrier = 0x400000, // takes one magic blow
    blow_barrier = 0x800000,  // takes one physical blow
    absorbs_wood = 0x1000000,
    never_cursed = 0x2000000,
    fell_for_feint = 0x4000000,
    charged = 0x8000000, // strikes harder
    never_frostbitten = 0x10000000,
    hit_after_feint = 0x20000000,
    magic_wall = static_cast<int>(0x80000000), // takes all magic blows, and softens physical ones
};
}

// btl_moji_flg: what the words on the screen are about.
namespace words {
enum : int {
    nobody_came = 0x1, // whom an enemy called
    somebody_came = 0x2,
    first_strike = 0x4,
    ambush = 0x8,
    paralysed = 0x10, // and so on: why a turn is lost
    flinches = 0x40,
    names_skill = 0x80,
    victory = 0x100,
    names_target = 0x200,
    speech = 0x400,
    refuses_target = 0x2000,  // any key takes these two away
    tells_of_thing = 0x20000, // found or stolen
    drowsy = 0x40000,
    refuses_command = 0x1000000,
    frozen = 0x2000000,
    helpless = 0x4000000,

    answers_call = nobody_came | somebody_came,
    loses_turn = paralysed | drowsy | frozen | helpless,
    waits_for_tap = speech | tells_of_thing,
};
}

// other_flg, about the running action
namespace action {
enum : int {
    recoil = 0x4,       // the skill makes its user wait longer
    counter = 0x8,      // btl_act_chr_idx strikes back
    ended_early = 0x10, // the end of the action runs again
    status_hurts = 0x40,
    critical = 0x100,
    ally_called = 0x400,
    turn_began = 0x1000,
};
}

// The 49 slots that count a battler's turns.
namespace slot {
enum : int {
    poison = 1,
    paralysis = 2,
    seal = 4,
    curse = 5,
    frost = 6,
    barrier = 7, // also mirrors for one blow, and what heals from one
    str = 8,
    def = 9,
    agl = 10,
    mnd = 11,
    regeneration = 12,
    reckless = 13,
    no_magic = 14,
    flinch = 15,
    countdown = 16,
    mirror = 17, // for some turns
    no_damage = 18,
    softening = 19,
    fierce = 21,
    sure_criticals = 22,
    berserk = 23,
    strikes_back = 24,
    guard = 26,
    def_to_atk = 27,
    slow_after_skill = 31,
    helpless = 32,
    first_step = 33,
    distraction = 35,
    no_ailment = 37,
    charge = 38,
    prepared_strike = 39,
    feint = 40,
    prepared_claws = 41,
    prepared_arrow = 42,
    second_step = 43,
    third_step = 44,
    fell_for_feint = 45,
    hit_after_feint = 46,
    gathered_force = 47,
    count = 49,
};
}
constexpr sbyte for_the_whole_battle = 99;

// btl_pha: what the battle does in this step.
namespace btl {
enum State : int {
    opens = 0,
    waits_for_a_turn = 1,
    chooses = 2,
    acts = 4,
    ends_action = 5,
    aims_at_party = 6,
    aims_at_enemies = 7,
    lists_items = 8,
    lists_skills = 9,
    escapes = 12,
    over = 16,
    hands_over = 17,
    counts_rewards = 18,
    shows_results = 19,
    checks_status = 26,
    won = 27,
    wiped_out = 28,
    checks_events = 29,
    runs_event = 30,
    waits_for_stage = 32,
    commits_damage = 33,
    shows_chart = 38,
    asks_to_escape = 49,
    begins_act_over = 52,
    delayed_blow = 53,
};
}

// btl_com_dat: the actor's command.
namespace command {
enum : int { none = 0, attack = 1, magic = 2, item = 3, escape = 6, turn_start = 8, physical = 9 };
}

// btlAction: what runs while the battle acts.
namespace btl_action {
enum : int {
    attack = 1,
    item = 2,
    skill = 3,
    enemy_attack = 4,
    flee = 5,
    drain = 6,
    charge_orb = 7,
    act_over = 8,
    act_over_ends = 9
};
}

// Kinds of damage requests.
namespace damage {
enum : int {
    by_amount = 0, // hurts or heals; the word for a miss, where nothing is lost or won
    heal = by_amount,
    sp = 1,
    hit = 2,
    critical_label = 3,
    critical_hit = 6,
    never_kills = 8,
    aimless = 7,
    stat_change = 11, // + mode, 0 to 7
    str_up = 12,
    sp_only = 20,
    overkill_label = 21,
    unnamed = 22, // damage given as kind 0
    returned = 24,
    plain = 25,
    gauge = 27,
    gauge_full = 28,
    sp_unresolved = 29, // barriers and the like don't matter
    gauge_shown = 30,
    gauge_quietly = 31,
    gauge_unresolved = 32,
    leaves_one = 34,
    leaves_one_critical = 35,
    evaded = 36,
    passed_on = 37,
};
}

// The second column of main_koudou_data: what a planned command is.
namespace planned {
enum Command : int { attack, skill, item, skip = 4 };
}
