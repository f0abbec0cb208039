// The arena: cups of three ranks, each rank with a rule of its own. Who enters pays; the message that opened the hall
// lets them fight and gives the prize.
#include "core/text.h"
#include "data/extras_texts.h"
#include "data/side_games.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <string>

// The state of one visit. It goes from cups to ranks, and from there to asks or tells, which lie
// over the ranks page and lead back to it; a yes to the question ends the visit instead.
struct ArenaScreens {
    enum Page { cups, ranks, asks, tells };
    Page page = cups;
    int cup = 0, rank = 0;
};

namespace {

// Cups count from 0, so last_cup is the fourth.
constexpr int ranks_of_cup = 3, last_cup = 3;
// Each is given both to the control and to the drawing of its box, and the two must agree.
constexpr int first_answer = 3, message_key = 5;
// Pictures of the first cup; the others follow in order, so cup 2 has title 1408 and icon 828.
constexpr int first_title = 1406, first_icon = 826;

std::string named(const char* value) { return std::string("m_arenaMenuData.") + value; }
RectInt rect(gameSystem& game, const char* value) { return layout_rect(game, named(value)); }
Pos2Int point(gameSystem& game, const char* value) { return layout_point(game, named(value)); }
int number(gameSystem& game, const char* value) { return layout_number(game, named(value)); }

ArenaScreens& arena(gameSystem& game) { return *game.arena_screens; }

// The first rank of the first cup needs no flag. The others look up their row, three to a cup: cup
// 2, rank 1 is row 7.
bool GetArenaCupAllow(const Rules& game, int cup, int rank)
{
    return cup + rank == 0 || game.scr_flg[flag.arena_ranks[cup * ranks_of_cup + rank]] != 0;
}
// The last cup stays hidden until its first rank is open, while the other closed cups are shown
// dimmed. Control and drawing both count with this, so the cursor can't reach a cup that isn't
// drawn.
int cups_shown(const Rules& game) { return GetArenaCupAllow(game, last_cup, 0) ? last_cup + 1 : last_cup; }
const ArenaMatch& match(int cup, int rank) { return tougijyou_info_tbl[cup * ranks_of_cup + rank]; }

// Both ways out end here, once arena_cup holds either the chosen cup or the mark for leaving.
void close(gameSystem& game)
{
    game.scr_hensu[word.facility] = 1;
    game.scr_hensu[word.facility_kind] = 0;
    game.not_flip_cnt = 1;
}

void menu_arena_ret(gameSystem& game)
{
    // Lies outside the cups 0 to 3, so it can't be mistaken for a choice.
    constexpr int did_not_enter = 99;
    snd_req_sub(game, confirm_sound, 1);
    game.scr_hensu[word.arena_cup] = did_not_enter;
    close(game);
}

void OnArenaStart(gameSystem& game)
{
    constexpr int three_teams = 2;
    const ArenaScreens& chosen = arena(game);
    // Cup and rank are written down in the game's words because ArenaScreens lasts only as long as
    // the menu's state; IsThisTougijyouRank reads them from there.
    game.scr_hensu[word.arena_cup] = static_cast<short>(chosen.cup);
    game.scr_hensu[word.arena_rank] = static_cast<short>(chosen.rank);
    game.scr_flg[flag.arena] = three_teams;
    // The fee is taken without another look at the gold, since choose_rank opens the question only
    // if there is enough.
    hen_gold_add(game, -match(chosen.cup, chosen.rank).fee);
    close(game);
}

// ---- logic

void menu_arena_cup_ctrl(gameSystem& game)
{
    ArenaScreens& screen = arena(game);
    const int cups = cups_shown(game), tapped = get_sc_key_idx(game.joyOldOffTrg);
    // Back comes first and wins over a tap or a key in the same call.
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return menu_arena_ret(game);
    const bool taps = tapped >= 0 && tapped < cups;
    // A tap moves the cursor even to a closed cup, but the test below then keeps the page where it
    // is, without a sound.
    if (taps) screen.cup = tapped;
    if (taps || game.joyTrg & _KEY_DIR_SELECT) {
        if (!GetArenaCupAllow(game, screen.cup, 0)) return;
        snd_req_sub(game, confirm_sound, 1);
        screen.page = ArenaScreens::ranks;
        // Rank 0 has just been found open, whatever was chosen in the cup before.
        screen.rank = 0;
        return;
    }
    // Up adds cups - 1 instead of taking 1 away, so the remainder never sees a negative number: of
    // three cups, up from 0 gives 2 % 3 = 2, and down from 2 gives 3 % 3 = 0.
    const int step = game.joyTrg & _KEY_DIR_UP ? cups - 1 : game.joyTrg & _KEY_DIR_DOWN ? 1 : 0;
    if (step == 0) return;
    screen.cup = (screen.cup + step) % cups;
    snd_req_sub(game, cursor_sound, 1);
}

// Leads to the question if the rank is open and the gold covers the fee, an exact match included;
// else to a message with the reason.
void choose_rank(gameSystem& game)
{
    ArenaScreens& screen = arena(game);
    const bool open = GetArenaCupAllow(game, screen.cup, screen.rank);
    snd_req_sub(game, confirm_sound, 1);
    if (open && match(screen.cup, screen.rank).fee <= sint_get(game.scr_hensu, word.gold)) {
        screen.page = ArenaScreens::asks;
        return open_question(game);
    }
    screen.page = ArenaScreens::tells;
    // A closed rank is named as the reason even when the gold is short as well.
    open_message(game, {open ? u"ＧＯＬＤが足りません。" : u"まだ解放されていません"});
}

void menu_arena_rank_ctrl(gameSystem& game)
{
    ArenaScreens& screen = arena(game);
    const int tapped = get_sc_key_idx(game.joyOldOffTrg), before = screen.rank;
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        // The cup stays chosen, so the cursor is back where it was.
        screen.page = ArenaScreens::cups;
        return;
    }
    // Here the first tap selects and the second chooses: with rank 0 selected, a tap on 2 moves
    // the cursor, and another tap on 2 goes to choose_rank. On the cups page one tap is enough.
    if (game.joyTrg & _KEY_DIR_SELECT || tapped == screen.rank) return choose_rank(game);
    if (tapped >= 0 && tapped < ranks_of_cup)
        screen.rank = tapped;
    else
        tab_ctrl(game, ranks_of_cup, screen.rank);
    // Compared with the rank from before, so that taps and keys share one sound and a cursor that
    // stays is silent.
    if (screen.rank != before) snd_req_sub(game, cursor_sound, 1);
}

