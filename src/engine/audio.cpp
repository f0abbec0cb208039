/*
 * Plays music and effects through SDL_mixer, or only keeps the state of the music when no mixer
 * can be opened. Both implementations take a clip's length from the Ogg data itself and refuse
 * data for which none can be found. A mixer clip owns its encoded bytes, its decoded sound and a
 * share of the sound card, so the order in which these are released matters throughout.
 * make_audio() tries the real driver, then SDL's dummy driver, then the silent implementation.
 */
#include "engine/audio.h"

#include "engine/services.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <string_view>

namespace engine {

namespace {

constexpr int effects_at_once = 32;

// From the stream's own head and its last page, so the length is the same with and without a sound card.
double ogg_seconds(ByteView ogg)
{
    const std::string_view text(reinterpret_cast<const char*>(ogg.data()), ogg.size());
    const auto number = [&](std::size_t at, std::size_t size) {
        std::uint64_t value = 0;
        // Least significant byte first: 44 AC 00 00 in hexadecimal gives 44100. Bytes past the end
        // of the data count as zero instead of being read.
        for (std::size_t i = 0; i < size && at + i < ogg.size(); ++i) value |= std::uint64_t{ogg[at + i]} << 8 * i;
        return static_cast<double>(value);
    };
    constexpr std::string_view head_mark = "\x01vorbis";
    const std::size_t head = text.find(head_mark), last_page = text.rfind("OggS");
    // The limit of 100 also catches a mark that was not found, because npos is the largest value.
    // The test for the first "OggS" ensures that last_page is a real position.
    if (!text.starts_with("OggS") || head > 100) return 0;
    // Behind the mark come four bytes of version and one of channel count, then the sample rate.
    // With the mark at 28, the rate is read from byte 40.
    const double rate = number(head + head_mark.size() + 5, 4);
    // Six bytes into a page stands its position, counted in samples: 441000 at a rate of 44100
    // makes 10 seconds.
    return rate > 0 ? number(last_page + 6, 8) / rate : 0;
}

// Remembers what would be heard.
class SilentAudio final : public Audio {
public:
    ClipPtr load_music(Bytes ogg) override { return load(ogg); }
    ClipPtr load_effect(Bytes ogg) override { return load(ogg); }
    void set_music(ClipPtr clip) override
    {
        playing_ = false;
        clip_ = std::move(clip);
    }
    // Without a clip there is nothing to play, so the state stays stopped.
    void play_music(bool) override { playing_ = clip_ != nullptr; }
    void pause_music() override { playing_ = false; }
    void stop_music() override { playing_ = false; }
    bool music_playing() const override { return playing_; }
    void music_volume(float) override {}
    void play_effect(const ClipPtr&) override {}
    void stop_effects() override {}
    void effects_volume(float) override {}

private:
    static ClipPtr load(const Bytes& ogg)
    {
        const double seconds = ogg_seconds(ogg);
        if (seconds <= 0) return nullptr;
        auto clip = std::make_shared<Clip>();
        clip->seconds = seconds;
        return clip;
    }

    ClipPtr clip_;
    bool playing_ = false;
};

// The open sound card. Clips hold it too: SDL must close it after the last of them has gone.
struct SoundCard {
    bool open()
    {
        // The mixer is opened only if SDL's audio part has started; open_ records whether both
        // succeeded.
        open_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, MIX_DEFAULT_CHANNELS, 1024) == 0;
        if (open_) Mix_AllocateChannels(effects_at_once);
        return open_;
    }
    ~SoundCard()
    {
        // The mixer uses SDL's audio part and must be closed before that is shut down.
        if (open_) Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    bool open_ = false;
};
using CardPtr = std::shared_ptr<SoundCard>;

// The destructor's body runs before the members go, so the sound is released while its bytes and
// the card still exist. Members are then destroyed in reverse order, which leaves the card to the
// last; keep card declared first.
template <class Sound, void (*release)(Sound*)> struct MixerClip final : Clip {
    ~MixerClip() override { release(sound); }
    CardPtr card;
    Bytes ogg; // music is decoded while it plays
    Sound* sound = nullptr;
};
using MusicClip = MixerClip<Mix_Music, Mix_FreeMusic>;
using EffectClip = MixerClip<Mix_Chunk, Mix_FreeChunk>;

// Maps 0 to 1 onto the mixer's 0 to 128, rounded to the nearest step: 0.3 gives 38.4 and so 38.
// Values outside the range are clamped.
int mixer_volume(float volume) { return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME + 0.5f); }

class MixerAudio final : public Audio {
public:
    explicit MixerAudio(CardPtr card) : card_(std::move(card)) {}
    ~MixerAudio() override
    {
        Mix_HaltMusic();
        Mix_HaltChannel(-1);
    }

