/*
 * Shows the purchase event as a list of steps with their rewards and a bar with chests above it.
 * Its functions work on the steps from allSteps, whose indices can lie one above those of
 * payRewards; nextStepOf converts between them. refresh rebuilds the list, texts and bar whenever
 * repaymentChanged is posted, then marks the points as shown. init therefore reads the old points
 * before its first refresh and plays the growth of the bar afterwards.
 */
#include "game/store/offers/RepayView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/State.h"
#include "game/store/News.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Five segments lie between six marks; with fewer steps the bar has fewer segments.
constexpr int segmentsShown = 5;

/// The server's levels, after the step of no points at which the bar begins.
RepayController::Levels allSteps() {
    // This is a copy, so the added step never gets into the controller's own list.
    auto steps = repayEvents().payRewards;
    if (steps.empty() || steps.front().point > 0) steps.insert(steps.begin(), RepayRewardStruct());
    return steps;
}

/// The step that the player is on the way to, or the last.
int nextStepOf(const RepayController::Levels& steps) {
    // The difference in size is 1 when allSteps has added the step of no points, else 0. With
    // levels at 100 and 500, 200 points give index 1 in payRewards and 2 here, which is the step
    // of 500.
    return repayEvents().getLVIndexByPoint(repayEvents().getNewPayPoint()) + int(steps.size() - repayEvents().payRewards.size());
}

class RepayCell : public ListRow {
public:
    RepayCell() { setLayout("RepayCell"); }

    void setData(const std::string& title, const std::string& caption) {
        m_lblTitle->setString(title);
        m_txt006->setString(caption);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_lblTitle));
        layout.member("txt_006", m_txt006);
    }

    CCSafeObject<Label> m_lblTitle, m_txt006;
};

/// A step above the bar.
class StepMark : public CCAniNode {
public:
    // The step of no points gets its number but no chest, as it brings nothing.
    StepMark(int points, bool isReached) {
        setLayout("RepayMark");
        m_pointsText->setString(CC_CMDITOA(points));
        if (points > 0) showIcon(m_chestNode, isReached ? "quest_box.png" : "item302.png", 56);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_chestNode, m_pointsText)); }

    CCSafeObject<Node> m_chestNode;
    CCSafeObject<Label> m_pointsText;
};

/// How far so many points are between two steps, from 0 to 100.
float percentOf(int points, const RepayController::Levels& steps, int first, int last) {
    // All segments are equally wide, however many points they span. With steps at 0, 100, 500 and
    // 1000 and the whole range shown, 300 points are half way through the second of three
    // segments: 100 * (1 + 0.5) / 3 = 50. Points below the first step count as 0, and the divisor
    // is at least 1.
    for (int step = first; step < last; ++step) {
        if (points >= steps[step + 1].point) continue;
        float part = float(std::max(points - steps[step].point, 0)) / std::max(steps[step + 1].point - steps[step].point, 1);
        return 100 * (step - first + part) / (last - first);
    }
    return 100;
}

}  // namespace

void addRepayStep(ListRows& rows, const RepayRewardStruct& step, int index) {
    addRepayStep(rows, step, textFor(Text::purchaseGiftsAtPoints, CC_CMDITOA(step.point)),
                 textFor(Text::purchaseGiftsStep, CC_ITOA(index)));
}

void addRepayStep(ListRows& rows, const RepayRewardStruct& step, const std::string& title, const std::string& caption) {
    // The title takes one row and each reward another; init counts on this when it scrolls.
    rows.add<RepayCell>(title, caption);
    for (auto& reward : step.rewards) rows.add<RewardTile>(Reward{reward.type, intOf(reward.id), reward.number});
}

bool RepayView::init() {
    auto steps = allSteps();
    // Fewer than two steps means that the server sent no level above zero, so the view does not
    // open.
    if (steps.size() < 2 || !setLayout("RepayView")) return false;
    setTitleName(textFor(Text::purchaseGiftsTitle));
    m_list = ListView::create(m_nodeRewards);
    // Must be read before refresh, which calls resetChangeLV and so overwrites the old points.
    int oldPoints = repayEvents().getOldPayPoint();
    refresh();
    showBar(oldPoints);

    int rowsBefore = 0;
    // Counts the rows of the steps before the last one reached, so that this one stays in sight
    // above the next. If step 4 is next, steps 1 and 2 are counted and the list starts at step 3.
    for (int step = 1; step < nextStepOf(steps) - 1; ++step) rowsBefore += 1 + int(steps[step].rewards.size());
    m_list->scrollTo(rowsBefore);

    follow(News::repaymentChanged, &RepayView::refresh);
    everySecond(&RepayView::onTimer);
    return true;
}

