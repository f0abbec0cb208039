/*
 * Pins the exact numbers that game rules get from small building blocks: integers spread over
 * shorts and bytes, random streams, angles, curves and text conversion. Each test builds its own
 * state and needs no other. Many expected values include the loss from truncation, so a more exact
 * sine, for example, would fail here.
 */
#include "core/fixed_math.h"
#include "core/random.h"
#include "core/store.h"
#include "core/text.h"

#include <gtest/gtest.h>

TEST(Store, wide_values_carry_between_their_words)
{
    Array<short, 4> words{};
    sint_set(words, 0, -1);
    // The low word comes first, and a negative value fills the high word with ones.
    EXPECT_EQ(words[1], -1);
    sint_add(words, 0, 1);
    EXPECT_EQ(sint_get(words, 0), 0);
    sint_set(words, 0, 65535);
    sint_add(words, 0, 1);
    EXPECT_EQ(words[0], 0);
    EXPECT_EQ(words[1], 1);
    sint_add2(words, 0, 1, -1);
    EXPECT_EQ(sint_get(words, 0), 65535);
    EXPECT_LT(sint_cmp(words, 0, 65536), 0);
    slong_set(words, 0, -1);
    // Only 48 bits come back, and without a sign, so -1 reads as the largest such value.
    EXPECT_EQ(slong_get(words, 0), (1L << 48) - 1);
}

TEST(Store, byte_fields_and_bit_sets_stay_inside_their_length)
{
    Array<sbyte, 4> bytes{};
    // Two bytes keep 70000 - 65536 = 4464; the carry must not reach the third byte.
    bdat_set(bytes, 0, 70000, 2);
    EXPECT_EQ(bytes[2], 0);
    EXPECT_EQ(bdat_get(bytes, 0, 2), 4464);
    EXPECT_EQ(bdat_get(bytes, 0, 0), 0);

    Array<short, 3> words{};
    // Word bits count from one: 17 is the lowest bit of the second word, and 33 already lies
    // beyond a length of two. Byte bits below count from zero, so 7 is the sign bit.
    sint_bit_set(words, 0, 2, 17, true);
    EXPECT_EQ(words[1], 1);
    sint_bit_set(words, 0, 2, 33, true);
    EXPECT_EQ(words[2], 0);
    EXPECT_FALSE(sint_bit_get(words, 0, 2, 33));
    EXPECT_TRUE(sint_bit_get(words, 0, 2, 17));

    bytes = {};
    byte_bit_set(bytes, 0, 1, 7, true);
    byte_bit_set(bytes, 0, 1, 8, true);
    EXPECT_EQ(bytes[0], -128);
    EXPECT_EQ(bytes[1], 0);
    EXPECT_TRUE(byte_bit_get(bytes, 0, 1, 7));
}

TEST(Random, streams_are_apart_and_repeatable)
{
    RandomStreams random{};
    set_seed(random, 0, 123456789, 362436069, 521288629, 88675123);
    // These seeds are the customary start of xorshift128, whose first output is 3701687786;
    // without its top bit that is 1554204138.
    EXPECT_EQ(srnd(random), 1554204138); // players of old know the first roll of a session
    for (int i = 0; i < 1000; ++i) EXPECT_LT(srnd_i(random, 100), 100);
    EXPECT_EQ(srnd_i(random, -1), 0);

    // Seeding or stepping streams 1 and 2 must leave stream 0 alone, or its later rolls would
    // change.
    const long game = random.srnd_w[0];
    set_seed(random, 1, 500);
    step(random, 1);
    set_seed(random, 2, 1);
    EXPECT_EQ(random.srnd_w[0], game);
}

TEST(FixedMath, sines_and_directions)
{
    // One is 65536. Half of it comes out as 32767 because the product is cut towards zero, which
    // also gives -32767 at 210 degrees.
    for (auto [degrees, sine] : {std::pair{30, 32767}, {210, -32767}, {-90, -65536}, {450, 65536}, {3690, 65536}})
        EXPECT_EQ(sin_get(degrees), sine) << degrees;

    struct Case {
        int x, y, degrees, steps;
    };
    // With y growing downwards, degrees run anticlockwise and the 4096 steps clockwise: straight
    // up is 90 degrees but about three quarters of 4096.
    for (const auto& c : {Case{10, 0, 0, 0},
                          {0, -10, 90, 3073},
                          {-10, 0, 180, 2049},
                          {0, 10, 270, 1024},
                          {0, 0, 0, 0},
                          {10, -10, 46, 3586},
                          {-10, -10, 134, 2560},
                          {10, 10, 314, 511}}) {
        EXPECT_EQ(sub_deg_get(0, 0, c.x, c.y), c.degrees) << c.x << ", " << c.y;
        EXPECT_EQ(search_deg4096(0, 0, c.x, c.y), c.steps) << c.x << ", " << c.y;
    }
}

TEST(FixedMath, curves_return_to_rest)
{
    for (auto [time, value] : {std::pair{0, 100}, {45, 79}, {90, 69}, {180, 100}})
        EXPECT_EQ(ping_pong_num_get(time, 100, 30, 2), value) << time;
    // The first hop lasts 0.5 seconds and peaks at 40, the second ends at 0.8 and peaks at 8;
    // after that the height stays 0.
    for (auto [time, height] : {std::pair{0.25f, 40.0f}, {0.5f, 0.0f}, {0.65f, 8.0f}, {0.8f, 0.0f}, {5.0f, 0.0f}})
        EXPECT_NEAR(BezieDamageMoveGet(time), height, 0.001f) << time;
}

TEST(Text, numbers_and_encodings)
{
    EXPECT_EQ(zero_fill(7, 3), "007");
    EXPECT_EQ(zero_fill(1234, 3), "1234");
    EXPECT_TRUE(get_str_large_numL(5, 3) == u"００５");
    EXPECT_TRUE(get_str_large_numL(0, 1) == u"０");
    EXPECT_EQ(PeriodDelete("1.2.10"), "1210");

    for (std::u16string_view text : {u"abc", u"銀砂のロンド", u"𠮷野家", u""}) EXPECT_TRUE(utf16(utf8(text)) == text);
    // A three-byte character that breaks off gives one replacement character for each of its
    // bytes.
    EXPECT_TRUE(utf16("a\xE9\x8A") == u"a\xFFFD\xFFFD");
    EXPECT_EQ(utf8_prefix("銀砂", 5), "銀"); // three bytes each
}
