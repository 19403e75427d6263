/*
 * Draws the day's points as a bar under a row of evenly spaced chests. getGoWidth turns points
 * into length and is used for the bar, its goal and the track alike. reInitBoxInfo puts the bar
 * where it was last seen, builds the chests and locks scrolling; startGrowing must follow, because
 * grow frees the scrolling when it reaches the current points and notes them as seen. A chest that
 * is ready takes over the scroll position, and m_pointsAtChest then keeps the growing bar from
 * moving it.
 */
#include "game/quests/daily/DailyPointBar.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/models/quests/DailyActiveInfo.h"
#include "game/quests/daily/DailyActiveBoxInfoView.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Measured from the end of the lead: chests stand at 70, 182, 294 and so on, which is 114, 226,
// 338 in the scroll's content.
constexpr float firstChest = 70, chestSpacing = 112;
constexpr float lead = 44;         // of the bar, before the first point
constexpr float hiddenStart = 30;  // of the bar's picture, left of what is seen
constexpr float trackRim = 8;      // by which the track is longer than the full bar
constexpr float sight = 560, endMargin = 115;

/// The more points a chest takes, the richer it looks.
std::string pictureOf(int points, bool isOpened) {
    // The bounds are inclusive: 70 points still give the first picture, 71 the second, and 341 the
    // last.
    auto* chest = points <= 70 ? "item916" : points <= 180 ? "item917" : points <= 340 ? "item918" : "item919";
    return chest + std::string(isOpened ? "_on.png" : ".png");
}

/// A chest above the bar. Its tag is its number, from 1.
class DailyActiveBoxInfoCell : public CCAniNode {
public:
    explicit DailyActiveBoxInfoCell(int points) : m_points(points) {
        setLayout("DailyActiveBoxInfoCell");
        m_pointTTF->setString(std::to_string(points));
        observe(News::dailyPointsChanged, &DailyActiveBoxInfoCell::updateInfo);
        onTap(m_rewardSp, &DailyActiveBoxInfoCell::onChestTap);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_particleNode2, m_rewardSp, m_particleNode, m_pointTTF));
    }

    void onEnter() override { updateInfo(); }
    bool isChest(int state) const {
        auto* chest = findIn(dailyTasks().boxInfoMap, m_points);
        // A chest that is not in the data counts as closed.
        return state == (chest ? chest->state : DailyActiveBoxInfo::Closed);
    }

    void updateInfo() {
        m_rewardSp->setFrame(CCLoadSprite::getSF(pictureOf(m_points, isChest(DailyActiveBoxInfo::Opened))));
        bool isReady = isChest(DailyActiveBoxInfo::Ready);
        getAnimationManager()->play(isReady ? "Action" : "Default");
        // This runs again with each change of points, so old glitter has to go first or it would
        // pile up.
        m_particleNode->removeAllChildren();
        m_particleNode2->removeAllChildren();
        for (int number = 1; number <= 4 && isReady; ++number)
            if (auto* glitter = ParticleController::createParticle(fmt::format("Feedback_{}", number)))
                (number == 1 ? m_particleNode2 : m_particleNode)->addChild(glitter);
    }
    void onChestTap() {
        // Only an opened chest is turned away; a closed one can be looked into as well as a ready
        // one.
        if (isChest(DailyActiveBoxInfo::Opened)) return CCCommonUtils::flyWarning(textFor(Text::dailyChestWasOpened));
        playSoundEffect("currency");
        openPopup(DailyActiveBoxInfoView::create(m_points));
        tellGuide(fmt::format("DA_title_{}", getTag()));
    }

    int m_points;
    CCSafeObject<Node> m_particleNode2, m_particleNode;
    CCSafeObject<Sprite> m_rewardSp;
    CCSafeObject<Label> m_pointTTF;
};

}  // namespace

DailyPointBar::DailyPointBar() {
    setLayout("DailyPointBar");
    setAnchorPoint({0, 0});
    addParticles(m_sparkNode, "Loading", 3);
}

void DailyPointBar::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_scroll, m_track, m_progress, m_chestNode, m_headNode, m_sparkNode, m_pointLabel, m_handNode));
}

