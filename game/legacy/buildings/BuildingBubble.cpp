/*
 * Shows above a building the progress of its work, or a button for what the player can do there.
 * `setUp` must succeed first, as it binds the nodes that the rest uses; `start` then subscribes to
 * time changes and begins the ticks. Work is remembered by its queue id and looked up again
 * through `queue()`. While there is work, `onEnterFrame` shows its time; otherwise it may offer a
 * full store for collection.
 */
#include "game/legacy/buildings/BuildingBubble.h"

#include "game/base/text/TimeTexts.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/effects/AttentionShake.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

bool BuildingBubble::setUp(bool isLow) {
    if (!setLayout("BuildStateView")) return false;
    // Low buildings get their buttons nearer to the ground: 115 instead of 195, and 100 instead of
    // 160 for collecting.
    for (auto& button : {m_freeNode, m_helpNode}) button->setPositionY(isLow ? 115 : 195);
    m_getNode->setPositionY(isLow ? 100 : 160);
    for (auto& bar : {m_bar, m_bar2}) bar->setPercent(0);
    return true;
}

void BuildingBubble::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_upNode, m_timeLabel, m_bar, m_bar2, m_msgNode, m_msgLabel, m_iconNode, m_freeNode, m_freeBtn,
                           m_freeTouchNode, m_helpNode, m_helpIconNode, m_recNode, m_recBtn, m_recIcon, m_getNode, m_getBtn,
                           m_getIconNode));
    layout.handler("onFreeBtnClick", this, &BuildingBubble::onFreeBtnClick);
    layout.handler("onRecBtnClick", this, &BuildingBubble::onRecBtnClick);
    layout.handler("onHelpBtnClick", this, &BuildingBubble::onHelpBtnClick);
    layout.handler("onGetBtnClick", this, &BuildingBubble::onGetBtnClick);
}

void BuildingBubble::showBuildingWork() {
    m_queueType = m_ground.workQueueType();
    m_qid = QueueController::idOf(queues().findWorkOn(m_buildKey));
    m_msgNode->setVisible(false);
    showIcon(m_iconNode,
             m_ground.building(m_buildKey).state == BuildingState::Upgrading ? "icon_shengji1.png" : "icon_jianzao.png", 44);
}

void BuildingBubble::start() {
    observe(News::buildingTimeChanged, &BuildingBubble::onCheckTime);
    everySecond(&BuildingBubble::tick);
}

void BuildingBubble::onCheckTime(int key) {
    // A negative queue type means that the bubble follows no queue, so there is nothing to look
    // up.
    if (key != m_buildKey || m_queueType < 0) return;
    // Building work is found by the building, other work by a busy queue of the bubble's type. The
    // id is taken anew, as the work may have changed queues.
    m_qid = QueueController::idOf(isBuildingWork() ? queues().findWorkOn(key) : queues().findBusy(m_queueType));
    if (queue()) onEnterFrame();
    onCheckAllianceHelp();
}

void BuildingBubble::onEnterFrame() {
    // The bubble may come before a queue has taken up the work.
    if (!queue() && isBuildingWork()) m_qid = QueueController::idOf(queues().findWorkOn(m_buildKey));
    if (auto* work = queue()) return showTime(*work);
    // `m_checkFull` lets the offer be made once; `onGetBtnClick` sets it again. Without it the
    // icon would be rebuilt at each refresh while the store stays full.
    if (m_checkFull && m_ground.getOutPut(m_buildKey) > 0 && m_ground.isFullOutPut(m_buildKey)) {
        m_checkFull = false;
        offerOutput();
    }
}

