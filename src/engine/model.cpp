// Reads .glb files. They hold a right-handed space: mirroring x brings them into ours.
#include "engine/renderer.h"
#include "engine/scene.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <tiny_gltf.h>

namespace engine {

namespace {

// The library marks a missing reference with -1, which turns into a huge number here. Callers
// either test the sign first or hand the result to vector::at, which throws and so ends in
// load_model.
std::size_t at(int index) { return static_cast<std::size_t>(index); }

// The library would hand over a picture wherever the file says that it lies: it is read later, by Reader.
bool leave_picture(tinygltf::Image*, const int, std::string*, std::string*, int, int, const unsigned char*, int, void*)
{
    // False would tell the library that the picture failed, and the whole file would be refused.
    return true;
}

// Solid things are figures. Grounds, skies and shadows lie behind them; other things that blend are flat pictures.
Program program_of(const tinygltf::Material& material)
{
    // Cut-out materials, whose mode is MASK, count as solid too, so the name matters only for
    // those that blend.
    if (material.alphaMode != "BLEND") return Program::figure;
    return material.name == "stage" || material.name == "shadow" ? Program::stage : Program::textured;
}

// Turns one parsed file into a Model. Reading goes on after most kinds of damage and only sets a
// flag, which read() looks at in the end; a bad index given to vector::at throws instead. It keeps
// references to the renderer and the file, so both must outlive it.
class Reader {
public:
    Reader(Renderer& renderer, const tinygltf::Model& file) : renderer_(renderer), file_(file) {}
    std::shared_ptr<Model> read();

private:
    void read_materials();
    MeshPtr read_mesh(const tinygltf::Mesh& mesh);
    void read_part(const tinygltf::Primitive& part, Mesh& mesh);
    AnimationClip read_clip(const tinygltf::Animation& animation);
    ByteView bytes_of(int view); // none if it lies outside the file
    // The rows of a table of numbers, whatever their type; none if it lies outside the file.
    std::vector<Vec4> rows(int accessor);

    Renderer& renderer_;
    const tinygltf::Model& file_;
    std::vector<MaterialPtr> materials_;
    // Runs parallel to materials_. The base colour goes into the vertices of a part and not into
    // its material, so read_part needs both lists at the same index.
    std::vector<Vec4> colours_; // of the materials
    bool damaged_ = false;
};

ByteView Reader::bytes_of(int index)
{
    if (index < 0) return {};
    const tinygltf::BufferView& view = file_.bufferViews.at(at(index));
    const std::vector<unsigned char>& bytes = file_.buffers.at(at(view.buffer)).data;
    // Written as a subtraction, because the sum of offset and length could wrap around for huge
    // numbers and pass the test.
    if (view.byteOffset > bytes.size() || view.byteLength > bytes.size() - view.byteOffset)
        return damaged_ = true, ByteView();
    return ByteView(bytes).subspan(view.byteOffset, view.byteLength);
}

std::vector<Vec4> Reader::rows(int index)
{
    if (index < 0 || at(index) >= file_.accessors.size()) return damaged_ = true, std::vector<Vec4>();
    const tinygltf::Accessor& accessor = file_.accessors[at(index)];
    const int width = tinygltf::GetNumComponentsInType(static_cast<std::uint32_t>(accessor.type));
    const int size = tinygltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(accessor.componentType));
    if (accessor.bufferView < 0 || at(accessor.bufferView) >= file_.bufferViews.size() || width < 1 || width > 4 ||
        size < 1)
        return damaged_ = true, std::vector<Vec4>();
    const tinygltf::BufferView& view = file_.bufferViews[at(accessor.bufferView)];
    // A stride of zero means that the rows lie close together, so a row is as wide as its numbers.
    const std::size_t stride = view.byteStride ? view.byteStride : at(width * size);
    const std::size_t start = view.byteOffset + accessor.byteOffset;
    const std::vector<unsigned char>& bytes = file_.buffers.at(at(view.buffer)).data;
    // The last row needs its own bytes but not the gap after it. Ten rows of 12 bytes at a stride
    // of 32 need 9 * 32 + 12 = 300 bytes, not 320. The first test keeps a wild count from reaching
    // the multiplication and the allocation below.
    if (accessor.count > bytes.size() || start + accessor.count * stride > bytes.size() + stride - at(width * size))
        return damaged_ = true, std::vector<Vec4>();

