/*
 * Fills a reward popup with the steps of one of two events, chosen by the mode. Each step becomes
 * a row through addStep, which picks special texts for negative points and leaves the others to
 * the usual texts of repay steps.
 */
#include "game/unopened/store/offers/SevenRewardView.h"

#include "game/base/LocalController.h"
#include "game/store/offers/RepayView.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// Adds a step. The server numbers those that have no points from -1 down: they have texts of their own.
void addStep(ListRows& rows, const RepayRewardStruct& step, int index) {
    // The order is fixed by the numbers of the steps: -1 takes the first pair, -4 the last.
    constexpr std::pair<const char*, const char*> texts[] = {{Text::seventhDayGift, Text::seventhDayCaption},
                                                             {Text::weekTasksGift, Text::weekTasksCaption},
                                                             {Text::newYearGift, Text::newYearCaption},
                                                             {Text::newYearTasksGift, Text::newYearTasksCaption}};
    // A step of -5 finds no pair in the table and is shown like an ordinary one, which also keeps
    // the index below within bounds.
    if (step.point >= 0 || -step.point > std::ssize(texts)) return addRepayStep(rows, step, index);
    auto [title, caption] = texts[-step.point - 1];
    addRepayStep(rows, step, textFor(title), textFor(caption));
}

}  // namespace

bool SevenRewardView::init(int mode) {
    if (!initList()) return false;
    m_nodeRewards->setVisible(true);
    // Any other mode still opens the popup, but with no steps in it.
    if (mode != SevenDays && mode != NewYear) return true;
    auto& steps = mode == SevenDays ? repayEvents().sevenRewards : repayEvents().newYearRewards;
    ListRows rows;
    for (int index = 0; auto& step : steps) addStep(rows, step, index++);
    ListView::create(m_nodeRewards)->show(std::move(rows));
    return true;
}

void SevenRewardView::bindLayout(LayoutBinder& layout) {
    // The base binds its own members here, so it must be called as well.
    RewardListPopup::bindLayout(layout);
    layout.members(BY_NAME(m_nodeRewards));
}

void SevenRewardView::onOkClick() {
    playSoundEffect("determine");
    RewardListPopup::onOkClick();
}
