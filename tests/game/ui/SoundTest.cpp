/*
 * Checks which sound files are chosen and when music and effects play, stop or stay silent. The
 * fixture writes silent files into a folder of its own and makes that the writable path, so they
 * stand for downloaded sounds. Settings are changed through the key-value store, and the tests
 * then ask the audio engine what is really playing.
 */
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/ui/sound/SoundController.h"
#include "tests/engine/system/Silence.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

class SoundTest : public testing::Test {
protected:
    SoundTest() {
        // SDL's dummy driver needs no sound device, so the tests also run on machines without one.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Files::shared().setWritablePath(folder);
        KeyValueStore::shared().open(folder + "settings.json");
        for (auto* file : {"background/castle", "background/field", "effects/currency", "effects/march_2"})
            writeFile(fmt::format("{}sounds/{}.ogg", folder, file), silence());
    }
    ~SoundTest() override {
        sound->stopAllMusic();
        sound->end();
        Files::shared().setWritablePath(before);
        std::filesystem::remove_all(folder);
    }

    // Set before the constructor's body changes the path, so the destructor can put the old one
    // back.
    const std::string before = Files::shared().getWritablePath();
    const std::string folder = testing::TempDir() + "sound/";
    SoundController* sound = &sounds();
    Audio& audio = Audio::shared();
};

TEST_F(SoundTest, PrefersDownloadedSounds) {
    writeFile(folder + "sounds/effects/attack.ogg", "");  // a power cut has emptied it
    EXPECT_EQ(sound->getMusicFileName("castle"), folder + "sounds/background/castle.ogg");
    // The empty file is passed over and the name falls back to the relative path of the packaged
    // sound.
    EXPECT_EQ(sound->getEffectFileName("attack"), "sounds/effects/attack.ogg");
}

TEST_F(SoundTest, RemembersMusicWhileItIsOff) {
    sound->playBGMusic("castle");
    EXPECT_TRUE(audio.isMusicPlaying());
    sound->stopAllMusic();
    KeyValueStore::shared().set("isBGMusicOn", false);
    // While music is off, the call only notes the name, which is enough to start the right piece
    // later.
    sound->playBGMusic("field");
    EXPECT_FALSE(audio.isMusicPlaying());
    EXPECT_EQ(sound->getBG_NAME(), "field");
    KeyValueStore::shared().set("isBGMusicOn", true);
    sound->playBGMusic(sound->getBG_NAME());
    EXPECT_TRUE(audio.isMusicPlaying());
}

TEST_F(SoundTest, StopsLoopsByNameEvenWhenEffectsWereSwitchedOff) {
    auto first = audio.playEffect(sound->getEffectFileName("currency"));
    sound->playEffects("march_2", true);
    // Effects are numbered in turn, so the loop has the number after first. While effects are off,
    // first + 2 is not playing.
    EXPECT_TRUE(audio.isEffectPlaying(first + 1));
    KeyValueStore::shared().set("isEffectOn", false);
    sound->playEffects("march_2", true);
    EXPECT_FALSE(audio.isEffectPlaying(first + 2));
    sound->stopEffects("march_2");
    EXPECT_FALSE(audio.isEffectPlaying(first + 1));
    EXPECT_TRUE(audio.isEffectPlaying(first));
}

TEST_F(SoundTest, IsQuietWhileTheChatShows) {
    auto last = audio.playEffect(sound->getEffectFileName("currency"));
    ChatServiceVantor::isChatShowing = true;
    sound->playEffects("currency");
    // Reset before the checks, because the flag is static and would silence later tests. The
    // silent call used up no number, so the next effect gets last + 1.
    ChatServiceVantor::isChatShowing = false;
    EXPECT_FALSE(audio.isEffectPlaying(last + 1));
    sound->playEffects("currency");
    EXPECT_TRUE(audio.isEffectPlaying(last + 1));
}

}  // namespace
