/*
 * Compiles one map's script into the bytes of its file: code that runs when the map begins, then
 * lists of figures, exits and events, then the messages of its scenes. The work goes over the same
 * script twice. First figures, scenes and high flags get their numbers; then everything is written
 * in a fixed order with those numbers looked up, so no writer may run before the numbering. All
 * output goes into one ScriptImage, whose labels may be named before they are placed. What a step
 * throws inside at_line is given its line of the script.
 */
#include "field.h"

#include "data/fields.h"
#include "scenes.h"
#include "texts.h"

#include <algorithm>

namespace {

// Every map keeps these figures: the player, the vehicles of the world map, and the marker that stands on warps.
constexpr int player = 0, ship = 1, airship = 2, warp_marker = 4, first_figure = 5, figure_limit = 190;
constexpr int ship_image = 118, airship_image = 119;
enum Kind { standing = 0, stepped_on = 2, solid_unseen = 3, pushed = 4, vehicle = 11, marker = 13 };
// Bytes with a meaning of their own in the lists lie between 224 and 255. Figure numbers stay
// below 190 and asked values at 223 or below, so neither can be taken for one of them.
constexpr int block = 255, warp_block = 224, end_of_list = 254, last_listed_flag = 223;

class MapCompiler {
public:
    // The map must have an entry in world.places, or at() throws here; read_world checks this
    // before anything is compiled. Shared labels take 100 to 105, so the image hands out its own
    // numbers from 106.
    MapCompiler(const MapScript& script, const World& world)
        : script_(script), world_(world), places_(world.places.at(script.map)),
          image_(map_labels + static_cast<int>(shared_labels.size()))
    {
        for (const auto& [label, number] : shared_labels) image_.share(label, number);
    }

    std::string compile()
    {
        number_figures();
        number_scenes();
        number_flags();
        image_.place("map-begins");
        copy_flags();
        tell_lists();
        write_figures();
        write_events();
        write_due_events();
        write_covers();
        write_texts();
        return image_.finish();
    }

private:
    // Runs the work and gives a plain exception the script's file and line. A Fault has its line
    // already and passes unchanged; its handler must stay first, because Fault derives from
    // std::exception too.
    template <class Work> void at_line(int line, Work&& work) const
    {
        try {
            work();
        } catch (const Fault&) {
            throw;
        } catch (const std::exception& fault) {
            throw fault_in(script_, line, fault.what());
        }
    }

    Place place(const std::string& where) const { return find_place(places_, where); }

    // Numbers follow the order of the script and must agree with the order in which write_figures
    // writes the records, since a record does not hold its number. A guard, the player and a
    // chest, in this order, get 5, 0 and 6. The last number to give is 189.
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
        if (!figures_.contains("player")) throw fault_in(script_, 1, "it does not say where the player begins");
    }

