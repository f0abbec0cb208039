// The dolls that skills summon, and the round shadow below whoever fights.
#include "bestiary.h"
#include "glb.h"
#include "model.h"
#include "parallel.h"
#include "sculptures.h"

#include "data/enemy_models.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>

namespace {

// The folder must exist already, and an older file is replaced. The stream is a temporary, so the
// file is closed when the statement ends.
void save(const std::vector<uint8_t>& model, const std::filesystem::path& path)
{
    std::ofstream(path, std::ios::binary)
        .write(reinterpret_cast<const char*>(model.data()), std::streamsize(model.size()));
}

// Stands upright, one unit wide; the game lays it down and stretches it.
std::vector<uint8_t> round_shadow()
{
    MeshData disc;
    constexpr int corners = 24;
    disc.add_vertex({0, 0, 0}, {0, 0, 1}, {0, 0});
    for (int i = 0; i < corners; ++i) {
        const float angle = 6.2831853f * float(i) / corners;
        disc.add_vertex({0.5f * std::sin(angle), 0.5f * std::cos(angle), 0}, {0, 0, 1}, {0, 0});
        // A fan of triangles around the centre, which is vertex 0. The remainder closes the
        // circle: for i = 23 the corners are 0, 24 and 1.
        for (const int corner : {0, 1 + i, 1 + (i + 1) % corners}) disc.indices.push_back(uint16_t(corner));
    }
    GlbWriter writer;
    return writer.finish(writer.add_node("S", glm::vec3(0), writer.add_mesh(disc, GlbMaterial::Shadow), {}),
                         Image(1, 1));
}

} // namespace

int main(int count, char** arguments)
try {
    if (count != 4) {
        std::cerr << "usage: forge-dolls PALETTE SOURCE-FOLDER OUTPUT-FOLDER\n";
        return 2;
    }
    const Bestiary dolls(arguments[1], arguments[2], "dolls");
    const std::filesystem::path output = arguments[3];
    for (const char* folder : {"hitogata", "chr"}) std::filesystem::create_directories(output / folder);
    save(round_shadow(), output / "chr/S.glb");
    // Each doll has its own creature and writes a file named after its number, so the threads stay
    // apart as long as the numbers differ.
    in_parallel(dolls.beasts.size(), [&](size_t i) {
        const Beast& doll = dolls.beasts[i];
        std::ostringstream name;
        // The width pads to two digits: doll 7 becomes hitogata07.
        name << "hitogata" << std::setw(2) << std::setfill('0') << doll.number;
        Creature creature = sculpt(doll.name);
        creature.acting.partner = true;
        // Drops any waiting posture that sculpt has set, so that a doll made from a chest or shell
        // does not start closed.
        creature.acting.closed.clear();
        const Image texture = creature.texture().painted(doll.coloured(0, dolls.palette));
        // Dolls whose number is in this table are turned the opposite way, with the same
        // enlargement.
        const bool mirrored = std::ranges::find(hanten_otomo_model_tbl, doll.number) != hanten_otomo_model_tbl.end();
        const BattlePlace place{doll_place.enlarged, mirrored ? -doll_place.turn : doll_place.turn};
        save(build_model(name.str(), creature, doll.bones, texture, glm::vec2(1), place),
             output / "hitogata" / (name.str() + ".glb"));
    });
} catch (const std::exception& error) {
    std::cerr << "forge-dolls: " << error.what() << '\n';
    return 1;
}
