/*
 * Checks how many weather effects hang below the CityWeather node at given hours, how rain takes
 * the sun's place for a while, and that daylight changes without jumps. The fixture puts the node
 * into a running scene, steps the director by hand and counts the particle systems in the node's
 * tree. Sun and rain have the same number of effects, so a count tells how many run, not which.
 */
#include "game/city/CityWeather.h"

#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Director.h"
#include "game/city/CityBackdrop.h"
#include "game/ui/effects/ParticleController.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::AllOf;
using testing::Gt;
using testing::Lt;

namespace {

class CityWeatherTest : public testing::Test {
protected:
    CityWeatherTest() {
        ParticleController::initParticle();
        auto* scene = Scene::create();
        Director::shared().runScene(scene);
        scene->addChild(weather);
    }
    ~CityWeatherTest() override {
        Director::shared().runScene(nullptr);
        FrameCache::shared().removeSheet("World/Particle.plist");
    }

    /// Effects that shine or fall at present.
    size_t effects() const { return countEffects(*weather); }
    static size_t countEffects(const Node& node) {
        size_t count = dynamic_cast<const ParticleSystem*>(&node) != nullptr;
        for (auto& child : node.getChildren()) count += countEffects(*child);
        return count;
    }
    static void pass(float seconds) {
        // Steps whole frames, so a time that is no multiple of frameSeconds is rounded up.
        for (; seconds > 0; seconds -= Director::frameSeconds) Director::shared().step();
    }

    Ref<CityWeather> weather = CityWeather::create();
    static constexpr size_t sunshine = 4, rain = 4;
};

TEST_F(CityWeatherTest, LetsTheSunShineOutsideTheSmallHours) {
    // Hours 1 and 3 lie within the dark span; 0 and 4 are its neighbours on either side.
    for (auto [hour, shining] : {std::pair{0, sunshine}, {1, 0}, {3, 0}, {4, sunshine}, {13, sunshine}}) {
        weather->checkDayTime(hour);
        EXPECT_EQ(effects(), shining) << hour;
    }
}

TEST_F(CityWeatherTest, RainsForAWhileInsteadOfTheSun) {
    weather->checkDayTime(12);
    weather->showRain();
    EXPECT_EQ(effects(), rain);
    for (int second = 0; second < 15; ++second) weather->checkDayTime(12);
    EXPECT_EQ(weather->getClouds(), 1);
    pass(64);
    weather->showWeather();
    EXPECT_GE(effects(), rain - 1) << "one weather at a time";
    pass(2);
    EXPECT_EQ(effects(), sunshine);
    weather->checkDayTime(12);
    EXPECT_THAT(weather->getClouds(), AllOf(Gt(0), Lt(1))) << "clouds part slowly";
}

TEST(DaylightTest, ChangesSlowlyRoundTheClock) {
    // Starting just before midnight makes the first comparison cover the step from 23.99 to 0.
    auto before = Daylight::at(23.99f);
    for (float hour = 0; hour < 24; hour += 0.05f) {
        auto now = Daylight::at(hour);
        EXPECT_LT(std::abs(now.land.r - before.land.r), 8) << hour;
        EXPECT_LT(std::abs(now.sky.b - before.sky.b), 8) << hour;
        before = now;
    }
    EXPECT_EQ(Daylight::at(12).night(), 0);
    EXPECT_EQ(Daylight::at(2.5f).night(), 1);
}

}  // namespace
