/*
 * Builds a table with a row for each right that some rank holds and a column for each rank. `init`
 * puts the heading first, then goes through the rights in order and hands the rows to a list. Each
 * row asks `hasRight` for every rank and shows a tick where it holds, so the table follows the
 * same rule as the buttons for managing members.
 */
#include "game/alliance/members/AllianceRankAttrView.h"

#include "game/alliance/AllianceRights.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

// The position is the value of the `RankType`, as the rows cast one into the other. A right added
// to the enum needs its name at the same place, or all later rows show the wrong name.
constexpr std::array rightNames{
    // in the order of `RankType`
    Text::rightToNameRanks,        Text::rightToChangeFlag,    Text::rightToChangeTag,     Text::rightToChangeName,
    Text::rightToDissolveAlliance, Text::rightToTransferLead,  Text::rightToRemoveMembers, Text::rightToChangeIntroduction,
    Text::rightToOpenAlliance,     Text::rightToInvitePlayers, Text::rightToAnnounce,      Text::rightToOpenSettings,
    Text::rightToStockShop,        Text::rightToStartResearch, Text::rightToStartEvents,   Text::rightToUseBoard,
    Text::rightToDemote,           Text::rightToPromote,       Text::rightToLeaveAlliance, Text::rightToSeeRights,
    Text::rightToHelpAllies,       Text::rightToTrade,         Text::rightToSeeMembers,    Text::rightToMailMembers,
    Text::rightToJoinRallies};
// Lies below every index of `rightNames`, so it can share the parameter of the rows with the
// rights.
constexpr int header = -1;

/// Whether any rank has a right: none has one to what no screen offers.
bool isHeldByAnyRank(int right) {
    for (int rank = AllianceRank::Lowest; rank <= AllianceRank::Leader; ++rank)
        if (hasRight(RankType(right), rank)) return true;
    return false;
}

class AllianceRankAttrViewcell : public ListRow {
public:
    AllianceRankAttrViewcell() { setLayout("AllianceRankAttrViewcell"); }

    void setData(int right) {
        m_titlename->setString(right == header ? "" : textFor(rightNames[size_t(right)]));
        // The shade goes by the place in the list and not by the right, so the stripes still
        // alternate where rights have been left out.
        m_bgcolor->setVisible(getIdx() % 2 == 1);
        m_lineTop->setVisible(right == header);
        // The closing line belongs to the last name. There are 25 names, so it is drawn under
        // right 24, and some rank must hold that one for its row to exist.
        m_lineDi->setVisible(right == std::ssize(rightNames) - 1);
        // The columns are listed from the lowest rank up, and `rank` moves along with them; a
        // different order here would put ticks under the wrong badge.
        for (int rank = AllianceRank::Lowest; auto& column : {m_gou1, m_gou2, m_gou3, m_gou4, m_gou5}) {
            if (right == header) showIcon(column, fmt::format("Alliance_R{}.png", rank), 48);
            else if (hasRight(RankType(right), rank)) showIcon(column, "green_yes.png", 32);
            else column->removeAllChildren();
            ++rank;
        }
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("bgcolor", m_bgcolor);
        layout.member("line_top", m_lineTop);
        layout.member("line_di", m_lineDi);
        layout.member("titlename", m_titlename);
        layout.member("gou5", m_gou5);
        layout.member("gou4", m_gou4);
        layout.member("gou3", m_gou3);
        layout.member("gou2", m_gou2);
        layout.member("gou1", m_gou1);
    }

    /// The lines above and below the table, and a place for the tick of each rank.
    CCSafeObject<Node> m_bgcolor, m_lineTop, m_lineDi, m_gou5, m_gou4, m_gou3, m_gou2, m_gou1;
    CCSafeObject<Label> m_titlename;
};

}  // namespace

bool AllianceRankAttrView::init() {
    if (!setLayout("AllianceRankAttrView")) return false;
    setTitleName(textFor(Text::rightToSeeRights));
    m_tip->setString(textFor(Text::manageOnlyLowerRanks) + "\n" + textFor(Text::absentLeaderIsReplaceable));
    ListRows rows;
    rows.add<AllianceRankAttrViewcell>(header);
    for (int right = 0; right < std::ssize(rightNames); ++right)
        if (isHeldByAnyRank(right)) rows.add<AllianceRankAttrViewcell>(right);
    ListView::create(m_scrollNode)->show(std::move(rows));
    return true;
}

void AllianceRankAttrView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_scrollNode, m_tip)); }

void AllianceRankAttrView::onExit() { post(News::allianceDialogClosed); }
