/*
 * Keeps an open list of one mail's reports in step with the store. Reports come in portions: a
 * pull at the end asks the server for more, and the news that they have come builds all rows anew
 * from the stored group. m_held, the count of rows built last, tells where the next portion starts
 * and whether any are still to come. As a reply may replace the record, the group is looked up
 * again before it is shown or deleted.
 */
#include "game/mail/reports/ReportListView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/mail/LoadMoreRow.h"
#include "game/mail/MailRequests.h"
#include "game/mail/News.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailStore.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool ReportListView::initList(MailInfo* group, const Kind& kind) {
    if (!group || !setLayout("MailResourceCCB")) return false;
    m_cellInfo = group;
    m_serverList = kind.serverList;
    setTitleName(textFor(Text::mailTitle));
    m_titleText->setString(textFor(kind.titleKey));
    showIcon(m_battlePicNode, kind.picture, 100);

    m_tabView = ListView::create(m_infoList);
    m_tabView->setDelegate(this);
    m_tabView->onPullAtEnd([this] { sendReloadMoreMail(); });
    fillBy(&ReportListView::fill);
    for (auto news : {kind.news, News::mailDeleted}) observe(news, &ReportListView::refresh);
    observe(News::olderMailsCame, &ReportListView::refreshAddList);
    return true;
}

void ReportListView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_battlePicNode, m_titleText, m_infoList));
    layout.handler("onDeleteClick", this, &ReportListView::onDeleteClick);
    layout.handler("onAddSaveClick", this, &ReportListView::onAddSaveClick);
}

void ReportListView::scrollViewDidScroll(ScrollView*) { LoadMoreRow::followPull(*m_tabView); }

// Looks by uid first. If that finds nothing, or a mail of another class, the first stored mail of
// exactly the same class serves. typeid compares the dynamic class, so a mail of a derived class
// does not match.
MailInfo* ReportListView::storedGroup() const {
    auto isOfThisKind = [this](const MailInfo& mail) { return typeid(mail) == typeid(*m_cellInfo); };
    auto* stored = MailStore::findMail(m_cellInfo->uid);
    return stored && isOfThisKind(*stored) ? stored : MailStore::firstMail(isOfThisKind);
}

void ReportListView::fill() {
    MailStore::keepInUse(*m_cellInfo);
    refresh();
}

void ReportListView::refresh() {
    // When nothing is stored any more, the old record is kept and shown, so m_cellInfo does not
    // become null here.
    if (auto* group = storedGroup()) m_cellInfo = group;
    auto rows = rowsOf(*m_cellInfo);
    m_held = int(rows.size());
    // With 20 reports held of 45 the row for loading more is added; with 45 of 45 it is left out.
    if (m_held < m_cellInfo->totalNum) rows.add<LoadMoreRow>();
    m_tabView->show(std::move(rows));
    MailConversations::exitMailDialog(*m_cellInfo);  // all of it is seen now: the player may end the app from here
}

void ReportListView::refreshAddList() {
    // refresh overwrites m_held, so the old count is taken before it. Rows count from 0: if 20
    // were held and 30 are now, row 20 is the first new one.
    int firstNew = m_held;
    refresh();
    if (m_held > firstNew) m_tabView->reveal(firstNew, true);
}

void ReportListView::sendReloadMoreMail() {
    if (m_held >= m_cellInfo->totalNum || GuideController::share()->isInTutorial()) return;
    Waiting waiting(m_infoList);
    MailRequests::reloadMailMore(m_serverList, m_held);
}

void ReportListView::onDeleteClick() {
    auto* group = storedGroup();
    if (!group) return;
    if (group->save != 0) return MailConversations::tellSaved(true);
    // True while a group is stored that is no newer than the one the player was asked about, so
    // that his yes does not cover reports that came later.
    auto hasNoneSince = [this, newest = group->createTime] {
        auto* present = storedGroup();
        return present && present->createTime <= newest;
    };
    if (auto* dialog = YesNoDialog::show(textFor(Text::askToDeleteReports), Callback::create(this, &ReportListView::deleteAll)))
        dialog->holdsWhile(hasNoneSince);
}

void ReportListView::deleteAll() {
    // Looked up anew, since the group may have been replaced or removed while the question stood.
    if (auto* group = storedGroup()) MailRemoval::deleteMail(*group);
    post(News::mailsChanged);
    playSoundEffect("cancel");
    leaveView(this);
}

void ReportListView::onAddSaveClick() {
    if (m_held > 0) MailConversations::toggleSaved(*m_cellInfo);
}
