// Nothing in the game calls these: the day's offers stand on no screen, and nothing opens the travelling merchant's.

#include "game/common/Resources.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"

using namespace engine;

void ToolHotGetCommand::handleSuccess(Dictionary* params) { tools().retHotItems(params); }

ToolHotBuyCommand::ToolHotBuyCommand(const std::string& itemId, int num, int price, Callback* done)
    : ToolPurchaseCommand("hot.item.buy", itemId, num, done) {
    putParam("price", price);
}

void ToolHotBuyCommand::takeGoods(Dictionary* params) { tools().retBuyTool(params, false, 1); }

// The command that refreshes the goods inherits this, so its answer replaces the goods and the
// gold in the same way.
void ToolMerchantGetCommand::handleSuccess(Dictionary* params) {
    tools().retMerchantItems(params);
    player().readGold(params, "remainGold");
}

// Keeps its own copy of the good, so that the answer is booked for what was ordered even if the
// merchant's list has changed by then. The position is not sent: it only serves to book the
// answer.
ToolMerchantBuyCommand::ToolMerchantBuyCommand(const MerchantToolInfo& good, int position, Callback* done)
    : ToolPurchaseCommand("hot.item.v2.buy", std::to_string(good.itemId), good.num, done), m_good(good), m_position(position) {
    putParam("itemNum", good.itemNum);
    putParam("price", int(good.price));
    putParam("priceType", good.priceType);
}

// Gold, crystals and resources are taken over before the goods are booked, so that whatever the
// booking sets off already finds the new balances.
void ToolMerchantBuyCommand::takeGoods(Dictionary* params) {
    player().readGold(params, "remainGold");
    takeCrystals(params);
    state().resourceInfo.setResourceData(params->dictionary("resource"));
    tools().retBuyMerchantTool(params, m_good, m_position);
}
