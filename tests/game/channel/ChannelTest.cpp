/*
 * Checks both directions between the game and the channel's plug-ins. The wiretap notes the calls
 * in told, sdk decides what the plug-ins answer, and posted, sent and the front pop-up show what
 * the game makes of it. Loading the "user" plug-in logs in at once, so answers to that log-in are
 * set before load().
 */
#include "engine/system/Json.h"
#include "game/channel/Analytics.h"
#include "game/channel/News.h"
#include "game/channel/PluginChannel.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/java/ChannelPlugins.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

class ChannelTest : public RunningGame {
protected:
    ChannelTest() {
        sdk.wiretap = [this](auto& plugin, auto& function, auto& arguments) {
            // The arguments come as a JSON list, of which the last is kept: a call with an order
            // number and a record is noted with the record. The test for an empty list keeps
            // size() - 1 from running below zero.
            auto* list = static_cast<Array*>(parseJson(arguments));
            told.add(plugin + "." + function, list->empty() ? nullptr : list->object(list->size() - 1));
        };
    }

    // May be called again in a test: the new names join those already in the set, and the plug-ins
    // are loaded once more.
    void load(std::initializer_list<std::string> more = {}) {
        sdk.plugins.insert(more);
        channel().loadPlugins();
    }
    static PluginChannel& channel() { return *PluginChannel::getInstance(); }
    static bool isAsked() { return front<YesNoDialog>(); }
    static void payForOffer() { channel().pay("builder", "9020", "68", "Builder"); }

    // Declared before sdk and so destroyed after it, because the wiretap in sdk writes here.
    Journal told;  // each call of a plug-in, with its last argument
    ChannelPlugins sdk;
};

TEST_F(ChannelTest, TheChannelsAccountBecomesThePlayers) {
    load({"user"});
    EXPECT_EQ(state().platformUID, "practice_user");
    EXPECT_EQ(state().platform, "practice");
    EXPECT_TRUE(told.has("push.setTags", R"(["practice"])"));
    EXPECT_TRUE(told.has("adTracking.onLogin", R"({"User_Id": "practice_user"})"));
    logInWithoutScene();
    EXPECT_TRUE(sent.has("login", R"({"pfId": "practice_user", "ext": "ticket of practice_user"})"));
}

TEST_F(ChannelTest, AFailedLogInIsTriedAgainAFewTimes) {
    sdk.loginResult = UserAction::LoginFail;
    load({"user"});
    EXPECT_EQ(told.count("user.login"), 1);
    // One attempt was made by load(). Ten seconds bring two more, which makes three, and then the
    // player is asked instead.
    hurry(10);
    EXPECT_EQ(told.count("user.login"), 3);
    EXPECT_TRUE(told.has("analytics.logError", R"("fail")"));
    EXPECT_TRUE(isAsked());
}

TEST_F(ChannelTest, OnlyAnotherAccountOrNoneEndsTheSession) {
    load({"user"});
    // The plug-in names the same account as before, so no news is posted. The counts below add up
    // over the whole test: 0, 1, 2.
    channel().accountSwitch();
    EXPECT_EQ(posted.count(News::accountChanged), 0);

    sdk.account = "another";
    channel().accountSwitch();
    EXPECT_EQ(state().platformUID, "another");
    EXPECT_EQ(state().platformMessage, "ticket of another");
    EXPECT_EQ(posted.count(News::accountChanged), 1);
    // Without a logout in the plug-in the game has to end the session by itself.
    sdk.unsupported = {"logout"};
    channel().logout();
    EXPECT_EQ(posted.count(News::accountChanged), 2);
}

TEST_F(ChannelTest, TheGameAsksForTheChannelThatCannotAskItself) {
    load();
    channel().Exit();
    channel().logout();
    EXPECT_FALSE(isAsked()) << "there is no account at all";
    EXPECT_EQ(posted.count(News::accountChanged), 0);
    load({"user"});
    channel().Exit();
    EXPECT_EQ(told.count("user.exit"), 1);
    EXPECT_FALSE(isAsked());
    sdk.unsupported = {"exit"};
    channel().Exit();
    EXPECT_TRUE(isAsked());
}

TEST_F(ChannelTest, OnePaymentRunsAtATimeAndIsReportedOnce) {
    // Without a result the payment stays open until report() ends it.
    sdk.payResult.reset();
    load({"payment/7"});
    payForOffer();  // before anybody plays
    logInWithoutScene();
    channel().pay("gold", "unknown pack", "6", "Gold");
    // The one call of four that gets through. The first came before the log-in, the second names a
    // pack that is not on offer, and the last finds this payment still running.
    payForOffer();
    payForOffer();
    EXPECT_EQ(told.count("payment/7.payForProduct"), 1);
    EXPECT_TRUE(told.has("payment/7.payForProduct", R"({"EXT": "9020", "Product_Price": "68", "Role_Id": "100000417"})"));
    // Asking twice yields the same order, and the charge request is reported for the first time
    // only.
    for (int second = 0; second < 2; ++second) EXPECT_EQ(channel().startToPay(), "order 1");
    EXPECT_EQ(told.count("analytics.onChargeRequest"), 1);
    EXPECT_TRUE(told.has("adTracking.trackEvent", R"({"Order_Id": "order 1", "Currency_Amount": "68"})"));

    auto& isBought = state().goldExchangeList.at("9020")->saleBought;
    isBought = true;
    // A cancelled payment takes back the mark on the offer and makes room for the next payment.
    ChannelPlugins::report("payment/7", ChannelPayResult::Cancel);
    EXPECT_FALSE(isBought);
    payForOffer();
    // The price in the plug-in's report, 60, goes to the statistics, not the 68 that was asked.
    ChannelPlugins::report("payment/7", ChannelPayResult::Success, "", R"({"Product_Price": "60"})");
    EXPECT_TRUE(told.has("adTracking.onPay", R"({"Order_Id": "9020", "Currency_Amount": "60"})"));
}

TEST_F(ChannelTest, OfSeveralWaysToPayOneMustBeChosen) {
    load({"payment/7", "payment/92"});
    logInWithoutScene();
    payForOffer();
    // With two ways to pay, pay() alone calls neither plug-in. The choice names the part after the
    // slash.
    channel().payMode("92");
    EXPECT_EQ(told.count("payment/7.payForProduct"), 0);
    EXPECT_EQ(told.count("payment/92.payForProduct"), 1);
    EXPECT_EQ(channel().startToPay(), "");
}

TEST_F(ChannelTest, StatisticsHearWhatTheyCanTake) {
    load();
    auto* analytics = Analytics::getInstance();
    auto& item = toolOf(77);
    item.price = 12.6f;
    item.type = 3;
    // A price of 0 stands for the item's own: 12.6 is rounded to 13, not multiplied by the count
    // of 2, and the item's type 3 is reported. With the price of 40 below, the given "cd" is the
    // type.
    analytics->onPurchase("77", "2", 0, "cd");
    EXPECT_TRUE(told.has("analytics.onPurchase", R"({"Item_Type": "3", "Item_Count": "2", "Virtual_Currency": "13"})"));
    analytics->onPurchase("77", "1", 40, "cd");
    EXPECT_TRUE(told.has("analytics.onPurchase", R"({"Item_Type": "cd", "Virtual_Currency": "40"})"));
    sdk.unsupported = {"setAccount"};
    analytics->setAccount();
    EXPECT_EQ(told.count("analytics.setAccount"), 0);
}

}  // namespace
