/*
 * Counts, checks, gives and names prizes, and runs the effect shown before one is told. Gold,
 * coins and stones are item numbers that lead to counters of their own; other numbers go to the
 * weapons or the common items. Giving checks no limit itself, so has_room_for has to be asked
 * first, with the amount from reward_amount. The effect functions share one number in the menu
 * work, where 0 means that none plays.
 */
#include "menu/rewards.h"

#include "core/keys.h"
#include "core/store.h"
#include "core/text.h"
#include "data/items.h"
#include "data/treasure.h"
#include "effects/effects.h"
#include "menu/work.h"
#include "party/pieces.h"
#include "render/render.h"
#include "sound/sound.h"

namespace {

constexpr int stones = 530, coins = 533, coin_treasure = 481, gold = box_content::gold;
constexpr short weapon_plus = 150; // weapons given away are better than those on sale

}

int reward_amount(const gameSystem& game, int item, int count)
{
    // Holding two of the treasure turns 10 coins into 10 * (1 + 2) = 30.
    return item == coins ? count * (1 + get_have_item_num(game, coin_treasure, 1)) : count;
}

bool has_room_for(const gameSystem& game, int item, int count)
{
    if (item == gold) return sint_get(game.scr_hensu, word.gold) + count <= 99'999'999;
    if (item == coins) return guild_coin_get(game) + count <= 9'999;
    if (item == stones) return kakin_dat_get(game) + count <= 99'999;
    // One free place is enough here, whatever the count.
    if (const PieceStore* const store = store_of(item)) return free_room(game, *store) > 0;
    return get_have_item_num(game, item, 0) + count <= 99;
}

// A weapon is added without regard to count, and with the same plus that reward_text puts in its
// name.
void give_reward(gameSystem& game, int item, int count)
{
    if (item == gold)
        hen_gold_add(game, count);
    else if (item == coins)
        guild_coin_add(game, count);
    else if (item == stones)
        kakin_dat_add(game, count, true);
    else if (is_in(weapons, item))
        add_have_wep_item(game, item, 0, std::array{weapon_plus});
    else
        AddItem(game, item, count);
}

std::u16string_view reward_unit(int item) { return item == coins ? u"枚" : u"個"; }

std::u16string reward_text(int item, int count)
{
    constexpr int without_colour = 2;
    if (item == gold) return get_str_large_numL(count, 0) + u"ＧＯＬＤ";
    if (is_in(weapons, item)) return get_wep_name_code(item, weapon_plus, 0, without_colour);
    std::u16string text(GetItemName(item));
    // A single thing is told by its name alone.
    if (count != 1) text += get_str_large_numL(count, 0) + std::u16string(reward_unit(item));
    return text;
}

void begin_reward_effect(gameSystem& game, int effect, Pos2Int at)
{
    menu_work(game).reward_effect = effect;
    EffectRequest2D(game, effect, game.screen_ofx + at.x, game.screen_ofy + at.y, game.end_cam_layer + 1, true);
}

bool reward_effect_plays(gameSystem& game)
{
    int& effect = menu_work(game).reward_effect;
    // True only while an effect runs and back is not pressed. Back ends it with a sound; then, as
    // after its natural end, the number is cleared and the answer is no.
    if (effect != 0 && game.req_efe_idx > 0 && !(game.joyOldOffTrg & _KEY_DIR_SOFT1)) return true;
    if (effect != 0 && game.req_efe_idx > 0) {
        snd_req_sub(game, confirm_sound, 1);
        end_picture_effect(game, effect);
    }
    effect = 0;
    return false;
}

void dim_behind_reward(gameSystem& game)
{
    constexpr int half = 127;
    if (menu_work(game).reward_effect != 0) back_mesh_draw(game, half);
}
