// Everything that lies over the field's picture, once somebody has asked for it.
#include "core/phases.h"
#include "core/store.h"
#include "data/pictures.h"
#include "data/portraits.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "growth/growth.h"
#include "menu/menu.h"
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/script.h"

#include <algorithm>

namespace {

// These are the values of the flag screen_covered, so the order here gives the numbers, from 0 to
// 6. The field kinds are laid below menus and messages, the upper kinds stop above the message
// window, and the plain ones go below or above according to whether a message is asked for.
enum Cover { cover_none, cover_black, field_black, cover_white, field_white, upper_black, upper_white };

constexpr int message_top = 490, message_height = 150;

bool shows_field(const gameSystem& game)
{
    constexpr int pot = phase_pot, travel = phase_travel, missions = phase_missions;
    return game.gamPha == phase_field || game.gamPha == travel || game.gamPha == pot || game.gamPha == missions;
}

void fill(gameSystem& game, int rgb, int height)
{
    __setColor(game, rgb, 255);
    _fillRect(game, 0, 0, 960, height);
}

// Runs after all menus and portraits, and only without a message. The two field kinds end in the
// default case because draw_field_cover has already laid them.
void draw_cover(gameSystem& game)
{
    constexpr int keeps_picture = 4;
    if (game.scr_hensu[word.facility_kind] == keeps_picture) return;
    switch (game.scr_flg[flag.screen_covered]) {
    case cover_black: return fill(game, 0, 640);
    case cover_white: return fill(game, 0xFFFFFF, 640);
    // The fill ends where the frame of the message begins, so the strip below stays visible.
    case upper_black: return fill(game, 0, game.screen_ofy + message_top);
    case upper_white: return fill(game, 0xFFFFFF, game.screen_ofy + message_top);
    default: return;
    }
}

// Covers below the messages: nobody answers a message that cannot be read.
void draw_field_cover(gameSystem& game, bool with_message)
{
    // With a message the full covers are laid here, beneath it, since cock_disp then leaves out
    // draw_cover.
    const int cover = game.scr_flg[flag.screen_covered];
    if (!shows_field(game) || game.mnuFlg) return;
    if (cover == field_black || (with_message && cover == cover_black)) fill(game, 0, 640);
    if (cover == field_white || (with_message && cover == cover_white)) fill(game, 0xFFFFFF, 640);
}

bool covered_by_wipe(const gameSystem& game)
{
    constexpr WipeKind wipes[]{wipe_flash,    wipe_bands_open, wipe_bands_close, wipe_from_black,
                               wipe_to_black, wipe_from_white, wipe_to_white};
    // The bit for an ended wipe is masked out, so a wipe that has run its course but is still set
    // counts as covering too.
    return !game.mov_next_flg && std::ranges::find(wipes, game.efe_draw_flg & ~wipe_ended) != std::end(wipes);
}

// The colour that a script lays over the field.
void draw_tint(gameSystem& game)
{
    constexpr int faint = 40 << 24;
    if (!shows_field(game)) return;
    if (const int colour = plain_evening(game); colour >= 0) fillRectRGB(game, 0, 0, 960, 640, faint | colour);
    if (!game.scr_flg[flag.map_tint]) return;
    // Turns per cent into 0 to 255: a strength of 60 gives 60 * 255 / 100 = 153.
    const int alpha = game.scr_flg[flag.tint_strength] * 255 / 100;
    const int before = sint_get(game.scr_hensu, word.tint_before);
    const bool fades_in = game.data_FlgHalfDrawAlphaWait > 0 && game.data_FlgHalfDrawAlphaAdd > 0;
    // Stays set for the tint and the lights and must go back to 0 before the map, or later drawing
    // would use it too.
    game.shared_data.alpha_mode = static_cast<sbyte>(game.scr_flg[flag.map_tint] - 1);
    const auto lay = [&](int rgb, int strength) {
        fillRectRGB(game, 0, 0, 960, 640,
                    static_cast<int>(static_cast<unsigned>(strength & 255) << 24) | (rgb & 0xFFFFFF));
    };
    // While a new tint fades in, the earlier one gives way: at strength 20 the new alpha is 51 and
    // the old 153 - 51 = 102. From 60 per cent on the old one is gone, and max keeps it from going
    // negative.
    if (fades_in && before != 0) lay(before, std::max(153 - alpha, 0));
    lay(sint_get(game.scr_hensu, word.tint), alpha);
    draw_map_lights(game, true);
    game.shared_data.alpha_mode = 0;
    const bool free = !game.mnuFlg && !Scr_lock_chk(game) && !game.scr_msg_wait && !game.scr_hensu[word.shop_open_mode];
    if (free) mini_map_draw(game);
}

void draw_portraits(gameSystem& game)
{
    // Slot 0 is drawn last and so lies over the others.
    for (const int slot : {2, 1, 0}) {
        if (game.bupNum[slot] == 0) continue;
        if (is_whole_picture(game.bupImg[slot])) {
            __setColor(game, 0); // where a window is higher or wider than the picture
            _fillRect(game, -game.screen_ofx, -game.screen_ofy, game.screen_width, 640 + 2 * game.screen_ofy);
            _drawImageNum(game, image_slot::portrait, game.bupPosX[slot], game.bupPosY[slot], 100);
            continue;
        }
        // On a screen wider than the picture, slot 1 moves out to the left margin and slot 2 to
        // the right; slot 0 stays in place.
        const int aside = slot == 1 ? -game.screen_ofx : slot == 2 ? game.screen_ofx : 0;
        game.shared_data.sprite_hanten_flg = slot == 1;
        msg_bup_draw(game, game.bupPosX[slot] + aside, game.bupPosY[slot], game.bupChr[slot], game.bupNum[slot],
                     game.face_type[slot], game.mouth_type[slot], game.tere_type[slot],
                     slot == game.bup_active_pos ? 100 : 50);
        game.shared_data.sprite_hanten_flg = 0;
    }
}

void draw_message_frame(gameSystem& game)
{
    if (game.mes_quest_data_draw) return;
    if (game.scr_tbox_msg_flg) {
        if (game.scr_msg_wait != 2) window_draw(game, {80, 235, 800, 192}, window_box);
        return;
    }
    window_draw(game, -game.screen_ofx, game.screen_ofy + message_top, game.screen_width, message_height, window_header,
                1, 100, 100);
}

// Screens that take the place of the message.
struct Screen {
    Overlay request;
    void (*draw)(gameSystem&);
};
constexpr Screen screens[]{
    {ask_arena, menu_arena_draw},
    {ask_travel, [](gameSystem& game) { menu_world_map_draw(game, 1); }},
    {ask_encounter_rate, mayose_draw},
    {ask_higher_roles, shouka_draw},
    {ask_name_entry,
     [](gameSystem& game) {
         _fillRect(game, 0, 0, 960, 640);
         name_input_draw(game);
     }},
};

// asked holds what later steps may still draw, served what cock_disp may clear. Adding to served
// alone leaves the request open for the rest of this frame, while drop also hides it from the
// later steps.
struct Requests {
    int asked, served = 0;

