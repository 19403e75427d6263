/*
 * Follows a player from the account that the channel names to the lord he plays. start() loads the
 * plug-ins and with them the account, showListOf() decides which lord the web page offers, and
 * enter() reads and taps its way through the gate into the city. Account and list are set
 * separately, so a test that changes the person changes both, and does so before the game asks
 * again.
 */
#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "game/app/NativeExports.h"
#include "game/base/LocalController.h"
#include "game/channel/PluginChannel.h"
#include "game/models/State.h"
#include "game/texts/Login.h"
#include "game/texts/Scenes.h"
#include "host/java/ChannelPlugins.h"
#include "host/java/Machine.h"
#include "host/server/Characters.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"

using namespace engine;

namespace {

/// A channel at which two people of one household have accounts. Anna is Rowena, Berta is Lord900.
class ChannelAccountTest : public Story {
protected:
    ChannelAccountTest() : Story(nobody) { sdk.plugins.insert("user"); }

    /// The app starts its plug-ins, which ask the player for his account.
    static void start() { PluginChannel::getInstance()->loadPlugins(); }
    /// The web page lists the lords of the account that asks: from now on, only this one.
    void showListOf(std::string_view lord) {
        auto* list = server.answerTo("getserverlist.php");
        auto* own = Array::create();
        for (auto& character : recordsIn(*list->array("playerList"))) {
            if (character->text("gameUid") != lord) continue;
            own->add(character);
            // Moves along with the one lord who is left. If no record matches, playerList becomes
            // empty and this field keeps its old value.
            list->set("lastLoggedServer", character->text("server"));
        }
        list->set("playerList", own);
        server.showServerList(writeJson(list));
    }
    static bool isRead(std::string_view text) { return std::ranges::count(screen(), text) > 0; }
    static void waitToRead(std::string_view text) {
        // A fatal assertion ends just this helper, not the test, so tapWhenRead() still goes on to
        // tap after a failure. Requests are finished at each look, because the list of lords comes
        // by HTTP.
        ASSERT_TRUE(passUntil([&] {
            HttpClient::shared().finishRequests();
            return isRead(text);
        })) << text;
    }
    static void tapWhenRead(std::string_view text) {
        waitToRead(text);
        pass(0.4f);
        tapText(text);
    }
    void enter() {
        tapWhenRead(textFor(Text::playAsGuest));
        tapWhenRead(textFor(Text::enterGame));
        // The waits in here are not asserted. If one runs out, it is left to the checks after
        // enter() to notice.
        passUntil([] { return state().isInitPushReady; });
        if (isRead(textFor(Text::skipIntroduction))) tapText(textFor(Text::skipIntroduction));
        passUntil([] { return isInCity(); });
        dismissGreetings();
    }
    static bool isAtGate() {
        return passUntil([] { return isInScene(SceneController::Loading); });
    }

    ChannelPlugins sdk;
};

TEST_F(ChannelAccountTest, WhatJavaTellsOnceHoldsForTheNextLogInToo) {
    sdk.account = "anna";
    start();
    java::callNative(Java_org_vantor_ext_Native_nativeSetPlatformToken, "token of anna");
    java::callNative(Java_org_vantor_ext_Native_nativeSetAdReferrer, "banner");
    java::callNative(Java_org_vantor_ext_Native_nativeSetGcmRegisterId, "gcm 7");
    java::callNative(Java_org_vantor_ext_Native_nativeSetParseRegisterId, "parse 7");
    java::callNative(Java_org_vantor_ext_Native_nativeSetFromCountry, "JA");
    enter();
    lookAway(*this, 601);  // longer than the game keeps him logged in
    ASSERT_TRUE(isAtGate());
    popups().removeAllPopupView();
    // Forgets the first log-in, so that the check below can be met by the second one alone.
    sent.clear();
    enter();
    EXPECT_EQ(state().platformToken, "token of anna");
    EXPECT_TRUE(sent.has("login", R"({"pfId": "anna", "ext": "ticket of anna", "referrer": "banner", "fromCountry": "JA",
                                      "gcmRegisterId": "gcm 7", "parseRegisterId": "parse 7"})"));
}

TEST_F(ChannelAccountTest, WhoLogsInWhileTheGateIsOpenEntersWithHisOwnLord) {
    sdk.loginResult.reset();  // the window stays open
    start();
    showListOf(rowena);
    // A log-in leads back to the first choice of the gate: the second round, and enter() after the
    // loop, begin by tapping it again.
    for (auto* account : {"anna", "berta"}) {
        tapWhenRead(textFor(Text::playAsGuest));
        waitToRead("Ashmoor");
        // The list has to change before Berta logs in, or the game would fetch Anna's lord for
        // her. The std::string makes this a comparison of letters, not of pointers.
        if (account == std::string("berta")) showListOf(newcomer);
        sdk.logIn(account);
        pass(0.1f);
    }
    enter();
    EXPECT_TRUE(sent.has("login", R"({"pfId": "berta", "ext": "ticket of berta", "gameUid": "100000900"})"));
}

TEST_F(ChannelAccountTest, WhoLogsOutOfTheChannelMayComeBackAsSomebodyElse) {
    state().analyticID = "cn_store";  // whose players need an account
    sdk.account = "anna";
    start();
    enter();
    EXPECT_EQ(player().name, "Rowena");

    showListOf(newcomer);
    sdk.account = "berta";
    state().gameVersion = 0;  // not every edition offers it
    tapAll({"Settings", "Log out"});
    ASSERT_TRUE(isAtGate());
    enter();
    // The journal still holds Anna's log-in, but that has another pfId and cannot satisfy this.
    EXPECT_TRUE(sent.has("login", R"({"pfId": "berta", "ext": "ticket of berta", "gameUid": "100000900"})"));
    EXPECT_EQ(player().name, "Lord900");
}

TEST_F(ChannelAccountTest, AnAccountThatIsToldLateKeepsTheLordAndAnotherOneLeadsToTheGate) {
    enter();
    auto tellAccount = [](const char* id) { java::callNative(Java_org_vantor_ext_Native_nativeSetPlatformUID, id); };
    tellAccount("anna");
    server.loseConnection();
    // The first log-in came from enter(), the second follows from the lost connection and is the
    // first to carry the account.
    ASSERT_TRUE(passUntil([this] { return sent.count("login") == 2; }));
    EXPECT_TRUE(sent.has("login", R"({"pfId": "anna", "gameUid": "100000417"})"));
    // Leaves the game two seconds in which it could still go to the gate.
    pass(2);
    EXPECT_TRUE(isInCity());

    showListOf(newcomer);
    tellAccount("berta");
    ASSERT_TRUE(isAtGate());
    enter();
    EXPECT_EQ(player().name, "Lord900");
}

}  // namespace
