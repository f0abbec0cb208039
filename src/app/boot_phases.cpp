// From the first step to the title: records, splash, version, and the reset that every return to the title runs.
#include "app/phases.h"
#include "battle/battle.h"
#include "core/store.h"
#include "core/text.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "extras/extras.h"
#include "field/field.h"
#include "input/input.h"
#include "menu/menu.h"
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "resources/images.h"
#include "resources/resources.h"
#include "save/save.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr double splash_seconds = 2;

void save_system_record(gameSystem& game) { setRecord(game, system_record, game.sys_save); }

// The script flags and words are emptied instead of being read. Nothing is written to the system
// record here; run_boot does that afterwards, when it finds the written mark missing.
void first_start(gameSystem& game)
{
    game.scr_flg = {};
    game.scr_hensu = {};
    kakin_dat_init(game);
    InitTicket(game);
    kakin_dat_read(game);
    snd_vol_chg(game);
}

// The lottery's stream goes on where it stood when the record was written.
void restore_lottery(gameSystem& game)
{
    std::uint32_t seeds[4];
    for (int i = 0; i < 4; ++i)
        seeds[i] = static_cast<std::uint32_t>(bdat_get(game.sys_save, option.forging_random[4 * i], 4));
    // Four zeros stand for a stream that was not recorded yet. The clock then gives the seed, and
    // adding 1 turns millisecond 0 into seed 1.
    if (std::ranges::any_of(seeds, [](std::uint32_t seed) { return seed != 0; })) {
        set_seed(game, 1, seeds[0], seeds[1], seeds[2], seeds[3]);
        return;
    }
    set_seed(game, 1, game.engine->clock->local().millisecond + 1);
    keep_lottery(game);
    save_system_record(game);
}

// The order matters: the record is read, then repaired, and only then do volume, pad position and
// lottery take their values from it.
void later_start(gameSystem& game)
{
    getRecord(game, system_record, game.sys_save);
    repair_options(game.sys_save);
    snd_vol_chg(game);
    const auto position = [&](int at) {
        // Each coordinate takes two bytes, so entries 0 and 2 are where the two numbers begin. The
        // cast to short brings back the sign: 65535 becomes -1.
        return static_cast<short>(bdat_get(game.sys_save, option.pad_position[at], 2));
    };
    key_pos_chg(game, position(0), position(2));
    restore_lottery(game);
}

void set_up_pad(gameSystem& game)
{
    if (icade_btn_data_init_chk(game)) icade_btn_data_init(game);
    icade_joy_data_work_set(game);
}

// Both the requests and the remembered labels are reset, so show_soft_labels leaves the empty
// labels alone until a phase asks for one.
void clear_soft_labels(gameSystem& game)
{
    for (int mode : {0, 1}) _setSoftLabel(game, mode, u"", 0);
    game.sftKeyChg = game.sftKeyChg2 = label_as_is;
    game.sftKeyNum = game.sftKeyNum2 = label_none;
}

// When the data was built: the text before its second colon.
std::u16string data_stamp(gameSystem& game)
{
    std::array<sbyte, 50> stamp{};
    const int length = file_read(game, "set1_150", stamp);
    // A failed read with a negative length gives an empty text.
    std::string text(reinterpret_cast<const char*>(stamp.data()), std::max(length, 0));
    // Without a second colon the whole text is kept. For "a:b:c" the second colon is at 3, which
    // leaves "a:b".
    const std::size_t first = text.find(':'), second = first == text.npos ? first : text.find(':', first + 1);
    return utf16(utf8_prefix(text, std::min(second, text.size())));
}

