/*
 * Two popups that let the player pick a picture for the alliance and send it. Each keeps the pick
 * in a string of its own, shows the list again to move the frame, and leaves the alliance's record
 * alone until the server has answered.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The choice among the fifteen flags, with the chosen one shown large.
class AllianceCheckView : public PopupBaseView {
public:
    static AllianceCheckView* create() { return engine::makeInitialised<AllianceCheckView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void choose(int index);
    void onChangeClick();
    void onCancleClick() { closeSelf(); }

    // Starts as the alliance's present icon and follows the taps; it is what the change button
    // sends.
    std::string m_chosen;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_clickNode;
    CCSafeObject<engine::Node> m_icon, m_flagList;
    CCSafeObject<engine::ControlButton> m_btnChange;
    CCSafeObject<engine::Label> m_goldTxt;
};

// Nothing in the game uses this class.
/// The choice among the 36 emblems.
class ChangeAllianceFlagView : public PopupBaseView {
public:
    static ChangeAllianceFlagView* create() { return engine::makeInitialised<ChangeAllianceFlagView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showEmblems(const std::string& selectedFlag);
    void onPicClick(const std::string& emblem);
    void onChangeClick();

    // Empty until an emblem is tapped, which onChangeClick() takes as nothing to send.
    std::string m_pickedFlag;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::Node> m_listContainer;
    CCSafeObject<engine::Label> m_goldTxt;
};
