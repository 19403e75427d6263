/*
 * Plays two stories in which a city changes its place against the practice server. In the first a
 * raid drives the city off, and the player must read the new place both on the screen and in his
 * mail. In the second the lord travels to the kingdom war and back, moves a village there, and
 * finds city and village at home where he left them. Changes made on the server reach the game
 * through fetchState.
 */
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/world/commands/MoveCommands.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/User.h"
#include "host/server/world/Realm.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;

namespace {

using CityMovesStory = Agreeing<MapGame>;

TEST_F(CityMovesStory, WhoseCityIsDrivenOffItsLandReadsWhereItStandsNow) {
    Wars::quietWorld(server);
    // With no soldiers at hand and no city defence left, the raid is sure to drive the city away.
    for (auto& type : recordsIn(*server.player()->array("army"))) type->set("free", 0);
    worldOf(server).set("cityDefValue", 0);
    fetchState();
    auto before = world().ownCityPoint;
    Wars::bringOn(server, Wars::RaidAndHelp);
    // Help on its way is sent back, so that nobody stands in for the troops taken away above.
    for (auto& march : March::all(server))
        if (march.kind() == MethodReinforce) march.turnBack();
    // Throws and so ends the test if no raid is coming.
    auto raid = March::where(server, [](auto& march) { return march.kind() == MethodNormal; }).at(0);
    // The arrival is in milliseconds and the skip in seconds: with 30000 left, 31 are skipped, one
    // beyond the arrival.
    skip(double(raid->integer64("et") - ServerTime::now()) / 1000 + 1);
    settle();

    ASSERT_NE(world().ownCityPoint, before);
    auto news = textFor(Text::cityNowStandsAt, placeText(world().ownCityPoint));
    EXPECT_THAT(screen(), Contains(HasSubstr(news)));
    auto mails = Mailbox(server).all();
    EXPECT_TRUE(std::ranges::any_of(mails, [&](auto& mail) { return mail->text("contents").find(news) != news.npos; }))
        << "for who was away";
}

TEST_F(CityMovesStory, ALordGoesToWarWithHisVillagesAndComesHomeToWhereTheyWere) {
    // Sends the command and waits for the loading scene to come and then to go. Without the first
    // wait the second would be over at once, in the old scene. A failed assertion leaves only this
    // lambda, not the test.
    auto travelBy = [](CommandBase* way) {
        way->sendAndRelease();
        ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::Loading; }));
        ASSERT_TRUE(passUntil([] { return scenes().currentSceneId != SceneController::Loading; }));
        pass(2);
        dismissGreetings();
    };
    // Looked up anew at each call, because the records change with every journey.
    auto village = [] { return city().findHighest(BuildingType::Village)->worldPointId; };
    Wars::quietWorld(server);
    server.world("calendar").set("begins", ServerTime::now() - 100 * ServerTime::hour);
    fetchState();
    auto home = world().ownCityPoint;

    travelBy(new CrossServiceActivityCommand(""));
    ASSERT_TRUE(state().isCrossFight);
    int campsite = village();
    // In the war the village is set down near the city, less than 5 tiles away.
    EXPECT_LT(world().ownCityPoint.distance(world().getPointByIndex(campsite)), 5);
    auto meadow = Realm(server).freePlaceNear({2, 300, 300});
    // With this value the move below carries the village, as the check after it shows.
    state().cityMoveValue = 1;
    deliver(new WorldCityMoveGoldCommand(meadow->index()));
    settle();
    EXPECT_EQ(village(), meadow->index());

    travelBy(new CSALeaveCommand);
    EXPECT_FALSE(state().isCrossFight);
    // The move made in the war has no effect at home: both are back at their old points.
    EXPECT_EQ(world().ownCityPoint, home);
    EXPECT_EQ(village(), Tiles::ownVillage);
}

}  // namespace
