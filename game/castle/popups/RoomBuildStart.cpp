#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/Network.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

// What the player asks for in the build popup.

BuildingOrder RoomBuild::order() const { return {.building = building()}; }

// With resources

void RoomBuild::handleDialogBuildButton() {
    if (!tellIfOrdered()) order().place(Callback::create(this, &RoomBuild::onLastUp));
}

/// Whether the player has asked for work here, and the server has yet to agree.
bool RoomBuild::isOrdered() const {
    return !m_isNew && building().state != BuildingState::Idle && !queues().findWorkOn(buildingKey());
}

/// Whether the work is already ordered, which a player who has opened the room again too soon is told.
bool RoomBuild::tellIfOrdered() const {
    if (isOrdered()) CCCommonUtils::flyWarning(textFor(Text::orderUnderWay));
    return isOrdered();
}

void RoomBuild::onLastUp() {
    playSoundEffect("currency");
    if (start(BuildingStep(building()).missingGold, false)) {
        if (m_isNew) popups().removeAllPopupView();
        else leaveUpgrade();
    }
    tellGuide("LI_build");
}

/// Returns to the castle, or to the village that this was opened from.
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
bool RoomBuild::start(int gold, bool atOnce) {
    if (m_isNew) return city().startOpenFunBuild(m_type, m_position, gold, m_villagePoint, atOnce);
    return building().state == BuildingState::Idle && city().startUpFunBuild(buildingKey(), gold, atOnce, 0);
}

// At once, for gold

void RoomBuild::onInstantClick() {
    if (!tellIfOrdered()) order().placeAtOnce(Callback::create(this, &RoomBuild::onOkInstantUp));
}

void RoomBuild::onOkInstantUp() {
    int gold = BuildingStep(building()).instantGold;
    playSoundEffect(gold < 1 ? "currency" : "diamonds");
    Waiting waiting(m_instantButton);
    if (start(gold, true) && m_isNew) {
        popups().removeAllPopupView();
        post(News::cameraMayReturn);
    }
    tellGuide("LI_imdBuild");
}
