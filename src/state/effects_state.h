// Effects and weather.
#pragma once

#include "core/object_id.h"
#include "core/types.h"

#include <memory>

// An effect that rules asked for. Its place in the table names it until it has ended.
struct EffectRequest {
    enum State : ubyte { ended, waits, plays };
    State state;
    bool leads;          // has sound, and moves the actor and the camera
    bool awaited;        // the battle waits for its end
    bool kept;           // stays until somebody ends it
    bool leaves;         // a kept one
    short leaves_in;     // steps until then
    sbyte taker;         // the member it flies to and ends at, -1 it ends where it is
    bool on_picture;     // over the battle's picture, in its pixels
    sbyte actor, target; // battlers, -1 none
    sbyte area;          // the cell at which the action aims
    short number;
    short wait; // steps of the game; below 0 hundredths of a second that it waits by its own clock
    float size;
    Vec3f place;    // units of the stage
    int serial;     // tells it from an earlier one at this place of the table
    sbyte follower; // the how-manieth who follows an attack: they don't stand in each other; 0 who leads it
};

// One over the pictures of a menu.
struct PictureEffectRequest {
    bool taken, has_sound;
    short number;
    int x, y, z, wait; // logical pixels; steps in which its screen is drawn
};

struct EffectsState {
    Array<EffectRequest, 200> effect_requests;
    bool effects_are_seen; // somebody draws them; otherwise asking for one costs nothing
    int effect_serial;
    sbyte effect_req_cnt; // taken places of the table
    sbyte now_effect_draw_flg;
    sbyte acting_battler; // whose action the next requests belong to
    struct ShownOnce {
        short number, wait;
    };
    Array<ShownOnce, 17> one_draw_efe_idx; // effects that an action shows once, though all its targets ask for them
    ubyte one_draw_count;
    std::shared_ptr<const struct EffectWorkTable> effect_work; // none until the first picture

    Array<PictureEffectRequest, 100> draw_2d_req_efe_tbl;
    Array<int, 5> kakoi_num;
    sbyte map_top_obj_on;              // clouds drift over the map
    short map_top_obj_make_time;       // steps since the last one came
    Array<sbyte, 400> map_top_obj_use; // -1 free
    Array<float, 400> map_top_obj_x, map_top_obj_y, map_top_obj_spdx, map_top_obj_spdy;
    Array<int, 400> map_top_obj_ptn;
    Array<sbyte, 400> map_top_obj_shape; // of a cloud, -1 a shadow
    Array<int, 400> map_top_obj_age;
    Array<int, 2> zoom_ofs;
    Array<int, 3> efe_pos;

    int req_efe_idx; // effects that a screen waits for
    bool menuEfeAllDestroyFlg;

    // The banner with the place's name, and the map in the corner.
    int map_name_idx, map_name_idx2, map_name_pha, map_name_cnt, map_name_cancel;
    int mini_map_alpha, mini_map_wait;
    int map_name_cnt_ofs; // steps that the next banner stays longer
    // The banner that is seen: its place, how long it has been there and will be, and the first visit's glitter.
    int banner_place, banner_age, banner_end;
    bool banner_first_visit;
    bool isMini50DrawArea;    // the map in the corner shows all of the area
    sbyte mini_map_draw_wait; // steps until it comes back
};
