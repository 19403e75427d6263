/*
 * Draws the progress of the invitations and lets the player claim the next reward. All that is
 * visible follows from the server's reply and m_receiveCount, the highest tier already rewarded,
 * so refreshReward has to run whenever one of them changes. A claim is sent first, and the track
 * moves on only when the reply brings rewards.
 */
#include "game/unopened/settings/invitations/InviteRewardTrack.h"

#include "game/base/Lists.h"
#include "game/common/Percent.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/rewards/RewardTile.h"
#include "game/net/SendAndThen.h"
#include "game/unopened/settings/invitations/InviteCommands.h"

using namespace engine;

namespace {

// Must stay in rising order, as tierAfter searches it by halves; the last number is also the full
// length of the bar.
constexpr std::array tiers = {1, 3, 5, 10, 20};

}  // namespace

InviteRewardTrack::InviteRewardTrack() {
    setLayout("InviteRewardTrack");
    m_rewards = ListView::create(m_rwdNode);
    refreshReward();
}

void InviteRewardTrack::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_progressBar, m_rwdNode, m_locks, m_rwdCover, m_rewardBtn));
    layout.handler("onRewardBtnClick", this, &InviteRewardTrack::onRewardBtnClick);
}

void InviteRewardTrack::setData(Dictionary* info) {
    m_inviteInfo = info;
    m_receiveCount = info->integer("receiveCount");
    refreshReward();
}

int InviteRewardTrack::tierAfter(int claimed) {
    // Finds the first tier above the claimed one: 0 gives 1, 3 gives 5. After the last there is
    // none, so 20 gives 20 again.
    auto next = std::ranges::upper_bound(tiers, claimed);
    return next == tiers.end() ? tiers.back() : *next;
}

void InviteRewardTrack::refreshReward() {
    int target = tierAfter(m_receiveCount), friends = std::min(m_inviteInfo->integer("inviteCount"), tiers.back());
    m_progressBar->setPercent(percentOf(friends, tiers.back()));
    // With 4 friends and tier 1 claimed, the target is 3 and the button works; once 3 is claimed
    // the target is 5 and it rests. The second test is needed at the end, where the target stays
    // 20 and could otherwise be claimed again.
    m_rewardBtn->setEnabled(friends >= target && m_receiveCount < tiers.back());
    m_rwdCover->setVisible(!m_rewardBtn->isEnabled());

    for (auto* tier : recordsOf(m_inviteInfo->array("reward")))
        if (tier->integer("count") == target) m_rewards->show<RewardTile>(tier->array("reward"));
    m_locks->setVisible(m_rewards->count() == 2);
}

void InviteRewardTrack::onRewardBtnClick() {
    sendAndWait(new InviteRewardCommand(tierAfter(m_receiveCount)), m_rewardBtn, this,
                &InviteRewardTrack::onInviteRewardCallBack);
}

void InviteRewardTrack::onInviteRewardCallBack(NetResult* result) {
    auto* rewards = result->getParams()->array("reward");
    if (rewards->size() == 0) return;
    m_receiveCount = tierAfter(m_receiveCount);
    refreshReward();
    rewardFlights().retReward2(rewards, true);
}
