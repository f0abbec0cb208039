// No two names of the stores share a place by accident: checked here once, when this file is compiled.
#include "core/store_words.h"

#include <bit>

namespace {

// Two names may share elements only when one is meant to lie inside the other; those are listed here.
struct Shared {
    Span a, b;
};
inline constexpr std::array<Shared, 4> meant{{
    {{6800, 50}, {6816}},     // the story resets one map's entry
    {{4681, 20}, {4685, 18}}, // a map has one or two lasting figures
    {{4681, 20}, {4682}},
    {{4681, 20}, {4684}},
}};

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
