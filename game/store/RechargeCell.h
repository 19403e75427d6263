#pragma once

#include "game/items/rewards/Reward.h"
#include "game/ui/lists/ListRows.h"

/// A gift of a gold pack in a list: its picture, name and count.
class RechargeCell : public ListRow {
public:
    RechargeCell() { setLayout("RechargeSaleCell"); }
    void setData(const Reward& gift, bool namesLevel = false);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_nameLabel, m_numLabel;
};
