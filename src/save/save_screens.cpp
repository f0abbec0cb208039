// The screens on which a player saves and loads, from the menu of the field and from the title.
#include "core/phases.h"
#include "data/dialogs.h"
#include "data/menu_texts.h"
#include "data/pictures.h"
#include "data/text_colours.h"
#include "engine/services.h"
#include "field/field.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "platform/platform.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"
#include "save/save.h"
#include "save/slot_screen.h"
#include "sound/sound.h"
#include "state/play_time.h"

#include <array>

namespace {

using State = SaveScreen::State;
// Answer keys count from 7 in both dialog_ctrl and the drawn window; the two must agree or a tap
// hits nothing. tell_key is a bit number, shifted where the key is tested.
constexpr int first_answer = 7, tell_key = KEY_DIR_0;

// True on the two ways in that run as a phase of their own; otherwise the screen lies on the stack
// of menus.
bool from_title(const gameSystem& game) { return game.title_jump || game.clr_save_flg; }

// In the field the stack of menus plays the sound of a return.
void sound(gameSystem& game)
{
    if (from_title(game) || game.menu_func_exec_idx != menu_back) snd_req_sub(game, confirm_sound, 1);
}

// From the title only the phase counts and no menu is added. In the field the phase is unused, and
// control is handed over twice because it also serves as the return function; slides() tells the
// two calls apart by menu_back.
void open_level(gameSystem& game, Delegate control, Delegate draw, Phase phase)
{
    if (from_title(game)) {
        load_system_picture(game, st_bup_p_ptn);
        game.gamPha = phase;
        return;
    }
    add_menu(game, control, draw, control);
    game.sub_cock_draw_cancel_flg = 1;
}

void ask(gameSystem& game, State state)
{
    save_screen(game).state = state;
    open_question(game);
    sound(game);
}

// The texts are moved into the SaveScreen because draw() needs them on every later frame. An empty
// second line gives a dialog of one line.
void tell(gameSystem& game, std::u16string first, std::u16string second = {})
{
    save_screen(game).state = State::tells;
    save_screen(game).told = {std::move(first), std::move(second)};
    game.dialogAniTime = 0;
}

// In the field this can run twice: the first call only starts the slide, and the second, from
// slides() when the sum of the fade times is -1, really closes. The sum of 0 is what marks the
// first call.
void close(gameSystem& game)
{
    const bool from_field = game.scut_save_flg && save_screen(game).at_save_point == SaveScreen::AtSavePoint::no;
    if (from_field && game.menuFadeTime + game.menuFadeTime2 == 0) {
        panel_leaves(game); // it slides back up
        return;
    }
    game.menuFadeTime = game.menuFadeTime2 = 0;
    restore_caller_cursor(game);
    game.sub_cock_draw_cancel_flg = 0;
    if (!from_title(game)) {
        const bool below_is_empty = save_screen(game).at_save_point != SaveScreen::AtSavePoint::no; // for two steps
        // Has to be set before kill_menu, since the function returns with it.
        if (below_is_empty) game.not_flip_cnt = 2;
        return kill_menu(game);
    }
    free_system_picture(game, st_bup_p_ptn);
    game.gamPha = game.bk_gamPha;
    game.returnIcadeCursor = save_screen(game).loads ? 2 : -1;
    // Cleared only after from_title was asked above; any earlier and the screen would be closed as
    // a menu of the field.
    game.title_jump = 0;
    game.sftKeyChg = label_none;
    game.not_flip_cnt = 2;
}

// Every save renews the automatic one, too.
void save_shown_slot(gameSystem& game)
{
    // Slot 3 is the automatic save and is not in this list, so places 0 to 2 are slots 0 to 2 and
    // place 3 is slot 4.
    const int place = save_screen(game).shown, slot = place + (place > 2);
    const long played = now_get_game_time(game, currentTimeMillis(game));
    // Only the result for the chosen slot decides the message; that of the automatic save is not
    // looked at. Both get the same play time.
    const bool saved = game_save(game, played, slot) > 0;
    game_save(game, played, 3);
    read_slots(game);
    for (int i = 0; i < slots_listed; ++i) game.ttlDsp |= has_game(game, i);
    // The mark changes before the message is made, because has_save_point_slot picks its wording.
    // After a failure it stays at `asks`, so the player can try another slot.
    if (saved && save_screen(game).at_save_point == SaveScreen::AtSavePoint::asks) {
        save_screen(game).at_save_point = SaveScreen::AtSavePoint::chosen;
        save_screen(game).saving_point_slot = slot;
    }
    if (saved)
        tell(game,
             slot_name(game, place, has_save_point_slot(game) ? u"をセーブ場所にしました。" : u"にセーブしました。"));
    else
        tell(game, slot_name(game, place, u"にセーブできませんでした。"), u"空き容量や設定等をご確認ください。");
}

void load_shown_slot(gameSystem& game)
{
    const int place = save_screen(game).shown;
    // Asked before the load, so that nothing game_load changes in these flags can alter which way
    // the screen is left.
    const bool title = from_title(game);
    game.menu_sel = place;
    snd_stop(game, 0);
    // After a failed load the screen stays open: back to choosing, with the list read anew.
    if (game_load(game, place + (place > 2)) < 0) {
        save_screen(game).state = State::chooses;
        return read_slots(game);
    }
    free_title_pictures(game);
    game.not_flip_cnt = 1;
    // From the title open_level put nothing on the stack, so there is nothing to take off.
    if (!title) kill_menu_all(game);
}

// The save point has a second button, which tells what it is for. True when that was pressed.
bool explains_save_point(gameSystem& game)
{
    SaveScreen& screen = save_screen(game);
    if (screen.at_save_point != SaveScreen::AtSavePoint::asks) return false;
    // There are only two places for the cursor, so up and down both just switch between them.
    if (game.joyOldOffTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN)) {
        screen.on_explanation = !screen.on_explanation;
        snd_req_sub(game, cursor_sound, 1);
    }
    // A tap counts only when the finger was not moving, so that dragging the list across the
    // button does not open the text.
    const bool tapped = !(game.joyCnt & DEF_KEY_MOVE) && game.joyOldOffTrg & list_key(explanation_key);
    if (!tapped && !(screen.on_explanation && game.joyTrg & _KEY_DIR_SELECT)) return false;
    sound(game);
    // The mark stays at `asks`, so after this text control() returns to the list instead of
    // closing.
    tell(game, std::u16string(kakinShopMessageTable[0]), std::u16string(kakinShopMessageTable[1]));
    return true;
}

