/*
 * Puts the seven-day calendar into two frames: a popup, which also explains the days and serves
 * the tutorial, and a plain panel whose close button removes all popups. Each passes the calendar
 * a callback for its button, and the callback asks the same calendar to claim. In the popup,
 * getGuideNode records that the tutorial has asked for the button, and a later click reports that
 * step.
 */
#include "game/events/signin/NewPlayerQianDaoView.h"

#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/texts/events/SignIn.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool NewPlayerQianDaoView::init() {
    if (!setLayout("NewPlayerQianDaoView")) return false;
    setTitleName(textFor(Text::welcomeGifts));
    m_vipLabel->setVisible(!state().isXiaoMiPlatForm());
    m_calendar = make<NewPlayerCalendar>(NewPlayerCalendar::OpenChests, [this] { onClickRwdBtn(); });
    m_calendar->explainDays();
    m_mainNode->addChild(m_calendar);
    theGame().callZtApi("action=newPlayer_7rwd_click");
    return true;
}

void NewPlayerQianDaoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_mainNode, m_vipLabel));
    layout.handler("onClickTipBtn", this, &NewPlayerQianDaoView::onClickTipBtn);
}

Node* NewPlayerQianDaoView::getGuideNode(std::string_view area) {
    if (area == "AC_back") return hud().m_popupReturnBtn;
    // Only an enabled button is handed out, so m_isTaught is set only when the gift can be
    // claimed.
    if (area != "NEW_reward" || !m_calendar->claimButton()->isEnabled()) return nullptr;
    m_isTaught = true;
    return m_calendar->claimButton();
}

void NewPlayerQianDaoView::onEnter() { hud().setCopyBtnVisible(true, ViewHelp::SignIn); }

void NewPlayerQianDaoView::onClickRwdBtn() {
    playSoundEffect("thechest");
    // The guide step goes along only after getGuideNode has handed out the button; otherwise the
    // claim carries an empty step.
    m_calendar->claim(m_isTaught ? Step::NewPlayersReward : "");
    if (m_isTaught) tellGuide("NEW_reward");
}

void NewPlayerQianDaoView::onClickTipBtn() { openPopup(TipsView::create(ViewHelp::signInRules(), HorizontalAlignment::Left)); }

bool NewPlayerQianDaoPopView::init() {
    if (!setLayout("NewPlayerQianDaoPanel")) return false;
    setAnchorPoint({0, 0});
    // The lambda reads m_calendar when clicked, by which time the assignment is done.
    m_calendar = make<NewPlayerCalendar>(NewPlayerCalendar::Ticks, [this] { m_calendar->claim(); });
    m_mainNode->addChild(m_calendar);
    theGame().callZtApi("action=newPlayer_7rwd_pop");
    return true;
}

void NewPlayerQianDaoPopView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_mainNode));
    layout.handler("onCloseBtnClick", this, &NewPlayerQianDaoPopView::onCloseBtnClick);
}

void NewPlayerQianDaoPopView::onCloseBtnClick() { popups().removeAllPopupView(); }
