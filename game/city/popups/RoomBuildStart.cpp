#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueRent.h"
#include "game/city/popups/RoomBuild.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/city/RoomBuild.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

// What the player asks for in the build popup.

/// The castle's level that ends the newcomers' protection is worth a question.
void RoomBuild::confirmThen(void (RoomBuild::*next)()) {
    int endOfProtection = state().shieldBase2;
    if (m_isNew || m_type != BuildingType::Main || building().level != endOfProtection - 1) return (this->*next)();
    if (m_isInstant) playSoundEffect("currency");
    YesNoDialog::show(textFor(Text::askUpgradeEndingProtection, CC_ITOA(endOfProtection)), Callback::create(this, next));
}

// With resources

void RoomBuild::handleDialogBuildButton() {
    m_isInstant = false;
    bool isRoom = m_position < FunBuildInfo::firstVillagePos;
    if (isRoom && queues().canMakeItemByType(QueueType::Building, m_step.seconds) == QueueController::noQueue)
        offerRent(m_step, building());
    else confirmThen(&RoomBuild::onOkUp);
}

void RoomBuild::onOkUp() {
    if (m_step.missingGold < 1) return onLastUp();
    playSoundEffect("currency");
    popups().addPopupView(
        ConfirmDialogView::create(m_step.missing, m_step.missingGold, Callback::create(this, &RoomBuild::onLastUp),
                                  textFor(m_isNew ? Text::askGoldForBuilding : Text::askGoldForUpgrade),
                                  textFor(m_isNew ? Text::constructBuilding : Text::upgradeBuilding)),
        false, true);
}

void RoomBuild::onLastUp() {
    playSoundEffect("currency");
    if (start(m_step.missingGold)) {
        if (m_isNew) popups().removeAllPopupView();
        else leaveUpgrade();
    }
    tellGuide("LI_build");
}

/// Back to the castle, or to the village that this was opened from.
void RoomBuild::leaveUpgrade() {
    logInfo("RoomBuild::onLastUp()  1");
    if (isWorthSpeedUps()) GuideController::share()->guideUpRoomMain();
    if (m_villagePoint == 0) popups().removeAllPopupView();
    else hud().onPopupReturnClick();
    logInfo("RoomBuild::onLastUp()  2");
}

/// The castle's first long work is the time to learn about speed-ups: what is free to finish needs none.
bool RoomBuild::isWorthSpeedUps() const {
    return m_type == BuildingType::Main && building().level >= 2 && m_step.seconds > state().freeSpdT;
}

/// Whether the work has been asked for. The controller tells the player why not.
bool RoomBuild::start(int gold) {
    if (m_isNew) return city().startOpenFunBuild(m_type, m_position, gold, m_villagePoint, m_isInstant);
    return building().state == BuildingState::Idle && city().startUpFunBuild(buildingKey(), gold, m_isInstant, 0);
}

// At once, for gold

void RoomBuild::onInstantClick() {
    m_isInstant = true;
    confirmThen(&RoomBuild::showWarningInstantUp);
}

void RoomBuild::showWarningInstantUp() {
    playSoundEffect("currency");
    if (m_step.instantGold < 1) return onOkInstantUp();
    YesNoDialog::showButtonAndGold(textFor(Text::askToBuildInstantly, textFor(building().name)),
                                   Callback::create(this, &RoomBuild::onOkInstantUp),
                                   textFor(m_isNew ? Text::constructBuildingNow : Text::upgradeBuildingNow), m_step.instantGold);
}

void RoomBuild::onOkInstantUp() {
    playSoundEffect(m_step.instantGold < 1 ? "currency" : "diamonds");
    Waiting waiting(m_instantButton);
    if (start(m_step.instantGold) && m_isNew) {
        popups().removeAllPopupView();
        post("msg_main_scence_goback");
    }
    tellGuide("LI_imdBuild");
}