void choose(gameSystem& game)
{
    const SaveScreen& screen = save_screen(game);
    // Both come first and end the step, so a press that turned a page or opened the explanation is
    // not also taken as a choice of slot.
    if (turn_pages(game) || explains_save_point(game)) return;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        // Going back from the save offered with clr_save_flg leads to the title, so it is
        // confirmed first. Everywhere else the screen just closes.
        if (!screen.loads && game.clr_save_flg) return ask(game, State::asks_to_leave);
        sound(game);
        return close(game);
    }
    if (!confirmed(game)) return;
    // Any slot can be saved to, empty or not, but loading needs a game in it.
    if (!screen.loads || has_game(game, screen.shown)) return ask(game, State::asks);
    sound(game);
    tell(game, u"セーブデータがありません。セーブデータ作成後選択できます。");
}

// Serves both questions; the state tells which one was open. Until an answer is given nothing
// changes, and a no leads back to the list. A yes either starts the wipe to black or does the
// loading or saving.
void answer(gameSystem& game)
{
    SaveScreen& screen = save_screen(game);
    const Answer given = dialog_ctrl(game, first_answer);
    if (given == Answer::open) return;
    if (given == Answer::no) {
        screen.state = State::chooses;
    } else if (screen.state == State::asks_to_leave) {
        screen.state = State::leaves;
        efe_set(game, wipe_to_black, 10, 0, 0, 0);
    } else {
        screen.loads ? load_shown_slot(game) : save_shown_slot(game);
    }
}

void leave_for_title(gameSystem& game)
{
    // Called on every step until the wipe has ended; menus and flags stay untouched up to then, so
    // the screen can still be drawn beneath it.
    if (!disp_efe_ctrl(game)) return;
    game.efe_draw_flg = 0;
    kill_menu_ret_all(game);
    game.clr_save_flg = game.title_jump = 0;
    game.gamPha = phase_title_reset;
}

// Only its return function may close the last menu; so the last step of the slide asks for that.
bool slides(gameSystem& game)
{
    // A sum of -1 marks the end of the slide out. With any other sum the panel may still be
    // moving, and true makes control() ignore keys until it rests.
    if (game.menuFadeTime + game.menuFadeTime2 != -1) return menu_fade_update(game) != SlideStep::rests;
    if (game.menu_func_exec_idx == menu_back) return close(game), true;
    // Asks the stack to go back, without its sound. The stack then calls control() as the return
    // function, and the line above closes the screen.
    game.menu_ret_req_flg = game.menu_ret_snd_cancel_flg = 1;
    return true;
}

