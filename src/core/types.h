// Short names for the exact element types of the records: they wrap and saturate as the rules expect.
#pragma once

#include <array>
#include <cstdint>

using sbyte = std::int8_t;
using ubyte = std::uint8_t;

// Array<short, 300, 230> grid: 300 rows of 230.
template <class T, std::size_t N, std::size_t... More> struct ArrayOf {
    using type = std::array<typename ArrayOf<T, More...>::type, N>;
};
template <class T, std::size_t N> struct ArrayOf<T, N> {
    using type = std::array<T, N>;
};
template <class T, std::size_t... Sizes> using Array = typename ArrayOf<T, Sizes...>::type;

struct Vec3f {
    float x, y, z;
};
struct Quatf {
    float x, y, z, w;
};
struct Pos2Int {
    int x, y;
};
struct RectInt {
    int x, y, width, height;
};
