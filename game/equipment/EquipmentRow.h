#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/lord/EquipInfo.h"
#include "game/ui/lists/ListRows.h"

/// Base of the rows that show a piece with its properties and a button.
class EquipmentRow : public ListRow {
public:
    /// The row's button; null while that is hidden.
    engine::Node* getGuideNode() const { return m_forgeBtn->isVisible() ? m_forgeBtn.get() : nullptr; }

protected:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Shows all of a piece but its picture. A recipe, which may bring worse pieces, has ranges for its properties.
    void describe(const EquipmentInfo& piece, const EquipmentInfo* worst = nullptr);

    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::ControlButton> m_forgeBtn;

private:
    CCSafeObject<engine::Label> m_nameLabel, m_levelLabel;
    std::array<CCSafeObject<engine::Label>, 5> m_infoLabels;  // only crystals fill the last
};