// ---- drawing

// Its middle line is the button's; answers how far the button is pressed.
void draw_scaled(gameSystem& game, int picture, int x, int middle_y, int scale, int shade)
{
    // The scale is in percent, so dividing by 200 gives half the scaled height: a picture 40 high
    // at 50 percent starts 10 above the middle.
    draw_ptn_sub2(game, picture, x, middle_y - get_ptn_height(game, picture) * scale / 200, scale, scale, 0, 100,
                  shade);
}

void arena_cup_button_draw(gameSystem& game, int cup, int x, int y)
{
    const RectInt button = rect(game, "cup_btn");
    const int shade = GetArenaCupAllow(game, cup, 0) ? 100 : 50, icon = first_icon + cup, title = first_title + cup;
    // The cursor is lit only while IsKeyPad holds.
    const bool lit = IsKeyPad(game) && arena(game).cup == cup;
    // What button_draw answers is added to the place of all that lies on the button, across and
    // down, so that icons and title move with it when it is pressed.
    const int sunk = button_draw(game, button.width, button.height, {x, y, lit, KEY_DIR_0 + cup, shade}, 100);
    const int middle = y + sunk + button.height / 2, inset = number(game, "cup_icon_x");
    const int scale = number(game, "cup_icon_scale"), title_scale = number(game, "cup_str_scale");
    draw_scaled(game, icon, x + sunk + inset, middle, scale, shade);
    // The right icon mirrors the left one. On a button 300 wide with an inset of 20, an icon of 50
    // at 80 percent takes 40 and starts at 240.
    draw_scaled(game, icon, x + sunk + button.width - inset - get_ptn_width(game, icon) * scale / 100, middle, scale,
                shade);
    draw_scaled(game, title, x + sunk + button.width / 2 - get_ptn_width(game, title) * title_scale / 200, middle,
                title_scale, shade);
}

