// From the field into a battle: a chain of phases, each a step long, behind the loading picture.
#include "battle/battle.h"
#include "battle/flow/states.h"
#include "battle/rules/enemies.h"
#include "battle/rules/falling.h"
#include "battle/rules/passives.h"
#include "battle/rules/requests.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/who.h"
#include "battle/stage/stage.h"
#include "core/phases.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/battle_motions.h"
#include "data/enemy_groups.h"
#include "data/equipment.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "field/field.h"
#include "field/maps.h"
#include "input/input.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

void show_loading(gameSystem& game) { draw_now_loading(game, game.sysTim, icade_col_par_get(game)); }

void fill_black(gameSystem& game)
{
    __setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
}

// True for a fight that follows another without the field in between: a retry after a defeat or
// the next battle of a chain. PhaBtlRetryInit then ends the old effects instead of setting up
// images and objects, and the weapon lights and the great foe's entrance are left out.
bool goes_on(const Rules& game) { return game.btl_retry_flg || game.btl_mayose_next_btl_flg; }

// What a save or an event may have got wrong must not get into a battle.
bool can_be_fought(gameSystem& game)
{
    constexpr int heroes = 4;
    sbyte& difficulty = game.scr_flg[flag.difficulty];
    difficulty = std::clamp<sbyte>(difficulty, 0, 3);
    // A member number of 4 or more becomes -1, an empty slot: 7 turns into -1, while 0 to 3 and
    // negative numbers stay.
    for (int slot = 0; slot < heroes; ++slot)
        if (short& member = game.scr_hensu[word.formation[slot]]; member >= heroes) member = -1;
    // Each hero must stand on a grid of three by three, so rows and columns are held to 0 to 2: a
    // stored 5 becomes 2, and -1 becomes 0.
    for (const Span& axis : {word.grid_row, word.grid_column})
        for (int hero = 0; hero < heroes; ++hero)
            game.scr_hensu[axis[hero]] = std::clamp<short>(game.scr_hensu[axis[hero]], 0, 2);
    const int battle = battle_of(game);
    // The first lesson is accepted even if its number lies outside the range of the groups.
    const bool known = battle == special_battle::first_lesson || (battle >= 0 && battle < group_count);
    if (!known) engine::log_once("no battle " + std::to_string(battle));
    // The parameters are read last, when both checks before them have passed. On false PhaBtlInit
    // passes over the building of the battle and goes straight to phase_after_last_blow.
    return known && hen_tairetu_Xth_chr_get(game, 0) >= 0 && load_enemy_parameters(game);
}

// Gives up the field's pictures before the battle's are loaded. map_op_del_flg records that they
// are gone: PhaBtlEndCtrl reads it and has BtlEndDataReset set the field's images again and clear
// the mark.
void free_field_pictures(gameSystem& game)
{
    ctl_img_free(game);
    map_chr_img_free(game);
    keep_read_tex_name_reset(game);
    using namespace image_slot;
    for (const int slot : {things, story_figures, brush_strokes, menu_left, menu_right}) image_delete(game, slot);
    for (const SystemPictureId id : {kumo00_ptn, sys02_ptn, sys05_ptn}) free_system_picture(game, id);
    game.map_op_del_flg = true;
}

void forget_route(gameSystem& game)
{
    route_ctrl_init(game, 1);
    ply_next_pos_init(game);
    game.zoom_tx = game.zoom_ty = -1;
}

}

// BtlRetry copies these three back. PhaBtlInit takes the copy before choose_battle_of_chain can
// rewrite the battle's number, so a retry finds the number that stood there on entry and can begin
// its chain anew.
void BtlRetryInit(Rules& game)
{
    game.mem_flg_btl = game.scr_flg;
    game.mem_hensu_btl = game.scr_hensu;
    game.mem_scr_btl_field = game.scr_btl_field;
    game.btl_retry_flg = false;
}

