/*
 * Handles a tap in two halves. The beginning of a touch notes what lies under the finger: an
 * animal, a bubble or a place, in that order of preference. The end hides both rings and hands the
 * tap to what was noted, or else tries the special buildings, the scenery and the wall in turn.
 * The last selected place is remembered between taps, so that a second tap on it deselects it.
 */
#include "game/legacy/city/OldCityTouches.h"

#include "game/buildings/FunBuildController.h"
#include "game/events/ActivityController.h"
#include "game/hud/UIComponent.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/buildings/FunBuildBtnsView.h"
#include "game/legacy/buildings/SpeBuildBtnsView.h"
#include "game/legacy/city/OldCityCamera.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/city/OldCityScenery.h"
#include "game/legacy/city/OldCitySpecials.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/streets/Animal.h"
#include "game/legacy/streets/TalkNoticeCell.h"
#include "game/legacy/streets/WallBuild.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

namespace {

bool isMovingBuildings() { return city().isMoving(); }

}  // namespace

OldCityTouches::OldCityTouches(ImperialScene& scene)
    : OldCityPart(scene), m_btnsView(FunBuildBtnsView::create()), m_speBtnsView(SpeBuildBtnsView::create()) {
    // The rings and bubbles share one layer and start hidden; the bubbles' -1 puts them below the
    // rings at 0.
    auto addHidden = [&](Node* node, int z) {
        node->setVisible(false);
        m_map.ringLayer->addChild(node, z);
    };
    addHidden(m_btnsView, 0);
    addHidden(m_speBtnsView, 0);
    for (int kind : {TalkNoticeCell::Gossip, TalkNoticeCell::KingdomFight})
        if (auto* cell = TalkNoticeCell::create(kind)) addHidden(m_talkCells.emplace_back(cell), -1);
    addChild(m_pause);
    scene.camera().viewport().setTouchDelegate(this);
}

OldCityTouches::~OldCityTouches() = default;

void OldCityTouches::onShowBtnsView(Vec2 point, int key) {
    m_btnsView->setPosition(point);
    m_btnsView->onShow(key);
}

void OldCityTouches::onShowSpeBtnsView(Vec2 point, int id) {
    if (m_speBtnsView->isVisible() && m_speBtnsView->getBuildKey() == id) return m_speBtnsView->onHide();
    m_speBtnsView->setPosition(point);
    m_speBtnsView->onShow(id);
}

// Counts children whether they are visible or not, so an empty overlay layer is what lets taps
// through.
bool OldCityTouches::isCovered() const { return m_map.overlayLayer->getChildrenCount() > 0; }

void OldCityTouches::onSingleTouchBegin(Touch* touch) {
    if (!m_pause->begin(isCovered())) return;
    // m_touchIndex still holds the place of the touch before, so its highlight must go before the
    // index is overwritten below.
    if (auto* before = m_scene.places().at(m_touchIndex)) {
        before->setWhite();
        before->stopShadow();
    }
    m_touchedAnimal = animalUnder(touch);
    m_talkTouched = !m_touchedAnimal && bubbleUnder(touch);
    m_touchIndex = m_touchedAnimal || m_talkTouched ? none : m_scene.places().placeUnder(touch);
    // Forgets the selection when no place is touched. With place 5 selected, a tap on an animal
    // and then on 5 selects 5 again instead of deselecting it.
    if (m_touchIndex == none || isMovingBuildings()) m_lastClickIndex = none;
}

void OldCityTouches::onSingleTouchEnd(Touch* touch) {
    if (isCovered() || !m_pause->end()) return;
    int selected = m_lastClickIndex;  // a ring that hides forgets it
    m_btnsView->onHide();
    m_speBtnsView->onHide();
    // Put back so that tapPlace can recognise a second tap. If 5 was selected and is tapped again,
    // the rings are hidden by now, and tapPlace only clears the selection.
    m_lastClickIndex = selected;

    if (m_touchIndex != none) tapPlace(m_touchIndex, touch);
    else if (m_touchedAnimal) m_touchedAnimal->onTouchEnded(touch);
    else if (!isMovingBuildings()) tapBesideBuildings(touch);
}

Animal* OldCityTouches::animalUnder(Touch* touch) const {
    // The layer may hold other nodes than animals, hence the cast. The first animal in child order
    // that accepts the touch wins.
    for (auto& child : m_map.animalLayer->getChildren())
        if (auto* animal = dynamic_cast<Animal*>(child.get()); animal && animal->onTouchBegan(touch)) return animal;
    return nullptr;
}

TalkNoticeCell* OldCityTouches::bubbleUnder(Touch* touch) const {
    for (auto& cell : m_talkCells)
        if (cell->isVisible() && cell->onTouchBegan(touch)) return cell;
    return nullptr;
}

void OldCityTouches::tapPlace(int place, Touch* touch) {
    // A tap on the wall arrives with no place noted, so the index is set here and the next touch
    // can take the highlight away.
    m_touchIndex = place;
    if (place == m_lastClickIndex) return onResetLastBuildId();
    // Noted before the node reacts, so a reset made during onTouchEnded is not overwritten.
    m_lastClickIndex = place;
    if (auto* node = m_scene.places().at(place)) node->onTouchEnded(touch);
}

void OldCityTouches::tapBesideBuildings(Touch* touch) {
    auto& specials = m_scene.specials();
    // Tested again at the release: if the bubble has hidden or the finger has left it, the tap
    // goes on to the candidates below.
    if (auto* bubble = m_talkTouched ? bubbleUnder(touch) : nullptr) return bubble->onTouchEnded(touch);
    for (auto* building : specials.inOrderOfTaps())
        if (building->onTouchBegan(touch)) return building->onTouchEnded(touch);
    if (m_scene.scenery().tapHelp(touch)) return;
    if (specials.wall() && specials.wall()->onTouchBegan(touch))
        return tapPlace(FunBuildController::posOfKey(WallBuild::buildingKey), touch);
    if (m_scene.scenery().tapFountain(touch)) return;

    // Reached only when nothing above took the tap.
    hud().showClickEff(touch->getLocation());
    if (isTouchInside(m_map.m_crossClickNode, touch)) events().openCrossServerActivity();
}
