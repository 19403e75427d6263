#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/EditBox.h"
#include "game/app/NativeExports.h"
#include "game/app/SceneController.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/castle/GameConfig.h"
#include "game/chat/ChatLineActions.h"
#include "game/common/PushSettings.h"
#include "game/common/SocialPlatforms.h"
#include "game/events/PortActController.h"
#include "game/login/LogoutCommand.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/accounts/SetAccountNextView.h"
#include "game/settings/options/PushSettingViews.h"
#include "game/settings/SettingPopUpView.h"
#include "game/texts/Login.h"
#include "game/texts/lord/Community.h"
#include "game/texts/Network.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/settings/accounts/GMCommand.h"
#include "game/unopened/settings/accounts/LoginServiceView.h"
#include "game/unopened/settings/community/BranchController.h"
#include "game/unopened/settings/community/MODContactView.h"
#include "game/unopened/settings/community/MODView.h"
#include "game/unopened/settings/invitations/InviteForGiftView.h"
#include "game/unopened/settings/invitations/InvitePopups.h"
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
#include "tests/game/app/Story.h"
#include "tests/game/storm/Diary.h"
#include "tests/game/ui/Finding.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

class SettingsStory : public Story {
protected:
    explicit SettingsStory(std::string_view player = rowena) : Story(player) {}

    static void openAccount() {
        tapText("Settings");
        tapText("Account");
    }

    static void write(std::string_view placeholder, std::string_view text) {
        tapText(placeholder);
        type(text);
    }

    /// The first row of the dialog in front.
    static void tapFirstSwitch() { tap(shown<CheckBox>()); }
    static void bindFacebook() {
        openAccount();
        tapText("Bind account");
        tapText("Facebook – bind");
        ASSERT_TRUE(passUntil([] { return OutsideAccount::facebook.isBound(); }));
    }
    static void beginNewGame() {
        tapText("New game");
        while (shows("Go on")) tapText("Go on");
        goIn(textFor(Text::playAsGuest));
    }
    /// To the gate, where this device's lords are.
    static void leaveForGate() {
        openAccount();
        tapAll({"Switch account", textFor(Text::chooseYourKingdom)});
    }
    static bool shows(const std::string& text) { return std::ranges::count(screen(), text) > 0; }
    static void await(const std::function<bool()>& isSo) {
        auto afterRequests = [&] {
            HttpClient::shared().finishRequests();
            return isSo();
        };
        ASSERT_TRUE(passUntil(afterRequests, 25)) << testing::PrintToString(screen());
    }
    /// From the gate into the city, by the button that reads so.
    static void goIn(const std::string& button) {
        awaitAndTap(button);
        enterCity();
    }
    static void awaitAndTap(const std::string& text) {
        await([&] { return shows(text); });
        pass(0.3f);  // he reads it first
        tapText(text);
    }
    /// As soon as the kingdoms are there and he has seen it.
    static void tapEnter() {
        await([] { return shows("Change ›"); });
        pass(0.3f);
        tapText(textFor(Text::enterGame));
    }
    static void enterCity() {
        auto skip = textFor(Text::skipIntroduction);
        auto isInCity = [] { return scenes().currentSceneId == SceneController::City; };
        tapEnter();
        await([&] { return isInCity() || shows(skip); });
        if (!isInCity()) tapText(skip);
        await(isInCity);
        dismissGreetings();
    }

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
    EXPECT_THAT(screen(), Contains("Off").Times(1));
    tapFirstSwitch();
    EXPECT_TRUE(Audio::shared().isMusicPlaying());
}

