/*
 * Ranks the alliance's members by their donations of today, of this week and of all time. The
 * rankings live in state(), not in the view: it sends a command, and draws the selected list when
 * news says that a ranking has come. m_askedAt notes for each period when it was last asked for.
 * By it a tab knows whether to fetch its list, and the timer whether to fetch again after the
 * period has ended.
 */
#include "game/kingdom/ranks/AllianceDonateRankView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/kingdom/News.h"
#include "game/kingdom/RankCommands.h"
#include "game/kingdom/ranks/RankRows.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/models/world/RankLists.h"
#include "game/net/Waiting.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

constexpr int pauseBetweenRequests = 30;  // seconds, should the server name an end that has passed

/// By `Period`.
constexpr const RankBoard<AllianceDonateInfo>* boards[] = {&RankBoards::donatedToday, &RankBoards::donatedThisWeek,
                                                           &RankBoards::donatedEver};

// The board holds a pointer to the member of state() where its list is kept. What comes back is a
// reference, so erasing from it changes the shared list. The period is used as an index unchecked
// and must be one of the three.
auto& membersOf(int period) { return state().*boards[period]->places; }

class AllianceDonateRankCell : public FigureRankRow {
public:
    AllianceDonateRankCell() { setLayout("AllianceDonateRankCell"); }

    void setData(const AllianceDonateInfo* member) {
        // The place comes from the row's position, not from the member, so those below a removed
        // member move up by themselves.
        showPlace(getIdx(), false);
        showPortrait(m_headNode, member->uid, member->pic, member->picVer, 76);
        showIcon(m_rankNode, fmt::format("Alliance_R{}.png", member->rank), 34);
        showFitted(m_text1, member->name);
        m_text2->setString(CC_CMDITOA(member->donation));
        m_text3->setString(CC_CMDITOA(member->allianceHonor));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        FigureRankRow::bindLayout(layout);
        layout.members(BY_NAME(m_rankNode));
    }

    CCSafeObject<Node> m_rankNode;
};

}  // namespace

bool AllianceDonateRankView::init() {
    if (!setLayout("AllianceDonateRank")) return false;
    setTitleName(textFor(Text::allianceDonations));
    alliances().closeWithMembership(this);
    m_timeTitleText->setString(textFor(Text::donationsRestartIn, ""));
    m_list = ListView::create(m_infoList);
    m_tabs.bind(this, {m_todayBtn, m_weekBtn, m_historyBtn}, &AllianceDonateRankView::onTab);
    // Marked before fillBy, since fill asks for the ranking of the selected tab.
    m_tabs.mark(Today);
    fillBy(&AllianceDonateRankView::fill);
    // All three kinds of news lead to the same method, which draws the selected list, whichever of
    // them has come.
    for (auto news : {News::todaysDonorsRanked, News::weeksDonorsRanked, News::allDonorsRanked})
        observe(news, &AllianceDonateRankView::updateInfo);
    observe(News::memberChanged, &AllianceDonateRankView::refreshDataByUid);
    everySecond(&AllianceDonateRankView::onTimer);
    return true;
}

void AllianceDonateRankView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_todayBtn, m_weekBtn, m_historyBtn, m_timeNode, m_timeTitleText, m_timeLeftText, m_infoList));
}

/// Asks for the ranking, and forgets when the others were fetched: what was known of them may be old, too.
void AllianceDonateRankView::fill() {
    // Sets all three times to 0, which onTab reads as never asked.
    m_askedAt = {};
    getRankData();
}

void AllianceDonateRankView::onTab(int period) {
    playSoundEffect("currency");
    // An empty list is asked for at each visit, a filled one only if fill has forgotten its time.
    // What is known is drawn at once, and again when the answer comes.
    if (m_askedAt[period] == 0 || membersOf(period).empty()) getRankData();
    updateInfo();
    m_list->scrollToStart();
}

void AllianceDonateRankView::getRankData() {
    int period = m_tabs.selected();
    // Noted on sending, not on the answer, so that the timer doesn't ask again each second while a
    // request is under way.
    m_askedAt[period] = gameTime();
    Waiting waiting(this);
    if (period == Today) (new AllianceDonateTodayCommand())->sendAndRelease();
    else if (period == Week) (new AllianceDonateWeekCommand())->sendAndRelease();
    else (new AllianceDonateAllCommand())->sendAndRelease();
}

void AllianceDonateRankView::updateInfo() {
    m_list->show<AllianceDonateRankCell>(membersOf(m_tabs.selected()));
    // Brings the time line in step with the new list now, not at the next tick.
    onTimer();
}

void AllianceDonateRankView::onTimer() {
    int period = m_tabs.selected();
    auto& members = membersOf(period);
    // The ranking of all time never ends, and an empty list has no first member to read the end
    // from. The return below keeps front() from being called on it.
    m_timeNode->setVisible(period != Ever && !members.empty());
    if (!m_timeNode->isVisible()) return;

    // The first member's time serves as the end of the period for the whole list.
    int64_t now = gameTime(), end = int64_t(members.front()->time), askedAt = m_askedAt[period];
    m_timeLeftText->setString(CC_SECTOA(std::max<int64_t>(end - now, 0)));
    // With an end of 1000 and the last request at 990, the list is asked for at 1001. If the
    // answer names 1000 again, the next request waits until 1031; a later end stops the asking
    // until it has passed.
    if (now > end && (askedAt <= end || now >= askedAt + pauseBetweenRequests)) getRankData();
}

/// Removes a member who was sent away. The list of the week keeps him until it is fetched again.
void AllianceDonateRankView::refreshDataByUid(const std::string& uid) {
    // Erases him from the shared lists, whichever tab is open. A uid that isn't in them changes
    // nothing.
    for (int period : {Today, Ever}) std::erase_if(membersOf(period), [&](auto& member) { return member->uid == uid; });
    updateInfo();
}
