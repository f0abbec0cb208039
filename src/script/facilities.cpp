// Screens that a message opens in its middle: battles, shops, the map of the world. The message goes on when they
// close.
#include "core/phases.h"
#include "data/characters.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "extras/extras.h"
#include "growth/growth.h"
#include "menu/menu.h"
#include "party/party.h"
#include "party/shop.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/image.h"
#include "script/messages.h"
#include "script/texts.h"
#include "sound/sound.h"

namespace {

// `msg_game_set` writes `asked_for`, the first `msg_game_ctrl` turns it into `open`, and a screen
// that ends inside the message puts `closed`.
enum State { closed = 1, asked_for = 2, open = 3 }; // word.facility

void begin_battle(gameSystem& game)
{
    constexpr int steps = 24, sound = 33;
    game.map_rewrite_flg = 1;
    efe_set(game, wipe_pictures, steps, 0, 0, 0);
    game.cptDrw &= ~ask_message_frame;
    snd_req_sub(game, sound, 1);
    // Remembered for `repeat_battle`, which has no kind of its own.
    game.last_battle_kind = game.scr_hensu[word.facility_kind];
}

// Runs as the step of an open battle, so it moves the wipe on with each call and changes the phase
// only when the wipe has ended.
void enter_battle(gameSystem& game)
{
    if (!(game.efe_draw_flg & wipe_ended)) disp_efe_ctrl(game);
    if (game.efe_draw_flg == 0 || game.efe_draw_flg & wipe_ended) { // one that is repeated comes without a wipe
        game.gamPha = phase_battle_setup;
        ImageEffectOff(game);
        game.sftKeyChg = game.sftKeyChg2 = label_none;
    }
    game.cptDrw &= ~ask_message_frame;
}

// `word.battle_id` holds whatever the message gave as P: here it is the shop, for battles the
// battle, and for `ask_name` the value passed to the name screen.
void open_shop(gameSystem& game) { menu_shop_init(game, game.scr_hensu[word.battle_id], 0); }
void run_shop(gameSystem& game)
{
    game.sftKeyChg = label_back;
    menu_shop_ctrl(game);
}

void repeat_battle(gameSystem& game)
{
    game.map_rewrite_flg = 1;
    game.cptDrw &= ~ask_message_frame;
    // Replaces the kind before `msg_game_ctrl` looks it up again, so the same call goes on with
    // the step of the earlier battle.
    game.scr_hensu[word.facility_kind] = game.last_battle_kind;
}

void open_world_map(gameSystem& game)
{
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    game.mini_map_alpha = 255;
    game.map_name_pha = game.map_name_cnt = 0;
    game.shared_data.key_spr_not_draw = 1;
    menu_world_map_init(game);
}
void run_world_map(gameSystem& game) { menu_world_map_ctrl(game, 1); }

void ask_name(gameSystem& game) { name_input_init(game, game.scr_hensu[word.battle_id]); }
// A nonzero answer from `name_input_ctrl` means that the input goes on. Afterwards the facility
// closes itself and its kind is cleared, and the message can continue.
void run_name(gameSystem& game)
{
    game.sftKeyChg = label_back;
    if (name_input_ctrl(game)) return;
    game.scr_hensu[word.facility] = closed;
    game.scr_hensu[word.facility_kind] = 0;
    game.sftKeyChg = label_none;
    game.not_flip_cnt = 1;
}

void need_nothing(gameSystem&) {}
void write_review(gameSystem& game)
{
    review_jump_set(game);
    game.not_flip_cnt = 3;
}

// A message never waits for a screen that nobody has.
void close(gameSystem& game)
{
    engine::log_once("messages cannot open facility " + std::to_string(game.scr_hensu[word.facility_kind]));
    game.scr_hensu[word.facility] = closed;
}

// `begin` runs once, when the state goes from asked for to open. `step` runs in that same call and
// in the later ones while the state stays open.
struct Facility {
    FacilityKind kind;
    void (*begin)(gameSystem&);
    void (*step)(gameSystem&);
};
constexpr Facility facilities[]{
    {facility_battle, begin_battle, enter_battle},
    {facility_battle_too, begin_battle, enter_battle},
    {facility_shop, open_shop, run_shop},
    {facility_last_battle, repeat_battle, close},
    {facility_world_map, open_world_map, run_world_map},
    {facility_name, ask_name, run_name},
    {facility_roles, shouka_init, shouka_ctrl},
    {facility_review, need_nothing, write_review},
    {facility_arena, menu_arena_init, menu_arena_ctrl},
    {facility_lures, mayose_init, mayose_ctrl},
    {facility_lures_too, mayose_init, mayose_ctrl},
};
// The kind is read afresh at each call, since `begin` may have changed it. Null means that no row
// has this kind, and `msg_game_ctrl` then closes the request.
const Facility* current(const gameSystem& game)
{
    for (const Facility& facility : facilities)
        if (facility.kind == game.scr_hensu[word.facility_kind]) return &facility;
    return nullptr;
}

}

