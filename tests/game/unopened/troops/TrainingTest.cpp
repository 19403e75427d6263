/*
 * Lets a player without gold try to speed up a batch in training.
 */
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/unopened/troops/training/MakingSoldierView.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/Queues.h"

namespace {

using UnopenedTraining = Story;

TEST_F(UnopenedTraining, WhoCannotPayForHisBatchIsToldSo) {
    open(MakingSoldierView::create("107002", queueOf(QueueType::Training), BuildingKey::barracks));
    // Emptied in the game alone and after the view was opened: the game itself must notice and
    // send no "queue.ccd".
    player().gold = 0;
    tapAndWait("Speed up");
    EXPECT_THAT(screen(), testing::Contains(textFor(Text::buyGold)));
    EXPECT_EQ(sent.count("queue.ccd"), 0);
}

}  // namespace
