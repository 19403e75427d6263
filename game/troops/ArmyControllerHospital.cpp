/*
 * Moves counts of wounded between waiting (`dead`), being healed (`heal`) and fit (`free`), and
 * works out what healing a number of them takes in time and goods. A healing that is under way
 * ends through setTreatEndTime(0), which makes its soldiers fit, or through cancelTreate, which
 * lets them wait again. Data from the server corrects the same entries of state().treatList, found
 * by the id of the soldier type. The functions for time and costs change nothing.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/common/Bonuses.h"
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Soldiers.h"
#include "game/texts/castle/Buildings.h"
#include "game/troops/ArmyController.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/News.h"
#include "game/troops/TroopRules.h"
#include "game/ui/hints/Hints.h"

#include <cmath>
#include <utility>

using namespace engine;
using CCCommonUtils::getEffectValueByNum;

namespace {

std::map<std::string, TreatInfo>& allWounded() { return state().treatList; }

// The cost per soldier and its percentage are chosen by member pointer, so that silver can bring a
// percentage of its own while the other goods share `healRes`. A type that findSoldiers does not
// know costs 0.
int64_t costOf(int64_t count, const TreatInfo& wounded, int64_t ArmyInfo::*cost,
               int64_t ArmyInfo::*percent = &ArmyInfo::healRes) {
    auto* type = ArmyController::findSoldiers(wounded.id);
    return type ? healingCost(count * (type->*cost), type->*percent, getEffectValueByNum(Effect::HealingDiscount)) : 0;
}

/// Fights between kingdoms have a faster hospital.
int secondsInKingdomFight(int64_t count, const ArmyInfo& type, float speed) {
    auto& rules = events().kingdomFight;
    // 100 wounded with trainTime 20, healTime 500 and a speed of 25 take 100 * 10 / 1.25 = 800
    // seconds, before the scaling below.
    float seconds = float(count) * (float(type.trainTime * type.healTime) / 1000) / (1 + speed / 100);
    // With 100 for wbInfoK9 and 0.5 for wbInfoK10, 400 seconds become (400 / 100) ^ 0.5 = 2.
    return wholeCount(std::pow(seconds * (1 / float(rules.wbInfoK9)), rules.wbInfoK10));
}

}  // namespace

// Changes the choice although it reads like a query: each type with waiting wounded is chosen in
// full. Entries of other types stay as they are.
int64_t ArmyController::getTreatSolidierMaxNum() {
    for (auto& [id, wounded] : allWounded())
        if (wounded.dead > 0) chosenWounded[id] = wounded.dead;
    return getTotalDead();
}

int ArmyController::getTreatTime(int64_t count, const TreatInfo& wounded) const {
    auto* type = findSoldiers(wounded.id);
    if (!type) return 0;
    float speed = getEffectValueByNum(Effect::HealingSpeed);
    return state().isCrossFight ? secondsInKingdomFight(count, *type, speed)
                                : healingSeconds(count * type->trainTime, type->healTime, speed);
}

int64_t ArmyController::getTreatWood(int64_t count, const TreatInfo& wounded) const {
    return costOf(count, wounded, &ArmyInfo::wood);
}
int64_t ArmyController::getTreatFood(int64_t count, const TreatInfo& wounded) const {
    return costOf(count, wounded, &ArmyInfo::food);
}
int64_t ArmyController::getTreatIron(int64_t count, const TreatInfo& wounded) const {
    return costOf(count, wounded, &ArmyInfo::iron);
}
int64_t ArmyController::getTreatStone(int64_t count, const TreatInfo& wounded) const {
    return costOf(count, wounded, &ArmyInfo::stone);
}

int64_t ArmyController::getTreatSilver(int64_t count, const TreatInfo& wounded) const {
    return costOf(count, wounded, &ArmyInfo::silver, &ArmyInfo::healSilver);
}

void ArmyController::setTreatFinishTime(int64_t serverSeconds) { m_treatFinishTime = state().changeTime(serverSeconds); }

// Only a time of 0 means that the healing is over. Another value is stored as it is, without the
// changeTime that setTreatFinishTime applies.
void ArmyController::setTreatEndTime(double time) {
    m_treatFinishTime = int64_t(time);
    if (time != 0) return;
    // The exchange empties `heal` as it adds it, so that a repeated call adds nobody twice: 30 fit
    // and 5 in healing become 35 and 0, and stay so.
    for (auto& [id, wounded] : allWounded())
        if (auto* type = findSoldiers(id)) type->free += std::exchange(wounded.heal, 0);
    tellOfHealed();
    post(News::healingAnswered);
}

void ArmyController::tellOfHealed() {
    CCCommonUtils::flyHint("hospital_icon.png", textFor(Text::healingDone), textFor(Text::woundedAreWell));
    postChange();
}

// 12 waiting and 5 in healing become 17 and 0. It posts no news of this itself.
void ArmyController::cancelTreate() {
    m_treatFinishTime = 0;
    for (auto& [id, wounded] : allWounded()) wounded.dead += std::exchange(wounded.heal, 0);
}

// The finish time is cleared once the request is handed over, but the soldiers leave `heal` only
// when its success calls setTreatEndTime(0).
void ArmyController::startFinishHospital(const std::string& queueUuid) {
    sendOrDoubt(new TreatEndCommand(queueUuid));
    m_treatFinishTime = 0;
}

// Corrects a type that is already in the hospital, and ends its healing here even when the data
// has no "dead".
void ArmyController::refreshTreat(const Dictionary* wounded) {
    auto* known = findWounded(wounded->text("id"));
    if (!known) return;
    wounded->readIfPresent("dead", known->dead);
    known->heal = 0;
}

// Unlike refreshTreat it leaves `heal` alone, and a type that is new gets an entry. Data without
// an id is ignored.
void ArmyController::refreshTreatDeadNum(const Dictionary* wounded) {
    auto id = wounded->text("id");
    if (auto* known = findWounded(id)) wounded->readIfPresent("dead", known->dead);
    else if (!id.empty()) addWounded(wounded);
}

void ArmyController::addWounded(const Dictionary* wounded) {
    allWounded()[wounded->text("id")] = TreatInfo(wounded);
    // The server counts this time in milliseconds.
    if (!wounded->text("finish").empty()) setTreatFinishTime(wounded->integer64("finish") / 1000);
}
