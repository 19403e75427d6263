/*
 * Plays the way from the gate into the city and what can go wrong on it: refusals, dead lines,
 * closed kingdoms, updates and log-ins with Facebook. The tests tap as a player would and let time
 * pass until a scene or a text appears. They bend the server with `refuse`, `server.on`, its
 * carrier or `isOpen`, and this has to happen before the tap whose answer it should change. `sent`
 * and `posted` tell how often commands went out and news was given. Two further fixtures announce
 * a newer app and hold back the answers to a log-in.
 */
#include "tests/game/login/LoadingSceneTest.h"
#include "engine/base/Log.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/Label.h"
#include "game/app/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/castle/GameConfig.h"
#include "game/channel/FBUtilies.h"
#include "game/login/LoginCommand.h"
#include "game/login/LogoutCommand.h"
#include "game/login/News.h"
#include "game/login/ServerChangeCommand.h"
#include "game/login/ServerList.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/News.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/settings/accounts/NewACCCommand.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/world/commands/GetAllServerListCommand.h"
#include "host/java/CallRecorder.h"
#include "host/java/Machine.h"
#include "host/java/SocialNetworks.h"
#include "host/server/Characters.h"
#include "host/server/Delivery.h"
#include "host/server/SavedGame.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Portrait.h"
#include "tests/game/app/Restart.h"

#include <filesystem>
#include <ranges>
#include <set>

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

/// Facebook, on a slow line.
struct SlowFacebook {
    // "Login" succeeds at once but brings no result. That comes when the test calls `answer`, so
    // it can fall before or after any tap. The hooks keep `this`, so the object must stay where it
    // is.
    SlowFacebook() {
        m_network.method("Login", [] { return true; });
        m_network.method("isLogin", [this] { return m_isLoggedIn; });
    }
    void answer() {
        // The flag comes first, because the game may ask `isLogin` while it handles the call that
        // follows.
        m_isLoggedIn = true;
        java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, true, "900100200", "Alex Player");
    }

private:
    // Declared before `m_network`, and therefore destroyed after it, because a hook there reads
    // it.
    bool m_isLoggedIn = false;
    java::Class m_network{"org/jor/drel/halvend/sns/FBUtil"};
};

TEST_F(LoadingSceneTest, ASecondPlayerFindsNothingOfTheFirst) {
    goIn("Oakhaven");
    tapText(textFor(skip));  // the story, which a new player is told once
    passUntilSceneIs(SceneController::City);
    // Kept for comparison: the second player's city must differ from it, and the first player's
    // must look the same after the other has played.
    auto alone = portrait();
    EXPECT_EQ(player().name, "Lord900");
    EXPECT_EQ(player().serverName, "Oakhaven");
    deliver(new GetAllServerListCommand);
    std::set<std::string> names;
    for (auto& kingdom : world().kingdoms) names.insert(kingdom.name);
    EXPECT_EQ(names, (std::set<std::string>{"Oakhaven", "Ashmoor", "Highwater"})) << "no neighbour is called like his own";

    logOut();
    // The name is gone already at the gate, before anybody else has logged in.
    EXPECT_EQ(player().name, "");
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Rowena");
    EXPECT_EQ(player().serverName, "Ashmoor");
    EXPECT_NE(portrait(), alone);

    logOut();
    goIn("Oakhaven");
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(portrait(), alone);
}

TEST_F(LoadingSceneTest, WhatJavaAsksForAtTheGateLetsNobodyIn) {
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    restartApp(*this, 60);
    (new CommandBase("chat.get"))->sendAndRelease();  // for the last player, as the Java chat may at any time
    // Long enough for a log-in with the last player's identity to show, if the command had caused
    // one.
    pass(5);
    expectLord900GetsIn();
}

TEST_F(LoadingSceneTest, TheStoryIsToldUntilItHasBeenHeardOrSkipped) {
    // In the first round the app ends in the middle of the story, so it is told again in the
    // second. There it is skipped, and the last entry below reaches the city without it.
    for (bool isHeard : {false, true}) {
        goIn("Oakhaven");
        passUntil(isStoryTold);
        if (isHeard) tapText(textFor(skip));
        if (isHeard) passUntilSceneIs(SceneController::City);
        restartApp(*this, 60);
    }
    tapText(textFor(play));
    tapText(textFor(enter));
    passUntilSceneIs(SceneController::City);
}

