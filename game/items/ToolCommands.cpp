/*
 * Sends orders to use, sell or combine items, and books the answers in the bag.
 */
#include "game/items/ToolCommands.h"

#include "game/base/News.h"
#include "game/common/Resources.h"
#include "game/items/ItemNews.h"
#include "game/items/ItemTerms.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"

using namespace engine;

ToolUseCommand::ToolUseCommand(std::string_view name, const std::string& uuid, int num) : DialogCommand(name) {
    putParam("uuid", uuid);
    putParam("num", num);
}

// The count is read back from the request that was sent, not from the answer.
void ToolUseCommand::handleSuccess(Dictionary* params) { tools().retUseTool(params, getData()->integer("num")); }

void ToolUseCommand::handleFailure() { post(News::itemUseRefused); }

ToolSellCommand::ToolSellCommand(const std::string& itemId, int count) : BannerCommand("recover.draw") {
    putParam("itemId", itemId);
    putParam("itemNum", count);
}

void ToolSellCommand::handleSuccess(Dictionary* params) {
    // Refusals come through here too, and "dec" may be absent; the counts then stay as they are.
    if (auto* left = params->as<Dictionary>("dec")) tools().pushAddTool(left);
    takeResources(params);
}

ItemComposeCommand::ItemComposeCommand(int itemId) : BannerCommand("item.compose"), m_itemId(itemId) {
    putParam("itemId", std::to_string(itemId));
}

// Reads nothing from the answer: the counts are worked out here from the item's own rule, one
// whole more and each needed piece fewer.
void ItemComposeCommand::handleSuccess(Dictionary*) {
    auto& rule = toolOf(m_itemId);
    tools().changeCount(intOf(rule.para1), 1);
    for (auto& piece : piecesNeededWith(rule)) tools().changeCount(piece.itemId, -int64_t(piece.count));
    // Posted once, after all counts have changed, so that no listener sees half of the exchange.
    postItemUse();
}
