/*
 * Checks how alliance events, battles and sieges turn server replies into readable lines,
 * coordinates and times. Events choose a text by type and fill it with parameters, so the test
 * texts are bare places split by bars that show what landed where. Battles are parsed from JSON
 * text and sieges from a dictionary, and both are parsed repeatedly on one object to show what a
 * later reply keeps and what it clears.
 */
#include "engine/system/Json.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

constexpr auto groups = R"(<Group id="science"><ItemSpec id="750001" name="fields"/></Group>)";
constexpr auto texts =
    "fields=Common Fields\n108577=Quarry\n102211=Food\n"
    "115225={0}|{1}|{2}|{3}\n115226={0}|{1}|{2}\n115227={0}|{1}\nX000155={0}|{1}\n115402={0}|{1}|{2}|{3}\n115401={0}|{1}\n"
    "S000120={0}|{1}|{2}\nS000123={0}|{1}|{2}|{3}\n"
    "115312=Fortress {0}\n115378=Iron mine\n115406=Tower {0}\n115364=Warehouse\n115534=Banner\n";

class AllianceEventInfoTest : public StateTest {
protected:
    TestTables tables{groups, texts};
};

TEST_F(AllianceEventInfoTest, ReadsAsALineThatNamesAPlace) {
    // Rows that leave out x and y expect the position to stay at 0, 0.
    struct Case {
        const char* reply;
        const char* line;
        int x = 0, y = 0;
    };
    // Too few parameters blank the whole line, as in the second row, which lacks the seventh. For
    // t 9 the second parameter picks the building: 14 takes a number, but 7 is outside its range
    // and gives no name; 23 takes coordinates and falls back to the short text when one is
    // negative; 22 is not known, so its coordinates are ignored too.
    const Case cases[] = {
        {R"({"t": 0, "p": ["", "Ada", "1", "30", "40", "ABC", "Bea"]})", "Ada|Quarry|X:30 Y:40|(ABC)Bea", 30, 40},
        {R"({"t": 0, "p": ["", "Ada", "1", "30", "40", "ABC"]})", "|||"},
        {R"({"t": 1, "p": ["", "Ada", "30", "40", "", "Bea"]})", "Ada|X:30 Y:40|Bea", 30, 40},
        {R"({"t": 2, "p": ["", "Ada", "750001"]})", "Ada|Common Fields"},
        {R"({"t": 7})", ""},
        {R"({"t": 9, "p": ["Ada", "14", "3"]})", "Ada|Fortress 3"},
        {R"({"t": 9, "p": ["Ada", "14", "7"]})", "Ada|"},
        {R"({"t": 9, "p": ["Ada", "18", "2"]})", "Ada|Iron mine"},
        {R"({"t": 9, "p": ["Ada", "21"]})", "Ada|Warehouse"},
        {R"({"t": 9, "p": ["Ada", "23", "10", "20"]})", "Ada|Banner|10|20", 10, 20},
        {R"({"t": 9, "p": ["Ada", "23", "-1", "20"]})", "Ada|"},
        {R"({"t": 9, "p": ["Ada", "22", "10", "20"]})", "Ada|"},
        {R"({"t": 10, "p": ["Ada", "20", "5"]})", "Ada|Tower 5"},
        {R"({"t": 12, "p": ["30", "40", "Bea"]})", "30|40|Bea", 30, 40},
        {R"({"t": 15, "p": ["Ada", "30", "40", "Bea"]})", "Ada|30|40|Bea", 30, 40},
        {R"({"t": 16, "p": ["Ada"]})", ""},
    };
    for (auto& [reply, line, x, y] : cases) {
        auto* event = AllianceEventInfo::create();
        event->parse(parseJsonDictionary(reply));
        EXPECT_EQ(event->getContent(), line) << reply;
        EXPECT_EQ(std::pair(event->posX, event->posY), std::pair(x, y)) << reply;
    }
}

// The content is returned without filling in places, so braces typed by a player stay as they are.
TEST_F(AllianceEventInfoTest, AnAnnouncementReadsAsItIs) {
    auto* event = AllianceEventInfo::create();
    event->type = AllianceEventType::Announcement;
    event->content = "Build {0}!";
    EXPECT_EQ(event->getContent(), "Build {0}!");
}

TEST_F(AllianceEventInfoTest, BattlesTellWhoWonWhat) {
    // The attacker's aid in the reply equals this uid, which is what makes getSelfIsAtt true.
    ownAlliance().uid = "ours";
    Ref<AllianceFightInfo> fight = make<AllianceFightInfo>();
    fight->parseInfo(R"({"win": 1, "att": {"name": "Ada", "aid": "ours", "asn": "ABC"}, "def": {"name": "Bea", "kill": 5},
                         "res": [{"t": 3, "v": 1500}, {"v": 20}, {"t": 3, "v": 0}]})");
    // Each resource ends in a comma, the last one too. An entry without t counts as Food here, and
    // one with an amount of 0 is left out.
    EXPECT_EQ(fight->getReward(), "Food:1,500,Food:20,");
    EXPECT_TRUE(fight->getSelfIsAtt());
    EXPECT_EQ(fight->getAttAsn(), "ABC");
    EXPECT_EQ(fight->getDefKill(), 5);

    // Without win the reward reads "0" even though resources are listed, and without an attacker
    // the side falls back to false.
    fight->parseInfo(R"({"res": [{"t": 3, "v": 1500}]})");
    EXPECT_EQ(fight->getReward(), "0");
    EXPECT_FALSE(fight->getSelfIsAtt());

    // Text that does not parse changes nothing. The name still comes from the first reply, as the
    // second named no attacker.
    fight->parseInfo("{broken");
    EXPECT_EQ(fight->getAttackName(), "Ada");
}

TEST_F(AllianceEventInfoTest, ASiegeKeepsItsTimesUntilNewOnesCome) {
    state().setWorldTime(1'000'000, 1);
    Ref<AllianceActivityInfo> siege = make<AllianceActivityInfo>();
    siege->parse(parseJsonDictionary(R"({"siegeST": "5000", "round": "3", "monsterInfo": [{"id": "1"}]})"));
    // This reply names neither siegeST nor round: the start is kept but round falls back to 0. A
    // monsterInfo that is not a list leaves an empty one.
    siege->parse(parseJsonDictionary(R"({"state": "2", "monsterInfo": "none"})"));
    siege->parse(nullptr);
    // 5000 milliseconds are 5 seconds, and the world time's offset of 1 hour adds 3600.
    EXPECT_EQ(siege->siegeST, 5 + 3600);
    EXPECT_EQ(siege->round, 0);
    EXPECT_EQ(siege->state, 2);
    EXPECT_TRUE(siege->getMonsterInfo()->empty());
}

}  // namespace