TEST_F(LoadingSceneTest, WhoComesBackDuringTheStorySeesItsEnd) {
    goIn("Oakhaven");
    passUntil(isStoryTold);
    post(News::appReturned);
    pass(5);
    EXPECT_GE(sent.count("login.init"), 1);
    // The game asks for his data anew, but their arrival must neither break off the story nor lead
    // him into the city.
    EXPECT_TRUE(isStoryTold());
    EXPECT_EQ(scenes().currentSceneId, SceneController::Loading);
}

TEST_F(LoadingSceneTest, WhoIsRefusedDuringTheStoryStandsAtTheGateAgain) {
    goIn("Oakhaven");
    passUntil(isStoryTold);
    // Without a network the game cannot connect again by itself and has to ask. The network
    // returns before he answers, so that his new attempt reaches the server and is refused there.
    server.hasNetwork = false;
    server.loseConnection();
    pass(1);
    server.hasNetwork = true;
    refuse("login", Text::connectionWasLost);
    tapText(textFor(Text::tryAgain));
    pass(1);
    popups().removeAllPopupView();
    tapText(textFor(play));
    // The first log-in had succeeded. After the refusal nothing of it may count as finished.
    EXPECT_FALSE(state().isInitFinish);
}

TEST_F(LoadingSceneTest, WhoIsRefusedOnANewLineBeforeHisDataCameStandsAtTheGateAgain) {
    // The log-in is accepted, but this handler pushes no data with it, and the question for them
    // stays unanswered. The line is lost while the game still waits.
    server.on("login", [](const Dictionary&, Reply&) {});  // the data are long in coming
    server.on("login.init", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    goIn("Ashmoor");
    pass(1);
    refuse("login", Text::serversCannotBeReached);
    server.loseConnection();
    passUntil([] { return front(); });
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::serversCannotBeReached)));
    popups().removeAllPopupView();
    passUntil([] { return std::ranges::count(seen(), textFor(play)) > 0; });
}

TEST_F(LoadingSceneTest, WhoLogsInBeforeTheServersRestIsToldInTheCity) {
    // Half an hour ahead by the server's clock, and set before the log-in, so that it arrives with
    // the player's data.
    server.player()->set("serverStoptime", ServerTime::now() + 30 * ServerTime::minute);
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    pass(1);
    EXPECT_THAT(seen(), Contains(HasSubstr("Maintenance begins in")));
}

TEST_F(LoadingSceneTest, WhoIsRefusedByOneKingdomIsConnectedToTheNext) {
    refuse("login", Text::deviceCannotLogIn);
    goIn("Ashmoor");
    passUntil([] { return front(); });
    popups().removeAllPopupView();
    pass(0.5f);
    goIn("Oakhaven");
    pass(1);
    EXPECT_EQ(sent.count("login"), 2);
    // Two connections for two log-ins: the line to the kingdom that refused him is not used again.
    EXPECT_EQ(posted.count(News::connected), 2);
}

TEST_F(LoadingSceneTest, WhoIsRefusedOnHisWayToAnotherKingdomStandsAtTheGate) {
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    refuse("login", Text::serversCannotBeReached);
    auto* other = recordOf({{"ip", "127.0.0.1"}, {"zone", "ZEM2"}, {"port", 9934}});
    // Follows the server's order to move, with another player's id and another zone. He leaves the
    // city before the new log-in is refused.
    ServerChangeCommand::follow(recordOf({{"uid", newcomer}, {"serverInfo", other}}));
    passUntil([] { return front() && isInScene(SceneController::Loading); });
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::serversCannotBeReached)));
    popups().removeAllPopupView();
    pass(5);
    EXPECT_THAT(seen(), Contains(textFor(play)));
    // One log-in into the city and the one that was refused. The five seconds before give a
    // needless third one time to show.
    EXPECT_EQ(sent.count("login"), 2);
}

