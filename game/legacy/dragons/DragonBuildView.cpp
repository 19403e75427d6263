/*
 * Shows one building of the dragon village with its picture, name, level and description, and lets
 * the player tear it down or cancel the work on it. One button serves both ends: m_queueId, looked
 * up in init, decides which, and it is emptied once the work turns out to have ended. The click
 * and the answers on the way to cancelling look at the queue again, since the work can end while a
 * question is open.
 */
#include "game/legacy/dragons/DragonBuildView.h"

#include "game/base/LocalController.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/upgrade/BuildMoreInfoView.h"
#include "game/castle/CrazyParam.h"
#include "game/legacy/dragons/DragonGround.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/items/Bag.h"
#include "game/texts/legacy/DragonVillage.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/Stretching.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

constexpr float buttonShift = 135;  // makes room for the second one

bool DragonBuildView::init(int key) {
    m_key = key;
    if (!dragonGround().find(key) || !setLayout("ResBuildView02")) return false;
    // Keeps the id and not the queue, so that tellIfWorkHasEnded can look the queue up afresh each
    // time.
    m_queueId = QueueController::idOf(queues().findWorkOn(key));
    m_upBtn->setPositionX(m_upBtn->getPositionX() - buttonShift);
    m_instantBtn->setVisible(true);
    auto* emptyBox = findNode("listBox");
    emptyBox->setVisible(false);
    shortenBoard(emptyBox, emptyBox->getContentSize().height);
    m_instantBtn->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) { onDestroyClick(); });
    updateInfo();
    m_mainNode->setOpacity(0);
    m_mainNode->runAction(actions::fadeIn(0.5f));
    return true;
}

void DragonBuildView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_mainNode, m_yulantu, m_nameLabel, m_lvLabel, m_nextMsgLabel, m_upBtn, m_instantBtn));
    layout.handler("onMoreClick", this, &DragonBuildView::onMoreClick);
}

void DragonBuildView::updateInfo() {
    auto& building = dragonGround().building(m_key);
    showIcon(m_yulantu, CrazyParam::housePictureOf(building.type), 180);
    m_nameLabel->setString(textFor(building.name));
    m_lvLabel->setString(textOfBuildingLevel(building.level));
    m_nextMsgLabel->setString(textFor(building.description));
    if (m_queueId) m_instantBtn->setTitle(textFor(Text::cancelButton));
}

void DragonBuildView::onMoreClick() { openPopup(BuildMoreInfoView::create(m_key)); }

void DragonBuildView::onDestroyClick() {
    if (!m_queueId) YesNoDialog::show(textFor(Text::askTearDownBuilding), Callback::create(this, &DragonBuildView::onYesDestroy));
    else if (!tellIfWorkHasEnded()) askWhetherToCancel();
}

// Construction and upgrades are asked about twice, here and in onFirstCancelQueue. Demolition
// skips the question here and gets only the second one.
void DragonBuildView::askWhetherToCancel() {
    int work = dragonGround().building(m_key).state;
    if (work == BuildingState::Demolishing) return onFirstCancelQueue();  // no price comes back
    YesNoDialog::show(textFor(work == BuildingState::Constructing ? Text::askToCancelConstruction : Text::askToCancelUpgrade),
                      Callback::create(this, &DragonBuildView::onFirstCancelQueue));
}

void DragonBuildView::onYesDestroy() {
    // The popups close only if the order could be started; otherwise this view stays open.
    if (dragonBuildings().startDestroyBuild(m_key)) popups().removeAllPopupView();
}

void DragonBuildView::onFirstCancelQueue() {
    if (!tellIfWorkHasEnded())
        YesNoDialog::show(textFor(Text::askToCancelWork), Callback::create(this, &DragonBuildView::onLastCancelQueue));
}

void DragonBuildView::onLastCancelQueue() {
    if (tellIfWorkHasEnded()) return;
    queues().startCancelQueue(*m_queueId);
    closeSelf();
}

// The work counts as going on only while the queue still carries this building's key and has time
// left. A queue that has passed to another key, or stands at 0 seconds, counts as ended. The
// button is then already reset, so callers need only return.
bool DragonBuildView::tellIfWorkHasEnded() {
    auto* queue = QueueController::findQueue(m_queueId);
    if (queue && queue->key == std::to_string(m_key) && QueueProgress(queue).secondsLeft > 0) return false;
    onResetDesBtn();
    return true;
}

// Turns the cancel button back into one for tearing down, usable only while the building is idle.
// If num is 1 or less the button is hidden instead, and the upgrade button gets back the 135 that
// init took from its position.
void DragonBuildView::onResetDesBtn() {
    CCCommonUtils::flyWarning(textFor(Text::workIsDone));
    m_queueId.reset();
    auto& building = dragonGround().building(m_key);
    m_instantBtn->setTitle(textFor(Text::tearDown));
    m_instantBtn->setEnabled(building.state == BuildingState::Idle);
    if (building.num > 1) return;
    m_instantBtn->setVisible(false);
    m_upBtn->setPositionX(m_upBtn->getPositionX() + buttonShift);
}
