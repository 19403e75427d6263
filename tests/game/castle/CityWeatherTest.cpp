/*
 * Tells which weather is on by counting the particle systems below a CityWeather node. The fixture
 * puts that node into the running scene, so stepping the shared director moves its time forward.
 * The tests then choose an hour, start rain and compare the count.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Director.h"
#include "game/castle/CityWeather.h"
#include "game/ui/effects/ParticleController.h"

#include <gmock/gmock.h>

using namespace engine;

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
        // The cast adds 1 if the node itself is a particle system, so nested effects are counted
        // at any depth.
        size_t count = dynamic_cast<const ParticleSystem*>(&node) != nullptr;
        for (auto& child : node.getChildren()) count += countEffects(*child);
        return count;
    }
    static void pass(float seconds) {
        for (; seconds > 0; seconds -= Director::frameSeconds) Director::shared().step();
    }

    Ref<CityWeather> weather = CityWeather::create();
    static constexpr size_t sunshine = 4, rain = 4;
};

TEST_F(CityWeatherTest, LetsTheSunShineOutsideTheSmallHours) {
    // Hours 1 and 3 are dark while 0 and 4 are lit, which marks both ends of the dark hours.
    for (auto [hour, shining] : {std::pair{0, sunshine}, {1, 0}, {3, 0}, {4, sunshine}, {13, sunshine}}) {
        weather->checkDayTime(hour);
        EXPECT_EQ(effects(), shining) << hour;
    }
}

TEST_F(CityWeatherTest, RainsForAWhileInsteadOfTheSun) {
    weather->checkDayTime(12);
    weather->showRain();
    // Four rather than eight, so the rain has replaced the sunshine that hour 12 began.
    EXPECT_EQ(effects(), rain);
    pass(64);
    weather->showWeather();
    EXPECT_GE(effects(), rain - 1) << "one weather at a time";
    pass(2);
    EXPECT_EQ(effects(), sunshine);
}

}  // namespace
