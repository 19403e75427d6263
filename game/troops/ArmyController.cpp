/*
 * Answers how many soldiers, forts and wounded the player has, what they cost in time and goods,
 * and sends the orders to train and collect them. The counts are summed afresh from the shared
 * player state on each call, so they follow it without a cache. Training runs from the cost
 * through the gold check to a command, and later answers of the server reach the records through
 * the refresh methods. Whoever changes records without a notice has to call `postChange`
 * afterwards.
 */
#include "game/troops/ArmyController.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Rows.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Sent.h"
#include "game/texts/army/Soldiers.h"
#include "game/troops/News.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/troops/training/TrainingCosts.h"
#include "game/troops/TrainingCommands.h"
#include "game/troops/TroopRules.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/hints/Hints.h"

#include <algorithm>

using namespace engine;
using CCCommonUtils::getEffectValueByNum;

namespace {

// `count` may be a pointer to a field or a function on the record, since `std::invoke` takes both.
// A record under an empty id is left out of the sum.
template <class Record, class Count>
int64_t sumOver(const std::map<std::string, Record>& records, Count count) {
    int64_t sum = 0;
    for (auto& [id, record] : records)
        if (!id.empty()) sum += std::invoke(count, record);
    return sum;
}

/// What all buildings of a type have together.
int sumOfBuildings(int type, int FunBuildInfo::*value) {
    // The field pointer chooses which value is added, so two barracks with 500 and 700 give 1200.
    // Without a building of the type the result is 0.
    int sum = 0;
    for (auto& [key, building] : state().imperialInfo)
        if (building.type == type) sum += building.*value;
    return sum;
}

// Compares strictly, so types of equal level count as equivalent, which a sort requires.
bool comperUnLockLv(const ArmyInfo* a, const ArmyInfo* b) { return b->building < a->building; }

}  // namespace

ArmyController* ArmyController::getInstance() { return PlayerObjects::get<ArmyController>(); }

// The pointer leads into the shared list itself, so a write through it changes the player's state.
ArmyInfo* ArmyController::findSoldiers(const std::string& id) { return findIn(state().armyList, id); }
ArmyInfo* ArmyController::findForts(const std::string& id) { return findIn(state().fortList, id); }
TreatInfo* ArmyController::findWounded(const std::string& id) { return findIn(state().treatList, id); }

void ArmyController::tellOf(const ArmyInfo& type, const char* title, const char* text) {
    // Nothing reads `picture` again, but it lives until the function ends and so spans the hint
    // that shows the icon.
    Sheets picture{type.isArmy ? sheetOfSoldier(type.armyIdNum) : sheetOfForts};
    CCCommonUtils::flyHint(type.getIcon(), textFor(title), textFor(text, type.getName()));
}

void ArmyController::tellReady(const ArmyInfo& type) {
    if (type.isArmy) tellOf(type, Text::trainingDone, Text::trainedSoldiersReady);
    else tellOf(type, Text::trapsAreSet, Text::trapsReadyOnWall);
}

void ArmyController::postChange() {
    post(News::armyCounted);
    post(News::soldiersChanged);
}

int64_t ArmyController::getTotalArmy() const { return getTotalFree() + sumOver(state().armyList, &ArmyInfo::march); }
int64_t ArmyController::getTotalFree() const { return sumOver(state().armyList, &ArmyInfo::free); }
int64_t ArmyController::getTotalFortNum() const { return sumOver(state().fortList, &ArmyInfo::free); }
// Those being healed and those waiting are two fields of the same records, so one type can add to
// both totals.
int64_t ArmyController::getTotalTreat() const { return sumOver(state().treatList, &TreatInfo::heal); }
int64_t ArmyController::getTotalDead() const { return sumOver(state().treatList, &TreatInfo::dead); }

int64_t ArmyController::getTotalFreeByPosition(int position) const {
    return sumOver(state().armyList, [=](auto& type) { return type.position == position ? type.free : 0; });
}

int ArmyController::getMaxNumByType(Capacity kind, bool raw) const {
    // Indexed by the value of `Capacity`, so the order must stay soldiers, forts, wounded.
    constexpr int housing[] = {BuildingType::Barracks, BuildingType::Wall, BuildingType::Hospital};
    int room = sumOfBuildings(housing[int(kind)], &FunBuildInfo::para1);
    // Soldiers get no bonus here, so `raw` makes no difference for them.
    if (raw || kind == Capacity::Soldiers) return room;
    // The bonus for forts is a flat number added to the room, and the cast drops any fraction.
    if (kind == Capacity::Forts) return int(float(room) + getEffectValueByNum(Effect::FortCapacity));
    return woundedCapacity(room, getEffectValueByNum(Effect::WoundedCapacity),
                           getEffectValueByNum(Effect::WoundedCapacityPercent));
}

int ArmyController::getTrainTime(int64_t count, const ArmyInfo& type) const {
    int64_t seconds = count * type.trainTime;
    // Forts leave here, before the lookup of the arm, which only matters for soldiers.
    if (!type.isArmy)
        return fortSeconds(seconds, sumOfBuildings(BuildingType::Forts, &FunBuildInfo::para2),
                           getEffectValueByNum(Effect::FortSpeed));

    constexpr int lastArm = 8;  // the table has two for each line of soldiers, with one effect
    int arm = rowFor(type.armyId)->integer("arm");
    // Integer division pairs the arms: 1 and 2 use the first effect, 3 and 4 the next, 7 and 8 the
    // fourth. The effects must therefore have consecutive numbers. Any other arm gets only the
    // general training speed.
    float ofArm = arm >= 1 && arm <= lastArm ? getEffectValueByNum(Effect::FirstArmTrainingSpeed + (arm - 1) / 2) : 0;
    return trainingSeconds(seconds, sumOfBuildings(BuildingType::Barracks, &FunBuildInfo::para2),
                           ofArm + getEffectValueByNum(Effect::TrainingSpeed));
}

