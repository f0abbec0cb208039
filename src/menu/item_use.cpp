/*
 * Carries out the use of one thing from the menu, from the first check to the effect and its
 * message. `start_item_use` turns down what cannot be used, or stores the thing and sets the
 * `using_item` bit. While that bit is set the list screen hands its steps to `step_item_use`,
 * which reads a member or an answer and ends in `use` or in `cancel_item_use`. The effect reports
 * how many were used up, and only that number is taken from the party. Stepping and drawing share
 * `use_item_num`, `item_use_mode`, `selUse` and the `ItemUse` in the menu's work data.
 */
#include "menu/item_use.h"

#include "core/random.h"
#include "core/store.h"
#include "core/text.h"
#include "data/dialogs.h"
#include "data/growth.h"
#include "data/items.h"
#include "data/text_colours.h"
#include "field/field.h"
#include "field/maps.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace {

// The mode settles what `selUse` means: a place in the party for `on_member`, an answer for
// `confirms`, where 1 is to use the thing.
enum Mode { idle, on_member, confirms };
constexpr int first_answer_key = 14, single_key = 24, all_key = 25, stat_count = 6, max_hp = 0;

using Gains = std::array<int, stat_count>;

bool raises_stats(int effect)
{
    // Relies on the order of the effects: those from `raise_hp` to `raise_four` must stay
    // together, and `raise_two` is tested apart because it lies outside them.
    return (effect >= item_use::raise_hp && effect <= item_use::raise_four) || effect == item_use::raise_two;
}

bool can_grow(const gameSystem& game, int character, int stat)
{
    // One point below the limit still counts as able to grow, so a seed may bring less than its
    // full gain.
    return get_stat(game, character, stat, 2) < (stat == max_hp ? 99'999 : 9'999);
}

// The stats that one seed raises now; none when all of them are at their most.
std::vector<int> raised_by(gameSystem& game, int effect, int character)
{
    std::vector<int> stats;
    // A single stat is found by subtraction, so effects and stats must keep the same order. The
    // last branch serves both `raise_four` and `raise_two`.
    if (effect < item_use::raise_str)
        stats = {max_hp};
    else if (effect <= item_use::raise_spd)
        stats = {effect - item_use::raise_hp};
    else
        stats = {2, 3, 4, 5};
    // Full stats go before the draw below, so `raise_two` does not waste a pick on them.
    std::erase_if(stats, [&](int stat) { return !can_grow(game, character, stat); });
    // Strikes out stats at random until two remain: four need two draws, three need one, and two
    // or fewer are kept as they are.
    if (effect == item_use::raise_two)
        while (stats.size() > 2) stats.erase(stats.begin() + srnd_i(game, static_cast<long>(stats.size())));
    return stats;
}

void grow(gameSystem& game, int character, int stat, int gain)
{
    auto& words = game.scr_hensu;
    // HP is split over two words. It is read before the stat changes and written back after,
    // replacing whatever `stat_add_set` may have done to it.
    const int hp = sint_get2(words, word.hp_low[character], word.hp_high[character]);
    stat_add_set(game, character, stat, gain, 1);
    const int most = chr_para_get(game, character, 8);
    // With 450 of 500 HP, a gain of 20 in the maximum gives 470 of 520. A gain in another stat
    // leaves 450.
    sint_set2(words, word.hp_low[character], word.hp_high[character],
              std::min(hp + (stat == max_hp ? gain : 0), most)); // growing does not heal
}

std::u16string told(int effect, const Gains& gains)
{
    constexpr std::u16string_view rises = u"アップしました。";
    // One number stands for four stats, so the largest is told: gains of 30, 30, 12 and 0, where
    // two stats met their limit, are told as 30.
    if (effect == item_use::raise_four)
        return u"ＳＴＲ、ＶＩＴ、ＩＮＴ、ＳＰＤが" + get_str_large_numL(*std::ranges::max_element(gains), 0) +
               std::u16string(rises);
    std::u16string text;
    for (int stat = 0; stat < stat_count; ++stat) {
        // A stat that gained nothing is left out, and the comma goes only between those named.
        if (gains[stat] == 0) continue;
        if (!text.empty()) text += u"、";
        text += std::u16string(add_stat_str[stat]) + u"が" + get_str_large_numL(gains[stat], 0);
    }
    return text + std::u16string(rises);
}

