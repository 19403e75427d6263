/*
 * Holds the popup in which a player types a gift code and sends it with m_btnOk.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"
#include "game/ui/popups/PopupBaseView.h"

/// Redeems a gift code.
class CDkeyPopUpView : public PopupBaseView, private engine::EditBoxDelegate {
public:
    static CDkeyPopUpView* create() { return engine::makeInitialised<CDkeyPopUpView>(); }
    bool init();
    static bool isOffered();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    // Follows the field's text: once it is emptied again the button goes off, and the next
    // character switches it on.
    void editBoxChanged(engine::EditBox*, const std::string& text) override { m_btnOk->setEnabled(!text.empty()); }
    void onBtnOkClick();
    void tellResult(NetResult* result);

    CCSafeObject<engine::NineSlice> m_background;
    CCSafeObject<engine::EditBox> m_editBox;
    CCSafeObject<engine::ControlButton> m_btnOk;
};