TEST_F(LoadingSceneTest, ALogOutAtTheGateDisturbsNoLaterLogIn) {
    auto line = PoorLine::refusing(server, "login", Text::serversCannotBeReached);
    goIn("Ashmoor");
    passUntil([] { return front(); });
    popups().removeAllPopupView();
    pass(0.5f);
    // Nobody is logged in at this moment. The log-out must leave nothing behind that would end the
    // log-in below.
    LogoutCommand::logOut();
    pass(0.5f);
    line.heal();
    goIn("Oakhaven");
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
}

TEST_F(LoadingSceneTest, ANewAccountBeginsAnew) {
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    (new NewACCCommand(false, NewACCCommand::Confirmed))->sendAndRelease();
    passUntilSceneIs(SceneController::Loading);
    // The stored id has to be empty, or the next log-in would bring back the old player.
    EXPECT_EQ(KeyValueStore::shared().text("game_uid"), "");
    tapText(textFor(play));
    tapText(textFor(enter));
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().level, 1);
    EXPECT_EQ(player().name, "Lord901");
}

TEST_F(LoadingSceneTest, AnotherKingdomHasANewPlayerWhoIsSavedAndRemembered) {
    auto file = Files::shared().getWritablePath() + "server.json";
    // Removed first, so that the name found in it later was written during this test.
    std::filesystem::remove(file);
    SavedGame saved(server, Files::shared().getWritablePath());
    goIn("Highwater");
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Lord901");
    // The file may not exist yet, which counts as empty. The name has to appear while the game
    // runs, and not just when `saved` is destroyed.
    passUntil([&] { return readFile(file).value_or("").find("Lord901") != std::string::npos; });  // long before the end

    logOut();
    tapText(textFor(play));
    tapText(textFor(enter));
    passUntilSceneIs(SceneController::City);
    // The same name, and no story this time: he is the player made before, not another new one.
    EXPECT_EQ(player().name, "Lord901");
}

TEST_F(LoadingSceneTest, NobodyReadsInTheLogWhoThePlayerIs) {
    // Static, because the listener captures nothing. It therefore survives the test and is emptied
    // first.
    static std::string log;
    log.clear();
    state().platformToken = "the channel's token";
    setLogLevel(LogLevel::Debug);
    setLogListener([](LogLevel, std::string_view message) { log += message; });
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
    // Shows that the log was recorded at all. An empty one would pass the checks below as well.
    EXPECT_THAT(log, HasSubstr("login success"));
    for (auto& secret : {Settings::shared().loginSecret, state().platformToken, std::string(rowena), std::string("\"rowena\"")})
        EXPECT_THAT(log, Not(HasSubstr(secret)));
}

TEST_F(LoadingSceneTest, TellsWhyThereIsNoWayInYet) {
    struct Case {
        const char* list;
        const char* status;
        const char* reason;
    };
    const Case cases[] = {
        {"", "500 Internal Server Error", Text::connectionWasLost},
        {"", "200 OK", Text::kingdomListIsEmpty},
        {R"({"serverList": []})", "200 OK", Text::kingdomListIsEmpty},
    };
    // Each round clears its popup and waits, since the next one would otherwise find the old popup
    // at once and read the old reason.
    for (auto& [list, status, reason] : cases) {
        server.showServerList(list, status);
        tapText(textFor(play));
        passUntil([&] { return front(); });
        EXPECT_THAT(textsOn(front()), Contains(textFor(reason)));
        popups().removeAllPopupView();
        pass(0.5f);
    }
}

TEST_F(LoadingSceneTest, TheLogNamesThePageThatHadNoServers) {
    static std::string log;
    log.clear();
    setLogLevel(LogLevel::Warning);
    setLogListener([](LogLevel, std::string_view message) { log += message; });
    server.showServerList("", "503 Service Unavailable");
    tapText(textFor(play));
    passUntil([] { return front(); });
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
    EXPECT_THAT(log, HasSubstr(ServerList::page() + ": status 503"));
}

