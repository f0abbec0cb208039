// What the pages of the saved games say.
#include "core/table.h"
#include "core/text.h"
#include "data/fields.h"
#include "data/quests.h"
#include "save/save.h"
#include "save/slot_screen.h"

namespace {

// "%P0" stands for the first member of the saved party.
std::u16string with_names(const gameSystem& game, std::u16string_view text, int place)
{
    // Each round replaces three units, "%P" and the digit after it. A digit from 0 to 7 gives a
    // name; anything else there makes all three vanish. A "%P" at the very end has nothing after
    // it and stays as it is.
    std::u16string result(text);
    for (std::size_t at; (at = result.find(u"%P")) != result.npos && at + 2 < result.size();) {
        const int member = result[at + 2] - u'0';
        const bool known = member >= 0 && member < 8;
        result.replace(at, 3, known ? game.sav_tmp_dat_name[place][member] : u"");
    }
    return result;
}

std::u16string place_text(const gameSystem& game, int place)
{
    const auto& header = game.sav_tmp_dat[place];
    // fill_header makes the state 1, 3, 5 or 7. Of these 5 gives two marks, 3 and 7 give one, and
    // 1 gives none.
    const std::u16string_view clears = (header[slot_word::state] & 6) == 4 ? u"◆◆ "
                                       : header[slot_word::state] & 2      ? u"◆ "
                                                                           : u"";
    return std::u16string(clears) + game.menu_one_page_data[place] + u"　" +
           place_title(header[slot_word::place_name], header[slot_word::place_name_below]);
}

SlotTexts texts_of(const gameSystem& game, int place, bool loads)
{
    // The dashes stay as the title when the place is empty or the quest number is outside the
    // table.
    SlotTexts texts{.place = {}, .chapter = {}, .title = u"－－－－－－－－－－", .story = {}};
    if (!has_game(game, place)) {
        texts.place = game.menu_one_page_data[place];
        texts.chapter = loads ? u"セーブデータがありません" : u"空のセーブデータです";
        return texts;
    }
    texts.place = place_text(game, place);
    const int quest = game.sav_tmp_dat[place][slot_word::quest];
    if (quest < 0 || quest >= static_cast<int>(quest_name_tbl.size())) return texts;
    // Quests count from 0 and chapters from 1, so quest 0 is shown as chapter 1.
    texts.chapter = u"ストーリー" + get_str_large_numL(quest + 1, 1);
    texts.title = with_names(game, quest_name_tbl[quest], place);
    for (std::size_t line = 0; line < texts.story.size(); ++line)
        texts.story[line] = with_names(game, quest_setumei_tbl[quest][line], place);
    return texts;
}

}

void read_slots(gameSystem& game)
{
    // Comes first because texts_of reads the headers, place names and party names that it fills.
    save_item_make(game);
    SaveScreen& screen = save_screen(game);
    for (int place = 0; place < slots_listed; ++place) screen.texts[place] = texts_of(game, place, screen.loads);
}
