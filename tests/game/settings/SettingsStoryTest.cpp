/*
 * Plays the settings as a person would, by tapping texts on the screen, and checks the screen, the
 * requests and what is left after a restart. Most stories are about accounts: a lord is bound to
 * an outside account, a new game is begun, and the way back leads over the gate or the list of
 * kingdoms. The helpers build on each other and expect a certain screen in front, so their order
 * matters. Others deal with sound, notices, blocked players and suggestions, often with a server
 * that refuses, delays or loses its answers.
 */
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/EditBox.h"
#include "game/app/SceneController.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/castle/GameConfig.h"
#include "game/chat/ChatLineActions.h"
#include "game/common/PushSettings.h"
#include "game/common/SocialPlatforms.h"
#include "game/events/PortActController.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/accounts/SetAccountNextView.h"
#include "game/settings/community/QQGroupJoinView.h"
#include "game/settings/options/PushSettingViews.h"
#include "game/texts/Login.h"
#include "game/texts/lord/Community.h"
#include "game/texts/Network.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"
#include "host/java/Class.h"
#include "host/java/Machine.h"
#include "host/java/SocialNetworks.h"
#include "host/server/Characters.h"
#include "host/server/Records.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Portrait.h"
#include "tests/game/app/Restart.h"
#include "tests/game/login/GateStory.h"
#include "tests/game/storm/Diary.h"
#include "tests/game/ui/Finding.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

// The helpers are static and work on the one running game. The fixture itself adds the outside
// networks, whose account and reachability a story can read or change.
class SettingsStory : public GateStory {
protected:
    using GateStory::GateStory;

    // Starts from the city, where the button for the settings can be seen.
    static void openAccount() {
        tapText("Settings");
        tapText("Account");
    }

    // The box is found by its placeholder, so this works only while the box is empty.
    static void write(std::string_view placeholder, std::string_view text) {
        tapText(placeholder);
        type(text);
    }

    /// The first row of the dialog in front.
    static void tapFirstSwitch() { tap(shown<CheckBox>()); }
    // Leaves the page of the account open, and callers go on from there. The binding is done only
    // when the answer has come, hence the wait. A failed ASSERT leaves this helper but not the
    // test that called it.
    static void bindFacebook() {
        openAccount();
        tapText("Bind account");
        tapText("Facebook – bind");
        ASSERT_TRUE(passUntil([] { return OutsideAccount::facebook.isBound(); }));
    }
    // Needs the page of the account in front. The number of warnings depends on whether the lord
    // is bound, so they are tapped away for as long as they appear.
    static void beginNewGame() {
        tapText("New game");
        while (shows("Go on")) tapText("Go on");
        goIn(textFor(Text::playAsGuest));
    }
    /// To the list of the kingdoms and of this device's lords, at the gate.
    static void leaveForKingdoms() {
        openAccount();
        tapAll({"Switch account", textFor(Text::chooseYourKingdom)});
        await([] { return shows(textFor(Text::allKingdoms)); });
    }
    static void leaveForGate() {
        leaveForKingdoms();
        press(Key::Back);
    }
    static void chooseLord(const std::string& name) {
        auto rows = screen();
        // A row holds more than the name, so it is searched for the name and then tapped by its
        // full text. The ASSERT keeps the end of the list from being dereferenced.
        auto row = std::ranges::find_if(rows, [&](auto& text) { return text.find(name) != text.npos; });
        ASSERT_NE(row, rows.end()) << testing::PrintToString(rows);
        tapText(*row);
        enterCity();
        EXPECT_EQ(player().name, name);
    }
    /// From the gate into the city, by the button that reads so.
    static void goIn(const std::string& button) {
        awaitAndTap(button);
        enterCity();
    }

    // The configuration is a single object that outlives the fixture, so what a story has left in
    // it would reach the next one.
    ~SettingsStory() override {
        auto& config = *GameConfig::getInstance();
        config.town = config.map = config.battle = {};
    }

