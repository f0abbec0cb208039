/*
 * Translates a script written as text, one instruction or piece of data to a line, into the bytes
 * of a `ScriptImage`. `assemble` splits each line into words and hands them to `Assembler::take`,
 * which writes data directly or finds the instruction in the table, writes its code and then its
 * operands. Labels go to the image as names, and `finish` returns the bytes at the end. A fault in
 * a line is thrown again with the path and the line's number.
 */
#include "assembler.h"

#include "field.h"
#include "texts.h"

#include <algorithm>
#include <fstream>

namespace {

// Operands: n a number or a cell, p a place, c a cell, w a word of the game.
struct Instruction {
    // The length of `operands` is also the number of words that must follow the name.
    const char* name;
    int code;
    const char* operands;
};
// "jump-equal coins 3 done" gives the byte 9, a reference to `coins`, the number 3 and a reference
// to `done`.
constexpr Instruction instructions[] = {
    {"yield", 0, ""},          {"jump", 1, "p"},
    {"message", 2, "p"},       {"jump-by", 4, "pc"},
    {"make-figures", 6, "p"},  {"next-event", 7, "p"},
    {"jump-equal", 9, "nnp"},  {"jump-not-equal", 10, "nnp"},
    {"jump-less", 11, "nnp"},  {"jump-greater", 12, "nnp"},
    {"add", 15, "cn"},         {"subtract", 16, "cn"},
    {"set", 21, "cn"},         {"numbered-message", 22, "pn"},
    {"set-flag", 23, "nn"},    {"set-word", 24, "wn"},
    {"jump-flag", 25, "nnp"},  {"read-flag", 27, "cn"},
    {"read-word", 28, "cw"},   {"call", 29, "p"},
    {"return", 31, ""},        {"place-to-cell", 32, "cp"},
    {"warp", 33, "n"},         {"walk", 34, "p"},
    {"item", 36, "nnn"},       {"message-from", 37, "nn"},
    {"event-number", 38, "c"}, {"open-box", 39, "c"},
    {"parameter", 41, "nc"},   {"wipe", 42, "nnnnn"},
    {"music", 43, "n"},        {"sound", 45, "n"},
    {"event-table", 46, "np"},
};

// The first character decides, so a label must not begin with a digit. The cast is needed because
// `isdigit` takes no negative values, which bytes beyond ASCII may be.
bool is_number(const std::string& word) { return std::isdigit(static_cast<unsigned char>(word[0])) != 0; }

class Assembler {
public:
    Assembler() : image_(0)
    {
        for (const auto& [label, number] : shared_labels) image_.share(label, number);
    }

    // Needs at least one word; `assemble` leaves out empty lines. A missing label or value makes
    // `at` throw, which ends as a fault of that line.
    void take(const std::vector<std::string>& words, const std::string& line)
    {
        if (words[0] == ":") return image_.place(words.at(1));
        // "cell coins 5" places the label `coins` and puts a word there that begins as 5.
        if (words[0] == "cell") {
            image_.place(words.at(1));
            return image_.word(number_of(words.at(2)));
        }
        if (words[0] == "table") {
            for (std::size_t i = 1; i < words.size(); ++i) image_.reference(words[i]);
            return;
        }
        if (words[0] == "bytes") {
            for (std::size_t i = 1; i < words.size(); ++i) image_.byte(number_of(words[i]));
            return;
        }
        // Cut from the line itself and not put together from its words, so that spaces within the
        // text survive. The 5 skips "text" and one space.
        if (words[0] == "text") return image_.text(text(line.substr(line.find("text") + 5)));
        const auto* found = std::ranges::find(instructions, words[0], &Instruction::name);
        if (found == std::end(instructions)) throw std::invalid_argument("no instruction \"" + words[0] + "\"");
        const std::string operands = found->operands;
        if (words.size() != operands.size() + 1) throw std::invalid_argument("\"" + words[0] + "\" has other operands");
        image_.byte(found->code);
        for (std::size_t i = 0; i < operands.size(); ++i) operand(operands[i], words[i + 1]);
    }
    std::string finish() { return image_.finish(); }

private:
    // A word of the game is given by number, an `n` may be a number or a label, and the other
    // kinds take labels only.
    void operand(char kind, const std::string& word)
    {
        if (kind == 'w') return image_.word(number_of(word));
        if (is_number(word) && kind == 'n') return image_.number(number_of(word));
        if (is_number(word)) throw std::invalid_argument("\"" + word + "\" stands where a label should");
        image_.reference(word);
    }
    // As messages hold it, codes included; "|" ends a line.
    static std::string text(const std::string& line)
    {
        std::string bytes = shift_jis(line);
        std::ranges::replace(bytes, '|', '\0');
        return bytes;
    }

    ScriptImage image_;
};

}

std::string assemble(const std::string& path)
{
    std::ifstream in(path);
    if (!in) throw std::runtime_error(path + ": cannot be read");
    Assembler assembler;
    int number = 0;
    for (std::string line; std::getline(in, line);) {
        // Empty lines count too, so the number agrees with what an editor shows.
        ++number;
        const auto words = words_of(line);
        try {
            if (!words.empty()) assembler.take(words, line);
        } catch (const std::exception& fault) {
            throw Fault(path, number, fault.what());
        }
    }
    return assembler.finish();
}
