/*
 * Tests the invitations of friends, partly by tapping through the views and partly by sending the
 * commands directly. The fixture gives each test its own social networks beside the played game.
 * An answer is lost in a fixed order: the delay is raised, the request goes out, and the
 * connection is cut before the answer can come.
 */
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/channel/News.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/settings/invitations/InviteCommands.h"
#include "game/unopened/settings/invitations/InviteForGiftView.h"
#include "game/unopened/settings/invitations/InvitePopups.h"
#include "host/java/Class.h"
#include "host/java/SocialNetworks.h"
#include "host/server/Refusal.h"
#include "tests/game/app/Story.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

class UnopenedInvitations : public Story {
protected:
    SocialNetworks networks;
};

TEST_F(UnopenedInvitations, ThreeFriendsAreWorthTwoRewards) {
    auto gold = player().gold;
    open(InviteForGiftView::create());
    for (int i = 0; i < 3; ++i) {
        tapText("Claim");
        hurry(5);
    }
    // Three claims are tapped, but only two of them reach the server, and the rewards make 300
    // gold in all.
    EXPECT_EQ(sent.count("invite.reward"), 2);
    EXPECT_EQ(player().gold, gold + 300);
}

TEST_F(UnopenedInvitations, FriendsWhoPlayAreListed) {
    state().inviteSwitch = false;
    open(InviteForGiftView::create());
    tap(Vec2{170, 914});
    pass(6);  // the network may still say who else could be invited
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Sam Neighbour", "Kim Cousin"}));
}

TEST_F(UnopenedInvitations, OnlyTheInvitationsThatTheServerNamesAreListed) {
    KeyValueStore::shared().set("appRequestFriends",
                                R"([{"from": {"id": "12", "name": "Sam"}}, {"from": {"id": "123", "name": "Kim"}}])");
    // The server names 123 and 7. Of the stored invitations only Kim's has one of these ids. Sam's
    // is 12, which is the beginning of 123, so looking for his id as a piece of the text would
    // wrongly list him.
    answerWith("fbId.confirm", R"({"unknown": "[123; 7]"})");
    open(InviteForGiftView::create());
    tapText("Invitations");
    KeyValueStore::shared().set("facebookUserID", "900100200");
    tapText("Facebook");
    for (int time = 0; time < 2; ++time) post(News::askingFriendsCame);  // the network may say so again before the server answers
    pass(1);
    EXPECT_THAT(screen(), Contains("Kim"));
    EXPECT_THAT(screen(), Not(Contains("Sam")));

    server.delay = 5;
    tapText("Accept");
    // The delay is taken back at once, so that it holds for this one answer and not for those
    // after the connection is lost.
    server.delay = 0;
    server.loseConnection();
    hurry(1);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::invitationIsInvalid)))) << "only its answer was lost";
}

TEST_F(UnopenedInvitations, AnInvitationIsSharedOnTheGamesPage) {
    std::string opened;
    java::Class activity{"org/jor/Qo/Qo"};
    // Catches the address instead of opening it, so that the test can read where the invitation
    // would be shared.
    activity.method("downloadApk", [&](std::string address) { opened = address; });
    openPopup(InvitationMethodView::create("A1B2C3"));
    pass(1);
    tapText("Share");
    EXPECT_THAT(opened, HasSubstr("twitter"));
}

TEST_F(UnopenedInvitations, WhoseAnswerIsLostLooksForItHimself) {
    server.delay = 5;
    sendAndWait(new InviteAcceptCommand("SAM7"));
    pass(0.2f);
    server.delay = 0;
    server.loseConnection();
    auto isTold = [] {
        return std::ranges::count(screen(), "No answer has come. Please see whether your order was carried out.") > 0;
    };
    // The words come only once the game has stopped waiting, so the test watches for them instead
    // of looking once.
    EXPECT_TRUE(passUntil(isTold, 20));
}

TEST_F(UnopenedInvitations, ARefusalIsNoSuccess) {
    // The flag tells whether the refusal is also shown to the player, which holds for the reward
    // alone.
    const std::pair<CommandBase*, bool> commands[] = {{new InviteAcceptCommand("code"), false},
                                                      {new InviteFBIdAcceptCommand("fb7"), false},
                                                      {new InviteRewardCommand(5), true}};
    for (auto [command, saysWhy] : commands) {
        auto name = command->getCommand();
        refuse(name, Refusal::NotAllowed);
        EXPECT_FALSE(ask(command)->isSuccess()) << name;
        pass(0.3f);
        // The flag compares as 0 or 1, so the reason must be on the screen exactly once for the
        // reward and not at all for the two acceptances.
        EXPECT_EQ(std::ranges::count(screen(), textFor(Refusal::NotAllowed)), saysWhy) << name;
    }
}

}  // namespace
