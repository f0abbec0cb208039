#pragma once

#include "drawings.h"
#include "patterns.h"

#include <vector>

// Small pictures of the game's own screens, for help pages and first explanations. The file `views` says what lies
// where on a screen of 960 x 640:
//   view NAME X Y WIDTH HEIGHT     begins one; only this part of the screen is shown
//   like NAME                      begins with everything that lies on another view
//   unmarked NAME                  the same without its marks and its ground
//   picture NAME X Y               menu, field: a ground
//   window KIND X Y WIDTH HEIGHT   main, message, card, button, heading, sunk, story, bar, chosen-bar
//   pattern NUMBER X Y [PERCENT]
//   number VALUE X Y               X is the place of the last digit
//   gauge X Y WIDTH PERCENT
//   line X Y WIDTH
//   text X Y SIZE COLOUR TEXT
//   drawing X Y WIDTHxHEIGHT NAME PARAMETERS
//   mark NUMBER X Y                a circled number that the explanation speaks of
class Views {
public:
    Views(const std::filesystem::path& path, const Drawings& drawings, const Patterns& patterns,
          std::map<std::string, Picture> grounds);

    Picture paint(const std::string& name, int width, int height) const;

private:
    struct View {
        int x, y, width, height;
        std::vector<std::string> lines;
    };

    void draw(const std::string& line, Picture& screen) const;
    void draw_window(const std::string& kind, int x, int y, int width, int height, Picture& screen) const;
    void draw_nine(int first, int corner, int x, int y, int width, int height, Picture& screen) const;
    void draw_pattern(int number, int x, int y, int width, int height, Picture& screen) const;
    void draw_text(int x, int y, int size, const std::string& colour, const std::string& text, Picture& screen) const;

    const Drawings& drawings_;
    const Patterns& patterns_;
    std::map<std::string, Picture> grounds_;
    std::map<std::string, View> views_;
};
