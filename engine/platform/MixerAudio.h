#pragma once

#include <SDL_mixer.h>

#include <map>

#include "engine/platform/Audio.h"
#include "engine/platform/Worker.h"

// Plays through the sound card, which is opened with the first sound; without one it is silent. Files are read and
// cards are opened in the background, so that no call holds up a picture.
class MixerAudio : public Audio {
public:
    ~MixerAudio() override;

    void playMusic(const std::string& name, bool loop) override;
    void stopMusic() override;
    void pauseMusic() override;
    void resumeMusic() override;
    void rewindMusic() override;
    bool isMusicPlaying() override;
    bool canPlayMusic() override;
    float musicVolume() override { return volumeOfMusic; }
    void setMusicVolume(float volume) override;

    int playEffect(const std::string& name, bool loop) override;
    void pauseEffect(int id) override;
    void resumeEffect(int id) override;
    void stopEffect(int id) override;
    void preloadEffect(const std::string& name) override;
    void unloadEffect(const std::string& name) override;
    float effectsVolume() override { return volumeOfEffects; }
    void setEffectsVolume(float volume) override;

private:
    void withCard(std::function<void()> job);  // opens it first; without one the job is left out
    void whenOpen(std::function<void()> job);  // left out while nothing was played
    void onEffect(int id, void (*change)(int channel));
    Mix_Chunk* load(const std::string& name, const std::string& path);

    float volumeOfMusic = 1, volumeOfEffects = 1;

    // Only the worker touches these.
    enum { closed, open, missing } card = closed;
    Mix_Music* music = nullptr;
    std::map<std::string, Mix_Chunk*> effects;  // null: the file is missing or broken
    std::map<int, int> idOnChannel;

    Worker worker;  // the last member, so that it ends first
};
