/*
 * Leads the player through the old city with a hand that points at buildings, and hands the
 * tutorial the nodes it wants to highlight. Pointing moves the camera first, then starts a
 * bouncing hand that a timer hides again. While a step asks for it, a flag tells the camera to
 * keep its view, and hiding the hand clears that flag. The end of the tutorial is a short timed
 * sequence of its own: zoom forced, view adjusted, zoom freed.
 */
#include "game/legacy/city/OldCityGuide.h"

#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/legacy/BattlefieldScene.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/buildings/FunBuildBtnsView.h"
#include "game/legacy/city/OldCityCamera.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/city/OldCitySpecials.h"
#include "game/legacy/city/OldCityTouches.h"
#include "game/legacy/ImperialScene.h"
#include "game/models/city/BuildingInfo.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;
using namespace engine::actions;

namespace {

// The places that the harvest tour visits, both ends included.
constexpr int firstField = 17, lastField = 26;

// Goes out and back by the same amount in one second, so the hand doesn't drift however often it
// is repeated.
TimedAction* bounce() { return sequence({moveBy(0.5f, {30, 50}), moveBy(0.5f, {-30, -50})}); }

}  // namespace

OldCityGuide::OldCityGuide(ImperialScene& scene) : OldCityPart(scene), m_handSprite(addPicture(&m_map, "UI_hand.png", {}, 2090)) {
    // The middle of the hand's left edge is the point that is set on the target.
    m_handSprite->setAnchorPoint({0, 0.5f});
    m_handSprite->setVisible(false);
    m_siegeFires.setParent(this);

    observe(this, News::guideEnded, &OldCityGuide::guideEnd);
    observe(this, News::guideBattleEnded, [this] { m_siegeFires.clear(); });
}

void OldCityGuide::onMoveToBuildAndPlay(int key, bool keepsView) {
    auto* node = m_scene.places().find(key);
    if (!node) return;
    // The order matters: the saved zoom is taken and the lock lifted before the new move starts,
    // since unlocking ends a running move and would end this one too.
    auto& camera = m_scene.camera();
    camera.takeSavedZoom();
    camera.setLocked(false);  // that has ended whatever move was under way
    camera.onMoveToBuildAndOpen(key, OldCityCamera::CentreAtSameZoom, 1, true);
    // The castle is pointed at in its middle, other buildings at their top.
    pointAt(pointOn(node, FunBuildController::typeOfKey(key) == BuildingType::Main ? 0.5f : 1));
    // Set after the hand is started, and cleared when the hand is hidden.
    m_keepsView = keepsView;
}

void OldCityGuide::onMoveToSpeBuildAndPlay(int id, bool keepsView) {
    auto* building = m_map.specialNodes.contains(id) ? m_scene.specials().find(id) : nullptr;
    if (!building) return;
    Vec2 top = pointOn(building, id == SpeBuild::Ship ? 2.f / 3 : 1);
    m_scene.camera().onMoveToPos(top, OldCityCamera::CentreAtSameZoom, 1, 1.3f, true);
    // In the tutorial no hand appears, so no timer is started to clear the flag set below.
    if (!GuideController::share()->isInTutorial()) pointAt(top);
    m_keepsView = keepsView;
}

void OldCityGuide::pointAt(Vec2 point) {
    // An earlier bounce must end first, or two would pull at the hand together.
    m_handSprite->stopAllActions();
    m_handSprite->setPosition(point);
    m_handSprite->setVisible(true);
    m_handSprite->runAction(repeatForever(bounce()));
    after(5, &OldCityGuide::hideFlyArrow);
}

void OldCityGuide::hideFlyArrow(float) {
    // Also called directly, before the five seconds are over. A timer left running would then hide
    // a hand that points at something new.
    unschedule(&OldCityGuide::hideFlyArrow);
    m_keepsView = false;
    m_handSprite->stopAllActions();
    m_handSprite->setVisible(false);
}

