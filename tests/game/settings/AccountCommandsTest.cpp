/*
 * Feeds made-up server replies to the commands for logging in, binding accounts and starting a new
 * one, and checks what the player and the sender are told. Most tests go through outcomeOf, which
 * hooks a callback to the command, lets it handle the reply and returns the news and the verdict
 * in the order they came. After that the tests look at the stored ids, the open dialog or the
 * connection. Dialogs and hints need some time to appear, so time is passed before they are read
 * or tapped.
 */
#include "engine/system/Json.h"
#include "engine/system/KeyValueStore.h"
#include "engine/widgets/ScrollView.h"
#include "game/base/LocalController.h"
#include "game/login/LoginCommand.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/settings/accounts/NewACCCommand.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/News.h"
#include "game/texts/Login.h"
#include "game/texts/Scenes.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;

namespace {

struct AccountCommandsTest : RunningGame {
    AccountCommandsTest() { pass(2); }
    ~AccountCommandsTest() override { pass(5); }  // until the last hint has gone

    /// The news of accounts since the last reply, with the verdict where it came.
    Journal::Names takeNews(std::string_view verdict = {}) {
        // Only these names are picked out, so other news that a reply sets off does not disturb
        // the comparison.
        return posted.take({"LoginSucess", "msg_onRelogin", "UserBindOK", "UserBindCancel", "msg_ret_waring_acc", verdict});
    }
    /// What came of a reply: the news, and for the command's sender "succeeded", or "failed" with a `NetResult::Error`.
    std::vector<std::string> outcomeOf(CommandBase* command, const char* reply) {
        std::string verdict;
        command->setCallback(Callback::create(nullptr, [&](Object* result) {
            int error = dynamic_cast<NetResult&>(*result).getErrorCode();
            verdict = error == NetResult::Success ? "succeeded" : fmt::format("failed {}", error);
            // The verdict is entered in the same journal as the news, which lets a test check
            // whether the sender heard before or after them.
            posted.add(verdict, nullptr);
        }));
        Ref<Dictionary> answer = parseJsonDictionary(reply);
        // The replies in the tests leave out the command's name; it is added here so that
        // handleRecieve recognises the answer as its own.
        answer->set("cmd", command->getCommand());
        // Drops what was posted earlier, so the outcome holds only what this reply caused.
        posted.clear();
        EXPECT_TRUE(command->handleRecieve(answer));
        // The callback refers to the local verdict, so the command is cancelled before that string
        // goes out of scope.
        command->cancel();
        return takeNews(verdict);
    }
    static std::vector<std::string> dialog() { return textsOn(front()); }

    static KeyValueStore& store() { return KeyValueStore::shared(); }
};

TEST_F(AccountCommandsTest, WhoIsTurnedAwayIsNotLoggedIn) {
    struct Case {
        const char* reply;
        std::vector<std::string> outcome;
        std::string dialog;
    };
    // A known code is shown as its text and a sentence in any language as it stands, while an
    // unknown code is put into a general sentence. 4 and E100094 both mean a closed account, which
    // gives neither news nor a verdict. A reply without params counts as a lost connection.
    const Case cases[] = {
        {R"({"params": {"errorMessage": "110093"}})", {"failed 6", "msg_onRelogin"}, textFor(Text::deviceCannotLogIn)},
        {R"({"params": {"errorMessage": "The moon is full"}})", {"failed 6", "msg_onRelogin"}, "The moon is full"},
        {R"({"params": {"errorMessage": "月が満ちた"}})", {"failed 6", "msg_onRelogin"}, "月が満ちた"},
        {R"({"params": {"errorMessage": "E999999"}})",
         {"failed 6", "msg_onRelogin"},
         "You can't log in at the moment. Please try again later. If it goes on, tell our support this code: E999999"},
        {R"({"params": {"errorMessage": "7"}})",
         {"failed 6", "msg_onRelogin"},
         "You can't log in at the moment. Please try again later. If it goes on, tell our support this code: 7"},
        {R"({"params": {"errorMessage": "4"}})", {}, textFor(Text::accountIsClosed)},
        {R"({"params": {"errorMessage": "E100094"}})", {}, textFor(Text::accountIsClosed)},
        {R"({})", {"failed 6", "msg_onRelogin"}, textFor(Text::connectionWasLost)},
    };
    for (auto& [reply, outcome, text] : cases) {
        EXPECT_EQ(outcomeOf(make<LoginCommand>(), reply), outcome) << reply;
        pass(0.1f);
        EXPECT_THAT(dialog(), Contains(text)) << reply;
        // Closes this dialog before the next case, which would otherwise read the old text.
        popups().removeAllPopupView();
        pass(0.3f);
    }
    // Both a reply without errorMessage and one that says OK count as a welcome.
    for (auto* welcome : {R"({"params": {}})", R"({"params": {"errorMessage": "OK", "serverVersion": "1.0"}})"})
        EXPECT_THAT(outcomeOf(make<LoginCommand>(), welcome), ElementsAre("succeeded", "LoginSucess"));
}

TEST_F(AccountCommandsTest, AnAccountThatTheServerDoesntKnowIsForgotten) {
    store().set("game_uid", "7");
    store().set("account_uuid", "seven");
    // The sender gets no verdict here; the only result is the call to log in again, with both
    // stored ids erased.
    EXPECT_THAT(outcomeOf(make<LoginCommand>(), R"({"params": {"errorMessage": "E001"}})"), ElementsAre("msg_onRelogin"));
    EXPECT_EQ(store().text("game_uid") + store().text("account_uuid"), "");
}

TEST_F(AccountCommandsTest, OnlyWhatTheServerGrantsIsBound) {
    const PlatformAccount facebook{.facebookId = "fb7", .facebookName = "Anna"}, mail{.mail = "anna@example.com"};
    struct Case {
        const PlatformAccount& account;
        const char* params;
        std::vector<std::string> outcome;
        bool isBound;
    };
    // Only status 0 binds; another status, a missing one or an error code cancels. The granted
    // case has to stay last, because it leaves fb7 in the store, where the cases before it expect
    // nothing.
    const Case cases[] = {
        {facebook, R"({"alreadyBind": "1", "errorCode": "E1"})", {"UserBindCancel", "failed 4"}, false},
        {facebook, R"({"errorCode": "E1"})", {"UserBindCancel", "failed 4"}, false},
        {facebook, R"({"gameUid": "8"})", {"UserBindCancel", "failed 4"}, false},
        {mail, R"({"status": 1})", {"UserBindCancel", "failed 4"}, false},
        {mail, R"({"status": 2})", {"UserBindCancel", "failed 4"}, false},
        {facebook, R"({"status": 0})", {"UserBindOK", "succeeded"}, true},
    };
    for (auto& [account, params, outcome, isBound] : cases) {
        player().bindFlag = false;
        // Doubled braces are how fmt writes single ones, so {"status": 1} becomes {"params":
        // {"status": 1}}.
        EXPECT_EQ(outcomeOf(make<UserBindCommand>(account, BindAction::Bind), fmt::format(R"({{"params": {}}})", params).c_str()),
                  outcome)
            << params;
        EXPECT_EQ(player().bindFlag, isBound) << params;
        EXPECT_EQ(store().text("facebookUserID"), isBound ? "fb7" : "") << params;
    }
}

TEST_F(AccountCommandsTest, ABoundMailBindsNoStrangersFacebook) {
    // A Facebook account is still remembered from elsewhere; binding only a mail address must not
    // store its id.
    OutsideAccount::facebook.keepFresh("fb9", "Eve");
    outcomeOf(make<UserBindCommand>(PlatformAccount{.mail = "anna@example.com"}, BindAction::Bind),
              R"({"params": {"status": 0}})");
    EXPECT_EQ(store().text("facebookUserID"), "");
}

TEST_F(AccountCommandsTest, WhoBindsAnotherLordsAccountIsToldSo) {
    // A gameUid without a status means that the account belongs to another character.
    outcomeOf(make<UserBindCommand>(PlatformAccount{.facebookId = "fb8"}, BindAction::Bind), R"({"params": {"gameUid": "8"}})");
    pass(0.5f);
    // The hint is no dialog, so the whole running scene is searched for it.
    EXPECT_THAT(textsOn(Director::shared().getRunningScene()), Contains("Another lord is bound to that account already."));
}

constexpr auto ofBertram = R"({"params": {"gameUid": "8", "uuid": "eight", "ip": "127.0.0.1", "port": "9934", "zone": "ZEM2",
                                          "gameUserName": "Bertram", "gameUserLevel": "12"}})";

