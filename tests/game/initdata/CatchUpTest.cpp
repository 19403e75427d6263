/*
 * Checks what the client keeps and what it drops when it fetches the state again during play. The
 * tests change the server's records or give the client something the server knows nothing of, call
 * fetchState(), and compare the models or the screen before and after. Where a PoorLine is in use,
 * the first half shows that nothing is thrown away while no answer comes; after heal() the fetch
 * gets through and the server's word counts again.
 */
#include "game/alliance/AllianceManager.h"
#include "game/buildings/queues/QueueController.h"
#include "game/chat/window/ChatView.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/MailRequests.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/Records.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/world/MapGame.h"

using namespace engine;
using testing::Contains;

namespace {

using CatchUpTest = Story;

TEST_F(CatchUpTest, ForgetsWhatTheServerTellsNoMore) {
    auto* user = server.player()->dictionary("user");
    auto* ends = server.player()->dictionary("effectState");
    auto later = ServerTime::now() + ServerTime::hour;
    ends->set("500001", later);
    user->set("fallInfo", listOf({recordOf({{"uid", edda}, {"fallUpdatetime", later}})}));
    user->set("appointGuardianArr", listOf({recordOf({{"l", 2}, {"appointEndTime", later}})}));
    fetchState();
    EXPECT_GT(player().protectEndTime, 0);
    EXPECT_TRUE(player().fallInfoMap.contains(edda) && player().palaceTimes.contains(2));

    // The entries are removed, not set to zero, so the next fetch simply does not mention them.
    // The client has to take that silence as an end and clear what the first fetch filled.
    ends->remove("500001");
    for (auto* key : {"fallInfo", "appointGuardianArr"}) user->remove(key);
    fetchState();
    EXPECT_EQ(player().protectEndTime, 0);
    EXPECT_TRUE(player().fallInfoMap.empty() && player().palaceTimes.empty());
}

TEST_F(CatchUpTest, MixesNoAllianceWithTheOneBeforeIt) {
    // Without a rank name to begin with, the empty one expected after the change of alliance would
    // prove nothing.
    ASSERT_NE(ownAlliance().rankName5, "");
    alliances().addAnnounceEvent();
    release(server, *ownAlliance(server), ownLord(server));
    admit(server, *allianceOf(server, "al_grove"), ownLord(server));
    fetchState();
    EXPECT_EQ(ownAlliance().name, "Wardens of the Grove");
    EXPECT_EQ(ownAlliance().rankName5, "");
    EXPECT_TRUE(alliances().events.empty());
}

TEST_F(CatchUpTest, KeepsTheConversationThatIsRead) {
    auto say = [&](const char* text, int seqId) {
        // The doubled braces are fmt's escape for the braces of the JSON. The text goes in as it
        // stands, so it must hold no quotes or backslashes.
        deliverPush("push.chat",
                    fmt::format(R"({{"type": 0, "seqId": {}, "senderUid": "100000103", "msg": "{}"}})", seqId, text));
    };
    openFullView(ChatView::create(ChatChannel::Country));
    settle();
    say("The bridge is down", 9001);
    EXPECT_THAT(screen(), Contains("The bridge is down"));
    fetchState();
    // A line said after the fetch shows more than that the old text survived: the open view must
    // still be the one that receives new messages.
    say("Take the ford", 9002);
    EXPECT_THAT(screen(), Contains("The bridge is down"));
    EXPECT_THAT(screen(), Contains("Take the ford"));
}

TEST_F(CatchUpTest, LetsThePlayerWhoIsGreetedSignIn) {
    server.player()->dictionary("user")->set("signIn", 0);
    events().showEnterViewByType("sign_pop");
    pass(0.5f);
    int days = port().signInDay;
    ASSERT_GT(days, 0);
    // The fetch falls between the greeting and the sign-in. It must not upset the count: with 3
    // days before, the sign-in has to make it 4.
    fetchState();
    port().startGetCheckInRwd(false);
    pass(0.5f);
    EXPECT_EQ(port().signInDay, days + 1);
    EXPECT_THAT(screen(), Contains("Day 1"));
}

// Puts a march into the client alone. The server has no record of it, so it disappears as soon as
// fresh data replace the client's marches, which is how the tests tell whether that has happened.
void addMarch(std::string_view uuid, std::string_view owner, int ownerType) {
    double now = mapTime();
    auto* march = recordOf({{"uuid", uuid}, {"o", owner}, {"oType", ownerType}, {"tType", 1}, {"sp", 1}, {"dp", 9}});
    // In milliseconds of map time: begun one second ago and arriving in a minute, so the march is
    // still under way when the tests look for it.
    march->set("st", now - 1000);
    march->set("et", now + 60'000);
    world().initMarchInfo(listOf({march}));
}

TEST_F(CatchUpTest, AMarchStaysWhileThePlayerIsAwayForAMomentOnADeadLine) {
    addMarch("own", "Rowena", Relation::Own);
    auto line = PoorLine::losing(server);
    lookAway(*this, 300);
    pass(0.5f);
    EXPECT_TRUE(world().findMarch("own"));
    EXPECT_GT(queues().getMarchQueueQid("own"), 0);
    line.heal();
    // The order matters: the line must be healed before the connection is dropped, or the fetch
    // that follows would get no answer and the march would rightly stay.
    server.loseConnection();
    fetchState();
    EXPECT_FALSE(world().findMarch("own")) << "the server knows of none";
}

TEST_F(CatchUpTest, MailsThatWereReadOrPulledUpStayUntilTheServerTellsOfThemAgain) {
    for (int mail = 0; mail < 45; ++mail)
        sendMail(server, recordOf({{"type", +MailType::KeyedNotice}, {"title", "Well done"}, {"contents", "All of it"}}));
    fetchState();
    auto* mailbox = open(MailPopUpView::create(MailTab::Personal));
    // The server holds at least 45 mails, more than the 40 asserted below, so pulling up a further
    // page has something to bring. The mails it brings are the ones a careless renewal would lose.
    MailRequests::reloadMailMore(MailList::Mailbox, 20, 20);
    settle();
    auto countRead = [] {
        return std::ranges::count_if(state().mailList,
                                     [](auto& entry) { return !entry.second->hasEntries() && entry.second->isReadContent; });
    };
    auto read = countRead();
    ASSERT_GE(read, 40);
    auto* list = server.player()->array("mails");
    auto line = PoorLine::losingAnswers(server);
    // The client begins to doubt its state, but the answers are lost. Doubt alone must not cost a
    // mail, so the count has to be exactly the same.
    transport().doubtState();
    hurry(1);
    EXPECT_EQ(countRead(), read);

    // The uid is copied into a string of its own, because the record it comes from is removed two
    // lines below.
    std::string deleted = list->dictionary(25)->text("uid");
    ASSERT_TRUE(MailStore::findMail(deleted));
    Mailbox(server).remove(*Mailbox(server).find(deleted));
    line.heal();
    server.loseConnection();
    fetchState();
    EXPECT_FALSE(MailStore::findMail(deleted));
    // Just the deleted mail may be missing: of 40 read before, at least 39 must still have their
    // contents.
    EXPECT_GE(countRead(), read - 1);
    EXPECT_TRUE(mailbox->isRunning());
}

using MapCatchUpTest = MapGame;

TEST_F(MapCatchUpTest, TheArmiesOfOthersStayUntilTheMapHasComeAnew) {
    addMarch("foe", "Baldur", Relation::Other);
    auto line = PoorLine::losingAnswers(server);
    transport().doubtState();
    hurry(1);
    EXPECT_TRUE(world().findMarch("foe"));
    line.heal();
    // Here it is the map's own fetch, not fetchState(), that replaces the marches of others.
    map().refetch();
    settle();
    EXPECT_FALSE(world().findMarch("foe"));
}

TEST_F(MapCatchUpTest, FetchesTheNeighbouringKingdomToo) {
    lookAtTile({600, 0});
    pass(0.5f);
    // Looking at the tile may itself ask for map data. Clearing the record makes the count below
    // cover the requests of the fetch alone.
    sent.clear();
    fetchState();
    EXPECT_GE(sent.count("world.get"), 2);
}

}  // namespace
