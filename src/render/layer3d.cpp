// Layers that show models between the pictures.
#include "render/requests.h"

#include <algorithm>

void g3d_req_init(gameSystem& game, float x, float y, float w, float h, float near, float far, bool orthographic_flg)
{
    engine::Object* const object = open_layer(game);
    if (!object) return;
    const ScreenPixels& at = drawing(game).pixels;
    const float window_width = game.engine->renderer->width, window_height = game.engine->renderer->height;
    const float tall = static_cast<float>(game.screen_height) / game.screen_width - 2 / 3.0f;

    engine::Camera& camera = *object->camera;
    camera.viewport = {(at.x + at.scale * x) / window_width,
                       (at.y + at.scale * (game.screen_height - (y + h))) / window_height, at.scale * w / window_width,
                       at.scale * h / window_height};
    camera.orthographic = orthographic_flg;
    camera.half_height = 3 + 3 * std::max(tall, 0.0f);
    camera.near = near;
    camera.far = far;
    object->position = {0, 0, 0};
    object->rotation = {1, 0, 0, 0};
}

void draw3d_camera(gameSystem& game, Vec3f cam, Quatf rot, float fov)
{
    const Vec3f at = shake_cam_chk(game, cam);
    engine::Object* const object = game.engine ? game.engine->scene.get(game.gcam) : nullptr;
    if (!object) return;
    object->position = {at.x, at.y, at.z};
    object->rotation = {rot.w, rot.x, rot.y, rot.z};
    object->camera->field_of_view = fov;

    // The whole logical screen, in the window's pixels.
    const ScreenPixels& place = drawing(game).pixels;
    const float window_width = game.engine->renderer->width, window_height = game.engine->renderer->height;
    object->camera->viewport = {place.x / window_width, place.y / window_height, place.width / window_width,
                                place.height / window_height};
}

void g3d_req(gameSystem& game, ObjectId id)
{
    engine::Object* const object = game.engine ? game.engine->scene.get(id) : nullptr;
    if (!object) return;
    if (object->layer != game.cam_layer) object->set_layer(game.cam_layer);
    ++game.g3d_req_cnt;
}

Vec3f shake_cam_chk(gameSystem& game, Vec3f cam_vec)
{
    if (!game.cam_shake_flg) return cam_vec;
    const int beat = game.cam_shake_time++ / 2 % 4;
    if (beat == 0) return {cam_vec.x, cam_vec.y + 0.1f, cam_vec.z};
    if (beat == 2) return {cam_vec.x + 0.2f, cam_vec.y - 0.1f, cam_vec.z};
    return cam_vec;
}
