#include "game/initdata/InitSteps.h"

#include "game/base/CCSafeNotificationCenter.h"
#include "game/buildings/income/Taxes.h"
#include "game/events/ActivityController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/TimeUpMarchProcesser.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

void readCity(CityState& city, const Dictionary* world) {
    auto* map = WorldController::getInstance();
    int point = world->integer("point");
    map->ownCityPoint = point == 0 ? Vec2{-1, -1} : map->getPointByIndex(point);

    readAll(world, {{"cityDefValue", city.cityDefValue},
                    {"ft", city.cityDefFireTime},
                    {"lastCityDefTime", city.lastCityDefTime},
                    {"gridType", city.gridType}});
    city.cityDefReadTime = map->getTime();
    if (city.gridType == 0 && !map->isOnRelicGround(map->ownCityPoint)) city.gridType = 2;
}

void readStrength(const Dictionary* world) {
    auto* map = WorldController::getInstance();
    readPresent(world, {{"militia_man", map->militiaMan},
                        {"lastStaminaTime", map->lastStaminaTime},
                        {"sweepAccount", map->sweepAccount},
                        {"sweepMax", map->sweepMax}});
    readAll(world, {{"kitchenMilitiaMan", map->kitchenMilitia}, {"lastMilitiaManTime", map->lastMilitiaTime}});
    if (world->readIfPresent("stamina", map->stamina))
        CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("msg_currentStamine");
}

void readTaxes(CityState& city, const Dictionary* world) {
    readAll(world, {{"lastImposeTime", city.lastImposeTime},
                    {"shieldReleaseTime", city.shieldReleaseTime},
                    {"imposeTimeInterval", city.imposeTimeInterval},
                    {"imposeCount", city.imposeCount},
                    {"canImposeCount", city.canImposeCount},
                    {"villageAddOutPutEndTime", city.villageAddOutPutEndTime},
                    {"villageAddOutPutPercent", city.villageAddOutPutPercent}});
}

}  // namespace

void CCCommonUtils::initWorld(const Dictionary* data) {
    TimeUpMarchProcesser::getInstance()->clear();
    auto* map = WorldController::getInstance();
    if (auto* world = data->as<Dictionary>("world")) {
        map->enterMap(MapType::Default);
        map->resetTime(double(data->integer64("db_timezone_offset")) * 1000);
        readCity(state(), world);
        readAll(world, {{"ckfNeedLeave", ActivityController::getInstance()->kingdomFight.ckfNeedLeave},
                        {"ckfProtectTime", gameClock(ActivityController::getInstance()->kingdomFight.ckfProtectTime)}});
        map->replaceOwnMarches(world->as<Array>("m"));
        readStrength(world);
        readTaxes(state(), world);
        Taxes::announce();
    }
    if (!map->favorites.empty()) (new WorldGetFavoriteCommand)->sendAndRelease();  // a reply about one may have been lost
    if (data->has("treasureMap")) map->initTreasureInfo(data->as<Array>("treasureMap"));
    else map->clearTreasureInfo();
}
