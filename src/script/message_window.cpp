// Draws the open message: its lines as far as they are revealed, its choices, and who speaks.
#include "core/phases.h"
#include "core/store.h"
#include "core/table.h"
#include "data/characters.h"
#include "data/dialogs.h"
#include "data/quests.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/cast.h"
#include "script/messages.h"
#include "script/text_reader.h"

#include <algorithm>

namespace {

// A line at its usual place starts 120 pixels from the left. Vertical places are counted from
// window_top, and middle is the x that centred labels are drawn around.
constexpr int text_x = 120, window_top = 490, pitch_of_texts = 38, pitch_of_choices = 80, middle = 480;
// scr_msg_put_cnt counts in twentieths of a character, so dividing it by twentieths gives the
// characters to show: 300 shows 15.
constexpr int text_size = 23, plain_size = 19, icon_width = 30, twentieths = 20;
enum Shop { weapons, armour, things, exchange }; // word.shop_buy_kind

struct Page {
    int x, top, pitch;
    // The shopkeeper's words start at this height too.
    int question_y;  // of the page before, above the choices
    // While this holds, lay_out has taken its positions from the bk_ copies and not from the page
    // that is just beginning.
    bool shows_last; // this page has only begun: the one before is still there
    // Set by scr_msg_draw once the choices are really shown. From then on draw_lines leaves the
    // pitch as it is, whatever the text size.
    bool choices = false;
};

bool in_shop(const gameSystem& game) { return game.scr_msg_shop_msg_flg != 0; }
bool wide_plate(const gameSystem& game) { return game.yad_plate_flg == 0 || game.yad_plate_flg == 2; }

// Tries the cases in a fixed order: choices, a position that the script gave, the text box, and
// last the usual window. It may also change font_size, on which measure and more_pitch depend, so
// it has to run before anything is drawn.
Page lay_out(gameSystem& game)
{
    constexpr int plain = 25, raised = 5, raised_for_two = 15;
    // The page before stays only while text is being read again after a wait of 1, in the wide
    // window and outside shops. An index of -1 rules it out.
    const bool last = !in_shop(game) && wide_plate(game) && game.scr_msg_wait == reads_text &&
                      game.old_scr_msg_wait == 1 && game.scr_msg_idx != -1;
    const bool up = last ? game.bk_scr_msg_up_flg : game.scr_msg_up_flg;
    // The usual window starts its text at 515. Raised it is 495, or 505 when there are two
    // choices.
    const int base = window_top + (!up ? plain : game.uin_cnt_max == 2 ? raised_for_two : raised);
    if (game.scr_msg_wait == offers_choice) {
        // uin_cnt_copy was left by draw_lines in the draw before, and two of its counts make one
        // choice.
        const int choices = game.uin_cnt_copy / 2;
        // Each top keeps the group centred on 260 at a pitch of 80: two rows at 220 and 300, three
        // from 180 to 340, four from 140 to 380.
        const int top = choices == 2 ? 220 : choices == 4 ? 140 : 180;
        return {text_x, top, pitch_of_choices, window_top + (game.bk_scr_msg_up_flg ? raised : plain), last};
    }
    const int user_x = last ? game.bk_scr_msg_user_x : game.scr_msg_user_x;
    const int user_y = last ? game.bk_scr_msg_user_y : game.scr_msg_user_y;
    // A negative x means that no position was given. The y of a given one counts from window_top,
    // not from the top of the screen.
    if (user_x >= 0) return {user_x, user_y + window_top, pitch_of_texts, base, last};
    if (!game.scr_tbox_msg_flg) return {text_x, base, pitch_of_texts, base, last};
    const auto lines = last ? std::ranges::count_if(game.bk_scr_msg, [](const auto& line) { return !line.empty(); })
                            : game.scr_msg_line + 1;
    // The smaller size brings the pitch down to 32, and the 16 per line below is half of that, so
    // the block stays centred on 331. Three lines start at 283.
    game.font_size = plain_size;
    return {text_x, 331 - 16 * static_cast<int>(lines), pitch_of_texts, base, last};
}

// Leaves the width of a line in cur_msg_len before read_text draws it. The width comes from the
// plain text, so codes add nothing, except that a line with C7 gets room for one icon.
void measure(gameSystem& game, std::u16string_view line, std::u16string_view plain)
{
    const bool icon = line.find(u"C7") != line.npos;
    game.cur_msg_len = static_cast<short>(str_getWidth(game, plain) + (icon ? icon_width : 0));
}

// Lines come closer or move apart when the size of their text has changed.
int more_pitch(const gameSystem& game)
{
    // A size of 23 gives -2 and so a pitch of 36 instead of 38; a size of 19 gives -6 and a pitch
    // of 32.
    constexpr int usual_size = 25;
    return game.font_size - usual_size;
}

// Draws the kept lines in full, without regard to the pace of the new page. An empty line is
// skipped but still counts in the index, so the gap it makes on the screen remains.
void draw_last_page(gameSystem& game, const Page& page)
{
    for (unsigned i = 0; i < game.bk_scr_msg.size(); ++i) {
        if (game.bk_scr_msg[i].empty()) continue;
        measure(game, game.bk_scr_msg[i], game.bk_a_msg[i]);
        read_text(game, game.bk_scr_msg[i], draw_all,
                  {page.x, page.top + (page.pitch + more_pitch(game)) * static_cast<int>(i)});
    }
}

// The money that a shop or an inn wants to see.
void draw_money(gameSystem& game)
{
    constexpr int coin = 695, gold = 691, corner = 818;
    // An exchange is paid in guild coins, so both the picture and the amount change with it.
    const bool coins = game.scr_hensu[word.shop_buy_kind] == exchange;
    // The whole box moves left by the width of this pattern, which is why w is taken off each x
    // below.
    const int w = get_ptn_width(game, corner);
    game.font_size = plain_size;
    window_draw(game, 740 - w, 5, 210, 42, window_box, 1, 100, 100);
    draw_ptn_sub(game, coins ? coin : gold, 760 - w, 14, 75, 75, 0);
    __setColor(game, brown);
    game.font_size = text_size;
    const int money = sint_get(game.scr_hensu, coins ? word.guild_coins : word.gold);
    draw_kazu_str_sub(game, money, 0, 914 - w, 13, 0, 0, game.font_size / 2, 0);
}

// The card of a quest that is offered.

struct QuestCard {
    RectInt all;
    int x; // its windows count from here
};

// The x is the centre of the text, not its left edge.
void write(gameSystem& game, std::u16string_view text, int x, int y, int colour)
{
    constexpr int centred_shadow = 9;
    __setColor(game, colour);
    drawString_sub(game, text, x, y, centred_shadow);
}

// Paints the background of the card. It has to come before the number, the title and the texts,
// which are drawn over it.
void draw_card(gameSystem& game, const QuestCard& card)
{
    constexpr int ornament = 948;
    const auto [x, y, w, h] = card.all;
    window_draw(game, x + 3, y + 3, w, h - 10, window_panel, 0, 0, 50);
    window_draw(game, x, y, w, h - 10, window_panel, 1, 100, 100);
    const Pos2Int at = layout_point(game, "saveMenuLayoutData.kazari_pos"),
                  margin = layout_point(game, "saveMenuLayoutData.kazari_margin");
    // Two by two: i % 2 picks the column and i / 2 the row, so the last ornament, i = 3, is moved
    // by both margins.
    for (int i = 0; i < 4; ++i)
        draw_ptn_sub(game, ornament, x + at.x + i % 2 * margin.x, y + at.y + i / 2 * margin.y, 100, 100, 0);
    draw_win_line(game, x + w / 2 - 395, y + 464, 790, white);
    window_draw(game, card.x, 122, 770, 270, window_box, 1, 100, 100);
}

void draw_quest_texts(gameSystem& game, const QuestCard& card, int quest)
{
    constexpr int orange = 0xFFAA00;
    // Quests count from 1 and the rows of the table from 0. Columns 0 and 1 hold who asks and
    // where, 2 and 3 the two lines of description, and 5 the reward.
    const auto texts = row_or(quest_setumei_tbl, quest - 1);
    const auto text = [&](int i) { return get_pname_chg(game, texts[i]); };
    const auto [x, y, w, h] = card.all;
    const RectInt box = layout_rect(game, "saveMenuLayoutData.que_text_win");
    window_draw(game, card.x + box.x, y + 114 + box.y, box.width, box.height, window_inset, 1, 100, 100);
    game.font_size = 17;
    write(game, text(2), x + 435, 289, white);
    write(game, text(3), x + 435, 315, white);
    write(game, u"■　依頼主　■", x + 255, 241, orange);
    write(game, u"■　場所　■", x + 585, 241, orange);
    write(game, text(0), x + 255, 265, white);
    write(game, text(1), x + 585, 265, white);
    const RectInt name = layout_rect(game, "saveMenuLayoutData.save_name_win");
    window_draw(game, x + name.x - 60, y + name.y, name.width + 120, name.height, window_band, 1, 100, 100);
    write(game, u"クエスト報酬:" + text(5), middle, 92, white);
}

// Puts the card together from the back to the front and leaves font_size at text_size for the rows
// of choices that follow.
void draw_quest(gameSystem& game)
{
    // The number on the card is the quest's own less 130, so quest 135 is shown as 5.
    constexpr int before_quests = 130, mark = 763;
    const int quest = game.scr_hensu[word.quest_offered];
    const RectInt all = layout_rect(game, "main");
    const QuestCard card{all, all.x + 50};
    draw_card(game, card);
    const RectInt number = layout_rect(game, "saveMenuLayoutData.num_win"),
                  title = layout_rect(game, "saveMenuLayoutData.titel_win");
    window_draw(game, card.x + number.x, 122 + number.y, number.width, number.height, window_inset, 1, 100, 100);
    game.font_size = 17;
    write(game, u"クエスト" + get_str_large_num(quest - before_quests, 1), all.x + all.width / 2, number.y + 124,
          white);
    game.font_size = text_size;
    const int title_y = all.y + 114 + title.y;
    window_draw(game, card.x + title.x, title_y, title.width, title.height, window_inset, 1, 100, 100);
    const std::u16string name = get_pname_chg(game, row_or(quest_name_tbl, quest - 1));
    write(game, name, all.x + 445, title_y + 4, white);
    // The name is centred on 445, so its left edge lies half its width before that, and the mark
    // starts 18 pixels further left. For a name 100 wide these are 395 and 377.
    draw_ptn_sub(game, mark, all.x + 427 - str_getWidth(game, name) / 2, title_y + 8, 100, 100, 0);
    draw_quest_texts(game, card, quest);
    game.font_size = text_size;
}

using Labels = std::array<std::u16string_view, 3>;
// An exchange has a single label. Once a kind of selling has been picked the labels are blank, and
// otherwise the three ways of trading are offered. The views point to literals, so they outlive
// the call.
Labels shop_labels(const gameSystem& game)
{
    if (game.scr_hensu[word.shop_buy_kind] == exchange) return {u"－　交　換　－"};
    if (game.scr_hensu[word.shop_sell_kind] != 0) return {};
    return {u"－　買　う　－", u"－　武具を売る　－", u"－　武具以外を売る　－"};
}

int row_mode(gameSystem& game, int choice)
{
    if (choice != game.sel_idx) return window_button;
    // While scr_msg_sel_wait runs, the chosen row blinks with or without a key pad. After that it
    // is lit only for a pad.
    return game.scr_msg_sel_wait > 0 ? window_lit_button | window_blinks
           : IsKeyPad(game)          ? window_lit_button
                                     : window_button;
}

void draw_shop_row(gameSystem& game, int choice, int choices)
{
    constexpr int centred_outline = 5;
    // Three rows stand at 178, 266 and 354, a single one at 250.
    const int y = 286 - 36 * choices + 88 * choice, key = KEY_DIR_0 + choice;
    const bool cursor = choice == game.sel_idx && IsKeyPad(game);
    // The button returns how far it has sunk, and the label is moved by the same amount so that
    // both stay together.
    const int sinks = draw_win_cur_area(game, 80, y - 13, 800, 50, cursor ? window_lit_button : window_button, key);
    game.huti_col = 0;
    game.huti_alpha = 255;
    __setColor(game, cursor ? yellow : white);
    drawString_sub(game, row_or(shop_labels(game), choice), middle, y + sinks, centred_outline);
}

void draw_rows(gameSystem& game, const Page& page)
{
    // Bounded by the size of uin_posi, so a larger count from the text adds no further rows.
    const int choices = std::min(game.uin_cnt_copy / 2, static_cast<int>(game.uin_posi.size()));
    const int kind = game.scr_hensu[word.shop_buy_kind];
    // Shops for weapons, armour and exchange have fixed labels. A shop for things takes the
    // ordinary rows below, whose words come from the message's own lines.
    const bool labels = game.scr_msg_shop_msg_flg == 1 && (kind == weapons || kind == armour || kind == exchange);
    game.font_size = 21;
    for (int i = 0; i < choices; ++i) {
        if (labels) {
            draw_shop_row(game, i, choices);
            continue;
        }
        const int y = page.top + page.pitch * i;
        window_draw(game, 80, y - 13, 800, 50, row_mode(game, i), 1, 100, 100);
        // The row is already drawn; only its key is left out. That is how the first choice of a
        // closed quest stays visible but cannot be taken, and how the rows rest while the record
        // is open.
        if (game.rireki_disp_flg || (i == 0 && quest_is_closed(game))) continue;
        sys_key_req(game, KEY_DIR_0 + i, 0, y - 10, 960, 44, 2);
    }
    game.font_size = text_size;
}

void drawTextScrMsg(gameSystem& game, int x, int y, int pitch)
{
    for (unsigned i = 0; i < game.sel_scr_msg.size(); ++i) {
        if (game.sel_scr_msg[i].empty()) continue;
        const short choices = game.uin_cnt_max;
        // The count is put aside for the reading of each line and put back afterwards, so whatever
        // the question's text does to it cannot reach lay_out.
        game.uin_cnt_max = 0;
        measure(game, game.sel_scr_msg[i], game.sel_a_msg[i]);
        read_text(game, game.sel_scr_msg[i], draw_all, {x, y + (pitch + more_pitch(game)) * static_cast<int>(i)});
        game.uin_cnt_max = choices;
    }
}

// Works from back to front: money or a darkened screen, the quest's card, the rows, then the
// question. It changes the caller's page, and draw_lines later relies on those changes to put the
// words onto the rows.
void draw_choices(gameSystem& game, Page& page)
{
    constexpr int half = 127;
    if (in_shop(game) || game.yad_plate_flg != 0)
        draw_money(game);
    else
        back_mesh_draw(game, half);
    if (game.mes_quest_data_draw) {
        draw_quest(game);
        // Moves the rows below the card and closer together: two choices go from 220 and 300 to
        // 532 and 592.
        page.top += 312;
        page.pitch -= 20;
    }
    draw_rows(game, page);
    // The question is left out where the shopkeeper speaks, where the text box is used and where
    // the card takes its place.
    if (!in_shop(game) && wide_plate(game) && !game.scr_tbox_msg_flg && !game.mes_quest_data_draw)
        drawTextScrMsg(game, page.x, page.question_y, pitch_of_texts);
    game.shared_data.sys_window_flg |= closed_screen;
}

void draw_shopkeeper(gameSystem& game, const Page& page)
{
    if (!in_shop(game) && game.yad_plate_flg != 1 && game.scr_hensu[word.facility_kind] != facility_arena) return;
    const int kind = game.scr_hensu[word.shop_buy_kind];
    // Column 0 serves the plates other than 0. Among shops, weapons and armour have their own
    // columns, and things and exchange share the last.
    const int column = game.yad_plate_flg != 0 ? 0 : kind == weapons ? 1 : kind == armour ? 2 : 3;
    const auto lines = row_or(shop_sel_msg_tbl, game.scr_hensu[word.shopkeeper]);
    constexpr int dark_ink = 10 << 8; // the window behind it stays bright
    read_text(game, lines[column], draw_and_act, {page.x, page.question_y, dark_ink});
}

// Spreads one count of revealed characters over the lines in turn. With 15 revealed and lines of
// 10 and 8, the first is whole and the second gets 5. Along the way it works out when the page may
// be filed and how many choices the next draw will lay out.
void draw_lines(gameSystem& game, const Page& page)
{
    constexpr int files_soon = 4, forced = 900;
    int shown = 0, complete = 0, drawn = 0;
    // Takes the place of the 9999 that scr_msg_draw has set. Lines count from 1 here, and
    // scr_name_draw writes the name into entry 0 of now_scr_msg.
    game.scr_keep_msg_idx2 = 1;
    // Starts again for each draw, so that the counts of the draw before are not added to; the
    // total is copied at the end.
    game.uin_cnt = 0;
    const int last = std::min(game.scr_msg_line, static_cast<int>(game.scr_msg.size()) - 1);
    for (int i = 0; i <= last; ++i) {
        const int left = game.scr_msg_put_cnt / twentieths - shown;
        // The first line is read even when nothing of it is revealed yet, and the shopkeeper's
        // words are drawn along with it.
        if (i > 0 && left <= 0) continue;
        if (left >= game.scr_msg_cnt[i]) ++complete;
        if (i == 0) draw_shopkeeper(game, page);
        measure(game, game.scr_msg[i], game.a_msg[i]);
        game.quest_gray_flg = i == 0 && quest_is_closed(game);
        const int closer = page.choices ? 0 : more_pitch(game);
        read_text(game, game.scr_msg[i], std::max(0, std::min(left, game.scr_msg_cnt[i])),
                  {page.x, page.top + (page.pitch + closer) * i});
        game.quest_gray_flg = false;
        shown += game.scr_msg_cnt[i];
        ++drawn;
        ++game.scr_keep_msg_idx2;
    }
    const int files_in = game.scr_msg_draw_chk;
    // Once the page is fully revealed, the countdown is cut to 4, and file_page then files it at
    // the fourth draw, this one included. From 900 up, each drawn line must be complete as well.
    if (game.scr_msg_put_cnt >= game.scr_msg_cnt_max && files_in > files_soon &&
        (files_in < forced || complete == drawn))
        game.scr_msg_draw_chk = files_soon;
    game.uin_cnt_copy = game.uin_cnt;
}

// The marker appears only when a key would really turn the page: the text is fully revealed, no
// other screen is open, no move is due, and any effect has got far enough.
void draw_key_marker(gameSystem& game)
{
    constexpr int marker = 710;
    const bool effect_lets = game.efe_draw_flg == 0 || (game.efe_draw_flg & wipe_ended &&
                                                        (game.msg_null_flg == 0 || game.efe_draw_key_wait == 2));
    if (game.scr_msg_wait != waits_for_key || game.scr_hensu[word.screen_open] != 0 || !effect_lets ||
        game.mov_next_flg || game.scr_msg_put_cnt != game.scr_msg_cnt_max)
        return;
    if (game.scr_tbox_msg_flg)
        draw_ptn_subF(game, marker, 825, 354 + game.curMov, 100, 100, 0);
    else
        draw_ptn_subF(game, marker, 904, 560 + game.curMov, 100, 100, 0);
}

// Counts down once per draw and files the page on the step that reaches zero. A countdown already
// at zero does nothing, so a page is not filed twice. The copy has to come first, because the
// filing reads save_now_scr_msg.
void file_page(gameSystem& game)
{
    if (game.scr_msg_draw_chk <= 0 || --game.scr_msg_draw_chk != 0) return;
    game.save_now_scr_msg = game.now_scr_msg;
    msg_rireki_set(game);
}

// Empties the record so that this draw can build it anew. Below 100 the lines are kept, because
// the last few steps before filing still need them.
void begin_record(gameSystem& game)
{
    constexpr int not_yet = 100;
    game.scr_keep_msg_line = {};
    if (game.scr_msg_draw_chk < not_yet) return;
    for (auto* lines : {&game.now_scr_msg, &game.save_now_scr_msg})
        for (std::u16string& line : *lines) line.clear();
}

}

