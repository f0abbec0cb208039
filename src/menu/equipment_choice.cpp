// The pieces that fit one slot, and what each would change.
#include "core/text.h"
#include "data/growth.h"
#include "data/menu_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/equipment.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <cstdlib>

namespace {

// Runs the menu that picks a piece for the slot in `selEqu` and previews its effect.
// `menu_soubi_sub_init` builds the list and registers the control, draw and return methods.
// Control wears the chosen entry and leaves through `menu_soubi_sub_ret`, while drawing passes the
// same entry to `soubi_param_draw` for comparison. Both convert it with `piece_of`, so the preview
// describes the piece that would be worn.
constexpr int first_ring_slot = 3, blue = 0x0066FF, red = 0xFF0000;

// As item_soubi_sub wants it.
int piece_of(const gameSystem& game, int entry)
{
    // Taking off and the ring slots use the list entry unchanged. Other slots pack two numbers:
    // parameter index 3 and item 120 become 3 * 65536 + 120 = 196728.
    if (entry == take_off || game.selEqu >= first_ring_slot) return entry;
    return game.selEqu == 0 ? GetWeaponParamIdx(game, entry) << 16 | GetWeaponItemID(game, entry)
                            : GetArmorParamIdx(game, entry) << 16 | GetArmorItemID(game, entry);
}

void menu_soubi_sub_ret(gameSystem& game)
{
    // Puts the cursor back on the slot this list was opened for.
    game.selNum = game.selEqu;
    start_list(game);
    kill_menu(game);
}

void menu_soubi_sub_ctrl(gameSystem& game)
{
    if (!chose_cell(game)) return;
    const int entry = game.have_item_list[game.itemIdx];
    // Choosing what is already worn does nothing and keeps the list open.
    if (worn_already(game, entry)) return;
    item_soubi_sub(game, game.selEqu, piece_of(game, entry), shown_member(game), -1, 0, 0);
    snd_req_sub(game, confirm_sound, 1);
    game.joy_wait = 5;
    menu_soubi_sub_ret(game);
}

void draw_description(gameSystem& game)
{
    const std::u16string slot(soubi_tab_str2[game.selEqu]);
    // An empty list must leave here, before `itemIdx` is used to read an entry.
    if (game.have_item_list_max == 0)
        return draw_list_text(game, std::array<std::u16string, 1>{u"装備できる" + slot + u"はありません。"});
    const int entry = game.have_item_list[game.itemIdx];
    // Taking off has no item of its own, so the piece worn now is described. For the rest the mask
    // drops the parameter index from the upper half.
    const int item = entry == take_off ? game.nowSoubiIdx : piece_of(game, entry) & 0xFFFF;
    draw_list_text(game, GetItemDescription(game, item));
}

void menu_soubi_sub_draw(gameSystem& game)
{
    draw_list_window(game);
    draw_list_tab(game, soubi_tab_str2[game.selEqu], 480, true, false, 0);
    draw_description(game);
    item_list_draw2(game, CellKind::to_wear, CellCursor::framed, true);
    draw_list_pages(game, true);
    draw_raised_window(game, {250, 530, 460, 94}, window_box);
    // The comparison needs an entry to compare and a menu standing at its place, with no sideways
    // shift.
    const bool shows_change = game.have_item_list_max > 0 && game.menu_pos_add_x == 0;
    soubi_param_draw(game, 250, 530, 308,
                     shows_change ? std::optional(piece_of(game, game.have_item_list[game.itemIdx])) : std::nullopt);
}

void draw_change(gameSystem& game, int change, int x, int y)
{
    __setColor(game, change > 0 ? blue : change < 0 ? red : brown);
    // The sign is written separately from the absolute number, so no change reads as +0.
    drawString_sub(game, (change < 0 ? u"-" : u"+") + number_text(std::abs(change)), x, y, text_plain);
    // The next name and value are drawn without setting a colour, so brown has to be restored.
    __setColor(game, brown);
}

}

void soubi_param_draw(gameSystem& game, int x, int y, int right_column, std::optional<int> piece)
{
    constexpr int first_face = 1511, in_left_column = 3;
    const int character = shown_member(game);
    draw_ptn_sub(game, first_face + character, x + 5, y + 5, 100, 100, 0);
    const ShownStats now = shown_stats(game, character);
    // Without a piece both sets are equal, and the loop leaves the changes out.
    const ShownStats then = piece ? stats_if_worn(game, character, game.selEqu, *piece) : now;
    game.font_size = 17;
    __setColor(game, brown);
    for (int i = 0; i < static_cast<int>(now.size()); ++i) {
        const bool left = i < in_left_column;
        // Three stats stand on the left, 21 apart, and the rest on the right, 19 apart: stat 4 is
        // the second there, at `y` + 27.
        const int at = x + (left ? 148 : right_column), top = y + (left ? 15 + 21 * i : 8 + 19 * (i - in_left_column));
        drawString_sub(game, statStr[i], at, top, text_plain);
        _drawStringRight(game, number_text(now[i]), at + 78, top + game.fonty);
        if (piece) draw_change(game, then[i] - now[i], at + 86, top);
    }
    game.font_size = 19;
}

void menu_soubi_sub_init(gameSystem& game)
{
    game.joy_wait = 5;
    // Depends on `selEqu`, which must already name the slot, and fills the list before
    // `start_list` sets out on it.
    soubi_list_set(game, shown_member(game), game.selEqu);
    start_list(game);
    add_menu(game, menu_soubi_sub_ctrl, menu_soubi_sub_draw, menu_soubi_sub_ret);
}
