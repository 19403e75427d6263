/*
 * Checks how CrazyParam reads the items a workshop can make, from a small table written to a
 * temporary folder. The fixture points the shared file search at that folder and restores it
 * afterwards. The tests go from a building type to its items and their costs, and from a
 * building's level to the items unlocked next.
 */
#include "engine/system/Files.h"
#include "game/base/LocalController.h"
#include "game/castle/CrazyParam.h"
#include "tests/game/StateTest.h"

#include <filesystem>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// With a small table of what workshops make.
struct CrazyParamTest : StateTest {
    // The table holds the odd costs on purpose: a third number in a part, an index far too high, a
    // part without an amount, an empty text and no cost at all.
    CrazyParamTest() {
        writeFile(folder / "table/magicItem.json", R"([
            {"ItemID": 1, "BuildingID": 403000, "UnlockLv": 1, "CostTime": 60, "Itemtype": 2, "Cost": "0-10;4-25-1"},
            {"ItemID": 2, "BuildingID": 403000, "UnlockLv": 5, "Cost": ""},
            {"ItemID": 9, "BuildingID": 404000, "UnlockLv": 2, "Cost": "99-5;3"},
            {"ItemID": 3, "BuildingID": 403000, "UnlockLv": 7},
            {"ItemID": 4, "BuildingID": 403000, "UnlockLv": 5}
        ])");
        LocalController::shared();  // reads the game's data once for all tests, which must not happen in this folder
        Files::shared().setSearchPaths({folder.string()});
    }
    ~CrazyParamTest() override {
        Files::shared().setSearchPaths(searchPaths);
        std::filesystem::remove_all(folder);
    }
    static std::vector<int> ids(const std::vector<_MAKE_LEVEL_INFO>& items) {
        std::vector<int> ids;
        for (auto& item : items) ids.push_back(item.itemId);
        return ids;
    }

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "city";
    // Members are initialised before the constructor's body, so this still holds the paths from
    // before they were changed.
    const std::vector<std::string> searchPaths = Files::shared().getSearchPaths();
    CrazyParam& tables = *CrazyParam::getInstance();
};

TEST_F(CrazyParamTest, KnowsWhatAWorkshopMakesAndForHowMuch) {
    std::vector<_MAKE_LEVEL_INFO> items;
    tables.readMakeTable(items, BuildingType::Alchemist);
    // Item 9 belongs to another building. The others are not sorted by unlock level, which would
    // put 4 before 3.
    EXPECT_THAT(ids(items), ElementsAre(1, 2, 3, 4));
    std::array<int, 20> cost{};
    // From "0-10;4-25-1": 10 goes to index 0 and 25 to index 4, while the trailing 1 has no
    // effect.
    cost[0] = 10;
    cost[4] = 25;
    EXPECT_EQ(items[0].cost, cost);
    EXPECT_EQ(items[1].cost, (std::array<int, 20>{}));

    tables.readMakeTable(items, BuildingType::TradingPost);
    EXPECT_EQ(items.size(), 4) << "a list that is filled stays";
    // In "99-5;3" the index 99 lies outside the 20 entries and 3 comes without an amount, so both
    // are dropped.
    EXPECT_EQ(tables.getItemVecByBuildID(BuildingType::TradingPost).front().cost, (std::array<int, 20>{}))
        << "there is no such resource";
}

TEST_F(CrazyParamTest, KnowsWhatTheNextStepUnlocks) {
    constexpr int workshop = BuildingType::Alchemist * 1000 + 5;
    auto& building = state().imperialInfo[workshop];
    // Only the nearest higher unlock level counts. At level 3 that is 5, giving items 2 and 4 but
    // not 3, which needs 7. At level 7 nothing is left.
    const std::pair<int, std::vector<int>> cases[] = {{3, {2, 4}}, {5, {3}}, {7, {}}};
    for (auto& [level, unlocked] : cases) {
        building.level = level;
        EXPECT_EQ(ids(tables.getAllNextLVCanLockItems(BuildingType::Alchemist, workshop)), unlocked) << "at level " << level;
    }
    // No building was entered under this key, so there is no level to start from.
    EXPECT_THAT(tables.getAllNextLVCanLockItems(BuildingType::Alchemist, workshop + 1), IsEmpty());
}

TEST_F(CrazyParamTest, DoesWithoutItsTables) {
    std::filesystem::remove_all(folder);
    EXPECT_THAT(tables.getItemVecByBuildID(BuildingType::Alchemist), IsEmpty());
    EXPECT_EQ(tables.getPicNameByType(-1), "emptyRoom.png");
}

}  // namespace
