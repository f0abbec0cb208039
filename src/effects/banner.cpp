// The name of a place, shown as the player arrives there. The map in the corner makes way for it.
#include "core/table.h"
#include "data/enemies.h"
#include "data/fields.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "field/field.h"
#include "render/render.h"
#include "script/script.h"

#include <algorithm>

namespace {

enum Phase { idle, starts, holds, map_returns };
constexpr int hold_steps = 150, late_steps = 30, return_steps = 30;
constexpr int world_map_place = 999;

// Both numbers have to agree for a place to count as the same, so another part of a known place is
// announced too.
struct Place {
    int name, below;
    bool operator==(const Place&) const = default;
};

Place present_place(const gameSystem& game)
{
    return {game.scr_hensu[word.place_name], game.scr_hensu[word.place_name_below]};
}

// Stores the place in either case, but starts the banner only if the place is new and nothing
// forbids it. A name below 1 or a negative second number stays without a banner.
void announce(gameSystem& game, Place place)
{
    // Stored as 0, and look_for_new_place compares it in the same form. Otherwise the world map
    // would seem new in every step.
    if (place.name == world_map_place) place.name = 0;
    sbyte& forbidden = game.scr_flg[flag.no_banner];
    const bool known = place == Place{game.map_name_idx, game.map_name_idx2};
    const bool silent = known || game.map_name_cancel || forbidden;
    game.map_name_idx = place.name;
    game.map_name_idx2 = place.below;
    if (!silent) {
        game.map_name_pha = place.name < 1 || place.below < 0 ? idle : starts;
        return;
    }
    // While a wait is running the phase stays as it is, so a banner that is already due is not
    // lost.
    if (game.scr_flg[flag.banner_wait] == 0) game.map_name_pha = idle;
    // Both bans hold for one announcement. `forbidden` is a reference, so this clears the script's
    // flag itself.
    game.map_name_cancel = forbidden = 0;
}

// A scene that is about to begin holds the player, but not the place's name: it waits for that.
bool scene_waits(const gameSystem& game)
{
    constexpr int no_message = -1;
    return game.scr_flg[flag.event_runs] && game.scr_msg_wait == 0 && game.scr_msg_idx == no_message &&
           game.chr_mov_flg == 0;
}

// Runs while no banner is under way. A locked script stops it, unless the scene itself waits for
// the name, and so does a warp with worpFlg 1 or 2.
void look_for_new_place(gameSystem& game)
{
    const bool warps = game.worpFlg != 0 && game.worpFlg < 3;
    if ((Scr_lock_chk(game) && !scene_waits(game)) || warps) return;
    // Read before map_savplace2_chk, so that a change of the word during that call shows in the
    // comparison below.
    const int below = game.scr_hensu[word.place_name_below];
    map_savplace2_chk(game);
    const Place place = present_place(game);
    const int name = place.name == world_map_place ? 0 : place.name;
    if (game.map_name_idx != name || below != place.below) announce(game, place);
}

// Hides the small map, sets the banner's clock and marks the place as seen.
void start_banner(gameSystem& game)
{
    MapNameEffectClear(game);
    game.mini_map_alpha = 0;
    game.map_name_pha = holds;
    // Normally 150 steps. After a wait step_banner has left 30 more, which makes 180, and they are
    // used up here.
    game.map_name_cnt = game.map_name_cnt_ofs + hold_steps;
    game.map_name_cnt_ofs = 0;
    game.banner_place = game.scr_hensu[word.place_name];
    game.banner_age = 0;
    game.banner_end = game.map_name_cnt;
    // The number indexes place_seen, so one outside its range has to leave before the mark is
    // touched.
    if (game.banner_place < 0 || game.banner_place >= word.place_seen.length) return;
    short& seen = game.scr_hensu[word.place_seen[game.banner_place]];
    // Has to be read before the mark is set in the next line, or no visit would count as the
    // first.
    game.banner_first_visit = seen == 0;
    seen = 1;
}

// Goes from starts through holds to map_returns, and MapNameReset then leads back to idle.
void step_banner(gameSystem& game)
{
    // Counts the script's own flag down by one each step. Until it reaches 0 neither the phase nor
    // map_name_cnt moves on.
    if (sbyte& wait = game.scr_flg[flag.banner_wait]; wait > 0) {
        --wait;
        game.map_name_cnt_ofs = late_steps;
        return;
    }
    if (game.map_name_pha == starts) {
        if (!game.efe_wait_pha) start_banner(game); // once the new map can be seen
        return;
    }
    if (game.map_name_pha == holds) {
        if (--game.map_name_cnt > 0) return;
        game.map_name_cnt = return_steps;
        game.map_name_pha = map_returns;
        return;
    }
    // The count runs from 30 down to 1, so the step runs from 1 to 30 and the small map's alpha
    // from 8 to 255.
    const int step = std::clamp(return_steps + 1 - game.map_name_cnt, 0, return_steps);
    game.mini_map_alpha = 255 * step / return_steps;
    if (--game.map_name_cnt > 0) return;
    MapNameReset(game);
}

// How the banner looks.

struct Style {
    int ribbon, line;
};
constexpr Style plain{0x20242C, 0xE8E4D8};
constexpr std::array<Style, 6> styles{{{0x1E3A24, 0xC8E8A0},
                                       {0x4A3414, 0xF4D488},
                                       {0x4A1E1A, 0xF0B080},
                                       {0x182E4C, 0xA8D8F0},
                                       {0x34204C, 0xD8C0F4},
                                       {0x3C0E18, 0xE89098}}};
// Gives an index into `styles`. One that lies outside makes draw_banner fall back on `plain`.
int style_of(const Field& place)
{
    return place.banner == banner_of_season ? static_cast<int>(place.season) : place.banner;
}
constexpr int place_y = 92, half_width = 300, ribbon_height = 64;

// A foe's name takes the banner's place; it is kept as a number below zero.
constexpr Style foes{0x2A0810, 0xF0505A};
constexpr int foe_steps = 130, foe_y = 536;
// Monster 0 becomes -1 and monster 5 becomes -6. The same sum turns -6 back into 5, which
// draw_banner uses to find the name.
int as_foe(int monster) { return -1 - monster; }

// `width` is that of one half: two gradations meet at x, where the colour is strongest, and fade
// out to both sides.
void draw_faded(gameSystem& game, int x, int y, int width, int height, int rgb, int alpha)
{
    fill_gradation(game, x - width, y, width, height, rgb, rgb, 0, alpha, 0, 1);
    fill_gradation(game, x, y, width, height, rgb, rgb, alpha, 0, 0, 1);
}

// Sparks that rise from the ribbon on the first visit.
void draw_glitter(gameSystem& game, int centre, int banner_y, int rgb, int age, int strength)
{
    constexpr int sparks = 24, life = 60;
    for (int i = 0; i < sparks; ++i) {
        // Each spark begins 4 steps after the one before it, so the last of the 24 starts at age
        // 92.
        const int at = age - i * 4;
        if (at < 0 || at >= life) continue;
        // The factor scatters the sparks without random numbers: spark 3 gives 633 % 520 = 113,
        // and so stands 147 left of the centre in every frame.
        const int x = centre - half_width + 40 + i * 211 % (2 * half_width - 80);
        // Over its life a spark climbs 20 to 44 pixels from the ribbon's lower edge, depending on
        // its number.
        const int y = banner_y + ribbon_height - at * (20 + i % 5 * 6) / life;
        const int size = 2 + i % 3;
        __setColor(game, rgb, strength * 255 / 100 * (life - at) / life);
        _fillRect(game, x, y, size, size);
    }
}

// Runs by banner_age and banner_end alone, not by the phase. That is how a foe's name can be shown
// while the phase is idle.
void draw_banner(gameSystem& game)
{
    constexpr int fade = 20;
    if (game.banner_age >= game.banner_end) return;
    const bool foe = game.banner_place < 0;
    const int banner_y = foe ? foe_y : place_y;
    const int age = game.banner_age++;
    // Per cent, rising over the first 20 steps and falling over the last 20. With an end of 150,
    // ages 5 and 145 both give 25.
    const int seen = std::min({fade, age, game.banner_end - age}) * 100 / fade;
    const Style style = foe ? foes : row_or(styles, style_of(field_data(game.banner_place)), plain);
    // The ribbon unrolls as it appears: half its width is 120 at 0 per cent, 165 at 25 and 300 at
    // 100.
    const int centre = 480, width = half_width * std::min(100, 40 + seen * 60 / 100) / 100;
    draw_faded(game, centre, banner_y, width, ribbon_height, style.ribbon, seen * 80 / 100);
    for (const int y : {banner_y, banner_y + ribbon_height - 2})
        draw_faded(game, centre, y, width, 2, style.line, seen);
    if (game.banner_first_visit) draw_glitter(game, centre, banner_y, style.line, age, seen);

    // Font size and outline alpha are shared with other drawing, so they are kept here and put
    // back after the text.
    const int font = game.font_size, huti = game.huti_alpha;
    game.font_size = 32;
    game.huti_alpha = seen * 255 / 100;
    __setColor(game, white, seen * 255 / 100);
    drawString_sub(game,
                   foe ? std::u16string(row_or(monster_name_tbl, as_foe(game.banner_place)))
                       : place_title(game.banner_place, game.map_name_idx2),
                   centre, banner_y + 14, 1 | (seen == 100 ? 4 : 0));
    game.font_size = font;
    game.huti_alpha = huti;
    __setColor(game, white, 255);
}

}

