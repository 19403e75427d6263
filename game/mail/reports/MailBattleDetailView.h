#pragma once

#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// Everybody who took part in a battle, and what became of each type of his soldiers.
class MailBattleDetailView : public PopupBaseView {
public:
    static MailBattleDetailView* create(MailInfo* mail) { return engine::makeInitialised<MailBattleDetailView>(mail); }
    bool init(MailInfo* mail);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void btnClose() { closeSelf(); }

    Sheets m_sheets{Sheet::common(500)};
    SoldierSheets m_soldierSheets;
    CCSafeObject<engine::NineSlice> m_panel;
    CCSafeObject<engine::Node> m_infoContainer;
};
