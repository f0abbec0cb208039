// Entering a map: its sheets, layers, figures and scripts.
#include "battle/battle.h"
#include "core/table.h"
#include "data/fields.h"
#include "data/map_files.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "field/maps.h"
#include "field/vehicles.h"
#include "field/view.h"
#include "figures/figures.h"
#include "menu/menu.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"
#include "resources/resources.h"
#include "script/image.h"
#include "script/script.h"

#include <algorithm>

namespace {

constexpr int airship_height = 96;
constexpr int script_menu_only = 999; // of word.place_name: the common scripts run alone

bool scripts_run_alone(const gameSystem& game) { return game.scr_hensu[word.place_name] == script_menu_only; }

// Sheets, encounters and what a battle left stay while the player does.
void load_what_stays(gameSystem& game)
{
    const int field = game.scr_hensu[word.field], place = game.scr_hensu[word.place];
    const bool sheets_loaded = game.shared_data.all_img[image_slot::ground] != -1; // not when a warp led here again
    // Field and place must both match; another place of the same field loads everything again.
    if (game.fldNum == field && game.plaNum == place && sheets_loaded) {
        if (game.map_op_del_flg) BtlEndDataReset(game, 0);
        return;
    }
    game.map_cel_size = cell_size;
    mov_yuka_chk_init(game);
    game.enco_chk_flg = 0;
    gctrl_map_png_set(game, field);
    KisetuNpcImgLoad(game, field);
    map_emy_tbl_get(game, field);
    // Stored after the loading, as the test above compares the next entry with these two.
    game.fldNum = field;
    game.plaNum = place;
    BtlEndDataReset(game, 2);
}

// Reads script number into scr_data from position at and returns its length, with a failed read
// counted as 0 so that the caller can add it up. The number is padded to three digits: 7 gives
// mstr_007. The min keeps the unsigned subtraction from wrapping when there are more than three
// digits. The position must not lie beyond the end of scr_data.
int append_script(gameSystem& game, int number, int at)
{
    const std::string digits = std::to_string(number);
    const auto room = std::span(game.scr_data).subspan(static_cast<std::size_t>(at));
    return std::max(
        file_read(game, "mstr_" + std::string(3 - std::min<std::size_t>(3, digits.size()), '0') + digits, room), 0);
}

// A map that cannot be shown, or where nothing could happen, leads back to the title.
void refuse(gameSystem& game)
{
    // Stands in for load_scripts when the layers cannot be read, and is also called by it when the
    // field has no script of its own.
    engine::log_once("the map of field " + std::to_string(game.scr_hensu[word.field]) + " cannot be shown");
    scr_init(game, 0, 0);
    game.scr_hensu[word.exit_request] = exit_to_title;
}

// The common scripts, then the field's own.
void load_scripts(gameSystem& game)
{
    // A shorter script would otherwise leave the tail of the last one behind it.
    game.scr_data.fill(0);
    const int common = append_script(game, 0, 0);
    // Returns before scr_init is reached, and with no exit requested.
    if (scripts_run_alone(game)) {
        game.scr_hensu[word.exit_request] = exit_none;
        return;
    }
    // Number 0 belongs to the common scripts, so field 0 has number 1. The two lie end to end:
    // with 1000 bytes of common scripts and 300 of its own, scr_init is given 1000 and 1300.
    const int own = append_script(game, game.scr_hensu[word.field] + 1, common);
    if (own == 0) return refuse(game);
    scr_init(game, common, common + own);
    constexpr short starts = 3;
    game.scr_hensu[word.event_go] = starts;
}

void arrive_on_vehicle(gameSystem& game)
{
    // Back to the ground first; the branches below raise the height again where it is needed.
    game.air_ship_ofy = 0;
    game.air_ship_addy = 0;
    // A reference, so the by_airship stored below is what the range test further down sees, and a
    // take-off also gets its map and height there.
    sbyte& ride = game.scr_flg[flag.ride];
    const bool world = IsWorldMap(game);
    if (world && game.scr_flg[flag.airship_takes_off]) {
        game.scr_flg[flag.airship_takes_off] = game.scr_flg[flag.parked_airship] = game.scr_flg[flag.followers] = 0;
        ride = by_airship;
        constexpr int wipes_open = 3;
        if (game.scr_flg[flag.warp_wipe] == wipes_open) {
            efe_set(game, wipe_iris_open, 8, 480, 320, 0);
            // Used up here, so enter no longer finds the flag when it decides how the picture
            // opens.
            game.scr_flg[flag.warp_wipe] = 0;
        }
    }
    if (world && ride >= by_airship && ride <= by_ship_2) {
        world_flg_ride_map_set(game, 2, 0);
        game.air_ship_ofy = airship_height;
    } else if (world && ride == by_ship) {
        world_flg_ride_map_set(game, 1, 0);
    }
    // Applies off the world map as well, but only to a resumed game.
    if (game.continue_flg && flies(game)) game.air_ship_ofy = airship_height;
}

// A resumed game has some steps before the next battle; on a fresh map everything begins anew.
void begin_visit(gameSystem& game)
{
    if (!game.continue_flg) {
        std::fill_n(&game.scr_hensu[word.of_the_visit], word.of_the_visit.length, short{0});
        game.scr_hensu[word.crossing_height] = 0; // the last map may have been left from below a bridge
        game.encounter_init_flg = 1;
        sp_chr_init(game);
        return;
    }
    // fades_in is still set here only because enter calls set_cover, which clears it, after this.
    if (game.scr_flg[flag.fades_in]) game.map_name_cancel = 1;
    const int steps = game.scr_hensu[word.encounter_point];
    short& grace = game.scr_hensu[word.encounter_grace];
    // Near means 0 to 3 steps away, with neither grace nor avoided steps left to hold the battle
    // off. A negative count is not near.
    const bool battle_is_near = grace == 0 && game.scr_hensu[word.avoid_steps] == 0 && steps >= 0 && steps <= 3;
    // Gives 1 to 4 steps: a draw of 7 leaves 3, and so 4 steps.
    if (battle_is_near) grace = static_cast<short>(srnd(game) % 4 + 1);
}

// How the screen opens: from black, from white, or at once.
void set_cover(gameSystem& game)
{
    enum { open = 0, black = 1, white = 3 };
    sbyte& fades = game.scr_flg[flag.fades_in];
    // A request of 1 gives black, and any other nonzero value gives white. The request is then
    // cleared, so it covers one entry only.
    game.scr_flg[flag.screen_covered] = fades == 0 ? open : fades == 1 ? black : white;
    fades = 0;
}

// Puts the map together in a fixed order. The layers are read first, but the result is used only
// once the figures are set up, when it decides between loading the scripts and refusing the map.
void enter(gameSystem& game)
{
    const int field = game.scr_hensu[word.field];
    const bool readable = read_map_layers(game, field);
    MapParticleAllDelete(game);
    // Each field has four numbers: place 2 of field 3 is map 14. Places from 0 to 3 keep the
    // numbers distinct.
    game.mapNum = game.scr_hensu[word.place] + field * 4;
    gctrl_gchr_init(game);
    gchr_init(game);
    readable ? load_scripts(game) : refuse(game);
    // Must come before arrive_on_vehicle, which may start a wipe that is meant to last.
    efe_all_reset(game);
    arrive_on_vehicle(game);
    begin_visit(game);
    game.scr_hensu[word.saving_forbidden] = 0;
    game.mnuFlg = game.selMnu = 0;
    game.map_rewrite_flg = 1;
    game.joy_wait = 8;
    game.map_effect_mode = 0;
    set_up_views(game);
    set_cover(game);
    game.scr_btl_field = -1;
    MapNameEffectClear(game);
    map_name_ctrl(game);
    constexpr int opens_from_wipe = 2, light_is_chosen = 8;
    const bool wipes = game.scr_flg[flag.warp_wipe] >= opens_from_wipe;
    // The sign carries the choice: 8 when a wipe or a waiting effect opens the picture, and -8
    // otherwise.
    game.opens_in = wipes || game.efe_wait_pha != 0 ? light_is_chosen : -light_is_chosen;
    if (wipes) game.scr_flg[flag.warp_wipe] = 0;
    // The way out of some places depends on the way in, however many maps lie between.
    const bool way_out_depends = std::ranges::any_of(map_escape_ex_tbl, [&](const Refuge& row) {
        return row.place == game.scr_hensu[word.place_name] && row.entered != 0;
    });
    // Forgotten on ordinary maps, but kept where a row of the table makes the way out depend on
    // it, and while the common scripts run alone.
    if (!scripts_run_alone(game) && !way_out_depends) game.scr_hensu[word.point_entered] = 0;
    cock_half_wait_init(game);
    map_top_obj_init(game);
    SnowObjClear(game);
    heat_fog_set(game, false);
    // Counts that have fallen below zero start again from zero; those still running are kept.
    for (const int steps : {word.avoid_steps.first, word.effect_steps.first})
        game.scr_hensu[steps] = std::max(game.scr_hensu[steps], short{0});
    ImageEffectRset(game);
}

// The picture of a sheet, and at the highest quality the one that gives it bumps.
void load_sheet(gameSystem& game, int slot, const std::string& name)
{
    constexpr int to_bumps = 3;
    // Both slots are emptied before anything is loaded. A map without this sheet then shows
    // nothing of the last one, and a lower quality leaves no old bumps behind.
    image_delete(game, slot);
    image_delete(game, slot + to_bumps);
    if (name.empty()) return;
    image_set_png(game, name, slot);
    if (quality(game) == Quality::best) image_set_png(game, name + "_n", slot + to_bumps);
}

}

