/*
 * Music and effects go to SDL_mixer as jobs on one worker thread. A call copies what its job
 * needs, such as name, path and volume, and returns; the job then works on the card, the music and
 * the loaded effects, which belong to the worker. Jobs run in the order of the calls, so a stop
 * that follows a play finds it already begun. The two questions about music wait for the queue to
 * drain before they look at the card.
 */
#include "engine/platform/MixerAudio.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/platform/Files.h"
#include "engine/platform/Log.h"

// 0.3 gives 38 (38.4 rounded) and 1.7 counts as 1, so 128. The lower bound matters too: SDL_mixer
// takes a negative volume as a question and changes nothing.
static int level(float volume) { return static_cast<int>(std::lround(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME)); }

static bool openCard() {
    const char* reason = "there is no sound card";
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // Not 0 rather than above 0: SDL gives -1 where it can't list the devices, and one may
        // open all the same.
        if (SDL_GetNumAudioDevices(0) != 0) {  // looking first keeps the system's library from complaining
            if (Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0) return Mix_AllocateChannels(32) > 0;
            reason = SDL_GetError();
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    printInfo("no sound: %s", reason);
    return false;
}

// After finish() no job uses what is freed here, and this thread may read card. Chunks and music
// have to go before the mixer closes.
MixerAudio::~MixerAudio() {
    worker.finish();
    if (card != open) return;
    Mix_FreeMusic(music);
    for (const auto& [name, effect] : effects) Mix_FreeChunk(effect);
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// card leaves closed once. A missing card stays missing, so that later sounds don't search for it
// again.
void MixerAudio::withCard(std::function<void()> job) {
    worker.post([this, job = std::move(job)] {
        if (card == closed) card = openCard() ? open : missing;
        if (card == open) job();
    });
}

void MixerAudio::whenOpen(std::function<void()> job) {
    worker.post([this, job = std::move(job)] {
        if (card == open) job();
    });
}

void MixerAudio::playMusic(const std::string& name, bool loop) {
    // Path and volume are worked out on the caller's thread, when the lambda is made; the worker
    // doesn't touch volumeOfMusic.
    withCard([this, name, loop, path = files().find(name), volume = level(volumeOfMusic)] {
        Mix_FreeMusic(music);
        // The file says what it is: its name need not.
        music = Mix_LoadMUSType_RW(SDL_RWFromFile(path.c_str(), "rb"), MUS_NONE, 1);
        Mix_VolumeMusic(volume);
        if (!music || Mix_PlayMusic(music, loop ? -1 : 0) != 0) printError("cannot play %s: %s", name, Mix_GetError());
    });
}

void MixerAudio::stopMusic() {
    // The pointer becomes null, or the next playMusic() or the destructor would free the same
    // music twice.
    whenOpen([this] { Mix_FreeMusic(std::exchange(music, nullptr)); });
}

void MixerAudio::pauseMusic() { whenOpen(Mix_PauseMusic); }
void MixerAudio::resumeMusic() { whenOpen(Mix_ResumeMusic); }
void MixerAudio::rewindMusic() { whenOpen(Mix_RewindMusic); }

// Waits for files still being read, so that a playMusic() called just before counts.
bool MixerAudio::isMusicPlaying() {
    worker.finish();
    return card == open && Mix_PlayingMusic() && !Mix_PausedMusic();
}

bool MixerAudio::canPlayMusic() {
    worker.finish();
    // Also true while the card is closed: nothing has shown yet that there is none.
    return card != missing;
}

// The number is kept even when the job is left out; playMusic() sends it along with the next
// piece.
void MixerAudio::setMusicVolume(float volume) {
    volumeOfMusic = std::clamp(volume, 0.f, 1.f);
    whenOpen([volume = level(volume)] { Mix_VolumeMusic(volume); });
}

Mix_Chunk* MixerAudio::load(const std::string& name, const std::string& path) {
    // The entry is made before the file is read. A broken file leaves null there, so it is
    // reported once and not read again until unloadEffect() takes the entry out.
    const auto [found, isNew] = effects.try_emplace(name);
    if (!isNew) return found->second;
    found->second = Mix_LoadWAV_RW(SDL_RWFromFile(path.c_str(), "rb"), 1);
    if (!found->second) printError("cannot play %s: %s", name, Mix_GetError());
    return found->second;
}

int MixerAudio::playEffect(const std::string& name, bool loop) {
    // The id is given out before the effect has a channel. A stopEffect() with it queues up behind
    // this job and so finds the channel.
    const int id = ++lastId;
    withCard([this, id, name, loop, path = files().find(name), volume = level(volumeOfEffects)] {
        Mix_Chunk* effect = load(name, path);
        const int channel = effect ? Mix_PlayChannel(-1, effect, loop ? -1 : 0) : -1;
        if (channel < 0) return;  // more effects at once than an ear can tell apart
        Mix_Volume(channel, volume);
        // A reused channel forgets its former id: if 5 played on channel 3 and 9 plays there now,
        // stopping 5 leaves 9 alone.
        idOnChannel[channel] = id;
    });
    return id;
}

void MixerAudio::onEffect(int id, void (*change)(int channel)) {
    whenOpen([this, id, change] {
        // SDL_mixer takes -1 as all channels.
        if (id == all) return change(-1);
        for (const auto& [channel, played] : idOnChannel)
            if (played == id) change(channel);
    });
}

void MixerAudio::pauseEffect(int id) { onEffect(id, Mix_Pause); }
void MixerAudio::resumeEffect(int id) { onEffect(id, Mix_Resume); }
void MixerAudio::stopEffect(int id) {
    onEffect(id, [](int channel) { Mix_HaltChannel(channel); });
}

void MixerAudio::preloadEffect(const std::string& name) {
    withCard([this, name, path = files().find(name)] { load(name, path); });
}

void MixerAudio::unloadEffect(const std::string& name) {
    whenOpen([this, name] {
        // Nothing is extracted for a name that was never loaded.
        const auto found = effects.extract(name);
        if (found) Mix_FreeChunk(found.mapped());
    });
}

void MixerAudio::setEffectsVolume(float volume) {
    volumeOfEffects = std::clamp(volume, 0.f, 1.f);
    whenOpen([volume = level(volume)] { Mix_Volume(-1, volume); });
}
