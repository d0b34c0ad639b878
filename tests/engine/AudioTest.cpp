#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/platform/Files.h"
#include "engine/platform/MixerAudio.h"
#include "tests/ErrorLog.h"

// Plays into a card that takes the sound and lets nobody hear it.
struct AudioTest : testing::Test, ErrorLog {
    const std::string folder = testing::TempDir() + "sounds" + std::to_string(getpid());
    const std::vector<std::string> paths = files().searchPaths;

    AudioTest() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        files().searchPaths = {folder};
        Files::write(folder + "/tone.mp3", tone(2));
        Files::write(folder + "/broken.mp3", "no sound at all");
    }
    ~AudioTest() override {
        files().searchPaths = paths;
        std::filesystem::remove_all(folder);
    }

    // A silent file of the simplest kind.
    static std::string tone(int seconds) {
        const auto number = [](unsigned value, int bytes) {
            std::string text;
            while (bytes--) text += static_cast<char>(value), value >>= 8;
            return text;
        };
        const unsigned length = 8000 * seconds;
        return "RIFF" + number(36 + length, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(8000, 4) +
               number(8000, 4) + number(1, 2) + number(8, 2) + "data" + number(length, 4) + std::string(length, '\x80');
    }
};

TEST_F(AudioTest, MusicPlaysPausesAndStops) {
    MixerAudio audio;
    EXPECT_FALSE(audio.isMusicPlaying());
    audio.setMusicVolume(0.4f);
    audio.playMusic("tone.mp3", true);
    EXPECT_TRUE(audio.isMusicPlaying());
    EXPECT_EQ(Mix_VolumeMusic(-1), 51);
    audio.pauseMusic();
    EXPECT_FALSE(audio.isMusicPlaying());
    audio.resumeMusic();
    audio.rewindMusic();
    EXPECT_TRUE(audio.isMusicPlaying());
    audio.stopMusic();
    EXPECT_FALSE(audio.isMusicPlaying());
    EXPECT_EQ(errors, "");
}

TEST_F(AudioTest, EffectsAreKnownByTheirIds) {
    MixerAudio audio;
    const auto playing = [&] {
        audio.isMusicPlaying();  // waits for what was asked before
        return Mix_Playing(-1) - Mix_Paused(-1);
    };
    audio.preloadEffect("tone.mp3");
    const int first = audio.playEffect("tone.mp3", true);
    const int second = audio.playEffect("tone.mp3", true);
    EXPECT_EQ(playing(), 2);
    audio.pauseEffect(first);
    EXPECT_EQ(playing(), 1);
    audio.stopEffect(second);
    EXPECT_EQ(playing(), 0);
    audio.resumeEffect(Audio::all);
    EXPECT_EQ(playing(), 1);
    audio.unloadEffect("tone.mp3");
    EXPECT_EQ(playing(), 0) << "its sound is gone";
    EXPECT_EQ(errors, "");
}

TEST_F(AudioTest, MissingAndBrokenFilesAreNamedOnce) {
    MixerAudio audio;
    for (const std::string name : {"broken.mp3", "missing.mp3"}) {
        errors.clear();
        audio.playEffect(name, false);
        audio.playEffect(name, false);
        EXPECT_FALSE(audio.isMusicPlaying());
        EXPECT_EQ(errors.find(name), errors.rfind(name)) << errors;
        audio.playMusic(name, true);
        EXPECT_FALSE(audio.isMusicPlaying());
        EXPECT_NE(errors.find(name), errors.rfind(name)) << errors;
    }
}

TEST_F(AudioTest, WithoutASoundCardAllIsSilent) {
    setenv("SDL_AUDIODRIVER", "none of this name", 1);
    MixerAudio audio;
    EXPECT_TRUE(audio.canPlayMusic()) << "nobody has looked yet";
    audio.playMusic("tone.mp3", true);
    audio.playEffect("tone.mp3", true);
    audio.stopEffect(Audio::all);
    EXPECT_FALSE(audio.isMusicPlaying());
    EXPECT_FALSE(audio.canPlayMusic());
    EXPECT_EQ(errors, "");
}
