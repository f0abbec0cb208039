/*
 * Builds a small binary glTF file in memory, loads it and checks what the engine makes of it. The
 * sound file is followed from its mesh through an instance in a scene to half a second of its
 * animation. Two arguments of the builder, or a cut at the end, turn the same file into damaged
 * ones, for which the loader must answer with no model. A recording renderer takes the place of a
 * screen.
 */
#include "engine/renderer.h"
#include "engine/scene.h"

#include <gtest/gtest.h>

#include <cstring>

using namespace engine;

namespace {

// Appends the lowest byte first, as glTF asks: 0x01020304 becomes 04 03 02 01.
void put(Bytes& bytes, std::uint32_t number)
{
    for (int shift = 0; shift < 32; shift += 8) bytes.push_back(static_cast<std::uint8_t>(number >> shift));
}

// A file with one triangle on the node "body" below "figure", and a clip that moves it by 2 along x.
Bytes triangle_file(int last_index = 2, std::string_view picture_at = "0")
{
    // The accessors below depend on this order: corners at byte 0, picture coordinates at 36, key
    // times at 60, key places at 68 and indices at 92. A change here must be made in their offsets
    // too.
    Bytes data;
    for (const float number :
         {0, 0, 0, /**/ 4, 0, 0, /**/ 0, 3, 0, /**/ 0, 0, 1, 0, 0, 1, /**/ 0, 1, /**/ 0, 0, 0, 2, 0, 0}) {
        std::uint32_t bits;
        const auto value = static_cast<float>(number);
        std::memcpy(&bits, &value, 4);
        put(data, bits);
    }
    // The fourth byte is no index but fills the data up to 96, a multiple of four.
    for (const int index : {0, 1, last_index, 0}) data.push_back(static_cast<std::uint8_t>(index));

    std::string json = R"({"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[1]}],
"nodes":[{"name":"body","mesh":0,"translation":[5,0,0]},{"name":"figure","children":[0]}],
"meshes":[{"primitives":[{"attributes":{"POSITION":0,"TEXCOORD_0":1},"indices":2,"material":0}]}],
"materials":[{"name":"cha_00 red","pbrMetallicRoughness":{"baseColorFactor":[1,0,0,1]}}],
"animations":[{"name":"loop","channels":[{"sampler":0,"target":{"node":0,"path":"translation"}}],
"samplers":[{"input":3,"output":4}]}],
"accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},
{"bufferView":0,"byteOffset":36,"componentType":5126,"count":3,"type":"VEC2"},
{"bufferView":0,"byteOffset":92,"componentType":5121,"count":3,"type":"SCALAR"},
{"bufferView":0,"byteOffset":60,"componentType":5126,"count":2,"type":"SCALAR"},
{"bufferView":0,"byteOffset":68,"componentType":5126,"count":2,"type":"VEC3"}],
"bufferViews":[{"buffer":0,"byteLength":96}],"buffers":[{"byteLength":96}]})";
    json.insert(json.rfind("}"), R"(,"images":[{"bufferView":1,"mimeType":"image/png"}])");
    // The second view is put in before the bracket that closes the list. By default it covers the
    // first eight bytes of the corners, which are no PNG, but no material uses that picture and
    // the model still loads.
    json.replace(json.find("],\"buffers\""), 1, R"(,{"buffer":0,"byteLength":8,"byteOffset":)" + std::string(picture_at) + "}]");
    // Chunks must end on a multiple of four, and JSON is filled up with spaces.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    Bytes file;
    // The 28 covers the file header of 12 bytes and two chunk headers of 8. The numbers around it
    // are the mark "glTF", version 2, and the length and type of the JSON chunk.
    for (const std::uint32_t number : {0x46546C67u, 2u, static_cast<std::uint32_t>(28 + json.size() + data.size()),
                                       static_cast<std::uint32_t>(json.size()), 0x4E4F534Au})
        put(file, number);
    file.insert(file.end(), json.begin(), json.end());
    put(file, static_cast<std::uint32_t>(data.size()));
    put(file, 0x004E4942);
    file.insert(file.end(), data.begin(), data.end());
    return file;
}

TEST(Models, AreMirroredIntoOurSpace)
{
    const auto renderer = make_recording_renderer(960, 640);
    const ModelPtr model = load_model(*renderer, triangle_file());
    ASSERT_TRUE(model);
    Scene scene;
    Object& figure = scene.instantiate(*model, "first");
    Object* body = figure.child("body");
    ASSERT_TRUE(body);
    EXPECT_EQ(body->position.x, -5);
    const Mesh& mesh = *body->mesh;
    EXPECT_EQ(mesh.vertices[1].x, -4);
    EXPECT_EQ(mesh.vertices[2].v, 0) << "pictures begin at their lower edge";
    EXPECT_EQ(mesh.vertices[1].rgba, 0xFF0000FF);
    EXPECT_EQ(mesh.runs[0].material->name, "cha_00 red");

    // The triangle reaches from -4 to 0 and its node stands at -5, which gives -9 to -5.
    const auto [low, high] = figure.bounds();
    EXPECT_EQ(low, Vec3(-9, 0, 0));
    EXPECT_EQ(high, Vec3(-5, 3, 0));
    // The animator keeps the file's node order, in which "body" is first although it hangs below
    // "figure".
    EXPECT_EQ(figure.animator->nodes()[0], body);
    scene.frame(0.5);
    // The clip replaces the node's own -5 and is not added to it.
    EXPECT_EQ(body->position.x, -1) << "half way to 2, mirrored";
}

TEST(Models, DamagedFilesAnswerNone)
{
    const auto renderer = make_recording_renderer(960, 640);
    EXPECT_FALSE(load_model(*renderer, {}));
    EXPECT_FALSE(load_model(*renderer, triangle_file(77))) << "an index without a corner";
    // No material uses this picture, yet a view beyond the data refuses the whole model.
    EXPECT_FALSE(load_model(*renderer, triangle_file(2, "900000000"))) << "a picture far outside the file";
    Bytes file = triangle_file();
    // This leaves 46 of the 96 data bytes, while the lengths in the headers still promise them
    // all.
    file.erase(file.end() - 50, file.end());
    EXPECT_FALSE(load_model(*renderer, file));
}

}
