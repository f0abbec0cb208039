// Saved games: the two stores, whole, in one record a slot.
#include "core/phases.h"
#include "core/store.h"
#include "core/text.h"
#include "data/fields.h"
#include "engine/services.h"
#include "extras/extras.h"
#include "field/field.h"
#include "field/travel.h"
#include "figures/figures.h"
#include "party/party.h"
#include "platform/platform.h"
#include "save/checks.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"
#include "state/names.h"

#include <algorithm>
#include <memory>

namespace {

// A record is the flags followed by the words: 7000 + 2 * 9000 = 25000 bytes. slots_listed is
// defined again in slot_screen.h, and the two have to agree, since the pages index the headers
// made here.
constexpr int automatic = 3, flag_bytes = 7000, record_bytes = 25000, slots_listed = 5;
constexpr int key_item = 477, ticket_item = 532, clear_item = 500;

// Slots 0 to 3 lie in records 2 to 5, and slot 4 goes on at record 9.
int record_of(int slot) { return slot < 4 ? slot + 2 : slot + 5; }
// Places in the list leave out the automatic slot 3: 0 to 2 stay as they are, 3 becomes slot 4 and
// 4 becomes slot 5.
int slot_at(int position) { return position + (position > 2); }

struct SavedGame {
    Array<sbyte, 7000> flags;
    Array<short, 9000> words;
};

// None unless the record is whole and can be a game.
std::unique_ptr<SavedGame> read_slot(gameSystem& game, int slot)
{
    // There is room for one byte more than a record, because with exactly 25000 a record that is
    // too long could pass for a whole one.
    std::vector<sbyte> bytes(record_bytes + 1);
    if (getRecord(game, record_of(slot), bytes) != record_bytes) return nullptr;
    auto saved = std::make_unique<SavedGame>();
    std::copy_n(bytes.begin(), flag_bytes, saved->flags.begin());
    for (std::size_t i = 0; i < saved->words.size(); ++i)
        saved->words[i] = static_cast<short>(bdat_get(bytes, flag_bytes + 2 * static_cast<int>(i), 2));
    // The check works on the copies in memory; nothing is written back to the record here.
    if (check_and_repair(saved->flags, saved->words)) return saved;
    engine::log_once("slot " + std::to_string(slot) + " holds no game that can be played; it is left as it is");
    return nullptr;
}

// Writes the live stores in the layout that read_slot expects. The result is that of setRecord,
// and callers take a number above 0 as success.
int write_slot(gameSystem& game, int slot)
{
    std::vector<sbyte> bytes(record_bytes);
    std::ranges::copy(game.scr_flg, bytes.begin());
    for (std::size_t i = 0; i < game.scr_hensu.size(); ++i)
        bdat_set(bytes, flag_bytes + 2 * static_cast<int>(i), game.scr_hensu[i], 2);
    // Replaces this one word in the bytes only, so the running game keeps its own value. It has to
    // come after the loop, which would overwrite it.
    bdat_set(bytes, flag_bytes + 2 * word.music_request, music_request_to_save(game), 2);
    return setRecord(game, record_of(slot), bytes);
}

// Keeps the time in milliseconds and again as hours and the seconds beyond them: 5,430,000 gives 1
// hour and 1830 seconds. The clock starts anew here, as `played` already holds the time up to now.
void store_play_time(gameSystem& game, long played)
{
    game.startGameTime = currentTimeMillis(game);
    slong_set(game.scr_hensu, word.play_time, played);
    game.scr_hensu[word.play_time[3]] = static_cast<short>(played >> 48);
    game.scr_hensu[word.play_hours] = static_cast<short>(played / 3'600'000);
    game.scr_hensu[word.play_seconds] = static_cast<short>(played / 1000 % 3600);
}

// The automatic save remembers where one stands; the chosen slots begin at their map's entry.
void store_position(gameSystem& game)
{
    const int player = game.plyIdx;
    const short position[] = {game.gchr_object_x[player], game.gchr_object_y[player], game.gchr_muki[player]};
    const int places[] = {word.player_x, word.player_y, word.player_facing};
    // game_save has already copied the stores by this time, so the position goes into both the
    // live words and the copy.
    for (int i = 0; i < 3; ++i) game.scr_hensu[places[i]] = game.mem_hensu[places[i]] = position[i];
}

// These copies are what clear_save_make goes back to. Changes that should survive there have to be
// in the live stores before this call.
void remember_stores(gameSystem& game)
{
    game.mem_flg = game.scr_flg;
    game.mem_hensu = game.scr_hensu;
}

// Menus and battles know no gaps between members; older saves have some.
void close_formation(gameSystem& game)
{
    short* const first = &game.scr_hensu[word.formation];
    short* const last = first + word.formation.length;
    // Moves the members forward in their order and fills the rest: 2, -1, 0, -1 becomes 2, 0, -1,
    // -1.
    std::fill(std::remove(first, last, short{-1}), last, short{-1});
}

// Older saves have travel points beyond the 20th under the numbers of their fields. The desert was the first of those
// to be reached, and its old number is no point's.
void renumber_travel_points(gameSystem& game)
{
    constexpr int desert = 21, last = 49, all_points_mission = 42;
    // Old and new numbers share the same bits, so the old marks are read from a copy while the new
    // ones are written.
    const Array<short, 9000> before = game.scr_hensu;
    const auto was_seen = [&](int field) {
        return sint_bit_get(before, word.points_seen, word.points_seen.length, field);
    };
    const auto mark = [&](int point, bool seen) {
        // Bits are numbered one above the points: point 20 has bit 21.
        sint_bit_set(game.scr_hensu, word.points_seen, word.points_seen.length, point + 1, seen);
    };
    // The desert's bit tells old numbering from new. It is cleared below and not set again, so a
    // save that has been converted is not converted twice.
    if (!was_seen(desert)) return;
    // All old bits from 21 to 49 go before any new one is set; with field - 1 as the point, mark
    // hits the bit of the field itself.
    for (int field = desert; field <= last; ++field) mark(field - 1, false);
    for (int field = desert; field <= last; ++field)
        if (const int point = field_data(field).travel.point; point >= 0 && was_seen(field)) mark(point, true);
    PanelMissionCounterSet(game, all_points_mission, list_travel_points(game));
}

// Sets the running game up around stores that game_load has already replaced, and hands over to
// the phase that leaves for the map.
void enter_loaded_game(gameSystem& game, bool from_automatic)
{
    // Before remember_stores, so that the remembered copy has no gaps either.
    close_formation(game);
    for (int c = 0; c < 5; ++c) name_str_set(game, c);
    game.fldNum = game.plaNum = -1;
    game.continue_flg = 1;
    game.gamPha = phase_leave_for_map;
    game.mini_map_wait = 0;
    remember_stores(game);
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.title_jump = 0;
    game.image_ptn[1] = static_cast<short>(game.scr_hensu[word.leader_look] + 72);
    game.suspendTime = 0;
    game.startGameTime = currentTimeMillis(game);
    game.map_name_idx = -1;
    game.map_name_pha = game.map_name_cancel = 0;
    game.battle_flg = false;
    if (!from_automatic) {
        // menu_sel is a place in the list, not a slot, and last_slot is kept in that form, as
        // open_slots reads it.
        if (game.menu_sel < slots_listed) {
            game.sys_save[option.last_slot] = static_cast<sbyte>(game.menu_sel);
            setRecord(game, system_record, game.sys_save);
        }
        if (game.bk_gamPha == phase_battle) game.bk_gamPha = phase_load_runs;
    }
    game.sys_save[option.difficulty] = game.scr_flg[flag.difficulty];
    game.keep_data_chk_start = 1;
    msg_rireki_init(game);
}

// Splits a number over two words: 70000 is 1 * 65536 + 4464, so low gets 4464 and high gets 1.
// sint_get2 joins such halves again.
void put_wide(Array<short, 136>& header, int low, int high, int value)
{
    header[low] = static_cast<short>(value);
    header[high] = static_cast<short>(value >> 16);
}

// c numbers the character and picks the words of the save; j is the place in the formation and
// picks the words of the header.
void fill_member(const Array<short, 9000>& w, int c, int j, Array<short, 136>& header)
{
    using namespace slot_word;
    header[level + j] = w[word.level[c]];
    header[hp_low + j] = w[word.hp_low[c]];
    header[hp_high + j] = w[word.hp_high[c]];
    header[sp + j] = w[word.sp[c]];
    put_wide(header, exp_low + j, exp_high + j, sint_get(w, word.exp[2 * c]));
    // The sum is made in a long so that adding large parts cannot overflow an int; the cast comes
    // only at the end.
    long most_hp = 0; // a damaged save may hold anything
    int most_sp = 0;
    for (std::size_t part = 0; part < word.max_hp_low.size(); ++part) {
        most_hp += sint_get2(w, word.max_hp_low[part][c], word.max_hp_high[part][c]);
        most_sp += w[word.max_sp[part][c]];
    }
    put_wide(header, max_hp_low + j, max_hp_high + j, static_cast<int>(most_hp));
    header[max_sp + j] = static_cast<short>(most_sp);
    // The trust table has no entry for character 0, so character 1 reads entry 0.
    header[trust + j] = c == 0 ? 0 : w[word.trust[c - 1]];
}

// What the lists of the save and load screens show of a slot.
void fill_header(const SavedGame& saved, Array<short, 136>& header)
{
    using namespace slot_word;
    const auto& w = saved.words;
    header = {};
    // The lowest bit is set whatever the chapter word holds, so the state of a real game is not 0,
    // which is what has_game tests. The two bits above it hold the chapter word's 0 to 3, giving
    // 1, 3, 5 or 7.
    header[state] = static_cast<short>((w[word.new_chapter] & 3) * 2 + 1);
    header[place_name] = w[word.place_name];
    header[hours] = w[word.play_hours];
    // Minutes go in the upper byte and seconds in the lower: 1830 seconds are 30 and 30, stored as
    // 30 * 256 + 30 = 7710.
    header[minutes_and_seconds] = static_cast<short>(w[word.play_seconds] / 60 << 8 | w[word.play_seconds] % 60);
    header[quest] = w[word.quest_shown];
    header[gold] = w[word.gold];
    header[gold + 1] = w[word.gold[1]];
    for (int j = 0; j < word.party_order.length; ++j) {
        header[party_order + j] = w[word.party_order[j]];
        const int c = header[formation + j] = w[word.formation[j]];
        if (c >= 0) fill_member(w, c, j, header);
    }
    header[guild_coins] = w[word.guild_coins];
    header[guild_coins + 1] = w[word.guild_coins[1]];
    // The table of these items begins at number 438, so item 500 is entry 62; its count is joined
    // from two flag bytes.
    header[clear_items] = static_cast<short>(
        bdat_get2(saved.flags, flag.event_item_low[clear_item - 438], flag.event_item_high[clear_item - 438]));
    header[difficulty] = saved.flags[flag.difficulty];
    header[place_name_below] = w[word.place_name_below];
}

// The state stays 0, which marks the place as empty for has_game.
void fill_empty_header(Array<short, 136>& header)
{
    using namespace slot_word;
    header = {};
    header[place_name] = 50; // "no data"
    header[difficulty] = 1;
}

}

