// Somebody before the screen of a simulated battle, who looks on in every step and may command the party.
#pragma once

#include "state/game.h"

class Player {
public:
    explicit Player(bool thinks) : thinks(thinks) {}
    void look(Rules& game);
    bool saw_sudden_fall() const { return sudden_fall; } // one blow, which nothing had announced, felled a healthy hero

private:
    void count_losses(const Rules& game);

    bool thinks, sudden_fall = false, is_sudden = false;
    int action = -1;
    int heaviest = 0; // loss by one action of the enemies so far, per cent of HP
    std::array<int, 4> before{};
    std::array<bool, 4> is_healthy{};
};