TEST_F(LoadingSceneTest, WhoeverPlayedNowhereChoosesAKingdom) {
    // The last kingdom, 9, is not in the list, so none is chosen for him. The one on offer is
    // under repair, which he learns when he tries to enter.
    server.showServerList(
        R"({"lastLoggedServer": "9", "serverList": [{"id": "1", "name": "Ashmoor", "ip": "127.0.0.1", "state": "repair"}]})",
        "200 OK");
    tapText(textFor(play));
    tapText(textFor(Text::chooseYourKingdom));
    pass(0.5f);
    tapText("Ashmoor");
    tapText(textFor(enter));
    pass(0.5f);
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::kingdomUnderRepair)));
}

TEST_F(LoadingSceneTest, WhomFacebookTurnsAwayOrNeverAnswersStillGetsIn) {
    SocialNetworks networks;
    networks.canBeReached = false;
    tapText(textFor(Text::enterWithFacebook));
    passUntil([] { return std::ranges::count(seen(), "The log-in with Facebook has failed. Try again later.") > 0; });

    // From here on the network accepts the request but stays silent, unlike the first attempt,
    // which failed at once.
    SlowFacebook facebook;
    tapText(textFor(Text::enterWithFacebook));
    pass(1);
    tapText(textFor(play));
    tapText(textFor(enter));
    // Comes after he has tapped to enter. By then it must neither bind the account nor change
    // which lord goes in.
    facebook.answer();
    pass(0.05f);
    EXPECT_FALSE(OutsideAccount::facebook.isBound());
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Rowena");
}

TEST_F(LoadingSceneTest, WhoHasLoggedInAtFacebookAfterAllGoesInAsItsLord) {
    SlowFacebook facebook;
    // The number is the one that `SlowFacebook::answer` gives, so the account already belongs to
    // the newcomer.
    server.world("bindings").set("facebook:900100200", newcomer);
    Characters(server).publish();
    tapText(textFor(play));
    tapText(textFor(Text::enterWithFacebook));
    passUntil([] { return std::ranges::count(seen(), textFor(enter)) > 0; });  // the guest's way in
    facebook.answer();
    // The tap must not let the guest in. He waits until the kingdom of the account's lord stands
    // at the gate, and has to enter once more.
    tapText(textFor(enter));  // before the account's lord is known
    passUntil([] { return std::ranges::count(seen(), "Oakhaven") > 0; });
    pass(0.5f);
    tapText(textFor(enter));
    passUntil(isStoryTold);
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Lord900");
}

TEST_F(LoadingSceneTest, AskedAgainWhenTheCastleIsLongInComing) {
    int logins = 0;
    // Counts the log-ins, but pushes no data, and the question for them is refused below. So the
    // castle does not come.
    server.on("login", [&](const Dictionary&, Reply&) { ++logins; });
    server.on("login.init", [](const Dictionary&, Reply& reply) { reply.refuse(Text::notEnoughGold); });
    goIn("Ashmoor");
    // After 44 seconds there is no question yet. Other tests find it after 46, so the limit lies
    // between the two.
    pass(44);
    EXPECT_EQ(front(), nullptr) << testing::PrintToString(seen());
    // First he taps beside the question, which closes it and starts the waiting anew. Then he asks
    // for another attempt. That makes two log-ins: waiting on does not cause one.
    for (bool isPatient : {true, false}) {
        pass(46);
        ASSERT_THAT(textsOn(front()), Contains(textFor(Text::askToReloadCity)));
        if (isPatient) tap({20, 40});  // beside the question
        else tapText(textFor(Text::tryAgain));
    }
    pass(1);
    EXPECT_EQ(logins, 2);
}

TEST_F(LoadingSceneTest, WhoFindsNoServerGetsInAsSoonAsItAnswers) {
    java::CallRecorder calls;
    server.isOpen = false;
    goIn("Oakhaven");
    pass(100);
    auto isTry = [](const std::string& call) { return call.starts_with("Net.connect("); };
    auto tries = calls.take();
    // Keeps the attempts to connect and drops the other calls to Java. All of them must go to the
    // chosen kingdom's port.
    std::erase_if(tries, std::not_fn(isTry));
    EXPECT_THAT(tries, testing::AllOf(testing::SizeIs(testing::Ge(4u)), testing::Each(HasSubstr("9934"))));

    server.isOpen = true;
    popups().removeAllPopupView();
    // He has not tapped to enter again: the game went on trying and got in by itself.
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().serverName, "Oakhaven");
}

