#pragma once

#include "game/alliance/joining/MembersOnlyView.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"

/// The allies to whom the player can send resources, the lowest ranks first.
class AllianceMarketView : public MembersOnlyView {
public:
    static AllianceMarketView* create() { return engine::makeInitialised<AllianceMarketView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchMembers();
    void updateInfo();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::Label> m_infoTxt;
};
