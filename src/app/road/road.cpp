/*
 * Plays a road line by line: the first word of a line is looked up in a table and leads to a
 * function of Player, which reads the rest of the line itself. An empty answer means that it went
 * well, and other text is the trouble, which climbs through play() and follow() to run_road() and
 * ends the road there. Roads may call roads, with folder_ as the state that tells where names are
 * looked for. The same play() serves a conversation on standard input, where trouble is only
 * printed and the next line is read.
 */
#include "app/road/road.h"

#include "app/road/player.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <iostream>
#include <string_view>

namespace {

struct Word {
    std::string_view name;
    std::string (Player::*act)(std::istringstream&);
};
// A new word needs a line here and a public function of this shape in Player; the search takes the
// first match.
constexpr Word vocabulary[]{
    // the road itself, and time
    {"road", &Player::road},
    {"both", &Player::both},
    {"wait", &Player::wait},
    {"until", &Player::until},
    {"expect", &Player::expect},
    {"shot", &Player::shot},
    {"film", &Player::film},
    // the window
    {"away", &Player::away},
    {"unfocus", &Player::unfocus},
    {"window", &Player::window},
    // fingers
    {"tap", &Player::tap},
    {"drag", &Player::drag},
    {"key", &Player::key},
    {"hold", &Player::hold},
    {"pad", &Player::pad},
    // people
    {"read", &Player::read},
    {"answer", &Player::answer},
    {"talk", &Player::talk},
    // places
    {"go", &Player::go},
    {"walk", &Player::walk},
    {"leave", &Player::leave},
    {"board", &Player::board},
    {"land", &Player::land},
    {"aims", &Player::aims},
    // fights
    {"fight", &Player::fight},
    {"fights", &Player::fights},
    {"turn", &Player::turn},
    {"orbs", &Player::orbs},
    {"party", &Player::party},
    {"role", &Player::role},
    // what the game remembers
    {"chapter", &Player::chapter},
    {"dice", &Player::dice},
    {"set", &Player::set},
    {"give", &Player::give},
    {"save", &Player::save},
};

}

std::string Player::play(const std::string& line)
{
    // Without a # the search gives npos, and substr then takes the whole line. Empty lines and
    // mere comments do nothing and count as done.
    std::istringstream in(line.substr(0, line.find('#')));
    std::string name;
    if (!(in >> name)) return {};
    const auto word = std::ranges::find(vocabulary, name, &Word::name);
    if (word == std::end(vocabulary)) return "nobody knows how to " + name;
    const std::string trouble = (this->*word->act)(in);
    // Trouble with the flag comes up while steps pass inside a word, so it is collected here and
    // emptied. If the word has trouble of its own, that goes first and lost_ waits for a later
    // word.
    return trouble.empty() ? std::exchange(lost_, {}) : trouble;
}

std::string Player::follow(const std::filesystem::path& road)
{
    std::ifstream file(road);
    if (!file) return road.string() + ": no such road";
    // Roads called from this one are looked for beside it. The caller's folder is put back below,
    // after trouble too, since a conversation goes on with it.
    const std::filesystem::path caller = std::exchange(folder_, road.parent_path());
    std::string line, trouble;
    // Stops at the first trouble. In nested roads each level puts its own file, line number and
    // text in front, so the message reads from the outermost road inwards.
    for (int number = 1; trouble.empty() && std::getline(file, line); ++number)
        if (trouble = play(line); !trouble.empty())
            trouble = road.string() + ":" + std::to_string(number) + ": " + line + ": " + trouble;
    folder_ = caller;
    return trouble;
}

// Somebody plays word by word: each is answered, and one that cannot be done ends nothing.
void Player::converse()
{
    fights_ = are_played;
    for (std::string line; !quit_ && std::getline(std::cin, line);) {
        const std::string trouble = play(line);
        std::cout << (trouble.empty() ? "done" : trouble) << std::endl;
    }
}

std::string Player::road(std::istringstream& in)
{
    std::string name;
    return in >> name ? follow(folder_ / name) : "which road?";
}

bool run_road(engine::Services& services, const std::filesystem::path& road, const std::filesystem::path& pictures)
{
    Player player(services, pictures);
    // A conversation counts as a success whatever its words answered.
    if (road == "-") {
        player.converse();
        return true;
    }
    const std::string trouble = player.follow(road);
    if (!trouble.empty()) std::fprintf(stderr, "%s\n", trouble.c_str());
    return trouble.empty();
}
