#pragma once

#include <set>
#include <string>

// Music and effects as the player has switched them (l_soundMananegr). The switches outlast the run, as does the one
// that asks before gold is spent. A sound goes by the name of its file; an empty name is not heard.
class SoundManager {
public:
    SoundManager();

    void setBackgroundMusic(bool on);  // switching on begins the present music anew
    bool isBackgroundOn() const { return musicOn; }
    void playBackgroundMusic(const std::string& path, bool loop);  // remembered while the music is off
    void stopBackgroundMusic();
    void pauseBackgroundMusic();
    void resumeBackgroundMusic();
    void rewindBackgroundMusic();
    bool willPlayBackgroundMusic() const;
    bool isBackgroundMusicPlaying() const;
    float getBackgroundMusicVolume() const;
    void setBackgroundMusicVolume(float volume);  // 0 to 1

    void setEffectMusic(bool on);  // what plays already goes on
    bool isEffectOn() const { return effectsOn; }
    float getEffectsVolume() const;
    void setEffectsVolume(float volume);
    int playEffect(const std::string& path, bool loop = false);  // the id of what plays now; 0: nothing
    void pauseEffect(int id);
    void pauseAllEffects();
    void resumeEffect(int id);
    void resumeAllEffects();
    void stopEffect(int id);
    void stopAllEffects();
    void preloadEffect(const std::string& path);
    void unloadEffect(const std::string& path);
    void unloadAllEffect();

    void setIsShowConstConfirm(bool on);  // ask before gold is spent
    bool isShowConstConfirm() const { return confirmsGold; }

    void enterBackground();
    void enterForeground();

private:
    bool musicOn, effectsOn, confirmsGold;
    std::string music;
    std::set<std::string> loaded;  // effects that were played or preloaded
};
