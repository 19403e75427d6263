/*
 * These tests tap their way through the material workshop's view while answers are slow or the
 * work moves on. The story starts with an ingot in work and leather, linen and feather waiting. A
 * test then delays the server, taps, lets the answers come in and looks at which materials still
 * wait.
 */
#include "game/base/LocalController.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MaterialWorkshop.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/models/State.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/buildings/Queues.h"
#include "tests/game/storm/Agreeing.h"

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

constexpr int ingot = 201010, leather = 201020, linen = 201030, feather = 201040;

/// The workshop makes an ingot, and three other materials wait.
struct WorkshopStory : Agreeing<Story> {
    // Order matters here: the number of places is written to the server's record and fetched
    // before the four orders go out, as they need more places than a workshop has at first. The
    // view opens once the orders have settled, so it shows them from the start.
    WorkshopStory() {
        addWorkshop(*this);
        recordAt(*server.player(), "mixedInfo").set("materialBackup", 5);
        fetchState();
        for (int item : {ingot, leather, linen, feather}) tools().startMakeTool(item);
        settle();
        openAsPopup(ToolCreateView::create());
    }

    // Waiting places count from 1 and lie 114 apart: place 1 is tapped at x = 130 and place 2 at x
    // = 244.
    static void withdraw(int place) { tap({float(16 + 114 * place), 372}); }
};

TEST_F(WorkshopStory, OnASlowLineEachTapWithdrawsWhatItPointsAt) {
    ASSERT_THAT(MaterialWorkshop::waitingItems(), ElementsAre(leather, linen, feather));
    // The delay is set only now, so the setup has run at normal speed. The three taps all fall
    // within these 3 seconds, the last one in a newly opened view. Only leather may be gone in the
    // end: a tap counted twice, or applied to a list that has moved up, would cost linen or
    // feather.
    server.delay = 3;
    withdraw(1);
    withdraw(2);
    press(engine::Key::Back);
    pass(0.5f);
    openAsPopup(ToolCreateView::create());
    withdraw(1);
    hurry(5);
    EXPECT_THAT(MaterialWorkshop::waitingItems(), ElementsAre(linen, feather));
}

TEST_F(WorkshopStory, ADoubleTapLeavesARecipeInItsPlace) {
    constexpr engine::Vec2 third{84, 750};
    // Index 2 is the third recipe, the one that lies under the point touched below.
    auto name = toolOf(tools().m_makeTools[2]).getName();  // shown while it is dragged
    // Holding the touch for 0.1 seconds picks the recipe up and shows its name. The second tap
    // follows just as quickly, and a name still on the screen after it would mean that the recipe
    // hangs in the drag.
    engine::EventDispatcher::shared().touchDown(0, third);
    pass(0.1f);
    EXPECT_THAT(screen(), Contains(name));
    engine::EventDispatcher::shared().touchUp(0, third);
    pass(0.1f);
    tap(third);
    EXPECT_THAT(screen(), Not(Contains(name)));
}

TEST_F(WorkshopStory, NothingIsWithdrawnWhileTheWorkMovesOn) {
    server.delay = 3;
    // The ingot is finished now and leather moves from the first waiting place into work. A tap
    // sent in that moment could hit linen instead, so no withdrawal may be sent at all.
    skip(secondsLeft(QueueType::Material));
    withdraw(1);
    hurry(5);
    EXPECT_THAT(MaterialWorkshop::waitingItems(), ElementsAre(linen, feather));
    EXPECT_EQ(sent.count("rm.tool"), 0);
}

TEST_F(WorkshopStory, APlaceIsPaidForOnceWhateverTheServerTellsMeanwhile) {
    constexpr int priceOfSixthPlace = 100105;
    auto& row = *rowFor(priceOfSixthPlace);
    auto goldPrice = row.text("queue_unlock");
    // The price becomes 300 stone for this test. The row is changed in place, so the old price is
    // put back below.
    row.set("queue_unlock", "1|300");
    int64_t stone = state().resourceInfo.stone;
    // The first function buys the place, and the second runs while the answer is still out. By
    // then the game has taken the 300 stone, and the server's own resources are laid over that
    // state. The answer must not take the price again.
    answerLate(
        server,
        [] {
            tools().addMakeToolQueue(6);
            pass(0.2f);
        },
        [&] {
            EXPECT_EQ(state().resourceInfo.stone, stone - 300);
            state().resourceInfo.setResourceData(ServerCity(server).resources());
        });
    settle();
    row.set("queue_unlock", goldPrice);
    EXPECT_EQ(player().materialBackup, 6);
    EXPECT_EQ(state().resourceInfo.stone, stone - 300);
}

}  // namespace
