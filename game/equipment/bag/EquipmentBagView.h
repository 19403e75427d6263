#pragma once

#include "game/base/CCSafeObject.h"
#include "game/equipment/EquipmentScreen.h"
#include "game/ui/controls/Tabs.h"

class ListView;

/// The player's materials, which a tap sells, and his equipment, of which a tap opens the card.
class EquipmentBagView : public EquipmentScreen {
public:
    static EquipmentBagView* create() { return engine::makeInitialised<EquipmentBagView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { showShortcut(ToForge); }
    void onTab(int tab);
    void refreshView();
    void onClickHelpBtn();

    Tabs m_tabs;
    engine::Weak<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList, m_fireNode1, m_fireNode2;
    CCSafeObject<engine::ControlButton> m_mateBtn, m_equiBtn;
};
