// The frame and its layers: everything drawn on a layer becomes one mesh.
#include "core/store_words.h"
#include "render/requests.h"
#include "resources/images.h"

#include <cmath>

namespace {

bool drawn_together(const Quad& a, const Quad& b) { return a.texture == b.texture && a.light == b.light; }

// Neither scaled nor turned, on whole pixels.
bool is_exact(const gameSystem& game, const Quad& quad)
{
    if (quad.letter || quad.texture == no_texture) return false;
    const auto whole = [](float length) { return std::abs(length - std::round(length)) < 0.001f; };
    const engine::Vec2 texels(game.tex_width[quad.texture], game.tex_height[quad.texture]);
    const engine::Vec2 size = quad.corner[2] - quad.corner[0], part = (quad.uv[2] - quad.uv[0]) * texels;
    return whole(quad.corner[0].x) && whole(quad.corner[0].y) && quad.corner[0].y == quad.corner[1].y &&
           std::abs(size.x - part.x) < 0.01f && std::abs(size.y - part.y) < 0.01f;
}

engine::MaterialPtr made_once(engine::MaterialPtr& material, engine::Program program, bool light)
{
    if (!material) material = std::make_shared<engine::Material>();
    material->program = program;
    material->blend = light ? engine::Blend::add : engine::Blend::alpha;
    return material;
}

// The sheets of the field map; at the highest quality light falls on the bumps of a second picture.
constexpr int to_bumps = 3;

engine::MaterialPtr material_of(gameSystem& game, const Quad& quad)
{
    RenderWork& work = drawing(game);
    if (quad.letter) {
        const engine::MaterialPtr material = made_once(work.letter_material, engine::Program::glyph, false);
        material->texture = work.letters->atlas();
        return material;
    }
    if (quad.texture == no_texture) return made_once(work.plain[quad.light], engine::Program::flat, quad.light);

    const bool bumps =
        quad.texture >= image_slot::ground && quad.texture <= image_slot::canopy && quality(game) == Quality::best;
    const engine::MaterialPtr material = made_once(
        work.textured[quad.texture][quad.light], bumps ? engine::Program::map : engine::Program::textured, quad.light);
    material->texture = texture(game, quad.texture);
    material->second_texture = bumps ? texture(game, quad.texture + to_bumps) : nullptr;
    return material;
}

void add_vertices(engine::Mesh& mesh, const Quad& quad, engine::Rect texture_part)
{
    const auto base = static_cast<std::uint32_t>(mesh.vertices.size());
    for (int i = 0; i < 4; ++i) {
        const engine::Vec2 at = quad.corner[i], uv = quad.uv[i];
        mesh.vertices.push_back({at.x, at.y, 0, texture_part.x + uv.x * texture_part.width,
                                 texture_part.y + (1 - uv.y) * texture_part.height, quad.colour[i]});
    }
    for (const std::uint32_t corner : {0u, 1u, 2u, 2u, 3u, 0u}) mesh.indices.push_back(base + corner);
}

void make_mesh(gameSystem& game, engine::Mesh& mesh)
{
    constexpr engine::Rect whole{0, 0, 1, 1};
    RenderWork& work = drawing(game);
    mesh.clear();
    const Quad* previous = nullptr;
    for (const Quad& quad : work.quads) {
        const bool exact = is_exact(game, quad);
        if (!previous || !drawn_together(*previous, quad) || exact != mesh.runs.back().exact)
            mesh.runs.push_back({material_of(game, quad), static_cast<int>(mesh.indices.size()), 0, exact});
        add_vertices(mesh, quad, quad.letter ? work.letters->glyph(quad.letter, quad.letter_size).texture : whole);
        mesh.runs.back().count += 6;
        previous = &quad;
    }
}

// Letters move when their texture was full and began anew; then the mesh is made once more.
void make_mesh_of_letters_too(gameSystem& game, engine::Mesh& mesh)
{
    const auto& letters = drawing(game).letters;
    const int before = letters ? letters->generation() : 0;
    make_mesh(game, mesh);
    if (letters && letters->generation() != before) make_mesh(game, mesh);
}

// Whoever deletes a picture that was drawn wants its memory back. The last frame may still show it: this one doesn't.
void let_go_of_deleted_pictures(gameSystem& game)
{
    auto& textured = drawing(game).textured;
    for (int no = 0; no < static_cast<int>(textured.size()); ++no)
        for (const engine::MaterialPtr& material : textured[no])
            if (material && material->texture != texture(game, no))
                material->texture = material->second_texture = nullptr;
}

void set_active(gameSystem& game, int layer, bool on)
{
    for (const ObjectId id : {game.gcam_tbl[layer], game.gobj2d_tbl[layer]})
        if (engine::Object* object = game.engine->scene.get(id)) object->active = on;
}

}

engine::Object* open_layer(gameSystem& game)
{
    if (game.cam_layer > last_layer) {
        engine::log_once("a frame opened more than seven layers: the rest lies on the last one");
        game.cam_layer = last_layer;
    }
    game.gcam = game.gcam_tbl[game.cam_layer];
    fit_screen(game);
    if (!game.engine) return nullptr;
    set_active(game, game.cam_layer, true);
    return game.engine->scene.get(game.gcam);
}

void req_init(gameSystem& game)
{
    for (int n = 2; n <= last_layer && game.engine; ++n) set_active(game, n, false);
    let_go_of_deleted_pictures(game);
    drawing(game).quads.clear();
    game.g3d_req_cnt = 0;
    game.cam_layer = 1;
    if (game.game_end_flg == 4) game.game_end_flg = 0;
}

void g2d_req_init(gameSystem& game, float zoom)
{
    if (game.cam_layer == 1) game.mapZoomValue = zoom;
    engine::Object* const object = open_layer(game);
    drawing(game).layer_scale = drawing(game).pixels.scale * zoom;
    if (!object) return;

    const ScreenPixels& at = drawing(game).pixels;
    const float window_width = game.engine->renderer->width, window_height = game.engine->renderer->height;
    engine::Camera& camera = *object->camera;
    camera.viewport = {at.x / window_width, at.y / window_height, at.width / window_width, at.height / window_height};
    camera.orthographic = true;
    camera.half_height = game.disp_height / 2 / zoom;
    camera.near = 0.3f;
    camera.far = 5501;
    object->position = {game.disp_width / 2, game.disp_height / 2, 4750};
    object->rotation = {0, 1, 0, 0}; // looks back, so that y grows downwards
}

void req_flush(gameSystem& game)
{
    if (game.cam_layer > last_layer) return;
    RenderWork& work = drawing(game);
    if (game.engine)
        if (engine::Object* pictures = game.engine->scene.get(game.gobj2d_tbl[game.cam_layer]))
            make_mesh_of_letters_too(game, *pictures->mesh);
    if (work.quads.empty() && game.g3d_req_cnt == 0) return;
    if (game.cam_layer < last_layer) work.quads.clear();
    game.g3d_req_cnt = 0;
    ++game.cam_layer;
}

void req_end(gameSystem& game) { game.end_cam_layer = game.cam_layer > 1 ? game.cam_layer - 1 : game.cam_layer; }