TEST_F(LoadingSceneTest, WhoseLineDiesBeforeHisDataComeGetsInOnANewOne) {
    // The log-in is confirmed, but everything after it is lost, as on a line that has died without
    // being closed.
    server.carrier = [](const std::string& name, Dictionary* params, bool) {
        if (name == "login") ::deliver(name, params);
    };
    goIn("Ashmoor");
    passUntil([this] { return sent.count("login.init") == 1; });
    int lines = posted.count(News::connected);
    pass(90);
    // Messages pass once there is a newer connection than the one counted above. Asking again on
    // the old line therefore brings him nothing.
    server.carrier = [&](const std::string& name, Dictionary* params, bool) {
        if (posted.count(News::connected) > lines) ::deliver(name, params);
    };
    passUntilSceneIs(SceneController::City);
    // The carrier refers to the local `lines` and has to go before the test returns.
    server.carrier = nullptr;
    EXPECT_EQ(player().name, "Rowena");
}

TEST_F(LoadingSceneTest, ALordWithoutALevelCannotEnterAndIsToldSo) {
    server.onLogIn([](PracticeServer&, Dictionary& data) {
        // A copy, so that the level is missing in this answer but stays in the server's own
        // record.
        auto* user = copyOf(*data.dictionary("user"));
        user->remove("level");
        data.set("user", user);
    });
    goIn("Ashmoor");
    passUntil([] { return front(); });
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::cityCouldNotLoad)));
}

TEST_F(LoadingSceneTest, SomeChannelsAskForConsentOnce) {
    state().analyticID = "nstore";
    // The first of two consents, to the terms of the game. The second is for the use of personal
    // data, and the gate opens after both.
    tapText("게임 이용 약관에 동의합니다");
    pass(1);
    EXPECT_TRUE(front()) << "there are two things to agree to";
    EXPECT_THAT(seen(), Not(Contains(textFor(play))));
    tapText("개인 정보 수집 및 이용에 동의합니다");
    tapText(textFor(play));
    EXPECT_EQ(front(), nullptr);
    EXPECT_EQ(KeyValueStore::shared().text("service_terms_check"), "ok");
}

TEST_F(LoadingSceneTest, WhoFindsAKingdomClosedReadsWhyAndChoosesAnother) {
    goIn("Old Kestrel");
    passUntil([] { return std::ranges::count(seen(), "The masons are still at work.") > 0; });
    tapText(textFor(change));
    pass(0.5f);
    // The tap on the button beneath must not have opened the list, in which Ashmoor would be seen.
    EXPECT_THAT(seen(), Not(Contains("Ashmoor"))) << "the gate behind the notice hears nothing";
    EXPECT_FALSE(server.isConnected());
    tapText(textFor(Text::allKingdoms));
    HttpClient::shared().finishRequests();  // a newer list takes the place of the open one
    pass(0.5f);
    tapText("Ashmoor");
    tapText(textFor(enter));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().serverName, "Ashmoor");
}

TEST_F(LoadingSceneTest, TheBackKeyClosesTheListOfKingdoms) {
    tapText(textFor(play));
    tapText(textFor(change));
    passUntil([] { return std::ranges::count(seen(), "Old Kestrel") > 0; });
    press(Key::Back);
    pass(0.5f);
    EXPECT_THAT(seen(), Not(Contains("Old Kestrel")));
    // The key closes the list alone and leaves him at the gate, ready to enter.
    EXPECT_THAT(seen(), Contains(textFor(enter)));
}

/// What the reply to a log-in says of a newer app.
struct Update {
    int type;  // see `AppUpdate`
    std::string store, package;
};

/// The way in while there is a newer app.
class UpdateTest : public LoadingSceneTest {
protected:
    // `none` is the text "nullptr" and not a null pointer: this is how a reply says that there is
    // no link.
    static constexpr auto store = "https://store.example.com/game", package = "https://example.com/game.apk", none = "nullptr";

