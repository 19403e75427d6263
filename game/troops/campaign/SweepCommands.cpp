/*
 * Books the server's answer to a started sweep: the gold first, then the items used and the new
 * queue, each only if the answer has it.
 */
#include "game/troops/campaign/SweepCommands.h"

#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/quests/News.h"

using namespace engine;

void SweepStartCommand::handleSuccess(Dictionary* params) {
    player().readGold(params, "gold");
    if (auto* used = params->as<Dictionary>("dec")) tools().pushAddTool(used);
    if (auto* queue = params->as<Dictionary>("queue")) queues().addQueueInfo(queue);
    // Posted last, so that listeners find the new state.
    post(News::stageChanged);
}
