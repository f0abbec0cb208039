// Over each enemy its gauge and signs, while the player chooses also race and weakness; over each doll its gauge. Boxes
// of those who stand one behind the other give way upwards.
#include "battle/rules/targets.h"
#include "battle/screens/results.h"
#include "battle/screens/shared.h"
#include "battle/screens/signs.h"
#include "core/table.h"
#include "data/battle_effects.h"
#include "data/battle_grid.h"
#include "data/enemy_models.h"
#include "menu/menu.h"

#include <algorithm>

namespace {

// The player is to see them all while choosing.
bool shows_all(const Rules& game)
{
    // The front of the queue may be empty or a foe, so its range is checked before it serves as an
    // index. Once the member has a command, the full boxes go away again.
    const int actor = game.btl_act_que_tbl[0];
    if (game.btl_pha == btl::chooses)
        return actor >= 0 && actor < members_of(game) && !(game.btl_chr_flg[actor] & mark::has_command) &&
               !game.isActOverPlay;
    return game.btl_pha == btl::aims_at_enemies && game.tap_key_select;
}

// Boxes are small when many stand there: large ones would hide half of those behind.
int zoom_of_boxes(const Rules& game)
{
    // Only the living count, so boxes grow back to full size as soon as fewer than four are left.
    constexpr int many = 4;
    int enemies = 0;
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) enemies += game.btl_chr_hp[i] > 0;
    return enemies >= many ? 72 : 100;
}

// Everything that places or compares boxes has to take the width from here, as it changes with the
// zoom: 83 becomes 59 and 112 becomes 80 when boxes are small.
int width_of(const Rules& game, int enemy)
{
    const int size = game.btl_chr_size[enemy];
    return (size == enemy_size::whole_grid || size == enemy_size::lane ? 112 : 83) * zoom_of_boxes(game) / 100;
}

void draw_gauge(gameSystem& game, int battler, int x, int y, int style, int width)
{
    // These two marks show an empty gauge whatever HP is still written down.
    const bool gone = game.btl_chr_flg2[battler] & mark2::falls_later || game.btl_chr_flg[battler] & mark::box_opened;
    stat_gauge_draw_sub(game, gone ? 0 : game.btl_chr_hp_write[battler], game.btl_chr_hp_max[battler], x, y, style, 62,
                        width, 255, 100, 50);
    draw_lost_share(game, battler, x, y, width, 50);
}

float share_left(const Rules& game, int battler)
{
    // The 1 keeps a slot without maximum HP from dividing by zero.
    return static_cast<float>(game.btl_chr_hp_write[battler]) /
           static_cast<float>(std::max(game.btl_chr_hp_max[battler], 1));
}

// Goes over all slots, whether they are drawn or not. While a slot's damage bar is on, its gauge
// falls by 0.006 times the speed but not below the true share: from 0.9 to 0.6 takes about 50
// calls at speed 1. Without the bar, or after healing, it takes the true share at once.
void run_down_gauges(gameSystem& game)
{
    constexpr float a_step = 0.006f;
    auto& gauges = battle_screens(game).gauges;
    for (int i = 0; i < static_cast<int>(gauges.size()); ++i) {
        const float left = share_left(game, i);
        gauges[i] = game.dam_bar_write_flg[i] ? std::max(left, gauges[i] - a_step * game.ply_speed) : left;
    }
}

void draw_aim(gameSystem& game, int x, int y)
{
    constexpr int arrow = 749, upside_down = 3;
    game.trans_mode = upside_down;
    draw_ptn_sub(game, arrow, x, y + game.curMov, 80, 80, 0);
    // The mode applies to whatever is drawn next, so it has to go back to 0 here.
    game.trans_mode = 0;
}

