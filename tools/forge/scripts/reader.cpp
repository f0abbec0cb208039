/*
 * Turns the text sources of a map into a MapScript: figures, exits, lights, fogs and scenes, whose
 * lines stay raw text for SceneWriter. MapReader takes the files line by line; up to the first
 * scene line of a file each line declares something, after it the lines belong to scenes. What
 * stands behind "when" goes through ConditionReader, which looks names up in the lexicon and gives
 * each count a word from the map's own table. The small helpers throw std::invalid_argument
 * without knowing where they are; MapReader catches that and adds file and line through fault_in.
 */
#include "reader.h"

#include "data/quests.h"
#include "image.h"
#include "texts.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>
#include <sstream>
#include <utility>

// Everything from the first // on is cut off, so a word can never contain two slashes in a row. A
// line of blanks or comment alone gives no words.
std::vector<std::string> words_of(const std::string& line)
{
    std::istringstream in(line.substr(0, line.find("//")));
    std::vector<std::string> words;
    for (std::string word; in >> word;) words.push_back(word);
    return words;
}

// Base 0 lets the prefix decide: 0x1F is 31, and a leading zero means octal, so 010 is 8. The
// whole word must be read: 12a is refused, and so is a number too large for int.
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

// The position in the list is the number used everywhere else: find_arrival has an enum in the
// same order, and declare writes 3 for figures that face down.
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

// Each record is five words, a name and four numbers, and line ends do not matter. A name that
// comes again replaces the earlier place.
Places read_places(const std::string& path)
{
    Places places;
    std::ifstream in(path);
    if (!in) throw std::runtime_error(path + ": cannot be read");
    std::string name;
    for (Place p; in >> name >> p.x >> p.y >> p.width >> p.height;) places[name] = p;
    return places;
}

// X and Y count from the upper left cell of the named place, not from its middle. With a place at
// 10,5 the text NAME@2,-1 gives the cell 12,4.
Place find_place(const Places& places, const std::string& where)
{
    const std::size_t at = where.find('@');
    const auto found = places.find(where.substr(0, at));
    if (found == places.end()) throw std::invalid_argument("no place \"" + where + "\"");
    Place place = found->second;
    if (at == where.npos) return place;
    // The size does not come from the named place: with only two numbers behind the @ the result
    // is a single cell.
    int dx = 0, dy = 0, width = 1, height = 1;
    const int read = std::sscanf(where.c_str() + at, "@%d,%d,%d,%d", &dx, &dy, &width, &height);
    // sscanf returns how many numbers it read. Three would be a width without a height, so only
    // two or four pass.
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
        // Comments and empty lines are gone by now but were counted, so the number in the fault is
        // the one an editor shows.
        if (words.size() != 2) throw Fault(path, number, "a line is a name and a number");
        numbers[words[0]] = number_of(words[1]);
    }
    return numbers;
}

// The facing is the direction in which one walks on arriving, so the cell lies beyond the place on
// that side and in the middle of its other axis. The places are found by the stem of the map's
// files, not by the name of the script; a stem that world.places lacks throws out of at().
Arrival find_arrival(const World& world, const std::string& map, const std::string& place, int facing)
{
    const auto found = world.maps.find(map);
    if (found == world.maps.end()) throw std::invalid_argument("no map \"" + map + "\"");
    const Place to = find_place(world.places.at(found->second.map), place);
    enum { right, up, left, down };
    const bool upright = facing == up || facing == down;
    // An even size has no middle cell. The division then gives the left or upper one of the two,
    // and the half flag tells that the spot lies between them: a place at x 10, 4 wide, entered
    // facing down, gives 10 + 3 / 2 = 11 with right_half set. With a width of 3 it is 11 as well,
    // but without the half.
    return {found->second.field,
            upright           ? to.x + (to.width - 1) / 2
            : facing == right ? to.x + to.width
                              : to.x - 1,
            !upright         ? to.y + (to.height - 1) / 2
            : facing == down ? to.y + to.height
                             : to.y - 1,
            upright && to.width % 2 == 0, !upright && to.height % 2 == 0};
}