// Brings into a loaded game what is kept outside its slot, so that going back to an older save
// does not lose it.
void grant_unlocks(gameSystem& game)
{
    if (game.sys_save[option.key_item_held] && get_have_item_num(game, key_item, 0) == 0) item_chk(game, key_item, 1);
    // The ticket count of the save is replaced by what GetTicket gives, not added to it.
    item_set(game, ticket_item, GetTicket(game), 0);
    // Tabs 0, 1 and 2 set bits 10, 20 and 30. Bits are only set here, so rewards the save already
    // has stay.
    for (int tab = 0; tab < option.mission_reward.length; ++tab)
        if (game.sys_save[option.mission_reward[tab]])
            sint_bit_set(game.scr_hensu, word.mission_reward, word.mission_reward.length, 10 + 10 * tab, true);
    game.scr_flg[flag.reviewed] = game.sys_save[option.reviewed] != 0;
}

// First brings the live stores up to date, then copies them, then writes the record. Whatever the
// save is to hold must be in scr_hensu or scr_flg before write_slot.
int game_save(gameSystem& game, long play_time, int slot)
{
    store_play_time(game, play_time);
    sp_chr_save(game);
    // At -1 there is no floor mark to store, and the three words keep what they held.
    if (game.yuka_dam_ptn != -1) {
        game.scr_hensu[word.floor_mark] = game.yuka_dam_ptn;
        game.scr_hensu[word.floor_mark[1]] = game.yuka_dam_posx;
        game.scr_hensu[word.floor_mark[2]] = game.yuka_dam_posy;
    }
    // An automatic save leaves the quest shown as it was.
    if (slot != automatic) game.scr_hensu[word.quest_shown] = static_cast<short>(get_now_quest(game));
    remember_stores(game);
    if (slot == automatic && !game.clr_save_flg) store_position(game);

    const int written = write_slot(game, slot);
    if (slot != automatic) {
        if (get_have_item_num(game, key_item, 0) > 0) game.sys_save[option.key_item_held] = 1;
        // The reverse of slot_at: slot 4 becomes place 3. A failed write leaves the last place
        // alone, so the list does not open on it.
        if (written > 0) game.sys_save[option.last_slot] = static_cast<sbyte>(slot - (slot > 2));
        kakin_dat_write(game);
    }
    // A failed automatic save leaves the system record untouched, while a chosen slot writes it in
    // either case.
    if (slot != automatic || written > 0) setRecord(game, system_record, game.sys_save);
    return written;
}

