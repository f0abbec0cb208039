/*
 * Fits a logical screen 640 high into the window. set_screen_size derives the logical width from
 * the window's aspect, lay_out takes a display size and resets the clip, and fit_screen turns
 * display and window size into the pixel rectangle that letters are aligned to. g2d_init clips to
 * screen_width and screen_ofx, so set_screen_size belongs before it. After a change of the window,
 * follow_screen_size repeats the first two steps.
 */
#include "render/screen.h"

#include "effects/effects.h"
#include "render/requests.h"

#include <algorithm>
#include <cmath>

// A 1920 by 1080 window gives ceil(1137.8) = 1138 wide with offset 89. A 4:3 window would give
// 854, less than the 960 of the design area, so the defaults stay and bars fill the rest. From an
// aspect of 2.18 on, the width is held at 1386.
LogicalScreen logical_screen(float aspect)
{
    constexpr float widest = 2.1653333f, film = 1.7777778f;
    LogicalScreen screen;
    if (static_cast<int>(aspect * 100) >= 218) {
        screen.bars = screen.extremely_wide = true;
        aspect = widest;
    }
    const int width = static_cast<int>(std::ceil(aspect * 640));
    if (width < 960) {
        screen.bars = true;
        return screen;
    }
    screen.width = width;
    screen.offset_x = (width - 960) / 2;
    screen.round_corners = aspect > film;
    return screen;
}

ScreenPixels screen_pixels(int window_width, int window_height, int logical_width, int logical_height)
{
    const float fit =
        std::min(static_cast<float>(window_width) / logical_width, static_cast<float>(window_height) / logical_height);
    // Whole pixels, so that letters and one-pixel lines stay sharp.
    const int width = std::min(static_cast<int>(std::lround(fit * logical_width)), window_width);
    const int height = std::min(static_cast<int>(std::lround(fit * logical_height)), window_height);
    // The scale is taken back from the rounded height and so may differ a little from fit: a 1280
    // by 960 window showing 960 by 640 has fit 1.3333, 853 rows, 53 pixels below them and scale
    // 1.3328.
    return {(window_width - width) / 2, (window_height - height) / 2, width, height,
            static_cast<float>(height) / logical_height};
}

namespace {

Pos2Int window_size(const gameSystem& game)
{
    if (!game.engine) return {960, 640};
    // At least 1, because set_screen_size divides by the height.
    return {std::max(game.engine->renderer->width, 1), std::max(game.engine->renderer->height, 1)};
}

engine::Object& found_or_made(engine::Scene& scene, const std::string& name)
{
    engine::Object* found = scene.find(name);
    return found ? *found : scene.create(name);
}

void make_layer(gameSystem& game, int n)
{
    engine::Scene& scene = game.engine->scene;
    engine::Object& camera = found_or_made(scene, "camera " + std::to_string(n));
    if (!camera.camera) camera.camera = std::make_unique<engine::Camera>();
    // Layer 1 wipes the picture; the others clear depth alone, so what lower layers painted stays
    // visible.
    camera.camera->clear = n == 1 ? engine::Camera::Clear::colour : engine::Camera::Clear::depth;
    camera.camera->depth = n;
    // One bit per layer: the camera sees just the mesh whose layer is n.
    camera.camera->mask = 1u << n;
    engine::Object& pictures = scene.create("mesh " + std::to_string(n));
    pictures.mesh = std::make_shared<engine::Mesh>();
    pictures.layer = n;
    game.gcam_tbl[n] = camera.id;
    game.gobj2d_tbl[n] = pictures.id;
    game.layer_zoom[n] = 1;
}

// Paints the bars at the edges black.
void make_frame(engine::Scene& scene)
{
    engine::Object& frame = found_or_made(scene, "frame");
    frame.camera = std::make_unique<engine::Camera>();
    frame.camera->clear = engine::Camera::Clear::colour;
    // With an empty mask it shows no objects and merely clears.
    frame.camera->mask = 0;
}

void enable_cameras(gameSystem& game, int first, bool on)
{
    for (int n = first; n <= last_layer; ++n)
        if (engine::Object* camera = game.engine->scene.get(game.gcam_tbl[n])) camera->camera->enabled = on;
}

}

void clear_colours(gameSystem& game, bool on)
{
    engine::Object* const first = game.engine ? game.engine->scene.get(game.gcam_tbl[1]) : nullptr;
    if (first) first->camera->clear = on ? engine::Camera::Clear::colour : engine::Camera::Clear::depth;
}

void set_screen_size(gameSystem& game)
{
    const Pos2Int window = window_size(game);
    const LogicalScreen screen = logical_screen(static_cast<float>(window.x) / window.y);
    game.screen_width = screen.width;
    game.screen_height = 640;
    game.screen_ofx = game.disp_size_ofs = screen.offset_x;
    game.screen_ofy = 0;
    // add_quad adds this to the corners, so x = 0 is the left edge of the design area and the
    // screen begins at -screen_ofx.
    game.draw_ofx = screen.offset_x;
    game.draw_ofy = 0;
    game.kadomaruFlg = screen.round_corners;
    game.frame_flg = screen.bars;
    game.frame_flg_wide = screen.extremely_wide;
}

namespace {

void lay_out(gameSystem& game, int w, int h)
{
    game.disp_width = w;
    game.disp_height = h;
    setClip(game, -game.screen_ofx, 0, game.screen_width, game.screen_height);
    // Clips saved for the former size must not come back through setClipPop.
    drawing(game).clips.clear();
}

}

void follow_screen_size(gameSystem& game)
{
    const int before = game.screen_width;
    game.lies_anew = true;
    set_screen_size(game);
    // The height is fixed, so the width alone tells whether the layout changed. If not, the clip
    // and the saved clips stay.
    if (game.screen_width == before) return;
    lay_out(game, game.screen_width, game.screen_height);
    game.map_rewrite_flg = 1;
}

void g2d_init(gameSystem& game, int w, int h)
{
    lay_out(game, w, h);
    game.clip_enable_flg = true;
    set_font_type(game, 0);
    if (!game.engine) return;

    make_frame(game.engine->scene);
    for (int n = 1; n <= last_layer; ++n) make_layer(game, n);
    text_font_reload(game);
    // Measured after the font is loaded, since str_getWidth answers 0 without one, and at size 20
    // from set_font_type.
    game.kazuSmallSize = static_cast<ubyte>(str_getWidth(game, u"1"));
    ImageEffectInit(game);
}

void g2d_camera_enable(gameSystem& game) { enable_cameras(game, 1, true); }
// Starts at layer 2 and leaves the camera of layer 1 as it is.
void g2d_camera_disable(gameSystem& game) { enable_cameras(game, 2, false); }

bool IsIPhoneXMode(const gameSystem& game) { return game.iphoneX == 1; }
int iPhoneXCenterOfsXGet(const gameSystem& game) { return IsIPhoneXMode(game) ? 84 : 0; }

void fit_screen(gameSystem& game)
{
    const Pos2Int window = window_size(game);
    const ScreenPixels at =
        screen_pixels(window.x, window.y, std::max(game.disp_width, 1), std::max(game.disp_height, 1));
    drawing(game).pixels = at;
    game.view_scale = at.scale;
    game.view_x = at.x;
    game.view_y = at.y;
}
