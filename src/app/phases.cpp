/*
 * Runs one step of the phase that the game is in. gamPha is the index into a table of functions,
 * and a function moves the game on by writing another number there, which counts from the next
 * call of run_phase. Many screens take two phases: the first prepares the screen and names the
 * second, which then repeats until the screen leaves. The templates build such pairs from the
 * init, control and draw functions of other modules, so a new screen needs little more than its
 * rows in the table.
 */
#include "app/phases.h"

#include "battle/battle.h"
#include "core/table.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "field/field.h"
#include "growth/growth.h"
#include "input/input.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/download.h"
#include "save/save.h"

namespace {

using Step = void (*)(gameSystem&);

// A screen over the title: it runs, then it and the dimmed title are drawn unless it has closed or left.
template <Phase phase, Step ctrl, Step draw> void title_screen(gameSystem& game)
{
    ctrl(game);
    if (game.gamPha != phase) return;
    title_menu_back(game);
    // The screen itself is left out once its time has ended and the end flag is set, although the
    // phase has not changed yet. The dimmed title is still painted in that step.
    if (!MenuActTimeEndChk(game) || !game.title_menu_end_flg) draw(game);
    if (game.title_jump || game.clr_save_flg) cock_waku_draw(game);
}

// Two pages share one phase. Control and drawing each read the flag afresh, so a page changed by
// the control is already drawn in the same step.
void options_ctrl(gameSystem& game) { game.sub_menu_flg == 1 ? menu_setting_ctrl(game) : menu_option_ctrl(game); }
void options_draw(gameSystem& game) { game.sub_menu_flg == 1 ? menu_setting_draw(game) : menu_option_draw(game); }

// These are constants so that they can be given to open as template arguments in the table below.
constexpr Step run_help = title_screen<phase_help_runs, menu_help_ctrl, menu_help_draw>;
constexpr Step run_options = title_screen<phase_options_run, options_ctrl, options_draw>;
constexpr Step run_load = title_screen<phase_load_runs, menu_load_ctrl, menu_load_draw>;
constexpr Step run_save = title_screen<phase_save_runs, menu_save_ctrl, menu_save_draw>;

void run_review(gameSystem& game)
{
    menu_review_ctrl(game);
    if (game.gamPha != phase_review_runs) return;
    title_menu_back(game);
    menu_review_draw(game);
    cock_waku_draw(game);
}

// Sets the phase before the first step, because run_review leaves without drawing when it finds
// another one.
void start_review(gameSystem& game)
{
    game.selAsk = 0;
    game.sftKeyChg = label_cancel;
    game.sftKeyChg2 = label_none;
    game.joyOldOffTrg = 0;
    game.gamPha = phase_review_runs;
    run_review(game);
}

// Opens a screen, which names its phase, and runs its first step at once. The tap that led here is not for it.
template <Step init, Step run> void open(gameSystem& game)
{
    game.joyOldOffTrg = 0;
    // init has to write the phase that runs. Otherwise the same opening row would be called at the
    // next step and prepare the screen again, and a screen over the title would not be drawn.
    init(game);
    run(game);
}

// A screen over the field.
template <Step draw, Step ctrl> void field_screen(gameSystem& game)
{
    // The field is painted as a background, but its script and routes are not stepped. Control
    // comes last here, unlike on the title's screens, so its changes show at the next step.
    paint_scr(game);
    draw(game);
    cock_waku_draw(game);
    ctrl(game);
}

// Only prepares the map and draws nothing; run_travel takes over at the next step.
void start_travel(gameSystem& game)
{
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = game.genCnt = 0;
    game.gamPha = phase_travel_runs;
    menu_world_map_init(game);
    MapBloomOff(game);
    MapNameEffectClear(game);
    game.shared_data.key_spr_not_draw = 1;
}

void run_travel(gameSystem& game)
{
    for (int c = 0; c < game.eveChrCnt; ++c)
        if (game.gchr_flg[c] != 0 && !(game.gchr_flg[c] & 0x30)) gchr_cnt_ctrl(game, c);
    paint_scr(game);
    menu_world_map_draw(game, 0);
    cock_waku_draw(game);
    menu_world_map_ctrl(game, 0);
}

void run_game_over(gameSystem& game)
{
    fill_black(game);
    PhaBtlGameOverCtrl(game);
    PhaBtlGameOverDraw(game);
}

// Built while compiling, so a phase number of 124 or more stops the build instead of writing past
// the table. The size has to grow with the highest phase.
constexpr auto phases = [] {
    std::array<Step, 124> steps{}; // the phases that are missing here run nothing
    steps[phase_boot] = run_boot;
    steps[phase_version] = run_version;
    steps[phase_title_reset] = run_title_reset;
    steps[phase_title_list] = run_title_list;
    steps[phase_title] = run_title;
    steps[phase_splash] = run_splash;
    steps[phase_leave_for_map] = run_leave_for_map;
    steps[phase_wait_for_map] = run_wait_for_map;
    steps[phase_field] = run_field;
    steps[phase_help] = open<menu_help_init, run_help>;
    steps[phase_help_runs] = run_help;
    steps[phase_options] = open<menu_option_init, run_options>;
    steps[phase_options_run] = run_options;
    steps[phase_load] = open<menu_load_init, run_load>;
    steps[phase_load_runs] = run_load;
    steps[phase_save] = open<menu_save_init, run_save>;
    steps[phase_save_runs] = run_save;
    steps[phase_battle_setup] = PhaBtlInit;
    steps[phase_battle_again] = PhaBtlRetryInit;
    steps[phase_battle_pictures] = PhaBtlInitImg;
    steps[phase_battle_data] = PhaBtlInitData;
    steps[phase_battle_models] = load_battle_party;
    steps[phase_battle_party] = PhaBtlInitPlyMake;
    steps[phase_battle_enemies] = PhaBtlInitEmyMake;
    steps[phase_battle_opens] = PhaBtlInitData2;
    steps[phase_battle] = PhaBtlMain;
    steps[phase_after_last_blow] = PhaBtlEndInit;
    steps[phase_battle_result] = PhaBtlEndCtrl;
    steps[phase_after_battle] = return_to_field;
    steps[phase_game_over] = open<PhaBtlGameOverInit, run_game_over>;
    steps[phase_game_over_runs] = run_game_over;
    steps[phase_travel] = start_travel;
    steps[phase_travel_runs] = run_travel;
    steps[phase_ending] = run_ending;
    steps[phase_after_clear] = run_after_clear;
    steps[phase_quality] = run_quality;
    steps[phase_difficulty] = run_difficulty;
    steps[phase_download] = open<data_download_init, data_download_ctrl>;
    steps[phase_download_runs] = data_download_ctrl;
    steps[phase_review] = start_review;
    steps[phase_review_runs] = run_review;
    steps[phase_pot] = takara_init;
    steps[phase_pot_runs] = field_screen<takara_draw, takara_ctrl>;
    steps[phase_missions] = PanelMissionInit;
    steps[phase_missions_run] = field_screen<PanelMissionDraw, PanelMissionCtrl>;
    steps[phase_roulette] = RouletteInit;
    steps[phase_roulette_runs] = field_screen<RouletteDraw, RouletteCtrl>;
    // Both phases share one function, and the same holds for the support page below.
    steps[phase_social_page] = steps[phase_social_page_opens] = run_social_page;
    steps[phase_support] = steps[phase_support_opens] = run_support;
    steps[phase_agreement] = open<start_agreement, run_agreement>;
    steps[phase_agreement_asks] = run_agreement;
    return steps;
}();

}

void run_phase(gameSystem& game)
{
    // A number outside the table and an empty row both give null, and the step then does nothing.
    // The function is fetched before it runs, so a phase it writes cannot change what runs now.
    if (const Step step = row_or(phases, game.gamPha, nullptr)) step(game);
}

// Covers the whole area of 960 by 640 in which the game draws. The colour stays at 0 afterwards,
// so what is drawn next has to set its own.
void fill_black(gameSystem& game)
{
    __setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
}
