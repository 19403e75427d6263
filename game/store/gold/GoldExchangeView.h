#pragma once

#include "game/store/GoldPacks.h"
#include "game/store/GoldShop.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Where a player is sent who lacks gold: the first purchase's gifts, the activities' packs and the plain ones, in one list.
class GoldExchangeView : public PopupBaseView, public GoldShop {
public:
    static GoldExchangeView* create() { return engine::makeInitialised<GoldExchangeView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchPacks() { GoldPacks::fetchIfOld(); }
    void fill();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listNode;
};
