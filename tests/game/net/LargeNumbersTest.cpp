/*
 * Large and extreme numbers are sent through the game to see that times, counts and names survive
 * them. LargeNumbersTest plays on with a server that sends large numbers as doubles, and mostly
 * compares what the client shows or keeps with the server's records. LargestNumbersTest logs in
 * without a scene and puts the limits of int and int64_t into items, research, mail and a siege.
 */
#include "game/app/News.h"
#include "game/chat/ChatController.h"
#include "game/common/Bonuses.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/research/ScienceCommands.h"
#include "game/research/ScienceController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/HospitalCommands.h"
#include "game/world/WorldController.h"
#include "host/server/Delivery.h"
#include "host/server/player/User.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"
#include "host/server/ServerTime.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/Queues.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;
using testing::Contains, testing::HasSubstr;

namespace {

/// A game whose server sends its large numbers as doubles, from the log-in on.
class LargeNumbersTest : public Agreeing<Story> {
protected:
    LargeNumbersTest() : Agreeing(nobody) { logIn(); }

private:
    // Members are made before the constructor's body runs, so this is in force by the time logIn()
    // is called there.
    LargeNumbersAsDoubles doubles;
};

TEST_F(LargeNumbersTest, TheDayGoesOnAfterTheLogIn) {
    pass(1.1f);
    EXPECT_EQ(posted.count(News::dayChanged), 0);
}

TEST_F(LargeNumbersTest, AlliesShortenWorkAndDoNotEndIt) {
    constexpr int wall = 3;
    double end = queueOf(QueueType::Building).updateTime;
    tapRoom(wall);
    tapText("Ask allies");
    skip(11);
    // The help takes exactly 120 off the end. An end that was misread could look past, and the
    // client would then send queue.finish.
    EXPECT_EQ(queueOf(QueueType::Building).updateTime, end - 120);
    EXPECT_EQ(sent.count("queue.finish"), 0);
}

TEST_F(LargeNumbersTest, HealingAndAllianceResearchTakeTheirTime) {
    constexpr int food = 750001, minutes = 50;
    // The healing that is already in the queue has to go before the 22 wounded can be treated.
    queues().startCancelQueue(queueOf(QueueType::Healing).qid);
    settle();
    deliver(new TreatStartCommand({{"107101", 22}}, false));
    EXPECT_EQ(secondsLeft(QueueType::Healing), army().getTreatTime(22, *army().findWounded("107101")));

    takeRank(server, AllianceRank::Officer);
    // The record is changed at the server first and then fetched with ScienceDataInitCommand, so
    // that the client starts the research from the same state.
    update(*ownAlliance(server)->dictionary("science")->dictionary(food), *recordOf({{"star", 5}, {"currentPro", 400}}));
    deliver(new ScienceDataInitCommand);
    ASSERT_TRUE(academy().startResearchAllSc(food));
    settle();
    EXPECT_EQ(academy().findResearchingAlSc(), food);
    skip(minutes * 60);
    EXPECT_EQ(academy().findResearchingAlSc(), 0);
}

TEST_F(LargeNumbersTest, ABoostLastsAsLongAsItsItemSays) {
    constexpr int dayOfAttack = 200612, forADay = 500201, attackKind = 2;
    // The server makes the item and its uuid, and the client is given the same one, so that both
    // mean one item when it is used.
    tools().addTool(dayOfAttack, 1, ServerCity(server).addItem(dayOfAttack, 1).text("uuid"));
    ASSERT_TRUE(tools().useTool(dayOfAttack));
    settle();
    // The server keeps the end under the effect's number, the client under the item's kind; both
    // must hold the same value.
    auto end = server.player()->dictionary("effectState")->integer64(std::to_string(forADay));
    EXPECT_EQ(tools().m_statusItems.at(attackKind)->integer64("endTime"), end);
}

TEST_F(LargeNumbersTest, TheMapKnowsItsTilesByTheTimeOfTheirRequest) {
    tapText("World");
    EXPECT_TRUE(passUntil([] { return world().hasFirstTiles && world().getisAsyEnd(); }));
}

TEST_F(LargeNumbersTest, ASilencedPlayerReadsForHowLong) {
    // The 30 minutes are a margin: shortly after, one day and a little under 30 minutes are left,
    // which still reads "1d 00:".
    auto until = ServerTime::now() + ServerTime::day + 30 * ServerTime::minute;
    recordAt(server.world("chat"), "bans").set(rowena, recordOf({{"banTime", until}, {"banGmName", "Warden"}}));
    chat().sendCountryChat("Hi", ChatChannel::Country);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(HasSubstr("Time left: 1d 00:")));
}

TEST_F(LargeNumbersTest, WordsThatLookLikeNumbersStayAsTheyAre) {
    // Taken for numbers, "1E5" would become 100000, "3E2" 300, and the message "12.50" would lose
    // its last zero.
    userOf(server).set("name", "1E5");
    ownAlliance(server)->set("abbr", "3E2");
    // This brings the names just changed at the server to the client.
    transport().doubtState();
    pass(3);
    chat().sendCountryChat("12.50", ChatChannel::Country);
    pass(0.5f);
    auto& line = chat().m_countryMsgs.front();
    EXPECT_EQ(std::tie(player().name, ownAlliance().abbr, line.name, line.asn, line.msg),
              std::tuple("1E5", "3E2", "1E5", "3E2", "12.50"));
}

struct LargestNumbersTest : RunningGame {
    LargestNumbersTest() { logInWithoutScene(); }
};

TEST_F(LargestNumbersTest, OfItemsCountAsManyAsCanBeCounted) {
    constexpr int ingot = 201010, qualities = 10;
    // Ten stacks of INT_MAX add up to 21,474,836,470, which does not fit an int, so the sum has to
    // stop at INT_MAX.
    for (int id = ingot; id < ingot + qualities; ++id) toolOf(id).setCNT(INT_MAX);
    EXPECT_EQ(tools().getMateCntByType(ingot), INT_MAX);
}

TEST_F(LargestNumbersTest, OfResearchAreTakenForNone) {
    constexpr int masonry = 703100;
    int64_t defence = state().cityDefValue;
    // Either limit may leave the defence as it is or lower it, but must not raise it, also not by
    // wrapping round.
    for (int64_t value : {INT64_MIN, INT64_MAX})
        academy().retFinishScience(
            recordOf({{"itemId", masonry}, {"para1", int(Effect::CityDefence)}, {"para2", std::to_string(value)}}));
    EXPECT_LE(state().cityDefValue, defence);
}

TEST_F(LargestNumbersTest, OfMailTabsNameNone) {
    auto* request = new CommandBase("mail.delete.batch");
    request->putParam("types", std::to_string(INT64_MAX));
    EXPECT_TRUE(ask(request)->isSuccess());
}

TEST_F(LargestNumbersTest, OfWavesEndASiege) {
    auto& siege = server.kept("siege");
    int64_t over = ServerTime::now();
    // The siege has just ended in round INT_MAX, so counting one round further would overflow. It
    // must still reach its standing.
    update(siege, *recordOf({{"siegeST", over - 1}, {"siegeET", over}, {"rewardTime", over + 1000}, {"round", INT_MAX}}));
    server.catchUp();
    EXPECT_TRUE(siege.has("standing"));
}

}  // namespace
