/*
 * Shows the sign-in calendar, as a popup or within another view, and carries a claim through, with
 * or without an invitation to friends. watchCalendar asks for a missing or outdated calendar, and
 * the news that follow lead to refresh, which redraws the days and the button from port(). A tap
 * on the claim button goes to getDailyReward at once, or first starts an invitation; then
 * News::friendsInvited leads through getRequestFriends to the same claim. m_friends carries the
 * counts of that invitation from one step to the other.
 */
#include "game/events/signin/DailyRwdView.h"

#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/events/commands/MineCommands.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/events/signin/DailyCell.h"
#include "game/events/signin/FramedTitle.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/events/SignIn.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

bool hasOwnLogIn() { return state().isXiaoMiPlatForm(); }

/// A friend, with the box that says whether he is invited.
class DailyFriendCell : public ListRow {
public:
    DailyFriendCell() { setLayout("DailyFriendCell"); }

    void setData(FBFriendInfo* person) {
        m_friend = person;
        showFitted(m_nameTxt, person->name);
        m_selectSpr->setVisible(person->selected);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_selectSpr, m_nameTxt));
        layout.handler("onSelectClick", this, &DailyFriendCell::onSelectClick);
    }

    void onSelectClick() {
        // The tick is kept with the friend and not with the row, so setData shows it rightly when
        // a row is filled anew.
        m_friend->selected = !m_friend->selected;
        m_selectSpr->setVisible(m_friend->selected);
    }

    CCSafeObject<FBFriendInfo> m_friend;
    CCSafeObject<Sprite> m_selectSpr;
    CCSafeObject<Label> m_nameTxt;
};

}  // namespace

bool DailyRwdView::init(Mode mode) {
    if (!setLayout(mode == Popup ? "qiandaoPopView" : "qiandaoView")) return false;
    setAnchorPoint({0, 0});
    theGame().callZtApi(mode == Popup ? "action=loginDay_7rwd_pop" : "action=loginDay_7rwd_click");
    // The picture is optional in bindLayout, so it may be null here.
    if (m_shipPicNode && port().cargoOn) m_shipPicNode->setPosition(m_shipPicNode->getPosition() + Vec2{0, 87});
    frameTitle(m_titleLabel, m_leftSpr, m_rightSpr);
    initFriends(mode);
    fillBy(&DailyRwdView::refresh);
    everySecond(&DailyRwdView::watchCalendar);
    for (auto news : {News::portDataCame, News::signInClaimed, News::vipSignInClaimed}) observe(news, &DailyRwdView::refresh);
    observe(News::friendsInvited, &DailyRwdView::getRequestFriends);
    return true;
}

void DailyRwdView::bindLayout(LayoutBinder& layout) {
    // The slots are named from "good_1" on, in the order of m_slots; generateData counts the days
    // in the same way.
    for (int day = 1; auto& slot : m_slots) layout.member(fmt::format("good_{}", day++), slot);
    layout.optionalMembers(BY_NAME(m_shipPicNode));
    layout.members(BY_NAME(m_scNode, m_titleLabel, m_leftSpr, m_rightSpr, m_listNode, m_friendNode, m_friendList, m_tipTxt3,
                           m_infoNode, m_selectSpr, m_vipLabel, m_rwdBtn));
    layout.member("qiandao_tianshu", m_qiandaoTianshu);
    layout.handler("Btnqiandao", this, &DailyRwdView::onCloseClick);
    layout.handler("onSelectClick", this, &DailyRwdView::onSelectClick);
    layout.handler("onFriendClick", this, &DailyRwdView::onFriendClick);
    layout.handler("onClickRwdBtn", this, &DailyRwdView::onClickRwdBtn);
    layout.handler("onClickTipBtn", this, &DailyRwdView::onClickTipBtn);
}

void DailyRwdView::initFriends(Mode mode) {
    m_friendRows = ListView::create(m_friendList);
    m_friendRows->setEmptyNote(m_tipTxt3);
    m_friends = make<SignInFriends>();
    // The list of friends may change after the view is gone, so the callback holds the view weakly
    // and checks it first.
    m_friends->onChange = [self = Weak(this)] {
        if (self) self->m_friendRows->show<DailyFriendCell>(self->m_friends->shownFriends);
    };
    // Called once by hand, so that the list is set up before the network has answered.
    m_friends->onChange();

    bool mayInvite = FBUtilies::canInviteFriends && isFacebookConnected() && !hasOwnLogIn();
    m_infoNode->setVisible(mayInvite);
    // The VIP label gives way to the invitation only in the popup; elsewhere both are shown. With
    // a log-in of the platform's own, neither is.
    m_vipLabel->setVisible(!hasOwnLogIn() && !(mayInvite && mode == Popup));
    if (m_infoNode->isVisible()) m_friends->askNetwork();
}

