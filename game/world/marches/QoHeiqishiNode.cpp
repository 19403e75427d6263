/*
 * Plays a knight's animations and shoots volleys of arrows from the city at its army. The node
 * holds the march's uuid, not the march, and looks it up for each use, since the march may leave
 * the store while volleys are still scheduled. Arrows hang in a node of their own in the city top
 * layer, under the march's tag, where `playAttackAnimation` makes it and `onStopCityAttack` finds
 * it.
 */
#include "game/world/marches/QoHeiqishiNode.h"

#include "engine/system/Files.h"
#include "game/world/marches/MarchCourse.h"
#include "game/world/marches/Missiles.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr int arrowsInVolley = 20;

}  // namespace

QoHeiqishiNode::QoHeiqishiNode(const MarchInfo& march) : QoStateNode({}), m_marchUuid(march.uuid) {
    setAnchorPoint({0.5f, 0.5f});
    setContentSize(getSpinSize());
}

QoSkeletonAnimation* QoHeiqishiNode::setSpineState(const std::string& name, int state, int direction, bool loops, Callback* onEnd,
                                                   int repeatCount) {
    // Must be set before `play`, as `jsonFile` builds the path from it.
    m_skeletonName = name;
    m_state = state;
    m_direction = direction;
    auto* movement = state == Attack ? "gj_" : state == Die ? "sw_" : state == Ride ? "yd_" : nullptr;
    // `Attack` in direction 3 plays "gj_3"; a state without a prefix plays the current animation
    // again.
    auto* knight = play(movement ? movement + std::to_string(direction) : m_animation, loops, onEnd, repeatCount);
    if (knight) knight->setPosition(getSpinSize().width / 2, 0);
    return knight;
}

int QoHeiqishiNode::getExchangeDir(int heading) {
    // Eight headings share five directions: 0 and 4 both give 1, 5 and 7 both give 2. A heading
    // outside 0 to 7 gives 0.
    constexpr int directions[] = {1, 0, 4, 0, 1, 2, 3, 2};
    return heading >= 0 && size_t(heading) < std::size(directions) ? directions[heading] : 0;
}

const MarchInfo* QoHeiqishiNode::findMarch() const { return world().findMarch(m_marchUuid); }

// The 2 counts repeats after the first volley: three volleys of 20 make 60 arrows.
void QoHeiqishiNode::onStartCityAttack() { schedule(&QoHeiqishiNode::cityAttack, 1.6f, 2, 0.4f); }

void QoHeiqishiNode::onStopCityAttack() {
    unscheduleAll();
    auto* march = findMarch();
    auto* map = WorldMapView::instance();
    // Takes arrows that are still in flight along with their node.
    if (march && map && map->getCityTopNode()) map->getCityTopNode()->removeChildByTag(march->marchTag);
}

void QoHeiqishiNode::cityAttack(float) {
    if (!findMarch()) return unscheduleAll();
    for (int arrow = 0; arrow < arrowsInVolley; ++arrow) playAttackAnimation();
}

void QoHeiqishiNode::playAttackAnimation() {
    auto* march = findMarch();
    auto* view = WorldMapView::instance();
    if (!march || !view || !view->getCityTopNode()) return;

    auto* arrows = view->getCityTopNode()->getChildByTag(march->marchTag);
    if (!arrows) {
        arrows = Node::create();
        view->getCityTopNode()->addChild(arrows, 0, march->marchTag);
    }
    // Starts up to 20 to either side of the defenders' place and up to 20 below it.
    Arrow::create(arrows)->attack(scattered(MarchCourse::defendersPlaceOf(*march) + Vec2{20, 0}, 40, 20),
                                  somewhereAround(MarchCourse::battlePlaceOf(*march)));
}

bool QoHeiqishiNode::isSkeExit(const std::string& name) { return Files::shared().exists(getJsonPath(name)); }
bool QoHeiqishiNode::isSkeTextureExit() { return Files::shared().exists(getAtlasPath()); }
