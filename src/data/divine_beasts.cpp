#include "data/divine_beasts.h"

// Row 1 is offered once word 3 has reached 87.
constexpr std::array<DivineBeast, 6> divine_beasts{{
    {u"神獣:春神", 1, 135, 86},
    {u"神獣:夏神", 3, 87, 87},
    {u"神獣:秋神", 2, 45, 88},
    {u"神獣:冬神", 2, 195, 89},
    {u"ゼツ＆メツ", 5, 25, 9},
    {u"ウ＝ケーツケ", 91, 99, 8},
}};
