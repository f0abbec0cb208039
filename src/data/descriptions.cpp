/*
 * Builds an item's explanation from a text with names in braces. item_setumei checks its arguments
 * and hands the line to fill_numbers, which calls item_number for each name; that looks the value
 * up in the tables of the rules and returns it in full-width digits.
 */
#include "data/descriptions.h"

#include "core/table.h"
#include "core/text.h"
#include "data/equipment.h"
#include "data/items.h"
#include "data/shops.h"

#include <cstdlib>

namespace {

// Expects digits only and checks nothing: "182" grows from 1 to 18 to 182.
int to_int(std::u16string_view digits)
{
    int value = 0;
    for (char16_t digit : digits) value = value * 10 + (digit - u'0');
    return value;
}

// "86", or "182/100" for hundredths of a turn, or "236/15" for ranks of a stat.
std::u16string effect_number(int item, std::u16string_view code)
{
    // Without a slash substr takes the whole code. "236/15" with a value of 45 shows 3.
    const std::size_t slash = code.find(u'/');
    const int value = worn_effect(item, worn::Effect(to_int(code.substr(0, slash))));
    if (slash == code.npos) return full_width(value);
    const int unit = to_int(code.substr(slash + 1));
    return unit == 100 ? full_width_hundredths(value) : full_width(value / unit);
}

std::u16string percent_number(int item, std::u16string_view stat)
{
    // The two empty names keep each index equal to the column in equ_up_stat_tbl, whose first row
    // belongs to item 75.
    static constexpr std::array<std::u16string_view, 6> stats{u"", u"", u"STR", u"VIT", u"INT", u"SPD"};
    for (std::size_t i = 2; i < stats.size(); ++i)
        if (stats[i] == stat) return full_width(row(equ_up_stat_tbl, item - 75)[i]);
    return {};
}

std::u16string gain_number(int item)
{
    const Gain gain = stat_gain(item_data(item));
    return gain.from == gain.to ? full_width(gain.from) : full_width(gain.from) + u"～" + full_width(gain.to);
}

std::u16string item_number(int item, std::u16string_view name)
{
    const std::size_t colon = name.find(u':');
    if (name.starts_with(u"effect:")) return effect_number(item, name.substr(colon + 1));
    if (name.starts_with(u"percent:")) return percent_number(item, name.substr(colon + 1));
    if (name == u"gain") return gain_number(item);
    // Whole division: a price of 25 sells for 12.
    if (name == u"sell_price") return full_width(row(item_price_tbl, item) / 2);

    const BattleItem& use = row(btlItemDataTbl, item);
    if (name == u"reraise_hp") return full_width(use.waiting_revive);
    if (name == u"ranks") return full_width(use.amount / 15);
    // Any name not matched above ends here too, so a misspelled one shows the amount. The sign is
    // dropped because the text tells the direction.
    return full_width(std::abs(use.amount)); // heal_hp, cool_turns, revive_hp, orbs
}

}

std::u16string full_width(int value) { return get_str_large_numL(value, 0); }

std::u16string full_width_hundredths(int value)
{
    // 105 becomes "１.０５", 120 "１.２" and 200 just "２".
    std::u16string text = full_width(value / 100);
    if (value % 100 == 0) return text;
    text += u'.';
    text += full_width(value / 10 % 10);
    return value % 10 == 0 ? text : text + full_width(value % 10);
}

std::u16string fill_numbers(std::u16string_view text, const std::function<std::u16string(std::u16string_view)>& number)
{
    std::u16string filled;
    while (true) {
        // With no brace open is npos, the second find fails as well and the rest is copied as it
        // stands.
        const std::size_t open = text.find(u'{'), close = text.find(u'}', open);
        if (close == text.npos) break;
        filled += text.substr(0, open);
        filled += number(text.substr(open + 1, close - open - 1));
        text.remove_prefix(close + 1);
    }
    return filled += text;
}

std::u16string item_setumei(long long item, int line)
{
    // Tested as long long, before the cast to int could cut a large number down to a valid one.
    if (item < 0 || item >= std::ssize(item_lines) || line < 0 || line > 1) return {};
    return fill_numbers(item_lines[item][line],
                        [&](std::u16string_view name) { return item_number(static_cast<int>(item), name); });
}