int count_word(Numbers& counts, const std::string& name)
{
    // The size is taken before the new name goes in, so the first name gets word 0 of the visit,
    // the second word 1. The words therefore follow the order in which the names are first
    // mentioned; a name already known keeps its word.
    const auto [found, is_new] = counts.try_emplace(name, word.of_the_visit[static_cast<int>(counts.size())]);
    if (is_new && static_cast<int>(counts.size()) > word.of_the_visit.length)
        throw std::invalid_argument("a map has 20 counts");
    return found->second;
}

namespace {

// Reads one list of words from left to right with at_ as its place in it, and is used for a single
// list. It keeps references only, so words, lexicon and counts must outlive it, and counts may
// grow while it reads.
class ConditionReader {
public:
    ConditionReader(const std::vector<std::string>& words, const Lexicon& lexicon, Numbers& counts)
        : words_(words), lexicon_(lexicon), counts_(counts)
    {
    }

    // No words give no conditions, which counts as always fitting. From the second condition on an
    // "and" is taken first; one at the very end leaves read_one without a word, and next throws.
    Conditions read()
    {
        while (at_ < words_.size()) {
            if (!conditions_.empty() && next() != "and")
                throw std::invalid_argument("conditions are joined by \"and\"");
            read_one();
        }
        return conditions_;
    }

private:
    const std::string& next()
    {
        if (at_ >= words_.size()) throw std::invalid_argument("the condition is not complete");
        return words_[at_++];
    }
    // Takes two words, the comparison and the number. "chapter >= 3" becomes the chapter word,
    // ">=" and 3.
    void compare(Asked what, int number)
    {
        static const std::array<std::string, 6> comparisons{"!=", "=", "<", ">", "<=", ">="};
        const std::string comparison = next();
        if (std::ranges::find(comparisons, comparison) == comparisons.end())
            throw std::invalid_argument("\"" + comparison + "\" compares nothing");
        conditions_.push_back({what, number, comparison, number_of(next())});
    }

    // "not" never becomes a comparison of its own. It turns the value asked for into 0 with flags
    // and heroes, and ">=" into "<" with items, so "not has ITEM 3" means fewer than three. The
    // other kinds have "!=" and the like, and refuse it.
    void read_one()
    {
        std::string first = next();
        const bool negated = first == "not";
        if (negated) first = next();
        if (first == "flag") {
            conditions_.push_back({Asked::flag, known(lexicon_.flags, next(), "flag"), "=", !negated});
        } else if (first == "hero") {
            conditions_.push_back({Asked::hero, number_of(next()), "=", !negated});
        } else if (first == "has") { // has ITEM [COUNT]
            const int item = item_number(next());
            // The count may be left out, and then it is 1. Only an "and" or the end of the words
            // shows that it was, so any other word here is read as a number.
            const bool counted = at_ < words_.size() && words_[at_] != "and";
            conditions_.push_back({Asked::item, item, negated ? "<" : ">=", counted ? number_of(next()) : 1});
        } else if (negated) {
            throw std::invalid_argument("\"not\" stands before \"flag\", \"has\" and \"hero\"");
        } else if (first == "chapter") {
            compare(Asked::word, word.chapter);
        } else if (first == "count") {
            compare(Asked::word, count_word(counts_, next()));
        } else if (first == "gold") {
            compare(Asked::gold, 0);
        } else if (first == "quest") {
            // Scripts use the number that players of the script's quests see from 130 on, while
            // the tables begin at 0: quest 132 is entry 2.
            read_quest(number_of(next()) - first_quest);
        } else {
            throw std::invalid_argument(
                "a condition begins with \"chapter\", \"quest N\", \"flag\", \"has\", \"hero\", \"count\" or \"gold\"");
        }
    }

    // quest N = 20, quest N ready: all is done that its client asked for
    void read_quest(int quest)
    {
        if (quest < 0 || quest >= static_cast<int>(sub_quest_clear_tbl.size()))
            throw std::invalid_argument("side quests begin with 130");
        if (at_ >= words_.size() || words_[at_] != "ready") return compare(Asked::word, word.side_quest[quest]);
        ++at_;
        const int stage = word.side_quest[quest];
        // One "quest N ready" turns into several conditions, all of which must hold: the quest is
        // not paid yet, and each term of the table has reached its amount. With two terms that
        // makes three conditions.
        conditions_.push_back({Asked::word, stage, "<", quest_paid});
        for (const QuestTerm& term : sub_quest_clear_tbl[static_cast<std::size_t>(quest)]) {
            const Asked what = term.kind == quest_value::flag   ? Asked::flag
                               : term.kind == quest_value::item ? Asked::item
                                                                : Asked::word;
            conditions_.push_back({what, term.index, ">=", term.at_least});
        }
    }

