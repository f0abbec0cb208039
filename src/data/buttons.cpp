/*
 * Lays out button rows and names the pictures and labels of buttons and gauges.
 */
#include "data/buttons.h"

// Three narrow buttons read row 5 + 3 - 1 = 7 and begin at 186, 402 and 618. Small ones have rows
// for three at most; six wide ones would already read a narrow row.
constexpr std::array<ButtonRow, 13> sel_btn_pos_tbl{{
    {380, 200, 220},
    {270, 200, 220},
    {160, 200, 220},
    {50, 200, 220},
    {30, 180, 180},
    {402, 156, 216},
    {294, 156, 216},
    {186, 156, 216},
    {78, 156, 216},
    {30, 156, 186},
    {403, 130, 160},
    {323, 130, 160},
    {243, 130, 160},
}};

// Labels are rows of sftKeyTbl: 12 gives u"履歴".
constexpr std::array<FieldButton, 10> menu_item_tbl{{
    {-1, -1, 2},
    {-1, -1, -1},
    {801, 801, -1},
    {-1, -1, -1},
    {-1, -1, -1},
    {837, 837, 12},
    {-1, -1, -1},
    {-1, -1, -1},
    {794, 794, 7},
    {793, 793, 8},
}};

constexpr std::array<std::u16string_view, 13> sftKeyTbl{u"",     u"ﾒﾆｭｰ", u"戻る",     u"キャンセル", u"ﾏｯﾌﾟ",
                                                        u"戻る", u"ﾀｲﾄﾙ", u"限界使用", u"単独使用",   u"ｽｷｯﾌﾟ",
                                                        u"次へ", u"ｾｰﾌﾞ", u"履歴"};

// Must be spelled exactly as in sftKeyTbl to be recognised.
constexpr std::array<std::u16string_view, 3> chkLabelTbl{u"戻る", u"キャンセル", u"BACK"};

constexpr std::array<std::u16string_view, 2> chkLabelTbl2{u"戻る", u"BACK"};

constexpr std::array<GaugePictures, 2> gage_ptn{{
    {913, 914},
    {1104, 1105},
}};

constexpr std::array<DivineGaugePictures, 2> divineGaugePtnTbl{{
    {966, 967, 968, 678},
    {1101, 1102, 1103, 1106},
}};
