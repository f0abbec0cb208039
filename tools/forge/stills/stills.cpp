/*
 * Gathers the pictures of all parts into one map on first use; a name found twice keeps its first
 * picture.
 */
#include "stills.h"

const Stills& stills()
{
    static const Stills all = [] {
        Stills stills = open_air();
        stills.merge(indoors());
        stills.merge(last_things());
        stills.merge(summer());
        stills.merge(autumn_days());
        stills.merge(winter());
        stills.merge(old_days());
        stills.merge(secret_places());
        return stills;
    }();
    return all;
}
