/*
 * Checks how buildings are filled from the table and the server, when they open and what the city
 * controller reports about them. Table data, server data and copies each keep some fields and
 * reset others, and the tests pin down which. The unlocking and controller tests put buildings
 * into the shared state maps through place, because those checks look up other buildings there.
 */
#include "engine/system/Json.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

class BuildingInfoTest : public StateTest {
protected:
    // The key is the type with a three-digit number behind it, so each type has one building here
    // and placing it again overwrites that one. The returned reference lets a test set further
    // fields on the stored building.
    static FunBuildInfo& place(std::map<int, FunBuildInfo>& buildings, int type, int level, int state = BuildingState::Idle) {
        auto& building = buildings[type * 1000 + 1];
        building.type = type;
        building.level = level;
        building.state = state;
        return building;
    }
};

TEST_F(BuildingInfoTest, TheTableTellsWhatEachLevelAddsAndResetsWhatIsGoingOn) {
    FunBuildInfo building;
    building.level = 4;
    building.workEndTime = 100;
    building.uuid = "b1";
    building.SetInfoFromXml(parseJsonDictionary(R"({"id": "401000", "power": "10;25;20", "pic_order": "a;b"})"));
    EXPECT_EQ(building.type, BuildingType::Barracks);
    // The table holds totals, and each level stores what it adds: 10, then 25 - 10 = 15. The fall
    // from 25 to 20 counts as 0, not -5.
    EXPECT_EQ(building.powerByLevel, (std::map<int, int64_t>{{1, 10}, {2, 15}, {3, 0}}));
    EXPECT_EQ(building.picOrder, (std::vector<std::string>{"a", "b"}));
    // Reading the table again drops the level and running work but keeps the uuid, so server data
    // must be applied after it.
    EXPECT_EQ(building.level, 0);
    EXPECT_EQ(building.workEndTime, 0);
    EXPECT_EQ(building.uuid, "b1");
}

TEST_F(BuildingInfoTest, AReplyTellsItsWorkAndItsOutput) {
    state().setWorldTime(1'000'000, 8);
    FunBuildInfo building;
    building.SetInfoFromServer(
        parseJsonDictionary(R"({"level": "2", "updateTime": "1000000", "para1": "120", "para2": "1.5", "para4": "2.5"})"));
    // 1,000,000 milliseconds are 1000 seconds, and the offset of 8 hours is added. Times the reply
    // leaves out stay 0 without an offset.
    EXPECT_EQ(building.workEndTime, 1000 + 8 * 3600);
    EXPECT_EQ(building.artifactStart, 0);
    EXPECT_EQ(building.effectTime, 0);
    // para4 is read into its own field even though the list of paras stops before the missing
    // para3.
    EXPECT_EQ(building.para4, 2.5f);
    EXPECT_EQ(building.paras, (std::map<int, std::string>{{1, "120"}, {2, "1.5"}}));  // up to the first that is missing
}

TEST_F(BuildingInfoTest, ACopyLeavesTheVillageBehind) {
    FunBuildInfo village;
    village.level = 5;
    village.paras[1] = "9";
    village.icon = "icon";
    village.worldPointId = 77;
    // Passing a pointer picks the constructor that takes over only some of the fields; copying the
    // object itself would be a different call.
    FunBuildInfo copy(&village);
    EXPECT_EQ(copy.level, 5);
    EXPECT_EQ(copy.paras, village.paras);
    EXPECT_EQ(copy.icon, "");
    EXPECT_EQ(copy.worldPointId, 0);
}

TEST_F(BuildingInfoTest, IsOpenOnceWhatItNeedsCanBeUsed) {
    // An upgrading building still counts with its present level, but one under construction or
    // with a pending update does not.
    place(state().imperialInfo, BuildingType::Barracks, 5, BuildingState::Upgrading);
    place(state().imperialInfo, BuildingType::Wall, 5, BuildingState::Constructing);
    place(state().imperialInfo, BuildingType::Research, 5).pendingUpdate = 1;
    place(state().dragonBuildings, 451000, 3);
    struct Case {
        int type;
        const char* needs;
        bool isOpen;
    };
    // An empty list is open at once, otherwise every need must be met. The dragon building 451000
    // counts for type 450000 but not for the armoury, even at the level asked for.
    const Case cases[] = {
        {BuildingType::Armoury, "", true},          {BuildingType::Armoury, "401000;5", true},
        {BuildingType::Armoury, "401000;6", false}, {BuildingType::Armoury, "401000;5|402000;1", false},
        {BuildingType::Armoury, "411000;1", false}, {BuildingType::Armoury, "451000;3", false},
        {450000, "451000;3|401000;1", true},
    };
    for (auto& [type, needs, isOpen] : cases) {
        FunBuildInfo building;
        building.type = type;
        building.building = needs;
        EXPECT_EQ(building.isUnLock(), isOpen) << type << " " << needs;
    }
}

TEST_F(BuildingInfoTest, SaysWhatALevelBrings) {
    TestTables tables("", "A=First\nB=Holds {0} of {1}\n");
    FunBuildInfo building;
    // Bars separate the entries, and the first is only a caption. Each other entry has its levels
    // before the semicolon, then the text's key and the values to fill in. Level 5 matches none
    // and gets an empty text.
    building.information = "caption;caption|3,3;A|4,4;B,1500,2000000";
    EXPECT_EQ(building.getInfomationByLv(3), "First");
    EXPECT_EQ(building.getInfomationByLv(4), "Holds 1,500 of 2,000,000");
    EXPECT_EQ(building.getInfomationByLv(5), "");
}

TEST_F(BuildingInfoTest, TheControllerFindsTheHighestThatIsNotOutOfDate) {
    // With no buildings the two lookups differ: the main city's level is 0, but the highest level
    // of a type is -1.
    EXPECT_EQ(city().getMainCityLv(), 0);
    EXPECT_EQ(city().getMaxLvByType(BuildingType::Barracks), -1);
    // A pending update hides the castle from getMaxLvByType, while getMainCityLv still reports 9.
    place(state().imperialInfo, BuildingType::Main, 9).pendingUpdate = 1;
    place(state().imperialInfo, BuildingType::Barracks, 4);
    EXPECT_EQ(city().getMainCityLv(), 9);
    EXPECT_EQ(city().getMaxLvByType(BuildingType::Main), -1);
    EXPECT_EQ(city().getMaxLvByType(BuildingType::Barracks), 4);
}

}  // namespace
