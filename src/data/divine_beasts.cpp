#include "data/divine_beasts.h"

constexpr std::array<DivineBeast, 6> divine_beasts{{
    {u"神獣:春神", 1, 135},
    {u"神獣:夏神", 3, 87},
    {u"神獣:秋神", 2, 45},
    {u"神獣:冬神", 2, 195},
    {u"ゼツ＆メツ", 5, 25},
    {u"ウ＝ケーツケ", 91, 99},
}};
