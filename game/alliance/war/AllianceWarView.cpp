/*
 * Keeps one list of wars and shows it in two halves, the alliance's own and those against it. A
 * server reply replaces the whole list, while the regular refresh only drops what is over and asks
 * again where the clock can't tell how a war goes on. Whoever changes the list then calls
 * `countWars` and `refreshTableView`, so that the shared count, the rows and the note of peace
 * agree. The count is announced by the same news that this view listens to, which makes the order
 * inside `countWars` matter.
 */
#include "game/alliance/war/AllianceWarView.h"

#include "game/alliance/commands/WarCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/war/AllianceWarCell.h"
#include "game/alliance/war/AllianceWarResultView.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Unasked.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool AllianceWarView::init(Tab tab) {
    if (!setLayout("AllianceWarView")) return false;
    setTitleName(textFor(Text::allianceWar));
    m_list = ListView::create(m_infoList);
    m_tabs.bind(this, {m_tabBtn1, m_tabBtn2}, &AllianceWarView::onClickTab);
    // The member keeps `NotChosen` while the local `tab` below becomes a guess for the mark alone.
    // `updateInfo` relies on that to choose the tab from the real list.
    m_tab = tab;
    // Until the list has come, the tab is a guess. Without wars, `Defence` says that there is peace.
    if (tab == NotChosen) tab = ownAlliance().militaryNum > 0 ? Attacks : Defence;
    m_tabs.mark(tab);
    fillBy(&AllianceWarView::fill);
    observe(News::warOutdated, &AllianceWarView::refresh);
    observe(News::warsCounted, &AllianceWarView::onWarsCounted);
    return true;
}

void AllianceWarView::bindLayout(LayoutBinder& layout) {
    MembersOnlyView::bindLayout(layout);
    layout.members(BY_NAME(m_tabBtn1, m_tabBtn2, m_infoList, m_infoTxt));
    layout.handler("onClickResult", this, &AllianceWarView::onClickResult);
}

void AllianceWarView::fill() {
    if (admit(player().isInAlliance())) return askForWars();
    m_wars.clear();
    countWars();
    refreshTableView();
}

// Shows the half that is already known at once and asks the server afterwards, so the tap needs no
// reply to take effect.
void AllianceWarView::onClickTab(int tab) {
    m_tab = tab;
    refreshTableView();
    m_list->scrollToStart();
    if (player().isInAlliance()) askForWars();
}

/// Asks for the wars. Once the list is there, it stays in use while the server tells what has changed.
void AllianceWarView::askForWars() {
    Unasked unasked(m_hasList);
    auto* command = new GetAllianceWarListCommand;
    if (!m_hasList) command->waitOver(m_infoList);
    sendAndThen(command, this, &AllianceWarView::updateInfo);
}

void AllianceWarView::updateInfo(NetResult* result) {
    m_wars = War::listedIn(result->getParams());
    // Must be set before the table is refreshed: without it an empty list counts as unknown, and
    // no note of peace appears.
    m_hasList = true;
    countWars();
    if (m_tab == NotChosen && !m_wars.empty())
        m_tab = std::ranges::any_of(m_wars, [](auto& war) { return War::isOwn(*war); }) ? Attacks : Defence;
    refreshTableView();
}

void AllianceWarView::refresh() {
    // Wars that must be asked about stay listed until the reply comes. If none is over, the rows
    // are left alone.
    if (std::ranges::any_of(m_wars, [](auto& war) { return War::mustBeAsked(*war); })) askForWars();
    if (std::erase_if(m_wars, [](auto& war) { return War::isOver(*war); }) == 0) return;
    countWars();
    refreshTableView();
}

/// Asks anew when the number of wars has changed: by that alone the server tells of an attack that begins or is called off.
void AllianceWarView::onWarsCounted() {
    // With 3 wars listed and a count of 4 it asks; with 3 and 3 it doesn't. That equality also
    // stops the view's own post in `countWars` from causing another request.
    if (m_hasList && player().isInAlliance() && ownAlliance().militaryNum != int(m_wars.size())) askForWars();
}

// The number has to be written before the post, since `onWarsCounted` compares it with the list.
void AllianceWarView::countWars() const {
    ownAlliance().militaryNum = int(m_wars.size());
    post(News::warsCounted);
}

void AllianceWarView::refreshTableView() {
    // Only `Attacks` selects the own wars, so `NotChosen` is shown and marked as `Defence`.
    bool showsOwn = m_tab == Attacks;
    m_tabs.mark(showsOwn ? Attacks : Defence);
    ListRows rows;
    for (auto& war : m_wars)
        if (War::isOwn(*war) == showsOwn) rows.add<AllianceWarCell>(war.get());
    bool isPeace = rows.empty() && m_hasList;
    m_infoTxt->setString(isPeace ? textFor(showsOwn ? Text::allianceAttacksNobody : Text::nobodyAttacksAlliance) : "");
    m_list->show(std::move(rows));
}

void AllianceWarView::onClickResult() { openFullView(AllianceWarResultView::create()); }
