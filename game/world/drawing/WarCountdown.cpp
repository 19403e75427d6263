#include "game/world/drawing/WarCountdown.h"

#include "game/base/Lists.h"
#include "game/models/State.h"
#include "game/texts/world/WorldTiles.h"
#include "game/world/model/Palaces.h"
#include "game/world/WorldController.h"

using enum WorldActivityState;

namespace {

constexpr double day = 86'400'000;

/// The server tells at once of the wars at home. Of one abroad only the tile itself knows, from when it was fetched.
const WarTimes& warFor(const WorldCityInfo& building) {
    auto* war = building.cityType == WorldCityType::ZodiacBuilding ? findIn(world().zodiacActivities, building.getMainIndex())
                                                                   : findIn(world().activities, WorldActivityType::ThroneWar);
    if (war && WorldGeometry::isInSelfServer(building.serverId)) return *war;
    return building.warBuilding();
}

}  // namespace

WarCountdown::WarCountdown(const WorldCityInfo& building) {
    bool isPalace = building.cityType == WorldCityType::ZodiacBuilding;
    auto& war = warFor(building);
    double now = mapTime(), appointmentEnd = appointmentEndOf(building);
    state = isPalace ? WorldActivities::getZodiacActivityState(war) : WorldActivities::getKingActivityState(war);
    if (state == Closed && war.openTime - now <= 5 * day) {
        title = isPalace ? Text::palaceOpeningSoon : Text::throneOpeningSoon;
        end = war.openTime - now <= 2 * day ? war.openTime : 0;
    } else if (state == Fighting) {
        title = Text::mapWarEndsIn;
        end = war.endTime;
    } else if (state == Open && appointmentEnd > now) {
        title = Text::mapTimeToAppoint;
        end = appointmentEnd;
    } else if (state == Open && war.startTime > now) {  // after a war the server has yet to name the next
        title = Text::mapWarBeginsIn;
        end = war.startTime;
    }
}
