/*
 * Builds a binary glTF file in memory that shows the drawing "crest" on a square of two triangles,
 * and writes it in one go. Positions, texture points, indices and the PNG lie back to back in one
 * buffer, and the JSON text describes that buffer with fixed offsets. Changing the geometry
 * therefore means changing the offsets, lengths and counts in the JSON as well. Both parts are
 * then wrapped as padded chunks behind a twelve-byte header.
 */
#include "logo_model.h"

#include <bit>
#include <fstream>
#include <sstream>
#include <string_view>

namespace {

constexpr int kSize = 190; // pixels of the texture and of the square on the screen

// The title puts the model at (980, 515) of the screen, where y grows downwards; the square stands in the upper right
// corner. Models are read mirrored, so x grows to the left here.
constexpr float kLeft = 980 - 758, kTop = 14 - 515;

// Writes the lowest byte first, as glTF demands, whatever the byte order of the machine: 2 becomes
// 02 00 00 00.
void append(std::string& bytes, std::uint32_t word)
{
    for (int shift = 0; shift < 32; shift += 8) bytes += char(word >> shift);
}

// Rounds the data up to a multiple of four, so 93 bytes become 96, and the stored length includes
// the filler.
void append_chunk(std::string& file, std::string_view type, std::string data, char filler)
{
    data.resize((data.size() + 3) / 4 * 4, filler);
    append(file, std::uint32_t(data.size()));
    file.append(type).append(data);
}

} // namespace

void write_logo_model(const Drawings& drawings, const std::filesystem::path& path)
{
    // The square spans x from 32 to 222 and y from -501 to -311. As x grows to the left, right is
    // the smaller value and belongs in the "min" of the JSON.
    constexpr float right = kLeft - kSize, bottom = kTop + kSize;
    const float corners[] = {kLeft, kTop, 0, right, kTop, 0, right, bottom, 0, kLeft, bottom, 0};
    const float texture_points[] = {0, 0, 1, 0, 1, 1, 0, 1};
    std::string binary;
    for (const float value : corners) append(binary, std::bit_cast<std::uint32_t>(value));
    for (const float value : texture_points) append(binary, std::bit_cast<std::uint32_t>(value));
    // Each word holds two 16-bit indices, the lower half first: 0x00010000 is stored as 0, 1. The
    // three words take 12 bytes, so the PNG starts at 48 + 32 + 12 = 92.
    for (const std::uint32_t pair : {0x00010000u, 0x00000002u, 0x00030002u}) // triangles 0 1 2, 0 2 3
        append(binary, pair);
    const std::string texture = png_bytes(drawings.draw("crest", kSize, kSize, {}));

    std::ostringstream json;
    json
        << R"({"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[0]}],"nodes":[{"name":"logo","mesh":0}],)"
        << R"("meshes":[{"primitives":[{"attributes":{"POSITION":0,"TEXCOORD_0":1},"indices":2,"material":0}]}],)"
        << R"("materials":[{"name":"logo","alphaMode":"BLEND","doubleSided":true,)"
        << R"("pbrMetallicRoughness":{"baseColorTexture":{"index":0},"metallicFactor":0}}],)"
        << R"("textures":[{"source":0}],"images":[{"bufferView":3,"mimeType":"image/png"}],)"
        << R"("accessors":[{"bufferView":0,"componentType":5126,"count":4,"type":"VEC3","min":[)" << right << ','
        << kTop << R"(,0],"max":[)" << kLeft << ',' << bottom << R"(,0]},)"
        << R"({"bufferView":1,"componentType":5126,"count":4,"type":"VEC2"},)"
        << R"({"bufferView":2,"componentType":5123,"count":6,"type":"SCALAR"}],)"
        << R"("bufferViews":[{"buffer":0,"byteOffset":0,"byteLength":48},{"buffer":0,"byteOffset":48,"byteLength":32},)"
        << R"({"buffer":0,"byteOffset":80,"byteLength":12},{"buffer":0,"byteOffset":92,"byteLength":)" << texture.size()
        << R"(}],"buffers":[{"byteLength":)" << binary.size() + texture.size() << "}]}";

    std::string chunks;
    append_chunk(chunks, "JSON", json.str(), ' ');
    // The length 4 is given because a plain literal would end at its zero byte and shorten the
    // type.
    append_chunk(chunks, std::string_view("BIN\0", 4), binary + texture, '\0');
    std::string file = "glTF";
    append(file, 2);
    append(file, std::uint32_t(12 + chunks.size()));
    std::ofstream(path, std::ios::binary) << file << chunks;
}
