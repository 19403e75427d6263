/*
 * Keeps a scrolling list of mails in step with the store and the server. A refresh takes the lines
 * from the subclass, shows them as rows and then asks for what they lack: contents in portions,
 * older mails in pages, and later pages again once the first has come anew. Replies refresh the
 * list in turn, so flags and m_askedFor remember what is under way and keep a refresh from asking
 * twice. Entering the view forgets all of these. The second half selects many mails under a bar of
 * its own and deletes them after a question.
 */
#include "game/mail/mailbox/MailListView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/Unasked.h"
#include "game/hud/UIComponent.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/LoadMoreRow.h"
#include "game/mail/mailbox/MailCell.h"
#include "game/mail/MailRequests.h"
#include "game/mail/News.h"
#include "game/mail/store/MailRenewal.h"
#include "game/mail/store/MailReward.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/News.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The marks lie in the mails of the shared state, so this reaches each mail held there, whatever
// folder the view shows.
void setMailDeleteFlags(bool marked) {
    for (auto& [key, mail] : state().mailList) mail->isMarked = marked;
}

/// Lies behind the list: a tap on it closes the row that is swiped open.
class BGTouchLayer : public Node {
public:
    explicit BGTouchLayer(Size size) {
        setContentSize(size);
        onTap(this, this, [] { post(News::swipedMailsClose); });
    }
};

}  // namespace

bool MailListView::initList(int folder) {
    if (!setLayout("MailView")) return false;
    m_folder = folder;
    m_BGNode->addChild(make<BGTouchLayer>(m_BGNode->getContentSize()));
    m_list = ListView::create(m_listContainer);
    // A tap can reach the layer behind only if the list lets touches through.
    m_list->setSwallowsTouches(false);
    m_list->setEmptyNote(m_noMail);
    m_list->setDelegate(this);
    m_list->onPullAtEnd([this] {
        if (hasMore()) sendReloadMoreMail();
    });
    // Marks live as long as the mails, not the view, so a new list has to drop those of an earlier
    // one.
    setMailDeleteFlags(false);

    observe(News::olderMailsCame, &MailListView::refreshAddList);
    observe(News::olderMailsWanted, &MailListView::sendReloadMoreMail);  // nothing in the game posts it
    observe(News::mailSelectionOpened, &MailListView::onEditAllMail);
    follow(News::freshState, &MailListView::catchUp);
    for (auto news : {News::boxTicked, News::boxUnticked}) observe(news, &MailListView::onCheckBoxClick);
    return true;
}

void MailListView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_BGNode, m_listContainer, m_noMail, m_wheelNode, m_browsingNode, m_userUnreadNode, m_sysUnreadNode,
                           m_saveUnreadNode, m_nodeEdit, m_checkBox));
    layout.member("mail_yuedu", m_mailYuedu);
    layout.handler("onWriteMailBtnClick", this, &MailListView::onWriteMailBtnClick);
    layout.handler("Btnmailyuebu", this, &MailListView::Btnmailyuebu);
    layout.handler("Btnmailguanli", this, &MailListView::Btnmailguanli);
    layout.handler("onAllSelected", this, &MailListView::onAllSelected);
    layout.handler("Btnmailquanxuan", this, &MailListView::Btnmailquanxuan);
    layout.handler("Btnmailfangqi", this, &MailListView::Btnmailfangqi);
    layout.handler("Btnmailshanchu", this, &MailListView::Btnmailshanchu);
    layout.handler("onDelete", this, &MailListView::onDelete);
}

void MailListView::onEnter() {
    m_isAwaitingPage = false;  // the page may have come meanwhile
    catchUp();
}

void MailListView::onExit() {
    // Has to run while the edit bar is still visible, or it would leave the selection open. The
    // next line then sets the bars in either case.
    leaveEditMode();
    onEditAllMail(false);
}

// The rows

