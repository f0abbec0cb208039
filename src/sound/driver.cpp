/*
 * Plays music and effects through the engine's audio and keeps all its state in one SoundWork.
 * snd_drv_ctrl has to run every step: it counts down two waits, the first losing music requests
 * and the second queueing the latest one, and then starts what is queued. A jingle turns the music
 * down to 0 and sets a time, after which repeated calls of bring_music_back raise it again.
 * Without an audio engine no SoundWork is created, and the functions return without effect.
 */
#include "sound/driver.h"

#include "engine/services.h"
#include "resources/packed.h"
#include "sound/sound.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int steps_back = 30; // in which music returns after a jingle

engine::Audio& audio(gameSystem& game) { return *game.engine->audio; }

void tell_damage(int no) { engine::log_once("damaged sound \"" + std::string(sound_name(no)) + '"'); }

// The loudness is recorded with every change, because the return after a jingle continues from it.
void hear_music_at(gameSystem& game, float volume)
{
    game.sound->heard_volume = volume;
    audio(game).music_volume(volume);
}

// Loads a clip at its first use and keeps it. Music numbers are not loaded here and give an empty
// pointer. A failed load leaves the slot empty, so the next request tries again.
const engine::ClipPtr& effect(gameSystem& game, int no)
{
    engine::ClipPtr& clip = game.sound->clips[no];
    if (clip || no < music_count) return clip;
    if (auto ogg = game.engine->assets.read(sound_name(no), engine::AssetKind::sound))
        if (!(clip = audio(game).load_effect(std::move(*ogg)))) tell_damage(no);
    return clip;
}

void silence(gameSystem& game)
{
    game.sound->playing = -1;
    game.sound->music_loaded = false;
    audio(game).set_music(nullptr);
}

}

void snd_init(gameSystem& game)
{
    if (game.sound || !game.engine || !game.engine->audio) return;
    game.sound = std::make_shared<SoundWork>();
}

// The waits run one after the other: with 10 and 5 steps, and sound enabled in time, a queued
// piece starts in step 15. The second wait stands still while sound is disabled.
void snd_drv_ctrl(gameSystem& game)
{
    if (!game.sound || game.sound->away) return;
    SoundWork& work = *game.sound;
    if (work.start_wait > 0) {
        --work.start_wait;
        return;
    }
    if (!work.enabled) return;
    if (work.request_wait > 0) --work.request_wait;
    if (work.request_wait == 0 && work.queued >= 0) play_music(game, std::exchange(work.queued, -1));
}

// Only one request can be queued, and a newer one replaces it.
void play_music(gameSystem& game, int no)
{
    if (!game.sound || no < 0 || no >= sound_count) return;
    SoundWork& work = *game.sound;
    if (!work.enabled || work.start_wait > 0 || work.away) return;
    if (work.request_wait > 0) {
        work.queued = no;
        return;
    }
    // Asking for the piece that already plays lets it run on instead of restarting it. A piece
    // that failed to load is tried again.
    if (work.music_loaded && work.playing == no) return;
    silence(game);
    auto ogg = read_music(game, no, sound_name(no));
    const engine::ClipPtr clip = ogg ? audio(game).load_music(std::move(*ogg)) : nullptr;
    if (ogg && !clip) tell_damage(no);
    work.music_loaded = clip != nullptr;
    // Set even if loading failed, so is_silent does not report silence for a piece that was
    // requested but cannot be heard.
    work.playing = work.last_started = no;
    audio(game).set_music(clip);
    hear_music_at(game, work.music_volume);
    audio(game).play_music(true);
}

void play_effect(gameSystem& game, int no, bool jingle)
{
    if (!game.sound || no < 0 || no >= sound_count) return;
    SoundWork& work = *game.sound;
    if (work.away || work.request_wait > 0) return;
    const engine::ClipPtr& clip = effect(game, no);
    if (!clip) return;
    // The music is muted only if some is playing. A jingle of 4 seconds started at 100 lets it
    // return from 104 on.
    if (jingle && audio(game).music_playing()) {
        work.jingle_end = game.engine->clock->seconds() + clip->seconds;
        hear_music_at(game, 0);
    }
    audio(game).play_effect(clip);
}

void bring_music_back(gameSystem& game)
{
    if (!game.sound || !game.sound->jingle_end) return;
    SoundWork& work = *game.sound;
    if (game.engine->clock->seconds() < *work.jingle_end) return;
    // Each call adds a thirtieth of the chosen volume: at 0.6 that is 0.02, so the return takes
    // about 30 calls.
    hear_music_at(game, std::min(work.music_volume, work.heard_volume + work.music_volume / steps_back));
    if (work.heard_volume >= work.music_volume) work.jingle_end.reset();
}

// During the request wait this cancels only the queued piece.
void stop_music(gameSystem& game)
{
    if (!game.sound || game.sound->away) return;
    if (game.sound->request_wait > 0)
        game.sound->queued = -1;
    else
        silence(game);
}

void stop_effects(gameSystem& game)
{
    if (!game.sound || game.sound->away || game.sound->request_wait > 0) return;
    // An end time in the past starts the music's return at the next check. Clearing it instead
    // would leave the music at volume 0.
    if (game.sound->jingle_end) game.sound->jingle_end = 0;
    audio(game).stop_effects();
}

void set_music_volume(gameSystem& game, float volume)
{
    if (!game.sound) return;
    game.sound->music_volume = volume;
    game.sound->jingle_end.reset();
    hear_music_at(game, volume);
}

void set_effects_volume(gameSystem& game, float volume)
{
    if (!game.sound) return;
    game.sound->effects_volume = volume;
    audio(game).effects_volume(volume);
}

void snd_enable(gameSystem& game, bool on)
{
    if (game.sound) game.sound->enabled = on;
}

// Forgets the playing piece but not last_started, which still names it after the return.
// snd_return itself starts nothing.
void snd_leave(gameSystem& game)
{
    if (!game.sound) return;
    silence(game);
    audio(game).stop_effects();
    game.sound->jingle_end.reset();
    game.sound->away = true;
}

void snd_return(gameSystem& game)
{
    if (game.sound) game.sound->away = false;
}

// Replaces whatever was queued; `no` starts once `wait` steps have been counted down, and a
// negative number queues nothing.
void snd_resume(gameSystem& game, int no, int wait)
{
    if (!game.sound) return;
    game.sound->request_wait = wait;
    game.sound->queued = no;
}

bool is_silent(const gameSystem& game)
{
    const SoundWork* const work = game.sound.get();
    return work && work->enabled && !work->away && work->request_wait == 0 && work->playing < 0;
}
int playing_music(const gameSystem& game) { return game.sound ? game.sound->playing : -1; }
int last_music(const gameSystem& game) { return game.sound ? game.sound->last_started : -1; }
