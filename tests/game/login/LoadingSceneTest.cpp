#include "engine/base/Log.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/channel/FBUtilies.h"
#include "game/city/GameConfig.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerList.h"
#include "game/models/State.h"
#include "game/settings/accounts/BindCommands.h"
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
#include "host/server/SavedGame.h"
#include "tests/game/app/Portrait.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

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
    SlowFacebook() {
        m_network.method("Login", [] { return true; });
        m_network.method("isLogin", [this] { return m_isLoggedIn; });
    }
    void answer() {
        m_isLoggedIn = true;
        java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin, true, "900100200", "Alex Player");
    }

private:
    bool m_isLoggedIn = false;
    java::Class m_network{"org/jor/drel/halvend/sns/FBUtil"};
};

/// The road from the castle at dusk into the game, as a player's finger goes it.
class LoadingSceneTest : public RunningGame {
protected:
    ~LoadingSceneTest() override {
        auto& config = *GameConfig::getInstance();
        config.town = config.map = config.battle = {};
        config.purgeData();
        world().zoom = 1;
    }
    static constexpr auto play = Text::playAsGuest, enter = Text::enterGame, skip = "qsd0059", change = "login_change_server";

    void passUntil(const std::function<bool()>& isSo) {
        for (int frame = 0; frame < 1500 && !isSo(); ++frame) {
            HttpClient::shared().finishRequests();
            Director::shared().step();
        }
        ASSERT_TRUE(isSo()) << testing::PrintToString(seen());
    }
    void passUntilSceneIs(int id) {
        passUntil([id] { return scenes().currentSceneId == id; });
    }
    static std::vector<std::string> seen() { return textsOn(Director::shared().getRunningScene()); }

    /// The label in front that reads so.
    static Label* labelOf(Node* node, std::string_view text) {
        if (!node->isVisible()) return nullptr;
        auto* label = dynamic_cast<Label*>(node);
        if (label && label->getString() == text) return label;
        for (auto& child : node->getChildren() | std::views::reverse)
            if (auto* found = labelOf(child, text)) return found;
        return nullptr;
    }
    /// Taps on what reads so, as soon as it is there.
    void tapText(const std::string& text) {
        Label* label = nullptr;
        passUntil([&] { return (label = labelOf(Director::shared().getRunningScene(), text)); });
        if (!label) return;
        auto [width, height] = label->getContentSize();
        tap(label->toWorld({width / 2, height / 2}));
    }
    void goIn(const std::string& kingdom) {
        tapText(textFor(play));
        tapText(textFor(change));
        pass(0.5f);
        tapText(kingdom);
        tapText(textFor(enter));
    }
    static bool isStoryTold() { return std::ranges::count(seen(), textFor(skip)) > 0; }
    void logOut() {
        (new LogoutCommand)->sendAndRelease();
        passUntilSceneIs(SceneController::Loading);
    }
};

TEST_F(LoadingSceneTest, ASecondPlayerFindsNothingOfTheFirst) {
    goIn("Oakhaven");
    tapText(textFor(skip));  // the story, which a new player is told once
    passUntilSceneIs(SceneController::City);
    auto alone = portrait();
    EXPECT_EQ(player().name, "Lord900");
    EXPECT_EQ(player().serverName, "Oakhaven");
    deliver(new GetAllServerListCommand);
    std::set<std::string> names;
    for (auto& kingdom : world().kingdoms) names.insert(kingdom.name);
    EXPECT_EQ(names, (std::set<std::string>{"Oakhaven", "Ashmoor", "Highwater"})) << "no neighbour is called like his own";

    logOut();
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

TEST_F(LoadingSceneTest, TheStoryIsToldUntilItHasBeenHeardOrSkipped) {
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
    post("applicationWillEnterForeground");
    pass(5);
    EXPECT_GE(sent.count("login.init"), 1);
    EXPECT_TRUE(isStoryTold());
    EXPECT_EQ(scenes().currentSceneId, SceneController::Loading);
}

TEST_F(LoadingSceneTest, WhoIsRefusedDuringTheStoryStandsAtTheGateAgain) {
    goIn("Oakhaven");
    passUntil(isStoryTold);
    server.hasNetwork = false;
    server.loseConnection();
    pass(1);
    server.hasNetwork = true;
    refuse("login", Text::connectionWasLost);
    tapText(textFor(Text::tryAgain));
    pass(1);
    popups().removeAllPopupView();
    tapText(textFor(play));
    EXPECT_FALSE(state().isInitFinish);
}

TEST_F(LoadingSceneTest, WhoIsRefusedOnANewLineBeforeHisDataCameStandsAtTheGateAgain) {
    server.on("login", [](const Dictionary&, Reply&) {});  // the data are long in coming
    server.on("login.init", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    goIn("Ashmoor");
    pass(1);
    refuse("login", Text::serversCannotBeReached);
    server.loseConnection();
    passUntil([] { return front(); });
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::serversCannotBeReached)));
    popups().removeAllPopupView();
    pass(0.5f);
    EXPECT_THAT(seen(), Contains(textFor(play)));
}

