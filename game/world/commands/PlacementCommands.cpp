/*
 * Sends the requests that put things on a map tile or take them off, and applies what a successful
 * reply brings. The constructors add their own parameters to the point that the base class stores.
 * Most success handlers then announce the tile that the reply names, or the requested one when it
 * names none. The two that use an item also post the item use and refetch the map around the
 * requested point.
 */
#include "game/world/commands/PlacementCommands.h"

#include "game/items/ItemNews.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/world/WorldNews.h"
#include "game/world/MapUpdates.h"

using namespace engine;

namespace {

void showPlacedItem(int point) {
    postItemUse();
    refetchMapAround(point);
}

}  // namespace

WorldAddItemCommand::WorldAddItemCommand(int point, const std::string& itemUuid) : PlacementCommand("world.use", point) {
    putParam("itemUUid", itemUuid);
}

void WorldAddItemCommand::handleSuccess(Dictionary* params) {
    auto* item = tools().findTool(params->integer("itemid"));
    // An unknown itemid takes nothing off and announces nothing, but the refresh below still runs.
    bool isSpent = item && tools().takeUsed(item->itemId);
    if (isSpent && item->type == ToolType::AllianceMonster)
        announceTile(pointIn(params, "pointId"), Text::monsterSummonedAt, Text::tapToGoThere);
    showPlacedItem(getPoint());
}

WorldAllianceBossCreateCommand::WorldAllianceBossCreateCommand(int point, const std::string& itemUuid)
    : PlacementCommand("boss.put", point) {
    putParam("itemUUid", itemUuid);
}

void WorldAllianceBossCreateCommand::handleSuccess(Dictionary* params) {
    announceTile(pointIn(params, "pointId"), Text::allianceBossWaitsAt);
    // The alliance keeps its old points when the reply leaves them out.
    params->readIfPresent("alliancepoint", ownAlliance().alliancepoint);
    showPlacedItem(getPoint());
    refetchMap();
}

void WorldAllianceAreaCreateCommand::handleSuccess(Dictionary* params) {
    announceTile(pointIn(params, "pointId"), Text::fortressBeingBuiltAt);
}

bool WorldAllianceAreaCancelCommand::isAnswer(const Dictionary* params) const {
    // A reply that names no tile is taken only as a refusal. One that does must match this tile,
    // unless it is a refusal or the command's point is 0.
    return params->has("pointId") ? fitsPoint(params, "pointId") : isRefusal(params);
}

WorldTerritoryResCreateCommand::WorldTerritoryResCreateCommand(int point, int resType)
    : PlacementCommand("territory.resource.create", point) {
    putParam("resType", resType);
}

WorldTerritoryResCancelCommand::WorldTerritoryResCancelCommand(int point, const std::string& uid, int resType)
    : PlacementCommand("territory.resource.cancel", point, uid) {
    putParam("resType", resType);
}

WorldTerritoryBannerCreateCommand::WorldTerritoryBannerCreateCommand(int point, const std::string& flag, int gold)
    : PlacementCommand("territory.flag.create", point) {
    putParam("flag", flag.empty() ? "CN" : flag);
    putParam("gold", gold);
}

void WorldTerritoryBannerCreateCommand::handleSuccess(Dictionary* params) {
    player().readGold(params, "remainGold");
    announceTile(pointIn(params, "pointId"), Text::bannerBeingRaisedAt);
}
