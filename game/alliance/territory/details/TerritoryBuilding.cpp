/*
 * Joins the world's record of a building with a copy kept here, and reckons what changes by the
 * clock. State and figures are read through tile(), which gives the world's record while it still
 * fits and the copy otherwise. read writes the server's words into whichever of the two that is,
 * then renews the copy. Durability, time left and stock are worked out from start times and rates
 * whenever they are asked for, so a screen can ask each second without a new reply.
 */
#include "game/alliance/territory/details/TerritoryBuilding.h"

#include "game/alliance/OwnAlliance.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;
using enum AllianceBuildingRef::State;

namespace {

// Map times are in milliseconds: 2500 of them make 2 whole seconds. A time still ahead counts as
// 0.
double secondsSince(double time) { return std::max(std::floor((mapTime() - time) / 1000), 0.0); }
// A negative upper bound is raised to 0, because std::clamp requires that the lower bound not
// exceed the upper.
int64_t within(double value, int most) { return std::llround(std::clamp<double>(value, 0, std::max(most, 0))); }

}  // namespace

TerritoryBuilding::TerritoryBuilding(const WorldCityInfo& tile) : m_known(tile) { remember(); }

void TerritoryBuilding::read(const Dictionary& description) {
    auto& record = tile();
    auto building = work();
    building.read(&description);
    readPresent(&description, {{"uid", building.uid},
                               {"flag", record.banner.tflag},
                               {"allianceId", record.territoryAllianceId},
                               {"allianceName", record.territoryName},
                               {"allianceAbbr", record.territoryAbbr}});
    record.areaOwner.read(&description);
    readProgress(description);
    readName(description);
    // This comes last, so that the copy holds all that was just read.
    remember();
}

/// Reads what changes by the clock: the durability while it is worked on, or the stock of a mine.
void TerritoryBuilding::readProgress(const Dictionary& description) {
    auto building = work();
    auto& mine = tile().superMine;
    description.readIfPresent("startTime", isOpenMine() ? mine.gatherStartTime : building.startTime);
    double& rate = isOpenMine() ? mine.gatherRate : building.rate;
    // If both keys are there, buildingSpd wins, being read last. A speed of 0.5 becomes a rate of
    // 500 a second, the unit by which the methods below multiply.
    for (auto* key : {"speed", "buildingSpd"})  // the first is what a tile's detail says of a fortress
        if (description.has(key)) rate = description.number(key) * 1000;
}

void TerritoryBuilding::readName(const Dictionary& description) {
    auto& record = tile();
    // The number and the resource are read before the name, since the standard name is made from
    // them when the server sends none.
    description.readIfPresent("count", kind() == AllianceTower ? record.tower.ttcount : record.fortress.tcount);
    if (kind() == AllianceSuperMine && description.has("resType"))
        record.superMine.tres = WorldResourceTypeLord(description.integer("resType"));
    if (!description.readIfPresent("name", record.territoryNickname)) record.territoryNickname = standardName();
}

// The index alone is not enough: another building may stand there by now, or the record may belong
// to another server. The method is const yet hands out a record to write to, which is why m_known
// is mutable.
WorldCityInfo& TerritoryBuilding::tile() const {
    auto* record = world().findTile(index());
    return record && record->cityType == kind() && record->serverId == m_known.serverId ? *record : m_known;
}

std::string TerritoryBuilding::standardName() const {
    auto& record = tile();
    int number = kind() == AllianceTower ? record.tower.ttcount : record.fortress.tcount;
    return AllianceTerritoryInfo::standardName(int(kind()), kind() == AllianceSuperMine ? int(record.superMine.tres) : number);
}

bool TerritoryBuilding::isAtHome() const { return WorldController::isInSelfServer(m_known.serverId); }
bool TerritoryBuilding::isOfOwnAlliance() const { return isOwnAlliance(tile().territoryAllianceId); }

bool TerritoryBuilding::isOpenMine() const {
    return kind() == AllianceSuperMine && (state() == Empty || state() == Damaged || state() == Falling);
}

bool TerritoryBuilding::isInUse() const { return (kind() == AllianceTower || kind() == AllianceWarehouse) && state() == Empty; }

// Any officer may remove other buildings; a fortress or banner takes the leader's rank.
bool TerritoryBuilding::hasRankToRemove() const {
    return isAllianceOfficer() && (!isStronghold() || ownAlliance().rank >= AllianceRank::Leader);
}

// A building falling for 60 seconds at a rate of 2 from 1000 stands at 880. Counted from the end,
// with a maximum of 5000, a rate of 2 and 100 seconds left, it stands at 4800. Without a rate, the
// count starts from the stored durability instead.
int64_t TerritoryBuilding::durabilityNow() const {
    auto building = work();
    double done = secondsSince(building.startTime) * building.rate;
    switch (state()) {
        case Rising:
        case Mending: {
            // A rising banner and a fortress under repair are reckoned back from the end of the work.
            bool countsFromEnd = building.rate > 0 && kind() == (state() == Rising ? AllianceBanner : AllianceFortress);
            return within(
                countsFromEnd ? building.maxDurability - double(secondsLeft()) * building.rate : building.durability + done,
                building.maxDurability);
        }
        case Manned:
        case Empty: return building.maxDurability;
        case Falling: return within(building.durability - done, building.maxDurability);
        default: return building.durability;
    }
}

// Rounded up, so a last part of a second still counts as 1. Once the time has passed it stays at
// 0.
int64_t TerritoryBuilding::secondsLeft() const { return within(std::ceil(secondsUntil(work().updateTime)), INT_MAX); }

// The stock shrinks just while the state is Falling. At 1.5 a second, 900 is down to 748 after 101
// seconds, rounded down from 748.5.
int64_t TerritoryBuilding::stockNow() const {
    auto& mine = tile().superMine;
    double gathered = state() == Falling ? secondsSince(mine.gatherStartTime) * mine.gatherRate : 0;
    return within(std::floor(mine.remaining - gathered), mine.remaining);
}
