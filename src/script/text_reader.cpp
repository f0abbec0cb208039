/*
 * Walks through a text one letter, code or line end at a time, sending letters to a TextPen and
 * the codes that do not shape the text to a TextActor. Letters gather in a run, which is written
 * before the line, style or colour changes, or at once when drawing goes letter by letter. The
 * reading argument is either a number of letters to show or a kind of reading, and decides whether
 * to draw, to act or both. Choices, font size and the width of a centred line are shared through
 * gameSystem, so cur_msg_len must be set before such a line is read.
 */
#include "script/text_reader.h"

#include "core/table.h"
#include "core/text.h"
#include "data/buttons.h"
#include "party/party.h"
#include "script/messages.h"
#include "script/texts.h"

#include <algorithm>

namespace {

constexpr int middle = 480, icon_width = 30, no_icon = -1;

// Codes that take a list, and how long they are without one.
struct CodeShape {
    char16_t letter;
    // Counted from the "%" on, so "%@" is 2.
    int length;
    bool list;
};
// Letters missing here, such as B, C, G, Y, W and w, take up three signs, as in "%C7".
constexpr std::array<CodeShape, 32> shapes{{
    {u'@', 2, false}, {u'v', 2, false}, {u'i', 4, true},  {u'I', 4, true},  {u'V', 4, false}, {u'M', 5, false},
    {u'~', 5, false}, {u'N', 5, false}, {u'h', 5, false}, {u'l', 9, false}, {u'E', 11, true}, {u'X', 3, true},
    {u'L', 3, true},  {u'O', 3, true},  {u'p', 3, true},  {u'A', 3, true},  {u'H', 3, true},  {u'D', 3, true},
    {u'U', 3, true},  {u'F', 3, true},  {u'f', 3, true},  {u'K', 3, true},  {u'y', 3, true},  {u'o', 3, true},
    {u'a', 3, true},  {u'z', 3, true},  {u'e', 3, true},  {u'T', 3, true},  {u't', 3, true},  {u'J', 3, true},
    {u'R', 3, true},  {u'Z', 3, true},
}};
// These take a list when a bracket follows and are three signs long otherwise.
constexpr std::u16string_view only_lists = u"jc";

int end_of_list(std::u16string_view text, int open)
{
    // Brackets may be nested: for "(a(b)c)d" the result is 7, just behind the outer one. A list
    // that is never closed runs to the end of the text.
    int depth = 0;
    for (int i = open; i < static_cast<int>(text.size()); ++i) {
        if (text[i] == u'(') ++depth;
        if (text[i] == u')' && --depth == 0) return i + 1;
    }
    return static_cast<int>(text.size());
}

// "%m5(R3,S6)+(D2)+E00": steps, and at the end how the figure goes on.
int end_of_move(std::u16string_view text, int at)
{
    const auto open = text.find(u'(', at);
    if (open == text.npos) return at + 3;
    for (int i = static_cast<int>(open);;) {
        // In the example above the first list ends at 10, ++i steps over the plus to the bracket
        // at 11, the second ends at 15, and "+E00" adds four signs to make 19.
        i = end_of_list(text, i);
        const auto rest = text.substr(i);
        if (rest.starts_with(u"+("))
            ++i;
        else
            return rest.size() >= 2 && rest[0] == u'+' && std::u16string_view(u"AELS").find(rest[1]) != rest.npos
                       ? i + 4
                       : i;
    }
}

bool is_digit(char16_t c) { return c >= u'0' && c <= u'9'; }

// The letters that wait to be drawn. They never need the heap.
class Run {
public:
    void add(char16_t c)
    {
        // Letters beyond 512 are dropped. A reading that only acts does not draw its run, so the
        // run can grow until the line ends.
        if (size < letters.size()) letters[size++] = c;
    }
    void add(std::u16string_view text)
    {
        for (const char16_t c : text) add(c);
    }
    void clear() { size = 0; }
    bool empty() const { return size == 0; }
    // The view points into letters and is no copy: write it before the run is cleared and filled
    // again.
    operator std::u16string_view() const { return {letters.data(), size}; }

private:
    std::array<char16_t, 512> letters;
    std::size_t size = 0;
};

class Reader {
public:
    // The flags hold the whole look: the low byte centres if it is not 0, bits 8 to 11 are the
    // colour, 12 to 14 the style, and 0x8000 draws letter by letter. 0x9301 is colour 3, style 1,
    // centred, by letter. draws and acts are fixed here, because mark_choice changes limit later.
    Reader(gameSystem& game, TextPen& pen, TextActor& actor, std::u16string_view text, int reading,
           const TextLayout& layout)
        : game(game), pen(pen), actor(actor), text(text), layout(layout), limit(reading),
          draws(reading != act_again && reading != act_first), acts(reading >= act_again), first(reading == act_first),
          x(layout.x), y(layout.y), line_height(layout.line_height ? layout.line_height : game.fontHeight),
          by_letter(layout.flags & 0x8000), look{(layout.flags >> 8) & 15, (layout.flags >> 12) & 7,
                                                 (layout.flags & 255) != 0}
    {
        if (by_letter && look.centred && draws) x -= pen.width(text) / 2;
    }

