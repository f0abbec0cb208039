// The members of the party in small panels, below menus and battles.
#include "battle/screens/screens.h"
#include "core/store.h"
#include "core/text.h"
#include "data/growth.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"

#include <algorithm>

namespace {

// Draws party members as panels with face, health and optional stats. party_stat_draw lays out a
// centred row and asks for its touch areas, and ply_stat_one_draw fills one panel. Modes 1 to 3
// draw a single layer each, so that a battle screen can put other things between them; other modes
// draw the whole panel. Health comes from the battle arrays in a fight and from the script
// variables otherwise.
constexpr int first_face = 1511;

struct Health {
    int now, most;
};

// Battle values go by slot, the others by character, so both are needed. Only the battle value is
// held at 0 or above here.
Health health_of(const gameSystem& game, int slot, int character, bool fights)
{
    if (fights || game.battle_flg) return {std::max(game.btl_chr_hp_write[slot], 0), game.btl_chr_hp_max[slot]};
    return {sint_get2(game.scr_hensu, word.hp_low[character], word.hp_high[character]),
            chr_para_get(game, character, 8)};
}

// Of those who fight: 0 calm, 1 glad, 2 resolute, 3 in pain.
int mood_of(const gameSystem& game, int slot, const Health& hp)
{
    constexpr int tutorial = 999, suffers = status::any_ailment;
    // The order of the tests ranks the moods: a fallen member is in pain even after a win, and
    // acting comes before joy.
    if (hp.now <= 0) return 3;
    const bool acts =
        game.btl_pha == btl::acts || game.btl_pha == btl::waits_for_stage || game.btl_pha == btl::commits_damage;
    constexpr int skips = 4;
    if (acts && game.selBtl != skips && game.btl_act_que_tbl[0] == slot) return 2;
    if (game.btlWinFlg && game.scr_hensu[word.battle_id] != tutorial) return 1;
    // The fifth is rounded down: with a maximum of 52, health 9 is in pain and 10 is not, unless
    // an ailment applies.
    return hp.now < hp.most / 5 || game.btl_chr_stat[slot] & suffers ? 3 : 0;
}

void draw_number(gameSystem& game, int hp, int x, int y)
{
    __setColor(game, brown);
    game.font_size = 18;
    _drawStringRight(game, number_text(hp), x + 186, y);
    // Later text relies on size 19, so it is set back here whatever it was before.
    game.font_size = 19;
}

// What seeds can raise.
void draw_stats(gameSystem& game, int character, int x, int y)
{
    constexpr int first = 3, pitch = 19;
    const ShownStats stats = shown_stats(game, character);
    __setColor(game, brown);
    game.font_size = 16;
    for (int i = first; i < static_cast<int>(stats.size()); ++i, y += pitch) {
        drawString_sub(game, statStr[i], x, y, text_plain);
        _drawStringRight(game, number_text(stats[i]), x + 84, y + game.fonty);
    }
    game.font_size = 19;
}

}

void ply_stat_one_draw(gameSystem& game, int x, int y, int slot, int mode, bool active, bool tagged)
{
    enum Pass { face_alone = 1, number_alone = 2, gauge_alone = 3, with_stats = 4 };
    // A slot outside the formation counts as empty, and an empty place draws nothing.
    const int character = slot >= 0 && slot < word.formation.length ? game.scr_hensu[word.formation[slot]] : -1;
    if (character < 0) return;
    const Health hp = health_of(game, slot, character, mode >= face_alone && mode <= gauge_alone);
    const auto gauge = [&] { stat_gauge_draw_sub(game, hp.now, hp.most, x + 131, y + 48, 0, 62, 56, 100, 100, 100); };
    if (mode == face_alone) return BtlBupDraw(game, x + 5, y - 10, character, mood_of(game, slot, hp), hp.now <= 0);
    if (mode == number_alone) return draw_number(game, hp.now, x, y + 30);
    if (mode == gauge_alone) {
        gauge();
        draw_lost_share(game, slot, x + 131, y + 48, 56, 100);
        BtlChangeStatusDraw(game, slot, x, y, game.btl_chr_stat[slot], false);
        return;
    }
    draw_ptn_sub(game, first_face + character, x + 5, y + 5, 100, 100, 0);
    if (active || tagged) {
        window_draw(game, x, y, 200, 94, active ? window_highlight_second : window_highlight_alone, 0, 100, 100);
    } else {
        draw_ptn_sub(game, 969, x - 1, y, 100, 100, 0);
        draw_ptn_sub(game, 970, x - 1, y + 74, 100, 100, 0);
    }
    // Comes after the frame so that the highlight doesn't cover the gauge and the number.
    gauge();
    draw_number(game, hp.now, x, y + 28);
    if (mode == with_stats) draw_stats(game, character, x + 214, y + 10);
}

void party_stat_draw(gameSystem& game, int cursor, int locked, int mode, int key, int offset_x, int offset_y)
{
    constexpr int all = 99, panel_width = 200, panel_height = 94;
    static constexpr int kinds[] = {5, 6, 15, 14};
    const int members = player_num_get(game);
    // Each panel is 200 wide, so half the row is 100 per member: three start at 180, 380 and 580.
    int x = offset_x + 480 - 100 * members;
    const int y = 530 + offset_y;
    for (int i = 0; i < members; ++i, x += panel_width) {
        draw_raised_window(game, {x, y, panel_width, panel_height}, window_box);
        // A cursor of 99 lights the whole party except the locked member, while a cursor on that
        // very member still lights it.
        const bool tagged = i == locked, active = (cursor == all && !tagged) || cursor == i;
        ply_stat_one_draw(game, x, y, i, kinds[std::clamp(mode, 0, 3)], active, tagged);
        // 0 asks for no touch areas, 1 stands for keys from 27 on, and other values are the first
        // key themselves.
        if (key != 0) sys_key_req(game, (key == 1 ? 27 : key) + i, x, y, panel_width, panel_height, 2);
    }
}
