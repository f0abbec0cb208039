#include "script_fixture.h"

#include <benchmark/benchmark.h>

namespace {

// A loop of the opcodes that scripts use most: 100 rounds of calculating, comparing and jumping, then a step's end.
void script_opcodes(benchmark::State& state)
{
    TestGame whole;
    gameSystem& game = whole.game;
    game.npc_eve_req = -1;
    const Bytes script = label(0) + Bytes{21} + ref(10) + number(100) + label(1) + Bytes{28} + ref(11) + number(300) +
                         Bytes{15} + ref(11) + number(3) + Bytes{9} + ref(11) + number(9) + ref(0) + Bytes{16} +
                         ref(10) + number(1) + Bytes{12} + ref(10) + number(0) + ref(1) + Bytes{0, 1} + ref(0) +
                         label(10) + number(0) + label(11) + number(0) + label(12);
    for (std::size_t i = 0; i < script.size(); ++i) game.scr_data[i] = static_cast<sbyte>(script[i]);
    scr_init(game, 0, static_cast<int>(script.size()));
    for (auto _ : state) scr_go(game);
    state.SetItemsProcessed(state.iterations() * 503);
}
BENCHMARK(script_opcodes);

}
