/*
 * Sends the material workshop's requests and takes in the server's answers. The methods that
 * start, extend, cancel or collect return only whether the request went out; state changes when
 * the matching answer is handled. Those answers hand queue records to the queue controller, and
 * news then tells the screens to read them again.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/texts/Names.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MakingCommands.h"
#include "game/items/workshop/MaterialWorkshop.h"
#include "game/models/State.h"
#include "game/net/Sent.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

void postWorkshopChange() { post(News::workshopChanged); }

/// Takes the price of the workshop's next place ahead of the reply, unless it is gold.
AdvancePayment* payForPlace() {
    // Null stands for a price in gold, so such a command carries no advance.
    auto price = MaterialWorkshop::priceOfNextPlace();
    return price ? AdvancePayment::ofResources({{price->resource, price->amount}}) : nullptr;
}

}  // namespace

bool ToolController::startMakeTool(int itemId) { return sent(new ToolCreateCommand(std::to_string(itemId))); }

bool ToolController::addMakeToolQueue(int num) {
    auto* command = new ToolQueueAddCommand(num);
    // The payment has to be attached before `sent` takes the command.
    command->setAdvance(payForPlace());
    return sent(command);
}

bool ToolController::cancelMakeTool(int index) { return sent(new ToolQueueCancelCommand(index)); }

bool ToolController::getMakeTool(const std::string& queueUuid) { return sent(new ToolHavestCommand(queueUuid)); }

void ToolController::retMakeTool(const Dictionary* params) {
    logDebug("start create tool!");
    // The news goes out even without a queue in the answer.
    if (auto* queue = params->as<Dictionary>("queue")) queues().addQueueInfo(queue);
    postWorkshopChange();
}

/// Opens another place in the workshop. The wood, stone, iron and food in the answer are the price. It is paid already.
void ToolController::endAddMakeToolQueue(Dictionary* params) {
    params->readIfPresent("materialBackup", player().materialBackup);
    player().readGold(params, "gold");
    post(News::workshopSlotBought, params);
}

void ToolController::endCancelMakeTool(const Dictionary* params) {
    // Here the answer itself is the queue record, recognised by its "qid", not a part under
    // "queue".
    if (params->has("qid")) queues().addQueueInfo(params);
    postWorkshopChange();
}

void ToolController::retGetMakeTool(const Dictionary* params) {
    if (auto* made = params->as<Dictionary>("add")) {
        // The gain is recorded first, so the count is up to date before the item flies and the
        // hint appears.
        pushAddTool(made);
        flyToolReward(made->integer("itemId"));
        auto text = textFor(Text::workshopMadeItem, CCCommonUtils::getNameById(made->text("itemId")));
        CCCommonUtils::flyHint("icon_kuang_gantan.png", "", text, 0, false, 0.2f);

        // An update time above 0 means that the queue has gone on to other work; only then is it
        // taken over and its beginning announced.
        if (auto* queue = params->dictionary("queue"); queue->number("updateTime") > 0) {
            queues().addQueueInfo(queue);
            post(News::workshopBegan);
        }
    }
    postWorkshopChange();
}
