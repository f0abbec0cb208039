// Plays sounds by number, whatever the player's options say. Only this folder uses it.
#pragma once

#include "data/sounds.h"
#include "engine/audio.h"
#include "state/game.h"

#include <array>
#include <optional>

struct SoundWork {
    std::array<engine::ClipPtr, sound_count> clips; // jingles and effects that were heard; music has no place
    bool enabled = false;                           // from the end of the boot on
    bool away = false;                              // the window lost the focus: no request is served
    int start_wait = 10;                            // steps during which music requests are lost
    int request_wait = 5;                           // steps during which they are queued, and effects dropped
    int queued = -1;
    int playing = -1, last_started = -1;
    bool music_loaded = false;

    float music_volume = 1, effects_volume = 1; // as the options say
    float heard_volume = 1;                     // of the music: less during a jingle and after it
    std::optional<double> jingle_end;           // in seconds of the clock; the music comes back then
};

void play_music(gameSystem& game, int no);
void play_effect(gameSystem& game, int no, bool jingle);
void stop_music(gameSystem& game);
void stop_effects(gameSystem& game);
void set_music_volume(gameSystem& game, float volume); // at once, also during a jingle
void set_effects_volume(gameSystem& game, float volume);
void bring_music_back(gameSystem& game); // a step of it, once a jingle has ended
bool is_silent(const gameSystem& game);  // no music plays, though it could
