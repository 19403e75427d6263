#pragma once

#include "game/castle/popups/RoomBase.h"
#include "game/troops/soldiers/RoomArmyMainItem.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/lists/ListView.h"

/// Base of the rooms' views that show the army's totals above a grid of soldiers.
class SoldierListView : public RoomBase {
public:
    void setChoseIdx(int index);

    // Nothing in the game calls these.
    int getChoseIdx() const { return m_choseIdx; }

protected:
    bool init(std::string_view layout, RoomArmyMainItem::Purpose purpose);
    void bindLayout(engine::LayoutBinder& layout) override;
    void showSoldiers();

    virtual std::vector<std::string> listedTypes() const = 0;
    virtual void onTypeClick(const ArmyInfo& type) {}

private:
    void onEnter() override { showSoldiers(); }
    void showTotals();

    SoldierSheets m_sheets;
    RoomArmyMainItem::Purpose m_purpose{};
    std::vector<std::string> m_soldierTypeIds;
    int m_choseIdx = 0;
    CCSafeObject<ListView> m_soldierTable;
    CCSafeObject<engine::Node> m_listNode, m_emptyNote;
    CCSafeObject<engine::Label> m_soldiers, m_marches, m_wounded;
};