    bool has(int request) const { return asked & request; }
    void drop(int requests)
    {
        served |= requests;
        asked &= ~requests;
    }
};

void draw_menus(gameSystem& game, Requests& requests)
{
    if (requests.has(ask_top_menu)) {
        if (!game.world_jump_flg) TopMenuDraw(game, 0, requests.asked);
        // Under an open menu the top menu stays asked for, so it is drawn again beneath it in the
        // next frame.
        if (!requests.has(ask_menu)) requests.served |= ask_top_menu;
    }
    if (requests.has(ask_menu)) {
        menu_exec(game, menu_draw);
        requests.served |= ask_menu | ask_question;
    }
    if (requests.has(ask_item_use)) item_use_windows_draw(game);
    // Marking a request that nobody made does no harm, because cock_disp applies the answer only
    // to what was asked.
    requests.served |= ask_item_use;
}

void draw_screens(gameSystem& game, Requests& requests)
{
    for (const Screen& screen : screens) {
        if (!requests.has(screen.request)) continue;
        screen.draw(game);
        // A screen takes the message's place: dropping both message requests keeps draw_message
        // from painting text over it, yet reports them as served.
        requests.drop(screen.request | ask_message | ask_message_frame);
    }
    if (requests.has(ask_shop)) menu_shop_draw(game);
}

void draw_message(gameSystem& game, const Requests& requests)
{
    if (requests.has(ask_message_frame) || game.scr_msg_win_put_flg) draw_message_frame(game);
    if (!requests.has(ask_message)) return;
    scr_msg_draw(game);
    scr_name_draw(game);
}

// Draws what was asked for; answers what has been served.
int cock_wrt(gameSystem& game, int asked)
{
    // Emptied first, because whatever it holds at the end counts as served.
    game.clrDrw = 0;
    // These six count as served from the start, whether or not a later step draws something for
    // them.
    Requests requests{asked, ask_portraits_mark | ask_menu_mark | ask_mark | ask_portraits | ask_shop | ask_message};
    if (requests.has(ask_menu_mark) && requests.has(ask_menu)) requests.drop(ask_message_frame);
    if (requests.has(ask_message) && covered_by_wipe(game)) requests.drop(ask_message_frame);
    // The order is from back to front: tint and cover belong to the field, menus and screens lie
    // over them, and portraits come before the message so that its window covers them.
    draw_tint(game);
    draw_field_cover(game, requests.has(ask_message));
    draw_menus(game, requests);
    draw_screens(game, requests);
    if (requests.has(ask_portraits)) draw_portraits(game);
    if (!requests.has(ask_shop)) { // its keeper's words would lie over it
        draw_message(game, requests);
        requests.served |= ask_message_frame;
    }
    if (game.mini_map_wait > 0) --game.mini_map_wait;
    return requests.served | game.clrDrw;
}

}

void cock_disp(gameSystem& game)
{
    game.map_rewrite_flg = 0;
    const int asked = game.cptDrw;
    game.cptDrw = 0;
    // The requests were emptied before drawing, and the right side is evaluated before cptDrw is
    // read. So what is asked for during drawing survives beside what was not served: with 6 asked,
    // 2 served and 8 added meanwhile, 12 remains.
    game.cptDrw |= asked & ~cock_wrt(game, asked);
    game.clrDrw = 0;
    if (!(asked & ask_message)) draw_cover(game);
    if (game.efe_draw_flg != 0 && !(game.efe_draw_flg & wipe_ended)) efe_draw(game);
    if (!game.rireki_disp_flg) cock_waku_draw(game);
    map_name_ctrl(game);
    if (game.top_msg_tbl_cnt > 0) top_msg_draw(game);
    if (game.rireki_disp_flg) rireki_draw(game);
    if (game.twitter_req_stat) twitter_draw(game);
}
