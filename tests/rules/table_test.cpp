/*
 * Checks that row_or gives the entry for an index inside the table and the fallback for one
 * outside.
 */
#include "core/table.h"

#include <array>
#include <gtest/gtest.h>

TEST(Table, index_from_outside_gets_the_neutral_value)
{
    constexpr std::array<int, 3> prices{10, 20, 30};
    EXPECT_EQ(row_or(prices, 2, -1), 30);
    EXPECT_EQ(row_or(prices, 3, -1), -1);
    EXPECT_EQ(row_or(prices, -1, -1), -1);
    // Cut to 32 bits, this index would be 0 and find 10.
    EXPECT_EQ(row_or(prices, 1LL << 32, -1), -1);
}
