// The screens of a battle, each in the state in which the game shows it.
#include "battle/screens/screens.h"
#include "battle/rules/commands.h"
#include "battle/rules/requests.h"
#include "battle/rules/shown_damage.h"
#include "battle/rules/targets.h"
#include "battle/screens/results.h"
#include "core/store.h"
#include "data/skills.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "studio.h"

#include <algorithm>

namespace {

// Fills the battle of eight with fixed numbers: heroes sit in slots 0 to 3 and foes in 9 to 12, so
// the loop writes a hero at i and his opposite at 9 + i. It runs after usual_foes, because it
// overwrites the hit points and the queue that the studio gave them.
void set_people(gameSystem& game)
{
    constexpr int hp[] = {1284, 1920, 866, 1105}, most[] = {1310, 2040, 980, 1240};
    // Four heroes come first, then four foes, as fractions of a full wait of 4000: 0.6 becomes
    // 2400 for hero 2, and times[4 + 2], 0.73, becomes 2920 for foe 11.
    constexpr float times[] = {0, 0.33f, 0.6f, 0.83f, 0.16f, 0.44f, 0.73f, 0.95f};
    constexpr short order[] = {0, 9, 1, 10, 2, 11, 3, 12};
    constexpr sbyte elements[] = {2, 1, 3, 4}, races[] = {2, 2, 3, 1};
    constexpr short monsters[] = {20, 1, 30, 60};
    const std::u16string_view names[] = {u"アンコウ", u"ツクリン", u"コブラ", u"盗賊"};
    for (int i = 0; i < 4; ++i) {
        game.btl_chr_hp[i] = game.btl_chr_hp_write[i] = hp[i];
        game.btl_chr_hp_max[i] = most[i];
        game.btl_act_que_time_cnt[i] = static_cast<int>(times[i] * 4000);
        game.btl_act_que_time_cnt[9 + i] = static_cast<int>(times[4 + i] * 4000);
        game.btl_chr_agl[9 + i] = 10;
        game.btl_emy_zoku[i] = elements[i];
        game.btl_emy_syuzoku[i] = races[i];
        game.btl_emy_no[i] = monsters[i];
        game.btl_emy_name[i] = names[i];
    }
    // Heroes and foes take turns in the queue, which replaces the one that Studio::foe built with
    // the foes behind four places for heroes.
    std::ranges::copy(order, game.btl_act_que_tbl.begin());
    // Only the written value drops, while btl_chr_hp and the maximum stay at the 1000 from
    // Studio::foe: foe 9 is left with 620 of 1000 and foe 12 with 340.
    game.btl_chr_hp_write[9] = 620;
    game.btl_chr_hp_write[12] = 340;
    game.btl_chr_stat[1] = status::def_up;
    game.btl_chr_stat[2] = status::str_up | status::poison;
    game.btl_chr_stat[10] = status::poison | status::paralysis;
    game.btl_chr_stat[12] = status::str_down | status::poison;
    // The amounts go with the flags above: battler 1 has def_up and +15, battler 2 str_up and +15,
    // battler 12 str_down and therefore a negative amount.
    game.btl_chr_add_def[1] = game.btl_chr_add_str[2] = 15;
    game.btl_chr_add_str[12] = -30;
}

// Puts the battle in the state in which a hero chooses a command. Each page starts from it, so a
// set_up needs to write only what differs.
void let_choose(gameSystem& game)
{
    game.normalBtlMode = game.act_chr_flg = true;
    game.btl_pha = btl::chooses;
    game.btlChrAverageSpd = 100;
    game.chrActOrb = 2, game.emyActOrb = 1;
    game.chrActOrbAddCounter = 3;
    game.scr_hensu[word.story] = 200;
    game.scr_hensu[word.divine_gauge] = 62;
    game.scr_hensu[word.battles_won] = 3;
    game.com_set_selUse = -1;
    game.dialogAniTime = 5;
    game.sysTim = 8;
}

// The name is both the word that selects the page on the command line and the name of the written
// picture. The function runs after set_people and let_choose and may overwrite what they set.
struct Page {
    const char* name;
    void (*set_up)(gameSystem&);
};

// Files a critical hit, a hit, a heal and a change of state, then runs them forward so that the
// picture catches them in motion. Losses are negative amounts and the heal is positive.
void blow(gameSystem& game)
{
    game.btl_pha = btl::acts;
    BtlDamageReq(game, -12846, 28, 0, 11, damage::critical_hit, 0);
    BtlDamageReq(game, -974, 28, 0, 9, damage::hit, 0);
    BtlDamageReq(game, 320, 28, 2, 3, damage::heal, 0);
    BtlDamageReq(game, 0, 28, 2, 12, damage::stat_change + 5, 0);
    // Studio::foe gave this battler 1000 points, far fewer than the blow of 12846, so he gets
    // 40000 here.
    game.btl_chr_hp[11] = game.btl_chr_hp_write[11] = game.btl_chr_hp_max[11] = 40000;
    game.skl_combo_draw_num = game.skl_combo_draw_num_sub = 6;
    // The requests and the combo number must stand before this loop, which moves both on by 14
    // turns; the comma keeps the two calls together in each turn.
    for (int i = 0; i < 14; ++i) run_shown_damage(game), BtlComboDrawControl(game);
    BtlMessageReq(game, u"銀砂の一閃", u"", 60);
    game.btl_skl_msg_flg = true;
}

// Areas of foes are numbered 9 + cell, so area_check 13 is cell 4, where usual_foes puts its third
// foe. tag_set_idx_max has to match the number of entries written to btl_tag_set_tbl.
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

// Shared start of the pages about results: level_up and treasures call it first and then move
// selPha on.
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
        game.scr_hensu[word.level[i]] = static_cast<short>(levels[i]);
        sint_set(game.scr_hensu, word.exp[2 * i], next[i]);
        // Roles lie in role_slot by slot first, four heroes to a slot. Hero 2 gets 20 and 24 and
        // then -1, hero 3 gets 30, 34 and 38.
        for (int slot = 0; slot < 3; ++slot)
            game.scr_hensu[word.role_slot[i + 4 * slot]] = static_cast<short>(slot < i ? 10 * i + 4 * slot : -1);
        // Matters for hero 0, whose slots the loop has all set to -1: he gets role 0 in the first.
        // For the others it repeats the same value.
        game.scr_hensu[word.role_slot[i]] = static_cast<short>(10 * i);
    }
}