TEST_F(SettingsStory, WhoIsBlockedCanBeHeardAgainAfterARestart) {
    ChatLineActions::shieldPlayer(baldur);
    settle();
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
    std::map<int, int> planned;  // seconds by notice
    java::Class device("org/jor/Qo/Jni");
    device.method("pushNotification", [&](int id, int seconds, std::string, std::string, std::string) { planned[id] = seconds; });
    device.method("cancelNotification", [&](int id) { id == -1 ? planned.clear() : void(planned.erase(id)); });
    auto logInAgain = [&] {
        planned.clear();
        restartApp(*this, 60);
        logIn(rowena, SceneController::City);
        popups().removeAllPopupView();
    };
    auto turn = [] {
        openPopup(PushSettingTempView::create());
        pass(0.3f);
        tapFirstSwitch();
        settle();
        popups().removeAllPopupView();
    };
    auto& world = recordAt(*server.player(), "world");
    world.set("lastImposeTime", ServerTime::now());
    server.player()->set("cargo", recordOf({{"rewardTime", ServerTime::now() + ServerTime::hour}}));

    logInAgain();
    auto expectAll = [&] {
        for (int notice : {taxes, cargo, work}) EXPECT_TRUE(planned.contains(notice)) << notice;
    };
    expectAll();
    turn();
    EXPECT_THAT(planned, testing::IsEmpty());
    logInAgain();
    EXPECT_THAT(planned, testing::IsEmpty());
    turn();
    expectAll();

    int64_t midnight = state().getTomorrowTime();
    world.set("lastImposeTime", midnight * ServerTime::second);
    world.set("imposeCount", world.integer("canImposeCount"));
    logInAgain();
    EXPECT_FALSE(planned.contains(taxes)) << "none are left today";
    hurry(2);
    skip(double(midnight - unixTime()) - 5);
    hurry(8);
    EXPECT_TRUE(planned.contains(taxes)) << "a new day has begun";
}

TEST_F(NewcomerSettingsStory, NoticesComeUntilHeTurnsThemOffWhichTheServerRemembers) {
    tapText("Settings");
    tapText("Notifications");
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
    auto& state = GlobalData::shared;
    auto asHeWas = portrait();
    bindFacebook();
    EXPECT_THAT(screen(), Contains("Alex Player (bound)"));
    beginNewGame();
    EXPECT_EQ(state()->playerInfo.name, "Lord901");
    EXPECT_FALSE(state()->playerInfo.isInAlliance());
    openAccount();
    EXPECT_THAT(screen(), Not(Contains(testing::AnyOf(HasSubstr("Rowena"), HasSubstr("Alex Player")))));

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
    for (int question = 0; question < 2; ++question) {
        awaitAndTap("Confirm");
        settle();
    }
    await([] { return shows(textFor(Text::enterGame)); });
    restartApp(*this, 5);
    server.delay = 5;
    tapEnter();
    restartApp(*this, 5);  // before the server has let him in
    server.delay = 0;
    enterCity();
    EXPECT_EQ(portrait(), asHeWas);
}

TEST_F(SettingsStory, ATesterGoesOnAsTheLordWhomHeNames) {
    recordAt(*server.player(), "user").set("gmFlag", +PlayerGrade::Tester);
    auto account = ServerAccount::stored();
    account.gameUid = newcomer;
    GMCommand::switchTo(account);
    enterCity();
    EXPECT_EQ(player().name, "Lord900");
}

TEST_F(SettingsStory, ARefusedBindingLeadsNowhere) {
    for (auto* lord : {newcomer, rowena}) server.changePlayer(lord);
    server.world("bindings").set("facebook:" + networks.accountId, newcomer);
    openAccount();
    tapAll({"Bind account", "Facebook – bind"});
    await([] { return shows("Another lord is bound to that account already."); });
    restartApp(*this, 60);
    goIn(asGuest);
    EXPECT_EQ(player().name, "Rowena");
}

TEST_F(SettingsStory, ABoundPlayerStaysInTheKingdomThatHeHasChosen) {
    bindFacebook();
    restartApp(*this, 60);
    awaitAndTap("Change ›");
    tapText("Highwater");
    enterCity();
    EXPECT_EQ(player().serverName, "Highwater");
    restartApp(*this, 60);
    goIn(asGuest);
    EXPECT_EQ(player().serverName, "Highwater");
}

TEST_F(SettingsStory, EveryLordOfAKingdomCanBeReached) {
    openAccount();
    beginNewGame();
    for (std::string lord : {"Rowena", "Lord901", "Rowena"}) {
        leaveForGate();
        awaitAndTap(asGuest);
        awaitAndTap("Change ›");
        auto rows = screen();
        auto row = std::ranges::find_if(rows, [&](auto& text) { return text.find(lord) != text.npos; });
        ASSERT_NE(row, rows.end()) << testing::PrintToString(rows);
        tapText(*row);
        enterCity();
        EXPECT_EQ(player().name, lord);
    }
}

