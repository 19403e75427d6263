/*
 * Draws one tutorial step over the game and decides which touches get past it. Drawing and touch
 * handling share `m_holeRect`: `addCover` stores it, `shapeCover` leaves it unshaded, and `keeps`
 * lets touches through there. The view shows only while its target is reachable and no foreign
 * dialog has pushed it aside, two flags that are kept apart. The step is copied at construction,
 * so a view serves that one step until the guide moves on.
 */
#include "game/quests/tutorial/GuideView.h"

#include "engine/draw/ColorLayer.h"
#include "engine/widgets/ControlButton.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/ArrowAni.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuidePlotView.h"
#include "game/quests/tutorial/GuideTargets.h"
#include "game/quests/tutorial/NewPlotView.h"
#include "game/ui/animations/BatchedEffects.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

// Scales the opacity that callers pass: 188 around a hole becomes int(188 * 0.6) = 112 on the
// cover.
constexpr float darkest = 0.6f;
constexpr int aroundHole = 188, behindDialogue = 140;
constexpr int kindsOfFlames = 5, mostParticles = 50;
constexpr float upperFlamesInset = 7.5f;

/// The captions that stand higher than the others, and by how much.
constexpr std::pair<std::string_view, float> raisedCaptions[] = {{"3110113", 350}, {"3110114", 210}};

}  // namespace

GuideView::GuideView() = default;
GuideView::~GuideView() = default;

bool GuideView::init(bool isInterrupted) {
    if (!setLayout("GuideView")) return false;
    setAnchorPoint({0, 0});
    showGoToBtn();

    auto* touches = TouchListener::createSwallowing();
    touches->onBegan = [this](Touch* touch) {
        bool isKept = keeps(touch->getLocation());
        // A touch that is let through still counts, so `tapsInHole` tells how often the player has
        // tried the target.
        if (!isKept && isVisible() && hasHole() && !touch->isQuick()) ++tapsInHole;  // what lies there misses quick taps
        return isKept;
    };
    touches->onEnded = [this](Touch* touch) {
        if (touch->isTap()) leadOn();
    };
    EventDispatcher::shared().addListener(touches, this);
    for (auto news : {News::guidedPopupClosed, News::guideArrowUnwanted}) observe(news, &GuideView::clearArrow);
    for (auto news : {News::viewOpened, News::viewClosed}) observe(news, &GuideView::stepAside);
    // Without `joinFront`, `m_front` stays null, so a dialog that is already open counts as
    // foreign and the new step starts out hidden.
    if (isInterrupted) stepAside();
    else joinFront();
    return true;
}

void GuideView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_cover, m_plotNode, m_flyNode, m_fireNode, m_skipNode));
    layout.handler("gotoEnd", this, &GuideView::gotoEnd);
}

void GuideView::onEnter() {
    EventDispatcher::shared().addKeyListener(this, [this](Key key) { return key == Key::Back && onBackKey(); });
}

/// Ends a step that only explains: who taps beside the hole has read what there was to read.
void GuideView::leadOn() {
    // Without a hole, or while hidden, a tap changes nothing, so a step can't end before its place
    // has been shown.
    if (m_step.explains && isVisible() && hasHole()) tellGuide(std::string(m_step.area.whole));  // a copy: this view ends with it
}

/// The key would close what the step points into. But it does what a step asks for that leads out of there.
bool GuideView::onBackKey() {
    if (!isVisible() || !(swallowAll || m_cover->isVisible())) return false;
    // Only a step whose area is a way out may act on the key, and only once its hole is there.
    // Otherwise the key counts as a tap beside the hole.
    auto* button = m_step.area.isWayOut() && hasHole() ? GuideTargets::getNode(m_step.area) : nullptr;
    if (auto* wayOut = dynamic_cast<ControlButton*>(button)) wayOut->press();
    else leadOn();
    // The key is used up even if nothing came of it, so that it doesn't close the view under the
    // step.
    return true;
}

void GuideView::joinFront() {
    // From here on this popup counts as the step's own. If none is open, `m_front` is null and the
    // next popup to open is foreign.
    m_front = popups().getCurrentPopupView();
    stepAside();
}

bool GuideView::isCovered() const { return popups().getCurrentPopupView() != m_front.get(); }

/// Steps aside for another view, or comes back. That happens at once, for the game may stand still from now on.
void GuideView::stepAside() {
    auto* front = popups().getCurrentPopupView();
    // With no popup in front the step is never aside, even if its own view has closed and
    // `isCovered` is true. A popup whose `getInFlag` is set doesn't push it aside either.
    m_isAside = front && !front->getInFlag() && isCovered();
    setVisible(m_isReachable && !m_isAside);
}

void GuideView::setReachable(bool reachable) {
    m_isReachable = reachable;
    // Both flags are needed: a target that comes into reach must not bring the step back over a
    // foreign dialog.
    setVisible(m_isReachable && !m_isAside);
}

bool GuideView::keeps(Vec2 place) const {
    // Being aside comes before `swallowAll`, or the dialog in front could not be tapped.
    if (m_isAside) return false;
    if (swallowAll) return true;
    return isVisible() && m_cover->isVisible() && !(hasHole() && m_holeRect.contains(place));
}

// The cover

void GuideView::setModelLayerOpacity(int opacity) {
    // The cover is made visible even for opacity 0: it then shades nothing, but `keeps` still
    // holds touches outside the hole. `shapeCover` comes last because it reads the opacity set
    // here.
    m_cover->setVisible(true);
    m_cover->setOpacity(int(float(opacity) * darkest));
    shapeCover();
}

void GuideView::removeModelLayer() { m_cover->setVisible(false); }

