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
#include "party/trial_party.h"
#include "story.h"

#include <algorithm>
#include <atomic>
#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace {

constexpr const char* usage =
    "balance [--area A] [--group G] [--level L] [--difficulty 0-3] [--members 1-4] [--fights N] [--threads N]\n"
    "        [--seed N] [--data FOLDER] [--story 1]\n"
    "Fights the groups of all encounter areas, or of one, or a single group; each with a party of the area's level or\n"
    "of level L, dressed as it may be by then. FOLDER holds the built data set. --story 1 fights the\n"
    "way through the story instead, and fails when it has become too hard.\n";

struct Options {
    int area = -1, group = -1, level = -1, difficulty = 1, members = 4, fights = 200, seed = 1, story = 0;
    int threads = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
    std::string data = "build/data";
};

bool read(int count, char** words, Options& options)
{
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
        if (std::from_chars(value, end, *found->second).ptr != end) return false;
    }
    options.members = std::clamp(options.members, 1, 4);
    options.difficulty = std::clamp(options.difficulty, 0, 3);
    options.threads = std::max(options.threads, 1);
    options.fights = std::max(options.fights, 1);
    return true;
}

// --- The party ---

void make_party(gameSystem& game, int members, int level)
{
    game.item_chk_cnt = 1;
    game_data_init(game);
    make_trial_party(game, members, level);
}

// --- The fights ---

struct Task {
    int area, group, level, members;
};

struct Result {
    Task task;
    int won = 0, lost = 0, undecided = 0, stuck = 0;
    long turns = 0, hp_left = 0;
    std::array<int, 4> fallen{};
};

std::vector<Task> tasks_of(const Options& options)
{
    const auto level_of = [&](int usual) { return options.level >= 0 ? options.level : usual; };
    if (options.group >= 0) return {{-1, options.group, level_of(10), options.members}};
    std::vector<Task> tasks;
    if (options.story) {
        for (const StoryFight& fight : story) tasks.push_back({-1, fight.group, fight.level, fight.members});
        return tasks;
    }
    for (int area = 0; area < encounter_areas; ++area) {
        if (options.area >= 0 && area != options.area) continue;
        for (const short group : encounter_area_data[area].groups)
            if (tasks.empty() || tasks.back().area != area || tasks.back().group != group) // some come more often
                tasks.push_back({area, group, level_of(encounter_area_data[area].level), options.members});
    }
    return tasks;
}

Result fight(gameSystem& game, const Task& task, const Options& options)
{
    Result result{.task = task};
    make_party(game, task.members, task.level);
    game.scr_flg[flag.difficulty] = static_cast<sbyte>(options.difficulty);
    const auto start = game.scr_hensu;
    for (int i = 0; i < options.fights; ++i) {
        game.scr_hensu = start;
        set_seed(game, 0, options.seed + i);
        const FoughtBattle fought = fight_battle(game, task.group);
        ++*std::array{&result.won, &result.lost, &result.undecided, &result.stuck}[fought.winner];
        result.turns += fought.turns;
        result.hp_left += fought.hp_left;
        for (int member = 0; member < 4; ++member) result.fallen[member] += fought.fallen[member];
    }
    return result;
}

std::string monsters_of(int group)
{
    std::string names;
    std::vector<int> told;
    const auto add = [&](int monster) {
        if (monster < 0 || std::ranges::find(told, monster) != told.end()) return;
        told.push_back(monster);
        names += (names.empty() ? "" : ", ") + utf8(row_or(monster_name_tbl, monster));
    };
    if (group < random_groups)
        for (const short monster : monster_group_tbl[group].monsters) add(monster);
    else
        for (const short monster : row(formation_tbl, group - random_groups)) add(monster);
    return names;
}

void print(const Result& result, int fights)
{
    const auto share = [&](long part) { return static_cast<double>(part) / fights; };
    std::printf("%4d %5d %5d  %5.1f%% %6.1f %5.0f%%   %3.0f %3.0f %3.0f %3.0f  %s%s\n", result.task.area,
                result.task.group, result.task.level, 100 * share(result.won), share(result.turns),
                share(result.hp_left), 100 * share(result.fallen[0]), 100 * share(result.fallen[1]),
                100 * share(result.fallen[2]), 100 * share(result.fallen[3]), monsters_of(result.task.group).c_str(),
                result.stuck       ? "  HANGS"
                : result.undecided ? "  (sometimes nobody wins)"
                                   : "");
}

}

// Usual fights are won by whoever comes by, great ones at least by some.
bool too_hard(const Result& result, const Options& options)
{
    const int least = result.task.group < random_groups ? 85 : 20;
    return options.story && options.difficulty == 1 && result.won * 100 < least * options.fights;
}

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
    const auto reader = make_game(&services);
    if (!load_enemy_parameters(*reader))
        return std::fputs("no data set there: build the target data first\n", stderr), 1;

    const std::vector<Task> tasks = tasks_of(options);
    std::vector<Result> results(tasks.size());
    std::atomic<std::size_t> next = 0;
    const auto begin = std::chrono::steady_clock::now();
    std::vector<std::thread> threads;
    for (int i = 0; i < options.threads; ++i)
        threads.emplace_back([&] {
            const auto game = make_game();
            for (std::size_t at; (at = next++) < tasks.size();) results[at] = fight(*game, tasks[at], options);
        });
    for (std::thread& thread : threads) thread.join();
    const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - begin;

    std::puts("area group level    won  turns    HP   fell, per cent    monsters");
    bool failed = false;
    for (const Result& result : results) {
        print(result, options.fights);
        failed = failed || result.stuck > 0 || too_hard(result, options);
        if (too_hard(result, options)) std::puts("^ too hard");
    }
    const double battles = static_cast<double>(tasks.size()) * options.fights;
    std::printf("%.0f battles, %.0f a second\n", battles, battles / seconds.count());
    return failed;
}