bool quest_is_closed(const gameSystem& game)
{
    constexpr int first_side_quest = 151, before_quests = 131;
    // Quests below 151 are not closed here. For the others the check counts from 0, so quest 151
    // asks for 20.
    const int quest = game.scr_hensu[word.quest_offered];
    return game.mes_quest_data_draw && quest >= first_side_quest && !SubQuestClearCheck(game, quest - before_quests);
}

// One draw of the message: positions first, then what lies behind, then the new lines, the marker,
// and last the filing. The order matters, because draw_lines sets the countdown that file_page
// takes a step of, and begin_record must empty the lines before they are read.
void scr_msg_draw(gameSystem& game)
{
    constexpr int layout_only = 9999;
    game.msg_show_flg = 4;
    game.msg_bust_clr_flg = 0;
    ++game.scr_msg_draw_cnt;
    begin_record(game);
    game.font_size = text_size;
    // Holds while choices, the question or the page before are drawn, until draw_lines starts to
    // count its own lines.
    game.scr_keep_msg_idx2 = layout_only;
    Page page = lay_out(game);
    // If the entry of the chosen row has no third value, the message is drawn as plain text,
    // although lay_out has placed it for choices.
    if (game.scr_msg_wait == offers_choice && row_or(game.uin_posi, game.sel_idx)[2] != 0) {
        page.choices = true;
        draw_choices(game, page);
    } else if (game.scr_msg_wait != facility_open) {
        game.shared_data.sys_window_flg |= message_waits;
        // The kept question goes before the last page; the two are not drawn together.
        if (game.flagDrawSelScrMsg)
            drawTextScrMsg(game, page.x, page.question_y, pitch_of_texts);
        else if (page.shows_last)
            draw_last_page(game, page);
    }
    draw_lines(game, page);
    draw_key_marker(game);
    mes_chr_make_chk(game);
    file_page(game);
    game.font_size = plain_size;
}

