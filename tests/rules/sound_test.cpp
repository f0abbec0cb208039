/*
 * Plays music, effects and jingles into a listener that makes no noise and writes down what it is
 * told. The fixture gives each sound a file that contains its own name, starts the sound driver
 * and moves the clock on by sixtieths of a second, so a test can compare names and volumes after
 * an exact number of steps. The driver needs some steps before it plays anything, which is why
 * most tests begin with twenty of them. The last tests turn to the files themselves: music from an
 * archive, and data files read into a buffer of limited size.
 */
#include "data/sounds.h"
#include "game_fixture.h"
#include "resources/resources.h"
#include "sound/sound.h"

#include <fstream>
#include <gtest/gtest.h>
#include <zip.h>

namespace {

namespace fs = std::filesystem;

// Hears what the game plays. A clip's file says its name; every clip takes a second.
struct Listener final : engine::Audio {
    // The listener casts the clips it is handed to this type without a check. That holds because
    // both of its loaders make nothing else.
    struct Named final : engine::Clip {
        std::string name;
    };
    static engine::ClipPtr load(const engine::Bytes& file)
    {
        auto clip = std::make_shared<Named>();
        // One second is 60 steps, the measure behind the counts in the jingle test.
        clip->seconds = 1;
        clip->name.assign(file.begin(), file.end());
        return clip;
    }
    engine::ClipPtr load_music(engine::Bytes file) override { return load(file); }
    engine::ClipPtr load_effect(engine::Bytes file) override { return load(file); }
    void set_music(engine::ClipPtr clip) override
    {
        // A null clip clears the name, and with no name play_music starts nothing. Setting a clip
        // does not start it either.
        music = clip ? static_cast<Named&>(*clip).name : "";
        plays = false;
    }
    void play_music(bool) override
    {
        plays = !music.empty();
        // Each start adds the name once more, so a restart of the same music can be told from
        // music that simply went on.
        if (plays) started += music + " ";
    }
    void pause_music() override { plays = false; }
    void stop_music() override { plays = false; }
    bool music_playing() const override { return plays; }
    void music_volume(float volume) override { loudness = volume; }
    void play_effect(const engine::ClipPtr& clip) override { effects += static_cast<Named&>(*clip).name + " "; }
    void stop_effects() override { effects += "stop "; }
    void effects_volume(float) override {}

    std::string music, started, effects;
    bool plays = false;
    float loudness = 1;
};

class Sound : public testing::Test, protected TestGame {
protected:
    // The order matters: files, listener, options and the empty request, -1, are in place before
    // snd_init runs, and the volumes are applied once sound is enabled.
    Sound()
    {
        fs::create_directories(top / "assets");
        for (int no = 0; no < sound_count; ++no) write(top / "assets" / (sound_name(no) + ".ogg"), sound_name(no));
        services.audio = std::make_unique<Listener>();
        // The services own the listener; this pointer only borrows it and is good for as long as
        // they keep it.
        heard = static_cast<Listener*>(services.audio.get());
        // Joining an empty name leaves a separator at the end of the path, so a file name can be
        // appended directly.
        game.mem_path = (top / "").string();
        game.sys_save[option.music_volume] = game.sys_save[option.effect_volume] = 100;
        game.scr_hensu[word.music_request] = -1;
        snd_init(game);
        snd_enable(game, true);
        snd_vol_chg(game);
    }

    static void write(const fs::path& path, std::string_view text) { std::ofstream(path) << text; }
    // One step of the game: the clock goes first, so that the driver and then the jingle check see
    // the new time. The count kept in plyKeepSeTime runs down last and stops at zero.
    void step(int count = 1)
    {
        for (; count > 0; --count) {
            clock().advance(1.0 / 60);
            snd_drv_ctrl(game);
            jingle_play_chk(game);
            if (game.plyKeepSeTime) --game.plyKeepSeTime;
        }
    }