TEST_F(LoadingSceneTest, WhoLogsInBeforeTheServersRestIsToldInTheCity) {
    server.player()->set("serverStoptime", ServerTime::now() + 30 * ServerTime::minute);
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    pass(1);
    EXPECT_THAT(seen(), Contains(HasSubstr("Maintenance begins in")));
}

TEST_F(LoadingSceneTest, WhoIsRefusedByOneKingdomIsConnectedToTheNext) {
    refuse("login", "110093");
    goIn("Ashmoor");
    passUntil([] { return front(); });
    popups().removeAllPopupView();
    pass(0.5f);
    goIn("Oakhaven");
    pass(1);
    EXPECT_EQ(sent.count("login"), 2);
    EXPECT_EQ(posted.count("NConnected"), 2);
}

TEST_F(LoadingSceneTest, ALogOutAtTheGateDisturbsNoLaterLogIn) {
    server.doorkeeper = [](const std::string& command, Reply& reply) {
        if (command == "login") reply.refuse(Text::serversCannotBeReached);
        return command != "login";
    };
    goIn("Ashmoor");
    passUntil([] { return front(); });
    popups().removeAllPopupView();
    pass(0.5f);
    LogoutCommand::logOut();
    pass(0.5f);
    server.doorkeeper = nullptr;
    goIn("Oakhaven");
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
}

TEST_F(LoadingSceneTest, ANewAccountBeginsAnew) {
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    (new NewACCCommand(false, 2))->sendAndRelease();
    passUntilSceneIs(SceneController::Loading);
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
    std::filesystem::remove(file);
    SavedGame saved(server, Files::shared().getWritablePath());
    goIn("Highwater");
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Lord901");
    passUntil([&] { return readFile(file).value_or("").find("Lord901") != std::string::npos; });  // long before the end

    logOut();
    tapText(textFor(play));
    tapText(textFor(enter));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Lord901");
}

TEST_F(LoadingSceneTest, NobodyReadsInTheLogWhoThePlayerIs) {
    static std::string log;
    log.clear();
    state().platformToken = "the channel's token";
    setLogLevel(LogLevel::Debug);
    setLogListener([](LogLevel, std::string_view message) { log += message; });
    goIn("Ashmoor");
    passUntilSceneIs(SceneController::City);
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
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
    };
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
    server.showServerList(
        R"({"lastLoggedServer": "9", "serverList": [{"id": "1", "name": "Ashmoor", "ip": "127.0.0.1", "state": "repair"}]})",
        "200 OK");
    tapText(textFor(play));
    tapText(textFor(Text::chooseYourKingdom));
    pass(0.5f);
    tapText("Ashmoor");
    tapText(textFor(enter));
    pass(0.5f);
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::serversCannotBeReached)));
}

TEST_F(LoadingSceneTest, WhomFacebookTurnsAwayOrNeverAnswersStillGetsIn) {
    SocialNetworks networks;
    networks.canBeReached = false;
    tapText(textFor(Text::enterWithFacebook));
    passUntil([] { return std::ranges::count(seen(), "The log-in with Facebook has failed. Try again later.") > 0; });

    SlowFacebook facebook;
    tapText(textFor(Text::enterWithFacebook));
    pass(1);
    tapText(textFor(play));
    tapText(textFor(enter));
    facebook.answer();
    pass(0.05f);
    EXPECT_FALSE(OutsideAccount::facebook.isBound());
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Rowena");
}

