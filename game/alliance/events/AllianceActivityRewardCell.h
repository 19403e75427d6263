#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

/// One reward of an event in a list: its icon, its name and how many.
class AllianceActivityRewardCell : public ListRow {
public:
    AllianceActivityRewardCell();
    /// Takes a reward as the server lists it: a "type" and a "value", which for an item holds its "id" and "num".
    void setData(const engine::Dictionary* reward);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void show(const std::string& name, const std::string& icon, const std::string& count);

    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_nameTxt, m_numTxt;
};
