/*
 * Runs the page where a player invites friends and follows a friend's invitation. The inviter
 * comes from the server's info reply, an entered code or an accepted request; takeInviter stores
 * him and refresh redraws. Results of the social network arrive as posted news: a login leads
 * through loginSuccess to askNetwork, whose answers fill the request table or the list of friends
 * to invite. Requests are shown only after the server has confirmed them.
 */
#include "game/unopened/settings/invitations/InviteForGiftView.h"

#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/buildings/FunBuildController.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/events/commands/MineCommands.h"
#include "game/mail/MailOpening.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/News.h"
#include "game/texts/lord/Community.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/WarningView.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/TextRow.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/News.h"
#include "game/unopened/settings/community/BranchController.h"
#include "game/unopened/settings/invitations/InviteCommands.h"
#include "game/unopened/settings/invitations/InvitePopups.h"

using namespace engine;

namespace {

constexpr float patienceWithNetwork = 5;  // seconds

void share(const std::string& codeOrLink) {
    CCDevice::clipboardSetText(codeOrLink);
    openPopup(InvitationMethodView::create(codeOrLink));
}

/// Requests that are posted name the sender in fields of their own, stored ones in a record, as the network does.
FriendRequest requestIn(const Dictionary& entry) {
    auto time = entry.text("created_time");
    if (entry.has("fromId")) return {entry.text("fromId"), entry.text("fromName"), time};
    auto* sender = entry.dictionary("from");
    return {sender->text("id"), sender->text("name"), time};
}

/// A friend's invitation, which the player may follow.
class RequestFriendCell : public ListRow {
public:
    RequestFriendCell() { setLayout("RequestFriendCell"); }

    void setData(const FriendRequest& request) {
        m_friendId = request.friendId;
        m_nameText->setString(request.name);
        m_timeText->setString(request.time);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameText, m_timeText));
        layout.handler("onAcceptClick", this, &RequestFriendCell::onAcceptClick);
    }

    void onAcceptClick() {
        auto* command = new InviteFBIdAcceptCommand(m_friendId);
        command->waitOver();
        sendAndHear(command, this, &RequestFriendCell::serverCallBack);
    }

    void serverCallBack(NetResult* result) {
        // A lost connection says nothing about the invitation, so it is not called invalid. Real
        // refusals need the notice below, since FollowInvitationCommand turns the usual one off.
        if (result->getErrorCode() == NetResult::ConnectionLost) return;
        if (!result->isSuccess()) return CCCommonUtils::flyWarning(textFor(Text::invitationIsInvalid));
        // Posted before the check below, so that an open page takes the inviter even if this row
        // has left the screen.
        post(News::giftRequestAccepted, result->getParams());
        if (!isRunning()) return;  // the player has gone on to something else
        forgetAllAndOpen<InviteForGiftView>();
    }

    std::string m_friendId;
    CCSafeObject<Label> m_nameText, m_timeText;
};

/// Whether a text lists an id, whatever stands between the ids. "12" is not in "123".
bool isNamedIn(std::string_view list, std::string_view id) {
    // At the start of the list, at - 1 wraps round to the largest size_t, which lies past the end
    // and so counts as a border. The cast keeps std::isalnum defined for bytes above 127.
    auto isPartOfId = [&](size_t place) { return place < list.size() && std::isalnum(uint8_t(list[place])); };
    // For "12" in "123,12" the hit at 0 fails, as a 3 follows it. The search goes on from 1 and
    // hits at 4, between the comma and the end. An empty id is never named.
    for (size_t at = list.find(id); !id.empty() && at != list.npos; at = list.find(id, at + 1))
        if (!isPartOfId(at - 1) && !isPartOfId(at + id.size())) return true;
    return false;
}

}  // namespace

