#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"

/// How many friends have come, and the reward for the next number of them.
class InviteRewardTrack : public CCAniNode {
public:
    InviteRewardTrack();
    /// Shows the reply to "invite.info".
    void setData(engine::Dictionary* info);

    /// The number of friends that is rewarded next, when that of `claimed` has been.
    static int tierAfter(int claimed);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refreshReward();
    void onRewardBtnClick();
    void onInviteRewardCallBack(NetResult* result);

    CCSafeObject<engine::Dictionary> m_inviteInfo = engine::Dictionary::create();
    int m_receiveCount = 0;
    CCSafeObject<ListView> m_rewards;
    CCSafeObject<engine::ProgressBar> m_progressBar;
    CCSafeObject<engine::Node> m_rwdNode, m_locks, m_rwdCover;
    CCSafeObject<engine::ControlButton> m_rewardBtn;
};
