/*
 * Makes the game's content by running a list of separate programs, and keeps each output in a
 * cache folder named after a digest of the program, its sources and its arguments. The list comes
 * from `all_jobs`; worker threads take jobs from it in order, wait for the outputs a job needs,
 * compute its digest and run the program only if that result isn't there yet. The order of the
 * list matters: a job must stand behind all that it needs. The caller gets the folder of each
 * output by job name, or nothing once one job has failed.
 */
#include "programs.h"

#include "data/fields.h"
#include "engine/files.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <mutex>
#include <sstream>
#include <thread>
#include <unistd.h>
#include <vector>

namespace fs = std::filesystem;

namespace {

using Words = std::vector<std::string>;

// `all_jobs` fills most of these by position, so the order of the fields matters as much as their
// names.
struct Job {
    std::string name; // of what it makes, in the cache and in `Made`
    std::string program;
    Words arguments;    // "@x" is content/x, "%" the folder for its output
    Words needs = {};   // jobs before it in the list; their outputs are its last arguments
    Words sources = {}; // files and folders of content/ whose change makes it run again; none: those of its arguments
};

// The places of battle, by the number that begins their recipe.
Words stage_numbers(const fs::path& recipes)
{
    Words numbers;
    std::ifstream in(recipes);
    // The number stays text, so "07 ..." gives "07" with its zero. Lines of two characters or
    // fewer, or without two leading digits, are passed over.
    for (std::string line; std::getline(in, line);)
        if (line.size() > 2 && std::isdigit(line[0]) && std::isdigit(line[1])) numbers.push_back(line.substr(0, 2));
    return numbers;
}

// A family of map sheets: a change costs only its own maps.
Job terrain_job(int family)
{
    const std::string prefix(sheet_group_prefixes[family]);
    // The sources are named one by one because "@terrain" among the arguments would otherwise
    // stand for the whole folder, and a change to one map would run all families again.
    Job job{.name = "terrain-" + prefix,
            .program = "forge-terrain",
            .arguments = {"-j2", "@terrain", "%", prefix},
            .sources = {"terrain/palette", "terrain/numbers", "terrain/sheets/" + prefix + ".sheet"}};
    const auto add = [&](const MapFiles& map) {
        if (sheet_group(map) != family) return;
        constexpr const char* kinds[] = {"town", "wild", "deep", "world"}; // as MapKind has them
        // The "-" holds the place of an empty name, so that the argument below keeps its four
        // parts.
        const std::string stem(map.stem), own_sheets(map.own_sheets.empty() ? "-" : map.own_sheets);
        job.sources.push_back("terrain/maps/" + stem + ".map");
        // One map is one argument with spaces inside; `quoted` keeps it together on the command
        // line.
        job.arguments.push_back(stem + ' ' + kinds[static_cast<int>(map.kind)] + ' ' + own_sheets + ' ' +
                                map_sheet_file(map, MapSheet::mini_map));
    };
    for (const Field& field : fields) {
        add(field.files);
        for (const MapFiles& place : field.more_places) add(place);
    }
    // Maps that replace others later in the game aren't among the fields' own files, so they are
    // added from their own table.
    for (const MapFileSwap& later : mapLoadFileChgTbl) add(later.files);
    return job;
}

// Files of people behind the other arguments.
Words with_people(Words arguments, std::initializer_list<const char*> casts)
{
    for (const char* cast : casts) arguments.push_back(std::string("@characters/") + cast);
    return arguments;
}

// Jobs come out in an order that can be worked through from the front. If one stood before
// something it needs, a single worker would wait forever for a job that nobody is left to take.
std::vector<Job> all_jobs(const fs::path& content)
{
    const std::string palette = "@characters/palette", dyes = "@creatures/dyes", costumes = "@characters/costumes",
                      arms = "@characters/arms";
    const auto all_people = {"cast", "speakers", "bystanders", "townspeople", "gods", "band"};
    // The order is that of the program's arguments: palette, season, output folder, then the
    // casts.
    const auto figures = [&](const char* season, std::initializer_list<const char*> casts) {
        return with_people({palette, std::string("@characters/") + season, "%"}, casts);
    };
    std::vector<Job> jobs{
        {"characters", "forge-characters", {palette, costumes, arms, "@characters/cast", "%"}},
        {"speakers", "forge-characters", {palette, costumes, arms, "@characters/speakers", "%"}},
        {"figures-main", "forge-figures", figures("spring", {"cast", "speakers", "bystanders"})},
        {"figures-town", "forge-figures", figures("spring", {"townspeople"})},
        {"figures-spring", "forge-figures", figures("spring", {"countrypeople"})},
        {"figures-summer", "forge-figures", figures("summer", {"countrypeople"})},
        {"figures-autumn", "forge-figures", figures("autumn", {"countrypeople"})},
        {"figures-winter", "forge-figures", figures("winter", {"countrypeople"})},
        {"companion", "forge-companion", {palette, dyes, costumes, "%"}, {"figures-main"}},
        {"creatures", "forge-creatures", {palette, "@creatures", "%"}},
        {"dolls", "forge-dolls", {palette, "@creatures", "%"}},
        {"sound", "forge-sound", {"@sound", "%", "-j", "4"}},
        {"stills", "forge-stills", with_people({"@scripts/pictures", palette, dyes, "%"}, all_people)},
        {"portraits", "forge-portraits",
         with_people({"@interface/portraits", palette, dyes, "%"},
                     {"bystanders", "gods", "band", "friends", "townspeople"})},
        {"title-people", "forge-title-people", {palette, dyes, "@characters/cast", "%"}},
        {"effects", "forge-effects", {palette, dyes, "@effects", "@sound/effects.txt", "%"}},
        {"monsters", "forge-monsters", {"@monsters", "%"}},
    };
    // Each family's output folder is added to the needs, so the program gets these folders behind
    // its own arguments, in the order of the families. The job joins the list only after the loop,
    // behind all of them.
    Job scripts{"scripts", "forge-scripts", {"@scripts", "%"}};
    for (int family = 0; family < sheet_groups; ++family) {
        jobs.push_back(terrain_job(family));
        scripts.needs.push_back(jobs.back().name); // places have names there
    }
    jobs.push_back(scripts);
    // Sources are given here, so none are derived from "@interface": the world map's file counts
    // as well.
    jobs.push_back({"interface",
                    "forge-interface",
                    {"@interface", "%"},
                    {"characters", "speakers", "portraits", "creatures", "title-people"}, // their faces
                    {"interface", "terrain/maps/w_map.map"}});
    jobs.push_back({"on-maps",
                    "forge-on-maps",
                    with_people(with_people({"@scripts/figures", palette, dyes, "%"}, all_people), {"friends"}),
                    {"creatures"}});
    // Each place of battle is a job of its own, but all of them have the whole recipe file as a
    // source, so a change to one recipe runs them all again.
    for (const std::string& stage : stage_numbers(content / "stages/stages"))
        jobs.push_back({"stage-" + stage, "forge-stages", {"@stages/palette", "@stages/stages", "%", stage}});
    for (Job& job : jobs) {
        // "@characters/cast" becomes the source "characters/cast". Arguments without "@" name no
        // content and are left to the fingerprint.
        if (job.sources.empty())
            for (const std::string& argument : job.arguments)
                if (argument[0] == '@') job.sources.push_back(argument.substr(1));
        if (job.name != "sound" && job.name != "scripts" && job.name != "monsters")
            job.sources.push_back("palette"); // every palette begins with the colours of the whole game
    }
    return jobs;
}

fs::path cache_folder()
{
    // A variable that is set but empty counts as unset.
    if (const char* cache = std::getenv("XDG_CACHE_HOME"); cache && *cache) return fs::path(cache) / "rondo/forge";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : "/tmp") / ".cache/rondo/forge";
}

