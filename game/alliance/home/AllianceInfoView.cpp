/*
 * Shows the home page of an alliance, the player's own or another: its card on top and below it
 * either the list of functions or the history. showAlliance fills everything and asks the server
 * for history when there is none yet; getCallData stores the answer and shows it. The history is
 * kept in alliances().events, and m_events is the sorted copy behind the rows. showFunOrEvent
 * switches between the two lists, and showEvents does its work while the history is visible. News
 * of the flag, the announcement, events and applicants refreshes the parts concerned.
 */
#include "game/alliance/home/AllianceInfoView.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Actions.h"
#include "game/alliance/AllianceFlagPar.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/economy/AllianceLevelText.h"
#include "game/alliance/economy/AllianceScienceView.h"
#include "game/alliance/home/AllianceEventCell.h"
#include "game/alliance/home/AllianceFunCell.h"
#include "game/alliance/home/AllianceFunView.h"
#include "game/alliance/joining/AllianceFacts.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatController.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/effects/AttentionShake.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

void openMembers() { openFullView(AllianceInfoMembersView::create(ownAlliance().uid)); }

// The button is merely faded for ranks that may not invite, so the right is tested here at the
// tap.
void invite() {
    if (mayInvite()) openFullView(AllianceInviteView::create({AllianceInviteView::Invite}));
    else CCCommonUtils::flyWarning(textFor(Text::invitingNeedsHigherRank));
}

}  // namespace

// Returns false for a null alliance. `m_other` is set only for a foreign alliance; for the
// player's own it stays null and alliance() reads ownAlliance() anew at each use, so the page
// follows fresh data. That page also closes when the membership ends.
bool AllianceInfoView::init(AllianceInfo* alliance) {
    if (!alliance || !setLayout("NewAllianceInfoView02")) return false;
    if (alliance->uid != ownAlliance().uid) m_other = alliance;
    else alliances().closeWithMembership(this);
    // Remembered before any bounce moves the node, since the animation returns to it.
    m_applyTipPlace = m_applyNode->getPosition();
    m_functionList = ListView::create(m_funList);
    m_eventList = ListView::create(m_eventNode);
    m_eventList->onRowTap([this](int index) { onEventTapped(index); });
    m_eventList->onPullAtEnd([this] {
        // Pulling at the end asks for more with 5 to 99 lines shown; with 4 or with 100 it does
        // nothing.
        constexpr size_t fewest = 5, most = 99;
        if (m_events.size() >= fewest && m_events.size() <= most) callMore();
    });
    connectButtons();
    coverDuringTutorial();

    fillBy(&AllianceInfoView::showAlliance);
    // Fresh alliance data renews the card alone, not the lists, which have their own news.
    refillAfter(this, StateKind::Alliance, &AllianceInfoView::showCard);
    observe(News::allianceFlagChanged, &AllianceInfoView::changeAllicaneIcon);
    observe(News::announcementChanged, &AllianceInfoView::updateAnnounce);
    observe(News::allianceEventCame, &AllianceInfoView::updateAllianceEvent);
    observe(News::applicantsCounted, &AllianceInfoView::updateApplyFlag);
    return true;
}

void AllianceInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_titleTxt, m_allianceIcon, m_nameTxt, m_leaderTxt, m_powerTxt, m_membersTxt, m_language, m_eventNode,
                           m_funList, m_bottomNode, m_btnNode, m_mailSpr, m_inviteSpr, m_memberSpr, m_applyNode, m_managerSpr));
    layout.member("allance_jieji001", m_allanceJieji001);
    layout.member("allance_zijin001", m_allanceZijin001);
    layout.member("new_EditNode", m_newEditNode);
    layout.member("gonggao_icon", m_gonggaoIcon);
    layout.handler("onArrowBtnClick", this, &AllianceInfoView::onArrowBtnClick);
    layout.handler("onTipBtnClick", this, &AllianceInfoView::onTipBtnClick);
}

