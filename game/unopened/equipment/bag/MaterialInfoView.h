/*
 * A popup that keeps only the material's id and looks up the rest when it is needed, so that a
 * refill shows the present count.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// The card of a material, which leads to where it is combined.
class MaterialInfoView : public PopupBaseView {
public:
    static MaterialInfoView* create(int itemId) { return engine::makeInitialised<MaterialInfoView>(itemId); }
    bool init(int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    // Sets the count, the button and the message together, since all three depend on the amount
    // held.
    void showCount();
    void onClickMateBtn();

    int m_itemId = 0;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_name1Label, m_numLabel, m_info1Label, m_msg1Label;
    CCSafeObject<engine::ControlButton> m_mateBtn;
};