void DailyRwdView::closeOnTapBeside(PopupBaseView& frame) {
    frame.closeOnTapOutside(m_scNode, [] { popups().removeAllPopupView(); });
}

void DailyRwdView::onExit() { state().isLeavingForExternal = false; }

void DailyRwdView::resetTabViewPos() {
    showFriends(false);
    // Lets watchCalendar ask once more if the calendar is still outdated.
    m_hasAsked = false;
}

/// Asks once whenever the calendar is missing or of another day.
void DailyRwdView::watchCalendar() {
    bool isOld = port().dailyStale || port().dailyRewards.empty();
    // exchange stores the present finding and gives back the last one. The first second with an
    // old calendar finds false and asks; the next finds true and returns. A fresh calendar stores
    // false, which readies the question for the next time.
    if (std::exchange(m_hasAsked, isOld) || !isOld) return;
    Waiting waiting(this);
    port().startGetDailyRwdData();
}

void DailyRwdView::refresh() {
    m_hasAsked = false;  // a lost request is made again
    generateData();
    m_qiandaoTianshu->setString(std::to_string(port().signInDay));
    // Without a calendar the button stays off even if today's gift is open, though its title still
    // offers the claim.
    m_rwdBtn->setEnabled(!port().signedToday && !port().dailyRewards.empty());
    CCCommonUtils::setButtonTitle(m_rwdBtn, textFor(port().signedToday ? Text::rewardTaken : Text::claimDailyGift));
}

void DailyRwdView::generateData() {
    for (int day = 0; auto& slot : m_slots) {
        slot->removeAllChildren();
        // The day is counted up for each slot, with or without a reward, so a gap in the calendar
        // leaves its own slot empty and does not shift the later days. Slots are emptied first
        // because refresh comes repeatedly.
        if (port().dailyRewards.contains(++day)) slot->addChild(DailyCell::create(day));
    }
}

void DailyRwdView::showFriends(bool shown) {
    m_friendNode->setVisible(shown);
    setListNodeVisible(!shown);
}

void DailyRwdView::onClickRwdBtn() {
    playSoundEffect("thechest");
    // Reset before the invitation, since getDailyReward reads the count: one left from an earlier
    // try would otherwise be claimed again.
    m_friends->selectedCount = 0;
    // Friends are invited only if the box is ticked. If invite() returns false, the gift is
    // claimed right away; if true, the claim waits for News::friendsInvited.
    bool isInviting = m_selectSpr->isVisible() && m_friends->invite();
    state().isLeavingForExternal = isInviting;
    if (!isInviting) getDailyReward();
}

void DailyRwdView::getRequestFriends() {
    // A stored request id is reported if there is one; the gift is claimed in either case.
    if (auto id = deviceStore().text("FB_RequestId"); !id.empty()) (new FeedRecordCommand(id))->sendAndRelease();
    getDailyReward();
}

void DailyRwdView::getDailyReward() {
    // The news of an invitation can come when today's gift is already taken. Then the view is only
    // redrawn, and no second claim goes out.
    if (port().signedToday) return refresh();
    Waiting waiting;
    // The counts of friends go along only if at least one was selected.
    if (m_friends->selectedCount == 0) port().startGetCheckInRwd(false);
    else port().startGetCheckInRwd(false, m_friends->selectedCount, m_friends->inviteShownCount, m_friends->installedShownCount);
}

void DailyRwdView::onClickTipBtn() {
    auto rules = textFor(Text::calendarDailyGift) + "\n" + textFor(Text::calendarMissedDays);
    // The line about inviting goes in front, and only where the box for it is on show.
    if (m_infoNode->isVisible()) rules = textFor(Text::calendarMayInvite) + "\n" + rules;
    openPopup(TipsView::create(rules, HorizontalAlignment::Left));
}

void DailyRwdView::onSelectClick() {
    // Ticking takes effect at once, unticking asks first. The box stays ticked until the dialog is
    // confirmed, so its other button needs no callback.
    if (!m_selectSpr->isVisible()) return m_selectSpr->setVisible(true);
    auto* untick = Callback::create(this, [this](Object*) { m_selectSpr->setVisible(false); });
    if (auto* dialog = YesNoDialog::showVariableTitle(textFor(Text::askToSkipInviting), untick,
                                                      textFor(Text::doNotInviteFriends))) {
        dialog->showCancelButton();
        dialog->setNoButtonTitle(textFor(Text::keepInvitingFriends));
    }
}

void DailyRwdView::onCloseClick() {
    playSoundEffect("cancel");
    // Closes every open popup, not just the one that holds this view.
    popups().removeAllPopupView();
}
