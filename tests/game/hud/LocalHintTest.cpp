/*
 * Plays the game's story to check the hints in the chat notice container: in what numbers the tips
 * are drawn, and when they must stay away. The second test moves time by hand and looks at the
 * container's texts to see whether a tip is up.
 */
#include "engine/scene/Scheduler.h"
#include "game/castle/MainLayer.h"
#include "game/hud/notices/LocalHintController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/scripts/LuaController.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Reading.h"

#include <set>

using namespace engine;

namespace {

struct LocalHintTest : Story {
    static bool isTipShown() { return !textsOn(scripts().getChatNoticeContainer()).empty(); }
};

TEST_F(LocalHintTest, ComesAgainOnlyAfterAllOthers) {
    std::multiset<std::string> seen;
    // Eight draws over four tips make two rounds. The multiset keeps repeats, so the loop below
    // can see that no tip came three times while another came once.
    for (int i = 0; i < 8; ++i) seen.insert(localHints().getDesStr());
    Scheduler::shared().unscheduleAll(&localHints());
    EXPECT_EQ(std::set(seen.begin(), seen.end()).size(), 4u);
    for (auto& tip : seen) EXPECT_EQ(seen.count(tip), 2u) << tip;
}

TEST_F(LocalHintTest, GivesWayToAViewARoomAndTheTutorial) {
    constexpr float pause = 121;
    auto& guide = *GuideController::share();
    guide.start();
    localHints();
    Scheduler::shared().step(pause);
    // Each pair begins and ends one occupation. A tip must be up before begin(), gone 0.3 seconds
    // later and still absent after another 121 seconds; end() clears the way for the next pair.
    const std::pair<std::function<void()>, std::function<void()>> occupations[] = {
        {[] {
             openPopup(TipsView::create("news"));
             EXPECT_FALSE(isTipShown()) << "at once: it would lie over the view's title";
         },
         [] { popups().removeAllPopupView(); }},
        {[] { tapRoom(17); }, [] { shownCity()->leaveRoom(); }},
        {[&] { guide.setGuide("3080100"); }, [&] { guide.setGuide({}); }},
    };
    for (auto& [begin, end] : occupations) {
        skip(pause);
        ASSERT_TRUE(passUntil(isTipShown));
        begin();
        hurry(0.3f);
        EXPECT_FALSE(isTipShown());
        skip(pause);
        EXPECT_FALSE(isTipShown());
        end();
    }
}

}  // namespace
