// Makes every file of the interface: forge-interface SOURCES OUTPUT [OUTPUT OF THE CHARACTER AND CREATURE FORGE ...]

#include "logo_model.h"
#include "parallel.h"
#include "portraits.h"
#include "sheet.h"
#include "text_files.h"
#include "title_landscape.h"
#include "views.h"
#include "world_picture.h"

#include <algorithm>
#include <fstream>
#include <future>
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
        // Cuts off the remark before reading; blank lines and pure remarks then give no name and
        // are left out.
        std::istringstream words(line.substr(0, line.find('#')));
        std::string name;
        if (words >> name) pictures.emplace_back(name, read_picture(words));
    }
    // paint is called from several threads at once here, so whatever it reaches must bear
    // simultaneous use.
    in_parallel(pictures.size(), [&](std::size_t i) {
        const auto& [name, entry] = pictures[i];
        write_png(paint(entry, entry.columns[0], entry.rows[0]), output / (name + ".png"));
    });
}

// Sheets that show whole screens need the patterns of all others.
void draw_sheets(const fs::path& sources, const Drawings& drawings, const std::shared_future<Picture>& landscape,
                 const fs::path& output)
{
    using Sheets = std::vector<std::pair<fs::path, Manifest>>;
    Sheets plain, with_views;
    for (const auto& entry : fs::directory_iterator(sources))
        if (entry.path().extension() == ".sheet") {
            Manifest manifest(entry.path());
            (manifest.has_views() ? with_views : plain).emplace_back(entry.path().stem(), std::move(manifest));
        }
    // A directory iterator promises no order. Sorting by stem makes "later sheet" mean the same on
    // every run, which the merging below depends on.
    for (Sheets* sheets : {&plain, &with_views})
        std::ranges::sort(*sheets, {}, [](const auto& sheet) { return sheet.first; });
    const Painter draw = [&](const Entry& entry, int width, int height) {
        return drawings.draw(entry.drawing, width, height, entry.parameters);
    };
    // Writes the sheets in parallel and returns their joined patterns. The slots exist beforehand
    // and each task fills only its own, so no lock is needed and the finishing order has no
    // effect.
    const auto write_all = [&](const Sheets& sheets, const Painter& painter) {
        std::vector<Patterns> parts(sheets.size());
        in_parallel(sheets.size(), [&](std::size_t i) {
            parts[i] = write_sheet(sheets[i].second, painter, output / sheets[i].first);
        });
        Patterns all;
        // merge leaves an entry that is already there, so going backwards lets the last sheet win:
        // if sheets a and b both hold p, b is merged first and the p of a stays behind.
        for (auto part = parts.rbegin(); part != parts.rend(); ++part) all.merge(*part); // of two the later sheet's counts
        return all;
    };
    const Patterns patterns = write_all(plain, draw);

    // The two pieces of ground lie 480 apart, and their shifts differ by the same 480 (-213 and
    // -693). They overlap from x = 480 to 692.
    const Picture cloth = drawings.draw("menu-ground", 693, 740, {{"shift", "-213"}});
    Picture menu(960, 740);
    lay_over(cloth, 0, 0, menu);
    lay_over(drawings.draw("menu-ground", 693, 740, {{"shift", "-693"}}), 480, 0, menu);
    // get() blocks until the landscape is painted and rethrows what its task threw. The plain
    // sheets are written before this, so they don't wait for it.
    const Views views(sources / "views", drawings, patterns, {{"menu", menu}, {"field", landscape.get()}});
    const Painter paint = [&](const Entry& entry, int width, int height) {
        return entry.drawing == "view" ? views.paint(entry.parameters.at("of"), width, height)
                                       : draw(entry, width, height);
    };
    // The returned patterns are dropped: views was built from those of the plain sheets alone, so
    // a view can't count on patterns of a sheet that has views itself.
    write_all(with_views, paint);
    draw_pictures(sources / "pictures", paint, output);
}

} // namespace

// Shared inputs are built first, then independent outputs run as tasks beside the sheets. Exit
// codes are 2 for too few arguments and 1 for a standard exception.
int main(int argument_count, char** arguments)
try {
    if (argument_count < 3) {
        std::cerr << "usage: forge-interface SOURCES OUTPUT [FOLDER OF PICTURES ...]\n";
        return 2;
    }
    const fs::path sources = arguments[1], output = arguments[2];
    fs::create_directories(output);
    const Palette palette(sources / "palette");
    const PicturesOfOthers others({arguments + 3, arguments + argument_count});
    const Drawings drawings(sources / "art", palette, others);

    // These wait for nobody.
    const std::shared_future<Picture> landscape = std::async(std::launch::async, [&] {
        // The people are mirrored before they go in and again with the finished painting, so they
        // come out the way round they were found, while the landscape is turned.
        Picture painted = mirrored(paint_title_landscape(palette, mirrored(others.find("title-people.png"))));
        write_png(painted, output / "set_003.png");
        return painted;
    });
    // The tasks capture locals by reference. Futures from std::async wait in their destructors,
    // and these are declared after the palette and others, so even when an exception leaves the
    // block the tasks end before what they use is destroyed.
    std::future<void> apart[] = {
        std::async(std::launch::async, [&] { write_portraits(sources / "portraits", others, output); }),
        std::async(std::launch::async,
                   [&] {
                       const Picture world = paint_world(sources / "../terrain/maps/w_map.map", palette);
                       for (const char* name : {"set_026.png", "set_027.png"}) // early and late in the story
                           write_png(world, output / name);
                   }),
        std::async(std::launch::async, [&] { write_font(output / "font"); })};

    // Runs on the main thread while the tasks are working; others and palette are shared with them
    // and must only be read.
    draw_sheets(sources, drawings, landscape, output);
    write_logo_model(drawings, output / "logo_obj.glb");
    write_code_table(output / "sjis");
    // get() passes on a task's exception to the handler. The destructors alone would wait but lose
    // the error, and the program would report success.
    for (std::future<void>& done : apart) done.get();
    for (const char* name : {"LayoutData.toml", "set1_150"}) // the layout of the screens, the date of the data
        fs::copy_file(sources / name, output / name, fs::copy_options::overwrite_existing);
} catch (const std::exception& error) {
    std::cerr << "forge-interface: " << error.what() << '\n';
    return 1;
}
