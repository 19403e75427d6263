#include "game/world/marches/MarchTarget.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/world/Marches.h"
#include "game/ui/hints/Hints.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/TileKinds.h"
#include "game/world/WorldController.h"

namespace {

/// Stands for the player, who may take another name while a menu is open.
const std::string& ownSide() { return player().uid; }

/// Whom an army would meet there, as far as that matters to its lord.
std::string holderOf(const WorldCityInfo& tile) {
    if (isMonster(tile.cityType)) return tile.monster.id;
    if (isAllianceBuilding(tile.cityType)) return tile.territoryAllianceId;
    if (isWarBuilding(tile.cityType)) return WorldActivities::isHeldByOwnSide(tile.warBuilding()) ? ownSide() : "";
    return world().holderOf(tile.playerName).relation == Relation::Own ? ownSide() : tile.playerName;
}

/// Whether what stood on a tile has gone, though the map may still draw it for some time.
bool hasLeft(const WorldCityInfo& tile) {
    return tile.isBeatenMonster() || (tile.cityType == WorldCityType::WelfareTown && tile.endTime < mapTime());
}

}  // namespace

MarchTarget::MarchTarget(int index) : index(index) {
    if (auto* tile = findTileAtHome(index)) *this = MarchTarget(*tile);
}

MarchTarget::MarchTarget(const WorldCityInfo& tile)
    : index(tile.getMainIndex()), m_kingdom(tile.serverId), m_type(tile.cityType), m_holder(holderOf(tile)) {}

MarchTarget MarchTarget::monster(int index, const std::string& id) {
    MarchTarget target;
    target.index = index;
    target.m_kingdom = ownKingdom();
    target.m_type = WorldCityType::WildMonster;
    target.m_holder = id;
    return target;
}

bool MarchTarget::isGone() const {
    auto* tile = findTileOf(m_kingdom, index);
    if (!tile) return false;
    auto holder = holderOf(*tile);
    bool isOwnNow = m_holder.empty() && holder == ownSide();  // an army that he sent before has come there
    bool isOwnCamp = isOwnNow && m_type == WorldCityType::Ground && tile->cityType == WorldCityType::OccupiedTile;
    if (isOwnCamp) return false;
    return tile->cityType != m_type || hasLeft(*tile) || (holder != m_holder && !isOwnNow);
}

bool MarchTarget::tellIfGone() const {
    if (!isGone()) return false;
    CCCommonUtils::flyWarning(textFor(Text::targetIsGone));
    refetchMap();
    return true;
}

bool MarchTarget::isOtherKind() const {
    auto* tile = findTileOf(m_kingdom, index);
    return tile && tile->cityType != m_type;
}