void refuse(gameSystem& game, int effect)
{
    // Reached only when even the first seed found nothing to raise. The single stat's name uses
    // the same subtraction as `raised_by`.
    dialog(game, effect == item_use::raise_four ? u"全ての身体能力の基本値が最大値なので"
                 : effect == item_use::raise_two
                     ? u"全ステータスの基本値が最大値なので"
                     : std::u16string(add_stat_str[effect - item_use::raise_hp]) + u"の基本値が最大値なので");
    game.diaSubStr = u"使用できません！";
}

// How many were used.
int use_seeds(gameSystem& game, const Item& item, int character, int tries)
{
    // Returning 0 makes `use` keep the thing.
    if (chr_para_get(game, character, 6) < 1) return dialog(game, u"使用できません！"), 0;
    const Gain range = stat_gain(item);
    Gains gains{};
    int used = 0;
    // Each seed draws its own gain and stats. If nothing can grow after 3 of 10, the loop ends
    // with `used` at 3 and the other 7 are kept.
    for (; used < tries; ++used) {
        const std::vector<int> stats = raised_by(game, item.effect, character);
        if (stats.empty()) break;
        // Both ends are included: from 5 to 8 the width is 4, the remainder 0 to 3 and the gain 5
        // to 8.
        const int gain = range.from + srnd_i(game, range.to - range.from + 1) % (range.to - range.from + 1);
        for (const int stat : stats) {
            const int before = get_stat(game, character, stat, 2);
            grow(game, character, stat, gain);
            // Counts the difference really made, which is smaller than `gain` when the stat stops
            // at its limit.
            gains[stat] += get_stat(game, character, stat, 2) - before;
        }
    }
    if (used == 0) return refuse(game, item.effect), 0;
    snd_req_sub(game, 35, 1);
    dialog(game, told(item.effect, gains));
    // Compares with the number still held, so it must run before `use` takes the seeds away.
    if (used == item_get(game, game.use_item_num, 0))
        game.diaSubStr = std::u16string(GetItemName(game.use_item_num)) + u"を使い切りました。";
    return used;
}

std::u16string boxes_left(gameSystem& game)
{
    const int boxes = map_item_max_get(game, game.scr_hensu[word.place_name]);
    // A place without boxes is told apart from one where all are open; 5 boxes with 3 opened leave
    // 2.
    if (boxes == 0) return u"ここには､宝箱はありません･･";
    const int left = boxes - tbx_open_num_get(game, game.scr_hensu[word.field]);
    if (left <= 0) return u"ここの宝箱は全て収集済みです！";
    return u"ここには､開けていない宝箱が" + number_text(left) + u"個あります！";
}

void show_passages(gameSystem& game)
{
    constexpr int cells = 200, told_by_event = 43;
    auto& words = game.scr_hensu;
    // The product must fit a short: with 200 cells, `cel_move_cnt` may be 163 at most.
    words[word.effect_steps] = static_cast<short>(cells * game.cel_move_cnt);
    words[word.notice_kind] = words[word.screen_open] = 0;
    words[word.event] = told_by_event;
    words[word.event_go] = 1;
    snd_req_sub(game, 35, 1);
}

