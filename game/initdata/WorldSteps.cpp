/*
 * Brings the world map into line with the server's start data. Timed marches are dropped first;
 * then, if a "world" part was sent, the default map is entered, the clock is set, and city, own
 * marches, strength, taxes and villages are read in turn. The clock comes before the readers
 * because they note times by it. Favourites and treasure maps are handled even when there is no
 * "world" part.
 */
#include "game/base/News.h"
#include "game/buildings/income/Taxes.h"
#include "game/events/ActivityController.h"
#include "game/initdata/InitSteps.h"
#include "game/models/city/GridType.h"
#include "game/models/Fields.h"
#include "game/models/ServerClock.h"
#include "game/models/State.h"
#include "game/troops/MilitiaCall.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/marches/TimeUpMarchProcesser.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

void readCity(CityState& city, const Dictionary* data) {
    int point = data->integer("point");
    // Index 0 means that the player has no place on the map, which is kept as {-1, -1}.
    world().ownCityPoint = point == 0 ? Vec2{-1, -1} : world().getPointByIndex(point);

    readAll(data, {{"cityDefValue", city.cityDefValue},
                   {"ft", city.cityDefFireTime},
                   {"lastCityDefTime", city.lastCityDefTime},
                   {"gridType", city.gridType}});
    // Notes when the defence value was taken, as later figures have to be reckoned from that
    // moment.
    city.cityDefReadTime = mapTime();
    // The server's "near the throne" holds only on relic ground; elsewhere it is turned into
    // "far". This needs the city's point and the grid type, so both are read above.
    if (city.gridType == GridType::NearThrone && !world().isOnRelicGround(world().ownCityPoint))
        city.gridType = GridType::FarFromThrone;
}

void readStrength(const Dictionary* data) {
    data->readIfPresent("lastStaminaTime", world().lastStaminaTime);
    readPresent(data, {{"sweepAccount", world().sweepAccount}, {"sweepMax", world().sweepMax}});
    readAll(data, {{"kitchenMilitiaMan", world().kitchenMilitia}, {"lastMilitiaManTime", world().lastMilitiaTime}});
    MilitiaCall::read(data);
    // Stamina is read last, so that whoever hears the news finds its time and limits already
    // updated. Without a stamina value no news is posted.
    if (data->readIfPresent("stamina", world().stamina)) post(News::staminaChanged);
}

void readTaxes(CityState& city, const Dictionary* data) {
    readAll(data, {{"lastImposeTime", city.lastImposeTime},
                   {"shieldReleaseTime", city.shieldReleaseTime},
                   {"imposeTimeInterval", city.imposeTimeInterval},
                   {"imposeCount", city.imposeCount},
                   {"canImposeCount", city.canImposeCount}});
}

void readVillages(WorldState& world, const Dictionary* data) {
    readAll(data, {{"villageAddOutPutEndTime", world.villageAddOutPutEndTime},
                   {"villageAddOutPutPercent", world.villageAddOutPutPercent}});
}

}  // namespace

void CCCommonUtils::initWorld(const Dictionary* data) {
    TimeUpMarchProcesser::getInstance()->clear();
    if (auto* sent = data->as<Dictionary>("world")) {
        world().enterMap(MapType::Default);
        // The server's time is in seconds and the map's clock in milliseconds: 1,000 becomes
        // 1,000,000. The time stands in the outer data, not in the "world" part.
        world().resetTime(double(data->integer64(serverTimeKey)) * 1000);
        readCity(state(), sent);
        readAll(sent, {{"ckfNeedLeave", events().kingdomFight.ckfNeedLeave},
                       {"ckfProtectTime", gameClock(events().kingdomFight.ckfProtectTime)}});
        world().replaceOwnMarches(sent->as<Array>("m"));
        readStrength(sent);
        readTaxes(state(), sent);
        readVillages(state(), sent);
        Taxes::announce();
    }
    if (!world().favorites.empty()) (new WorldGetFavoriteCommand)->sendAndRelease();  // a reply about one may have been lost
    // A missing key means that there are no treasures: the old ones are cleared, not kept.
    if (data->has("treasureMap")) world().initTreasureInfo(data->as<Array>("treasureMap"));
    else world().clearTreasureInfo();
}
