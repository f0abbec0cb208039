/*
 * Keeps pictures as four-byte texels, or masks as one alpha byte each, and samples them into rows
 * of pixels. PixelSheet writes its bytes in fill and update; PixelReader fetches them through
 * texels or words and blends neighbours into buffers of its own. Reading and writing go in fours
 * and may run past the end, so sheets and buffers keep spare entries behind it.
 */
#include "engine/pixel_sheet.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr int four_more = 4;

std::uint32_t* room(std::vector<std::uint32_t>& row, int count)
{
    // For 5 pixels, steps of four write 8 entries, and clearing four behind the end reaches a
    // ninth, so count + 4 just suffices. Growing the row invalidates older pointers into it.
    const auto size = static_cast<std::size_t>(count + four_more);
    if (row.size() < size) row.resize(size);
    return row.data();
}

void swap_red_and_blue(std::uint8_t* bytes, std::size_t pixels)
{
    for (std::size_t i = 0; i < pixels; ++i) std::swap(bytes[4 * i], bytes[4 * i + 2]);
}

}

PixelSheet::PixelSheet(int w, int h, bool is_mask) : columns(w), rows(h), mask_(is_mask)
{
    width = w, height = h;
    if (mask_) bytes_.resize(static_cast<std::size_t>(w * h + four_more));
}

void PixelSheet::fill(Picture picture)
{
    columns = std::max(picture.width, 2), rows = std::max(picture.height, 2);
    if (columns != picture.width || rows != picture.height) {
        Picture wider{columns, rows, {}};
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x < columns; ++x) {
                // A side of one is doubled by repeating its edge, as blending needs a neighbour: 1
                // wide and 3 high, x = 1 and y = 2 take texel 2 * 1 + 0 = 2.
                const int texel = std::min(y, picture.height - 1) * picture.width + std::min(x, picture.width - 1);
                const auto from = picture.rgba.begin() + 4 * texel;
                wider.rgba.insert(wider.rgba.end(), from, from + 4);
            }
        picture = std::move(wider);
    }
    swap_red_and_blue(picture.rgba.data(), picture.rgba.size() / 4);
    bytes_ = std::move(picture.rgba);
    bytes_.resize(bytes_.size() + 4 * four_more);
}

void PixelSheet::update(int x, int y, const Picture& part)
{
    for (int line = 0; line < part.height; ++line) {
        // Nothing is clipped here, so the part must lie within the sheet.
        const auto to = static_cast<std::size_t>((y + line) * columns + x);
        const auto from = static_cast<std::size_t>(line * part.width), count = static_cast<std::size_t>(part.width);
        if (mask_) {
            for (std::size_t i = 0; i < count; ++i) bytes_[to + i] = part.rgba[4 * (from + i) + 3];
            continue;
        }
        std::copy_n(part.rgba.data() + 4 * from, 4 * count, bytes_.data() + 4 * to);
        swap_red_and_blue(bytes_.data() + 4 * to, count);
    }
}

const std::uint32_t* PixelSheet::texels(int row, int first, int count, std::vector<std::uint32_t>& place) const
{
    const int start = row * columns + first;
    if (!mask_) return words() + start;
    std::uint32_t* const made = room(place, count);
    for (int i = 0; i < count; ++i) made[i] = of_mask(start + i);
    return made;
}

std::uint32_t* PixelReader::row(const PixelSheet& sheet, const Axis& across, const Axis& down, int y, int count)
{
    const int last = across.at[static_cast<std::size_t>(count - 1)];
    const int first = across.plain ? across.first : std::min(across.at[0], last);
    // A mirrored axis runs backwards, hence min and max. Places 3 to 7 need texels 3 to 8, the
    // last as right neighbour: 7 + 2 - 3 = 6.
    const int needed = across.plain ? count : std::max(across.at[0], last) + 2 - first;
    const int upper = down.at[static_cast<std::size_t>(y)];
    const std::uint32_t shares = down.shares[static_cast<std::size_t>(y)], all_of_it = 256 * 0x10001;
    // A share of 0 takes the upper row alone and a full 256 the one below, so a single fetch does.
    const std::uint32_t* texels = sheet.texels(upper + (shares == all_of_it), first, needed, upper_);
    if (shares != 0 && shares != all_of_it) {
        const std::uint32_t* const next = sheet.texels(upper + 1, first, needed, lower_);
        // For a mask, texels already points into upper_. Asking for the same size leaves it where
        // it is, and each four are loaded before they are overwritten.
        std::uint32_t* const mixed = room(upper_, needed);
        for (int x = 0; x < needed; x += 4)
            store(mixed + x, between(load<Four>(texels + x), load<Four>(next + x), four(shares)));
        texels = mixed;
    }
    std::uint32_t* const made = room(row_, count);
    if (across.plain) {
        // Copied because the caller paints on the result, which must not change the sheet.
        std::copy_n(texels, count, made);
        return made;
    }
    texels -= first;
    // The axis is read up to the next multiple of four, so it needs valid entries behind count.
    for (int x = 0; x < count; x += 4) {
        const int* const at = &across.at[static_cast<std::size_t>(x)];
        store(made + x, between_neighbours({texels + at[0], texels + at[1], texels + at[2], texels + at[3]},
                                           load<Four>(&across.shares[static_cast<std::size_t>(x)])));
    }
    return made;
}

std::uint32_t* PixelReader::line(const PixelSheet& sheet, Vec3 from, Vec3 step, int count)
{
    constexpr Floats each{0, 1, 2, 3};
    // Stopping 1.004 short keeps the right and lower neighbours inside: with 2 columns, 0.996 *
    // 256 stays below 256, so column 0 blends with column 1.
    const Floats last_x = floats(static_cast<float>(sheet.columns) - 1.004f),
                 last_y = floats(static_cast<float>(sheet.rows) - 1.004f);
    std::uint32_t* const made = room(row_, count);
    const auto look = [&](auto between) {
        Floats x = from.x + step.x * each, y = from.y + step.y * each, z = from.z + step.z * each;
        for (int i = 0; i < count; i += 4, x += step.x * 4, y += step.y * 4, z += step.z * 4) {
            const Floats near = 1 / z;
            // Texel centres lie at halves, and the low eight bits are the neighbour's share: x / z
            // = 2.75 gives 2.25 * 256 = 576, which is column 2 with 64 of 256 from column 3.
            const Ints column = whole(smaller(larger(x * near - 0.5f, Floats{}), last_x) * 256),
                       row = whole(smaller(larger(y * near - 0.5f, Floats{}), last_y) * 256);
            const Ints at = (row >> 8) * sheet.columns + (column >> 8);
            const Four across = shares(column & 255);
            store(made + i,
                  engine::between(between(at, across), between(at + sheet.columns, across), shares(row & 255)));
        }
    };
    if (const std::uint32_t* const words = sheet.words())
        look([=](Ints at, Four shares) {
            return between_neighbours({words + at[0], words + at[1], words + at[2], words + at[3]}, shares);
        });
    else
        look([&](Ints at, Four shares) {
            const auto four_at = [&](int more) {
                return Four{sheet.of_mask(at[0] + more), sheet.of_mask(at[1] + more), sheet.of_mask(at[2] + more),
                            sheet.of_mask(at[3] + more)};
            };
            return between(four_at(0), four_at(1), shares);
        });
    return made;
}

}
