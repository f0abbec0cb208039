/*
 * Keeps named controls whose position, size, colour and opacity glide towards a goal. reqImgCtrl
 * finds or takes a place and sets the goal, execImgCtrl moves the named controls on by one step,
 * and getClassImgCtrl hands out the values to draw. An empty name marks a free place. The exact
 * values live in now as floats, and show copies them, rounded where needed, into the ImgCtrl that
 * others read.
 */
#include "render/colours.h"
#include "render/requests.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float step_seconds = 1 / 60.0f;

// Fast at first, then ever slower.
float ease_out(float part) { return part >= 1 ? 1 : 1 - std::exp2(-10 * part); }

// The small addition saves products that land just under a whole number: 28.99999 gives 29 and not
// 28.
int percent(float part) { return static_cast<int>(part * 100 + 0.001f); }
int byte_of(float part) { return static_cast<int>(part * 255 + 0.001f); }

void show(GlidingControl& control)
{
    const Glide& now = control.now;
    ImgCtrl& shown = control.shown;
    shown.pos = {static_cast<int>(now[0]), static_cast<int>(now[1])};
    shown.sca = {static_cast<int>(now[2]), static_cast<int>(now[3])};
    shown.color = {now[4], now[5], now[6], now[7]};
    shown.alp = percent(now[7]);
    // The top byte is 255 whatever the opacity; GetRGBA replaces it with the real one.
    shown.rgb = static_cast<int>(0xFF000000u | byte_of(now[4]) << 16 | byte_of(now[5]) << 8 | byte_of(now[6]));
}

void step(GlidingControl& control)
{
    control.seconds += step_seconds;
    // A time of 0 goes straight to the goal and avoids the division. With 0.5 seconds, 15 steps
    // are half the time, and ease_out is then already at 1 - 1/32, about 97 % of the way.
    const float time = control.shown.time, part = time > 0 ? ease_out(control.seconds / time) : 1;
    for (std::size_t i = 0; i < control.now.size(); ++i)
        control.now[i] = control.from[i] + (control.to[i] - control.from[i]) * part;
    show(control);
}

}

int ImgCtrl::GetRGBA() const
{
    return static_cast<int>(static_cast<unsigned>(byte_of(color.a)) << 24 | (rgb & 0xFFFFFFu));
}

void initImgCtrl(gameSystem& game) { drawing(game).controls.fill({}); }

void reqImgCtrl(gameSystem& game, std::u16string_view name, Pos2Int pos, Pos2Int sca, int alp, int rgb, float time)
{
    // Gives the place of this name or else a free one. When all are taken it is negative and the
    // request is dropped.
    const int place = getIdxImgCtrl(game, name, 0);
    if (place < 0 || name.empty()) return;
    GlidingControl& control = drawing(game).controls[place];
    // Has to be read before the name is written below, or no control would ever look new.
    const bool fresh = control.shown.name.empty();
    const Colour colour = colour_of(rgb, alp / 100.0f);
    control.to = {static_cast<float>(pos.x),
                  static_cast<float>(pos.y),
                  static_cast<float>(sca.x),
                  static_cast<float>(sca.y),
                  colour.r,
                  colour.g,
                  colour.b,
                  colour.a};
    // Starting from the present values keeps a control from jumping when a request comes in
    // mid-glide. The clock restarts as well, so repeating a request at every step would hold the
    // glide back.
    control.from = control.now;
    control.seconds = 0;

    ImgCtrl& shown = control.shown;
    shown.name = name;
    shown.posDst = pos, shown.scaDst = sca, shown.alpDst = alp, shown.rgbDst = rgb, shown.time = time;
    if (!fresh && time > 0) return;
    control.from = control.now = control.to; // the first request sets the values
    show(control);
}

const ImgCtrl* getClassImgCtrl(const gameSystem& game, std::u16string_view name)
{
    const int place = getIdxImgCtrl(game, name, 1);
    // This points into the live set, so the values change with later steps and requests.
    return place < 0 ? nullptr : &game.render->controls[place].shown;
}

int getIdxImgCtrl(const gameSystem& game, std::u16string_view name, int mode)
{
    if (!game.render) return mode == 0 ? 0 : -1;
    const auto& controls = game.render->controls;
    const auto find = [&](std::u16string_view wanted) {
        const auto found = std::find_if(controls.begin(), controls.end(),
                                        [&](const GlidingControl& control) { return control.shown.name == wanted; });
        return found == controls.end() ? -1 : static_cast<int>(found - controls.begin());
    };
    // An empty name would match a free place, so it is never searched for as one in use. Mode 0
    // falls back to a free place, other modes give -1.
    const int in_use = name.empty() ? -1 : find(name);
    return in_use >= 0 || mode != 0 ? in_use : find(u"");
}

void offImgCtrl(gameSystem& game, std::u16string_view name)
{
    if (const int place = getIdxImgCtrl(game, name, 1); place >= 0) drawing(game).controls[place] = {};
}

void execImgCtrl(gameSystem& game)
{
    for (GlidingControl& control : drawing(game).controls)
        if (!control.shown.name.empty()) step(control);
}

void drawFillRect(gameSystem& game, const ImgCtrl& bctrl)
{
    // Here sca holds the width and height of the rectangle.
    fillRectRGB(game, bctrl.pos.x, bctrl.pos.y, bctrl.sca.x, bctrl.sca.y, bctrl.GetRGBA());
}
