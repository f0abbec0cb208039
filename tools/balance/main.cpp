// balance: how hard are the enemies? Fights thousands of battles without a screen and tells how they ended.
#include "app/new_game.h"
#include "battle/battle.h"
#include "battle/flow/flow.h"
#include "battle/rules/simulate.h"
#include "core/random.h"
#include "core/table.h"
#include "core/text.h"
#include "data/encounters.h"
#include "data/enemies.h"
#include "data/enemy_groups.h"
#include "data/items.h"
#include "engine/services.h"
#include "party/party.h"
#include "party/trial_party.h"
#include "player.h"
#include "story.h"

#include <algorithm>
#include <atomic>
#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <numeric>
#include <string>
#include <thread>
#include <vector>

namespace {

// Goes to stderr when read refuses the words, and main then ends with 2.
constexpr const char* usage =
    "balance [--area A] [--group G] [--level L] [--difficulty 0-3] [--members 1-4] [--fights N] [--threads N]\n"
    "        [--seed N] [--data FOLDER] [--story 1]\n"
    "Fights the groups of all encounter areas, or of one, or a single group; each with a party of the area's level or\n"
    "of level L, with the pieces, roles and things that it may have by then. It fights by itself, and again under the\n"
    "commands of a player who thinks. FOLDER holds the built data set. --story 1 fights the way through the story\n"
    "instead, and fails where it has become too hard or too dull, on difficulty 1 or 2.\n";

// An area, group or level of -1 means that it was not given, and tasks_of then chooses for itself.
// hardware_concurrency may answer 0 where the number of cores is unknown, hence the floor of one
// thread.
struct Options {
    int area = -1, group = -1, level = -1, difficulty = 1, members = 4, fights = 200, seed = 1, story = 0;
    int threads = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
    std::string data = "build/data";
};

// Takes the words in pairs of name and value. A name without a value, an unknown name or a value
// that is not wholly a number gives false; fields that were read before that keep their new
// values.
bool read(int count, char** words, Options& options)
{
    // Each name points at the field that it fills, so a further whole number needs just an entry
    // here, a field in Options and a word in the usage text. --data holds text and is therefore
    // handled apart.
    const std::vector<std::pair<const char*, int*>> numbers{
        {"--area", &options.area},       {"--group", &options.group},
        {"--level", &options.level},     {"--difficulty", &options.difficulty},
        {"--members", &options.members}, {"--fights", &options.fights},
        {"--threads", &options.threads}, {"--seed", &options.seed},
        {"--story", &options.story}};
    for (int i = 1; i < count; i += 2) {
        if (i + 1 >= count) return false;
        const char *name = words[i], *value = words[i + 1];
        if (!std::strcmp(name, "--data")) {
            options.data = value;
            continue;
        }
        const auto found = std::ranges::find_if(numbers, [&](const auto& n) { return !std::strcmp(n.first, name); });
        if (found == numbers.end()) return false;
        const char* const end = value + std::strlen(value);
        // from_chars stops at the first character that does not belong to a number: for "12x" it
        // stops before the x, which is not the end, and the value is refused.
        if (std::from_chars(value, end, *found->second).ptr != end) return false;
    }
    // The fights are a divisor in print and fault_of, and without a thread nobody would fill the
    // results. The members given here count for areas and single groups; the story brings its own.
    options.members = std::clamp(options.members, 1, 4);
    options.difficulty = std::clamp(options.difficulty, 0, 3);
    options.threads = std::max(options.threads, 1);
    options.fights = std::max(options.fights, 1);
    return true;
}

// --- The party ---

// Roles whose crystals lie on the way: the level at which a priest has read them, and a place is free.
struct FoundRole {
    // The tens of the role tell whose it is: 3 belongs to hero 0, 11 to hero 1, 31 to hero 3.
    int level, role;
};
constexpr std::array<FoundRole, 8> roles_found{
    {{20, 3}, {20, 11}, {26, 31}, {40, 22}, {75, 1}, {75, 12}, {75, 24}, {75, 33}}};

// Heroes beyond the party's size are left out, so with two members the roles from 20 upwards are
// passed over. A role grows by three levels for eight of the party's: found at 20, it has 2 + 40 *
// 3 / 8 = 17 at level 60, and from level 68 on it stays at 20.
void learn(gameSystem& game, int members, int level)
{
    constexpr int roles_a_hero = 10, strength = 2, intellect = 4;
    for (const FoundRole& found : roles_found)
        if (found.level <= level && found.role / roles_a_hero < members)
            take_role(game, found.role, std::clamp(2 + (level - found.level) * 3 / 8, 1, 20));
    for (int hero = 0; hero < members; ++hero) {
        // Half the level, rounded down: at level 41 the first two heroes get 20 in strength, the
        // other two 20 in intellect.
        stat_add_set(game, hero, hero < 2 ? strength : intellect, level / 2, 1); // by seeds
        lvup_dat_set(game, hero, 2);                                             // with full HP
    }
}

// What friends and boxes on the way have put there; shops have more of it.
void fill_bag(gameSystem& game, int level)
{
    constexpr std::array last_level_of_bottle{24, 59, 89, 139, 999};
    constexpr int revive_stone = 22, bitter_medicine = 28;
    // The place of the first limit that is not below the level is also the number of the bottle:
    // level 24 gives 0, level 25 gives 1, level 90 gives 3.
    const auto rank = std::ranges::lower_bound(last_level_of_bottle, level) - last_level_of_bottle.begin();
    item_add(game, static_cast<int>(rank), 8, 0);
    item_add(game, revive_stone, 2, 0);
    item_add(game, bitter_medicine, 2, 0);
}

// The gods whom the party has met lend their beasts, and their gauge is kept for great fights.
void meet_gods(gameSystem& game, int level)
{
    constexpr int of_spring = 0, of_autumn = 2, first_full_gauge = 23;
    // Below level 23 nothing is written here. From 23 to 43 the beast is 0, from 44 on it is 2;
    // the player reads the same beast_set to find the number of the divine skill.
    if (level < first_full_gauge) return;
    game.scr_hensu[word.story] = 135;
    game.scr_hensu[word.beast_set] = level < 44 ? of_spring : of_autumn;
    game.scr_hensu[word.divine_gauge] = 100;
}

// Called anew for every task, as a thread fights task after task with the same game. The trial
// party comes before learn, which gives roles and seeds to the heroes in it.
void make_party(gameSystem& game, int members, int level)
{
    game.item_chk_cnt = 1;
    game_data_init(game);
    make_trial_party(game, members, level);
    learn(game, members, level);
    fill_bag(game, level);
    meet_gods(game, level);
}

// --- The fights ---

struct Task {
    // An area of -1 marks a fight that was not taken from an area: a single group or one of the
    // story.
    int area, group, level, members;
};

// Sums over all fights of a task; print and fault_of divide them. A fight that was lost without
// hanging counts in neither won nor stuck.
struct Outcome {
    int won = 0, stuck = 0, felled = 0; // felled: one blow was enough for a hero
    long turns = 0, hp_left = 0;        // turns of all members
};

// The order of the two outcomes matters: print puts them under a heading with two halves, and
// fault_of takes them apart by place.
struct Result {
    Task task;
    std::array<Outcome, 2> by{}; // itself, a thinking player
};

// A single group goes before the story, and the story before the areas. --level replaces the usual
// level of a group or an area, even with 0, but does not touch the levels of the story.
std::vector<Task> tasks_of(const Options& options)
{
    const auto level_of = [&](int usual) { return options.level >= 0 ? options.level : usual; };
    if (options.group >= 0) return {{-1, options.group, level_of(10), options.members}};
    std::vector<Task> tasks;
    if (options.story) {
        // Foes teach more on the hard levels.
        const auto come_to = [&](int level) { return options.difficulty < 2 ? level : level + 1 + level / 20; };
        for (const StoryFight& fight : story) tasks.push_back({-1, fight.group, come_to(fight.level), fight.members});
        return tasks;
    }
    for (int area = 0; area < encounter_areas; ++area) {
        if (options.area >= 0 && area != options.area) continue;
        // Looks at the last task alone, so of equal groups side by side in the same area one is
        // left.
        for (const short group : encounter_area_data[area].groups)
            if (tasks.empty() || tasks.back().area != area || tasks.back().group != group) // some come more often
                tasks.push_back({area, group, level_of(encounter_area_data[area].level), options.members});
    }
    return tasks;
}

// Fights one task in one manner. The fights use up things and change the flags, so both arrays are
// copied at the start and put back before each fight. Fight number i has the seed options.seed +
// i, which gives the party that fights by itself and the commanded one the same row of seeds.
Outcome fight(gameSystem& game, const Task& task, const Options& options, bool thinks)
{
    Outcome outcome;
    const auto words = game.scr_hensu;
    const auto flags = game.scr_flg; // with the bag
    const auto begin_anew = [&] { game.scr_hensu = words, game.scr_flg = flags; };
    for (int i = 0; i < options.fights; ++i) {
        begin_anew();
        set_seed(game, 0, options.seed + i);
        // A new one for each fight, because it remembers the heaviest blow and whether a hero fell
        // suddenly.
        Player player(thinks);
        const FoughtBattle fought = fight_battle(game, task.group, [&](Rules& rules) { player.look(rules); });
        outcome.won += fought.winner == FoughtBattle::party;
        outcome.stuck += fought.winner == FoughtBattle::hangs;
        outcome.felled += player.saw_sudden_fall();
        outcome.hp_left += fought.hp_left;
        // Adds the turns of the members who take part; rounds_of divides by their number again.
        outcome.turns += std::accumulate(game.btl_chr_turn.begin(), game.btl_chr_turn.begin() + task.members, 0);
    }
    // The second call for the same task copies what it finds, so the state after the last fight
    // must not remain.
    begin_anew();
    return outcome;
}

// The difficulty and the facility are written after the party is made and before the other fight
// copies the arrays; thus each battle begins with both.
Result fight(gameSystem& game, const Task& task, const Options& options)
{
    make_party(game, task.members, task.level);
    game.scr_flg[flag.difficulty] = static_cast<sbyte>(options.difficulty);
    game.scr_hensu[word.facility] = task.group >= random_groups; // a scene calls great foes
    return {task, {fight(game, task, options, false), fight(game, task, options, true)}};
}

// Names each kind once, in the order of its first place. Negative numbers are skipped.
std::string monsters_of(int group)
{
    std::string names;
    std::vector<int> told;
    const auto add = [&](int monster) {
        if (monster < 0 || std::ranges::find(told, monster) != told.end()) return;
        told.push_back(monster);
        names += (names.empty() ? "" : ", ") + utf8(row_or(monster_name_tbl, monster));
    };
    // One row of numbers serves two tables: below random_groups it counts in monster_group_tbl,
    // from there on in formation_tbl, which starts again at 0.
    if (group < random_groups)
        for (const short monster : monster_group_tbl[group].monsters) add(monster);
    else
        for (const short monster : row(formation_tbl, group - random_groups)) add(monster);
    return names;
}

// 4000 turns of four members in 200 fights are 4000 / 4 / 200 = 5 rounds. The cast comes first so
// that the fractions are kept.
double rounds_of(const Outcome& outcome, int members, int fights)
{
    return static_cast<double>(outcome.turns) / members / fights;
}

// The widths here must agree with the heading that main puts above the lines.
void print(const Result& result, int fights)
{
    const auto& [area, group, level, members] = result.task;
    std::printf("%4d %5d %5d", area, group, level);
    for (const Outcome& outcome : result.by)
        std::printf("   %4.0f%% %6.1f %4.0f%% %5.0f%%", 100.0 * outcome.won / fights,
                    rounds_of(outcome, members, fights), static_cast<double>(outcome.hp_left) / fights,
                    100.0 * outcome.felled / fights);
    std::printf("   %s\n", monsters_of(group).c_str());
}

// What has become of a fight that should be a good one; nothing when it is.
const char* fault_of(const Result& result, const Options& options)
{
    const auto& [by_itself, commanded] = result.by;
    // Rounds down: 169 won of 200 are 84 per cent and miss a limit of 85, 170 reach it.
    const auto per_cent = [&](int fights) { return 100 * fights / options.fights; };
    const bool is_great = result.task.group >= random_groups;
    // A battle that hangs is a fault in every mode; all other limits hold for the story alone.
    if (by_itself.stuck + commanded.stuck > 0) return "it hangs";
    if (!options.story) return nullptr;
    const double rounds = rounds_of(commanded, result.task.members, options.fights);
    // The first limit that is missed gives the answer, so the party that fights by itself is
    // judged before the commanded one. Great fights are allowed more defeats but must last at
    // least two rounds.
    if (options.difficulty == 1) {
        if (per_cent(by_itself.won) < (is_great ? 50 : 85)) return "too hard for a party that fights by itself";
        if (per_cent(commanded.won) < 90) return "too hard";
        if (is_great && rounds < 2) return "over before one sees what it can do";
        if (rounds > 12) return "too long";
    }
    // Because per_cent rounds down, 11 fights of 200 with a sudden fall still count as 5 and pass,
    // while 12 count as 6 and do not.
    if (options.difficulty == 2) {
        if (per_cent(commanded.won) < (is_great ? 25 : 60)) return "too hard";
        if (per_cent(commanded.felled) > 5) return "single blows fell healthy heroes";
    }
    return nullptr;
}

}

