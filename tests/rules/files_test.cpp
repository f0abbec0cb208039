/*
 * Checks that files are written whole or not at all, that names cannot lead out of their folder,
 * and that archives and assets give complete entries of the kind asked for; a digest and a stepped
 * clock are checked besides. The file tests each work in a temporary folder of their own. Their
 * contents are made so that damage shows: a record's length follows from its byte, and archive
 * entries are stored uncompressed so that a single byte can be spoilt. Failure is told by return
 * values, and a refused write must leave what was there.
 */
#include "game_fixture.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zip.h>

namespace {

namespace fs = std::filesystem;
using namespace engine;

class Files : public testing::Test {
protected:
    TemporaryFolder folder;
    // Initialised from folder, so it must stay declared after it.
    const fs::path top = folder.path();
};

// The record is one byte repeated; its length follows from the byte.
Bytes record(std::uint8_t value) { return Bytes(20'000 + value * 100u, value); }

TEST_F(Files, AKillDuringWritesLeavesAWholeRecord)
{
    const fs::path path = top / "record";
    // A record must exist before the first child starts, since that child may be killed before it
    // has written anything.
    ASSERT_TRUE(write_file(path, record(0)));
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    for (int round = 0; std::chrono::steady_clock::now() < end; ++round) {
        const pid_t child = fork();
        ASSERT_GE(child, 0);
        // The child stays in this loop until it is killed, the value wrapping from 255 to 0, so it
        // cannot run on into the test's own code.
        if (child == 0)
            for (std::uint8_t value = 0;; ++value) write_file(path, record(value));
        // Waits 500 to 9499 microseconds, so the kill falls at changing points of a write: round
        // 10 gives 500 + 770.
        usleep(static_cast<useconds_t>(500 + round * 977 % 9000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        const auto left = read_file(path);
        ASSERT_TRUE(left && !left->empty());
        ASSERT_EQ(*left, record(left->front()));
    }
}

TEST_F(Files, AFailedWriteKeepsTheOldFileAndLeavesNoOther)
{
    const fs::path path = top / "folder";
    fs::create_directories(path / "full"); // cannot be replaced by a file
    EXPECT_FALSE(write_file(path, record(1)));
    EXPECT_TRUE(fs::exists(path / "full"));
    // Only "folder" itself may be left in top; a temporary file would make it two.
    EXPECT_EQ(std::distance(fs::directory_iterator(top), {}), 1);
    EXPECT_FALSE(write_file(top / "none" / "record", record(1)));
}

TEST_F(Files, NamesStayInTheFolder)
{
    const Folder folder(top / "data");
    // The file exists, so a read that followed "../outside" would succeed and be noticed.
    std::ofstream(top / "outside") << "x";
    for (const std::string& name : std::vector<std::string>{"", ".", "..", "../outside", "a/b", top / "outside"}) {
        EXPECT_FALSE(folder.write(name, record(1))) << name;
        EXPECT_FALSE(folder.append(name, record(1))) << name;
        EXPECT_FALSE(folder.read(name)) << name;
        EXPECT_FALSE(folder.remove(name)) << name;
        EXPECT_FALSE(folder.rename(name, "b")) << name;
    }
    EXPECT_TRUE(folder.append("parts", Bytes{1, 2}) && folder.append("parts", Bytes{3}));
    EXPECT_TRUE(folder.rename("parts", "whole"));
    EXPECT_FALSE(folder.exists("parts"));
    EXPECT_EQ(folder.read("whole"), (Bytes{1, 2, 3}));
}

TEST(Md5, KnownDigest)
{
    const Bytes abc{'a', 'b', 'c'};
    EXPECT_EQ(md5(abc),
              (Digest{0x90, 0x01, 0x50, 0x98, 0x3c, 0xd2, 0x4f, 0xb0, 0xd6, 0x96, 0x3f, 0x7d, 0x28, 0xe1, 0x7f, 0x72}));
}

TEST_F(Files, ArchivesGiveWholeEntriesOrNone)
{
    const fs::path path = top / "data00.bin";
    // libzip reads this buffer only in zip_close, so it must live until then.
    const Bytes tune(5000, 'T');
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    const auto add = [&](const char* name) {
        const auto entry = zip_file_add(zip, name, zip_source_buffer(zip, tune.data(), tune.size(), 0), 0);
        zip_set_file_compression(zip, static_cast<zip_uint64_t>(entry), ZIP_CM_STORE, 0);
    };
    add("bgm_01.ogg"), add("chr/cha020.glb");
    ASSERT_EQ(zip_close(zip), 0);

    EXPECT_EQ(open_archive(path)->read("bgm_01", AssetKind::sound), tune);
    EXPECT_EQ(open_archive(path)->read("chr/cha020", AssetKind::model), tune);
    EXPECT_FALSE(open_archive(path)->read("bgm_01", AssetKind::data)) << "another kind is another file";

    // A run of 100 finds the first entry's data. One changed byte breaks its checksum, while the
    // archive can still be opened.
    Bytes damaged = *read_file(path);
    *std::ranges::search_n(damaged, 100, 'T').begin() = 'X'; // a T may also stand in the entry's time
    write_file(path, damaged);
    EXPECT_FALSE(open_archive(path)->read("bgm_01", AssetKind::sound));
    // A zip keeps its directory at the end, so cutting the file makes the whole archive
    // unreadable.
    damaged.resize(3000);
    write_file(path, damaged);
    EXPECT_EQ(open_archive(path), nullptr);
    EXPECT_EQ(open_archive(top / "data01.bin"), nullptr);
}

TEST_F(Files, AssetsAreTypedAndStayInTheDataSet)
{
    fs::create_directories(top / "assets/font");
    std::ofstream(top / "assets/font/a.ttf") << "F";
    std::ofstream(top / "secret.bytes") << "S";
    const Assets assets(top);
    EXPECT_EQ(assets.read("font/a", AssetKind::font), Bytes{'F'});
    EXPECT_FALSE(assets.read("font/a", AssetKind::data));
    EXPECT_FALSE(assets.read("../secret", AssetKind::data));
}

TEST(SteppedClock, CrossesTheYearInJapanTime)
{
    SteppedClock clock({2027, 12, 31, 23, 59, 59, 500});
    // 59.5 s plus 600 ms is 0.1 s into 2028. UTC is nine hours behind, still 15:00 on the 31st.
    clock.sleep(600);
    EXPECT_EQ(clock.local().year, 2028);
    EXPECT_EQ(clock.local().millisecond, 100);
    EXPECT_EQ(clock.utc().day, 31);
    EXPECT_EQ(clock.utc().hour, 15);
}

}
