/*
 * Plays whole download sessions of the game against a local HTTP server that answers chosen files
 * wrongly for a set number of requests. A test fills a DataHost, opens a Start on a temporary
 * players folder, runs frames until the expected screen shows, taps a button, and then compares
 * the files on disk and the number of requests. Several Starts share one folder and one host, so
 * each finds what the one before it left, and request counts add up over the whole test. The order
 * of the blocks therefore matters.
 */
#include "data/downloads.h"
#include "loopback_server.h"
#include "resources/archives.h"
#include "started_game.h"

#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <mutex>

namespace {

// The values are compared with the game's own mode number, so the order matters: asks_again must
// be 27 and compares 32.
enum Screen { asks = 26, asks_again, downloads, cancelled, failed, finished, compares }; // `gamMod`
constexpr int splash_phase = 9;

std::string text(const engine::Digest& digest) { return {digest.begin(), digest.end()}; }
std::string digest_of(const std::string& body)
{
    return text(engine::md5({reinterpret_cast<const std::uint8_t*>(body.data()), body.size()}));
}
// Three hundred equal letters, a different one for each archive, so that a file stored under the
// wrong number is noticed. A non-empty edition changes both the length and the digest.
std::string archive(int no, const std::string& edition = "") { return std::string(300, char('A' + no)) + edition; }

// A host with all archives, on which single files are ill for their next requests.
struct DataHost : LoopbackServer {
    enum Illness { missing, breaks_off, stalls, too_short_a_length, endless, other_bytes };
    // More requests than a test makes before it gives up waiting, so the illness lasts until
    // falls_ill is called again with 0.
    static constexpr int for_ever = 1000;

    DataHost() : LoopbackServer([this](const Client& client, const std::string& path) { answer(client, path); })
    {
        for (int no = 0; no < archive_count; ++no) {
            files[archive_name(no)] = archive(no);
            files[digest_name(no)] = digest_of(archive(no));
        }
    }
    // Replaces the whole archive by parts but keeps the digest of the whole, which the joined file
    // has to match. The size is rounded up, so 300 bytes in 3 parts become 101, 101 and 98. The
    // body must be long enough for the last part to begin inside it, since substr throws beyond
    // the end.
    void give_in_parts(int no, const std::string& body, int parts)
    {
        files.erase(archive_name(no));
        files[digest_name(no)] = digest_of(body);
        const std::size_t size = body.size() / parts + 1;
        for (int part = 0; part < parts; ++part) {
            files[archive_name(no, part)] = body.substr(part * size, size);
            files[digest_name(no, part)] = digest_of(files[archive_name(no, part)]);
        }
    }
    // A new call replaces the earlier illness of that file, and a count of 0 cures it.
    void falls_ill(const std::string& name, Illness illness, int requests)
    {
        const std::lock_guard lock(mutex);
        ill[name] = {illness, requests};
    }
    // Counts requests that were answered wrongly as well, over all games that used this host.
    int asked_for(const std::string& name)
    {
        const std::lock_guard lock(mutex);
        return requests[name];
    }

    void answer(const Client& client, const std::string& path)
    {
        // Only the last piece of the path counts; the folders the game asks in are ignored.
        const std::string name = path.substr(path.rfind('/') + 1), ok = "HTTP/1.1 200 OK\r\nConnection: close\r\n";
        std::string body;
        int illness = -1;
        {
            const std::lock_guard lock(mutex);
            // A name that is not in the map yields an empty body, which goes out as a success of
            // length 0 and not as a 404.
            body = files[name];
            ++requests[name];
            // A file without an entry gets a count of 0 here and so is healthy. The count falls
            // under the same lock that reads it, so that two requests at once cannot both use up
            // the last illness.
            if (auto& [kind, left] = ill[name]; left > 0) {
                illness = kind;
                --left;
            }
        }
        const auto length = [&](std::size_t n) { return ok + "Content-Length: " + std::to_string(n) + "\r\n\r\n"; };
        switch (illness) {
        // The error page has a body of its own, so a client that ignores the status would store
        // "page" as the file.
        case missing: client.say("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\npage"); break;
        // Promises the full length but sends one byte less. The body must not be empty, because
        // substr(1) would throw.
        case breaks_off: client.say(length(body.size()) + body.substr(1)); break;
        // The same missing byte, but here the client is told nothing about an end, so only its own
        // patience can finish the request.
        case stalls: client.say(length(body.size()) + body.substr(1)), client.say_nothing_more(); break;
        case too_short_a_length: client.say(length(body.size() - 1) + body); break;
        case endless:
            // Without a Content-Length the body lasts until the connection closes. The loop ends
            // once say reports failure, that is, when the game has hung up.
            for (client.say(ok + "\r\n"); client.say(std::string(1000, 'e'));) {
            }
            break;
        // Length and status are right, so only the digest can show that the content is wrong.
        case other_bytes: client.say(length(body.size()) + std::string(body.size(), 'x')); break;
        default: client.say(length(body.size()) + body);
        }
    }

