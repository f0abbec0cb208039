// Tables with holes: short lists for rows that differ in length, and tables of which few rows are set.
#pragma once

#include <array>
#include <cassert>
#include <cstddef>
#include <initializer_list>

template <class T, std::size_t Most> class List {
public:
    constexpr List() = default;
    constexpr List(std::initializer_list<T> values) : count{values.size()}
    {
        std::size_t i = 0;
        for (const T& value : values) items.at(i++) = value; // one too many stops the compiler
    }

    constexpr std::size_t size() const { return count; }
    constexpr bool empty() const { return count == 0; }
    constexpr const T* data() const { return items.data(); }
    constexpr const T* begin() const { return items.data(); }
    constexpr const T* end() const { return items.data() + count; }
    constexpr const T& operator[](std::size_t i) const
    {
        assert(i < count && "no such entry");
        return items[i];
    }

private:
    std::array<T, Most> items{};
    std::size_t count = 0;
};

// A table of which only a few rows are set.
template <class T> struct AtRow {
    std::size_t row;
    T value;
};
template <class T, std::size_t Rows> constexpr std::array<T, Rows> sparse(std::initializer_list<AtRow<T>> set)
{
    std::array<T, Rows> table{};
    for (const auto& [row, value] : set) table.at(row) = value;
    return table;
}
