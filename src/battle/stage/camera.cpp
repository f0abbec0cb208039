// The battle's camera stands still, but goes closer to a foe who speaks, to those who have won, and to the fallen.
#include "battle/battle.h"
#include "battle/rules/who.h"
#include "battle/stage/work.h"
#include "core/table.h"
#include "data/battle_places.h"
#include "render/render.h"

#include <algorithm>

namespace {

using engine::Vec3;

// From the middle of the picture to that of these battlers.
Vec3 way_to(const gameSystem& game, int first, int count)
{
    // A battler 128 pixels high has its middle at 128 / 2 / 64 = 1 unit; less the 1.6 of the
    // picture's middle, the way leads 0.6 down.
    constexpr float middle = 1.6f, pixels_a_unit = 64;
    Vec3 sum(0);
    for (int battler = first; battler < first + count; ++battler)
        if (const engine::Object* const one = figure(game, BtlChrObjIdxGet(game, battler)))
            sum += Vec3(one->position.x, static_cast<float>(game.btl_chr_height[battler]) / 2 / pixels_a_unit, 0);
    return sum / static_cast<float>(std::max(count, 1)) - Vec3(0, middle, 0);
}

void go_closer(gameSystem& game)
{
    constexpr float to_party = 0.38f, to_speaker = 0.2f, soon = 0.06f, slowly = 0.015f, arrived = 0.002f;
    const bool won = game.btlWinFlg && !game.battle_kyousei_end_flg, lost = game.btl_pha == btl::wiped_out;
    // Raises the camera while results are shown, so the party appears lower in the picture.
    const float below_results = game.btl_pha == btl::shows_results ? 2.3f : 0;
    Vec3 wanted(0);
    if (won || lost)
        wanted = way_to(game, 0, members_of(game)) + Vec3(0, below_results, to_party);
    else if (game.kaiwa_flg && game.btl_pha == btl::runs_event)
        wanted = 0.5f * way_to(game, game.btl_ply_max + game.emyThinkChr, 1) + Vec3(0, 0, to_speaker); // all in sight
    // x and y are a shift in units, z is the share taken off the field of view. Each call covers 6
    // % of what remains, or 1.5 % after a defeat: from 1 to 0.94, then 0.8836. A rest below 0.002
    // is taken whole, so that the way home ends at exactly 0, which find_on_screen compares with.
    Vec3& closer = stage(game).closer;
    const Vec3 rest = wanted - closer;
    closer += glm::length(rest) < arrived ? rest : rest * (lost ? slowly : soon);
}

}

void look(gameSystem& game)
{
    const engine::Object* const eye = battle_camera(game);
    if (!eye) return;
    go_closer(game);
    // Added for drawing only; eye->position stays the home position, or the shift would pile up
    // from frame to frame.
    const Vec3 closer = stage(game).closer, at = eye->position + Vec3(closer.x, closer.y, 0);
    const engine::Quat turn = eye->rotation;
    // Nearness comes from a narrower view and not from depth: with z at 0.2, 30 degrees become 24.
    draw3d_camera(game, {at.x, at.y, at.z}, {turn.x, turn.y, turn.z, turn.w},
                  eye->camera->field_of_view * (1 - closer.z));
}

engine::Object* battle_camera(const gameSystem& game)
{
    // Null without an engine or without this object, so callers must test for it.
    engine::Object* const eye = game.engine ? game.engine->scene.find("camPos") : nullptr;
    if (eye && !eye->camera) {
        eye->camera = std::make_unique<engine::Camera>();
        eye->camera->enabled = false; // the camera of the layer looks from there
    }
    return eye;
}

void BtlCameraSet(gameSystem& game, int type)
{
    engine::Object* const eye = battle_camera(game);
    if (!eye) return;
    const BattleCamera& home = row(btl_cam_dat, type);
    eye->position = {home.position.x, home.position.y, home.position.z};
    eye->rotation = engine::from_euler({home.rotation.x, home.rotation.y, home.rotation.z});
    eye->camera->field_of_view = home.field_of_view;
    // The approach is dropped at once and not eased back.
    stage(game).closer = Vec3(0);
}
