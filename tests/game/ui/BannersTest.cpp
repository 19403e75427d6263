/*
 * Checks the moving lines and banners of a running game by reading the texts on the hint layer
 * while time is passed by hand. Most cases put a banner on that layer themselves; others let a
 * grey button or the news functions do it. Expectations look at the texts shown, at whether a
 * banner still has a parent, and at the order in which messages appear.
 */
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/LocalController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/texts/Dialogs.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/hints/FlyRollingText.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/hints/RollingText.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;

namespace {

struct BannersTest : RunningGame {
    BannersTest() { scenes().currentSceneId = SceneController::City; }

    Node* screen = scenes().getCurrentLayerByLevel(SceneController::HintLevel);
};

TEST_F(BannersTest, ALinePassesByAsOftenAsAskedAndGoes) {
    CCSafeObject<FlyRollingText> line = FlyRollingText::create("The dragon\ncomes", 320, 24, white, 100, 2);
    screen->addChild(line);
    // The line break is dropped without a space in its place.
    EXPECT_THAT(textsOn(line), ElementsAre("The dragoncomes"));
    float seconds = line->getRollingTime();
    // Crossing 320 units at speed 100 takes 3.2 seconds, and the line passes twice; the text's own
    // width makes it longer still.
    EXPECT_GT(seconds, 2 * 3.2f);
    pass(seconds - 0.1f);
    EXPECT_TRUE(line->getParent());
    pass(0.2f);
    EXPECT_FALSE(line->getParent());
    // Zero repeats stand for no end, which is told as a rolling time of 0.
    EXPECT_EQ(FlyRollingText::create("For ever", 320, 24, white, 100, 0)->getRollingTime(), 0);
}

TEST_F(BannersTest, TheStopOfTheServerIsAnnouncedInMinutesThenInSeconds) {
    constexpr double now = 1'700'000'000'000;
    // 125 seconds are told as 2 whole minutes, while 30 seconds are expected to read as 31.
    for (auto [seconds, text] :
         {std::pair(125, textFor(Text::maintenanceInMinutes, "2")), {30, textFor(Text::maintenanceInSeconds, "31")}}) {
        Clock::shared().setWallTime(int64_t(now));
        // The end is a wall time in milliseconds, so the first round passes now + 125,000. The
        // clock is set back to now before each round.
        CCSafeObject<FlySystemUpdateHint> banner = FlySystemUpdateHint::createLocal(now + seconds * 1000, true, "",
                                                                                    FlyHintType::ServerStop, "");
        screen->addChild(banner);
        pass(0.05f);
        EXPECT_THAT(textsOn(banner), ElementsAre(text));
        pass(banner->getRollTime() + 1);
        EXPECT_FALSE(banner->getParent());
    }
}

TEST_F(BannersTest, AGreyButtonSaysWhy) {
    int orders = 0;
    auto* button = ControlButton::create("Build");
    button->setContentSize({200, 80});
    button->setPosition(320, 300);
    onTap(button, button, [&] { ++orders; });
    scenes().getCurrentLayerByLevel(SceneController::PopupLevel)->addChild(button);
    // Each corner lies 4 units inside the 200 by 80 button, so its whole face has to answer.
    for (Vec2 corner : {Vec2{4, 4}, {196, 4}, {4, 76}, {196, 76}}) {
        offer(button, "Your builders are busy.");
        tap(button->toWorld(corner));
        pass(0.5f);
        EXPECT_THAT(textsOn(screen), Contains("Your builders are busy."));
        EXPECT_EQ(orders, 0);
        // Without this, the hint of one corner could satisfy the check of the next.
        popups().removeAllFlyHints();
    }
    offer(button, "");
    tap(button);
    EXPECT_EQ(orders, 1);
}

TEST_F(BannersTest, AnAnswerComesBeforeNewsOfWhichOnlyTheNewestAreTold) {
    std::vector<std::string> told;
    // The second argument groups the news. Ann is already on screen; Bert and Carl still wait when
    // Emil arrives for the same group, and he replaces them but keeps their place before Dora.
    for (auto* news : {"Ann helps", "Bert helps", "Carl helps"}) CCCommonUtils::flyNews(news, "tower");
    CCCommonUtils::flyNews("Dora helps", "wall");
    CCCommonUtils::flyWarning("Not enough wood.");
    CCCommonUtils::flyNews("Emil helps", "tower");
    for (int seconds = 0; seconds < 20; ++seconds) {
        auto texts = textsOn(screen);
        // A text seen in several samples running is noted once, so the list holds the order of
        // messages and not their duration.
        for (auto& text : texts)
            if (!text.empty() && (told.empty() || told.back() != text)) told.push_back(text);
        pass(0.5f);
    }
    EXPECT_THAT(told, ElementsAre("Ann helps", "Not enough wood.", "Emil helps", "Dora helps"));
}

TEST_F(BannersTest, ABannerGoesWhenAskedTo) {
    CCSafeObject<FlySystemUpdateHint> banner = FlySystemUpdateHint::createLocal("Walls need stone.");
    screen->addChild(banner);
    pass(1.5f);
    EXPECT_TRUE(banner->getParent());
    // The banner goes during the post itself, as no time passes before the check.
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("remove_hint");
    EXPECT_FALSE(banner->getParent());
}

TEST_F(BannersTest, ATickerScrollsOnlyWhatDoesNotFit) {
    auto* still = RollingText::create({"a", "b"}, 300, white);
    auto* moving = RollingText::create({"Build a farm", "Collect wood", "Train archers and soldiers"}, 200, white);
    screen->addChild(still);
    screen->addChild(moving);
    // Reaches the first text through the ticker's first child, so it depends on how the ticker
    // nests its nodes.
    auto firstX = [](Node* ticker) { return ticker->getChildren()[0]->getChildren()[0]->getPositionX(); };
    pass(0.5f);
    EXPECT_EQ(firstX(still), 0);
    EXPECT_LT(firstX(moving), -40);
    for (int i = 0; i < 20; ++i) {  // the texts come again and again, and old ones go
        pass(1);
        EXPECT_FALSE(textsOn(moving).empty());
        EXPECT_LE(textsOn(moving).size(), 4u);
    }
    pass(0.1f);
    // Nothing is expected of a ticker without texts except that it gets through its updates.
    screen->addChild(RollingText::create({}, 200, white));
    pass(0.1f);
}

}  // namespace