// Runs on each return to the title, so a value that must not leak from one game into the next
// belongs here. It leaves selNum alone; run_title_list chooses that.
void reset_title_state(gameSystem& game)
{
    game.qualityLevelSetFlg = game.titleDataLoadErr = false;
    game.returnIcadeCursor = -1;
    game.zoom_ofs = {};
    game.joy_wait = 6;
    game.joyTrg = 0;
    game.clr_save_flg = game.game_load_flg = 0;
    // With both at 0 no play time is running, and paint has no time away to add.
    game.startGameTime = game.suspendTime = 0;
    game.fldNum = game.plaNum = -1;
    game.bk_layer_zoom = 0;
    // This stops the equipment calls that paint_sub and tail make while the value is set.
    game.keep_data_chk_start = 0;
    game.now_loading_type = 0;
    game.menu_pos_add_x = game.menu_pos_spd_x = 0;
    game.msgIcon = -1;
    game.selectWait = game.menuBackFadeTime = 0;
    game.soft_key_ret_hide = false;
    game.world_jump_flg = game.mini_map_draw_wait = 0;
    game.logo_cnt = 0;
    game.fade_cnt = 90;
    game.keep_btl_field = -1;
    MenuActTimeClear(game);
}

void free_field_pictures(gameSystem& game)
{
    ctl_img_free(game);
    BtlImageAndObjectInit(game);
    ResetVortex(game);
    ResetImageEfeList(game);
    MapEffectAllDelete(game);
    MapParticleAllDelete(game);
    game.mini_map_alpha = 255;
}

void load_title_pictures(gameSystem& game)
{
    using namespace image_slot;
    static constexpr struct {
        int slot, picture;
    } pictures[] = {{title_view, 3}, {logo, 1}, {logo_second_line, 5}, {logo_stars, 17}, {title_band, 10}};
    for (const auto& [slot, picture] : pictures) image_ptn_set_name_png(game, "set", slot, -1, picture);
    game.titleAnimTime = 0;
    if (game.tapStartFlg) {
        load_system_picture(game, tap_start_ptn);
        game.titleAnimTime = 320;
    }
}

}

// Reads the options of earlier starts, or writes the first ones.
void run_boot(gameSystem& game)
{
    clear_soft_labels(game);
    fill_black(game);
    __setColor(game, white);
    game.shared_data.sys_window_flg = 2;
    // The store has to be ready before later_start reads the system record or the lines below
    // write it.
    _initRecordStore(game);
    if (game.shared_data.gamIniFlg)
        first_start(game);
    else
        later_start(game);
    game.shared_data.gamIniFlg = false;
    // The mark is set together with the first write, so later starts skip this extra save.
    if (game.sys_save[option.written] != 1) {
        game.sys_save[option.written] = 1;
        save_system_record(game);
    }
    // As long as this is not 0, paint_sub runs loading_step instead of the phase. phase_download
    // therefore gets its first step after the system font has been set.
    game.get_res_mode = 1;
    game.get_res_mode_idx = 0;
    game.gamPha = phase_download;
    game.fade_cnt = -1;
    game.fade_read_flg = false;
    game.shared_data.key_spr_not_draw = 1;
    set_up_pad(game);
    game.icade_active = game.sys_save[option.gamepad_mode] != 0;
    game.shared_data._selNum = -1;
}

void run_splash(gameSystem& game)
{
    const double now = game.engine->clock->seconds();
    if (!game.fade_read_flg) {
        // The time is taken before the fonts are loaded, so loading counts towards the two
        // seconds.
        game.logoTime = static_cast<float>(now);
        for (int group : {0x100, 2, 0x80}) char_font_set(game, group);
        game.fade_read_flg = true;
    }
    // fade_cnt rises only once the two seconds are over, because the conditions are tested from
    // left to right. Starting from -1 it needs six steps to reach 5.
    if (game.logoFadeTime2 == 0 && now - game.logoTime >= splash_seconds && ++game.fade_cnt >= 5)
        game.logoFadeTime2 = 10;
    init_start_draw(game);
    if (game.logoFadeTime2 == 0) return;
    // The black grows over ten steps: 10 left gives 25, 1 left gives 255. The phase changes only
    // when the picture is fully covered.
    fillRectRGB(game, 0, 0, 960, 640, (11 - game.logoFadeTime2) * 255 / 10 << 24);
    if (--game.logoFadeTime2 == 0) game.gamPha = phase_version;
}

