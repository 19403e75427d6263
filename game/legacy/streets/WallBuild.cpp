/*
 * Builds the wall from the art that suits its building's level, hands its pieces to the scene's
 * batches and keeps its fire in step with the city's defence. The layout sorts the named nodes
 * into back pieces, front pieces and touch areas, which the later calls rely on. A check each
 * second switches the fire, and m_fireShown also decides whether a tap on it counts.
 */
#include "game/legacy/streets/WallBuild.h"

#include "game/buildings/CityDefenseView.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/status/CityFire.h"
#include "game/legacy/buildings/BuildingNode.h"
#include "game/legacy/News.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

WallBuild::WallBuild() {
    auto& buildings = state().imperialInfo;
    auto wall = buildings.find(buildingKey);
    // A city without this building gets the first set, ImperialCities_2_wall_1.
    int set = wall == buildings.end() ? 1 : BuildingNode::artStage(wall->second.picOrder, wall->second.level);
    loadPictures(fmt::format("ImperialCities_2_wall_{}", set));
    if (m_fTouchNode) m_fTouchNode->setVisible(false);

    observe(News::gatePulses, &WallBuild::playShadow);
    observe(News::gateRests, &WallBuild::stopShadow);
    observe(News::gatePressed, &WallBuild::setGary);
    observe(News::gateReleased, &WallBuild::setWhite);
    everySecond(&WallBuild::showFire);
}

void WallBuild::setNamePos(int x, int y, Node* layer, Node* backBatch, Node* frontBatch) {
    standAt(x, y, layer);
    // Emptying the lists while moving means that a second call moves no piece again.
    for (auto& piece : std::exchange(m_backPieces, {})) movePiece(piece, backBatch, origin(), piece->getLocalZ());
    for (auto& piece : std::exchange(m_frontPieces, {})) movePiece(piece, frontBatch, origin(), piece->getLocalZ());
}

bool WallBuild::onTouchBegan(const Touch* touch) {
    if (std::ranges::any_of(m_touchAreas, [&](auto& area) { return isTouchInside(area, touch); })) return true;
    // The wall's own areas have been tried first, so the fire counts just where it reaches beyond
    // them. m_fireShown is true only if m_fTouchNode exists.
    if (!m_fireShown || !isTouchInside(m_fTouchNode, touch)) return false;
    openFullView(CityDefenseView::create(FunBuildController::getBuildKey(BuildingType::Main, 0)));
    return true;
}

void WallBuild::onTouchEnded() {
    if (acceptTap([this] { setWhite(); })) setGary();
}

void WallBuild::bindLayout(LayoutBinder& layout) {
    auto into = [](Sprites& pieces) {
        return [&pieces](std::string_view, Node* node) {
            if (auto* sprite = dynamic_cast<Sprite*>(node)) pieces.emplace_back(sprite);
        };
    };
    layout.membersWithPrefix("m_backWall", into(m_backPieces));
    layout.membersWithPrefix("m_frontWall", into(m_frontPieces));
    layout.membersWithPrefix("m_touchNode", [this](std::string_view, Node* area) { m_touchAreas.emplace_back(area); });
    layout.members(BY_NAME(m_fTouchNode));
}

void WallBuild::showFire() {
    bool damaged = CityFire::defence() < CityFire::defenceOfWall();
    // Acting on a change alone keeps the animation from starting over every second. With defence
    // 80 of 100 "Fire" begins once, and "Default" follows when it is back at 100.
    if (damaged == m_fireShown || !m_fTouchNode) return;
    m_fireShown = damaged;
    m_fTouchNode->setVisible(damaged);
    getAnimationManager()->play(damaged ? "Fire" : "Default");
}
