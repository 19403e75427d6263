#pragma once

#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/popups/PopupBaseView.h"

/// A hostile march, told in short lines.
class EnemyInfoMoreView : public PopupBaseView {
public:
    /// Shows an enemy by his place among all; null beyond them.
    static EnemyInfoMoreView* create(int index, int buildingKey) {
        return engine::makeInitialised<EnemyInfoMoreView>(index, buildingKey);
    }
    bool init(int index, int buildingKey);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Sheets m_sheets{Sheet::common(4), Sheet::common(5), Sheet::common(105)};
    SoldierSheets m_soldierSheets;
    CCSafeObject<engine::Node> m_infoList;
};
