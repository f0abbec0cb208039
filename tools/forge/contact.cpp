// Lays every picture and figure of the data set side by side, to look them over.
#include "glb_reader.h"
#include "image.h"
#include "parallel.h"
#include "stage.h"

#include <algorithm>
#include <cairo.h>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>

namespace fs = std::filesystem;

namespace {

// `name` also becomes the file name of the page.
struct Page {
    const char *name, *begins, *ends; // pictures whose name begins and ends so
    // Side of the square for one picture, in pixels.
    int cell;
};

// A picture goes to the first page that wants it.
constexpr Page pages[] = {
    {"monsters", "mon/mon", ".glb", 200},
    {"faces", "mon/face/", ".png", 84},
    {"textures", "mon/texture/", "p0.png", 100},
    {"heroes", "chr/", ".glb", 300},
    {"dolls", "hitogata/", ".glb", 240},
    {"maps", "", "_mini.png", 240},
    {"parts", "", "_png.png", 500},
    {"sheets", "set_", ".png", 380},
    {"more-sheets", "set1_0", ".png", 380},
    {"explanations", "set1_1", ".png", 380},
    {"controls", "", ".png", 256},
};
// Height of the strip for the name above each picture, and width of a whole page.
constexpr int label = 14, width = 2000;

Image model_picture(const fs::path& path, int cell)
{
    std::ifstream in(path, std::ios::binary);
    const std::vector<std::uint8_t> bytes{std::istreambuf_iterator<char>(in), {}};
    const GlbFigure figure = read_glb(bytes);
    // bounds() and draw() must get the same movement, moment and turn, or the figure is measured
    // differently from how it is drawn.
    const auto [low, high] = figure.bounds("idle", 0.3f, -28);
    // The tighter of height and width decides: in a cell of 200, a figure 1.55 high and 2 wide
    // gets 85 from its height and about 91.5 from its width, so 85. The added amounts also keep a
    // flat figure from a division by zero.
    const float scale = std::min(0.85f * cell / (high.y + 0.45f), 0.92f * cell / (high.x - low.x + 0.01f));
    // Shifts the origin sideways so that the middle of the bounds falls on the middle of the cell.
    Stage stage(cell, cell, scale, {cell / 2 - (low.x + high.x) / 2 * scale, cell * 0.88f}, 14, 1.5f);
    stage.draw(figure, "idle", 0.3f, {0, 0, 0}, -28);
    return stage.picture();
}

// As large as the cell allows, never larger than it is.
Image fitted(const Image& picture, int cell)
{
    // A picture of 400 x 100 in a cell of 200 gets a scale of 2 and becomes 200 x 50; a smaller
    // one keeps 1.
    const double scale = std::max({1.0, double(picture.width) / cell, double(picture.height) / cell});
    Image small(std::max(1, int(picture.width / scale)), std::max(1, int(picture.height / scale)));
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x) {
            const int left = int(x * scale), top = int(y * scale);
            // Covers at least one pixel and stays inside the picture, so the count below is never
            // 0.
            const int right = std::clamp(int((x + 1) * scale), left + 1, picture.width);
            const int bottom = std::clamp(int((y + 1) * scale), top + 1, picture.height);
            unsigned r = 0, g = 0, b = 0, a = 0;
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u) {
                    const Image::Pixel& p = picture.at(u, v);
                    // Colours are weighted by their alpha, so that transparent pixels do not tint
                    // the edges. The sums fit into 32 bits for up to about 66,000 source pixels
                    // per result.
                    r += p.r * p.a, g += p.g * p.a, b += p.b * p.a, a += p.a;
                }
            const unsigned count = unsigned((right - left) * (bottom - top));
            // Where all is transparent there is no colour to divide out, and the pixel stays as it
            // was created.
            if (a) small.at(x, y) = {uint8_t(r / a), uint8_t(g / a), uint8_t(b / a), uint8_t(a / count)};
        }
    return small;
}

void write_label(Image& page, const std::string& text, int x, int y, int cell)
{
    // This format holds only how much ink covers each pixel, which becomes the alpha below. Names
    // longer than the cell are cut off.
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, cell, label);
    cairo_t* pen = cairo_create(surface);
    cairo_select_font_face(pen, "sans-serif", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(pen, 10);
    cairo_move_to(pen, 1, 10);
    cairo_show_text(pen, text.c_str());
    // Cairo requires this before its pixels are read directly.
    cairo_surface_flush(surface);
    const unsigned char* ink = cairo_image_surface_get_data(surface);
    // Cairo may pad its rows, so a row can be longer than the cell.
    const int stride = cairo_image_surface_get_stride(surface);
    Image written(cell, label);
    for (int v = 0; v < label; ++v)
        for (int u = 0; u < cell; ++u) written.at(u, v) = {20, 20, 40, ink[v * stride + u]};
    page.draw(written, x, y);
    cairo_destroy(pen);
    cairo_surface_destroy(surface);
}

void write_page(const Page& wanted, const fs::path& assets, const std::vector<std::string>& names, const fs::path& path)
{
    // Rows are rounded up: a cell of 200 gives 9 columns, and 20 pictures need 3 rows.
    const int columns = width / (wanted.cell + 6), rows = (int(names.size()) + columns - 1) / columns;
    Image page(width, rows * (wanted.cell + label + 4));
    for (Image::Pixel& pixel : page.pixels) pixel = {168, 186, 178, 255};
    std::vector<Image> pictures(names.size(), Image(1, 1));
    // Each job fills only its own place in `pictures`. The page is shared, so it is drawn
    // afterwards on one thread.
    in_parallel(names.size(), [&](std::size_t i) {
        const fs::path file = assets / names[i];
        pictures[i] = names[i].ends_with(".glb") ? model_picture(file, wanted.cell)
                                                 : fitted(load_png(file.string()), wanted.cell);
    });
    for (int i = 0; i < int(names.size()); ++i) {
        const int x = i % columns * (wanted.cell + 6), y = i / columns * (wanted.cell + label + 4);
        write_label(page, names[i], x, y, wanted.cell);
        page.draw(pictures[i], x, y + label);
    }
    save_png(page, path.string());
}

}

int main(int count, char** words)
try {
    if (count != 2) {
        std::cerr << "usage: forge-contact DATA-SET\n";
        return 2;
    }
    const fs::path data = words[1], assets = data / "assets";
    std::vector<std::string> names;
    // Names relative to the assets folder are what the beginnings in `pages` are compared with.
    for (const auto& entry : fs::recursive_directory_iterator(assets))
        if (entry.is_regular_file()) names.push_back(fs::relative(entry.path(), assets).string());
    // Folders are listed in no fixed order; sorting gives the same pages each time.
    std::ranges::sort(names);
    fs::create_directories(data / "contact");
    for (const Page& page : pages) {
        std::vector<std::string> mine;
        // Taking a name out of the list keeps later pages from showing it again, so pages with
        // broad patterns must stand behind the narrow ones. Names that no page wants are left over
        // and not shown.
        std::erase_if(names, [&](const std::string& name) {
            const bool wanted = name.starts_with(page.begins) && name.ends_with(page.ends);
            if (wanted) mine.push_back(name);
            return wanted;
        });
        if (!mine.empty()) write_page(page, assets, mine, data / "contact" / (std::string(page.name) + ".png"));
    }
} catch (const std::exception& error) {
    std::cerr << "forge-contact: " << error.what() << '\n';
    return 1;
}
