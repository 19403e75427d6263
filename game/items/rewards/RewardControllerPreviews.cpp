// Nothing in the game calls these: what a list of rewards would give, told as numbers before it is applied.

#include "game/base/Lists.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"

using namespace engine;

namespace {

// The defaults stand for a place beyond the end of the list.
struct Preview {
    int type = -1;
    int64_t value = 0;  // the amount, or an item's id
    int64_t items = 0;
};

// Must run before the list is applied, because granted compares items with the bag. Entries of
// other types take no place, so an index counts previews and not entries.
std::vector<Preview> previewsOf(const Array* rewards) {
    std::vector<Preview> previews;
    if (!rewards) return previews;
    for (auto* entry : recordsOf(rewardsInOrder(rewards))) {
        auto reward = Reward::granted(entry);
        bool isCounted = reward.type >= Resource::Wood && reward.type <= RewardType::DragonGold;
        if (reward.type == Resource::Item) previews.push_back({reward.type, reward.id, reward.amount});
        else if (isCounted && reward.type != RewardType::General) previews.push_back({reward.type, entry->integer64("value")});
    }
    return previews;
}

Preview previewAt(const Array* rewards, size_t index) {
    auto previews = previewsOf(rewards);
    // A negative index has become a huge number in the conversion to size_t, so this one
    // comparison catches it as well.
    return index < previews.size() ? previews[index] : Preview{};
}

}  // namespace

Array* RewardController::retRewardArr(const Array* rewards) const {
    // Null is only for a missing or empty list; one in which no entry gives a preview yields an
    // empty array.
    if (!rewards || rewards->empty()) return nullptr;
    auto* triples = Array::create();
    for (auto [type, value, items] : previewsOf(rewards))
        for (int64_t number : {int64_t(type), value, items}) triples->add(number);
    return triples;
}

std::string RewardController::getRewardNameInArrayByIndex(const Array* rewards, int index) const {
    auto preview = previewAt(rewards, size_t(index));
    return getNameByType(preview.type, int(preview.value));
}

int64_t RewardController::getRewardCountInArrayByIndex(const Array* rewards, int index) const {
    auto preview = previewAt(rewards, size_t(index));
    // For an item `value` is the id, so its number is in `items`.
    return preview.type == Resource::Item ? preview.items : preview.value;
}
