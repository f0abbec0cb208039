// Draws the screens of a battle over its stage and writes them as pictures, without a battle being fought:
//   battle_screens DATA_SET FOLDER [PAGE...]     (PLACE=14 shows another place)
#include "battle/rules/commands.h"
#include "battle/rules/requests.h"
#include "battle/rules/shown_damage.h"
#include "battle/rules/targets.h"
#include "battle/screens/results.h"
#include "battle/screens/screens.h"
#include "core/store.h"
#include "data/battle_grid.h"
#include "data/battle_places.h"
#include "engine/services.h"
#include "engine/window.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "resources/images.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>

using namespace engine;

namespace {

constexpr int width = 1138, height = 640;
// Slots 0 to 3 hold the heroes, 4 to 8 stay empty, and the four foes follow from here to 12.
constexpr int first_enemy = 9;

// Keeps the slots of the loaded models and draws them itself, as nothing here runs the battle's
// own drawing. The camera is known only after the first draw, and measure depends on it.
struct Stage {
    Services& services;
    gameSystem& game;
    std::vector<int> slots;
    Object* eye = nullptr;

    Object* at(int slot) { return services.scene.get(game.cobj3d_tbl[slot]); }
    // Loads a model and remembers its slot for draw. If the reading fails, the slot is not
    // remembered, so draw leaves it out. The depth keeps scale 1 whatever scale is given.
    void load(int slot, const std::string& name, Vec3f place, Vec3f turn, float scale)
    {
        if (!fbx_data_read(game, slot, name)) return;
        Object* const object = at(slot);
        object->position = {place.x, place.y, place.z};
        object->rotation = from_euler({turn.x, turn.y, turn.z});
        object->scale = {scale, scale, 1};
        slots.push_back(slot);
    }

    // Asks for the models under the first battle camera and flushes them, but leaves req_end to
    // the caller: write_page puts the page on top before it closes the second frame.
    void draw()
    {
        req_init(game);
        g2d_req_init(game, 1);
        req_flush(game);
        g3d_req_init(game, 0, 0, 960, 640, 0.3f, 1000, false);
        const BattleCamera& camera = btl_cam_dat[0];
        const Quat turn = from_euler({camera.rotation.x, camera.rotation.y, camera.rotation.z});
        draw3d_camera(game, camera.position, {turn.x, turn.y, turn.z, turn.w}, {0, 1, 0}, camera.field_of_view);
        for (const int slot : slots) g3d_req(game, game.cobj3d_tbl[slot]);
        req_flush(game);
        // Fetched anew in each draw, as the camera of this frame is the one that measure has to
        // use.
        eye = services.scene.get(game.gcam_tbl[1]);
    }