    const fs::path top = folder.path();
    Listener* heard;
};

TEST_F(Sound, MusicWaitsForTheStartAndTheLastRequestWins)
{
    bgm_req(game, 0); // too early: lost
    step(11);
    // After 11 steps a request is accepted but held back, and the second replaces the first. After
    // 14 steps all is still silent; by step 24 number 2, bgm_03, has started and number 1 never
    // did.
    bgm_req(game, 1);
    bgm_req(game, 2);
    step(3);
    EXPECT_EQ(heard->started, "");
    step(10);
    bgm_req(game, 2); // plays already
    EXPECT_EQ(heard->started, "bgm_03 ");
    bgm_stop(game);
    // Stopping does not forget which music it was. The next request for it starts at once, without
    // another step.
    EXPECT_EQ(last_music(game), 2);
    bgm_req(game, 2);
    EXPECT_EQ(heard->started, "bgm_03 bgm_03 ");
    for (const int no : {-1, 76, 9999}) bgm_req(game, no), snd_req_sub(game, no, 1), snd_stop(game, no);
    EXPECT_TRUE(heard->plays) << "numbers of no sound change nothing";
}

TEST_F(Sound, TheSameEffectIsNotRepeatedInTheNextStep)
{
    step(20);
    // Of five requests in five successive steps the first, third and fifth are heard. The last
    // cursor sound comes one step after the fifth, yet it is heard, since the confirm sound came
    // between them.
    for (int i = 0; i < 5; ++i) snd_req_sub(game, cursor_sound, 1), step();
    snd_req_sub(game, confirm_sound, 1), snd_req_sub(game, cursor_sound, 1);
    EXPECT_EQ(heard->effects, "se_09 se_09 se_09 se_10 se_09 ");
}

TEST_F(Sound, AJingleSilencesTheMusicAndGivesItBack)
{
    step(20);
    snd_req_sub(game, 14, 3);
    EXPECT_FLOAT_EQ(heard->loudness, 0.8f) << "no music, nothing to silence";
    bgm_req(game, 3);
    snd_req_sub(game, 15, 3);
    // The jingle lasts 60 steps. After 50 the music is silent, after 75 it is about halfway back
    // at 0.4, and after 95, 35 steps past the end, it has its full 0.8 again.
    step(50);
    EXPECT_EQ(heard->loudness, 0);
    step(25); // the jingle ended 15 steps ago
    EXPECT_NEAR(heard->loudness, 0.4f, 0.1f);
    step(20);
    EXPECT_FLOAT_EQ(heard->loudness, 0.8f);

    snd_req_sub(game, 15, 3);
    // The volume is changed in the middle of a jingle. The end of the jingle must leave the new
    // 0.5 alone and not bring back the 0.8 from before.
    snd_vol_chg_idx(game, 0, 50);
    EXPECT_FLOAT_EQ(heard->loudness, 0.5f) << "volumes apply at once";
    step(100);
    EXPECT_FLOAT_EQ(heard->loudness, 0.5f);
    EXPECT_TRUE(heard->plays);
}

TEST_F(Sound, OptionsSilenceButTheWishIsRemembered)
{
    step(20);
    game.sys_save[option.sound_muted] = 1;
    // Muted, the request starts nothing but still leaves its number in shared_data.
    bgm_req(game, 4), snd_req_sub(game, cursor_sound, 1);
    EXPECT_EQ(heard->started + heard->effects, "");
    EXPECT_EQ(game.shared_data.bgm_no, 4);
}

TEST_F(Sound, TheFieldsTuneAndTheRequestOfAnEvent)
{
    step(20);
    short &field = game.scr_hensu[word.field], &request = game.scr_hensu[word.music_request];
    // A request of an event comes first, then the flag, then the field's tune. Field 1 has tune 4,
    // or 1 with the flag set; request 12 overrules both, and 99 asks for silence. The rows share
    // one game, so each begins with the music of the row before.
    struct {
        short field, request, music;
        sbyte same;
    } const cases[]{{0, -1, 0, 0},  {1, -1, 4, 0},  {49, -1, 9, 0}, {1, -1, 1, 1},
                    {1, 12, 12, 1}, {1, 99, -1, 0}, {1, -1, 4, 0}};
    for (const auto& one : cases) {
        field = one.field, request = one.request, game.scr_flg[flag.same_music] = one.same;
        map_bgm_req_set(game);
        EXPECT_EQ(playing_music(game), one.music) << one.field << ' ' << one.request;
        // A request is spent by being read; otherwise it would still hold when the next field is
        // entered.
        EXPECT_EQ(request, -1);
    }
}

TEST_F(Sound, WhatASceneHasLeftPlayingIsSaved)
{
    step(20);
    game.scr_hensu[word.field] = 1;
    map_bgm_req_set(game);
    EXPECT_EQ(music_request_to_save(game), -1) << "the field's own tune";
    bgm_req(game, 9);
    EXPECT_EQ(music_request_to_save(game), 9);
    // Music 9 is playing, yet stopping number 0 silences it.
    snd_stop(game, 0);
    EXPECT_EQ(music_request_to_save(game), 99) << "silence";
    snd_leave(game);
    // While the window is left, silence says nothing about the scene, so the last music is saved:
    // 9 and not 99.
    EXPECT_EQ(music_request_to_save(game), 9) << "another window has the keys";
}

TEST_F(Sound, LeavingTheWindowSilencesAndComingBackResumes)
{
    step(20);
    bgm_req(game, 5);
    const int was = playing_music(game);
    snd_leave(game);
    // Requests made while the window is left are dropped: neither music 6 nor effect 30 is heard,
    // and the one entry is the stop that leaving caused.
    bgm_req(game, 6), snd_req_sub(game, 30, 1), step(10);
    EXPECT_FALSE(heard->plays);
    EXPECT_EQ(heard->effects, "stop ");
    snd_return(game);
    // The music comes back after 5 steps: four are still silent and the fifth plays. File names
    // count from one, so number 5 is bgm_06.
    snd_resume(game, was, 5);
    step(4);
    EXPECT_FALSE(heard->plays);
    step();
    EXPECT_TRUE(heard->plays);
    EXPECT_EQ(heard->music, "bgm_06");
}

TEST_F(Sound, AnArchiveHoldsTheMusicThatWasFetched)
{
    zip_t* zip = zip_open((top / "data00.bin").c_str(), ZIP_CREATE, nullptr);
    // The zero tells libzip not to free the buffer. Its bytes are read when the archive is closed,
    // so they must live until then, as a literal does.
    zip_file_add(zip, "bgm_07.ogg", zip_source_buffer(zip, "fetched", 7, 0), 0);
    ASSERT_EQ(zip_close(zip), 0);
    // A file that is no archive must not keep the other music from being found in the assets.
    write(top / "data01.bin", "damaged");
    step(20);
    // Number 6 exists twice, and the copy in the archive wins over the one in the assets. Numbers
    // 7 and 13 are not in it and come from the assets.
    bgm_req(game, 6), bgm_req(game, 7), bgm_req(game, 13);
    EXPECT_EQ(heard->started, "fetched bgm_08 bgm_14 ");
}

TEST_F(Sound, DataFilesAreCutToTheirPlaceOrRefusedWhole)
{
    write(top / "assets/small.bytes", "abcde");
    write(top / "assets/most.bytes", std::string(409'600, 'm'));
    write(top / "assets/more.bytes", std::string(409'601, 'm'));
    std::array<sbyte, 4> place{};
    // Five bytes go into a place for three: the result is the count stored, and the fourth element
    // keeps its zero.
    EXPECT_EQ(file_read(game, "small", std::span(place).first(3)), 3);
    EXPECT_EQ(place, (std::array<sbyte, 4>{'a', 'b', 'c', 0}));
    EXPECT_EQ(file_read(game, "most", game.any_buff), 409'600);
    // Files of up to 409,600 bytes are read. One byte more is not cut to fit but refused with -1,
    // the same answer as for a missing file.
    EXPECT_EQ(file_read(game, "more", game.any_buff), -1);
    EXPECT_EQ(file_read(game, "none", game.any_buff), -1);
    EXPECT_EQ(get_data_bundle_name(game, "set_001"), (top / "data17.bin").string());
    EXPECT_EQ(get_data_bundle_name(game, "small"), "");
}

}