void GuideView::addCover(Rect hole, bool withFire) {
    // A side is at least 1 long. An empty rectangle at the origin would otherwise equal `Rect()`,
    // and `hasHole` would deny it. The hole must be stored before the opacity is set, since that
    // draws the shades.
    m_holeRect = {hole.origin, {std::max(hole.size.width, 1.f), std::max(hole.size.height, 1.f)}};
    setModelLayerOpacity(aroundHole);
    // Old flames go first, also when the new hole gets none.
    m_fireNode->removeAllChildren();
    if (!withFire) return;
    for (float y : {hole.minY(), hole.maxY() - upperFlamesInset})
        addFlames("ShowFire_", {hole.midX(), y}, {hole.size.width / 2, 0});
    for (float x : {hole.minX(), hole.maxX()}) addFlames("ShowFireUp_", {x, hole.midY()}, {0, hole.size.height / 2});
}

void GuideView::removeCover() {
    m_holeRect = {};
    removeModelLayer();
    // The arrow hangs in `m_plotNode`, which is emptied below. Forgetting it and the caption here
    // makes the next `setArrow` create a new arrow instead of playing a removed one.
    clearArrow();
    m_caption = nullptr;
    for (auto& node : {m_fireNode, m_plotNode}) node->removeAllChildren();
}

/// Draws four shades around the hole.
void GuideView::shapeCover() {
    auto [width, height] = getContentSize();
    auto& hole = m_holeRect;
    m_cover->removeAllChildren();
    if (m_cover->getOpacity() == 0) return;
    // On a screen of 1000 by 600, a hole at (100, 200) of 300 by 50 gives 1000 by 200 below, 1000
    // by 350 above, 100 by 50 on the left and 600 by 50 on the right. Without a hole the second
    // part fills the screen and the others are empty.
    for (Rect part : {Rect(0, 0, width, hole.minY()), Rect(0, hole.maxY(), width, height - hole.maxY()),
                      Rect(0, hole.minY(), hole.minX(), hole.size.height),
                      Rect(hole.maxX(), hole.minY(), width - hole.maxX(), hole.size.height)}) {
        // A hole that touches or crosses the screen's edge leaves a part with no size or a
        // negative one.
        if (part.size.width <= 0 || part.size.height <= 0) continue;
        auto* shade = ColorLayer::create({0, 0, 0, uint8_t(m_cover->getOpacity())}, part.size);
        shade->setPosition(part.origin);
        m_cover->addChild(shade);
    }
}

/// Adds flames along one edge of the hole.
void GuideView::addFlames(std::string_view name, Vec2 middle, Vec2 reach) {
    // One of the two reaches is 0 and the other is half the edge, so this is a third of the edge's
    // length: 40 particles for 120. From 150 on it stays at 50, and a tiny edge still gets 1.
    int count = std::clamp(int(2 * (reach.x + reach.y) / 3), 1, mostParticles);
    for (int kind = 1; kind <= kindsOfFlames; ++kind) {
        auto* flames = ParticleController::createParticle(fmt::format("{}{}", name, kind), middle, count);
        if (!flames) continue;
        flames->settings.positionSpread = reach;
        addToBatch(m_fireNode, flames);
    }
}

// The arrow

void GuideView::setArrow(Rect place, int side) {
    if (!m_arrow) {
        m_arrow = ArrowAni::create(0.1f);
        m_plotNode->addChild(m_arrow);
    }
    // The arrow is reused from call to call. Side 0 only hides it, while the caption still makes
    // room for the place.
    m_arrow->play(place.origin, place.size.width, place.size.height, side);
    m_arrow->setVisible(side != 0);
    if (m_caption) m_caption->keepClearOf(place);
}

void GuideView::clearArrow() {
    if (auto arrow = std::exchange(m_arrow, nullptr)) arrow->removeFromParent();
}

// The words

void GuideView::doPlot(const std::string& plot, bool withCover) {
    auto* dialogue = plot.empty() ? nullptr : NewPlotView::create(plot);
    if (!dialogue) return;
    // A cover that is already up keeps its opacity, so the darker shade around a hole isn't
    // lightened.
    if (withCover && !m_cover->isVisible()) setModelLayerOpacity(behindDialogue);
    m_plotNode->addChild(dialogue);
}

void GuideView::doPlot1(const std::string& key) {
    m_caption = GuidePlotView::create(key);
    if (!m_caption) return;
    m_plotNode->addChild(m_caption);
    // Rooms and tiles have to come into view first; `revealCaption` then shows the words.
    m_caption->setVisible(!m_step.area.isRoom() && !m_step.area.isTile());
    if (m_step.explains) m_caption->askForTap();
    // The interlude gets a cover without shade, which still keeps touches from the game.
    if (key == GuidePlotView::interlude) setModelLayerOpacity(0);
    for (auto [raised, lift] : raisedCaptions)
        if (key == raised) m_caption->setPositionY(m_caption->getPositionY() + lift);
}

void GuideView::revealCaption() {
    if (m_caption) m_caption->setVisible(true);
}

Node* GuideView::getGuideNode() const {
    auto& words = m_plotNode->getChildren();
    // Only the first child is looked at: if a caption or the arrow is there, the result is null.
    auto* dialogue = words.empty() ? nullptr : dynamic_cast<NewPlotView*>(words.front().get());
    return dialogue ? dialogue->getGuideNode() : nullptr;
}

void GuideView::showGoToBtn() { m_skipNode->setVisible(!m_step.skip.empty()); }

void GuideView::gotoEnd() {
    // Set before `setGuide`, so that the flag already holds when the guide changes step.
    GuideController::share()->skipToEnd = true;
    GuideController::share()->setGuide(std::string(m_step.skip));  // a copy: this view ends with its step
}
