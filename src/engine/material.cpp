/*
 * Looks up named values by a linear search; set replaces the value of a known name and appends an
 * unknown one, so it adds no name twice.
 */
#include "engine/material.h"

#include <algorithm>

namespace engine {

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

}
