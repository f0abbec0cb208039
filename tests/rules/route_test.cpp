#include "field/route_search.h"

#include <gtest/gtest.h>

namespace {

// Plays the way on a drawn map: "#" blocked, "A" start, "B" target. Answers the turns as text.
std::string route_on(const std::vector<std::string>& map)
{
    Pos2Int from{}, to{};
    for (int y = 0; y < static_cast<int>(map.size()); ++y)
        for (int x = 0; x < static_cast<int>(map[y].size()); ++x) {
            if (map[y][x] == 'A') from = {x, y};
            if (map[y][x] == 'B') to = {x, y};
        }
    const auto is_free = [&](Pos2Int p) {
        return p.y >= 0 && p.y < static_cast<int>(map.size()) && p.x >= 0 && p.x < static_cast<int>(map[p.y].size()) &&
               map[p.y][p.x] != '#';
    };
    std::string turns;
    for (const Pos2Int p : find_route(from, to, 20, is_free))
        turns += std::to_string(p.x) + "," + std::to_string(p.y) + " ";
    return turns;
}

TEST(Route, LeadsAroundObstaclesWithFewTurns)
{
    struct Case {
        const char* name;
        std::vector<std::string> map;
        const char* turns;
    };
    const Case cases[]{
        {"straight", {"A...B"}, "4,0 "},
        {"there already", {"A"}, ""},
        {"around a wall", {"A.#.B", "....."}, "0,1 4,1 4,0 "},
        {"through the only gap", {"A.#..", "..#..", "..#.B", "....."}, "0,3 4,3 4,2 "},
        {"as near as one comes", {"A..#B"}, "2,0 "},
        {"shut in", {"A#.B", "##.."}, ""},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(route_on(c.map), c.turns);
    }
}

}