    // length counts steps, so a whole code is one, and 0 stands for 512. The result is 1 after an
    // E, T or e code, -1 at the end of the text, and 0 if the steps ran out or the limit of
    // letters was reached first.
    int read(int start, int length)
    {
        constexpr int usual_length = 512;
        const int size = static_cast<int>(text.size());
        const int steps = length == 0 ? usual_length : length;
        at = start;
        for (int i = 0; i < steps && at >= 0 && at < size && !stopped; ++i) step();
        if (stopped) return met_effect;
        if (draws && !run.empty()) pen.write(run, x, y, look);
        return met_effect ? 1 : at >= size ? -1 : 0;
    }

private:
    void step()
    {
        // breaks was set by the letter before, when the line was full. The sign at hand then
        // belongs to the next line, so at moves on only for a real line end.
        if (breaks || text[at] == u'\n') {
            if (!breaks) ++at;
            end_line();
        } else if (text[at] == u'%') {
            read_code();
        } else {
            add_letter(text[at++]);
        }
    }

    void end_line()
    {
        if (draws && !run.empty()) pen.write(run, x, y, look);
        run.clear();
        y += line_height;
        // Back to the layout's own left edge, even if a code had moved x.
        x = layout.x;
        breaks = false;
    }

    void add_letter(char16_t letter)
    {
        // The start of a centred line is worked out at its first letter. A cur_msg_len of 200
        // starts it at 380; if the text has a C7 but there is no icon to show, 30 is taken off and
        // it starts at 395. Clearing look.centred then lets draw_now write.
        if (look.centred && centres_at_letter) {
            if (text.find(u"C7") != text.npos) leave_out_icon();
            x = middle - game.cur_msg_len / 2;
            look.centred = centres_at_letter = false;
        }
        run.add(letter);
        ++shown;
        // Breaks while there is still room for one more letter: with wrap 300 and font size 20, as
        // soon as the waiting run is 280 wide. A wrap of 0 turns this off.
        if (layout.wrap >= 1) breaks = pen.width(run) + game.font_size >= layout.wrap;
        draw_now();
    }

    void leave_out_icon()
    {
        if (game.item_col_idx2 == no_icon) game.cur_msg_len = static_cast<short>(game.cur_msg_len - icon_width);
    }

    void draw_now()
    {
        // A centred run waits until its start is known or the line ends. Without by_letter, a
        // limit above draw_all keeps the line together as well.
        if (look.centred || !draws || (!by_letter && limit > draw_all) || run.empty()) return;
        // Letters past the limit are thrown away unwritten, as with a limit of 0. With a limit of
        // 3, the third letter is still drawn and then stops the reading.
        if (limit != draw_and_act && shown > limit) {
            run.clear();
            stopped = true;
            return;
        }
        draw_run(false);
        stopped = limit != draw_and_act && shown == limit;
    }

    void draw_run(bool centred)
    {
        if (run.empty()) return;
        pen.write(run, x, y, {look.colour, look.style, centred});
        // x has to move on before the run is cleared, or its width would be lost.
        x += pen.width(run);
        run.clear();
    }

    void read_code()
    {
        const int from = at;
        const int size = static_cast<int>(text.size());
        if (from + 1 >= size) {
            at = size;
            return;
        }
        // code_length may point past the end when a code is cut short, so it is capped here.
        at = std::min(size, from + code_length(text, from));
        const auto code = text.substr(from + 2, std::max(0, at - from - 2));
        const char16_t letter = text[from + 1];
        // Noted before the test of acts, so that readings which only draw report these codes too.
        if (letter == u'E' || letter == u'T' || letter == u'e') met_effect = 1;
        // lay_out comes first in the test so that style and colour change in every kind of
        // reading.
        if (lay_out(letter, code) || !acts) return;
        // Splits the code at its bracket: "%X1(5,3)" becomes letter X, digits "1" and list "5,3)".
        // The closing bracket stays in the list, and read_warp looks for it.
        const auto open = code.find(u'(');
        const bool has_list = open != code.npos;
        actor.act(
            {letter, code.substr(0, open), has_list ? code.substr(open + 1) : std::u16string_view(), has_list, first});
    }

