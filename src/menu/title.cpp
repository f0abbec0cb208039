// The splash, and the title with its logo that comes in over five seconds.
#include "core/fixed_math.h"
#include "core/phases.h"
#include "data/text_colours.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int prompt = 1486, splash = 12;

// The picture is wider than the design area: its left edge.
int left_edge(const gameSystem& game) { return game.screen_ofx < 214 ? -213 : -game.screen_ofx; }

// Draws a whole picture from an image slot. Both zoom and alpha are percentages, with 100 for
// unchanged.
void draw_slot(gameSystem& game, int slot, int x, int y, int zoom, int alpha)
{
    SprReqSub(game, game.shared_data.all_img[slot], x, y, -1, 0, 0, 0, zoom, 100, 0, 0, alpha, 100);
}

int height_of(const gameSystem& game, int slot) { return tex_getHeight(game, game.shared_data.all_img[slot]); }
int width_of(const gameSystem& game, int slot) { return tex_getWidth(game, game.shared_data.all_img[slot]); }

// Three layers, one after the other, each fading in over a second.
void draw_logo(gameSystem& game, int left, int top)
{
    // A layer's place is relative to the left and top given to draw_logo. Its starts value is
    // compared with titleAnimTime, which runs down towards 0, so a larger number appears earlier.
    struct Layer {
        int slot, x, y, starts;
    };
    // The logo is at 1 percent when the time is 299 and full at 240. The second line is full at
    // 160 and the stars at 80, all before the model shows below 60.
    static constexpr Layer layers[] = {{image_slot::logo, 266, 116, 300},
                                       {image_slot::logo_second_line, 535, 292, 220},
                                       {image_slot::logo_stars, 252, 165, 140}};
    const int t = game.titleAnimTime;
    for (const Layer& layer : layers)
        if (t < layer.starts)
            draw_slot(game, layer.slot, left + layer.x, top + layer.y, 100,
                      std::min(100, (layer.starts - t) * 100 / 60));
}

void show_logo_model(gameSystem& game)
{
    auto* logo = game.engine->scene.get(game.titleLogoObj);
    // The handle stays empty when the model could not be loaded. The title then goes on with its
    // flat layers alone.
    if (!logo) return;
    const int t = game.titleAnimTime;
    logo->active = t < 60;
    logo->position = {static_cast<float>(game.screen_ofx + 980), 515, 300};
    logo->set_layer(game.cam_layer);
    // The overlay colour is absent down to 40, half strong at 20 and full at 0. Between 59 and 41
    // the value is negative, which is why it is also held at 0 below.
    const float alpha = std::min(1.0f, static_cast<float>(40 - t) / 40);
    logo->each([&](engine::Object& part) {
        for (auto& material : part.materials) material->set("_OverColor", {0.35f, 0.35f, 0.35f, std::max(alpha, 0.0f)});
    });
}

void draw_prompt(gameSystem& game)
{
    const int t = game.titleAnimTime;
    // The prompt needs the flag as well as the last steps of the animation. It begins at 64
    // percent when the time is 9 and reaches 100 at 0.
    if (!game.tapStartFlg || t > 9) return;
    const int brightness = ping_pong_num_get(game.sysTim, 100, 30, 2);
    draw_ptn_sub2(game, prompt, 301 - get_ptn_width(game, prompt) / 2, game.screen_ofy + 434, 100, 100, 0, 100 - 4 * t,
                  brightness);
}

void draw_band(gameSystem& game)
{
    constexpr int slot = image_slot::title_band;
    const int t = game.titleAnimTime;
    // The band gives way to the difficulty and quality questions, which appear over the title.
    // Otherwise it fades in from 55 percent at 9 to 100 at 0.
    if (game.gamPha == phase_difficulty || game.gamPha == phase_quality || t > 9) return;
    draw_slot(game, slot, 300 - width_of(game, slot) / 2, game.screen_ofy + 608 - height_of(game, slot), 100,
              100 - 5 * t);
}

void free_logo_model(gameSystem& game)
{
    game.engine->scene.destroy(game.titleLogoObj);
    // The handle is emptied with the object, so later lookups don't ask for a model that is gone.
    game.titleLogoObj = {};
}

void free_title(gameSystem& game)
{
    snd_stop(game, 0);
    snd_stop(game, 1);
    free_title_pictures(game);
}

