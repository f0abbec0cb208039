/*
 * Shows the pages of a chart over a screen until the player has turned the last one, then marks
 * the chart as seen. The screen's step calls explains, which opens, turns and closes the pages;
 * draw_chart paints the one that is open. Both work on the ChartPages in the menu's work area,
 * where a chart of -1 means none.
 */
#include "menu/charts.h"

#include "core/store.h"
#include "data/field_menu.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/script.h"
#include "sound/sound.h"

namespace {

constexpr int next_key = 30;

ChartPages& pages(gameSystem& game) { return menu_work(game).charts; }

// Also starts the wait of 5. The picture is loaded only for the first page or when it differs from
// the page before.
void show(gameSystem& game, int chart, int page)
{
    pages(game) = {chart, page, 5};
    const auto& all = MenuChart[chart];
    if (page == 0 || all[page].Image_ != all[page - 1].Image_)
        image_set_png(game, "set1_" + std::to_string(all[page].Image_), image_slot::lesson);
}

// Undoes what explains set at opening. The keys are cleared so that the press that closed the
// chart doesn't also act on the screen below.
void close(gameSystem& game, int chart)
{
    image_delete(game, image_slot::lesson);
    sint_bit_set(game.scr_hensu, word.charts_seen, word.charts_seen.length, chart + 1, true);
    pages(game) = {};
    game.menu_ret_cancel_flg = 0;
    game.soft_key_ret_hide = false;
    clearKeyData(game);
}

}

bool explains(gameSystem& game, Chart chart)
{
    if (sint_bit_get(game.scr_hensu, word.charts_seen, word.charts_seen.length, chart + 1)) return false;
    ChartPages& open = pages(game);
    if (open.chart != chart) {
        show(game, chart, 0);
        game.menu_ret_cancel_flg = 1;
        game.soft_key_ret_hide = true;
        return true;
    }
    // The first call opens the chart, the next five count the wait down, and the seventh is the
    // first to read keys.
    if (open.wait > 0) return --open.wait, true;
    const bool turns = game.joyOldOffTrg & (list_key(next_key) | _KEY_DIR_SOFT1) || game.joyTrg & _KEY_DIR_SELECT;
    if (!turns) return true;
    snd_req_sub(game, confirm_sound, 1);
    // open refers to the very state that show and close overwrite, so the next page number is
    // worked out first.
    const int next = open.page + 1;
    next < static_cast<int>(MenuChart[chart].size()) ? show(game, chart, next) : close(game, chart);
    return true;
}

bool chart_is_open(gameSystem& game) { return pages(game).chart >= 0; }

void draw_chart(gameSystem& game)
{
    constexpr int arrow = 710;
    const ChartPages& open = pages(game);
    if (open.chart < 0) return;
    const MenuChartData& page = MenuChart[open.chart][open.page];
    back_mesh_draw(game, 127);
    const int texture = game.shared_data.all_img[image_slot::lesson];
    // Without a texture the picture is left out, but the text still appears.
    if (texture != -1) _drawImageNum(game, image_slot::lesson, 480 - tex_getWidth(game, texture) / 2, 0, 100);
    window_draw(game, {0, 488, 960, 150}, window_panel);
    draw_ptn_sub(game, arrow, 896, 552 + static_cast<int>(BezieCursorMoveGet(game, 4)), 100, 100, 0);
    __setColor(game, brown);
    game.font_size = 21;
    const int lines = static_cast<int>(page.str.size());
    // Lines are 42 apart and the block keeps its middle: one line stands at 552, two at 531 and
    // 573.
    for (int i = 0; i < lines; ++i)
        drawString_sub(game, get_pname_chg(game, page.str[i]), 480, 573 - 21 * lines + 42 * i, text_centred);
    game.font_size = 19;
    // What lies below would take the taps on it.
    for (int below = 0; below < next_key; ++below) sys_key_req(game, KEY_DIR_0 + below, -1, -1, -1, -1, 0);
    // One touch area over the whole width, down to 640 + screen_ofy, so a tap nearly anywhere
    // turns the page.
    sys_key_req(game, KEY_DIR_0 + next_key, -game.screen_ofx, 64 - game.screen_ofy, game.screen_width,
                576 + 2 * game.screen_ofy, 2);
}
