// What chests hold, as the log-in tells it. Nothing in the game asks for it.

#include "game/base/Lists.h"
#include "game/items/ToolController.h"

using namespace engine;

void ToolController::initToolReward(const Dictionary* data) {
    for (auto* chest : recordsOf(data->array("store"))) {
        auto* rewards = chest->as<Array>("reward");
        if (!rewards) continue;
        auto& contents = m_toolRewards[chest->integer("id")];
        contents.clear();
        for (auto* content : recordsOf(rewards)) contents.emplace_back(content);
    }
}

const std::vector<ToolRewardInfo>* ToolController::findToolRewards(int itemId) const { return findIn(m_toolRewards, itemId); }