    ClipPtr load_music(Bytes ogg) override
    {
        // The final 1 makes the mixer close the stream itself, so nothing here frees it.
        return load<MusicClip>(std::move(ogg), [](SDL_RWops* file) { return Mix_LoadMUSType_RW(file, MUS_OGG, 1); });
    }
    ClipPtr load_effect(Bytes ogg) override
    {
        return load<EffectClip>(std::move(ogg), [](SDL_RWops* file) { return Mix_LoadWAV_RW(file, 1); });
    }

    void set_music(ClipPtr clip) override
    {
        // Music halts before music_ changes, since the assignment may drop the last reference to
        // the piece being played. A null clip, or one that was loaded as an effect, leaves music_
        // empty.
        Mix_HaltMusic();
        music_ = std::dynamic_pointer_cast<MusicClip>(clip);
    }
    void play_music(bool loop) override
    {
        // The loop flag counts only when a piece is started; resuming keeps the setting it was
        // started with. For the mixer, -1 repeats without end and 1 plays once.
        if (Mix_PausedMusic())
            Mix_ResumeMusic();
        else if (music_)
            Mix_PlayMusic(music_->sound, loop ? -1 : 1);
    }
    void pause_music() override { Mix_PauseMusic(); }
    void stop_music() override { Mix_HaltMusic(); }
    // The mixer still reports a paused piece as playing, hence the second test.
    bool music_playing() const override { return Mix_PlayingMusic() && !Mix_PausedMusic(); }
    void music_volume(float volume) override { Mix_VolumeMusic(mixer_volume(volume)); }

    void play_effect(const ClipPtr& clip) override;
    void stop_effects() override { Mix_HaltChannel(-1); }
    void effects_volume(float volume) override { Mix_Volume(-1, mixer_volume(volume)); }

private:
    template <class Kind> ClipPtr load(Bytes ogg, auto decode)
    {
        auto clip = std::make_shared<Kind>();
        clip->card = card_;
        // The bytes move into the clip before decoding, because the stream only points at them and
        // music goes on reading them during play. Data without a usable length is turned away
        // before the mixer sees it.
        clip->ogg = std::move(ogg);
        clip->seconds = ogg_seconds(clip->ogg);
        if (clip->seconds <= 0) return nullptr;
        clip->sound = decode(SDL_RWFromConstMem(clip->ogg.data(), static_cast<int>(clip->ogg.size())));
        return clip->sound ? clip : nullptr;
    }

    CardPtr card_;
    std::shared_ptr<MusicClip> music_;
    // These references keep an effect's samples alive while its channel plays, even if the caller
    // drops the clip at once.
    std::array<std::shared_ptr<EffectClip>, effects_at_once> effects_; // what each channel played last
};

void MixerAudio::play_effect(const ClipPtr& clip)
{
    const auto effect = std::dynamic_pointer_cast<EffectClip>(clip);
    if (!effect) return;
    int channel = Mix_PlayChannel(-1, effect->sound, 0);
    // With every channel busy, the effect that has been playing longest is cut off to make room.
    if (channel < 0) channel = Mix_PlayChannel(Mix_GroupOldest(-1), effect->sound, 0);
    // Stored only after the new effect has started: the clip replaced here may be freed by it, and
    // the channel no longer uses that one.
    if (channel >= 0) effects_.at(static_cast<std::size_t>(channel)) = effect;
}

}

std::unique_ptr<Audio> make_audio()
{
    // Without a card SDL's own silent one keeps the time: pieces end when they would.
    for (const bool silent : {false, true}) {
        // The override priority makes the dummy driver win over a driver chosen in the
        // environment.
        if (silent) SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        if (auto card = std::make_shared<SoundCard>(); card->open()) return std::make_unique<MixerAudio>(card);
        log_once(std::string("no sound: ") + SDL_GetError());
    }
    return make_silent_audio();
}

std::unique_ptr<Audio> make_silent_audio() { return std::make_unique<SilentAudio>(); }

}