bool InviteForGiftView::init() {
    if (!setLayout("InviteForGiftView")) return false;
    setTitleName(textFor(Text::inviteFriendsForGifts));
    m_codeBox->setCapitals(Capitals::All);
    m_codeBox->setReturnButton(m_enterBtn);
    CCCommonUtils::setButtonTitle(m_copyBtn, textFor(InvitationMethodView::sharesLinks() ? Text::copyMyLink : Text::copyMyCode));
    // Outside China the switch chooses between the branch button alone and the jump and copy
    // buttons together. In China the first two stay hidden, and the copy button, shown while the
    // switch is off, moves to the place of the branch button.
    m_branchBtn->setVisible(state().inviteSwitch && !state().isChinaPlatForm());
    m_jumpBtn->setVisible(!state().inviteSwitch && !state().isChinaPlatForm());
    m_copyBtn->setVisible(!state().inviteSwitch);
    if (state().isChinaPlatForm()) m_copyBtn->setPositionX(m_branchBtn->getPositionX());

    m_track = make<InviteRewardTrack>();
    m_rewardNode->addChild(m_track);
    ListView::create(m_scrollNode2)
        ->show<TextRow>(std::array{textFor(Text::howInvitationsCount), textFor(Text::invitationRewardSteps)}, TextRow::Plain);
    // The table must exist before a tab is selected, since refresh fills it.
    m_requestTable = ListView::create(m_tableViewNode);
    m_requestTable->setEmptyNote(m_tvTipTxt);
    m_tabs.bind(this, {m_giftBtn, m_inviteBtn}, [this](int) { refresh(); });
    m_tabs.select(Invite);

    fillBy(&InviteForGiftView::askForInvitations);
    observe(News::inviteLinkCame, &InviteForGiftView::getBranchUrl);
    observe(News::giftRequestAccepted, &InviteForGiftView::refreshData);
    observe(News::facebookLoggedIn, &InviteForGiftView::loginSuccess);
    observe(News::accountBound, &InviteForGiftView::askNetwork);
    observe(News::askingFriendsCame, &InviteForGiftView::getRequestFriends);
    observe(News::playingFriendsCame, [this](Array* posted) { takeFriends(m_installFriends, posted, "installFriendsInfo"); });
    observe(News::invitableFriendsCame, [this](Array* posted) { takeFriends(m_inviteFriends, posted, "inviteFriends"); });
    return true;
}

void InviteForGiftView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_giftBtn, m_inviteBtn, m_infoInviteNode, m_jumpBtn, m_copyBtn, m_branchBtn, m_scrollNode2,
                           m_rewardNode, m_scrollNode1, m_tableViewNode, m_tvTipTxt, m_fbNode, m_infoGiftNode1, m_codeBox,
                           m_enterBtn, m_infoGiftNode2, m_inviterText));
    layout.handler("onJumpBtnClick", this, &InviteForGiftView::onJumpBtnClick);
    layout.handler("onCopyClick", this, &InviteForGiftView::onCopyClick);
    layout.handler("onBranchBtnClick", this, &InviteForGiftView::onBranchBtnClick);
    layout.handler("onRwdInfoClick", this, &InviteForGiftView::onRwdInfoClick);
    layout.handler("onFacebookClick", this, &InviteForGiftView::onFacebookClick);
    layout.handler("onEnterClick", this, &InviteForGiftView::onEnterClick);
    layout.handler("onMailBtnClick", this, &InviteForGiftView::onMailBtnClick);
}

void InviteForGiftView::askForInvitations() {
    sendAndThen(new InviteInfoCommand(), this, &InviteForGiftView::onInviteInfoCallBack);
}

// Redraws from stored state alone, so it can follow any change. A known inviter swaps
// m_infoGiftNode1 for m_infoGiftNode2, and m_hideGiftInfo hides both.
void InviteForGiftView::refresh() {
    bool hasInviter = !m_inviterUid.empty();
    m_infoInviteNode->setVisible(m_tabs.selected() == Invite);
    m_scrollNode1->setVisible(m_tabs.selected() == Gift);
    m_infoGiftNode1->setVisible(!m_hideGiftInfo && !hasInviter);
    m_infoGiftNode2->setVisible(!m_hideGiftInfo && hasInviter);
    m_inviterText->setString(textFor(Text::nameCaption) + m_inviterName + "\n" + textFor(Text::homeKingdomCaption) +
                             m_inviterServer);

    // The login prompt takes the place of the request table. It is left out once an inviter is
    // known or a connection exists, and on the Chinese platform.
    bool asksForLogIn = !hasInviter && !isFacebookConnected() && !state().isChinaPlatForm();
    m_fbNode->setVisible(asksForLogIn);
    m_tableViewNode->setVisible(!asksForLogIn);
    m_requestTable->show<RequestFriendCell>(m_requestData);
}

