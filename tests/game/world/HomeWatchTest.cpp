/*
 * Plays through what a player sees when his city has been driven off the map. The stories change
 * the city's record on the server, let the client learn of it at login or by a push, and then read
 * the screen. They cover settling anew by hand, with refused, late or lost answers, and the news
 * of a new place. The record must be changed before the login or the push that tells of it.
 */
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/User.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Realm.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;

namespace {

constexpr Place refuge{1, 300, 400};

struct HomeWatchStory : Agreeing<Story> {
    HomeWatchStory() : Agreeing(nobody) {}

    /// His wall is down, and the server has not found his people another place.
    void loseCity() {
        // This touches the server's record alone. The client goes on showing the old city until it
        // logs in or hears a push.
        auto& world = *server.player()->dictionary("world");
        world.set("point", 0);
        world.set("cityDefValue", 0);
    }
    // This reads the screen and not the state, so it is also false when the player has closed the
    // message and still has no city.
    static bool isAmongRuins() { return testing::Value(screen(), Contains(textFor(Text::cityWasDrivenOff))); }
    // A negative x stands for having no city.
    static bool hasCity() { return world().ownCityPoint.x >= 0; }
    static bool readsNewPlace() {
        auto news = textFor(Text::cityNowStandsAt, placeText(world().ownCityPoint));
        return hasCity() && testing::Value(screen(), Contains(HasSubstr(news)));
    }
};

TEST_F(HomeWatchStory, WhoFindsNoCityHasHisPeopleSettleAnew) {
    server.changePlayer(rowena);
    loseCity();
    logIn();
    dismissGreetings();
    // Settling anew must cost nothing, neither for the refused attempt nor for the one that
    // succeeds.
    int64_t gold = player().gold;
    ASSERT_TRUE(isAmongRuins());

    auto line = PoorLine::refusing(server, "world.user.rcr", Refusal::NotYet);
    tapAndWait(textFor(Text::settleLostCity));
    EXPECT_THAT(screen(), Contains(textFor(Text::cityNotSettled)));
    tapAndWait(textFor(Text::confirm));

    line.heal();
    tapAndWait(textFor(Text::settleLostCity));
    hurry(3);
    EXPECT_TRUE(readsNewPlace());
    EXPECT_FALSE(isAmongRuins());
    EXPECT_EQ(player().gold, gold);
}

TEST_F(HomeWatchStory, WhoIsRefusedANewCityCanDoOtherThings) {
    server.changePlayer(rowena);
    loseCity();
    logIn();
    dismissGreetings();
    auto line = PoorLine::refusing(server, "world.user.rcr", Refusal::NotYet);
    tapAndWait(textFor(Text::settleLostCity));
    tapAndWait(textFor(Text::confirm));
    tapPicture("red_no.png");
    // Fresh state from the server still says that the city is lost, yet it must not bring back a
    // message the player has closed. Entering the world map does bring it back.
    fetchState();
    EXPECT_FALSE(isAmongRuins()) << "he has seen them";
    tapText("Offers");
    EXPECT_TRUE(isAnyViewOpen());
    popups().removeAllPopupView();

    scenes().gotoScene(SceneController::World);
    hurry(3);
    EXPECT_TRUE(isAmongRuins());
    line.heal();
    // The answer takes two seconds, which leaves time to close the message and begin a letter. The
    // three seconds below outlast it, and the new city must not push the letter aside.
    server.delay = 2;
    tapText(textFor(Text::settleLostCity));
    tapPicture("red_no.png");
    openFullView(MailWritePopUpView::create("Osmund", ""));
    hurry(3);
    EXPECT_TRUE(hasCity());
    EXPECT_TRUE(front<MailWritePopUpView>()) << "he writes by now";
}

TEST_F(HomeWatchStory, WhoHearsNoAnswerReadsWhereHisPeopleHaveSettled) {
    server.changePlayer(rowena);
    loseCity();
    logIn();
    dismissGreetings();
    auto line = PoorLine::losingAnswers(server);
    tapText(textFor(Text::settleLostCity));
    hurry(3);
    line.heal();
    // Nothing is tapped after the line has healed, so the client has to find out by itself that
    // the city was settled.
    EXPECT_FALSE(isAmongRuins());
    EXPECT_TRUE(readsNewPlace());
}

TEST_F(HomeWatchStory, WhoIsDrivenOffReadsWhatBecameOfHisCity) {
    logIn(rowena, SceneController::World);
    dismissGreetings();
    moveCity(server, refuge);
    server.push("push.world.user.crash");
    hurry(5);
    EXPECT_THAT(screen(), Contains(HasSubstr("X:300 Y:400")));

    // The same push now has the other outcome, because the record names no place any more.
    loseCity();
    server.push("push.world.user.crash");
    hurry(5);
    EXPECT_TRUE(isAmongRuins());
    moveCity(server, refuge);  // from another device
    hurry(1);
    EXPECT_FALSE(isAmongRuins());
}

TEST_F(HomeWatchStory, WhoseCityIsDrivenOffItsLandReadsWhereItStandsNow) {
    server.changePlayer(rowena);
    Wars::quietWorld(server);
    // With no free soldiers and no wall left, the raid alone decides the fight. The reinforcements
    // are sent back below for the same reason.
    for (auto& type : recordsIn(*server.player()->array("army"))) type->set("free", 0);
    worldOf(server).set("cityDefValue", 0);
    logIn(rowena, SceneController::World);
    dismissGreetings();
    auto before = world().ownCityPoint;
    Wars::bringOn(server, Wars::RaidAndHelp);
    for (auto& march : March::all(server))
        if (march.kind() == MethodReinforce) march.turnBack();
    auto raid = March::where(server, [](auto& march) { return march.kind() == MethodNormal; }).at(0);
    // The arrival is in milliseconds and skip takes seconds; one more second puts the clock safely
    // past it. A raid due in 90,000 ms makes 91.
    skip(double(raid->integer64("et") - ServerTime::now()) / 1000 + 1);
    settle();

    ASSERT_NE(world().ownCityPoint, before);
    auto news = textFor(Text::cityNowStandsAt, placeText(world().ownCityPoint));
    EXPECT_THAT(screen(), Contains(HasSubstr(news)));
    auto mails = Mailbox(server).all();
    EXPECT_TRUE(std::ranges::any_of(mails, [&](auto& mail) { return mail->text("contents").find(news) != news.npos; }))
        << "for who was away";
}

}  // namespace
