// Heroes, with the clothes and arms of their role, and the dolls that skills summon.
#include "battle/battle.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/dolls.h"
#include "data/enemy_models.h"
#include "data/equipment.h"
#include "party/party.h"
#include "resources/images.h"

#include <algorithm>
#include <cstdio>
#include <utility>

namespace {

// Figures of heroes and dolls are read into their slots and given size, colour and shadow.
// BtlPlyObjLoad brings a hero in and settles the role, which dress then turns into a costume and a
// weapon, so the role must be set before dress runs. set_aside clears a battler's slots by moving
// the figure and its shadow to parked ones, and load_doll fills a slot with the doll whose kind
// and size were noted beforehand.
constexpr int before_a_map = 3, heroes = 4, body_armour = 1, first_armour = 120;
constexpr float hero_scale = 4;

// A battle that begins again, or the next of a chain, finds everybody where the last one left them.
bool goes_on(const gameSystem& game) { return game.btl_retry_flg || game.btl_mayose_next_btl_flg; }

sbyte clothes(const gameSystem& game, int hero)
{
    return row_or(amr_tex_chg_tbl, game.scr_hensu[word.worn[body_armour] + hero] - first_armour);
}

void set_role(gameSystem& game, int battler, int hero)
{
    constexpr int role_slots = 3, without_role = 40;
    int role = without_role + hero;
    // Counted downwards so that the lowest filled slot has the last word: hero 2 with -1, 13 and
    // 25 gets 13, and with -1 in all three gets 42.
    for (int i = role_slots; i-- > 0;)
        if (const int chosen = game.scr_hensu[word.role_slot + i * heroes + hero]; chosen != -1) role = chosen;
    game.btl_chr_role_idx[battler] = static_cast<ubyte>(role);
}

// Sixteen costumes lie on a model's picture in two columns; those behind the roles' belong to pieces of armour.
void set_costume(gameSystem& game, int battler)
{
    constexpr int rows = 8, costumes_of_roles = 10;
    const int hero = BtlChrObjIdxGet(game, battler);
    engine::Object* const object = figure(game, hero);
    if (!object) return;
    const int armour = row_or(game.btl_ply_tex_col, hero);
    // Armour 3 gives costume 12, which is column 1 and row 4, hence the offsets 0.5 and -0.5.
    // Armour 0 leaves the choice to the role.
    const int costume =
        armour > 0 ? costumes_of_roles + armour - 1 : row(role_attacks, game.btl_chr_role_idx[battler]).costume;
    set_parameter(*object, "_MainTex_ST",
                  {1, 1, 0.5f * static_cast<float>(costume / rows), -0.125f * static_cast<float>(costume % rows)});
}

}

bool IsRealShadowDraw(const gameSystem& game)
{
    const bool possible = !game.stage || game.stage->shadow_use_flg;
    return possible && !game.shadowOffBtlFlg && quality(game) == Quality::best;
}

void BtlPlyObjLoad(gameSystem& game, int idx, int read_mode)
{
    const bool for_later = read_mode == before_a_map;
    // Ahead of a map idx is the character's number itself, otherwise a place in the formation. A
    // negative number there means nobody, and nothing is loaded.
    const int hero = for_later ? idx : row_or(game.scr_hensu, word.formation + idx, -1);
    if (hero < 0 || hero >= heroes) return;
    if (!figure(game, hero)) {
        char name[] = "chr/cha000";
        // Index 8 is the middle digit, so hero 2 reads chr/cha020. One digit is enough because
        // hero is below 4 here.
        name[8] = static_cast<char>('0' + hero);
        read_figure(game, hero, name);
    }
    show_figure(game, hero, true);
    show_figure(game, hero + first_shadow_slot, true);
    if (!IsRealShadowDraw(game) && !figure(game, hero + first_shadow_slot)) make_spot(game, hero, "shadow", {});
    // Loading ahead ends here: idx is no battler then, and the lines below write to a battler's
    // state.
    if (for_later) return;

    rebind_figure(game, hero);
    if (!goes_on(game)) game.btl_ply_tex_col[hero] = clothes(game, hero);
    BtlObjTransformReset(game, idx, 0, hero_scale, hero_scale, 1);
    set_colour(game, hero, engine::Vec4(1));
    set_colour(game, hero + first_shadow_slot, engine::Vec4(1));
    game.btl_chr_alpha_now[idx] = 1;
    set_role(game, idx, hero);
}

void dress(gameSystem& game, int battler)
{
    constexpr int roles_a_hero = 10;
    const int role = game.btl_chr_role_idx[battler];
    engine::Object* const object = figure(game, BtlChrObjIdxGet(game, battler));
    if (!object) return;
    set_costume(game, battler);
    // Only the last digit of the role counts: 13 gives weapon 3, and 42 gives 2.
    object->animator->set_int(hero_motions[hero_motion::weapon].name, role % roles_a_hero);
}

void load_doll(gameSystem& game, int battler)
{
    const int slot = BtlChrObjIdxGet(game, battler), kind = game.btl_hitogata_idx[battler];
    char name[40];
    std::snprintf(name, sizeof name, "%s/hitogata%02d", quality(game) == Quality::fast ? "hitogata_low" : "hitogata",
                  kind);
    if (!read_figure(game, slot, name)) return;
    if (battler < party_slots) {
        const auto& scale = game.btl_nakama_scale[battler];
        BtlObjTransformReset(game, battler, 0, scale[0], scale[1], scale[2]);
    } else {
        M_postRotate2(game, slot, -10, 0, 0);
        place_enemy(game, battler);
        const auto& scale = game.btl_nakama_scale[battler];
        resize(game, battler, scale[0], scale[1], scale[2]);
    }
    const ShadowPlace& offset = row(hitogataKageOfs, kind);
    if (!IsRealShadowDraw(game)) make_spot(game, slot, hero_shadow_bone, {offset.x, offset.z, 1.6f, 0.7f});
    g3d_col_set_chr_sub(game, battler, 1, 1, 1, static_cast<float>(game.btl_chr_alpha[battler]) / 100);
    measure(game, battler);
}

void set_aside(gameSystem& game, int battler)
{
    // Battler 2 goes to slots 20 and 29, where fade and vanish find it under the id 32.
    move_figure(game, BtlChrObjIdxGet(game, battler), first_parked_slot + battler);
    move_figure(game, BtlChrObjIdxGetKage(game, battler), first_parked_shadow + battler);
}
