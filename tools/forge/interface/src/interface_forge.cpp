// Makes every file of the interface: interface-forge SOURCES OUTPUT [OUTPUT OF THE CHARACTER AND CREATURE FORGE ...]

#include "logo_model.hpp"
#include "parallel.hpp"
#include "sheet.hpp"
#include "text_files.hpp"
#include "title_landscape.hpp"
#include "world_picture.hpp"

#include <fstream>
#include <iostream>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

namespace {

// One line for each picture without patterns: name, size, drawing, parameters.
void draw_pictures(const fs::path& list, const Drawings& drawings, const fs::path& output)
{
    std::ifstream file(list);
    if (!file)
        throw std::runtime_error("cannot read " + list.string());
    std::vector<std::pair<std::string, Entry>> pictures;
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        std::string name;
        if (words >> name)
            pictures.emplace_back(name, read_picture(words));
    }
    in_parallel(int(pictures.size()), [&](int i) {
        const auto& [name, entry] = pictures[i];
        write_png(drawings.draw(entry.drawing, entry.columns[0], entry.rows[0], entry.parameters),
                  output / (name + ".png"));
    });
}

}  // namespace

int main(int argument_count, char** arguments)
try {
    if (argument_count < 3) {
        std::cerr << "usage: interface-forge SOURCES OUTPUT [FOLDER OF PICTURES ...]\n";
        return 2;
    }
    const fs::path sources = arguments[1], output = arguments[2];
    fs::create_directories(output);
    const Palette palette(sources / "palette");
    const PicturesOfOthers others({arguments + 3, arguments + argument_count});
    const Drawings drawings(sources / "art", palette, others);

    std::set<fs::path> sheets;
    for (const auto& entry : fs::directory_iterator(sources))
        if (entry.path().extension() == ".sheet")
            sheets.insert(entry.path());
    for (const fs::path& sheet : sheets)
        write_sheet(Manifest(sheet), drawings, output / sheet.stem());

    draw_pictures(sources / "pictures", drawings, output);
    write_png(mirrored(paint_title_landscape(palette)), output / "set_003.png");
    const Picture world = paint_world(sources / "../terrain/maps/w_map.map", palette);
    for (const char* name : {"set_026.png", "set_027.png"})  // early and late in the story
        write_png(world, output / name);
    write_logo_model(drawings, output / "logo_obj.glb");
    write_font(output / "font");
    write_code_table(output / "sjis");
    if (fs::exists(sources / "LayoutData.toml"))
        fs::copy_file(sources / "LayoutData.toml", output / "LayoutData.toml", fs::copy_options::overwrite_existing);
} catch (const std::exception& error) {
    std::cerr << "interface-forge: " << error.what() << '\n';
    return 1;
}
