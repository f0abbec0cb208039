// The two choices before a new game, and its start.
#include "app/new_game.h"
#include "app/phases.h"
#include "data/start_texts.h"
#include "data/text_colours.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "platform/platform.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>
#include <span>

namespace {

// Answer i owns bit 24 + i of the pressed keys. draw_choice gives that number to the button and
// answered tests the same bit, so both have to count alike.
constexpr int first_key = 24;

// Holds views only, so the texts and answers behind it have to outlive the step that uses it.
struct ChoiceScreen {
    std::u16string_view question;
    std::span<const StartChoice> answers;
    int x; // of the first button
};

void draw_choice(gameSystem& game, const ChoiceScreen& screen)
{
    window_draw(game, 0, 267, 960, 247, window_panel, 1, 100, 100);
    draw_win_line(game, 25, 355, 910, 100);
    // Buttons are 220 wide and start 230 apart, which leaves a gap of 10. From x = 25 the third
    // one starts at 25 + 460 = 485.
    for (int i = 0; i < static_cast<int>(screen.answers.size()); ++i)
        draw_ptn_key_sub(game, screen.answers[i].button, screen.x + 230 * i, 445, 220, 36, first_key + i, i,
                         game.selNum, 0, 0, 1, 1);
    window_draw(game, 25, 366, 910, 70, window_band, 1, 100, 100); // light letters need a dark ground
    __setColor(game, 0xFFF726);
    drawString_sub(game, screen.question, 480, 380, 5);
    drawString_sub(game, u"この設定は『メニュー』⇒『ページ1/2』⇒『オプション』からいつでも変更できます。", 480, 406, 5);
    __setColor(game, brown);
    // selNum is used as an index without a test here; step_choice has clamped it just before.
    const StartChoice& chosen = screen.answers[game.selNum];
    _drawStringWidthCenter(game, chosen.heading, 480, 291 + game.fonty);
    _drawStringWidthCenter(game, chosen.help, 480, 316 + game.fonty);
}

// The first press selects an answer, the second one confirms it.
bool answered(gameSystem& game, int answers)
{
    for (int i = 0; i < answers; ++i) {
        // The lowest answer wins if several are pressed in the same step.
        if (!(game.joyTrg & 1L << (first_key + i))) continue;
        // Has to be compared before the next line overwrites selNum, or each press would confirm.
        // The answer under the cursor at the start needs only one press.
        const bool confirmed = i == game.selNum;
        game.selNum = game.shared_data._selNum = i;
        snd_req_sub(game, confirmed ? confirm_sound : cursor_sound, 1);
        return confirmed;
    }
    return false;
}

// Takes the answer chosen earlier as the start of the cursor. A value outside the answers, such as
// 5 for four of them, falls back to the first.
void prepare_cursor(gameSystem& game, int at, int answers)
{
    game.selNum = at >= 0 && at < answers ? at : 0;
    game.selVec = 1;
    game.selMax = answers;
    game.selXlen = 1;
    game.selLoopMode = 0;
    game.shared_data._selNum = -1;
}

// Cursor keys are handled before drawing and presses after it, so a newly pressed answer shows as
// selected one step later. True means that selNum holds the confirmed answer.
bool step_choice(gameSystem& game, const ChoiceScreen& screen)
{
    const int answers = static_cast<int>(screen.answers.size());
    bgm_req(game, 0);
    // The key handler's result is forced into the range of the answers, as the drawing below
    // indexes with it.
    game.selNum = std::clamp(icade_key_csr_get(game, game.selNum), 0, answers - 1);
    draw_title(game);
    draw_choice(game, screen);
    cock_waku_draw(game);
    return answered(game, answers);
}

// The callers ask this only when no answer was confirmed, so a confirmation wins over a step back
// in the same step.
bool went_back(gameSystem& game)
{
    if (!(game.joyTrg & _KEY_DIR_SOFT1)) return false;
    snd_req_sub(game, confirm_sound, 1);
    return true;
}

void free_title(gameSystem& game)
{
    snd_stop(game, 0);
    free_title_pictures(game);
    fill_black(game);
}

// Runs when the quality is confirmed, while selNum still holds that answer. It is stored before
// anything else can move the cursor.
void begin(gameSystem& game)
{
    free_title(game);
    game.sys_save[option.quality] = static_cast<sbyte>(game.selNum);
    setQuality(game, game.selNum);
    // game_data_init wipes all the flags, so the difficulty chosen on the first screen is carried
    // over in the system record and put back afterwards.
    game.sys_save[option.difficulty] = game.scr_flg[flag.difficulty];
    setRecord(game, system_record, game.sys_save);
    game_data_init(game);
    game.scr_flg[flag.difficulty] = game.sys_save[option.difficulty];

    const int place = game.scr_hensu[word.place_name];
    game.map_name_idx = place == 999 ? 0 : place;
    game.map_name_idx2 = game.scr_hensu[word.place_name_below];
    game.map_name_cancel = game.map_name_pha = game.map_name_cnt = 0;
    game.mini_map_alpha = 255;
    game.battle_flg = false;
    game.sftKeyChg = game.genCnt = 0;
    game.genFlg = 0;
    game.image_ptn[1] = static_cast<short>(game.scr_hensu[word.leader_look] + 72);
    game.startGameTime = currentTimeMillis(game);
    game.suspendTime = 0;
    // Leaves the rest of the quality change to run_leave_for_map, which sees this flag in the next
    // phase and applies the new level there.
    game.qualityLevelSetFlg = true;
    msg_rireki_init(game);
    game.gamPha = phase_leave_for_map;
}

}

void run_difficulty(gameSystem& game)
{
    const ChoiceScreen screen{u"戦闘の難易度を選択してください。", nannido_setumei, 25};
    if (step_choice(game, screen)) {
        // The answer waits in the flags while the second screen is open. It has to be read before
        // prepare_cursor, which gives selNum to the next question.
        game.scr_flg[flag.difficulty] = static_cast<sbyte>(game.selNum);
        game.gamPha = phase_quality;
        prepare_cursor(game, game.sys_save[option.quality], static_cast<int>(graphic_setumei.size()));
    } else if (went_back(game)) {
        game.sftKeyChg = label_none;
        game.returnIcadeCursor = 0;
        game.gamPha = phase_title_list;
    }
}

void run_quality(gameSystem& game)
{
    const ChoiceScreen screen{u"グラフィック設定を選択してください。", graphic_setumei, 140};
    if (step_choice(game, screen)) {
        begin(game);
    } else if (went_back(game)) {
        game.gamPha = phase_difficulty;
        // Going back puts the cursor on the difficulty chosen a moment ago, so one press confirms
        // it again.
        prepare_cursor(game, game.scr_flg[flag.difficulty], static_cast<int>(nannido_setumei.size()));
    }
}
