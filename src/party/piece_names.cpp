// The name of a weapon or a piece of armour: coloured by its filled slots, with its plus value.
#include "core/table.h"
#include "core/text.h"
#include "data/items.h"
#include "data/new_pieces.h"
#include "data/text_colours.h"
#include "party/pieces.h"
#include "render/render.h"

namespace {

// Turns an item, its plus value and its filled slots into a name for messages, or draws the name
// on the screen. Calls with a list index go through named, which looks the piece up in its store,
// and from there to name_code for text or to draw_name. Weapons and armour differ only in the
// store that is passed in.
std::u16string with_plus(int item, int plus)
{
    std::u16string name(GetItemName(item));
    if (plus > 0) name += u"＋" + get_str_large_numL(plus, 0);
    return name;
}

std::u16string name_code(int item, int plus, int slots, int mode)
{
    // For colour 3, mode 0 gives %C3%Sword＋5%C0% and mode 1 gives %C3Sword＋5%C0, while mode 2
    // leaves out the codes.
    const std::u16string name = with_plus(item, plus), mark = mode == 0 ? u"%" : u"";
    return mode == 2 ? name : u"%C" + number_text(row_or(col_idx_tbl, slots)) + mark + name + u"%C0" + mark;
}

struct NamedPiece {
    int item, plus, slots;
};

NamedPiece named(const Rules& game, const PieceStore& store, int list_idx)
{
    const Piece piece = piece_at(game, store, list_idx);
    // An index that leads to no item of this store gives item 0. An item without a record keeps
    // its number but counts as having no plus value and no filled slots.
    if (!is_in(store, piece.item) || piece.record < 1) return {is_in(store, piece.item) ? piece.item : 0, 0, 0};
    return {piece.item, get_param(game, store, piece.record, piece_field::plus),
            filled_slots(game, store, piece.record)};
}

// Each digit takes 16 pixels, whatever the font.
void draw_name(gameSystem& game, const NamedPiece& piece, int x, int y, int col_mode, int mode)
{
    constexpr int centred = 1, digit_width = 16;
    const int colour = game.shared_data.now_col;
    if (col_mode == 0) __setColor(game, white);
    std::u16string name(GetItemName(piece.item));
    std::u16string digits;
    if (piece.plus > 0) {
        name += u"＋";
        digits = get_str_large_numL(piece.plus, 0);
    }
    const int width = str_getWidth(game, name);
    // Name and digits are drawn apart, so they are centred here as one: a name 100 wide with two
    // digits moves x left by (100 + 32) / 2 = 66. The bit is then cleared, or each part would be
    // centred again.
    if (!digits.empty() && mode & centred) {
        x -= (width + digit_width * static_cast<int>(digits.size())) / 2;
        mode &= ~centred;
    }
    drawString_sub(game, name, x, y, mode);
    for (std::size_t i = 0; i < digits.size(); ++i)
        drawString_sub(game, digits.substr(i, 1), x + width + digit_width * static_cast<int>(i), y, mode);
    // Only col_mode 0 changed the colour, so the other modes have nothing to put back and leave
    // huti_alpha alone.
    if (col_mode != 0) return;
    __setColor(game, colour);
    game.huti_alpha = 255;
}

}

std::u16string get_wep_name_code(int item, int plus, int slots, int mode) { return name_code(item, plus, slots, mode); }
std::u16string get_amr_name_code(int item, int plus, int slots, int mode) { return name_code(item, plus, slots, mode); }

std::u16string get_have_wep_name_code(const Rules& game, int list_idx, int mode)
{
    const auto [item, plus, slots] = named(game, weapons, list_idx);
    return name_code(item, plus, slots, mode);
}

std::u16string get_have_amr_name_code(const Rules& game, int list_idx, int mode)
{
    const auto [item, plus, slots] = named(game, armour, list_idx);
    return name_code(item, plus, slots, mode);
}

std::u16string GetWeaponName(const Rules& game, int list_idx) { return get_have_wep_name_code(game, list_idx, 2); }
std::u16string GetArmorName(const Rules& game, int list_idx) { return get_have_amr_name_code(game, list_idx, 2); }

void wep_name_draw(gameSystem& game, int list_idx, int x, int y, int col_mode, int mode)
{
    draw_name(game, named(game, weapons, list_idx), x, y, col_mode, mode);
}

void amr_name_draw(gameSystem& game, int list_idx, int x, int y, int col_mode, int mode)
{
    draw_name(game, named(game, armour, list_idx), x, y, col_mode, mode);
}
