/*
 * Checks how picture sheets are loaded and released: by scene, one by one with a callback, and
 * ahead of time for sheets that many screens share. It also checks what sprites and particles do
 * when their picture is missing. The frame cache, the texture cache and the game state are shared
 * between tests, so the fixture releases the scenes' sheets first and tests clear what else they
 * depend on. Loading is moved on by stepping the director, and the Newsreader counts the news that
 * a scene is ready.
 */
#include "engine/draw/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Tasks.h"
#include "game/app/SceneController.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/News.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sheets/SharedSheets.h"
#include "host/server/Records.h"
#include "tests/game/app/Journal.h"
#include "tests/game/StateTest.h"
#include "tests/game/ui/InMemory.h"

using namespace engine;

namespace {

class SheetsTest : public StateTest {
protected:
    SheetsTest() {
        for (int scene : {SceneController::Loading, SceneController::City, SceneController::World})
            CCLoadSprite::releaseResourceBySceneId(scene);  // what earlier tests left
    }

    // Counts how many of five sheets of the city are in the frame cache, from 0 to 5; each true
    // adds one.
    static int loadedCitySheets() {
        int loaded = 0;
        for (int index : {2, 8, 9, 10, 11})
            loaded += FrameCache::shared().isSheetLoaded(fmt::format("townScene/mainlayerUI_{}.plist", index));
        return loaded;
    }
    static void frame() { Director::shared().step(); }
    // Starts the reading, then lets background work and frames take turns thirty times, so that
    // results from the background can be taken up by a frame and further work can follow.
    static void readAllSharedSheets() {
        readSharedSheets();
        for (int sheet = 0; sheet < 30; ++sheet) {
            finishBackgroundWork();
            frame();
        }
    }

    int loads() const { return posted.count(News::sheetsLoaded); }

