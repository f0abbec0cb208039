/*
 * Reads the menus' window positions from a TOML record, flattens them into a map from dotted names
 * to lists of integers, and answers lookups by name and index. The first menu_work call of a game
 * does the reading and keeps the result in game.menus; the lookups go through it and find the map
 * ready from then on.
 */
#include "menu/layout.h"

#include "engine/services.h"
#include "menu/work.h"

#include <toml++/toml.h>

namespace {

// Nested tables become dotted names: a table "a" that holds b = [1, 2] is stored as "a.b" with {1,
// 2}.
void read_table(const toml::table& table, const std::string& prefix, MenuWork& work)
{
    for (const auto& [key, node] : table) {
        const std::string name = prefix + std::string(key.str());
        if (const toml::table* below = node.as_table()) {
            read_table(*below, name + ".", work);
        } else if (const toml::array* numbers = node.as_array()) {
            // An element that cannot be read as an integer counts as 0, so those after it keep
            // their index. An empty array leaves no entry.
            for (const toml::node& number : *numbers) work.layout[name].push_back(number.value_or(0));
        } else {
            work.layout[name] = {node.value_or(0)};
        }
    }
}

std::shared_ptr<MenuWork> read_layout(const gameSystem& game)
{
    auto work = std::make_shared<MenuWork>();
    const auto file = game.engine->assets.read("LayoutData", engine::AssetKind::record);
    // Without the record the work is still created, with an empty layout, so menu_work does not
    // try to read again.
    if (!file) return work;
    try {
        read_table(toml::parse(std::string_view(reinterpret_cast<const char*>(file->data()), file->size())), "", *work);
    } catch (const toml::parse_error& error) {
        // Parsing throws before read_table starts, so the layout is empty here, not half filled.
        engine::log_once("LayoutData: " + std::string(error.description()));
    }
    return work;
}

// A name that is missing puts its window in the corner and says so: nothing worse.
int part(gameSystem& game, std::string_view name, std::size_t index)
{
    const auto& layout = menu_work(game).layout;
    const auto found = layout.find(name);
    if (found != layout.end() && index < found->second.size()) return found->second[index];
    engine::log_once("the layout lacks " + std::string(name));
    return 0;
}

}

MenuWork& menu_work(gameSystem& game)
{
    if (!game.menus) game.menus = read_layout(game);
    return *game.menus;
}

RectInt layout_rect(gameSystem& game, std::string_view name)
{
    return {part(game, name, 0), part(game, name, 1), part(game, name, 2), part(game, name, 3)};
}

Pos2Int layout_point(gameSystem& game, std::string_view name) { return {part(game, name, 0), part(game, name, 1)}; }
int layout_number(gameSystem& game, std::string_view name) { return part(game, name, 0); }
