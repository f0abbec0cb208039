#include "data/fields.h"

#include "core/table.h"

constexpr std::array<signed char, 49> map_bgm_tbl{4,  4,  4, 4, 5,  5, 5, 5, 4, 4, 7, 7, 7, 7,  7, 7, 7,
                                                  7,  8,  8, 9, 9,  8, 9, 8, 9, 9, 9, 8, 9, 8,  9, 8, 8,
                                                  10, 10, 8, 9, 10, 8, 9, 8, 9, 8, 9, 8, 9, 10, 9};

constexpr std::array<MusicChange, 0> map_bgm_chg_tbl{};

constexpr std::array<Season, 50> mapKisetuTbl = [] {
    using enum Season;
    return std::array{spring, spring, spring, spring, summer, autumn, autumn, winter, winter, spring,
                      summer, spring, spring, spring, autumn, autumn, winter, summer, summer, spring,
                      spring, summer, summer, autumn, autumn, winter, winter, spring, spring, summer,
                      summer, summer, spring, winter, spring, spring, spring, autumn, spring, spring,
                      spring, spring, spring, spring, spring, summer, autumn, winter, spring, summer};
}();

int banner_style(int place)
{
    static constexpr std::array<signed char, 50> mapNameEfeTbl{-1, 0, 0, 0, 1, 2, 2, 3, 3, 0, 1, 0, 4, 0, 2, 2, 3,
                                                               1,  1, 0, 0, 1, 1, 2, 2, 3, 3, 4, 0, 1, 1, 1, 4, 3,
                                                               0,  5, 5, 2, 5, 5, 0, 1, 2, 3, 0, 1, 2, 3, 4, 1};
    return row_or(mapNameEfeTbl, place, -1);
}

constexpr std::array<UnopenedBoxes, 9> takara_sousuu_minus_chk{{
    {180, 4},
    {181, 4},
    {182, 4},
    {183, 4},
    {184, 4},
    {185, 4},
    {186, 4},
    {187, 4},
    {188, 22},
}};

constexpr std::array<CMapInEveTyp, 9> MapInEveTypTbl{{
    {2, EMapInEveTyp::HidePlayer},
    {3, EMapInEveTyp::HidePlayer},
    {11, EMapInEveTyp::HidePlayer},
    {22, EMapInEveTyp::HidePlayer},
    {5, EMapInEveTyp::HidePlayer},
    {14, EMapInEveTyp::HidePlayer},
    {7, EMapInEveTyp::HidePlayer},
    {16, EMapInEveTyp::HidePlayer},
    {10, EMapInEveTyp::HidePlayer},
}};
