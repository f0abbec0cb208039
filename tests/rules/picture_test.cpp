// True pictures, painted without a display.
#include "engine/font.h"
#include "engine/renderer.h"
#include "engine/scene.h"
#include "card_fixture.h"

#include <gtest/gtest.h>

#include <filesystem>

using namespace engine;

namespace {

// The lowest byte is red, then green, blue and alpha, so red is 0xFF0000FF.
constexpr std::uint32_t red = 0xFF0000FF, green = 0xFF00FF00, blue = 0xFFFF0000, white = 0xFFFFFFFF;

// Reads a pixel counted from the top left and packs its four bytes, the first one lowest, to match
// the colours above. A place past the end of the bytes throws, through at().
std::uint32_t pixel(const Picture& picture, int x, int y)
{
    std::uint32_t rgba = 0;
    for (std::size_t i = 0; i < 4; ++i)
        rgba |= std::uint32_t{picture.rgba.at(static_cast<std::size_t>(y * picture.width + x) * 4 + i)} << (8 * i);
    return rgba;
}

// The camera of a 2D layer: 960 x 640 logical pixels, y down.
Object& flat_layer(Scene& scene, int layer)
{
    Object& eye = scene.create("camera");
    eye.camera = std::make_unique<Camera>();
    // Depth puts the cameras in order, so a higher layer is painted over a lower one, and the mask
    // of a single bit lets this camera see its own layer and no other: layer 2 has mask 4.
    eye.camera->depth = layer;
    eye.camera->mask = 1u << layer;
    eye.camera->far = 5501;
    eye.position = {480, 320, 4750};
    // A half turn. The eye stands over the middle of the picture at z 4750 and has to look back
    // towards z 0, where the quads lie, with y running down.
    eye.rotation = Quat(0, 1, 0, 0);
    Object& object = scene.create("mesh");
    object.layer = layer;
    object.mesh = std::make_shared<Mesh>();
    return object;
}

// Appends a rectangle as two triangles in a run of their own, so one mesh can hold quads of
// different materials. In the texture v runs upwards while y runs down, which is why the upper
// corners take the far end of the cut.
void add_quad(Mesh& mesh, Rect at, const MaterialPtr& material, std::uint32_t colour, Rect cut = {0, 0, 1, 1})
{
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    const float right = at.x + at.width, low = at.y + at.height, u = cut.x + cut.width, v = cut.y + cut.height;
    mesh.vertices.insert(mesh.vertices.end(), {{at.x, at.y, 0, cut.x, v, colour},
                                               {right, at.y, 0, u, v, colour},
                                               {right, low, 0, u, cut.y, colour},
                                               {at.x, low, 0, cut.x, cut.y, colour}});
    // The corners are counted from the first new vertex, as the mesh may hold earlier quads: the
    // second quad uses 4 to 7.
    for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.indices.push_back(first + corner);
    mesh.runs.push_back({material, static_cast<int>(mesh.indices.size()) - 6, 6});
    ++mesh.revision;
}

MaterialPtr material(Program program, TexturePtr texture = nullptr, Blend blend = Blend::alpha)
{
    return std::make_shared<Material>(Material{program, blend, std::move(texture)});
}

// Gives an empty path when neither font is installed; the tests that need letters then find the
// font invalid and skip themselves.
std::filesystem::path any_font()
{
    for (const char* path : {"/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf",
                             "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf"})
        if (std::filesystem::exists(path)) return path;
    return {};
}

// By a card, or what stands in for one, and by the processor.
class Painted : public OnCard, public testing::WithParamInterface<bool> {
protected:
    void SetUp() override
    {
        if (GetParam()) OnCard::SetUp();
        // A skip inside the base SetUp ends just that function, so without this check a renderer
        // would be made although there is no card.
        if (IsSkipped()) return;
        renderer = (GetParam() ? make_gl_renderer : make_pixel_renderer)(960, 640);
    }
    // Paints the scene at time 0 and reads it back. With KEEP_PICTURES set, the picture also goes
    // to that folder under the name of the test, so of several paints in one test the last one
    // remains.
    Picture paint()
    {
        renderer->render(scene, 0);
        Picture picture = renderer->screenshot();
        if (const char* folder = std::getenv("KEEP_PICTURES"))
            write_png(std::filesystem::path(folder) /
                          (std::string(testing::UnitTest::GetInstance()->current_test_info()->name()) + ".png"),
                      picture);
        return picture;
    }