void InviteForGiftView::onInviteInfoCallBack(NetResult* result) {
    m_track->setData(result->getParams());
    takeInviter(result->getParams());
    // Tested after takeInviter, which may just have set m_inviterUid: a player who has an inviter
    // needs no requests from friends.
    if (m_inviterUid.empty() && isFacebookConnected()) FBUtilies::getAppRequestList();
}

void InviteForGiftView::takeInviter(const Dictionary* reply) {
    // All three or nothing: a reply with "uid" and "name" but no "server" leaves the old inviter
    // and the screen as they were.
    if (!reply->has("uid") || !reply->has("name") || !reply->has("server")) return;
    m_inviterUid = reply->text("uid");
    m_inviterName = reply->text("name");
    m_inviterServer = reply->text("server");
    refresh();
}

void InviteForGiftView::onCopyClick() {
    if (InvitationMethodView::sharesLinks()) onBranchBtnClick();
    else share(player().inviCode);
}

void InviteForGiftView::onBranchBtnClick() {
    // The link comes later, as the news inviteLinkCame, to getBranchUrl.
    BranchController::sendToBranch("InviteForGift", player().inviCode + "|" + CCDevice::getDeviceUid());
}

void InviteForGiftView::getBranchUrl(const std::string& link) {
    if (state().inviteSwitch)
        FBUtilies::fbPublishFeedDialog(textFor(Text::gameName), textFor(Text::inviteToBuildCity),
                                       textFor(Text::inviteToMyKingdom), link);
    else share(link);
}

void InviteForGiftView::onRwdInfoClick() { openFullView(InviteRewardInfoView::create()); }

void InviteForGiftView::onEnterClick() {
    // With a castle of level 5 the code is sent at once; from 6 on the player is warned first,
    // since his friend would earn nothing.
    if (city().getMainCityLv() <= highestCastleOfInvited) return enterCode();
    // The dialog's answers run after this method has returned, so the lambdas hold the page by a
    // reference of their own.
    Ref self(this);
    openPopup(WarningView::create(
        textFor(Text::takeCare), textFor(Text::askToEnterCode), [self] { self->enterCode(); },
        [self] { self->m_codeBox->setText(""); }));
}

void InviteForGiftView::enterCode() {
    if (m_codeBox->getText().empty()) return CCCommonUtils::flyWarning(textFor(Text::invitationIsInvalid));
    auto* command = new InviteAcceptCommand(m_codeBox->getText());
    command->waitOver();
    sendAndHear(command, this, [this](NetResult* result) {
        // After a lost connection the code stays in the box, ready to be sent again.
        if (result->getErrorCode() != NetResult::ConnectionLost) refreshData(*result->getParams());
    });
}

// Serves both an entered code and the news of an accepted request. Success is judged by "uid" in
// the reply, not by an error code.
void InviteForGiftView::refreshData(const Dictionary& reply) {
    takeInviter(&reply);
    if (reply.has("uid")) return;
    CCCommonUtils::flyWarning(textFor(Text::invitationIsInvalid));
    m_codeBox->setText("");
}

void InviteForGiftView::onMailBtnClick() {
    if (!m_inviterUid.empty()) MailOpening::openMailDialogViewFirst(m_inviterName, m_inviterUid);
}

void InviteForGiftView::onFacebookClick() {
    if (isFacebookConnected()) askNetwork();
    else beginFacebookLogin();
}