    const std::string asGuest = textFor(Text::playAsGuest);
    SocialNetworks networks;
};

struct NewcomerSettingsStory : SettingsStory {
    NewcomerSettingsStory() : SettingsStory(newcomer) {}
};

TEST_F(SettingsStory, WhoHasNoAppForThePlayersGroupReadsSo) {
    openAsPopup(QQGroupJoinView::create());
    tapText(textFor(Text::joinPlayersGroup));
    EXPECT_THAT(screen(), Contains(textFor(Text::playersGroupNotOpened)));
}

}  // namespace

TEST_F(SettingsStory, MusicThatIsTurnedOffIsOffAtTheNextStart) {
    ASSERT_TRUE(Audio::shared().isMusicPlaying());
    tapText("Settings");
    tapText("Sound");
    tapFirstSwitch();
    EXPECT_FALSE(Audio::shared().isMusicPlaying());

    KeyValueStore::shared().open(Files::shared().getWritablePath() + "store.json");  // only what is on the disk
    LogoutCommand::logOutHere();
    goIn(asGuest);
    EXPECT_FALSE(Audio::shared().isMusicPlaying());
    tapText("Settings");
    tapText("Sound");
    // One row reads Off and no more: turning off the music has left the other sounds as they were.
    EXPECT_THAT(screen(), Contains("Off").Times(1));
    tapFirstSwitch();
    EXPECT_TRUE(Audio::shared().isMusicPlaying());
}

TEST_F(SettingsStory, WhoIsBlockedCanBeHeardAgainAfterARestart) {
    ChatLineActions::shieldPlayer(baldur);
    settle();
    // The restart and the log-in fetch the state anew, so the block has to come back from the
    // server.
    restartApp(*this, 60);
    logIn(rowena, SceneController::City);
    ASSERT_TRUE(state().chatShieldInfo.isShield(baldur));
    tapText("Settings");
    tapAll({textFor(Text::blockedPlayers), "Unblock"});
    EXPECT_FALSE(state().chatShieldInfo.isShield(baldur));
}

TEST_F(SettingsStory, NoticesGoOffOnlyWhenTheServerAgrees) {
    tapText("Settings");
    tapText("Notifications");
    // With the refusal the notices stay on, so the second tap asks for the same change again and
    // succeeds. Had the first tap switched them off at once, the second would ask for status 1.
    refuse("parse.push.set", Refusal::NotAllowed);
    tapPicture("green_yes.png");
    EXPECT_TRUE(CCCommonUtils::isPushNotify(1));

    answerWith("parse.push.set", "{}");
    tapPicture("green_yes.png");
    EXPECT_TRUE(sent.has("parse.push.set", R"({"type": 0, "status": 0, "all": true})"));
    EXPECT_FALSE(CCCommonUtils::isPushNotify(1));
}

