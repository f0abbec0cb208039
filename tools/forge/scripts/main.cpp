// Turns the scripts of the maps into the files that the game reads.
//
//     forge-scripts content/scripts OUTPUT_FOLDER TERRAIN_FOLDER...
#include "assembler.h"
#include "field.h"

#include "data/figures.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>

namespace fs = std::filesystem;

namespace {

constexpr std::size_t script_bytes = 280000;

void write_script(const fs::path& folder, int number, const std::string& bytes)
{
    // Pads to three digits: 7 becomes 1007 and then mstr_007. Numbers must stay below 1000.
    const fs::path path = folder / ("mstr_" + std::to_string(1000 + number).substr(1));
    std::ofstream out(path, std::ios::binary);
    // Flushing first lets a failed write show in this test, where it would go unseen when the file
    // closes.
    if (!out.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush())
        throw std::runtime_error("cannot write " + path.string());
}

// A map's own script, and those of the same name in the folders beside it: side quests, what comes after the story.
std::vector<std::string> files_for(const fs::path& sources, const fs::path& own)
{
    std::vector<std::string> files;
    for (const auto& folder : fs::directory_iterator(sources))
        if (folder.is_directory() && fs::exists(folder.path() / own.filename()))
            files.push_back(folder.path() / own.filename());
    // A directory is listed in no certain order, so the others are sorted to make the result the
    // same each time. The map's own file is put in front after that, or the sorting could move it.
    std::ranges::sort(files);
    files.insert(files.begin(), own);
    return files;
}

// Reads places before scripts, since each script is checked against them. All maps are read before
// main compiles one, because an exit looks up its arrival in the world.
World read_world(const fs::path& sources, const std::vector<fs::path>& terrain, const Lexicon& lexicon)
{
    World world{.maps = {}, .places = {}, .names = {}, .lexicon = lexicon, .entry_events = {}};
    world.entry_events = read_numbers(sources / "events");
    for (const fs::path& folder : terrain)
        for (const auto& file : fs::directory_iterator(folder))
            if (file.path().extension() == ".places") world.places[file.path().stem()] = read_places(file.path());
    for (const auto& file : fs::directory_iterator(sources)) {
        if (file.path().extension() != ".script") continue;
        MapScript script = read_map_script(files_for(sources, file.path()), lexicon);
        if (!world.places.contains(script.map)) throw fault_in(script, 1, "no map \"" + script.map + "\"");
        if (!world.names.emplace(script.field, script.name).second)
            throw fault_in(script, 1, "another script is for the same field");
        // The script gives up its content here, so the checks that use it come first.
        world.maps[script.name] = std::move(script);
    }
    return world;
}

}

// People and things, then the figures of the story, which count on from there.
static Numbers read_looks(const fs::path& sources)
{
    Numbers looks = read_numbers(sources / "looks");
    std::ifstream in(sources / "figures");
    if (!in) throw std::runtime_error((sources / "figures").string() + ": cannot be read");
    // Each line that is not empty takes the next number, so a new line in the middle shifts the
    // numbers of those below it.
    int next = first_story_figure;
    for (std::string line; std::getline(in, line);)
        if (const std::vector<std::string> words = words_of(line); !words.empty()) looks[words[0]] = next++;
    return looks;
}

int main(int count, char** words)
{
    if (count < 4) {
        std::cerr << "usage: forge-scripts content/scripts OUTPUT_FOLDER TERRAIN_FOLDER...\n";
        return 2;
    }
    try {
        const fs::path sources = words[1], output = words[2];
        const Lexicon lexicon{read_numbers(sources / "flags"), read_looks(sources),
                              read_numbers(sources / "pictures")};
        const World world = read_world(sources, {words + 3, words + count}, lexicon);
        const std::string common = assemble(sources / "common");
        write_script(output, 0, common);
        for (const auto& [name, script] : world.maps) {
            const std::string bytes = compile_map(script, world);
            // The limit holds for the common script and one map together, not for all maps. Files
            // written before a map fails stay in the folder.
            if (common.size() + bytes.size() > script_bytes) throw fault_in(script, 1, "the script is too long");
            // The common script is file 0, so a map's file is its field plus one: field 12 goes to
            // mstr_013.
            write_script(output, script.field + 1, bytes);
        }
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << '\n';
        return 1;
    }
}