void menu_arena_cup_draw(gameSystem& game)
{
    const RectInt button = rect(game, "cup_btn");
    const int cups = cups_shown(game), bottom = game.screen_ofy + 490;
    back_mesh_draw(game, 127);
    // With three cups the column starts at another height than with four.
    int y = button.y + (cups == last_cup ? number(game, "cup_btn_y2") : 0);
    for (int cup = 0; cup < cups; ++cup) {
        // Centred on x 480; the layout's own x for the button is not used.
        arena_cup_button_draw(game, cup, 480 - button.width / 2, y);
        y += number(game, "cup_btn_margin_y");
    }
    // Starts left of the origin by the screen's offset, so that it spans the whole screen and not
    // just the menu's area.
    window_draw(game, {-game.screen_ofx, bottom, game.screen_width, 150}, window_header);
    __setColor(game, brown);
    game.font_size = 25;
    drawString_sub(game, u"挑戦するランクを選んでくださいね～。", 120, bottom + 25, text_plain);
    // The font size belongs to the whole game and outlives this call, so it is put back to the
    // size that the ranks page uses too.
    game.font_size = 19;
}

void drawString_line(gameSystem& game, std::u16string_view text, int x, int y, int width, int type)
{
    drawString_sub(game, text, x, y, type);
    // The line is centred on x whatever the type of the text, so it fits under centred text, which
    // is what the callers draw.
    draw_win_line(game, x - width / 2, y + game.font_size + 2, width, 100);
}

void draw_teams(gameSystem& game, const RectInt& main)
{
    constexpr std::u16string_view bouts[] = {u"１回戦", u"２回戦", u"最終戦"};
    const Pos2Int first = point(game, "str_pos");
    int y = main.y + first.y;
    for (int bout = 0; bout < 3; ++bout) {
        drawString_line(game, bouts[bout], main.x + first.x, y, number(game, "str_line_w"), text_centred);
        // The teams depend on the cup and the bout, not on the rank: all three ranks of a cup show
        // the same names.
        drawString_sub(game, tougijyou_emy_grp_name[arena(game).cup][bout], main.x + main.width / 2, y, text_centred);
        // The line's x is used as it stands, while the texts are placed from main. Whoever moves
        // the panel must move team_line_x too; info_line_x in draw_terms works alike.
        draw_win_line(game, number(game, "team_line_x"), y + game.font_size + 2, number(game, "team_line_w"), 100);
        drawString_sub(game, u"チーム戦", main.x + main.width - first.x, y, text_centred);
        y += number(game, "str_margin_y");
    }
}

void draw_terms(gameSystem& game, const RectInt& main)
{
    const ArenaScreens& chosen = arena(game);
    const Pos2Int first = point(game, "info");
    // The prizes lie in one row, three to a cup, so cup 1, rank 2 is entry 5. The rules are looked
    // up by cup and rank.
    const std::u16string lines[] = {
        u"獲得コイン：" + number_text(tougijyou_syouhin_coin_num[chosen.cup * ranks_of_cup + chosen.rank]) + u"枚",
        u"特殊ルール：" + std::u16string(tougijyou_jyouken_list[chosen.cup][chosen.rank])};
    int y = main.y + first.y;
    for (const std::u16string& line : lines) {
        drawString_sub(game, line, main.x + first.x, y, text_plain);
        draw_win_line(game, number(game, "info_line_x"), y + game.font_size + 2, number(game, "info_line_w"), 100);
        y += number(game, "info_margin_y");
    }
}

void arena_rank_button_draw(gameSystem& game, int rank)
{
    constexpr std::u16string_view names[] = {u"イージー", u"ノーマル", u"ハード"};
    const ArenaScreens& screen = arena(game);
    const RectInt button = rect(game, "rank_btn"), name = rect(game, "rank_name_win");
    const int x = button.x + rank * number(game, "rank_btn_margin_x");
    const int shade = GetArenaCupAllow(game, screen.cup, rank) ? 100 : 50;
    // Under a message or a question the buttons get key 0 instead of their own.
    const int key = screen.page == ArenaScreens::ranks ? KEY_DIR_0 + rank : 0;
    const int sunk =
        button_draw(game, button.width, button.height, {x, button.y, rank == screen.rank, key, shade}, 100);
    const int middle = x + sunk + button.width / 2, top = button.y + sunk, line = number(game, "rank_line_w");
    window_draw(game, middle - name.width / 2, top + name.y, name.width, name.height, window_inset, 1, shade, 100);
    __setColor(game, white);
    drawString_sub(game, names[rank], middle, top + name.y + (name.height - game.font_size) / 2,
                   text_centred | text_outlined);
    // The name was written in white on its inset; the terms below need the panel's brown again.
    __setColor(game, brown);
    const ArenaMatch& terms = match(screen.cup, rank);
    const int y = top + number(game, "rank_str_y");
    drawString_line(game, u"LV" + number_text(terms.level) + u"～相当", middle, y, line, text_centred);
    drawString_line(game, u"参加費：" + number_text(terms.fee) + u"G", middle, y + number(game, "rank_str_margin_y"),
                    line, text_centred);
}