void map_name_ctrl(gameSystem& game)
{
    // While a banner is under way no new place is looked for, unless eveChrCnt is below 1.
    if (game.map_name_pha == idle || game.eveChrCnt < 1)
        look_for_new_place(game);
    else
        step_banner(game);
    // Set after the step, so scripts read the phase as it now is. The return of the small map no
    // longer counts as showing.
    game.scr_flg[flag.banner_shows] = game.map_name_pha == starts || game.map_name_pha == holds;
    draw_banner(game);
}

void map_name_idx2_reset(gameSystem& game)
{
    map_savplace2_chk(game);
    // Without a wait the second number is taken over silently, so it causes no banner later.
    if (game.scr_flg[flag.banner_wait])
        announce(game, present_place(game));
    else
        game.map_name_idx2 = game.scr_hensu[word.place_name_below];
}

void MapNameReset(gameSystem& game)
{
    game.mini_map_alpha = 255;
    game.map_name_pha = idle;
    game.map_name_cnt = 0;
}

// A page asks for it again in every step.
void name_foe(gameSystem& game, int monster)
{
    // Asking again must not set the age back to 0, or the name would never fade in. Once its 130
    // steps are over, the next request starts it anew.
    if (game.banner_place == as_foe(monster) && game.banner_age < game.banner_end) return;
    game.banner_place = as_foe(monster);
    game.banner_age = 0;
    game.banner_end = foe_steps;
    game.banner_first_visit = false;
}

// With both at 0 draw_banner leaves at once, as the age is no longer below the end.
void MapNameEffectClear(gameSystem& game) { game.banner_age = game.banner_end = 0; }
