// Shows what a figure can do: a row for each of its clips, from left to right as time passes.
//   review-motions MODEL.glb PICTURE [TURN [CLIP...]]
#include "stage.h"

#include <algorithm>
#include <cairo.h>
#include <fstream>
#include <iostream>

namespace {

// A strip of 4 pixels lies above each row, so rows are 154 pixels apart while a page is 10 x 150 =
// 1500 pixels wide.
constexpr int cell = 150, moments = 10, label = 16;

// Cairo renders the text as mere coverage, which becomes the alpha of one dark colour before the
// strip is laid over the page. Text is cut off beyond 150 by 16 pixels.
void write(Image& page, const std::string& text, int x, int y)
{
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, cell, label);
    cairo_t* pen = cairo_create(surface);
    cairo_set_font_size(pen, 12);
    cairo_move_to(pen, 3, 12);
    cairo_show_text(pen, text.c_str());
    // Cairo must finish its pending drawing before the bytes are read directly.
    cairo_surface_flush(surface);
    Image written(cell, label);
    // Lines of the surface are padded to whole words, 152 bytes for 150 pixels, hence the stride
    // instead of the width.
    for (int v = 0; v < label; ++v)
        for (int u = 0; u < cell; ++u)
            written.at(u, v) = {40, 24, 40,
                                cairo_image_surface_get_data(surface)[v * cairo_image_surface_get_stride(surface) + u]};
    page.draw(written, x, y);
    cairo_destroy(pen);
    cairo_surface_destroy(surface);
}

} // namespace

int main(int count, char** words)
try {
    if (count < 3) {
        std::cerr << "usage: review-motions MODEL.glb PICTURE [TURN [CLIP...]]\n";
        return 2;
    }
    std::ifstream file(words[1], std::ios::binary);
    const GlbFigure figure = read_glb(std::vector<uint8_t>{std::istreambuf_iterator<char>(file), {}});
    const float turn = count > 3 ? std::stof(words[3]) : 0;
    std::vector<GlbFigure::Clip> clips;
    // Clips keep the order of the model, not that of the command line; a name that the model lacks
    // adds no row.
    for (const GlbFigure::Clip& clip : figure.clips)
        if (count < 5 || std::find(words + 4, words + count, clip.name) != words + count) clips.push_back(clip);
    const auto [low, high] = figure.bounds("idle", 0, turn);
    // The figure may fill 0.68 x 150 = 102 pixels either way. One 2 units high and 1 wide gets
    // min(51, 102) = 51 pixels to the unit. Measuring just the start of idle gives the rows one
    // common scale.
    const float scale = std::min(0.68f * cell / high.y, 0.68f * cell / (high.x - low.x));
    Image page(cell * moments, (cell + 4) * int(clips.size()));
    for (int y = 0; y < page.height; ++y)
        for (int x = 0; x < page.width; ++x)
            page.at(x, y) = y % (cell + 4) < 4 ? Image::Pixel{120, 140, 130, 255} : Image::Pixel{201, 216, 192, 255};
    for (int row = 0; row < int(clips.size()); ++row) {
        const GlbFigure::Clip& clip = clips[size_t(row)];
        for (int i = 0; i < moments; ++i) {
            Stage stage(cell, cell, scale, {cell * 0.5f, cell * 0.86f}, 12, 1.3f);
            // Dividing by 9 puts the first picture at 0 and the tenth exactly at the end of the
            // clip.
            stage.draw(figure, clip.name, clip.seconds * float(i) / (moments - 1), {0, 0, 0}, turn);
            page.draw(stage.picture(), i * cell, row * (cell + 4) + 4);
        }
        // Drawn after the row's pictures, so that the text lies on top of them.
        write(page, clip.name + " " + std::to_string(clip.seconds).substr(0, 4), 0, row * (cell + 4) + 4);
    }
    save_png(page, words[2]);
} catch (const std::exception& error) {
    std::cerr << "review-motions: " << error.what() << '\n';
    return 1;
}
