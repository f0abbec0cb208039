/*
 * Defines the event scripts' constant tables; the header's extern declarations, seen first, are
 * what give these constexpr arrays external linkage.
 */
#include "data/scripts.h"

constexpr std::array<BlockKind, 3> block_kinds{{
    {20, BlockScan::all},
    {2, BlockScan::from_the_last},
    {4, BlockScan::first_that_holds},
}};

// Index 3 stays last in each row. The last two rows repeat {1, 2, 0, 3} and {2, 0, 1, 3}, so six
// orders of the first three fill eight rows.
constexpr Array<sbyte, 8, 4> rnd_sel_tbl{{
    {0, 1, 2, 3},
    {1, 0, 2, 3},
    {0, 2, 1, 3},
    {1, 2, 0, 3},
    {2, 0, 1, 3},
    {2, 1, 0, 3},
    {1, 2, 0, 3},
    {2, 0, 1, 3},
}};

constexpr std::array<std::u16string_view, 6> checkName{u"&", u"%", u"(", u")", u"#", u"//"};
