// The key cursor over buttons that lie freely on the screen: each layout is a small grid of button codes.
#include "input/input.h"
#include "sound/sound.h"

#include <algorithm>
#include <vector>

namespace {

// 80 to 89 and 90 to 99 pass the cursor on, so many cells to the right or left; from 200 on a cell stands for another
// one: 200 x (its row + 1) + its column.
using Row = std::vector<short>;
using Layout = std::vector<Row>;

// In the bestiary, 402 is column 402 % 200 = 2 of row (402 - 200) / 200 = 1 and so stands for
// button 6, while 400 leads to column 0 of that row, button 8.
const std::array<Layout, 19>& layouts()
{
    static const std::array<Layout, 19> hard_key_tbl{{
        {{0, 1}},
        {{0, 1, 2, 3}},
        {{0, 1, 2}},
        {{0, 3, 6}, {1, 4, 7}, {2, 5, 8}, {9, 9, 9}},
        {{0, 3, 6}, {1, 4, 7}, {2, 5, 8}}, // formation
        {{0, 1, 2, 3}},
        {{4, 5, 6}},
        {{2, 0}},
        {{15, 15, 15, 402, 400}, {8, 9, 6}}, // bestiary
        {{6, 4}, {7, 3}, {400, 2}, {8, 1}},
        {{6, 5}, {7, 4}, {400, 3}, {1000, 2}, {8, 1}}, // battle commands
        {{30, 4, 22}, {200, 3, 25}, {200, 29, 26}},
        {{0}, {1}, {2}, {3}, {4}, {5}}, // equipment
        {{10}, {11}, {5}},
        {{0}, {1}, {2}, {3}},                                               // roles
        {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}, {801, 9, 801}, {1001, 10, 1001}}, // panel missions
        {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}, {801, 9, 801}},
        {{2, 0, 91}, {81, 1, 3}},
        {{4, 22}, {3, 25}, {29, 26}}, // the field
    }};
    return hard_key_tbl;
}

bool passes_on(int code) { return code >= 80 && code <= 99; }

const Layout& layout_of(const gameSystem& game) { return layouts()[game.hard_key_idx]; }

// Cells that a short row lacks read as its last one.
int code_at(const gameSystem& game, int x, int y)
{
    // Both indices are clamped, so a vertical move may keep an x that the new row is too short
    // for.
    const Layout& layout = layout_of(game);
    const Row& row = layout[std::clamp<int>(y, 0, static_cast<int>(layout.size()) - 1)];
    return row[std::clamp<int>(x, 0, static_cast<int>(row.size()) - 1)];
}

// A hard_max_x below the row's length puts the cells at its right end out of reach of sideways
// steps. Here y must be a row of the layout, as it is not clamped.
int usable_length(const gameSystem& game, int y)
{
    return std::min(static_cast<int>(layout_of(game)[y].size()), game.hard_max_x);
}

// Looks through references to the button behind a cell without moving the cursor, so that
// hard_key_ctrl can probe cells before it settles on one.
int resolved(const gameSystem& game, int x, int y)
{
    int code = code_at(game, x, y);
    while (code >= 200) code = code_at(game, code % 200, (code - 200) / 200);
    return code;
}

// Settles the cursor on a real button by changing x and y along with the code. In {2, 0, 91} the
// last cell moves it by 90 - 91 = -1 to button 0. A passing cell is followed once, references
// until none is left.
void hard_key_code_chk(gameSystem& game)
{
    int code = game.hard_key_now;
    if (passes_on(code)) {
        const int length = usable_length(game, game.hard_key_y);
        game.hard_key_x += code < 90 ? code - 80 : 90 - code;
        if (game.hard_key_x >= length) game.hard_key_x = 0;
        if (game.hard_key_x < 0) game.hard_key_x = length - 1;
        code = code_at(game, game.hard_key_x, game.hard_key_y);
    } else {
        while (code >= 200) {
            game.hard_key_x = code % 200;
            game.hard_key_y = (code - 200) / 200;
            code = code_at(game, game.hard_key_x, game.hard_key_y);
        }
    }
    game.hard_key_now = static_cast<short>(code);
}

