// Reads a text with inline codes. The same text is read many times: to draw what is revealed, and to do what its codes
// ask for. What draws and what acts stand behind two interfaces; the kind of reading decides which of them hears.
#pragma once

#include "script/script.h"

// How to read. Smaller numbers draw that many letters and stop.
enum Reading : int {
    draw_all = 0xFFFD,
    act_again = 0xFFFE,    // draws nothing
    draw_and_act = 0xFFFF, // whole runs at once
    act_first = 0xFFFFF,   // as act_again, with what happens only once a line
};

struct TextLook {
    int colour, style;
    bool centred;
};

class TextPen {
public:
    virtual ~TextPen() = default;
    virtual int width(std::u16string_view run) = 0;
    virtual void write(std::u16string_view run, int x, int y, const TextLook& look) = 0;
    virtual void picture(int pattern, int x, int y, int zoom) = 0;
    virtual void found_piece() = 0; // shows the weapon or armour that the page names
};

// A code as it stands: "%F(100,1)" is F with the list "100,1)", "%h300" is h with the digits "300".
struct TextCode {
    char16_t letter;
    std::u16string_view digits, list; // a list holds its closing parenthesis
    bool has_list, first;
    int digit(int from, int count) const; // as a number
};

class TextActor {
public:
    virtual ~TextActor() = default;
    virtual void act(const TextCode& code) = 0;
};

struct TextLayout {
    int x, y;
    int flags = 0;       // bits 0-7 centred, 8-11 colour, 12-14 style, 15 letter by letter
    int line_height = 0; // 0: `fontHeight`
    int wrap = 0;        // 0: lines end only at line feeds
};
// `length` counts letters and codes. 1 when it met an effect or a notice, -1 at the end of the text, 0 before.
int read_text(gameSystem& game, TextPen& pen, TextActor& actor, std::u16string_view text, int start, int length,
              int reading, const TextLayout& layout);

int code_length(std::u16string_view text, int at); // of the code at this percent sign

// On the game's own screen, with the codes acting on the game.
int read_text(gameSystem& game, std::u16string_view text, int reading, const TextLayout& layout);
