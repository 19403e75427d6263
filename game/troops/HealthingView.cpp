/*
 * Shows how far the busy healing queue has come, from the moment the window opens and again each
 * second. The queue is looked up anew for each use, so a queue that has ended meanwhile is not
 * held on to.
 */
#include "game/troops/HealthingView.h"

#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/prices/Prices.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"

using namespace engine;

static QueueInfo* healingQueue() { return queues().findBusy(QueueType::Healing); }

bool HealthingView::init(int buildingKey) {
    if (!setLayout("HealthingView")) return false;
    setTitleOfBuilding(this, buildingKey);
    schedule(&HealthingView::onSecond, 1);
    return true;
}

void HealthingView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_timeBar, m_timeLabel, m_inBtnGoldNum));
    layout.handler("onInstantClick", this, &HealthingView::onInstantClick);
}

void HealthingView::updateInfo() {
    QueueProgress progress(healingQueue());
    // Kept in a member so that onInstantClick pays the very price that the player has read.
    m_gold = goldToFinish(progress.secondsLeft, WorkPrice::Healing);
    m_timeBar->setPercent(progress.percent);
    m_timeLabel->setString(CC_SECTOA(progress.secondsLeft));
    showGoldPrice(m_inBtnGoldNum, m_gold);
}

void HealthingView::onSecond(float) {
    updateInfo();
    if (QueueProgress(healingQueue()).secondsLeft == 0) closeSelf();
}

void HealthingView::onInstantClick() {
    if (tellIfTooLittleGold(m_gold)) return;
    // The healing may have ended since the last second; then nothing is paid and the window just
    // closes.
    if (auto* queue = healingQueue()) queues().finishForGold(queue->qid, m_gold, SpeedUpFor::Healing);
    closeSelf();
}