// Ends with 2 for words it cannot read, with 1 if the data are absent or any fight has a fault,
// and otherwise with 0.
int main(int count, char** words)
{
    Options options;
    if (!read(count, words, options)) return std::fputs(usage, stderr), 2;
    engine::Services services{.clock = std::make_unique<engine::SteppedClock>(),
                              .renderer = nullptr,
                              .audio = nullptr,
                              .http = nullptr,
                              .assets = engine::Assets(options.data),
                              .data_folder = engine::Folder(options.data),
                              .scene = {},
                              .input = {},
                              .text_field = {},
                              .device = {}};
    // Loads the parameters once, before any thread starts. This game has the services and so the
    // data folder; the games of the threads are made without them.
    const auto reader = make_game(&services);
    if (!load_enemy_parameters(*reader))
        return std::fputs("no data set there: build the target data first\n", stderr), 1;

    const std::vector<Task> tasks = tasks_of(options);
    // Has its full size from the start: each thread writes to places of its own, and the vector
    // never moves under them, so no lock is needed.
    std::vector<Result> results(tasks.size());
    std::atomic<std::size_t> next = 0;
    const auto begin = std::chrono::steady_clock::now();
    std::vector<std::thread> threads;
    for (int i = 0; i < options.threads; ++i)
        threads.emplace_back([&] {
            const auto game = make_game();
            // next++ hands out each number once, and a thread ends when it draws one past the last
            // task. The results stand in the order of the tasks, whichever thread was faster.
            for (std::size_t at; (at = next++) < tasks.size();) results[at] = fight(*game, tasks[at], options);
        });
    for (std::thread& thread : threads) thread.join();
    const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - begin;

    std::puts("                   by itself                   commanded by a thinking player\n"
              "area group level     won rounds   HP  felled     won rounds   HP  felled   monsters");
    bool failed = false;
    for (const Result& result : results) {
        print(result, options.fights);
        const char* const fault = fault_of(result, options);
        if (fault) std::printf("^ %s\n", fault);
        failed = failed || fault;
    }
    // Twice, since each task is fought in both manners: 10 tasks of 200 fights are 4000 battles.
    const double battles = 2.0 * static_cast<double>(tasks.size()) * options.fights;
    std::printf("%.0f battles, %.0f a second\n", battles, battles / seconds.count());
    return failed;
}
