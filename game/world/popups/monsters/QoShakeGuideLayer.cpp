/*
 * Unrolls a hint strip across the screen once its picture has come, then takes it away again. init
 * hides the layer, moves the background into a clipping strip and starts the loading, while
 * monitorPic polls twice a second for a child under m_head. On success it hands over to
 * onGameTick, which widens the strip and then schedules the removal. The touch listener is in
 * place from init on, but takes() refuses touches while the layer is hidden.
 */
#include "game/world/popups/monsters/QoShakeGuideLayer.h"

#include "engine/base/Log.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Scheduler.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/PlayerPictures.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/texts/army/Deploy.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/pictures/VqHeadImgNode.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr Size closedStrip{140, 150};
constexpr float openWidth = 670, widthPerTick = 100;
constexpr float secondsShown = 8;
// Compared with a difference of two mapTime() values, so it is in the units of that clock.
constexpr double longestWait = 10'000;

template <class Choices>
auto anyOf(const Choices& choices) {
    return choices[size_t(state().getRand(0, int(choices.size())))];
}

const char* takeNextHint() {
    constexpr std::array first{Text::shakeToFindMonsters, Text::shakeSomethingStirs, Text::shakeInsteadOfSearching};
    constexpr std::array later{Text::shakeToFindMonsters,     Text::shakeSoldiersAreIdle, Text::shakeForTreasure,
                               Text::shakeInsteadOfSearching, Text::shakeSomethingStirs,  Text::shakeAgainAndAgain};
    // The stored count goes up with each call. Counts 0, 1 and 2 give the first three hints in
    // order, and from 3 on one of the later six is drawn. The cast to size_t turns a negative
    // count into a huge one, which also leads to the later hints.
    int count = deviceStore().integer("shakeGuideTime");
    deviceStore().set("shakeGuideTime", count + 1);
    return size_t(count) < first.size() ? first[size_t(count)] : anyOf(later);
}

bool isOnMapControl(const Touch* touch) {
    auto* map = WorldMapView::instance();
    if (!map || map->isMiniMapModel()) return false;
    std::vector<const Node*> controls{hud().m_miniBG, hud().m_coordBG, hud().m_faveBG, hud().m_skillBG};
    // Controls that are not in use are left out: the home pointer while it is hidden, the way home
    // while the player is on his own server. A touch there may go on to the map.
    if (map->getHomePointer()->isVisible()) controls.push_back(map->getHomePointer());
    if (!player().isInSelfServer()) controls.push_back(hud().m_goHomeBtn);
    return std::ranges::any_of(controls, [=](auto* control) { return isTouchInside(control, touch); });
}

}  // namespace

bool QoShakeGuideLayer::init() {
    if (!setLayout("shakeGuideLayer")) return false;
    setAnchorPoint({});
    setVisible(false);
    m_hintText->setString(textFor(takeNextHint()));
    m_strip = CCClipNode::create(closedStrip);
    // The strip must be added while m_bgNode still has its parent, since the next line cuts that
    // link.
    m_bgNode->getParent()->addChild(m_strip, -1);
    m_bgNode->removeFromParent();
    m_strip->addChild(m_bgNode);

    fetchPicture();
    m_startTime = mapTime();
    Scheduler::shared().schedule(this, &QoShakeGuideLayer::monitorPic, 0.5f);
    listenToTouches();
    return true;
}

void QoShakeGuideLayer::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_head, m_bgNode, m_hintText, m_touchNode)); }

void QoShakeGuideLayer::fetchPicture() {
    auto pictures = CCCommonUtils::splitString(state().shakeGuideText, "|");
    // With no picture to load, m_head gets no child from here, and the timeout in monitorPic is
    // what ends the layer.
    if (pictures.empty()) return;
    auto url = CCCommonUtils::getShakePicUrl(anyOf(pictures));
    logDebug("shakelog: picUrl{}", url);
    auto* loader = VqHeadImgNode::create();
    addChild(loader);
    loader->initHeadImgUrl2(m_head, url, 1, 100, true, {});
}

void QoShakeGuideLayer::listenToTouches() {
    auto* touches = TouchListener::createSwallowing();
    touches->onBegan = [this](Touch* touch) { return takes(touch); };
    // Only touches that takes() kept arrive here. One that ends outside the area dismisses the
    // banner, while one on a map control within the area is swallowed and changes nothing.
    touches->onEnded = [this](Touch* touch) {
        if (!isTouchInside(m_touchNode, touch)) removeOneself();
    };
    EventDispatcher::shared().addListener(touches, this);
}

/// Whether the layer keeps a touch. Within its area the map can still be moved, but none of its controls be used.
bool QoShakeGuideLayer::takes(const Touch* touch) const {
    return isNodeVisible(this) && (!isTouchInside(m_touchNode, touch) || isOnMapControl(touch));
}

void QoShakeGuideLayer::monitorPic(float) {
    if (isPicBack()) {
        setVisible(true);
        Scheduler::shared().unschedule(this, &QoShakeGuideLayer::monitorPic);
        Scheduler::shared().schedule(this, &QoShakeGuideLayer::onGameTick, 0.01f);
    } else if (mapTime() - m_startTime > longestWait) {
        deviceStore().set("shakeTime", -1);  // never: the player has seen nothing
        removeOneself();
    }
}

void QoShakeGuideLayer::onGameTick(float) {
    float width = m_strip->getContentSize().width + widthPerTick;
    // Starting at 140, the ticks give 240, 340, 440, 540 and 640. The next sum, 740, is not below
    // 670, so the strip stays at 640 and the countdown to its removal begins.
    if (width < openWidth) return m_strip->setContentSize({width, closedStrip.height});
    Scheduler::shared().unschedule(this, &QoShakeGuideLayer::onGameTick);
    Scheduler::shared().scheduleOnce(this, &QoShakeGuideLayer::removeOneself, secondsShown);
}
