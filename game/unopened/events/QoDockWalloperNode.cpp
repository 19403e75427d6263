/*
 * Makes a worker walk an endless round between his home and the ship, with another animation for
 * each leg. A round begins by entering ToBend, and there a reward that is ready ends the loop and
 * hides him. News of claimed cargo calls startLoop again, and m_isRunning keeps a second loop from
 * being laid over the first.
 */
#include "game/unopened/events/QoDockWalloperNode.h"

#include "engine/scene/Actions.h"
#include "game/base/Observing.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

// On the city's ground
constexpr Vec2 home{2236, 1590}, bend{2173, 1560}, ship{2106, 1600};

}  // namespace

bool QoDockWalloperNode::init() {
    if (!makeSkeleton("Spine/Imperial/worker.json", "Imperial/Imperial_30.atlas")) return false;
    m_skeleton->setVisibleStop(false);
    m_skeleton->setLocalZ(2);
    m_skeleton->setPosition(home);

    auto* shadow = CCLoadSprite::createSprite("imperialShadow.png");
    shadow->setScale(0.3f);
    shadow->setOpacity(170);
    shadow->setAnchorPoint({0.5f, 0.2f});
    m_skeleton->addChild(shadow, -1);

    observe(this, News::cargoClaimed, &QoDockWalloperNode::startLoop);
    startLoop();
    return true;
}

void QoDockWalloperNode::startLoop() {
    if (m_isRunning) return;
    setVisible(true);
    // Set before the action runs, so that a stop in its first step has the last word.
    m_isRunning = true;
    using namespace actions;
    auto enter = [this](State state) { return call([this, state] { setDockWalloperState(state); }); };
    // A round lasts 7 + 7 + 1 + 6 + 6 = 27 seconds and ends at home, where the next one begins
    // without a jump.
    m_skeleton->runAction(repeatForever(sequence({enter(ToBend), moveTo(7, bend), enter(ToShip), moveTo(7, ship), enter(Load),
                                                  delay(1), enter(BackToBend), moveTo(6, bend), enter(Home), moveTo(6, home)})));
}

void QoDockWalloperNode::setDockWalloperState(int state) {
    static constexpr const char* animations[] = {"walk_1", "walk_2", "banyun", "walk_3", "walk_4"};
    m_state = state;
    m_skeleton->setToSetupPose();
    // A state outside 0 to 4 plays nothing and leaves the setup pose.
    if (state >= 0 && size_t(state) < std::size(animations)) m_skeleton->play(animations[state], Plays::Forever);

    // A reward that gets ready on the way lets him finish his round first.
    if (state != ToBend || !port().isCanRwd()) return;
    m_skeleton->stopAllActions();
    setVisible(false);
    m_isRunning = false;
}