    // Entry scenes get their numbers from world.entry_events and do not use up the count; the
    // others count up and skip to the next thousand after scenes_in_thousand of them. write_events
    // stores thousands and remainder in one byte each, so the remainder must not pass 255.
    void number_scenes()
    {
        int next = 0;
        for (const Scene& scene : script_.scenes)
            at_line(scene.line, [&] {
                if (scene.place == strolls) {
                    // Stroll scenes share this one number, so a second one is no duplicate.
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

    // Lists name flags by a byte. They ask a word about the others, which holds the flag while the map is shown.
    void number_flags()
    {
        const auto number = [&](const Conditions& when, int line) {
            at_line(line, [&] {
                for (const Condition& condition : when) {
                    if (condition.what != Asked::flag || condition.number <= last_listed_flag) continue;
                    // The next free word is picked before it is known whether the flag is new. If
                    // it is not, try_emplace keeps the word it already has and the size does not
                    // grow, so this word goes to the next new flag.
                    const int next = word.map_flags[static_cast<int>(flag_words_.size())];
                    flag_words_.try_emplace(condition.number, next);
                    if (static_cast<int>(flag_words_.size()) > word.map_flags.length)
                        throw std::invalid_argument("the lists of a map know 38 flags above 223");
                }
            });
        };
        for (const Figure& figure : script_.figures) number(figure.when, figure.line);
        for (const Exit& exit : script_.exits) number(exit.when, exit.line);
        for (const Scene& scene : script_.scenes) number(scene.when, scene.line);
    }
    // Writes code that falls through into the code of tell_lists, so nothing may come between
    // them. Each flag goes into the cell and from there into its word. The flag is an operand:
    // 508, whose low byte is 252, would make number() throw.
    void copy_flags()
    {
        enum { read_flag = 27, set_word = 24 };
        for (const auto& [flag, copy] : flag_words_) {
            image_.byte(read_flag);
            image_.reference("cell");
            image_.number(flag);
            image_.byte(set_word);
            image_.word(copy);
            image_.reference("cell");
        }
    }
    // Turns a question about a flag above 223 into the same question about its word, and leaves
    // others alone. A flag that number_flags has not seen makes at() throw.
    Condition listed(const Condition& condition) const
    {
        if (condition.what != Asked::flag || condition.number <= last_listed_flag) return condition;
        return {Asked::word, flag_words_.at(condition.number), condition.comparison, condition.value};
    }

    // The game finds the lists by words of its own; code sets them when the map begins.
    void tell_lists()
    {
        enum { return_code = 31, place_to_cell = 32, set_word = 24 };
        const std::pair<int, const char*> lists[]{
            {word.creation_list, "map-figures"}, {word.event_list, "map-events"}, {word.message_base, "map-texts"}};
        for (const auto& [place, list] : lists) {
            image_.byte(place_to_cell);
            image_.reference("cell");
            image_.reference(list);
            image_.byte(set_word);
            image_.word(place);
            image_.reference("cell");
        }
        // Ends the code that begins at map-begins. The cell lies behind it, where it is not run as
        // code; write_covers uses the same cell.
        image_.byte(return_code);
        image_.place("cell");
        image_.word(0);
    }

    struct Record {
        int image = 0, facing = 3, kind = standing, movement = 0, x = 0, y = 0, width = 1, height = 1;
    };
    // Writes a record of 20 bytes, of which the last 8 are zeros. Kind and movement share the
    // fourth byte, so both must be below 16: a marker, 13, without movement gives 208. Conditions,
    // if there are any, follow the record directly.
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
    // Appends three bytes for a flag or a word and five for an item. Flag 10 >= 3 becomes 245, 10,
    // 3; flag 300 >= 3 becomes 251, its word, 3. A comparison that the tables lack makes at()
    // throw.
    void conditions(const Conditions& when)
    {
        static const std::map<std::string, int> of_flags{{"!=", 240}, {"=", 241},  {"<", 242},
                                                         {">", 243},  {"<=", 244}, {">=", 245}},
            of_words{{"!=", 246}, {"=", 247}, {"<", 248}, {">", 249}, {"<=", 250}, {">=", 251}};
        constexpr int holds_item = 239, most = 223;
        for (const Condition& given : when) {
            const Condition asked = listed(given);
            if (asked.value > most) throw std::invalid_argument("lists know numbers up to 223 alone");
            switch (asked.what) {
            case Asked::flag:
                image_.byte(of_flags.at(asked.comparison));
                image_.byte(asked.number);
                image_.byte(asked.value);
                break;
            case Asked::word:
                image_.byte(of_words.at(asked.comparison));
                image_.byte(asked.number);
                image_.byte(asked.value);
                break;
            case Asked::item: {
                const ItemPlace item = item_place(asked.number);
                image_.byte(holds_item);
                image_.byte(item.group);
                image_.byte(item.index);
                image_.byte(asked.comparison == ">=");
                image_.byte(asked.value);
                break;
            }
            default: throw std::invalid_argument("only scenes can ask this, with \"if\"");
            }
        }
    }
    void never() { conditions({{Asked::flag, 0, "=", 99}}); }

    void write_figures()
    {
        image_.place("map-figures");
        // Down to the marker these are records 0 to 4, of which write_vehicles writes 1, 2 and 3.
        // The figures of the script then begin at 5, as number_figures assumes.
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
            figure({.image = !stands          ? 0
                             : number == ship ? ship_image
                                              : airship_image,
                    .kind = number == airship ? vehicle : standing});
            // These flags do not pass through number_flags, so they must not be above 223, or
            // listed() would throw.
            if (stands)
                conditions({{Asked::flag, number == ship ? flag.parked_ship : flag.parked_airship, "=", 1}});
            else
                never();
        }
    }
    void write_figure(const Figure& one)
    {
        const Place at = place(one.place);
        // Rests on the order of FigureKind: persons and stones must come before things and ground.
        // They fill one cell, however large their place is, while the others cover all of it.
        const bool person = one.kind <= FigureKind::stone;
        static const std::map<FigureKind, Kind> kinds{{FigureKind::person, standing},
                                                      {FigureKind::stone, pushed},
                                                      {FigureKind::thing, solid_unseen},
                                                      {FigureKind::ground, stepped_on}};
        const Kind kind = kinds.at(one.kind);
        figure({.image = one.look,
                .facing = one.facing,
                .kind = kind,
                .x = at.x,
                .y = at.y,
                .width = person ? 1 : at.width,
                .height = person ? 1 : at.height});
        conditions(one.when);
    }

    // A warp record has 20 bytes too, but its second half holds the arrival. Field 12 is written
    // as 48, and then as 13 for its name. 207 is no multiple of 4, so it cannot be taken for a
    // field. The field must be 63 or lower to fit the byte.
    void write_exit(const Exit& exit)
    {
        const Place from = place(exit.place);
        const Arrival to = find_arrival(world_, exit.map, exit.arrival, exit.arrival_facing);
        constexpr int plain_warp = 208, same_map = 207;
        const bool stays = to.field == script_.field;
        image_.byte(warp_block);
        image_.byte(0);
        image_.byte(exit.facing);
        image_.byte(plain_warp);
        image_.word(from.x);
        image_.word(from.y);
        image_.byte(from.width);
        image_.byte(from.height);
        image_.word(to.x);
        image_.word(to.y);
        image_.byte(exit.arrival_facing);
        image_.byte(stays ? same_map : to.field * 4);
        image_.byte(to.right_half ? 30 : 0);
        image_.byte(to.lower_half ? 30 : 0);
        image_.byte(stays ? 0 : to.field + 1); // the place's name, and its point on the world map
        image_.byte(stays ? 0 : field_data(to.field).travel.point + 1);
        conditions(exit.when);
    }

    // Whoever has the name, and those at the place of that name who have no scenes of their own.
    bool is_called(const Figure& figure, const std::string& name) const
    {
        return figure.name == name ||
               (figure.place == name &&
                std::ranges::find(script_.scenes, figure.name, &Scene::place) == script_.scenes.end());
    }
    // Writes the numbers of all that answer to the name, so one scene can belong to several
    // figures: two guards at "gate" without scenes of their own are both listed. The index works
    // because numbers_ has one entry for each figure of the script.
    void list_figures(const std::string& name)
    {
        bool somebody = false;
        for (std::size_t i = 0; i < script_.figures.size(); ++i)
            if (is_called(script_.figures[i], name)) {
                image_.byte(numbers_[i]);
                somebody = true;
            }
        if (!somebody) throw std::invalid_argument("nobody and nothing stands at \"" + name + "\"");
    }

    void write_events()
    {
        constexpr int about = 237, started_by = 238, parameters = 236;
        image_.place("map-events");
        image_.text({static_cast<char>(block), warp_event, static_cast<char>(about), warp_marker});
        if (script_.field == 0) image_.text({static_cast<char>(block), boarding_event, static_cast<char>(about), ship});
        for (const Scene& scene : script_.scenes) {
            if (scene.place.empty() || scene.place == "entry" || scene.place == strolls) continue;
            at_line(scene.line, [&] {
                const int message = scenes_.at(scene.name);
                image_.byte(block);
                image_.byte(scene_event);
                image_.byte(about);
                list_figures(scene.place);
                if (!scene.by.empty()) {
                    image_.byte(started_by);
                    list_figures(scene.by);
                }
                conditions(scene.when);
                image_.byte(parameters);
                // Message 2017 would be written as 2 and 17.
                image_.byte(message / 1000);
                image_.byte(message % 1000);
            });
        }
        image_.byte(end_of_list);
    }

    // Scenes that begin by themselves when the map is entered.
    void write_due_events()
    {
        static const std::map<std::string, int> kinds{
            {">=", 0x200}, {">", 0x200}, {"=", 0x400}, {"<=", 0x800}, {"<", 0x800}};
        constexpr int flag_clear = 0x1000, flag_set = 0x2000, holds_item = 0x4000;
        constexpr int entry_end = 0xA5A5;
        image_.place("map-due-events");
        for (const Scene& scene : script_.scenes) {
            if (scene.place != "entry") continue;
            at_line(scene.line, [&] {
                image_.word(scenes_.at(scene.name) - first_entry_message);
                for (const Condition& given : scene.when) {
                    const Condition asked = listed(given);
                    // The table has no codes of their own for strictly more or less, so the value
                    // moves by one: > 5 becomes >= 6, and < 5 becomes <= 4.
                    const int value = asked.value + (asked.comparison == ">") - (asked.comparison == "<");
                    const auto kind = kinds.find(asked.comparison);
                    // A flag above 223 has become a word in listed() and takes the third branch.
                    // Words asked with != are not in kinds and are refused, as is an item asked
                    // with anything but >=.
                    if (asked.what == Asked::flag && asked.comparison == "=") {
                        image_.word(asked.value ? flag_set : flag_clear);
                        image_.word(asked.number);
                    } else if (asked.what == Asked::item && asked.comparison == ">=") {
                        image_.word(holds_item);
                        image_.word(asked.number);
                        image_.word(value);
                    } else if (asked.what == Asked::word && kind != kinds.end()) {
                        image_.word(kind->second);
                        image_.word(asked.number);
                        image_.word(value);
                    } else {
                        throw std::invalid_argument("a scene on entry cannot ask this");
                    }
                }
                image_.word(entry_end);
            });
        }
    }

    // A scene that begins in the dark covers the map before anybody has seen it: 2 black, 4 white.
    static int cover_of(const Scene& scene)
    {
        // Only the first fade out counts, and only before a line that starts with @. "screen fade
        // out 3" gives 2, the same with 6 gives 0 because 6 is above at_once, and "screen fade
        // white-out 3" gives 4.
        constexpr int at_once = 5;
        for (const Line& line : scene.lines) {
            if (line.text.starts_with('@')) return 0;
            const auto words = words_of(line.text);
            if (words.size() != 4 || words[1] != "fade" || !words[2].ends_with("out")) continue;
            return number_of(words[3]) > at_once ? 0 : words[2] == "out" ? 2 : 4;
        }
        return 0;
    }
    // Writes code that compares the event's message with each entry scene that needs a cover and
    // jumps to black or white. It needs the cell that tell_lists places.
    void write_covers()
    {
        enum { jump_equal = 9, set_flag = 23, read_word = 28, return_code = 31 };
        image_.place("map-covers");
        image_.byte(read_word);
        image_.reference("cell");
        image_.word(word.event_message);
        for (const Scene& scene : script_.scenes) {
            const int cover = scene.place == "entry" ? cover_of(scene) : 0;
            if (!cover) continue;
            image_.byte(jump_equal);
            image_.reference("cell");
            image_.number(scenes_.at(scene.name));
            image_.reference(cover == 2 ? "black" : "white");
        }
        // Without this return, a message that fits no scene would run on into the black branch.
        image_.byte(return_code);
        for (const auto& [label, cover] : {std::pair{"black", 2}, {"white", 4}}) {
            image_.place(label);
            image_.byte(set_flag);
            image_.number(flag.screen_covered);
            image_.number(cover);
            image_.byte(return_code);
        }
    }

    void write_texts()
    {
        image_.place("map-texts");
        Stage stage{figures_, scenes_, flag_words_, script_.counts, places_, world_, script_};
        int next_label = 20000;
        for (const Scene& scene : script_.scenes) image_.text(scene_messages(scene, stage, next_label));
    }

    const MapScript& script_;
    const World& world_;
    const Places& places_;
    ScriptImage image_;
    std::vector<int> numbers_; // of the figures, in their order
    std::map<std::string, int> figures_, scenes_;
    std::map<int, int> flag_words_; // by flag
};

}

// The result is copied out of the image before the temporary compiler is gone.
std::string compile_map(const MapScript& script, const World& world) { return MapCompiler(script, world).compile(); }