// Runs once for each entry from the field. A retry comes in later, at phase_battle_again, and a
// chain under way must not pass here either, as its marks and counters are cleared first.
void PhaBtlInit(gameSystem& game)
{
    game.btl_mayose_next_btl_flg = game.mayose_btl_flg = game.mayose_btl_retry_flg = false;
    game.mayose_btl_num = game.mayose_btl_chk_keep = 0;
    BtlPlyObjLayerAllOff(game);
    forget_route(game);
    game.shared_data.sys_window_flg |= closed_screen;
    game.shared_data.key_spr_not_draw = 1;
    game.player_move_flg = 0;
    game.keepRandTblIdx = -1;
    BtlRetryInit(game);
    free_field_pictures(game);
    // The battle is drawn with a zoom of 1. Another zoom, say 1.5, is kept in bk_layer_zoom until
    // return_to_field puts it back; 0 there means that nothing was kept.
    if (float& zoom = game.layer_zoom[1]; zoom != 1) {
        game.bk_layer_zoom = zoom;
        zoom = 1;
    }
    game.shadowOffBtlFlg = is_one_of(battle_of(game), without_prize);
    game.gamPha = can_be_fought(game) ? phase_battle_again : phase_after_last_blow;
    btl_snow_set(game);
    game.mini_map_alpha = 255;
    game.map_name_pha = game.map_name_cnt = 0;
}

void PhaBtlRetryInit(gameSystem& game)
{
    constexpr short shows_the_map_again = 2;
    fill_black(game);
    clear_colours(game, true);
    // While snow is set the phase repeats itself, one count a step: with a wait of 30 the rest
    // below runs in the 31st step.
    if (game.btlSnowType >= 0 && game.btlSnowWait > 0) {
        --game.btlSnowWait; // it has been falling for a while
        return show_loading(game);
    }
    game.jidou_muki = -1;
    // The 2 goes in only where 0 stood, so another value survives. return_to_field takes the 2 as
    // its sign to clear the word and open the field with a wipe from black.
    if (short& then = game.scr_hensu[word.saving_forbidden]; then == 0) then = shows_the_map_again;
    game.scr_flg[flag.screen_covered] = 0;
    goes_on(game) ? end_effects_of_fight(game) : BtlImageAndObjectInit(game);
    for (int slot = 0; slot < party_slots; ++slot) BtlObjAnimationStopAll(game, slot);
    BtlPlyObjLayerAllOff(game);
    game.gamPha = phase_battle_pictures;
    show_loading(game);
}

namespace {

// Lured enemies come three times in a row, and so do the teams of the arena.
void choose_battle_of_chain(gameSystem& game)
{
    constexpr int battles = 3, arena_of_three = 2;
    short &battle = game.scr_hensu[word.battle_id], &first = game.scr_hensu[word.lured_battle];
    // Makes the coming battle number 0 of a chain of the given length; mayose_btl_chk counts up
    // with the battles that follow.
    const auto begin = [&](int length) {
        game.mayose_btl_flg = true;
        game.mayose_btl_num = length;
        game.mayose_btl_chk = 0;
    };
    // The real group of a lured battle stands in lured_battle. Groups below shell_and_nut_groups
    // come as a chain of three; the others as a chain of one, which still sets mayose_btl_flg, and
    // by that pay_for_lure knows it.
    if (battle == special_battle::lured) {
        battle = first;
        game.normalBtlMode = true;
        return begin(battle < shell_and_nut_groups ? battles : 1);
    }
    // The retry has to be asked for here because mayose_btl_flg is still set after a defeat in
    // mid-chain. Without it the retry would fall through to the counter below and be taken for the
    // next battle.
    if (game.scr_flg[flag.arena] == arena_of_three && (!game.mayose_btl_flg || game.btl_retry_flg)) {
        first = battle;
        return begin(battles);
    }
    if (!game.mayose_btl_flg) {
        game.mayose_btl_chk = 0;
        return;
    }
    // Reached with a chain already running: the counter goes from 0 to 1 for the second battle and
    // to 2 for the third.
    ++game.mayose_btl_chk;
    if (game.scr_flg[flag.arena] != arena_of_three) game.normalBtlMode = nearest_encounter_area(game) >= 0;
}

void set_party_places(Rules& game)
{
    for (int slot = 0; slot < 4; ++slot) {
        const int member = game.scr_hensu[word.formation[slot]];
        if (member < 0) continue;
        const auto [place, turned] = party_place(game, home_of(game, member));
        game.btl_chr_pos_dat[slot] = {place.x, place.y, place.z, turned.x, turned.y, turned.z};
    }
}

}

