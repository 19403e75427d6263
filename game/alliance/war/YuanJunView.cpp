/*
 * Builds a row for each other member of the alliance from the member list already in memory, and
 * leads from a row to the reinforcement of that member's city. A player without an alliance gets
 * the node for joining one instead. The rows are built once in `init`, so later changes to the
 * member list don't reach them.
 */
#include "game/alliance/war/YuanJunView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/JoinAllianceView.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

// A member with his portrait, name and power. It keeps only his tile, since that is all the help
// button passes on.
class YuanJunCell : public ListRow {
public:
    YuanJunCell() { setLayout("YuanJunCell"); }

    void setData(const PlayerInfo* member) {
        // The tile is copied when the row is filled; if the member moves his city later, the
        // button still uses the old one.
        m_tileIndex = member->pointId;
        showFitted(m_nameTxt, member->name);
        m_powerTxt->setString(textFor(Text::memberPower, CC_CMDITOA(int64_t(member->power))));
        showPortrait(m_head, member->uid, member->pic, member->picVer, 85);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_head, m_nameTxt, m_powerTxt));
        layout.handler("onBtnHelpClick", this, &YuanJunCell::onBtnHelpClick);
    }

    void onBtnHelpClick() { alliances().openYuanYunView(m_tileIndex); }

    int m_tileIndex = 0;
    CCSafeObject<Node> m_head;
    CCSafeObject<Label> m_nameTxt, m_powerTxt;
};

}  // namespace

bool YuanJunView::init() {
    if (!setLayout("YuanJunView")) return false;
    setTitleName(textFor(Text::helpYourAllies));
    m_noAllianeNode->setVisible(!player().isInAlliance());
    // Returns true, because the view is still wanted: it stays open with the node for joining. The
    // member list isn't touched in this case.
    if (!player().isInAlliance()) return true;

    ListRows rows;
    for (auto& [uid, member] : alliances().memberList)
        if (uid != player().uid) rows.add<YuanJunCell>(member.get());
    // Shown when the player is the only member. It must be asked before the next line moves the
    // rows away.
    m_infoTxt->setVisible(rows.empty());
    ListView::create(m_infoList)->show(std::move(rows));
    return true;
}

void YuanJunView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_infoTxt, m_noAllianeNode));
    layout.handler("openJoinAlliance", this, &YuanJunView::openJoinAlliance);
}

void YuanJunView::openJoinAlliance() { openAlone<JoinAllianceView>(); }