void MailListView::catchUp() {
    m_askedFor.clear();  // the answers may have been lost
    m_isRefetching = m_hasAskedInVain = m_isPageRefused = false;
    // Comes before fillGap(), which counts the lines that this builds.
    refreshView();
    fillGap();
}

void MailListView::refreshView() {
    m_lines = generateDataArr();
    refreshDataList();
    refetchLaterPages();
    getDataContent();
}

void MailListView::refreshDataList() {
    ListRows rows;
    rows.addAll<MailCell>(m_lines);
    // An empty list gets the row for more only after a refusal. Otherwise it asks by itself below,
    // and the row would have nothing to offer.
    if ((!m_lines.empty() || m_isPageRefused) && hasMore()) rows.add<LoadMoreRow>();
    m_list->show(std::move(rows));
    // m_hasAskedInVain ends a circle: a reply that leaves the list empty refreshes it, which would
    // send the same request again for as long as the server counts more.
    if (m_lines.empty() && !m_hasAskedInVain && hasMore()) sendReloadMoreMail();
    if (m_isAwaitingPage) m_noMail->setVisible(false);
}

void MailListView::showUnreadMarks() {
    auto& counts = state().mailCountObj;
    m_userUnreadNode->setVisible(counts.perR > 0);
    m_sysUnreadNode->setVisible(counts.sysR > 0);
    m_saveUnreadNode->setVisible(counts.saveR > 0);
}

/// Asks for a portion of the contents that the rows lack. Its reply refreshes the list, which asks for the next.
void MailListView::getDataContent() {
    constexpr int portion = 50;
    std::string uids, types;
    int count = 0;
    for (auto& [mail, isFolder] : m_lines) {
        if (mail->hasEntries() && mail->type != MailType::MonsterFolder) mail->isReadContent = true;  // nothing is left to fetch
        // The insertion stands last on purpose. A mail beyond the portion is not noted as asked
        // for, so a later round takes it: 120 mails without contents go as 50, 50 and 20. The loop
        // runs on after a full portion, so that the line above still reaches the remaining mails.
        if (mail->isReadContent || mail->uid.empty() || count == portion || !m_askedFor.insert(mail).second) continue;
        uids += mail->uid + "|";
        types += CC_ITOA(mail->type) + "|";
        ++count;
    }
    // True only if this very round asks for something. The mailbox waits for a round without
    // requests before it fixes its rows for the tutorial.
    m_isAwaitingContents = count > 0;
    if (count == 0) return;
    Waiting waiting(m_wheelNode);
    Unasked unasked;  // a mail that the player opens is asked for again
    MailRequests::readMailFromServer(uids, types);
}

// Pages

bool MailListView::hasMore() const { return std::ranges::count(m_lines, false, &MailLine::isFolder) < totalOnServer(); }

int MailListView::countInPages() const {
    // Tells the page commands how many mails are already held in unbroken order. Of 25 lines with
    // 3 folders, a chat room and a mail from a later page, 20 count.
    return int(std::ranges::count_if(m_lines, [](auto& line) {
        return !line.isFolder && line.mail->type != MailType::ChatRoom && !line.mail->isOnLaterPage;
    }));
}

void MailListView::sendReloadMoreMail() {
    // Sets the flag and reads its old value in one step: a pull at the end and a refresh may both
    // want a page, but one request goes out.
    if (std::exchange(m_isAwaitingPage, true)) return;
    m_isPageRefused = false;
    auto* page = new MailReadBatchCommand(serverList(), countInPages(), MailList::pageSize);
    page->setFailCallback(hearing(this, &MailListView::onPageRefused));
    sendAndWait(page, m_wheelNode);
}

/// Offers to ask again, also in an empty list: the server has more.
void MailListView::onPageRefused() {
    m_isPageRefused = true;
    refreshDataList();
}

void MailListView::fillGap() {
    // Folders count as rows here: five lines ask for a page if there is more, six do not.
    constexpr size_t rowsInSight = 6;
    if (hasMore() && m_lines.size() < rowsInSight) sendReloadMoreMail();
}