TEST_F(SettingsStory, AnAccountLeadsToItsLordsKingdom) {
    for (auto* lord : {newcomer, rowena}) server.changePlayer(lord);
    server.world("bindings").set("facebook:ann", newcomer);
    deliver(new UserBindCommand({.facebookId = "ann"}, BindAction::Switch));
    for (int question = 0; question < 2; ++question) {
        await([] { return shows("Confirm"); });
        tapText("Confirm");
    }
    EXPECT_EQ(deviceStore().text("account_zone"), "ZEM2");
}

TEST_F(SettingsStory, WhoIsRefusedANewLordReadsWhyAndMayTryAgain) {
    openAccount();
    tapText("New game");
    tapAndWait("Go on");
    refuse("new_account", Text::serversCannotBeReached);
    tapAndWait("Go on");
    EXPECT_EQ(sent.count("new_account"), 2) << "the server warns once more";
    EXPECT_THAT(screen(), Contains(textFor(Text::serversCannotBeReached)));
    tapAndWait("Confirm");
    EXPECT_THAT(screen(), Contains("New game"));
}

TEST_F(SettingsStory, ANewLordPlaysNextThoughTheAnswerAboutHimWasLost) {
    int lords = Characters(server).count();
    openAccount();
    tapText("New game");
    tapAndWait("Go on");
    auto line = PoorLine::losing(server);
    tapText("Go on");
    pass(1);
    tapText("New game");
    EXPECT_FALSE(shows("Go on")) << "a wheel lies over the screen";
    line.heal();
    server.loseConnection();
    goIn(asGuest);
    EXPECT_EQ(player().name, "Lord901");
    EXPECT_EQ(Characters(server).count(), lords + 1);
}

TEST_F(SettingsStory, AnAccountOfAnyNetworkCountsAsBound) {
    player().bindInfo[SocialPlatform::VK].bindId = "v7";
    openAccount();
    EXPECT_THAT(screen(), Contains(textFor(Text::yourAccountIs) + textFor(Text::yourAccountIsBound)));
    tapText("New game");
    while (shows("Go on")) tapText("Go on");
    EXPECT_TRUE(sent.has("new_account", R"({"confirm": 1})")) << "without a warning that her city would be lost";
}

TEST_F(SettingsStory, AnAccountThatIsLetGoStaysSoAtTheNextLogIn) {
    openAccount();
    tapText("Bind account");
    tapText("Google – bind");
    ASSERT_TRUE(passUntil([] { return OutsideAccount::google.isBound(); }));
    EXPECT_EQ(server.logInData()->dictionary("user")->text("googlePlay"), networks.accountId);
    pass(1);
    tapText("Bind account");
    tapText("Google " + textFor(Text::networkToUnbind));
    tapText("Go on");
    EXPECT_FALSE(OutsideAccount::google.isBound());
    EXPECT_FALSE(server.logInData()->dictionary("user")->has("googlePlay"));
    for (bool isFresh : {false, true}) {
        if (isFresh) fetchState();
        EXPECT_THAT(screen(), Contains(HasSubstr("or your city is lost with this device"))) << isFresh;
    }
}

TEST_F(SettingsStory, WhoHasBoundOneAccountCanBindAnotherAndReadsWhyThatFails) {
    bindFacebook();
    pass(1);
    networks.canBeReached = false;
    tapText("Bind account");
    tapText("Google – bind");
    EXPECT_TRUE(passUntil([] { return shows("The log-in with Google has failed. Try again later."); }));
    networks.canBeReached = true;
    tapText("Google – bind");
    EXPECT_TRUE(passUntil([] { return OutsideAccount::google.isBound(); }));
}

TEST_F(SettingsStory, AnAccountIsShownAsBoundThoughTheAnswerWasLost) {
    openAsPopup(SetAccountNextView::create(BindAction::Bind));
    loseAnswerTo(server, [] { (new UserBindCommand({.googlePlayId = "g7"}, BindAction::Bind))->sendAndRelease(); });
    EXPECT_THAT(screen(), Contains("Google " + textFor(Text::networkToUnbind)));
}

