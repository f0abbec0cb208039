// How the master tables are looked up: an index from a script, a save or another table never reads outside.
#pragma once

#include <algorithm>
#include <cassert>
#include <cstddef>
#include <iterator>
#include <type_traits>
#include <utility>

template <class Value, class Table> constexpr bool is_one_of(const Value& value, const Table& table)
{
    return std::find(std::begin(table), std::end(table), value) != std::end(table);
}

// The row, or `otherwise` where the table has none. Use it for indices that come from outside the program.
template <class Table, class Value = std::remove_cvref_t<decltype(std::declval<const Table&>()[0])>>
constexpr Value row_or(const Table& table, long long index, std::type_identity_t<Value> otherwise = {})
{
    return index >= 0 && index < static_cast<long long>(std::size(table)) ? table[static_cast<std::size_t>(index)]
                                                                          : otherwise;
}

// The row of an index that the program itself made: a wrong one stops a debug build and reads row 0 otherwise.
template <class Table> constexpr const auto& row(const Table& table, long long index)
{
    const bool inside = index >= 0 && index < static_cast<long long>(std::size(table));
    assert(inside && "index outside its table");
    return table[inside ? static_cast<std::size_t>(index) : 0];
}
