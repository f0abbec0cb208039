// The page after a defeat: go on from here, begin anew, or give up.
#include "battle/flow/flow.h"
#include "battle/screens/shared.h"
#include "core/text.h"
#include "data/battle_texts.h"
#include "data/dialogs.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"

namespace {

// Draws the game over page in separate parts: the picture, the menu of three rows, the balance
// line and the question that confirms a row. Nothing here acts on a choice; the code reads selAsk
// and q_selAsk to mark a row and requests touch keys from first_key up. Whether the battle is an
// event or an arena one changes the wording, and owning a treasure takes precedence over stones
// throughout.
constexpr int red = 0xFF5050;
constexpr int middle = 480, centred = 1, first_key = 14;
constexpr int full_revival = 484, price = 120;

bool in_event(const Rules& game)
{
    constexpr int may_be_lost = 2;
    return !game.normalBtlMode && game.scr_hensu[word.facility_kind] == may_be_lost;
}
bool in_arena(const Rules& game) { return game.scr_flg[flag.arena] != 0; }
int stones(const Rules& game) { return kakin_dat_get(game) + game.btl_shouhi_agp_num; }

// The font size is not set here, so the caller's last font_size applies.
void line(gameSystem& game, std::u16string_view text, int y, int colour = white)
{
    __setColor(game, colour);
    drawString_sub(game, text, middle, y, centred);
}

// The touch key covers the same rectangle as the box and is requested even for a row that is not
// possible; that flag only changes the look. Grey text wins over the yellow of a marked row.
void draw_row(gameSystem& game, std::u16string_view text, int y, int key, bool marked, bool possible)
{
    window_draw(game, 80, y - 15, 800, 50, marked ? window_lit_button : window_button, 1, possible ? 100 : 50, 100);
    line(game, text, y, !possible ? grey : marked ? yellow : white);
    sys_key_req(game, key, 80, y - 15, 800, 50, 2);
}

struct Warning {
    std::u16string_view text;
    std::array<std::u16string_view, 2> warning{};
    int warning_y = 250;
};
Warning question_of(const Rules& game, int row)
{
    constexpr std::u16string_view all_is_lost = u"※この戦闘で得たＥＸＰやアイテムなどは全て失われます。";
    // The 120 stones are written out in this text, so it has to change together with price.
    if (row == 0)
        return {item_get(game, full_revival, 0) > 0 ? u"「全快復活の神宝」で全回復し、途中から戦闘を再開します。"
                                                    : u"四季石１２０個で全回復し、途中から戦闘を再開します。"};
    if (row == 1 && in_arena(game))
        return {u"今回の闘技場で最初に戦った敵チームから再挑戦します。",
                {u"※装備の変更や、隊列の見直しなどを行って再挑戦する場合は、",
                 u"｢このままマップへ戻る｣を選択して、戦闘を終了して下さい。"},
                230};
    if (row == 1) return {u"この戦闘の始めから再挑戦します。", {all_is_lost}};
    // Only the third row gets here, and leaving an event battle carries no warning of loss.
    if (in_event(game)) return {u"このまま戦闘を終了します。"};
    return {u"タイトルへ戻ります。", {all_is_lost}};
}

}

// The slot is the one btl_chart_draw draws from, so it holds either this picture or the chart, not
// both.
void load_game_over_picture(gameSystem& game) { image_set_png(game, "set1_107", image_slot::lesson); }
void free_game_over_picture(gameSystem& game) { image_delete(game, image_slot::lesson); }

void draw_game_over_picture(gameSystem& game)
{
    const int texture = game.shared_data.all_img[image_slot::lesson];
    if (texture == -1) return;
    const int left = middle - tex_getWidth(game, texture) / 2, top = 320 - tex_getHeight(game, texture) / 2;
    _drawImageNum(game, image_slot::lesson, left, top, 100);
}

void draw_game_over_menu(gameSystem& game)
{
    constexpr int ys[] = {257, 339, 421}, with_treasure = 3;
    // Both lists need a fourth entry, because index 3 replaces the first row's text when a
    // treasure is owned.
    const auto& texts = in_event(game) ? retry_str2 : retry_str;
    const bool treasure = item_get(game, full_revival, 0) > 0;
    game.font_size = 34;
    line(game, u"ゲームオーバー", 172);
    game.font_size = 19;
    for (int i = 0; i < 3; ++i) {
        // Only the first row can be barred. One treasure is enough even with 0 stones, 119 stones
        // without a treasure are not, and IsNoRestartBtl overrules both.
        const bool possible = i != 0 || ((treasure || stones(game) >= price) && !IsNoRestartBtl(game));
        draw_row(game, texts[i == 0 && treasure ? with_treasure : i], ys[i], first_key + i, i == game.selAsk, possible);
    }
}

void draw_game_over_balance(gameSystem& game)
{
    const int treasures = item_get(game, full_revival, 0);
    game.font_size = 19;
    line(game,
         (treasures > 0 ? u"「全快復活の神宝」の所持数：" : u"現在の所持四季石：") +
             number_text(treasures > 0 ? treasures : stones(game)),
         489);
    if (!IsNoRestartBtl(game)) return;
    line(game, u"Ｑ．どうして途中から復活できないんですか？", 530);
    line(game, u"Ａ．時をもどしましょうね～♪", 562);
}

void draw_game_over_question(gameSystem& game, int row)
{
    const Warning question = question_of(game, row);
    game.font_size = 30;
    line(game, question.text, 126);
    // A warning_y of 230 stands for the arena's two warning lines, which start higher, so this
    // line moves up by 10 as well. Changing that number in question_of means changing it here.
    line(game, u"よろしいですか？", question.warning_y == 230 ? 178 : 188);
    for (int i = 0; i < 2; ++i) line(game, question.warning[i], question.warning_y + 32 * i, red);
    game.font_size = 19;
    // The answers reuse keys 14 and 15, which are also those of the first two menu rows.
    for (int i = 0; i < 2; ++i) draw_row(game, ask_str2[i], 313 + 82 * i, first_key + i, game.q_selAsk == i, true);
}
