/*
 * Checks the game's own arithmetic and bookkeeping for soldiers, traps, the wounded and the wall,
 * without any screen. A march is first chosen in the temporary counts of troops(), then taken from
 * there by saveBattle and sent with the command, and retSaveBattle books it in the army list. The
 * tests step in between these stages, since mistakes show there as soldiers counted twice or not
 * at all. An answer or a refusal is set up before the command that is to get it.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/events/ActivityController.h"
#include "game/lord/GeneralManager.h"
#include "game/models/lord/GeneralStatus.h"
#include "game/models/State.h"
#include "game/texts/army/Deploy.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopsController.h"
#include "game/world/commands/MarchCommands.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;
using testing::ElementsAre;
using testing::Pair;

namespace {

/// Rowena, whose bonuses a test sets.
struct ArmyRules : RunningGame {
    ArmyRules() { logInWithoutScene(); }

    static ArmyInfo& soldiers(const char* id) { return *army().findSoldiers(id); }

    // The free counts are filled from the army list before anything is chosen, because
    // updateTmpBattleData draws on them. An earlier choice is dropped, so one call stands for the
    // whole march.
    static void choose(TroopsController::Counts chosen) {
        troops().m_tmpBattleInfos.clear();
        for (auto& [id, type] : state().armyList) troops().m_tmpFreeSoldiers[id] = int(type.free);
        for (auto& [id, count] : chosen) troops().updateTmpBattleData(id, count);
    }
    void march(TroopsController::Counts chosen) {
        choose(chosen);
        deliver(new WorldMarchCommand({.point = 5, .soldiers = troops().saveBattle()}));
    }
};

// Speed bonuses divide the time. The levies have 20 + 5 percent, so 1200 / 1.25 is 960; the riders
// have 20 + 80, which halves their time to 600.
TEST_F(ArmyRules, TimesPricesAndRoomFollowBuildingsAndBonuses) {
    for (auto [effect, value] : {std::pair{+Effect::TrainingSpeed, 20},
                                 {Effect::FirstArmTrainingSpeed, 5},
                                 {Effect::FirstArmTrainingSpeed + 1, 80},
                                 {Effect::FortSpeed, 50},
                                 {Effect::FortCapacity, 40},
                                 {Effect::WoundedCapacity, 10},
                                 {Effect::WoundedCapacityPercent, 50},
                                 {Effect::Load, 25},
                                 {Effect::HealingDiscount, 50},
                                 {Effect::HealingSpeed, 100}})
        setBonus(effect, float(value));
    EXPECT_EQ(army().getTrainTime(100, soldiers("107001")), 960) << "1200 s, 25% from bonuses";
    EXPECT_EQ(army().getTrainTime(100, soldiers("107101")), 600);
    // The workshop's share and the bonus work one after the other: 150 / 1.05 / 1.5 is 95.2. Added
    // up to 55% they would give 96.
    EXPECT_EQ(army().getTrainTime(10, *army().findForts("107411")), 95) << "150 s, 5% from the workshop and 50% from bonuses";
    EXPECT_EQ(army().getMaxNumByType(Capacity::Forts), 200);
    // The fixed bonus comes before the percentage: 290 + 10 is 300, and half as much again is 450.
    // With true the call gives the bare 290.
    EXPECT_EQ(army().getMaxNumByType(Capacity::Wounded), 450);
    EXPECT_EQ(army().getMaxNumByType(Capacity::Wounded, true), 290);
    EXPECT_EQ(army().getLoad(soldiers("107001"), true, 8), 100);

    auto& levies = *army().findWounded("107001");
    EXPECT_EQ(army().getTreatFood(10, levies), 80);
    EXPECT_EQ(army().getTreatTime(100, levies), 180);
    EXPECT_EQ(army().getTreatTime(100, TreatInfo()), 0);
    // The kingdom fight heals by settings of its own: the same hundred levies who took 180 just
    // above now take 9.
    state().isCrossFight = true;
    events().kingdomFight.wbInfoK9 = 2;
    events().kingdomFight.wbInfoK10 = 0.5f;
    EXPECT_EQ(army().getTreatTime(100, levies), 9);

    EXPECT_EQ(army().getTreatSolidierMaxNum(), 84 + 22 + 41);
    EXPECT_EQ(army().chosenWounded["107101"], 22);
}

// A lone line of 10800 takes all thirty squares and leaves the empty lines none, while beside a
// line of 360 each empty one still counts one. In the last case 7 + 7 + 7 + 9 makes thirty again.
TEST_F(ArmyRules, TheParadeHasThirtySquaresAtMost) {
    using Numbers = std::vector<int>;
    // The soldiers of each line; then the squares and the soldiers of the lines 2, 1, 3 and 4
    for (auto& [free, squares] : std::map<Numbers, Numbers>{{{0, 360, 0, 0}, {2, 1, 1, 1, 360, 0, 0, 0}},
                                                            {{10800, 0, 0, 0}, {0, 30, 0, 0, 0, 10800, 0, 0}},
                                                            {{3600, 3600, 3600, 7200}, {7, 7, 7, 9, 3600, 3600, 3600, 7200}}}) {
        // One type carries the whole number of its line and the others are emptied, or they would
        // add to the sums. Positions count from 1, the vector from 0.
        for (auto& [id, type] : state().armyList) type.free = id.ends_with("01") ? free[size_t(type.position - 1)] : 0;
        EXPECT_EQ(army().getSoldierSqerNum(), squares);
    }
}

// Entries are parted by "|" and hold the building's level and the type. The unknown 107999 and the
// entry without a type drop out, a third part is ignored, and the highest level comes first: 9, 3,
// 1.
TEST_F(ArmyRules, ABuildingListsTheTypesThatThePlayerKnows) {
    EXPECT_THAT(army().getCreateSoldierIds("1;107001|9;107002;later|4;107999|broken|3;107101", false),
                ElementsAre("107002", "107101", "107001"));
    EXPECT_EQ(soldiers("107002").building, 9);
}

TEST_F(ArmyRules, AMarchTakesOnlyWhoIsAtHome) {
    setBonus(Effect::Load, 0);
    // More are asked for than the 900 at home, so all 900 are taken and none stays free.
    choose({{"107101", 5000}, {"107001", 10}});
    EXPECT_EQ(troops().m_tmpFreeSoldiers["107101"], 0);
    // A new number replaces the old one: 900 come back, 100 leave, and 800 stay free.
    EXPECT_EQ(troops().updateTmpBattleData("107101", 100), 100);
    EXPECT_EQ(troops().m_tmpFreeSoldiers["107101"], 800);
    EXPECT_EQ(troops().m_loadNum, 100 * 8 + 10 * 10);
    EXPECT_EQ(troops().retArmyForces(), 88 + player().sciencePower + player().playerPower + player().equipPower);
    troops().changeArrTime();
    // The slowest type sets the pace, and changeArrTime has to run again after each change of the
    // choice: once the levies are out, 8 becomes 14.
    EXPECT_EQ(troops().m_minSpeed, 8);
    troops().updateTmpBattleData("107001", 0);
    troops().changeArrTime();
    EXPECT_EQ(troops().m_minSpeed, 14);
    EXPECT_EQ(writeJson(troops().saveBattle()), R"({"107101":100})");
}

// Four choices are saved: one accepted, one refused, one accepted with a general, and one that is
// not sent. Just the two accepted ones may be booked, in the order of their sending.
TEST_F(ArmyRules, EachMarchKeepsItsOwnSoldiers) {
    answerWith("world.march", "{}");
    march({{"107001", 40}});
    refuse("world.march", Text::notEnoughStamina);
    march({{"107001", 7}});
    answerWith("world.march", "{}");
    // The general stands on the wall and in the march at once; booking the march must take him off
    // the wall.
    generals().defenceSlots[1] = troops().m_generalSlots[0] = "general_417";
    march({{"107101", 100}});
    choose({{"107201", 1}});
    troops().saveBattle();  // and never sent

    // The first call books the oldest march alone: 1240 - 40 is 1200, without the refused 7, and
    // the riders are still all at home.
    troops().retSaveBattle();
    EXPECT_EQ(soldiers("107001").free, 1200);
    EXPECT_EQ(soldiers("107101").free, 900);
    // One call is for the riders and one finds nothing left, so the 107201 stay at 800.
    troops().retSaveBattle();
    troops().retSaveBattle();
    EXPECT_EQ(soldiers("107001").march, 40);
    EXPECT_EQ(soldiers("107101").march, 100);
    EXPECT_EQ(soldiers("107201").free, 800);
    EXPECT_EQ(state().generals["general_417"].status, GeneralStatus::Marching);
    EXPECT_EQ(generals().defenceSlots[1], "");
}

// A push about a march already heard of must not book the one just ordered. The first "earlier"
// makes that march known; the second comes while the new order is open.
TEST_F(ArmyRules, SoldiersLeaveWithTheirOwnMarchOnly) {
    auto tell = [this](const char* march) {
        deliverPush("push.world.march", fmt::format(R"({{"uuid": "{}", "oType": 0}})", march));
    };
    tell("earlier");
    answerWith("world.march", "{}");
    march({{"107001", 40}});
    tell("earlier");
    EXPECT_EQ(soldiers("107001").march, 0) << "the server may still refuse them";
    tell("new");
    EXPECT_EQ(soldiers("107001").march, 40);
}

TEST_F(ArmyRules, TheWallIsMannedAsTheServerAgrees) {
    choose({});
    troops().updateTmpDefenceData("107001", 50, "107001");
    troops().updateTmpDefenceHeroData("general_417", true);
    troops().saveDefence(0, false);
    pass(0.1f);
    EXPECT_THAT(troops().m_defenceInfos, ElementsAre(Pair("107001", 50), Pair("general_417", 1)));
    EXPECT_EQ(state().generals["general_417"].status, GeneralStatus::OnWall);
    choose({{"107001", 1}});
    EXPECT_TRUE(troops().isHaveDefHeroInBattle());

    troops().saveAutoDefence(1);
    // The answer to the order has to win over such data, so the value must be 1 again once it is
    // there.
    troops().m_autoType = 0;  // fresh data that are older than the order
    pass(0.1f);
    EXPECT_EQ(troops().m_autoType, 1);
    EXPECT_THAT(troops().m_tmpDefenceInfos, ElementsAre(Pair("107001", 0), Pair("general_417", 1)));
    refuse("wall.auto.def", "no");
    troops().saveAutoDefence(0);
    pass(0.1f);
    EXPECT_EQ(troops().m_autoType, 1);

    rowFor("240010")->set("arms", "107101");
    troops().makeCurDefenceSoldiersType();
    EXPECT_THAT(troops().m_curDefenceSoldiers, ElementsAre(Pair("107101", 0)));
    troops().m_freeSoldiers["107101"] = 1;
    std::vector<std::string> generals{"a", "b", "general_417"};
    troops().sortByIsHaveArmy(generals, false);
    EXPECT_THAT(generals, ElementsAre("general_417", "b", "a"));
}

}  // namespace