TEST_F(SettingsStory, TheDeviceTellsOnlyWhoeverWantsToHear) {
    constexpr int taxes = 1000286, cargo = PortActController::noticeId, work = 1101;
    // Stands in for the notices that the device has planned. The two Java methods below write to
    // it, so a story can see what would be shown and when.
    std::map<int, int> planned;  // seconds by notice
    java::Class device("org/jor/Qo/Jni");
    device.method("pushNotification", [&](int id, int seconds, std::string, std::string, std::string) { planned[id] = seconds; });
    // The id -1 cancels everything, any other id just its own notice. The cast to void is needed
    // because both branches must have one type, and erase returns a number.
    device.method("cancelNotification", [&](int id) { id == -1 ? planned.clear() : void(planned.erase(id)); });
    auto logInAgain = [&] {
        // Emptied before the restart, so whatever is found afterwards was planned by the new
        // start.
        planned.clear();
        restartApp(*this, 60);
        logIn(rowena, SceneController::City);
        popups().removeAllPopupView();
    };
    // Changes the first switch from whatever it was, so the first call turns the notices off and
    // the second turns them on. The short wait lets the dialog come up before it is tapped.
    auto turn = [] {
        openPopup(PushSettingTempView::create());
        pass(0.3f);
        tapFirstSwitch();
        settle();
        popups().removeAllPopupView();
    };
    auto& world = recordAt(*server.player(), "world");
    // Gives two of the notices a reason: taxes that were raised just now, and a cargo that is due
    // in an hour.
    world.set("lastImposeTime", ServerTime::now());
    server.player()->set("cargo", recordOf({{"rewardTime", ServerTime::now() + ServerTime::hour}}));

    logInAgain();
    auto expectAll = [&] {
        for (int notice : {taxes, cargo, work}) EXPECT_TRUE(planned.contains(notice)) << notice;
    };
    expectAll();
    turn();
    // Turning the switch off also cancels what was planned already, and the log-in after it must
    // not plan anything new.
    EXPECT_THAT(planned, testing::IsEmpty());
    logInAgain();
    EXPECT_THAT(planned, testing::IsEmpty());
    turn();
    // The notices are back at once, without another log-in.
    expectAll();

    int64_t midnight = state().getTomorrowTime();
    // The state counts in seconds and the record in units of ServerTime, hence the factor.
    world.set("lastImposeTime", midnight * ServerTime::second);
    // As many taxes raised as are allowed, so there is none left to announce.
    world.set("imposeCount", world.integer("canImposeCount"));
    logInAgain();
    EXPECT_FALSE(planned.contains(taxes)) << "none are left today";
    hurry(2);
    // Jumps to five seconds before midnight and lets the last stretch run, so the game lives
    // through the change of day. With an hour to go, that is a jump of 3595 seconds.
    skip(double(midnight - unixTime()) - 5);
    hurry(8);
    EXPECT_TRUE(planned.contains(taxes)) << "a new day has begun";
}

TEST_F(NewcomerSettingsStory, NoticesComeUntilHeTurnsThemOffWhichTheServerRemembers) {
    tapText("Settings");
    tapText("Notifications");
    // Ends with the notices off, which differs from how he began. The log-in below can therefore
    // show that the server has kept his choice.
    for (bool comes : {false, true, false}) {
        tapFirstSwitch();
        EXPECT_TRUE(sent.has("parse.push.set", fmt::format(R"({{"type": 0, "status": {}, "all": true}})", int(comes))));
        EXPECT_EQ(CCCommonUtils::isPushNotify(1), comes);
        EXPECT_THAT(screen(), Contains(comes ? "On" : "Off"));
    }
    logInWithoutScene(newcomer);
    EXPECT_FALSE(CCCommonUtils::isPushNotify(1));
}

TEST_F(SettingsStory, APlayerBindsHisLordBeginsAnewAndSwitchesBack) {
    // Taken before anything is changed, to be compared once the player has come back to this lord.
    auto asHeWas = portrait();
    bindFacebook();
    EXPECT_THAT(screen(), Contains("Alex Player (bound)"));
    beginNewGame();
    EXPECT_EQ(player().name, "Lord901");
    EXPECT_FALSE(player().isInAlliance());
    openAccount();
    // The new lord is not bound, so neither the old lord's name nor that of the account may be
    // left on the page.
    EXPECT_THAT(screen(), Not(Contains(testing::AnyOf(HasSubstr("Rowena"), HasSubstr("Alex Player")))));

    // The greetings of the new lord would lie over the buttons that are tapped next.
    dismissGreetings();
    leaveForGate();
    goIn("Facebook");
    EXPECT_EQ(portrait(), asHeWas);
    openAccount();
    EXPECT_THAT(screen(), Contains("Alex Player (bound)"));
}

