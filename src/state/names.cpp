/*
 * Keeps a name twice: as a length byte and UTF-8 in the flag bytes, and as UTF-16 in the table.
 * Setting a name writes both; after a load the table is rebuilt from the bytes.
 */
#include "state/names.h"

#include "core/store_words.h"
#include "core/table.h"
#include "core/text.h"
#include "data/characters.h"
#include "data/scripts.h"

#include <algorithm>

bool is_name(std::u16string_view text)
{
    const bool has_code =
        std::ranges::any_of(checkName, [&](std::u16string_view code) { return text.find(code) != text.npos; });
    // Blanks alone, or no text at all, make no name.
    return !has_code && text.find_first_not_of(u" 　") != text.npos;
}

void name_data_set(GameLib& game, int character, std::u16string_view name)
{
    const std::string bytes = utf8(name);
    const std::string_view kept = utf8_prefix(bytes, name_bytes);
    // Slots lie 20 entries apart, so character 2 starts at entry 40 with its length.
    sbyte* slot = &game.scr_flg[flag.name[character * (name_bytes + 1)]];
    slot[0] = static_cast<sbyte>(kept.size());
    std::ranges::copy(kept, slot + 1);
    game.ply_name_tbl[character] = utf16(kept);
}

void name_str_set(GameLib& game, int character)
{
    const sbyte* slot = &game.scr_flg[flag.name[character * (name_bytes + 1)]];
    // A length outside 0 to 19 reads as empty text, which is_name refuses, so the default name
    // stands in.
    const int length = slot[0] >= 0 && slot[0] <= name_bytes ? slot[0] : 0;
    const std::u16string name = utf16({reinterpret_cast<const char*>(slot + 1), static_cast<std::size_t>(length)});
    game.ply_name_tbl[character] = is_name(name) ? name : std::u16string(row_or(chr_name_tbl, character));
}
