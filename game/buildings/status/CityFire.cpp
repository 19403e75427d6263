/*
 * Works out the city's defence whenever it is asked for, from the value the server last told, the
 * time of that reading, the burn rate and the end of the fire. Nothing is subtracted from the
 * stored value while the fire burns. Repairing and extinguishing send a command, whose successful
 * reply sets the value and its reading time together, because burning is counted from that time
 * on. The caller's callback runs after this.
 */
#include "game/buildings/status/CityFire.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/status/CityFireCommands.h"
#include "game/common/Bonuses.h"
#include "game/common/texts/AgeText.h"
#include "game/models/city/GridType.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

constexpr double second = 1000, minute = 60 * second, hour = 60 * minute;

// Rounds up, so that 0.2 seconds still count as 1 and a fire burns until its very end. Times in
// the past give 0.
int64_t secondsLeftUntil(double time) { return int64_t(std::ceil(std::max(secondsUntil(time), 0.0))); }

void takeDefence(const Dictionary* params, const char* key) {
    readPresent(params, {{key, state().cityDefValue}, {"lastCityDefTime", state().lastCityDefTime}});
    state().cityDefReadTime = mapTime();
}

void takeRepair(const Dictionary* params) { takeDefence(params, "cityDefValue"); }

void takeEndOfFire(const Dictionary* params) {
    // Has to come before takeDefence, which moves the reading time. With 1000 points told and half
    // an hour burnt at 200 an hour, 900 is stored here.
    state().cityDefValue = CityFire::defence();  // what has burnt is lost, also if the reply tells no defence
    takeDefence(params, "cityDef");
    // With the fire ending at the moment of the reading, defence() finds no burning time from here
    // on.
    state().cityDefFireTime = state().cityDefReadTime;
    post(News::cityFireChanged);
}

// A failure leaves the state as it was, since `take` is skipped, but `done` runs either way.
void send(CommandBase* command, void (*take)(const Dictionary*), Callback* done) {
    command->waitOver();
    sendAndHear(command, done, [=](NetResult* result) {
        if (result->isSuccess()) take(result->getParams());
        if (done) done->run();
    });
}

}  // namespace

bool CityFire::isBurning() { return secondsOfFire() > 0; }
int64_t CityFire::secondsOfFire() { return secondsLeftUntil(state().cityDefFireTime); }

std::string CityFire::roughTimeOfFire() { return roughTime(secondsOfFire()); }

int CityFire::burnPerHour() {
    if (state().isCrossFight) return state().wbFireK1;
    return state().worldConfig.fire2[state().gridType == GridType::NearThrone ? 2 : 0];
}

// The loss is spread over a period in seconds, and the smaller side becomes 1. For a period of
// 3600, a loss of 1800 gives 1 point in 2 seconds, and 9000 gives 2 points a second, the half
// being cut off. No loss returns early, which also avoids a division by zero.
CityFire::Rate CityFire::burnRate() {
    constexpr int fireOnTerritory = 122, secondsOfUnit = 120;
    double period = state().worldConfig.fire1[0] * secondsOfUnit, lost = burnPerHour();
    // The effect is a percentage of the period: 50 halves it, so the same loss comes twice as
    // fast.
    if (state().territoryNegativeEffect > 0) period *= CCCommonUtils::getTerritoryNegativeEffectValueByNum(fireOnTerritory) / 100;
    if (state().isCrossFight || period <= 0) period = hour / second;
    if (lost <= 0) return {0, 1};
    return lost >= period ? Rate{int64_t(lost / period), 1} : Rate{1, int64_t(period / lost)};
}

int64_t CityFire::defence() {
    // Burning counts from the reading to now or to the end of the fire, whichever is earlier. Read
    // 90 minutes ago with 1000 points, at 200 an hour and with the fire out for 30 minutes, this
    // leaves 800. A fire that ended before the reading takes nothing.
    double burnTime = std::max(std::min(mapTime(), state().cityDefFireTime) - state().cityDefReadTime, 0.0);
    return std::max<int64_t>(state().cityDefValue - int64_t(burnTime * burnPerHour() / hour), 0);
}

int64_t CityFire::defenceToBurn() { return std::llround(double(secondsOfFire()) * burnPerHour() * second / hour); }

int64_t CityFire::fullDefence() { return std::max<int64_t>(state().worldConfig.fire2[3], defenceOfWall()); }

int64_t CityFire::defenceOfWall() {
    int64_t built = 0;
    for (int type : {BuildingType::Wall, BuildingType::AllianceHall})  // the hall is all that a new city has
        if (auto* building = city().findHighest(type)) built = std::max<int64_t>(built, building->para2);
    // The larger of the two buildings counts, not their sum. A city with neither has the bonus
    // alone.
    return built + int64_t(CCCommonUtils::getEffectValueByNum(Effect::CityDefence));
}

// The points go onto the value last told, so defence() still subtracts what has burnt since.
void CityFire::raiseDefence(int64_t points) { state().cityDefValue = std::min(state().cityDefValue + points, defenceOfWall()); }

int CityFire::repairAmount() { return state().worldConfig.fire1[2]; }
// The last repair is in milliseconds and the interval in minutes, so an interval of 30 adds
// 1,800,000.
int64_t CityFire::secondsToRepair() { return secondsLeftUntil(state().lastCityDefTime + state().cityDefInterval * minute); }
int CityFire::extinguishPrice() { return state().worldConfig.fire1[3]; }

void CityFire::repair(Callback* done) { send(new AddDefenseCommand, takeRepair, done); }

void CityFire::extinguish(Callback* done) {
    if (!tellIfTooLittleGold(extinguishPrice())) send(new BuyCityDefCommand, takeEndOfFire, done);
}

void CityFire::askToExtinguish(Callback* done) {
    auto* dialog = YesNoDialog::showButtonAndGold(textFor(Text::askToExtinguishCity),
                                                  Callback::create(done, [done](Object*) { extinguish(done); }),
                                                  textFor(Text::putOutCityFire), extinguishPrice());
    // The offer is tied to the fire, as there is nothing to pay for once it has burnt out by
    // itself.
    if (dialog) dialog->holdsWhile(isBurning);
}
