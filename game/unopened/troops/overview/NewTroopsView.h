#pragma once

#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The army's totals, the soldiers at home by their arm, and the forts by their rank.
class NewTroopsView : public PopupBaseView {
public:
    static NewTroopsView* create() { return engine::makeInitialised<NewTroopsView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override { layout.members(BY_NAME(m_listNode)); }
    void showArmy();

    SoldierSheets m_sheets;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listNode;
};
