// Where a menu goes on when a notice that it raised has closed.
#include "data/items.h"
#include "menu/dialogs.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Restores the selection that a notice interrupted, or ends the use of an item that cannot go on.
// `return_to_equipment` is asked first and reports whether it took over; otherwise
// `return_to_item_use` decides by `item_use_mode`. Both restart the cursor through `choose_again`,
// which takes the place remembered in `selUse`.
enum UseMode { idle = 0, on_member = 1, on_member_or_not = 2, skill_on_member = 5, skill_or_not = 6, on_next = 7 };

void choose_again(gameSystem& game, int direction, int count)
{
    game.selVec = direction;
    game.selMax = count;
    game.selXlen = 1;
    // The remembered place may lie past a shorter choice: 3 of 2 starts again at 0.
    game.selNum = game.selUse < count ? game.selUse : 0;
    game.selLoopMode = 0;
}

void end_use(gameSystem& game)
{
    game.use_item_num = -1;
    game.mnuFlg &= ~0x2080;
    game.item_use_mode = idle;
    game.dialogAniTime = 0;
    // An empty list has no cell to stand on, so the cursor goes up to the tabs.
    if (game.have_item_list_max == 0) menu_work(game).cursor_on_tabs = true;
    game.sub_cock_draw_cancel_flg = 0;
}

// Seeds, flowers and the like may be given to members who do not fight, too.
bool works_on_all(int effect)
{
    return (effect >= item_use::raise_hp && effect <= item_use::raise_four) || effect == 75 || effect == 76 ||
           effect == item_use::raise_two || effect == 80;
}

bool works_once(int effect)
{
    return effect == item_use::count_boxes || effect == item_use::sure_drops || effect == item_use::fill_divine;
}

bool can_use_skill(const gameSystem& game, int character)
{
    constexpr int no_skills = 1 << 10;
    // The test for a negative index must come first, as `character` then picks the ailment word.
    return character >= 0 && chr_para_get(game, character, 6) >= 1 &&
           !(game.scr_hensu[word.ailments[character]] & no_skills);
}

}

bool return_to_equipment(gameSystem& game)
{
    if (!(game.mnuFlg & ask_question)) return false;
    choose_again(game, 2, game.player_max);
    return true;
}

void return_to_item_use(gameSystem& game)
{
    const int mode = game.item_use_mode;
    if (mode == idle) return;
    if (mode == skill_on_member || mode == skill_or_not) {
        // If the skill can no longer be used, the selection is left as it is.
        if (can_use_skill(game, party_member(game, game.show_chr)))
            choose_again(game, 1, mode == skill_or_not ? 2 : leader_num_get(game));
        return;
    }
    const int effect = item_data(game.use_item_num).effect;
    const bool on_somebody = mode == on_member || mode == on_member_or_not || mode == on_next;
    // Another round needs a target, an effect that can be repeated and at least one piece left.
    if (!on_somebody || works_once(effect) || get_have_item_num(game, game.use_item_num, 0) == 0) return end_use(game);
    // The yes-or-no form has two places; otherwise the effect decides whether all members or just
    // the leading ones can be chosen.
    choose_again(game, 1, mode == on_member_or_not ? 2 : works_on_all(effect) ? game.player_max : leader_num_get(game));
}
