// The shop's window: what it lists, what was chosen, what that costs, and how the party would wear it.
#include "core/table.h"
#include "core/text.h"
#include "data/dialogs.h"
#include "data/growth.h"
#include "data/items.h"
#include "data/shops.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "menu/shop_screen.h"
#include "menu/work.h"
#include "party/party.h"
#include "party/shop.h"
#include "render/render.h"

#include <algorithm>

namespace {

// In a buying list, a have_item_list value below this stands for new goods without a record, and
// one from 150 on for a single piece that has its own.
constexpr int stock = 150;

RectInt shop_rect(gameSystem& game, const char* name)
{
    return layout_rect(game, std::string("m_shopMenuData.") + name);
}
int shop_number(gameSystem& game, const char* name)
{
    return layout_number(game, std::string("m_shopMenuData.") + name);
}

// The result is a picture number, not an amount. Buying and selling share 691.
int currency(const gameSystem& game)
{
    return game.shop_mode == shop_mode::premium_stones ? 692 : game.shop_mode == shop_mode::guild_coins ? 695 : 691;
}

// This says something only about weapons and armour, so each caller also tests store_of(item). In
// a selling list the stored number is not looked at, because each entry there is a piece with a
// record.
bool has_record(const gameSystem& game, int entry)
{
    return sells_pieces(game) || game.have_item_list[entry] >= stock; // all others are as good as new
}
// Use this only for an entry that passes has_record, since new goods have no place in that list.
int place_of(const gameSystem& game, int entry) // in the list of pieces
{
    return GetShopArmorFlag(game, entry) ? GetShopArmorID(game, entry) : GetShopWeaponID(game, entry);
}

std::u16string name_of(const gameSystem& game, int entry)
{
    const int item = GetShopItemID(game, entry);
    // A weapon with 149 in have_item_list gets the plain item name, while one with 150 is named
    // through its place in the list of pieces.
    if (!store_of(item) || !has_record(game, entry)) return std::u16string(GetItemName(item));
    return (is_in(weapons, item) ? GetWeaponName : GetArmorName)(game, place_of(game, entry));
}

void draw_chosen(gameSystem& game, int entry, int x, int y, int shade)
{
    constexpr int box = 917, tick = 918;
    const int count = game.shop_buy_num_list[entry];
    // A piece is either sold or kept, so a box with a tick is enough. Other lists show how many
    // were chosen, in yellow from one upwards.
    if (sells_pieces(game)) {
        draw_ptn_sub(game, box, x + 330, y + 51, 100, 100, 0);
        if (count > 0) draw_ptn_sub(game, tick, x + 330, y + 51, 100, 100, 0);
        return;
    }
    window_draw(game, x + 320, y + 49, 38, 22, window_inset, 1, shade, 100);
    __setColor(game, count > 0 ? yellow : white);
    game.font_size = 16;
    drawString_sub(game, number_text(count), x + 339, y + 52, text_centred | text_outlined);
    // The size is kept in game and outlives this call, so it goes back to 19 for whatever is drawn
    // next.
    game.font_size = 19;
}

// Sold-out goods get 50 before GetShopItemColor is asked. For the others, a result of 100 is also
// what choose() demands before it opens the count dialog.
int shade_of(gameSystem& game, int entry) { return IsSoldOut(game, entry) ? 50 : GetShopItemColor(game, entry); }

void draw_goods(gameSystem& game, int entry, const Cell& cell)
{
    const auto [x, y, shade, colour] = cell;
    const int item = GetShopItemID(game, entry);
    const PieceStore* const store = store_of(item);
    item_icon_draw(game, get_item_icon(item), x + 14, y + 13, shade, store ? -1 : get_have_item_num(game, item, 1));
    __setColor(game, colour);
    item_name_draw(game, name_of(game, entry), x + 82, y + 13, 276, shade);
    // A piece with a record shows the strength of that very piece, and a new one the strength of
    // its item. Other goods have no strength line, so their price moves left from 206 to 82 and
    // takes its room.
    if (store && has_record(game, entry))
        draw_piece_strength(game, *store, place_of(game, entry), x + 82, y + 49, shade);
    else if (store)
        item_atk_draw(game, piece_strength(item), 0, x + 82, y + 49, shade, is_in(armour, item));
    item_price_draw(game, currency(game), game.shop_price_list[entry], x + (store ? 206 : 82), y + 49, shade);
}

void draw_entry(gameSystem& game, int entry, const Cell& cell)
{
    constexpr int sold_out = 859;
    draw_goods(game, entry, cell);
    draw_chosen(game, entry, cell.x, cell.y, cell.shade);
    if (IsSoldOut(game, entry))
        draw_ptn_sub2(game, sold_out, cell.x + 185 - get_ptn_width(game, sold_out) * 40 / 100,
                      cell.y + 42 - get_ptn_height(game, sold_out) * 40 / 100, 80, 80, 0, 70, 100);
}

void draw_money(gameSystem& game)
{
    constexpr int digit = 10;
    const auto amount = [&](const RectInt& win, int x, int value) {
        draw_kazu_img_sub(game, value, 0, win.x + x, win.y + win.height / 2 - 9, 100, 100, 0, 0, digit, 0, 0, 255);
    };
    // Centres the coin in the window's height after scaling: in a window 40 high, a picture 60
    // high at scale 50 becomes 30 high and starts 5 below the top.
    const auto coin = [&](const RectInt& win, int x, int scale) {
        draw_ptn_sub2(game, currency(game), win.x + x,
                      win.y + (win.height - get_ptn_height(game, currency(game)) * scale / 100) / 2, scale, scale, 0,
                      100, 100);
    };
    const int scale = shop_number(game, "gold_icon_scale");
    const RectInt main = layout_rect(game, "main");
    RectInt gold = shop_rect(game, "gold_win"), total = shop_rect(game, "total_win");
    // The layout gives both windows relative to the main one, so its corner is added once here.
    // The places handed to coin and amount are in turn relative to these moved windows.
    for (RectInt* win : {&gold, &total}) {
        win->x += main.x;
        win->y += main.y;
    }
    window_draw(game, gold, window_plate);
    coin(gold, shop_number(game, "gold_icon_x"), scale);
    amount(gold, shop_number(game, "gold_num_x"), GetShopGold(game));
    window_draw(game, total, window_inset);
    coin(total, shop_number(game, "total_icon_x"), scale);
    __setColor(game, white);
    game.font_size = 19;
    drawString_sub(game, u"合計", total.x + shop_number(game, "total_str_x"), total.y + 8, text_outlined);
    // This is the same total that the step functions test: at zero there is no deal, and leaving
    // asks no question.
    amount(total, shop_number(game, "total_num_x"), game.shop_all_price);
}

void draw_buttons(gameSystem& game, bool active)
{
    const RectInt main = layout_rect(game, "main");
    const ShopScreen::Focus focus = menu_work(game).shop.focus;
    // The key code is handed over only while the list is active. Under a question or the count
    // dialog the button is still drawn, but with 0 as its key.
    const auto button = [&](const char* place, std::u16string_view text, int key, bool possible, bool cursor) {
        const RectInt box = shop_rect(game, place);
        draw_ptn_key_sub(game, text, main.x + box.x, main.y + box.y, box.width, box.height,
                         active ? KEY_DIR_0 + key : 0, 0, cursor ? 0 : -1, !possible, 0, 1, 0);
    };
    button("buy_btn", std::u16string(GetShopStr(game)) + u"する", shop_key::deal, game.shop_all_price != 0,
           focus == ShopScreen::deal_button);
    // step_list accepts shop_key::all under the same condition, so change both together.
    if (sells_pieces(game))
        button("all_btn", u"全選択", shop_key::all, game.have_item_list_max > 0, focus == ShopScreen::all_button);
}

// Rings are worn in slots 3 and 4, and one in either slot is enough. draw_members calls this only
// for items from armour.end_item on.
bool wears(const gameSystem& game, int character, int ring)
{
    return std::ranges::any_of(std::array{3, 4},
                               [&](int slot) { return game.scr_hensu[word.worn[slot][character]] == ring; });
}

// A piece of which the shop has but one brings its record, and with it its plus value.
int piece_on_sale(const gameSystem& game, int entry)
{
    const int item = GetShopItemID(game, entry);
    const PieceStore* const store = store_of(item);
    // The record goes into the bits from 16 up and the item into the low 16, so record 3 of item
    // 20 gives 196628. Item numbers must therefore stay below 65536. New goods pass the bare item,
    // whose upper bits are zero.
    return store && has_record(game, entry) ? piece_at(game, *store, place_of(game, entry)).record << 16 | item : item;
}

void draw_changes(gameSystem& game, int character, int slot, int piece, int x, int y)
{
    // These values index both ShownStats and statStr, so their order must match those tables. The
    // order on the screen comes from the list in the loop instead, which leaves out str and vit.
    enum Stat { hp, atk, def, str, vit, intelligence, spd };
    constexpr int cyan = 0x00FFFF, red = 0xFF6060, in_right_column = 3;
    const ShownStats now = shown_stats(game, character), then = stats_if_worn(game, character, slot, piece);
    int line = 0;
    game.font_size = 17;
    for (const Stat stat : {atk, def, spd, intelligence, hp}) {
        const int change = then[stat] - now[stat];
        // Unchanged values are left out, except the main one of the slot: attack for slot 0,
        // defence for the others. A piece that changes nothing thus still shows +0 and not an
        // empty box.
        if (change == 0 && stat != (slot == 0 ? atk : def)) continue;
        __setColor(game, change < 0 ? red : cyan);
        const bool right = line < in_right_column;
        drawString_sub(game, std::u16string(statStr[stat]) + (change < 0 ? u"" : u"+") + number_text(change),
                       x + (right ? 150 : 76), y + 9 + 28 * (line % in_right_column), text_centred | text_outlined);
        ++line;
    }
    game.font_size = 19;
}

// What the thing under the cursor would do for each member who can wear it.
void draw_members(gameSystem& game)
{
    constexpr int cannot = 830, y = 530;
    const int members = player_num_get(game), entry = game.itemIdx;
    const int item = game.have_item_list_max > 0 ? GetShopItemID(game, entry) : -1;
    // The slot matters only for weapons and armour, because draw_changes is not reached for items
    // from armour.end_item on.
    const int slot = item < armour.first_item ? 0 : item < first_head_armour ? 1 : 2;
    for (int i = 0; i < members; ++i) {
        // Members stand 200 apart and are centred on 480: three start at 180, 380 and 580, one
        // alone at 380. Since x follows from i, an empty place in the formation leaves a gap and
        // the others do not move up.
        const int character = game.scr_hensu[word.formation[i]], x = 480 - 100 * members + 200 * i;
        if (character < 0) continue;
        simple_status_base_draw(game, x, y, character);
        if (!(item_data(item).kind & item_kind::equipment)) continue;
        if (item >= armour.end_item && wears(game, character, item)) {
            __setColor(game, yellow);
            drawString_sub(game, u"装備中", x + 98, y + 36, text_centred | text_outlined);
        }
        // For equipment, amount is a set of bits, one for each character. With 5, which is 101 in
        // binary, characters 0 and 2 can wear the thing and character 1 gets the mark.
        if (!(item_data(item).amount >> character & 1))
            draw_ptn_sub(game, cannot, x + 119, y + 12, 100, 100, 0);
        else if (item < armour.end_item)
            draw_changes(game, character, slot, piece_on_sale(game, entry), x, y);
    }
}

void draw_count(gameSystem& game)
{
    constexpr int less = 749, more = 750;
    const RectInt box = shop_rect(game, "count_dialog"), number = shop_rect(game, "count_dialog_num_win");
    const int entry = game.itemIdx, apart = shop_number(game, "count_dialog_arrow_margin_x");
    // The mesh comes after the list and before the dialog, so that it covers the one and not the
    // other.
    back_mesh_draw(game, 127);
    window_draw(game, box, window_dialog);
    // A cell made by hand lets draw_goods show the thing just as the list does, centred on 480.
    // draw_chosen is left out, since the dialog shows the count itself.
    const Cell cell{480 - cell_width / 2, shop_number(game, "count_item_y"), shade_of(game, entry), white};
    window_draw(game, {cell.x, cell.y, cell_width, cell_height}, window_cell);
    draw_goods(game, entry, cell);
    __setColor(game, brown);
    game.font_size = 20;
    drawString_sub(game, u"いくつ" + std::u16string(GetShopStr(game)) + u"しますか？", 480,
                   box.y + shop_number(game, "count_str_y"), text_centred);
    const int y = box.y + number.y;
    window_draw(game, {480 - number.width / 2, y, number.width, number.height}, window_inset);
    __setColor(game, white);
    drawString_sub(game, number_text(game.shop_buy_num_list[entry]), 480, y + 10, text_centred | text_outlined);
    const int arrow_y = y + number.height / 2;
    // The touch area is larger than the picture, by 10 on either side and with a height of 60
    // around the arrow's middle. It is worked out from the same x and so moves with the arrow.
    const auto arrow = [&](int picture, int x, int key) {
        draw_ptn_sub(game, picture, x, arrow_y - get_ptn_height(game, picture) / 2, 100, 100, 0);
        sys_key_req(game, KEY_DIR_0 + key, x - 10, arrow_y - 30, get_ptn_width(game, picture) + 20, 60, 2);
    };
    const int bob = static_cast<int>(BezieCursorMoveGet(game, 6));
    // The left arrow subtracts bob and the right one adds it, so both move outwards and back
    // together. The left one also subtracts its own width, because x is a picture's left edge.
    arrow(less, 480 - apart - get_ptn_width(game, less) - bob, shop_key::less);
    arrow(more, 480 + apart + bob, shop_key::more);
    draw_win_line(game, 480 - shop_number(game, "count_dialog_line_w") / 2,
                  box.y + shop_number(game, "count_dialog_line_y"), shop_number(game, "count_dialog_line_w"), 100);
    const int width = shop_number(game, "count_dialog_btn_w");
    draw_ptn_key_sub(game, u"決　定", 480 - width / 2, box.y + shop_number(game, "count_dialog_btn_y"), width, 36,
                     int{KEY_DIR_0} + shop_key::done, 0, 0, 0, 0, 0, 0);
}

void draw_leaving(gameSystem& game)
{
    draw_question(game, question_about(question_leave_shop, GetShopStr(game)), question(question_leave_shop).answers[1],
                  shop_key::first_answer);
}

// Stones are dear: the question names all that they will bring.
void draw_exchange(gameSystem& game)
{
    constexpr int in_row = 3, row_height = 26, icon_scale = 36, question_y = 250;
    // Counts entries and not pieces, because an entry takes one place in the grid however many of
    // it were chosen.
    const int chosen =
        static_cast<int>(std::count_if(&game.shop_buy_num_list[0], &game.shop_buy_num_list[0] + game.have_item_list_max,
                                       [](short count) { return count > 0; }));
    // The height of the rows beyond the first: 3 chosen entries give 0, 4 give 26 and 7 give 52.
    // The window's top rises by this and its height grows by as much, so its lower edge stays at
    // 258 and the question below need not move.
    const int higher = std::max(0, chosen - 1) / in_row * row_height;
    const Question& asked = question(question_exchange_list);
    back_mesh_draw(game, 127);
    window_draw(game, {0, 186 - higher, 960, higher + 72}, window_dialog);
    sel_window_draw_sub(game, 5, question_y, {asked.prompt.data(), asked.prompt.size()},
                        {asked.answers.data(), asked.answers.size()}, 2, game.selAsk,
                        int{KEY_DIR_0} + shop_key::first_answer, 0, 1, 0, brown);
    __setColor(game, brown);
    game.font_size = 19;
    drawString_sub(game, u"『交換商品』", 480, 198 - higher, text_centred);
    int k = 0;
    for (int entry = 0; entry < game.have_item_list_max; ++entry) {
        const int count = game.shop_buy_num_list[entry];
        if (count == 0) continue;
        // k counts only the entries that are drawn, so the grid has no holes where nothing was
        // chosen. With five entries, the last has k = 4 and lands in the middle column of the
        // second row, at x 361 and y 224.
        const int x = k % in_row * 270 + 91, y = 224 - higher + k / in_row * row_height,
                  item = GetShopItemID(game, entry);
        // The size of a bundle and the number of bundles are shown apart: two bundles of five read
        // ×5 x2. A bundle of one is left out.
        const int bundle = kakin_item_para[entry].count;
        draw_ptn_sub2(game, get_item_icon(item), x, y - 5, icon_scale, icon_scale, 0, 100, 100);
        __setColor(game, brown);
        drawString_sub(game,
                       std::u16string(GetItemName(item)) + (bundle != 1 ? u"×" + number_text(bundle) : u"") + u" x" +
                           number_text(count),
                       x + 29, y, text_plain);
        ++k;
    }
}

// Some things for stones can be held only a few at a time; what can be sold makes room again.
void draw_full(gameSystem& game, int item)
{
    // A negative price marks what cannot be sold, and for that the advice to sell some stays
    // empty. A price of 0 still counts as sellable.
    const bool can_go = item_price_tbl[item] >= 0;
    draw_list_text(game, std::array<std::u16string, 2>{
                             u"所持限界数を超えるため購入することが出来ません。",
                             can_go ? u"再度購入するには一定個数を売却または消費する必要があります。" : u""});
}

void draw_description(gameSystem& game)
{
    // This has to come first, because in an empty list itemIdx points at no entry whose item could
    // be looked up.
    if (game.have_item_list_max == 0)
        return draw_list_text(game, std::array<std::u16string, 1>{u"選択できるアイテムがありません。"});
    const int item = GetShopItemID(game, game.itemIdx);
    IsShopLimit(game, game.itemIdx) ? draw_full(game, item) : draw_list_text(game, GetItemDescription(game, item));
}

}

