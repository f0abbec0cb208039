/*
 * Writes lines to stderr, remembering them so that repeats stay silent.
 */
#include "engine/services.h"

#include <cstdio>
#include <set>

namespace engine {

void log_once(const std::string& line)
{
    static std::set<std::string> written;
    if (written.insert(line).second) std::fprintf(stderr, "%s\n", line.c_str());
}

}