float DailyPointBar::getGoWidth(int points) {
    if (points <= 0 || dailyTasks().boxInfoMap.empty()) return 0;
    int passedPoints = 0;
    float passed = 0, next = firstChest;
    for (auto& [needed, chest] : dailyTasks().boxInfoMap) {
        // Each stretch between chests is filled in proportion to its own points, which relies on
        // the map running from few points to many. With chests at 30 and 70, 50 points are halfway
        // from 70 to 182, so 126, and 170 with the lead.
        if (points <= needed) return lead + std::lerp(passed, next, float(points - passedPoints) / float(needed - passedPoints));
        passedPoints = needed;
        passed = std::exchange(next, next + chestSpacing);
    }
    // Beyond the last chest the bar grows no further.
    return lead + passed;
}

void DailyPointBar::reInitBoxInfo() {
    // A bar still growing from before would otherwise change the length that is set here.
    unschedule(&DailyPointBar::grow);
    m_scroll->setScrollEnabled(false);
    m_shownPoints = std::min(dailyTasks().getPreActPoint(), dailyTasks().getTotalPoint());
    m_length = getGoWidth(m_shownPoints);
    showLength();
    addScrollChild();
    // Comes after addScrollChild, which sets m_pointsAtChest and the content size that limits
    // scrollTo. A length of 600 scrolls to 560 - 600 - 115 = -155, so the tip is seen at 445.
    if (!m_pointsAtChest && m_length > sight) scrollTo(sight - m_length - endMargin);
}

void DailyPointBar::addScrollChild() {
    m_chestNode->removeAllChildren();
    m_handNode->setVisible(false);
    m_pointsAtChest = false;
    m_scroll->setContainerSize({float(dailyTasks().boxInfoMap.size()) * chestSpacing + endMargin, getContentSize().height});
    m_track->setContentSize(
        {getGoWidth(dailyTasks().getTotalPoint()) + hiddenStart + trackRim, m_track->getContentSize().height});
    for (int passed = 0; auto& [points, chest] : dailyTasks().boxInfoMap) {
        auto* cell = make<DailyActiveBoxInfoCell>(points);
        // The same sum as in getGoWidth, so the tip is exactly under a chest when its points are
        // reached. The count goes up only afterwards, for the tag.
        cell->setPositionX(lead + firstChest + float(passed) * chestSpacing);
        cell->setTag(++passed);
        m_chestNode->addChild(cell);
        // With several chests ready, the last of them gets the hand and the scroll position.
        if (chest.state == DailyActiveBoxInfo::Ready) onShowHand(cell->getPosition().x);
    }
}

void DailyPointBar::onShowHand(float x) {
    using namespace actions;
    m_pointsAtChest = true;
    // Brings the chest to 164 from the left edge where the limits allow: one at 338 scrolls to
    // -174, while the first, at 114, stays put.
    scrollTo(chestSpacing + 52 - x);
    m_handNode->stopAllActions();
    m_handNode->setPosition(x, 90);
    m_handNode->setVisible(true);
    // Five waves of a second each, every one ending where it began, then the hand hides.
    m_handNode->runAction(sequence({repeat(sequence({moveBy(0.5f, {20, -30}), moveBy(0.5f, {-20, 30})}), 5), hide()}));
}

void DailyPointBar::grow(float seconds) {
    int points = dailyTasks().getActivePoints();
    float goal = getGoWidth(points), step = 60 * seconds;
    m_length = std::min(m_length + step, goal);
    // The number rises by one a call without passing the real points, and jumps to them when the
    // bar arrives, so both finish together.
    m_shownPoints = m_length < goal ? std::min(m_shownPoints + 1, points) : points;
    showLength();
    if (m_length < goal) {
        // Once the tip is past the middle of a bar that will not fit, the content moves left as
        // fast as the bar grows, and the tip stays in place.
        if (goal > sight && m_length > sight / 2 && !m_pointsAtChest) scrollTo(m_scroll->getContentOffset().x - step);
        return;
    }
    unschedule(&DailyPointBar::grow);
    // Noted only on arrival: a bar stopped halfway starts from the old points next time.
    dailyTasks().setPreActPoint(points);
    m_scroll->setScrollEnabled(GuideController::share()->getCurGuideID().empty());
}

void DailyPointBar::showLength() {
    // The picture begins 30 left of what is seen, so a length of 170 needs a width of 200.
    m_progress->setContentSize({m_length + hiddenStart, m_progress->getContentSize().height});
    m_headNode->setPositionX(m_length);
    m_pointLabel->setString(std::to_string(m_shownPoints));
}

void DailyPointBar::scrollTo(float x) {
    // Offsets run from the negative minimum to 0. The limit of 0 is applied last and wins if the
    // minimum should be above it.
    m_scroll->setContentOffset({std::min(std::max(x, m_scroll->minContainerOffset().x), 0.f), 0});
}
