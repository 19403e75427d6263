#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The allies to whom the player can send resources, the lowest ranks first.
class AllianceMarketView : public PopupBaseView {
public:
    static AllianceMarketView* create() { return engine::makeInitialised<AllianceMarketView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchMembers();
    void updateInfo();
    void openJoinAlliance();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList, m_noAllianeNode;
    CCSafeObject<engine::Label> m_infoTxt;
};
