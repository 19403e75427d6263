#pragma once

#include "game/items/rewards/RewardListPopups.h"

/// Lists what an event of the new year or of the first seven days brings, step by step.
class SevenRewardView : public RewardListPopup {
public:
    enum Mode : int { SevenDays = 5, NewYear = 6 };

    static SevenRewardView* create(int mode) { return engine::makeInitialised<SevenRewardView>(mode); }
    bool init(int mode);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onOkClick() override;

    CCSafeObject<engine::Node> m_nodeRewards;
};
