/*
 * Checks what becomes of a view when the answer to its request comes late. In the first test a
 * letter is told that it was sent while a dialog lies over it; in the second, screens are closed
 * before their delayed replies arrive.
 */
#include "engine/scene/Director.h"
#include "game/base/News.h"
#include "game/mail/News.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/unopened/buildings/pool/SacrificePopUpView.h"
#include "game/unopened/kingdom/court/KingdomMailView.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

using namespace engine;

namespace {

using UnopenedLateReplies = Story;

TEST_F(UnopenedLateReplies, AKingsLetterThatHasGoneLeavesTheDialogAboveIt) {
    open(KingdomMailView::create("g012_role.png", "Ravens of the North", "Rowena"));
    auto* dialog = TipsView::create("Wait for me");
    openPopup(dialog);
    // The letter closes itself although it is not in front, so one view is left, the dialog.
    post(News::mailSent);
    EXPECT_EQ(front(), dialog);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
}

TEST_F(UnopenedLateReplies, KeepNoWheelOverTheCityWhenTheScreenThatAskedIsClosed) {
    const std::function<PopupBaseView*()> screens[] = {SacrificePopUpView::create, MerchantView::create};
    // The delay outlasts the time for which each screen is open.
    server.delay = 5;
    for (auto& create : screens) {
        openFullView(create());
        hurry(0.3f);
        press(Key::Back);
        EXPECT_FALSE(isAnyViewOpen());
        EXPECT_FALSE(firstOf<WaitInterface>(Director::shared().getRunningScene()));
    }
}

}  // namespace
