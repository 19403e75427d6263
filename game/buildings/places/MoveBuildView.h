#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks whether the buildings of the two chosen places shall change over, for an item or for its price.
class MoveBuildView : public PopupBaseView {
public:
    MoveBuildView();
    static MoveBuildView* create() { return engine::makeInitialised<MoveBuildView>(); }
    bool init();
    void goBack() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void showPrice();
    void onOKClick();

    const std::vector<int> m_places;
    int m_gold = 0;  // 0 when an item pays
    CCSafeObject<engine::Node> m_touchNode, m_goldNode, m_toolNode, m_iconNode;
    CCSafeObject<engine::Label> m_inBtnGoldNum;
};
