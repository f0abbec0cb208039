// Half of the ordinary enemies are drawn with some part larger or smaller than usual, and are stronger or weaker for
// it. The rules roll it when an enemy is made; the stage shows what was rolled.
#include "battle/rules/enemies/making.h"
#include "battle/stage/work.h"
#include "core/random.h"
#include "core/table.h"
#include "data/enemy_models.h"

#include <algorithm>

namespace {

namespace bone_kind {
constexpr short leads = 1, follows = 2, ends_link = 5, only_width = 98, only_height = 99;
constexpr bool rolls(short kind) { return kind < follows || kind >= only_width; }
constexpr bool copies(short kind) { return kind >= follows && kind <= ends_link; }
}

// Of some colours the last parts never change: none at or behind an entry of the kind that stops them.
bool stops(const BoneChange& bone, int model, int colour)
{
    constexpr std::array<short, 2> stop_kinds{100, 200};
    for (std::size_t i = 0; i < mon_bone_exc_tbl.size(); ++i)
        if (mon_bone_exc_tbl[i].model == model && mon_bone_exc_tbl[i].colour == colour && bone.kind == stop_kinds[i])
            return true;
    return false;
}

struct Roll {
    Vec3f growth{};
    int worth = 0; // of the enemy's strength: 50 or 100, negative when it shrinks
};

Roll roll(Rules& rules, const BoneChange& bone)
{
    const int chance = srnd_i(rules, 100);
    const bool wants_to_grow = srnd(rules) % 2 == 1;
    const float steps = chance < 50 ? 0 : chance < 90 ? 2 : 4; // quarters of the full amount
    const bool grows = wants_to_grow ? bone.grow != 0 : bone.shrink == 0;
    const float amount = (grows ? bone.grow : bone.shrink) * 0.25f * steps;
    if (amount == 0) return {};
    return {{bone.kind == bone_kind::only_height ? 0 : amount, bone.kind == bone_kind::only_width ? 0 : amount, 0},
            static_cast<int>(steps) * (grows ? 25 : -25)};
}

}

void BtlEmyBoneScaleChg(Rules& rules, int enemy)
{
    const int look = rules.monster_dat_tbl[enemy][0], model = look & 0xFF, colour = look >> 8 & 0xFF;
    rules.BtlEmySclPar[enemy] = 0;
    if (is_fought_again(rules)) return;
    const int battle = battle_of_chain(rules);
    for (auto& bone : rules.kp_emy_chg_bone_flg[enemy]) bone[battle] = false;
    if (look < 0 || !rules.normalBtlMode) return;
    const auto bones = row_or(mon_bone_idx_tbl, model);
    if (bones.empty() || srnd(rules) % 100 > 49) return;

    bool linked = false;
    Vec3f leader{};
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const BoneChange& bone = bones[i];
        if (stops(bone, model, colour)) return;
        Vec3f growth = leader;
        if (bone_kind::rolls(bone.kind)) {
            linked = false;
            const Roll rolled = roll(rules, bone);
            if (rolled.worth == 0) continue;
            growth = rolled.growth;
            rules.BtlEmySclPar[enemy] += rolled.worth;
            if (bone.kind == bone_kind::leads) leader = growth, linked = true;
        } else if (!linked || !bone_kind::copies(bone.kind)) {
            continue;
        } else if (bone.kind == bone_kind::ends_link) {
            linked = false;
        }
        rules.kp_emy_chg_bone_flg[enemy][i][battle] = true;
        rules.kp_emy_chg_bone_addScl[enemy][i][battle] = growth;
    }
}

void show_bone_changes(gameSystem& game, int enemy)
{
    engine::Object* const object = figure(game, first_enemy_slot + enemy);
    if (!object) return;
    const auto bones = row_or(mon_bone_idx_tbl, game.monster_dat_tbl[enemy][0] & 0xFF);
    const int battle = battle_of_chain(game);
    for (std::size_t i = 0; i < bones.size(); ++i) {
        engine::Object* const part = row_or(object->animator->nodes(), bones[i].bone);
        if (!part || !game.kp_emy_chg_bone_flg[enemy][i][battle]) continue;
        const Vec3f growth = game.kp_emy_chg_bone_addScl[enemy][i][battle];
        part->scale += engine::Vec3(growth.x, growth.y, growth.z);
    }
}
