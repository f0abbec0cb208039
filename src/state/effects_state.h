// Effects and weather.
#pragma once

#include "core/object_id.h"
#include "core/types.h"

struct EffectsState {
    Array<ObjectId, 5> recycleEffectObject, poolEffectObject;
    Array<bool, 5> isRecycleEffectLoad, isPoolEffectLoad;
    Array<int, 5> poolEffectNo, kakoi_num;
    Array<ObjectId, 3, 6> snow_obj;
    Array<int, 100, 6> draw_2d_req_efe_tbl;
    Array<short, 20> world_obj_time;
    Array<ubyte, 20> world_obj_idx, world_obj_ani_time, world_obj_ani_idx;
    sbyte map_top_obj_on; // something drifts over the map: of which kind and in which way, and when the next comes
    short map_top_obj_type, map_top_obj_mode, map_top_obj_make_time, map_top_obj_sub_time;
    Array<sbyte, 400> map_top_obj_use; // -1 free
    Array<float, 400> map_top_obj_x, map_top_obj_y, map_top_obj_spdx, map_top_obj_spdy;
    Array<int, 400> map_top_obj_ptn, map_top_obj_time;
    Array<short, 400> map_top_obj_alpha;
    Array<int, 2> top_draw_idx, top_draw_x, top_draw_y, top_draw_alpha, top_draw_rgb_alpha, top_draw_kage, zoom_ofs;
    Array<short, 2> top_draw_pat, top_draw_mode, top_draw_img_mode;
    Array<int, 3> efe_pos;

    int req_efe_idx; // effects that a screen waits for
    bool menuEfeAllDestroyFlg;

    // The banner with the place's name, and the map in the corner.
    int map_name_idx, map_name_idx2, map_name_pha, map_name_cnt, map_name_cancel;
    int mini_map_alpha, mini_map_wait, mini_map_pos;
    int map_name_cnt_ofs; // steps that the next banner stays longer
    // The banner that is seen: its place, how long it has been there and will be, and the first visit's glitter.
    int banner_place, banner_age, banner_end;
    bool banner_first_visit;
    bool isMini50DrawArea;    // the map in the corner shows all of the area
    sbyte mini_map_draw_wait; // steps until it comes back
};