TEST_F(AccountCommandsTest, SwitchesToTheAccountsCharacterWhenThePlayerSaysYesTwice) {
    auto* command = make<UserBindCommand>(PlatformAccount{.facebookId = "fb8"}, BindAction::Switch);
    // The sender hears of success at once, but nothing is stored until the player has answered
    // both questions.
    EXPECT_THAT(outcomeOf(command, ofBertram), ElementsAre("succeeded"));
    EXPECT_EQ(store().text("game_uid"), "");
    for (int question = 0; question < 2; ++question) {
        ASSERT_TRUE(front());
        EXPECT_FALSE(shown<ScrollView>()) << "the whole question is seen";
        tap({208, 429});  // yes
        pass(0.4f);
    }
    EXPECT_EQ(store().text("game_uid"), "8");
    EXPECT_EQ(store().text("facebookUserID"), "fb8");
    EXPECT_EQ(store().integer("account_port"), 9934);
    // After the second yes the connection already points to the other character's port, the 9934
    // that came as text, and is marked as logged out.
    EXPECT_EQ(transport().getPort(), 9934);
    EXPECT_TRUE(transport().getIsLogout());
}

TEST_F(AccountCommandsTest, WhoTapsBesideTheQuestionHasSaidNo) {
    outcomeOf(make<UserBindCommand>(PlatformAccount{.facebookId = "fb8"}, BindAction::Switch), ofBertram);
    pass(0.5f);
    // One tap outside the dialog is enough: it closes the question, no second one follows, and the
    // cancelling is posted.
    tap({20, 40});
    EXPECT_THAT(takeNews(), ElementsAre("UserBindCancel"));
    EXPECT_FALSE(front());
}

TEST_F(AccountCommandsTest, ARefusalNeverReachesTheSenderAsSuccess) {
    const char* refusal = R"({"params": {"errorCode": "E1"}})";
    store().set("game_uid", "7");
    EXPECT_THAT(outcomeOf(make<NewACCCommand>(false, NewACCCommand::Unconfirmed), refusal),
                ElementsAre("msg_ret_waring_acc", "failed 4"));
    // The stored character must survive a refused request for a new account.
    EXPECT_EQ(store().text("game_uid"), "7");
}

TEST_F(AccountCommandsTest, AConfirmedAddressIsRemembered) {
    logInWithoutScene();
    // Set after the log-in, so the 1 below can only come from the push.
    store().set("email_Confirm", 0);
    deliverPush("push.bs");
    EXPECT_EQ(store().integer("email_Confirm"), 1);
    EXPECT_EQ(posted.count(News::accountBound), 1);
}

}  // namespace