// Later calls draw over earlier ones, so the list, its buttons and the money come first and the
// dialog of the current state last.
void menu_shop_draw(gameSystem& game)
{
    const ShopScreen::State state = menu_work(game).shop.state;
    // menu_shop_ctrl gives the list no input during a dialog or in another state. Cells, pages and
    // buttons are told the same through this value, and the frame around a cell also goes away
    // while the cursor is on a button.
    const bool active = state == ShopScreen::chooses && !game.dialogFlg;
    draw_menu_back(game, 0);
    draw_list_window(game);
    draw_description(game);
    draw_cells(game, {shade_of, draw_entry}, active,
               active && menu_work(game).shop.focus == ShopScreen::goods ? CellCursor::framed : CellCursor::hidden);
    draw_list_pages(game, active);
    draw_buttons(game, active);
    draw_money(game);
    if (game.shop_mode == shop_mode::guild_coins || (game.shop_mode == shop_mode::buy && game.shop_type == 1))
        draw_members(game);
    if (state == ShopScreen::counts) draw_count(game);
    if (state == ShopScreen::leaves) draw_leaving(game);
    if (state != ShopScreen::confirms) return;
    if (game.shop_mode == shop_mode::premium_stones) return draw_exchange(game);
    // Stones have returned above, so of the modes named here only guild coins are left for
    // question_exchange.
    const QuestionId asked = game.shop_mode == shop_mode::sell  ? question_sell
                             : game.shop_mode == shop_mode::buy ? question_buy
                                                                : question_exchange;
    sel_dialog_draw(game, asked, shop_key::first_answer);
    draw_money(game); // is it worth it?
}
