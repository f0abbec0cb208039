// What the party holds, in five tabs: things are used from here, weapons and armour thrown away.
#include "battle/rules/skills.h"
#include "battle/screens/screens.h"
#include "data/dialogs.h"
#include "data/menu_texts.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/item_use.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// The last two tabs have no name here because nothing treats them specially: their entries are
// drawn as things, and choosing one does nothing.
enum Tab { things, weapon_tab, armour_tab, tabs = 5 };
// Soft keys follow on from each other: cells take 0 to 7, the tabs 8 to 12, the discard button 13
// and the answers start at 14. A sixth tab would collide with the button. `discarding` is a bit of
// `mnuFlg` and must stay apart from `using_item`.
constexpr int discarding = 0x8000000, discard_key = 13, first_answer_key = 14;

bool holds_pieces(const gameSystem& game) { return game.selGrp == weapon_tab || game.selGrp == armour_tab; }
// Means something only while `holds_pieces` is true, since any tab other than the weapons gives
// the armour store.
const PieceStore& store_here(const gameSystem& game) { return game.selGrp == weapon_tab ? weapons : armour; }
void put_cursor(gameSystem& game, bool on_tabs) { menu_work(game).cursor_on_tabs = on_tabs; }

// Leaves the focus alone. Callers that must place it do so afterwards, when `have_item_list_max`
// counts the entries of the new tab.
void open_tab(gameSystem& game, int tab)
{
    game.selGrp = tab;
    start_list(game);
    item_reset(game, cell_rows, cell_columns, 1);
}

// On these tabs `shop_price_list` carries marks instead of prices, in step with `shop_item_list`.
// Only the first `have_item_list_max` entries belong to the list, so the search stops there.
bool has_marked(const gameSystem& game)
{
    const auto first = game.shop_price_list.begin();
    return holds_pieces(game) &&
           std::any_of(first, first + game.have_item_list_max, [](int mark) { return mark != 0; });
}

void throw_away(gameSystem& game)
{
    const bool weapon = game.selGrp == weapon_tab;
    const auto remove = weapon ? del_have_wep_item_list : del_have_amr_item_list;
    // Marks and pieces are matched by index, so `item_reset` has to wait until the loop has read
    // them all. The call with 1 as its last argument comes once, after the single removals.
    for (int i = 0; i < game.have_item_list_max; ++i)
        if (game.shop_price_list[i]) remove(game, game.shop_item_list[i], 0);
    remove(game, 0, 1);
    item_reset(game, cell_rows, cell_columns, 1);
    // An empty list has no cell for the cursor to stand on.
    if (game.have_item_list_max == 0) put_cursor(game, true);
    dialog(game, weapon ? u"武器を捨てました。" : u"防具を捨てました。");
}

void step_discarding(gameSystem& game)
{
    // While the question is open the bit stays set and `menu_item_ctrl` keeps coming back here. An
    // answer other than yes only closes the question, so the marks survive it.
    const Answer given = dialog_ctrl(game, first_answer_key);
    if (given == Answer::open) return;
    game.mnuFlg &= ~discarding;
    if (given == Answer::yes) throw_away(game);
}

// A favourite stays unmarked: a weapon in silence, armour with an answer.
void toggle_mark(gameSystem& game)
{
    const bool kept = is_favourite(game, store_here(game), game.shop_item_list[game.itemIdx]);
    if (kept && game.selGrp == weapon_tab) return;
    snd_req_sub(game, confirm_sound, 1);
    int& mark = game.shop_price_list[game.itemIdx];
    // A mark of 0 becomes 1 and any other value 0, while a favourite gives 0 whatever stood there.
    mark = !kept && !mark;
}

void step_tabs(gameSystem& game)
{
    set_cursor(game, game.selGrp, tabs, tabs); // using a thing leaves it elsewhere
    const int tab = sel_ctrl(game);
    // Moving the cursor along the tabs opens them at once, with no confirmation, and the focus
    // stays on the tabs.
    if (tab != game.selGrp) return open_tab(game, tab);
    // Up and down leave the tabs only when there is an entry to go to.
    if (game.have_item_list_max > 0 && game.joyCnt & (_KEY_DIR_UP | _KEY_DIR_DOWN))
        leave_tabs(game, game.joyCnt & _KEY_DIR_UP);
}

void step_list(gameSystem& game)
{
    if (chosen_in_list(game)) {
        if (game.selGrp == things)
            start_item_use(game, game.have_item_list[game.itemIdx]);
        else if (holds_pieces(game))
            toggle_mark(game);
    } else if (!step_list_cursor(game)) {
        // The direction key led out of the page, so the tabs take the focus.
        put_cursor(game, true);
        snd_req_sub(game, cursor_sound, 1);
    }
}

void draw_tabs(gameSystem& game, bool with_keys)
{
    // Five tabs stand 138 apart, at x 204, 342, 480, 618 and 756. The single tab in battle takes
    // the middle place, 480.
    for (int i = 0; i < tabs; ++i)
        draw_list_tab(game, item_tab_str[i], 204 + 138 * i, i == game.selGrp, IsKeyPad(game) && cursor_on_tabs(game),
                      with_keys ? KEY_DIR_0 + first_tab_key + i : 0);
}