// Compares the account just logged in with the one bound to the player. If none is bound, a
// binding starts, and accountBound later leads to askNetwork. If "100" has logged in while "200"
// is bound, the player is warned and logged out, and no friends are fetched.
void InviteForGiftView::loginSuccess() {
    auto loggedIn = OutsideAccount::facebook.freshId(), bound = OutsideAccount::facebook.id();
    if (loggedIn.empty()) return FBUtilies::fbLogout();
    if (bound.empty()) return bindFacebookLogin(BindAction::Bind);
    if (loggedIn == bound) return askNetwork();
    CCCommonUtils::flyWarning(textFor(Text::wrongFacebookAccount));
    FBUtilies::fbLogout();
}

void InviteForGiftView::askNetwork() {
    refresh();
    if (m_tabs.selected() == Gift) return FBUtilies::getAppRequestList();
    FBUtilies::getFBFriendList();
    FBUtilies::inviteFriends();
}

/// Gathers the invitations of friends, and asks the server which of them still count.
void InviteForGiftView::getRequestFriends(Array* requests) {
    std::set<std::string> ids;
    m_requestFriends.clear();
    for (auto* entry : FBUtilies::friendsIn(requests, "appRequestFriends")) {
        auto request = requestIn(*entry);
        // Leaves out friends who are already shown or come twice in this batch. With 9 seen
        // before, requests from 7, 7 and 9 leave a single entry, and only "7" is sent to the
        // server.
        if (!m_seenRequestIds.contains(request.friendId) && ids.insert(request.friendId).second)
            m_requestFriends.push_back(request);
    }
    if (ids.empty()) return refresh();
    sendAndThen(new FBCheckRequestCommand(joined(ids, ",")), this, &InviteForGiftView::getServerCallBack);
}

void InviteForGiftView::getServerCallBack(NetResult* result) {
    auto open = result->getParams()->text("unknown");
    for (auto& request : m_requestFriends) {
        bool isOpen = isNamedIn(open, request.friendId);
        // Two checks may be under way at once and both name a friend; the insert lets only the
        // first add a row. Ids that are not open are not marked as seen, so they are asked about
        // again next time.
        if (isOpen && m_seenRequestIds.insert(request.friendId).second) m_requestData.push_back(request);
    }
    refresh();
}

/// Fetches the friends. They are shown when both of their lists have come, or what has come after a while.
void InviteForGiftView::onJumpBtnClick() {
    // An absent list has not come yet; an empty one has come without friends.
    m_installFriends = m_inviteFriends = std::nullopt;
    // The wait and the timer start before the network is asked, because takeFriends opens the page
    // only while m_jumpWait is held. The timer also ends the wait when a login is given up.
    m_jumpWait = Waiting::showWheel(m_jumpBtn);
    m_infoInviteNode->runAction(
        actions::sequence({actions::delay(patienceWithNetwork), actions::call([this] { showFriends(); })}));
    onFacebookClick();
}

void InviteForGiftView::takeFriends(std::optional<std::vector<std::string>>& list, Array* posted, const char* storeKey) {
    // Marks the list as come even if no names follow. Lists that arrive without a wait are stored
    // but open nothing.
    list.emplace();
    for (auto* entry : FBUtilies::friendsIn(posted, storeKey)) list->push_back(entry->text("name"));
    if (m_jumpWait && m_installFriends && m_inviteFriends) showFriends();
}

void InviteForGiftView::showFriends() {
    // The wait and the timer end first, so a tap opens the page only once, by the second list or
    // by the timeout, whichever is earlier.
    m_jumpWait = nullptr;
    m_infoInviteNode->stopAllActions();
    // If only three playing friends have come by the timeout, the page opens with those three
    // names; with neither list it does not open.
    if (!m_installFriends && !m_inviteFriends) return;
    auto names = m_installFriends.value_or(std::vector<std::string>());
    if (m_inviteFriends) names.insert(names.end(), m_inviteFriends->begin(), m_inviteFriends->end());
    openFullView(FacebookInviteView::create(names));
}
