#include "resources/download.h"
#include "resources/images.h"
#include "resources/resources.h"

void image_ptn_set_name_png(gameSystem&, std::string_view, int, int, int) {}
int image_set_png(gameSystem&, std::string_view, int) { return {}; }
void image_delete(gameSystem&, int) {}
void Iimage_free(gameSystem&, int) {}
int makeTexture_png(gameSystem&, int, std::string_view) { return {}; }
void deleteTexture2(gameSystem&, int) {}
std::shared_ptr<engine::Texture> texture(const gameSystem&, int) { return {}; }
void image_set_tbl(gameSystem&, int) {}
void char_font_set(gameSystem&, int) {}
void FieldImageSet(gameSystem&, int) {}
void map_chr_img_set(gameSystem&, int) {}
void menu_bup_img_set(gameSystem&) {}
void ctl_img_free(gameSystem&) {}
void map_img_free(gameSystem&) {}
void app_image_delate(gameSystem&) {}
int map_img_set(gameSystem&) { return {}; }
bool makeModelObject(gameSystem&, int, std::string_view) { return {}; }
int fbx_read_chk(const gameSystem&, std::string_view) { return {}; }
bool fbx_data_read(gameSystem&, int, std::string_view) { return {}; }
bool isCobj3dLoad(const gameSystem&, int) { return {}; }
ObjectId ObjBoneTransGet(const gameSystem&, int, std::string_view) { return {}; }
void deleteModelObjectRec(gameSystem&, int) {}
void deleteModelObject(gameSystem&, int, int) {}
void set_material(gameSystem&, int, int) {}
void material_del_tex(gameSystem&, int) {}
int model_texture(gameSystem&, int, std::string_view) { return {}; }
void deleteTexRec(gameSystem&, int) {}
void keep_read_tex_name_reset(gameSystem&) {}
int file_read(gameSystem&, std::string_view, std::span<sbyte>) { return -1; }
void data_download_init(gameSystem&) {}
void data_download_ctrl(gameSystem& game) { game.gamPha = 9; } // straight to the splash
bool data_download_task(gameSystem&) { return true; }
bool digest_check_task(gameSystem&) { return true; }
