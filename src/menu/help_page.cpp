// A page of the help: text with small pictures that scrolls under finger, keys and scroll bar.
#include "core/table.h"
#include "data/help.h"
#include "data/pictures.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/help.h"
#include "menu/menu.h"
#include "render/render.h"

#include <algorithm>

namespace {

constexpr int text_x = 463, middle = 479, bar_top = 135, bar_height = 240, page_step = 210;

// Past an end a page goes on at the other one.
void step(HelpScreen& screen, int pixels)
{
    const int end = help_end(screen);
    // The jump needs the page to rest exactly on an end; a step that would pass it stops there
    // first. With the end at 90, a step of 24 from 80 gives 90, and the next one gives 0.
    if (pixels < 0 && screen.scroll == 0)
        screen.scroll = end;
    else if (pixels > 0 && screen.scroll == end)
        screen.scroll = 0;
    else
        screen.scroll = std::clamp(screen.scroll + pixels, 0, end);
}

void scroll_by_keys(gameSystem& game, HelpScreen& screen)
{
    const long keys = game.joyCnt;
    // Letting go of up and down ends the speeding up, so the next press starts slowly again.
    if (!(game.joy & (_KEY_DIR_UP | _KEY_DIR_DOWN))) screen.held = 0;
    const bool back = keys & _KEY_DIR_UP || OnTap(game, _KEY_DIR_SC_UP, 105);
    const bool on = keys & _KEY_DIR_DOWN || OnTap(game, _KEY_DIR_SC_DN, 106);
    if (back || on) {
        // The longer a key scrolls, the faster it goes: 2 * 6 = 12 pixels at first, then 24, up to
        // 28 * 6 = 168. If both directions come at once, back wins.
        screen.held = std::min(screen.held + 2, 28);
        step(screen, (back ? -6 : 6) * screen.held);
    } else if (keys & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT)) {
        step(screen, keys & _KEY_DIR_LEFT ? -page_step : page_step);
    }
}

// The distance from the first code of a direction is the strength of the flick and indexes speeds,
// so a direction may have at most four codes. A flick up moves on in the text, a flick down goes
// back; other codes give 0.
int flick_speed(int code)
{
    static constexpr int speeds[] = {20, 35, 50, 65};
    if (code >= flick_up && code < flick_left) return speeds[code - flick_up];
    if (code >= flick_down && code < drag_tap) return -speeds[code - flick_down];
    return 0;
}

// Expects digits after an optional minus, without checking them: "-12" gives -12, an empty text
// gives 0.
int number(std::u16string_view digits)
{
    const bool negative = digits.starts_with(u'-');
    int value = 0;
    for (const char16_t digit : digits.substr(negative)) value = value * 10 + (digit - u'0');
    return negative ? -value : value;
}

void draw_strip(gameSystem& game, int code, int y)
{
    // Codes from 100 belong to the second set: 103 is its picture 3.
    const SystemPictureId set = code < 100 ? help_ptn : help_second_ptn;
    draw_ptn_sub(game, system_pictures[set].first_pattern + code % 100, help_strip_x, y, 100, 100, 0);
}

void draw_line(gameSystem& game, std::u16string_view line, int y)
{
    int x = text_x;
    // Marks at the head of a line are taken off in a set order: any number of pictures as # and
    // three digits, a shift between two $, a colour as @ and a digit, then * for centred.
    // "#103$20$@2Text" draws picture 3 of the second set, moves the text to 463 + 20 = 483 and
    // takes colour 2.
    for (; line.size() >= 4 && line[0] == u'#'; line.remove_prefix(4)) draw_strip(game, number(line.substr(1, 3)), y);
    // Searching from 1 finds the closing sign instead of the opening one. Without a closing sign
    // the $ stays part of the text.
    if (const std::size_t end = line.find(u'$', 1); line.starts_with(u'$') && end != line.npos) {
        x += number(line.substr(1, end - 1));
        line.remove_prefix(end + 1);
    }
    __setColor(game, brown);
    if (line.size() >= 2 && line[0] == u'@') {
        // A colour that is not in the table falls back to brown.
        __setColor(game, row_or(help_colours, line[1] - u'0', brown));
        line.remove_prefix(2);
    }
    if (line.starts_with(u'*'))
        _drawStringWidthCenter(game, line.substr(1), middle, y + game.fonty);
    else
        _drawStringWidth(game, line, x, y + game.fonty);
}

}

void scroll_help(gameSystem& game)
{
    HelpScreen& screen = help_screen(game);
    if (help_end(screen) == 0) return;
    if (game.joy & 1L << (KEY_DIR_ANA_ALL + 2)) { // the scroll bar
        const int at = game.shared_data.analog_gage_y_w[2] - game.screen_ofy - bar_top;
        // Multiplied before it is divided, so whole numbers keep their precision: 120 of 240 with
        // the end at 90 gives 45. The clamp holds a finger beyond the bar at its ends.
        screen.scroll = help_end(screen) * std::clamp(at, 0, bar_height) / bar_height;
        screen.speed = 0;
        return;
    }
    const DragResult drag = drag_ctrl(game, 0, true, 7, 6);
    if (drag.code == drag_moving) {
        // A finger on the page stops a flick that still runs.
        screen.speed = 0;
        screen.scroll = std::clamp(screen.scroll - drag.move_y, 0, help_end(screen));
        drag_ctrl_start_pos_set(game, 0, 0, 0); // the next step counts from here
    } else if (const int speed = flick_speed(drag.code); speed != 0) {
        screen.speed = speed;
    } else if (screen.speed != 0) {
        screen.scroll = std::clamp(screen.scroll + screen.speed, 0, help_end(screen));
        // Each step keeps 40 percent of the speed, and one below 15 is the last: 65, 26 and 10
        // pixels, then rest. Unlike keys, a flick stops at the end of the page, and keys wait
        // until it is over.
        screen.speed = std::abs(screen.speed) >= 15 ? screen.speed * 40 / 100 : 0;
    } else {
        scroll_by_keys(game, screen);
    }
}

void draw_help_page(gameSystem& game)
{
    constexpr int top = 18, height = 500;
    const HelpScreen& screen = help_screen(game);
    const auto lines = help[screen.topic].lines;
    if (help_end(screen) > 0) drag_area_set_sub(game, 0, {4, 10, 863, 515});
    setClipPush(game);
    setClip(game, 0, top, 960, height);
    game.font_size = 17;
    const int first = screen.scroll / help_line, last = std::min(first + 18, static_cast<int>(lines.size()));
    for (int i = first; i < last; ++i) draw_line(game, lines[i], top + i * help_line - screen.scroll);
    game.font_size = 19;
    setClipPop(game);
    draw_item_bar_analog(game, 906, bar_top, 250, static_cast<int>(lines.size()) * help_line, help_seen, screen.scroll);
}
