#include "game/buildings/status/CityFire.h"

#include "game/base/News.h"
#include "game/common/Prices.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"
#include "game/troops/WallCommands.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/WorldController.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

constexpr double second = 1000, minute = 60 * second, hour = 60 * minute;

GlobalData& state() { return *GlobalData::shared(); }
double now() { return WorldController::getInstance()->getTime(); }
int64_t secondsUntil(double time) { return int64_t(std::ceil(std::max(time - now(), 0.0) / second)); }

void takeDefence(const Dictionary* params, const char* key) {
    readPresent(params, {{key, state().cityDefValue}, {"lastCityDefTime", state().lastCityDefTime}});
    state().cityDefReadTime = now();
}

void takeRepair(const Dictionary* params) { takeDefence(params, "cityDefValue"); }

void takeEndOfFire(const Dictionary* params) {
    state().cityDefValue = CityFire::defence();
    takeDefence(params, "cityDef");
    state().cityDefFireTime = state().cityDefReadTime;
    post("msg_show_city_fire");
}

void send(CommandBase* command, void (*take)(const Dictionary*), Callback* done) {
    command->setCallback(Callback::create(done, [=](Object* outcome) {
        if (auto* result = dynamic_cast<NetResult*>(outcome); result && result->isSuccess()) take(result->getParams());
        if (done) done->run();
    }));
    command->waitOver();
    command->sendAndRelease();
}

}  // namespace

bool CityFire::isBurning() { return secondsOfFire() > 0; }
int64_t CityFire::secondsOfFire() { return secondsUntil(state().cityDefFireTime); }

int CityFire::burnPerHour() {
    if (state().isCrossFight) return state().wbFireK1;
    return state().worldConfig.fire2[state().gridType == 0 ? 2 : 0];
}

int64_t CityFire::defence() {
    double burnTime = std::max(std::min(now(), state().cityDefFireTime) - state().cityDefReadTime, 0.0);
    return std::max<int64_t>(state().cityDefValue - int64_t(burnTime * burnPerHour() / hour), 0);
}

int64_t CityFire::fullDefence() { return state().worldConfig.fire2[3]; }
int64_t CityFire::secondsToRepair() { return secondsUntil(state().lastCityDefTime + state().cityDefInterval * minute); }
int CityFire::extinguishPrice() { return state().worldConfig.fire1[3]; }

void CityFire::repair(Callback* done) { send(new AddDefenseCommand, takeRepair, done); }

void CityFire::extinguish(Callback* done) {
    if (CCCommonUtils::isLackOfGold(extinguishPrice())) YesNoDialog::gotoPayTips();
    else send(new BuyCityDefCommand, takeEndOfFire, done);
}