TEST_F(SettingsStory, AGoogleAccountLeadsBackToItsLord) {
    auto asHeWas = portrait();
    openAccount();
    tapAll({"Bind account", "Google – bind"});
    ASSERT_TRUE(passUntil([] { return OutsideAccount::google.isBound(); }));
    pass(1);
    beginNewGame();
    EXPECT_EQ(player().name, "Lord901");

    openAccount();
    tapAll({"Switch account", "Google Account", "Go on"});
    // The switch is confirmed twice, and each question has to come up before it can be tapped.
    for (int question = 0; question < 2; ++question) {
        awaitAndTap("Confirm");
        settle();
    }
    await([] { return shows(textFor(Text::enterGame)); });
    restartApp(*this, 5);
    // The slow answer leaves time to stop the app in the middle of the log-in. The choice of the
    // account has to outlast that, as nothing is chosen again after the second restart.
    server.delay = 5;
    tapEnter();
    restartApp(*this, 5);  // before the server has let him in
    server.delay = 0;
    enterCity();
    EXPECT_EQ(portrait(), asHeWas);
}

TEST_F(SettingsStory, NobodyIsAskedWhetherHeWantsToPlayTheLordWhomHePlays) {
    bindFacebook();
    pass(1);
    tapAll({"Switch account", "Facebook Account"});
    await([] { return shows(textFor(Text::accountIsThisLords)); });
    EXPECT_FALSE(shows("Confirm"));
}

TEST_F(SettingsStory, ARefusedBindingLeadsNowhere) {
    // Each lord is played once so that the server knows both, and Rowena comes last because she is
    // the one who plays.
    for (auto* lord : {newcomer, rowena}) server.changePlayer(lord);
    // The account belongs to the newcomer from the start. Bindings are kept under the network and
    // the account id, joined by a colon.
    server.world("bindings").set("facebook:" + networks.accountId, newcomer);
    openAccount();
    tapAll({"Bind account", "Facebook – bind"});
    await([] { return shows("Another lord is bound to that account already."); });
    restartApp(*this, 60);
    goIn(asGuest);
    // The refused binding must not have led her over to the lord who owns the account.
    EXPECT_EQ(player().name, "Rowena");
}

TEST_F(SettingsStory, ABoundPlayerStaysInTheKingdomThatHeHasChosen) {
    bindFacebook();
    restartApp(*this, 60);
    awaitAndTap("Change ›");
    tapText("Highwater");
    enterCity();
    EXPECT_EQ(player().serverName, "Highwater");
    // The kingdom is chosen just once. The second start goes in without choosing and has to end up
    // in the same place.
    restartApp(*this, 60);
    goIn(asGuest);
    EXPECT_EQ(player().serverName, "Highwater");
}

TEST_F(SettingsStory, EveryLordOfAKingdomCanBeReached) {
    openAccount();
    beginNewGame();
    // The new lord plays when the loop begins, so each round changes to the other one, and Rowena
    // is reached twice.
    for (std::string lord : {"Rowena", "Lord901", "Rowena"}) {
        leaveForKingdoms();
        chooseLord(lord);
    }
}

TEST_F(SettingsStory, WhoReturnsToHisOwnLordAfterAllGoesOnWithHim) {
    openAccount();
    tapText("New game");
    while (shows("Go on")) tapText("Go on");
    awaitAndTap(asGuest);
    // She turns back before she has entered the new lord's city. After the restart the guest's
    // button has to lead to Rowena and not to the lord who was just made.
    awaitAndTap("Change ›");
    chooseLord("Rowena");
    restartApp(*this, 60);
    goIn(asGuest);
    EXPECT_EQ(player().name, "Rowena");
}

TEST_F(SettingsStory, AnAccountLeadsToItsLordsKingdom) {
    for (auto* lord : {newcomer, rowena}) server.changePlayer(lord);
    // Binds an account to the newcomer on the server, so switching to it has to lead away from
    // Rowena.
    server.world("bindings").set("facebook:ann", newcomer);
    deliver(new UserBindCommand({.facebookId = "ann"}, BindAction::Switch));
    for (int question = 0; question < 2; ++question) {
        await([] { return shows("Confirm"); });
        tapText("Confirm");
    }
    // Read from the store of the device, where the zone has to stand for the next log-in.
    EXPECT_EQ(deviceStore().text("account_zone"), "ZEM2");
}

