#include "field.h"

#include "scenes.h"

#include <algorithm>

namespace {

// Every map keeps these figures: the player, the vehicles of the world map, and the marker that stands on warps.
constexpr int player = 0, ship = 1, airship = 2, warp_marker = 4, first_figure = 5, figure_limit = 190;
constexpr int ship_image = 118, airship_image = 119;
enum Kind { standing = 0, stepped_on = 2, solid_unseen = 3, marker = 13 };
constexpr int block = 255, warp_block = 224, end_of_list = 254;

class MapCompiler {
public:
    MapCompiler(const MapScript& script, const World& world)
        : script_(script), world_(world), places_(world.places.at(script.map)), image_(map_labels + 5)
    {
        for (const auto& [label, number] : shared_labels) image_.share(label, number);
    }

    std::string compile()
    {
        image_.place("map-begins");
        number_figures();
        number_scenes();
        tell_lists();
        write_figures();
        write_events();
        write_due_events();
        write_texts();
        return image_.finish();
    }

private:
    template <class Work> void at_line(int line, Work&& work) const
    {
        try {
            work();
        } catch (const Fault&) {
            throw;
        } catch (const std::exception& fault) {
            throw Fault(script_.file, line, fault.what());
        }
    }

    Place place(const std::string& where) const { return find_place(places_, where); }

    void number_figures()
    {
        int next = first_figure;
        for (const Figure& figure : script_.figures)
            at_line(figure.line, [&] {
                const int number = figure.name == "player" ? player : next++;
                if (number >= figure_limit) throw std::invalid_argument("too many figures");
                numbers_.emplace_back(number);
                figures_.try_emplace(figure.name, number); // of several in one place the first has its name
            });
        if (!figures_.contains("player")) throw Fault(script_.file, 1, "it does not say where the player begins");
    }

    void number_scenes()
    {
        int next = 0;
        for (const Scene& scene : script_.scenes)
            at_line(scene.line, [&] {
                if (scene.place == strolls) {
                    scenes_[strolls] = stroll_message;
                    return;
                }
                const int thousand = first_scene_message + next / scenes_in_thousand * 1000;
                const int number = scene.place == "entry"
                                       ? first_entry_message + known(world_.entry_events, scene.name, "event")
                                       : thousand + next++ % scenes_in_thousand;
                if (!scenes_.emplace(scene.name, number).second)
                    throw std::invalid_argument("there are two scenes \"" + scene.name + "\"");
            });
    }

    // The game finds the lists by words of its own; code sets them when the map begins.
    void tell_lists()
    {
        enum { return_code = 31, place_to_cell = 32, set_word = 24 };
        for (const auto& [word, list] : {std::pair{252, "map-figures"}, {266, "map-events"}, {467, "map-texts"}}) {
            image_.byte(place_to_cell);
            image_.reference("cell");
            image_.reference(list);
            image_.byte(set_word);
            image_.word(word);
            image_.reference("cell");
        }
        image_.byte(return_code);
        image_.place("cell");
        image_.word(0);
    }

    struct Record {
        int image = 0, facing = 3, kind = standing, movement = 0, x = 0, y = 0, width = 1, height = 1;
    };
    void figure(const Record& record)
    {
        image_.byte(block);
        image_.byte(record.image);
        image_.byte(record.facing);
        image_.byte(record.kind << 4 | record.movement);
        image_.word(record.x);
        image_.word(record.y);
        image_.byte(0);
        image_.byte(record.width);
        image_.word(record.height);
        for (int i = 12; i < 20; ++i) image_.byte(0);
    }
    void conditions(const Conditions& when)
    {
        static const std::map<std::string, int> codes{{"!=", 246}, {"=", 247},  {"<", 248},     {">", 249},
                                                      {"<=", 250}, {">=", 251}, {"clear", 252}, {"set", 253}};
        for (const Condition& condition : when) {
            if (condition.value > 223) throw std::invalid_argument("lists know flags up to 223 alone");
            image_.byte(codes.at(condition.comparison));
            if (condition.comparison != "set" && condition.comparison != "clear") image_.byte(condition.word);
            image_.byte(condition.value);
        }
    }
    void never() { image_.text("\xF1" + std::string(1, '\0') + '\x63'); } // flag 0 is 99