// The cursor may end elsewhere than at x and y, so callers that need its place must read it back
// from game.
void stand_on(gameSystem& game, int x, int y)
{
    game.hard_key_x = x;
    game.hard_key_y = y;
    game.hard_key_now = static_cast<short>(code_at(game, x, y));
    hard_key_code_chk(game);
}

}

void hard_key_init(gameSystem& game, int layout, int x, int y, int max_x, int max_y)
{
    game.hard_key_idx = std::clamp(layout, 0, static_cast<int>(layouts().size()) - 1);
    const Layout& rows = layout_of(game);
    // The row must be in range before its length is read below. A limit of 0 stands for the full
    // size: that of the starting row for x, that of the layout for y.
    y = std::clamp(y, 0, static_cast<int>(rows.size()) - 1);
    game.hard_max_x = max_x != 0 ? max_x : static_cast<int>(rows[y].size());
    game.hard_max_y = max_y != 0 ? max_y : static_cast<int>(rows.size());
    stand_on(game, x, y);
}

// Searches the layout for the button without leaving the loop, so the last row that has it wins;
// if none has it, the cursor starts at 0, 0. The longest row becomes the limit, which leaves
// shorter rows their own length.
void hard_key_data_init(gameSystem& game, int layout, int button)
{
    int x = 0, y = 0, longest = 0;
    const Layout& rows = layouts()[std::clamp(layout, 0, static_cast<int>(layouts().size()) - 1)];
    for (int r = 0; r < static_cast<int>(rows.size()); ++r) {
        longest = std::max(longest, static_cast<int>(rows[r].size()));
        const auto cell = std::ranges::find(rows[r], button);
        if (cell == rows[r].end()) continue;
        x = static_cast<int>(cell - rows[r].begin());
        y = r;
    }
    hard_key_init(game, layout, x, y, longest, static_cast<int>(rows.size()));
}

// Unlike hard_key_data_init, this takes the first row with the button and keeps the limits. A
// button that is not found leaves the cursor where it was, settled anew.
void hard_key_move(gameSystem& game, int button)
{
    const Layout& rows = layout_of(game);
    for (int y = 0; y < std::min(static_cast<int>(rows.size()), game.hard_max_y); ++y)
        if (const auto cell = std::ranges::find(rows[y], button); cell != rows[y].end())
            return stand_on(game, static_cast<int>(cell - rows[y].begin()), y);
    stand_on(game, game.hard_key_x, game.hard_key_y);
}

void hard_key_ctrl(gameSystem& game, bool with_sound)
{
    const int x0 = game.hard_key_x, y0 = game.hard_key_y, from = code_at(game, x0, y0);
    // joyCnt contains the repeats, so a held key walks on. Left and right win over up and down.
    const long keys = game.joyCnt;
    int x = x0, y = y0;
    if (keys & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT)) {
        // A step of length - 1 is one to the left under the modulo: with 3 cells, x = 0 gives (0 +
        // 2) % 3 = 2.
        const int length = usable_length(game, y), step = keys & _KEY_DIR_LEFT ? length - 1 : 1;
        // Cells with the same button count as one wide button. In {9, 9, 9} the search comes round
        // to its start and the cursor stays.
        do x = (x + step) % length;
        while (x != x0 && (resolved(game, x, y) == from || passes_on(resolved(game, x, y))));
    } else if (keys & (_KEY_DIR_UP | _KEY_DIR_DOWN)) {
        const int step = keys & _KEY_DIR_UP ? game.hard_max_y - 1 : 1;
        // Passing cells are not skipped here, as stand_on settles them: from button 2 in {{2, 0,
        // 91}, {81, 1, 3}}, down meets 81 and ends on button 1.
        do y = (y + step) % game.hard_max_y;
        while (y != y0 && resolved(game, x, y) == from);
    }
    stand_on(game, x, y);
    if (with_sound && (game.hard_key_x != x0 || game.hard_key_y != y0)) snd_req_sub(game, cursor_sound, 1);
}
