/*
 * Plays how a view comes and goes, and manages the dimmed layer that lies behind it and catches
 * taps beside it. The popup controller sets the animation flags, puts the view into the scene and
 * calls addToLayer where an opening is to be played. Closing runs back through the controller to
 * removeFromLayer, which ends in leave, either at once or after an animation. The layer's own
 * opacity drops to 0 during some of these animations, so m_modelOpacity holds the value to return
 * to.
 */
#include "game/ui/popups/PopupBaseView.h"

#include "engine/base/Values.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Actions.h"
#include "engine/scene/EntrySteps.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/hud/UIComponent.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/SecondTapGuard.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr float designHeight = 852;
constexpr float hudTitleHeight = 90;  // above full views
constexpr float growSeconds = 0.15f;

}  // namespace

PopupBaseView::PopupBaseView() : m_modelLayer(CCModelLayerColor::create()) {
    // Twice the window, so that it covers the screen wherever the view lies.
    auto [width, height] = windowSize();
    // For a window of 640 by 1136 the layer measures 1280 by 2272 and starts at (-320, -568): half
    // a window to spare on each side.
    m_modelLayer->setContentSize({2 * width, 2 * height});
    m_modelLayer->setPosition(-width / 2, -height / 2);
    m_modelLayer->setOpacity(m_modelOpacity);
    addChild(m_modelLayer);

    // The lambdas call virtual methods, so a subclass overrides just the ones it needs. The base
    // answers false to onTouchBegan, and a plain view therefore takes no touch here.
    auto* touches = TouchListener::createSwallowing();
    touches->onBegan = [this](Touch* touch) { return onTouchBegan(touch); };
    touches->onMoved = [this](Touch* touch) { onTouchMoved(touch); };
    touches->onEnded = [this](Touch* touch) { onTouchEnded(touch); };
    touches->onCancelled = [this](Touch* touch) { onTouchCancelled(touch); };
    EventDispatcher::shared().addListener(touches, this);

    // The boards and fields that nearly every screen is made of. The popup controller releases them with the last view.
    for (int sheet : {2, 3}) CCLoadSprite::doResourceByNewUIIndex(sheet, true);
}

// The controller counts ids from 1, so a view that was never opened reports 0.
PopupBaseView::~PopupBaseView() { post(News::popupGone, boxed(m_viewId)); }

void PopupBaseView::closeSelf() {
    logInfo("PopupBaseView::closeSelf()");
    popups().removePopupView(this);
}

void PopupBaseView::closeWithSound() {
    playSoundEffect("cancel");
    closeSelf();
}

void PopupBaseView::onTapOutside(Node* panel, std::function<void()> close) {
    setModelLayerTouchCallback([panel = Weak(panel), close = std::move(close)](Touch* touch) {
        // Judged by where the finger went down: a drag that begins on the panel and ends beside it
        // does not close the view.
        if (!isSeenAt(panel, touch->getStartLocation())) close();
    });
}

void PopupBaseView::goBack() {
    // goBackPopupView acts on the newest view, whichever that is, so it may be called just when
    // that is this one.
    if (popups().getCurrentPopupView() == this) popups().goBackPopupView();
    else popups().leaveView(this);  // its work has ended with a late reply, when the player had opened another view
    tellGuide("SO_back");
}

void PopupBaseView::setModelLayerTouchCallback(std::function<void(Touch*)> onTap) {
    if (m_modelLayer) m_modelLayer->setTouchFunction(std::move(onTap));
}
void PopupBaseView::setModelLayerDisplay(bool visible) {
    if (m_modelLayer) m_modelLayer->setVisible(visible);
}
void PopupBaseView::setModelLayerOpacity(int opacity) {
    // Stored even without a layer and during the growing, because comeToRest applies the stored
    // value at the end.
    m_modelOpacity = opacity;
    if (m_modelLayer) m_modelLayer->setOpacity(opacity);
}
void PopupBaseView::setModelLayerColor(Color3 color) {
    if (m_modelLayer) m_modelLayer->setColor(color);
}
void PopupBaseView::setModelLayerTouchPriority(int priority) {
    if (m_modelLayer) m_modelLayer->setTouchPriority(priority);
}
void PopupBaseView::setModelLayerPosition(Vec2 position) {
    if (m_modelLayer) m_modelLayer->setPosition(position);
}
void PopupBaseView::setModelLayerContentSize(Size size) {
    if (m_modelLayer) m_modelLayer->setContentSize(size);
}
void PopupBaseView::removeModelLayer() {
    if (m_modelLayer) m_modelLayer->removeFromParent();
    // Clearing the pointer turns the setters above into no-ops, and coverButtons too.
    m_modelLayer = nullptr;
}

// In a window 1136 high, the background gets 1136 - 90 = 1046, and the extra height over the
// design is 1136 - 852 = 284.
float PopupBaseView::getBGHeight() { return windowSize().height - hudTitleHeight; }
float PopupBaseView::getExtendHeight() { return windowSize().height - designHeight; }
void PopupBaseView::changeBGHeight(Node* node) { node->setContentSize({node->getContentSize().width, getBGHeight()}); }
void PopupBaseView::changeBGMaxHeight(Node* node) { node->setContentSize({node->getContentSize().width, windowSize().height}); }

