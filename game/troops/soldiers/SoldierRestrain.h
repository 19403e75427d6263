/*
 * Declares a popup of one picture and a close button, and hands out either of them as the node for
 * the tutorial guide.
 */
#pragma once

#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/popups/PopupBaseView.h"

/// Explains which soldiers are strong against which.
class SoldierRestrain : public PopupBaseView {
public:
    static SoldierRestrain* create() { return engine::makeInitialised<SoldierRestrain>(); }
    bool init() { return setLayout("solder_nexus.csb"); }

    // Any area other than "end" gives the picture, so a misspelt name goes unnoticed.
    engine::Node* getGuideNode(std::string_view area) const { return area == "end" ? m_closeButton : m_picture; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onCloseClick();

    SoldierSheets m_sheets;
    CCSafeObject<engine::Node> m_picture, m_closeButton;
};
