/*
 * Shows one party member's portrait with a column of faces beside it, and switches between
 * members. The place on view is kept in game.show_chr: show_member sets it and reloads the
 * portrait, the drawing functions read it, and step_member turns a tap or the pad's button into a
 * new place.
 */
#include "menu/member_bust.h"

#include "core/table.h"
#include "data/portraits.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/script.h"
#include "sound/sound.h"

void release_member_bust(gameSystem& game)
{
    for (const int slot : {image_slot::portrait, image_slot::expressions}) image_delete(game, slot);
}

void show_member(gameSystem& game, int place)
{
    game.show_chr = static_cast<sbyte>(place);
    release_member_bust(game);
    name_bup_init(game, shown_member(game));
}

void draw_member_bust(gameSystem& game)
{
    const int character = shown_member(game), pattern = row_or(portraits, character).first_pattern;
    // The portrait is centred on x 730 plus the character's own offset: one 400 wide with no
    // offset starts at 730 - 200 = 530. Its lower edge stands at 640 plus twice screen_ofy.
    const int x = 730 + row_or(chara_offset, character) - get_ptn_width(game, pattern) / 2,
              y = 640 + 2 * game.screen_ofy - get_ptn_height(game, pattern);
    draw_ptn_sub2(game, pattern, x + 10, y + 10, 100, 100, 0, 50, 0);
    draw_ptn_sub2(game, pattern, x, y, 100, 100, 0, 100, 100);
}

void draw_member_faces(gameSystem& game, bool with_keys)
{
    constexpr int first_face = 712, shown_frame = 1374, pitch = 91;
    for (int i = 0; i < player_num_get(game) && i < word.formation.length; ++i) {
        const int character = game.scr_hensu[word.formation[i]], y = 66 + pitch * i;
        // A negative entry is an empty place. Its row stays blank, since y follows the place and
        // not the number of faces drawn.
        if (character < 0) continue;
        const bool shown = i == game.show_chr;
        const int x = shown ? 2 : 12;
        draw_ptn_sub2(game, first_face + character, x + 3, y + 3, 100, 100, 0, 50, 0);
        draw_ptn_sub(game, first_face + character, x, y, 100, 100, 0);
        if (shown)
            draw_ptn_sub(game, shown_frame, x, y, 100, 100, 0);
        else if (with_keys)
            sys_key_req(game, KEY_DIR_0 + first_face_key + i, 2, y, 96, 97, 2);
    }
}

void draw_member_page(gameSystem& game, bool with_keys)
{
    draw_member_bust(game);
    draw_member_faces(game, with_keys);
    draw_raised_window(game, {90, 8, 440, 520}, window_panel);
    set_black_outlines(game);
}

bool step_member(gameSystem& game)
{
    const int members = player_num_get(game), tapped = get_sc_key_idx(game.joyOldOffTrg) - first_face_key;
    // Soft key 22 gives place 2; a key outside the faces keeps the present place.
    int place = tapped >= 0 && tapped < members ? tapped : game.show_chr;
    // The button wins over a tap in the same step and goes round: with 4 members, place 3 leads to
    // 0.
    if (members > 1 && Input_GetButtonDown(game, pad_y)) place = (game.show_chr + 1) % members;
    if (place == game.show_chr) return false;
    show_member(game, place);
    snd_req_sub(game, cursor_sound, 1);
    return true;
}
