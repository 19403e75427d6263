/*
 * Checks bonuses and prices worked out from the player's state and the item tables. A test fills
 * the shared state and controllers by hand, asks one of the free functions and compares the answer
 * with a sum done beforehand. The office and territory functions also read the fixture's tables,
 * which are therefore set up before a test body runs.
 */
#include "game/common/Bonuses.h"
#include "game/common/prices/Prices.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace CCCommonUtils;

namespace {

class BonusesTest : public StateTest {
protected:
    // Effects and values are paired by position: office 216001 gives 61 the value 5 and 62 the
    // value 10, while 216002 is one value short.
    TestTables tables{R"(<Group id="office"><ItemSpec id="216001" para1="61;62" para2="5;10"/>
                         <ItemSpec id="216002" para1="61;62" para2="5"/></Group>
                         <Group id="territory_effect"><ItemSpec id="1" k1="60" k2="2;4;6;8;10;15"/>
                         <ItemSpec id="2" k1="50;51;52;53" k2="3;6;9;12;15;18"/><ItemSpec id="3" k1="65" k2="5;8;11;14;17;20"/></Group>)",
                      ""};
};

// The first sum is 4 + 1 + 2 + 0.5: the status worth 8 ends at this very moment, the alliance's
// 100 needs a membership, and the lord level's 1000 enters neither sum. Alliance and office then
// add 100 + 5.
TEST_F(BonusesTest, AddsUpWhatIsInForce) {
    constexpr int effect = 61;
    auto now = double(gameTime());
    state().statusEffects[effect] = {{4, effect, 1}, {8, effect, 2}};
    state().statusEndTime = {{1, now + 60}, {2, now}};
    state().scienceEffect[effect] = 1;
    state().vipEffect[effect] = 2;
    state().lordLevelEffect[effect] = 1000;
    equipment().m_effectValueMap[effect] = 0.5f;
    academy().allianceEffectMap[effect] = 100;
    EXPECT_FLOAT_EQ(getEffectValueByNum(effect), 7.5f);

    player().setAllianceId("ravens");
    player().officer = "216001";
    EXPECT_FLOAT_EQ(getEffectValueByNum(effect), 112.5f);
}

TEST_F(BonusesTest, AnOfficeNeedsAValueForEachEffect) {
    player().officer = "216001";
    EXPECT_EQ(getOfficerValueByNum(62), 10);
    EXPECT_EQ(getOfficerValueByNum(63), 0);
    player().officer = "216002";
    EXPECT_EQ(getOfficerValueByNum(61), 0);
}

// The level, counted from 1, picks the value and the state's figure multiplies it: level 6 gives 2
// * 15. Levels 0 and 7 lie outside the six values and fall back to the first.
TEST_F(BonusesTest, TheAlliancesGroundHelpsByItsLevel) {
    EXPECT_EQ(getTerritoryEffectValueByNum(60), 0) << "none of it helps yet";
    state().territoryPositiveEffect = 2;
    for (auto [level, value] : {std::pair(0, 2), {1, 2}, {6, 15}, {7, 2}}) {
        ownAlliance().allianceLevel = level;
        EXPECT_EQ(getTerritoryEffectValueByNum(60), 2 * value) << level;
    }
    EXPECT_EQ(getTerritoryEffectValueByNum(52), 2 * 3);
    EXPECT_EQ(getTerritoryNegativeEffectValueByNum(60), 0);

    state().territoryCollectEffect = 1;
    EXPECT_EQ(getTerritoryEffectValueByNum(Effect::GatheringOnTerritory), 5);
    EXPECT_EQ(getTerritoryEffectValueByNum(Effect::GatheringOnTerritory), 5) << "to ask changes nothing";
    state().territoryCollectEffect = 0;
    EXPECT_EQ(getTerritoryEffectValueByNum(Effect::GatheringOnTerritory), 0);
}

TEST_F(BonusesTest, SpeedUpsEnd) {
    EXPECT_FALSE(hasSpeedEffect(6));
    auto* item = engine::Dictionary::create();
    tools().m_statusItems[6] = item;
    // Map times are in milliseconds but the time left is told in seconds, so 60'000 becomes about
    // 60.
    item->set("endTime", mapTime() + 60'000);
    EXPECT_TRUE(hasSpeedEffect(6));
    EXPECT_NEAR(getSpeedEffectTime(6), 60, 1);
    item->set("endTime", mapTime() - 60'000);
    EXPECT_FALSE(hasSpeedEffect(6));
}

TEST_F(BonusesTest, TimeAndHealingHaveTheirPrices) {
    state().speedUpPriceCurve = {{"k1", 1}, {"k2", 0}};
    for (auto [seconds, gold] : {std::pair(-5, 0), {0, 0}, {1, 1}, {5000, 5000}}) EXPECT_EQ(getGoldByTime(seconds), gold);
    state().speedUpPriceCurve = {{"k1", 60}, {"k2", 50}};
    EXPECT_EQ(getGoldByTime(4 * 3600), 120);
    state().speedUpPriceCurve.clear();
    EXPECT_EQ(getGoldByTime(60), 60) << "the server has sent no prices";
    for (auto [seconds, gold] : {std::pair(3599, 1), {3600, 8}, {7200, 17}}) EXPECT_EQ(getGoldByTimeForZHILIAO(seconds), gold);
}

// The band an amount falls in prices the whole of it: 100 food cost 100 * 1, but 101 cost 101 * 2.
// Past the last limit the second curve takes over, 401 * 10 + 5 = 4015. Silver skips the bands,
// 401 * 0.5, and loses the fraction.
TEST_F(BonusesTest, LargeAmountsOfResourcesHaveOtherPrices) {
    state().resPriceCurve4 = {{"k1", 100}, {"k2", 200}, {"k3", 300}, {"k4", 400}};
    for (int band = 0; band < 4; ++band) {
        state().resPriceCurve1["k" + std::to_string(band * 3 + 1)] = float(band + 1);
        state().resPriceCurve1["k" + std::to_string(band * 3 + 2)] = 1;
    }
    state().resPriceCurve2 = {{"k1", 10}, {"k2", 1}, {"k3", 5}};
    state().resPriceCurve3 = {{"k1", 1}, {"k2", 2}, {"k3", 1}, {"k4", 1}, {"k5", 0.5f}};
    struct Case {
        int type, amount, gold;
    };
    const Case cases[] = {{Resource::Food, 100, 100},  {Resource::Food, 101, 202}, {Resource::Food, 400, 1600},
                          {Resource::Food, 401, 4015}, {Resource::Wood, 100, 200}, {Resource::Silver, 401, 200},
                          {Resource::Food, 0, 1}};
    for (auto& [type, amount, gold] : cases) EXPECT_EQ(getResGlodByType(type, amount), gold) << type << " " << amount;
}

}  // namespace
