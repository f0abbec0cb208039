// The ways in which heroes strike; `arms` names them.
#pragma once
#include "acts.h"

#include <functional>

inline Stance changed(Stance stance, const std::function<void(Stance&)>& change)
{
    change(stance);
    return stance;
}

std::vector<Beat> strike(const Stance& ready, const std::string& manner);
