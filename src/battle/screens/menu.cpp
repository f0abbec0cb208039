// The battle's menu pass: what the player can press in the state that the battle is in.
#include "menu/menu.h"
#include "battle/battle.h"
#include "battle/rules/skills.h"
#include "battle/screens/shared.h"
#include "core/fixed_math.h"
#include "data/battle_commands.h"
#include "data/dialogs.h"
#include "data/pictures.h"
#include "data/text_colours.h"
#include "input/input.h"

#include <algorithm>
#include <utility>

namespace {

using namespace battle_command;

// Draws the battle's controls and, in the same pass, requests the touch areas that go with them,
// so what is drawn largely settles what can be pressed. BtlMenuDraw is the main entry: it draws
// the gauge, status and damage, then the button that ends automatic play or the screen belonging
// to btl_pha. Command buttons take their place, brightness and caption from small helpers that
// read the game state. The soft key and the chart have entries of their own.
constexpr int below_the_bar = 64;
enum Caption {
    slow = 1012,
    attack_caption = 1029,
    skip_caption = 1030,
    act_over_caption = 1036,
    go = 1244,
    leave = 1245
};

int pulse(const gameSystem& game, int depth, int speed)
{
    return ping_pong_num_get(game.sysTim, 100, static_cast<float>(depth), speed);
}

bool won_before(const Rules& game) { return game.scr_hensu[word.battles_won] > 0; }
// The sum includes one action beyond the orbs: with chrActOrb at 2 and orbUseActOver at 0, the
// third planned action makes this true.
bool every_orb_has_a_command(const Rules& game)
{
    return game.isActOver && game.orbUseActOver + game.actOverSetIdx >= game.chrActOrb + 1;
}

// Gives a brightness of 100 or 50 and nothing more; BtlCommandDraw requests the key of a dimmed
// command too. Escape is lit only in normalBtlMode, the same flag by which BtlPlyEscapeCtrl lets
// the party get away.
int BtlCommandRGB(const gameSystem& game, int slot)
{
    const auto lit = [](bool can) { return can ? 100 : 50; };
    if (slot <= item && every_orb_has_a_command(game)) return 50;
    switch (slot) {
    case skill: return lit(!IsBtlSkillLock(game));
    case item: return lit(!IsBtlItemLock(game));
    case act_over: return lit(game.chrActOrb > 0 && won_before(game));
    case skip: return lit(!game.isActOver && won_before(game));
    case escape: return lit(game.normalBtlMode);
    default: return 100;
    }
}

int caption_of(const gameSystem& game, int slot)
{
    // Speeds 1 to 3 map to captions 1012 to 1014, the range by which BtlCommandButtonDraw
    // recognises a speed caption.
    if (slot == speed) return slow + static_cast<int>(game.ply_speed) - 1;
    // While act over is on, the button offers to leave with 0 or 1 planned actions and to go from
    // the second on.
    if (slot == act_over && game.isActOver) return game.actOverSetIdx < 2 ? leave : go;
    return command_buttons[slot].caption;
}

struct Button {
    int x, y, width, height;
    bool chosen;
    int brightness, key, icon, caption;
};
int BtlCommandButtonDraw(gameSystem& game, const Button& button)
{
    constexpr int plain = 1251, lit = 1252, fastest = 1014;
    const bool marked = button.chosen && IsKeyPad(game),
               tells_speed = button.caption >= slow && button.caption <= fastest;
    // The pulse scales the button's own brightness, so a dimmed command stays dimmer than a lit
    // one: a pulse of 80 turns 50 into 40.
    const int brightness = marked ? button.brightness * pulse(game, 30, 1) / 100 : button.brightness;
    const int sunk = PushPtnDraw(game, marked ? lit : plain, button.x, button.y, button.width, button.height, 100,
                                 brightness, button.key, -15);
    const int x = button.x + sunk, y = button.y + sunk;
    draw_picture(game, button.icon, x + 12, y + 3, 50, brightness);
    // Half the caption's width is taken off to centre it on x + 86. tells_speed counts as 1 here
    // and moves a speed caption one pixel left.
    draw_picture(game, button.caption, x - get_ptn_width(game, button.caption) / 2 + 86 - tells_speed,
                 y + (tells_speed                       ? 6
                      : button.caption > attack_caption ? 5
                                                        : 4),
                 100, brightness);
    // The caller needs this offset so that whatever it adds on top moves with the pressed button.
    return sunk;
}

// The five commands at the right edge, the other three at the left one, or mirrored. They slide in from there.
Pos2Int place_of(const gameSystem& game, int slot, int steps_left)
{
    constexpr int slide = 24, notch = 55;
    // The inequality swaps the sides when mirrored: slots up to skip go left and the others right.
    const bool mirrored = game.sys_save[option.command_side] != 0, at_right = (slot <= skip) != mirrored;
    const CommandButton& button = command_buttons[slot];
    // The distance points outwards on either side. With 2 steps left and no screen offset or
    // notch, a right button stands 48 further right and a left one 48 + 15 = 63 further left.
    int out = slide * steps_left + game.screen_ofx - (IsIPhoneXMode(game) ? notch : 0);
    if (!at_right) out += 15;
    return {(mirrored ? button.mirrored_x : button.x) + (at_right ? out : -out), button.y};
}

// How many actions are planned.
void draw_planned(gameSystem& game, int x, int y)
{
    constexpr int times = 1052, first_digit = 1039;
    draw_ptn_sub_rgb(game, times, x + 24, y + 22, 100, 100, 0, yellow, 100);
    // The count is added to the picture number of the digit 0, so this can show a single digit
    // only.
    draw_ptn_sub_rgb(game, first_digit + game.actOverSetIdx, x + 34, y + 20, 100, 100, 0, yellow, 100);
}

// An enemy that is touched becomes the one that commands aim at first.
void register_enemies(gameSystem& game)
{
    constexpr int first_enemy_key = 23, least = 60;
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) {
        // Areas 9 to 17 become 0 to 8 and take keys 23 to 31. The key tells the area, not the
        // index of the enemy.
        const int area = game.btl_chr_area[i] - 9, height = std::max(game.btl_chr_height[i] - 30, least);
        if (game.btl_chr_hp[i] <= 0 || area < 0 || area > 8) continue;
        const int x = game.btl_chr_down_x[i] + game.btl_chr_pos_ofs_x[i] - game.screen_ofx;
        // The touch area is a square standing on the enemy's feet: a height of 150 gives a side of
        // 120, and anything under 90 gets the least side of 60.
        sys_key_req(game, first_enemy_key + area, x - height / 2, game.btl_chr_down_y[i] - game.screen_ofy - height,
                    height, height, 2);
    }
}

