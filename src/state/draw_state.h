// Patterns, colours, text and screen wipes.
#pragma once

#include "core/object_id.h"
#include "core/types.h"
#include "data/figures.h"

struct DrawState {
    // The logical screen: 960 x 640, widened to the window. The design area begins at screen_ofx.
    int screen_width, screen_height, screen_ofx, screen_ofy, disp_width, disp_height, disp_size_ofs;
    float draw_ofx, draw_ofy; // added to whatever is drawn
    float view_x, view_y, view_scale;
    bool kadomaruFlg;               // wider than 16:9: corner buttons keep clear of round corners
    bool frame_flg, frame_flg_wide; // bars at the edges; because the window is extremely wide
    int iphoneX;                    // 1: a notch covers part of the screen

    // The seven layers, by number; entry 0 stays empty.
    Array<ObjectId, 8> gcam_tbl, gobj2d_tbl; // cameras, and the objects that carry the meshes
    Array<float, 8> layer_zoom;
    int cam_layer;      // 1 to 7, the layer that is being filled
    int end_cam_layer;  // the last one of the finished frame
    ObjectId gcam;      // the camera of cam_layer
    int g3d_req_cnt;    // models put on the layer
    float mapZoomValue; // the zoom with which layer 1 was last opened
    bool zoom_normal_flg;
    int cam_shake_time;

    int clip_x, clip_y, clip_w, clip_h;
    bool clip_enable_flg;
    int draw_pos_bai_flg, draw_cut_bai_flg; // positions, cuts count double

    int font_size, old_font_size, fonty, fontHeight;
    int huti_col, huti_alpha, shadow_col, shadow_alpha; // outline and shadow of text
    int draw_req_alpha, trans_mode;
    ubyte kazuSmallSize; // natural width of a half-width digit
    ubyte backMeshAlphaLockTime, now_loading_type;
    Array<char16_t, 0x10000> uni; // Shift-JIS code to character, 0 for none

    // Screen wipes: the running one, and one queued over it.
    int efe_draw_flg, efe_draw_time, efe_draw_st_time, efe_draw_spd, efe_draw_next_bg, efe_draw_key_wait;
    int efe_fade_draw_flg, efe_fade_draw_time, efe_fade_draw_st_time, efe_fade_draw_next_bg;
    short efe_end_next_pha; // the phase that follows when it ends
    sbyte efe_wait_pha;

    Array<short, figure_kinds> image_ptn; // of each kind of figure

    Array<short, 32> efe_draw_slide_x, efe_draw_slide_spd;
    Array<int, 4> efe_para_fix;
};
