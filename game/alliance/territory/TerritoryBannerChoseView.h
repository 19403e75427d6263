#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Chooses the country's flag that a new banner of the alliance is to bear.
class TerritoryBannerChoseView : public PopupBaseView {
public:
    static TerritoryBannerChoseView* create(int tileIndex) {
        return engine::makeInitialised<TerritoryBannerChoseView>(tileIndex);
    }
    bool init(int tileIndex);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onPicClick(const std::string& flag);
    void confirmFun();

    int m_tileIndex = 0;
    std::string m_chosen;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listContainer;
    CCSafeObject<engine::ControlButton> m_changeBtn;
};
