// Gold and guild coins belong to a game, premium stones to all games of a player.
#include "extras/extras.h"
#include "party/party.h"
#include "save/save.h"

#include <algorithm>

namespace {

// Adds to and takes from the balances and keeps each between 0 and its limit. Gold and coins go
// through add_capped into scr_hensu. Stones go through kakin_dat_set into kakin_hensu, which is
// written to a record of its own when save is set.
constexpr int most_gold = 99'999'999, most_coins = 9999, most_stones = 99'999;

void add_capped(Rules& game, int place, int add, int most)
{
    const long sum = static_cast<long>(sint_get(game.scr_hensu, place)) + add;
    sint_set(game.scr_hensu, place, static_cast<int>(std::clamp<long>(sum, 0, most)));
}

}

void hen_gold_add(Rules& game, int gold)
{
    if (gold < 0) {
        // Read before the gold itself changes, because only what is there can be spent: with 300
        // held, a cost of 500 adds 300 to gold_spent.
        const int held = sint_get(game.scr_hensu, word.gold);
        add_capped(game, word.gold_spent, static_cast<int>(std::min<long>(held, -static_cast<long>(gold))), most_gold);
        trophy_data_chk(game, word.gold_spent);
    }
    add_capped(game, word.gold, gold, most_gold);
}

int guild_coin_get(const Rules& game) { return sint_get(game.scr_hensu, word.guild_coins); }
void guild_coin_add(Rules& game, int coins) { add_capped(game, word.guild_coins, coins, most_coins); }

void kakin_dat_init(gameSystem& game) { game.kakin_hensu = {}; }

void kakin_dat_read(gameSystem& game)
{
    auto stones = game.kakin_hensu;
    // Loading into a copy means that a read which brings nothing leaves the balance in memory,
    // apart from the clamp below.
    if (load_shorts(game, stones_record, stones) > 0) game.kakin_hensu = stones;
    const int balance = kakin_dat_get(game);
    sint_set(game.kakin_hensu, 0, std::clamp(balance, 0, most_stones));
}

int kakin_dat_get(const Rules& game) { return sint_get(game.kakin_hensu, 0); }

void kakin_dat_write(gameSystem& game)
{
    game.kakin_hensu[2] = 1; // the record has been made
    save_shorts(game, stones_record, game.kakin_hensu);
}

void kakin_dat_set(gameSystem& game, int value, bool save)
{
    sint_set(game.kakin_hensu, 0, std::clamp(value, 0, most_stones));
    if (save) kakin_dat_write(game);
}

void kakin_dat_add(gameSystem& game, int amount, bool save)
{
    // Only the upper limit is applied here: 10 stones less 30 go on as -20, and kakin_dat_set
    // makes them 0.
    kakin_dat_set(game, static_cast<int>(std::min<long>(static_cast<long>(kakin_dat_get(game)) + amount, most_stones)),
                  save);
}

void kakin_point_add(gameSystem& game, int amount) { kakin_dat_add(game, amount, true); }
