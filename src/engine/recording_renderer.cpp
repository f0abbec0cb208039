// Keeps sizes and counts only: rules and roads run without a graphics card, thousands of frames a second.
#include "engine/view.h"

#include "engine/renderer.h"

namespace engine {

namespace {

class RecordingRenderer final : public Renderer {
public:
    // Pixels and filter are dropped; what remains of a picture is its size.
    TexturePtr upload(const Picture& picture, Filter) override { return make_mask(picture.width, picture.height); }
    TexturePtr read(Bytes png) override
    {
        // Only the size is asked of the file, and a file that yields none gives no texture.
        const auto size = picture_size(png);
        return size ? make_mask(size->width, size->height) : nullptr;
    }
    void update(Texture&, int, int, const Picture&) override {}
    TexturePtr make_mask(int width, int height) override
    {
        auto texture = std::make_shared<Texture>();
        texture->width = width;
        texture->height = height;
        return texture;
    }
    bool render(Scene& scene, double) override
    {
        last_frame = {};
        // `look` drops cameras that a later one fully covers, so neither they nor their things are
        // counted.
        for (const View& view : look(scene, static_cast<float>(width) / static_cast<float>(height))) {
            ++last_frame.cameras;
            for (const Sight& thing : view.things) count(*thing.object);
        }
        // Nothing is compared with the last picture, so each frame counts as a new one.
        return true;
    }
    Picture screenshot() override { return {}; }
    std::string device_name() const override { return "none"; }

private:
    // Runs once for each camera that sees the object, so two cameras double its numbers. A
    // particle counts as two triangles, and a run of 36 indices as 12.
    void count(const Object& object)
    {
        if (object.particles) last_frame.triangles += 2 * static_cast<int>(object.particles->all().size());
        if (!object.mesh) return;
        ++last_frame.meshes;
        for (const Mesh::Run& run : object.mesh->runs) {
            ++last_frame.runs;
            last_frame.triangles += run.count / 3;
        }
    }
};

}

std::unique_ptr<Renderer> make_recording_renderer(int width, int height)
{
    auto renderer = std::make_unique<RecordingRenderer>();
    renderer->width = width;
    renderer->height = height;
    return renderer;
}

}
