// Reads the text of a message, byte by byte, into the lines of a page.
#include "core/store.h"
#include "core/table.h"
#include "core/text.h"
#include "data/items.h"
#include "data/scripts.h"
#include "party/party.h"
#include "render/render.h"
#include "script/cast.h"
#include "script/image.h"
#include "script/messages.h"
#include "script/texts.h"

#include <algorithm>

namespace {

// A text ends at 0xFF followed by a byte of at least 0xFC. Letters count in twentieths so that a
// page can grow by parts of a letter per step.
constexpr int page_lines = 10, twentieths = 20, ends_text = 0xFF, last_lead = 0xFC;
enum NoticePage { no_notice, reads_notice, notice_read }; // top_msg_flg

bool is_lead(int byte) { return (byte >= 0x80 && byte <= 0x9F) || byte >= 0xE0; }
bool is_digit(int byte) { return byte >= '0' && byte <= '9'; }
int digit_at(const gameSystem& game, int pos)
{
    const int byte = get_byte_code(game, pos);
    return is_digit(byte) ? byte - '0' : 0;
}

void append(gameSystem& game, std::u16string_view drawn, std::u16string_view plain, int count)
{
    const int line = game.scr_msg_line;
    if (line >= page_lines || game.top_msg_flg == notice_read) return;
    game.scr_msg[line] += drawn;
    game.a_msg[line] += plain;
    game.scr_msg_cnt[line] += count;
    game.scr_msg_cnt_max += twentieths * count;
}

void wait_for_key(gameSystem& game)
{
    game.scr_msg_wait = waits_for_key;
    game.scr_msg_wait_mode = 0;
}

void end_line(gameSystem& game, PageMarks& marks)
{
    const int line = game.scr_msg_line;
    // A line end directly behind a wait is passed over, so the next page does not begin with an
    // empty line.
    if (game.old_scr_msg_wait == 0) {
        if (line >= page_lines) {
            game.scr_msg_wait = waits_for_key;
        } else if (game.scr_msg[line].empty() || marks.header) {
            game.scr_msg[line].clear();
            game.a_msg[line].clear();
            // Must come before the count is cleared, or the page total would keep letters that are
            // gone and the page would be full too late.
            game.scr_msg_cnt_max -= twentieths * game.scr_msg_cnt[line];
            game.scr_msg_cnt[line] = 0;
            marks.header = false;
            if (line == 0) marks = {}; // a page that begins behind a header begins anew
        } else {
            ++game.scr_msg_line;
        }
    }
    ++game.scr_msg_idx;
}

// With -1, read_message stops and next_msg_set ends the message. The kept position lets find_text
// still search from this text for a jump.
void end_text(gameSystem& game, int stopped_at)
{
    game.scr_msg_idx_mem = stopped_at;
    game.scr_msg_idx = -1;
}

// The notice's text moves to the top of the screen; what is left of the line stays for its codes.
void end_notice(gameSystem& game)
{
    int& line = game.scr_msg_line;
    const int last = std::min(line, page_lines - 1);
    del_msg_com(game, game.scr_msg[last]);
    game.scr_msg[last] = std::u16string(del_msg_str(game.scr_msg[last]));
    if (line >= 1) {
        game.scr_msg[last - 1] += game.scr_msg[last];
        game.scr_msg[last].clear();
        line = 0;
    }
    // From now on append drops text. The next letter or command makes read_item run the page's
    // codes without consuming it, so the text behind the notice opens the next page.
    game.top_msg_flg = notice_read;
}

void end_page(gameSystem& game, const PageMarks& marks, bool ignores_moves)
{
    if (game.top_msg_flg != no_notice) return end_notice(game);
    game.m_IsBupKeep = false;
    // A page of codes alone needs no key. leads_away follows the last command read, so a jump is
    // followed at once only when it is the last command of the page.
    if (!marks.command || marks.letter) return wait_for_key(game);
    game.scr_msg_wait = marks.leads_away ? follows_jump : runs_codes;
    game.scr_msg_wait_mode = ignores_moves;
    if (!ignores_moves && game.msg_show_flg >= 1 && !chr_move_chk(game) && game.not_flip_cnt <= 2)
        game.not_flip_cnt = 3;
}

void end_message(gameSystem& game, const PageMarks& marks)
{
    end_text(game, game.scr_msg_idx + 1);
    game.wk_scr_ofs_x = game.wk_scr_ofs_y = game.wk_scr_ofs_chr = 0;
    if (game.top_msg_flg == reads_notice) end_notice(game);
    if (marks.command && !marks.letter) {
        game.scr_msg_wait = runs_codes;
        game.top_msg_flg = no_notice;
    } else if (game.old_scr_msg_wait == 0) {
        game.scr_msg_wait = waits_for_key;
    } else {
        bup_set(game, 0, 3);
        game.msg_not_clr_cnt = 0;
        ++game.not_flip_cnt;
    }
}

void shuffle_choices(gameSystem& game)
{
    // Without marks the range is 10 to 0 and count becomes -9, which the check below turns away.
    // Two lines use rows 0 and 1 of the table, other counts rows 0 to 7.
    const int first = game.rnd_line_sta, count = game.rnd_line_end - first + 1;
    game.rnd_idx = srnd(game) & (count == 2 ? 1 : 7);
    const int most = static_cast<int>(game.rnd_msg_tmp.size());
    if (count < 1 || count > most || first + count > page_lines) return;
    for (int i = 0; i < count; ++i) game.rnd_msg_tmp[i] = game.scr_msg[first + i];
    // Rows of the table may name a line that a shorter choice does not have.
    auto order = rnd_sel_tbl[game.rnd_idx];
    if (std::any_of(order.begin(), order.begin() + count, [&](int line) { return line >= count; }))
        order = rnd_sel_tbl[game.rnd_idx = 0];
    for (int i = 0; i < count; ++i) game.scr_msg[first + i] = game.rnd_msg_tmp[order[i]];
}

void begin_choice(gameSystem& game)
{
    // The digit is optional: \U and \U0 give 1, \U2 gives 3. take_choice uses the value as the
    // tens of the answer's message number.
    game.uin_sindo = 1;
    game.scr_msg_idx += 2;
    if (is_digit(get_byte_code(game, game.scr_msg_idx)))
        game.uin_sindo = static_cast<short>(digit_at(game, game.scr_msg_idx++) + 1);
    game.scr_msg_wait = offers_choice;
    game.not_flip_cnt = 1;
}

void mark_choice(gameSystem& game)
{
    append(game, u"%@", u"", 0);
    ++game.sel_cnt;
    game.rnd_line_sta = std::min(game.rnd_line_sta, game.scr_msg_line);
    game.rnd_line_end = std::max(game.rnd_line_end, game.scr_msg_line);
}

void start_cursor(gameSystem& game, int line)
{
    game.sel_idx = static_cast<short>(line);
    if (line < static_cast<int>(game.uin_posi.size())) game.uin_posi[line][2] = 0;
}

void read_escape(gameSystem& game, PageMarks& marks)
{
    const int at = game.scr_msg_idx;
    const auto skip = [&](int bytes) { game.scr_msg_idx = at + bytes; };
    switch (const int letter = get_byte_code(game, at + 1); letter) {
    case 'B':
    case 'N':
    case 'K':
    case 'k':
        skip(2);
        if (letter == 'B') game.bup_not_clr = true;
        if (letter == 'N') {
            game.mov_next_chk = true;
            HoseiBupNameEnN(game);
        }
        return end_page(game, marks, letter == 'k');
    case 'F': game.not_flip_cnt = 3; [[fallthrough]];
    case 'E': return end_message(game, marks);
    case 'G': game.scr_msg_wait = facility_open; return msg_game_set(game);
    case 'W': skip(2); return wait_for_key(game);
    case 'U': return begin_choice(game);
    case 'P': skip(2); return mark_choice(game);
    case 'R': skip(2); return shuffle_choices(game);
    case 'Q':
        skip(2);
        game.mes_quest_data_draw = 1;
        return;
    case 'C':
        skip(3);
        game.can_idx = digit_at(game, at + 2);
        return;
    case 'M':
        skip(3);
        game.uin_cnt_max = static_cast<short>(digit_at(game, at + 2));
        return;
    case 'S': skip(3); return start_cursor(game, digit_at(game, at + 2));
    case 'T': return skip(5); // a time limit, which no choice has
    // Only the backslash is passed, so the sign behind it is read as a letter. A digit marks the
    // line as a header, which end_line throws away together with that digit.
    default: skip(1); marks.header |= is_digit(letter);
    }
}

std::u16string inserted_name(const gameSystem& game, std::u16string_view command)
{
    // "%n03" gives the first three letters of name 0, "%n0" up to ten. A sign below '0' wraps to a
    // large unsigned number and so ends at the item name.
    const unsigned who = command.size() > 2 ? command[2] - u'0' : 0;
    if (who < 8) {
        constexpr std::size_t ten = 10;
        const char16_t cut = command.size() > 3 ? command[3] : u'A';
        return game.ply_name_tbl[who].substr(0, cut >= u'0' && cut <= u'9' ? cut - u'0' : ten);
    }
    if (who == 8) {
        const bool total = game.scr_flg[flag.shows_total];
        return number_text(total ? slong_get(game.scr_hensu, word.total_damage) : game.btl_total_dam);
    }
    return std::u16string(row_or(item_nam_tbl, game.scr_hensu[word.worn[4]]));
}

// "%Q(10,450)": the word or flag behind the comma, and what is added to it.
std::u16string inserted_number(gameSystem& game, std::u16string_view command, bool full_width)
{
    // In the example above, 450 starts at place 6, the 1 at place 3 picks the words, and the 0 at
    // place 4 is added. With "%q(02,17)" it is flag 17 plus 2.
    const auto digit = [&](std::size_t i) { return i < command.size() ? command[i] - u'0' : 0; };
    const int place = str_num_get(command, 6, u")", 0).value;
    const int value = digit(4) + (digit(3) != 0 ? row_or(game.scr_hensu, place) : row_or(game.scr_flg, place));
    return full_width ? get_str_large_num(value, 1) : number_text(value);
}

void insert_reward(gameSystem& game, int which)
{
    // A reference, so the shortened text stays in the slot. "%C3Ring%C0" has its second code at 7
    // and keeps the 4 letters from 3, "Ring"; a second run finds no code and changes nothing.
    std::u16string& text = game.code_put_work_str[which];
    if (text.find(u"%C") != text.npos && text.size() > 3) {
        const auto end = text.find(u"%C", 3);
        text = text.substr(3, end == text.npos ? end : end - 3);
    }
    append(game, u"%w2", text, 3);
}

void read_command(gameSystem& game, PageMarks& marks)
{
    std::u16string command;
    int at = game.scr_msg_idx;
    // The body runs before the test, so the opening % does not count as the closing one. A command
    // also stops before a zero byte, which is left for end_line, and before the end mark.
    do {
        const int byte = get_byte_code(game, at++);
        if (game.uni[byte]) command += game.uni[byte];
    } while (get_byte_code(game, at) != '%' && get_byte_code(game, at) != 0 && get_byte_code(game, at) != ends_text &&
             at < script_bytes);
    game.scr_msg_idx = at + (get_byte_code(game, at) == '%');
    marks.command = true;

    const char16_t letter = command.size() > 1 ? command[1] : u' ';
    const int digit = command.size() > 2 && is_digit(command[2]) ? command[2] - u'0' : 0;
    // Digits from 2 up share the slots from 0: 0 and 2 give 0, 1 and 3 give 1.
    const int which = digit < 2 ? digit : digit - 2;
    const auto insert = [&](std::u16string_view text) { append(game, text, text, static_cast<int>(text.size())); };
    // The drawn line keeps the command and only the plain line gets its text, yet the reveal
    // counts the text's length.
    const auto named = [&](std::u16string_view text) { append(game, command, text, static_cast<int>(text.size())); };
    marks.leads_away = letter == u'j' || letter == u'R' || letter == u'Z';
    switch (letter) {
    case u'n': return insert(inserted_name(game, command));
    case u'Q':
    case u'q': return insert(inserted_number(game, command, letter == u'Q'));
    case u'W': return named(number_text(game.code_put_work[which]));
    case u'w': return named(game.code_put_work_str[which]);
    case u'b': return insert_reward(game, digit);
    case u'T': game.top_msg_flg = reads_notice; [[fallthrough]];
    default: return append(game, command, u"", 0);
    }
}

void read_letter(gameSystem& game, PageMarks& marks)
{
    int code = get_byte_code(game, game.scr_msg_idx++);
    // 0x82 followed by 0xA0 becomes entry 0x82A0. An entry of zero draws nothing but still makes
    // this a page with a letter, which waits for a key.
    if (is_lead(code)) code = code << 8 | get_byte_code(game, game.scr_msg_idx++);
    const char16_t letter = game.uni[code];
    if (letter) append(game, {&letter, 1}, {&letter, 1}, 1);
    marks.letter = true;
    game.msg_null_flg = 0;
}

void read_item(gameSystem& game, PageMarks& marks)
{
    const int at = game.scr_msg_idx, byte = get_byte_code(game, at);
    marks.any = true;
    // Tested first, because 0xFF would also pass as the first byte of a letter. A line end is then
    // handled before old_scr_msg_wait is cleared, since end_line needs its value.
    if (at >= script_bytes || (byte == ends_text && get_byte_code(game, at + 1) >= last_lead)) {
        if (game.old_scr_msg_wait == 0) wait_for_key(game);
        return end_text(game, at);
    }
    if (byte == 0) return end_line(game, marks);
    game.old_scr_msg_wait = 0;
    if (byte == '\\') return read_escape(game, marks);
    if (game.top_msg_flg == notice_read) {
        game.top_msg_flg = no_notice;
        game.scr_msg_wait = runs_codes;
    } else if (byte == '%') {
        read_command(game, marks);
    } else {
        read_letter(game, marks);
    }
}

}

// The loop ends as soon as an item sets a wait or the text is over. The marks belong to the caller
// and must be new for each page, as they decide how it ends.
void read_message(gameSystem& game, PageMarks& marks)
{
    while (game.scr_msg_idx != -1 && game.scr_msg_wait == reads_text) read_item(game, marks);
}
