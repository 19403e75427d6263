/*
 * A popup that shows one portrait per page: the page on which the scroll container rests serves as
 * the index into `m_portraits`. Pages and list therefore have to keep the same order and length.
 * The widgets are held by `CCSafeObject` members that `bindLayout` is there to fill.
 */
#pragma once

#include "engine/widgets/PageView.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player page through the portraits and take one, or go on to a photo of his own.
class ChangePicPopupView : public PopupBaseView {
public:
    static ChangePicPopupView* create() { return engine::makeInitialised<ChangePicPopupView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    // The index isn't checked, so call this with a filled list and after the layout has been
    // bound.
    const std::string& shownPortrait() const { return m_portraits[m_scrollContainer->getCurrentPage()]; }
    void showState();
    void setButtonState();
    void showPhotoButton();
    void leave();

    void onResetPicClick();
    void buyPortrait();
    void takePortrait();
    void onSetUserPicClick();

    std::vector<std::string> m_portraits;
    std::string m_ownPortrait;
    Sheets m_sheets{Sheet::common(307)};
    CCSafeObject<engine::PageView> m_scrollContainer;
    CCSafeObject<engine::Node> m_pageFlag, m_priceNode, m_goldNode, m_itemNode;
    CCSafeObject<engine::ControlButton> m_resetPicBtn, m_setUserPicBtn;
    CCSafeObject<engine::Label> m_goldNum, m_timeLb;
};
