/*
 * Answers questions about the map from what is held in memory: tiles and village fires by index,
 * players by name. What is missing has a harmless answer of its own, such as null, an empty record
 * or "not burning", so callers need not ask first whether a tile has been fetched. The checks on
 * ground and fire build on the same look-ups.
 */
#include "game/world/model/WorldTiles.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/world/Wars.h"
#include "game/texts/world/World.h"
#include "game/world/model/Palaces.h"
#include "game/world/WorldController.h"

#include <unordered_set>

const WorldCityInfo* WorldTiles::findTile(int index) const { return findIn(tiles, index); }
WorldCityInfo* WorldTiles::findTile(int index) { return findIn(tiles, index); }

const PlayerTileInfo& WorldTiles::holderOf(const std::string& name) const {
    // One record shared by all unknown names, so that the reference returned outlives the call.
    static const PlayerTileInfo stranger;
    auto* holder = findIn(playerTiles, name);
    return holder ? *holder : stranger;
}

void WorldTiles::forgetAbsentPlayers() {
    // The views borrow the names inside `tiles`, which stays untouched while playerTiles is
    // trimmed.
    std::unordered_set<std::string_view> holders;
    for (auto& [index, tile] : tiles) holders.insert(tile.playerName);
    std::erase_if(playerTiles, [&](auto& entry) {
        auto& [name, holder] = entry;
        return !holders.contains(name) && relationTo(name, holder.allianceId) == Relation::Other;
    });
}

bool WorldTiles::isVillageBurning(int index) const {
    auto* fireEnd = findIn(villageFireTimes, index);
    // An entry of 0 lies in the past and so counts as no fire.
    return fireEnd && *fireEnd > mapTime();
}

bool WorldTiles::isCityCanSettle(int index, int footprint) const {
    auto isFree = [this](int place) {
        auto* tile = findTile(place);
        // A tile that is not known counts as free.
        return !tile || (tile->cityType == WorldCityType::Ground && tile->terrainType != "stop");
    };
    if (footprint == 1) return isFree(index);
    // Sizes other than 1 and 2 are let through unchecked.
    if (footprint != 2) return true;
    int width = world().mapWidth;
    // Indices begin at 1. With a width of 100, index 201 gives 200 % 100 = 0 and stands in the
    // first column, where index - 1 would be the end of the row before.
    if (index <= width || (index - 1) % width == 0) return false;  // half of it would lie outside the map
    // The index is the highest of the four: with a width of 100, 250 covers 250, 249, 150 and 149.
    return std::ranges::all_of(std::array{index, index - 1, index - width, index - width - 1}, isFree);
}

bool WorldTiles::isOnAllianceGround() const {
    auto* tile = findTile(world().getOwnCityIndex());
    return tile && tile->inAreaRange && tile->inOwnArea;
}

std::string WorldTiles::getWorldNameByType(WorldCityType type, int position) {
    using enum WorldCityType;
    switch (type) {
        case Ground: return textFor(Text::openLand);
        case ResourcePoint: return textFor(Text::placeOfResource);
        case Relic: return textFor(Text::tileRuins);
        case Throne: return textFor(Text::kingdomThrone);
        case ZodiacBuilding: return nameOfPalaceAt(position);
        case AllianceFortress: return textFor(Text::numberedFortress, "");
        case AllianceBanner: return textFor(Text::allianceBanner);
        case Trebuchet: return textFor(Text::throneTrebuchet);
        case Village: return textFor(Text::tileVillage);
        case FishingGround: return textFor(Text::tileFishingGround);
        default: return {};
    }
}
