// How values wider than one element lie in the stores of words and bytes. The stores are the save format.
#pragma once

#include "core/types.h"

#include <span>

using Words = std::span<short>;
using WordView = std::span<const short>;
using ByteStore = std::span<sbyte>;
using ByteStoreView = std::span<const sbyte>;

// 32 bits in two words, the low half first or at places that the caller names. Additions wrap.
int sint_get(WordView words, int idx);
void sint_set(Words words, int idx, int value);
void sint_add(Words words, int idx, int add);
int sint_cmp(WordView words, int idx, int value); // below, at or above 0
int sint_get2(WordView words, int low, int high);
void sint_set2(Words words, int low, int high, int value);
void sint_add2(Words words, int low, int high, int add);

// 48 bits in three words, read back unsigned.
long sint_get2(WordView words, int low, int middle, int high);
long slong_get(WordView words, int idx);
void slong_set(Words words, int idx, long value);

// 1 to 4 bytes, least significant first. Widths below 4 read back unsigned.
int bdat_get(ByteStoreView bytes, int idx, int size);
void bdat_set(ByteStore bytes, int idx, int value, int size);
int bdat_get2(ByteStoreView bytes, int low, int high);
void bdat_set2(ByteStore bytes, int low, int high, int value);

// Sets of bits: in words numbered from 1, in bytes from 0. Bits beyond `len` elements read 0 and cannot be set.
bool sint_bit_get(WordView words, int idx, int len, int bit);
void sint_bit_set(Words words, int idx, int len, int bit, bool set);
bool byte_bit_get(ByteStoreView bytes, int idx, int len, int bit);
void byte_bit_set(ByteStore bytes, int idx, int len, int bit, bool set);