void RepayView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_lblPointNum, m_lblTime, m_bar, m_nodePoints, m_lblDes, m_nodeRewards));
    layout.handler("onTipClick", this, &RepayView::onTipClick);
}

void RepayView::refresh() {
    auto steps = allSteps();
    // The levels can be cleared while the view is open; what it shows then stays, and the indexing
    // below is not reached.
    if (steps.size() < 2) return;
    ListRows rows;
    for (size_t step = 1; step < steps.size(); ++step) addRepayStep(rows, steps[step], int(step));
    m_list->show(std::move(rows));

    // Zero or less only when the last step has been reached, since otherwise the next step lies
    // above the points.
    int points = repayEvents().getNewPayPoint(), missing = steps[nextStepOf(steps)].point - points;
    m_lblPointNum->setString(textFor(Text::purchaseGiftsPoints) + " " + CC_CMDITOA(points));
    m_lblDes->setString(
        (missing > 0 ? textFor(Text::purchaseGiftsPointsMissing, CC_CMDITOA(missing)) : textFor(Text::purchaseGiftsComplete)) +
        "\n" + textFor(Text::purchaseGiftsGoldCounts));
    showBar(points);
    repayEvents().resetChangeLV();
}

/// Shows the steps around the one that the player is on the way to. The bar grows from where he last saw it; when he has reached
/// a new step far along it, the steps then slide to the left.
void RepayView::showBar(int oldPoints) {
    using namespace actions;
    constexpr float waitSeconds = 0.5f, growSeconds = 0.8f, slideSeconds = 0.5f;
    constexpr int longestSlide = 2;  // steps
    auto steps = allSteps();
    int points = repayEvents().getNewPayPoint();
    // One step beyond the next is shown where there is one. With steps 0 to 9, a next step of 6
    // gives the range 2 to 7, and a next step of 2 gives 0 to 5.
    int last = std::min(std::max(nextStepOf(steps) + 1, segmentsShown), int(steps.size()) - 1);
    int first = std::max(last - segmentsShown, 0);
    // A slide is never longer than first, so first - slide below cannot become negative.
    int slide = repayEvents().getLVIndexByPoint(oldPoints) == repayEvents().getLVIndexByPoint(points)
                    ? 0
                    : std::min(first, longestSlide);

    float spacing = m_nodePoints->getContentSize().width / float(last - first);
    m_nodePoints->removeAllChildren();
    // The marks start where they stood before the slide. With a range of 2 to 7 and a slide of 2,
    // marks 0 to 7 are made: 0 and 1 shrink away, 6 and 7 start at no size and grow, and mark 2
    // moves from two spacings to zero.
    for (int step = first - slide; step <= last; ++step) {
        auto* mark = make<StepMark>(steps[step].point, points >= steps[step].point);
        mark->setPositionX(spacing * float(step - first + slide));
        mark->setScale(step > last - slide ? 0 : 1);
        mark->runAction(sequence({delay(waitSeconds + growSeconds), moveBy(slideSeconds, {-spacing * float(slide), 0})}));
        mark->runAction(sequence({delay(waitSeconds + growSeconds), scaleTo(slideSeconds, step < first ? 0 : 1)}));
        m_nodePoints->addChild(mark);
    }
    float percent = percentOf(points, steps, first, last);
    // The bar already has its final percentage, so its earlier lengths are made by scaling. In the
    // range 2 to 7 after a slide of 2, a player exactly at step 5 ends at 60 percent but first
    // fills the range 0 to 5, so the scale is 100 / 60, about 1.67. At 0 percent there is nothing
    // to divide by, and the scale is 1.
    auto lengthBeforeSlide = [&](int at) {
        return percent > 0 ? percentOf(at, steps, first - slide, last - slide) / percent : 1;
    };
    m_bar->stopAllActions();
    m_bar->setPercent(percent);
    m_bar->setScaleX(lengthBeforeSlide(oldPoints));
    // The last part begins when the marks start to slide and takes as long, so bar and marks move
    // together.
    m_bar->runAction(
        sequence({delay(waitSeconds), scaleTo(growSeconds, lengthBeforeSlide(points), 1), scaleTo(slideSeconds, 1)}));
}

// When the time is up the view closes, and the news tells its other followers that purchases count
// no more.
void RepayView::onTimer() {
    if (int64_t left = repayEvents().getSecondsLeft(); left > 0) return m_lblTime->setString(CC_SECTOA(left));
    closeSelf();
    post(News::repaymentChanged);
}

void RepayView::onTipClick() { openPopup(TipsView::create(textFor(Text::purchaseGiftsRules))); }
