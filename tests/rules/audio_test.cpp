/*
 * Checks sound both by what is heard and by the state that is reported. For the first, record()
 * has SDL write its output to a file and returns the left channel, in which the test of the loop
 * counts waves. For the second, the same calls run against the audio with SDL's dummy driver and
 * against the silent one, which must answer alike. The driver comes from the environment, so it is
 * set before the audio is made and removed afterwards.
 */
#include "engine/audio.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <gtest/gtest.h>
#include <thread>
#include <unistd.h>

namespace {

using namespace engine;
namespace fs = std::filesystem;

fs::path fixture(const std::string& name) { return fs::path(FIXTURES) / name; }

// What a sound card would have got since something plays: SDL writes it to a file instead, at a speed of its own.
std::vector<short> record(double seconds, auto play)
{
    // The process number keeps tests that run at the same time out of each other's file.
    const fs::path path = fs::temp_directory_path() / ("heard." + std::to_string(getpid()));
    fs::remove(path);
    setenv("SDL_AUDIODRIVER", "disk", 1), setenv("SDL_DISKAUDIOFILE", path.c_str(), 1),
        setenv("SDL_DISKAUDIODELAY", "1", 1);
    std::size_t from = 0, to = 0;
    {
        const auto audio = make_audio();
        play(*audio);
        // Rounded down to a whole frame of 4 bytes, two channels of 2 bytes each: 1003 becomes
        // 1000. Otherwise the channels could be swapped.
        from = fs::file_size(path) / 4 * 4;
        // Three seconds are 132,300 frames, or 529,200 bytes.
        to = from + static_cast<std::size_t>(seconds * 44100) * 4;
        while (fs::file_size(path) < to) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    unsetenv("SDL_AUDIODRIVER");
    const Bytes bytes = read_file(path).value_or(Bytes());
    fs::remove(path);
    std::vector<short> left;
    for (std::size_t at = from; at < to; at += 4) {
        short sample;
        std::memcpy(&sample, &bytes[at], 2);
        left.push_back(sample);
    }
    return left;
}

// The fixture hums at 500 Hz for 0.2 s, then at 1,500 Hz for 0.3 s, which repeats.
TEST(Audio, MusicRepeatsItsLoopWithoutAGapAndWithoutItsIntroduction)
{
    const std::vector<short> heard = record(3, [](Audio& audio) {
        audio.set_music(audio.load_music(*read_file(fixture("loop.ogg"))));
        audio.play_music(true);
        EXPECT_TRUE(audio.music_playing());
    });
    const auto start =
        static_cast<std::size_t>(std::ranges::find_if(heard, [](short s) { return s > 1000; }) - heard.begin());
    ASSERT_LT(start + 100'000, heard.size());
    constexpr std::size_t hundredth = 441;
    // 10,000 samples are 0.23 s, just past the introduction. From there each hundredth of a second
    // must hold 15 waves; a return of the introduction would give 5, and a gap fewer than 13.
    for (std::size_t at = start + 10'000; at + hundredth < heard.size(); at += hundredth) {
        int waves = 0;
        for (std::size_t i = at; i < at + hundredth; ++i) waves += heard[i] < 0 && heard[i + 1] >= 0;
        EXPECT_NEAR(waves, 15, 2) << static_cast<double>(at - start) / 44100 << " s after the start";
    }
}

TEST(Audio, SilenceKeepsTheSameStateAsACard)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    for (const auto make : {make_audio, make_silent_audio}) {
        const auto audio = make();
        // The bytes begin like an Ogg file but hold no sound.
        EXPECT_EQ(audio->load_music({'O', 'g', 'g', 'S', 0, 1, 2}), nullptr);
        EXPECT_EQ(audio->load_effect({}), nullptr);
        audio->play_music(true);
        EXPECT_FALSE(audio->music_playing());
        const ClipPtr clip = audio->load_music(*read_file(fixture("loop.ogg")));
        // The introduction and the loop together, 0.2 + 0.3 s.
        EXPECT_NEAR(clip->seconds, 0.5, 0.001);
        audio->set_music(clip);
        EXPECT_FALSE(audio->music_playing());
        audio->play_music(true);
        audio->pause_music();
        EXPECT_FALSE(audio->music_playing());
        audio->play_music(true);
        EXPECT_TRUE(audio->music_playing());
        audio->set_music(nullptr);
        EXPECT_FALSE(audio->music_playing());
    }
    unsetenv("SDL_AUDIODRIVER");
}

}