void PhaBtlInitData(gameSystem& game)
{
    BtlInit(game);
    game.joy_wait = 4;
    game.draw_req_alpha = 100;
    game.cam_shake_flg = false;
    game.efe_draw_flg = 0;
    // The next battle of a chain keeps the places in btl_chr_pos_dat; a first battle or a retry
    // works them out anew.
    if (!game.btl_mayose_next_btl_flg) set_party_places(game);
    choose_battle_of_chain(game);
    game.gamPha = phase_battle_models;
    show_loading(game);
}

// One party model a step.
void load_battle_party(gameSystem& game)
{
    // The phase repeats until ply_fbx_load_idx has passed the fourth slot, so that the loading
    // picture is drawn between two models.
    enum { again = 1, for_the_first_time };
    fill_black(game);
    const int slot = game.ply_fbx_load_idx, member = row_or(game.scr_hensu, word.formation + slot, -1);
    if (member >= 0) BtlPlyObjLoad(game, slot, isCobj3dLoad(game, member) ? again : for_the_first_time);
    // Empty slots cost no step. With a formation of 0, -1, 2, -1 the first step loads slot 0 and
    // moves on to slot 2; the second loads that and leaves the index at 4. The index is tested
    // first, so nothing behind the fourth slot is read.
    do ++game.ply_fbx_load_idx;
    while (game.ply_fbx_load_idx < 4 && game.scr_hensu[word.formation[game.ply_fbx_load_idx]] < 0);
    if (game.ply_fbx_load_idx >= 4) {
        game.ply_fbx_load_idx = 0;
        game.gamPha = phase_battle_party;
        if (!game.mayose_btl_flg && !game.btl_retry_flg) ImageEffectOff(game);
    }
    show_loading(game);
}

void PhaBtlInitPlyMake(gameSystem& game)
{
    fill_black(game);
    make_members(game);
    game.gamPha = phase_battle_enemies;
    show_loading(game);
}

// Enemies are made after the members. In the battlers' arrays they lie behind them, and loops over
// enemies run from btl_ply_max to btl_chr_max.
void PhaBtlInitEmyMake(gameSystem& game)
{
    fill_black(game);
    make_enemies(game);
    game.gamPha = phase_battle_opens;
    show_loading(game);
}

// --- The last phase: everybody takes their places ---

void BtlChrPosSet(Rules& game)
{
    for (int i = 0; i < game.btl_chr_max; ++i)
        if (const int area = game.btl_chr_area[i]; area >= 0) game.btl_chr_pos[i] = static_cast<short>(rank_of(area));
}

namespace {

// The enemies are so weak that they are gone before anybody has drawn a sword.
void beat_all_at_once(Rules& game)
{
    BtlInitEveryTurn(game);
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) {
        BtlDeathSet(game, i, at_the_start);
        game.btl_chr_flg[i] &= ~mark::fallen;
    }
    game.btldeathTime = 0;
    end_action(game);
    BtlMessageClear(game);
    game.kibako_open_flg = game.kibako_set_flg = 0;
    game.takara_num = 0;
    // Nobody runs in, so open must not wait for it.
    game.btl_start_mov_wait = 0;
}

void run_in(Rules& game)
{
    constexpr float way = 9;
    constexpr int steps = 28;
    // The run takes 28 steps and should end together with btl_start_mov_wait: a wait of 40 starts
    // it after 12 steps, one of 20 at once.
    const int wait = std::max(game.btl_start_mov_wait - steps, 0);
    for (int i = 0; i < members_of(game); ++i) {
        const auto& at = game.btl_chr_pos_dat[i];
        // The first request, with 0 steps, puts the hero 9 back along x; the second brings them
        // from there to their place.
        BtlObjPositionChgReq(game, i, {at[0] - way, at[1], at[2]}, 0, 0, 0, 0);
        BtlObjPositionChgReq(game, i, {at[0], at[1], at[2]}, 0, steps, wait, 0);
        BtlPlyAnimationReq(game, i, hero_motion::start, 0, 0, pictures_until(game, wait));
    }
}

