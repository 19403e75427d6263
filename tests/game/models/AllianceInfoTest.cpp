/*
 * Checks how the player's own alliance takes in server replies, keeps its fortresses, picks its
 * flag and is cleared on leaving. The fixture refers to the shared object from ownAlliance(), so
 * replies given through update and news given to AllianceManager change the same fields. Several
 * tests send two replies in a row, because the point is what the second one leaves alone.
 */
#include "engine/system/Json.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "tests/game/app/Journal.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

constexpr auto groups = R"(<Group id="alliance"><ItemSpec id="alliance_level" name="band;league" icon="flag_1;flag_2"/></Group>)";

class AllianceInfoTest : public StateTest {
protected:
    AllianceInfoTest() { state().setWorldTime(1'000'000, 1); }

    void update(const char* reply) { own.updateAllianceInfo(parseJsonDictionary(reply)); }

    TestTables tables{groups, "band=Band\nleague=League\n115312=Fortress {0}\n"};
    AllianceInfo& own = ownAlliance();
};

TEST_F(AllianceInfoTest, AReplyChangesWhatItNames) {
    // Times come in milliseconds: 999 is less than a second and becomes 0 without an offset, while
    // 1000 becomes 1 plus the hour of 3600. Any prompt other than 0 counts as set, as the 3 shows.
    update(R"({"uid": "a", "alliancename": "Lions", "fightpower": 5.5E9, "rallyPoint": "7", "prompt": "3", "rankfive": "King",
               "donateCDTime": "999", "jointime": "1000"})");
    EXPECT_EQ(own.fightpower, 5'500'000'000);
    EXPECT_EQ(own.donateCDTime, 0);
    EXPECT_EQ(own.joinTime, 1 + 3600);
    EXPECT_EQ(own.rallyPoint, 7);
    EXPECT_TRUE(own.prompt);
    auto created = own.createTime;
    EXPECT_GE(created, 1'000'000);

    // Not every missing field is kept: names and createTime survive, even though the uid changes,
    // but rallyPoint falls back to 0.
    update(R"({"uid": "b", "prompt": "0"})");
    EXPECT_EQ(own.uid, "b");
    EXPECT_EQ(own.name, "Lions");
    EXPECT_EQ(own.rankName5, "King");
    EXPECT_EQ(own.rallyPoint, 0);
    EXPECT_FALSE(own.prompt);
    EXPECT_EQ(own.createTime, created);
}

TEST_F(AllianceInfoTest, KeepsFortressesByNumber) {
    // Fortresses are keyed by count. Number 2 has no uid and is dropped, as is the entry that is
    // no record, so 1 and 3 remain.
    update(
        R"({"territory": [{"uid": "f1", "count": "1", "name": "Home"}, {"count": "2"}, {"uid": "f3", "count": "3"}, "none"]})");
    // The second list is merged into the first: 3 is replaced and 1 stays. The empty name gives
    // way to one made from the number.
    update(R"({"territory": [{"uid": "f9", "count": "3", "name": ""}]})");
    ASSERT_EQ(own.territory.size(), 2u);
    EXPECT_EQ(own.territory[1].name, "Home");
    EXPECT_EQ(own.territory[3].uid, "f9");
    EXPECT_EQ(own.territory[3].name, "Fortress 3");
}

TEST_F(AllianceInfoTest, TellsWhenItsGroundOrItsLevelChange) {
    auto hear = [](const char* news) { AllianceManager::takeNews(parseJsonDictionary(news)); };
    Newsreader posted;
    hear(R"({"allianceLevel": "1"})");
    EXPECT_EQ(posted.count(News::allianceGrew), 0);
    // Both the level and the number of territories change here, yet allianceGrew is posted once.
    hear(R"({"allianceLevel": "2", "territoryNum": "3"})");
    EXPECT_EQ(posted.count(News::allianceGrew), 1);
    EXPECT_EQ(own.allianceLevel, 2);
}

TEST_F(AllianceInfoTest, TheFlagGrowsWithTheLevelUnlessOneWasChosen) {
    // The table lists two icons, for levels 1 and 2; a level on either side of them gets the
    // default flag.
    const std::pair<int, const char*> cases[] = {
        {0, "Allance_flay.png"}, {1, "flag_1.png"}, {2, "flag_2.png"}, {3, "Allance_flay.png"}};
    for (auto& [level, icon] : cases) {
        own.allianceLevel = level;
        EXPECT_EQ(own.getAllianceIcon(), icon) << level;
    }
    // The level is still 3, so the chosen icon outranks the default as well.
    own.icon = "lion";
    EXPECT_EQ(own.getAllianceIcon(), "lion.png");
}

TEST_F(AllianceInfoTest, WhoLeavesKeepsNothingOfIt) {
    update(
        R"({"uid": "a", "alliancename": "Lions", "fightpower": "7", "maxMember": "50", "territory": [{"uid": "f", "count": "1"}]})");
    own.reset();
    EXPECT_EQ(own.uid + own.name, "");
    EXPECT_EQ(own.fightpower + own.maxMember + own.createTime, 0);
    EXPECT_TRUE(own.territory.empty());
    // Cleared does not mean zero for these three: applied goes back to true, recruit to 1 and
    // serverId to -1.
    EXPECT_TRUE(own.applied);
    EXPECT_EQ(own.recruit, 1);
    EXPECT_EQ(own.serverId, -1);
}

}  // namespace