void AllianceInfoView::connectButtons() {
    auto connect = [this](Node* button, std::function<void()> action) {
        onTap(button, [action] {
            playSoundEffect("currency");
            action();
        });
    };
    // Whichever list is hidden gets shown: with the history visible this passes true and leads to
    // the functions.
    connect(m_newEditNode, [this] { showFunOrEvent(m_eventNode->isVisible()); });
    connect(m_mailSpr, writeToAllies);
    connect(m_inviteSpr, invite);
    connect(m_memberSpr, openMembers);
    connect(m_managerSpr, [] { openFullView(AllianceFunView::create()); });
}

/// Keeps touches from the page while it is explained: each leads to the next step.
void AllianceInfoView::coverDuringTutorial() {
    auto* touches = TouchListener::createSwallowing();
    touches->onBegan = [](Touch*) {
        constexpr std::pair<const char*, const char*> steps[] = {
            {"3150801", "AI_top"}, {"3150802", "AI_mid"}, {"3150803", "AI_bot"}};
        // Returning false lets the touch through to the page, so outside the tutorial the cover
        // has no effect. In the tutorial the touch is swallowed even at a step that is not in the
        // table.
        if (!GuideController::share()->isInTutorial()) return false;
        auto current = GuideController::share()->getCurGuideID();
        for (auto [step, place] : steps)
            if (current == step) tellGuide(place);
        return true;
    };
    auto* cover = Node::create();
    addChild(cover);
    EventDispatcher::shared().addListener(touches, cover);
}

// Any area other than "top" and "bot" gets the list of functions.
Node* AllianceInfoView::getGuideNode(std::string_view area) const {
    if (area == "top") return m_allanceJieji001;
    return area == "bot" ? m_btnNode : m_funList;
}

void AllianceInfoView::onEnter() { hud().setCopyBtnVisible(true, ViewHelp::Alliance); }

void AllianceInfoView::showAlliance() {
    showCard();
    initFun();
    updateApplyFlag();
    updateAllianceEvent();
    // Asks at the first filling, when no count has come yet, and again when the stored history has
    // been dropped. A player without an alliance asks for nothing.
    if ((m_eventCount == 0 || isHistoryForgotten()) && player().isInAlliance()) callMore();
}

void AllianceInfoView::onExit() { post(News::helpCallsCounted); }  // the HUD's badge tells of unread history, too

// From the history the first step back leads to the functions, and the next one leaves the page.
void AllianceInfoView::goBack() {
    if (m_eventNode->isVisible()) showFunOrEvent(true);
    else PopupBaseView::goBack();
}

/// Leads back to the functions after a swipe beside the history.
void AllianceInfoView::onTouchEnded(Touch* touch) {
    constexpr float leastSwipe = 30;
    // Counts the vertical way in either direction: 40 up or down is a swipe, 20 is still a tap.
    // The touch must have begun outside the history, or scrolling the list would close it.
    bool isSwipe = std::abs(touch->getLocation().y - touch->getStartLocation().y) >= leastSwipe;
    if (isSwipe && m_eventNode->isVisible() && !isSeenAt(m_eventNode, touch->getStartLocation())) showFunOrEvent(true);
}

// The one place that chooses between the two alliances; read the shown data through it instead of
// through `m_other`.
const AllianceInfo& AllianceInfoView::alliance() const { return m_other ? *m_other : ownAlliance(); }

bool AllianceInfoView::isOwn() const { return !m_other && player().isInAlliance(); }

void AllianceInfoView::showCard() {
    auto& shown = alliance();
    m_titleTxt->setString(textFor(isOwn() ? Text::ownAlliance : Text::aboutAlliance));
    showFitted(m_nameTxt, allianceNameLine(shown));
    showFitted(m_leaderTxt, textFor(Text::allianceLeaderName, shown.leaderName));
    m_powerTxt->setString(CC_CMDITOAL(shown.fightpower));
    m_membersTxt->setString(membersText(shown));
    m_language->setString(allianceLanguageText(shown.language));
    m_allanceJieji001->setString(allianceLevelName(shown.allianceLevel));
    m_allanceZijin001->setString(CC_CMDITOA(shown.alliancepoint));
    changeAllicaneIcon();
    showRights();
}

