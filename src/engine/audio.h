// Two sources of sound: one piece of music, and any number of short effects over each other.
#pragma once

#include "engine/files.h"

#include <memory>

namespace engine {

struct Clip {
    virtual ~Clip() = default;
    double seconds = 0;
};
using ClipPtr = std::shared_ptr<Clip>;

class Audio {
public:
    virtual ~Audio() = default;
    // Ogg Vorbis; the comments LOOPSTART and LOOPLENGTH mark the part that repeats. None if it cannot be decoded.
    virtual ClipPtr load_music(Bytes ogg) = 0;
    virtual ClipPtr load_effect(Bytes ogg) = 0;

    virtual void set_music(ClipPtr clip) = 0; // stops what was playing; none clears it
    virtual void play_music(bool loop) = 0;
    virtual void pause_music() = 0;
    virtual void stop_music() = 0;
    virtual bool music_playing() const = 0;
    virtual void music_volume(float volume) = 0; // 0 to 1, at once

    virtual void play_effect(const ClipPtr& clip) = 0;
    virtual void stop_effects() = 0;
    virtual void effects_volume(float volume) = 0;
};

std::unique_ptr<Audio> make_audio();        // silent when there is no sound card
std::unique_ptr<Audio> make_silent_audio(); // keeps the state, plays nothing: for tests
                                            // (a piece that does not loop "plays" until stopped)

}
