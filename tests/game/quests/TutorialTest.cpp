#include "tests/game/quests/Pupil.h"

#include "game/quests/tutorial/GuideView.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;
using testing::IsEmpty;

namespace {

constexpr auto farewell = "3077500";

struct TutorialTest : Pupil {};

TEST_F(TutorialTest, ANewPlayerIsLedThroughAllOfItByThePointerAlone) {
    begin();
    ASSERT_TRUE(playUntil(farewell));
}

}  // namespace
