/*
 * Sorts the buildings in a server reply by kind and fills the gaps with placeholders, so that a
 * list can show what the alliance may still get. The constructor first reads the real entries,
 * which also tells whether a fortress is placed or finished. The placeholders come after that,
 * because their locks and numbers depend on those flags and counts. The free functions below turn
 * types and states into texts, pictures and table rows.
 */
#include "game/alliance/territory/TerritoryOverview.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldTiles.h"
#include "game/world/model/WorldCityInfo.h"

using namespace engine;
using namespace TerritoryKind;

namespace {

// States 0 and 1 are those that `territoryStateText` calls building and unfinished.
constexpr int bossType = 29, firstFinishedState = 2;

AllianceTerritoryInfo* buildingFrom(const Dictionary* entry) {
    auto* building = make<AllianceTerritoryInfo>();
    building->parseInfo(entry);
    return building;
}

// The number serves both as the count and in the standard name. The tile is `nowhere` rather than
// 0, since 0 marks a building that waits to be placed.
AllianceTerritoryInfo* makeLocked(int type, int number) {
    auto* building = make<AllianceTerritoryInfo>();
    building->type = type;
    building->count = number;
    building->name = AllianceTerritoryInfo::standardName(type, number);
    building->pointId = TerritoryOverview::nowhere;
    building->markFlag = true;
    return building;
}

}  // namespace

TerritoryOverview::TerritoryOverview(const Dictionary& reply) {
    for (auto* entry : recordsOf(reply.array("territory"))) add(buildingFrom(entry));

    // Counted before the locked places are added, as these bring the list up to `places`. With 2
    // fortresses of 5, the placeholders get the numbers 3, 4 and 5.
    int fortresses = int(of(Fortresses).size()), places = reply.integer("num");
    addLockedPlaces(Fortresses, TerritoryType::Fortress, places);
    if (isSwitchedOn(Towers) && fortresses != places) {
        // Only the towers that come with the very next fortress are previewed. With 2 fortresses,
        // 4 towers and 2 more from the third fortress, locked towers 5 and 6 are added.
        int withNextFortress = fortressRules(fortresses + 1).integer("towermunber_add");
        addLockedPlaces(Towers, TerritoryType::Tower, std::ssize(of(Towers)) + withNextFortress);
    }
    completeMines();
    if (of(Warehouse).empty()) m_buildings[Warehouse].push_back(makeUnplaced(TerritoryType::Warehouse));
    if (isSwitchedOn(Banners)) addBanners(reply.array("territoryFlag"));
    // The boss is never read from the reply; this one entry keeps its list from being empty.
    m_buildings[Boss].push_back(makeLocked(bossType, 0));
}

bool TerritoryOverview::isSwitchedOn(int kind) {
    // Only towers and banners have a switch; any other kind counts as on.
    if (kind == Towers) return state().territoryTowerSwitch == 1;
    return kind != Banners || state().territoryBannerSwitch == 1;
}

bool TerritoryOverview::awaitsFirstFortress() const {
    return !isFortressPlaced && std::ranges::any_of(of(Fortresses), [](auto& fortress) { return fortress->openFlag != 0; });
}

void TerritoryOverview::add(AllianceTerritoryInfo* building) {
    // A type without a case here is dropped.
    switch (building->type) {
        case TerritoryType::Fortress:
            isFortressPlaced |= building->pointId != 0;
            isFortressFinished |= building->stat >= firstFinishedState;
            return m_buildings[Fortresses].push_back(building);
        case TerritoryType::Tower:
            // An unplaced tower stays locked until a fortress is finished. The flag covers only
            // the fortresses read so far, so this depends on the order of the reply.
            if (!isFortressFinished && building->pointId == 0) building->openFlag = 0;
            return m_buildings[Towers].push_back(building);
        case TerritoryType::SuperMine: return m_buildings[Mines].push_back(building);
        case TerritoryType::Warehouse: return m_buildings[Warehouse].push_back(building);
        case TerritoryType::Banner: return m_buildings[Banners].push_back(building);
    }
}

void TerritoryOverview::addLockedPlaces(int kind, int type, int64_t total) {
    constexpr int64_t mostPlaces = 100;  // whatever a damaged reply says
    auto& buildings = m_buildings[size_t(kind)];
    while (std::ssize(buildings) < std::min(total, mostPlaces)) buildings.push_back(makeLocked(type, int(buildings.size()) + 1));
}

