// What rules ask of the figures, written down for the stage. A full list drops the newest wish.
#include "battle/rules/requests.h"

#include "battle/flow/flow.h"
#include "battle/rules/enemies.h"
#include "battle/rules/who.h"
#include "battle/stage/stage.h"
#include "core/store_words.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/enemy_models.h"

#include <algorithm>

namespace {

// Wishes become rows in fixed lists, or flags, for the stage to work off later; no figure is
// touched here. take finds a free row for a wish, and the row counts as used until it is cleared,
// as run and run_motions do once it is carried out. Lasting motions are also noted in
// cobj_ani_type at once, and moves and changes of size raise chr_move_flg. BtlChrObjIdxGet turns
// battlers into the slots that motions are asked for by.
constexpr int first_parked = 30; // ids of those who made room for a doll

template <class Row, std::size_t rows> Row* take(std::array<Row, rows>& list)
{
    const auto found = std::ranges::find(list, false, &Row::taken);
    if (found == list.end()) return nullptr;
    *found = {.taken = true};
    return &*found;
}

template <std::size_t rows> FigureChange* take(std::array<FigureChange, rows>& list, int battler, int steps, int wait)
{
    FigureChange* const row = take(list);
    if (!row) return nullptr;
    row->battler = static_cast<short>(battler);
    row->steps = static_cast<short>(steps);
    row->wait = static_cast<short>(wait);
    return row;
}

bool lasts(int slot, int motion)
{
    const bool enemy = slot >= first_enemy_slot && slot < first_parked_slot;
    return (enemy ? row(enemy_motions, motion) : row(hero_motions, motion)).kind == Motion::lasting;
}

void ask_for_motion(Rules& game, int slot, int motion, int wait, bool ends = false)
{
    MotionChange* const row = slot < 0 ? nullptr : take(game.ObjAniReq);
    if (!row) return;
    row->slot = static_cast<short>(slot);
    row->motion = static_cast<sbyte>(motion);
    row->wait = static_cast<short>(wait);
    row->ends = ends;
}

void remember_pose(Rules& game, int slot, int motion)
{
    // A single act leaves the noted pose alone, so the pose is still known when the act is over.
    if (slot >= 0 && lasts(slot, motion)) game.cobj_ani_type[slot] = static_cast<sbyte>(motion);
}

}

int BtlChrObjIdxGet(const Rules& rules, int battler)
{
    // A member's slot follows the character, not the place: character 3 in place 0 has slot 3.
    // Dolls of the party count from 55 by battler, and the first enemy, battler btl_ply_max, gets
    // 9.
    if (battler < members_of(rules)) return row_or(rules.scr_hensu, word.formation + battler, -1);
    return battler < rules.btl_ply_max ? first_doll_slot + battler : battler - rules.btl_ply_max + first_enemy_slot;
}

int BtlChrObjIdxGetKage(const Rules& rules, int battler)
{
    const int slot = BtlChrObjIdxGet(rules, battler);
    // Adding 36 to -1 would give 35, which lies among the shadows of parked figures.
    return slot < 0 ? -1 : slot + first_shadow_slot;
}

void BtlEmyObjLoad(Rules& game, int battler, int)
{
    game.figure_wanted[battler] = true;
    BtlEmyBoneScaleChg(game, battler - game.btl_ply_max);
}

void BtlHitogataFbxLoad(Rules& game, int battler, int kind)
{
    constexpr float size = 3;
    const bool mirrored = std::ranges::find(hanten_otomo_model_tbl, kind) != hanten_otomo_model_tbl.end();
    game.btl_nakama_scale[battler] = {mirrored ? -size : size, size, 1};
    game.btl_hitogata_idx[battler] = static_cast<short>(kind);
    game.figure_wanted[battler] = true;
}

void make_room_for_doll(Rules& game, int battler)
{
    constexpr int steps = 60;
    game.figure_makes_room[battler] = true;
    // Both requests take 60 steps without a wait, so they end in the same step and the figure is
    // dropped just as it has faded out.
    BtlObjAlphaChangeReq(game, first_parked + battler, 0, steps, 0);
    BtlObjDestroyReq(game, first_parked + battler, steps, 0);
}

void BtlObjAlphaChangeReq(Rules& game, int battler, int alpha, int steps, int wait)
{
    if (FigureChange* const row = take(game.btl_chr_alpha_req, battler, steps, wait))
        row->alpha = static_cast<short>(alpha);
}

void BtlChrPositionReset(Rules& game) { game.figures_go_home = true; }

void BtlChrRoleChg(Rules& game, int battler, int role)
{
    game.btl_chr_role_idx[battler] = static_cast<ubyte>(role);
    BtlPlyAnimationSet(game, battler, hero_motion::reset, 0);
}

