/*
 * Sends the inspection of a village and the putting out of its fire, then copies the reply into
 * the city's record of that village. The village is looked up again by the tile that was sent, as
 * the reply isn't asked for it. Both end with a short notice, even when the city has no such
 * village any more.
 */
#include "game/world/commands/VillageCommands.h"

#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/WorldNews.h"
#include "game/ui/hints/Hints.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"

using namespace engine;

WorldVillageDetectCommand::WorldVillageDetectCommand(int villageId) : BannerCommand("world.village.detect") {
    putParam("villageId", villageId);
}

void WorldVillageDetectCommand::handleSuccess(Dictionary* params) {
    if (auto* village = city().getVillageByWorldPoint(getData()->integer("villageId"))) {
        // Only the fields that the reply contains are overwritten.
        readPresent(params, {{"lastDetectTime", village->lastDetectTime},
                             {"startFireTime", village->startFireTime},
                             {"stopFireTime", village->stopFireTime},
                             {"properDegree", village->properDegree}});
    }
    CCCommonUtils::flyWarning(textFor(Text::villageInspected));
}

WorldVillageOUTFIRECommand::WorldVillageOUTFIRECommand(int villageId) : BannerCommand("world.village.outfire") {
    // With 1 item or more, its uuid is sent and useDiamond is false. With 0, the uuid is left out
    // and useDiamond is true.
    auto& bucket = toolOf(ItemId::VillageFireFighters);
    bool hasBucket = bucket.getCNT() > 0;
    putParam("villageId", villageId);
    if (hasBucket) putParam("itemUUid", bucket.uuid);
    putParam("useDiamond", !hasBucket);
}

void WorldVillageOUTFIRECommand::handleSuccess(Dictionary* params) {
    int point = getData()->integer("villageId");
    if (auto* village = city().getVillageByWorldPoint(point)) {
        village->stopFireTime = params->number("stopFireTime");
        readPresent(params, {{"properDegree", village->properDegree}});
    }
    // This stands outside the lookup, so it runs even without a village record.
    burnVillage(point, params->number("stopFireTime"));
    if (params->has("itemId")) tools().addTool(params);
    player().readGold(params, "gold");
    CCCommonUtils::flyWarning(textFor(Text::villageFireIsOut));
}