void draw_box(gameSystem& game, int battler, int x, int y)
{
    constexpr int plate = 1253;
    // The tables of race and element count foes from 0, battlers count the party's slots first.
    const int enemy = battler - game.btl_ply_max, width = width_of(game, battler), zoom = zoom_of_boxes(game);
    x += game.btl_chr_size[battler] <= enemy_size::two_deep ? 5 : 18;
    if (game.isTargetCursorDraw[battler]) draw_aim(game, x + 32 * zoom / 100, y - 35);
    if (!shows_all(game)) {
        y -= 14; // keeps clear of the face
    } else if (!(game.btl_chr_flg2[battler] & mark2::doll)) {
        const auto draw = [&](int picture, int right, int up) { // from the gauge
            // Distances shrink with the zoom but start from the gauge, which keeps the pieces
            // together: the plate is 15 above it at full size and 10 at zoom 72.
            draw_picture(game, picture, x + right * zoom / 100, y + 24 - up * zoom / 100, zoom);
        };
        draw(plate, 0, 15);
        draw(row_or(emySyuzokuIconTbl, game.btl_emy_syuzoku[enemy], emySyuzokuIconTbl[0]), 34, 24);
        // Element 0 has no icon.
        if (const int element = game.btl_emy_zoku[enemy]; element != 0)
            draw(row_or(emyZokuIconTbl, element, emyZokuIconTbl[0]), 58, 24);
    }
    draw_gauge(game, battler, x, y + 24, 1, width);
    // The centre, the 30 below y and the zoom must match those in BtlEmyStatusDraw, which measures
    // these signs beforehand.
    BtlChangeStatusDraw(game, battler, x + width / 2, y + 30, game.btl_chr_stat[battler], false, zoom);
}

int left_of_box(const Rules& game, int battler)
{
    return game.btl_chr_down_x[battler] + game.btl_chr_pos_ofs_x[battler] - (width_of(game, battler) + 18) / 2;
}

// Its y. `behind` is that of the box in front of it, 0 none.
int BtlEmyStatusDraw(gameSystem& game, int battler, int behind)
{
    constexpr int low_bar_battle = 183, any_change = status::any_up | status::any_down;
    const int left = -static_cast<int>(game.draw_ofx), width = width_of(game, battler),
              marks = game.btl_chr_stat[battler], zoom = zoom_of_boxes(game);
    // The fallen are looked up by the area in which they died.
    const int area = game.btl_chr_hp[battler] > 0 ? game.btl_chr_area[battler] : game.btl_chr_death_area[battler];
    const int x = left + left_of_box(game, battler);
    // Each step in depth raises the box by another 10.
    int y = game.btl_chr_down_y[battler] - game.btl_chr_height[battler] - game.screen_ofy - 1 - 10 * ((area - 9) % 3);
    y -= rows_below_first(game, battler, marks) * zoom / 100; // or they hide the face
    if (behind != 0) {
        int end = BtlChangeStatusDraw(game, battler, x + width / 2, y + 30, marks, true, zoom);
        // Without any sign the box still ends at its gauge, so 10 are added below the measuring
        // point.
        if (!(marks & any_change) && count_ailments(marks) == 0 && count_special_signs(game, battler, marks) == 0)
            end += 10;
        // Moves up only by the overlap. With y 200, no signs and the box in front at 210, the end
        // is 240, so y becomes 170 and the box ends at 210.
        y -= std::max(end - behind, 0);
    }
    // Comes after giving way, so the upper limit wins over the distance between boxes.
    if (y <= 92) y = game.scr_hensu[word.battle_id] == low_bar_battle ? 73 : 93;
    constexpr int end_of_buttons_x = 122, end_of_buttons_y = 210; // speed, flight and automatic fights cover it there
    const bool below_buttons = shows_all(game) && y < end_of_buttons_y;
    draw_box(game, battler, std::max(x, below_buttons ? left + end_of_buttons_x : left), y);
    // The limited y is handed back because the next box behind has to keep clear of it.
    return y;
}