// Adds the digest of the contents, 16 bytes whatever the size of the file. A file that can't be
// read counts as an empty one.
void append(engine::Bytes& all, const fs::path& file)
{
    const auto bytes = engine::read_file(file).value_or(engine::Bytes());
    const engine::Digest digest = engine::md5(bytes);
    all.insert(all.end(), digest.begin(), digest.end());
}

// The digest of the tool and of all that it reads: equal digests mean equal output.
std::string fingerprint(const Job& job, const fs::path& content, const fs::path& program)
{
    engine::Bytes all;
    append(all, program);
    for (const std::string& source : job.sources) {
        std::vector<fs::path> files;
        if (fs::is_directory(content / source)) {
            for (const auto& entry : fs::recursive_directory_iterator(content / source))
                if (entry.is_regular_file()) files.push_back(entry.path());
        } else {
            files.push_back(content / source);
        }
        // A folder is listed in no fixed order; without sorting, equal content could give
        // different digests.
        std::ranges::sort(files);
        for (const fs::path& file : files) {
            // The name is relative to the content folder: a renamed file changes the digest, while
            // two checkouts in different places can share a result.
            const std::string name = fs::relative(file, content);
            all.insert(all.end(), name.begin(), name.end());
            append(all, file);
        }
    }
    // "@" and "%" go in as they are written, not as full paths. The outputs of needed jobs are
    // full paths with their own digests in the name, so a change in one job reaches those that
    // build on it.
    for (const std::string& argument : job.arguments) all.insert(all.end(), argument.begin(), argument.end());
    std::string hex;
    for (const std::uint8_t byte : engine::md5(all)) {
        // Two digits and the closing zero: the byte 10 gives "0a", and the 16 bytes give 32
        // letters.
        char digits[3];
        std::snprintf(digits, sizeof digits, "%02x", byte);
        hex += digits;
    }
    return hex;
}

