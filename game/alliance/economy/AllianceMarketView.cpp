/*
 * Lists the other members of the player's alliance, each with a button that opens the view for
 * sending resources. Opening it requests the members, and the answer's callback builds the rows
 * from the shared memberList. A player without an alliance gets a node with a way to join one
 * instead, and no request is sent.
 */
#include "game/alliance/economy/AllianceMarketView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/economy/AllianceResourceTradeView.h"
#include "game/alliance/JoinAllianceView.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

class AllianceMarketCell : public ListRow {
public:
    AllianceMarketCell() { setLayout("AllianceMarketCell"); }

    // Keeps the member as well as showing him, because the help button needs him later.
    void setData(PlayerInfo* member) {
        m_member = member;
        showPortrait(m_head, member->uid, member->pic, member->picVer, 85);
        showFitted(m_nameTxt, member->name);
        m_powerTxt->setString(textFor(Text::memberPower, CC_CMDITOA(int64_t(member->power))));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_head, m_nameTxt, m_powerTxt));
        layout.handler("onBtnHelpClick", this, &AllianceMarketCell::onBtnHelpClick);
    }

    // Hands over the member's record directly, so the trade view takes name, position and castle
    // level from it.
    void onBtnHelpClick() { openFullView(AllianceResourceTradeView::create(m_member)); }

    CCSafeObject<PlayerInfo> m_member;
    CCSafeObject<Node> m_head;
    CCSafeObject<Label> m_nameTxt, m_powerTxt;
};

}  // namespace

bool AllianceMarketView::init() {
    if (!setLayout("AllianceMarket")) return false;
    setTitleName(textFor(Text::helpYourAllies));
    m_noAllianeNode->setVisible(!player().isInAlliance());
    // Returning true still opens the view, with the offer to join. m_list stays null in this case,
    // so nothing that uses it may be set up before this line.
    if (!player().isInAlliance()) return true;

    m_list = ListView::create(m_infoList);
    // The label serves as the note for a list without rows, as when the player is the only member.
    m_list->setEmptyNote(m_infoTxt);
    fillBy(&AllianceMarketView::fetchMembers);
    return true;
}

void AllianceMarketView::fetchMembers() {
    // updateInfo takes no parameters and reads alliances().memberList, so it relies on the list
    // being up to date when it is called.
    sendAndWait(new GetAllianceRankCommand(player().getAllianceId()), m_infoList, this, &AllianceMarketView::updateInfo);
}

void AllianceMarketView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_infoTxt, m_noAllianeNode));
    layout.handler("openJoinAlliance", this, &AllianceMarketView::openJoinAlliance);
}

void AllianceMarketView::updateInfo() {
    ListRows rows;
    // One pass over the members for each rank puts the rows in order of rank without sorting the
    // shared map. Within a rank the map's own order remains.
    for (int rank = AllianceRank::Lowest; rank <= AllianceRank::Leader; ++rank)
        for (auto& [uid, member] : alliances().memberList)
            if (member->rank == rank && uid != player().uid) rows.add<AllianceMarketCell>(member);
    m_list->show(std::move(rows));
}

void AllianceMarketView::openJoinAlliance() { openAlone<JoinAllianceView>(); }
