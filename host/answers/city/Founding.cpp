/*
 * Gives the player villages, either founded by builders or taken over at a level. Both ways list a
 * village at level 0 first, because growTo can only raise a listed building, and add its parts
 * once it is settled that the village stays. Founding goes through beginRaising and may be
 * refused, which takes the village off the list again.
 */
#include "host/answers/city/Founding.h"

#include "game/buildings/BuildingCommands.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/world/villages/Village.h"
#include "host/answers/city/BuildingWork.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::now;

namespace {

/// The castle's levels open one village after the other.
int villagesAllowed(PracticeServer& server) {
    // Counts the thresholds that the castle has reached: with 5, 10 and 15, a castle at level 12
    // allows two villages.
    int castle = ServerCity(server).levelOf(BuildingType::Main);
    auto* levels = server.settings().dictionary("village_count");
    return int(std::ranges::count_if(std::array{"k1", "k2", "k3"}, [&](auto* key) { return castle >= levels->integer(key); }));
}

int freeVillagePos(PracticeServer& server) {
    int pos = FunBuildInfo::firstVillagePos;
    while (ServerCity(server).hasBuildingAt(pos)) ++pos;
    return pos;
}

/// A village has builders who work for no other.
Ref<Dictionary> addVillage(PracticeServer& server, int point) {
    ServerCity city(server);
    int pos = freeVillagePos(server);
    auto* village = buildingAt(BuildingType::Village, pos, 0);
    update(*village, *recordOf({{"worldPointId", point}, {"properDegree", 100}, {"startOccupyTime", now()}}));
    buildingsOf(server).add(village);
    // Builders belong to the place and stay when a refused founding removes its village, so the
    // next try there finds them and hires no second team.
    if (!city.idleQueue(QueueType::VillageBuilding, 0, pos)) city.hireVillageBuilders(pos);
    return village;
}

/// Gives a new village all its parts, and counts it as founded. Returns it and them.
Array* addParts(PracticeServer& server, const Dictionary& village) {
    auto* told = listOf({copyOf(village)});
    for (int part : Village::parts) {
        // Parts stand at level 1 at once, without work or price of their own. The answer gets
        // clones, so it shares no record with the player's list.
        auto* building = buildingAt(part, posOfPart(village, part), 1);
        buildingsOf(server).add(building);
        told->add(building->clone());
    }
    tellDeed(server, {Deed::VillageFounded});
    return told;
}

}  // namespace

bool mayFoundVillage(PracticeServer& server) {
    // Villages fill their places from the first one on, so the distance to the first free place is
    // their number.
    return freeVillagePos(server) - FunBuildInfo::firstVillagePos < villagesAllowed(server);
}

void foundVillage(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!mayFoundVillage(server)) return reply.refuse(Refusal::NoMoreVillages);
    auto village = addVillage(server, request.integer("pointId"));
    if (beginRaising(server, *village, GoldMode(request.integer("gold")), reply))
        reply.set("building", addParts(server, *village));
    else buildingsOf(server).remove(village);
}

Dictionary* takeOverVillage(PracticeServer& server, int point, int level) {
    auto village = addVillage(server, point);
    growTo(server, *atLevel(*village, level));
    // addVillage has seen to builders for this place and growTo gives them no work, so idle ones
    // are found here.
    auto* builders = ServerCity(server).idleQueue(QueueType::VillageBuilding, 0, village->integer("pos"));
    return recordOf({{"building", addParts(server, *village)}, {"queue", listOf({copyOf(*builders)})}});
}