// Makes one word for the shell, whatever is in it. A quote mark can't stand inside single quotes,
// so it closes them, adds an escaped mark and opens them again: don't becomes 'don'\''t'.
std::string quoted(const std::string& word)
{
    std::string text = "'";
    for (const char c : word) text += c == '\'' ? "'\\''" : std::string(1, c);
    return text + "'";
}

// The programs don't notice a full disk, and half a picture would be kept for good. More than they write is left free.
constexpr std::uintmax_t megabytes_left = 100;
bool is_full(const fs::path& folder)
{
    // When the free space can't be found out, the library reports the largest number there is, and
    // the disk counts as not full.
    std::error_code unknown;
    return fs::space(folder, unknown).available < megabytes_left << 20;
}

// The program writes into a folder beside the result, which gets its final name only after
// success; so whatever stands under a final name is complete. The process number keeps checkouts
// that make the same thing at once out of each other's way.
bool run(const Job& job, const fs::path& content, const fs::path& program, const fs::path& result)
{
    const fs::path unfinished = result.string() + "." + std::to_string(getpid());
    fs::remove_all(unfinished);
    fs::create_directories(unfinished);
    std::string command = quoted(program);
    // What is neither "%" nor "@" goes through unchanged, such as the paths of needed outputs that
    // a worker has added.
    for (const std::string& argument : job.arguments)
        command += ' ' + quoted(argument == "%"      ? unfinished.string()
                                : argument[0] == '@' ? (content / argument.substr(1)).string()
                                                     : argument);
    // Beside the folder and not in it, or the log would become part of the result.
    const fs::path log = unfinished.string() + ".log";
    // Space is measured twice: before, so as not to start in vain, and after, because a program
    // may report success although its last file was cut short.
    const bool good = !is_full(unfinished) && std::system((command + " >" + quoted(log) + " 2>&1").c_str()) == 0,
               full = is_full(unfinished);
    if (full) {
        std::fprintf(stderr, "%s failed: less than %ju MB are free in %s\n", job.name.c_str(), megabytes_left,
                     result.parent_path().c_str());
    } else if (good) {
        std::error_code taken; // another checkout may have been quicker
        // Renaming fails if a filled folder already has that name. That one was made from the same
        // digest and serves as well; ours is removed below.
        fs::rename(unfinished, result, taken);
    } else {
        std::ifstream in(log);
        std::ostringstream text;
        text << in.rdbuf();
        std::fprintf(stderr, "%s failed:\n%s\n", job.name.c_str(), text.str().c_str());
    }
    fs::remove_all(unfinished);
    fs::remove(log);
    return good && !full;
}

