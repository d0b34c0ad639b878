#include "mvc/instance/Sound/SoundManager.h"

#include "engine/platform/Audio.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"

SoundManager::SoundManager()
    : musicOn(settings().integer("isBackgroundOn", 1) == 1),
      effectsOn(settings().integer("isEffectOn", 1) == 1),
      confirmsGold(settings().boolean("isShowConstConfirm", true)) {}

void SoundManager::setBackgroundMusic(bool on) {
    musicOn = on;
    settings().setInteger("isBackgroundOn", on);
    settings().flush();
    if (on)
        playBackgroundMusic(music, true);
    else
        audio().stopMusic();
}

void SoundManager::playBackgroundMusic(const std::string& path, bool loop) {
    music = path;
    if (!musicOn || path.empty()) return;
    audio().playMusic(path, loop);
    audio().setMusicVolume(0.4f);
}

void SoundManager::stopBackgroundMusic() { audio().stopMusic(); }

void SoundManager::pauseBackgroundMusic() {
    if (musicOn) audio().pauseMusic();
}

void SoundManager::resumeBackgroundMusic() {
    if (musicOn) audio().resumeMusic();
}

void SoundManager::rewindBackgroundMusic() {
    if (musicOn) audio().rewindMusic();
}

bool SoundManager::willPlayBackgroundMusic() const { return audio().canPlayMusic(); }
bool SoundManager::isBackgroundMusicPlaying() const { return audio().isMusicPlaying(); }
float SoundManager::getBackgroundMusicVolume() const { return audio().musicVolume(); }
void SoundManager::setBackgroundMusicVolume(float volume) { audio().setMusicVolume(volume); }

void SoundManager::setEffectMusic(bool on) {
    effectsOn = on;
    settings().setInteger("isEffectOn", on);
    settings().flush();
}

float SoundManager::getEffectsVolume() const { return audio().effectsVolume(); }
void SoundManager::setEffectsVolume(float volume) { audio().setEffectsVolume(volume); }

int SoundManager::playEffect(const std::string& path, bool loop) {
    if (!effectsOn || path.empty()) return 0;
    loaded.insert(path);
    return audio().playEffect(path, loop);
}

void SoundManager::pauseEffect(int id) {
    if (effectsOn) audio().pauseEffect(id);
}

void SoundManager::resumeEffect(int id) {
    if (effectsOn) audio().resumeEffect(id);
}

void SoundManager::stopEffect(int id) {
    if (effectsOn) audio().stopEffect(id);
}

void SoundManager::pauseAllEffects() { pauseEffect(Audio::all); }
void SoundManager::resumeAllEffects() { resumeEffect(Audio::all); }
void SoundManager::stopAllEffects() { stopEffect(Audio::all); }

void SoundManager::preloadEffect(const std::string& path) {
    if (!path.empty() && loaded.insert(path).second) audio().preloadEffect(path);
}

void SoundManager::unloadEffect(const std::string& path) {
    if (loaded.erase(path)) audio().unloadEffect(path);
}

void SoundManager::unloadAllEffect() {
    for (const std::string& path : loaded) audio().unloadEffect(path);
    loaded.clear();
}

void SoundManager::setIsShowConstConfirm(bool on) {
    confirmsGold = on;
    settings().setBoolean("isShowConstConfirm", on);
    settings().flush();
}

// iOS itself silences a client in the background, and lets it sound again.
void SoundManager::enterBackground() {
    if (device().platform() == Platform::iOS) return;
    pauseBackgroundMusic();
    if (effectsOn) unloadAllEffect();
}

void SoundManager::enterForeground() {
    if (device().platform() == Platform::iOS) return;
    if (effectsOn) unloadAllEffect();
    resumeBackgroundMusic();
}
