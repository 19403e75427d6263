/*
 * Checks how rallies, marches and the troops in them are read from server replies. A team parses
 * its members, its battle type and the building that is fought for, and the tests compare its
 * getters with each reply. The team is one fixture object that is parsed several times, so what an
 * earlier reply left behind matters. Times are read under a world clock with an offset of one
 * hour.
 */
#include "engine/system/Json.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

class AllianceMemberInfoTest : public StateTest {
protected:
    AllianceMemberInfoTest() { state().setWorldTime(1'000'000, 1); }

    TestTables tables{"", "rp500097=Monster\n115357=Tower\n115534=Banner\n"};
    Ref<AllianceTeamInfo> team = make<AllianceTeamInfo>();
};

TEST_F(AllianceMemberInfoTest, TroopsShowSomebodyWhateverIsMissing) {
    Ref<YuanJunInfo> troop = make<YuanJunInfo>();
    troop->parseInfo(
        parseJsonDictionary(R"({"uid": "MonsterUid", "name": "x", "arrivalTime": "0", "startTime": "1500", "soldiers": 5})"));
    // The uid MonsterUid outranks the name in the reply, so "x" is never shown.
    EXPECT_EQ(troop->getName(), "Monster");
    EXPECT_EQ(troop->getTeamPic(), "g044_team.png");
    // A time of 0 stays 0 and gets no offset, so it can still mean that there is none; 1500
    // milliseconds become 1 second plus 3600.
    EXPECT_EQ(troop->getArrivalTime(), 0);
    EXPECT_EQ(troop->getStartTime(), 1 + 3600);
    // The 5 is no list, but the getter must still return an empty one, which the next line
    // dereferences.
    ASSERT_TRUE(troop->getSoldiers());
    EXPECT_TRUE(troop->getSoldiers()->empty());
    EXPECT_TRUE(troop->getCanUse());
}

TEST_F(AllianceMemberInfoTest, TellsRalliesFromMarchesAndOursFromTheirs) {
    // Without monsters a teamId makes a rally and mySide tells whose it is. With monsters only
    // their count matters: 1 is an enemy march despite the teamId, 5 an enemy rally without one,
    // and mySide is ignored.
    const std::pair<const char*, AllianceTeamInfo::Battle> cases[] = {
        {R"({"mySide": "1"})", AllianceTeamInfo::OwnMarch},
        {R"({"mySide": "2"})", AllianceTeamInfo::EnemyMarch},
        {R"({"mySide": "1", "teamId": "t"})", AllianceTeamInfo::OwnRally},
        {R"({"mySide": "2", "teamId": "t"})", AllianceTeamInfo::EnemyRally},
        {R"({"mySide": "1", "teamId": "t", "monsterCount": "1"})", AllianceTeamInfo::EnemyMarch},
        {R"({"mySide": "1", "monsterCount": "5"})", AllianceTeamInfo::EnemyRally},
    };
    for (auto& [reply, battle] : cases) {
        team->parseInfo(parseJsonDictionary(reply));
        EXPECT_EQ(team->getBattleType(), battle) << reply;
    }
}

TEST_F(AllianceMemberInfoTest, KnowsItsLeaderAndTheRoomThatIsLeft) {
    // "nobody" is no record and is skipped, so "b" moves up to index 1, where it leads because its
    // uid equals attackUid. The room left is 1000 - 300 = 700. reinforce should be a list, so a
    // single record yields none.
    team->parseInfo(parseJsonDictionary(R"({"attackUid": "b", "currSoldiers": "300", "maxSoldiers": "1000",
        "member": [{"uid": "a"}, "nobody", {"uid": "b"}], "reinforce": {"uid": "c"}})"));
    ASSERT_EQ(team->getMember().size(), 2u);
    EXPECT_FALSE(team->getMember()[0]->getIsLeader());
    EXPECT_TRUE(team->getMember()[1]->getIsLeader());
    EXPECT_EQ(team->getMember()[0]->getTeamSoldier(), 700);
    EXPECT_TRUE(team->getReinforce().empty());
}

TEST_F(AllianceMemberInfoTest, DescribesTheBuildingThatIsFoughtFor) {
    team->parseInfo(parseJsonDictionary(
        R"({"territoryFight": "1", "building": "flag", "territory": {"stat": "2", "updateTime": "5000", "allianceAbbr": "ABC"}})"));
    EXPECT_EQ(team->getTerritoryName(), "Banner");
    EXPECT_EQ(team->getTerritoryStat(), 2);
    // Unlike the troops' times, this one gets no hour added: 5000 milliseconds are just 5.
    EXPECT_EQ(team->getTerritoryCrashTime(), 5);
    EXPECT_EQ(team->getTerritoryLevel(), 1);

    // The reply still speaks of a territory fight but brings no territory, so the abbreviation
    // from before is kept.
    team->parseInfo(parseJsonDictionary(R"({"territoryFight": "2"})"));
    EXPECT_EQ(team->getTerritoryFlag(), "2");
    EXPECT_EQ(team->getTerritoryAlAbbr(), "ABC");

    // Without territoryFight everything about the building is cleared, and the stat becomes -1,
    // not 0. The attacker named no icon and gets the default flag.
    team->parseInfo(parseJsonDictionary(R"({"targetAIcon": "lion"})"));
    EXPECT_EQ(team->getTerritoryFlag() + team->getTerritoryName() + team->getTerritoryAlAbbr(), "");
    EXPECT_EQ(team->getTerritoryStat(), -1);
    EXPECT_EQ(team->getTargetAlliancePic(), "lion.png");
    EXPECT_EQ(team->getAttAlliancePic(), "Allance_flay.png");
}

}  // namespace