void draw_enemies(gameSystem& game, bool all)
{
    struct Group {
        int y = 0, depth = 0, x = 0; // of the last box
    };
    std::array<Group, 3> groups;
    bool goes_on = false;
    const bool decided = game.btlWinFlg || game.btl_pha == btl::wiped_out; // the camera has turned to the party
    for (const int area : btlEmyStatusDrawAreaOrder) {
        const int group = (area - 9) / 3, depth = area % 3;
        // Depth 2 opens a new run even if nobody stands there, so this comes before the empty area
        // is skipped.
        if (depth == 2) goes_on = false;
        const int battler = BtlAreaChrGet(game, area);
        if (battler < 0) continue;
        Group& last = groups[group];
        // At the start of a run the old y is forgotten, 0 meaning that no box is in the way.
        // `goes_on` keeps this from happening again until the next depth 2.
        if (!goes_on && (depth == 2 || last.depth < depth)) {
            last.y = 0;
            goes_on = true;
        }
        const bool there = (game.btl_chr_hp[battler] > 0 && !decided) || game.btl_chr_flg[battler] & mark::fallen;
        const bool in_view = game.btl_chr_down_x[battler] >= 0; // the camera may have left it aside
        if (there && in_view && game.btl_chr_alpha[battler] >= 1 && (all || game.dam_bar_write_flg[battler])) {
            const int x = left_of_box(game, battler);
            // Left edges a full width apart can't overlap: with width 83, boxes at 100 and 190
            // don't give way to each other.
            const bool beside = std::abs(x - last.x) >= width_of(game, battler);
            last = {BtlEmyStatusDraw(game, battler, beside ? 0 : last.y), depth, x};
        }
        const int size = game.btl_chr_size[battler], deep = size == enemy_size::lane       ? 3
                                                            : size == enemy_size::two_deep ? 2
                                                                                           : 1;
        // A foe that reaches into the following groups leaves its box there too, so those who
        // stand in them give way to it.
        for (int i = group + 1; i < std::min(group + deep, 3); ++i) groups[i] = last;
    }
}

void BtlShoukanStatusDraw(gameSystem& game, int doll)
{
    const int x = game.btl_chr_down_x[doll] + game.btl_chr_pos_ofs_x[doll] - static_cast<int>(game.draw_ofx);
    const int y = std::max(game.btl_chr_down_y[doll] - game.btl_chr_height[doll] - game.screen_ofy, 105);
    // Starts half of its 56 to the left, which centres it on the doll.
    draw_gauge(game, doll, x - 28, y, 0, 56);
    BtlChangeStatusDraw(game, doll, x, y + 6, game.btl_chr_stat[doll], false);
}

}

// What has just been lost stays pale for a moment.
void draw_lost_share(gameSystem& game, int battler, int x, int y, int width, int height)
{
    // Needs the gauges of this frame, so run_down_gauges has to come first. One pixel stays free
    // at each side: at width 83, a fall from 0.75 to 0.5 paints 20 pixels, from 40 to 60 of the
    // inner 81.
    constexpr int pale = static_cast<int>(0xFFFFF6C8), fill_height = 10;
    const auto inner = static_cast<float>(width - 2);
    const int left = static_cast<int>(share_left(game, battler) * inner),
              before = static_cast<int>(battle_screens(game).gauges[battler] * inner);
    if (before > left) fillRectRGB(game, x + 1 + left, y + 1, before - left, fill_height * height / 100, pale);
}

void BtlScreenStatusDraw(gameSystem& game)
{
    run_down_gauges(game);
    const bool all = shows_all(game);
    draw_enemies(game, all);
    // Slots between the members and the foes belong to the dolls; the fallen among them get no
    // gauge.
    for (int i = members_of(game); i < game.btl_ply_max; ++i)
        if (game.btl_chr_hp[i] >= 1 && (all || game.dam_bar_write_flg[i])) BtlShoukanStatusDraw(game, i);
    // The cursor marks last for one drawing. BtlTargetCursorDraw has to set them again before the
    // next, or the arrows vanish.
    game.isTargetCursorDraw.fill(false);
}

void BtlTargetCursorDraw(gameSystem& game)
{
    if (game.btl_pha != btl::aims_at_enemies) return;
    // Writes every foe's slot, true or false, so a target that is no longer aimed at loses its
    // mark here as well.
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) game.isTargetCursorDraw[i] = IsTargetSetChr(game, i);
}
