#include "engine/material.h"

#include <algorithm>

namespace engine {

namespace {

struct Entry {
    std::string_view name;
    ProgramName program;
};

// "db" is the way of blending, "bi" whether there is a texture, "co" whether it gives the shape alone.
constexpr Entry programs[]{
    {"db0bi0", {Program::flat, Blend::alpha}},
    {"db1bi0", {Program::flat, Blend::add}},
    {"db0bi1co0", {Program::textured, Blend::alpha}},
    {"db1bi1co0", {Program::textured, Blend::add}},
    {"db0bi1co1", {Program::glyph, Blend::alpha}},
    {"Custom/TilemapShader", {Program::map, Blend::alpha}},
    {"Custom/Mobile-Diffuse", {Program::textured, Blend::alpha}},
    {"Custom/Custom Standard Surface", {Program::figure, Blend::alpha}},
    {"Custom/BattleBackGround", {Program::stage, Blend::alpha}},
};

}

void Material::set(std::string_view name, Vec4 value)
{
    const auto found = std::ranges::find(values, name, [](const auto& entry) { return std::string_view(entry.first); });
    if (found == values.end())
        values.emplace_back(name, value);
    else
        found->second = value;
}

Vec4 Material::get(std::string_view name, Vec4 otherwise) const
{
    for (const auto& [own_name, value] : values)
        if (own_name == name) return value;
    return otherwise;
}

std::optional<ProgramName> find_program(std::string_view name)
{
    for (const Entry& entry : programs)
        if (entry.name == name) return entry.program;
    return std::nullopt;
}

}
