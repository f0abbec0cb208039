#include "reader.h"

#include "image.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>
#include <sstream>

std::vector<std::string> words_of(const std::string& line)
{
    std::istringstream in(line.substr(0, line.find("//")));
    std::vector<std::string> words;
    for (std::string word; in >> word;) words.push_back(word);
    return words;
}

int number_of(const std::string& word)
{
    std::size_t read = 0;
    int value = 0;
    try {
        value = std::stoi(word, &read, 0);
    } catch (const std::exception&) {
        read = 0;
    }
    if (read == 0 || read != word.size()) throw std::invalid_argument("\"" + word + "\" is no number");
    return value;
}

int facing_of(const std::string& word)
{
    static const std::array<std::string, 4> facings{"right", "up", "left", "down"};
    const auto found = std::ranges::find(facings, word);
    if (found == facings.end()) throw std::invalid_argument("\"" + word + "\" is no direction");
    return static_cast<int>(found - facings.begin());
}

int known(const Numbers& numbers, const std::string& name, const char* kind)
{
    const auto found = numbers.find(name);
    if (found == numbers.end()) throw std::invalid_argument("no " + std::string(kind) + " \"" + name + "\"");
    return found->second;
}

Places read_places(const std::string& path)
{
    Places places;
    std::ifstream in(path);
    if (!in) throw std::runtime_error(path + ": cannot be read");
    std::string name;
    for (Place p; in >> name >> p.x >> p.y >> p.width >> p.height;) places[name] = p;
    return places;
}

Place find_place(const Places& places, const std::string& where)
{
    const std::size_t at = where.find('@');
    const auto found = places.find(where.substr(0, at));
    if (found == places.end()) throw std::invalid_argument("no place \"" + where + "\"");
    Place place = found->second;
    if (at == where.npos) return place;
    int dx = 0, dy = 0, width = 1, height = 1;
    const int read = std::sscanf(where.c_str() + at, "@%d,%d,%d,%d", &dx, &dy, &width, &height);
    if (read != 2 && read != 4)
        throw std::invalid_argument("a place beside another is NAME@X,Y or NAME@X,Y,WIDTH,HEIGHT");
    return {place.x + dx, place.y + dy, width, height};
}

Numbers read_numbers(const std::string& path)
{
    Numbers numbers;
    std::ifstream in(path);
    if (!in) throw std::runtime_error(path + ": cannot be read");
    int number = 0;
    for (std::string line; std::getline(in, line);) {
        ++number;
        const auto words = words_of(line);
        if (words.empty()) continue;
        if (words.size() != 2) throw Fault(path, number, "a line is a name and a number");
        numbers[words[0]] = number_of(words[1]);
    }
    return numbers;
}

namespace {

// when chapter < 3 and not flag NAME and ...
Conditions read_conditions(const std::vector<std::string>& words, std::size_t at, const Lexicon& lexicon)
{
    static const std::array<std::string, 6> comparisons{"!=", "=", "<", ">", "<=", ">="};
    Conditions conditions;
    const auto next = [&]() -> const std::string& {
        if (at >= words.size()) throw std::invalid_argument("the condition is not complete");
        return words[at++];
    };
    while (at < words.size()) {
        std::string word = next();
        if (!conditions.empty()) {
            if (word != "and") throw std::invalid_argument("conditions are joined by \"and\"");
            word = next();
        }
        const bool negated = word == "not";
        if (negated) word = next();
        if (word == "flag") {
            conditions.push_back({negated ? "clear" : "set", known(lexicon.flags, next(), "flag")});
        } else if ((word == "chapter" || word == "quest") && !negated) {
            const int compared = word == "chapter" ? story_word : quest_words + number_of(next()) - first_quest;
            const std::string comparison = next();
            if (std::ranges::find(comparisons, comparison) == comparisons.end())
                throw std::invalid_argument("\"" + comparison + "\" compares nothing");
            conditions.push_back({comparison, number_of(next()), compared});
        } else {
            throw std::invalid_argument("a condition begins with \"chapter\", \"quest N\", \"flag\" or \"not flag\"");
        }
    }
    return conditions;
}

class MapReader {
public:
    MapReader(const std::string& path, const Lexicon& lexicon) : lexicon_(lexicon)
    {
        script_.file = path;
        const std::size_t slash = path.rfind('/') + 1;
        script_.name = path.substr(slash, path.rfind('.') - slash);
    }

