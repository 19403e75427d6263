#pragma once

#include "game/base/CCSafeObject.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/sheets/Sheets.h"

class YuanJunInfo;

/// So many soldiers of one type, in the opened rows of rallies, reinforcements and garrisons.
class YuanJunSoldierCell : public CCAniNode {
public:
    /// `soldiers` has their "armyId" and "count".
    static YuanJunSoldierCell* create(const engine::Dictionary* soldiers) { return engine::make<YuanJunSoldierCell>(soldiers); }
    explicit YuanJunSoldierCell(const engine::Dictionary* soldiers);

    /// Shows a tile for each type of a lord's troops, in place of all that the holder had: three to a line, 570 wide, hanging
    /// down from its origin. There are none unless the troops' row is open. Returns how high they are.
    static float showGrid(engine::Node* holder, const YuanJunInfo& troops);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    SoldierSheets m_soldierSheets;
    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<engine::Node> m_icon, m_rankNode;
    CCSafeObject<engine::Label> m_nameTxt, m_numTxt;
};

/// Shows the lord, where generals lead his troops, else the soldiers of which he has sent most. The caller holds `SoldierSheets`.
void showTroopsPicture(engine::Node* holder, const YuanJunInfo& troops, float size);