    const auto number = [&](const unsigned char* from) -> float {
        // The argument only names the type to read. The bytes are copied because a number may lie
        // at an address that does not suit its type.
        const auto as = [from]<class T>(T value) {
            std::memcpy(&value, from, sizeof value);
            return static_cast<float>(value);
        };
        switch (accessor.componentType) {
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: return as(std::uint8_t{});
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: return as(std::uint16_t{});
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: return as(std::uint32_t{});
        default: return as(float{});
        }
    };
    // Parts that the table lacks stay 0, so a row of two numbers comes back as (a, b, 0, 0).
    std::vector<Vec4> found(accessor.count, Vec4(0));
    for (std::size_t i = 0; i < accessor.count; ++i)
        for (int part = 0; part < width; ++part)
            found[i][part] = number(bytes.data() + start + i * stride + at(part * size));
    return found;
}

void Reader::read_materials()
{
    std::vector<TexturePtr> pictures;
    for (const tinygltf::Image& image : file_.images) {
        const ByteView png = bytes_of(image.bufferView);
        // The bytes are copied because decoding may end after the parsed file is gone. A picture
        // that cannot be read still takes its place in the list, since textures name pictures by
        // index.
        pictures.push_back(renderer_.read({png.begin(), png.end()}));
    }
    for (const tinygltf::Material& material : file_.materials) {
        auto own = std::make_shared<Material>();
        own->name = material.name;
        own->program = program_of(material);
        // The way from a material to its picture has two steps: it names a texture, and that names
        // an image. If either is missing, the material stays without a picture.
        const int texture = material.pbrMetallicRoughness.baseColorTexture.index;
        if (texture >= 0 && at(texture) < file_.textures.size())
            if (const int source = file_.textures[at(texture)].source; source >= 0 && at(source) < pictures.size())
                own->texture = pictures[at(source)];
        Vec4 colour(1);
        for (int i = 0; i < 4; ++i)
            colour[i] = static_cast<float>(material.pbrMetallicRoughness.baseColorFactor[at(i)]);
        materials_.push_back(std::move(own));
        colours_.push_back(colour);
    }
    // This one must come last: read_part takes the last entry for a part that names no known
    // material.
    materials_.push_back(std::make_shared<Material>(Material{Program::figure})); // for parts without one
    colours_.push_back(Vec4(1));
}

void Reader::read_part(const tinygltf::Primitive& part, Mesh& mesh)
{
    // A missing attribute gives an empty list and is no damage, unlike an accessor that cannot be
    // read.
    const auto attribute = [&](const char* name) {
        const auto found = part.attributes.find(name);
        return found == part.attributes.end() ? std::vector<Vec4>() : rows(found->second);
    };
    const std::vector<Vec4> places = attribute("POSITION"), normals = attribute("NORMAL"),
                            cuts = attribute("TEXCOORD_0");
    const bool known = part.material >= 0 && at(part.material) < materials_.size();
    const std::size_t material = known ? at(part.material) : materials_.size() - 1;
    // Parts share the vertex list of their mesh, while their indices count from 0. With 100
    // vertices there already, index 5 of this part becomes 105.
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (std::size_t i = 0; i < places.size(); ++i) {
        const Vec4 cut = i < cuts.size() ? cuts[i] : Vec4(0);
        // x is mirrored into our space, and v is turned over because the file counts it from the
        // top row: 0.25 from the top becomes 0.75 from the bottom.
        mesh.vertices.push_back(
            {-places[i].x, places[i].y, places[i].z, cut.x, 1 - cut.y, pack_colour(colours_[material])});
    }
    for (const Vec4& normal : normals) mesh.normals.push_back({-normal.x, normal.y, normal.z});

    const int start = static_cast<int>(mesh.indices.size());
    // A part without indices has accessor -1, which rows() reports as damage. So does an index
    // beyond the positions of this part, and both refuse the whole model.
    for (const Vec4& index : rows(part.indices)) {
        const auto vertex = static_cast<std::uint32_t>(index.x);
        damaged_ |= vertex >= places.size();
        mesh.indices.push_back(first + vertex);
    }
    mesh.runs.push_back({materials_[material], start, static_cast<int>(mesh.indices.size()) - start});
}

MeshPtr Reader::read_mesh(const tinygltf::Mesh& mesh)
{
    auto own = std::make_shared<Mesh>();
    for (const tinygltf::Primitive& part : mesh.primitives) read_part(part, *own);
    return own;
}

AnimationClip Reader::read_clip(const tinygltf::Animation& animation)
{
    using Path = AnimationClip::Channel::Path;
    AnimationClip clip{animation.name};
    for (const tinygltf::AnimationChannel& channel : animation.channels) {
        const Path path = channel.target_path == "rotation" ? Path::rotation
                          : channel.target_path == "scale"  ? Path::scale
                                                            : Path::position;
        // Shape weights have no counterpart here. Without this line they would be read as
        // positions, the choice for whatever is neither rotation nor scale.
        if (channel.target_path == "weights") continue;
        const tinygltf::AnimationSampler& sampler = animation.samplers.at(at(channel.sampler));
        AnimationClip::Channel own{channel.target_node, path, {}, rows(sampler.output)};
        for (const Vec4& time : rows(sampler.input)) own.times.push_back(time.x);
        for (Vec4& value : own.values) {
            // Mirroring x turns the sense of rotation about y and z but not about x. A quarter
            // turn about y, (0, 0.71, 0, 0.71), becomes (0, -0.71, 0, 0.71). The nodes in read()
            // are changed in the same way, or clips would not fit them.
            if (path == Path::position) value.x = -value.x;
            if (path == Path::rotation) value = {value.x, -value.y, -value.z, value.w};
        }
        // Each time needs exactly one value. Cubic splines store three values for a key, so they
        // count as damage here.
        damaged_ |= own.times.empty() || own.values.size() != own.times.size() || channel.target_node < 0 ||
                    at(channel.target_node) >= file_.nodes.size();
        if (damaged_) break;
        // The clip lasts as long as its longest channel, whose last key is taken as its latest.
        clip.seconds = std::max(clip.seconds, own.times.back());
        clip.channels.push_back(std::move(own));
    }
    return clip;
}

std::shared_ptr<Model> Reader::read()
{
    // Materials come first, since read_part looks up both the material and its colour.
    read_materials();
    std::vector<MeshPtr> meshes;
    for (const tinygltf::Mesh& mesh : file_.meshes) meshes.push_back(read_mesh(mesh));

    auto model = std::make_shared<Model>();
    // Nodes keep their index from the file: parents and the channels of clips refer to them by it.
    for (const tinygltf::Node& node : file_.nodes) {
        Model::Node own{node.name};
        if (node.translation.size() == 3)
            own.position = {-node.translation[0], node.translation[1], node.translation[2]};
        if (node.scale.size() == 3) own.scale = {node.scale[0], node.scale[1], node.scale[2]};
        // The file stores x, y, z, w, but the constructor takes w first.
        if (node.rotation.size() == 4)
            own.rotation = Quat(static_cast<float>(node.rotation[3]), static_cast<float>(node.rotation[0]),
                                static_cast<float>(-node.rotation[1]), static_cast<float>(-node.rotation[2]));
        if (node.mesh >= 0 && at(node.mesh) < meshes.size()) own.mesh = meshes[at(node.mesh)];
        model->nodes.push_back(std::move(own));
    }
    // The file lists children and the model wants parents, so the links are turned round. If two
    // nodes claim the same child, the later one gets it.
    for (std::size_t i = 0; i < file_.nodes.size(); ++i)
        for (const int child : file_.nodes[i].children)
            if (child >= 0 && at(child) < model->nodes.size()) model->nodes[at(child)].parent = static_cast<int>(i);

    for (std::size_t i = 0; i < model->nodes.size(); ++i) { // each must hang on a root, not on itself
        int above = static_cast<int>(i);
        // A way to the root cannot have more steps than there are nodes. If two nodes are each
        // other's parent, three steps still end on one of them, and the model is refused; later
        // walks up the tree could otherwise go on for ever.
        for (std::size_t steps = 0; above >= 0 && steps <= model->nodes.size(); ++steps)
            above = model->nodes[at(above)].parent;
        damaged_ |= above >= 0;
    }

    auto clips = std::make_shared<std::vector<AnimationClip>>();
    for (const tinygltf::Animation& animation : file_.animations) clips->push_back(read_clip(animation));
    model->clips = std::move(clips);
    return damaged_ ? nullptr : model;
}

}

std::shared_ptr<Model> load_model(Renderer& renderer, ByteView glb)
{
    tinygltf::TinyGLTF loader;
    // This must be set before loading, or the library would try to decode the pictures itself.
    loader.SetImageLoader(leave_picture, nullptr);
    tinygltf::Model file;
    std::string error, warning;
    if (!loader.LoadBinaryFromMemory(&file, &error, &warning, glb.data(), static_cast<unsigned>(glb.size())))
        return nullptr;
    try {
        return Reader(renderer, file).read();
    } catch (const std::out_of_range&) { // a number in the file names something that is not there
        return nullptr;
    }
}

}