    MapScript read()
    {
        std::ifstream in(script_.file);
        int number = 0;
        for (std::string line; std::getline(in, line);) {
            ++number;
            try {
                take({number, line});
            } catch (const std::exception& fault) {
                throw Fault(script_.file, number, fault.what());
            }
        }
        if (script_.field < 0) throw Fault(script_.file, 1, "it does not say which field it is for");
        if (!strolls_.lines.empty()) script_.scenes.push_back(strolls_);
        return std::move(script_);
    }

private:
    void take(const Line& line)
    {
        const auto words = words_of(line.text);
        if (!words.empty() && words[0] == "scene") {
            begin_scene(words, line.number);
        } else if (!script_.scenes.empty()) {
            if (line.text.starts_with("//")) return;
            script_.scenes.back().lines.push_back(line);
        } else if (!words.empty()) {
            declare(words, line.number);
        }
    }

    std::size_t when_at(const std::vector<std::string>& words)
    {
        return static_cast<std::size_t>(std::ranges::find(words, "when") - words.begin());
    }
    Conditions conditions(const std::vector<std::string>& words)
    {
        return read_conditions(words, std::min(when_at(words) + 1, words.size()), lexicon_);
    }

    void begin_scene(const std::vector<std::string>& words, int line)
    {
        const std::size_t end = when_at(words);
        if (end != 2 && end != 4) throw std::invalid_argument("scene NAME [at PLACE | on entry] [when CONDITION]");
        script_.scenes.push_back({words[1], end == 4 ? words[3] : "", conditions(words), {}, line});
    }

    void declare(const std::vector<std::string>& words, int line)
    {
        const std::string& kind = words[0];
        const std::size_t count = when_at(words);
        if (kind == "field" && count == 3) {
            script_.field = number_of(words[1]);
            script_.map = words[2];
        } else if (kind == "player" && count == 4) { // player at PLACE FACING
            script_.figures.push_back({"player", words[2], FigureKind::person, 1, facing_of(words[3]), {}, line});
        } else if (kind == "person" && (count == 5 || count == 7)) { // person LOOK at PLACE FACING [as NAME]
            script_.figures.push_back({count == 7 ? words[6] : words[3], words[3], FigureKind::person,
                                       known(lexicon_.looks, words[1], "look"), facing_of(words[4]), conditions(words),
                                       line});
        } else if ((kind == "thing" || kind == "ground") && (count == 2 || count == 4)) { // thing PLACE [as NAME]
            script_.figures.push_back({words[count - 1], words[1],
                                       kind == "thing" ? FigureKind::thing : FigureKind::ground, 0, 3,
                                       conditions(words), line});
        } else if (kind == "exit" && count == 6) { // exit PLACE FACING to MAP/PLACE FACING
            const std::size_t slash = words[4].find('/');
            if (slash == words[4].npos) throw std::invalid_argument("an exit leads to MAP/PLACE");
            script_.exits.push_back({words[1], words[4].substr(0, slash), words[4].substr(slash + 1),
                                     facing_of(words[2]), facing_of(words[5]), conditions(words), line});
        } else if (kind == "stroll" && words.size() > 3) { // stroll NAME STEP then STEP
            std::string steps = "!";
            for (const std::string& word : words) steps += ' ' + word;
            strolls_.lines.push_back({line, steps});
        } else {
            throw std::invalid_argument("\"" + kind + "\" is not understood here");
        }
    }

    const Lexicon& lexicon_;
    MapScript script_;
    Scene strolls_{strolls, strolls, {}, {}, 1}; // of all who walk about: it begins whenever the map is entered
};

}

MapScript read_map_script(const std::string& path, const Lexicon& lexicon) { return MapReader(path, lexicon).read(); }
