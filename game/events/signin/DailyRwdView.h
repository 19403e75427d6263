#pragma once

#include "game/base/CCSafeObject.h"
#include "game/events/signin/SignInFriends.h"
#include "game/ui/lists/ListView.h"

class PopupBaseView;

/// The calendar of signing in, with the friends who may be invited: a panel for the port and for the popup that greets the
/// player.
class DailyRwdView : public CCAniNode {
public:
    enum Mode : int { Page = 0, Popup = 1 };

    static DailyRwdView* create(Mode mode = Page) { return engine::makeInitialised<DailyRwdView>(mode); }
    bool init(Mode mode);

    void setListNodeVisible(bool visible) { m_listNode->setVisible(visible); }
    /// Shows the days again, in place of the friends.
    void resetTabViewPos();
    /// Lets a tap beside the calendar close all that is open. The frame is the view that it lies on.
    void closeOnTapBeside(PopupBaseView& frame);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void initFriends(Mode mode);
    void watchCalendar();
    void refresh();
    /// Lays out the days.
    void generateData();
    void showFriends(bool shown);

    void onClickRwdBtn();
    void getRequestFriends();
    /// Signs in for today.
    void getDailyReward();
    void onClickTipBtn();
    void onFriendClick() { showFriends(!m_friendNode->isVisible()); }
    void onSelectClick();
    void onCloseClick();

    bool m_hasAsked = false;  // for a calendar in place of the present one
    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(3)};
    std::array<CCSafeObject<engine::Node>, 7> m_slots;
    CCSafeObject<engine::Node> m_shipPicNode;
    CCSafeObject<SignInFriends> m_friends;
    CCSafeObject<ListView> m_friendRows;
    CCSafeObject<engine::NineSlice> m_scNode;
    CCSafeObject<engine::Label> m_titleLabel, m_qiandaoTianshu /* days signed */, m_tipTxt3, m_vipLabel;
    CCSafeObject<engine::Sprite> m_leftSpr, m_rightSpr, m_selectSpr;
    CCSafeObject<engine::Node> m_listNode, m_friendNode, m_friendList, m_infoNode;
    CCSafeObject<engine::ControlButton> m_rwdBtn;
};
