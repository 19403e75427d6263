#include "game/items/RewardController.h"

#include "game/common/Strings.h"
#include "game/models/ResourceInfo.h"

#include <map>

using namespace engine;

RewardController* RewardController::getInstance() {
    static RewardController controller;
    return &controller;
}

Array* RewardController::getBossReward(std::string_view text) const {
    static const std::map<std::string_view, int> kinds = {
        {"exp", Resource::Experience}, {"power", Resource::Power}, {"silver", Resource::Silver}, {"stone", Resource::Stone},
        {"wood", Resource::Wood},      {"iron", Resource::Iron},   {"food", Resource::Food},     {"goods", Resource::Item},
    };
    auto* rewards = Array::create();
    for (auto& entry : CCCommonUtils::split(text, "|")) {
        auto fields = CCCommonUtils::split(entry, ",");
        auto kind = kinds.find(fields.front());
        if (kind == kinds.end() || fields.size() < 3) continue;
        auto* reward = Dictionary::create();
        reward->set("t", std::to_string(kind->second));
        reward->set("v", fields[2]);
        reward->set("id", fields[1]);
        rewards->add(reward);
    }
    return rewards;
}