    std::map<std::string, std::string> files;

private:
    // Guards the illnesses and the counters, which the test sets and reads while the server may be
    // answering.
    std::mutex mutex;
    std::map<std::string, std::pair<int, int>> ill;
    std::map<std::string, int> requests;
};

struct Start : StartedGame {
    explicit Start(const LoopbackServer& host, const std::filesystem::path& players_folder)
        : StartedGame(players_folder)
    {
        // Set before the first frame runs, so that the game's first request already goes to this
        // host.
        services.device.download_host = host.top;
    }
    // False after two minutes of the game's time; a minute lasts about three seconds.
    bool reaches(Screen screen)
    {
        // The 7200 frames are two minutes at 60 a second. The sleep of 0.8 milliseconds adds up to
        // nearly six seconds and gives the host real time to answer while game time runs faster.
        for (int i = 0; i < 120 * 60 && game.gamMod != screen; ++i) frames(1), usleep(800);
        // Two more frames let the screen settle before a button is tapped; a screen that passes at
        // once counts as not reached.
        frames(2);
        return game.gamMod == screen;
    }
    bool goes_on() // to the splash, within a second
    {
        for (int i = 0; i < 60 && game.gamPha != splash_phase; ++i) frames(1);
        return game.gamPha == splash_phase;
    }
    // Checks the bytes against the expected body and also against the digest stored beside them,
    // since a right archive with a stale digest would be fetched again.
    bool has(int no, const std::string& body) const
    {
        const auto file = services.data_folder.read(archive_name(no));
        return file && std::string(file->begin(), file->end()) == body && chk_md5(services.data_folder, no);
    }
    int parts_left() const
    {
        int parts = 0;
        for (const auto& file : std::filesystem::directory_iterator(services.data_folder.path()))
            parts += file.path().filename().string().starts_with('X');
        return parts;
    }
    void press_upper_button() { tap(480, 450); }
    void press_only_button() { tap(480, 515); }
};

}

TEST(Download, every_illness_of_the_host_passes)
{
    const TemporaryFolder players;
    DataHost host;
    const std::pair<std::string, DataHost::Illness> illnesses[] = {
        {archive_name(0), DataHost::missing},     {archive_name(1), DataHost::breaks_off},
        {archive_name(2), DataHost::stalls},      {archive_name(3), DataHost::too_short_a_length},
        {archive_name(4), DataHost::other_bytes}, {digest_name(5), DataHost::endless},
        {digest_name(6), DataHost::breaks_off},   {digest_name(7), DataHost::other_bytes}};
    // Each illness strikes once, so one further try per file is enough. Archives and digests both
    // fall ill, because either can spoil a download.
    for (const auto& [name, illness] : illnesses) host.falls_ill(name, illness, 1);
    Start start(host, players.path());
    ASSERT_TRUE(start.reaches(asks));
    start.press_upper_button();
    ASSERT_TRUE(start.reaches(finished));
    for (int no = 0; no < archive_count; ++no) EXPECT_TRUE(start.has(no, archive(no))) << no;
    // Archive 8 was healthy throughout: the trouble of the others must not cause it to be fetched
    // twice.
    EXPECT_EQ(host.asked_for(archive_name(8)), 1);
    start.press_only_button();
    EXPECT_TRUE(start.goes_on());

    Start next(host, players.path());
    EXPECT_TRUE(next.goes_on()) << "nothing is fetched twice";

    std::filesystem::remove(players.path() / "savedata0"); // without it nobody knows how old the data is
    Start hurried(host, players.path());
    ASSERT_TRUE(hurried.reaches(compares));
    // Leaving the comparison early leads on to the splash, because the files on disk are complete.
    hurried.services.input.key(engine::Key::escape, true);
    EXPECT_TRUE(hurried.goes_on()) << "whole data is good enough";
}

TEST(Download, a_host_that_stays_ill_costs_no_good_file)
{
    const TemporaryFolder players;
    DataHost host;
    {
        Start first(host, players.path());
        ASSERT_TRUE(first.reaches(asks));
        first.press_upper_button();
        ASSERT_TRUE(first.reaches(finished));
    }
    // A new edition of one archive, which cannot be had yet; another was damaged on the player's disk.
    host.files[archive_name(3)] = archive(3, "new");
    host.files[digest_name(3)] = digest_of(archive(3, "new"));
    host.falls_ill(archive_name(3), DataHost::breaks_off, DataHost::for_ever);
    {
        Start second(host, players.path());
        second.services.data_folder.write(archive_name(2), {});
        // A digest that differs from the host's makes archive 3 look outdated, although its bytes
        // are still the good old ones.
        second.services.data_folder.write(digest_name(3), engine::Bytes(16, 1));
        ASSERT_TRUE(second.reaches(asks_again));
        second.press_upper_button();
        ASSERT_TRUE(second.reaches(failed));
        // One request comes from the first game and four are the tries of this one before it gives
        // up.
        EXPECT_EQ(host.asked_for(archive_name(3)), 1 + 4);
        EXPECT_EQ(host.asked_for(archive_name(4)), 1);
        // The failure of archive 3 must not keep archive 2 from being repaired in the same
        // session.
        EXPECT_TRUE(second.has(2, archive(2)));
        // The old edition has 300 bytes and the new one 303, so the size tells which is on disk.
        EXPECT_EQ(second.services.data_folder.read(archive_name(3))->size(), archive(3).size()) << "the old one stays";
        second.press_only_button();
        EXPECT_TRUE(second.has_quit);
    }
    host.falls_ill(archive_name(3), DataHost::breaks_off, 0);
    std::filesystem::remove(players.path() / "savedata0"); // compares all, and finds what was damaged meanwhile, too
    Start third(host, players.path());
    third.services.data_folder.write(archive_name(5), {});
    ASSERT_TRUE(third.reaches(asks_again));
    third.press_upper_button();
    ASSERT_TRUE(third.reaches(finished));
    EXPECT_TRUE(third.has(3, archive(3, "new")));
    EXPECT_TRUE(third.has(5, archive(5)));
}

