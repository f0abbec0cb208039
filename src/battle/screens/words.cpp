// The words at the top of the screen, and whom the player aims at.
#include "battle/rules/commands.h"
#include "battle/rules/requests.h"
#include "battle/rules/targets.h"
#include "battle/screens/shared.h"
#include "core/table.h"
#include "data/skills.h"
#include "data/text_colours.h"

namespace {

// Writes the words at the top of the screen from the state of the battle: message lines, the
// request to choose actions for an act over, and the name of the target. names_target is asked
// first, because a target's name takes the top line and pushes the rest down by line_height.
// target_name then builds it from a single battler or from the side and the pattern. A refusal
// hides both the name and the request, which leaves the place to the message.
constexpr int band = 1015, line_height = 28, first_line = 56, middle = 480;

// By skill_range; those without a word name nobody but the side.
constexpr std::array<std::u16string_view, 32> range_names{u"",
                                                          u"",
                                                          u"",
                                                          u"前列",
                                                          u"前２列",
                                                          u"後列",
                                                          u"横列",
                                                          u"前方横１列",
                                                          u"上下２列",
                                                          u"４隅",
                                                          u"３ｘ２マス",
                                                          u"",
                                                          u"縦列",
                                                          u"前後２列",
                                                          u"２ｘ３マス",
                                                          u"十字マス",
                                                          u"十字マス(中央固定)",
                                                          u"縦横１列",
                                                          u"十字マス",
                                                          u"上下左右の隣接マス",
                                                          u"×マス",
                                                          u"×マス(中央固定)",
                                                          u"Ｈ字マス",
                                                          u"Ｈ字マス(中央固定)",
                                                          u"Ｔマス",
                                                          u"１ｘ２マス",
                                                          u"２ｘ１マス",
                                                          u"２ｘ２マス",
                                                          u"全体",
                                                          u"敵味方全体",
                                                          u"味方前列",
                                                          u"ハートマス(中央固定)"};

bool refuses(const Rules& game) { return game.btl_moji_flg & (words::refuses_target | words::refuses_command); }

bool names_target(const Rules& game)
{
    if (refuses(game)) return false;
    switch (game.btl_pha) {
    // While choosing, the name is that of whoever stands at com_set_area_check, not at the
    // cursor's area_check, and a negative com_set_selUse suppresses it.
    case btl::chooses: return game.btl_moji_flg & words::names_target && game.com_set_selUse >= 0;
    // A summon aims at a free cell, so there is nobody to name.
    case btl::aims_at_party: return !IsBtlShoukanAction(game);
    case btl::aims_at_enemies: return true;
    default: return false;
    }
}

std::u16string target_name(Rules& game)
{
    if (game.btl_pha == btl::chooses) return BtlEmyNameGetArea(game, game.com_set_area_check);
    const bool enemies = game.btl_pha == btl::aims_at_enemies;
    // The actor can change the command's range, and the name must follow the range that counts.
    const int range = BtlAttackRangeChangeCheck(game, game.btl_act_que_tbl[0], range_of_command(game));
    if (range == skill_range::one || range == skill_range::one_marked) {
        if (enemies) return BtlEmyNameGetArea(game, game.area_check);
        const int battler = BtlAreaChrGet(game, game.area_check);
        // An empty cell gives no name, and draw_target_name then leaves out the band as well.
        return battler < 0 ? u"" : BtlChrNameGet(game, battler);
    }
    const std::u16string reached(row_or(range_names, range));
    const bool names_its_side = range == skill_range::both_sides || range == skill_range::both_front_ranks;
    // 敵 and 前列 make 敵前列. A range with an empty entry leaves just the side, while the two ranges
    // for both sides have words that already say whose cells they are.
    return names_its_side ? reached : (enemies ? u"敵" : u"味方") + reached;
}

void draw_target_name(gameSystem& game)
{
    const std::u16string name = target_name(game);
    if (name.empty()) return;
    draw_ptn_sub2(game, band, 158, 52, 350, 100, 0, 100, 100);
    __setColor(game, white);
    drawString_sub(game, name, middle, first_line, 5);
}

void draw_line(gameSystem& game, std::u16string_view text, int y, int colour)
{
    _code_drawString2(game, text, middle, y, colour, 1, 0);
}

void draw_lines(gameSystem& game, int shift)
{
    constexpr int plain = 1, skill_name = 6;
    const bool first = game.btl_msg_log_time != 0, second = game.btl_msg_log_time2 != 0;
    if (!first && !second) return;
    // Two lines double the band's height. A second line without a first moves up into its place;
    // with a name above and a first line it stands at 56 + 28 + 28 = 112.
    draw_ptn_sub2(game, band, 20, 52 + shift, 500, first && second ? 200 : 100, 0, 100, 100);
    if (first) draw_line(game, game.btl_msg_log_tbl, first_line + shift, game.btl_skl_msg_flg ? skill_name : plain);
    if (second) draw_line(game, game.btl_msg_log_tbl2, first_line + shift + (first ? line_height : 0), plain);
}

void ask_for_actions(gameSystem& game, int shift)
{
    if (refuses(game) || !game.isActOver || game.isActOverPlay || game.btl_pha != btl::chooses) return;
    // Starting is offered from actOverSetIdx 2 on; once every orb is spoken for, choosing further
    // actions is no longer offered.
    const std::u16string_view text = game.actOverSetIdx < 2 ? u"アクトオーバー中の行動を選択してください"
                                     : every_orb_is_spoken_for(game)
                                         ? u"アクトオーバーを開始する『発動』を選択してください"
                                         : u"引き続き行動を選択するか『発動』を選択してください";
    // Here the band keeps its place and grows instead, so it lies under the name's line too; that
    // is why the name must be drawn after it.
    draw_ptn_sub2(game, band, 20, 52, 500, shift ? 200 : 100, 0, 100, 100);
    draw_line(game, text, first_line + shift, 1);
}

}

void BtlMojiDraw(gameSystem& game)
{
    constexpr int tap_arrow = 710;
    if (game.result_start_flg) return;
    // Drawing shares these through game, so they are set before the first line is written.
    game.huti_alpha = game.shadow_alpha = 255;
    game.font_size = 19;
    const bool named = names_target(game);
    const int shift = named ? line_height : 0;
    draw_lines(game, shift);
    ask_for_actions(game, shift);
    if (named) draw_target_name(game);
    if (game.moji_time > 0 && game.btl_moji_flg & words::waits_for_tap)
        draw_picture(game, tap_arrow, 898, 52 + game.curMov, 40);
}
