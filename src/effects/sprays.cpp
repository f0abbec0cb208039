/*
 * Reads descriptions of particle sprays once and throws them by name. The constructor turns each
 * named table into a list of emitters; play then creates one scene object for each emitter below
 * the owner, with place, turn and size worked out for that throw. Pictures are not read until a
 * spray first needs them, and sprays with the same picture and blending share one material.
 */
#include "effects/sprays.h"

#include "effects/families.h"

#include <toml++/toml.h>

using engine::Emitter, engine::Vec3, engine::Vec4;

// Reads single words of an emitter's table. A word that is missing or has the wrong shape leaves
// the value that was there, so defaults must be set before the call.
struct SprayWords {
    const toml::table& table;

    float number(const char* word, float otherwise) const { return table[word].value_or(otherwise); }
    void pair(const char* word, float (&range)[2]) const
    {
        // Only a list of exactly two counts; an entry in it that is no number keeps its old half.
        if (const toml::array* both = table[word].as_array(); both && both->size() == 2)
            for (int i = 0; i < 2; ++i) range[i] = (*both)[static_cast<std::size_t>(i)].value_or(range[i]);
    }
    void vector(const char* word, Vec3& value) const
    {
        if (const toml::array* all = table[word].as_array(); all && all->size() == 3)
            for (int i = 0; i < 3; ++i) value[i] = (*all)[static_cast<std::size_t>(i)].value_or(value[i]);
    }
    Vec4 colour(const char* word) const { return read_colour(table[word].value_or(std::string_view())); }
};

Sprays::Sprays(engine::Services& services) : services_(services)
{
    const auto file = services.assets.read("efe/sprays", engine::AssetKind::record);
    if (!file) return;
    try {
        // The whole text is parsed before the first spray is stored, so one mistake anywhere in it
        // leaves no sprays at all.
        const toml::table all =
            toml::parse(std::string_view(reinterpret_cast<const char*>(file->data()), file->size()));
        for (const auto& [name, table] : all) {
            const toml::node_view spray(table);
            const toml::array* const emitters = spray["emitters"].as_array();
            // Without a list of emitters the name is not stored, and has() says no to it.
            if (!emitters) continue;
            Spray& own = sprays_[std::string(name.str())];
            own.again = spray["again"].value_or(0.0f);
            for (const toml::node& emitter : *emitters)
                if (emitter.is_table()) own.parts.push_back(read_part({*emitter.as_table()}));
        }
    } catch (const toml::parse_error& error) {
        engine::log_once("efe/sprays: " + std::string(error.description()));
    }
}

Sprays::Part Sprays::read_part(const SprayWords& words)
{
    Part part;
    Emitter& e = part.emitter;
    words.vector("place", part.place);
    e.burst = static_cast<int>(words.number("burst", 0));
    e.rate = words.number("rate", 0);
    // A burst lasts a moment unless told otherwise; anything else gets 0 here.
    e.seconds = words.number("for", e.burst ? 0.01f : 0);
    words.pair("life", e.life), words.pair("size", e.size), words.pair("spin", e.spin), words.pair("turn", e.turn);
    // Cleared first, so that an emitter without "speed" stands still instead of taking the
    // engine's own range.
    e.speed[0] = e.speed[1] = 0;
    words.pair("speed", e.speed), words.pair("outward", e.outward);
    words.vector("box", e.box), words.vector("ring", e.ring);
    words.vector("direction", e.direction), words.vector("gravity", e.gravity);
    e.spread = words.number("spread", 0), e.grow = words.number("grow", 1), e.drag = words.number("drag", 0);
    e.swirl = words.number("swirl", 0), e.stretch = words.number("stretch", 0), e.fade_in = words.number("fade_in", 0);
    e.hold = words.number("hold", 0.4f);
    e.flat = words.table["flat"].value_or(false);
    e.colour_from = words.colour("from"), e.colour_to = words.colour("to");
    part.picture = words.table["picture"].value_or(std::string());
    part.glows = words.table["glow"].value_or(false);
    return part;
}

engine::MaterialPtr Sprays::material(const std::string& picture, bool glows)
{
    // The plus keeps a glowing material apart from a plain one with the same picture, as they
    // blend differently.
    engine::MaterialPtr& own = materials_[picture + (glows ? "+" : "")];
    if (own) return own;
    own = std::make_shared<engine::Material>();
    own->program = engine::Program::particle;
    own->blend = glows ? engine::Blend::add : engine::Blend::alpha;
    // If the picture cannot be read, the material stays without a texture and is kept so; it is
    // not tried again.
    if (auto png = services_.assets.read(picture, engine::AssetKind::picture))
        own->texture = services_.renderer->read(std::move(*png));
    return own;
}

// Returns 0 for a name that is not known, and creates nothing then.
int Sprays::play(std::string_view name, engine::Object& owner, const How& how)
{
    const auto found = sprays_.find(name);
    if (found == sprays_.end()) return 0;
    Vec3 size = how.size * Vec3(how.mirrored ? -1 : 1, 1, 1);
    // With 40 degrees in "again", blow 0 is not turned and blow 2 is turned by 80, so a flurry
    // does not repeat one picture.
    const float turned = found->second.again * static_cast<float>(how.blow);
    engine::Quat turn = engine::from_euler({0, 0, -turned}); // the camera looks the other way
    // A flight replaces turn and mirroring: x is stretched to the length of the way and points
    // along it. From the origin to (3, 4, 0) the length is 5, and a place of (1, 0, 0) lands on
    // the goal. The test for zero avoids dividing by no length.
    if (const Vec3 way = how.to ? *how.to - how.at : Vec3(0); way != Vec3(0)) {
        size.x = glm::length(way);
        turn = engine::Quat(Vec3(1, 0, 0), way / size.x);
    }
    for (Part& part : found->second.parts) {
        if (!part.emitter.material) part.emitter.material = material(part.picture, part.glows);
        engine::Object& object = services_.scene.create(std::string(name), &owner);
        // Scaled first and turned after, in the same order as the object itself, so the emitter's
        // place fits its particles.
        object.position = how.at + turn * (part.place * size);
        object.rotation = turn;
        object.scale = size;
        object.layer = owner.layer;
        object.sorting_layer = how.over_figures;
        // Each emitter gets a new seed, so that two throws of one spray do not look alike.
        object.particles = std::make_unique<engine::Particles>(part.emitter, ++seed_);
        // The angle at birth turns by as much as the spray; in a flight this is all that is left
        // of the turn.
        for (float& at_birth : object.particles->emitter.turn) at_birth += turned;
        object.particles->speed = how.speed;
        object.particles->play();
    }
    return static_cast<int>(found->second.parts.size());
}