// Some weapons shine.
void light_weapons(Rules& game)
{
    constexpr int first_weapon = 75;
    if (goes_on(game)) return;
    for (int i = 0; i < members_of(game); ++i) {
        const int weapon = game.scr_hensu[word.worn[0][game.scr_hensu[word.formation[i]]]];
        // Row 0 of the table belongs to weapon 75, so weapon 80 reads row 5. An effect of 0 means
        // that the weapon has no light.
        if (const int effect = row_or(wepEfeTbl, weapon - first_weapon))
            game.btl_efe_obj_id[i] = keep_effect(game, effect, i, {});
    }
}

int music_of(int battle)
{
    // A battle that isn't in the table gets the usual music, and present_great_foe relies on that:
    // any other music marks a great foe.
    const auto found = std::ranges::find(btl_bgm_bos_tbl, battle, &BattleMusic::battle);
    return found == btl_bgm_bos_tbl.end() ? usual_battle_music : found->music;
}

}

void take_places(Rules& game)
{
    BtlChrPosSet(game);
    BtlChrAlphaReset(game);
    BtlChrPositionReset(game);
    BtlAutoChangeChk(game);
    BtlActQueInit(game);
    PhaBtlInitKoukaChk(game);
    is_quick_battle(game) ? beat_all_at_once(game) : run_in(game);
    // Comes after run_in, which asks for the start animation of all members, so that falling is
    // the last thing asked of those without health.
    for (int i = 0; i < members_of(game); ++i)
        if (game.btl_chr_hp[i] <= 0) BtlDeathSet(game, i, without_hp); // in a lure chain they fell in the battle before
}

// Who has music of their own is seen from near before the heroes come.
void present_great_foe(gameSystem& game)
{
    constexpr int entrance = 3001;
    if (goes_on(game) || game.keep_bgm_no == usual_battle_music || is_quick_battle(game)) return;
    const auto all = game.btl_chr_hp_max.begin();
    // The foe with the most health counts as the great one, the first of them if several are
    // equal. The result is a battler's slot; the animation wants the enemy's own number, so with 4
    // members slot 5 becomes enemy 1.
    const auto greatest = std::max_element(all + game.btl_ply_max, all + game.btl_chr_max);
    const int foe = static_cast<int>(greatest - all);
    effect_request2(game, entrance, foe, 0);
    BtlEmyAnimationSet(game, foe - game.btl_ply_max, enemy_motion::magic, 0, 0);
}

// Fog creeps into battles, too, and always into those of one field.
void show_battle_fog(gameSystem& game)
{
    constexpr int foggy_field = 23;
    constexpr float strength = 0.3f;
    const bool foggy = game.scr_hensu[word.field] == foggy_field || fog_here(game) > 0;
    // The other branch matters as well: it puts out fog that an earlier battle or the field may
    // have left.
    if (foggy && quality(game) != Quality::fast)
        white_fog_fade_in(game, 0, strength);
    else
        white_fog_off(game);
}

void PhaBtlInitData2(gameSystem& game)
{
    take_places(game);
    EndDialogBtlMapChk(game, true); // hidden after a defeat, and between the battles of a chain
    light_weapons(game);
    BtlCameraSet(game, game.screen_ofx == 0);
    // Must be set before present_great_foe, which judges the foe by this number. rise uses it,
    // too, to start the music again.
    game.keep_bgm_no = music_of(battle_of(game));
    bgm_req(game, game.keep_bgm_no);
    present_great_foe(game);
    // The later battles of a chain keep the light of the first; a battle outside a chain has 0
    // here as well.
    if (game.mayose_btl_chk == 0) light_battle(game);
    game.gamPha = phase_battle;
    // Cleared no earlier, because light_weapons and present_great_foe still ask goes_on.
    // mayose_btl_retry_flg is left alone, as open reads it in the main phase.
    game.btl_retry_flg = game.btl_mayose_next_btl_flg = false;
    game.now_loading_type = 0;
    clear_colours(game, game.sys_save[option.battle_camera] == 0); // some graphics drivers show nothing else
    game.not_flip_cnt = 2;
    show_loading(game);
    show_battle_fog(game); // after the loading banner, which puts fogs out
}
