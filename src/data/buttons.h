// Rows of buttons, the buttons of the field, the labels of the two soft keys, gauges. Pictures are pattern numbers.
#pragma once

#include <array>
#include <string_view>

// Where a row of buttons begins, by style and number of buttons.
struct ButtonRow {
    short x, width, step;
};
enum ButtonRowStyle { wide_buttons = 0, narrow_buttons = 5, small_buttons = 10 };
extern const std::array<ButtonRow, 13> sel_btn_pos_tbl; // [style + buttons - 1]

struct FieldButton {
    short picture, selected_picture;
    short label; // soft-key label, -1 none
};
extern const std::array<FieldButton, 10> menu_item_tbl;

// Labels 2, 3 and 5 also tell the back key what to press: their texts may not change.
extern const std::array<std::u16string_view, 13> sftKeyTbl;
extern const std::array<std::u16string_view, 3> chkLabelTbl;  // the first soft key goes back under these labels,
extern const std::array<std::u16string_view, 2> chkLabelTbl2; // the second under these

struct GaugePictures {
    short fill, frame;
};
extern const std::array<GaugePictures, 2> gage_ptn; // heroes, enemies

struct DivineGaugePictures {
    short left, middle, right, fill;
};
extern const std::array<DivineGaugePictures, 2> divineGaugePtnTbl; // outside battle, in battle
