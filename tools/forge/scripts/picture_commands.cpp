// What lies over the picture of the map: fades, lights, fogs, weather, effects, and whole paintings.
#include "commands.h"

#include <algorithm>

namespace {

void fade(SceneWriter& scene, const Words& words)
{
    static const std::map<std::string, int> kinds{{"in", 13}, {"out", 14}, {"white-in", 15}, {"white-out", 16}};
    scene.close_page();
    if (scene.picture && words[1].ends_with("in"))
        scene.add_code(scene.shown_picture()); // it comes out of the dark, not the map
    scene.add_code(call("E", {known(kinds, words[1], "fade"), number_of(words[2]), 0, 0, 0}));
    scene.close_page();
    scene.dark = words[1].ends_with("out");
    // What comes next is told over the dark, or the white: only the map stays covered.
    if (scene.dark) scene.act({"portraits", "away"});
    constexpr int field_black = 2, field_white = 4;
    if (scene.dark) scene.add_code(call("F", {flag.screen_covered, words[1] == "out" ? field_black : field_white}));
}
// picture NAME, picture none: all pages from here on show it
void picture(SceneWriter& scene, const Words& words)
{
    scene.close_page();
    scene.picture_ended = scene.picture && words[1] == "none";
    scene.picture = words[1] == "none" ? 0 : known(scene.stage.world.lexicon.pictures, words[1], "picture");
}
// portraits away: until somebody speaks again
void portraits(SceneWriter& scene, const Words& words)
{
    if (words[1] != "away") throw std::invalid_argument("portraits away");
    scene.add_code(code(nobody));
}

// The last light or fog of the map that fits, or none. One page asks for all: whoever enters the map waits for it.
template <class Write>
void last_that_fits(SceneWriter& scene, const std::vector<Light>& lights, Write write, const std::string& none)
{
    const std::string name = scene.own_label();
    const auto always =
        std::ranges::find_if(lights.rbegin(), lights.rend(), [](const Light& light) { return light.when.empty(); });
    std::string questions;
    for (auto light = lights.rbegin(); light != always; ++light)
        questions += (questions.empty() ? "" : "#") + condition_text(light->when) + ':' +
                     std::to_string(scene.label(name + std::to_string(light - lights.rbegin())));
    if (!questions.empty()) {
        scene.close_page();
        scene.add_code(code("j(" + questions + ')'));
        scene.close_page();
    }
    scene.add_code(always == lights.rend() ? none : write(*always));
    if (questions.empty()) return;
    for (auto light = lights.rbegin(); light != always; ++light) {
        scene.go_to(scene.label(name + "end"));
        scene.place_label(name + std::to_string(light - lights.rbegin()));
        scene.add_code(write(*light));
    }
    scene.place_label(name + "end");
}
const std::string no_tint = named("HALF", "0,30");
// The low sun is a glow of the map and no colour over it: lamps and the small map stay as by day.
std::string lit(const std::string& colour, const std::string& percent)
{
    constexpr int low_sun = 2;
    if (colour == evening) return call("H", {word.bloom, low_sun}) + no_tint;
    return call("H", {word.bloom, 0}) +
           named("HALF", "1," + std::to_string(number_of("0x" + colour)) + ',' + std::to_string(number_of(percent)));
}
// light RRGGBB PERCENT, light evening, light back
void light(SceneWriter& scene, const Words& words)
{
    if (words[1] == "back")
        return last_that_fits(
            scene, scene.stage.script.lights, [](const Light& light) { return lit(light.colour, light.percent); },
            call("H", {word.bloom, 0}) + no_tint);
    if (words.size() != (words[1] == evening ? 2 : 3)) throw std::invalid_argument("light RRGGBB PERCENT");
    scene.add_code(lit(words[1], words.back()));
}
// fog PERCENT [STEPS], fog none [STEPS], fog back: it drifts over the map
void fog(SceneWriter& scene, const Words& words)
{
    const std::string steps = words.size() > 2 ? std::to_string(number_of(words[2])) : "60";
    const std::string none = named("WFOG_OFF", steps);
    if (words[1] == "back")
        return last_that_fits(
            scene, scene.stage.script.fogs, [](const Light& fog) { return named("WFOG_ON", "0," + fog.percent); },
            none);
    scene.add_code(words[1] == "none" ? none : named("WFOG_ON", steps + ',' + std::to_string(number_of(words[1]))));
}

// weather snow, weather back: until then it falls all over the map
void weather(SceneWriter& scene, const Words& words)
{
    static const std::map<std::string, int> kinds{{"back", 0}, {"snow", 1}, {"blossoms", 2}, {"leaves", 3}};
    const int kind = known(kinds, words[1], "weather");
    scene.add_code(call("F", {flag.weather_chosen, kind}) + call("F", {flag.weather_everywhere, kind != 0}));
}
// What happens to the whole picture of the map: effect KIND AIM STEPS. It stays until its aim is 0.
void effect(SceneWriter& scene, const Words& words)
{
    constexpr const char* names[]{"SEPIA", "INVERT", "TWIRL", "VORTEX", "BLOOM", "VIGNETTE", "FadeEffect"};
    static const Numbers kinds{{"sepia", 0}, {"negative", 1}, {"twirl", 2}, {"vortex", 3},
                               {"glow", 4},  {"corners", 5},  {"cover", 6}};
    const std::string name = names[known(kinds, words[1], "effect")], steps = words.size() > 3 ? words[3] : "0";
    const int aim = number_of(words[2]);
    if (name == "FadeEffect") return scene.add_code(named(name, (aim ? "1," : "0,") + steps));
    scene.add_code(named(name, (aim || steps != "0" ? "1," : "0,") + std::to_string(aim) + ',' + steps));
}
// particle EFFECT at PLACE [to PLACE STEPS]
void particle(SceneWriter& scene, const Words& words)
{
    if (words[2] != "at" || (words.size() != 4 && words.size() != 7))
        throw std::invalid_argument("particle EFFECT at PLACE [to PLACE STEPS]");
    const Place from = scene.place(words[3]), to = words.size() > 4 ? scene.place(words[5]) : from;
    const auto middle = [](const Place& of) {
        return ',' + std::to_string(of.x) + ".5," + std::to_string(of.y) + ".5";
    };
    scene.add_code(
        named("M_PARTICLE", words[1] + ",0,0" + middle(from) + middle(to) + ',' + (words.size() > 4 ? words[6] : "0")));
}

}

std::span<const Command> picture_commands()
{
    static constexpr Command commands[]{
        {"fade", 2, 2, fade}, {"picture", 1, 1, picture}, {"portraits", 1, 1, portraits}, {"light", 1, 2, light},
        {"fog", 1, 2, fog},   {"weather", 1, 1, weather}, {"effect", 2, 3, effect},       {"particle", 3, 6, particle},
    };
    return commands;
}
