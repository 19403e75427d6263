#pragma once

#include "game/ui/lists/ListRows.h"

/// A reward in a grid: its picture in a frame, and how many.
class RewardTile : public ListRow {
public:
    RewardTile() { setLayout("RewardTile"); }
    /// `id` is that of an item or a piece of equipment.
    void setData(int type, int id, int64_t count);
    /// As the server lists them: a "type" and a "value", which for an item holds its "id" and "num".
    void setData(const engine::Dictionary* reward);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    int m_type = 0, m_id = 0;
    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_numText;
};

/// A reward's picture in a holder, as `showIcon` puts it. Fine equipment glitters.
void showRewardIcon(engine::Node* holder, int type, int id, float size);
/// What an item or a piece of equipment is good for; empty for other types of reward.
std::string descriptionOfReward(int type, int id);
/// Tells that in a popup, if there is anything to tell.
void showRewardTip(int type, int id);
