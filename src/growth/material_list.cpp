// What the pots for weapons and armour take, and which ring would come out.
#include "growth/pot_screen.h"

#include "data/items.h"
#include "growth/screens.h"
#include "input/input.h"
#include "menu/cells.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "party/party.h"
#include "sound/sound.h"

namespace {

constexpr int first_answer_key = 9, message_key = 11;

PotKind kind_of(const PotScreen& screen) { return screen.pot == weapon_pot ? PotKind::weapon : PotKind::armour; }
const PieceStore& store_of(const PotScreen& screen) { return screen.pot == weapon_pot ? weapons : armour; }
// Goes from the cursor to a place in the bag and from there to the item. The list must not be
// empty.
int piece_here(gameSystem& game)
{
    return piece_at(game, store_of(pot_screen(game)), game.have_item_list[game.itemIdx]).item;
}

// An empty list gives -1, which ring_sub_win_draw turns into a window without text.
int ring_here(gameSystem& game)
{
    if (game.have_item_list_max == 0) return -1;
    return ring_of_material(game, kind_of(pot_screen(game)), game.have_item_list[game.itemIdx]);
}

void choose(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    const int ring = ring_here(game);
    snd_req_sub(game, confirm_sound, 1);
    // Room is checked before the question is asked, so the player is not offered a conversion that
    // tubo_conversion_item would refuse.
    if (has_room_for_ring(game, ring)) {
        open_question(game);
        screen.state = PotScreen::asks;
        return;
    }
    open_message(game, {u"変換後の" + std::u16string(GetItemName(ring)) + u"が所持上限のため変換できません。"});
    screen.state = PotScreen::tells;
}

void convert(gameSystem& game)
{
    // Both are read before the conversion: afterwards the piece is gone from its place, and
    // show_change fills the list with other things.
    const int piece = piece_here(game), ring = ring_here(game);
    tubo_conversion_item(game, kind_of(pot_screen(game)), game.have_item_list[game.itemIdx]);
    show_change(game, {static_cast<short>(piece)}, static_cast<short>(ring),
                std::u16string(GetItemName(piece)) + u"は" + std::u16string(GetItemName(ring)) + u"に変換された！");
}

}

void open_material(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    screen.view = PotScreen::material;
    screen.state = PotScreen::chooses;
    game.selEqu = screen.pot == weapon_pot ? 0 : 1; // the slot whose pieces the list shows
    start_list(game);
    list_material(game, kind_of(screen));
}

void step_material(gameSystem& game)
{
    PotScreen& screen = pot_screen(game);
    // While the explanation is open it takes the whole step. It is not offered over an empty list.
    if (game.have_item_list_max > 0 && explains(game, chart_new_rings)) return;
    if (screen.state == PotScreen::tells) {
        if (message_is_read(game, message_key)) screen.state = PotScreen::chooses;
        return;
    }
    if (screen.state == PotScreen::asks) {
        const Answer given = dialog_ctrl(game, first_answer_key);
        if (given == Answer::open) return;
        // Set before convert, because show_change moves on to the changing state; the other way
        // round that state would be lost and the pot would show nothing.
        screen.state = PotScreen::chooses;
        if (given == Answer::yes) convert(game);
        return;
    }
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        // Going back recounts what waits for each pot, since the list here has replaced the shared
        // one.
        return back_to_pots(game);
    }
    if (step_cells(game) == ListStep::chosen) choose(game);
}

void draw_material(gameSystem& game)
{
    const PotScreen& screen = pot_screen(game);
    // The list answers to input just while nothing lies over it: no question, no message and no
    // chart.
    const bool chooses = screen.state == PotScreen::chooses && !chart_is_open(game);
    const std::u16string things = screen.pot == weapon_pot ? u"武器" : u"防具";
    draw_list_window(game);
    // piece_here needs an entry under the cursor, so an empty list gets a fixed text.
    if (game.have_item_list_max == 0)
        draw_list_text(game, std::array{u"変換できる" + things + u"はありません。"});
    else
        draw_list_text(game, GetItemDescription(game, piece_here(game)));
    item_list_draw2(game, CellKind::to_wear, CellCursor::framed, chooses);
    draw_list_tab(game, things, 480, true, false, 0);
    draw_piece_count(game, store_of(screen));
    draw_list_pages(game, chooses);
    // Drawn after the list but before messages and questions, which have to lie on top.
    ring_sub_win_draw(game, ring_here(game));
    if (screen.state == PotScreen::tells) draw_message(game, message_key);
    if (screen.state == PotScreen::asks) draw_question(game, u"リングに変換しますか？", u"変換する", first_answer_key);
    draw_chart(game);
}