void draw_state(gameSystem& game)
{
    switch (game.btl_pha) {
    case btl::chooses: return BtlCommandDraw(game);
    case btl::aims_at_party: return BtlChrSelectDraw(game);
    case btl::aims_at_enemies: return BtlEmySelectDraw(game);
    case btl::lists_items: return menu_item_draw(game);
    case btl::lists_skills: return menu_stat_skill_draw(game);
    case btl::asks_to_escape: return BtlEscapeAskDraw(game);
    default: return;
    }
}

// Subtracting the screen offsets makes the area reach the real screen edges, with the top 64 left
// free for the bar.
void register_screen(gameSystem& game, int key)
{
    sys_key_req(game, key, -game.screen_ofx, below_the_bar - game.screen_ofy, game.screen_width,
                game.screen_height - below_the_bar, 2);
}

}

void BtlCommandDraw(gameSystem& game)
{
    if (!IsBtlCommandDraw(game)) return;
    // While the buttons slide in they get key 0 and no enemy is registered, so touch keys are tied
    // to the final positions only.
    const bool arrives = game.btl_menu_move_time != 0;
    if (!arrives) register_enemies(game);
    for (int slot = attack; slot <= auto_off; ++slot) {
        const auto [x, y] = place_of(game, slot, game.btl_menu_move_time);
        const int height = slot <= skip ? 70 : 56;
        const int sunk = BtlCommandButtonDraw(game, {x, y, 144, height, game.selBtlBk == slot,
                                                     BtlCommandRGB(game, slot), arrives ? 0 : first_command_key + slot,
                                                     command_buttons[slot].icon, caption_of(game, slot)});
        if (slot == act_over && game.isActOver) draw_planned(game, x + sunk, y + sunk);
    }
}

