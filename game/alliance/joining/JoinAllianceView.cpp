/*
 * Lists alliances page by page, searches them by text, and leads to founding one or to the offers
 * that a shake brings. `request` sends a question and `takePage` merges the answer into
 * `m_alliances`, from which `showAlliances` builds the rows; `loadMore` asks for the page after
 * the last one taken. Shaking runs on a separate path: its finds go into the queue of `shaking()`,
 * which `QoAllianceShakeLayer` empties. The founding button follows `foundingTerms`, and is
 * refreshed when the state of the buildings changes.
 */
#include "game/alliance/joining/JoinAllianceView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/joining/AlertAddAllianceView.h"
#include "game/alliance/joining/AllianceCardView.h"
#include "game/alliance/joining/AllianceFacts.h"
#include "game/alliance/joining/Applying.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/joining/CreateAllianceView.h"
#include "game/alliance/joining/Founding.h"
#include "game/alliance/joining/QoAllianceShakeLayer.h"
#include "game/alliance/News.h"
#include "game/app/News.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/Unasked.h"
#include "game/hud/News.h"
#include "game/mail/LoadMoreRow.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/ShakeController.h"

using namespace engine;

namespace {

constexpr auto recommendedPage = "shakeAlliancePage";  // the last page of alliances that shakes have brought

// One row of the list. A tap on the row and the click handler of its layout open two different
// views of the same alliance.
class JoinAlliaceCell : public ListRow {
public:
    JoinAlliaceCell() {
        setLayout("JoinAllianceCell");
        // The members of `m_facts` exist only after `setLayout` has bound them, so this has to
        // come second.
        m_facts.language->setVisible(false);
    }

    // The row keeps the alliance because both of its views are created from it later, on a tap.
    void setData(AllianceInfo* alliance) {
        m_alliance = alliance;
        m_facts.show(*alliance);
        m_appNode->setVisible(alliance->applied);
        m_RestrictIcon->setVisible(hasRestrictions(*alliance));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        m_facts.bind(layout);
        layout.members(BY_NAME(m_appNode, m_RestrictIcon));
        layout.handler("onViewClick", this, &JoinAlliaceCell::onViewClick);
    }

    void onTapped() override {
        playSoundEffect("currency");
        openFullView(CheckAllianceInfoView::create(m_alliance));
    }

    void onViewClick() { openFullView(AllianceInfoView::create(m_alliance)); }

    CCSafeObject<AllianceInfo> m_alliance;
    AllianceFacts m_facts;
    CCSafeObject<Node> m_appNode, m_RestrictIcon;
};

}  // namespace

bool JoinAllianceView::init() {
    if (!setLayout("JoinAllianceCCB")) return false;
    // The bottom bar is shown only to players without an alliance (see `fill`), so for members the
    // list takes its space. This happens before the list view is created from the container.
    if (player().isInAlliance()) extendOverBottomBar(m_allianceList);
    m_list = ListView::create(m_allianceList);
    m_list->setEmptyNote(m_emptyNote);
    m_list->setDelegate(this);
    m_list->onPullAtEnd([this] { loadMore(); });
    m_searchBox->setCapitals(Capitals::Sentences);
    m_searchBox->setReturnButton(m_btnSearch);
    onTap(m_buttonNode, &JoinAllianceView::explainFounding);
    for (auto& torch : {m_fireNode1, m_fireNode2}) lightTorch(torch);

    fillBy(&JoinAllianceView::fill);
    refillAfter(this, StateKind::Buildings, &JoinAllianceView::showFoundingCost);
    // The news that the game itself posts bring no list, and change nothing here.
    observe(News::applicationsChanged, [this](NetResult& result) { takePage(result.getParams(), 1); });
    // Undoes what `showPrompt` did: the list is hidden while the prompt is open.
    observe(News::allianceDialogClosed, [this] { m_allianceList->setVisible(true); });
    observe(News::phoneShaken, &JoinAllianceView::onAllianceShake);
    observe(News::applied, &JoinAllianceView::listApplication);

    // Starts with an empty shared list and no pending reload. The first `fill` asks the server
    // anyway, since there is neither a search text nor a listed alliance.
    alliances().allianceList.clear();
    alliances().allianceListStale = false;
    // Somebody without an alliance came here to join one, so the view is tied to his membership. A
    // member who only looks at other alliances is not affected.
    if (!player().isInAlliance()) alliances().closeWithMembership(this);

    // The exchange stands first so that it is evaluated each time and the flag from the mail is
    // used up. Behind the `||` it would be skipped for a player who came from the chat, and would
    // suppress a later prompt.
    bool isPersuaded = std::exchange(state().isJoinAllianceFromMail, false) || player().isFromChatJoinAlliance;
    // Put off rather than called here, because `showPrompt` hides the list and `onEnter` shows it.
    // Run before the view has entered, the prompt would have the list visible behind it.
    if (player().isfirstJoin == 1 && !player().isInAlliance() && !isPersuaded) scheduleOnce(&JoinAllianceView::showPrompt, 0);
    return true;
}

void JoinAllianceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_searchBox, m_btnSearch, m_emptyNote, m_allianceList, m_bottomNode, m_fireNode1, m_fireNode2,
                           m_buttonNode, m_btnAlliance, m_iconGold, m_createBtnCost));
    layout.handler("onSearchClick", this, &JoinAllianceView::onSearchClick);
    layout.handler("createAlliacne", this, &JoinAllianceView::createAlliacne);
}

// The gold icon stays for a castle that is too low, as the text then names the gold as well as the
// level. Only free founding hides it. `explainFounding` relies on the button being disabled here.
void JoinAllianceView::showFoundingCost() {
    auto level = textFor(Text::foundingCastleLevel, CC_CMDITOA(levelToFound()));
    auto terms = foundingTerms();
    m_iconGold->setVisible(terms != FoundingTerms::Free);
    m_createBtnCost->setString(foundingCostText(CC_CMDITOA(goldToFound()) + " & " + level));
    m_btnAlliance->setEnabled(terms != FoundingTerms::CastleTooLow);
}

// Answers taps on the node around the button. While the button is enabled its own handler does the
// work and nothing is said here.
void JoinAllianceView::explainFounding() {
    if (!m_btnAlliance->isEnabled())
        CCCommonUtils::flyWarning(textFor(Text::foundingNeedsHigherCastle, CC_CMDITOA(levelToFound())));
}

// Switches the accelerometer on for as long as the view is on stage. `onExit` has to switch it off
// again, so the two calls must stay paired.
void JoinAllianceView::onEnter() {
    shaking().addAccelerometer();
    m_allianceList->setVisible(true);
}

void JoinAllianceView::onExit() {
    alliances().setisOpenInMainUI(false);
    shaking().removeAccelerometer();
    post(News::noticeUnneeded);
}

// May run again on a view that is already filled, so it loads only when it must. Otherwise the
// alliances at hand are shown again, which keeps the pages that the player has loaded.
void JoinAllianceView::fill() {
    setTitleName(textFor(player().isInAlliance() ? Text::otherAlliances : Text::findAllianceToJoin));
    showFoundingCost();
    m_bottomNode->setVisible(!player().isInAlliance());
    // Reading the flag also clears it, so one notice of stale data causes one reload.
    bool isStale = std::exchange(alliances().allianceListStale, false);
    // A reload repeats the current search from page 1. A search that found nothing is not repeated
    // by itself: `m_key` is then set although the list is empty.
    if (isStale || (m_key.empty() && m_alliances.empty())) request(m_key, 1);
    else showAlliances();
}

void JoinAllianceView::scrollViewDidScroll(ScrollView*) { LoadMoreRow::followPull(*m_list); }

void JoinAllianceView::showPrompt(float) {
    m_allianceList->setVisible(false);
    openPopup(AlertAddAllianceView::create());
}

// `m_key` and `m_page` change only once an answer has succeeded. After a failure the old list
// therefore still matches them, and the next pull asks for the same page again.
void JoinAllianceView::request(const std::string& key, int page) {
    m_wheel = Waiting::showWheel(m_allianceList);
    auto kind = key.empty() ? GetAllianceListCommand::InOwnLanguage : GetAllianceListCommand::ByText;
    auto* command = new GetAllianceListCommand(key, page, kind);
    Unasked unasked(false);  // the player searches, or has no list yet
    // Each request carries its own number. If a search is sent as number 4 while number 3 is still
    // under way, the answer to 3 finds `m_requests` at 4 and is dropped, so it cannot mix its
    // alliances into the new search.
    sendAndHear(command, this, [=, this, number = ++m_requests](NetResult* result) {
        if (number != m_requests) return;
        // Comes after the check of the number, since the wheel belongs to the latest request, and
        // before the check for success, since a wheel left behind would block `loadMore` for good.
        m_wheel = nullptr;
        if (!result->isSuccess()) return;
        m_key = key;
        takePage(result->getParams(), page);
    });
}

// The wheel marks a request under way. Without that test, repeated pulls would ask for the same
// page several times.
void JoinAllianceView::loadMore() {
    if (m_hasMore && !m_wheel) request(m_key, m_page + 1);
}

