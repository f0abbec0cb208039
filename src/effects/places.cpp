// Where battlers stand, as effects and moves need it.
#include "battle/rules/requests.h"
#include "data/battle_grid.h"
#include "data/enemy_models.h"
#include "effects/effects.h"
#include "effects/families.h"

#include <algorithm>

namespace {

// Areas 0 to 8 are the cells of the party, and those from 9 on are the enemies' cells.
constexpr int first_enemy_area = 9;

// Cuts off what is smaller: 1.239 becomes 123.
int hundredths(float units) { return static_cast<int>(units * 100); }

// Enemies follow the party in the numbers of battlers, so btl_ply_max is enemy 0. A number outside
// the nine enemies gives size 0.
int size_of_enemy(const Rules& game, int battler)
{
    constexpr int footprint = 1;
    const int enemy = battler - game.btl_ply_max;
    return enemy >= 0 && enemy < 9 ? game.monster_dat_tbl[enemy][footprint] : 0;
}

// The last btl_ply_kara_num places of the party don't count: with 5 places and 2 of those, only 0
// to 2 are members.
bool is_member(const Rules& game, int battler) { return battler < game.btl_ply_max - game.btl_ply_kara_num; }

}

Vec3f BtlEmyPositionDataGet(const Rules& game, int battler, int cell, int size)
{
    Vec3f place = btl_emy_pos_dat[enemy_place_block(size)][std::clamp(cell, 0, 8)];
    // A negative battler asks for the bare cell; dolls stand there too, without the offset of a
    // model.
    if (battler >= 0 && !(game.btl_chr_flg2[battler] & mark2::doll)) {
        const Vec3f offset =
            enemy_model_data[std::clamp<int>(game.btl_chr_img_no[battler], 0, enemy_models - 1)].offset;
        place = {place.x + offset.x, place.y + offset.y, place.z + offset.z};
    }
    return place;
}

Vec3f BtlEmyPositionDataGet(const Rules& game, int battler, int cell)
{
    return BtlEmyPositionDataGet(game, battler, cell, size_of_enemy(game, battler));
}

void efe_pos_set(Rules& game, int battler, int)
{
    // A battler out of range leaves efe_pos as it was, and so does an enemy whose area is below 9.
    if (battler < 0 || battler >= static_cast<int>(game.btl_chr_area.size())) return;
    Vec3f place{};
    if (battler < game.btl_ply_max) {
        const auto& standing = game.btl_chr_pos_dat[battler];
        place = {standing[0], standing[1], standing[2]};
    } else {
        const int area = game.btl_chr_area[battler];
        if (area < first_enemy_area) return;
        place = BtlEmyPositionDataGet(game, battler, area - first_enemy_area);
    }
    game.efe_pos = {hundredths(place.x), hundredths(place.y), hundredths(place.z)};
    constexpr int lies_further_on = 30;
    // Only x moves, by 0.3 units, for a member with no health left.
    if (is_member(game, battler) && game.btl_chr_hp[battler] <= 0) game.efe_pos[0] += lies_further_on;
}

Vec3f tag_pos_vec_get(Rules& game, int battler)
{
    // efe_pos_set can only answer through efe_pos, so the value there is put back afterwards. The
    // answer has whole hundredths, and for a battler without a place it is what efe_pos already
    // held.
    const auto kept = game.efe_pos;
    efe_pos_set(game, battler, 0);
    const Vec3f place{game.efe_pos[0] / 100.0f, game.efe_pos[1] / 100.0f, game.efe_pos[2] / 100.0f};
    game.efe_pos = kept;
    return place;
}

Vec3f BtlKijyunAreaGet(const Rules& game, int battler)
{
    const int area = std::clamp(game.area_check, 0, 17);
    // For the party only the lane counts: area 5 gives cell 2, the front of its lane. For enemies
    // area 12 gives cell 3, and an area below 9 gives cell 0.
    if (battler < game.btl_ply_max) return btl_chr_pos_dat_sub[area % 3].place;
    return btl_emy_pos_dat[0][std::max(0, area - first_enemy_area)];
}

Vec3f btl_chr_ippo_temae_get(Rules& game, int battler, Vec3f its_place)
{
    constexpr float far_out = 7, before_great_ones = 1.76f, their_depth = 11.5f;
    // Half the width with a twentieth added, in units: a width of 200 becomes 210 and then 1.05.
    // The first division is of whole numbers.
    const float half = static_cast<float>(game.btl_chr_width[battler] * 105 / 100) / 200;
    Vec3f before{its_place.x, 0, its_place.z};
    if (battler < game.btl_ply_max)
        before.x += half + 0.5f;
    else {
        const int size = size_of_enemy(game, battler);
        // In front of these the enemy's own place doesn't count: a fixed spot replaces x and z,
        // and the width is still taken off x below.
        if (size == enemy_size::whole_grid || size == enemy_size::raised_cell)
            before.x = before_great_ones, before.z = their_depth;
        before.x -= half + 1;
    }
    // Keeps even the widest battler's opponent within 7 units of the middle.
    before.x = std::clamp(before.x, -far_out, far_out);
    return before;
}

Vec3f pos_mov_efe_set(EffectHoseiType kind, int area, Vec3f place)
{
    // The first cell of the rank or lane, or the cell itself; then half a cell further, away from the other side or
    // down.
    struct Correction {
        enum Cell { same, first_of_rank, front_of_lane } cell;
        bool half_a_rank, half_a_lane;
    };
    // The value of kind is the index, so the rows must keep the order of EffectHoseiType. Kinds
    // that return early in the switch still need their rows.
    static constexpr Correction corrections[] = {
        {},
        {Correction::first_of_rank, false, false},
        {Correction::front_of_lane, false, false},
        {},
        {},
        {},
        {Correction::first_of_rank, true, false},
        {Correction::front_of_lane, false, true},
        {Correction::same, true, true},
        {Correction::same, false, true},
        {Correction::same, true, false},
        {Correction::same, false, false},
    };
    constexpr float middle = 10.5f, middle_of_party = -2.65f, middle_of_foes = 3.48f;
    const bool party = area < first_enemy_area;
    switch (kind) {
    case EffectHoseiType::None: return place;
    case EffectHoseiType::EHOSEI_WCENTER: return {0, 0, middle};
    case EffectHoseiType::EHOSEI_CCENTER: return {party ? middle_of_party : middle_of_foes, 0, middle};
    // The same as above with the sides changed over: the middle of those opposite the area.
    case EffectHoseiType::EHOSEI_CCENTER2: return {party ? middle_of_foes : middle_of_party, 0, middle};
    default: break;
    }
    const Correction& how = corrections[static_cast<std::size_t>(kind)];
    const int cell = std::clamp(party ? area : area - first_enemy_area, 0, 8);
    // Cell 5 has 3 as the first of its rank and 2 as the front of its lane.
    const int from = how.cell == Correction::first_of_rank   ? cell / 3 * 3
                     : how.cell == Correction::front_of_lane ? cell % 3
                                                             : cell;
    // Enemies are placed by block 0 whatever their size, without the offset of a model.
    Vec3f at = party ? btl_chr_pos_dat_sub[from].place : btl_emy_pos_dat[0][from];
    if (how.half_a_rank) at.x += party ? (kind == EffectHoseiType::EHOSEI_TATE2 ? -0.35f : 0.35f) : 1.09f;
    if (how.half_a_lane) at.z += 1.25f;
    return at;
}