// Returns how many were used up. Counting boxes costs the thing even where there are none, while
// an effect not listed costs nothing.
int use_once(gameSystem& game, int effect)
{
    switch (effect) {
    case item_use::count_boxes:
        snd_req_sub(game, confirm_sound, 1);
        dialog(game, boxes_left(game));
        return 1;
    case item_use::sure_drops:
        if (drop_item_use_time_chk(game)) return dialog(game, u"現在使用できません！"), 0;
        drop_item_use_time_save(game);
        snd_req_sub(game, 35, 1);
        dialog(game, u"しばらくの間、敵が必ず何かドロップするようになった！");
        return 1;
    case item_use::fill_divine:
        game.scr_hensu[word.divine_gauge] = 100;
        snd_req_sub(game, confirm_sound, 1);
        dialog(game, u"ディバインゲージがチャージされました！");
        return 1;
    case item_use::see_passages: show_passages(game); return 1;
    default: return 0;
    }
}

void use(gameSystem& game)
{
    const int thing = game.use_item_num;
    const Item& item = item_data(thing);
    const int tries = menu_work(game).use.all ? item_get(game, thing, 0) : 1;
    game.joy_wait = 3;
    // `selUse` is a place in the formation only for things that raise stats. For the others it
    // holds the answer, and the formation is not read.
    const int used = raises_stats(item.effect)
                         ? use_seeds(game, item, game.scr_hensu[word.formation[game.selUse]], tries)
                         : use_once(game, item.effect);
    if (used > 0) {
        // The count is set before `item_chk` is called, and the list is reset after it, when the
        // number held may have changed.
        game.item_chk_cnt = used;
        item_chk(game, thing, 0);
        item_reset(game, cell_rows, cell_columns, 1);
    }
    // This effect shows itself on the map, so the use is ended first and then every menu is
    // closed.
    if (item.effect != item_use::see_passages) return;
    cancel_item_use(game);
    kill_menu_ret_all(game);
    close_top_menu(game);
}

void ask(gameSystem& game, Mode mode, int choices)
{
    game.item_use_mode = mode;
    // Starting at 0 means that a confirmation begins on the answer that cancels.
    game.selUse = 0;
    set_cursor(game, 0, choices, choices);
    game.mnuFlg |= using_item;
    // Restarts the opening movement in `item_use_windows_draw`.
    game.dialogAniTime = 0;
}

}

std::u16string_view why_not_used(gameSystem& game, const Item& item)
{
    const bool fills_gauge = item.effect == item_use::fill_divine;
    if ((fills_gauge && game.scr_hensu[word.story] < gauge_known) ||
        (item.effect == item_use::sure_drops && drop_item_use_time_chk(game)))
        return u"現在使用できません！";
    // `use_once` fills the gauge to exactly 100, the value tested here.
    if (fills_gauge && game.scr_hensu[word.divine_gauge] == 100) return u"ディバインゲージは既にチャージされています。";
    return {};
}

void start_item_use(gameSystem& game, int thing)
{
    const Item& item = item_data(thing);
    // A reason is told before the two silent refusals below: none held, or a kind that the menu
    // cannot use.
    if (const std::u16string_view reason = why_not_used(game, item); !reason.empty()) return dialog(game, reason);
    if (item_get(game, thing, 0) == 0 || !(item.kind & item_kind::menu_use)) return;
    snd_req_sub(game, confirm_sound, 1);
    game.use_item_num = thing;
    const bool on_somebody = raises_stats(item.effect);
    // Only things that raise stats can be used all at once, and each use starts with a single one.
    menu_work(game).use = {on_somebody, false};
    ask(game, on_somebody ? on_member : confirms, on_somebody ? player_num_get(game) : 2);
}

void cancel_item_use(gameSystem& game)
{
    game.use_item_num = -1;
    game.item_use_mode = idle;
    game.mnuFlg &= ~using_item;
}

