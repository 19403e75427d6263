/*
 * Small helpers for events: a test for the present day, and the handling of rewards and item
 * counts.
 */
#include "game/events/model/EventRules.h"

#include "engine/base/Events.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

bool isToday(int64_t time) {
    constexpr int64_t day = 86'400;
    // With the next midnight at 1,000,000, the day begins at 913,600, and that second already
    // counts.
    return time >= state().getTomorrowTime() - day;
}

void giveAndTell(Array* rewards) {
    if (auto gains = rewardKeeper().retReward(rewards, true); !gains.empty()) CCCommonUtils::flyWarning(gains);
}

void tellItemsChanged() { Events::shared().dispatch("msg_refreash_tool_data"); }

void takeOneItem(int itemId) {
    auto* item = tools().findTool(itemId);
    // An unknown or used-up item is left alone, so this never takes a count below zero.
    if (item && item->getCNT() > 0) item->setCNT(item->getCNT() - 1);
}
