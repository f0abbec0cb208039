// What others may ask of drawing. Positions are logical pixels of the 960 x 640 design area, y down; each call draws
// over the earlier ones of its layer. Texts are UTF-16. Zoom, alpha and brightness are percentages unless said.
#pragma once

#include "core/object_id.h"
#include "state/game.h"

#include <span>
#include <string>
#include <string_view>

// Each part 0 to 1.
struct Colour {
    float r, g, b, a;
};

// The screen and its seven layers.

void clear_colours(gameSystem& game, bool on); // before each picture, not its depth alone
void set_screen_size(gameSystem& game);        // before anything is laid out
void follow_screen_size(gameSystem& game);     // after the window took another size
void g2d_init(gameSystem& game, int w, int h);
void g2d_camera_enable(gameSystem& game);
void g2d_camera_disable(gameSystem& game); // the picture of layer 1 stays
bool IsIPhoneXMode(const gameSystem& game);
int iPhoneXCenterOfsXGet(const gameSystem& game);

// A frame: req_init, g2d_req_init, drawing, req_flush, more layers in the same way, req_end.
void req_init(gameSystem& game);
void g2d_req_init(gameSystem& game, float zoom);
void req_flush(gameSystem& game); // an empty layer stays the current one
void req_end(gameSystem& game);

// A layer of models: open it, place its camera, put objects on it, flush it.
void g3d_req_init(gameSystem& game, float x, float y, float w, float h, float near, float far, bool orthographic_flg);
void draw3d_camera(gameSystem& game, Vec3f cam, Quatf rot, float fov);
void g3d_req(gameSystem& game, ObjectId object); // with all below it; nothing for a missing one
Vec3f shake_cam_chk(gameSystem& game, Vec3f cam_vec);

// Colours, rectangles, lines.

void setColor(gameSystem& game, int rgb);
void setColor(gameSystem& game, int rgb, int a);
void __setColor(gameSystem& game, int col); // these two are remembered, and come back after outlines and shadows
void __setColor(gameSystem& game, int col, int a);

void fillRect(gameSystem& game, float x, float y, float w, float h, int flg, Colour col0, Colour col1, Colour col2,
              Colour col3); // corners clockwise from the top left; flg 0x10 adds light
void fillRect(gameSystem& game, int x, int y, int w, int h, int flg = 0);
void _fillRect(gameSystem& game, int x, int y, int sx, int sy); // (0, 0, 960, 640) covers the whole screen
void fillRectRGB(gameSystem& game, int sx, int sy, int szx, int szy, int col);
void fillRect_halfRGB(gameSystem& game, int x, int y, int w, int h, int rgb, int alpha, int blend);
void fill_gradation(gameSystem& game, int x, int y, int w, int h, int rgb0, int rgb1, int alpha0, int alpha1, int blend,
                    int vec);
void fillRectGradationRGB(gameSystem& game, int sx, int sy, int szx, int szy, int rgb0, int rgb1, int alpha0,
                          int alpha1, int vec);

void drawLine(gameSystem& game, float x0, float y0, float x1, float y1, Colour col, float h, int flg);
void drawLine(gameSystem& game, int x0, int y0, int x1, int y1);

// A round light, added to what lies below; `reach` tells how far it comes in each direction, clockwise from the right.
void draw_light(gameSystem& game, float x, float y, float radius, std::span<const float> reach, Colour colour);

void setClip(gameSystem& game, int x, int y, int sx, int sy);
void setClipPush(gameSystem& game);
void setClipPop(gameSystem& game);

// Pictures.

int tex_getWidth(const gameSystem& game, int no); // 0 while the texture is not loaded
int tex_getHeight(const gameSystem& game, int no);
void drawImage(gameSystem& game, int tno, float x, float y, float u, float v, float w, float h, float sx, float sy,
               float roll, int rcx, int rcy, Colour col0, Colour col1, Colour col2, Colour col3, int flg, int hanten);

// Any cut of a texture; cutx -1 is the whole of it. The F forms take their position later and exactly.
void SprReq(gameSystem& game, int no, int x, int y, int cutx, int cuty, int sizex, int sizey, int zoomx, int zoomy);
void SprReqSub(gameSystem& game, int no, int x, int y, int cutx, int cuty, int sizex, int sizey, int zoomx, int zoomy,
               int turn, int flg, int alpha, int rgb_alpha);
void SprReqSubF(gameSystem& game, int no, int cutx, int cuty, int sizex, int sizey, float x, float y, int zoomx,
                int zoomy, int turn, int flg, int alpha, int rgb_alpha);
// In these three a zoom of 1 is the natural size.
void SprReqSubRGBF(gameSystem& game, int no, int cutx, int cuty, int sizex, int sizey, float x, float y, float zoomx,
                   float zoomy, int turn, int flg, int alpha, int rgb);
