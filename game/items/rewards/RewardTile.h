#pragma once

#include "game/items/rewards/Reward.h"
#include "game/ui/lists/ListRows.h"

/// A reward in a grid: its picture in a frame, and how many.
class RewardTile : public ListRow {
public:
    RewardTile() { setLayout("RewardTile"); }
    void setData(const Reward& reward);
    /// Shows a reward as the server promises it.
    void setData(const engine::Dictionary* reward) { setData(Reward::promised(reward)); }
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Reward m_reward;
    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_numText;
};

/// Shows a reward's picture in a holder, as `showIcon` puts it. Fine equipment glitters.
void showRewardIcon(engine::Node* holder, const Reward& reward, float size);
/// Shows a reward's picture in place of all that the holder held. Equipment lies on the plate of its quality.
void showFramedReward(engine::Node* holder, const Reward& reward, float size);
/// Tells in a popup what a reward is good for, if there is anything to tell.
void showRewardTip(const Reward& reward);
