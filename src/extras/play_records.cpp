// What the player has done so far, counted where it happens, and the grades that five of these records earn.
#include "core/store.h"
#include "core/store_words.h"
#include "extras/extras.h"

#include <algorithm>

namespace {

enum Width { one_word, two_words, three_words };
enum Rule { adds, keeps_best };

struct Record {
    int word;
    Width width = one_word;
    Rule rule = adds;
};
constexpr Record records[]{
    {974},                        // great ones defeated
    {1170, one_word, keeps_best}, // overkills in a row
    {1173, one_word, keeps_best}, // hits in a row
    {1198},                       // rings from the pot
    {1209},                       // rewards of daily missions
    {1234, two_words},            // draws while forging
    {1246, two_words},            // physical skills
    {1258, two_words},            // steps
    {1260, two_words},            // enemies defeated
    {1262, two_words},            // magic skills
    {1267},                       // treasure boxes
    {1383},                       // weapons and armour from enemies
    {1384, two_words},            // Act Overs
    {1395},                       // divine beasts called
    {4207},                       // enemies defeated with a negative defence
    {4557},                       // fast ones defeated
};
constexpr int steps = 1258, easy_cups_won = 4206;

struct Trophy {
    int word;
    Width width;
    int grade; // a byte of scr_flg
    std::array<int, 3> from;
};
constexpr Trophy trophies[]{
    {steps, two_words, 160, {5'000, 25'000, 50'000}},
    {1173, one_word, 162, {15, 30, 50}},
    {1264, three_words, 163, {3'000, 8'000, 20'000}}, // the most damage of one action
    {1267, one_word, 161, {50, 100, 150}},
    {1239, one_word, 164, {11, 25, 50}}, // the highest plus value of a weapon
};

long value_of(const Rules& game, int word, Width width)
{
    switch (width) {
    case two_words: return sint_get(game.scr_hensu, word);
    case three_words: return slong_get(game.scr_hensu, word);
    default: return game.scr_hensu[word];
    }
}

void count(Rules& game, const Record& record, int data)
{
    constexpr long most_in_a_word = 9'999, most = 99'999'999;
    const long before = value_of(game, record.word, record.width);
    const long after = record.rule == keeps_best ? std::max<long>(before, data) : before + data;
    if (record.width == two_words)
        sint_set(game.scr_hensu, record.word, static_cast<int>(std::min(after, most)));
    else
        game.scr_hensu[record.word] = static_cast<short>(std::min(after, most_in_a_word));
}

}

void Update_Counter(Rules& game, int word, int data)
{
    if (word == easy_cups_won)
        game.scr_hensu[word] = game.scr_flg[120] && game.scr_flg[124] && game.scr_flg[128];
    else if (const auto record = std::ranges::find(records, word, &Record::word); record != std::end(records))
        count(game, *record, data);
    trophy_data_chk(game, word);
}

void HosuuCountAdd(Rules& game)
{
    constexpr int part_of_a_step = 4815, parts_on_foot = 10;
    const int ride = game.scr_flg[flag.ride], whole = ride == 1 || ride == 2 ? 1 : parts_on_foot;
    if (++game.scr_hensu[part_of_a_step] < whole) return;
    game.scr_hensu[part_of_a_step] = 0;
    Update_Counter(game, steps, 1);
}

void trophy_data_chk(Rules& game, int word)
{
    for (const Trophy& trophy : trophies) {
        if (word != -1 && word != trophy.word) continue;
        const long value = value_of(game, trophy.word, trophy.width);
        for (int grade = 3; grade >= 1; --grade)
            if (value >= trophy.from[static_cast<std::size_t>(grade - 1)]) {
                game.scr_flg[trophy.grade] = static_cast<sbyte>(std::max<int>(game.scr_flg[trophy.grade], grade));
                break;
            }
    }
}

int grade_of(const Rules& game, int word)
{
    const auto trophy = std::ranges::find(trophies, word, &Trophy::word);
    return trophy == std::end(trophies) ? -1 : game.scr_flg[trophy->grade];
}
