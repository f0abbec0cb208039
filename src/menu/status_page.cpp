// Who a member is: level, stats, and what there is to tell.
#include "core/store.h"
#include "core/text.h"
#include "data/growth.h"
#include "data/menu_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int first_tab_key = 8;

// True while the question at the end of the entry is open, too.
bool writes(gameSystem& game) { return menu_work(game).name.state != NameEntry::closed; }

void menu_stat_ctrl(gameSystem& game)
{
    // Kept from the start of the step, as the calls below open and close the entry.
    const bool was_writing = writes(game);
    // Once the entry asks its question, tabs and members are out of reach until it is answered.
    if (menu_work(game).name.state < NameEntry::confirms) {
        const int tab = get_sc_key_idx(game.joyOldOffTrg) - first_tab_key;
        // The page that is not open has the number !was_writing: from the stats it is tab 1, from
        // the name tab 0. Tapping the open tab does nothing. Left and right turn the page from the
        // stats alone; while a name is written they are left to the entry.
        const bool turns = tab == !was_writing || (!was_writing && game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT));
        if (turns && (tab == 0 || tab == 1 || !was_writing)) {
            snd_req_sub(game, confirm_sound, 1);
            return was_writing ? close_name_entry(game) : open_name_entry(game, shown_member(game));
        }
        if (step_member(game)) {
            // Starts the entry again for the new member; otherwise it would go on with the one
            // before.
            if (was_writing) open_name_entry(game, shown_member(game));
            return;
        }
    }
    if (was_writing) step_name_entry(game);
}

struct Line {
    std::u16string_view label;
    std::u16string value;
    int x, y, right;
};

// Draws in the colour and font size that draw_person has set.
void draw_values(gameSystem& game, int character)
{
    constexpr int left = 141, middle = 327, left_end = 284, right_end = 470, most_told = 997;
    const ShownStats stats = shown_stats(game, character);
    // Levels are stored from 0, so 997 shows as 998. Above that, from a shown 999 on, NEXT has a
    // dash instead of a number.
    const int level = game.scr_hensu[word.level[character]];
    // The index goes up by two for each character: character 3 uses entry 6.
    const std::u16string next =
        level > most_told ? u"－" : number_text(sint_get(game.scr_hensu, word.exp[2 * character]));
    const Line lines[] = {{u"LV", number_text(level + 1), left, 118, left_end},
                          {u"NEXT", next, middle, 118, right_end},
                          {u"MAX HP", number_text(stats[0]), 233, 158, 375},
                          {statStr[1], number_text(stats[1]), left, 186, left_end},
                          {statStr[2], number_text(stats[2]), middle, 186, right_end},
                          {statStr[3], number_text(stats[3]), left, 214, left_end},
                          {statStr[4], number_text(stats[4]), middle, 214, right_end},
                          {statStr[5], number_text(stats[5]), left, 242, left_end},
                          {statStr[6], number_text(stats[6]), middle, 242, right_end}};
    for (const Line& line : lines) {
        drawString_sub(game, line.label, line.x, line.y, text_plain);
        _drawStringRight(game, line.value, line.right, line.y + game.fonty);
        // The rule sticks out 3 pixels on both sides: for the left column it starts at 138 and is
        // 284 - 141 + 6 = 149 long.
        draw_win_line(game, line.x - 3, line.y + 21, line.right - line.x + 6, 100);
    }
}

void draw_person(gameSystem& game, int character)
{
    __setColor(game, brown);
    game.font_size = 23;
    drawString_sub(game, get_chr_name(game, character), 126, 42, text_plain);
    draw_win_line(game, 120, 70, 380, 100);
    game.font_size = 17;
    draw_values(game, character);
    // A member beyond the end of the table has just a name and values; the return keeps the index
    // within bounds.
    if (character >= static_cast<int>(personal_data.size())) return;
    const Profile& profile = personal_data[character];
    for (std::size_t i = 0; i < profile.facts.size(); ++i) {
        const int y = 288 + 28 * static_cast<int>(i);
        drawString_sub(game, std::u16string(personal_data_idx[i]) + get_pname_chg(game, profile.facts[i]), 141, y,
                       text_plain);
        draw_win_line(game, 138, y + 21, 346, 100);
    }
    game.font_size = 14;
    const std::u16string title = title_of(game, character);
    // Ends at 480, so the width has to be measured at the size set above.
    drawString_sub(game, title, 480 - str_getWidth(game, title), 80, text_plain);
    game.font_size = 19;
}

void menu_stat_draw(gameSystem& game)
{
    draw_member_page(game, !game.dialogFlg);
    const bool names = writes(game);
    names ? draw_name_entry(game) : draw_person(game, shown_member(game));
    draw_win_line(game, 120, 474, 380, 100);
    constexpr std::u16string_view tabs[] = {u"ステータス", u"名前変更"};
    // The keys match menu_stat_ctrl, which subtracts first_tab_key to get back 0 or 1.
    for (int i = 0; i < 2; ++i)
        draw_list_tab(game, tabs[i], 215 + 190 * i, i == names, false, KEY_DIR_0 + first_tab_key + i, 160);
}

// Back leaves the page unless the question is open. The entry is closed before the menu goes, so
// that the page opens on the stats next time.
void menu_stat_ret(gameSystem& game)
{
    if (menu_work(game).name.state == NameEntry::confirms) return step_name_entry(game); // it is the answer "no"
    close_name_entry(game);
    release_member_bust(game);
    game.not_flip_cnt = 1;
    return_to_choices(game);
    kill_menu(game);
}

}

void menu_stat_init(gameSystem& game)
{
    show_member(game, 0);
    add_menu(game, menu_stat_ctrl, menu_stat_draw, menu_stat_ret);
}
