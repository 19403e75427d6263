/*
 * Lists the troop screens by name; the one for training needs a busy queue.
 */
#include "tests/game/screens/Screens.h"
#include "game/buildings/queues/QueueController.h"
#include "game/unopened/troops/overview/NewTroopsView.h"
#include "game/unopened/troops/overview/TroopsView.h"
#include "game/unopened/troops/training/MakingSoldierView.h"
#include "tests/game/app/Buildings.h"

namespace {

const Screens screens{
    {"NewTroopsView", [] { openFullView(NewTroopsView::create()); }},
    {"TroopsView", [] { openFullView(TroopsView::create()); }},
    {"MakingSoldierView",
     [] {
         // The queue is passed on by reference, so it may only be dereferenced after the test for
         // null; without one, nothing is opened.
         auto* queue = queues().findBusy(QueueType::Training);  // none after some storms, nor below
         if (queue) openFullView(MakingSoldierView::create("107002", *queue, BuildingKey::barracks));
     }},
};

}  // namespace
