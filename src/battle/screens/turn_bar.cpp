// The bar of turns: members come from the right, enemies from the left, and who reaches the middle acts. At its ends
// lie the orbs of both sides.
#include "battle/rules/targets.h"
#include "battle/screens/shared.h"
#include "core/table.h"
#include "data/dolls.h"
#include "data/enemy_models.h"

#include <algorithm>

namespace {

// Draws the bar, the orbs of both sides with their bonus, then the icons of the queue and, while
// somebody acts or aims, a blinking frame round those aimed at. An icon's place comes from its
// waiting time: way_to_go turns that into a distance from the middle and x_of puts it on the
// battler's side. Whether an orb is full is asked of one function for each side, as the two spend
// them differently during an act over. draw_side also notes in isActOrbCharge which orbs are full.
constexpr int bar_x = 158, bar_y = 2, half_bar = 295, orbs_a_side = 3;

bool in_party(const Rules& game, int battler) { return battler < members_of(game); }

int way_to_go(const Rules& game, int battler)
{
    // At least 1, so an average speed of 0 doesn't divide by zero. With an average of 100 the
    // whole is 4000, and a count of 1000 gives 1000 * 295 / 4000 = 73 points from the middle.
    const long whole = std::max(game.btlChrAverageSpd * 40L, 1L);
    return static_cast<int>(
        std::clamp(game.btl_act_que_time_cnt[battler] * long{half_bar} / whole, 0L, long{half_bar}));
}

int monster_icon(const Rules& game, int enemy)
{
    return row_or(enemy_model_data, game.btl_chr_img_no[enemy + game.btl_ply_max], enemy_model_data[0]).icon;
}

// The frame's picture, and what stands in it, 0 nothing. Foes have a portrait there.
struct TurnIcon {
    int frame, face;
};
TurnIcon icon_of(const Rules& game, int battler)
{
    constexpr int first_member = 1003, first_element = 1006, plain = 1011;
    if (in_party(game, battler)) return {first_member + std::max<int>(game.scr_hensu[word.formation[battler]], 0), 0};
    if (game.btl_chr_flg2[battler] & mark2::doll)
        return {plain, row_or(actShoukanIconTbl, game.btl_hitogata_idx[battler], actShoukanIconTbl[0])};
    if (!is_enemy(game, battler)) return {first_member, 0};
    const int enemy = battler - game.btl_ply_max, element = game.btl_emy_zoku[enemy];
    // Elements 1 to 4 give frames 1007 to 1010; other values fall back to the plain 1011.
    return {element >= 1 && element <= 4 ? first_element + element : plain, monster_icon(game, enemy)};
}

int x_of(const Rules& game, int battler)
{
    const int way = way_to_go(game, battler);
    // At a distance of 100 an enemy stands at 361 and a party member at 563, mirrored round the
    // middle.
    return is_enemy(game, battler) ? bar_x + 303 - way : bar_x + 305 + way;
}

bool is_asked_first(const Rules& game, int battler)
{
    return game.isActOver && !game.isActOverPlay && game.actOverSetIdx == 0 && battler == game.btl_act_que_tbl[0] &&
           in_party(game, battler);
}

void draw_icon(gameSystem& game, int battler)
{
    const auto [frame, face] = icon_of(game, battler);
    const int x = x_of(game, battler), y = bar_y + 26;
    draw_picture(game, frame, x, y, 100, is_asked_first(game, battler) ? ping_pong_num_get2(game, 100, 70, 2) : 100);
    constexpr RectInt eyes{10, 19, 64, 36};
    const bool foe = is_enemy(game, battler) && !(game.btl_chr_flg2[battler] & mark2::doll);
    if (foe && draw_portrait(game, battler, eyes, x + 4, y + 4, 56, 100)) return;
    if (face) draw_picture(game, face, x + 3, y);
}

void draw_aim(gameSystem& game, int battler)
{
    constexpr int frame = 1076;
    if (IsTargetSetChr(game, battler) && game.sysTim % 24 <= 11)
        draw_picture(game, frame, x_of(game, battler) - 1, bar_y + 25);
}

// Who acts first lies on top.
void draw_icons(gameSystem& game, void (*draw)(gameSystem&, int))
{
    const auto& queue = game.btl_act_que_tbl;
    // The dead are left out of the count, and an entry of -1 or without HP is passed over.
    // Counting down draws entry 0 last.
    for (int i = std::min<int>(game.btl_chr_max - game.btl_chr_death, static_cast<int>(queue.size())) - 1; i >= 0; --i)
        if (const int battler = queue[i]; battler >= 0 && game.btl_chr_hp[battler] > 0) draw(game, battler);
}

// One side's orbs. They fill from below, in sixths.
struct Orbs {
    int full, empty; // pictures
    int x, step;
    int held, sixths;
    int count_x;
};
struct Orb {
    bool full = false;
    int brightness = 100;
};

void draw_orb(gameSystem& game, const Orbs& side, int i, const Orb& orb, bool fills)
{
    constexpr int size = 22, y = bar_y + 9;
    const int x = side.x + side.step * i;
    draw_picture(game, orb.full ? side.full : side.empty, x, y, 100, orb.brightness);
    if (!fills || side.sixths <= 0) return;
    // 3 sixths give 11 of 22 points, and the clip starts that much above the lower edge. More than
    // 6 count as 6.
    const int height = size * std::min(side.sixths, 6) / 6;
    setClipPush(game);
    setClip(game, x, y + size - height, size, height);
    draw_picture(game, side.full, x, y);
    setClipPop(game);
}

// "power +20 %"
void draw_bonus(gameSystem& game, const Orbs& side)
{
    constexpr int power = 1257, plus = 1269, per_cent = 1268, digits = 4;
    const int bonus = side.held * 10, width = bonus >= 10 ? 20 : 10, x = side.count_x + bar_x - (width + 68) / 2;
    draw_picture(game, power, x, 11);
    draw_picture(game, plus, x + 43, 10);
    draw_kazu_img_sub(game, bonus, 1, x + width + 42, 11, 100, 100, 0, digits, 0, 0, 0, 255);
    draw_picture(game, per_cent, x + width + 52, 11);
}

Orb enemy_orb(const gameSystem& game, int i, int& healed)
{
    const bool plays = game.isActOverPlay && is_enemy(game, game.btl_act_que_tbl[0]);
    if (!plays) return {i < game.emyActOrb};
    // While an enemy's act over plays, orbs go from the low end: of 3 kept with 1 left, just index
    // 2 is full. Healed orbs then fill the other places, lowest first.
    if (i >= game.emyActOrbKeep - game.emyActOrb && i < game.emyActOrbKeep) return {true};
    return {game.isActOver && healed-- > 0};
}

Orb party_orb(const gameSystem& game, int i, int& healed)
{
    const bool acts = !is_enemy(game, game.btl_act_que_tbl[0]);
    if (game.isActOverPlay && acts) {
        // Orbs spent by the skill itself come off the high end: 3 kept, 1 left and 1 such give a
        // first of 1, and just index 1 is full.
        const int spent = game.orbUseActSkill, first = game.chrActOrbKeep - game.chrActOrb - spent;
        if (i >= first && i < game.chrActOrbKeep - spent) return {true};
        return {healed-- > 0};
    }
    Orb orb{i < game.chrActOrb};
    if (!game.isActOver || !acts) return orb;
    // The orb of the action being chosen pulses: actOverSetIdx 2 means index 1. From the high end,
    // those that planned skills will spend are dimmed to 25.
    if (i + 1 == game.actOverSetIdx)
        orb.brightness = ping_pong_num_get2(game, 100, 70, 2);
    else if (i >= game.chrActOrb - game.orbUseActOver)
        orb.brightness = 25;
    return orb;
}

void draw_side(gameSystem& game, const Orbs& side, Orb (*orb_at)(const gameSystem&, int, int&),
               std::array<bool, 3>& shown)
{
    // A copy for each side that orb_at counts down, so the orbs must be asked in rising order.
    int healed = game.actOverOrbHeal;
    bool fills = true; // the first empty one
    for (int i = 0; i < orbs_a_side; ++i) {
        const Orb orb = orb_at(game, i, healed);
        shown[i] = orb.full; // sparks of new orbs fly to the others
        draw_orb(game, side, i, orb, !orb.full && fills);
        fills = fills && orb.full;
    }
    draw_bonus(game, side);
}

void BtlActOrbDraw(gameSystem& game)
{
    draw_side(game, {1073, 1074, bar_x + 63, -24, game.emyActOrb, game.emyActOrbAddCounter, 147}, enemy_orb,
              game.isActOrbCharge[1]);
    draw_side(game, {1242, 1243, bar_x + 560, 24, game.chrActOrb, game.chrActOrbAddCounter, 497}, party_orb,
              game.isActOrbCharge[0]);
}

}

void BtlActQueDraw(gameSystem& game)
{
    constexpr int bar = 1241;
    if (game.btl_pha == btl::lists_items || game.btl_pha == btl::lists_skills) return; // they cover it
    draw_picture(game, bar, bar_x, bar_y);
    BtlActOrbDraw(game);
    draw_icons(game, draw_icon);
    const bool aims =
        game.btl_pha == btl::acts || game.btl_pha == btl::aims_at_party || game.btl_pha == btl::aims_at_enemies;
    // A second pass, so that no later icon covers a frame.
    if (aims) draw_icons(game, draw_aim);
}
