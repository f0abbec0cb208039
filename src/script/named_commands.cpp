/*
 * Runs the commands that a text calls by name. named_commands walks the list of one text code,
 * lets msg_cmd_get cut out one command after the other and hands each to run, which looks the name
 * up and calls the function of the row it finds. The tables are asked in a fixed order, party,
 * map, window, so the first one that knows a name decides. A name found in none of them does
 * nothing.
 */
#include "script/named_commands.h"

#include "extras/extras.h"
#include "party/party.h"
#include "script/conditions.h"
#include "script/messages.h"
#include "script/text_codes.h"

#include <algorithm>

namespace {

void shop_message(gameSystem& game, const Numbers& n)
{
    // Only a change to a value other than 0 starts not_flip_cnt again; repeating the same value
    // leaves the counter running.
    if (game.scr_msg_shop_msg_flg != n[0]) {
        game.scr_msg_shop_msg_flg = static_cast<sbyte>(n[0]);
        if (n[0] != 0) game.not_flip_cnt = 2;
    }
    if (game.scr_msg_shop_msg_flg) game.scr_msg_put_cnt = game.scr_msg_cnt_max;
}

void draw_lots(gameSystem& game, const Numbers& n, int type)
{
    if (!acts_now(game.mes_flg_hen_rnd_cnt, game.mes_flg_hen_rnd_bit)) return;
    flg_hen_rnd_set(game, type, n[0], n[1], n[2]);
    if (n[3] != 0) game.chrMakChk = true;
}

constexpr CommandRow rows[]{
    {u"MWIN", [](gameSystem& game, const Numbers& n) { game.scr_msg_disp_up_flg = n[0]; }},
    {u"MSG_UP", [](gameSystem& game, const Numbers&) { game.scr_msg_up_flg = 1; }},
    {u"WIN_PUT", [](gameSystem& game, const Numbers& n) { game.scr_msg_win_put_flg = n[0]; }},
    {u"MSG_F_POS", [](gameSystem&, const Numbers&) {}},
    {u"SH_MSG", shop_message},
    {u"SEL_MSG", [](gameSystem& game, const Numbers&) { game.flagDrawSelScrMsg = true; }},
    {u"YDPLT", [](gameSystem& game, const Numbers& n) { game.yad_plate_flg = static_cast<sbyte>(n[0]); }},
    {u"DQ_RESET", [](gameSystem& game, const Numbers&) { day_quest_reset(game); }},
    {u"WEP_RESET",
     [](gameSystem& game, const Numbers&) {
         shop_random_wep_reset(game);
         shop_random_amr_reset(game);
     }},
    {u"FRND", [](gameSystem& game, const Numbers& n) { draw_lots(game, n, 0); }},
    {u"HRND", [](gameSystem& game, const Numbers& n) { draw_lots(game, n, -1); }},
};

void run(gameSystem& game, const NamedCommand& command)
{
    // Even a command that reads no number, such as MSG_UP, runs only with a count above 0.
    if (command.count == 0) return;
    for (const auto& table : {party_commands, map_commands, window_commands})
        if (const auto row = std::ranges::find(table, command.name, &CommandRow::name); row != table.end())
            return row->run(game, Numbers(command));
}

}

const std::span<const CommandRow> window_commands = rows;

void named_commands(GameActor& actor, const TextCode& code)
{
    for (int at = 0; at < static_cast<int>(code.list.size());) {
        const NamedCommand command = msg_cmd_get(code.list, at, u",)");
        run(actor.game, command);
        // Only a comma leads on to another command; any other end finishes the list.
        if (command.end != u',') return;
        at = command.next;
    }
}
