// How every new game begins: four heroes prepared, the first of them alone on the road.
#include "app/new_game.h"

#include "battle/battle.h"
#include "data/characters.h"
#include "data/fields.h"
#include "data/growth.h"
#include "data/story_guards.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "party/party.h"
#include "save/save.h"
#include "script/script.h"
#include "state/names.h"

#include <algorithm>

namespace {

// Characters 0 to 3 are prepared in full, 0 to 4 get names, and 4 to 7 only have their worn slots
// emptied.
constexpr int heroes = 4, named = 5, guests_end = 8;

template <class Store> void fill(Store& store, Span span, int value)
{
    std::fill_n(store.begin() + span.first, span.length, static_cast<typename Store::value_type>(value));
}

// The stores start as zeros, and 0 would be taken for an item, so empty slots need -1.
void wear_nothing(gameSystem& game, int character)
{
    for (int slot = 0; slot < 5; ++slot) game.scr_hensu[word.worn[slot][character]] = -1;
    game.scr_hensu[word.worn_third[character]] = -1;
}

void start_hero(gameSystem& game, int c)
{
    const StartData& start = init_ply_data[c];
    auto& words = game.scr_hensu;
    words[word.level[c]] = start.level;
    wear_nothing(game, c);
    for (int i = 0; i < 4; ++i) words[word.start_values[4 * c + i]] = -1;
    // Places the heroes in rows of three, starting one column in: 0 stands at row 0, column 1,
    // then 1 at 0 and 2, 2 at 1 and 0, and 3 at 1 and 1.
    words[word.grid_row[c]] = static_cast<short>((c + 1) / 3);
    words[word.grid_column[c]] = static_cast<short>((c + 1) % 3);
    // Gets only the character's number, so the level has to be in the words before this call.
    lvup_dat_set(game, c, 2);
    for (int slot = 0; slot < static_cast<int>(start.worn.size()); ++slot)
        if (start.worn[slot] >= 0) item_soubi_sub(game, slot, -1, c, start.worn[slot], 0, 0);
    // Each character owns 27 words of skill bits. Numbers are stored one higher, so skill 0 sets
    // bit 1, and negative entries are gaps in the list.
    for (const short skill : start.skills)
        if (skill >= 0) sint_bit_set(words, word.skills[27 * c], 27, skill + 1, true);
    // HP and SP are taken last, when level, worn items and skills are in place. HP is spread over
    // two words, SP has to fit into one.
    sint_set2(words, word.hp_low[c], word.hp_high[c], chr_para_get(game, c, 8));
    words[word.sp[c]] = static_cast<short>(chr_para_get(game, c, 9));
    // Each hero's first role is number 10 * c, so hero 3 gets 30. The same number is unlocked
    // below, and the other two slots stay empty.
    words[word.role_slot[c]] = static_cast<short>(10 * c);
    words[word.role_slot[4 + c]] = words[word.role_slot[8 + c]] = -1;
    RoleUnLock(game, 10 * c);
}

void make_party(gameSystem& game)
{
    auto& words = game.scr_hensu;
    // Zero is the number of the first hero, so the wiped lists would name him in every place. They
    // are emptied with -1, and the last line of this function puts him alone at the front.
    fill(words, word.party_order, -1);
    fill(words, word.formation, -1);
    for (int c = 0; c < heroes; ++c) start_hero(game, c);
    for (int c = 0; c < named; ++c) name_data_set(game, c, chr_name_tbl[c]);
    RoleUnLock(game, 9);
    for (int c = heroes; c < guests_end; ++c) wear_nothing(game, c);
    words[word.element_level[2]] = 4;
    words[word.element_level[3]] = 7;
    fill(words, word.skill_gauge, 300);
    std::ranges::copy(default_sinraido, words.begin() + word.trust);
    fill(words, word.role_level_max, 20);
    words[word.divine_gauge] = 50;
    words[word.party_order] = words[word.formation] = 0;
}

void begin_journey(gameSystem& game)
{
    constexpr int cell = 60;
    auto& words = game.scr_hensu;
    constexpr int village = 1;
    const Travel& travel = field_data(village).travel;
    words[word.field] = words[word.place_name] = words[word.place_name_last] = words[word.place_left] = village;
    // The sign's place is given in cells and the world position in units of 60 to a cell, so cell
    // 10 becomes 600.
    words[word.world_x] = static_cast<short>(travel.sign.x * cell);
    words[word.world_y] = static_cast<short>(travel.sign.y * cell);
    MapBitSet(game, travel.point);
    words[word.music_request] = 99;
    words[word.event_due] = words[454] = 9999;
    words[408] = words[420] = words[976] = -1;
    fill(words, word.encounter_rate, 2);
    fill(words, word.encounter_gauge, 50);
    game.scr_flg[flag.fades_in] = game.scr_flg[flag.no_skipping] = game.scr_flg[flag.side_screen] = 1;
    game.scr_flg[133] = 99;
}

}

// Wipes flags and words first and then builds on the zeros, so the order matters: party and
// journey have to follow the wipe. A caller that wants to keep a flag has to put it aside and set
// it again, as begin does with the difficulty.
void game_data_init(gameSystem& game)
{
    game.plyIdx = 0;
    game.scr_flg = {};
    game.scr_hensu = {};
    sint_set(game.scr_hensu, word.gold, 3000);
    wep_work_init(game);
    amr_work_init(game);
    make_party(game);
    begin_journey(game);
    // Without services there is nowhere to write the record, and the stores can still be filled.
    if (game.engine) setRecord(game, system_record, game.sys_save);
    have_item_list_init(game);
    efe_all_reset(game);
    grant_unlocks(game);
    for (const int mission : {8, 10}) PanelMissionCounterSet(game, mission, 1);
    shop_random_wep_reset(game);
    shop_random_amr_reset(game);
    initScrFlgMapInEveTyp(game);
    game.keep_data_chk_start = 1;
    game.ship_chk_cancel = 0;
    game.gchr_talk_id = -1;
    game.encounter_init_flg = 1;
}
