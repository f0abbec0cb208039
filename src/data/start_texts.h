// Texts around the start of the game: quality, difficulty, downloads, agreement, licences.
#pragma once

#include <array>
#include <span>
#include <string_view>

struct StartChoice {
    std::u16string_view button, heading, help;
};
extern const std::array<StartChoice, 3> graphic_setumei; // speed, standard, high quality
extern const std::array<StartChoice, 4> nannido_setumei; // difficulty

extern const std::array<std::u16string_view, 2> res_down_str, res_redown_str; // may the data be fetched?

extern const std::array<std::u16string_view, 13> eula_qes_msg_str; // all of them are drawn
extern const std::array<std::u16string_view, 2> eula_qes_str;      // refuse, agree
extern const std::array<std::u16string_view, 2> eula_pp_str;       // {0}: version of the agreement

constexpr std::u16string_view NasuFontButtonStr = u"権利表記について";
std::span<const std::u16string_view> NasuFontLicensesStr(); // licences, by line

// Rolls up the screen before the credits.
struct RollingLine {
    int colour; // of col_tbl
    std::u16string_view text;
};
extern const std::array<RollingLine, 12> prologue2_str;
