/*
 * Fills reward records from dictionaries and sorts a list of rewards for display, without changing
 * the list that it is given.
 */
#include "game/models/items/RewardInfo.h"

#include "game/base/Lists.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/Fields.h"

using namespace engine;

Array* rewardsInOrder(const Array* rewards) {
    auto* ordered = Array::create();
    auto typeOf = [](Object* reward) {
        auto* data = dynamic_cast<Dictionary*>(reward);
        return data ? data->integer("type") : 0;
    };
    for (auto& reward : *rewards) {
        switch (typeOf(reward)) {
            case Resource::Experience: ordered->insert(0, reward); break;
            // The comparison itself is the index: 1 when experience already stands in front,
            // otherwise 0. Power, experience and power again thus become experience, the second
            // power, the first power; everything else is added at the end in its own order.
            case Resource::Power: ordered->insert(typeOf(ordered->object(0)) == Resource::Experience, reward); break;
            default: ordered->add(reward.get());
        }
    }
    return ordered;
}

GCMRewardInfo::GCMRewardInfo(const Dictionary* data) {
    readAll(data, {{"actId", actId}, {"title", title}, {"contents", contents}, {"reward", reward}});
}

TimeExInfo::TimeExInfo(const Array* items, int value) : value(value), items(copyOf(items)) {}

DailyRwdInfo::DailyRwdInfo(const Dictionary* data) {
    readPresent(data, {{"day", day}, {"showDay", showDay}, {"multiple", multiple}, {"vipMultiple", vipMultiple}});
    reward = copyOf(data->array("reward"));
    vipReward = copyOf(data->array("vipReward"));
}
