#include "script/text_codes.h"

#include "battle/battle.h"
#include "core/phases.h"
#include "core/store.h"
#include "core/table.h"
#include "data/items.h"
#include "data/treasure.h"
#include "data/walking.h"
#include "field/view.h"
#include "figures/figures.h"
#include "input/input.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/cast.h"
#include "script/conditions.h"
#include "script/texts.h"
#include "sound/sound.h"

#include <algorithm>
#include <utility>

namespace {

void set_flag(gameSystem& game, int place, int value)
{
    if (!acts_now(game.mes_flg_cnt, game.mes_flg_bit)) return;
    scr_flg_set(game, place, value);
    game.chrMakChk = true;
}
void set_word(gameSystem& game, int place, int value)
{
    if (!acts_now(game.mes_hen_cnt, game.mes_hen_bit)) return;
    scr_hensu_set(game, place, value);
    game.chrMakChk = true;
}

void clear_flag(GameActor& actor, const TextCode& code) { set_flag(actor.game, NumberList(code.list).next(), 0); }
void raise_flag(GameActor& actor, const TextCode& code) { set_flag(actor.game, NumberList(code.list).next(), 1); }
void store_flag(GameActor& actor, const TextCode& code)
{
    NumberList list(code.list);
    const int place = list.next();
    set_flag(actor.game, place, list.next());
}
void add_to_flag(GameActor& actor, const TextCode& code)
{
    NumberList list(code.list);
    const int place = list.next();
    set_flag(actor.game, place, row_or(actor.game.scr_flg, place) + list.next());
}
void store_word(GameActor& actor, const TextCode& code)
{
    NumberList list(code.list);
    const int place = list.next();
    set_word(actor.game, place, list.next());
}
void add_to_word(GameActor& actor, const TextCode& code)
{
    NumberList list(code.list);
    const int place = list.next();
    set_word(actor.game, place, hensu_min_max_chk(place, row_or(actor.game.scr_hensu, place) + list.next()));
}

void handle_item(gameSystem& game, const TextCode& code, bool gives)
{
    if (!(gives ? acts_now(game.item_set_cnt, game.item_set_flg) : acts_now(game.item_clr_cnt, game.item_clr_flg)))
        return;
    int item = code.digit(0, 2);
    if (code.has_list) {
        constexpr int first_item_colour = 10;
        NumberList list(code.list);
        const int category = list.next();
        item = row_or(item_base_tbl, category) + list.next();
        game.item_chk_cnt = static_cast<short>(std::clamp(list.next(1), 0, 32767));
        game.item_col_idx2 = get_item_icon(item);
        const BoxPicture* look = box_picture(item);
        game.item_col_idx = look && look->colour >= 0 ? look->colour : category + first_item_colour;
    }
    game.scr_flg[flag.item_done] = item_chk(game, item, gives);
}
void give_item(GameActor& actor, const TextCode& code) { handle_item(actor.game, code, true); }
void take_item(GameActor& actor, const TextCode& code) { handle_item(actor.game, code, false); }

void give_coins(GameActor& actor, const TextCode& code)
{
    constexpr int doubles_coins = 481, most = 9999, most_spent = 99999999;
    gameSystem& game = actor.game;
    if (std::exchange(game.mes_medal_flg, sbyte{1})) return;
    const int coins = std::clamp(NumberList(code.list).next(), -most, most);
    guild_coin_add(game, coins < 1 ? coins : coins * (1 + get_have_item_num(game, doubles_coins, 0)));
    if (coins >= 0) return;
    const int spent = sint_get(game.scr_hensu, word.coins_spent);
    sint_set(game.scr_hensu, word.coins_spent, std::min(spent - coins, most_spent));
}
void give_gold(GameActor& actor, const TextCode& code)
{
    if (!std::exchange(actor.game.mes_gold_flg, sbyte{1})) hen_gold_add(actor.game, NumberList(code.list).next());
}

void vibrate(GameActor& actor, const TextCode& code)
{
    if (!std::exchange(actor.game.mes_vib_flg, sbyte{1})) vib_time_set(actor.game, code.digit(0, 2));
}

void play_sound(GameActor& actor, const TextCode& code)
{
    constexpr int comes_back = 96, remember = 97;
    gameSystem& game = actor.game;
    const int track = code.digit(0, 1);
    int number = code.digit(1, 2);
    if (number == remember) {
        game.scr_snd_memo = last_music(game);
        return;
    }
    if (number == comes_back) number = game.scr_snd_memo;
    sbyte& done = track == 0 ? game.scr_bgm_req_flg : game.scr_snd_req_flg;
    if (!std::exchange(done, sbyte{1})) scr_snd_req(game, track, number);
}

void to_the_title(GameActor& actor, const TextCode&) { actor.game.gamPha = phase_title_reset; }

// One view that follows a figure, or two side by side.
void split_view(GameActor& actor, const TextCode& code)
{
    constexpr int second_view = 140;
    gameSystem& game = actor.game;
    NumberList list(code.list);
    const int columns = (game.screen_width + cell_size - 1) / cell_size,
              rows = (game.screen_height + cell_size - 1) / cell_size;
    const bool split = code.digit(0, 1) == 0;
    const int first = std::clamp(list.next(0), 0, figures - 1), second = std::clamp(list.next(1), 0, figures - 1);
    const auto& follows = word.view_follows;
    const bool same = game.scr_hensu[word.views] == split && game.scr_hensu[follows[0]] == first &&
                      (!split || game.scr_hensu[follows[1]] == second);
    if (same) return;
    v2_scr_cnt_set(game, split);
    v2_scr_data_set(game, 0, first, 0, 0, split ? (columns + 1) / 2 : columns, rows);
    if (split) v2_scr_data_set(game, 1, second, second_view, 0, (columns + 1) / 2, rows);
    gctrl_char_view_change(game, first);
    if (split) {
        gctrl_char_view_change(game, second);
        game.scr_flg[flag.view_stays] = 0;
    }
    game.map_rewrite_flg = 1;
}

void lift_or_hop(GameActor& actor, const TextCode& code)
{
    if (!code.first) return;
    gameSystem& game = actor.game;
    const bool hops = code.list.starts_with(u't');
    NumberList list(hops ? code.list.substr(std::min<std::size_t>(2, code.list.size())) : code.list);
    const int character = list.next(-9999);
    if (character < 0 || character >= figures) return;
    if (!hops) {
        game.gchr_ofy[character] = static_cast<short>(list.next());
        game.gchr_ofy_tim[character] = static_cast<sbyte>(std::clamp(list.next(), 0, 127));
        return;
    }
    constexpr int hop_row = 3, hop_kind = 33;
    game.gchr_old_z[character] = hop_kind;
    game.gchr_make_z[character] = game.gchr_object_z[character] = row(pyon_spd_tbl, hop_row).speed;
    game.gchr_bef_z[character] = 0;
    game.gchr_rot_add_frame[character] = 1;
    game.gchr_rot_add_frame_add[character] = 0;
}

void call_followers(GameActor& actor, const TextCode& code)
{
    gameSystem& game = actor.game;
    const int mode = NumberList(code.list).next();
    if (mode == 0 || mode == 2) return call_followers(game);
    if (!game.scr_flg[flag.followers]) return;
    game.fairy_end_flg = 1;
    if (game.msg_show_flg >= 1 && !chr_move_chk(game) && game.not_flip_cnt < 4)
        game.not_flip_cnt = static_cast<short>(game.msg_show_flg = 4);
}

// The message waits for the effect that was asked for last, or ends it.
void effect_lock(GameActor& actor, const TextCode& code)
{
    constexpr int ends = 9999;
    gameSystem& game = actor.game;
    if (!code.has_list || !acts_now(game.tefe_set_cnt, game.tefe_set_flg)) return;
    NumberList list(code.list);
    const int kind = list.next();
    for (int unused = 0; unused < 3; ++unused) list.next();
    const int slot = list.next() - 1;
    if (slot < 0 || slot >= static_cast<int>(game.tefe_lock_tbl.size())) return;
    short& effect = game.tefe_lock_tbl[slot];
    if (kind != ends) {
        effect = static_cast<short>(game.battle_efe_idx);
        ++game.tefe_lock_cnt;
    } else if (effect >= 0) {
        efe_kill(game, effect);
        effect = -1;
        --game.tefe_lock_cnt;
    }
}

void screen_wipe(GameActor& actor, const TextCode& code)
{
    enum { colour_of_word = 9, black = 99 };
    gameSystem& game = actor.game;
    if (code.first && (game.efe_draw_flg == 0 || game.efe_fade_draw_flg == 0)) {
        std::array<int, 5> value{};
        if (code.has_list) {
            NumberList list(code.list);
            for (int& v : value) v = list.next();
        } else {
            value = {code.digit(0, 1), code.digit(1, 2), code.digit(3, 2), code.digit(5, 2), code.digit(7, 2)};
        }
        constexpr int longest = 3600;
        efe_set(game, value[0], std::clamp(value[1], 0, longest), value[2], value[3], value[4]);
        if (game.efe_draw_next_bg == colour_of_word) game.efe_draw_next_bg = game.scr_hensu[word.wipe_colour];
        if (game.efe_draw_next_bg == black) game.efe_draw_next_bg = 0;
    } else if (game.efe_draw_flg != 0 && !(game.efe_draw_flg & wipe_ended)) {
        if (disp_efe_ctrl(game) && game.efe_draw_key_wait != 0) game.efe_draw_key_wait = 2;
    }
}

void place_notice(GameActor& actor, const TextCode& code)
{
    gameSystem& game = actor.game;
    const int slot = get_top_msg_idx(game);
    if (slot < 0 || !acts_now(game.top_msg_set_cnt, game.top_msg_set_flg)) return;
    NumberList list(code.list);
    std::array<int, 8> value{};
    for (int& v : value) v = list.next();
    const auto set = {value[0], value[1], slot, value[3], value[4], value[5], value[6], value[6], value[7]};
    std::ranges::transform(set, game.top_msg_tbl[slot].begin(), [](int v) { return static_cast<short>(v); });
    ++game.top_msg_tbl_cnt;
    game.key_zero_cnt_time = 0;
    game.not_key_zero_cnt_time = 200;
}

void voice_only(GameActor& actor, const TextCode& code) { actor.only_voice |= code.first; }

void wait_or_move(GameActor& actor, const TextCode& code)
{
    if (!code.digits.empty() || !code.list.starts_with(u'w')) return move_program(actor, code);
    if (code.first) actor.game.scr_msg_wait_time = std::max(0, NumberList(code.list.substr(1)).next());
}

struct Code {
    char16_t letter;
    void (*act)(GameActor&, const TextCode&);
};
constexpr Code codes[]{
    {u'A', add_to_word},      {u'H', store_word},     {u'D', clear_flag},       {u'U', raise_flag},
    {u'F', store_flag},       {u'f', add_to_flag},    {u'i', give_item},        {u'I', take_item},
    {u'K', give_coins},       {u'y', give_gold},      {u'V', vibrate},          {u'M', play_sound},
    {u'd', to_the_title},     {u'X', split_view},     {u'a', lift_or_hop},      {u'z', call_followers},
    {u'e', effect_lock},      {u'E', screen_wipe},    {u'T', place_notice},     {u'v', voice_only},
    {u'm', wait_or_move},     {u'N', speaker_name},   {u'h', speaker_portrait}, {u'l', speaker_face},
    {u't', warp_code},        {u'J', jump_code},      {u'R', jump_code},        {u'Z', part_code},
    {u'j', conditional_jump}, {u'c', named_commands},
};

}

void GameActor::act(const TextCode& code)
{
    const auto found = std::ranges::find(codes, code.letter, &Code::letter);
    if (found != std::end(codes)) found->act(*this, code);
}
