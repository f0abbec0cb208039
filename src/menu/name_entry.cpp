/*
 * Lets the player type a new name for a member and confirm it, on its own or from a message. The
 * state in menu_work(game).name decides what a frame does, while the text lives in the engine's
 * text field. open_name_entry puts the present name there; step_name_entry then runs once a frame,
 * tidies the text until it is finished, and asks or refuses. The name_input functions wrap this
 * for messages and can put a choice of members in front, to which they return when a name entry
 * closes.
 */
#include "menu/name_entry.h"

#include "data/text_colours.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "script/script.h"
#include "sound/sound.h"
#include "state/names.h"

#include <algorithm>

namespace {

// The two answers take keys 12 and 13, so the notice comes after them at 14.
constexpr int done_key = 10, first_answer_key = 12, notice_key = 14, middle = 303;
constexpr std::size_t longest = 5;

// A mark above a letter, or the second half of a character, is not one of its own.
bool begins_character(char16_t unit)
{
    // The first half of a surrogate pair is counted instead, so a pair comes to one character.
    const bool second_half = (unit & 0xFC00) == 0xDC00;
    // These combine with the letter before them: か followed by U+3099 is two units but one
    // character.
    const bool mark = (unit >= 0x0300 && unit <= 0x036F) || unit == 0x3099 || unit == 0x309A;
    return !second_half && !mark;
}

void keep_short(std::u16string& text)
{
    std::size_t characters = 0;
    // Cuts just before the sixth character begins, so a mark on the fifth stays: five letters and
    // one mark keep all six units.
    for (std::size_t i = 0; i < text.size(); ++i)
        if (begins_character(text[i]) && ++characters > longest) return text.resize(i);
}

void write(gameSystem& game)
{
    engine::TextField& field = game.engine->text_field;
    field.shown = field.editable = true;
    // Left set, it would make the next step_name_entry confirm at once. The text is kept, so a
    // declined or refused name can be corrected.
    field.ended = false;
    menu_work(game).name.state = NameEntry::writes;
}

void confirm(gameSystem& game)
{
    engine::TextField& field = game.engine->text_field;
    field.ended = field.editable = false;
    // What the player has not finished composing is dropped; the check and the later storing use
    // field.text alone.
    field.unfinished.clear();
    menu_work(game).name.state = is_name(field.text) ? NameEntry::confirms : NameEntry::refuses;
    game.selAsk = 0;
    snd_req_sub(game, confirm_sound, 1);
}

}

void open_name_entry(gameSystem& game, int character)
{
    menu_work(game).name.character = character;
    game.engine->text_field.text = get_chr_name(game, character);
    write(game);
}

void close_name_entry(gameSystem& game)
{
    game.engine->text_field = {};
    menu_work(game).name.state = NameEntry::closed;
}

void step_name_entry(gameSystem& game)
{
    const NameEntry& entry = menu_work(game).name;
    engine::TextField& field = game.engine->text_field;
    if (entry.state == NameEntry::confirms) {
        const Answer given = dialog_ctrl(game, first_answer_key);
        if (given == Answer::open) return;
        if (given == Answer::no) return write(game);
        // Has to come before closing, which empties the text field.
        name_data_set(game, entry.character, field.text);
        return close_name_entry(game);
    }
    if (entry.state == NameEntry::refuses) {
        const bool read = get_sc_key_idx(game.joyOldOffTrg) == notice_key || game.joyTrg & _KEY_DIR_SELECT ||
                          game.joyOldOffTrg & _KEY_DIR_SOFT1;
        return read ? write(game) : void();
    }
    // Replacing comes before the cut, as a pair with both halves replaced counts as two characters
    // instead of one.
    std::ranges::replace_if(
        field.text, [&](char16_t letter) { return !can_write(game, letter); }, u'？');
    keep_short(field.text);
    // Ending the input with an empty field brings back the present name. The button on an empty
    // field does not: the empty text goes to confirm as it is.
    if (field.ended && field.text.empty()) field.text = get_chr_name(game, entry.character);
    if (field.ended || get_sc_key_idx(game.joyOldOffTrg) == done_key || game.joyTrg & _KEY_DIR_SELECT) confirm(game);
}

namespace {

void draw_refusal(gameSystem& game)
{
    constexpr int next_mark = 710;
    back_mesh_draw(game, 127);
    window_draw(game, {0, 205, 960, 216}, window_inset);
    __setColor(game, yellow);
    drawString_sub(game, u"対応していない文字が", 480, 290, text_centred | text_outlined);
    drawString_sub(game, u"含まれています", 480, 324, text_centred | text_outlined);
    draw_ptn_subF(game, next_mark, 860, 319 + game.curMov, 100, 100, 0);
    // Takes away the offsets of the screen so that a tap anywhere counts: with an offset of 20 in
    // y the area starts at -20 and is 680 high.
    sys_key_req(game, KEY_DIR_0 + notice_key, -game.screen_ofx, -game.screen_ofy, game.screen_width,
                640 + 2 * game.screen_ofy, 2);
}

}

