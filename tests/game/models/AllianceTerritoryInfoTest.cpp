/*
 * Checks how an alliance building gets its name, the weighted total of its stored resources and
 * its resource flag from server replies. All three are worked out in parseInfo, so each test
 * parses a reply and then reads the fields. Where one building is parsed again, the later reply
 * must replace the earlier result.
 */
#include "engine/system/Json.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

class AllianceTerritoryInfoTest : public StateTest {
protected:
    TestTables tables{"",
                      "115312=Fortress {0}\n115376=Farm\n115377=Sawmill\n115378=Iron mine\n115406=Tower {0}\n115364=Warehouse\n"};
    Ref<AllianceTerritoryInfo> building = make<AllianceTerritoryInfo>();
};

TEST_F(AllianceTerritoryInfoTest, HasANameEvenIfNobodyGaveOne) {
    // A given name wins, and a missing count is taken as 1. A resType of 7 has no mine to name, so
    // the name stays empty.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"type": "14", "count": "3"})", "Fortress 3"},
        {R"({"type": "14"})", "Fortress 1"},
        {R"({"type": "14", "name": "Home", "count": "3"})", "Home"},
        {R"({"type": "18", "resType": "2"})", "Iron mine"},
        {R"({"type": "18", "resType": "7"})", ""},
        {R"({"type": "20", "count": "2"})", "Tower 2"},
        {R"({"type": "21"})", "Warehouse"},
        {R"({"type": "23"})", ""},
    };
    for (auto& [reply, name] : cases) {
        // A fresh building hides the fixture's one, so that a name from an earlier row cannot
        // carry over.
        Ref<AllianceTerritoryInfo> building = make<AllianceTerritoryInfo>();
        building->parseInfo(parseJsonDictionary(reply));
        EXPECT_EQ(building->name, name) << reply;
    }
}

TEST_F(AllianceTerritoryInfoTest, WeighsWhatMembersHaveStored) {
    state().resourcesWeightK1 = 2;
    state().resourcesWeightK3 = 100;
    building->parseInfo(parseJsonDictionary(
        R"({"resourceList": [{"uid": "a", "wood": "10", "iron": "100000000"}, {"wood": "5"}, {"uid": "b", "wood": "1"}]})"));
    // Iron gives 100,000,000 * 100 and wood (10 + 1) * 2 = 22. The entry without a uid is skipped,
    // as its 5 wood would have added 10. The sum needs 64 bits.
    EXPECT_EQ(building->resourceTotal, 10'000'000'022);
    building->parseInfo(parseJsonDictionary(R"({"resourceList": "none"})"));
    EXPECT_EQ(building->resourceTotal, 0);
}

TEST_F(AllianceTerritoryInfoTest, OnlyABannerYieldsAResource) {
    // Both the type and a resType other than 0 are needed. The first row sets the flag on the
    // shared building, so the next ones also show that it is taken back.
    const std::pair<const char*, bool> cases[] = {
        {R"({"type": "23", "resType": "2"})", true},
        {R"({"type": "23", "resType": "0"})", false},
        {R"({"type": "18", "resType": "2"})", false},
    };
    for (auto& [reply, yields] : cases) {
        building->parseInfo(parseJsonDictionary(reply));
        EXPECT_EQ(building->resFlag, yields) << reply;
    }
}

}  // namespace
