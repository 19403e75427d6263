/*
 * Fetches, speeds up and destroys treasure maps, and carries successful replies into the world's
 * records, the tools and the player's gold. Fetching and destroying post the same news, after the
 * records have changed, so listeners read the new state.
 */
#include "game/world/commands/TreasureCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

WorldTreasureMapGetCommand::WorldTreasureMapGetCommand(int itemId) : BannerCommand("treasuremap.get") {
    putParam("itemid", std::to_string(itemId));
}

void WorldTreasureMapGetCommand::handleSuccess(Dictionary* params) {
    for (auto* map : recordsOf(params->array("treasureMap"))) world().addTreasureInfo(map);
    post(News::treasureMapsChanged);
}

WorldTreasureMapSpeedupCommand::WorldTreasureMapSpeedupCommand(const std::string& marchUuid) : BannerCommand("treasuremap.spd") {
    putParam("marchid", marchUuid);
}

void WorldTreasureMapSpeedupCommand::handleSuccess(Dictionary* params) {
    // The march may be gone when the reply comes; the gold is read all the same.
    if (auto* march = world().findMarch(getData()->text("marchid"))) {
        march->treasureMapFinishTime = 0;
        march->treasureMapTime = 0;
    }
    player().readGold(params, "gold");
}

WorldTreasureMapDestroyCommand::WorldTreasureMapDestroyCommand(const std::string& treasureUuid)
    : BannerCommand("treasuremap.destroy") {
    putParam("treasureuuid", treasureUuid);
}

void WorldTreasureMapDestroyCommand::handleSuccess(Dictionary* params) {
    // The tool and the destroyed map are handled independently: a reply may bring either one, and
    // news goes out only for a map.
    if (params->has("uuid") && params->has("count")) tools().addTool(params);
    if (!params->has("treasureuuid")) return;
    world().removeTreasureInfo(params->text("treasureuuid"));
    post(News::treasureMapsChanged);
}
