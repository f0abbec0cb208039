// The help pages. A line of a page may begin with codes, in this order: "#NNN" draws strip NNN of the topic's picture,
// "$N$" moves the text right by N, "@N" colours it (help_colours), "*" centres it.
#pragma once

#include <array>
#include <span>
#include <string_view>

struct HelpTopic {
    std::u16string_view title;
    std::array<std::u16string_view, 2> summary;
    short picture, second_picture; // numbers for help_ptn and help_second_ptn; -1 none
    std::span<const std::u16string_view> lines;
};
extern const std::array<HelpTopic, 12> help;
constexpr int help_strips = 60, help_strip_x = 22;
