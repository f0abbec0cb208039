// Enemies: their colours, their size, the light that wanders over rare ones, and their place.
#include "data/enemy_models.h"
#include "battle/battle.h"
#include "battle/stage/work.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/dolls.h"
#include "resources/images.h"

#include <algorithm>
#include <cstdio>

namespace {

// Turns an enemy's records into a figure on the stage. load_enemy goes the whole way: it has
// BtlEmyObjLoad read model and texture, then tints, places, turns, sizes and measures the figure
// and gives it a spot and a colour. The order matters, since later steps read what earlier ones
// have set. measure writes the size back into the battler's records, from which the camera and
// find_on_screen take it.
constexpr int first_texture = 116, first_area = 9;

std::string numbered(const char* form, int look, int colour = 0)
{
    // Longer names are cut at 39 characters. A form with a single number ignores the colour: look
    // 7 gives mon/mon07, and with colour 2 the picture is mon/texture/mon07p2.
    char name[40];
    std::snprintf(name, sizeof name, form, look, colour);
    return name;
}

void set_tint(engine::Object& object, const Tint& tint)
{
    const auto& colour = tint.colour;
    // The table counts from 0 to 255, the parameter from 0 to 1: 51 becomes 0.2.
    set_parameter(object, "_OverColor", engine::Vec4(colour[0], colour[1], colour[2], colour[3]) / 255.0f);
    set_parameter(object, "_LineWeight", engine::Vec4(tint.line_weight));
    set_parameter(object, "_LineSpeed", engine::Vec4(tint.line_speed));
    set_parameter(object, "_LineAlpha", engine::Vec4(tint.line_alpha));
}

Vec3f home_of(const gameSystem& game, int battler, int cell)
{
    const bool doll = game.btl_chr_flg2[battler] & mark2::doll;
    // Dolls use the places of size 0 without an offset. The monster table is not read for them, as
    // its rows go by enemy, which is the battler less btl_ply_max.
    const int size = doll ? 0 : game.monster_dat_tbl[battler - game.btl_ply_max][1];
    const Vec3f place = row(btl_emy_pos_dat[enemy_place_block(size)], cell);
    const Vec3f offset = doll ? Vec3f{} : row_or(enemy_model_data, game.btl_chr_img_no[battler]).offset;
    return {place.x + offset.x, place.y + offset.y, place.z + offset.z};
}

// The large kind, the fast kind, and who is both.
void show_rare_kind(gameSystem& game, int battler, int look)
{
    const bool big = game.btl_chr_flg2[battler] & mark2::big, fast = game.btl_chr_flg2[battler] & mark2::fast;
    if (!big && !fast) return;
    const auto& tints = row(btlEmyHeniIdxTbl, look);
    // Entry 0 is for big, 1 for fast, 2 for both. The figure must exist; load_enemy has tested it
    // before.
    set_tint(*figure(game, BtlChrObjIdxGet(game, battler)), emyColerTbl[tints[big && fast ? 2 : fast ? 1 : 0]]);
}

}

void BtlEmyObjLoad(gameSystem& game, int look, int colour, int enemy)
{
    const int slot = first_enemy_slot + enemy;
    if (!read_figure(game, slot, numbered("mon/mon%02d", look))) return;
    const std::string picture = numbered("mon/texture/mon%02dp%d", look, colour);
    set_material(game, slot, model_texture(game, first_texture + enemy, picture));
}

void load_enemy(gameSystem& game, int battler)
{
    const int slot = BtlChrObjIdxGet(game, battler), enemy = slot - first_enemy_slot;
    const int look = game.btl_chr_img_no[battler];
    BtlEmyObjLoad(game, look, game.btl_chr_col_no[battler], enemy);
    engine::Object* const object = figure(game, slot);
    if (!object) return;
    show_rare_kind(game, battler, look);
    place_enemy(game, battler);
    // Turns on top of the rotation the model already has, so it may run only once for each load.
    M_postRotate2(game, slot, -14, -5, 0);
    const auto& scale = game.btl_chr_scale[battler];
    resize(game, battler, scale[0], scale[1], scale[2]);
    // Adds to the scale of the parts, so this too may run only once for each load. It must come
    // before measure, or the recorded size would miss the changed parts.
    show_bone_changes(game, enemy);
    measure(game, battler);
    if (!IsRealShadowDraw(game)) {
        // Needs the width that measure has just written: 200 pixels give a spot 3.4 wide and 2.72
        // deep.
        const float width = 0.017f * static_cast<float>(game.btl_chr_width[battler]); // somewhat less than the body's
        make_spot(game, slot, row(enemy_model_data, look).shadow_bone, {0, 0, width, 0.8f * width});
    }
    const auto& tint = game.btl_chr_col[battler];
    g3d_col_set_chr_sub(game, battler, tint[0], tint[1], tint[2], game.btl_chr_alpha_now[battler]);
}

void place_enemy(gameSystem& game, int battler)
{
    // Areas of enemies begin at 9, so area 11 is cell 2. A lower area leaves the figure where it
    // is.
    const int cell = game.btl_chr_area[battler] - first_area;
    if (cell < 0) return;
    const Vec3f place = home_of(game, battler, cell);
    M_postTranslate2(game, BtlChrObjIdxGet(game, battler), place.x, place.y, place.z);
}

// Cursors, gauges and whoever steps up to it need to know how large it is: pixels from its middle, on the home camera.
void measure(gameSystem& game, int battler)
{
    engine::Object* const object = figure(game, BtlChrObjIdxGet(game, battler));
    if (!object) return;
    const auto [low, high] = object->bounds();
    const engine::Vec3 half = (high - low) / 2.0f, middle = (low + high) / 2.0f;
    const bool doll = game.btl_chr_flg2[battler] & mark2::doll;
    constexpr float above_the_head = 18; // where gauges hang
    // A height of 0 in the table means that the doll is measured like a body, by half.y * 175.
    const int of_doll = doll ? row(hitogataStatusTbl, game.btl_hitogata_idx[battler]).height : 0;
    game.btl_chr_width[battler] = static_cast<short>(half.x * 100);
    // A body 2 units high that hovers 1 unit up reaches 3, so its height becomes 3 * 62.5 + 18 =
    // 205, with the fraction cut off. On the ground it would be 143.
    const float top = std::max(2 * half.y, high.y - object->position.y); // some hover
    game.btl_chr_height[battler] = static_cast<short>(of_doll ? of_doll
                                                      : doll  ? half.y * 175
                                                              : top * 62.5f + above_the_head);
    game.btl_chr_pos_ofs_x[battler] = static_cast<short>((middle.x - object->position.x) * 50);
}
