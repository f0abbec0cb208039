// Plays the player's walks for a road: on foot with the arrow keys, by ship and by airship.
#pragma once

#include "app/way.h"
#include "engine/input.h"

#include <functional>
#include <string>

class Walker {
public:
    Walker(gameSystem& game, engine::Input& input, std::function<void(int)> frames)
        : game_(game), input_(input), frames_(std::move(frames))
    {
    }

    // All answer with what went wrong, if something did. A walk ends early when somebody speaks or another map begins.
    std::string walk(const Goal& goal);
    std::string talk(Pos2Int cell); // to whoever or whatever is there
    std::string board(int vehicle); // 0 the ship, 1 the airship
    std::string land(Pos2Int cell); // from the vehicle

private:
    bool is_held() const;
    bool speaks() const;
    bool settle();
    bool push(int direction, const std::function<bool()>& there);
    bool follow(const Leg& leg);
    bool step_beside(Pos2Int cell, int& direction, std::string& trouble);
    void turn_and_press(int direction);
    std::string change_ride(int direction, bool rides);
    std::string where() const;

    gameSystem& game_;
    engine::Input& input_;
    std::function<void(int)> frames_;
};