// Heroes 0 and 2 rise, by one level and by two, and the same two have an entry in btl_get_skill.
// The sums repeat those of victory, which fills only the fields of game and not those of
// battle_screens.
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

// The places in getItem tie the lists together: entry 0 is item 80 and has its weapon in
// getWepSetIdx[0], entry 2 is item 125 and has its armour in getAmrSetIdx[2]. Both stores are set
// up before a piece is added.
void treasures(gameSystem& game)
{
    victory(game);
    game.selPha = result_step::treasures;
    constexpr short items[] = {80, 3, 125, 3, 215};
    std::ranges::copy(items, game.getItem.begin());
    wep_work_init(game);
    amr_work_init(game);
    constexpr std::array<short, 5> piece{3, 1, 2, 2, 1};
    game.getWepSetIdx[0] = static_cast<short>(add_have_wep_item(game, 80, 0, piece));
    game.getAmrSetIdx[2] = static_cast<short>(add_have_amr_item(game, 125, 0, piece));
    game.get_item_cnt = 5;
}

constexpr Page pages[] = {
    {"command", [](gameSystem&) {}},
    {"target", aim},
    {"party_target",
     [](gameSystem& game) {
         game.btl_pha = btl::aims_at_party;
         game.btl_com_dat = command::magic;
         game.btlTagRange = 0;
         // Area 5 is the cell on which add_heroes puts hero 2.
         game.area_check = 5;
     }},
    {"both_sides_target", // no hero has such a skill yet
     [](gameSystem& game) {
         constexpr short hailstorm = 455;
         game.btl_pha = btl::aims_at_enemies;
         game.btl_com_dat = command::magic;
         game.selectSkillIdx = hailstorm;
         game.btlTagRange = skill_data(hailstorm).range;
         game.area_check = 9;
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
         // Stepping by 4 walks through the three slots of hero 0, who thus has roles 0, 1 and 2.
         for (int i = 0; i < 3; ++i) game.scr_hensu[word.role_slot[4 * i]] = static_cast<short>(i);
         for (int skill = 0; skill < 18; ++skill) sint_bit_set(game.scr_hensu, word.skills, 27, skill + 1, true);
         UseSkillTypeSet(game, 0);
         open_skill_tab(game, 0);
     }},
    {"items",
     [](gameSystem& game) {
         game.btl_pha = btl::lists_items;
         // The amount is the number of the item plus 2, so item 0 comes twice and item 20 comes 22
         // times; each is also appended to the list that the page shows.
         for (int item : {0, 1, 3, 7, 12, 20}) {
             item_set(game, item, item + 2, 0);
             game.have_item_list[game.have_item_list_max++] = static_cast<short>(item);
         }
     }},
    {"victory", victory},
    {"level", level_up},
    {"treasures", treasures},
    {"things_won", [](gameSystem& game) { treasures(game), battle_result_item_init(game); }},
    {"arms_won",
     [](gameSystem& game) {
         treasures(game), battle_result_item_init(game);
         game.selTab = 1;
         // Written after battle_result_item_init, so that whatever it leaves in these lists gives
         // way to a single entry.
         game.shop_item_list[0] = 80, game.have_item_list[0] = 0, game.have_item_list_max = 1;
     }},
};

}

// What a page leaves behind would show on the next one: each begins as the first.
void show_screens(Studio& studio, const Names& names)
{
    // Copies only the Rules part of the game. The assignment in the loop puts back that part and
    // nothing else; begin sets up the stage again.
    const auto before = std::make_unique<Rules>(studio.game);
    for (const Page& page : pages) {
        // Without names every page is drawn; a name that matches no page selects nothing and is
        // not reported.
        if (!names.empty() && std::ranges::find(names, page.name) == names.end()) continue;
        static_cast<Rules&>(studio.game) = *before;
        studio.begin(setting("PLACE", 0));
        studio.usual_foes();
        // Twenty steps, a third of a second, pass before the numbers are set, so these steps
        // cannot change them. One more step after set_up draws the page itself.
        studio.step(20);
        set_people(studio.game);
        let_choose(studio.game);
        page.set_up(studio.game);
        studio.step();
        studio.write(page.name, studio.shot());
    }
}