// Leaves the title for a page from which the player can come back. The pictures stay loaded and
// the model is only hidden; show_logo_model sets its active flag again when the title is next
// drawn. The cursor is given separately because it differs from the number of the choice.
void open_from_title(gameSystem& game, Phase phase, int cursor)
{
    game.gamPha = phase;
    game.title_jump = 1;
    game.selSys = cursor;
    if (auto* logo = game.engine->scene.get(game.titleLogoObj)) logo->active = false;
    game.not_flip_cnt = 1;
}

}

void init_start_draw(gameSystem& game)
{
    __setColor(game, white);
    _fillRect(game, 0, 0, 960, 640);
    // The picture begins at -88, outside the design area, so clipping has to be off while it is
    // drawn and on again afterwards.
    game.clip_enable_flg = false;
    // From here on this name hides the text colour white that __setColor used above.
    const Colour white{1, 1, 1, 1};
    const int texture = system_texture(game, splash);
    drawImage(game, texture, -88, 0, 0, 0, static_cast<float>(tex_getWidth(game, texture)),
              static_cast<float>(tex_getHeight(game, texture)), 1.109375f, 1.25f, 0, 0, 0, white, white, white, white,
              0, 0);
    game.clip_enable_flg = true;
}

void init_start_end(gameSystem& game) { deleteTexture2(game, first_system_texture + splash); }

// The logo is a model: a picture that the light can run over.
void draw_title_init(gameSystem& game)
{
    engine::Scene& scene = game.engine->scene;
    // A second call would otherwise leave the earlier model in the scene with no handle to it.
    free_logo_model(game);
    const auto file = game.engine->assets.read("logo_obj", engine::AssetKind::model);
    if (const auto model = file ? engine::load_model(*game.engine->renderer, *file) : nullptr)
        game.titleLogoObj = scene.instantiate(*model, "logo_obj").id;
}

void free_title_pictures(gameSystem& game)
{
    using namespace image_slot;
    // The model goes too, so after this the title needs both its pictures and draw_title_init
    // again before it can be shown.
    for (const int slot : {screen, title_view, title_band, logo, logo_second_line, logo_stars})
        image_delete(game, slot);
    free_system_picture(game, tap_start_ptn);
    free_logo_model(game);
}

void draw_title(gameSystem& game)
{
    const int left = left_edge(game);
    // At 100 percent a width of 1386 spans the 960 of the design area and 213 on either side.
    // Wider screens enlarge it, and the 1 added makes up for the division: an offset of 300 needs
    // 1560, and 113 percent gives 1566.
    const int zoom = game.screen_ofx < 214 ? 100 : (2 * game.screen_ofx + 960) * 100 / 1386 + 1;
    game.clip_enable_flg = false;
    draw_slot(game, image_slot::title_view, left, -64, zoom, 100);
    game.clip_enable_flg = true;
    game.logo_cnt = -1;
    draw_logo(game, left, 0);
    show_logo_model(game);
    draw_prompt(game);
    draw_band(game);
}

void draw_title_card(gameSystem& game, int x, int y, int width, int height)
{
    // Both the view and the logo are shifted by the same amounts, so they keep their places
    // relative to each other as on the title. The logo's first layer lands 111 from the card's
    // left and 10 below its top. It follows titleAnimTime here too.
    constexpr int sky = 106, beside = 155; // above the logo, and how far it is from the middle
    setClipPush(game);
    setClip(game, x, y, width, height);
    draw_slot(game, image_slot::title_view, x - beside, y - sky - 64, 100, 100);
    draw_logo(game, x - beside, y - sky);
    setClipPop(game);
}

// Acts on a choice of the title. The difficulty question stays on the title and frees nothing,
// while the others load a game or go to a page. A number outside 0 to 5 does nothing.
void changeNextPhasePhaTit(gameSystem& game, int choice)
{
    switch (choice) {
    case 0:
        game.gamPha = phase_difficulty;
        game.sftKeyChg = label_back;
        set_cursor(game, 1, 4, 4);
        game.shared_data._selNum = -1;
        break;
    case 1:
        // Sounds and pictures of the title go before the game is loaded, as this way does not
        // return to it.
        free_title(game);
        game_load(game, 3);
        game.not_flip_cnt = 2;
        break;
    case 2:
        game.selMnu = 0;
        open_from_title(game, phase_load, 1);
        break;
    case 3: open_from_title(game, phase_options, 4); break;
    case 4: open_from_title(game, phase_help, 3); break;
    case 5: open_from_title(game, phase_review, 5); break;
    }
}
