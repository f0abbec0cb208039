// What makes a blow land harder or softer: some ninety reasons, each worth so many per cent.
#pragma once

#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "party/party.h"
#include "state/battle/marks.h"

// A blow while it is counted, with short words for its terms.
struct Blow {
    enum Kind { physical = 0, magic = 1 }; // all else: an effect without damage of its own

    Rules& game;
    int user, target;
    int kind;
    const Skill& skill = skill_data(game.selectSkillIdx);
    bool by_party = user < game.btl_ply_max, on_party = target < game.btl_ply_max;
    bool by_member = is_member(game, user), on_member = is_member(game, target);
    bool with_skill = IsBtlSkillUse(game);

    int worn(worn::Effect effect) const { return effect == worn::nothing ? 0 : soubi_kouka_chk(game, user, effect); }
    int worn_by_target(worn::Effect effect) const { return soubi_kouka_chk(game, target, effect); }
    int worn_by_all(worn::Effect effect) const { return soubi_kouka_chk(game, -1, effect); }
    int knows(passive::Skill skill) const { return PassiveParamGet(game, user, skill); }
    int target_knows(passive::Skill skill) const { return PassiveParamGet(game, target, skill); }
    int role(role_ability::Ability ability) const { return FarstRoleKoukaGet(game, user, ability); }
    int held(int item) const { return get_have_item_num(game, item, 1); }

    bool has(skill_effect::Kind effect) const { return skill.has(effect); }
    bool is_critical() const
    {
        return game.other_flg & action::critical || game.renkei_atk_clr_flg[user] || game.nor_atk_cri_flg[target] ||
               game.atk_critical_flg;
    }
};

int damage_change(const Blow& blow); // per cent
