// Scenes move the figures of the map and the view, with balloons, sounds and music.
#include "commands.h"

#include "data/fields.h"

#include <algorithm>
#include <sstream>

namespace {

constexpr int steps_a_move = 25;

// Turns the words from i on into one part of a step and leaves i on the last word it used, so that
// the caller's loop can move on: "right 3" becomes R3, and "to" gives two parts, such as X12,Y7. A
// word that is not plain must have another after it, and this is checked before the word itself is
// looked up.
std::string step(SceneWriter& scene, const Words& words, std::size_t& i)
{
    static const std::map<std::string, std::string> plain{{"hide", "C1"}, {"show", "C0"}, {"at-once", "J"}},
        numbered{{"right", "R"}, {"up", "U"},   {"left", "L"}, {"down", "D"},
                 {"speed", "S"}, {"wait", "W"}, {"hop", "P"}};
    const std::string& word = words[i];
    if (const auto found = plain.find(word); found != plain.end()) return found->second;
    if (++i >= words.size()) throw std::invalid_argument("\"" + word + "\" wants one more word");
    if (const auto found = numbered.find(word); found != numbered.end())
        return found->second + std::to_string(number_of(words[i]));
    if (word == "face") return std::string(1, turn_letters[facing_of(words[i])]);
    if (word == "to") {
        const Place to = scene.place(words[i]);
        return 'X' + std::to_string(to.x) + ",Y" + std::to_string(to.y);
    }
    throw std::invalid_argument("no figure can \"" + word + "\"");
}
// Puts each step in brackets and joins them with +. For figure 5, "right 3 speed 6 then wait 30"
// becomes m5(R3,S6)+(W30). The flag first is true as long as a step has no part, so a "then" at
// the start, at the end or right after another "then" is refused.
std::string program(SceneWriter& scene, const Words& words)
{
    std::string program = "m" + std::to_string(scene.figure(words[1])) + '(';
    int steps = 1;
    bool first = true;
    for (std::size_t i = 2; i < words.size(); ++i) {
        if (words[i] == "then") {
            if (first) throw std::invalid_argument("an empty step");
            if (++steps > steps_a_move) throw std::invalid_argument("a move has at most 25 steps");
            program += ")+(";
            first = true;
            continue;
        }
        if (!first) program += ',';
        program += step(scene, words, i);
        first = false;
    }
    if (first) throw std::invalid_argument("an empty step");
    return program + ')';
}
// move NAME right 3 speed 6 then face left then wait 30
void move(SceneWriter& scene, const Words& words)
{
    scene.add_code(code(program(scene, words)));
    scene.somebody_moves = true;
}
// Cell by cell: whoever is on the way to somewhere far answers nobody.
Words in_short_steps(const Words& words)
{
    // Splits a walk of several cells into steps of one. "right 3 speed 6 wait 30" becomes "right 1
    // speed 6" twice and then "right 1 speed 6 wait 30", so the wait and what follows it stay at
    // the end of the walk. Each cell counts towards the 25 steps that program allows.
    Words result(words.begin(), words.begin() + 2);
    for (auto step = words.begin() + 2; step < words.end();) {
        const auto end = std::find(step, words.end(), "then");
        // A step is split only when the direction is its first word; other steps are copied as
        // they are.
        const bool walks = end - step >= 2 && (*step == "left" || *step == "right" || *step == "up" || *step == "down");
        const auto wait = std::find(step, end, "wait");
        for (int cells = walks ? number_of(step[1]) : 1; cells > 1; --cells) {
            result.insert(result.end(), {*step, "1"});
            result.insert(result.end(), step + 2, wait);
            result.push_back("then");
        }
        if (walks) result.insert(result.end(), {*step, "1"});
        result.insert(result.end(), walks ? step + 2 : step, end);
        if (end == words.end()) break;
        // A "then" at the very end of the words is kept, so that program refuses the empty step.
        result.push_back("then");
        step = end + 1;
    }
    return result;
}
// stroll NAME STEP then STEP: again and again
void stroll(SceneWriter& scene, const Words& words)
{
    scene.add_code(code(program(scene, in_short_steps(words)) + "+S00"));
}
// look FIGURE LOOK
void change_look(SceneWriter& scene, const Words& words)
{
    const int look = known(scene.stage.world.lexicon.looks, words[2], "look");
    scene.add_code(named("ICH", std::to_string(scene.figure(words[1])) + ',' + std::to_string(look)));
}
void balloon(SceneWriter& scene, const Words& words)
{
    static const std::map<std::string, int> kinds{{"thought", 1}, {"surprise", 2}, {"question", 3}, {"song", 4}};
    const int kind = known(kinds, words[2], "balloon");
    scene.add_code(named("FUKI", std::to_string(scene.figure(words[1])) + ',' + std::to_string(kind) + ",90"));
}
// glow FIGURE PERCENT STEPS [COLOUR]
void glow(SceneWriter& scene, const Words& words)
{
    constexpr int keeps = 4;
    static const std::map<std::string, int> colours{{"white", 0}, {"yellow", 1}, {"cyan", 2}, {"black", 3}};
    const int colour = words.size() > 4 ? known(colours, words[4], "colour") : keeps;
    scene.add_code(named("EFFECT", "1," + std::to_string(scene.figure(words[1])) + ',' + words[2] + ',' + words[3] +
                                       ',' + std::to_string(colour)));
}

std::string cells(double value)
{
    std::ostringstream text;
    // A stream writes 12.5 and 7, where std::to_string would write 12.500000 and 7.000000.
    text << value;
    return text.str();
}
// camera PLACE [SPEED], camera back
void camera(SceneWriter& scene, const Words& words)
{
    const std::string speed = words.size() > 2 ? std::to_string(number_of(words[2])) : "8";
    if (words[1] == "back") return scene.add_code(code("m202(X255,Y255,S" + speed + ')'));
    const Place to = scene.place(words[1]);
    // A place at 20,12 puts the corner of the view at 12.5,7. Near the left and upper edges the
    // corner stops at 0: 3,2 gives 0,0.
    const double half_screen_x = 7.5, half_screen_y = 5; // in cells, to the corner of the middle one
    scene.add_code(code("m200(X" + cells(std::max(0.0, to.x - half_screen_x)) + ",Y" +
                        cells(std::max(0.0, to.y - half_screen_y)) + ",S" + speed + ')'));
}
void shake(SceneWriter& scene, const Words& words) { scene.add_code(code('V' + two_digits(number_of(words[1])))); }
void wait(SceneWriter& scene, const Words& words)
{
    scene.add_code(code("m(w" + std::to_string(number_of(words[1])) + ')'));
}

void sound(SceneWriter& scene, const Words& words) { scene.add_code(code("M1" + two_digits(number_of(words[1])))); }
void jingle(SceneWriter& scene, const Words& words) { scene.add_code(code("M3" + two_digits(number_of(words[1])))); }
void music(SceneWriter& scene, const Words& words)
{
    constexpr int remembered = 98, stop = 99;
    int number = stop;
    if (words[1] == "back") {
        const int of_map = field_data(scene.stage.script.field).music;
        // The first "back" after the scene has forgotten the music starts the map's own, if it has
        // one. exchange clears the mark at once, so the next "back" asks for the remembered one.
        number = std::exchange(scene.forgot_music, false) && of_map >= 0 ? of_map : remembered;
    } else if (words[1] != "stop") {
        number = number_of(words[1]);
    }
    scene.add_code(code("M0" + two_digits(number)));
}

}

std::span<const Command> figure_commands()
{
    // The two numbers are the fewest and the most words after the command's name, which is why the
    // functions read words[1] without a check. The table is static because the returned span
    // points into it.
    static constexpr Command commands[]{
        {"move", 2, 200, move}, {"stroll", 2, 200, stroll}, {"look", 2, 2, change_look}, {"balloon", 2, 2, balloon},
        {"glow", 3, 4, glow},   {"camera", 1, 2, camera},   {"shake", 1, 1, shake},      {"wait", 1, 1, wait},
        {"sound", 1, 1, sound}, {"jingle", 1, 1, jingle},   {"music", 1, 1, music},
    };
    return commands;
}