// What no checkout has asked for in a week.
void forget_old_results(const fs::path& cache)
{
    const auto a_week_ago = fs::file_time_type::clock::now() - std::chrono::days(7);
    // Paths are collected first and removed afterwards, so the folder doesn't change while it is
    // being read. Folders and logs left by an interrupted run go the same way when they are old
    // enough.
    std::vector<fs::path> old;
    std::error_code gone; // another checkout may be tidying up, too
    for (const auto& entry : fs::directory_iterator(cache, gone))
        if (const auto used = entry.last_write_time(gone); !gone && used < a_week_ago) old.push_back(entry.path());
    for (const fs::path& path : old) fs::remove_all(path, gone);
}

}

// `next`, `done`, `good` and `made` are shared by the workers and touched only under `lock`; the
// digests and the programs run without it, or the jobs would follow one another.
std::optional<Made> run_programs(const fs::path& content, const fs::path& programs)
{
    const std::vector<Job> jobs = all_jobs(content);
    const fs::path cache = cache_folder();
    fs::create_directories(cache);
    Made made;
    std::mutex lock;
    std::condition_variable news;
    std::size_t next = 0, done = 0;
    bool good = true;
    const auto work = [&] {
        for (;;) {
            std::unique_lock guard(lock);
            // After a failure no new job begins, but those already running are finished before the
            // threads are joined.
            if (next == jobs.size() || !good) return;
            // A copy, because the outputs of its needs are added to its arguments.
            Job job = jobs[next++];
            for (const std::string& need : job.needs) {
                // Waiting gives the lock back, so others can go on. It ends because needs stand
                // earlier in the list and have been taken already; a failure ends it, too.
                news.wait(guard, [&] { return made.contains(need) || !good; });
                job.arguments.push_back(made[need].string());
            }
            if (!good) return;
            guard.unlock();
            const fs::path program = programs / job.program,
                           result = cache / (job.name + '-' + fingerprint(job, content, program));
            const auto start = std::chrono::steady_clock::now();
            const bool cached = fs::exists(result), finished = cached || run(job, content, program, result);
            std::error_code gone;
            // Renews the week that `forget_old_results` counts, for cached results as well. After
            // a failure there is no folder, and the error is ignored.
            fs::last_write_time(result, fs::file_time_type::clock::now(), gone); // still in use
            guard.lock();
            // Both `good` and `made` are set before the others are woken, since they look at
            // either one.
            good = good && finished;
            made[job.name] = result;
            news.notify_all();
            ++done;
            // Only jobs that really ran are reported, though cached ones count in `done`.
            if (cached || !finished) continue;
            const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
            std::fprintf(stderr, "[%zu/%zu] %s, %.0f s\n", done, jobs.size(), job.name.c_str(), seconds.count());
        }
    };
    std::vector<std::thread> workers;
    // Half of the processor's threads, 4 of 8, and at least one: the library may answer 0 when it
    // doesn't know.
    for (unsigned i = 0; i < std::max(std::thread::hardware_concurrency() / 2, 1u); ++i) workers.emplace_back(work);
    for (std::thread& worker : workers) worker.join();
    // Comes after the joining, when the results of this run have been marked as used.
    forget_old_results(cache);
    if (!good) return std::nullopt;
    return made;
}