void SprReqSubZoomF(gameSystem& game, int no, int x, int y, int cutx, int cuty, int sizex, int sizey, float zoomx,
                    float zoomy, int turn, int flg, int alpha, int rgb_alpha);

// Patterns: numbered cuts. These four follow `trans_mode`; alpha_flg 1 half, 2 adds light, 5 `draw_req_alpha`.
void draw_ptn_sub(gameSystem& game, int ptn, int x, int y, int scalex, int scaley, int alpha_flg);
void draw_ptn_subF(gameSystem& game, int ptn, float x, float y, int scalex, int scaley, int alpha_flg);
void draw_ptn_sub_rgb(gameSystem& game, int ptn, int x, int y, int scalex, int scaley, int alpha_flg, int rgb,
                      int alpha);
void draw_ptn_sub_rgbF(gameSystem& game, int ptn, float x, float y, int scalex, int scaley, int alpha_flg, int rgb,
                       int alpha);
void draw_ptn_sub2(gameSystem& game, int ptn, int x, int y, int zoomx, int zoomy, int flg, int alpha, int rgb_alpha);
void draw_ptn_sub2(gameSystem& game, int ptn, int x, int y, int zoomx, int zoomy, int flg, int alpha, int rgb_alpha,
                   int ofx, int ofy, int ofw, int ofh, int deg);
void draw_ptn_sub2F(gameSystem& game, int ptn, float x, float y, int zoomx, int zoomy, int flg, int alpha,
                    int rgb_alpha);
int get_ptn_width(const gameSystem& game, int ptn); // 0 while its picture is not loaded
int get_ptn_height(const gameSystem& game, int ptn);
void set_ptn_zoom_ofs(gameSystem& game, int ptn, int def_scale, int after_scale); // writes `zoom_ofs`
int get_sys_image_size(int idx);

void drawAtPointMapBuff_Write(gameSystem& game, int tex_idx, int x, int y, int wx, int wy, int szx, int szy, int mode);
void _drawImageNum(gameSystem& game, int idx, int x, int y, int color); // the whole picture of a slot

// Text, in the current colour and `font_size`; y is the top of the line.

void sjis_tbl_set(gameSystem& game);            // fills `uni`
void text_font_release(gameSystem& game);       // until the next text_font_reload
void text_font_reload(gameSystem& game);        // loads the font if it is not there
void set_font_type(gameSystem& game, int type); // 0 size 20, 1 size 14
int str_getWidth(gameSystem& game, std::u16string_view str);
bool can_write(gameSystem& game, char16_t letter); // the font has it

int drawString_sub(gameSystem& game, std::u16string_view str, int x, int y, bool write_flg, int moji_max);
float drawString_subF(gameSystem& game, std::u16string_view str, float x, float y, bool write_flg, int moji_max);
void _drawStringWidth(gameSystem& game, std::u16string_view str, int x, int y);
void _drawStringWidthF(gameSystem& game, std::u16string_view str, float x, float y);
void _drawStringRight(gameSystem& game, std::u16string_view str, int x, int y);
int _drawStringWidthCenter(gameSystem& game, std::u16string_view str, int x, int y);

// Styled, at y + `fonty`. Set the colour with __setColor. Outline and shadow show while `huti_alpha` and `shadow_alpha`
// are 255.
constexpr int text_plain = 0, text_centred = 1, text_bold = 2, text_outlined = 4, text_shadowed = 8,
              text_outline_alone = 0x10;   // added up they are a `type`
void set_black_outlines(gameSystem& game); // black shadows, too
void drawString_sub(gameSystem& game, std::u16string_view str, int x, int y, int type);
void drawString_subF(gameSystem& game, std::u16string_view str, float x, float y, int type);
void drawString_sub_key(gameSystem& game, std::u16string_view str, int x, int y, int type, int key_req);
void drawString_sub_font(gameSystem& game, std::u16string_view str, int x, int y, int type, int f_size);
int _code_drawString2(gameSystem& game, std::u16string_view base_str, int x, int y, int col_num, int cen_flg,
                      int bold_num);

// Numbers, placed by their last digit.

void draw_kazu_img_sub(gameSystem& game, long data, int zketa, int psX, int psY, int scalex, int scaley, int col,
                       int img_no, int w_size, int fugou_draw, int cen_flg, int alpha);
void draw_kazu_img_subF(gameSystem& game, long data, int zketa, int scalex, int scaley, int col, int img_no, float psX,
                        float psY, int w_size, int fugou_draw, int cen_flg, int alpha);
int draw_kazu_str_sub(gameSystem& game, long data, int zketa, int psX, int psY, int mode, int type, int ofs,
                      int plus_flg); // the x of the leftmost character