void run_version(gameSystem& game)
{
    game.game_q_save_data = -1;
    _setSoftLabel(game, 0, u"", 0);
    game.sftKeyChg = label_as_is;
    game.sftKeyNum = game.fade_cnt = 0;
    const std::string version = ver_str_get(game) + "g";
    game.ver_str = u"Ver." + utf16(version);
    game.ver_str2 = utf16(PeriodDelete(version));
    game.ver_str_res = data_stamp(game);
    init_start_end(game);
    game.sys_save[option.battle_loading] = 0;
    save_system_record(game);
    game.genCnt = 0;
    // The reset calls the list and the list calls the title, so all of it happens within this one
    // step and the title is already running at its end.
    run_title_reset(game);
}

void run_title_reset(gameSystem& game)
{
    const int quality = game.sys_save[option.quality];
    setQuality(game, quality);
    kakin_dat_read(game);
    snd_enable(game, true);
    snd_stop(game, 0);
    snd_stop(game, 1);
    game.ply_speed = 1;
    game.game_q_save_data = -1;
    game.battle_end_flg = game.battle_flg = false;
    game.shared_data.sys_window_flg = 4;
    reward_daily_bonus_chk(game);
    // Leftovers of a battle are cleared before the title's own state is set up, so the calls below
    // have the last word.
    if (game.map_op_del_flg) BtlEndDataReset(game, 1);
    // The renderer has to know the quality before the resolution is worked out from it.
    game.engine->renderer->quality = quality;
    apply_resolution(game);
    reset_title_state(game);
    // The field's pictures are let go before those of the title are loaded further down.
    free_field_pictures(game);
    set_up_pad(game);
    load_title_pictures(game);
    draw_title_init(game);
    game.layer_zoom.fill(1);
    game.back_enable_flg = 1;
    cock_half_wait_init(game);
    menu_work_init(game);
    // The light may be absent from the scene, hence the test.
    if (auto* sun = game.engine->scene.find("Directional light")) sun->light->enabled = false;
    ClearMapLightCtrl(game);
    run_title_list(game);
}

void run_title_list(gameSystem& game)
{
    game.game_q_save_flg = 1;
    game.game_q_save_data = -1;
    game.worpWalk = game.mini_map_wait = 0;
    save_item_make(game);
    // The list of saves is made just above; a slot whose first entry is not 0 counts as filled.
    game.ttlDsp = std::ranges::any_of(game.sav_tmp_dat, [](const auto& slot) { return slot[0] != 0; });
    if (quick_save_chk(game))
        game.selNum = 1;
    else if (game.ttlDsp)
        game.selNum = 2; // the automatic save is lost, others can be loaded
    game.icade_active = game.sys_save[option.gamepad_mode] != 0;
    game.shared_data._selNum = -1;
    // A remembered cursor wins over the choice made above. It can only be there when this phase is
    // entered directly, because reset_title_state clears it.
    if (game.returnIcadeCursor != -1) {
        game.shared_data._selNum = game.check_dim_key_csr_num = game.selNum = game.returnIcadeCursor;
        game.check_dim_key_csr_num_chg_wait = -1;
        game.returnIcadeCursor = -1;
    }
    // With no save at all selNum still has its old value, which may come from a longer list.
    if (game.selNum >= 5) game.selNum = 0;
    game.selMax = 5;
    game.selXlen = 1;
    game.selVec = game.selLoopMode = 0;
    // From the next step on run_phase goes to the title itself; this function only prepares it.
    game.gamPha = phase_title;
    game.bk_gamPha = phase_title_list;
    game.efe_wait_worp_x = -1;
    game.genFlg = 0;
    game.genCnt = game.sftKeyChg = game.sftKeyChg2 = game.bk_bgm = game.mnuFlg = 0;
    game.efe_wait_pha = 0;
    game.efe_end_next_pha = 0;
    game.keep_data_chk_start = 0;
    game.shared_data.sys_window_flg = 0x10;
    game.shared_data.key_spr_not_draw = 1;
    MenuActTimeClear(game);
    gctrl_game_init(game);
    game.daily_bonus_flg = 0;
    run_title(game);
}