    // Declared before the scene and so destroyed after it: the materials in the scene go while the
    // renderer that made their textures still exists.
    std::unique_ptr<Renderer> renderer;
    Scene scene;
};

TEST_P(Painted, LayersLieOverEachOther)
{
    // The upper layer is made first on purpose: depth has to decide what lies on top, not the
    // order of creation.
    Object& upper = flat_layer(scene, 2);
    Object& lower = flat_layer(scene, 1);
    add_quad(*lower.mesh, {0, 0, 960, 640}, material(Program::flat), blue);
    add_quad(*lower.mesh, {100, 50, 10, 10}, material(Program::flat, nullptr, Blend::add), red);
    add_quad(*upper.mesh, {200, 50, 10, 10}, material(Program::flat), green);
    add_quad(*upper.mesh, {205, 50, 10, 10}, material(Program::flat), white & 0x80FFFFFF);
    const Picture picture = paint();
    EXPECT_EQ(pixel(picture, 0, 0), blue);
    EXPECT_EQ(pixel(picture, 959, 639), blue);
    EXPECT_EQ(pixel(picture, 100, 50), red | blue) << "light adds";
    EXPECT_EQ(pixel(picture, 99, 50), blue);
    // A quad from 100 to 110 covers pixels 100 to 109, and rows 50 to 59 likewise, so row 60 is
    // already outside.
    EXPECT_EQ(pixel(picture, 109, 60), blue);
    EXPECT_EQ(pixel(picture, 204, 59), green);
    // Alpha 0x80 is 128 of 255: red and blue rise from 0 to 128, while green is 255 in both
    // colours and stays.
    EXPECT_EQ(pixel(picture, 207, 55), 0xFF80FF80) << "half white over green";
    EXPECT_EQ(renderer->last_frame.triangles, 8);
}

// Rows lie from the top, also in a cut, in any window that is a whole number of times as large, and when the quad
// stands half way between two pixels.
TEST_P(Painted, SharpPicturesKeepTheirPixels)
{
    Picture four{4, 2, {}};
    for (const std::uint32_t colour : {red, green, blue, white, white, blue, green, red})
        for (int i = 0; i < 4; ++i) four.rgba.push_back(static_cast<std::uint8_t>(colour >> (8 * i)));
    const MaterialPtr sheet = material(Program::textured, renderer->upload(four, Renderer::Filter::sharp));
    Object& object = flat_layer(scene, 1);
    add_quad(*object.mesh, {10, 10, 4, 2}, sheet, white);
    // The cut takes the middle two columns of the top row, since v from 0.5 to 1 is the upper
    // half: green, then blue. Its corner lies on half a pixel.
    add_quad(*object.mesh, {20.5f, 10.5f, 2, 1}, sheet, white, {0.25f, 0.5f, 0.5f, 0.5f});
    for (const int scale : {1, 2, 3}) {
        renderer->width = 960 * scale, renderer->height = 640 * scale;
        const Picture picture = paint();
        // Walks the diagonal of the block that one pixel of the picture has become, so a blurred
        // or shifted edge would show.
        for (int i = 0; i < scale; ++i) {
            EXPECT_EQ(pixel(picture, 10 * scale + i, 10 * scale + i), red);
            EXPECT_EQ(pixel(picture, 13 * scale + i, 10 * scale + i), white);
            EXPECT_EQ(pixel(picture, 10 * scale + i, 11 * scale + i), white);
            EXPECT_EQ(pixel(picture, 13 * scale + i, 11 * scale + i), red);
        }
        // 20.5 and 10.5 times the scale, rounded down: 20 and 10 at scale 1, 41 and 21 at scale 2,
        // 61 and 31 at scale 3. A half is thus expected to fall to the left and upwards.
        const int left = (41 * scale) / 2, top = (21 * scale) / 2;
        EXPECT_EQ(pixel(picture, left, top), green) << scale;
        EXPECT_EQ(pixel(picture, left + 2 * scale - 1, top + scale - 1), blue) << scale;
        EXPECT_EQ(pixel(picture, left + 2 * scale, top), 0xFF000000) << scale;
    }
}

// Wherever the pen is, a letter shows the same pixels.
TEST_P(Painted, LettersStandOnWholePixels)
{
    Font font(*renderer, any_font(), 30);
    if (!font.valid()) GTEST_SKIP() << "no font here";
    const Glyph glyph = font.glyph(u'H', 20);
    const MaterialPtr letters = material(Program::glyph, font.atlas());
    Object& object = flat_layer(scene, 1);
    // The glyph is drawn for size 20, but its place is measured at the font's own size of 30, so
    // the quad has to be shrunk to match.
    const float s = 20 / 30.0f;
    // The second pen rounds to (140, 100), exactly 40 pixels to the right of the first, which is
    // the shift that the comparison below uses.
    for (const Vec2 pen : {Vec2(100, 100), Vec2(140.3f, 99.6f)})
        add_quad(*object.mesh,
                 {pen.x + glyph.place.x * s, pen.y + glyph.place.y * s, glyph.place.width * s, glyph.place.height * s},
                 letters, white, glyph.texture);
    const Picture picture = paint();
    int lit = 0, different = 0;
    for (int y = 80; y < 105; ++y)
        for (int x = 95; x < 125; ++x) {
            lit += pixel(picture, x, y) != 0xFF000000;
            different += pixel(picture, x, y) != pixel(picture, x + 40, y);
        }
    // Without this, a picture with no letters at all would pass the comparison.
    EXPECT_GT(lit, 30);
    EXPECT_EQ(different, 0);
}

// The battle camera looks back along z, so the left hand of the picture is +x. A figure that fades is one thing: its
// far side does not shine through.
TEST_P(Painted, FiguresStandInTheirSpace)
{
    Object& eye = scene.create("eye");
    eye.camera = std::make_unique<Camera>();
    eye.camera->orthographic = false;
    eye.position = {0, 0, 10};
    eye.rotation = from_euler({0, 180, 0});
    const MaterialPtr skin = material(Program::figure);
    Object& figure = scene.create("figure");
    figure.position.x = 3;
    // The eye is at z 10, so the red part at z 1 stands in front of the green one at z 0.
    for (const auto& [colour, z] : {std::pair{red, 1.0f}, {green, 0.0f}}) {
        Object& part = scene.create("part", &figure);
        part.position.z = z;
        part.mesh = std::make_shared<Mesh>();
        add_quad(*part.mesh, {-1, -1, 2, 2}, skin, colour);
    }
    figure.animator = std::make_unique<Animator>(std::vector<Object*>{}, nullptr);
    const Vec3 seen = to_viewport(eye, 1.5f, figure.position);
    // The viewport runs from 0 to 1 with y upwards, while the rows of a picture are counted from
    // the top.
    const int x = static_cast<int>(seen.x * 960), y = static_cast<int>((1 - seen.y) * 640);
    EXPECT_LT(x, 400);
    for (const int quality : {0, 2}) {
        renderer->quality = quality;
        skin->set("_Color", Vec4(1));
        EXPECT_EQ(pixel(paint(), x, y), red);
        skin->set("_Color", Vec4(1, 1, 1, 0.5f));
        // Half of red over black is 128, or 0x80. Any green here would mean that the far part
        // shone through.
        EXPECT_EQ(pixel(paint(), x, y), 0xFF000080);
    }
    skin->set("_Color", Vec4(1));
    scene.create("sun").light = std::make_unique<Light>(Light{.intensity = 0.4f});
    Object& lamp = scene.create("lamp");
    lamp.position = figure.position + Vec3(0, 5, 0);
    lamp.light = std::make_unique<Light>(Light{.directional = false, .intensity = 0.8f});
    // 0.4 + 0.8 / 4 = 0.6, and 0.6 * 255 = 153, which is 0x99.
    EXPECT_EQ(pixel(paint(), x, y), 0xFF000099) << "0.4 from the sun, a quarter of 0.8 from the lamp at half its range";
    skin->set("_OverColor", Vec4(0, 1, 0, 0));
    skin->set("_LineAlpha", Vec4(1));
    // The mask drops the green byte, since how much of the light is at this pixel depends on where
    // it has wandered.
    EXPECT_EQ(pixel(paint(), x, y) & 0xFFFF00FF, 0xFF000099) << "green light wanders over it, and it is still there";
}

TEST_P(Painted, EffectsWorkOnOneCameraAndAllBelow)
{
    add_quad(*flat_layer(scene, 1).mesh, {0, 0, 960, 640}, material(Program::flat), blue);
    add_quad(*flat_layer(scene, 2).mesh, {0, 0, 100, 100}, material(Program::flat), red);
    // Both layers call their eye "camera". The one meant is that of layer 1, which was made first.
    Camera& lower = *scene.find("camera")->camera;
    lower.effect(PostEffect::Kind::invert).enabled = true;
    Picture picture = paint();
    EXPECT_EQ(pixel(picture, 500, 500), red | green);
    // Layer 2 is painted after the effect of the lower camera, so its red is not inverted.
    EXPECT_EQ(pixel(picture, 50, 50), red);
    for (int kind = 0; kind < 10; ++kind) { // without strength they leave the picture as it is, or nearly so
        lower.effects = {{static_cast<PostEffect::Kind>(kind), true}};
        if (kind == 4 || kind == 5) continue;
        EXPECT_EQ(pixel(paint(), 500, 500), blue) << "effect " << kind;
    }
}

TEST_P(Painted, ParticlesFaceTheCamera)
{
    flat_layer(scene, 1);
    Object& sparks = scene.create("sparks");
    sparks.layer = 1;
    sparks.position = {300, 200, 0};
    Emitter emitter;
    // One particle that stands still: with size 20 around (300, 200) it covers 290 to 310 and 190
    // to 210, so (292, 208) lies inside and (312, 200) outside.
    emitter.burst = 1, emitter.rate = 0, emitter.speed[0] = emitter.speed[1] = 0;
    emitter.size[0] = emitter.size[1] = 20;
    emitter.colour_to = Vec4(1);
    emitter.material = material(Program::particle);
    sparks.particles = std::make_unique<Particles>(emitter);
    sparks.particles->play();
    scene.frame(0.5);
    Picture picture = paint();
    EXPECT_EQ(pixel(picture, 292, 208), white);
    EXPECT_EQ(pixel(picture, 312, 200), 0xFF000000);
    // 1.1 seconds in all, by which time its life must be over.
    scene.frame(0.6);
    EXPECT_FALSE(sparks.particles->alive());
}

INSTANTIATE_TEST_SUITE_P(By, Painted, testing::Bool(),
                         [](const auto& by) { return by.param ? "Card" : "Processor"; });

TEST(Recording, CountsWhatIsPainted)
{
    const auto renderer = make_recording_renderer(960, 640);
    Scene scene;
    Object& object = flat_layer(scene, 3);
    add_quad(*object.mesh, {0, 0, 9, 9}, material(Program::flat), red);
    add_quad(*object.mesh, {0, 0, 9, 9}, material(Program::flat), red);
    flat_layer(scene, 4);
    scene.create("hidden").mesh = object.mesh; // on a layer that no camera sees
    renderer->render(scene, 0);
    // The camera of layer 4 counts although its mesh is empty; that mesh does not count, and
    // neither does the hidden object, which shares the filled one.
    EXPECT_EQ(renderer->last_frame.cameras, 2);
    EXPECT_EQ(renderer->last_frame.meshes, 1);
    EXPECT_EQ(renderer->last_frame.runs, 2);
    EXPECT_EQ(renderer->last_frame.triangles, 4);
}

TEST(Letters, MeasureTheSameAtAnySharpness)
{
    const auto renderer = make_recording_renderer(960, 640);
    Font font(*renderer, any_font(), 30);
    if (!font.valid()) GTEST_SKIP() << "no font here";
    const Glyph plain = font.glyph(u'g'), small = font.glyph(u'g', 15), large = font.glyph(u'g', 90);
    EXPECT_GT(plain.advance, 10);
    EXPECT_LT(plain.place.y, 0) << "above the baseline";
    EXPECT_GT(plain.place.y + plain.place.height, 0) << "and below";
    // The size asked for changes how finely the letter is drawn, so its width in the texture
    // differs, but not how far the pen moves. Its height may vary a little, as it is rounded to
    // other pixels.
    for (const Glyph& other : {small, large}) {
        EXPECT_EQ(other.advance, plain.advance);
        EXPECT_NEAR(other.place.height, plain.place.height, 3);
        EXPECT_NE(other.texture.width, plain.texture.width);
    }
    EXPECT_TRUE(font.glyph(u' ').exists);
    // The first code point for private use, for which these fonts are expected to have no letter.
    EXPECT_FALSE(font.glyph(char16_t{0xE000}).exists);
    // Opens as an empty file. Such a font must still answer when asked for a glyph.
    Font broken(*renderer, "/dev/null", 30);
    EXPECT_FALSE(broken.valid());
    EXPECT_FALSE(broken.glyph(u'A').exists);
}

TEST(Pictures, SurviveTheirFile)
{
    const auto path = std::filesystem::temp_directory_path() / "picture_test.png";
    // The second pixel is fully transparent yet has a colour, which would be lost if alpha were
    // multiplied in on the way.
    ASSERT_TRUE(write_png(path, {2, 1, {1, 2, 3, 4, 250, 251, 252, 0}}));
    Bytes bytes = read_file(path).value();
    const auto again = decode_picture(bytes);
    ASSERT_TRUE(again);
    EXPECT_EQ(again->width, 2);
    EXPECT_EQ(again->rgba, (std::vector<std::uint8_t>{1, 2, 3, 4, 250, 251, 252, 0}));
    // A file cut short has to give nothing at all, not the rows that could still be read.
    bytes.resize(bytes.size() / 2);
    EXPECT_FALSE(decode_picture(bytes));
    EXPECT_FALSE(decode_picture({}));
    std::filesystem::remove(path);
}

}
