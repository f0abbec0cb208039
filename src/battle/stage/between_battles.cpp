// What is loaded for a battle, and what waits for the next one: heroes and the place stay, hidden; all others leave.
#include "battle/battle.h"
#include "battle/flow/flow.h"
#include "battle/rules/requests.h"
#include "battle/stage/work.h"
#include "core/phases.h"
#include "core/store_words.h"
#include "input/input.h"
#include "render/render.h"
#include "resources/images.h"

#include <utility>

namespace {

// Clears the stage after a battle and fills it for the next. BtlImageAndObjectInit hides the
// heroes and the place but drops dolls, enemies and effects. PhaBtlInitImg sees to the place and
// the two system pictures, then moves on to phase_battle_data. Dolls and enemies come in through
// load_figures, which works off the marks figure_makes_room and figure_wanted.
constexpr int heroes = 4, first_texture = 116;

void destroy(gameSystem& game, ObjectId& object)
{
    if (game.engine && object) game.engine->scene.destroy(object);
    // Emptied even without an engine, so that no stale id is left behind.
    object = {};
}

}

void end_effects_of_fight(Rules& game)
{
    for (KeptEffect& effect : game.getItemEfeObj) end_effect(game, effect);
    for (KeptEffect* effect : {&game.actOverEfeObj, &game.actOverWaitEfe}) end_effect(game, *effect);
    for (KeptEffect& effect : game.actOverSetEfeObj) end_effect(game, effect);
}

void drop_enemies(gameSystem& game)
{
    // An enemy owns three things: its figure, its shadow and a texture record. The third enemy's
    // texture is 116 + 2 = 118, the same number under which BtlEmyObjLoad stores it, so both
    // places must change together.
    for (int slot = first_enemy_slot; slot < first_parked_slot; ++slot) {
        drop_figure(game, slot);
        drop_figure(game, slot + first_shadow_slot);
        deleteTexRec(game, first_texture + slot - first_enemy_slot);
    }
    keep_read_tex_name_reset(game);
}

void drop_dolls(gameSystem& game)
{
    for (const int first :
         {first_doll_slot, first_doll_slot + first_shadow_slot, first_parked_slot, first_parked_shadow})
        for (int i = 0; i < party_slots; ++i) drop_figure(game, first + i);
}

void load_figures(gameSystem& game)
{
    for (int battler = 0; battler < game.btl_chr_max; ++battler) {
        // Reading a mark also clears it, so a request is served once. Room is made even if nothing
        // is wanted for that battler, as the test for that comes after.
        if (battler < party_slots && std::exchange(game.figure_makes_room[battler], false)) set_aside(game, battler);
        if (!std::exchange(game.figure_wanted[battler], false)) continue;
        if (game.btl_chr_flg2[battler] & mark2::doll)
            load_doll(game, battler);
        else
            load_enemy(game, battler);
    }
}

void BtlImageAndObjectInit(gameSystem& game)
{
    free_system_picture(game, sys01_ptn);
    free_system_picture(game, st_bup_p_ptn);
    for (int hero = 0; hero < heroes; ++hero)
        for (const int slot : {hero, hero + first_shadow_slot}) show_figure(game, slot, false);
    show_figure(game, map_slot, false);
    end_glow(game);
    destroy(game, stage(game).sky);
    drop_dolls(game);
    drop_enemies(game);
    for (KeptEffect& effect : game.btl_efe_obj_id) end_effect(game, effect);
    end_effects_of_fight(game);
}

void PhaBtlInitImg(gameSystem& game)
{
    if (!game.btl_retry_flg && !game.btl_mayose_next_btl_flg) {
        const int number = BtlMapIdxGet(game);
        // A place is kept only if its object exists and both number and quality still match; a
        // changed quality setting loads it anew.
        const bool stands_there =
            figure(game, map_slot) && number == game.keep_btl_field && stage(game).place_quality == quality(game);
        if (!stands_there) load_place(game, number);
        show_place(game);
        // Loaded even when the place was kept, because BtlImageAndObjectInit frees both pictures.
        load_system_picture(game, sys01_ptn);
        load_system_picture(game, st_bup_p_ptn);
    }
    game.gamPha = phase_battle_data;
    draw_now_loading(game, game.sysTim, icade_col_par_get(game));
}
