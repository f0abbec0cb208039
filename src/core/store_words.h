// Where things lie in the saved stores. These places are the save format: a name may change, its place may not.
#pragma once

#include <array>
#include <bit>
#include <cstddef>

// Elements `first` to `first + length - 1`. Reads as its first index; [i] is the i-th one.
struct Span
{
    int first = 0, length = 1;
    constexpr operator int() const { return first; }
    constexpr int operator[](int i) const { return first + i; }
};

// `scr_hensu`: 9,000 words of the running game.
struct HensuWords
{
    Span story{1, 5};
    Span bloom{8};
    Span charts_seen{18, 2};
    Span trust{20, 4};
    Span side_quest{60, 25};
    Span party_order{430, 6}; // characters, -1 empty
    Span facility{437};       // how a facility opened from a message ended
    Span play_time{441, 4};   // milliseconds, lowest word first
    Span play_hours{445}, play_seconds{446};
    Span field{460}, place{461};
    Span gold{469, 2};
    Span points_seen{473, 4};
    Span battle_id{478}, encounter_id{479};
    Span box_opened{480, 74};
    Span guild_coins{416};
    Span place_name{421};
    Span level{950, 8};
    Span exp{958, 16};
    Span formation{1211, 8};
};
inline constexpr HensuWords word;

// `scr_flg`: 7,000 bytes of the running game.
struct FlgBytes
{
    Span ride{37};
    Span screen_covered{59}; // 1 black, 3 white, 0 open
    Span name{1272, 100};    // five names of 20 bytes: length, then UTF-8
};
inline constexpr FlgBytes flag;

// `sys_save`: 356 bytes of options and marks for all games.
struct SysSaveBytes
{
    Span music_volume{2}, vibration{3}, last_slot{4}, text_speed{6}, touch_by_nearness{18}, sound_muted{20},
        effect_volume{26}, voice_volume{27}, control_mode{28}, pad_used{31}, pad_size{42}, touch_particle{46},
        touch_mode{62};
    Span pad_button{102, 7};
    Span forging_random{110, 16};
    Span quality{145}; // 0 speed, 1 standard, 2 high
    Span pad_position{200, 4};
};
inline constexpr SysSaveBytes option;

namespace store_check {

// Two names may share elements only when one is meant to lie inside the other; those are listed here.
struct Shared
{
    Span a, b;
};
inline constexpr std::array<Shared, 0> meant{};

template <class Names> constexpr bool places_apart(const Names& names, int size)
{
    const auto spans = std::bit_cast<std::array<Span, sizeof(Names) / sizeof(Span)>>(names);
    for (std::size_t i = 0; i < spans.size(); ++i) {
        if (spans[i].first < 0 || spans[i].length < 1 || spans[i].first + spans[i].length > size) return false;
        for (std::size_t j = 0; j < i; ++j) {
            const Span &a = spans[i], &b = spans[j];
            if (a.first >= b.first + b.length || b.first >= a.first + a.length) continue;
            bool allowed = false;
            for (const Shared& s : meant)
                allowed |=
                    (s.a.first == a.first && s.b.first == b.first) || (s.a.first == b.first && s.b.first == a.first);
            if (!allowed) return false;
        }
    }
    return true;
}
static_assert(places_apart(word, 9000), "two names of scr_hensu share a word");
static_assert(places_apart(flag, 7000), "two names of scr_flg share a byte");
static_assert(places_apart(option, 356), "two names of sys_save share a byte");

}
