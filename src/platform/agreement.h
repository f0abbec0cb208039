// The user agreement: its text lies with the data, and the player's folder keeps which version was accepted.
#pragma once

#include "engine/services.h"

class zarunEulaClass {
public:
    explicit zarunEulaClass(engine::Services& services) : services_(services) {}
    bool EulaUpCheck() const; // is there a version that the player has not accepted?
    void EulaUpCheckOK();
    std::string EulaVerCheck() const;
    void showEula() const;

private:
    engine::Services& services_;
};