void scr_name_draw(gameSystem& game)
{
    constexpr int own_colours = 12, centred_outline = 5;
    // The low seven bits hold the wipe. Wipes 1 to 3 hide the name unless a move is due.
    const int wipe = game.efe_draw_flg & 0x7F;
    if (game.name_win_cod == no_speaker || (wipe >= 1 && wipe <= 3 && !game.mov_next_flg)) return;
    if (game.mes_quest_data_draw) return; // the card names who asks
    if (game.effect_req_cnt > game.tefe_lock_cnt) return;
    const int x = 42 - game.screen_ofx + iPhoneXCenterOfsXGet(game) / 2, y = 474;
    window_draw(game, x, y, 356, 36, window_plate, 1, 100, 100);
    game.font_size = 21;
    game.huti_col = 0; // some names are orange or violet: on navy they need an edge
    game.huti_alpha = 255;
    const int speaker = game.name_win_idx;
    // Speakers 0 to 11 have their own colours. Others, negative ones included, share entry 12.
    __setColor(game, chr_name_col[speaker >= 0 && speaker < own_colours ? speaker : own_colours]);
    const std::u16string name = get_chr_name(game, speaker);
    drawString_sub(game, name, x + 178, y + 6, centred_outline);
    // A speaker who has just been named is left out of the record, so a page that goes on does not
    // repeat the name.
    if (speaker == game.keep_scr_name_idx)
        game.now_scr_msg[0].clear();
    else
        game.now_scr_msg[0] = name;
    game.font_size = plain_size;
}

// Keeps the open page as the question for choices that follow. If the page has no plain text, the
// earlier question and its flag stay as they were.
void setSelScrMsg(gameSystem& game)
{
    if (std::ranges::all_of(game.a_msg, [](const std::u16string& line) { return line.empty(); })) return;
    game.sel_scr_msg = game.scr_msg;
    game.sel_a_msg = game.a_msg;
    game.flagDrawSelScrMsg = false;
}

// Empties the strings but keeps the arrays, and takes back the wish to show the question without
// choices.
void clearSelScrMsg(gameSystem& game)
{
    for (auto* lines : {&game.sel_scr_msg, &game.sel_a_msg})
        for (std::u16string& line : *lines) line.clear();
    game.flagDrawSelScrMsg = false;
}