/// Fades what the player's rank does not allow. A tap on it tells him so.
void AllianceInfoView::showRights() {
    constexpr int faint = 90;
    m_mailSpr->setOpacity(hasRight(RankType::AllMail, ownAlliance().rank) ? 255 : faint);
    m_inviteSpr->setOpacity(mayInvite() ? 255 : faint);
}

void AllianceInfoView::changeAllicaneIcon() { showAllianceFlag(m_allianceIcon, alliance().getAllianceIcon(), 124); }

void AllianceInfoView::initFun() { m_functionList->show<AllianceFunCell>(AllianceFunCell::all, m_other); }

// Applicants concern only officers of the player's own alliance. Each call with applicants waiting
// starts the bounce again.
void AllianceInfoView::updateApplyFlag() {
    bool hasApplicants = isOwn() && isAllianceOfficer() && alliance().applyCount > 0;
    m_applyNode->setVisible(hasApplicants);
    if (hasApplicants) playApplyTipAnim();
}

void AllianceInfoView::playApplyTipAnim() {
    using namespace actions;
    // A bounce that is cut off leaves the node displaced, so it is put back before the next one
    // starts.
    m_applyNode->stopAllActions();
    m_applyNode->setPosition(m_applyTipPlace);
    // One round goes up 10, back, down 10 and home in 4 x 0.2 = 0.8 seconds; three rounds take
    // 2.4.
    auto* bounce = sequence({exponentialIn(moveBy(0.2f, {0, 10})), exponentialOut(moveBy(0.2f, {0, -10})),
                             exponentialIn(moveBy(0.2f, {0, -10})), moveTo(0.2f, m_applyTipPlace)});
    m_applyNode->runAction(sequence({repeat(bounce, 3), place(m_applyTipPlace)}));
}

// Visibility has to change before the update, because showEvents returns at once while the history
// is hidden.
void AllianceInfoView::showFunOrEvent(bool functions) {
    for (auto& node : {m_funList, m_btnNode}) node->setVisible(functions);
    for (auto& node : {m_eventNode, m_bottomNode}) node->setVisible(!functions);
    updateAllianceEvent();
}

void AllianceInfoView::showToggle() {
    bool hasNews = alliances().hasNewEvent;
    // The shake may be stopped while tilted, so the rotation is set back before the new picture is
    // shown.
    m_gonggaoIcon->stopAllActions();
    m_gonggaoIcon->setRotation(0);
    m_gonggaoIcon->setFrame(CCLoadSprite::getSF(hasNews ? "gantanhao.png" : "allance_xiaoxi.png"));
    if (hasNews) m_gonggaoIcon->runAction(actions::repeatForever(attentionShake()));
}

// With a count of 20, all lines are there at 21 stored entries, as the announcement adds one; 20
// entries mean that one line is still to come. A count of 0 means that the server has not told it
// or has no lines, and then it asks.
void AllianceInfoView::callMore() {
    bool hasAll = m_eventCount != 0 && std::ssize(alliances().events) > m_eventCount;  // the announcement is not counted
    if (hasAll) return;
    sendAndWait(new AllianceEventCommand, m_newEditNode, this, &AllianceInfoView::getCallData);
}

// Stores the answer first, even if the page is no longer running, and touches the display only
// afterwards. The functions are shown again because the answer may bring a new number of donations
// left.
void AllianceInfoView::getCallData(NetResult* result) {
    auto* params = result->getParams();
    m_eventCount = params->integer("eventNum");
    for (auto* event : recordsOf(params->array("event"))) alliances().addEvent(event);
    params->readIfPresent("remainNum", player().remainNum);
    int& isRead = state().isAnnounce;
    // A missing field becomes -1, which is distinct from 0, the value for an unread announcement,
    // so no notice opens.
    isRead = params->has("isAnnounce") ? params->integer("isAnnounce") : -1;
    if (!isRunning()) return;

    showEvents();
    initFun();
    // An unread announcement holds the guide back until its notice is confirmed; otherwise the
    // guide begins at once.
    if (isRead == 0 && isOwn() && !alliance().announce.empty())
        showAnnouncement(alliance().announce, Callback::create(this, &AllianceInfoView::onOKNow));
    else GuideController::share()->guideFirstInAllianceView();
}