    void announce(const Update& update) {
        // `update` is copied, because the handler runs after this method has returned. The handler
        // also pushes the player's data, so that nothing but the question keeps him out.
        server.on("login", [&, update](const Dictionary&, Reply& reply) {
            reply.set("updateType", update.type);
            reply.set("downloadurl", update.store);
            reply.set("downloadapk", update.package);
            reply.push("init", server.player());
        });
    }
    void goInAsFarAsTheQuestion(const Update& update) {
        announce(update);
        goIn("Ashmoor");
        passUntil([] { return front(); });
    }
    static bool isDownloadShown() { return std::ranges::count(seen(), textFor(Text::newVersionIsComing)) > 0; }
    void comeBack() {
        lookAway(*this, 0);
        pass(0.5f);
    }
};

TEST_F(UpdateTest, IsOfferedOrForced) {
    // The plus turns the enumerators into plain numbers. The offered update comes first, since the
    // required one leaves no way into the city and ends the loop.
    for (int type : {+AppUpdate::Offered, +AppUpdate::Required}) {
        goInAsFarAsTheQuestion({type, store, none});
        pass(5);
        EXPECT_EQ(scenes().currentSceneId, SceneController::Loading) << "nobody is let in before he has decided";
        tapText(textFor(Text::confirm));
        pass(0.5f);
        EXPECT_FALSE(isDownloadShown());
        ASSERT_TRUE(front()) << "who comes back from the store without a new app is asked again";
        if (type == AppUpdate::Required) break;
        tapText(textFor(Text::cancel));
        passUntilSceneIs(SceneController::City);
        logOut();
    }
}

TEST_F(UpdateTest, ThatComesAsAPackageIsFetchedAndAskedAboutAgainWhenNothingCameOfIt) {
    float percent = 0;
    java::Class downloads("org/jor/Qo/Qo");
    downloads.method("getDownLoadPercent", [&] { return percent; }).method("downloadApk", [](std::string) {});
    java::CallRecorder calls;
    goInAsFarAsTheQuestion({AppUpdate::Required, none, package});
    tapText(textFor(Text::confirm));
    EXPECT_THAT(calls.take(), Contains(testing::AllOf(HasSubstr("downloadApk"), HasSubstr(package))));
    // Three waits of 50 seconds, at 0, 0.3 and 0.6. That is 150 seconds in all, but the number
    // rises after each, so the download counts as alive.
    for (; percent < 0.9f; percent += 0.3f) pass(50);
    EXPECT_TRUE(isDownloadShown()) << "a slow line is no end";
    EXPECT_FALSE(front());
    // Now the number has stood still for more than a minute, and the download is given up.
    pass(61);
    EXPECT_FALSE(isDownloadShown());
    tapText(textFor(Text::confirm));
    pass(1);
    EXPECT_TRUE(isDownloadShown());
    comeBack();
    EXPECT_FALSE(isDownloadShown()) << "the installer was cancelled";
    tapText(textFor(Text::confirm));
    pass(1);
    EXPECT_TRUE(isDownloadShown());  // and so the game ends
}

TEST_F(UpdateTest, WithoutALinkIsForcedOnNobodyWhoMayGoWithoutIt) {
    int quits = 0;
    java::Class app("org/jor/Qo/Jni");
    // Merely counts, so that the test can go on after the game has asked to be ended.
    app.method("finishGame", [&] { ++quits; });
    announce({AppUpdate::Offered, none, none});
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    logOut();
    EXPECT_EQ(quits, 0);
    // Here he may not go on without the update, and there is nothing to fetch either. Confirming
    // ends the game.
    goInAsFarAsTheQuestion({AppUpdate::Required, none, none});
    tapText(textFor(Text::confirm));
    EXPECT_EQ(quits, 1);
}

