// Somebody who plays as a road says: each word is a function here.
#pragma once

#include "app/app.h"
#include "app/walker.h"
#include "engine/services.h"
#include "state/game.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <sstream>
#include <string>
#include <utility>

constexpr int patience = 60 * 60; // steps that a word waits at most

class Player {
public:
    Player(engine::Services& services, std::filesystem::path pictures)
        : services_(services), pictures_(std::move(pictures)), game_(start_game(services))
    {
        services_.device.quit = [this] { quit_ = true; };
    }

    // Empty when every line could be done; else the one that could not, and why.
    std::string follow(const std::filesystem::path& road);
    void converse();

    // The words, with what stands behind them on the line. Empty when it could be done, else why not.
    std::string road(std::istringstream& in);
    std::string both(std::istringstream& in);

    // time.cpp
    std::string wait(std::istringstream& in);
    std::string until(std::istringstream& in);
    std::string expect(std::istringstream& in);
    std::string away(std::istringstream& in);
    std::string unfocus(std::istringstream& in);
    std::string window(std::istringstream& in);
    std::string shot(std::istringstream& in);
    std::string film(std::istringstream& in);

    // fingers.cpp
    std::string tap(std::istringstream& in);
    std::string drag(std::istringstream& in);
    std::string key(std::istringstream& in);
    std::string hold(std::istringstream& in);
    std::string pad(std::istringstream& in);

    // talk.cpp
    std::string read(std::istringstream& in);
    std::string answer(std::istringstream& in);

    // places.cpp
    std::string go(std::istringstream& in);
    std::string walk(std::istringstream& in);
    std::string leave(std::istringstream& in);
    std::string talk(std::istringstream& in);
    std::string board(std::istringstream& in);
    std::string aims(std::istringstream& in);
    std::string land(std::istringstream& in);
    std::string chapter(std::istringstream& in);
    std::string dice(std::istringstream& in);
    std::string set(std::istringstream& in);
    std::string give(std::istringstream& in);
    std::string save(std::istringstream& in);

    // fights.cpp
    std::string fight(std::istringstream& in);
    std::string fights(std::istringstream& in);
    std::string turn(std::istringstream& in);
    std::string orbs(std::istringstream& in);
    std::string party(std::istringstream& in);
    std::string role(std::istringstream& in);

private:
    struct Chapter {
        int number, place;
        bool led_here;
    };
    std::string play(const std::string& line);
    std::string take_picture(const std::string& name);
    Walker walker();
    void frames(int count);
    void fight_through();
    void read_notice();
    bool skips_scene_here();
    void look_at_flag();
    void touch(engine::TouchPhase phase, int x, int y);
    void touch_briefly(int x, int y);
    std::optional<long> value(std::istringstream& in) const;

    engine::Services& services_;
    std::filesystem::path pictures_, folder_; // of the road
    std::unique_ptr<gameSystem> game_;
    bool quit_ = false;
    int film_every_ = 0, filmed_ = 0; // steps
    bool skips_ = false;              // every scene that may be skipped
    int skipped_ = 0;
    std::optional<Chapter> followed_; // its flag on the map of the world
    std::string lost_;
    enum { are_won, run_by_themselves, are_real, are_played } fights_ = are_won;
};

bool in_fight(const gameSystem& game);