// Nothing in the running game changes until the slot has been read and checked, so a result of -1
// leaves the game as it was. On success the result is the size of a record.
int game_load(gameSystem& game, int slot)
{
    const auto saved = read_slot(game, slot);
    if (!saved) return -1;
    game.scr_flg = saved->flags;
    game.scr_hensu = saved->words;
    const int story = game.scr_hensu[word.story]; // the first games saved their chapter there
    if (story > 0 && game.scr_hensu[word.chapter] == 0) begin_chapter(game, story);
    // This and the grants below come before enter_loaded_game, which copies the stores; the copies
    // then hold the same changes.
    renumber_travel_points(game);
    grant_unlocks(game);
    if (game.sys_save[option.accept_missions])
        for (int i = 0; i < word.daily_accepted.length; ++i) game.scr_hensu[word.daily_accepted[i]] = 1;
    game.scr_hensu[word.trust[3]] = 0;
    enter_loaded_game(game, slot == automatic);
    game.game_q_save_flg = 1;
    game.bk_layer_zoom = 0;
    game.game_load_flg = 1;
    day_quest_reset(game);
    trophy_data_chk(game, -1);
    return record_bytes;
}

// Reads and checks the whole record rather than asking whether one exists, so a damaged automatic
// save counts as none.
bool quick_save_chk(gameSystem& game) { return read_slot(game, automatic) != nullptr; }