TEST_F(LoadingSceneTest, WhoHasLoggedInAtFacebookAfterAllGoesInAsItsLord) {
    SlowFacebook facebook;
    server.world("bindings").set("facebook:900100200", newcomer);
    Characters(server).publish();
    tapText(textFor(play));
    tapText(textFor(Text::enterWithFacebook));
    passUntil([] { return std::ranges::count(seen(), textFor(enter)) > 0; });  // the guest's way in
    facebook.answer();
    tapText(textFor(enter));  // before the account's lord is known
    passUntil([] { return std::ranges::count(seen(), "Oakhaven") > 0; });
    tapText(textFor(enter));
    passUntil(isStoryTold);
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().name, "Lord900");
}

TEST_F(LoadingSceneTest, AskedAgainWhenTheCastleIsLongInComing) {
    int logins = 0;
    server.on("login", [&](const Dictionary&, Reply&) { ++logins; });
    server.on("login.init", [](const Dictionary&, Reply& reply) { reply.refuse(Text::notEnoughGold); });
    goIn("Ashmoor");
    pass(44);
    EXPECT_EQ(front(), nullptr) << testing::PrintToString(seen());
    for (auto* answer : {Text::getSupport, Text::tryAgain}) {
        pass(46);
        ASSERT_THAT(textsOn(front()), Contains(textFor(Text::askToReloadCity)));
        tapText(textFor(answer));
        pass(0.5f);
        if (answer != std::string_view(Text::getSupport)) continue;
        EXPECT_THAT(seen(), Contains(textFor("help_login")));
        tapText(textFor(Text::confirm));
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
    std::erase_if(tries, std::not_fn(isTry));
    EXPECT_THAT(tries, testing::AllOf(testing::SizeIs(testing::Ge(4u)), testing::Each(HasSubstr("9934"))));

    server.isOpen = true;
    popups().removeAllPopupView();
    tapText(textFor(skip));
    passUntilSceneIs(SceneController::City);
    EXPECT_EQ(player().serverName, "Oakhaven");
}

TEST_F(LoadingSceneTest, ALordWithoutALevelCannotEnterAndIsToldSo) {
    server.onLogIn([](PracticeServer&, Dictionary& data) {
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
    tapText("게임 이용 약관에 동의합니다");
    pass(1);
    EXPECT_TRUE(front()) << "there are two things to agree to";
    EXPECT_THAT(seen(), Not(Contains(textFor(play))));
    tapText("개인 정보 수집 및 이용에 동의합니다");
    tapText(textFor(play));
    EXPECT_EQ(front(), nullptr);
    EXPECT_EQ(KeyValueStore::shared().text("service_terms_check"), "ok");
}

TEST_F(LoadingSceneTest, AClosedKingdomCantBeEntered) {
    goIn("Old Kestrel");
    pass(0.5f);
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::serversCannotBeReached)));
    EXPECT_FALSE(server.isConnected());
}

TEST_F(LoadingSceneTest, AnUpdateIsOfferedOrForced) {
    for (int type : {1, 2}) {
        server.on("login", [&, type](const Dictionary&, Reply& reply) {
            reply.set("updateType", type);
            reply.set("downloadurl", "https://store.example.com/game");
            reply.push("init", server.player());
        });
        goIn("Ashmoor");
        passUntil([] { return front(); });
        pass(5);
        EXPECT_EQ(scenes().currentSceneId, SceneController::Loading) << "nobody is let in before he has decided";
        tapText(textFor(Text::confirm));
        pass(0.5f);
        ASSERT_TRUE(front()) << "who comes back from the store without a new app is asked again";
        if (type == 2) break;
        tapText(textFor(Text::cancel));
        passUntilSceneIs(SceneController::City);
        logOut();
    }
}

}  // namespace
