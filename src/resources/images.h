// Pictures in numbered slots, the patterns cut from them, and models. What is released leaves by itself once nothing
// uses it, and the sheets of the map follow the graphics quality.
#pragma once

#include "core/object_id.h"
#include "data/pictures.h"
#include "state/game.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {
struct Texture;
}

// Loads picture name_NNN into a slot, and its cuts as patterns from ptnIdx on; -1 takes none.
void image_ptn_set_name_png(gameSystem& game, std::string_view name, int imgIdx, int ptnIdx, int num);
std::vector<RectInt> picture_cuts(const gameSystem& game, std::string_view name, int num); // of picture name_NNN
void load_system_picture(gameSystem& game, SystemPictureId id); // where its row of the table says
void free_system_picture(gameSystem& game, SystemPictureId id);
int image_set_png(gameSystem& game, std::string_view name, int imgIdx); // no patterns; the texture, or -1
void image_delete(gameSystem& game, int imgIdx);
void Iimage_free(gameSystem& game, int slot); // as image_delete, but the slot still counts as asked for

int makeTexture_png(gameSystem& game, int no, std::string_view name); // no, or -1
void deleteTexture2(gameSystem& game, int no);
std::shared_ptr<engine::Texture> texture(const gameSystem& game, int no); // none when not loaded
int system_texture(gameSystem& game, int idx); // of the pad and its buttons, loaded when it is first shown

// Groups that belong together.
void char_font_set(gameSystem& game, int bits);
void FieldImageSet(gameSystem& game, int reset_mode);
void map_chr_img_set(gameSystem& game, int map);
void menu_bup_img_set(gameSystem& game);
void ctl_img_free(gameSystem& game);

// Leaving the game and coming back to it.
void map_img_free(gameSystem& game);
int map_img_set(gameSystem& game); // one piece of the way back, by map_img_set_cnt

// Models: slots 0 to 99. An instance is `cobj3d_tbl[slot]`; it keeps its caches itself.
int fbx_read_chk(const gameSystem& game, std::string_view name);
bool fbx_data_read(gameSystem& game, int obj_idx, std::string_view name);
bool isCobj3dLoad(const gameSystem& game, int slot);
ObjectId ObjBoneTransGet(const gameSystem& game, int slot, std::string_view bone);
void deleteModelObjectRec(gameSystem& game, int no);        // leaves before the next step
void move_model(gameSystem& game, int from, int to);        // whatever stood there leaves at once
void deleteModelObject(gameSystem& game, int no, int mode); // mode 0 this template; -1 all that were asked for
void set_material(gameSystem& game, int slot, int texture);
void material_del_tex(gameSystem& game, int slot);

// The texture (100 to 124) that holds this picture already, or `no` after loading it there.
int model_texture(gameSystem& game, int no, std::string_view name);
void deleteTexRec(gameSystem& game, int no);
void keep_read_tex_name_reset(gameSystem& game);
