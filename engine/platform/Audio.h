#pragma once

#include <string>

// Sound: one track of music, and effects. Both go by the names of their files; volumes go from 0 to 1.
// This one is silent, as tests like it; MixerAudio is the one that can be heard.
class Audio {
public:
    virtual ~Audio() = default;

    virtual void playMusic(const std::string& /*name*/, bool /*loop*/) {}  // ends the music before it
    virtual void stopMusic() {}                                            // and frees its data
    virtual void pauseMusic() {}
    virtual void resumeMusic() {}
    virtual void rewindMusic() {}
    virtual bool isMusicPlaying() { return false; }
    virtual bool canPlayMusic() { return false; }
    virtual float musicVolume() { return 1; }
    virtual void setMusicVolume(float) {}

    static constexpr int all = -1;  // in place of one playing effect's id; 0 is none
    virtual int playEffect(const std::string& /*name*/, bool /*loop*/) { return ++lastId; }
    virtual void pauseEffect(int /*id*/) {}
    virtual void resumeEffect(int /*id*/) {}
    virtual void stopEffect(int /*id*/) {}
    virtual void preloadEffect(const std::string& /*name*/) {}
    virtual void unloadEffect(const std::string& /*name*/) {}
    virtual float effectsVolume() { return 1; }
    virtual void setEffectsVolume(float) {}

protected:
    int lastId = 0;
};

Audio& audio();
void useAudio(Audio* other);  // null: the silent one again