// All the work is done within one call, so the answer is true at once. Phase 1 also brings in the
// sheets; started in another phase, it only enters the map with what is loaded. The phase ends at
// 0.
bool coroutine_map_res_read(gameSystem& game)
{
    constexpr int with_sheets = 1, runs = 2;
    if (game.coroutine_pha == with_sheets) load_what_stays(game);
    game.coroutine_pha = runs;
    enter(game);
    game.coroutine_pha = 0;
    return true;
}

void gctrl_map_png_set(gameSystem& game, int map)
{
    route_ctrl_init(game, 1);
    game.game_q_save_wait = 3;
    // Set for map 0 and for negative numbers.
    game.scr_loop_flg = map < 1;
    game.mini_map_wait = 0;
    const MapFiles& files = map_files(game, map);
    set_walk_codes(game, read_data_file(game, map_sheet_file(files, MapSheet::attributes)));
    load_sheet(game, image_slot::ground, map_sheet_file(files, MapSheet::ground));
    load_sheet(game, image_slot::overlay, map_sheet_file(files, MapSheet::overlay));
    load_sheet(game, image_slot::canopy, map_sheet_file(files, MapSheet::canopy));
    // Has no slot for bumps to clear, so it does not go through load_sheet. Without a name the
    // slot stays empty.
    image_delete(game, image_slot::mini_map);
    if (const std::string name = map_sheet_file(files, MapSheet::mini_map); !name.empty())
        image_set_png(game, name, image_slot::mini_map);
}

void KisetuNpcImgLoad(gameSystem& game, int map)
{
    // The last argument picks the picture by season: a season of 2 gives 48.
    image_ptn_set_name_png(game, "set1", image_slot::people_of_season, -1,
                           46 + static_cast<int>(field_data(map).season));
}

void map_chr_img_free(gameSystem& game)
{
    using namespace image_slot;
    // Only the people are freed here; load_sheet replaces the sheets of the map itself.
    for (const int slot : {main_people, villagers, people_of_season}) image_delete(game, slot);
}