void BtlChrAlphaReset(Rules& game)
{
    // Members are shown again even at 0 HP, while fallen dolls and enemies are left as they are.
    for (int battler = 0; battler < game.btl_chr_max; ++battler)
        if (game.btl_chr_hp[battler] > 0 || battler < members_of(game)) BtlObjAlphaChangeReq(game, battler, 100, 1, 0);
}

void BtlObjDestroyReq(Rules& game, int battler, int steps, int wait)
{
    take(game.btl_chr_destroy_req, battler, steps, wait);
}

void BtlObjPositionChgReq(Rules& game, int battler, Vec3f to, float, int steps, int wait, int easing)
{
    FigureChange* const row = take(game.btl_chr_trans_req, battler, steps, wait);
    if (!row) return;
    // The start is left open, since move fills it in when the row begins.
    row->to = to;
    row->easing = static_cast<sbyte>(easing);
    // Raised at once, so that a move still waiting counts already, but not if the list was full
    // and no row exists.
    game.chr_move_flg = true;
}

void BtlObjScaleChgReq(Rules& game, int battler, float x, float y, float z, int steps, int wait)
{
    FigureChange* const row = take(game.btl_chr_scale_req, battler, steps, wait);
    if (!row) return;
    // Unlike that of a move, the start is fixed now. grow writes btl_chr_scale only on arrival, so
    // it is the last goal reached, not the size on show.
    const auto& from = game.btl_chr_scale[battler];
    row->from = {from[0], from[1], from[2]};
    row->to = {x, y, z};
    game.chr_move_flg = true;
}

void BtlPlyAnimationSet(Rules& game, int battler, int motion, int)
{
    BtlPlyAnimationReq(game, battler, motion, 0, 0, 0);
}

void BtlPlyAnimationReq(Rules& game, int battler, int motion, int, int, int wait)
{
    const int slot = BtlChrObjIdxGet(game, battler);
    ask_for_motion(game, slot, motion, wait);
    // The automatic motion isn't noted, so the pose noted before it stays known.
    if (motion != hero_motion::automatic) remember_pose(game, slot, motion);
}

void BtlEmyAnimationSet(Rules& game, int enemy, int motion, int, int)
{
    BtlEmyAnimationReq(game, enemy, motion, 0, 0, 0);
}

void BtlEmyAnimationReq(Rules& game, int enemy, int motion, int, int, int wait)
{
    ask_for_motion(game, first_enemy_slot + enemy, motion, wait);
    remember_pose(game, first_enemy_slot + enemy, motion);
}

void BtlObjAnimationStopReq(Rules& game, int motion, int slot, int wait)
{
    ask_for_motion(game, slot, motion, wait, true);
    if (slot >= 0 && game.cobj_ani_type[slot] == motion) game.cobj_ani_type[slot] = 0;
}

void BtlObjAnimationReqReset(Rules& game, int slot)
{
    // Stops stay in the list, for without them a lasting motion could remain switched on.
    for (MotionChange& row : game.ObjAniReq)
        if (row.slot == slot && !row.ends) row = {};
}

void BtlChrStatusMotionChk(Rules& game, int battler)
{
    if (battler >= game.btl_ply_max) return;
    // The fifth is a whole number: of 504 HP it is 100, so 99 is weak and 100 isn't.
    const bool weak =
        game.btl_chr_stat[battler] & status::any_ailment || game.btl_chr_hp[battler] < game.btl_chr_hp_max[battler] / 5;
    if (weak)
        BtlPlyAnimationSet(game, battler, hero_motion::dying, 0);
    else
        BtlObjAnimationStopReq(game, hero_motion::dying, BtlChrObjIdxGet(game, battler), 0);
}

bool BtlAutoChangeChk(Rules& game)
{
    if (game.btl_auto_flg == game.btl_auto_flg_keep) return false;
    game.btl_auto_flg = game.btl_auto_flg_keep;
    for (int battler = 0; battler < game.btl_chr_max; ++battler) {
        const int slot = BtlChrObjIdxGet(game, battler);
        const int motion = battler < game.btl_ply_max ? +hero_motion::automatic : +enemy_motion::automatic;
        // Switching to automatic starts the motion and switching back stops it. A slot of -1 is
        // passed over in ask_for_motion.
        ask_for_motion(game, slot, motion, 0, !game.btl_auto_flg);
    }
    return true;
}

// Nobody watches: whoever waits for the stage need not wait.
void forget_figure_requests(Rules& game)
{
    game.btl_chr_alpha_req = game.btl_chr_destroy_req = game.btl_chr_scale_req = {};
    game.btl_chr_trans_req = {};
    game.ObjAniReq = {};
    game.figure_wanted = {};
    game.figure_makes_room = {};
    // With the rows gone nothing is left to move, and a raised flag would keep its readers waiting
    // until run_glides next runs.
    game.chr_move_flg = false;
}