void draw_description(gameSystem& game)
{
    // With entries in the list but the focus on the tabs, the head stays blank. The array is a
    // temporary that lives until the call returns, so the span into it holds just that long.
    if (game.have_item_list_max == 0)
        draw_list_text(game, std::array<std::u16string, 1>{
                                 u"所持している" + std::u16string(item_tab_str2[game.selGrp]) + u"はありません。"});
    else if (!cursor_on_tabs(game))
        draw_list_text(game, GetItemDescription(game, game.have_item_list[game.itemIdx]));
}

// In battle the list holds only what helps there, and has one tab.
void step_battle_list(gameSystem& game)
{
    // Choosing a thing that `IsBtlItemUseOK` turns down does nothing.
    if (!chose_cell(game)) return;
    if (const int item = game.have_item_list[game.itemIdx]; IsBtlItemUseOK(game, item)) use_item_in_battle(game, item);
}

void draw_battle_list(gameSystem& game)
{
    draw_list_tab(game, item_tab_str[things], 480, true, false, 0);
    if (game.have_item_list_max == 0)
        draw_list_text(game, std::array<std::u16string, 1>{u"使えるアイテムを所持していません。"});
    else
        draw_list_text(game, GetItemDescription(game, game.have_item_list[game.itemIdx]));
    item_list_draw2(game, CellKind::thing, CellCursor::framed, true);
    draw_list_pages(game, true);
}

void menu_item_ret(gameSystem& game)
{
    // One step back undoes one layer: first the use of a thing, then the discard question, and the
    // screen closes only when neither is open.
    if (game.mnuFlg & using_item) return cancel_item_use(game);
    if (game.mnuFlg & discarding) {
        game.mnuFlg &= ~discarding;
        return;
    }
    put_cursor(game, false);
    game.sub_cock_draw_cancel_flg = 0;
    set_top_cursor(game, game.selMnu);
    kill_menu(game);
}

}

void menu_item_ctrl(gameSystem& game)
{
    // The order matters: battle has its own short path, and an open question or use takes all
    // input before tabs, marks or flicks are looked at.
    if (game.battle_flg) return step_battle_list(game);
    if (game.mnuFlg & discarding) return step_discarding(game);
    if (game.mnuFlg & using_item) return step_item_use(game);
    // Key 10 gives tab 2, the armour. Key 3 is a cell and gives -5, and the discard key gives 5,
    // so the range test rejects both.
    const int key = get_sc_key_idx(game.joyOldOffTrg), tab = key - first_tab_key;
    if (tab >= 0 && tab < tabs && tab != game.selGrp) {
        snd_req_sub(game, cursor_sound, 1);
        open_tab(game, tab);
        // Has to follow `open_tab`, because the count must be that of the tab just opened.
        put_cursor(game, game.have_item_list_max == 0);
        return;
    }
    if (has_marked(game) && (key == discard_key || Input_GetButtonDown(game, pad_x))) {
        snd_req_sub(game, confirm_sound, 1);
        game.mnuFlg |= discarding;
        game.selAsk = 0;
        return;
    }
    // Comes before the step below, so that a tap on a cell while the tabs have the focus is
    // handled by the list in the same step.
    if (tapped_cell(game) >= 0) put_cursor(game, false);
    // A page flick suspends tabs and list alike, but the paging call below runs either way.
    if (menu_flick_itemIdx_chk(game, cells_on_page) == PageFlick::none)
        cursor_on_tabs(game) ? step_tabs(game) : step_list(game);
    menu_flic_itemIdx_ctrl(game, cells_on_page);
}

void menu_item_draw(gameSystem& game)
{
    constexpr int bin = 813, bin_caption = 842;
    constexpr CellKind kinds[tabs] = {CellKind::thing, CellKind::weapon, CellKind::armour, CellKind::thing,
                                      CellKind::thing};
    // `free` decides whether soft keys are handed out, so nothing behind a question or dialog can
    // be tapped.
    const bool busy = game.mnuFlg & (discarding | using_item), free = !busy && !game.dialogFlg;
    draw_list_window(game);
    if (game.battle_flg) return draw_battle_list(game);
    draw_tabs(game, free && game.menu_pos_spd_x == 0);
    draw_description(game);
    item_list_draw2(game, kinds[game.selGrp],
                    busy                   ? CellCursor::text_only
                    : cursor_on_tabs(game) ? CellCursor::hidden
                                           : CellCursor::framed,
                    free);
    draw_list_pages(game, free && !cursor_on_tabs(game));
    if (holds_pieces(game)) {
        const bool marked = has_marked(game);
        draw_piece_count(game, store_here(game));
        // Without a mark the button is drawn with 50 instead of 100 and gets key 0, matching the
        // test in `menu_item_ctrl`.
        menuSoftButtonDraw(game, bin, bin_caption, 1, marked && free ? KEY_DIR_0 + discard_key : 0, marked ? 100 : 50);
    }
    // Drawn last, to lie over the list and the button.
    if (game.mnuFlg & discarding)
        sel_dialog_draw(game, game.selGrp == weapon_tab ? question_discard_weapon : question_discard_armour,
                        first_answer_key);
}

void menu_item_init(gameSystem& game)
{
    game.player_max = player_num_get(game);
    game.use_item_num = -1;
    game.sub_cock_draw_cancel_flg = 0; // the party stays in sight
    open_tab(game, things);
    // With a key pad the focus starts on the tabs, otherwise in the list unless that is empty.
    put_cursor(game, game.have_item_list_max == 0 || IsKeyPad(game));
    add_menu(game, menu_item_ctrl, menu_item_draw, menu_item_ret);
}
