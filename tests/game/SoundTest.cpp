/*
 * Checks how the sound manager turns wishes into calls of the audio device: switches that are kept
 * from one manager to the next, music that is remembered while it is off, effects that are loaded
 * once, and silence in the background. A recorder takes the place of the device and writes each
 * call into a log, which the tests compare as text. take() empties that log, so a comparison
 * covers what happened since the last one.
 */
#include <gtest/gtest.h>

#include "engine/platform/Audio.h"
#include "engine/platform/Device.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"

// Writes down what it is asked to do.
struct Recorder : Audio {
    std::string log;
    std::string take() { return std::exchange(log, ""); }
    void playMusic(const std::string& name, bool loop) override { log += (loop ? "loop " : "play ") + name + "; "; }
    void stopMusic() override { log += "stop; "; }
    void pauseMusic() override { log += "pause; "; }
    void resumeMusic() override { log += "resume; "; }
    // Three characters are enough: 0.4 is written as 0.400000 and cut to 0.4.
    void setMusicVolume(float volume) override { log += "volume " + std::to_string(volume).substr(0, 3) + "; "; }
    // The comma writes the log first and then returns a new id.
    int playEffect(const std::string& name, bool) override { return log += "effect " + name + "; ", ++lastId; }
    void stopEffect(int id) override { log += "stop effect " + std::to_string(id) + "; "; }
    void preloadEffect(const std::string& name) override { log += "preload " + name + "; "; }
    void unloadEffect(const std::string& name) override { log += "unload " + name + "; "; }
};

struct SoundTest : testing::Test {
    Recorder audio;
    SoundTest() { useAudio(&audio); }
    ~SoundTest() override {
        // The recorder dies with the fixture, so it must not stay registered.
        useAudio(nullptr);
        useDevice(nullptr);
    }
};

TEST_F(SoundTest, SwitchesOutlastTheRun) {
    // Each round is a new manager that must find what the one before it left, and turns all three
    // switches over.
    for (const bool on : {true, false, true}) {
        SoundManager sound;
        EXPECT_EQ(sound.isBackgroundOn(), on);
        EXPECT_EQ(sound.isEffectOn(), on);
        EXPECT_EQ(sound.isShowConstConfirm(), on);
        sound.setBackgroundMusic(!on);
        sound.setEffectMusic(!on);
        sound.setIsShowConstConfirm(!on);
    }
}

TEST_F(SoundTest, MusicIsRememberedWhileItIsOff) {
    SoundManager sound;
    sound.setBackgroundMusic(false);
    audio.take();
    // Nothing reaches the device while music is off, but the name is kept and starts, looping,
    // when the switch goes on.
    sound.playBackgroundMusic(SoundEnum::GAME_SCENE, false);
    sound.pauseBackgroundMusic();
    sound.resumeBackgroundMusic();
    EXPECT_EQ(audio.take(), "");
    sound.setBackgroundMusic(true);
    EXPECT_EQ(audio.take(), "loop image/sound/main.mp3; volume 0.4; ");
    sound.playBackgroundMusic("", true);
    EXPECT_EQ(audio.take(), "");
}

TEST_F(SoundTest, EffectsAreLoadedOnce) {
    SoundManager sound;
    EXPECT_EQ(sound.playEffect(SoundEnum::OpenMusic_WINDOW), 0);
    EXPECT_NE(sound.playEffect("a"), 0);
    // Playing has loaded it already, so preloading it is not passed on.
    sound.preloadEffect("a");
    sound.preloadEffect("b");
    sound.preloadEffect("b");
    EXPECT_EQ(audio.take(), "effect a; preload b; ");
    sound.unloadEffect("a");
    sound.unloadEffect("a");
    // "a" is gone by now, so "b" is left to unload; afterwards it can be loaded afresh.
    sound.unloadAllEffect();
    sound.preloadEffect("b");
    EXPECT_EQ(audio.take(), "unload a; unload b; preload b; ");

    sound.setEffectMusic(false);
    // 0 is the id of an effect that was not played. It wasn't loaded either, so the unloading
    // below finds just "b".
    EXPECT_EQ(sound.playEffect("c"), 0);
    sound.stopAllEffects();
    sound.unloadAllEffect();
    EXPECT_EQ(audio.take(), "unload b; ");
}

TEST_F(SoundTest, TheBackgroundIsSilent) {
    SoundManager sound;
    sound.playEffect("a");
    audio.take();
    sound.enterBackground();
    EXPECT_EQ(audio.take(), "pause; unload a; ");
    sound.enterForeground();
    // Coming back resumes the music but doesn't load the effects again.
    EXPECT_EQ(audio.take(), "resume; ");

    struct Phone : Device {
        Platform platform() const override { return Platform::iOS; }
    } phone;
    useDevice(&phone);
    sound.playEffect("a");
    audio.take();
    // On iOS the manager leaves pausing and unloading alone, in both directions.
    sound.enterBackground();
    sound.enterForeground();
    EXPECT_EQ(audio.take(), "");
}
