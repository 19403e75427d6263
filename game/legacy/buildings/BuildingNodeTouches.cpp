/*
 * Turns touches into actions. A lifted finger tints the picture, and a moment later `onClickThis`
 * opens the build list for a tile or passes a building's click to its lock, its bubble's button or
 * its ring, in that order. `m_canClick` holds back further taps until that is done. While the
 * ground is moving buildings, a tap chooses a place instead.
 */
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/WindowSize.h"
#include "game/legacy/buildings/BuildingNode.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/MapEffects.h"
#include "game/legacy/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

namespace {

// Returns 0 when the value may stay. If the limits cross because the window is too small, a value
// can break both, and the middle is taken.
float targetBetween(float value, float low, float high, float middle) {
    if (value < low && value > high) return std::trunc(middle);
    return value < low ? std::trunc(low) : value > high ? std::trunc(high) : 0;
}

}  // namespace

// At scale 1 in a window of 640 by 960, x may lie from 228 to 412 and y from 314 to 810: (100,
// 500) gives (228, 0). At scale 2 the limits for x are 456 and 184, so 300 goes to 320.
Vec2 BuildingNode::IsNeedMove(Vec2 inWindow, float scale, Size window) {
    float side = scale * 456 / 2;
    return {targetBetween(inWindow.x, side, window.width - side, window.width / 2),
            targetBetween(inWindow.y, scale * 164 + 150, window.height - 150, window.height / 2)};
}

bool BuildingNode::onTouchBegan(Touch* touch) {
    if (isTile()) return m_tileSprite->isVisible() && isTouchInside(m_tileSprite, touch);
    return !building().isTimeBarPending && isTouchInside(m_touchNode, touch);
}

void BuildingNode::onTouchEnded(Touch*) {
    if (!m_canClick) return;
    m_isAutoClick = false;
    // Leaves before `m_canClick` is cleared, so the second place of a move can be tapped at once.
    if (m_ground.isMoving()) return chooseForMove();
    m_canClick = false;
    setGary();
    // The delay lets the tint be seen. With the 0.2 seconds that `onClickThis` adds, the next tap
    // counts about 0.3 seconds after this one.
    scheduleOnce(&BuildingNode::onClickThis, 0.1f);
}

void BuildingNode::retTouch(Touch* touch) {
    if (isTouchInside(isTile() ? m_tileSprite.get() : m_touchNode.get(), touch)) onTouchEnded(touch);
}

void BuildingNode::onClickThis(float) {
    setWhite();
    if (auto* scene = BuildingScene::shown()) scene->hideFlyArrow();
    scheduleOnce(&BuildingNode::onCanClick, 0.2f);
    if (isTile()) clickTile();
    else if (isDrawn()) clickBuilding();
}

// Stricter than `isOpenGround`: a place without a record shows its tile but does not answer a tap.
void BuildingNode::clickTile() {
    auto* tile = findIn(m_ground.tiles(), m_buildKey);
    if (!tile || tile->state != TileState::Open) return;
    BuildingScene::goTo(m_buildKey);
    openBuildList();
    tellGuide(fmt::format("MC_{}", m_buildKey));
}

// A click marked as the scene's opens the ring, but never presses a button: if the bubble shows
// one, neither happens.
void BuildingNode::clickBuilding() {
    if (clickLock()) return;
    if (!m_buildState || !m_buildState->isCanClick()) {
        showRing();
    } else if (!m_isAutoClick) {
        if (auto* scene = BuildingScene::shown()) scene->onResetLastBuildId();
        // The temporary pointer keeps the bubble alive until `ClickState` returns, even if the
        // press makes this node let go of it.
        CCSafeObject<BuildingBubble>(m_buildState)->ClickState();
    }
    // Reads the mark and clears it in one step, so it covers a single click.
    bool isPlayersTap = !std::exchange(m_isAutoClick, false);
    if (auto* scene = BuildingScene::shown(); scene && isPlayersTap) scene->setUnMoveScence(false);
    tellGuide(fmt::format("MC_{}", type()));
}

