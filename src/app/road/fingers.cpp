// What a player's fingers do: on the screen, on the keys and on a pad.
#include "app/road/player.h"

#include <map>

namespace {

// The table is built on the first call and then shared by the words key and hold. A name that is
// not in it ends either word with its complaint.
const std::map<std::string, engine::Key>& keys()
{
    using engine::Key;
    static const std::map<std::string, Key> names{{"back", Key::escape}, {"menu", Key::menu}, {"confirm", Key::enter},
                                                  {"up", Key::up},       {"down", Key::down}, {"left", Key::left},
                                                  {"right", Key::right}, {"a", Key::a},       {"b", Key::b},
                                                  {"x", Key::x},         {"r", Key::r},       {"l", Key::l},
                                                  {"m", Key::m}};
    return names;
}

const std::map<std::string, engine::PadButton>& pad_buttons()
{
    using engine::PadButton;
    static const std::map<std::string, PadButton> names{{"a", PadButton::a}, {"b", PadButton::b}, {"x", PadButton::x},
                                                        {"y", PadButton::y}, {"l", PadButton::l}, {"r", PadButton::r}};
    return names;
}

}

// Positions on a road are those of the design area, as in the code.
void Player::touch(engine::TouchPhase phase, int x, int y)
{
    // From design units to pixels of the window: shifted, scaled, then moved by the edge of the
    // view. With screen_ofx 0, view_scale 2 and view_x 100, x = 480 becomes 100 + 480 * 2 = 1060.
    const float px = game_->view_x + static_cast<float>(x + game_->screen_ofx) * game_->view_scale;
    const float py = game_->view_y + static_cast<float>(y) * game_->view_scale;
    // Roads count y from the top and the input counts it from the bottom, so it is turned over
    // here: in a window 720 high, 40 from the top is passed as 680.
    services_.input.touch(0, phase, px, static_cast<float>(services_.renderer->height) - py);
    // Each phase gets a step of its own, so that a touch does not begin and end within the same
    // frame.
    frames(1);
}

// Takes seven steps in all, as each touch() lets one pass besides the three and two here.
void Player::touch_briefly(int x, int y)
{
    touch(engine::TouchPhase::began, x, y);
    frames(3);
    touch(engine::TouchPhase::ended, x, y);
    frames(2);
}

std::string Player::tap(std::istringstream& in)
{
    int x = 0, y = 0;
    if (!(in >> x >> y)) return "tap where?";
    touch_briefly(x, y);
    return {};
}

std::string Player::drag(std::istringstream& in)
{
    // A line that stops after four numbers leaves steps at 10.
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0, steps = 10;
    if (!(in >> x0 >> y0 >> x1 >> y1)) return "drag from where to where?";
    in >> steps;
    touch(engine::TouchPhase::began, x0, y0);
    // Multiplies before it divides, so that whole numbers do not lose the way: from 0 to 50 in 4
    // steps gives 12, 25, 37, 50. The last move is exactly at the goal.
    for (int i = 1; i <= steps; ++i)
        touch(engine::TouchPhase::moved, x0 + (x1 - x0) * i / steps, y0 + (y1 - y0) * i / steps);
    touch(engine::TouchPhase::ended, x1, y1);
    frames(2);
    return {};
}

std::string Player::key(std::istringstream& in)
{
    std::string name;
    in >> name;
    const auto found = keys().find(name);
    if (found == keys().end()) return "no key " + name;
    // Four steps down and four up, so that the same key twice in a row is seen as two presses.
    services_.input.key(found->second, true);
    frames(4);
    services_.input.key(found->second, false);
    frames(4);
    return {};
}

std::string Player::hold(std::istringstream& in)
{
    std::string name;
    int steps = 0;
    // A missing number is treated like an unknown key, so one test answers for both.
    const auto found = in >> name >> steps ? keys().find(name) : keys().end();
    if (found == keys().end()) return "hold which key for how many steps?";
    services_.input.key(found->second, true);
    frames(steps);
    services_.input.key(found->second, false);
    frames(2);
    return {};
}

std::string Player::pad(std::istringstream& in)
{
    std::string name;
    in >> name;
    // The cross is told as axes with a sign, the other buttons as buttons. No name is in both
    // tables, so at most one of the two searches finds something.
    const std::map<std::string, std::pair<engine::PadAxis, float>> cross{{"up", {engine::PadAxis::dpad_y, 1.0f}},
                                                                         {"down", {engine::PadAxis::dpad_y, -1.0f}},
                                                                         {"right", {engine::PadAxis::dpad_x, 1.0f}},
                                                                         {"left", {engine::PadAxis::dpad_x, -1.0f}}};
    const auto direction = cross.find(name);
    const auto button = pad_buttons().find(name);
    if (direction == cross.end() && button == pad_buttons().end()) return "no pad button " + name;
    // Letting go of the cross puts its axis back to 0; a button is simply no longer down. Either
    // state lasts four steps.
    const auto press = [&](bool down) {
        if (direction != cross.end())
            services_.input.axis(direction->second.first, down ? direction->second.second : 0);
        else
            services_.input.button(button->second, down);
        frames(4);
    };
    press(true);
    press(false);
    return {};
}
