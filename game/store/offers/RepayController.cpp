/*
 * Turns the server's data on purchase events into lists of levels, and keeps the player's points
 * against them. initRepayInfo fills the times, the points and payRewards; while isBegin holds,
 * addPoint raises the points, and both post repaymentChanged so that screens can refresh.
 * getLVIndexByPoint searches payRewards by halves, so it relies on the order that initRepayInfo
 * gives them.
 */
#include "game/store/offers/RepayController.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/items/rewards/Reward.h"
#include "game/models/Fields.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/store/News.h"

using namespace engine;

namespace {

// Wood to Gold is tested as a range, so the resources between them must keep their numbers inside
// it; a type outside the listed ones becomes Unknown.
RepayRewardStruct1::Kind kindOf(int type) {
    using enum RepayRewardStruct1::Kind;
    switch (type) {
        case Resource::Item: return Item;
        case RewardType::Equipment: return Equipment;
        case Resource::Experience: return Experience;
        case Resource::Power: return Power;
        case RewardType::Chip:
        case RewardType::Diamond: return Goods;
        default: return type >= Resource::Wood && type <= Resource::Gold ? Goods : Unknown;
    }
}

// An item or a piece of equipment without a dictionary in "value" is dropped, as is an entry
// without a type. An Unknown reward is still added, with an empty id.
void addReward(const Dictionary* entry, RepayRewardStruct& level) {
    auto reward = Reward::promised(entry);
    auto kind = kindOf(reward.type);
    bool hasId = kind == RepayRewardStruct1::Item || kind == RepayRewardStruct1::Equipment;
    if (!entry->has("type") || (hasId && !entry->as<Dictionary>("value"))) return;
    auto id = kind == RepayRewardStruct1::Unknown ? "" : std::to_string(hasId ? reward.id : reward.type);
    level.rewards.push_back({reward.type, id, reward.amount, kind});
}

}  // namespace

RepayController* RepayController::getInstance() { return PlayerObjects::get<RepayController>(); }

void RepayController::initRepayInfo(const Dictionary* data) {
    // Cleared before the test for null, so that null data end an earlier event: a start time of 0
    // makes isBegin false.
    payRewards.clear();
    m_startTime = m_endTime = 0;
    if (!data) return;
    readAll(data, {{"startTime", seconds(m_startTime)}, {"endTime", seconds(m_endTime)}, {"payPoint", m_newPayPoint}});
    // Points that come with the log-in count as already shown, so the bar does not grow for them.
    resetChangeLV();
    setRewardData(data, payRewards);
    std::ranges::stable_sort(payRewards, {}, &RepayRewardStruct::point);
    post(News::repaymentChanged);
}

/// The publish channel "common" sells no gold.
bool RepayController::isBegin() const {
    auto now = double(unixTime());
    return state().analyticID != "common" && m_startTime > 0 && m_startTime < now && now < m_endTime;
}

int64_t RepayController::getSecondsLeft() const { return int64_t(m_endTime) - unixTime(); }

// Points only rise here. The old ones stay as they are, so that RepayView can let its bar grow
// from them.
void RepayController::addPoint(int points) {
    if (!isBegin() || points <= m_newPayPoint) return;
    m_newPayPoint = points;
    post(News::repaymentChanged);
}

// With levels at 100, 500 and 1000, 100 points give index 1, since a level just reached is passed;
// 1000 points give 3, held to 2. An empty list gives -1.
int RepayController::getLVIndexByPoint(int points) const {
    auto next = std::ranges::upper_bound(payRewards, points, {}, &RepayRewardStruct::point);
    return std::min(int(next - payRewards.begin()), int(payRewards.size()) - 1);
}

// Without "payRewards" in the data the earlier levels stay; a level without a list of rewards is
// left out.
void RepayController::setRewardData(const Dictionary* data, Levels& levels) {
    if (!data || !data->has("payRewards")) return;
    levels.clear();
    for (auto* object : recordsOf(data->array("payRewards"))) {
        auto* rewards = object->as<Array>("reward");
        if (!rewards) continue;
        levels.push_back({object->integer("point"), {}});
        for (auto* reward : recordsOf(rewards)) addReward(reward, levels.back());
    }
}