TEST_F(SettingsStory, NoPasswordTokenOrDeviceIdStandsInTheLog) {
    static std::string log;
    log.clear();
    setLogLevel(LogLevel::Debug);
    setLogListener([](LogLevel, std::string_view message) { log += message; });
    auto device = CCDevice::getDeviceUid();

    deliver(new UserBindCommand({.mail = "alex@example.com", .password = "open sesame"}, BindAction::Bind));
    dismissGreetings();
    BranchController::sendToBranch("InviteForGift", "CODE|" + device);
    java::callNative(Java_org_vantor_ext_Native_nativeSetBranchValue, "InviteForGift", "CODE|" + device);
    openFullView(LoginServiceView::create());
    await([] { return shows("Oakhaven"); });
    dismissGreetings();
    bindFacebook();
    dismissGreetings();
    leaveForGate();
    goIn("Facebook");

    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
    EXPECT_THAT(log, testing::AllOf(HasSubstr("branchKey"), HasSubstr("login success")));
    for (auto& secret : {device, std::string("open sesame"), networks.accountId, Settings::shared().loginSecret})
        EXPECT_EQ(log.find(secret), log.npos) << secret;
}

TEST_F(SettingsStory, ASuggestionNeedsNoAnswer) {
    server.on("suggestion.make", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    tapText("Ideas");
    write("Tap to write", "More dragons");
    tapText("Send");
    EXPECT_TRUE(sent.has("suggestion.make", R"({"contents": "More dragons"})"));
    EXPECT_THAT(screen(), Contains(textFor(Text::ideaReceived)));
    EXPECT_THAT(screen(), Not(Contains("More dragons")));
    EXPECT_TRUE(transport().isAtRest());
    skip(61);
    hurry(6);
    EXPECT_EQ(sent.count("login.init"), 0);
}

TEST_F(SettingsStory, ASuggestionStaysInItsBoxUntilItHasGoneOut) {
    tapText("Ideas");
    write("Tap to write", "More dragons");
    cutLine(server);
    hurry(1);
    tapText("Send");
    hurry(1);
    EXPECT_THAT(screen(), testing::AllOf(Contains("More dragons"), Not(Contains(textFor(Text::ideaReceived)))));
    server.isOpen = true;
    await([] { return shows(textFor(Text::ideaReceived)); });
    EXPECT_EQ(sent.count("suggestion.make"), 1);
    EXPECT_THAT(screen(), Not(Contains("More dragons")));
}

TEST_F(SettingsStory, ThreeFriendsAreWorthTwoRewards) {
    auto gold = player().gold;
    open(InviteForGiftView::create());
    for (int i = 0; i < 3; ++i) {
        tapText("Claim");
        hurry(5);
    }
    EXPECT_EQ(sent.count("invite.reward"), 2);
    EXPECT_EQ(player().gold, gold + 300);
}

TEST_F(SettingsStory, FriendsWhoPlayAreListed) {
    state().inviteSwitch = false;
    open(InviteForGiftView::create());
    tap(Vec2{170, 914});
    pass(6);  // the network may still say who else could be invited
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Sam Neighbour", "Kim Cousin"}));
}

TEST_F(SettingsStory, OnlyTheInvitationsThatTheServerNamesAreListed) {
    KeyValueStore::shared().set("appRequestFriends",
                                R"([{"from": {"id": "12", "name": "Sam"}}, {"from": {"id": "123", "name": "Kim"}}])");
    answerWith("fbId.confirm", R"({"unknown": "[123; 7]"})");
    open(InviteForGiftView::create());
    tapText("Invitations");
    KeyValueStore::shared().set("facebookUserID", "900100200");
    tapText("Facebook");
    for (int time = 0; time < 2; ++time)
        post("FB_app_request_FriendsList");  // the network may say so again before the server answers
    pass(1);
    EXPECT_THAT(screen(), Contains("Kim"));
    EXPECT_THAT(screen(), Not(Contains("Sam")));

    server.delay = 5;
    tapText("Accept");
    server.delay = 0;
    server.loseConnection();
    hurry(1);
    EXPECT_FALSE(shows(textFor(Text::invitationIsInvalid))) << "only its answer was lost";
}

TEST_F(SettingsStory, AServerWithoutAnAddressIsNotEntered) {
    state().serverList[0].name = "Nowhere";
    auto address = KeyValueStore::shared().text("account_ip");
    open(LoginServiceView::create());
    tapText("Nowhere");
    EXPECT_EQ(KeyValueStore::shared().text("account_ip"), address);
}

TEST_F(SettingsStory, AnInvitationIsSharedOnTheGamesPage) {
    std::string opened;
    java::Class activity{"org/jor/Qo/Qo"};
    activity.method("downloadApk", [&](std::string address) { opened = address; });
    openPopup(InvitationMethodView::create("A1B2C3"));
    pass(1);
    tapText("Share");
    EXPECT_THAT(opened, HasSubstr("twitter"));
}

TEST_F(SettingsStory, WhoChoosesAnotherServerCanOnlyStartAnew) {
    int quits = 0;
    java::Class app{"org/jor/Qo/Jni"};
    app.method("finishGame", [&] { ++quits; });
    auto& other = state().serverList[0];
    std::tie(other.name, other.ip, other.zone, other.port) = std::tuple("Elsewhere", transport().getIp(), "ZEM2", 9934);
    open(LoginServiceView::create());
    tapText("Elsewhere");
    pass(1);
    EXPECT_FALSE(transport().isConnected());
    tap({320, 20});  // beside the dialog
    EXPECT_EQ(quits, 1);
}

TEST_F(SettingsStory, TheModeratorsLanguagesAreOfferedAlsoWhenTheirListWasLost) {
    loseAnswerTo(server, [] { openFullView(MODContactView::create()); });
    tapPicture("GbUs.png");
    EXPECT_TRUE(front<MODLanguageView>());
}

TEST_F(SettingsStory, ARefusedPayLeavesTheGoldAndTheButton) {
    auto gold = player().gold;
    open(MODView::create());
    tapText("Claim my pay");
    EXPECT_EQ(player().gold, gold);

    recordAt(*server.player(), "user").set("gmFlag", 2);
    tapText("Claim my pay");
    EXPECT_EQ(player().gold, gold + 200);
}

TEST_F(SettingsStory, AModeratorWhoAnswersLateDisturbsNobody) {
    auto ask = [] {
        open(MODContactView::create());
        tapText("Write to a moderator");
    };
    answerLate(server, ask, [] { press(Key::Back); });
    EXPECT_FALSE(front());
}

TEST_F(SettingsStory, WhoIsNotFoundIsNotAppointed) {
    server.on("mod.search.user", [](const Dictionary& request, Reply& reply) {
        if (request.text("name") == "Ada") reply.params = json(R"({"uid": "12", "name": "Ada"})");
        else reply.refuse(Refusal::NotFound);
    });
    open(MODManagerPopUpView::create(MODManagerPopUpView::Add));
    auto fields = allShown<EditBox>();
    ASSERT_EQ(fields.size(), 2u) << "kingdom and name";
    fields[0]->setText("1");
    auto searchFor = [&](const char* name) {
        fields[1]->setText(name);
        tapPicture("search_target.png");
    };
    auto countAppointed = [&] {
        hurry(5);
        tap({320, 64});
        settle();
        return sent.count("mod.set");
    };
    searchFor("Ada");
    EXPECT_EQ(countAppointed(), 1);
    server.delay = 2;
    searchFor("Ada");
    searchFor("Adam");
    EXPECT_EQ(countAppointed(), 1);
}

TEST_F(SettingsStory, NoKingdomIsShownWithTheModeratorsOfAnother) {
    WorldController::getServerList();
    settle();
    answerWith("mod.search.mod", R"({"result": [{"uid": "12", "name": "Ada"}]})");
    open(MODManagerPopUpView::create(MODManagerPopUpView::List));
    EXPECT_THAT(screen(), Contains(HasSubstr("Ada")));
    refuse("mod.search.mod", Refusal::NotAllowed);
    tapAndWait("Highwater");
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("Ada"))));
}
