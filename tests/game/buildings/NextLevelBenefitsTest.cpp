/*
 * Checks which rows or notice NextLevelBenefits makes of a building's present figures and the
 * comma-separated ones of its next level. The fixture makes up buildings and turns the rows into
 * short texts such as 100+50, so that order, value and increase are compared together. The
 * castle's level, the settings and the player's bonuses come from the shared state and have to be
 * set before the rows are made. A last test checks a price in gold.
 */
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/upgrade/NextLevelBenefits.h"
#include "game/castle/CrazyParam.h"
#include "game/castle/popups/MakingCost.h"
#include "game/common/Bonuses.h"
#include "game/common/prices/Prices.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/texts/castle/RoomBuild.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/StateTest.h"

using namespace BuildingKey;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct NextLevelBenefitsTest : StateTest {
    NextLevelBenefitsTest() {
        // With these limits a castle of level 4 knows neither iron nor stone, and one of level 10
        // knows both.
        city().settings.ironLevel = 5;
        city().settings.stoneLevel = 10;
        state().imperialInfo[castle].type = BuildingType::Main;
    }

    FunBuildInfo building(int type, std::vector<int> now, std::string next, int level = 3) {
        FunBuildInfo building;
        building.type = type;
        building.level = level;
        building.para1 = now.size() > 0 ? now[0] : 0;
        building.para2 = now.size() > 1 ? now[1] : 0;
        building.para3 = now.size() > 2 ? now[2] : 0;
        building.para4 = now.size() > 3 ? float(now[3]) : 0;
        // size() is read before the brackets add an entry, so the first number gets key 1.
        for (int number : now) building.paras[int(building.paras.size()) + 1] = std::to_string(number);
        building.nextLevelParas = std::move(next);
        return building;
    }
    static std::vector<std::string> numbers(const FunBuildInfo& building) {
        std::vector<std::string> numbers;
        // rows is a member of the temporary, which therefore lives as long as the loop. A row
        // without a value is written as 0.
        for (auto& row : NextLevelBenefits(building).rows)
            numbers.push_back(std::to_string(row.value.value_or(0)) + row.increase);
        return numbers;
    }
};

TEST_F(NextLevelBenefitsTest, AreTheNumbersThatGrow) {
    EXPECT_THAT(numbers(building(BuildingType::Hospital, {100}, "150")), ElementsAre("100+50"));
    // A figure that stays the same still gets its row, and one that falls from 10 to 5 shows -5.
    EXPECT_THAT(numbers(building(BuildingType::Embassy, {5, 10, 500}, "5,5,600")), ElementsAre("5+0", "10-5", "500+100"));
    EXPECT_THAT(numbers(building(BuildingType::Embassy, {5, 10, 500}, "5,5")), IsEmpty()) << "all or none";
    // Only the fourth figure makes a row for this type; the first three are left out.
    EXPECT_THAT(numbers(building(BuildingType::Iron, {1, 2, 3, 40}, "1,2,3,45")), ElementsAre("40+5"));
    EXPECT_THAT(numbers(building(BuildingType::VillageBarn, {7}, "9")), ElementsAre("7+2"));
}

TEST_F(NextLevelBenefitsTest, OfAStorehouseFollowTheResourcesThatTheCastleKnows) {
    auto storehouse = building(BuildingType::Storehouse, {10, 20, 30, 40}, "11,22,33,44");
    state().imperialInfo[castle].level = 4;
    EXPECT_THAT(numbers(storehouse), ElementsAre("10+1", "40+4"));
    state().imperialInfo[castle].level = 10;
    // The two further rows come last, so the figures appear in the order one, four, three, two.
    EXPECT_THAT(numbers(storehouse), ElementsAre("10+1", "40+4", "30+3", "20+2"));
}

TEST_F(NextLevelBenefitsTest, AreANoticeWhereNothingGrows) {
    state().playerMaxK3 = 30;
    struct Case {
        int type, level;
        const char* notice;
    };
    const Case cases[] = {
        {DragonBuilding::Nest, 0, Text::nextLevelStrengthensBuilding},
        {BuildingType::Hospital, 30, Text::buildingHasHighestLevel},
        {BuildingType::Watchtower, 9, "X000153"},  // what level 10 shows
        {BuildingType::Watchtower, 10, Text::watchtowerAddsPower},
        {BuildingType::TradingPost, 3, Text::nextLevelNoGoods},
        {BuildingType::Barracks, 3, Text::nextLevelNoSoldiers},
    };
    for (auto& [type, level, notice] : cases) {
        // There are figures for now and for the next level, so the missing rows follow from the
        // type and level and not from a lack of numbers.
        NextLevelBenefits benefits(building(type, {1}, "2", level));
        EXPECT_EQ(benefits.notice, textFor(notice));
        EXPECT_THAT(benefits.rows, IsEmpty());
    }
}

TEST_F(NextLevelBenefitsTest, CountThePlayersBonuses) {
    state().imperialInfo[castle].level = 4;
    for (int bonus : {Effect::StoreCapacity, Effect::WoundedCapacityPercent, Effect::EmbassyRoom, Effect::MarchSizePercent})
        state().scienceEffect[bonus] = 50;
    // The bonus of 50 percent raises value and increase alike: 10 becomes 15 and 2 becomes 3, 40
    // becomes 60 and 4 becomes 6.
    EXPECT_THAT(numbers(building(BuildingType::Storehouse, {10, 20, 30, 40}, "12,22,33,44")), ElementsAre("15+3", "60+6"));
    EXPECT_THAT(numbers(building(BuildingType::Hospital, {100}, "150")), ElementsAre("150+75"));
    city().settings.marchSize = 1000;
    // The building's 100 join the general 1000 before the percentage: 1100 × 1.5 = 1650, and the
    // 50 more become 75.
    EXPECT_THAT(numbers(building(BuildingType::Stone, {100}, "150")), ElementsAre("1650+75"));
    // This bonus is a plain number: 500 + 50 = 550, while the increase stays 100.
    EXPECT_THAT(numbers(building(BuildingType::Embassy, {5, 10, 500}, "5,5,600")), ElementsAre("5+0", "10-5", "550+100"));
}

TEST(MakingCostTest, WoodThatIsNotMissingCostsNothing) {
    _MAKE_LEVEL_INFO recipe;
    recipe.makingTime = 60;
    // Two pieces of 60 seconds cost as much as 120 seconds of time, and nothing is added for wood.
    EXPECT_EQ(MakingCost(recipe, 2).goldAtOnce(), CCCommonUtils::getGoldByTime(120));
}

}  // namespace
