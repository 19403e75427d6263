/*
 * Lists the other members of the alliance, each in an AllyRow whose button opens the view for
 * helping him at his place on the map. init() prepares the list and names fill() as the method
 * that fills it.
 */
#include "game/unopened/alliance/war/YuanJunView.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/lists/ListView.h"
#include "game/unopened/alliance/members/AllyRow.h"

using namespace engine;

namespace {

class YuanJunCell : public AllyRow {
public:
    YuanJunCell() : AllyRow("YuanJunCell") {}

private:
    void help(const PlayerInfo& ally) override { alliances().openYuanYunView(ally.pointId); }
};

}  // namespace

bool YuanJunView::init() {
    if (!setLayout("YuanJunView")) return false;
    setTitleName(textFor(Text::helpYourAllies));
    m_list = ListView::create(m_infoList);
    // This label belongs to an empty list, as when the player is the only member.
    m_list->setEmptyNote(m_infoTxt);
    fillBy(&YuanJunView::fill);
    return true;
}

void YuanJunView::bindLayout(LayoutBinder& layout) {
    // The base has parts of its own to bind.
    MembersOnlyView::bindLayout(layout);
    layout.members(BY_NAME(m_infoList, m_infoTxt));
}

void YuanJunView::fill() {
    // When admit() refuses, the list is left as it was.
    if (!admit(player().isInAlliance())) return;
    ListRows rows;
    for (auto& [uid, member] : alliances().memberList)
        if (uid != player().uid) rows.add<YuanJunCell>(member.get());
    m_list->show(std::move(rows));
}
