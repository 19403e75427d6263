/*
 * Runs a picker of players, whose purpose decides the title, the kind of search and what the
 * chosen one gets. Pages are asked for through load(), and their replies reach updateData(), which
 * adds whoever is new and redraws through refresh(). When the list has run empty, refresh() may
 * itself ask for another page, so the paging fields must stay in step with the list. A tapped row
 * calls choose(), which branches by mode, mostly to a question and then a command. An invitation
 * posts two pieces of news: one shrinks the row, the other drops the player from the list.
 */
#include "game/alliance/members/AllianceInviteView.h"

#include "engine/scene/Actions.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/AllianceRights.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/joining/Founding.h"
#include "game/alliance/members/MemberCard.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatController.h"
#include "game/common/texts/Names.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/KingdomOffices.h"
#include "game/mail/News.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/scripts/LuaController.h"
#include "game/store/GoldPacks.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Purchase.h"
#include "game/texts/lord/Community.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/WorldSearchUserCommand.h"

using namespace engine;

namespace {

/// The code of the alliance's language, in which players are recommended.
std::string langCode() {
    return codeOfAllianceLanguage(player().isInAlliance() ? ownAlliance().language : Text::allianceLanguageEnglish);
}

// The argument says that the rank suffices, the result that it does not: true means that the
// caller must stop.
bool tellIfRankForbids(bool isHighEnough) {
    if (!isHighEnough) CCCommonUtils::flyText(textFor(Text::invitingNeedsHigherRank));
    return !isHighEnough;
}

/// The pack that a friend is to get. When it is not for sale any more the player is told, and there is none.
const GoldExchangeItem* packToGive(const std::string& id) {
    auto* pack = GoldPacks::find(id);
    if (pack && GoldPacks::mayBeGiven(*pack)) return pack;
    CCCommonUtils::flyText(textFor(Text::paymentNotPossible));
    return nullptr;
}

// A row of the list. Its cell can be given one member after another, so setData() has to set anew
// whatever an earlier member has left changed.
class AllianceUserCell : public MemberCard {
public:
    AllianceUserCell() {
        setCardLayout("NewAllianceMemberCell");
        observe(News::invitedCardLeaves, &AllianceUserCell::playInviteAni);
    }

    void setData(AllianceInfoMember* lord, AllianceInviteView* view) {
        m_view = view;
        showMember(lord);
        // A cell whose member was invited may still be shrinking or be left at a scale of 0.03.
        // Without these two lines the next member in it would be almost invisible.
        m_card->stopAllActions();
        m_card->setScale(1);
        m_nodeHide1->setVisible(view->hasHadPack(*lord));
    }

    void onTapped() override { m_view->choose(m_member); }

private:
    void bindLayout(LayoutBinder& layout) override {
        MemberCard::bindLayout(layout);
        layout.members(BY_NAME(m_card, m_nodeHide1));
    }

    // Every cell hears of each invitation, and only the one that shows this uid shrinks. The news
    // at the end of the sequence lets the view redraw; drawing sooner would cut the animation off,
    // since setData() stops it.
    void playInviteAni(const std::string& uid) {
        using namespace actions;
        if (m_member && uid == m_member->uid)
            m_card->runAction(sequence({scaleTo(0.4f, 0.03f), call([] { post(News::invitedCardGone); })}));
    }

    AllianceInviteView* m_view = nullptr;
    CCSafeObject<Node> m_card, m_nodeHide1;
};

}  // namespace

bool AllianceInviteView::init(const Purpose& purpose) {
    // Comes before all else, since the lines below use the nodes that bindLayout() names.
    if (!setLayout("AllianceInviteView")) return false;
    m_purpose = purpose;
    m_titleTxt->setString(title());
    m_inviteNode->setVisible(purpose.mode == Invite);
    if (purpose.mode == Invite) alliances().closeWithMembership(this);
    showGoldPrice(m_goldTxt, state().inviteCost);
    m_searchNode->setCapitals(Capitals::Sentences);
    m_searchNode->setReturnButton(m_searchBtn);
    m_list = ListView::create(m_infoList);
    m_list->onPullAtEnd([this] { loadNextPage(); });
    fillBy(&AllianceInviteView::recommend);
    observe(News::lordInvited, &AllianceInviteView::removeOneData);
    observe(News::invitedCardGone, &AllianceInviteView::refresh);
    return true;
}

