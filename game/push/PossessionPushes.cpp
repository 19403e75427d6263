#include "game/push/PossessionPushes.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"

using namespace engine;

void ItemAddPush::handleResponse(Dictionary* message) { tools().pushAddTool(message->dictionary("params")); }

void ItemDelPush::handleResponse(Dictionary* message) { tools().pushDelTool(message->dictionary("params")); }

void ItemUsePush::handleResponse(Dictionary* message) { post("showFirework", message->dictionary("params")); }

void DiamondChangePush::handleResponse(Dictionary* message) { player().readGold(message->dictionary("params"), "gold"); }

void ResourcesPush::handleResponse(Dictionary* message) {
    state().resourceInfo.setResourceData(message->dictionary("params"));
    auto& generals = state().generals;
    for (auto* trained : recordsOf(message->dictionary("train")->array("gens")))
        if (auto* general = findIn(generals, trained->text("generalId"))) general->updateGeneralData(trained);
}

void PlayerInfoPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    player().updateInfo(params);
    if (params->has("score")) post("vip.refresh");
    if (state().isHudCreated) hud().setUserData();
}

void ResBuildingsPush::handleResponse(Dictionary* message) { city().refreshResTime(message->dictionary("params")); }
