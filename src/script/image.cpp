/*
 * Turns positions in `scr_data` into operands, item numbers and message texts, and ends an event
 * whose script has gone wrong. Reads rest on `get_byte_code`, which answers 254 outside the array,
 * so scans that run past the end still stop. `get_scr_code` decides whether an operand is a plain
 * number or a label, and `set_scr_work` writes cells in the order it reads them, low byte first.
 * `script_fault` resets the position and event state from which the machine goes on.
 */
#include "script/image.h"

#include "core/table.h"
#include "data/items.h"
#include "engine/services.h"

#include <charconv>
#include <string>

namespace {

constexpr int label_first = 0xFF, label_second = 0xFC, header_sign = 0x5C, any_message = 9999;
constexpr int last_readable = 279997;

// With 200 labels, only a first byte of 252 can give a usable one: 252, 5 is label 5, while 253, 0
// is 256 and gives -1.
int label_position(const gameSystem& game, int first, int second)
{
    const int label = (first - 252) * 256 + second;
    return label < script_labels ? game.scr_label[label] : -1;
}
bool names_label(int first) { return first >= 252 && first <= 254; }
bool leads_two_bytes(int byte) { return (byte >= 0x80 && byte <= 0x9F) || (byte >= 0xE0 && byte <= 0xFE); }

}

// A number whose low byte is 252 to 254 is taken for a label unless the mode is raw: 252, 1 is 508
// in raw mode, but in value mode the 16 bits stored at label 1. A label without a place reads as
// 0.
int get_scr_code(const gameSystem& game, int pos, Operand mode)
{
    const int first = get_byte_code(game, pos), second = get_byte_code(game, pos + 1);
    const int raw = first + 256 * second;
    if (mode == Operand::raw) return raw;
    if (mode == Operand::byte && first == 255) return 255;
    if (!names_label(first)) return mode == Operand::position ? -1 : mode == Operand::byte ? first : raw;

    const int place = label_position(game, first, second);
    if (mode == Operand::position) return place;
    if (place < 0) return 0;
    return mode == Operand::byte ? get_byte_code(game, place) : getScrShortData(game, place);
}

void set_scr_work(gameSystem& game, int pos, int value)
{
    // The second byte needs room too, and a label without a place arrives as -1, so such a store
    // is dropped.
    if (pos < 0 || pos >= script_bytes - 1) return;
    game.scr_data[pos] = static_cast<sbyte>(value);
    game.scr_data[pos + 1] = static_cast<sbyte>(value >> 8);
}

bool isScrLabelData(const gameSystem& game, int pos)
{
    return pos >= 0 && pos <= last_readable && get_byte_code(game, pos) == label_first &&
           get_byte_code(game, pos + 1) == label_second;
}

int getScrShortData(const gameSystem& game, int pos)
{
    return pos >= 0 && pos <= last_readable ? get_byte_code(game, pos) + 256 * get_byte_code(game, pos + 1) : 0;
}

int getItemNumScrData(const gameSystem& game, int pos)
{
    const int group = get_byte_code(game, pos);
    switch (group) {
    case 5: return 10000;
    case 6: return 11000;
    case 10: return 12000;
    default: return row_or(item_base_tbl, group) + get_byte_code(game, pos + 1);
    }
}

int chk_scr_msg(gameSystem& game, int start, int number)
{
    game.scr_now_chk_msg = -1;
    int pos = start < 0 ? start & 0xFFFF : start;
    while (pos < script_bytes && !isScrLabelData(game, pos)) {
        const int byte = get_byte_code(game, pos++);
        // The second byte of a character may look like the sign of a header.
        if (leads_two_bytes(byte)) {
            ++pos;
            continue;
        }
        if (byte != header_sign) continue;

        // A header is the sign, digits and a zero byte: 0x5C, '1', '2', 0 opens message 12, whose
        // text starts right after the zero. Without the zero, the scan goes on just behind the
        // sign. No digits, or too many for an int, count as 0.
        std::string digits;
        int end = pos;
        while (get_byte_code(game, end) >= '0' && get_byte_code(game, end) <= '9')
            digits += static_cast<char>(get_byte_code(game, end++));
        if (get_byte_code(game, end) != 0) continue;
        int found = 0;
        if (std::from_chars(digits.data(), digits.data() + digits.size(), found).ec != std::errc{}) found = 0;
        // A header of 9999 answers any number, so it hides matching headers behind it.
        if (found == number || found == any_message) {
            game.scr_now_chk_msg = found;
            return end + 1;
        }
    }
    return -1;
}

std::string place_in_scripts(const gameSystem& game, int pos)
{
    const bool common = pos < game.scr_common_size;
    const int file = common ? 0 : game.scr_hensu[word.field] + 1;
    // Adding 1000 and dropping the first digit pads to three: 7 becomes 1007, then 007.
    const std::string number = std::to_string(1000 + file).substr(1);
    return "mstr_" + number + " at byte " + std::to_string(common ? pos : pos - game.scr_common_size);
}

void script_fault(gameSystem& game, int pos, std::string_view what)
{
    engine::log_once(place_in_scripts(game, pos) + ": " + std::string(what));
    // An event that comes back with its fault would slow every step for as long as the player stays there.
    constexpr int most_faults = 5;
    if (!game.script) game.script = std::make_shared<ScriptWork>();
    // The fifth fault sets -1, at which `scr_go_sub` runs no opcodes; the earlier ones go back to
    // `scr_idxw`.
    const bool hopeless = ++game.script->faults == most_faults;
    if (hopeless) engine::log_once("the scripts of this map rest until it is entered again");
    game.scr_idx = hopeless ? -1 : game.scr_idxw;
    game.ret_cnt = 0;
    game.scr_flg[flag.event_runs] = 0;
    game.scr_hensu[word.event] = 0;
    game.scr_hensu[word.event_go] = 0;
    game.chr_mov_flg = 0;
    game.efe_draw_flg = 0;
}
