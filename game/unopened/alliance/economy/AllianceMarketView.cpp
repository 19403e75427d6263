/*
 * Lists the other members of the player's alliance, and opens the trade view for the one whom the
 * player chooses to help. The members are fetched first, and `updateInfo` builds the rows from
 * `memberList` when the reply is in. Rows get their look from `AllyRow` and add only what help
 * means here.
 */
#include "game/unopened/alliance/economy/AllianceMarketView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/economy/AllianceResourceTradeView.h"
#include "game/base/LocalController.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/alliance/members/AllyRow.h"

using namespace engine;

namespace {

class AllianceMarketCell : public AllyRow {
public:
    AllianceMarketCell() : AllyRow("AllianceMarketCell") {}

private:
    void help(const PlayerInfo& ally) override { openFullView(AllianceResourceTradeView::create(&ally)); }
};

}  // namespace

bool AllianceMarketView::init() {
    if (!setLayout("AllianceMarket")) return false;
    setTitleName(textFor(Text::helpYourAllies));
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_infoTxt);
    fillBy(&AllianceMarketView::fetchMembers);
    return true;
}

void AllianceMarketView::fetchMembers() {
    // A player without an alliance isn't admitted, and no request goes out.
    if (!admit(player().isInAlliance())) return;
    sendAndWait(new GetAllianceRankCommand(player().getAllianceId()), m_infoList, this, &AllianceMarketView::updateInfo);
}

void AllianceMarketView::bindLayout(LayoutBinder& layout) {
    MembersOnlyView::bindLayout(layout);
    layout.members(BY_NAME(m_infoList, m_infoTxt));
}

void AllianceMarketView::updateInfo() {
    ListRows rows;
    // One pass over the members for each rank sorts them without touching the list itself. Within
    // a rank they keep the order of `memberList`, and a rank outside this range would get no row.
    // The player is left out, so an alliance of one gives an empty list.
    for (int rank = AllianceRank::Lowest; rank <= AllianceRank::Leader; ++rank)
        for (auto& [uid, member] : alliances().memberList)
            if (member->rank == rank && uid != player().uid) rows.add<AllianceMarketCell>(member);
    m_list->show(std::move(rows));
}
