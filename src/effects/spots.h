// Where on the stage an effect shows itself, and where it sends whoever acts.
#pragma once

#include "effects/playing.h"

constexpr float pixels_a_unit = 66; // of the battle, on a layer of pictures

struct Spot {
    engine::Vec3 place;
    float size = 1; // large figures have large effects
};
Spot spot_of(gameSystem& game, const RunningEffect& effect, EffectStep::On on);

bool is_way(std::string_view name);
engine::Vec3 way_of_actor(gameSystem& game, const EffectStart& start, std::string_view name); // from where it stands

Vec3f pos_mov_efe_set(EffectHoseiType kind, int area, Vec3f place);
ObjectId figure_of(const gameSystem& game, int battler);
bool is_on_party_side(const Rules& game, int battler);
bool is_mirrored(const Rules& game, const EffectStart& start); // effects are drawn as the party sends them
float battle_speed(const Rules& game);
