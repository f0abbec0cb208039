// Arithmetic on pixels, four at a time: what every processor of today can do.
#pragma once

#include <cstdint>
#include <cstring>

namespace engine {

using Four = std::uint32_t __attribute__((vector_size(16)));
using Channels = std::uint8_t __attribute__((vector_size(16)));
using Lanes = std::uint16_t __attribute__((vector_size(16))); // every second channel, with room for products
using Ints = std::int32_t __attribute__((vector_size(16)));
using Floats = float __attribute__((vector_size(16)));

inline Four four(std::uint32_t pixel) { return Four{pixel, pixel, pixel, pixel}; }

template <class Of> Of load(const void* from)
{
    Of four;
    std::memcpy(&four, from, sizeof four);
    return four;
}
template <class Of> void store(void* to, Of four) { std::memcpy(to, &four, sizeof four); }

inline Floats floats(float number) { return Floats{number, number, number, number}; }
inline Floats smaller(Floats a, Floats b) { return a < b ? a : b; }
inline Floats larger(Floats a, Floats b) { return a > b ? a : b; }
inline Ints whole(Floats numbers) { return __builtin_convertvector(numbers, Ints); }

// What goes from 0 to 1 in so many steps.
inline Ints steps(Floats numbers, float most)
{
    return whole(smaller(larger(numbers, Floats{}), floats(1)) * most + 0.5f);
}

// A share, in 256ths, stands in both halves of a word: for both lanes of a pixel.
inline Four shares(Ints of_256) { return (Four)(of_256 | of_256 << 16); }
inline Four shares(Floats of_one) { return shares(steps(of_one, 256)); }

// From a to b, each pixel by its own share.
inline Four between(Four a, Four b, Four shares)
{
    const Lanes from = (Lanes)a, to = (Lanes)b, share = (Lanes)shares;
    const Lanes even = (from << 8) + ((to & 255) - (from & 255)) * share + 128;
    const Lanes odd = (from & 0xFF00) + ((to >> 8) - (from >> 8)) * share + 128;
    return (Four)(even >> 8 | (odd & 0xFF00));
}

// The same between neighbours in a row, at four places.
inline Four between_neighbours(const std::uint32_t* const (&places)[4], Four shares)
{
    using Two = std::uint64_t __attribute__((vector_size(16)));
    std::uint64_t pairs[4];
    for (int i = 0; i < 4; ++i) std::memcpy(&pairs[i], places[i], sizeof pairs[i]);
    const Four front = (Four)Two{pairs[0], pairs[1]}, back = (Four)Two{pairs[2], pairs[3]};
    return between(__builtin_shufflevector(front, back, 0, 2, 4, 6), __builtin_shufflevector(front, back, 1, 3, 5, 7),
                   shares);
}

// They end at 0 and 255.
inline Channels less(Channels a, Channels b) { return a < b ? a : b; }
inline Four plus(Four a, Four b) { return (Four)((Channels)a + less((Channels)b, (Channels)~a)); }
inline Four minus(Four a, Four b) { return (Four)((Channels)a - less((Channels)a, (Channels)b)); }
inline Four average(Four a, Four b) { return (a & b) + ((a ^ b) >> 1 & 0x7F7F7F7F); }

// Light that passes through coloured glass.
inline Four product(Four light, Four glass)
{
    const auto share = [](Lanes byte) { return byte + (byte >> 7); }; // 255 is the whole
    const Lanes even = ((Lanes)light & 255) * share((Lanes)glass & 255) + 128,
                odd = ((Lanes)light >> 8) * share((Lanes)glass >> 8) + 128;
    return (Four)(even >> 8 | (odd & 0xFF00));
}

// Paint and light on a canvas, which has no holes.
inline Four shares_of_alpha(Four paint) { return shares((Ints)((paint >> 24) + (paint >> 31))); }
inline Four over(Four paint, Four canvas) { return between(canvas, paint | 0xFF000000, shares_of_alpha(paint)); }
inline Four light_on(Four paint, Four canvas) { return plus(canvas, between(Four{}, paint, shares_of_alpha(paint))); }

inline bool any(Four which)
{
    using Two = std::uint64_t __attribute__((vector_size(16)));
    const Two both = (Two)which;
    return (both[0] | both[1]) != 0;
}

// From 0 for black to 1 for white.
inline Floats brightness(Four pixels)
{
    const Lanes red_blue = ((Lanes)pixels & 255) * (Lanes)four(77u << 16 | 29), green = ((Lanes)pixels >> 8) * 150;
    const Four sum = ((Four)red_blue & 0xFFFF) + ((Four)red_blue >> 16) + ((Four)green & 0xFFFF);
    return __builtin_convertvector((Ints)sum, Floats) * (1 / 65280.0f);
}

// All pixels of a row become what `work` makes of them and of their place. It may look at up to three places too many.
template <class Work> void each_four(std::uint32_t* row, int pixels, Work work)
{
    int x = 0;
    for (; x + 4 <= pixels; x += 4) store(row + x, work(load<Four>(row + x), x));
    if (x == pixels) return;
    const std::size_t rest = static_cast<std::size_t>(pixels - x) * 4;
    Four last{};
    std::memcpy(&last, row + x, rest);
    last = work(last, x);
    std::memcpy(row + x, &last, rest);
}

}
