/*
 * Passes on what the server reports of the player's belongings to the objects that hold them:
 * tools, gold, resources, generals, buildings. Changes to items and to the player's record are
 * applied first and then noted with the transport, by item id or by key.
 */
#include "game/push/PossessionPushes.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/lord/News.h"
#include "game/lord/PlayerNews.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/world/News.h"

using namespace engine;

namespace {

void noteCount(const Dictionary* item) { transport().noteTotal(std::to_string(item->integer("itemId"))); }

}  // namespace

void ItemAddPush::handleResponse(Dictionary* message) {
    auto* item = message->dictionary("params");
    tools().pushAddTool(item);
    noteCount(item);
}

void ItemDelPush::handleResponse(Dictionary* message) {
    auto* item = message->dictionary("params");
    tools().pushDelTool(item);
    noteCount(item);
}

void ItemUsePush::handleResponse(Dictionary* message) { post(News::fireworkLit, message->dictionary("params")); }

// Reads the amount as a successful verdict on a purchase does, through the same readGold.
void DiamondChangePush::handleResponse(Dictionary* message) { player().readGold(message->dictionary("params"), "gold"); }

void ResourcesPush::handleResponse(Dictionary* message) {
    state().resourceInfo.setResourceData(message->dictionary("params"));
    auto& generals = state().generals;
    // The generals stand beside params, under train. One that the state's list doesn't hold is
    // passed over; none is added here.
    for (auto* trained : recordsOf(message->dictionary("train")->array("gens")))
        if (auto* general = findIn(generals, trained->text("generalId"))) general->updateGeneralData(trained);
}

void PlayerInfoPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    takeNewsOfPlayer(params);
    for (auto& [key, value] : *params) transport().noteTotal(key);
    if (params->has("score")) post(News::vipChanged);
    // The record may change while there is no HUD yet to show it.
    if (state().isHudCreated) hud().setUserData();
}

void ResBuildingsPush::handleResponse(Dictionary* message) { city().refreshResTime(message->dictionary("params")); }
