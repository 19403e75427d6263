/*
 * Runs a popup that counts down one queue and sells its remaining time for gold. `init` keeps the
 * queue's id and not the queue, so the countdown and the button each look it up afresh. The price
 * shown and the price charged both come from `getGoldByTime`. Whether the time runs out or gold is
 * paid, the view ends through `returnToTraining`.
 */
#include "game/unopened/troops/training/MakingSoldierView.h"

#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/prices/PriceCurves.h"
#include "game/models/State.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

#include <cmath>

using namespace engine;

bool MakingSoldierView::init(const std::string& typeId, const QueueInfo* queue, int buildingKey) {
    bool isFort = FunBuildController::typeOfKey(buildingKey) == BuildingType::Forts;
    auto* type = findUnits(typeId, isFort);
    // A finish time of 0 counts as nothing being made, and `init` then fails before the layout is
    // loaded.
    if (!type || type->finishTime == 0) {
        logInfo("error have no making soldier");
        return false;
    }
    if (!setLayout("MakingSoldierView")) return false;
    m_qid = queue->qid;
    m_buildingKey = buildingKey;
    m_desLabel->setString(type->getDesc());
    showIcon(m_soldierNode, type->getBodyIcon(), 240);
    if (isFort) addFortFire(m_fireNode);
    fillBy(&MakingSoldierView::showTitle);
    everySecond(&MakingSoldierView::countDown);
    return true;
}

int MakingSoldierView::getGoldByTime(int seconds) {
    auto curve = state().speedUpPriceCurve;
    // The curve is a copy, so cutting its values, 2.9 to 2, leaves the shared state as it was.
    for (auto& [name, value] : curve) value = std::trunc(value);
    return goldForSeconds(curve, seconds);
}

void MakingSoldierView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_soldierNode, m_fireNode, m_titleLabel, m_desLabel, m_timeTxt, m_inBtnGoldNum, m_timeProgress));
    layout.handler("killCDClick", this, &MakingSoldierView::killCDClick);
}

void MakingSoldierView::showTitle() { m_titleLabel->setString(titleOfBuilding(m_buildingKey)); }

void MakingSoldierView::countDown() {
    QueueProgress progress(QueueController::findQueue(m_qid));
    m_timeProgress->setPercent(progress.percent);
    m_timeTxt->setString(CC_SECTOA(progress.secondsLeft));
    showGoldPrice(m_inBtnGoldNum, getGoldByTime(progress.secondsLeft));
    // The first call finds `isOpen` false, so a batch that is already done is left at the second
    // call.
    bool isOpen = std::exchange(m_hasOpened, true);
    if (isOpen && progress.secondsLeft < 1) returnToTraining();
}

void MakingSoldierView::killCDClick() {
    int gold = getGoldByTime(QueueProgress(QueueController::findQueue(m_qid)).secondsLeft);
    if (tellIfTooLittleGold(gold)) return;
    // At a price of 0 no gold is spent, but the view still goes back.
    if (gold > 0) queues().finishForGold(m_qid, gold, SpeedUpFor::Army);
    returnToTraining();
}

void MakingSoldierView::returnToTraining() {
    stopEverySecond(&MakingSoldierView::countDown);
    // Leaving may destroy the view, so the key is copied and the way back is looked up beforehand.
    int buildingKey = m_buildingKey;
    bool hasWayBack = popups().getGoBackViewCount() > 0;
    leaveView(this);
    if (!hasWayBack) openFullView(ProductionSoldiersView::create(buildingKey));
}
