// What figures do: single acts and lasting poses, by the names that their models know.
#include "battle/rules/who.h"
#include "battle/stage/work.h"
#include "data/battle_motions.h"

#include <algorithm>
#include <span>

namespace {

// Motions are looked up in a table chosen by slot: 9 to 17 use that of the enemies, other slots
// that of the heroes. run_motions works off the requests in ObjAniReq and passes the table's names
// to BtlObjAnimationSet or BtlObjAnimationStop, which drive the animator and keep the newest
// lasting motion as the figure's pose. A slot without a figure is passed over.
std::span<const Motion> motions_of(int slot)
{
    const bool enemy = slot >= first_enemy_slot && slot < first_parked_slot;
    return enemy ? std::span<const Motion>(enemy_motions) : std::span<const Motion>(hero_motions);
}

// A name that the figure doesn't know ends what it does.
const Motion& motion_named(int slot, std::string_view name)
{
    const auto motions = motions_of(slot);
    const auto found = std::ranges::find(motions, name, &Motion::name);
    return found == motions.end() ? motions.front() : *found;
}

}

void BtlObjAnimationSet(gameSystem& game, int slot, std::string_view name)
{
    engine::Object* const object = figure(game, slot);
    if (!object) return;
    const Motion& motion = motion_named(slot, name);
    if (motion.kind == Motion::trigger) object->animator->set_trigger(motion.name);
    if (motion.kind != Motion::lasting) return;
    object->animator->set_bool(motion.name, true);
    stage(game).figures[slot].pose = name;
}

void BtlObjAnimationStop(gameSystem& game, int slot, std::string_view name)
{
    engine::Object* const object = figure(game, slot);
    if (!object) return;
    const Motion& motion = motion_named(slot, name);
    if (motion.kind == Motion::lasting) object->animator->set_bool(motion.name, false);
    // An older lasting motion can be stopped while a newer one is the pose, and then the pose
    // stays noted.
    if (stage(game).figures[slot].pose == name) stage(game).figures[slot].pose.clear();
}

void BtlObjAnimationStopAll(gameSystem& game, int slot)
{
    engine::Object* const object = figure(game, slot);
    if (!object) return;
    // The pose names only the newest lasting motion, so the whole table is gone through to end
    // older ones too.
    for (const Motion& motion : motions_of(slot))
        if (motion.kind == Motion::lasting) object->animator->set_bool(motion.name, false);
    stage(game).figures[slot].pose.clear();
}

void pass_the_time(gameSystem& game)
{
    constexpr int steps_between = 260;
    // Both ends of the range count, so on average one call in 261 goes on.
    if (std::uniform_int_distribution(0, steps_between)(stage(game).chance) != 0) return;
    const int members = members_of(game);
    if (members < 1) return;
    const int who = std::uniform_int_distribution(0, members - 1)(stage(game).chance);
    engine::Object* const hero = figure(game, BtlChrObjIdxGet(game, who));
    if (hero && hero->animator->clip().starts_with("idle"))
        hero->animator->set_trigger(hero_motions[hero_motion::wait].name);
}

void run_motions(gameSystem& game)
{
    for (MotionChange& row : game.ObjAniReq) {
        // The wait counts calls, not the battle's speed: with 2 the row is passed over twice and
        // acts in the third call.
        if (!row.taken || row.wait-- > 0) continue;
        const std::string_view name = motions_of(row.slot)[row.motion].name;
        if (row.ends)
            BtlObjAnimationStop(game, row.slot, name);
        else
            BtlObjAnimationSet(game, row.slot, name);
        row = {};
    }
}
