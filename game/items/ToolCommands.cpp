#include "game/items/ToolCommands.h"

#include "game/base/News.h"
#include "game/common/Resources.h"
#include "game/items/ItemNews.h"
#include "game/items/ItemTerms.h"
#include "game/items/ToolController.h"

using namespace engine;

namespace {

void addToCount(int itemId, int64_t amount) {
    if (auto* item = tools().findTool(itemId)) item->setCNT(int(std::clamp<int64_t>(item->getCNT() + amount, 0, INT_MAX)));
}

}  // namespace

ToolUseCommand::ToolUseCommand(std::string_view name, const std::string& uuid, int num) : DialogCommand(name) {
    putParam("uuid", uuid);
    putParam("num", num);
}

void ToolUseCommand::handleSuccess(Dictionary* params) { tools().retUseTool(params); }

void ToolUseCommand::handleFailure() { post("msg.remove.wait"); }

ToolSellCommand::ToolSellCommand(const std::string& itemId, int count) : BannerCommand("recover.draw") {
    putParam("itemId", itemId);
    putParam("itemNum", count);
}

void ToolSellCommand::handleSuccess(Dictionary* params) {
    if (auto* left = params->as<Dictionary>("dec")) tools().pushAddTool(left);
    takeResources(params);
}

ItemComposeCommand::ItemComposeCommand(int itemId) : CommandBase("item.compose"), m_itemId(itemId) {
    putParam("itemId", std::to_string(itemId));
}

void ItemComposeCommand::handleSuccess(Dictionary*) {
    auto& rule = toolOf(m_itemId);
    addToCount(intOf(rule.para1), 1);
    for (auto& piece : piecesNeededWith(rule)) addToCount(piece.itemId, -int64_t(piece.count));
    tellOfItemUse();
}