void control(gameSystem& game)
{
    if (slides(game)) return;
    SaveScreen& screen = save_screen(game);
    switch (screen.state) {
    case State::chooses: return choose(game);
    case State::asks:
    case State::asks_to_leave: return answer(game);
    case State::leaves: return leave_for_title(game);
    case State::tells:
        if (!get_ok_key(game, 1L << tell_key)) return;
        sound(game);
        screen.state = State::chooses;
        // Once a slot was chosen at a save point, the screen has done its work and closes after
        // the message. In other cases the player returns to the list.
        if (screen.at_save_point == SaveScreen::AtSavePoint::chosen) close(game);
    }
}

void draw_question(gameSystem& game)
{
    const SaveScreen& screen = save_screen(game);
    const bool leaves = screen.state == State::asks_to_leave, filled = has_game(game, screen.shown);
    const bool here = screen.at_save_point == SaveScreen::AtSavePoint::asks;
    const std::u16string first = leaves         ? u"タイトルに戻りますか？"
                                 : screen.loads ? slot_name(game, screen.shown, u"をロードしますか？")
                                 : filled ? slot_name(game, screen.shown, u"を上書きしてセーブしますか？")
                                          : slot_name(game, screen.shown, u"をセーブ場所にしますか？");
    // An empty second line shrinks the window to one line below. The warning about losing progress
    // is only for loading from the field, where a game is running.
    const std::u16string_view second =
        leaves                              ? u"タイトル画面の自動セーブを選択すると直前のオートセーブポイントから再開できます。"
        : screen.loads && !from_title(game) ? u"注意：現在のプレイ状況は失われます。"
                                            : u"";
    // These are views, so `first` must stay a named string that lives until the window is drawn.
    // Cancel stands before the action in both pairs written here.
    const std::array<std::u16string_view, 2> lines{first, second},
        answers = leaves ? ask_str
                  : screen.loads
                      ? std::array<std::u16string_view, 2>{u"キャンセル", u"ロード"}
                      : std::array<std::u16string_view, 2>{u"キャンセル", here ? u"ここにセーブ" : u"セーブ"};
    back_mesh_draw(game, 127);
    sel_window_draw_sub(game, 5, 220, std::span(lines).first(second.empty() ? 1 : 2), answers, 2, game.selAsk,
                        KEY_DIR_0 + first_answer, 0, 1, 0, brown);
}

// The order is that of the layers: the slots lie at the bottom, with the question, the wipe or the
// message on top. The state allows only one of these three at a time.
void draw(gameSystem& game)
{
    draw_slots(game);
    const SaveScreen& screen = save_screen(game);
    if (screen.state == State::asks || screen.state == State::asks_to_leave) draw_question(game);
    if (screen.state == State::leaves) efe_draw(game);
    if (screen.state != State::tells) return;
    const std::array<std::u16string_view, 2> lines{screen.told[0], screen.told[1]};
    menu_dialog_draw(game, std::span(lines).first(screen.told[1].empty() ? 1 : 2), tell_key);
}

}

void menu_save_init(gameSystem& game)
{
    open_slots(game, false);
    open_level(game, menu_save_ctrl, menu_save_draw, phase_save_runs);
}

void open_save_point_slots(gameSystem& game)
{
    menu_save_init(game);
    // Comes after menu_save_init, so that nothing set while opening can overwrite the mark.
    save_screen(game).at_save_point = SaveScreen::AtSavePoint::asks;
}

bool has_save_point_slot(gameSystem& game)
{
    // close() leaves this mark alone, so the answer still holds once the screen has gone.
    return save_screen(game).at_save_point == SaveScreen::AtSavePoint::chosen;
}

void menu_load_init(gameSystem& game)
{
    open_slots(game, true);
    open_level(game, menu_load_ctrl, menu_load_draw, phase_load_runs);
}

// Saving and loading share control and drawing; `loads` in the SaveScreen tells them apart.
void menu_save_ctrl(gameSystem& game) { control(game); }
void menu_save_draw(gameSystem& game) { draw(game); }
void menu_load_ctrl(gameSystem& game) { control(game); }
void menu_load_draw(gameSystem& game) { draw(game); }
