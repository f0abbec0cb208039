/*
 * Paints small views of game screens from a text file. The constructor sorts the lines by view and
 * copies those of views that another one builds on; nothing is drawn or checked in detail until
 * paint. That runs the lines in order on an empty screen, so later ones cover earlier ones, then
 * cuts out the part of the view and scales it. The drawing commands end in lay_over, with patterns
 * taken from the cut pictures and words from the drawings.
 */
#include "views.h"

#include "manifest.h"

#include <array>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

constexpr int kScreenWidth = 960, kScreenHeight = 640;

std::string without_blanks(std::string text)
{
    // Ends because the replacement holds no plain blank that could be found again.
    for (std::size_t place; (place = text.find(' ')) != std::string::npos;) text.replace(place, 1, "\u00a0");
    return text;
}

} // namespace

// Drawings and patterns are kept by reference and must outlive this object; the grounds are its
// own.
Views::Views(const std::filesystem::path& path, const Drawings& drawings, const Patterns& patterns,
             std::map<std::string, Picture> grounds)
    : drawings_(drawings), patterns_(patterns), grounds_(std::move(grounds))
{
    std::ifstream file(path);
    if (!file) throw std::runtime_error("cannot read " + path.string());
    // Points into views_; a std::map leaves its elements in place when others are added.
    View* view = nullptr;
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        std::string word, name;
        if (!(words >> word) || word[0] == '#') continue;
        if (word == "view") {
            words >> name;
            view = &views_[name];
            if (!(words >> view->x >> view->y >> view->width >> view->height))
                throw std::runtime_error("views: " + line);
        } else if (!view) {
            throw std::runtime_error("views: begins without a view");
        } else if (word == "like" || word == "unmarked") {
            words >> name;
            // Works on a copy, since view->lines may be the same vector and would grow during the
            // loop. The named view must begin earlier in the file, otherwise at() throws, and only
            // the lines it has so far are taken.
            for (const std::string& copied : std::vector(views_.at(name).lines))
                if (word == "like" || (copied.find("mark ") == copied.npos && copied.find("picture ") == copied.npos))
                    view->lines.push_back(copied);
        } else {
            view->lines.push_back(line);
        }
    }
}

Picture Views::paint(const std::string& name, int width, int height) const
{
    // Checked first, so that the error names the view.
    if (!views_.contains(name)) throw std::runtime_error("no view is named " + name);
    const View& view = views_.at(name);
    Picture screen(kScreenWidth, kScreenHeight);
    for (const std::string& line : view.lines) draw(line, screen);
    return resized(cropped(screen, view.x, view.y, view.width, view.height), width, height);
}

void Views::draw(const std::string& line, Picture& screen) const
{
    std::istringstream words(line);
    std::string word, name;
    int x = 0, y = 0, width = 0, height = 0, number = 0;
    words >> word;
    if (word == "picture") {
        words >> name >> x >> y;
        lay_over(grounds_.at(name), x, y, screen);
    } else if (word == "window") {
        words >> name >> x >> y >> width >> height;
        draw_window(name, x, y, width, height, screen);
    } else if (word == "pattern") {
        int percent = 100;
        words >> number >> x >> y >> percent;
        if (!patterns_.contains(number)) throw std::runtime_error("views: " + line);
        const Picture& pattern = patterns_.at(number);
        draw_pattern(number, x, y, pattern.width * percent / 100, pattern.height * percent / 100, screen);
        // The percentage may be left out: the last read then fails and leaves 100, and clearing
        // the stream lets the line pass the check at the end.
        words.clear();
    } else if (word == "number") {
        words >> number >> x >> y;
        // Goes from the last digit to the left in steps of 10 pixels; the digits 0 to 9 are the
        // patterns 569 to 578. For 120 it lays 569 at x, 571 at x - 10 and 570 at x - 20.
        for (; number > 0; number /= 10, x -= 10) lay_over(patterns_.at(569 + number % 10), x, y, screen);
    } else if (word == "gauge") {
        words >> x >> y >> width >> number;
        draw_pattern(914, x, y, width, 12, screen);
        // The filling lies one pixel inside the frame: width 102 at 50 percent gives 100 * 50 /
        // 100 = 50 pixels. At 0 percent draw_pattern draws nothing.
        draw_pattern(913, x + 1, y + 1, (width - 2) * number / 100, 10, screen);
    } else if (word == "line") {
        words >> x >> y >> width;
        draw_pattern(921, x, y, width, 3, screen);
    } else if (word == "text") {
        std::string text;
        words >> x >> y >> number >> name;
        // Takes the rest of the line with its inner blanks; std::ws drops those before it.
        std::getline(words >> std::ws, text);
        words.clear();
        draw_text(x, y, number, name, text, screen);
    } else if (word == "drawing") {
        words >> x >> y;
        // The rest of the line has the form of a manifest line; only the first width and height
        // count here.
        const Entry entry = read_picture(words);
        words.clear();
        lay_over(drawings_.draw(entry.drawing, entry.columns[0], entry.rows[0], entry.parameters), x, y, screen);
    } else if (word == "mark") {
        words >> number >> x >> y;
        lay_over(drawings_.draw("mark", 64, 64, {{"text", std::to_string(number)}}), x, y, screen);
    } else {
        throw std::runtime_error("views: " + line);
    }
    // Commands that do not clear the stream end here if a value was missing or no number.
    if (!words) throw std::runtime_error("views: " + line);
}

