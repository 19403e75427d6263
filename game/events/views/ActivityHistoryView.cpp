/*
 * Fetches one of ten rankings and lays it out as rows under headings. The list number given to
 * init picks an entry in listings, which supplies the command, title, heading and note; askForList
 * sends the command and showReply turns its answer into rows. sectionsOf orders the stages or
 * dates, addHeading titles them, and ActivityHistoryCell draws headings, entries and the button
 * alike. The number also decides which reply fields are read and whether the best are honoured.
 */
#include "game/events/views/ActivityHistoryView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/events/ActivityCommands.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/kingdom/RankCommands.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"

#include <map>
#include <ranges>

using namespace engine;
using enum ActivityHistoryView::List;

namespace {

// Gives each command type a plain function with one signature, so that listings can hold them in
// one table and a command is made only on request.
template <class Command>
CommandBase* request() {
    return new Command;
}

struct Listing {
    CommandBase* (*command)();
    const char* title;
    const char* dateTitle;  // null for a list whose dates are not shown
    const char* emptyTip = Text::noRankingYet;
};

const std::map<int, Listing> listings = {
    {OwnScores, {request<ActivityScoreHistoryCommand>, Text::eventScoresByStage, nullptr, Text::eventNobodyScored}},
    {PastWinners, {request<ActivityLastHistoryCommand>, Text::eventPastWinners, Text::eventBestPlayers, Text::eventNobodyScored}},
    {SiegeAlliances, {request<GeAlliancetRankInfoCommand>, Text::siegeBestAlliances, Text::eventAllianceRank}},
    {SiegePlayers, {request<GetUserRankInfoCommand>, Text::siegeBestLords, Text::eventPlayerRank}},
    {FightPlayers, {[]() -> CommandBase* { return new CKFGetTopInfoCommand("user"); }, Text::bestFighters, nullptr}},
    {FightKingdoms, {[]() -> CommandBase* { return new CKFGetTopInfoCommand("kingdom"); }, Text::bestKingdoms, nullptr}},
    {AreaPlayers, {request<GetPTFUserRankInfoCommand>, Text::areaEventBestLords, Text::eventPlayerRank}},
    {AreaAlliances, {request<GetPTFAllianceRankInfoCommand>, Text::areaEventBestAlliances, Text::eventAllianceRank}},
    {MonsterAreaPlayers, {request<GetMAFUserRankInfoCommand>, Text::areaEventBestLords, Text::eventPlayerRank}},
    {MonsterAreaAlliances, {request<GetMAFAllianceRankInfoCommand>, Text::areaEventBestAlliances, Text::areaEventAllianceRank}},
};

/// A heading, an entry, or the button that leads to past winners.
class ActivityHistoryCell : public ListRow {
public:
    ActivityHistoryCell() { setLayout("ActivityHistoryRankCell"); }

    void setData() { showOnly(m_btnHistory); }

    void setData(const std::string& title, const std::string& date) {
        showOnly(m_titleNode);
        m_titleTxt->setString(title);
        m_timeTxt->setString(date);
    }

    void setData(const Dictionary* entry, int list) {
        showOnly(m_rNode);
        // Lists 1 to 7 always honour their best; 0, 8 and 9 do so only for an entry with
        // totalRank.
        showRank(entry->integer("rank"), entry->has("totalRank") || (list >= PastWinners && list <= AreaAlliances));
        auto name = nameWithAlliance(entry->text(entry->has("abbr") ? "abbr" : "allianceAbbr"), entry->text("name"));
        // A name "Ann" with serverId 12 reads "Ann#12"; in FightKingdoms the id isn't appended.
        showFitted(m_nameTxt, entry->has("serverId") && list != FightKingdoms ? name + "#" + entry->text("serverId") : name);
        m_huodongJifen->setString(CC_CMDITOA(entry->integer64("num")));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_titleNode, m_titleTxt, m_timeTxt, m_rNode, m_line, m_renderBg1, m_renderBg2, m_rankNode,
                               m_numLabel, m_nameTxt, m_btnHistory));
        layout.member("huodong_jifen", m_huodongJifen);
        layout.handler("onClickHistory", this, &ActivityHistoryCell::onClickHistory);
    }

    void showOnly(const Node* shown) {
        // Each setData goes through here, which hides what an earlier call had shown.
        for (auto* part : std::initializer_list<Node*>{m_titleNode, m_rNode, m_btnHistory}) part->setVisible(part == shown);
    }

    // Rank 2 among the honoured gets no number but the icon Alliance_Ranking3.png, since the icons
    // count one higher; rank 4 keeps its number and has m_renderBg1 but no medal. Without honours
    // every rank shows its number, with m_line in place of the backgrounds.
    void showRank(int rank, bool honoursTheBest) {
        bool hasMedal = honoursTheBest && rank >= 1 && rank <= 3;
        m_line->setVisible(!honoursTheBest);
        m_renderBg1->setVisible(honoursTheBest);
        m_renderBg2->setVisible(hasMedal);
        m_numLabel->setString(hasMedal ? "" : CC_ITOA(rank));
        if (hasMedal) showIcon(m_rankNode, fmt::format("Alliance_Ranking{}.png", rank + 1), 52);
        else m_rankNode->removeAllChildren();
    }

    void onClickHistory() { openPopup(ActivityHistoryView::create(PastWinners)); }

    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<Node> m_titleNode, m_rNode, m_line, m_rankNode;
    CCSafeObject<Label> m_titleTxt, m_timeTxt, m_numLabel, m_nameTxt, m_huodongJifen;
    CCSafeObject<NineSlice> m_renderBg1;
    CCSafeObject<Sprite> m_renderBg2;
    CCSafeObject<ControlButton> m_btnHistory;
};

