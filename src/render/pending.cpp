#include "render/render.h"

void set_screen_size(gameSystem&) {}
void g2d_init(gameSystem&, int, int) {}
void g2d_camera_enable(gameSystem&) {}
void g2d_camera_disable(gameSystem&) {}
bool IsIPhoneXMode(const gameSystem&) { return {}; }
int iPhoneXCenterOfsXGet(const gameSystem&) { return {}; }
void req_init(gameSystem&) {}
void g2d_req_init(gameSystem&, float) {}
void req_flush(gameSystem&, int) {}
void req_end(gameSystem&) {}
void g3d_req_init(gameSystem&, float, float, float, float, float, float, bool) {}
void draw3d_camera(gameSystem&, Vec3f, Quatf, Vec3f, float) {}
void g3d_req(gameSystem&, ObjectId) {}
Vec3f shake_cam_chk(gameSystem&, Vec3f) { return {}; }
void sjis_tbl_set(gameSystem&) {}
void text_font_reload(gameSystem&, int) {}
void set_font_type(gameSystem&, int) {}
int str_getWidth(gameSystem&, std::u16string_view) { return {}; }
int drawString_sub(gameSystem&, std::u16string_view, int, int, bool, int) { return {}; }
float drawString_subF(gameSystem&, std::u16string_view, float, float, bool, int) { return {}; }
void drawString(gameSystem&, std::u16string_view, int, int, int, int) {}
void _drawString(gameSystem&, std::u16string_view, int, int) {}
void _drawStringWidth(gameSystem&, std::u16string_view, int, int) {}
void _drawStringWidthF(gameSystem&, std::u16string_view, float, float) {}
void _drawStringRight(gameSystem&, std::u16string_view, int, int) {}
void drawStringCenter(gameSystem&, std::u16string_view, int, int) {}
int _drawStringWidthCenter(gameSystem&, std::u16string_view, int, int) { return {}; }
void _drawStringWidthCenterF(gameSystem&, std::u16string_view, float, float) {}
void j_drawString(gameSystem&, std::u16string_view, int, int, int) {}
void j_drawStringF(gameSystem&, std::u16string_view, float, float, int) {}
void drawString_sub(gameSystem&, std::u16string_view, int, int, int) {}
void drawString_subF(gameSystem&, std::u16string_view, float, float, int) {}
void drawString_sub_key(gameSystem&, std::u16string_view, int, int, int, int) {}
void drawString_sub_font(gameSystem&, std::u16string_view, int, int, int, int) {}
int _code_drawString2(gameSystem&, std::u16string_view, int, int, int, int, int) { return {}; }
void draw_kazu_img_sub(gameSystem&, long, int, int, int, int, int, int, int, int, int, int, int) {}
void draw_kazu_img_subF(gameSystem&, long, int, int, int, int, int, float, float, int, int, int, int) {}
int draw_kazu_str_sub(gameSystem&, long, int, int, int, int, int, int, int) { return {}; }
float draw_kazu_str_subF(gameSystem&, long, int, float, float, int, int, int, int) { return {}; }
int kazu_str_width_get(gameSystem&, long, int, int, int) { return {}; }
void draw_kazu_str_slash(gameSystem&, int, int, int, int, int, int, int, int) {}
std::u16string get_str_large_num(gameSystem&, int, int) { return {}; }
void minus_draw_img(gameSystem&, int, int, int, int, int, int) {}
void minus_draw_imgF(gameSystem&, float, float, int, int, int, int) {}
void minus_draw_str(gameSystem&, int, int, int, int, int, int) {}
void window_draw(gameSystem&, int, int, int, int, int, int, int, int) {}
void window_drawF(gameSystem&, float, float, float, float, int, int, int, int) {}
int draw_win_cur_area(gameSystem&, int, int, int, int, int, int) { return {}; }
int draw_win_cur_area(gameSystem&, int, int, int, int, int, int, int, int, int) { return {}; }
int draw_win_cur_area(gameSystem&, int, int, int, int, int, int, int, int, int, int, int, int, int) { return {}; }
int PushPtnDraw(gameSystem&, int, int, int, int, int) { return {}; }
int PushPtnDraw(gameSystem&, int, int, int, int, int, int, int, int, int) { return {}; }
void menu_bup_draw_sub(gameSystem&, int, int, int, int, int, int, int, int, int, int, int, int, int) {}
void draw_win_line(gameSystem&, int, int, int, int) {}
void draw_win_line_green(gameSystem&, int, int, int, int) {}
void sel_window_draw_sub(gameSystem&, int, int, std::span<const std::u16string_view>,
                         std::span<const std::u16string_view>, std::span<const sbyte>, int, int, int, int, int, int,
                         int, int, int)
{
}
void back_mesh_draw(gameSystem&, int) {}
void OutAreaFillRect(gameSystem&) {}
void draw_now_loading(gameSystem&, int, int) {}
int b_icade_col_par_get(const gameSystem&) { return {}; }
void efe_set(gameSystem&, int, int, int, int, int) {}
int disp_efe_ctrl(gameSystem&) { return {}; }
void efe_draw(gameSystem&) {}
void initImgCtrl(gameSystem&) {}
void reqImgCtrl(gameSystem&, std::u16string_view, Pos2Int, Pos2Int, int, int, float, std::string_view) {}
const ImgCtrl* getClassImgCtrl(const gameSystem&, std::u16string_view) { return {}; }
int getIdxImgCtrl(const gameSystem&, std::u16string_view, int) { return {}; }
void offImgCtrl(gameSystem&, std::u16string_view) {}
void execImgCtrl(gameSystem&) {}
void drawFillRect(gameSystem&, const ImgCtrl&) {}
int ImgCtrl::GetRGBA() const { return 0; }
