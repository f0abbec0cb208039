// Patterns, colours, text and screen wipes.
#pragma once

#include "core/types.h"

struct DrawState
{
    // The logical screen: 960 x 640, widened to the window. The design area begins at screen_ofx.
    int screen_width, screen_height, screen_ofx, screen_ofy, disp_width, disp_height, disp_size_ofs;
    float view_x, view_y, view_scale;
    Array<float, 8> layer_zoom;
    int cam_layer; // 1 to 7, the layer that is being filled

    int font_size, old_font_size, fonty, fontHeight;
    int huti_col, huti_alpha, shadow_col, shadow_alpha; // outline and shadow of text
    int draw_req_alpha, trans_mode;
    int backMeshAlphaLockTime;

    // Screen wipes: the running one, and one queued over it.
    int efe_draw_flg, efe_draw_time, efe_draw_st_time, efe_draw_spd, efe_draw_next_bg, efe_draw_key_wait;
    int efe_fade_draw_flg, efe_fade_draw_time, efe_fade_draw_st_time, efe_fade_draw_next_bg;
    short efe_end_next_pha; // the phase that follows when it ends
    sbyte efe_wait_pha, efe_wait_worp_muki;
    int efe_wait_worp_x, efe_wait_worp_y;

    sbyte get_res_mode, get_res_mode_idx; // loading sequence: 0 none, 1 boot, 2 map
    bool map_op_del_flg;
    sbyte sys_img_read;
    Array<bool, 200> texture_load_flg;
    Array<short, 10008> all_ptn;
    Array<short, 2502> all_idx;
    Array<sbyte, 74> img_type_tbl;
    Array<short, 126> image_ptn;

    Array<short, 32> efe_draw_slide_x, efe_draw_slide_spd;
    Array<int, 4> efe_para_fix;
    Array<double, 4> efe_para_fixD;
};
