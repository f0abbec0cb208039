// Scenes lead to other places, leave ships and airships somewhere, and end the story.
#include "commands.h"

#include "data/fields.h"
#include "data/story.h"

#include <sstream>

namespace {

// warp PLACE FACING, on the same map, when the scene ends
void warp(SceneWriter& scene, const Words& words)
{
    const Place to = scene.place(words[1]);
    scene.add_code(code(std::string("t(") + turn_letters[facing_of(words[2])] + ",X" + std::to_string(to.x) + ",Y" +
                        std::to_string(to.y) + ')'));
}
std::string hexadecimal(int number)
{
    std::ostringstream text;
    text << std::hex << number;
    return text.str();
}
Arrival arrival(SceneWriter& scene, const std::string& where, int facing)
{
    const std::size_t slash = where.find('/');
    if (slash == where.npos) throw std::invalid_argument("another map's place is MAP/PLACE");
    return find_arrival(scene.stage.world, where.substr(0, slash), where.substr(slash + 1), facing);
}
// travel MAP/PLACE FACING: the scene ends there, on another map
void travel(SceneWriter& scene, const Words& words)
{
    constexpr int steps = 20;
    const int facing = facing_of(words[2]);
    const Arrival to = arrival(scene, words[1], facing);
    if (!scene.dark) scene.act({"fade", "out", std::to_string(steps)});
    scene.set_word(word.place_name, to.field);
    if (const int point = field_data(to.field).travel.point; point >= 0)
        scene.add_code(named("MBIT", std::to_string(point + 1)));
    scene.add_code(call("F", {flag.banner_wait, 1}));
    scene.add_code(code(std::string("t(") + turn_letters[facing] + ",X" + std::to_string(to.x) +
                        (to.right_half ? ".5" : "") + ",Y" + std::to_string(to.y) + (to.lower_half ? ".5" : "") +
                        ",0x" + hexadecimal(to.field * 4) + ')'));
    scene.end();
}
// ending MAP/PLACE FACING: the last text scrolls by; a saved game goes on there
void ending(SceneWriter& scene, const Words& words)
{
    constexpr int shows_ending = 10;
    const Arrival to = arrival(scene, words[1], facing_of(words[2]));
    scene.set_word(word.clear_start[0], to.field);
    scene.set_word(word.clear_start[1], to.x * 60);
    scene.set_word(word.clear_start[2], to.y * 60);
    scene.set_word(word.clear_start[3], facing_of(words[2]));
    scene.set_word(word.chapter, after_the_story);
    scene.add_code(named("CLRSAV", "0"));
    scene.close_page();
    scene.set_word(word.exit_request, shows_ending);
    scene.end();
}

// forbid travel, allow travel: by the map of the world
void forbid(SceneWriter& scene, const Words& words)
{
    if (words[1] != "travel") throw std::invalid_argument("forbid travel or allow travel");
    scene.set_word(word.travel_forbidden, words[0] == "forbid");
}
void leave_vehicle(SceneWriter& scene, const Words& words, int parked, int x, int y)
{
    constexpr int cell = 60;
    if (words.back() != "away") {
        const Place at = find_place(scene.stage.world.places.at("w_map"), words.back());
        scene.set_word(x, at.x * cell);
        scene.set_word(y, at.y * cell);
    }
    scene.add_code(call("F", {parked, words.back() != "away"}));
}
// ship PLACE, of the world map; ship away
void ship(SceneWriter& scene, const Words& words)
{
    leave_vehicle(scene, words, flag.parked_ship, word.ship_x, word.ship_y);
}
void airship(SceneWriter& scene, const Words& words)
{
    leave_vehicle(scene, words, flag.parked_airship, word.airship_x, word.airship_y);
}

}

std::span<const Command> travel_commands()
{
    static constexpr Command commands[]{
        {"warp", 2, 2, warp},    {"travel", 2, 2, travel}, {"ending", 2, 2, ending},   {"forbid", 1, 1, forbid},
        {"allow", 1, 1, forbid}, {"ship", 1, 2, ship},     {"airship", 1, 2, airship},
    };
    return commands;
}
