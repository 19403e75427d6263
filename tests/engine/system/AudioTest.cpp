/*
 * Plays a generated silent WAV through the shared Audio and checks which effects and music count
 * as playing. The player outlives the single tests, so each one writes the file anew, and
 * afterwards ends the player before it removes the file.
 */
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "tests/engine/system/Silence.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace engine {

namespace {

class AudioTest : public testing::Test {
protected:
    void SetUp() override {
        // SDL reads the driver's name when its audio starts, so this comes before the first sound;
        // the dummy driver needs no sound card.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        ASSERT_TRUE(writeFile(path, silence()));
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
    // An old id must not reach whatever took its place: stopping the second again leaves the
    // fourth playing.
    audio.stopEffect(second);
    EXPECT_TRUE(audio.isEffectPlaying(fourth));
    audio.stopAllEffects();
    for (auto id : {first, third, fourth}) EXPECT_FALSE(audio.isEffectPlaying(id));
}

TEST_F(AudioTest, MissingSoundsAreSilence) {
    EXPECT_EQ(audio.playEffect("missing.ogg"), 0);
    EXPECT_FALSE(audio.isEffectPlaying(0));
    // A missing file counts as playing music just as a real one does, until it is stopped.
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
    // The effect loops, so it would not have ended by itself; afterwards the same path can be
    // played again.
    audio.unloadEffect(path);
    EXPECT_FALSE(audio.isEffectPlaying(id));
    EXPECT_NE(audio.playEffect(path), 0);
}

}  // namespace engine