void BuildingBubble::showTime(QueueInfo& queue) {
    // Work that has an update time but no start is counted from now. This writes to the queue
    // itself, so the next refresh keeps the same start.
    if (queue.startTime == 0 && queue.updateTime > 0) queue.startTime = gameTime();
    QueueProgress progress(&queue);
    m_timeLabel->setString(CC_SECTOA(progress.secondsLeft));
    for (auto& bar : {m_bar, m_bar2}) bar->setPercent(progress.percent);

    m_upNode->setVisible(progress.secondsLeft > 0);
    if (!queue.canHelp) m_helpNode->setVisible(false);
    if (progress.secondsLeft > 0) {
        // With `freeSpdT` at 300, nothing is offered at 301 seconds left, and the button comes at
        // 300. Only building work can be ended this way.
        if (isBuildingWork() && progress.secondsLeft <= state().freeSpdT) offerFreeEnd();
        return;
    }
    m_freeTouchNode->removeAllChildren();
    m_freeNode->setVisible(false);
    m_helpNode->setVisible(false);
    // Reached again at each refresh for as long as the finished work is still found in its queue,
    // so `onTimeOver` must bear repeated calls.
    onTimeOver();
}

void BuildingBubble::offerFreeEnd() {
    static constexpr std::string_view stepsWithoutIt[] = {"3071400", "3072300", "3072800", "3074800",
                                                          "3071300", "3072200", "3072700", "3074700"};
    // Tested before the visibility check, so a button that is already showing also goes when the
    // tutorial reaches one of these steps.
    if (std::ranges::count(stepsWithoutIt, GuideController::share()->getCurGuideID())) return m_freeNode->setVisible(false);
    // Refreshes keep coming while the time runs out; this keeps them from building the glow anew.
    if (m_freeNode->isVisible()) return;
    m_bar->setVisible(false);
    m_freeTouchNode->removeAllChildren();
    addParticles(m_freeTouchNode, "QueueGlow", 2, {66, 66});
    m_freeNode->setVisible(true);
    m_helpNode->setVisible(false);
    // Null starts no shaking, but stops that of the other buttons.
    onPlayCanRec(nullptr);
}

void BuildingBubble::offerOutput() {
    // A negative resource, for a building that yields none, is raised to 0 before the icon is
    // looked up.
    showIcon(m_getIconNode, CCCommonUtils::getResourceIconByType(std::max(BuildingKind::resourceOf(type()), 0)), 56);
    m_getNode->setVisible(true);
}

void BuildingBubble::onPlayCanRec(Node* button) {
    for (auto& other : {m_recNode, m_freeNode, m_helpNode, m_getNode}) {
        other->stopAllActions();
        // An action stopped in mid-shake would leave the button tilted.
        other->setRotation(0);
    }
    if (button) button->runAction(actions::repeatForever(attentionShake()));
}

void BuildingBubble::hideHelp() {
    m_helpNode->stopAllActions();
    m_helpNode->setVisible(false);
}

bool BuildingBubble::isCanClick() const {
    return m_freeNode->isVisible() || m_recNode->isVisible() || m_helpNode->isVisible() || m_getNode->isVisible();
}

void BuildingBubble::ClickState() {
    // When several buttons show, the first in this order takes the click: free end, `m_recNode`,
    // help, collecting. With none visible it ends in `onGetBtnClick`, which then does nothing.
    if (m_freeNode->isVisible()) onFreeBtnClick();
    else if (m_recNode->isVisible()) onRecBtnClick();
    else if (m_helpNode->isVisible()) onHelpBtnClick();
    else onGetBtnClick();
}

Node* BuildingBubble::getGuideNode(std::string_view name) const {
    // A name gives its button only while that button shows; otherwise the result is null, as for
    // an unknown name.
    if (name == "cd" && m_freeNode->isVisible()) return m_freeBtn;
    if (name == "troop" && m_recNode->isVisible()) return m_recBtn;
    return name == "collect" && m_getNode->isVisible() ? m_getBtn.get() : nullptr;
}

void BuildingBubble::onFreeBtnClick() {
    // The button is not hidden here; `showTime` takes it away once no time is left.
    if (!m_ground.costCD(m_buildKey, 0)) logDebug("dddd");
}

/// Collects, and hides the button. Should the server refuse, the store is still full and the button comes back.
void BuildingBubble::onGetBtnClick() {
    if (!m_getNode->isVisible()) return;
    m_getNode->stopAllActions();
    m_getNode->setVisible(false);
    m_checkFull = true;
    m_ground.collect(m_buildKey);
    // The guide hears of it by building type: type 7 gives "BU_7_collect".
    tellGuide(fmt::format("BU_{}_collect", type()));
}
