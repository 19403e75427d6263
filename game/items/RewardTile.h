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

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_numText;
};
