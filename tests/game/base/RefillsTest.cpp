/*
 * Checks when a popup view that has named the kinds of state it reads is filled again. News only
 * marks the view; the filling follows as time passes, once for whatever has gathered, and waits
 * while the view is covered, touched or under a wait wheel. The tests post news, let time pass and
 * count the fills.
 */
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/buildings/News.h"
#include "game/items/ItemNews.h"
#include "game/troops/News.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

/// Reads items and soldiers.
struct ReadingView : PopupBaseView {
    ReadingView() {
        fillBy(&ReadingView::fill);
        refillAfter(this, StateKind::Goods | StateKind::Army);
    }
    void fill() {
        ++fills;
        // News posted by the filling itself must not ask for another one, or the view would be
        // filled again in frame after frame.
        post(News::armyCounted);  // a part of the screen may tell so when it is filled
    }
    int fills = 0;
};

struct RefillsTest : RunningGame {
    // Opening fills the view too, so the count starts from zero after that.
    RefillsTest() {
        openPopup(view);
        pass(0.1f);
        view->fills = 0;
    }
    /// How often the screen has been filled since the last question.
    int takeFills() {
        pass(0.1f);
        return std::exchange(view->fills, 0);
    }
    ReadingView* view = make<ReadingView>();
};

TEST_F(RefillsTest, AScreenIsFilledOnceForAllThatAFrameBrings) {
    postItemChange();
    for (auto news : {News::armyCounted, News::soldiersChanged, News::workBegan}) post(news);
    EXPECT_EQ(takeFills(), 1);
    post(News::workBegan);
    EXPECT_EQ(takeFills(), 0) << "it reads no queues";
}

TEST_F(RefillsTest, WhatAnotherViewHasCoveredIsFilledOnItsReturn) {
    struct CountingView : PopupBaseView {
        CountingView() { refillAfter(this, StateKind::Goods, &CountingView::count); }
        void count() { ++counts; }
        int counts = 0;
    };
    auto* covered = make<CountingView>();
    openFullView(covered);
    pass(0.5f);
    openFullView(make<PopupBaseView>());
    pass(0.5f);
    // The pause puts the two changes into different frames, yet the covered view owes just one
    // filling on its return.
    for (int item = 0; item < 2; ++item) {
        postItemChange();
        pass(0.1f);
    }
    EXPECT_EQ(covered->counts, 0);
    popups().goBackPopupView();
    pass(0.5f);
    EXPECT_EQ(covered->counts, 1);
}

TEST_F(RefillsTest, NothingChangesUnderAFingerOrAWheel) {
    // A finger on the screen puts the filling off but does not cancel it: it is made up for once
    // the finger is lifted.
    EventDispatcher::shared().touchDown(0, {320, 400});
    pass(0.1f);
    postItemChange();
    EXPECT_EQ(takeFills(), 0);
    EventDispatcher::shared().touchUp(0, {320, 400});
    EXPECT_EQ(takeFills(), 1);

    auto* wheel = WaitInterface::showOver(view);
    postItemChange();
    EXPECT_EQ(takeFills(), 0);
    wheel->remove();
    EXPECT_EQ(takeFills(), 1);
}

}  // namespace
