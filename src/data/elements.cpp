/*
 * Gives each Element value its Japanese name, in enum order.
 */
#include "data/elements.h"

constexpr std::array<std::u16string_view, 8> zokuNameTbl{u"無", u"火", u"水", u"木", u"岩", u"斬", u"打", u"射"};
