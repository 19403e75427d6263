/*
 * Keeps the ruins on the screen in step with whether the player has a city. Fresh state leads to
 * onPlaceTold and a change of scene to onNewScene; both end in updateRuins, which alone creates
 * the ruins. m_isDrivenOff and m_ruins also serve as the memory of a loss, which decides whether a
 * new place is announced.
 */
#include "game/world/HomeWatch.h"

#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/FigureTexts.h"
#include "game/events/ActivityController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/net/NetController.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/world/popups/CityCrashView.h"
#include "game/world/WorldController.h"

using namespace engine;

HomeWatch* HomeWatch::getInstance() { return PlayerObjects::get<HomeWatch>(); }

HomeWatch::HomeWatch() { observe(this, News::freshState, &HomeWatch::onPlaceTold); }

bool HomeWatch::isCityLost() { return world().ownCityPoint.x < 0 && events().dragonState != DragonStage::SigningUp; }

void HomeWatch::onDrivenOff() {
    m_isDrivenOff = true;
    transport().doubtState();
}

void HomeWatch::onPlaceTold() {
    constexpr int secondsToRead = 30;
    // Has to be read before updateRuins, which clears m_ruins once a city stands. The exchange
    // comes first in the condition, so the flag is reset even when ruins are shown.
    bool wasMissed = std::exchange(m_isDrivenOff, false) || m_ruins;
    updateRuins();
    if (wasMissed && world().ownCityPoint.x >= 0)
        announce(textFor(Text::cityNowStandsAt, placeText(world().ownCityPoint)), FlyHintType::Tip, secondsToRead);
}

void HomeWatch::onNewScene() {
    // Ruins without a parent have left the screen. Unless the pointer is dropped, updateRuins
    // takes them for shown and creates no new ones.
    bool areClosed = m_ruins && !m_ruins->getParent();
    if (areClosed) m_ruins = nullptr;
    updateRuins();
}

/// The ruins cover the HUD, but no dialog: a refusal to settle anew is told in one.
void HomeWatch::updateRuins() {
    constexpr int aboveHud = 1;
    bool areDue = isCityLost() && (isInCity() || isInWorld());
    if (areDue && m_ruins) return;
    if (m_ruins) m_ruins->removeFromParent();
    m_ruins = areDue ? CityCrashView::create() : nullptr;
    if (m_ruins) scenes().getLevelNode(SceneController::HudLevel)->addChild(m_ruins, aboveHud);
}