/// Asks for as many mails as the player had pulled up before the first page came anew. Those that are not among them are gone.
void MailListView::refetchLaterPages() {
    std::vector<CCSafeObject<MailInfo>> doubted;
    for (auto& [mail, isFolder] : m_lines)
        if (!isFolder && MailRenewal::getInstance()->isDoubted(*mail)) doubted.push_back(mail);
    // The order matters: with nothing in doubt the flag stays untouched. Were it set without a
    // request, no reply would come to clear it, and later refreshes could not ask.
    if (doubted.empty() || std::exchange(m_isRefetching, true)) return;
    // Takes its own copy of the doubted mails, as m_lines may have been rebuilt by the time the
    // reply comes.
    auto removeAbsent = [this, doubted](auto*) {
        m_isRefetching = false;
        // Doubt is tested again, since the reply settles it for the mails it brought. Of 30
        // doubted mails with 28 confirmed, two are taken out.
        for (auto& mail : doubted)
            if (MailRenewal::getInstance()->isDoubted(*mail)) MailStore::takeMail(mail->key());
        MailStore::postListsChanged();
    };
    sendAndThen(new MailReadBatchCommand(serverList(), countInPages(), int(doubted.size())), this, removeAbsent);
}

/// Adds a page. Older mails join the others in being selected. What comes in otherwise, the player has not meant.
void MailListView::refreshAddList(int added) {
    // Whether all were selected has to be read before the refresh, because new rows come
    // unselected and would turn the answer to no.
    bool wasAwaited = std::exchange(m_isAwaitingPage, false), wereAllSelected = areAllSelected();
    // Set before refreshView(), which reads it to decide whether an empty list asks once more.
    if (wasAwaited) m_hasAskedInVain = generateDataArr().empty();
    refreshView();
    if (wasAwaited && added > 0 && wereAllSelected) selectAll(true);
}

void MailListView::scrollViewDidScroll(ScrollView*) { LoadMoreRow::followPull(*m_list); }

// Many at once

void MailListView::onEditAllMail(bool isEditing) {
    m_nodeEdit->setVisible(isEditing);
    m_browsingNode->setVisible(!isEditing);
    if (isEditing) hud().changeMailDelState();
}

void MailListView::goBack() {
    if (m_nodeEdit->isVisible()) leaveEditMode();
    else PopupBaseView::goBack();
}

void MailListView::leaveEditMode() {
    if (m_nodeEdit->isVisible()) mailSelection().leaveEditMode();
}

// An empty list counts as not selected, though all_of would say yes. Otherwise the first page to
// come into an empty list would be selected as a whole.
bool MailListView::areAllSelected() const { return !m_lines.empty() && std::ranges::all_of(m_lines, &MailLine::isSelected); }

void MailListView::selectAll(bool selected) {
    // Clearing first also drops selected mails that are not among the lines now.
    mailSelection().clearOpMails();
    if (selected)
        for (auto& line : m_lines) line.setSelected(true);
    m_list->refresh();
}

/// A folder, a conversation or a group of reports goes with all that it holds, also what has not been loaded.
std::string MailListView::deletionQuestion() const {
    // The wording for single mails needs exactly one selected line that holds nothing else. One
    // selected folder already gets the wording for a selection.
    auto selected = m_lines | std::views::filter(&MailLine::isSelected);
    auto isSingle = [](auto& line) { return !line.isFolder && !line.mail->hasEntries(); };
    bool isOne = std::ranges::distance(selected) == 1 && std::ranges::all_of(selected, isSingle);
    return textFor(isOne ? Text::askToDeleteMails : Text::askToDeleteSelection);
}

