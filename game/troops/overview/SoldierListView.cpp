/*
 * Shows army totals above a grid whose types the derived class supplies through listedTypes. The
 * grid is rebuilt on entering and on each change of the army, the totals also every second. A tap
 * on a row is turned back into a soldier type and passed to onTypeClick.
 */
#include "game/troops/overview/SoldierListView.h"

#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/troops/ArmyController.h"
#include "game/world/WorldController.h"

using namespace engine;

bool SoldierListView::init(std::string_view layout, RoomArmyMainItem::Purpose purpose) {
    if (!RoomBase::init() || !setLayout(layout)) return false;
    m_purpose = purpose;
    m_soldierTable = ListView::create(m_listNode);
    m_soldierTable->setEmptyNote(m_emptyNote);
    m_soldierTable->onRowTap([this](int index) {
        // The index fits because the rows were made from this same vector in showSoldiers; a type
        // that is no longer found is ignored.
        if (auto* type = ArmyController::findSoldiers(m_soldierTypeIds[size_t(index)])) onTypeClick(*type);
    });
    refillAfter(this, StateKind::Army, &SoldierListView::showSoldiers);
    everySecond(&SoldierListView::showTotals);
    return true;
}

void SoldierListView::setChoseIdx(int index) {
    // The exchange returns the old index, so the table is redrawn only when the choice really
    // moves.
    if (std::exchange(m_choseIdx, index) != index) m_soldierTable->refresh();
}

void SoldierListView::bindLayout(LayoutBinder& layout) {
    layout.member("buduishu1", m_soldiers);
    layout.member("buduishu2", m_marches);
    layout.member("buduishu3", m_wounded);
    layout.members(BY_NAME(m_listNode, m_emptyNote));
}

void SoldierListView::showSoldiers() {
    // The ids are stored before the rows are shown, since taps look them up by position.
    m_soldierTypeIds = listedTypes();
    m_soldierTable->show<RoomArmyMainItem>(m_soldierTypeIds, m_purpose);
    showTotals();
}

void SoldierListView::showTotals() {
    m_soldiers->setString(CC_CMDITOA(army().getTotalArmy()));
    m_wounded->setString(CC_CMDITOA(army().getTotalDead() + army().getTotalTreat()));  // those being healed, too
    // This counts marches under way, unlike ArmySummary, which counts the free ones.
    m_marches->setString(shareText(world().getCurrentMarchCount(), world().getMaxMarchCount()));
}