void draw_name_entry(gameSystem& game)
{
    const NameEntry& entry = menu_work(game).name;
    const engine::TextField& field = game.engine->text_field;
    const bool confirms = entry.state == NameEntry::confirms, possible = is_name(field.text);
    const auto tell = [&](std::u16string_view first, std::u16string_view second) {
        __setColor(game, brown);
        game.font_size = 19;
        drawString_sub(game, first, middle, 186, text_centred);
        drawString_sub(game, second, middle, 214, text_centred);
    };
    for (const int y : {178, 244}) draw_win_line(game, 183, y, 240, 100);
    if (confirms)
        tell(u"この内容で決定しますか？", u"(後ほど変更もできます)");
    else if (possible || !field.unfinished.empty())
        tell(u"名前を入力して下さい", u"※名前は最大５文字まで");
    else
        tell(u"非対応の文字が含まれているか、", u"名前が空白のみです");
    window_draw(game, {188, 274, 230, 52}, window_inset);
    __setColor(game, white);
    game.font_size = 23;
    const bool caret = entry.state == NameEntry::writes && game.sysTim % 60 < 30;
    std::u16string text = field.text + field.unfinished;
    constexpr std::size_t most_shown = 9;
    // Shows the end of the text, where typing goes on: of 12 units the first 3 are left out.
    if (text.size() > most_shown) text.erase(0, text.size() - most_shown);
    const int width = str_getWidth(game, text);
    drawString_sub(game, text, middle - width / 2, 288, text_outlined);
    if (caret) drawString_sub(game, u"_", middle + width / 2 + 2, 288, text_outlined);
    game.font_size = 19;
    if (!confirms) {
        // A text that is no name leaves the button without a key; the select key still reaches
        // confirm, which then refuses.
        draw_ptn_key_sub(game, u"決　定", 213, 374, 180, 36, possible ? KEY_DIR_0 + done_key : 0, 0, 0, !possible, 0, 0,
                         0);
        return entry.state == NameEntry::refuses ? draw_refusal(game) : void();
    }
    constexpr std::u16string_view answers[] = {u"キャンセル", u"決　定"};
    for (int i = 0; i < 2; ++i)
        draw_ptn_key_sub(game, answers[i], 123 + 195 * i, 374, 170, 36, KEY_DIR_0 + first_answer_key + i, i,
                         game.selAsk, 0, 0, 0, 0);
}

namespace {

void step_choice(gameSystem& game)
{
    if (step_member(game)) return;
    // Closing from the choice ends name_input_ctrl, while a name entry that closes with picks set
    // leads back to the choice.
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) menu_work(game).name.state = NameEntry::closed;
    if (get_sc_key_idx(game.joyOldOffTrg) == done_key || game.joyTrg & _KEY_DIR_SELECT)
        open_name_entry(game, shown_member(game));
}

// Back to the choice of members; whoever was named by a message gets a name first.
void leave_name(gameSystem& game)
{
    // Going back needs a choice to return to and a valid name in the field; otherwise it counts as
    // finishing. On the way back the typed text is thrown away, not stored.
    if (!menu_work(game).name.picks || !is_name(game.engine->text_field.text)) return confirm(game);
    snd_req_sub(game, confirm_sound, 1);
    close_name_entry(game);
}

void draw_choice(gameSystem& game)
{
    draw_member_faces(game, true);
    __setColor(game, brown);
    drawString_sub(game, u"名前を変える仲間を選んで下さい", middle, 200, text_centred);
    draw_ptn_key_sub(game, u"決　定", 213, 374, 180, 36, KEY_DIR_0 + done_key, 0, 0, 0, 0, 0, 0);
}

}

// The same in the middle of a message.
void name_input_draw(gameSystem& game)
{
    draw_menu_back(game, 0);
    draw_member_bust(game);
    draw_raised_window(game, {90, 58, 440, 420}, window_panel);
    set_black_outlines(game);
    menu_work(game).name.state == NameEntry::chooses ? draw_choice(game) : draw_name_entry(game);
}

void name_input_init(gameSystem& game, int character)
{
    NameEntry& entry = menu_work(game).name;
    entry.picks = character < 0;
    show_member(game, entry.picks ? 0 : std::max(0, tairetu_idx_get(game, character)));
    entry.picks ? void(entry.state = NameEntry::chooses) : open_name_entry(game, character);
}

bool name_input_ctrl(gameSystem& game)
{
    game.cptDrw |= ask_name_entry;
    NameEntry& entry = menu_work(game).name;
    if (entry.state == NameEntry::chooses) {
        step_choice(game);
    } else {
        const bool leaves = entry.state == NameEntry::writes && game.joyOldOffTrg & _KEY_DIR_SOFT1;
        leaves ? leave_name(game) : step_name_entry(game);
        if (entry.state == NameEntry::closed && entry.picks) entry.state = NameEntry::chooses;
    }
    if (entry.state != NameEntry::closed) return true;
    game.cptDrw &= ~ask_name_entry;
    release_member_bust(game);
    return false;
}
