/*
 * Fills and drives a page about one alliance. `setUp` binds the layout and subscribes to refills;
 * after that `showAlliance` draws everything on entering and again with each refill of the
 * alliance state. The buttons follow from the record's `applied`, `recruit` and `serverId`, so
 * code that changes the record calls `showButtons` afterwards. Joining, revoking and the search by
 * name all end there. Subclasses supply the introduction, the hindrances and what follows a
 * changed application.
 */
#include "game/alliance/joining/AllianceCardView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/joining/Applying.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/mail/MailOpening.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/Stretching.h"
#include "game/ui/lists/TextRow.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/Kingdoms.h"

using namespace engine;

void extendOverBottomBar(Node* place) {
    constexpr float bar = 100;
    extendDown(place, bar);
}

// Refuses a null alliance before anything is loaded, so the other methods may use `m_alliance`
// unchecked. `setLayout` has to come before the rest, since the bound nodes are used from there
// on. `m_funList` is stretched before the list is made in it, as members have no bar below.
bool AllianceCardView::setUp(std::string_view layout, AllianceInfo* alliance) {
    if (!alliance || !setLayout(layout)) return false;
    m_alliance = alliance;
    setTitleName(textFor(Text::aboutAlliance));
    if (player().isInAlliance()) extendOverBottomBar(m_funList);
    alliances().closeWithMembership(this);
    m_list = ListView::create(m_funList);
    refillAfter(this, StateKind::Alliance, &AllianceCardView::showAlliance);
    follow(News::freshState, &AllianceCardView::askAnew);
    return true;
}

void AllianceCardView::bindLayout(LayoutBinder& layout) {
    m_facts.bind(layout);
    layout.members(
        BY_NAME(m_funList, m_bottomNode, m_applyBtn, m_joinAlliance, m_rovkeBtn, m_btnMail, m_btnMember, m_btnComment));
    layout.handler("applyAlliacne", this, &AllianceCardView::applyAlliacne);
    layout.handler("joinAlliacne", this, &AllianceCardView::joinAlliacne);
    layout.handler("revokeAlliacne", this, &AllianceCardView::revokeAlliacne);
    layout.handler("onMailClick", this, &AllianceCardView::onMailClick);
    layout.handler("onMemberClick", this, &AllianceCardView::onMemberClick);
    layout.handler("onCommentClick", this, &AllianceCardView::onCommentClick);
}

void AllianceCardView::showAlliance() {
    // The player's own alliance is shown from `ownAlliance()`, not from the record that the page
    // was opened with.
    m_facts.show(isOwn() ? ownAlliance() : *m_alliance);
    ListRows rows;
    rows.add<TextRow>(introduction(), TextRow::Striped);
    m_list->show(std::move(rows));
    showButtons();
}

/// Asks whether the player has applied: an application may have arrived though its answer was lost. Members have nothing to apply
/// for.
void AllianceCardView::askAnew() {
    if (!player().isInAlliance()) askWhetherApplied(1);
}

/// Seeks the alliance by its name, page by page: others with such a name may fill the first ones.
void AllianceCardView::askWhetherApplied(int page) {
    // Each reply either holds the alliance or leads to a request for the next page: one that
    // stands on page 3 costs three requests. When the pages run out, `applied` keeps the value it
    // had.
    sendAndThen(new SearchAllianceCommand(m_alliance->name, page), this, [this, page](NetResult* found) {
        auto* list = found->getParams()->array("list");
        // Names may repeat, so the match goes by uid. A reply without "applied" leaves the
        // record's value alone.
        if (auto* same = allianceOnPage(list, m_alliance->uid)) same->readIfPresent("applied", m_alliance->applied);
        else if (hasNextPage(list, page)) askWhetherApplied(page + 1);
        showButtons();
    });
}

// Exactly one of the three buttons is switched on: revoke after an application, otherwise join
// where `recruit` is 1, otherwise apply. The bar around them hides all three from members and from
// players of another kingdom.
void AllianceCardView::showButtons() {
    // A record that does not tell its kingdom counts as one of the player's own.
    constexpr int untold = -1;
    int kingdom = m_alliance->serverId;
    bool isOfOwnKingdom = kingdom == untold || kingdom == nativeKingdom();
    bool hasApplied = m_alliance->applied, isOpen = m_alliance->recruit == 1;
    m_bottomNode->setVisible(!player().isInAlliance() && isOfOwnKingdom);
    m_rovkeBtn->setVisible(hasApplied);
    m_joinAlliance->setVisible(!hasApplied && isOpen);
    m_applyBtn->setVisible(!hasApplied && !isOpen);
    // The member list reaches further than the bar. With native kingdom 12 and kingdom 30 on show,
    // an alliance of 30 has no bar but does have its member button; for one of 45 the button is
    // disabled too.
    m_btnMember->setEnabled(isOfOwnKingdom || kingdom == shownKingdom());
    offer(m_btnMail, MailOpening::obstacleToWriteTo(m_alliance->leaderUid));
}

bool AllianceCardView::isOwn() const { return isOwnAlliance(m_alliance->uid); }

void AllianceCardView::joinAlliacne() {
    if (tellIfHindered()) return;
    // `kept` holds the page alive until the answer comes, even if the player has closed it.
    // `applyTo` has already updated `applied` by then, so the buttons show the new state. A player
    // who has joined is led on by `applyTo` itself, hence only a mere application is passed to the
    // subclass.
    applyTo(m_alliance, [this, kept = Ref(this)](bool hasJoined) {
        showButtons();
        if (!hasJoined) onApplicationChanged();
    });
}

void AllianceCardView::revokeAlliacne() {
    sendAndWait(new CancelAllianceApplyCommand(m_alliance->uid), m_rovkeBtn, this, [this](Object*) {
        // The flag changes only with the answer, and before the two calls below, because both read
        // it.
        m_alliance->applied = false;
        showButtons();
        onApplicationChanged();
    });
}

void AllianceCardView::onMailClick() {
    playSoundEffect("currency");
    if (!tellIfHindered()) MailOpening::openMailDialogViewFirst(m_alliance->leaderName, m_alliance->leaderUid);
}

void AllianceCardView::onMemberClick() {
    playSoundEffect("currency");
    openFullView(AllianceInfoMembersView::create(m_alliance->uid));
}

void AllianceCardView::onCommentClick() {
    if (tellIfHindered()) return;
    // The player's own board opens at once; for another alliance the server is asked first whether
    // he may enter.
    if (isOwn()) return openBoard();
    sendAndWait(new AllianceCommentCheck(m_alliance->uid), m_btnComment, this, &AllianceCardView::checkComment);
}

void AllianceCardView::checkComment(NetResult* result) {
    // The answer may come after the page has left the screen; the board must not open over
    // whatever the player is doing by then.
    if (!isRunning()) return;
    auto* params = result->getParams();
    // An empty answer counts as permission; only parameters without a set "enable" lead to the
    // refusal.
    if (params->empty() || params->flag("enable")) openBoard();
    else CCCommonUtils::tellInDialog(textFor(Text::bannedFromAllianceBoard));
}

void AllianceCardView::openBoard() { openFullView(ChatView::create(CommentBoard::list, m_alliance->uid)); }