    // Where a battler is seen, as the battle itself measures it.
    void measure(int battler, int slot)
    {
        Object* const object = at(slot);
        // Before the first draw, or without an object, the battler's numbers stay as they were.
        if (!object || !eye) return;
        const auto [low, high] = object->bounds();
        const float aspect = float(game.screen_width) / float(game.screen_height);
        const Vec3 feet = to_viewport(*eye, aspect, object->world_position());
        // The head is the top of the bounds straight above the feet, so a wide or leaning figure
        // does not shift it sideways.
        const Vec3 head = to_viewport(*eye, aspect, {object->world_position().x, high.y, object->world_position().z});
        game.btl_chr_down_x[battler] = game.btl_chr_cen_x[battler] = game.btl_chr_cen_xd[battler] =
            short(feet.x * game.screen_width);
        // The viewport counts upwards from 0 to 1, the game downwards in pixels. On a screen 640
        // high, feet at 0.25 give 480; with the head at 0.5 the height is 160 + 30 = 190.
        game.btl_chr_down_y[battler] = short((1 - feet.y) * game.screen_height);
        game.btl_chr_height[battler] = short((head.y - feet.y) * game.screen_height + 30);
    }
};

// Loads four heroes and writes what the battle knows of them. Slot and hero are the same number,
// while the cell comes from areas: hero 2 is model chr/cha020 on cell 5.
void make_party(gameSystem& game, Stage& stage)
{
    constexpr int areas[] = {1, 0, 5, 4}, hp[] = {1284, 1920, 866, 1105}, most[] = {1310, 2040, 980, 1240};
    constexpr float times[] = {0, 0.33f, 0.6f, 0.83f};
    // Nine party slots with four heroes leave five empty; the last loop marks those five with area
    // -1.
    game.btl_ply_max = 9;
    game.btl_ply_kara_num = 5;
    for (int i = 0; i < 4; ++i) {
        const PartyPlace& place = btl_chr_pos_dat_sub[areas[i]];
        stage.load(i, "chr/cha0" + std::to_string(i) + "0", place.place, place.rotation, 4);
        game.scr_hensu[word.formation[i]] = game.scr_hensu[word.party_order[i]] = short(i);
        game.btl_chr_area[i] = short(areas[i]);
        game.btl_chr_hp[i] = game.btl_chr_hp_write[i] = hp[i];
        game.btl_chr_hp_max[i] = most[i];
        game.btl_chr_scale[i] = {4, 4, 1};
        // The fractions are parts of 4000, so 0.6 becomes 2400.
        game.btl_act_que_time_cnt[i] = int(times[i] * 4000);
    }
    for (int i = 4; i < 9; ++i) game.btl_chr_area[i] = -1;
}

// Loads four foes with their textures and fills two kinds of tables: those of battlers, counted
// from 9, and those of foes only, counted from 0.
void make_enemies_to_see(gameSystem& game, Stage& stage)
{
    // The cell picks the position in btl_emy_pos_dat and, with 9 added, the area. The time is a
    // fraction of 4000.
    struct Foe {
        int model, cell, element, race, monster;
        float time;
        std::u16string_view name;
    };
    const Foe foes[] = {{5, 0, 2, 2, 20, 0.16f, u"アンコウ"},
                        {0, 2, 1, 2, 1, 0.44f, u"ツクリン"},
                        {7, 4, 3, 3, 30, 0.73f, u"コブラ"},
                        {23, 7, 4, 1, 60, 0.95f, u"盗賊"}};
    char name[40];
    for (int i = 0; i < 4; ++i) {
        const Foe& foe = foes[i];
        const int battler = first_enemy + i;
        // Model 5 gives mon/mon05, and further down mon/texture/mon05p0. The buffer can be used
        // twice because load receives a string of its own.
        std::snprintf(name, sizeof name, "mon/mon%02d", foe.model);
        stage.load(battler, name, btl_emy_pos_dat[0][foe.cell], {-14, -5, 0}, 4);
        std::snprintf(name, sizeof name, "mon/texture/mon%02dp0", foe.model);
        // Needs the model in its slot first. Each foe has its own place for a texture, 116 to 119,
        // so that one does not replace another.
        set_material(game, battler, model_texture(game, 116 + i, name));
        game.btl_chr_area[battler] = short(9 + foe.cell);
        game.btl_chr_hp[battler] = game.btl_chr_hp_write[battler] = game.btl_chr_hp_max[battler] = 4000;
        game.btl_chr_alpha[battler] = 100;
        game.btl_chr_agl[battler] = 10;
        game.btl_chr_img_no[battler] = short(foe.model);
        game.btl_emy_zoku[i] = sbyte(foe.element);
        game.btl_emy_syuzoku[i] = sbyte(foe.race);
        game.btl_emy_no[i] = short(foe.monster);
        game.btl_emy_name[i] = foe.name;
        game.btl_act_que_time_cnt[battler] = int(foe.time * 4000);
    }
    game.btl_chr_max = first_enemy + 4;
    game.btl_chr_death = 5;
    game.btlChrAverageSpd = 100;
    // Only the written value drops, while btl_chr_hp stays at 4000: foe 9 is left with 62 in a
    // hundred and foe 12 with 34.
    game.btl_chr_hp_write[9] = 2480;
    game.btl_chr_hp_write[12] = 1360;
}

// Sets the state in which a hero chooses a command, which the pages then alter. It comes before
// set_up, or it would wipe what a page has prepared.
void begin_battle(gameSystem& game)
{
    // Battler numbers, a hero and a foe by turns.
    constexpr short order[] = {0, 9, 1, 10, 2, 11, 3, 12};
    std::ranges::copy(order, game.btl_act_que_tbl.begin());
    game.battle_flg = game.normalBtlMode = true;
    game.act_chr_flg = true;
    game.ply_speed = 1;
    game.btl_pha = btl::chooses;
    game.chrActOrb = 2, game.emyActOrb = 1;
    game.chrActOrbAddCounter = 3;
    game.scr_hensu[word.story] = 200;
    game.scr_hensu[word.divine_gauge] = 62;
    game.scr_hensu[word.battles_won] = 3;
    game.btl_chr_stat[1] = status::def_up;
    game.btl_chr_stat[2] = status::str_up | status::poison;
    game.btl_chr_stat[10] = status::poison | status::paralysis;
    game.btl_chr_stat[12] = status::str_down | status::poison;
    // Amounts to match the flags: +15 for def_up on battler 1 and str_up on battler 2, below zero
    // for str_down on battler 12.
    game.btl_chr_add_def[1] = game.btl_chr_add_str[2] = 15;
    game.btl_chr_add_str[12] = -30;
    game.com_set_selUse = -1;
    game.dialogAniTime = 5;
    game.sysTim = 8;
    // Empties the damage requests and, below, the targets. The pages blow and target fill these
    // same tables afterwards.
    for (auto& row : game.req_dam_tbl) row = {-1, 0, 0, -1, 0, 0, -1, 0, 0};
    game.btl_tag_set_tbl.fill(-1);
}

// A page without set_up is one of the two about a lost battle, and draw_page treats it apart. The
// flag result chooses between the drawing of results and that of the running battle.
struct Page {
    const char* name;
    void (*set_up)(gameSystem&);
    bool result = false;
};

// Files four events for battlers 11, 9, 3 and 12 and lets them run for a while, so that numbers
// and combo are seen under way.
void blow(gameSystem& game)
{
    game.btl_pha = btl::acts;
    BtlDamageReq(game, -12846, 28, 0, 11, damage::critical_hit, 0);
    BtlDamageReq(game, -974, 28, 0, 9, damage::hit, 0);
    BtlDamageReq(game, 320, 28, 2, 3, damage::heal, 0);
    BtlDamageReq(game, 0, 28, 2, 12, damage::stat_change + 5, 0);
    // Raises battler 11 from the 4000 of make_enemies_to_see, which is less than the blow of
    // 12846.
    game.btl_chr_hp[11] = game.btl_chr_hp_write[11] = game.btl_chr_hp_max[11] = 40000;
    game.skl_combo_draw_num = game.skl_combo_draw_num_sub = 6;
    // Works on the requests and the combo number set above, so it has to follow them. Each of the
    // 14 turns moves the numbers first and then the combo.
    for (int i = 0; i < 14; ++i) run_shown_damage(game), BtlComboDrawControl(game);
    BtlMessageReq(game, u"銀砂の一閃", u"", 60);
    game.btl_skl_msg_flg = true;
}

// The middle of the range is area 13, which is 9 + 4, the cell of battler 11. The maximum of 2
// counts the two entries of the table, and the cursor is asked for once range, area and table are
// set.
void aim(gameSystem& game)
{
    constexpr int cross = 15;
    game.btl_pha = btl::aims_at_enemies;
    game.btl_com_dat = command::magic;
    game.tap_key_select = true;
    game.btlTagRange = cross;
    game.area_check = 13;
    game.tag_set_idx_max = 2;
    game.btl_tag_set_tbl[0] = 11;
    game.btl_tag_set_tbl[1] = 9;
    BtlTargetCursorDraw(game);
}

// Fills in what was won and the level, experience and roles of each hero. The other pages of
// results build on it.
void victory(gameSystem& game)
{
    game.btl_pha = btl::shows_results;
    game.result_start_flg = game.btl_result_flg = true;
    game.dialogAniTimeBtl = 6;
    game.btl_get_exp = 18420, game.btl_get_exp_bonus = 4605;
    game.btl_get_skill_point = 326, game.btl_get_skill_point_bonus = 48;
    game.btl_get_gold = 2950, game.btl_get_gold_bonus = 590;
    constexpr int levels[] = {24, 23, 25, 23}, next[] = {3120, 1856, 4004, 2211};
    for (int i = 0; i < 4; ++i) {
        game.scr_hensu[word.level[i]] = short(levels[i]);
        sint_set(game.scr_hensu, word.exp[2 * i], next[i]);
        // Hero i gets a role in each slot below i and -1 in the rest: hero 3 has 30, 34 and 38,
        // hero 1 only 10.
        for (int slot = 0; slot < 3; ++slot)
            game.scr_hensu[word.role_slot[i + 4 * slot]] = short(slot < i ? 10 * i + 4 * slot : -1);
        // Gives hero 0 role 0, as the loop has left him without any; for the others the value is
        // already there.
        game.scr_hensu[word.role_slot[i]] = short(10 * i);
    }
}

// The sums are those of victory, written once more because battle_screens keeps its own. Levels
// and skills must fit together: heroes 0 and 2 have both, 1 and 3 have neither.
void level_up(gameSystem& game)
{
    victory(game);
    game.selPha = result_step::first_skills;
    battle_screens(game).levels_won = {1, 0, 2, 0};
    battle_screens(game).exp = 18420, battle_screens(game).exp_bonus = 4605;
    battle_screens(game).role_points = 326, battle_screens(game).role_points_bonus = 48;
    game.btl_get_skill[0][0] = 5;
    game.btl_get_skill[2][0] = 125;
    game.ResultSkillWinMove = 0;
}

// An index in getWepSetIdx or getAmrSetIdx belongs to the entry of getItem at the same place: 0 is
// the weapon 80, 2 the armour 125. get_item_cnt is the length of items.
void treasures(gameSystem& game)
{
    victory(game);
    game.selPha = result_step::treasures;
    constexpr short items[] = {80, 3, 125, 3, 215};
    std::ranges::copy(items, game.getItem.begin());
    wep_work_init(game);
    amr_work_init(game);
    constexpr std::array<short, 5> piece{3, 1, 2, 2, 1};
    game.getWepSetIdx[0] = short(add_have_wep_item(game, 80, 0, piece));
    game.getAmrSetIdx[2] = short(add_have_amr_item(game, 125, 0, piece));
    game.get_item_cnt = 5;
}

// Pages are written in this order. The first needs no change, as begin_battle already leaves the
// battle at the choice of a command.
constexpr Page pages[] = {
    {"command", [](gameSystem&) {}},
    {"target", aim},
    {"party_target",
     [](gameSystem& game) {
         game.btl_pha = btl::aims_at_party;
         game.btl_com_dat = command::magic;
         game.btlTagRange = 0;
         // The cell of hero 2 in make_party.
         game.area_check = 5;
     }},
    {"blow", blow},
    {"act_over",
     [](gameSystem& game) {
         game.isActOver = true;
         game.actOverSetIdx = 2;
         game.ply_speed = 3;
     }},
    {"escape", [](gameSystem& game) { game.btl_pha = btl::asks_to_escape; }},
    {"skills",
     [](gameSystem& game) {
         game.btl_pha = btl::lists_skills;
         // The index is hero + 4 * slot, so these are the three slots of hero 0, with roles 0 to
         // 2.
         for (int i = 0; i < 3; ++i) game.scr_hensu[word.role_slot[4 * i]] = short(i);
         // Skills are numbered from 1 here: the loop marks 1 to 18. This comes before the list of
         // skills is set up and opened.
         for (int skill = 0; skill < 18; ++skill) sint_bit_set(game.scr_hensu, word.skills, 27, skill + 1, true);
         UseSkillTypeSet(game, 0);
         open_skill_tab(game, 0);
     }},
    {"items",
     [](gameSystem& game) {
         game.btl_pha = btl::lists_items;
         // Adds six items, each with its number plus 2 as the amount, and appends it to the list;
         // have_item_list_max grows along.
         for (int item : {0, 1, 3, 7, 12, 20}) {
             item_set(game, item, item + 2, 0);
             game.have_item_list[game.have_item_list_max++] = short(item);
         }
     }},
    {"victory", victory, true},
    {"level", level_up, true},
    {"treasures", treasures, true},
    {"things_won", [](gameSystem& game) { treasures(game), battle_result_item_init(game); }, true},
    {"arms_won",
     [](gameSystem& game) {
         treasures(game), battle_result_item_init(game);
         game.selTab = 1;
         // Replaces the list after battle_result_item_init has run, leaving one entry for item 80.
         game.shop_item_list[0] = 80, game.have_item_list[0] = 0, game.have_item_list_max = 1;
     },
     true},
    {"game_over", nullptr},
    {"game_over_question", nullptr},
};

// Asks for the page on top of a stage already drawn; the caller opens the requests before it and
// closes them after it.
void draw_page(gameSystem& game, const Page& page)
{
    // A page of a lost battle first covers the stage with a rectangle over the 960 by 640 of the
    // drawing area.
    if (!page.set_up) {
        __setColor(game, 0);
        _fillRect(game, 0, 0, 960, 640);
        game.selAsk = 1, game.q_selAsk = 1;
        // strcmp gives 0 for equal names, so game_over takes the menu and the other page the
        // question.
        std::strcmp(page.name, "game_over") ? draw_game_over_question(game, 1) : draw_game_over_menu(game);
        return draw_game_over_balance(game);
    }
    // Status, damage and the queue belong to the running battle and are left out where results are
    // shown.
    if (!page.result) {
        BtlScreenStatusDraw(game);
        BtlDamageDraw(game);
        BtlActQueDraw(game);
    }
    page.result ? BtlResultDraw(game) : BtlMenuDraw(game);
    BtlMojiDraw(game);
}

// Makes a game that is ready to draw text and pictures. The game is given the address of services,
// which therefore must outlive it. The table of images is reset before pictures are loaded, and
// the screen size is set before g2d_init reads it.
std::unique_ptr<gameSystem> make_screen(Services& services)
{
    auto owned = make_game(&services);
    gameSystem& game = *owned;
    game.shared_data.all_img.fill(-1);
    set_screen_size(game);
    g2d_init(game, game.screen_width, game.screen_height);
    game.sys_save[option.quality] = 2;
    sjis_tbl_set(game);
    text_font_reload(game, 0);
    for (const SystemPictureId id : {nsys00_ptn, sys01_ptn, sys02_ptn, sys06_ptn, st_bup_p_ptn})
        load_system_picture(game, id);
    game.font_size = 19;
    game.huti_alpha = game.shadow_alpha = 255;
    return owned;
}

// Builds services, game and stage afresh for each page, so nothing a page sets reaches the next.
// The stage is drawn twice: once to have a camera by which the battlers are measured, then again
// under the page.
void write_page(const Page& page, const char* data, const std::filesystem::path& folder, int place)
{
    Services services{.clock = std::make_unique<SteppedClock>(),
                      .renderer = make_gl_renderer(width, height),
                      .audio = make_silent_audio(),
                      .http = nullptr,
                      .assets = Assets(data),
                      .data_folder = Folder(folder),
                      .scene = {},
                      .input = {},
                      .text_field = {},
                      .device = {}};
    // The same quality as make_screen writes to the game's option.
    services.renderer->quality = 2;
    Object& sun = services.scene.create("Directional light");
    sun.light = std::make_unique<Light>();
    // The place chooses the light as well as the model of the ground.
    const SunLight& light = btl_d_light_tbl[place];
    sun.rotation = from_euler({light.rotation.x, light.rotation.y, light.rotation.z});
    sun.light->intensity = light.intensity;
    sun.light->colour = {1, 253 / 255.f, 235 / 255.f};
    sun.light->mask = 2;
    sun.light->shadows = true;

    // Declared after services, so the game is gone before they are.
    const auto game = make_screen(services);
    Stage stage{services, *game, {}};
    char name[40];
    std::snprintf(name, sizeof name, "bg_map/btbg%02d", place);
    // Slot 54 lies well away from the battlers' slots 0 to 12, and the ground is set a hundredth
    // below zero.
    stage.load(54, name, {0, -0.01f, 0}, {0, 0, 0}, 1);
    make_party(*game, stage);
    make_enemies_to_see(*game, stage);
    // Twenty frames, a third of a second, pass before the figures are measured.
    for (int i = 0; i < 20; ++i) services.scene.frame(1 / 60.0);
    stage.draw();
    req_end(*game);
    services.renderer->render(services.scene, 1 / 60.0);
    // Follows the first draw, without which there is no camera to measure by. In this program slot
    // and battler have the same number.
    for (const int slot : {0, 1, 2, 3, 9, 10, 11, 12}) stage.measure(slot, slot);
    // Before set_up, which alters the state set here.
    begin_battle(*game);
    if (page.set_up) page.set_up(*game);
    stage.draw();
    // stage.draw ends with requests for the scene in depth; this returns to flat drawing for the
    // page.
    g2d_req_init(*game, 1);
    draw_page(*game, page);
    req_flush(*game);
    req_end(*game);
    services.renderer->render(services.scene, 1 / 60.0);
    write_png(folder / (std::string(page.name) + ".png"), services.renderer->screenshot());
}

}

int main(int count, char** words)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: battle_screens DATA_SET FOLDER [PAGE...]\n");
        return 2;
    }
    // The final 0 keeps a driver that is already set outside. It has to be set before the window
    // is opened.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    std::string why;
    // Held until the end of main, so the window is there while the pages are rendered.
    auto window = open_window({"battle", width, height}, why);
    const int place = std::getenv("PLACE") ? std::atoi(std::getenv("PLACE")) : 0;
    // With no page named, count is 3 and every page is written; otherwise a page is written if one
    // of the words is exactly its name.
    const auto wanted = [&](const Page& page) {
        return count == 3 ||
               std::any_of(words + 3, words + count, [&](const char* w) { return !std::strcmp(w, page.name); });
    };
    for (const Page& page : pages)
        if (wanted(page)) write_page(page, words[1], words[2], place);
}
