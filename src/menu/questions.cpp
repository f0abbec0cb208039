/*
 * Puts a question with two answers, or a message to be read, over another screen. The opening
 * functions only reset what the game object holds; the screen then draws and asks in each step,
 * with the same key number for both. Of the two, only a message keeps its text, as the told lines
 * of the menu work.
 */
#include "menu/questions.h"

#include "data/dialogs.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "render/render.h"
#include "sound/sound.h"

#include <utility>

void open_question(gameSystem& game)
{
    // Answer 0 is the one that cancels, so a confirm without moving the cursor gives up.
    game.selAsk = 0;
    game.dialogAniTime = 0;
}

void draw_question(gameSystem& game, std::span<const std::u16string_view> lines, std::u16string_view agreed,
                   int first_key, int colour)
{
    constexpr int dimmed = 127;
    const std::u16string_view answers[] = {u"キャンセル", agreed};
    back_mesh_draw(game, dimmed);
    sel_window_draw_sub(game, 5, 220, lines, answers, 2, game.selAsk, KEY_DIR_0 + first_key, 0, 1, 0, colour);
}

void draw_question(gameSystem& game, std::u16string_view line, std::u16string_view agreed, int first_key)
{
    draw_question(game, {&line, 1}, agreed, first_key);
}

std::u16string question_about(int id, std::u16string_view name)
{
    std::u16string line(question(id).prompt[0]);
    // The prompt has to contain {0}: otherwise find returns npos and replace throws.
    return line.replace(line.find(u"{0}"), 3, name);
}

void open_message(gameSystem& game, std::vector<std::u16string> lines)
{
    menu_work(game).told = std::move(lines);
    game.dialogAniTime = 0;
}

bool message_is_read(gameSystem& game, int key)
{
    if (!get_ok_key(game, list_key(key))) return false;
    snd_req_sub(game, confirm_sound, 1);
    return true;
}

void draw_message(gameSystem& game, int key)
{
    const std::vector<std::u16string>& told = menu_work(game).told;
    // These views point into the kept strings, so they hold only while told is unchanged, which
    // covers this one draw.
    const std::vector<std::u16string_view> lines(told.begin(), told.end());
    menu_dialog_draw(game, lines, KEY_DIR_0 + key);
}