    // The codes that shape the text; false for all others.
    bool lay_out(char16_t letter, std::u16string_view code)
    {
        const int digit = !code.empty() && is_digit(code[0]) ? code[0] - u'0' : 0;
        NumberList list(code.starts_with(u'(') ? code.substr(1) : std::u16string_view());
        switch (letter) {
        case u'@':
            if (draws) mark_choice();
            return true;
        case u'B': return change_style(digit), true;
        case u'C': return change_colour(digit), true;
        case u'G': return centre_line(digit), true;
        case u'Y': return draw_icon(digit), true;
        case u'L':
            if (draws) game.cur_ofs_x = static_cast<short>(-list.next());
            return true;
        case u'O':
            if (draws) change_size(list.next());
            return true;
        case u'p':
            if (acts) place_window(list);
            return true;
        // The figure is not counted in shown; it waits in the run and is written with what
        // follows.
        case u'W': return run.add(number_text(row_or(game.code_put_work, digit))), true;
        case u'w': return insert_text(digit), true;
        default: return false;
        }
    }

    void mark_choice()
    {
        constexpr int whole_page = 1980, under_cursor = 2;
        // Marks come in pairs, the start and the end of a choice. With uin_cnt at 5 this is the
        // end of choice 2, stored in places 2 and 3 of its row. Marks beyond the table are counted
        // but not stored.
        const int choice = game.uin_cnt / 2, end = game.uin_cnt % 2;
        if (choice < static_cast<int>(game.uin_posi.size())) {
            game.uin_posi[choice][2 * end] = static_cast<short>(x + pen.width(run));
            game.uin_posi[choice][2 * end + 1] = static_cast<short>(y);
        }
        if (!end && game.sel_idx == choice) look.style = under_cursor;
        ++game.uin_cnt;
        // A page with choices appears all at once: a limit that counts letters is raised to the
        // whole page, and the game's own count goes to its maximum.
        if (limit > draw_all) return;
        game.scr_msg_put_cnt = game.scr_msg_cnt_max;
        limit = whole_page;
    }

    void change_style(int style)
    {
        // What was written before the code keeps the old style, so it must go out before look
        // changes.
        if (!by_letter && draws) draw_run(look.centred);
        look.style = style;
        by_letter = true;
        draw_now();
    }

    void change_colour(int colour)
    {
        enum { box_item = 4, item = 7 };
        // Must come first: it writes the letters before the code in their old colour and sets x,
        // where the icon goes.
        finish_run(colour == item);
        if (colour == item || colour == box_item) {
            constexpr int chest = 438, small = 40;
            const int icon = colour == box_item ? get_item_icon(chest) : game.item_col_idx2;
            // Both colours show an icon only if item_col_idx2 names one, though for box_item the
            // picture comes from elsewhere. cur_ofs_x is added by hand because the pen shifts only
            // letters.
            if (draws && game.item_col_idx2 != no_icon) {
                pen.picture(icon, x + game.cur_ofs_x, y - 3, small);
                x += icon_width;
            }
            look.colour = game.item_col_idx;
        } else {
            look.colour = colour;
        }
        by_letter = true;
        look.centred = false;
        draw_now();
    }

    void draw_icon(int icon)
    {
        constexpr std::array<short, 2> icons{695, 692};
        finish_run(false);
        if (draws && icon < static_cast<int>(icons.size())) {
            pen.picture(icons[icon], x, y, 100);
            x += icon_width;
        }
        by_letter = true;
        look.centred = false;
        draw_now();
    }

    // What stands before an icon or a change of colour; from there on, a centred line knows where it begins.
    void finish_run(bool before_item)
    {
        const bool waits = !by_letter && draws && !run.empty();
        if (look.centred) {
            // The icon has to come off cur_msg_len before x is worked out from it; after that the
            // length is used up and set to 0.
            if (before_item) leave_out_icon();
            x = !waits && over_buttons() ? button_middle() : middle - game.cur_msg_len / 2;
            game.cur_msg_len = 0;
        }
        if (waits) draw_run(false);
    }
    bool over_buttons() const
    {
        return game.scr_msg_wait == offers_choice && game.scr_msg_disp_up_flg == 0 && game.uin_cnt_max >= 2;
    }
    int button_middle() const
    {
        // Two buttons use row 0, three use row 1; over_buttons has made sure there are at least
        // two. Half the marks so far gives the button: after three marks it is button 1.
        const ButtonRow buttons = row_or(sel_btn_pos_tbl, game.uin_cnt_max - 2);
        return buttons.x + buttons.step * (game.uin_cnt / 2) + buttons.width / 2 - 2 * (game.cur_msg_len / 2);
    }