int64_t ArmyController::getTrainWood(int64_t count, const ArmyInfo& type) const { return count * type.wood; }
int64_t ArmyController::getTrainFood(int64_t count, const ArmyInfo& type) const { return count * type.food; }
int64_t ArmyController::getTrainIron(int64_t count, const ArmyInfo& type) const { return count * type.iron; }
int64_t ArmyController::getTrainSilver(int64_t count, const ArmyInfo& type) const { return count * type.silver; }
int64_t ArmyController::getTrainStone(int64_t count, const ArmyInfo& type) const { return count * type.stone; }

float ArmyController::getLoad(const ArmyInfo& type, bool withGenerals, int64_t count) const {
    // The bonus is in percent: 100 soldiers with a load of 5 and a bonus of 20 carry 600. The
    // product is formed in double and narrowed to float at the end.
    return float(double(count) * double(type.load) * (1 + getEffectValueByNum(Effect::Load, withGenerals) / 100.0));
}

bool ArmyController::startTraining(const ArmyInfo& type, int count, bool buysMissing, Callback* onEnd) {
    TrainingCost cost(type, count);
    buysMissing = buysMissing && cost.gold() > 0;  // else the server could take any amount
    // Leaves before an order exists or anything is paid, so `onEnd` is attached to nothing and the
    // caller learns of the refusal only from the result.
    if (buysMissing && tellIfTooLittleGold(cost.gold())) return false;
    if (buysMissing) writeLastGoldBuyCount(type, count);
    CommandBase* order = nullptr;
    // Soldiers have one command with a flag for gold, while forts have a separate command for each
    // way of paying.
    if (type.isArmy) order = new TrainSoldierWithCommand(type.armyId, count, buysMissing);
    else if (buysMissing) order = new FortStartUseGoldCommand(type.armyId, count, true);
    else order = new FortStartCommand(type.armyId, count, false);
    // `pay` runs only once the gold check has passed, and its result has to be on the order before
    // it is sent.
    order->setAdvance(cost.pay());
    order->setCallback(onEnd);
    return sent(order);
}

std::vector<std::string> ArmyController::getCreateSoldierIds(std::string_view openArms, bool isFort) {
    std::vector<const ArmyInfo*> types;
    for (auto& [level, id] : rowsIn<int, std::string>(openArms, "|;", rows::OrMore)) {
        auto* type = isFort ? findForts(id) : findSoldiers(id);
        if (!type) continue;
        // Writes into the shared record, and `getAllNextLVCanLockArmy` later groups by this value.
        // Ids without a record were skipped above and don't appear in the result.
        type->building = level;
        types.push_back(type);
    }
    // Being stable, the sort keeps the order of `openArms` within a level: levels 1, 4, 4 become
    // the two of level 4 as listed, then 1.
    std::ranges::stable_sort(types, comperUnLockLv);
    std::vector<std::string> ids;
    for (auto* type : types) ids.push_back(type->armyId);
    return ids;
}

std::vector<const ArmyInfo*> ArmyController::getAllNextLVCanLockArmy(int level) const {
    std::map<int, std::vector<const ArmyInfo*>> soldiersByLevel;
    for (auto& [id, soldiers] : state().armyList) soldiersByLevel[soldiers.building].push_back(&soldiers);
    // Finds the nearest level strictly above. With types at 1, 4 and 7, level 4 yields those of 7
    // alone, and level 7 yields an empty list.
    auto next = soldiersByLevel.upper_bound(level);
    return next == soldiersByLevel.end() ? std::vector<const ArmyInfo*>() : next->second;
}

bool ArmyController::costCD(int queueKey, const std::string& itemId) {
    return queues().speedUpWithItem(std::to_string(queueKey), itemId, SpeedUpFor::Need);
}

void ArmyController::startFinishForce(const std::string& armyId, const std::string& queueUuid) {
    auto* type = findSoldiers(armyId);
    // An unknown soldier type ends the matter with nothing sent, whereas `startFinishFort` sends
    // its command in either case.
    if (!type) return;
    type->finishTime = 0;
    sendOrDoubt(new TrainSoldiertimeCommand(armyId, queueUuid));
}

void ArmyController::startFinishFort(const std::string& fortId, const std::string& queueUuid) {
    if (auto* type = findForts(fortId)) type->finishTime = 0;
    sendOrDoubt(new FortEndCommand(fortId, queueUuid));
}

void ArmyController::refreshArmyFreeNum(const Dictionary* soldiers, bool notify) {
    if (auto* type = findSoldiers(soldiers->text("id"))) {
        // A number that the server leaves out keeps its old value.
        soldiers->readIfPresent("free", type->free);
        soldiers->readIfPresent("march", type->march);
    }
    // With `notify` false a caller can refresh several types and post once at the end. The notice
    // goes out even if the type was unknown.
    if (notify) postChange();
}

void ArmyController::refreshFortFreeNum(const Dictionary* forts) {
    // Posts nothing, so the caller has to announce new fort numbers.
    if (auto* type = findForts(forts->text("id"))) forts->readIfPresent("free", type->free);
}
