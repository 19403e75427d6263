#include "game/items/ToolController.h"

#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/PlayerObjects.h"

#include <algorithm>

namespace {

/// Materials come and go in large numbers: none of them is news.
bool isMaterial(int id) { return (id >= 202011 && id <= 202996) || (id >= 201090 && id <= 201125); }

void post(const char* name) { CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(name); }

}  // namespace

ToolController* ToolController::getInstance() { return PlayerObjects::get<ToolController>(); }

void ToolController::addToNewGoodsList(int id) {
    if (isMaterial(id) || std::ranges::find(m_newGoods, id) != m_newGoods.end()) return;
    m_newGoods.push_back(id);
    post("showEquipTips");
    post("msg.has.new.good");
}

void ToolController::removeFromNewGoodsList(int id) {
    if (std::erase(m_newGoods, id) > 0) post("msg.has.new.good");
}