void AllianceInfoView::onOKNow() {
    (new AllianceRead)->sendAndRelease();
    // The tutorial begins only when the page is alone, and the notice is still open.
    runAction(actions::call([] { GuideController::share()->guideFirstInAllianceView(); }));
}

/// Whether only the announcement is left of the history, as after fresh data.
bool AllianceInfoView::isHistoryForgotten() const { return alliances().events.size() <= 1; }

void AllianceInfoView::showEvents() {
    if (!m_eventNode->isVisible()) return;
    // Showing the history counts as reading it. updateAllianceEvent relies on this and calls
    // showToggle afterwards.
    alliances().hasNewEvent = false;
    alliances().addAnnounceEvent();  // leaving an alliance forgets it, and an officer may have rewritten it
    // m_events stays as it is here, so the indices of the visible rows still match it.
    if (isHistoryForgotten() && m_events.size() > 1) return;  // the old lines stay until the server has told them again
    m_events.clear();
    for (auto& [key, event] : alliances().events) m_events.push_back(event);
    // The announcement stands first: it still holds.
    std::ranges::stable_sort(m_events, {}, [](auto& event) { return event->time == 0 ? INT64_MAX : event->time; });
    // The sort runs from old to new with time 0 as the greatest, and the reversal puts that first:
    // 300, 0, 500 becomes 300, 500, 0 and then 0, 500, 300. HistoryTimes needs this order from new
    // to old, and onEventTapped needs m_events in the order of the rows.
    std::ranges::reverse(m_events);

    ListRows rows;
    HistoryTimes times;
    for (auto& event : m_events) rows.add<AllianceEventCell>(event.get(), times.noteIfDue(event->time));
    m_eventList->show(std::move(rows));
}

// The order matters: showEvents clears the mark for news if the history is visible, and showToggle
// then draws the icon without it.
void AllianceInfoView::updateAllianceEvent() {
    showEvents();
    showToggle();
}

void AllianceInfoView::updateAnnounce() {
    // Done here as well because showEvents returns before its own call while the history is
    // hidden.
    alliances().addAnnounceEvent();
    showEvents();
    // An announcement that was emptied changes the history but is not proclaimed in the chat.
    if (ownAlliance().announce.empty()) return;
    ChatLine line{.text = ownAlliance().announce, .post = ChatPost::Proclamation};
    chat().say(ChatChannel::Alliance, line.withHint());
}

void AllianceInfoView::onEventTapped(int index) {
    auto& event = *m_events[size_t(index)];
    // A line with a place leads to the map, whatever its type and without a flash; 0, 0 stands for
    // no place.
    if (event.posX != 0 || event.posY != 0)
        return openWorldTileAtHome(world().getIndexByPoint({float(event.posX), float(event.posY)}));
    bool mayEdit = isOwn() && mayAnnounce();
    if (event.type == AllianceEventType::Left || (event.type == AllianceEventType::Announcement && !mayEdit)) return;
    // Takes a copy of the type, since the history may be filled again before the flash ends and
    // `event` would then no longer hold.
    m_eventList->rowAt<AllianceEventCell>(index)->flash([this, type = event.type] { clickEventCell(type); });
}

// Types without a case just flash. An announcement gets here only if the player may edit it,
// because onEventTapped turns the others away.
void AllianceInfoView::clickEventCell(int type) {
    switch (type) {
        case AllianceEventType::Researched: return openFullView(AllianceScienceView::create());
        case AllianceEventType::Joined: return openMembers();
        case AllianceEventType::BuildingBegun:
        case AllianceEventType::BuildingRemoved: return openOwnTerritory();
        case AllianceEventType::Announcement: return openAnnouncementToEdit();
    }
}

void AllianceInfoView::onTipBtnClick() { CCCommonUtils::showHelpShiftFAQ(HelpTopic::AllianceEvents); }