TEST_F(SettingsStory, WhoIsRefusedANewLordReadsWhyAndMayTryAgain) {
    openAccount();
    tapText("New game");
    tapAndWait("Go on");
    // Set only now, because the first request has to get through: it brings the warning. The one
    // after it is refused, which makes two requests in all.
    refuse("new_account", Text::serversCannotBeReached);
    tapAndWait("Go on");
    EXPECT_EQ(sent.count("new_account"), 2) << "the server warns once more";
    EXPECT_THAT(screen(), Contains(textFor(Text::serversCannotBeReached)));
    tapAndWait("Confirm");
    EXPECT_THAT(screen(), Contains("New game"));
}

TEST_F(SettingsStory, ANewLordPlaysNextThoughTheAnswerAboutHimWasLost) {
    // Counted beforehand to show at the end that a single lord was added, although the answer got
    // lost.
    int lords = Characters(server).count();
    openAccount();
    tapText("New game");
    tapAndWait("Go on");
    auto line = PoorLine::losing(server);
    tapText("Go on");
    pass(1);
    tapText("New game");
    // The request is still open, so a tap on the button must not begin a second game.
    EXPECT_FALSE(shows("Go on")) << "a wheel lies over the screen";
    line.heal();
    // The old connection is dropped too, so the game has to log in again and learns of the new
    // lord that way.
    server.loseConnection();
    goIn(asGuest);
    EXPECT_EQ(player().name, "Lord901");
    EXPECT_EQ(Characters(server).count(), lords + 1);
}

TEST_F(SettingsStory, AnAccountOfAnyNetworkCountsAsBound) {
    // Written straight into the player's data, so no outside network takes part. Any bound network
    // has to count, not just those that the other stories use.
    player().bindInfo[SocialPlatform::VK].bindId = "v7";
    openAccount();
    EXPECT_THAT(screen(), Contains(textFor(Text::yourAccountIs) + textFor(Text::yourAccountIsBound)));
    tapText("New game");
    while (shows("Go on")) tapText("Go on");
    EXPECT_TRUE(sent.has("new_account", R"({"confirm": 1})")) << "without a warning that her city would be lost";
}

TEST_F(SettingsStory, TheNameOfAnotherLordsAccountIsNotTakenForHers) {
    state().analyticID = "cn1";
    // The second record is copied before the name is set, so it has no name of its own. Leofric
    // belongs to the id w1, and neither an empty id nor w2 may show him.
    UserPlatformInfo others{.bindPf = "weibo", .bindId = "w1", .bindName = ""}, hers = others;
    others.setBindName("Leofric");
    for (auto* id : {"", "w2"}) {
        hers.bindId = id;
        player().bindInfo[SocialPlatform::Weibo] = hers;
        openAccount();
        EXPECT_THAT(screen(), Not(Contains(HasSubstr("Leofric")))) << id;
        popups().removeAllPopupView();
        settle();
    }
}

TEST_F(SettingsStory, AnAccountThatIsLetGoStaysSoAtTheNextLogIn) {
    openAccount();
    tapText("Bind account");
    tapText("Google – bind");
    ASSERT_TRUE(passUntil([] { return OutsideAccount::google.isBound(); }));
    // Looks at the server's data as well, since those decide what the next log-in brings.
    EXPECT_EQ(server.logInData()->dictionary("user")->text("googlePlay"), networks.accountId);
    pass(1);
    tapText("Bind account");
    tapText("Google " + textFor(Text::networkToUnbind));
    tapText("Go on");
    EXPECT_FALSE(OutsideAccount::google.isBound());
    EXPECT_FALSE(server.logInData()->dictionary("user")->has("googlePlay"));
    // The first round reads the page as it stands after the unbinding, the second after the state
    // was fetched again. Both have to warn that the city is bound to nothing but the device.
    for (bool isFresh : {false, true}) {
        if (isFresh) fetchState();
        EXPECT_THAT(screen(), Contains(HasSubstr("or your city is lost with this device"))) << isFresh;
    }
}

