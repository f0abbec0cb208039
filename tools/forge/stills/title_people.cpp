// The heroes of the title, seen from behind: forge-title-people PALETTE DYES CAST OUTPUT
#include "people.h"

#include <filesystem>
#include <iostream>

int main(int count, char** words)
try {
    if (count != 5) {
        std::cerr << "usage: forge-title-people PALETTE DYES CAST OUTPUT\n";
        return 2;
    }
    const People people(words[1], words[2], {words[3]});
    std::filesystem::create_directories(words[4]);
    const Image dog = people.dog(6.0f, 194), boy = people.person("arlo", 4.5f, 172);
    Image both(820, 620); // both stand on its lower edge
    const auto stand = [&](const Image& figure, int x) {
        both.draw(figure, x - figure.width / 2, both.height - 10 - figure.height * 8 / 10);
    };
    stand(dog, 520);
    stand(boy, 230);
    save_png(both, std::string(words[4]) + "/title-people.png");
} catch (const std::exception& error) {
    std::cerr << "forge-title-people: " << error.what() << '\n';
    return 1;
}
