/*
 * Shows a list of topics and, once one is opened, its page; HelpScreen::reads tells which of the
 * two takes input and is drawn. Opening a topic loads its pictures and rewinds the page, closing
 * it frees them and returns to the list. Opened from the title, the help runs as a phase of the
 * game and leaves by a soft key. Opened elsewhere, it is a menu of its own and menu_help_ret takes
 * it back.
 */
#include "menu/help.h"

#include "core/phases.h"
#include "data/help.h"
#include "data/pictures.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "render/render.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int topics = 12;

// The topic and the menu cursor are set together, as the list is drawn from the first while
// sel_ctrl moves the second.
void go_to(gameSystem& game, int topic)
{
    help_screen(game).topic = topic;
    set_cursor(game, topic, topics, 2);
}

void load_strips(gameSystem& game, SystemPictureId id, int number)
{
    const SystemPicture& set = system_pictures[id];
    // A negative number means that the topic has no picture for this set.
    if (number >= 0) image_ptn_set_name_png(game, set.set, set.slot, set.first_pattern, number);
}

void free_strips(gameSystem& game)
{
    // Both sets are freed, whichever of them the topic had filled.
    for (const SystemPictureId id : {help_ptn, help_second_ptn}) free_system_picture(game, id);
}

void open_topic(gameSystem& game)
{
    HelpScreen& screen = help_screen(game);
    snd_req_sub(game, confirm_sound, 1);
    screen.reads = true;
    // Rewound here, since a flick or a held key from the last page would otherwise go on moving
    // this one.
    screen.scroll = screen.speed = screen.held = 0;
    load_strips(game, help_ptn, help[screen.topic].picture);
    load_strips(game, help_second_ptn, help[screen.topic].second_picture);
}

void choose_topic(gameSystem& game)
{
    HelpScreen& screen = help_screen(game);
    const int tapped = tapped_key(game);
    // A tap on the topic that is already lit opens it; a tap on another only lights it, so its
    // summary can be read first.
    if (tapped == screen.topic || game.joyTrg & _KEY_DIR_SELECT) return open_topic(game);
    if (tapped >= 0 && tapped < topics) {
        snd_req_sub(game, cursor_sound, 1);
        return go_to(game, tapped);
    }
    screen.topic = sel_ctrl(game);
}

void close_topic(gameSystem& game)
{
    free_strips(game);
    help_screen(game).reads = false;
    go_to(game, help_screen(game).topic);
}

void close_to_title(gameSystem& game)
{
    // Back to the phase that was kept in bk_gamPha.
    game.gamPha = game.bk_gamPha;
    game.title_jump = 0;
    game.returnIcadeCursor = 4;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.not_flip_cnt = 2;
}

void menu_help_ret(gameSystem& game)
{
    // Going back climbs one level at a time: from a page to the list, from the list out of the
    // help.
    if (help_screen(game).reads) return close_topic(game);
    game.selMnu = 0;
    set_cursor(game, game.selSys, entries_on_page);
    game.sub_cock_draw_cancel_flg = 0;
    kill_menu(game);
}

void draw_topics(gameSystem& game, const RectInt& main)
{
    const RectInt band = layout_rect(game, "helpMenuLayoutData.description_win");
    const Pos2Int line = layout_point(game, "helpMenuLayoutData.line_pos");
    const int chosen = help_screen(game).topic;
    window_draw(game, band, window_band);
    draw_win_line(game, main.x + line.x, main.y + line.y, layout_number(game, "helpMenuLayoutData.line_len"), 100);
    for (int i = 0; i < topics; ++i) {
        // Two columns, filled row by row: topic 5 is odd, so x is 532, and its row 5 / 2 = 2 gives
        // y = 240.
        const int x = i % 2 == 0 ? 60 : 532, y = 100 + 70 * (i / 2);
        const int sunk = draw_win_cur_area(game, x, y, 360, 36, i == chosen ? window_lit_button : window_button, 1, 100,
                                           100, KEY_DIR_0 + i, 0, -8, 0, 16);
        __setColor(game, i == chosen ? yellow : white);
        drawString_sub(game, help[i].title, x + 180 + sunk, y + 8 + sunk, text_centred | text_outlined);
    }
    __setColor(game, white);
    game.font_size = 17;
    for (int i = 0; i < 2; ++i)
        drawString_sub(game, help[chosen].summary[i], 480, 25 + 25 * i, text_centred | text_outlined);
    game.font_size = 19;
}

}

HelpScreen& help_screen(gameSystem& game) { return menu_work(game).help; }

int help_end(const HelpScreen& screen)
{
    // 20 lines take 600 pixels, of which 510 are seen, so the end is 90. Up to 17 lines fit whole;
    // there the end is 0 and the page does not scroll.
    return std::max(static_cast<int>(help[screen.topic].lines.size()) * help_line - help_seen, 0);
}

void menu_help_init(gameSystem& game)
{
    help_screen(game) = {};
    go_to(game, 0);
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    // From the title no menu is added, so menu_help_ret is not registered and the visit is not
    // counted for the missions either.
    if (game.title_jump) {
        game.gamPha = phase_help_runs;
        return;
    }
    add_menu(game, menu_help_ctrl, menu_help_draw, menu_help_ret);
    game.sub_cock_draw_cancel_flg = 1;
    PanelMissionCounterAdd(game, 1, 1);
}

void menu_help_ctrl(gameSystem& game)
{
    const bool reads = help_screen(game).reads;
    // This soft key does for the title what menu_help_ret does for the menu: first the page
    // closes, then the help.
    if (game.title_jump && game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        return reads ? close_topic(game) : close_to_title(game);
    }
    reads ? scroll_help(game) : choose_topic(game);
}

void menu_help_draw(gameSystem& game)
{
    const RectInt main = layout_rect(game, "helpMenuLayoutData.help_main");
    draw_raised_window(game, main, window_panel);
    help_screen(game).reads ? draw_help_page(game) : draw_topics(game, main);
}