void BuildingNode::showRing() {
    auto* scene = BuildingScene::shown();
    if (!scene) return;
    Vec2 foot = onMap({middle(), 0}), seen = scene->onGetSceenPt(foot);
    Vec2 target = IsNeedMove(seen, scene->onGetTouchLayerScale(), windowSize());
    // A direction with target 0 keeps its present coordinate: target (228, 0) seen from (100, 500)
    // moves to (228, 500).
    if (target.x > 0 || target.y > 0)
        scene->onMoveToPosDir(foot, {target.x > 0 ? target.x : std::trunc(seen.x), target.y > 0 ? target.y : std::trunc(seen.y)},
                              0.25f, true);
    if (building().isTimeBarPending) return;
    scene->onShowBtnsView(foot + Vec2{0, looks().ringRise}, m_buildKey);
    playShadow();
}

// The lock

bool BuildingNode::isUnlockThis() const {
    if (!m_lockSprite || m_lockCanOpen) return true;
    CCCommonUtils::flyWarning(textFor(Text::buildingNeedsCastleLevel, textFor(building().name), std::to_string(building().open)));
    return false;
}

// True even if the lock stays shut, so the tap that opens or tests a lock does nothing else in
// `clickBuilding`.
bool BuildingNode::clickLock() {
    if (!m_lockSprite) return false;
    if (isUnlockThis()) playOpenLock();
    return true;
}

// The flag keeps a repeated call from starting a second jump. Up 10 and down 10 cancel out, so the
// endless loop does not drift.
void BuildingNode::onOpenLock() {
    if (!m_lockSprite || m_lockCanOpen || m_ground.getMainCityLv() < building().open) return;
    m_lockCanOpen = true;
    auto jump = [](float height) { return actions::elasticIn(actions::moveBy(0.5f, {0, height})); };
    m_lockSprite->runAction(actions::repeatForever(actions::sequence({jump(10), jump(-10)})));
}

void BuildingNode::playOpenLock() {
    m_lockCanOpen = false;
    m_lockSprite->removeFromParent();
    m_lockSprite = nullptr;
    showLevel(true);
}

// Tints

std::vector<Sprite*> BuildingNode::tinted() const {
    if (Sprite* picture = m_spr ? m_spr : m_tileSprite) return {picture};
    return {};
}

void BuildingNode::setGary() {
    for (auto* picture : tinted()) picture->setColor(MapEffects::pressedColor);
    onTinted(News::gatePressed);
}

void BuildingNode::setWhite() {
    for (auto* picture : tinted()) picture->setColor(white);
    onTinted(News::gateReleased);
}

void BuildingNode::pulse(Color3 color) {
    if (isTile()) return;
    for (auto* picture : tinted()) MapEffects::pulse(*picture, color);
}

void BuildingNode::playShadow() {
    pulse(MapEffects::pressedColor);
    onTinted(News::gatePulses);
}

void BuildingNode::stopShadow() {
    if (isTile()) return;
    for (auto* picture : tinted()) MapEffects::stopPulse(*picture);
    onTinted(News::gateRests);
}

// Moving buildings: within the walls or outside of them, never across

int BuildingNode::getCurPos() const {
    // A tile's key is its place, while a building's place is in its record. Places up to 5 take no
    // part in moves.
    if (isTile()) return isInnerPlace(m_buildKey) || isOuterPlace(m_buildKey) ? m_buildKey : -1;
    return building().pos > 5 ? building().pos : -1;
}

void BuildingNode::chooseForMove() {
    int place = getCurPos();
    auto& chosen = m_ground.getMovePositions();
    if (place <= 0 || chosen.size() > 1) return;
    auto fits = [=](int first) {
        return first != place && ((isOuterPlace(first) && isOuterPlace(place)) || (isInnerPlace(first) && isInnerPlace(place)));
    };
    // The first choice must be a building; the second may also be a tile, but another place on the
    // same side of the wall. After 8, 52 fits and 20 does not.
    if (chosen.empty() ? !isTile() : fits(chosen.front())) m_ground.SetMoveBuildPos(place);
}
