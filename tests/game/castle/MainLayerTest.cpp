/*
 * Drives the city's main layer in a running, logged-in game. The first tests go to a room, which
 * opens its buttons, and then drag, zoom or tap to see whether the buttons stay. Another leaves
 * the city and returns to compare the room's place on the screen. The last ones move the clock or
 * the announced end of the day and look for the effects of a new day. Movement and the day check
 * need time, so the tests let some pass before they look.
 */
#include "game/app/News.h"
#include "game/castle/MainLayer.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/events/PortActController.h"
#include "game/initdata/InitSteps.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/world/WorldController.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;
using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;

namespace {

class MainLayerTest : public RunningGame {
protected:
    MainLayerTest() {
        logIn();
        dismissGreetings();
    }

    static MainLayer& layer() { return *MainLayer::getInstance(); }
    /// Where each of the room's buttons has come to rest, across the screen.
    static std::map<std::string, float> buttons() {
        // Buttons that are not found are left out. The map sorts by name, so expected lists are
        // alphabetical and not in the order on the screen.
        std::map<std::string, float> places;
        for (auto* name : {"upgradeBtn", "costCDBtn", "costRDBtn", "workBtn", "spareBtn", "addBuffBtn", "buildOpInfo"})
            if (auto* button = layer().find<ControlButton>(name)) places[name] = std::round(button->getPositionX());
        return places;
    }
    // The second that passes lets the move and the buttons' animation come to an end.
    static void goTo(int buildingType) {
        layer().onMoveToBuildAndPlay(buildingType * 1000);
        pass(1);
    }
};

TEST_F(MainLayerTest, GoesToARoomAndOpensItsButtons) {
    goTo(BuildingType::Barracks);
    // By position the row reads buildOpInfo, spareBtn, workBtn, upgradeBtn, each 120 apart.
    EXPECT_THAT(buttons(), ElementsAre(std::pair{"buildOpInfo", 190}, std::pair{"spareBtn", 310}, std::pair{"upgradeBtn", 550},
                                       std::pair{"workBtn", 430}));
    EXPECT_EQ(layer().getBuildNameById(BuildingType::Barracks, "workBtn"), layer().find<ControlButton>("workBtn"));
    // A button is found only through the building whose buttons are open.
    EXPECT_EQ(layer().getBuildNameById(BuildingType::Main, "workBtn"), nullptr);

    layer().onMoveToBuildAndPlay(layer().findCanBuildRoom());
    pass(1);
    EXPECT_TRUE(layer().isShowingButtons()) << "there is no such room to go to";
}

TEST_F(MainLayerTest, DragsTheButtonsAway) {
    goTo(BuildingType::Barracks);
    ASSERT_TRUE(layer().isShowingButtons());
    touch({320, 600}, {280, 600});
    // The layer counts the buttons as closed at once, while they themselves are gone only after
    // the time that passes below.
    EXPECT_FALSE(layer().isShowingButtons());
    pass(1);
    EXPECT_THAT(buttons(), IsEmpty());
}

TEST_F(MainLayerTest, KeepsTheButtonsWhileItZooms) {
    goTo(BuildingType::Barracks);
    float before = layer().getBaseLayerScale();
    EventDispatcher::shared().wheelTurned({100, 700}, 3);
    pass(1);
    EXPECT_NE(layer().getBaseLayerScale(), before);
    EXPECT_TRUE(layer().isShowingButtons());
    // A real drag must still close the buttons after a zoom, so the zoom may not leave dragging
    // switched off.
    touch({320, 600}, {280, 600});
    EXPECT_FALSE(layer().isShowingButtons());
}

TEST_F(MainLayerTest, OpensWhatAButtonStandsFor) {
    goTo(BuildingType::Barracks);
    // Going to the room may have posted news too; only what the tap causes is to be counted.
    posted.clear();
    auto* information = layer().find<ControlButton>("buildOpInfo");
    tap(information->toWorld({50, 50}));
    EXPECT_EQ(posted.count(News::guidePointUsed), 1);
    EXPECT_FALSE(layer().isShowingButtons());
}

TEST_F(MainLayerTest, ComesBackToWhereThePlayerLooked) {
    goTo(BuildingType::Barracks);
    auto* room = layer().getBuildById(BuildingType::Barracks);
    Vec2 before = layer().getRoomScreenPosByTexture(room);
    // Were the room's place unknown both times, two zero vectors would pass for the same place.
    ASSERT_NE(before, Vec2{});
    scenes().gotoScene(SceneController::World);
    pass(3);
    scenes().gotoScene(SceneController::City);
    pass(3);
    // The room is looked up again, because the change of scene may have replaced the layer and its
    // rooms.
    Vec2 after = layer().getRoomScreenPosByTexture(layer().getBuildById(BuildingType::Barracks));
    EXPECT_THAT(after.x, FloatNear(before.x, 1));
    EXPECT_THAT(after.y, FloatNear(before.y, 1));
}

TEST_F(MainLayerTest, NoticesANewDay) {
    // The layer must have seen the present day before it can notice that another one has begun.
    pass(1.1f);
    EXPECT_FALSE(port().dailyStale);
    world().sweepAccount = 2;
    Clock::shared().step(24 * 3600);
    pass(1.1f);
    EXPECT_TRUE(port().dailyStale);
    EXPECT_EQ(world().sweepAccount, 0) << "the tavern offers the campaign again";
}

TEST_F(MainLayerTest, ADayThatEndedUnseenIsAnnouncedAlsoWhenTheNextDaysDataCameFirst) {
    pass(1.1f);
    Clock::shared().step(24 * 3600);
    posted.clear();
    // The new data already name the next end of the day, so comparing the clock with them alone
    // would no longer show that a day has passed.
    CCCommonUtils::initMonthLyCards(recordOf({{"tomorrow", state().getTomorrowTime()}}));
    pass(2.2f);
    // Exactly one, although the time that passed leaves room for more than one look at the clock.
    EXPECT_EQ(posted.count(News::dayChanged), 1);
}

TEST_F(MainLayerTest, DataOfADayThatEndedBeforeTheCityCouldBeSeenAreYesterdays) {
    world().sweepAccount = 2;
    // Here the day ended a second ago and the layer has not yet looked at the clock, unlike in the
    // tests above.
    CCCommonUtils::initMonthLyCards(recordOf({{"tomorrow", unixTime() - 1}}));
    pass(1.1f);
    EXPECT_EQ(world().sweepAccount, 0);
}

}  // namespace