void BtlAutoKaijyoButtonDraw(gameSystem& game)
{
    constexpr int key = 39, icon = 816;
    const bool waits_for_tap = game.btl_moji_flg & words::waits_for_tap;
    if (!game.btl_auto_flg || !game.battle_flg || !game.btl_auto_flg_keep || game.battle_end_flg || waits_for_tap)
        return;
    // During the end of an action the button gives way to a message as long as steal messages are
    // still to be drawn or kibako_set_flg is set.
    const bool tells_of_things = game.steal_msg_idx != game.steal_msg_draw_idx || game.kibako_set_flg;
    if (game.btl_pha == btl::ends_action && game.moji_time != 0 && tells_of_things) return;
    const auto [x, y] = place_of(game, auto_off, 0);
    // The size passed is the screen's width by 540 instead of a normal button's, while icon and
    // caption are still placed from the usual corner.
    BtlCommandButtonDraw(game, {x, y, game.screen_width, 540, true, 100, key, icon, leave});
}

void BtlEscapeAskDraw(gameSystem& game)
{
    constexpr std::array<std::u16string_view, 3> question{u"戦闘から離脱しますか？", u"", u""};
    constexpr int first_key = 18;
    // The low bit of genFlg marks the answer, the same value that BtlPlyEscapeAskCtrl switches.
    sel_window_draw_sub(game, 5, 220, question, esc_ask_str, 2, game.genFlg & 1, first_key, 0, 1, 0, brown);
}

void BtlMenuDraw(gameSystem& game)
{
    constexpr int story_of_the_gauge = 135, go_on_key = 19;
    if (game.scr_hensu[word.story] >= story_of_the_gauge)
        DivineGaugeDraw(game, 80, 534 + game.screen_ofy, 849, 537 + game.screen_ofy, 800);
    if (!game.btl_result_flg) ply_stat_one_draw_sub(game);
    BtlHitAndTotalDamDraw(game);
    BtlAutoKaijyoButtonDraw(game);
    // Automatic play and the opening movement hide the state's screen, and its touch keys are then
    // not requested either.
    if (!game.btl_auto_flg && !game.btl_start_mov) draw_state(game);
    // This does not depend on automatic play, so a message waiting for a tap can still be answered
    // while it runs.
    if (game.btl_moji_flg & words::waits_for_tap || game.zenmetu_flg) register_screen(game, go_on_key);
}

void BtlSoftKeyButtonDraw(gameSystem& game)
{
    constexpr int back = 2;
    if (game.c_menu_return[0] == back) menu_ckpt_item_draw(game, 0, 0, 0, 0, KEY_DIR_SOFT1, 100);
}

// It grows from the middle of the screen.
void btl_chart_draw(gameSystem& game)
{
    constexpr int tap_arrow = 710, key = 14;
    // The counter falls to 0 as the chart grows: at 5 the zoom is 0, at 2 it is 60 with half sizes
    // of 307 and 153. Both halves are taken off the centre at 480, 320 to keep it in the middle.
    const int zoom = 100 - 20 * game.btl_chart_draw_cnt, half_width = zoom * 512 / 100, half_height = zoom * 256 / 100;
    SprReq(game, game.shared_data.all_img[image_slot::lesson], 480 - half_width, 320 - half_height, -1, 0, 0, 0, zoom,
           zoom);
    // Only the fully grown chart can be tapped. The arrow's place relies on this too, since the
    // half sizes are then 512 and 256, which puts it at 891, 520 plus curMov.
    if (game.btl_chart_draw_cnt != 0) return;
    register_screen(game, key);
    draw_picture(game, tap_arrow, half_width + 379, half_height + 264 + game.curMov);
}