    void centre_line(int digit)
    {
        x = middle;
        look.centred = true;
        by_letter = false;
        centres_at_letter = limit != draw_and_act; // which draws the line as a whole
        // A %G0 before choices, while letters are still being counted, is not shown bit by bit:
        // look.centred stays set, so the line waits in the run and is written whole.
        if (limit > draw_all || digit != 0 || game.scr_msg_wait != offers_choice) return;
        centres_at_letter = false;
        game.scr_msg_put_cnt = game.scr_msg_cnt_max;
    }

    void change_size(int size)
    {
        constexpr int as_before = 999;
        // 999 keeps the size, a negative number takes away from it, and others set it.
        // old_font_size follows each change, so -6 twice from 30 gives 24 and then 18.
        game.font_size = size == as_before ? game.old_font_size : size < 0 ? game.old_font_size + size : size;
        game.font_size = game.old_font_size = std::clamp(game.font_size, 1, 100);
    }

    void place_window(NumberList& list)
    {
        constexpr int window_top = 490;
        game.scr_msg_user_x = list.next();
        game.scr_msg_user_y = list.next();
        x = game.scr_msg_user_x - game.screen_ofx;
        y = game.scr_msg_user_y + window_top;
    }

    void insert_text(int digit)
    {
        // Digits 0 and 2 insert the same text, as do 1 and 3; only 0 and 1 also move x left by
        // half the width of the waiting run.
        const int which = digit >= 2 ? digit - 2 : digit;
        run.add(game.code_put_work_str[which]);
        if (digit < 2) x -= pen.width(run) / 2;
        if (!draws || game.scr_hensu[word.encounter_id] == 0) return;
        look.colour = game.item_col_idx;
        pen.found_piece();
    }

    gameSystem& game;
    TextPen& pen;
    TextActor& actor;
    std::u16string_view text;
    // A reference, so the caller's layout must last as long as the Reader does.
    const TextLayout& layout;
    int limit; // letters to show, or the kind of reading
    const bool draws, acts, first;
    int at = 0, x, y, line_height, shown = 0, met_effect = 0;
    bool breaks = false, stopped = false;
    bool by_letter, centres_at_letter = false;
    TextLook look;
    Run run;
};

}

int TextCode::digit(int from, int count) const
{
    int value = 0;
    // Places past the end add nothing, and a sign that is no digit counts as 0: from "12",
    // digit(0, 2) is 12 and digit(5, 1) is 0, while "1a" gives 10.
    for (const char16_t c : digits.substr(std::min<std::size_t>(from, digits.size()), count))
        value = value * 10 + (is_digit(c) ? c - u'0' : 0);
    return value;
}

int code_length(std::u16string_view text, int at)
{
    constexpr int without_meaning = 3;
    const auto rest = text.substr(std::min<std::size_t>(at + 1, text.size()));
    if (rest.empty()) return 1;
    if (rest[0] == u'm') return end_of_move(text, at) - at;
    const auto shape = std::ranges::find(shapes, rest[0], &CodeShape::letter);
    const bool list = shape != shapes.end() ? shape->list : only_lists.find(rest[0]) != only_lists.npos;
    // X has one sign between its letter and its list, as in "%X1(5,3)"; for the others the bracket
    // follows the letter directly.
    const int open = rest[0] == u'X' ? 2 : 1;
    // A list outweighs the fixed length: "%L(20)" is 6 long, not 3.
    if (list && rest.size() > static_cast<std::size_t>(open) && rest[open] == u'(')
        return end_of_list(text, at + 1 + open) - at;
    return shape != shapes.end() ? shape->length : without_meaning;
}

int read_text(gameSystem& game, TextPen& pen, TextActor& actor, std::u16string_view text, int start, int length,
              int reading, const TextLayout& layout)
{
    // The Reader lasts for this one call, so limit, look and run never carry over; only what it
    // wrote into game remains.
    return Reader(game, pen, actor, text, reading, layout).read(start, length);
}