void AllianceInviteView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_titleTxt, m_inviteNode, m_goldTxt, m_searchNode, m_searchBtn, m_infoList, m_tipTxt, m_waitNode));
    layout.handler("onInviteClick", this, &AllianceInviteView::onInviteClick);
    layout.handler("onSearchClick", this, &AllianceInviteView::onSearchClick);
}

std::string AllianceInviteView::title() const {
    switch (m_purpose.mode) {
        case Invite: return textFor(Text::invitePlayer);
        case Office: return textFor(Text::appointToOffice) + ": " + CCCommonUtils::getNameById(CC_ITOA(m_purpose.posId));
        case KingsGift: return textFor(Text::askWhoGetsPresent, textFor(m_purpose.nameKey));
        case MailReceiver: return textFor(Text::chooseMailReceiver);
        case GiftPack: return textFor(Text::chooseFriendForPack);
    }
}

void AllianceInviteView::goBack() {
    // Copied first, so that nothing of this object is read after the base class has closed the
    // view.
    int backTo = m_backTo;
    PopupBaseView::goBack();
    if (backTo > 0) scripts().backToExchange(backTo);
}

// Finding players

/// Lists players to choose from as long as the player has not searched for any.
void AllianceInviteView::recommend() {
    // This makes it harmless to run again: a list that is filled, or a text that was searched for,
    // is left alone.
    if (!m_players.empty() || !m_searchText.empty()) return;
    m_searchesKingdom = m_purpose.mode == Office || m_purpose.mode == KingsGift;
    // A fresh start gives 0 from pageOfOthers() and so page 1. If the list ran empty because all
    // on page 2 were invited, and more are expected, it goes on with page 3.
    if (m_purpose.mode == Invite) search(std::max(pageOfOthers(), 1));
    else if (player().isInAlliance()) load(new GetAllianceMembersCommand(ownAlliance().uid), 0);
    else refresh();
}

// Players, uids and paging are cleared together, because mayHaveMore() and the check for
// duplicates both rest on them. Nothing is redrawn; that is left to what the caller does next.
void AllianceInviteView::forgetFound() {
    m_players.clear();
    m_loadedUids.clear();
    m_page = m_total = 0;
    m_isGrowing = m_hasInvited = false;
    m_list->scrollToStart();
}

void AllianceInviteView::onSearchClick() {
    playSoundEffect("currency");
    m_searchText = m_searchNode->getText();
    if (m_searchText.empty()) {
        ++m_lastRequest;  // a search that is still under way means nothing any more
        forgetFound();
        return recommend();
    }
    // The old players stay listed until the reply comes. Should the player pull at the end
    // meanwhile, loadNextPage() asks for page 1 of the new text, and not, say, for page 4 because
    // the last search had reached page 3.
    m_page = 0;
    m_searchesKingdom = m_purpose.mode != Invite;
    search(1);
}

/// The player's own allies have all come at once.
bool AllianceInviteView::mayHaveMore() const {
    bool areAllies = m_page == 0 && m_searchText.empty() && !m_players.empty();
    // Counts the loaded uids, not the listed players, who lack the invited and the player himself.
    // With a total of 20, 20 uids loaded and 3 invited, 17 are listed, yet nothing more is to
    // come. In the kingdom the total is not consulted.
    return !areAllies && (m_searchesKingdom || m_total == 0 || std::ssize(m_loadedUids) < m_total);
}

void AllianceInviteView::loadNextPage() {
    if (mayHaveMore()) search(m_page + 1);
}

void AllianceInviteView::search(int page) {
    if (m_searchesKingdom) load(new WorldSearchUserCommand(m_searchText, page), page);
    else load(new SearchUserAllianceCommand(m_searchText, langCode(), page), page);
}

/// Asks for a page of players. The player's own allies are page 0.
void AllianceInviteView::load(CommandBase* command, int page) {
    // The number is taken as the request goes out. If request 5 follows before the reply to 4 has
    // come, that reply finds 5 in m_lastRequest and is dropped, so a slow search cannot overwrite
    // a newer one.
    sendAndWait(command, m_waitNode, this, [this, page, request = ++m_lastRequest](NetResult* result) {
        if (request == m_lastRequest) updateData(result, page);
    });
}

