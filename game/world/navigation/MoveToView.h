#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/EditBox.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks for the coordinates of a tile in the kingdom that is shown, and takes the world map there.
class MoveToView : public PopupBaseView, public engine::EditBoxDelegate {
public:
    static MoveToView* create() { return engine::makeInitialised<MoveToView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxEnded(engine::EditBox* box) override;
    void keyPressedBtnGoto();

    void showKingdom();

    CCSafeObject<engine::Node> m_touchNode;
    CCSafeObject<engine::EditBox> m_xBox, m_yBox, m_zBox;  // column, row and kingdom
    CCSafeObject<engine::Label> m_kingdom1, m_hintText;    // the caption of `m_zBox`, and refusals
    CCSafeObject<engine::ControlButton> m_GotoBtn;
};
