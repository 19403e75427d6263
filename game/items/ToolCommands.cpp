#include "game/items/ToolCommands.h"

#include "game/base/News.h"
#include "game/channel/Analytics.h"
#include "game/items/ToolController.h"

using namespace engine;

ToolUseCommand::ToolUseCommand(std::string_view name, const std::string& uuid, int num) : CommandBase(name) {
    putParam("uuid", uuid);
    putParam("num", num);
    setRefusalNotice(RefusalNotice::Dialog);
}

void ToolUseCommand::handleSuccess(Dictionary* params) { ToolController::getInstance()->retUseTool(params); }

void ToolUseCommand::handleFailure() { post("msg.remove.wait"); }

ToolBuyCommand::ToolBuyCommand(std::string_view name, const std::string& itemId, int num, bool quiet, bool batch, bool withGold)
    : CommandBase(name, CheckType::SameValues, Dictionary::create()), m_itemId(itemId), m_num(num), m_quiet(quiet) {
    getCheckDict()->set("itemId", itemId);
    putParam("itemId", itemId);
    putParam("num", num);
    putParam("gold", int(withGold));
    if (batch) putParam("batch", 1);
}

void ToolBuyCommand::handleSuccess(Dictionary* params) {
    ToolController::getInstance()->retBuyTool(params, m_quiet, m_num);
    Analytics::getInstance()->onPurchase(m_itemId, std::to_string(m_num), 0, "cd");
}