void AllianceInviteView::updateData(NetResult* result, int page) {
    auto* params = result->getParams();
    // Only a new text empties the list here. When page 1 of the recommended is asked for again,
    // the known uids are kept, so that those already invited do not return as new.
    if (page == 1 && !m_searchText.empty()) forgetFound();
    m_page = page;
    m_total = params->integer("total");
    size_t known = m_loadedUids.size();
    for (auto* entry : recordsOf(params->array("list"))) {
        auto* lord = make<AllianceInfoMember>();
        lord->parseInfo(entry);
        // The uid is noted before the player himself is left out, so he counts towards the total
        // as well.
        bool isNew = m_loadedUids.insert(lord->uid).second;
        if (isNew && lord->uid != player().uid) m_players.emplace_back(lord);
    }
    // If 20 uids were known and a page brings 20 players, 5 of them new, 25 are known and the list
    // grows. A page with nobody new sets this to false, which keeps refresh() from asking for
    // ever.
    m_isGrowing = page > 0 && m_loadedUids.size() > known;
    refresh();
}

/// Where others may be when all that were listed have been invited; 0 for nowhere. If the server leaves the invited out, the
/// others have moved up to the first page.
int AllianceInviteView::pageOfOthers() const {
    // Suppose that page 3 brought new players and all have been invited: page 4 comes next. If
    // that brings nobody new, the recommended start over at page 1. If page 1 brings nobody new
    // either, the result is 0 and the asking ends. A search by text never starts over.
    if (m_isGrowing && mayHaveMore()) return m_page + 1;
    return m_searchText.empty() && (m_isGrowing || m_page > 1) ? 1 : 0;
}

/// Lists who was found. Whoever has invited all of them is shown others before he reads that there is nobody.
void AllianceInviteView::refresh() {
    // The list is emptied at once and the tip left as it is; the reply to this search leads back
    // here through updateData().
    if (int page = m_players.empty() ? pageOfOthers() : 0) {
        m_list->show({});
        return search(page);
    }
    m_list->show<AllianceUserCell>(m_players, this);
    m_tipTxt->setString(m_players.empty() ? textFor(whyEmpty()) : "");
}

const char* AllianceInviteView::whyEmpty() const {
    if (m_searchText.empty()) return Text::noPlayersToRecommend;
    return m_hasInvited ? Text::allFoundAreInvited : Text::playerSearchFoundNothing;
}

// Does not redraw, because the card is still shrinking; refresh() follows when it has gone. The
// flag stays true once it is set, until forgetFound() clears it.
void AllianceInviteView::removeOneData(const std::string& uid) {
    m_hasInvited |= std::erase_if(m_players, [&](auto& lord) { return lord->uid == uid; }) > 0;
}

// What the chosen one gets

bool AllianceInviteView::hasHadPack(const AllianceInfoMember& lord) const {
    // The scripts are asked in the mode for packs alone; in the others no row is marked.
    return m_purpose.mode == GiftPack && !scripts().canSendExchange(m_purpose.itemId, lord.uid, lord.name, 0, false);
}

void AllianceInviteView::choose(AllianceInfoMember* lord) {
    playSoundEffect("currency");
    switch (m_purpose.mode) {
        case Invite:
            if (!tellIfRankForbids(mayInvite()))
                confirm(textFor(Text::askToInviteLord, lord->name), lord, &AllianceInviteView::sendInvitation);
            return;
        case Office: return askToAppoint(lord);
        case KingsGift:
            return confirm(textFor(Text::askToGivePresent, lord->name, textFor(m_purpose.nameKey)), lord,
                           &AllianceInviteView::givePresent);
        case MailReceiver: {
            // The name is wrapped before the view is left, because the news goes out only
            // afterwards.
            auto* name = TextValue::create(lord->name);
            playSoundEffect("cancel");
            leaveView(this);
            return post(News::receiversChosen, name);
        }
        case GiftPack: return askToDonate(lord);
    }
}