TEST_F(SettingsStory, WhoHasBoundOneAccountCanBindAnotherAndReadsWhyThatFails) {
    bindFacebook();
    pass(1);
    // Just the second binding fails. The dialog stays open after the message, so the next try
    // needs a single tap.
    networks.canBeReached = false;
    tapText("Bind account");
    tapText("Google – bind");
    EXPECT_TRUE(passUntil([] { return shows("The log-in with Google has failed. Try again later."); }));
    networks.canBeReached = true;
    tapText("Google – bind");
    EXPECT_TRUE(passUntil([] { return OutsideAccount::google.isBound(); }));
}

TEST_F(SettingsStory, AnAccountIsShownAsBoundThoughTheAnswerWasLost) {
    // The dialog is open before the command is sent, so it has to change its row by itself when
    // the binding becomes known.
    openAsPopup(SetAccountNextView::create(BindAction::Bind));
    loseAnswerTo(server, [] { (new UserBindCommand({.googlePlayId = "g7"}, BindAction::Bind))->sendAndRelease(); });
    EXPECT_THAT(screen(), Contains("Google " + textFor(Text::networkToUnbind)));
}

TEST_F(SettingsStory, NoPasswordTokenOrDeviceIdStandsInTheLog) {
    // Static, so the listener reaches it without a capture. It also outlives the test, hence the
    // clear.
    static std::string log;
    log.clear();
    setLogLevel(LogLevel::Debug);
    setLogListener([](LogLevel, std::string_view message) { log += message; });
    auto device = CCDevice::getDeviceUid();

    // The three ways by which secrets travel: a mail address with a password, a binding to a
    // network, and a log-in from the gate.
    deliver(new UserBindCommand({.mail = "alex@example.com", .password = "open sesame"}, BindAction::Bind));
    dismissGreetings();
    bindFacebook();
    dismissGreetings();
    leaveForGate();
    goIn("Facebook");

    // Taken off before the text is searched, and the level goes back as well, so later tests do
    // not write into this log.
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
    // Shows that the log was being written. Without it the search below would also pass on an
    // empty text.
    EXPECT_THAT(log, HasSubstr("login success"));
    for (auto& secret : {device, std::string("open sesame"), networks.accountId, Settings::shared().loginSecret})
        EXPECT_EQ(log.find(secret), log.npos) << secret;
}

TEST_F(SettingsStory, ASuggestionNeedsNoAnswer) {
    // The server takes the request and keeps silent. The thanks have to come all the same, and the
    // box has to be emptied.
    server.on("suggestion.make", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    tapText("Ideas");
    write("Tap to write", "More dragons");
    tapText("Send");
    EXPECT_TRUE(sent.has("suggestion.make", R"({"contents": "More dragons"})"));
    EXPECT_THAT(screen(), Contains(textFor(Text::ideaReceived)));
    EXPECT_THAT(screen(), Not(Contains("More dragons")));
    EXPECT_TRUE(transport().isAtRest());
    // Waits for more than a minute, after which a request still waiting for its answer could have
    // led to a new log-in.
    skip(61);
    hurry(6);
    EXPECT_EQ(sent.count("login.init"), 0);
}

TEST_F(SettingsStory, ASuggestionStaysInItsBoxUntilItHasGoneOut) {
    tapText("Ideas");
    write("Tap to write", "More dragons");
    // The line is cut before the suggestion is sent. The player must neither be thanked too early
    // nor lose the text.
    cutLine(server);
    hurry(1);
    tapText("Send");
    hurry(1);
    EXPECT_THAT(screen(), testing::AllOf(Contains("More dragons"), Not(Contains(textFor(Text::ideaReceived)))));
    server.isOpen = true;
    await([] { return shows(textFor(Text::ideaReceived)); });
    // Once the server is open again the suggestion goes out by itself, and just once, without
    // another tap.
    EXPECT_EQ(sent.count("suggestion.make"), 1);
    EXPECT_THAT(screen(), Not(Contains("More dragons")));
}
