/*
 * Gathers what the separate jobs have made into one data set and writes it to disk. lay_out only
 * fills two maps from target name to source file, so a later entry replaces an earlier one of the
 * same name. write_data_set then makes the two folders match these maps: it copies what has
 * changed and deletes what the maps do not name.
 */
#include "layout.h"

#include <cstdio>
#include <vector>

namespace fs = std::filesystem;

namespace {

// Passes the full path and the name relative to the folder. Use must not add or remove files there
// while the walk is going on.
template <class Use> void each_file(const fs::path& folder, Use use)
{
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) use(entry.path(), fs::relative(entry.path(), folder).string());
}

// Map pictures say in their name what they are; the other files of a map are plain data.
std::string map_file(const std::string& name)
{
    const bool picture = name.ends_with("_png") || name.ends_with("_png_n") || name.ends_with("_mini");
    return name + (picture ? ".png" : ".bytes");
}

void add_map_files(DataSet& set, const fs::path& folder)
{
    each_file(folder, [&](const fs::path& path, const std::string& name) {
        if (name.find('/') != name.npos) return; // notes for whoever reviews the maps
        if (name.ends_with(".places"))
            set.places[name] = path;
        else
            set.assets[map_file(name)] = path;
    });
}

void add_all(DataSet& set, const fs::path& folder, const std::string& into = "")
{
    each_file(folder, [&](const fs::path& path, const std::string& name) {
        // A file without an extension gets ".bytes": "sizes" below "mon/" becomes
        // "mon/sizes.bytes".
        set.assets[into + (fs::path(name).has_extension() ? name : name + ".bytes")] = path;
    });
}

// The heroes as battle figures, in the order of the party.
struct Hero {
    // The job that made the figure, and the beginning of its file name there.
    const char *made_by, *name;
};
constexpr Hero heroes[] = {
    {"characters", "arlo"}, {"companion", "bongo"}, {"characters", "liora"}, {"characters", "brenna"}};

constexpr std::pair<const char*, const char*> people_sheets[] = {
    {"companion", "set_002"},       {"figures-town", "set1_021"},   {"figures-spring", "set1_046"},
    {"figures-summer", "set1_047"}, {"figures-autumn", "set1_048"}, {"figures-winter", "set1_049"}};

void add_people(DataSet& set, const Made& made)
{
    for (const auto& [job, sheet] : people_sheets)
        set.assets[std::string(sheet) + ".png"] = made.at(job) / "sprites.png";
    // The place in the array is part of the name: hero 2 gets "chr/cha020.glb" from
    // "liora-battle.glb".
    for (std::size_t hero = 0; hero < std::size(heroes); ++hero)
        set.assets["chr/cha0" + std::to_string(hero) + "0.glb"] =
            made.at(heroes[hero].made_by) / (std::string(heroes[hero].name) + "-battle.glb");
}

bool same(const fs::path& a, const fs::path& b)
{
    // Compares size and time instead of contents, which is quick. This works because write_folder
    // gives a copy the time of its source.
    std::error_code missing;
    return fs::equivalent(a, b, missing) || (fs::file_size(a, missing) == fs::file_size(b, missing) &&
                                             fs::last_write_time(a, missing) == fs::last_write_time(b, missing));
}

bool write_folder(const std::map<std::string, fs::path>& files, const fs::path& folder)
{
    std::error_code trouble;
    for (const auto& [name, source] : files) {
        const fs::path target = folder / name;
        if (fs::exists(target) && same(source, target)) continue;
        fs::create_directories(target.parent_path());
        fs::copy_file(source, target, fs::copy_options::overwrite_existing, trouble);
        // Without this the copy would carry the time of copying, and the next run would copy it
        // again.
        if (!trouble) fs::last_write_time(target, fs::last_write_time(source), trouble);
        if (trouble) {
            std::fprintf(stderr, "%s: %s\n", target.c_str(), trouble.message().c_str());
            return false;
        }
    }
    // Whatever the map does not name is deleted, so the folder must hold nothing else worth
    // keeping. The paths are collected first, because removing files during the walk could upset
    // it. After a failed copy this step is not reached.
    std::vector<fs::path> left;
    each_file(folder, [&](const fs::path& path, const std::string& name) {
        if (!files.contains(name)) left.push_back(path);
    });
    for (const fs::path& path : left) fs::remove(path);
    return true;
}

}

DataSet lay_out(const Made& made, const fs::path& content)
{
    DataSet set;
    add_all(set, content / "texts");
    for (const auto& [name, folder] : made) {
        if (name.starts_with("terrain-"))
            add_map_files(set, folder);
        else if (name.starts_with("stage-"))
            add_all(set, folder, "bg_map/");
        else if (name == "creatures") {
            add_all(set, folder, "mon/");
            // The table of sizes came in with the other files of the folder; it moves to the name
            // below instead of appearing twice.
            set.assets.erase("mon/sizes.bytes");
            set.assets["BattleEnemyTable.bytes"] = folder / "sizes";
        }
    }
    add_people(set, made);
    const fs::path& dolls = made.at("dolls");
    add_all(set, dolls);
    // The same files enter a second time under another folder, beside their own names from the
    // line before.
    add_all(set, dolls / "hitogata", "hitogata_low/"); // they are light enough for every machine
    for (const char* name : {"sound", "effects", "monsters", "scripts", "stills", "on-maps",
                             "interface"}) // the last one's pictures are the finished ones
        add_all(set, made.at(name));
    return set;
}

bool write_data_set(const DataSet& set, const fs::path& assets, const fs::path& places)
{
    // Both must exist even for an empty set, since the walk over a missing folder throws.
    fs::create_directories(assets);
    fs::create_directories(places);
    // If the assets fail, the places stay as they are.
    return write_folder(set.assets, assets) && write_folder(set.places, places);
}
