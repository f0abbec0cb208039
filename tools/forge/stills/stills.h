#pragma once
#include "painting.h"
#include "people.h"

using Still = void (*)(Painting& painting, const People& people);
using Stills = std::map<std::string, Still>; // by the names that scenes use
const Stills& stills();

// Parts of the list, by where they play
Stills open_air();
Stills indoors();
Stills last_things();
Stills summer();
Stills autumn_days();
Stills winter();
Stills old_days();
Stills secret_places();
