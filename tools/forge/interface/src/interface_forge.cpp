// Makes every file of the interface: interface-forge SOURCES OUTPUT [OUTPUT OF THE CHARACTER AND CREATURE FORGE ...]

#include "logo_model.h"
#include "parallel.h"
#include "portraits.h"
#include "sheet.h"
#include "text_files.h"
#include "title_landscape.h"
#include "views.h"
#include "world_picture.h"

#include <fstream>
#include <iostream>
#include <sstream>

namespace fs = std::filesystem;

namespace {

// One line for each picture without patterns: name, size, drawing, parameters.
void draw_pictures(const fs::path& list, const Painter& paint, const fs::path& output)
{
    std::ifstream file(list);
    if (!file) throw std::runtime_error("cannot read " + list.string());
    std::vector<std::pair<std::string, Entry>> pictures;
    for (std::string line; std::getline(file, line);) {
        // Without a '#', find returns npos and substr keeps the whole line; a line that starts
        // with '#' becomes empty, yields no name and is skipped.
        std::istringstream words(line.substr(0, line.find('#')));
        std::string name;
        if (words >> name) pictures.emplace_back(name, read_picture(words));
    }
    // The list is complete before the parallel part starts, so the tasks only read it. Names must
    // differ, since each task writes the file called after its entry.
    in_parallel(pictures.size(), [&](std::size_t i) {
        const auto& [name, entry] = pictures[i];
        write_png(paint(entry, entry.columns[0], entry.rows[0]), output / (name + ".png"));
    });
}

// Sheets that show whole screens need the patterns of all others.
void draw_sheets(const fs::path& sources, const Drawings& drawings, const Picture& landscape, const fs::path& output)
{
    // Maps keyed by file stem put the sheets in name order, whatever order the directory iterator
    // gives, so patterns passes through them in a fixed sequence.
    std::map<fs::path, Manifest> plain, with_views;
    for (const auto& entry : fs::directory_iterator(sources))
        if (entry.path().extension() == ".sheet") {
            Manifest manifest(entry.path());
            (manifest.has_views() ? with_views : plain).emplace(entry.path().stem(), std::move(manifest));
        }
    const Painter draw = [&](const Entry& entry, int width, int height) {
        return drawings.draw(entry.drawing, width, height, entry.parameters);
    };
    Patterns patterns;
    for (const auto& [name, manifest] : plain) write_sheet(manifest, draw, patterns, output / name);

    // The menu's ground is laid in two overlapping pieces 693 wide. The second starts at x = 480
    // and its shift is lower by the same 480 (-213 - 480 = -693). It would reach to 1173, so
    // lay_over has to cope with a piece that passes the 960 edge.
    const Picture cloth = drawings.draw("menu-ground", 693, 740, {{"shift", "-213"}});
    Picture menu(960, 740);
    lay_over(cloth, 0, 0, menu);
    lay_over(drawings.draw("menu-ground", 693, 740, {{"shift", "-693"}}), 480, 0, menu);
    const Views views(sources / "views", drawings, patterns, {{"menu", menu}, {"field", landscape}});
    // An entry whose drawing is "view" must carry the parameter "of"; at() throws without it.
    // Everything else goes to draw, so this painter serves mixed lists too.
    const Painter paint = [&](const Entry& entry, int width, int height) {
        return entry.drawing == "view" ? views.paint(entry.parameters.at("of"), width, height)
                                       : draw(entry, width, height);
    };
    for (const auto& [name, manifest] : with_views) write_sheet(manifest, paint, patterns, output / name);
    draw_pictures(sources / "pictures", paint, output);
}

} // namespace

// The try block spans the whole body: a standard exception from any step ends in the handler with
// exit code 1, while too few arguments give 2.
int main(int argument_count, char** arguments)
try {
    if (argument_count < 3) {
        std::cerr << "usage: interface-forge SOURCES OUTPUT [FOLDER OF PICTURES ...]\n";
        return 2;
    }
    const fs::path sources = arguments[1], output = arguments[2];
    fs::create_directories(output);
    // Drawings keeps references to the palette and to others, so both must be declared before it
    // and outlive it.
    const Palette palette(sources / "palette");
    // With exactly three arguments this range is empty: no folders of other pictures.
    const PicturesOfOthers others({arguments + 3, arguments + argument_count});
    const Drawings drawings(sources / "art", palette, others);

    const Picture landscape = mirrored(paint_title_landscape(palette));
    write_png(landscape, output / "set_003.png");
    draw_sheets(sources, drawings, landscape, output);

    write_portraits(sources / "portraits", others, output);
    const Picture world = paint_world(sources / "../terrain/maps/w_map.map", palette);
    for (const char* name : {"set_026.png", "set_027.png"}) // early and late in the story
        write_png(world, output / name);
    write_logo_model(drawings, output / "logo_obj.glb");
    write_font(output / "font");
    write_code_table(output / "sjis");
    // Without overwrite_existing a second run into the same folder would throw here.
    for (const char* name : {"LayoutData.toml", "set1_150"}) // the layout of the screens, the date of the data
        fs::copy_file(sources / name, output / name, fs::copy_options::overwrite_existing);
} catch (const std::exception& error) {
    std::cerr << "interface-forge: " << error.what() << '\n';
    return 1;
}