void save_item_make(gameSystem& game)
{
    for (int position = 0; position < slots_listed; ++position) {
        // Set before the slot is read, because an empty place shows its name too.
        game.menu_one_page_data[position] = u"データ．" + get_str_large_numL(position + 1, 1);
        const auto saved = read_slot(game, slot_at(position));
        if (!saved) {
            fill_empty_header(game.sav_tmp_dat[position]);
            // Names from an earlier reading may remain here; texts_of returns before using them
            // when a place is empty.
            continue;
        }
        fill_header(*saved, game.sav_tmp_dat[position]);
        for (int c = 0; c < 5; ++c) {
            // Each name takes name_bytes + 1 flags: the first holds its length in bytes, the text
            // follows. Character 2 begins at 2 * (name_bytes + 1).
            const sbyte* name = &saved->flags[flag.name[c * (name_bytes + 1)]];
            game.sav_tmp_dat_name[position][c] =
                utf16({reinterpret_cast<const char*>(name + 1), static_cast<std::size_t>(name[0])});
        }
    }
}

// After the ending the story goes on where the last scene has said.
void clear_save_make(gameSystem& game)
{
    // Goes back to the stores as last remembered, dropping later changes. The clear_start words
    // are read from that copy, so they have to be set before the stores are remembered.
    game.scr_flg = game.mem_flg;
    game.scr_hensu = game.mem_hensu;
    auto& w = game.scr_hensu;
    game.scr_flg[178] = 0;
    w[word.music_request] = -1;
    // The first of the four start words serves as both field and place name; the others are x, y
    // and facing.
    w[word.field] = w[word.place_name] = w[word.clear_start[0]];
    w[word.player_x] = w[word.clear_start[1]];
    w[word.player_y] = w[word.clear_start[2]];
    w[word.player_facing] = w[word.clear_start[3]];
    w[word.place] = 0;
}