void MailListView::askToDelete() {
    if (!mailSelection().canOp()) return CCCommonUtils::flyWarning(textFor(Text::noMailSelected));
    auto selected = selectedMails(m_lines);
    auto holdsReward = [](auto& line) { return MailReward::canCollect(*line.mail); };
    // Mails with a reward are left out of a deletion, so if all have one there is nothing to ask.
    // A single mail without a reward is enough for the question. The test for empty is needed
    // because all_of is true of no mails.
    if (!selected.empty() && std::ranges::all_of(selected, holdsReward)) return tellOfReward();
    auto meant = unchangedOf(selected);  // what comes into a folder or a conversation while the player is asked has to stay
    // meant() is worked out anew when the player agrees. If three mails were selected and one
    // conversation has since received a letter, two are deleted. The question itself stands only
    // while at least one is unchanged.
    auto* onYes = Callback::create(this, [=, this](Object*) { deleteMails(meant()); });
    if (auto* dialog = YesNoDialog::show(deletionQuestion(), onYes)) dialog->holdsWhile([=] { return !meant().empty(); });
}

void MailListView::deleteMails(const MailLines& selected) {
    deleteSelectedMails(selected);
    refreshView();
    // Asks for a page however many rows are left, unlike fillGap(), since a large deletion may
    // have emptied most of what was loaded.
    if (hasMore()) sendReloadMoreMail();
}

void MailListView::onCheckBoxClick(CheckBoxZem& box) {
    // The news comes from other check boxes too, so the sender has to be compared.
    if (&box != m_checkBox) return;
    setMailDeleteFlags(box.isSelected());
    post(News::allMailsTicked, BoolValue::create(box.isSelected()));
}

// Buttons

void MailListView::Btnmailyuebu() {
    playSoundEffect("currency");
    Waiting waiting(m_mailYuedu);
    readAll();
}

void MailListView::Btnmailguanli() {
    playSoundEffect("currency");
    MailSelection::enterEditMode();
}

void MailListView::Btnmailfangqi() {
    playSoundEffect("currency");
    leaveEditMode();
}

void MailListView::Btnmailshanchu() {
    playSoundEffect("currency");
    askToDelete();
}

void MailListView::Btnmailquanxuan() {
    playSoundEffect("currency");
    selectAll(!areAllSelected());
}

void MailListView::onDelete() {
    // canOp() is asked first, so that no question appears without a selection.
    if (!mailSelection().canOp()) return CCCommonUtils::flyWarning(textFor(Text::noMailSelected));
    YesNoDialog::show(deletionQuestion(), [] { mailSelection().removeAllOpMails(); });
}

void MailListView::onWriteMailBtnClick() { openFullView(MailWritePopUpView::create()); }

// Nothing in the game calls these: the layout has neither tabs nor a plain bar.

int MailListView::getOpenType() const {
    auto& held = state().mailList;
    bool isAnyUnread = MailStore::firstMail([](auto& mail) { return mail.status == 0; });
    int first = held.empty() ? m_folder : MailTab::Notices;
    for (auto& [key, mail] : held) {
        bool isNotice = mail->tabType == MailTab::Notices || mail->tabType == MailTab::Studio;
        // While something is unread, read mails and notices do not count. If only notices are
        // unread, the result stays at Notices; if nothing is unread, all mails count. With no
        // mails at all it is the present folder.
        if (isAnyUnread && (mail->status != 0 || isNotice)) continue;
        first = std::min<int>({first, mail->tabType, MailTab::System});
    }
    return first;
}

void MailListView::switchTo(int folder) {
    // Choosing the same folder again refreshes it but keeps the scroll position.
    bool isAnother = std::exchange(m_folder, folder) != folder;
    m_checkBox->setSelect(false);
    setMailDeleteFlags(false);
    refreshView();
    if (isAnother) m_list->scrollToStart();
}

void MailListView::onWriteClick() {
    playSoundEffect("currency");
    onWriteMailBtnClick();
}

void MailListView::onAddSaveClick() { CCCommonUtils::flyWarning(textFor(Text::cannotBeDoneHere)); }