    void write_figures()
    {
        image_.place("map-figures");
        write_player();
        write_vehicles();
        figure({.image = 0, .kind = marker});
        for (const Figure& one : script_.figures)
            if (one.name != "player") at_line(one.line, [&] { write_figure(one); });
        for (const Exit& exit : script_.exits) at_line(exit.line, [&] { write_exit(exit); });
        image_.byte(end_of_list);
    }
    void write_player()
    {
        const Figure& one = *std::ranges::find(script_.figures, "player", &Figure::name);
        at_line(one.line, [&] {
            const Place at = place(one.place);
            figure({.image = one.look, .facing = one.facing, .x = at.x, .y = at.y});
        });
    }
    void write_vehicles()
    {
        const bool world_map = script_.field == 0;
        for (int number = ship; number < warp_marker; ++number) {
            const bool stands = world_map && number <= airship;
            figure({.image = !stands ? 0 : number == ship ? ship_image : airship_image, .kind = standing});
            constexpr int ship_parked = 54, airship_parked = 58;
            if (stands)
                conditions({{"set", number == ship ? ship_parked : airship_parked}});
            else
                never();
        }
    }
    void write_figure(const Figure& one)
    {
        const Place at = place(one.place);
        const bool person = one.kind == FigureKind::person;
        const Kind kind = person ? standing : one.kind == FigureKind::thing ? solid_unseen : stepped_on;
        figure({.image = one.look,
                .facing = one.facing,
                .kind = kind,
                .x = at.x,
                .y = at.y,
                .width = person ? 1 : at.width,
                .height = person ? 1 : at.height});
        conditions(one.when);
    }

    void write_exit(const Exit& exit)
    {
        const auto map = world_.maps.find(exit.map);
        if (map == world_.maps.end()) throw std::invalid_argument("no map \"" + exit.map + "\"");
        const Place from = place(exit.place), to = find_place(world_.places.at(map->second.map), exit.arrival);
        constexpr int plain_warp = 208;
        const int field = map->second.field;
        image_.byte(warp_block);
        image_.byte(0);
        image_.byte(exit.facing);
        image_.byte(plain_warp);
        image_.word(from.x);
        image_.word(from.y);
        image_.byte(from.width);
        image_.byte(from.height);
        // One arrives a step beyond the place, so that the way back is open at once.
        const bool right = exit.arrival_facing == 0, up = exit.arrival_facing == 1;
        const bool upright = up || exit.arrival_facing == 3;
        image_.word(upright ? to.x + (to.width - 1) / 2 : right ? to.x + to.width : to.x - 1);
        image_.word(!upright ? to.y + (to.height - 1) / 2 : up ? to.y - 1 : to.y + to.height);
        image_.byte(exit.arrival_facing);
        image_.byte(field * 4);
        image_.byte(upright && to.width % 2 == 0 ? 30 : 0); // between the two cells in the middle
        image_.byte(!upright && to.height % 2 == 0 ? 30 : 0);
        image_.byte(field + 1); // the place's name, and its point on the world map
        image_.byte(field);
        conditions(exit.when);
    }

    void write_events()
    {
        constexpr int about = 237, parameters = 236;
        image_.place("map-events");
        image_.text({static_cast<char>(block), warp_event, static_cast<char>(about), warp_marker});
        for (const Scene& scene : script_.scenes) {
            if (scene.place.empty() || scene.place == "entry" || scene.place == strolls) continue;
            at_line(scene.line, [&] {
                const int message = scenes_.at(scene.name);
                image_.byte(block);
                image_.byte(scene_event);
                image_.byte(about);
                bool somebody = false;
                for (std::size_t i = 0; i < script_.figures.size(); ++i)
                    if (script_.figures[i].name == scene.place || script_.figures[i].place == scene.place) {
                        image_.byte(numbers_[i]);
                        somebody = true;
                    }
                if (!somebody) throw std::invalid_argument("nobody and nothing stands at \"" + scene.place + "\"");
                conditions(scene.when);
                image_.byte(parameters);
                image_.byte(message / 1000);
                image_.byte(message % 1000);
            });
        }
        image_.byte(end_of_list);
    }

    // Scenes that begin by themselves when the map is entered.
    void write_due_events()
    {
        static const std::map<std::string, int> kinds{{">=", 0x200}, {"=", 0x400},      {"<=", 0x800},  {"<", 0x800},
                                                      {">", 0x200},  {"clear", 0x1000}, {"set", 0x2000}};
        constexpr int entry_end = 0xA5A5;
        image_.place("map-due-events");
        for (const Scene& scene : script_.scenes) {
            if (scene.place != "entry") continue;
            at_line(scene.line, [&] {
                image_.word(scenes_.at(scene.name) - first_entry_message);
                for (const Condition& condition : scene.when) {
                    const auto kind = kinds.find(condition.comparison);
                    if (kind == kinds.end()) throw std::invalid_argument("a scene on entry cannot test this");
                    const bool flag = condition.comparison == "set" || condition.comparison == "clear";
                    image_.word(kind->second);
                    image_.word(flag ? condition.value : condition.word);
                    if (flag) continue;
                    image_.word(condition.value + (condition.comparison == ">") - (condition.comparison == "<"));
                }
                image_.word(entry_end);
            });
        }
    }

    void write_texts()
    {
        image_.place("map-texts");
        Stage stage{figures_, scenes_, places_, world_.lexicon, script_.file};
        int next_label = 20000;
        for (const Scene& scene : script_.scenes) image_.text(scene_messages(scene, stage, next_label));
    }

    const MapScript& script_;
    const World& world_;
    const Places& places_;
    ScriptImage image_;
    std::vector<int> numbers_; // of the figures, in their order
    std::map<std::string, int> figures_, scenes_;
};

}

std::string compile_map(const MapScript& script, const World& world) { return MapCompiler(script, world).compile(); }
