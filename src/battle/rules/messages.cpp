// The two lines of words over the battle, the time that the battle waits for them, and what battlers are called.
#include "battle/rules/requests.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_texts.h"
#include "data/dolls.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Keeps two message lines with a timer each, and a third timer, moji_time, for how long the battle
// waits. The request functions fill them and BtlMessageCtrl counts them down by ply_speed on each
// call. The name functions build what the messages call a battler.
constexpr int grace = 10; // steps more than a message asks for

// 60 becomes 70, while 0 and -1 pass unchanged, because run_line leaves such a line standing.
short time_of(int steps) { return static_cast<short>(steps > 0 ? steps + grace : steps); }

void run_line(Rules& game, std::u16string& line, short& time)
{
    if (time <= 0) return; // below 0 it stays until it is cleared
    // Stops at 0 even when the speed oversteps it: 3 left at speed 4 would otherwise be -1 and
    // keep the line for good.
    time = static_cast<short>(std::max(time - static_cast<int>(game.ply_speed), 0));
    if (time == 0) line.clear();
}

}

void BtlMessageReq(Rules& game, std::u16string_view text, std::u16string_view more, int steps)
{
    game.btl_msg_log_tbl = text;
    game.btl_msg_log_tbl += more;
    game.btl_msg_log_time = time_of(steps);
    // The grace is added even to -1, so the battle waits 9 steps although the line itself stays.
    game.moji_time = static_cast<short>(steps + grace);
    game.btl_skl_msg_flg = false;
}

void BtlMessageReq2(Rules& game, std::u16string_view text, int steps)
{
    // In automatic battle the second line is not used: its words replace whatever stands on the
    // first.
    if (game.btl_auto_flg) {
        BtlMessageClear(game);
        return BtlMessageReq(game, text, u"", steps);
    }
    game.btl_msg_log_tbl2 = text;
    game.btl_msg_log_time2 = time_of(steps);
    game.moji_time = static_cast<short>(steps + grace);
}

void BtlMessageClear(Rules& game)
{
    game.btl_msg_log_tbl.clear();
    game.btl_msg_log_tbl2.clear();
    game.btl_msg_log_time = game.btl_msg_log_time2 = 0;
    game.btl_skl_msg_flg = false;
}

void BtlMessageCtrl(Rules& game)
{
    constexpr int longest_automatic = 8;
    run_line(game, game.btl_msg_log_tbl, game.btl_msg_log_time);
    run_line(game, game.btl_msg_log_tbl2, game.btl_msg_log_time2);
    if (game.btl_msg_log_time == 0) game.btl_skl_msg_flg = false;
    // Once the result has started the wait is frozen, but the lines above still run out.
    if (game.moji_time == 0 || game.result_start_flg) return;
    game.moji_time = static_cast<short>(std::max(game.moji_time - static_cast<int>(game.ply_speed), 0));
    if (game.moji_time == 0) game.btl_moji_flg = 0;
    // Automatic battle shortens any wait to 8 steps, except during a kaiwa_flg scene.
    if (game.btl_auto_flg && !game.kaiwa_flg) game.moji_time = std::min<short>(game.moji_time, longest_automatic);
}

std::u16string BtlChrNameGet(const Rules& game, int battler)
{
    constexpr std::u16string_view nobody = u"空き";
    if (battler < 0 || battler >= static_cast<int>(game.btl_chr_hp.size())) return u"";
    // Dolls are asked for first, as their names come from their own table and not from the
    // character or enemy in that slot.
    if (is_doll(game, battler)) return std::u16string(row_or(hitogataNameTbl, game.btl_hitogata_idx[battler]));
    if (battler < members_of(game)) return get_chr_name(game, character_of(game, battler));
    if (!is_enemy(game, battler) || game.btl_chr_hp[battler] < 1) return std::u16string(nobody);
    return BtlEmyNameGet(game, battler);
}

std::u16string BtlEmyNameGet(const Rules& game, int battler)
{
    const int enemy = battler - game.btl_ply_max;
    if (enemy < 0 || enemy >= static_cast<int>(game.btl_emy_name.size())) return u"";
    std::u16string name;
    if (game.normalBtlMode && game.btl_chr_flg2[battler] & mark2::big) name += u"ボス";
    if (game.normalBtlMode && game.btl_chr_flg2[battler] & mark2::fast) name += u"リニア";
    const std::u16string_view shell = row_or(hako_name_tbl, game.btl_emy_no[enemy] - first_mimic);
    // A mimic bears the name of its shell as long as its agility is 0; other monsters find no
    // shell name and keep their own.
    const bool closed = !shell.empty() && game.btl_chr_agl[battler] == 0;
    return name += closed ? shell : std::u16string_view(game.btl_emy_name[enemy]);
}

std::u16string BtlEmyNameGetArea(const Rules& game, int area)
{
    // Areas below 9 come back unchanged and are then taken as battler numbers; only enemy areas
    // pass through the table, where a negative holder gives an empty name.
    const int enemy = BtlEmyAreaIdxGet(game, area);
    return enemy < 0 ? u"" : BtlChrNameGet(game, enemy);
}
