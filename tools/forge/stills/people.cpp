/*
 * Turns names into finished pictures of people. The constructor takes the dyes into the palette
 * before it reads the casts, because the recipes are read with that palette; afterwards the const
 * methods only look recipes up. A figure goes from its recipe through a model and a pose to a
 * painted square, with the feet at half its width and 8/10 of its height. The dog needs no recipe
 * but keeps to the same square and outline, so both can be placed alike.
 */
#include "people.h"

#include "families.h"
#include "model.h"
#include "portrait_sheet.h"
#include "stage.h"

#include <stdexcept>

People::People(const std::string& palette, const std::string& dyes, const std::vector<std::string>& casts)
    : palette_(palette)
{
    palette_.read(dyes);
    // insert keeps the first recipe of a name, so an earlier cast wins over a later one.
    for (const std::string& cast : casts)
        for (const Recipe& recipe : read_recipes(cast, palette_)) recipes_.insert({recipe.name, recipe});
}

const Recipe& People::recipe(const std::string& name) const
{
    const auto found = recipes_.find(name);
    if (found == recipes_.end()) throw std::runtime_error("no recipe for " + name);
    return found->second;
}

Image People::person(const std::string& name, float size, float turn, const Pose& pose, float pitch, bool asleep) const
{
    // A copy, so that falling asleep changes nothing in the stored recipe.
    Recipe looks = recipe(name);
    if (asleep) looks.traits.insert(looks.traits.begin(), {"face", "asleep", {}});
    const Figure figure = build_figure(looks, {28, 9}, Carry::Sheathed);
    const int side = int(figure_room * size);
    return paint_toon(figure, pose,
                      {.width = side,
                       .height = side,
                       .ground = {float(side) / 2, float(side) * 0.8f},
                       .scale = size,
                       .turn = turn,
                       .pitch = pitch,
                       .samples = 3,
                       .outline = 0.7f + 0.25f * size});
}

Image People::person(const std::string& name, float size, float turn) const
{
    return person(name, size, turn, standing(recipe(name), false));
}

Image People::portrait(const std::string& name, const std::vector<std::string>& parts) const
{
    return paint_portrait_sheet(recipe(name)).assembled(parts);
}

Image People::dog(float size, float turn, float head_turn, bool lies) const
{
    // A dog seen from behind is built already turned by 180 and drawn with the rest: 186 becomes
    // 180 and 6.
    const bool from_behind = std::abs(turn) > 110;
    Creature dog = ::dog(1, from_behind ? 180.0f : 0.0f);
    dog.acting.stance = {{"head", {{lies ? 14.0f : 0.0f, head_turn, 0}}}, {"tail1", {{0, 16, 0}}}};
    if (lies)
        for (const char* leg : {"foreleg_l", "foreleg_r"}) dog.acting.stance[leg] = {{-78, 0, 0}};
    if (lies)
        for (const char* leg : {"hindleg_l", "hindleg_r"}) dog.acting.stance[leg] = {{70, 0, 0}};
    dog.acting.sways.clear();
    const int side = int(figure_room * size);
    Stage stage(side, side, 37.5f * size, {float(side) / 2, float(side) * 0.8f}, 8, 0.7f + 0.25f * size);
    const Image texture = dog.texture().painted({palette_, {}});
    stage.draw(read_glb(build_model("dog", dog, {}, texture)), "idle", 0, {0, 0, 0}, from_behind ? turn - 180 : turn);
    return stage.picture();
}