/// The stages or dates of a reply, in the order in which they are shown.
std::vector<const Dictionary*> sectionsOf(const Dictionary* reply, int list) {
    auto sections = recordsOf(reply->array(reply->has("list") ? "list" : "rankTopHistory"));
    if (list != OwnScores) return sections;
    // Only the first section may be dropped, when its round is 0; what remains is reversed, so
    // rounds 0, 1, 2, 3 are shown as 3, 2, 1. The test for emptiness must come first, as front
    // needs an element.
    if (!sections.empty() && sections.front()->has("round") && sections.front()->integer("round") == 0)
        sections.erase(sections.begin());
    std::ranges::reverse(sections);
    return sections;
}

// A listing with a dateTitle gets a dated heading. Without one, OwnScores gets its stage number in
// any case, while the two Fight lists do so only if the section has a round; otherwise the entries
// stand without a heading.
void addHeading(ListRows& rows, const Dictionary* section, int list) {
    constexpr float height = 108;
    if (auto* title = listings.at(list).dateTitle)
        rows.add<ActivityHistoryCell>(textFor(title), CCCommonUtils::timeStampToYMD(section->integer64("time") / 1000))
            .setHeight(height);
    else if (list == OwnScores || section->has("round"))
        rows.add<ActivityHistoryCell>(textFor(Text::eventStage, CC_ITOA(section->integer("round"))), "").setHeight(height);
}

}  // namespace

bool ActivityHistoryView::init(int list) {
    if (!setLayout("ActivityHistoryView")) return false;
    closeOnTapOutside(m_viewBg);
    m_kind = list;
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tip);
    m_list->setBoard(m_viewBg);
    auto* listing = findIn(listings, list);
    // Leaves before fillBy, because askForList looks the number up with at, which throws when it
    // is missing.
    if (!listing) return true;

    m_titleTxt->setString(textFor(listing->title));
    m_tip->setString(textFor(listing->emptyTip));
    fillBy(&ActivityHistoryView::askForList);
    return true;
}

void ActivityHistoryView::askForList() {
    sendAndWait(listings.at(m_kind).command(), m_list, this, &ActivityHistoryView::showReply);
}

void ActivityHistoryView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_titleTxt, m_infoList, m_tip));
    layout.handler("closeSelf", this, &ActivityHistoryView::closeWithSound);
}

void ActivityHistoryView::showReply(NetResult* result) {
    auto* reply = result->getParams();
    ListRows rows;
    for (auto* section : sectionsOf(reply, m_kind)) {
        // Lists 0 and 1 keep their entries in rankList, those from 2 on in roundList.
        auto entries = recordsOf(section->array(m_kind <= PastWinners ? "rankList" : "roundList"));
        // Skipped before addHeading, so a stage without entries leaves no bare heading.
        if (entries.empty()) continue;
        addHeading(rows, section, m_kind);
        rows.addAll<ActivityHistoryCell>(entries, m_kind);
    }
    // Stands last, and is added even when no stage had entries, so that past winners can still be
    // reached.
    if (m_kind == OwnScores && reply->has("list")) rows.add<ActivityHistoryCell>().setHeight(100);
    m_list->show(std::move(rows));
}