// "\G(G=1,P=3)\K": the kind, its parameter, and how the message goes on afterwards.
void msg_game_set(gameSystem& game)
{
    constexpr int longest = 100;
    // Skips the backslash and the letter of the command. What is collected next still has its
    // opening bracket, which is why the pairs are read from index 1.
    int at = game.scr_msg_idx + 2;
    std::u16string list;
    for (int i = 0; i < longest && get_byte_code(game, at) != '\\' && get_byte_code(game, at) != 0; ++i)
        list += static_cast<char16_t>(get_byte_code(game, at++));
    game.scr_hensu[word.facility] = asked_for;
    // "(G=1,P=3)" gives kind 1 and battle 3. The last number of a repeated name wins, and names
    // other than G, P and F are passed over.
    for (int from = 1; from < static_cast<int>(list.size());) {
        const NamedCommand pair = msg_cmd_get(list, from, u",)");
        const auto value = static_cast<short>(pair.number[0]);
        if (pair.name == u"G") game.scr_hensu[word.facility_kind] = value;
        if (pair.name == u"P") game.scr_hensu[word.battle_id] = value;
        if (pair.name == u"F") game.scr_btl_field = value;
        from = pair.next;
    }
    game.scr_msg_idx = at;
    // What follows the list decides how the message continues: after \K reading goes on behind it,
    // while \E keeps its own position in `scr_msg_idx_mem` and sets the index to -1.
    const int letter = get_byte_code(game, at) == '\\' ? get_byte_code(game, at + 1) : 0;
    if (letter == 'K') game.scr_msg_idx = at + 2;
    if (letter == 'E') {
        game.scr_msg_idx_mem = at;
        game.scr_msg_idx = -1;
    }
    if (game.scr_hensu[word.facility_kind] != facility_arena) game.name_win_cod = no_speaker;
    bup_set(game, 0, 3);
    game.sftKeyChg = game.sftKeyChg2 = label_none;
}

bool msg_game_ctrl(gameSystem& game)
{
    short& state = game.scr_hensu[word.facility];
    if (state != asked_for && state != open) return true;
    // Must be taken before `begin`, because `repeat_battle` overwrites the kind. The result is
    // false just for the call that starts a repeated battle.
    const bool repeats = state == asked_for && game.scr_hensu[word.facility_kind] == facility_last_battle;
    if (state == asked_for) {
        if (const Facility* facility = current(game)) facility->begin(game);
        state = open;
    }
    const Facility* facility = current(game);
    facility ? facility->step(game) : close(game);
    return !repeats;
}

void cptDraw_clr(gameSystem& game, bool keepPortraits)
{
    // Clearing comes first, so that the requests added below survive it. While a choice is drawn
    // the message's bits stay set.
    if (!game.flagDrawSelScrMsg) game.cptDrw &= ~game.msgFlg;
    if (keepPortraits) game.cptDrw |= ask_portraits;
    if (game.name_win_cod != speaker_again && (game.mov_next_chk || game.mov_next_flg))
        game.cptDrw |= ask_message | ask_message_frame;
}
