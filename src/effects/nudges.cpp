/*
 * Moves, turns, scales and lights figures of a scene for a while and then puts them back. add
 * gathers all nudges of a figure into one sum, apply saves the figure's pose and lays the sum over
 * it, and take_back restores the saved pose and empties the list. The calls must keep that order:
 * a second apply before take_back would save the nudged pose as the real one.
 */
#include "effects/nudges.h"

#include <algorithm>

void Nudges::take_back(engine::Scene& scene)
{
    for (const Nudged& one : nudged_)
        if (engine::Object* const figure = scene.get(one.figure)) {
            figure->position = one.position, figure->rotation = one.rotation, figure->scale = one.scale;
            if (figure->camera) figure->camera->field_of_view = one.field_of_view;
            if (one.sum.light > 0) shine(*figure, 0);
        }
    nudged_.clear();
}

void Nudges::add(ObjectId figure, const Nudge& nudge)
{
    auto found = std::ranges::find(nudged_, figure, &Nudged::figure);
    if (found == nudged_.end()) found = nudged_.insert(found, Nudged{figure, {}});
    // Moves and turns add up, scales and zooms multiply, and of several lights the strongest
    // counts.
    found->sum.move += nudge.move, found->sum.turn += nudge.turn;
    found->sum.grow *= nudge.grow, found->sum.zoom *= nudge.zoom;
    found->sum.light = std::max(found->sum.light, nudge.light);
}

void Nudges::apply(engine::Scene& scene)
{
    for (Nudged& one : nudged_) {
        engine::Object* const figure = scene.get(one.figure);
        if (!figure) continue;
        one.position = figure->position, one.rotation = figure->rotation, one.scale = figure->scale;
        figure->position += one.sum.move;
        figure->scale *= one.sum.grow;
        if (figure->camera) {
            one.field_of_view = figure->camera->field_of_view;
            figure->camera->field_of_view *= one.sum.zoom;
        }
        if (one.sum.light > 0) shine(*figure, one.sum.light);
        if (one.sum.turn != engine::Vec3(0)) figure->rotation = engine::from_euler(one.sum.turn) * figure->rotation;
    }
}

void Nudges::shine(engine::Object& figure, float light)
{
    figure.each([=](engine::Object& part) {
        if (!part.mesh) return;
        // The old tint goes first, so calls do not pile up; a light of 0 merely removes it, and
        // 0.5 tints by 1.5.
        std::erase_if(part.overrides, [](const auto& value) { return value.first == "_TintColor"; });
        if (light > 0) part.overrides.emplace_back("_TintColor", engine::Vec4(engine::Vec3(1 + light), 1));
    });
}
