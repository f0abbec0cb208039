/*
 * Splits wide numbers over neighbouring or separately placed elements and joins them again, and
 * reads and changes single bits. The word functions that take one index pass on to those that take
 * a place for each part, so the order of the halves is settled there. Elements are signed, so each
 * is made unsigned before it is joined to others.
 */
#include "core/store.h"

namespace {

// Without the step through 16 unsigned bits, a word of -1 would widen to 32 ones and overwrite the
// other half.
std::uint32_t low_half(short word) { return static_cast<std::uint16_t>(word); }

}

int sint_get2(WordView words, int low, int high)
{
    // 70000 lies as 4464 in the low word and 1 in the high one: 1 * 65536 + 4464.
    return static_cast<int>(low_half(words[high]) << 16 | low_half(words[low]));
}

void sint_set2(Words words, int low, int high, int value)
{
    words[low] = static_cast<short>(value);
    words[high] = static_cast<short>(value >> 16);
}

void sint_add2(Words words, int low, int high, int add)
{
    // Added as unsigned numbers, because overflow of signed ones is undefined.
    const auto sum = static_cast<std::uint32_t>(sint_get2(words, low, high)) + static_cast<std::uint32_t>(add);
    sint_set2(words, low, high, static_cast<int>(sum));
}

int sint_get(WordView words, int idx) { return sint_get2(words, idx, idx + 1); }
void sint_set(Words words, int idx, int value) { sint_set2(words, idx, idx + 1, value); }
void sint_add(Words words, int idx, int add) { sint_add2(words, idx, idx + 1, add); }

int sint_cmp(WordView words, int idx, int value)
{
    return static_cast<int>(static_cast<std::uint32_t>(sint_get(words, idx)) - static_cast<std::uint32_t>(value));
}

long sint_get2(WordView words, int low, int middle, int high)
{
    // The high word must be widened before it is shifted, as a 32-bit number cannot be shifted by
    // 32.
    return static_cast<long>(low_half(words[high])) << 32 | static_cast<long>(low_half(words[middle])) << 16 |
           low_half(words[low]);
}

long slong_get(WordView words, int idx) { return sint_get2(words, idx, idx + 1, idx + 2); }

void slong_set(Words words, int idx, long value)
{
    // Bits from 48 up are dropped, so -1 comes back as 281474976710655.
    for (int piece = 0; piece < 3; ++piece) words[idx + piece] = static_cast<short>(value >> 16 * piece);
}

int bdat_get(ByteStoreView bytes, int idx, int size)
{
    std::uint32_t value = 0;
    // The bytes 0x34, 0x12 with size 2 give 0x1234. Only with size 4 can the result be negative.
    for (int i = 0; i < size; ++i) value |= std::uint32_t{static_cast<ubyte>(bytes[idx + i])} << 8 * i;
    return static_cast<int>(value);
}

void bdat_set(ByteStore bytes, int idx, int value, int size)
{
    for (int i = 0; i < size; ++i) bytes[idx + i] = static_cast<sbyte>(value >> 8 * i);
}

int bdat_get2(ByteStoreView bytes, int low, int high)
{
    return static_cast<ubyte>(bytes[low]) | static_cast<ubyte>(bytes[high]) << 8;
}

void bdat_set2(ByteStore bytes, int low, int high, int value)
{
    bytes[low] = static_cast<sbyte>(value);
    bytes[high] = static_cast<sbyte>(value >> 8);
}

bool sint_bit_get(WordView words, int idx, int len, int bit)
{
    if (bit <= 0) return false;
    // Bit 16 is the top bit of the first word, and bit 17 the lowest of the second. `len` counts
    // from `idx`, not from the start of the store.
    const int word = (bit - 1) / 16;
    return word < len && words[idx + word] >> (bit - 1) % 16 & 1;
}

void sint_bit_set(Words words, int idx, int len, int bit, bool set)
{
    if (bit <= 0) return;
    const int word = (bit - 1) / 16, mask = 1 << (bit - 1) % 16;
    if (word >= len) return;
    words[idx + word] = static_cast<short>(set ? words[idx + word] | mask : words[idx + word] & ~mask);
}

bool byte_bit_get(ByteStoreView bytes, int idx, int len, int bit)
{
    // Bit 9 is the second lowest of the second byte. A negative bit is refused before it can
    // become an index.
    return bit >= 0 && bit / 8 < len && bytes[idx + bit / 8] >> bit % 8 & 1;
}

void byte_bit_set(ByteStore bytes, int idx, int len, int bit, bool set)
{
    if (bit < 0 || bit / 8 >= len) return;
    const int mask = 1 << bit % 8;
    bytes[idx + bit / 8] = static_cast<sbyte>(set ? bytes[idx + bit / 8] | mask : bytes[idx + bit / 8] & ~mask);
}
