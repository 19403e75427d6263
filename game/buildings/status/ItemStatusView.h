#pragma once

#include "game/common/Items.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lists the timed bonuses that the player can have, below his city's defence, territory and occupation.
class ItemStatusView : public PopupBaseView {
public:
    static ItemStatusView* create() { return engine::makeInitialised<ItemStatusView>(); }
    bool init();

    /// The rows of the items that start a status of a "type2". Among the city's looks the usual one is last, while another is
    /// worn.
    static engine::Array* getTypeArray(int type2);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void showKinds();
    void followKinds();

    Sheets m_sheets{Sheet::common(4), Sheet::common(504), Sheet::world(4)};
    int64_t m_underWay = 0;  // how many kinds that no item gives ran when the list was filled
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList;
};
