#include "engine/system/Audio.h"
#include "engine/system/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace engine {

namespace {

/// A second of silence as a WAV file: 8000 samples of 8 bits.
std::string wave() {
    using namespace std::string_literals;
    return "RIFF\x64\x1f\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1f\0\0\x40\x1f\0\0\x01\0\x08\0data\x40\x1f\0\0"s +
           std::string(8000, '\x80');
}

class AudioTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        ASSERT_TRUE(writeFile(path, wave()));
    }
    void TearDown() override {
        audio.end();
        std::filesystem::remove(path);
    }

    Audio& audio = Audio::shared();
    const std::string path = testing::TempDir() + "sound.wav";
};

}  // namespace

TEST_F(AudioTest, StopsEffectsOneByOneAndAll) {
    auto first = audio.playEffect(path, true), second = audio.playEffect(path, true), third = audio.playEffect(path, true);
    audio.stopEffect(second);
    EXPECT_TRUE(audio.isEffectPlaying(first));
    EXPECT_FALSE(audio.isEffectPlaying(second));
    auto fourth = audio.playEffect(path, true);  // takes the second's place
    audio.stopEffect(second);
    EXPECT_TRUE(audio.isEffectPlaying(fourth));
    audio.stopAllEffects();
    for (auto id : {first, third, fourth}) EXPECT_FALSE(audio.isEffectPlaying(id));
}

TEST_F(AudioTest, MissingSoundsAreSilence) {
    EXPECT_EQ(audio.playEffect("missing.ogg"), 0);
    EXPECT_FALSE(audio.isEffectPlaying(0));
    for (auto& music : {path, std::string("missing.ogg")}) {
        audio.playMusic(music);
        EXPECT_TRUE(audio.isMusicPlaying()) << music;
        audio.pauseMusic();
        audio.resumeMusic();
        audio.stopMusic();
        EXPECT_FALSE(audio.isMusicPlaying()) << music;
    }
}

TEST_F(AudioTest, AnUnloadedEffectFallsSilent) {
    auto id = audio.playEffect(path, true);
    audio.unloadEffect(path);
    EXPECT_FALSE(audio.isEffectPlaying(id));
    EXPECT_NE(audio.playEffect(path), 0);
}

}  // namespace engine