int kazu_str_width_get(gameSystem& game, long data, int zketa, int mode, int ofs);
std::u16string get_str_large_num(int data, int zketa);

// Windows, buttons, busts.

enum WindowMode : int {
    window_plate = 1 << 0,       // one row
    window_panel = 1 << 2,       // a whole page
    window_panel_open = 1 << 17, // without its left edge
    window_box = 1 << 5,         // the standard window
    window_dialog = 1 << 19,     // the same, never highlighted
    window_dark = 1 << 7,
    window_wide = 1 << 8,
    window_measured = 1 << 12,
    window_natural = 1 << 3,
    window_header = 1 << 4,
    window_button = 1 << 6,
    window_cell = 1 << 11,  // a button of several lines, a row of a list
    window_inset = 1 << 20, // inside of another window: behind a name or a number
    window_band = 1 << 14,  // dark, below light letters
    window_line = 1 << 15,

    window_selected = 1 << 23,
    window_open = 1 << 26, // the button of the open tab
    window_highlight_alone = 1 << 24,
    window_highlight_second = 1 << 30,
    window_blinks = 1 << 25,

    window_lit_button = window_button | window_selected,
    window_open_button = window_button | window_open,
    window_lit_cell = window_cell | window_selected,
};
void window_draw(gameSystem& game, int x, int y, int wh, int ht, int mode, int backDraw, int rgb_alpha, int alpha);
void window_draw(gameSystem& game, const RectInt& at, int mode);
void draw_raised_window(gameSystem& game, const RectInt& at, int mode); // with its shadow
// These sink by 3 pixels while their soft key is held, and answer by how much.
int draw_win_cur_area(gameSystem& game, int x, int y, int wh, int ht, int mode, int key_req);
int draw_win_cur_area(gameSystem& game, int x, int y, int wh, int ht, int mode, int col, int rgb_alpha, int alpha,
                      int key_req); // mode 8 without a shadow
int draw_win_cur_area(gameSystem& game, int x, int y, int wh, int ht, int mode, int col, int rgb_alpha, int alpha,
                      int key_req, int key_ofsx, int key_ofsy, int key_ofsw, int key_ofsh);
int PushPtnDraw(gameSystem& game, int ptn, int x, int y, int key_req, int alpha);
int PushPtnDrawScale(gameSystem& game, int ptn, int x, int y, int scale, int key_req, int alpha);
int PushPtnDraw(gameSystem& game, int ptn, int x, int y, int kw, int kh, int alpha, int rgb, int key_req, int kOfsY);
void menu_bup_draw_sub(gameSystem& game, int x, int y, int chr, int mode, int gray_flg, int ofs_w, int key, int cen_flg,
                       int def_ptn, int alpha);
void draw_win_line(gameSystem& game, int line_x, int line_y, int line_w, int rgb);
void draw_win_line_green(gameSystem& game, int line_x, int line_y, int line_w, int rgb);
void sel_window_draw_sub(gameSystem& game, int x, int y, std::span<const std::u16string_view> str_tbl,
                         std::span<const std::u16string_view> btn_str_tbl, int sel_max, int sel, int key_start,
                         int key_add, int cur_use, int win_mode, int nigyoume_col);

// Covers and wipes.

void back_mesh_draw(gameSystem& game, int alpha); // a new layer over the darkened picture; alpha 0 to 255
void OutAreaFillRect(gameSystem& game);
void draw_now_loading(gameSystem& game, int time, int alpha);

void efe_set(gameSystem& game, int flg, int time, int spd, int bg, int key_wait); // lasts 2 x time steps
int disp_efe_ctrl(gameSystem& game);                                              // 1 in the step in which one ends
void efe_draw(gameSystem& game);

// Image controls: named values that glide to a target.

struct ImgCtrl {
    std::u16string name; // empty while the cell is free
    Pos2Int pos{}, sca{};
    int alp = 100, rgb = -1; // percent; 0xFFRRGGBB
    Colour color{1, 1, 1, 1};
    Pos2Int posDst{}, scaDst{}; // of the last request
    int alpDst = 100, rgbDst = -1;
    float time = 0;      // seconds
    int GetRGBA() const; // 0xAARRGGBB
};
void initImgCtrl(gameSystem& game);
void reqImgCtrl(gameSystem& game, std::u16string_view name, Pos2Int pos, Pos2Int sca, int alp, int rgb, float time);
const ImgCtrl* getClassImgCtrl(const gameSystem& game, std::u16string_view name); // none when it is not in use
int getIdxImgCtrl(const gameSystem& game, std::u16string_view name, int mode);
void offImgCtrl(gameSystem& game, std::u16string_view name);
void execImgCtrl(gameSystem& game);
void drawFillRect(gameSystem& game, const ImgCtrl& bctrl);