// Leaves the tile and the `markFlag` at their defaults. It must run after all fortresses are read,
// because `isFortressFinished` decides whether the building is open.
AllianceTerritoryInfo* TerritoryOverview::makeUnplaced(int type, int resource) const {
    auto* building = make<AllianceTerritoryInfo>();
    building->type = type;
    building->resType = resource;
    building->name = AllianceTerritoryInfo::standardName(type, resource);
    building->allianceAbbr = ownAlliance().abbr;
    building->openFlag = isFortressFinished;
    return building;
}

/// Adds the mines that don't stand. An alliance chooses one of four: the one that stands locks the others.
void TerritoryOverview::completeMines() {
    // More than one mine means that the reply brought the choice itself, so nothing is added.
    if (of(Mines).size() > 1) return;
    // Empties the list to rebuild it in the fixed order below, with the standing mine at its own
    // resource's place.
    auto standing = std::exchange(m_buildings[Mines], {});
    for (int resource : {Resource::Food, Resource::Wood, Resource::Iron, Resource::Stone}) {
        auto* mine = makeUnplaced(TerritoryType::SuperMine, resource);
        if (!standing.empty()) {
            // Locks the placeholder before it may be swapped for the standing mine, whose own
            // flags thus stay as the server sent them. If an iron mine stands, food, wood and
            // stone are locked.
            mine->openFlag = 0;
            mine->markFlag = true;
            if (standing.front()->resType == resource) mine = standing.front();
        }
        m_buildings[Mines].push_back(mine);
    }
}

void TerritoryOverview::addBanners(const Array* entries) {
    for (auto* entry : recordsOf(entries))
        if (auto* banner = buildingFrom(entry); banner->type == TerritoryType::Banner) add(banner);
    // Depends on the reply's array, not on how many banners were taken from it.
    if (!entries->empty()) return;
    auto* placeholder = makeUnplaced(TerritoryType::Banner);
    placeholder->pointId = nowhere;
    add(placeholder);
}

std::string territoryStateText(int type, int state) {
    using Keys = std::array<const char*, 7>;
    constexpr Keys ofStronghold{Text::stateBuilding, Text::stateUnfinished, Text::stateGarrisoned, Text::stateNotGarrisoned,
                                Text::stateDamaged,  Text::stateRepairing,  Text::stateUnderAttack};
    static const std::map<int, Keys> byType{
        {TerritoryType::Fortress, ofStronghold},
        {TerritoryType::Banner, ofStronghold},
        {TerritoryType::SuperMine,
         {Text::stateBuilding, Text::stateUnfinished, nullptr, Text::stateReadyToGather, Text::stateReadyToGather, nullptr,
          Text::stateGathering}},
        {TerritoryType::Tower, {Text::stateBuilding, Text::stateUnfinished, nullptr, Text::stateOnGuard}},
        {TerritoryType::Warehouse, {Text::stateBuilding, Text::stateUnfinished, nullptr, Text::stateOpen}},
    };
    auto* keys = findIn(byType, type);
    // The cast turns a negative state into a huge index, which the size check rejects. Short rows
    // are padded with null: a tower has a text in state 3 but none in state 5.
    auto* key = keys && size_t(state) < keys->size() ? (*keys)[size_t(state)] : nullptr;
    return key ? textFor(key) : "";
}

bool doesTerritoryNeedHelp(int type, int state) {
    using enum AllianceBuildingRef::State;
    // Only fortresses and banners are held by a garrison here, so being empty, damaged or under
    // attack matters for them alone; being unfinished matters for every type.
    bool isStronghold = type == TerritoryType::Fortress || type == TerritoryType::Banner;
    return state == Unfinished || (isStronghold && (state == Empty || state == Damaged || state == Falling));
}

const Dictionary& fortressRules(int number) {
    // Fortress 1 has row 6001. The row is dereferenced unchecked, so the number must be one that
    // the table has.
    constexpr int rowBeforeFortresses = 6000;
    return *rowFor(rowBeforeFortresses + number);
}

const char* territoryPicture(int type, int resource) {
    constexpr std::array ofMines{"territory_resource_wood.png", "territory_resource_stone.png", "territory_resource_iron.png",
                                 "territory_resource_food.png"};
    switch (type) {
        case TerritoryType::Fortress: return "territory_building_lv1.png";
        // The resource's number is the index, so the pictures must keep this order. A number past
        // the end, or a negative one through the cast, gives the last picture.
        case TerritoryType::SuperMine: return ofMines[std::min(size_t(resource), ofMines.size() - 1)];
        case TerritoryType::Warehouse: return "territory_warehouse0.png";
        case TerritoryType::Tower: return "territory_tower1.png";
        default: return "territory_tower0.png";
    }
}
