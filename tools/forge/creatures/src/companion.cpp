// The dog of the party: his battle figure, and his row on the sheet of the main characters.
#include "costumes.h"
#include "families.h"
#include "model.h"
#include "parallel.h"
#include "parts.h"
#include "stage.h"

#include <filesystem>
#include <fstream>
#include <iostream>

using glm::vec3;

namespace {

// Used for the battle figure and again for its closed eyes, so that they fit the enlarged head;
// the sheet has him at size 1.
constexpr float grown = 1.35f; // beside the heroes in battle
constexpr int row = 1;         // he is the second of the party
// Degrees. painted compares them with == to choose size, middle and width, so a frame with another
// number is treated like the front view.
constexpr float facing_down = 0, facing_left = -64, facing_up = 180;
constexpr int cell_width = 60, cell_height = 78;

struct Frame {
    float turn;
    Posture posture;
};

// In the order of all heroes: steps, breaths, then a gesture; each down, right, up, the gesture without right.
std::vector<Frame> frames()
{
    // `side` is 1 or -1 and swaps the two halves of a trot. At 1 the left foreleg turns by -30 and
    // the right hindleg by -28, so diagonal legs go together; the lift and the ears stay the same.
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
    // The place in this list becomes the column on the sheet, so the order matters: steps fill
    // columns 0 to 5, breaths 6 to 11 and gestures 12 to 15.
    for (const float turn : {facing_down, facing_left, facing_up})
        for (const float side : {1.0f, -1.0f}) all.push_back({turn, step(side)});
    for (const float turn : {facing_down, facing_left, facing_up})
        for (const float side : {0.5f, -0.5f}) all.push_back({turn, breath(side)});
    for (const float turn : {facing_down, facing_up})
        for (const float side : {1.0f, -1.0f}) all.push_back({turn, begging(side)});
    return all;
}

// Makes a picture `finer` times smaller, and narrower about its middle.
Image fitted(const Image& large, int finer, float narrower)
{
    Image cell(cell_width, cell_height);
    constexpr int samples = 6;
    for (int y = 0; y < cell.height; ++y)
        for (int x = 0; x < cell.width; ++x) {
            glm::vec4 sum(0);
            for (int i = 0; i < samples * samples; ++i) {
                const glm::vec2 at = glm::vec2(x, y) + (0.5f + glm::vec2(i % samples, i / samples)) / float(samples);
                // Dividing by `narrower` takes in more of the large picture. With 0.95, a factor
                // of 4 and a width of 384, the cell spans columns 65.7 to 318.3. Rows get no such
                // check as columns do below, so the large picture must be at least `finer` times
                // as high as the cell.
                const float across = (at.x - cell_width / 2) / narrower * float(finer) + float(large.width) / 2;
                const int column = int(across), row = int(at.y * float(finer));
                if (column < 0 || column >= large.width) continue;
                const Image::Pixel& pixel = large.at(column, row);
                // Weighted by opacity, so that transparent pixels do not darken the edges. One
                // opaque sample with red 200 among 35 empty ones gives red 200 and an alpha of 255
                // / 36, cut to 7.
                sum += glm::vec4(glm::vec3(pixel.r, pixel.g, pixel.b) * (pixel.a / 255.0f), pixel.a);
            }
            // No sample met the figure; going on would divide by zero.
            if (sum.w < 1) continue;
            const glm::vec3 colour = glm::vec3(sum) / sum.w * 255.0f;
            cell.at(x, y) = {uint8_t(colour.x), uint8_t(colour.y), uint8_t(colour.z),
                             uint8_t(sum.w / (samples * samples))};
        }
    return cell;
}

// He is a giant, and fills his cell. The light is part of the model, so he is built anew when we see him from behind.
Image painted(const Frame& frame, const Image& texture)
{
    constexpr int finer = 4, room = 96;
    const float size = frame.turn == facing_up ? 41.5f : frame.turn == facing_left ? 44.5f : 46;
    const bool from_behind = frame.turn == facing_up;
    Creature posed = dog(1, from_behind ? 180.0f : 0.0f);
    // Replaces the dog's own stance altogether. With the sways gone too, the idle clip at second 0
    // shows just this posture.
    posed.acting.stance = frame.posture;
    posed.acting.sways.clear();
    const bool aside = frame.turn == facing_left;
    const float middle = aside ? room / 2 + 2.5f : room / 2;
    Stage stage(room * finer, cell_height * finer, size * finer, {middle * finer, 67.5f * finer}, 14, 1.0f * finer);
    // The model passes through its .glb bytes in memory, without a file. From behind, the half
    // turn was already given to dog, and turning again here would undo it.
    stage.draw(read_glb(build_model("dog", posed, {}, texture)), "idle", 0, {0, 0, 0}, from_behind ? 0 : frame.turn);
    return fitted(stage.picture(), finer, aside ? 0.82f : 0.95f);
}

// Gives him closed eyes on a joint of their own, which postures show or hide by size alone. This
// comes before the texture is painted, because the lids bring their own dye.
void add_lids(Creature& dog)
{
    // Measured at size 1; `placed` enlarges it, so the centre at height 42 ends up at 56.7. It has
    // to agree with the head that dog sculpts, or the lids miss the open eyes.
    const Globe head{{0, 42, 15}, {15.5f, 13.5f, 13}};
    dog.placed({0, 0, 0}, {0, 0, 0}, grown, [&] {
        dog.joint("lids", head.centre, "head");
        add_eyes(dog, {"closed", {"sand"}}, head, 26, 6, {4.1f, 5.1f}, 3);
    });
    // The joint sits at the centre of the head, so shrinking draws the lids inside. eyes_shut
    // brings them back to full size: 0.05 * 20 = 1.
    dog.acting.stance["lids"].size = vec3(hidden_lids);
}

// Large, and light as a feather: whatever he does takes him off the ground, and he comes down like a leaf.
void teach(Acting& a)
{
    a.partner = true;
    // A posture holds one move per joint, so a push along z needs a second posture for the body in
    // the same moment. In the attack, 27 up and 12 forward come from two such entries.
    const auto floating = [](float height, vec3 turn = vec3(0), float aside = 0) {
        return Posture{{"body", {turn, {aside, height, 0}}}};
    };
    // Building blocks that the acts mix by amount: above 1 exaggerates, below 0 reverses, so -0.6
    // of wag_l turns tail1 by -20.4 degrees. `low` widens as it flattens, and 1.08 * 0.86 * 1.08
    // keeps the volume at about 1.
    const Posture low{{"body", {{}, {}, {1.08f, 0.86f, 1.08f}}}}, ears_up{{"ear", {{0, 0, 46}}}},
        ears_down{{"ear", {{0, 0, -8}}}}, paws{{"foreleg", {{-34, 0, 10}}}, {"hindleg", {{26, 0, 6}}}},
        wag_l{{"tail1", {{0, 34, 0}}}, {"tail2", {{0, 20, 0}}}},
        wag_r{{"tail1", {{0, -34, 0}}}, {"tail2", {{0, -20, 0}}}}, nose_up{{"head", {{-18, 0, 0}}}},
        tilted{{"head", {{0, 0, 16}}}};
    // Each breath lifts him a little; then his ears follow him down.
    a.own["idle"] = {{{0, {{1, wag_l}}},
                      {0.9f, {{1, floating(4)}, {0.3f, paws}, {1, ears_down}, {-0.6f, wag_l}}},
                      {1.8f, {{0.5f, ears_up}, {0.35f, low}, {1, wag_l}}},
                      {2.2f, {{0.1f, ears_up}, {1, wag_r}}},
                      {2.6f, {{1, wag_l}}}}};
    // Ends in the posture it starts from, so it can repeat without a jump.
    a.own["auto"] = {{{0, {{0.8f, low}, {0.6f, ears_up}, {1, wag_l}}},
                      {0.2f, {{1, floating(6)}, {0.5f, paws}, {1, wag_r}}, Moment::burst},
                      {0.4f, {{0.8f, low}, {0.6f, ears_up}, {1, wag_l}}, Moment::gather}}};
    // He sails over and sits down on them.
    a.own["attack"] = {
        {{0},
         {0.14f, {{1.5f, low}}},
         {0.34f, {{1, floating(26, {-14, 0, 0})}, {1, paws}, {1, ears_down}}, Moment::burst},
         {0.46f, {{1, floating(27, {12, 0, 0})}, {1.6f, paws}, {0.6f, ears_up}, {1, {{"body", {{}, {0, 0, 12}}}}}}},
         {0.56f, {{1, {{"body", {{}, {0, 0, 20}}}}}, {2, low}, {1.2f, ears_up}}, Moment::gather},
         {0.72f, {{1, floating(7)}, {1, {{"body", {{}, {0, 0, 16}}}}}, {0.5f, paws}}, Moment::burst},
         {0.95f, {{1, {{"body", {{}, {0, 0, 8}}}}}, {0.8f, low}}},
         {1.25f}}};
    // A howl that nearly carries him away
    a.own["cast"] = {{{0},
                      {0.24f, {{1.6f, low}, {-1, nose_up}}},
                      {0.56f, {{1, floating(16)}, {2.4f, nose_up}, {0.8f, paws}, {1, ears_down}}, Moment::burst},
                      {0.70f, {{1, floating(17, {0, 0, 4})}, {2.6f, nose_up}, {0.8f, paws}}},
                      {0.84f, {{1, floating(16, {0, 0, -4})}, {2.4f, nose_up}, {0.8f, paws}}},
                      {1.20f, {{0.7f, low}, {1, ears_up}}},
                      {1.45f}}};
    // Drifts off like a balloon and has to paddle back
    a.own["hit"] = {
        {{0},
         {0.10f,
          {{1, floating(9, {-16, 14, 10})},
           {1, {{"body", {{}, {0, 0, -12}}}}},
           {1.2f, paws},
           {1, ears_up},
           {1, eyes_shut}},
          Moment::burst},
         {0.34f, {{1, floating(11, {-6, -10, -8})}, {1, {{"body", {{}, {0, 0, -13}}}}}, {-1, paws}, {1, eyes_shut}}},
         {0.54f, {{1, floating(6)}, {1, {{"body", {{}, {0, 0, -6}}}}}, {1, paws}}},
         {0.76f, {{0.6f, low}, {0.6f, ears_up}}},
         {0.90f}}};
    // Even when he faints he takes his time.
    a.down = {{"body", {{}, {0, -11, 0}}}, {"head", {{16, 0, 14}, {0, -15, 6}}},
              {"foreleg", {{-80, 0, 14}}}, {"hindleg", {{80, 0, 14}}},
              {"ear", {{0, 0, 12}}},       {"tail1", {{-70, 0, 0}}}};
    // Adds the lids and leaves the joints above as they are. It must come before fall and rise,
    // which copy the posture at that point.
    a.down.insert(eyes_shut.begin(), eyes_shut.end());
    a.own["fall"] = {
        {{0},
         {0.16f, {{1, floating(24, {-10, 0, 0})}, {1, paws}, {1, ears_down}, {1, eyes_shut}}, Moment::burst},
         {0.56f, {{1, floating(18, {0, 20, 30}, 7)}, {0.7f, paws}, {0.6f, ears_up}, {1, eyes_shut}}},
         {0.96f, {{1, floating(9, {0, -10, -20}, -5)}, {0.7f, paws}, {0.8f, ears_up}, {1, eyes_shut}}},
         {1.40f, {{1, a.down}}}},
        0,
        1,
        false};
    // Begins in the full down posture, where fall ends, so that he does not jump between the two.
    // The last moment names no posture and so returns him to his stance.
    a.own["rise"] = {{{0, {{1, a.down}}},
                      {0.4f, {{0.9f, a.down}, {1, tilted}}},
                      {0.9f, {{1, floating(12)}, {1, paws}, {0.6f, ears_down}}},
                      {1.2f, {{0.7f, low}, {0.8f, ears_up}}},
                      {1.4f}}};
    // Chases his tail, loses the ground and goes on in the air.
    a.own["win"] = {{{0},
                     {0.16f, {{1.4f, low}}},
                     {0.55f, {{1, floating(8, {0, 180, 10})}, {1, paws}, {1, ears_up}}},
                     {0.95f, {{1, floating(17, {0, 380, 14})}, {-1, paws}, {1, ears_up}}},
                     {1.35f, {{1, floating(15, {0, 600, 8})}, {1, paws}, {1, ears_up}}},
                     {1.80f, {{1, floating(0, {0, 720, 0})}, {1, low}, {1.2f, ears_up}}},
                     {2.05f, {{1, floating(0, {0, 720, 0})}, {1, nose_up}}}}};
    a.own["cheer"] = {{{0, {{1, nose_up}, {1, wag_l}, {0.5f, low}}},
                       {0.2f, {{1, floating(5)}, {1, nose_up}, {1, wag_r}, {0.4f, paws}}, Moment::burst},
                       {0.4f, {{1, nose_up}, {1, wag_l}, {0.5f, low}, {0.6f, ears_up}}},
                       {0.6f, {{1, floating(5)}, {1, nose_up}, {1, wag_r}, {0.4f, paws}}, Moment::burst},
                       {0.8f, {{1, nose_up}, {1, wag_l}, {0.5f, low}}}}};
    // Blown in by the wind
    a.own["enter"] = {{{0, {{1, floating(44, {20, 0, 24}, 6)}, {1.4f, paws}, {1, ears_up}}},
                       {0.36f, {{1, floating(26, {-8, 0, -16}, -5)}, {-1, paws}, {1, ears_up}}},
                       {0.70f, {{1, floating(8, {0, 0, 8}, 2)}, {0.8f, paws}, {1, ears_up}}},
                       {0.92f, {{0.9f, low}, {1, ears_up}}},
                       {1.15f}}};
    // The head swings from 1.2 * 16 = 19.2 degrees on one side to as much on the other, while the
    // tail changes sides at each moment in between.
    a.own["fidget"] = {{{0},
                        {0.3f, {{1, tilted}, {1, wag_l}}},
                        {0.8f, {{1.2f, tilted}, {1, wag_r}, {0.5f, nose_up}}},
                        {1.1f, {{-1.2f, tilted}, {1, wag_l}}},
                        {1.6f, {{-1, tilted}, {1, wag_r}}},
                        {1.9f}}};
}

// Writes the battle model and the whole sheet into `output`. The sheet is loaded first and just
// his row is pasted over, so the other rows are kept.
void forge(const Palette& palette, const std::vector<Costume>& costumes, const std::string& sheet_file,
           const std::filesystem::path& output)
{
    std::filesystem::create_directories(output);
    Creature fighter = dog(grown);
    add_lids(fighter);
    teach(fighter.acting);
    const Image texture = fighter.texture().painted({palette, {}});
    std::vector<Image> dressed; // his scarf follows the role
    for (const Costume& costume : costumes) {
        Dyes dyes{palette, {}};
        // An empty costume has no first colour to take and keeps the palette's own. It still gets
        // a picture, so the pictures stay in the order of the costumes.
        if (!costume.empty()) dyes.own["roof-red"] = costume[0];
        dressed.push_back(fighter.texture().painted(dyes));
    }
    // The costumes share one mesh: their pictures lie in a single texture, and costume_cell is the
    // part of it that the model uses.
    const std::vector<uint8_t> model =
        build_model("dog", fighter, {}, lay_out_costumes(dressed), costume_cell, hero_place);
    std::ofstream(output / "bongo-battle.glb", std::ios::binary)
        .write(reinterpret_cast<const char*>(model.data()), std::streamsize(model.size()));

    Image sheet = load_png(sheet_file);
    const std::vector<Frame> all = frames();
    // Threads share the sheet without a lock because each pastes into its own cell: frame 0 covers
    // x from 1 to 60, frame 1 from 63 to 122. Frame 15 starts at 931 and the row at y = 81, so the
    // sheet must measure at least 991 by 159 pixels.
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
    // The dyes must be in the palette before read_costumes gets it below.
    palette.read(arguments[2]);
    forge(palette, read_costumes(arguments[3], palette), std::string(arguments[5]) + "/sprites.png", arguments[4]);
} catch (const std::exception& error) {
    std::cerr << "forge-companion: " << error.what() << '\n';
    return 1;
}
