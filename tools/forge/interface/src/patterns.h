#pragma once

#include "picture.h"

#include <map>

// Every picture that has been cut, by its pattern number: drawings of whole screens are put together from them.
using Patterns = std::map<int, Picture>;