void Views::draw_window(const std::string& kind, int x, int y, int width, int height, Picture& screen) const
{
    // The first of nine patterns in a row, and the side of a corner in pixels.
    struct Frame {
        int first, corner;
    };
    static const std::map<std::string, Frame> frames{{"main", {898, 40}},    {"message", {869, 20}},
                                                     {"card", {994, 20}},    {"button", {860, 25}},
                                                     {"heading", {975, 10}}, {"sunk", {878, 10}}};
    if (const auto frame = frames.find(kind); frame != frames.end())
        return draw_nine(frame->second.first, frame->second.corner, x, y, width, height, screen);
    if (kind == "bar" || kind == "chosen-bar") {
        const int first = kind == "bar" ? 721 : 724;
        // The ends keep their 30 pixels and the middle stretches: a bar of 200 has a middle of
        // 140.
        draw_pattern(first + 1, x + 30, y, width - 60, 36, screen);
        draw_pattern(first, x, y, 30, 36, screen);
        draw_pattern(first + 2, x + width - 30, y, 30, 36, screen);
        return;
    }
    if (kind != "story") throw std::runtime_error("views: no window is called " + kind);
    // The ground comes first, 4 pixels inside, so that the border pieces lie over its rim.
    draw_pattern(947, x + 4, y + 4, width - 8, height - 8, screen);
    draw_pattern(944, x, y, 50, 150, screen);
    draw_pattern(946, x + width - 50, y, 50, 150, screen);
    draw_pattern(945, x + 50, y, width - 100, 6, screen);
    draw_pattern(682, x + 50, y + height - 6, width - 100, 6, screen);
}

void Views::draw_nine(int first, int corner, int x, int y, int width, int height, Picture& screen) const
{
    // Corners keep their size, edges and middle stretch. For "message" at x = 0 with width 100 the
    // columns are 0, 20, 80 and 100, and the middle is pattern 869 + 3 + 1 = 873, 60 wide.
    const std::array<int, 4> columns{x, x + corner, x + width - corner, x + width};
    const std::array<int, 4> rows{y, y + corner, y + height - corner, y + height};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            draw_pattern(first + 3 * row + column, columns[column], rows[row], columns[column + 1] - columns[column],
                         rows[row + 1] - rows[row], screen);
}

void Views::draw_pattern(int number, int x, int y, int width, int height, Picture& screen) const
{
    // Callers rely on this test: a window just two corners wide has a middle of width 0, and
    // narrower ones a negative one.
    if (width > 0 && height > 0) lay_over(resized(patterns_.at(number), width, height), x, y, screen);
}

void Views::draw_text(int x, int y, int size, const std::string& colour, const std::string& text, Picture& screen) const
{
    const Parameters parameters{{"text", without_blanks(text)}, {"size", std::to_string(size)}, {"colour", colour}};
    // Room for the words, one size for each byte rather than letter, up to the right edge of the
    // screen. Ten bytes of size 20 get 200 pixels, but only 60 at x = 900.
    const int width = std::min(int(text.size()) * size, kScreenWidth - x);
    const bool dark = colour == "ink" || colour.starts_with("earth");
    lay_over(drawings_.draw(dark ? "plain-words" : "outlined-words", width, size * 5 / 4, parameters), x, y, screen);
}