TEST(Download, a_large_archive_is_joined_from_its_parts)
{
    constexpr int large = 3, parts = 3;
    const TemporaryFolder players;
    DataHost host;
    const auto begins = [&] {
        auto start = std::make_unique<Start>(host, players.path());
        // The number of parts belongs to the game object, so each new start has to be told again,
        // before its first frame.
        start->game.archive_parts[large] = parts;
        return start;
    };
    host.give_in_parts(large, archive(large), parts);
    host.falls_ill(archive_name(large, 0), DataHost::other_bytes, 1);
    host.falls_ill(archive_name(large, 2), DataHost::breaks_off, DataHost::for_ever);
    {
        const auto first = begins();
        ASSERT_TRUE(first->reaches(asks));
        first->press_upper_button();
        ASSERT_TRUE(first->reaches(failed));
        // With one part missing nothing may appear under the name of the whole archive.
        EXPECT_FALSE(first->services.data_folder.exists(archive_name(large)));
    }
    host.falls_ill(archive_name(large, 2), DataHost::breaks_off, 0);
    {
        const auto second = begins();
        ASSERT_TRUE(second->reaches(asks_again));
        second->press_upper_button();
        ASSERT_TRUE(second->reaches(finished));
        EXPECT_TRUE(second->has(large, archive(large)));
        EXPECT_EQ(second->parts_left(), 0);
        // Both requests for part 0 fall into the first session, one bad and one good; the second
        // session only needs part 2.
        EXPECT_EQ(host.asked_for(archive_name(large, 0)), 2);
        EXPECT_EQ(host.asked_for(archive_name(large, 1)), 1) << "a sound part stays";
        EXPECT_EQ(host.asked_for(archive_name(large)), 0);
    }

    // A new edition appears while the old one is on its way: its parts don't fit together.
    const std::string edition = archive(large, "new");
    {
        const auto third = begins();
        third->services.data_folder.write(archive_name(large), {});
        ASSERT_TRUE(third->reaches(asks_again));
        // The host now names the new edition's digest while its parts are still old. Each part
        // matches its own digest, so the mismatch shows only after joining.
        host.files[digest_name(large)] = digest_of(edition);
        third->press_upper_button();
        ASSERT_TRUE(third->reaches(failed));
    }
    host.give_in_parts(large, edition, parts);
    {
        const auto fourth = begins();
        ASSERT_TRUE(fourth->reaches(asks_again));
        fourth->press_upper_button();
        ASSERT_TRUE(fourth->reaches(finished));
        EXPECT_TRUE(fourth->has(large, edition));
    }

    // All parts are there, but the game ended before it could join them.
    const auto fifth = begins();
    const engine::Folder& folder = fifth->services.data_folder;
    folder.remove(archive_name(large));
    // Recreates the state just before joining: the digest of the whole waits under its
    // newest_archive name, and the parts lie beside their own digests.
    folder.rename(digest_name(large), digest_name(large, newest_archive));
    for (int part = 0; part < parts; ++part)
        for (const std::string& name : {archive_name(large, part), digest_name(large, part)})
            std::ofstream(folder.path_of(name)) << host.files[name];
    // The splash must come within 60 frames and without a question to the player, so joining
    // happens at the start.
    EXPECT_TRUE(fifth->goes_on());
    EXPECT_TRUE(fifth->has(large, edition));
    EXPECT_EQ(fifth->parts_left(), 0);
}

TEST(Download, can_be_refused_and_broken_off)
{
    const TemporaryFolder players;
    DataHost host;
    // The very first digest hangs for good, which keeps the download screen up long enough to
    // press escape.
    host.falls_ill(digest_name(0), DataHost::stalls, DataHost::for_ever);
    Start start(host, players.path());
    ASSERT_TRUE(start.reaches(asks));
    start.press_upper_button();
    ASSERT_TRUE(start.reaches(downloads));
    start.services.input.key(engine::Key::escape, true);
    start.frames(2);
    EXPECT_EQ(start.game.gamMod, cancelled);
    start.press_only_button();
    EXPECT_TRUE(start.has_quit);
}