/// Adds a page of alliances. How many stand on one is the server's affair. Some may come again when the order has changed since.
void JoinAllianceView::takePage(const Dictionary* params, int page) {
    auto list = alliancesIn(params->array("list"));
    m_total = params->integer("total");
    // A total of 0 on a later page means that the page lies beyond the end, so its entries are not
    // used. On page 1 the entries are still listed, but no further page is asked for.
    bool isPastEnd = m_total == 0;
    if (page == 1) m_alliances.clear();
    else if (isPastEnd) list.clear();
    m_page = page;
    // Compares uids, not objects, because each answer may bring new objects for alliances that are
    // already listed. After page 1 has cleared the list, nothing counts as listed.
    auto isListed = [this](auto& alliance) { return std::ranges::count(m_alliances, alliance->uid, &AllianceInfo::uid) > 0; };
    std::erase_if(list, isListed);
    // A page without anything new ends the loading. If 20 alliances are listed and page 2 brings
    // 20 with 3 of them known, 17 are added and loading may go on; if all 20 are known, it stops
    // instead of asking on and on.
    m_hasMore = !isPastEnd && !list.empty();
    // Taken before the insertion, so it is the index of the first new alliance in `m_alliances`.
    int firstNew = int(m_alliances.size());
    m_alliances.insert(m_alliances.end(), list.begin(), list.end());
    showAlliances();
    if (page == 1) m_list->scrollToStart();
    else if (!list.empty()) m_list->reveal(firstNew, true);
}

/// Lists the alliances. When all that the server counts are there, nothing calls for more. A pull asks all the same, for it may
/// have counted those of one page.
void JoinAllianceView::showAlliances() {
    ListRows rows;
    // The player's own alliance stays in `m_alliances`, where it counts towards the total, and is
    // left out of the rows only.
    for (auto& alliance : m_alliances)
        if (alliance->uid != player().getAllianceId()) rows.add<JoinAlliaceCell>(alliance);
    // With 20 alliances loaded and a total of 45 the row is added; with a total of 20 it is not,
    // although `loadMore` still answers a pull while `m_hasMore` is set.
    if (m_hasMore && std::ssize(m_alliances) < m_total) rows.add<LoadMoreRow>();
    m_list->show(std::move(rows));
}

/// Lists an alliance that the player has applied to, so that he can open it here and withdraw the application. Shaking offers
/// alliances that are not listed yet.
void JoinAllianceView::listApplication(AllianceInfo* alliance) {
    auto listed = std::ranges::find(m_alliances, alliance->uid, &AllianceInfo::uid);
    if (listed != m_alliances.end()) *listed = alliance;
    else m_alliances.insert(m_alliances.begin(), alliance);
    showAlliances();
}

// An empty box is a valid search: `request` then asks for the alliances in the player's own
// language.
void JoinAllianceView::onSearchClick() {
    playSoundEffect("currency");
    request(m_searchBox->getText(), 1);
}

void JoinAllianceView::createAlliacne() {
    playSoundEffect("currency");
    if (!tellIfInCrossFight()) openPopup(CreateAllianceView::create());
}

// Shaking does nothing during the tutorial, for members of an alliance, or while the switch in
// `state()` is 0.
bool JoinAllianceView::canShakeAlliance() {
    return !GuideController::share()->isInTutorial() && !player().isInAlliance() && state().allianceShakeSwitch != 0;
}

// The queue decides what a shake does. Empty, it is filled from the server; otherwise the open
// layer moves on to the next offer, or a new layer opens with the first. The queue is tested
// before the layer is created because `create` gives null for an empty one.
void JoinAllianceView::onAllianceShake() {
    if (!canShakeAlliance()) return;
    if (shaking().alliances.empty()) {
        requestRecommended(deviceStore().integer(recommendedPage) + 1);
    } else if (auto* layer = dynamic_cast<QoAllianceShakeLayer*>(popups().getCurrentPopupView())) {
        layer->refesh();
    } else {
        openPopup(QoAllianceShakeLayer::create());
    }
}

// The page is passed on to the answer, since `shakeDataBack` has to store the number that was
// really asked for.
void JoinAllianceView::requestRecommended(int page) {
    logInfo("shakeAlliance cmd Log page= {}", page);
    sendAndThen(new GetAllianceListCommand("", page, GetAllianceListCommand::Recommended), this,
                [this, page](NetResult* result) { shakeDataBack(result, page); });
}

/// Takes over what shaking has found. After the last page the first one comes again.
void JoinAllianceView::shakeDataBack(NetResult* result, int page) {
    shaking().alliances = alliancesIn(result->getParams()->array("list"));
    bool isPastEnd = shaking().alliances.empty();
    remember(recommendedPage, isPastEnd ? 0 : page);
    if (isPastEnd && page > 1) requestRecommended(1);
}