TEST_F(UpdateTest, ThatWasDeclinedStaysDeclinedWhenTheLineIsMadeAnew) {
    goInAsFarAsTheQuestion({AppUpdate::Offered, store, none});
    // With this delay the new line stands before the second answer has come. He declines in
    // between, and the answer that then offers the update again must not bring the question back.
    server.delay = 0.3f;
    server.loseConnection();
    passUntil([this] { return posted.count(News::connected) == 2; });
    pass(0.15f);  // the bar is full a moment after the reply
    tapText(textFor(Text::cancel));
    EXPECT_EQ(posted.count(News::loggedIn), 1);
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(posted.count(News::loggedIn), 2);
}

/// The test decides when the server's answer to a log-in comes, and what it says.
class LateLogInTest : public LoadingSceneTest {
protected:
    // Keeps the answers to log-ins and lets everything else pass. The vector keeps them in order
    // and keeps several of one name, which two attempts need.
    LateLogInTest() {
        server.carrier = [this](const std::string& name, Dictionary* params, bool) {
            if (isHolding && (name == "login" || name == "init")) held.emplace_back(name, params);
            else ::deliver(name, params);
        };
    }
    // The carrier refers to this fixture and may not stay behind in the server.
    ~LateLogInTest() override { server.carrier = nullptr; }

    // Goes straight to the game and past the carrier, so it arrives even while answers are being
    // held.
    static void refuseNow() { ::deliver("login", recordOf({{"errorMessage", Text::serversCannotBeReached}})); }
    /// He reads why, and after that there is nothing but the gate.
    void expectOnlyTheGate() {
        passUntil([] { return std::ranges::count(textsOn(front()), textFor(Text::serversCannotBeReached)) > 0; });
        tapText(textFor(Text::confirm));
        passUntil([] { return std::ranges::count(seen(), textFor(play)) > 0; });
        EXPECT_FALSE(front());
        EXPECT_FALSE(server.isConnected());
        // Now the held answers come after all. They belong to log-ins that are over, so they must
        // neither move him from the gate nor give him an id.
        for (auto& [name, params] : held) ::deliver(name, params);
        pass(5);
        EXPECT_THAT(seen(), Contains(textFor(play)));
        EXPECT_EQ(player().uid, "");
    }

    bool isHolding = true;
    std::vector<std::pair<std::string, Ref<Dictionary>>> held;
};

TEST_F(LateLogInTest, WhoIsRefusedWhileHeIsAskedWhetherToTryAgainStandsAtTheGate) {
    goIn("Ashmoor");
    pass(46);
    ASSERT_THAT(textsOn(front()), Contains(textFor(Text::askToReloadCity)));
    refuseNow();
    expectOnlyTheGate();
}

TEST_F(LateLogInTest, WhoIsRefusedAfterHeHasTriedAgainIsNotLedInByTheOtherLogIn) {
    goIn("Ashmoor");
    pass(46);
    tapText(textFor(Text::tryAgain));
    pass(1);
    // Two log-ins are under way by now, and one refusal has to end both. The answers that come
    // later are those kept in `held`.
    refuseNow();
    expectOnlyTheGate();

    // From here on answers pass again, to show that the refusal does not stand in the way of the
    // next player.
    isHolding = false;
    expectLord900GetsIn();
}

TEST_F(LoadingSceneTest, WhoFindsTheServerDownMayChooseAnotherKingdom) {
    server.isOpen = false;
    goIn("Ashmoor");
    pass(46);
    tapText(textFor(Text::chooseYourKingdom));
    // Opened after he has left the first kingdom, so that its attempts to connect cannot succeed
    // before he chooses the other.
    server.isOpen = true;
    goIn("Oakhaven");
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().serverName, "Oakhaven");
}

TEST_F(LoadingSceneTest, WhoIsCutOffAtEachLogInMayChooseAnotherKingdom) {
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    logOut();
    // The server cuts the line at each log-in without an answer. Trying again leads to the same
    // end, so the game has to offer another way out.
    server.on("login", [this](const Dictionary&, Reply& reply) {
        reply.withhold();
        server.loseConnection();
    });
    goIn("Ashmoor");
    tapText(textFor(Text::tryAgain));
    passUntil([] { return std::ranges::count(textsOn(front()), textFor(Text::connectionWasLost)) > 0; });
    tapText(textFor(Text::chooseYourKingdom));
    passUntil([] { return std::ranges::count(seen(), textFor(play)) > 0; });
    EXPECT_FALSE(front());
}

