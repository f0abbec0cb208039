// The dog of the party: his battle figure, and his row on the sheet of the main characters.
#include "costumes.h"
#include "families.h"
#include "model.h"
#include "parallel.h"
#include "stage.h"

#include <filesystem>
#include <fstream>
#include <iostream>

namespace {

constexpr float grown = 1.35f; // beside the heroes in battle
constexpr int row = 1;         // he is the second of the party
constexpr float facing_down = 0, facing_left = -72, facing_up = 180;

struct Frame {
    float turn;
    Posture posture;
};

// In the order of all heroes: steps, breaths, then a gesture; each down, right, up, the gesture without right.
std::vector<Frame> frames()
{
    const auto step = [](float side) {
        return Posture{{"body", {{0, 0, 1.5f * side}, {0, 0.8f, 0}}},
                       {"head", {{0, 0, -3 * side}}},
                       {"foreleg_l", {{-30 * side, 0, 0}}},
                       {"foreleg_r", {{30 * side, 0, 0}}},
                       {"hindleg_l", {{28 * side, 0, 0}}},
                       {"hindleg_r", {{-28 * side, 0, 0}}},
                       {"ear", {{0, 0, 8}}},
                       {"tail1", {{0, 14 * side, 0}}}};
    };
    const auto breath = [](float side) {
        return Posture{{"head", {{0, 0, 0}, {0, side, 0}}}, {"tail1", {{0, 16 * side, 0}}}};
    };
    const auto begging = [](float side) { // he asks for something to eat
        return Posture{{"head", {{-8, 0, 14 * side}}}, {"tail1", {{0, 30 * side, 0}}}, {"ear", {{0, 0, 12}}}};
    };
    std::vector<Frame> all;
    for (const float turn : {facing_down, facing_left, facing_up})
        for (const float side : {1.0f, -1.0f}) all.push_back({turn, step(side)});
    for (const float turn : {facing_down, facing_left, facing_up})
        for (const float side : {0.5f, -0.5f}) all.push_back({turn, breath(side)});
    for (const float turn : {facing_down, facing_up})
        for (const float side : {1.0f, -1.0f}) all.push_back({turn, begging(side)});
    return all;
}

// The light is part of the model, so he is built anew when we see him from behind.
Image painted(const Frame& frame, const Image& texture)
{
    const bool from_behind = frame.turn == facing_up;
    Creature posed = dog(1, from_behind ? 180.0f : 0.0f);
    posed.acting.stance = frame.posture;
    posed.acting.sways.clear();
    Stage stage(60, 78, 37.5f, {frame.turn == facing_left ? 32.5f : 30.0f, 68}, 18, 0.95f);
    stage.draw(read_glb(build_model("dog", posed, {}, texture)), "idle", 0, {0, 0, 0}, from_behind ? 0 : frame.turn);
    return stage.picture();
}

void forge(const Palette& palette, const std::vector<Costume>& costumes, const std::string& sheet_file,
           const std::filesystem::path& output)
{
    std::filesystem::create_directories(output);
    const Creature fighter = dog(grown);
    const Image texture = fighter.texture().painted({palette, {}});
    std::vector<Image> dressed; // his scarf follows the role
    for (const Costume& costume : costumes) {
        Dyes dyes{palette, {}};
        if (!costume.empty()) dyes.own["roof-red"] = costume[0];
        dressed.push_back(fighter.texture().painted(dyes));
    }
    const std::vector<uint8_t> model = build_model("dog", fighter, {}, lay_out_costumes(dressed), costume_cell);
    std::ofstream(output / "bongo-battle.glb", std::ios::binary)
        .write(reinterpret_cast<const char*>(model.data()), std::streamsize(model.size()));

    Image sheet = load_png(sheet_file);
    const std::vector<Frame> all = frames();
    in_parallel(all.size(), [&](size_t i) { sheet.paste(painted(all[i], texture), 1 + 62 * int(i), 1 + 80 * row); });
    save_png(sheet, output / "sprites.png");
}

} // namespace

int main(int count, char** arguments)
try {
    if (count != 6) {
        std::cerr << "usage: forge-companion PALETTE DYES COSTUMES OUTPUT-FOLDER FOLDER-OF-THE-SHEET\n";
        return 2;
    }
    Palette palette(arguments[1]);
    palette.read(arguments[2]);
    forge(palette, read_costumes(arguments[3], palette), std::string(arguments[5]) + "/sprites.png", arguments[4]);
} catch (const std::exception& error) {
    std::cerr << "forge-companion: " << error.what() << '\n';
    return 1;
}