    const std::vector<std::string>& words_;
    const Lexicon& lexicon_;
    Numbers& counts_;
    std::size_t at_ = 0;
    Conditions conditions_;
};

}

Conditions read_conditions(const std::vector<std::string>& words, const Lexicon& lexicon, Numbers& counts)
{
    return ConditionReader(words, lexicon, counts).read();
}

namespace {

// Where the story goes on and Arlo has a say, what `player` does is his part: he comes to the front for it.
void put_arlo_in_front(Scene& scene)
{
    const auto has = [&](std::initializer_list<std::string_view> beginnings) {
        return std::ranges::any_of(scene.lines, [&](const Line& line) {
            return std::ranges::any_of(beginnings, [&](auto beginning) { return line.text.starts_with(beginning); });
        });
    };
    // All three must occur somewhere in the scene: a page spoken by him, a movement of the player,
    // and a chapter or battle command.
    if (!has({"@アルロ "}) || !has({"! move player", "! balloon player"}) || !has({"! chapter ", "! battle "})) return;
    if (has({"! leader ", "! join 0"})) return; // it says itself who leads
    const auto first = std::ranges::find_if(scene.lines, [](const Line& line) { return !line.text.empty(); });
    // The new line borrows the number of the line it stands before, so a fault in it still points
    // into the source. There is such a line, because the searches above have found some that are
    // not empty.
    scene.lines.insert(first, {first->number, "! leader 0"});
}

// Builds one MapScript and gives it away at the end of read, so each reader serves for one call.
// While a file is read, script_.scenes holds the scenes of that file alone; take looks there to
// tell declarations from the lines of a scene.
class MapReader {
public:
    MapReader(const std::vector<std::string>& files, const Lexicon& lexicon) : lexicon_(lexicon)
    {
        script_.files = files;
        // Without a slash rfind gives npos, and adding 1 wraps to 0, so the name then begins at
        // the start of the path. There must be at least one file.
        const std::size_t slash = files[0].rfind('/') + 1;
        script_.name = files[0].substr(slash, files[0].rfind('.') - slash);
    }

    MapScript read()
    {
        std::vector<Scene> own;
        for (std::size_t file = 0; file < script_.files.size(); ++file) {
            std::ifstream in(script_.files[file]);
            int number = static_cast<int>(file) * lines_in_file;
            for (std::string line; std::getline(in, line);) {
                ++number;
                try {
                    take({number, line});
                } catch (const std::exception& fault) {
                    throw fault_in(script_, number, fault.what());
                }
            }
            // Emptying the scenes here lets the next file begin with declarations again; otherwise
            // its first lines would be added to the last scene of this one. Only the first file
            // has to name the field.
            if (file == 0) own = std::exchange(script_.scenes, {});
            if (file == 0 && script_.field < 0) throw fault_in(script_, 1, "it does not say which field it is for");
            additions_.insert(additions_.end(), script_.scenes.begin(), script_.scenes.end());
            script_.scenes.clear();
        }
        script_.scenes = std::move(additions_); // they are asked first
        script_.scenes.insert(script_.scenes.end(), own.begin(), own.end());
        std::ranges::for_each(script_.scenes, put_arlo_in_front);
        // The light comes last: the message goes on under another number, and would wait for those who stroll.
        if (!script_.lights.empty()) strolls_.lines.insert(strolls_.lines.end(), {{1, ""}, {1, "! light back"}});
        if (!script_.fogs.empty()) strolls_.lines.insert(strolls_.lines.end(), {{1, ""}, {1, "! fog back"}});
        // The strolls join after put_arlo_in_front has run, so that scene is never changed by it.
        if (!strolls_.lines.empty()) script_.scenes.push_back(strolls_);
        return std::move(script_);
    }

private:
    // Inside a scene the raw line is kept, empty ones too, since they end a page. The check for
    // "scene" comes first, so even a line of spoken text that has this as its first word begins a
    // new scene.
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