void PopupBaseView::setTitleName(std::string_view title) {
    // The step runs later, possibly after the caller's text is gone, so it owns a copy of the
    // title.
    EntrySteps::shared().add(this, MethodId(&PopupBaseView::setTitleName),
                             [title = std::string(title)] { hud().setPopupTitleName(title); });
}

void PopupBaseView::addToLayer(int x, int y) {
    // Growing wins over sliding when both flags are set; with neither, the view simply stands
    // where it was put.
    if (m_useAnimation) {
        // Kept in a member because removeFromLayer shrinks the view back to the same point. For
        // (-1, -1) in a window of 641 by 1137 it is (320, 568).
        m_openPoint = x == -1 && y == -1 ? Vec2{std::floor(windowSize().width / 2), std::floor(windowSize().height / 2)}
                                         : Vec2{float(x), float(y)};
        grow();
    } else if (m_openAnimation) {
        // The position at the time of the call is the goal, so the view must be placed before: one
        // 640 wide at x = 0 starts at 640 and slides to 0.
        Vec2 place = getPosition();
        setPositionX(place.x + getContentSize().width);
        runAction(actions::sineOut(actions::moveTo(0.3f, place)));
    }
}

/// Grows into the middle of the window, or into the corner at which the view is anchored.
void PopupBaseView::grow() {
    m_aniComplete = false;
    setScale(0.001f);
    setPosition(m_openPoint);
    // An anchor of (0.5, 0.5) leads to the middle, (0, 1) to the upper left corner and (0, 0) to
    // the lower left. In the first case the layer, a child that would visibly grow along, is
    // hidden directly, which leaves m_modelOpacity intact for comeToRest.
    Vec2 target = windowMiddle();
    if (getAnchorPoint().x < 0.1f) target = {0, getAnchorPoint().y > 0.9f ? windowSize().height : 0};
    else if (m_modelLayer) m_modelLayer->setOpacity(0);
    runAction(actions::sequence({
        actions::parallel(
            {actions::easeIn(actions::scaleTo(growSeconds, 1), 2), actions::easeIn(actions::moveTo(growSeconds, target), 2)}),
        actions::call([this] { comeToRest(); }),
    }));
}

void PopupBaseView::comeToRest() {
    setModelLayerOpacity(m_modelOpacity);
    m_aniComplete = true;
}

void PopupBaseView::removeFromLayer(bool delayed) {
    SecondTapGuard::shared().prolong();
    TimedAction* closing = nullptr;
    if (m_useAnimation) {
        closing = actions::parallel({actions::easeOut(actions::scaleTo(growSeconds, 0.01f), 2),
                                     actions::easeOut(actions::moveTo(growSeconds, m_openPoint), 2)});
    } else if (delayed) {
        closing = actions::delay(0.8f);
    }
    // Actions do not advance on a view outside the running scene, such as one put aside, so its
    // leave would not be reached through a sequence.
    if (!closing || !isRunning()) return leave();
    coverButtons();
    runAction(actions::sequence({closing, actions::call([this] { leave(); })}));
}

/// Covers the buttons of a view that is going: a second tap would order, use or pay for the same again.
void PopupBaseView::coverButtons() {
    constexpr int inFront = 99999;
    if (!m_modelLayer) return;
    // Invisible but in front of the view's other children, the layer meets the taps meant for
    // them. Its callback is emptied so that a tap does not ask to close the view again.
    m_modelLayer->setOpacity(0);
    m_modelLayer->setTouchFunction({});
    m_modelLayer->setLocalZ(inFront);
}

void PopupBaseView::leave() {
    // Without a parent removeFromParent has nothing to act on, so the view does its own cleanup
    // and drops its children.
    if (getParent()) {
        removeFromParent();
    } else {  // it was put aside
        cleanup();
        removeAllChildren(false);
    }
    removeModelLayer();
}

void PopupBaseView::setReturnPlayAnim() {
    Vec2 place = getPosition();
    setPositionX(place.x - 100);
    runAction(actions::sineOut(actions::moveTo(0.2f, place)));
}

void PopupBaseView::PlayCloseAnim() {
    Vec2 place = getPosition();
    runAction(actions::sequence({actions::moveTo(0.4f, place - Vec2{30, 0}), actions::call([=, this] {
                                     // Restored before detaching, so that the view stands in its
                                     // old place when it is shown again: from x = 0 it slides to
                                     // -30 and is set back to 0.
                                     setPositionX(place.x);
                                     detachFromParent();
                                 })}));
}

void PopupBaseView::setReturnCloseAnim() {
    // goBackPopupView reads this flag to choose a slide, so the view no longer counts as one that
    // slid in. It stays in the scene, one width to the right.
    m_openAnimation = false;
    Vec2 outside = getPosition() + Vec2{getContentSize().width, 0};
    runAction(actions::sequence({actions::moveTo(0.4f, outside), actions::call([this] { comeToRest(); })}));
}