void step_item_use(gameSystem& game)
{
    ItemUse& how = menu_work(game).use;
    const int key = get_sc_key_idx(game.joyOldOffTrg), choice = key - first_answer_key;
    const bool other_mode = game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN);
    // Switching between one and all ends the step, so the same input cannot also choose a member.
    if (how.takes_all && (key == single_key || key == all_key || other_mode)) {
        how.all = other_mode ? !how.all : key == all_key;
        return snd_req_sub(game, confirm_sound, 1);
    }
    const bool tapped = choice >= 0 && choice < game.selMax;
    // With the cursor on member 0, key 16 is choice 2 and only moves it there; a second tap uses
    // the thing. A confirmation needs one tap.
    const bool chosen =
        (tapped && (choice == game.selNum || game.item_use_mode == confirms)) || game.joyTrg & _KEY_DIR_SELECT;
    if (tapped) game.selNum = choice;
    // Skipped after a tap, so that `sel_ctrl` does not move the cursor just placed.
    if (!tapped) sel_ctrl(game);
    game.selUse = game.selNum;
    if (!chosen) return;
    if (game.item_use_mode != confirms || game.selUse == 1) return use(game);
    snd_req_sub(game, confirm_sound, 1);
    cancel_item_use(game);
}

namespace {

void draw_thing_in_use(gameSystem& game, int y)
{
    window_draw(game, {295, y, 370, 84}, window_cell);
    __setColor(game, white);
    item_icon_draw(game, get_item_icon(game.use_item_num), 309, y + 13, 100, item_get(game, game.use_item_num, 0));
    __setColor(game, white);
    item_name_draw(game, GetItemName(game.use_item_num), 377, y + 28, 274, 100);
}

void draw_one_or_all(gameSystem& game, bool all)
{
    constexpr std::u16string_view modes[] = {u"単品使用モード", u"全品使用モード"};
    constexpr int y = 350;
    window_draw(game, {229, y - 12, 500, 60}, window_dialog); // what lies below must not show between them
    for (int i = 0; i < 2; ++i) {
        const int x = 254 + 250 * i;
        // Button 0 shows as open when `all` is false, button 1 when it is true.
        window_draw(game, {x, y, 200, 36}, all == (i == 1) ? window_open_button : window_button);
        __setColor(game, white);
        drawString_sub(game, modes[i], x + 100, y + 8, text_centred | text_outlined);
        // The touch area is 52 high against the button's 36, reaching 8 beyond it above and below.
        sys_key_req(game, KEY_DIR_0 + single_key + i, x, y - 8, 200, 52, 2);
    }
}

}

void item_use_windows_draw(gameSystem& game)
{
    constexpr double opening_steps = 5, rise = 96;
    if (game.item_use_mode == idle || game.use_item_num < 0 || game.dialogFlg) return;
    const ItemUse& how = menu_work(game).use;
    const bool asks = game.item_use_mode == confirms;
    const Question& asked = question(asks ? question_use : question_whom);
    std::vector<std::u16string> names;
    for (int i = 0; i < player_num_get(game); ++i)
        names.push_back(get_chr_name(game, game.scr_hensu[word.formation[i]]));
    // These are views into `names`, so they are made only once that vector has stopped growing,
    // and it must outlive them.
    std::vector<std::u16string_view> answers(names.begin(), names.end());
    if (asks) answers.assign(asked.answers.begin(), asked.answers.end());
    // A time of 2 gives 0.4 and a mesh of 50; from 5 on it stays at 1.
    const double open = std::min(game.dialogAniTime / opening_steps, 1.0);
    back_mesh_draw(game, static_cast<int>(127 * open));
    sel_window_draw_sub(game, asks ? 5 : 0, asks ? 220 : 120, {asked.prompt.data(), asked.prompt.size()}, answers,
                        static_cast<int>(answers.size()), game.selUse, KEY_DIR_0 + first_answer_key, 0, 1, 0, brown);
    draw_thing_in_use(game, asks ? 134 : 34);
    if (!how.takes_all) return;
    draw_one_or_all(game, how.all);
    // The box slides up to 530: it starts at 626, stands at 545 when `open` is 0.4, and the test
    // drops the last pixel, since a power of 0 is still 1.
    const int y = 530 + (open < 1 ? static_cast<int>(std::pow(rise, 1 - open)) : 0);
    window_draw(game, {325, y, 310, 94}, window_box);
    ply_stat_one_draw(game, 325, y, game.selUse, 4, false, false);
}