    // Without a condition this is the number of all words. Either way it tells how many words the
    // declaration itself has, and that is what begin_scene and declare check.
    std::size_t when_at(const std::vector<std::string>& words)
    {
        return static_cast<std::size_t>(std::ranges::find(words, "when") - words.begin());
    }
    Conditions conditions(const std::vector<std::string>& words)
    {
        // The min keeps the range within the words when there is no "when"; the list is then empty
        // and the conditions with it.
        const auto begin = words.begin() + static_cast<std::ptrdiff_t>(std::min(when_at(words) + 1, words.size()));
        return read_conditions({begin, words.end()}, lexicon_, script_.counts);
    }

    void begin_scene(const std::vector<std::string>& words, int line)
    {
        // Two words are a scene that others go to, four name its place, six its stone as well. For
        // "scene NAME on entry" the fourth word is "entry", which thereby becomes the place.
        const std::size_t end = when_at(words);
        if (end != 2 && end != 4 && !(end == 6 && words[4] == "by"))
            throw std::invalid_argument("scene NAME [at PLACE [by STONE] | on entry] [when CONDITION]");
        script_.scenes.push_back(
            {words[1], end >= 4 ? words[3] : "", end == 6 ? words[5] : "", conditions(words), {}, line});
    }

    // The kind and the number of words before "when" choose the form together, so a known kind
    // with a wrong number of words ends in the last branch, too.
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
            // Without "as NAME" a figure is called after its place. For stones and things the same
            // comes from taking the last word before "when", which is either the name or the
            // place.
            script_.figures.push_back({count == 7 ? words[6] : words[3], words[3], FigureKind::person,
                                       known(lexicon_.looks, words[1], "look"), facing_of(words[4]), conditions(words),
                                       line});
        } else if (kind == "stone" && (count == 4 || count == 6)) { // stone LOOK at PLACE [as NAME]
            script_.figures.push_back({words[count - 1], words[3], FigureKind::stone,
                                       known(lexicon_.looks, words[1], "look"), 3, conditions(words), line});
        } else if ((kind == "thing" || kind == "ground") && (count == 2 || count == 4)) { // thing PLACE [as NAME]
            script_.figures.push_back({words[count - 1], words[1],
                                       kind == "thing" ? FigureKind::thing : FigureKind::ground, 0, 3,
                                       conditions(words), line});
        } else if (kind == "exit" && count == 6) { // exit PLACE FACING to MAP/PLACE FACING
            const std::size_t slash = words[4].find('/');
            if (slash == words[4].npos) throw std::invalid_argument("an exit leads to MAP/PLACE");
            script_.exits.push_back({words[1], words[4].substr(0, slash), words[4].substr(slash + 1),
                                     facing_of(words[2]), facing_of(words[5]), conditions(words), line});
        } else if (kind == "light" && count == 3) { // light RRGGBB PERCENT
            script_.lights.push_back({words[1], words[2], conditions(words)});
        } else if (kind == "light" && count == 2 && words[1] == evening) {
            script_.lights.push_back({words[1], {}, conditions(words)});
        } else if (kind == "fog" && count == 2) { // fog PERCENT
            // A fog uses the same struct as a light and leaves the colour empty.
            script_.fogs.push_back({{}, words[1], conditions(words)});
        } else if (kind == "stroll" && words.size() > 3) { // stroll NAME STEP then STEP
            // The declaration becomes a command line of the common stroll scene, put together from
            // its words, so comments are gone. All words are taken, not only those before a
            // "when".
            std::string steps = "!";
            for (const std::string& word : words) steps += ' ' + word;
            strolls_.lines.push_back({line, steps});
        } else {
            throw std::invalid_argument("\"" + kind + "\" is not understood here");
        }
    }

    const Lexicon& lexicon_;
    MapScript script_;
    std::vector<Scene> additions_;
    Scene strolls_{strolls, strolls, {}, {}, {}, 1}; // of all who walk about: it begins whenever the map is entered
};

}

MapScript read_map_script(const std::vector<std::string>& files, const Lexicon& lexicon)
{
    return MapReader(files, lexicon).read();
}

Fault fault_in(const MapScript& script, int line, const std::string& what)
{
    return {script.files[static_cast<std::size_t>(line / lines_in_file)], line % lines_in_file, what};
}
