// Texts on the game's own screen.
#include "core/table.h"
#include "data/items.h"
#include "data/text_colours.h"
#include "menu/item_list.h"
#include "party/party.h"
#include "render/render.h"
#include "script/messages.h"
#include "script/text_codes.h"

namespace {

// Bits that are joined with | for drawString_sub: an outlined and centred text is 5.
enum TextType { centred = 1, bold = 2, outlined = 4, shadowed = 8 };

// What has been revealed of a line goes into the record, once.
void record(gameSystem& game, std::u16string_view run)
{
    // Lines outside now_scr_msg are not recorded, nor are choices and shop messages.
    const int line = game.scr_keep_msg_idx2;
    if (game.scr_msg_wait == offers_choice || game.scr_msg_shop_msg_flg || line < 0 ||
        line >= static_cast<int>(game.now_scr_msg.size()))
        return;
    std::u16string& recorded = game.now_scr_msg[line];
    // scr_keep_msg_line counts the letters passed in this line, and a run is added only when that
    // count has caught up with the record. With 10 letters recorded and a count of 0, a run of 4
    // only moves the count to 4.
    if (game.scr_keep_msg_line[line] >= static_cast<int>(recorded.size())) recorded += run;
    game.scr_keep_msg_line[line] += static_cast<int>(run.size());
}

struct Ink {
    int colour, type;
};
Ink ink_of(const gameSystem& game, const TextLook& look)
{
    constexpr int last_with_shadow = 9;
    // Colour 0 turns white on a choice and then gets an outline in place of a shadow. Otherwise
    // colours 1 to 9 cast a shadow in style 0, while colour 12 would not.
    const bool on_button = look.colour == 0 && game.scr_msg_wait == offers_choice;
    const int colour = on_button ? white : row_or(col_tbl, look.colour, col_tbl[0]);
    const int shadow = !on_button && look.colour >= 1 && look.colour <= last_with_shadow ? shadowed : 0;
    switch (look.style) {
    case 0: return {game.quest_gray_flg ? dark_grey : colour, on_button ? outlined : shadow};
    case 2: return {game.quest_gray_flg ? dark_grey : yellow, outlined};
    case 5: return {yellow, outlined};
    case 3:
    case 4:
    case 6: return {colour, outlined};
    default: return {colour, bold};
    }
}

class ScreenPen final : public TextPen {
public:
    explicit ScreenPen(gameSystem& game) : game(game) {}
    int width(std::u16string_view run) override { return str_getWidth(game, run); }
    void write(std::u16string_view run, int x, int y, const TextLook& look) override
    {
        // With runs_codes nothing is drawn or recorded, but width still answers, so the layout
        // goes on as usual.
        if (game.scr_msg_wait == runs_codes) return;
        record(game, run);
        const Ink ink = ink_of(game, look);
        if (ink.type & outlined) {
            game.huti_col = 0;
            game.huti_alpha = 255;
        }
        __setColor(game, ink.colour);
        // cur_ofs_x is added here and not in picture, so callers that want a picture shifted must
        // add it themselves.
        drawString_sub(game, run, x + game.cur_ofs_x, y, ink.type | (look.centred ? centred : 0));
    }
    void picture(int pattern, int x, int y, int zoom) override { draw_ptn_sub(game, pattern, x, y, zoom, zoom, 0); }
    void found_piece() override
    {
        // Both indexes count from 1, with 0 for none; a weapon goes before armour.
        if (game.tbox_wep_idx > 0) return draw_piece_card(game, weapons, game.tbox_wep_idx - 1, 295, 315);
        if (game.tbox_amr_idx > 0) draw_piece_card(game, armour, game.tbox_amr_idx - 1, 295, 315);
    }

private:
    gameSystem& game;
};

}

int read_text(gameSystem& game, std::u16string_view text, int reading, const TextLayout& layout)
{
    ScreenPen pen(game);
    // Each reading gets a new actor, so name, portrait and only_voice start afresh.
    GameActor actor(game);
    return read_text(game, pen, actor, text, 0, 0xFFFF, reading, layout);
}

int _code_drawString(gameSystem& game, std::u16string_view text, int start, int length, int x, int y, int flags)
{
    ScreenPen pen(game);
    GameActor actor(game);
    return read_text(game, pen, actor, text, start, length, draw_and_act, {x, y, flags});
}
