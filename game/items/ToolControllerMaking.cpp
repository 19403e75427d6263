#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/texts/Names.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MakingCommands.h"
#include "game/models/State.h"
#include "game/net/Sent.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

void tellWorkshop() { post("mateTool.create.end"); }

/// The answer names the price of a place, not what is left.
void takePriceOfPlace(const Dictionary& price) {
    auto& store = state().resourceInfo;
    for (auto [key, amount] :
         {std::pair{"wood", &store.wood}, {"stone", &store.stone}, {"iron", &store.iron}, {"food", &store.food}})
        *amount = std::max<int64_t>(*amount - price.integer64(key), 0);
    post("city_resources_update");
}

}  // namespace

bool ToolController::startMakeTool(int itemId) { return sent(new ToolCreateCommand(std::to_string(itemId))); }

bool ToolController::addMakeToolQueue(int num) { return sent(new ToolQueueAddCommand(num)); }

bool ToolController::cancelMakeTool(int index) { return sent(new ToolQueueCancelCommand(index)); }

bool ToolController::getMakeTool(const std::string& queueUuid) { return sent(new ToolHavestCommand(queueUuid)); }

void ToolController::retMakeTool(const Dictionary* params) {
    logDebug("start create tool!");
    if (auto* queue = params->as<Dictionary>("queue")) queues().addQueueInfo(queue);
    tellWorkshop();
}

void ToolController::endAddMakeToolQueue(Dictionary* params) {
    params->readIfPresent("materialBackup", player().materialBackup);
    player().readGold(params, "gold");
    takePriceOfPlace(*params);
    post("updateLockCell", params);
}

void ToolController::endCancelMakeTool(const Dictionary* params) {
    if (params->has("qid")) queues().addQueueInfo(params);
    tellWorkshop();
}

void ToolController::retGetMakeTool(const Dictionary* params) {
    if (auto* made = params->as<Dictionary>("add")) {
        pushAddTool(made);
        flyToolReward(made->integer("itemId"));
        auto text = textFor(Text::workshopMadeItem, CCCommonUtils::getNameById(made->text("itemId")));
        CCCommonUtils::flyHint("icon_kuang_gantan.png", "", text, 0, false, 0.2f);

        if (auto* queue = params->dictionary("queue"); queue->number("updateTime") > 0) {
            queues().addQueueInfo(queue);
            post("addFunBuildState");
        }
    }
    tellWorkshop();
}