    Newsreader posted;
};

TEST_F(SheetsTest, SpreadsAScenesSheetsOverFrames) {
    // News still waiting from the fixture goes out in this frame and is then cleared, so that
    // loads() counts from zero.
    frame();
    posted.clear();
    state().asyncSceneResources = 1;
    CCLoadSprite::loadResourceBySceneId(SceneController::City);
    for (int sheets = 1; sheets <= 5; ++sheets) {
        // Asked before the frame, so in the last round four sheets are there and the news is still
        // out. It comes with the fifth sheet, and a further frame does not repeat it.
        EXPECT_EQ(loads(), 0);
        frame();
        EXPECT_EQ(loadedCitySheets(), sheets);
    }
    EXPECT_EQ(loads(), 1);
    frame();
    EXPECT_EQ(loads(), 1);

    CCLoadSprite::releaseResourceBySceneId(SceneController::City);
    EXPECT_EQ(loadedCitySheets(), 0);
    // With the setting off, the five sheets are there when the call returns, without a frame in
    // between. The news is counted after one more frame.
    state().asyncSceneResources = 0;
    CCLoadSprite::loadResourceBySceneId(SceneController::City);
    EXPECT_EQ(loadedCitySheets(), 5);
    frame();
    EXPECT_EQ(loads(), 2);
    CCLoadSprite::releaseResourceBySceneId(SceneController::City);
}

TEST_F(SheetsTest, KnowsWhatEachSceneNeeds) {
    auto isLoaded = [](const char* sheet) { return FrameCache::shared().isSheetLoaded(sheet); };
    // The second argument changes what is loaded: with a dictionary the world leaves out World_1,
    // and the loading scene takes Loading_4 but not Loading_1.
    CCLoadSprite::loadResourceBySceneId(SceneController::World, Dictionary::create());
    EXPECT_FALSE(isLoaded("World/World_1.plist"));
    CCLoadSprite::loadResourceBySceneId(SceneController::World);
    EXPECT_TRUE(isLoaded("World/World_1.plist") && isLoaded("World/World_5.plist"));
    CCLoadSprite::releaseResourceBySceneId(SceneController::World);
    EXPECT_FALSE(isLoaded("World/World_1.plist"));
    CCLoadSprite::loadResourceBySceneId(SceneController::Loading, Dictionary::create());
    EXPECT_TRUE(isLoaded("Loading/Loading_4.plist"));
    EXPECT_FALSE(isLoaded("Loading/Loading_1.plist"));
    CCLoadSprite::releaseResourceBySceneId(SceneController::Loading, Dictionary::create());

    frame();
    posted.clear();
    CCLoadSprite::loadResourceBySceneId(SceneController::Battle);
    frame();
    EXPECT_EQ(loads(), 1) << "a scene without sheets is ready too";
    constexpr int unknownScene = 77;
    CCLoadSprite::loadResourceBySceneId(unknownScene);
    frame();
    // The count stays at 1: a number that stands for no scene brings no news, unlike the battle,
    // which has no sheets but is a known scene.
    EXPECT_EQ(loads(), 1);
}

TEST_F(SheetsTest, AlwaysMakesASprite) {
    CCLoadSprite::loadCommonResource();
    EXPECT_EQ(CCLoadSprite::createSprite("ui_gold.png")->getContentSize(), (Size{48, 48}));
    EXPECT_EQ(CCLoadSprite::createSprite("particle/drop.png")->getContentSize(), (Size{64, 64})) << "a picture file";
    // An unknown or empty name still gives a sprite, with a size of zero, so callers can use the
    // result without asking for null.
    for (auto* name : {"nowhere.png", ""}) EXPECT_EQ(CCLoadSprite::createSprite(name)->getContentSize(), Size());
    EXPECT_EQ(CCLoadSprite::createScale9Sprite("nowhere.png")->getFrame(), nullptr);

    struct Case {
        CCLoadSpriteType type;
        const char* placeholder;
    };
    // The first entry names its type so that the compiler can work out the type of the list; the
    // others follow it.
    for (auto& [type, placeholder] : {Case{CCLoadSpriteType::Goods, "no_iconFlag.png"},
                                      {CCLoadSpriteType::MonsterLayer, "rm.png"},
                                      {CCLoadSpriteType::None, "no_iconFlag.png"}}) {
        EXPECT_EQ(CCLoadSprite::createSprite("nowhere.png", true, type)->getFrame(), CCLoadSprite::getSF(placeholder));
    }
    // The number is put into the pattern, so 1 asks for Common_1.plist. No sheet has the number
    // 77, and the size is then zero.
    EXPECT_EQ(CCLoadSprite::getSpriteSize("Common/Common_%d.plist", 1, "ui_gold.png"), (Size{48, 48}));
    EXPECT_EQ(CCLoadSprite::getSpriteSize("Common/Common_%d.plist", 77, "ui_gold.png"), Size());
}

TEST_F(SheetsTest, TellsWhenASheetIsThere) {
    int calls = 0;
    // Counts a call only if it is given null, so the check below covers both the call and its
    // argument.
    auto* callback = Callback::create(nullptr, [&](Object* given) { calls += given == nullptr; });
    CCLoadSprite::doLoadResourceAsync("PVE/PVE_%d.plist", callback, 3);
    EXPECT_EQ(calls, 1) << "within the call";
    EXPECT_TRUE(CCLoadSprite::getSF("pve_ground.png"));
    // A null callback is allowed, here for a sheet that is already loaded.
    CCLoadSprite::doLoadResourceAsync("PVE/PVE_%d.plist", nullptr, 3);
    callback = Callback::create(nullptr, [&](Object*) { ++calls; });
    CCLoadSprite::doLoadResourceAsync("PVE/PVE_%d.plist", callback, 3);
    EXPECT_EQ(calls, 2) << "also when it was there already";
}

TEST_F(SheetsTest, ReadsTheSheetsThatManyScreensShare) {
    // Empties the texture cache, so that pictures found in memory below can only come from this
    // reading. Common_206 shows the difference: its picture is in memory while its frames are not
    // yet registered.
    TextureCache::shared() = {};
    readAllSharedSheets();
    EXPECT_FALSE(FrameCache::shared().isSheetLoaded("Common/Common_206.plist"));
    for (auto* picture : {"newUI/newUI_2.png", "Common/Common_206.png", "Common/Common_504.png"})
        EXPECT_TRUE(isInMemory(picture)) << picture;
}

TEST_F(SheetsTest, SharedSheetsThatComeWithTheirPacksAreNotMissedBefore) {
    // Static, so the listener can write to it without a capture. It keeps its contents after the
    // test and is therefore cleared first.
    static std::string complaints;
    complaints.clear();
    setLogLevel(LogLevel::Warning);
    setLogListener([](LogLevel, std::string_view line) { complaints += fmt::format("{}\n", line); });
    auto paths = Files::shared().getSearchPaths();
    // Without search paths the sheets cannot be found, as before their packs have come. The paths,
    // the listener and the log level are put back before the check, since later tests share them.
    Files::shared().setSearchPaths({});
    readAllSharedSheets();
    Files::shared().setSearchPaths(paths);
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
    EXPECT_EQ(complaints, "");
}

TEST_F(SheetsTest, MakesParticlesOnceTheirSheetIsThere) {
    // An earlier test may have left the sheet loaded; the two null results below depend on its
    // absence.
    FrameCache::shared().removeSheet("World/Particle.plist");
    EXPECT_EQ(ParticleController::createParticle("UIGlow_1"), nullptr);
    EXPECT_EQ(ParticleController::createParticleBatch(), nullptr);

    ParticleController::initParticle();
    auto* glow = ParticleController::createParticle("UIGlow_1", {10, 20});
    ASSERT_TRUE(glow);
    int usual = glow->settings.maxParticles;
    EXPECT_EQ(glow->getPosition(), (Vec2{10, 20}));
    EXPECT_EQ(glow->getTexture(), CCLoadSprite::getSF("Effect_0000.png")->texture.get());
    EXPECT_EQ(ParticleController::createParticleBatch(glow)->getTexture(), glow->getTexture());
    // A number as the third argument replaces the effect's own maximum. With 0 there, the record
    // of overrides decides, and gives 3.
    EXPECT_EQ(ParticleController::createParticle("UIGlow_1", {}, usual + 7)->settings.maxParticles, usual + 7);
    auto* overrides = recordOf({{"maxParticles", 3}});
    EXPECT_EQ(ParticleController::createParticle("UIGlow_1", {}, 0, overrides)->settings.maxParticles, 3);

    auto* rain = ParticleController::createFightingParticle("rain", 60, {}, true);
    ASSERT_TRUE(rain);
    EXPECT_EQ(rain->settings.duration, 60);
    EXPECT_NE(rain->getTexture(), glow->getTexture());
    EXPECT_EQ(ParticleController::createParticle("nowhere"), nullptr);
    EXPECT_EQ(ParticleController::createFightingParticle("nowhere", 1, {}, true), nullptr);
    EXPECT_TRUE(ParticleController::createParticleForLua("particle/UIGlow_1"));
}

}  // namespace