TEST_F(LoadingSceneTest, AKingdomThatOpensAgainCanBeEntered) {
    // Takes the list as the server gives it now and changes one kingdom in it, so that the busy
    // places counted below come from the other kingdoms and from this state.
    auto openKestrel = [this](const char* state) {
        auto* list = server.answerTo("getserverlist.php");
        for (auto& kingdom : recordsIn(*list->array("serverList")))
            if (kingdom->text("name") == "Old Kestrel") update(*kingdom, *recordOf({{"state", state}, {"repairMessage", ""}}));
        server.showServerList(writeJson(list));
    };
    auto busyPlaces = [] { return std::ranges::count(seen(), textFor(Text::kingdomIsBusy)); };
    goIn("Old Kestrel");
    pass(0.5f);
    openKestrel("busy");
    tapText(textFor(Text::allKingdoms));
    passUntil([&] { return busyPlaces() == 5; });  // Highwater, Oakhaven twice, and Old Kestrel in the list and below it
    // The next list fails to load when he comes back to the app. This must bring no popup, as the
    // old list is still there.
    server.showServerList("", "500 Internal Server Error");
    lookAway(*this, 0);
    pass(1);
    HttpClient::shared().finishRequests();
    pass(1);
    EXPECT_FALSE(front()) << "he can go on with the list that he has";
    openKestrel("free");
    lookAway(*this, 0);
    // Old Kestrel was counted twice before, in the list and below it. Once it is free, 5 - 2 = 3
    // remain.
    passUntil([&] { return busyPlaces() == 3; });
    pass(0.5f);
    tapText("Old Kestrel");
    tapText(textFor(enter));
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().serverName, "Old Kestrel");
}

TEST_F(LoadingSceneTest, AFacebookLogInAtTheGateLeadsToTheLordWhoEnters) {
    SocialNetworks networks;
    tapText(textFor(Text::enterWithFacebook));
    tapText(textFor(enter));
    passUntilSceneIs(SceneController::City);
    auto account = "facebook:" + networks.accountId;
    EXPECT_EQ(server.world("bindings").text(account), player().uid);
    EXPECT_TRUE(player().bindFlag);

    logOut();
    // The account is given to another lord while he is logged out. Entering with Ashmoor's lord
    // must not take it back.
    server.world("bindings").set(account, newcomer);  // who is bound already stays so
    passUntil([] { return std::ranges::count(seen(), "Ashmoor") > 0; });
    tapText(textFor(enter));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(server.world("bindings").text(account), newcomer);
}

TEST_F(LoadingSceneTest, WhoHasUnboundFacebookIsNotBoundAnewWhenTheAnswerWasLost) {
    // Has to match the `facebookId` that is bound below.
    constexpr auto account = "facebook:7";
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    // Once the line is lost and once the whole app, in which case the game can rely just on what
    // it has stored. Each round binds the account anew, because the one before has unbound it.
    for (bool isGameEnded : {false, true}) {
        SCOPED_TRACE(isGameEnded);
        bindAccount({.facebookId = "7"}, BindAction::Bind);
        settle();
        ASSERT_TRUE(server.world("bindings").has(account));
        // The server carries out the command, but the reply gets lost, so the game does not know
        // that the account is free.
        auto line = PoorLine::losing(server, "bind.cancel");
        (new UserBindCancelCommand(BindType::Facebook))->sendAndRelease();
        pass(0.2f);
        // Cleared so that the wait below counts the log-in that follows and not an earlier one.
        posted.clear();
        if (isGameEnded) {
            loseApp(*this, 60);
            logInWithoutScene();
        } else {
            server.loseConnection();
        }
        passUntil([this] { return posted.count(News::loggedIn) == 1; });
        EXPECT_FALSE(server.world("bindings").has(account));
        line.heal();
        // What is still being asked has to be finished before the next round binds the account
        // again.
        passUntil([] { return transport().isAtRest(); });
    }
}

}  // namespace