void AllianceInviteView::confirm(const std::string& question, const Lord& lord,
                                 void (AllianceInviteView::*onYes)(AllianceInfoMember*)) {
    // The callback holds the member through a CCSafeObject, so he stays alive even if the list
    // drops him while the question is open.
    auto* agree = Callback::create(this, [this, lord, onYes](Object*) {
        playSoundEffect("currency");
        (this->*onYes)(lord);
    });
    YesNoDialog::showVariableTitle(question, agree, textFor(Text::confirm));
}

void AllianceInviteView::sendInvitation(AllianceInfoMember* lord) {
    // Keeps a copy of the uid, so the reply does not depend on the member's object.
    sendAndWait(new InvitesAllianceCommand(lord->uid), this, [uid = lord->uid](Object*) {
        CCCommonUtils::flyWarning(textFor(Text::invitationSent));
        for (auto news : {News::invitedCardLeaves, News::lordInvited}) post(news, TextValue::create(uid));
    });
}

/// Asks whether to appoint a lord. Whoever holds another office gives that up for it, which the king reads first.
void AllianceInviteView::askToAppoint(const Lord& lord) {
    sendAndWait(new KingdomOfficersCommand, this, [this, lord](NetResult* result) {
        // The reply may come when this view has left the screen; then no question is to pop up.
        if (!isRunning()) return;
        KingdomOffices offices;
        offices.takeHolders(result->getParams());
        auto question = textFor(Text::askToAppointLord, lord->name, CCCommonUtils::getNameById(CC_ITOA(m_purpose.posId)));
        auto note = offices.noteOnHolder(lord->uid, lord->name);
        confirm(note.empty() ? question : note + "\n" + question, lord, &AllianceInviteView::appoint);
    });
}

void AllianceInviteView::appoint(AllianceInfoMember* lord) {
    sendAndWait(KingdomExecCommand::appoint(lord->uid, m_purpose.posId), this, [this](NetResult* result) {
        if (result->getParams()->has("success")) return CCCommonUtils::flyWarning(textFor(Text::appointmentMade, ""));
        if (leaveAllViews(this)) openFullView(ManagerKingdomView::create());
    });
}

void AllianceInviteView::givePresent(AllianceInfoMember* lord) {
    sendAndWait(new KingsGiftPostCommand(lord->uid, intOf(m_purpose.itemId), lord->name), this, [this](Object*) {
        // Counted on the reply, not on the tap. With 3 presents the view stays open after the
        // first two and closes after the third.
        if (--m_purpose.presentsLeft <= 0) leaveView(this);
    });
}

void AllianceInviteView::askToDonate(AllianceInfoMember* lord) {
    auto* pack = packToGive(m_purpose.itemId);
    if (pack && scripts().canSendExchange(m_purpose.itemId, lord->uid, lord->name, intOf(pack->type), true))
        confirm(textFor(Text::askToGiftPack, textFor(pack->name), lord->name, GoldPacks::priceOf(*pack)) + "\n" +
                    textFor(Text::packArrivesAfterPayment),
                lord, &AllianceInviteView::sureToDonate);
}

void AllianceInviteView::sureToDonate(AllianceInfoMember* lord) {
    // Looked up again, since the pack may have gone off sale while the question was open. The
    // player is then told, and the view stays.
    if (!packToGive(m_purpose.itemId)) return;
    leaveView(this);
    scripts().backToExchange(m_backTo);
    scripts().callPaymentToFriend(m_purpose.itemId, lord->uid, lord->name);
}

// The call for members in the kingdom's chat

void AllianceInviteView::onInviteClick() {
    if (tellIfRankForbids(isAllianceOfficer())) return;
    YesNoDialog::showButtonAndGold(textFor(Text::askToRecruitPublicly), Callback::create(this, &AllianceInviteView::inviteFun),
                                   textFor(Text::sendMessage), state().inviteCost);
}

void AllianceInviteView::inviteFun() {
    // Checked only after the player has agreed, as his gold may have changed while the question
    // was open.
    if (tellIfTooLittleGold(state().inviteCost)) return;
    chat().say(ChatChannel::Country, ChatLine::ofGame(ChatPost::Recruitment, Text::allianceSeeksMembers, ownAlliance().name));
}
