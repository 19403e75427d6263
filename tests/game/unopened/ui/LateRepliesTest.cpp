#include "engine/scene/Director.h"
#include "game/base/News.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/unopened/buildings/pool/SacrificePopUpView.h"
#include "game/unopened/kingdom/court/KingdomMailView.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "tests/game/app/Story.h"

using namespace engine;

namespace {

using UnopenedLateReplies = Story;

TEST_F(UnopenedLateReplies, AKingsLetterThatHasGoneLeavesTheDialogAboveIt) {
    open(KingdomMailView::create("g012_role.png", "Ravens of the North", "Rowena"));
    auto* dialog = TipsView::create("Wait for me");
    openPopup(dialog);
    post("mail_send_success");
    EXPECT_EQ(front(), dialog);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
}

TEST_F(UnopenedLateReplies, KeepNoWheelOverTheCityWhenTheScreenThatAskedIsClosed) {
    const std::pair<const char*, void (*)()> screens[] = {
        {"wishing pool", [] { openFullView(SacrificePopUpView::create()); }},
        {"merchant", [] { openFullView(MerchantView::create()); }},
    };
    server.delay = 5;
    for (auto& [name, show] : screens) {
        SCOPED_TRACE(name);
        show();
        hurry(0.3f);
        press(Key::Back);
        EXPECT_FALSE(isAnyViewOpen());
        auto& shown = Director::shared().getRunningScene()->getChildren();
        EXPECT_TRUE(std::ranges::none_of(shown, [](auto& child) { return dynamic_cast<WaitInterface*>(child.get()); }));
    }
}

}  // namespace