void OldCityGuide::makeCanPlayArrowPoint() {
    m_scene.camera().onMoveToPos({2250, 630}, OldCityCamera::Centre, 1, phoneOrTablet(0.7f, 1.2f), true);
    // Ends an earlier pointing with its timer, which could otherwise cut this tour short.
    hideFlyArrow();
    // Runs even if there is nothing to visit, so the tutorial is told in any case and doesn't wait
    // forever.
    after(10, &OldCityGuide::stopArrowClick);

    std::vector<TimedAction*> visits;
    for (int field = firstField; field <= lastField; ++field) {
        int key = city().getBuildIdByPos(field), type = FunBuildController::typeOfKey(key);
        auto* node = m_scene.places().building(key);
        // Empty places and other kinds of building are passed over. Each visit lasts two bounces,
        // or 2 seconds, so at most five fields are reached before the tour ends after 10.
        if (node && (type == BuildingType::Wood || type == BuildingType::Food))
            visits.push_back(sequence({place(pointOn(node, 1) + Vec2{0, 50}), repeat(bounce(), 2)}));
    }
    if (visits.empty()) return;
    m_handSprite->setVisible(true);
    m_handSprite->runAction(repeatForever(sequence(visits)));
}

// Reached by the timer or earlier, when a yield is collected. Dropping the timer keeps the
// tutorial from being told twice.
void OldCityGuide::stopArrowClick(float) {
    unschedule(&OldCityGuide::stopArrowClick);
    hideFlyArrow();
    tellGuide("fengshou1");
}

Node* OldCityGuide::getBuildById(int id) {
    if (id == SpeBuild::SignInTent || id == SpeBuild::Merchant) {
        auto* building = m_scene.specials().find(id);
        return building ? building->getGuideNode() : nullptr;
    }
    // A low number means a place only while nothing stands there; otherwise it is looked up as a
    // building type.
    bool isEmptyPlace = id <= OldCityPlaces::lastPlace && city().getBuildIdByPos(id) == 0;
    auto* node = isEmptyPlace ? m_scene.places().at(id) : m_scene.places().highestOf(id);
    if (!node) return nullptr;
    // Holds the view still on the node that is handed out. The lock also makes the search for
    // buttons below return nothing until it is lifted.
    m_scene.camera().setLocked(true);
    return isEmptyPlace || id == BuildingType::Food ? node->getPicture() : static_cast<Node*>(node);
}

Node* OldCityGuide::getBuildNameById(int type, const std::string& name) const {
    if (m_scene.camera().isLocked()) return nullptr;
    bool isInBubble = name == "cd" || name == "troop" || name == "collect";
    bool isInRing = name == "cd" || name == "up" || name == "detail" || name == "soldier" || name == "science" || name == "forge";
    auto* building = m_scene.places().highestOf(type);
    // The name "cd" can belong to both the bubble and the ring of buttons. The bubble is asked
    // first, and the ring only if it has no such button.
    if (Node* button = isInBubble && building ? building->getGuideNode(name) : nullptr) return button;
    return isInRing ? m_scene.touches().ring().getGuideNode(name) : nullptr;
}

void OldCityGuide::onPlayBattle() {
    if (auto* siege = BattlefieldScene::create()) m_map.overlayLayer->addChild(siege);
    // The fires belong to this guide and not to the battle scene, so they don't vanish with it and
    // are cleared when the battle's end is announced.
    m_siegeFires.addSeries("OPFire", 2, {windowSize().width / 2, 0});
}

void OldCityGuide::guideEnd() {
    // With this popup open the closing move is left out altogether.
    if (dynamic_cast<ToolCreateView*>(popups().getCurrentPopupView())) return;
    m_scene.camera().setGuideZoom(true);
    // The move starts after half a second and takes another half, so it is over at 1 second, well
    // before the forced zoom is lifted at 2.
    after(0.5f, &OldCityGuide::retGuideEnd);
    after(2, &OldCityGuide::clearGuideState);
}

void OldCityGuide::retGuideEnd(float) {
    auto& camera = m_scene.camera();
    // Aims at the point already in the centre, so the view changes its zoom but not its place.
    camera.onMoveToPos(camera.viewport().getCurrentCenterGridPoint(), OldCityCamera::Centre, 0.5f, phoneOrTablet(0.8f, 1.3f),
                       true);
}

void OldCityGuide::clearGuideState(float) { m_scene.camera().setGuideZoom(false); }
