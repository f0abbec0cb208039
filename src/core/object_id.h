// Names an object of the scene in plain records. It never dangles: the scene answers none for an object that is gone.
#pragma once

#include <cstdint>

struct ObjectId {
    std::uint32_t value = 0;
    explicit operator bool() const { return value != 0; }
    bool operator==(const ObjectId&) const = default;
};