void menu_arena_rank_draw(gameSystem& game)
{
    constexpr int ornament = 948;
    const ArenaScreens& screen = arena(game);
    const int title = first_title + screen.cup, icon = first_icon + screen.cup, inset = number(game, "cup_icon_x");
    // The panel is the shared "main" without the arena's prefix; its height alone is replaced by
    // the arena's own.
    RectInt main = layout_rect(game, "main");
    const RectInt flourish = rect(game, "bar");
    main.height = number(game, "main_h");
    window_draw(game, main, window_panel);
    draw_ptn_sub(game, title, main.x + (main.width - get_ptn_width(game, title)) / 2, main.y + number(game, "title_y"),
                 100, 100, 0);
    // Four corners: i % 2 picks the column and i / 2 the row, so 3 is the right one below. The
    // width and height of "bar" are the steps between them.
    for (int i = 0; i < 4; ++i)
        draw_ptn_sub(game, ornament, main.x + flourish.x + i % 2 * flourish.width,
                     main.y + flourish.y + i / 2 * flourish.height, 100, 100, 0);
    const int middle = main.y + main.height / 2;
    draw_scaled(game, icon, main.x + inset, middle, 100, 100);
    draw_scaled(game, icon, main.x + main.width - inset - get_ptn_width(game, icon), middle, 100, 100);
    // draw_teams and draw_terms set neither colour nor font size and rely on these two lines.
    __setColor(game, brown);
    game.font_size = 19;
    draw_teams(game, main);
    draw_terms(game, main);
    const Pos2Int gold = point(game, "gold");
    menu_time_gold_drawF(game, main.x + gold.x, main.y + gold.y, 0, false, false);
    for (int rank = 0; rank < ranks_of_cup; ++rank) arena_rank_button_draw(game, rank);
    // Drawn after everything else, so that the box lies on top of the buttons.
    if (screen.page == ArenaScreens::tells) draw_message(game, message_key);
    if (screen.page == ArenaScreens::asks) draw_question(game, u"挑戦しますか？", u"挑戦する", first_answer);
}

}

// The rank here counts through all cups: cup 1, rank 2 is 5. The flag is asked first, because the
// two words may still hold an earlier choice.
bool IsThisTougijyouRank(const Rules& game, int rank)
{
    return game.scr_flg[flag.arena] != 0 &&
           game.scr_hensu[word.arena_cup] * ranks_of_cup + game.scr_hensu[word.arena_rank] == rank;
}

// Must run before menu_arena_ctrl, which uses the state without asking whether it exists. Each
// visit starts at the first cup.
void menu_arena_init(gameSystem& game)
{
    game.arena_screens = std::make_shared<ArenaScreens>();
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
}

void menu_arena_ctrl(gameSystem& game)
{
    game.cptDrw |= ask_arena;
    ArenaScreens& screen = arena(game);
    switch (screen.page) {
    case ArenaScreens::cups: return menu_arena_cup_ctrl(game);
    case ArenaScreens::ranks: return menu_arena_rank_ctrl(game);
    case ArenaScreens::tells:
        if (message_is_read(game, message_key)) screen.page = ArenaScreens::ranks;
        return;
    case ArenaScreens::asks:
        const Answer given = dialog_ctrl(game, first_answer, true);
        // Until an answer comes the page stays as it is. Any answer but yes leads back to the
        // ranks, with nothing paid.
        if (given == Answer::open) return;
        given == Answer::yes ? OnArenaStart(game) : void(screen.page = ArenaScreens::ranks);
    }
}

void menu_arena_draw(gameSystem& game)
{
    if (!game.arena_screens) return;
    set_black_outlines(game);
    // The ranks page also serves asks and tells and adds their boxes itself.
    arena(game).page == ArenaScreens::cups ? menu_arena_cup_draw(game) : menu_arena_rank_draw(game);
}
