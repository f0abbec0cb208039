/*
 * Walks the game's tables, builds the file names they lead to and notes those the data set lacks.
 * One Search is made per run; it reads the places of the world map first, then each table is
 * passed through its methods, which add a line to a shared list when something is absent. Most
 * checks only look up a name among the assets, but cuts are also counted and the signs of fields
 * are compared with the world map. The list keeps the order of the tables and may name a file
 * twice if two users need it.
 */
#include "wanted.h"

#include "core/text.h"
#include "data/battle_places.h"
#include "data/dolls.h"
#include "data/enemies.h"
#include "data/fields.h"
#include "data/pictures.h"
#include "data/sounds.h"

#include <fstream>

namespace fs = std::filesystem;

namespace {

// Cuts are lines of "x y width height".
int lines_of(const fs::path& file)
{
    std::ifstream in(file);
    int lines = 0;
    for (std::string line; std::getline(in, line);) lines += !line.empty();
    return lines;
}

class Search {
public:
    explicit Search(const DataSet& set) : set_(set) {}

    void file(const std::string& name, const std::string& who)
    {
        if (!set_.assets.contains(name)) missing.push_back(name + " for " + who);
    }

    void system_picture(const SystemPicture& picture)
    {
        if (picture.number < 0) return; // the screen chooses among several
        const std::string name = std::string(picture.set) + '_' + zero_fill(picture.number, 3);
        file(name + ".png", "the interface");
        const auto cuts = set_.assets.find(name + ".cuts");
        // An absent cuts file counts as 0 patterns, so a picture that needs none passes without
        // one. Surplus lines are accepted; 9 lines for 12 patterns are reported as "9 of 12".
        if (const int found = cuts == set_.assets.end() ? 0 : lines_of(cuts->second); found < picture.patterns)
            missing.push_back(name + ".cuts has " + std::to_string(found) + " of " + std::to_string(picture.patterns) +
                              " patterns");
    }

    void map(const MapFiles& map, const std::string& who)
    {
        for (int layer = 0; layer < int(MapLayer::count); ++layer)
            if (const std::string name = map_layer_file(map, MapLayer(layer)); !name.empty())
                file(name + ".bytes", who);
        // An empty name means that the map has no such sheet, so neither it nor its bumps are
        // asked for. The attributes below get no such test: they are expected of each map.
        for (const MapSheet sheet : {MapSheet::ground, MapSheet::overlay, MapSheet::mini_map, MapSheet::canopy}) {
            const std::string name = map_sheet_file(map, sheet);
            if (name.empty()) continue;
            file(name + ".png", who);
            if (sheet != MapSheet::mini_map) file(name + "_n.png", who); // its bumps, for high quality
        }
        file(map_sheet_file(map, MapSheet::attributes) + ".bytes", who);
    }

    // Who comes out of a field stands on its sign on the map of the world.
    void place_on_the_world(MapCell cell, const std::string& who)
    {
        if (cell.x == off_the_map) return;
        // The far edges are exclusive: a place at x 10 with width 3 holds cells 10, 11 and 12.
        for (const Place& place : world_)
            if (cell.x >= place.x && cell.x < place.x + place.width && cell.y >= place.y &&
                cell.y < place.y + place.height)
                return;
        missing.push_back("a place on the world map at " + std::to_string(cell.x) + ", " + std::to_string(cell.y) +
                          " for " + who);
    }

    std::vector<std::string> missing;

private:
    struct Place {
        std::string name;
        int x, y, width, height;
    };
    static std::vector<Place> places_of(const fs::path& file)
    {
        std::ifstream in(file);
        std::vector<Place> places;
        // Reading stops at the first record that does not parse, so later places are lost too, and
        // a name must not contain spaces.
        for (Place place; in >> place.name >> place.x >> place.y >> place.width >> place.height;)
            places.push_back(place);
        return places;
    }

    const DataSet& set_;
    // Must stay below set_, because members are initialised in the order of declaration and this
    // one reads set_.
    const std::vector<Place> world_ = places_of(set_.places.at("w_map.places"));
};

}

std::vector<std::string> missing_files(const DataSet& set)
{
    Search search(set);
    for (const SystemPicture& picture : system_pictures) search.system_picture(picture);
    for (const SystemTexture& texture : texture_tbl) search.file(std::string(texture.name) + ".png", "the controls");
    int script = 0; // the first one belongs to all maps
    for (const Field& field : fields) {
        // Uses the number before it is raised below: the first field is reported as field 0 but
        // asks for mstr_001. The scripts are thus tied to the order of the fields.
        const std::string who = utf8(field.name) + ", field " + std::to_string(script);
        search.map(field.files, who);
        search.file("mstr_" + zero_fill(++script, 3) + ".bytes", who);
        search.place_on_the_world(field.travel.sign, who);
        for (const MapFiles& place : field.more_places) search.map(place, who);
    }
    for (const MapFileSwap& later : mapLoadFileChgTbl) search.map(later.files, "the story");
    for (int sound = 0; sound < sound_count; ++sound)
        if (const std::string name = sound_name(sound); !name.empty()) search.file(name + ".ogg", "the sounds");
    // The name and data tables share one index, and a monster without a name is skipped. Model 7
    // in colour 2 needs mon/mon07.glb and mon/texture/mon07p2.png.
    for (int monster = 0; monster < monster_count; ++monster) {
        if (monster_name_tbl[monster].empty()) continue;
        const Monster& looks = monster_dat_tbl2[monster];
        const std::string name = "mon" + zero_fill(looks.model(), 2), who = "monster " + std::to_string(monster);
        search.file("mon/" + name + ".glb", who);
        search.file("mon/texture/" + name + 'p' + std::to_string(looks.colour()) + ".png", who);
    }
    for (int hero = 0; hero < 4; ++hero) search.file("chr/cha0" + std::to_string(hero) + "0.glb", "the heroes");
    for (int doll = 0; doll < int(hitogataNameTbl.size()); ++doll)
        search.file("hitogata/hitogata" + zero_fill(doll, 2) + ".glb", "the summoned dolls");
    for (int place = 0; place < backgrounds; ++place)
        search.file("bg_map/btbg" + zero_fill(place, 2) + ".glb", "the battles");
    // These names are written out here because none of the tables above leads to them.
    for (const char* name :
         {"sjis.bytes", "set1_023.bytes", "set1_054.png", "set1_054.cuts", "font/PixelMplusRegular_0.ttf",
          "LayoutData.toml", "logo_obj.glb", "chr/S.glb", "efe/work.toml", "efe/sprays.toml", "efe/families.toml"})
        search.file(name, "the start");
    return search.missing;
}
