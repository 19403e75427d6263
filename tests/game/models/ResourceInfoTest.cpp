/*
 * Checks that a partial record changes just the amounts it names, and that each update is
 * announced.
 */
#include "game/models/city/ResourceInfo.h"
#include "game/models/News.h"
#include "host/server/Records.h"
#include "tests/game/app/Journal.h"

using namespace engine;

namespace {

TEST(ResourceInfo, TakesOnlyTheAmountsNamedAndTellsEveryone) {
    // Must exist before the update to count its news.
    Newsreader posted;
    ResourceInfo resources;
    resources.wood = resources.food = resources.iron = 100;
    // "0" is an amount and empties the food, while an empty text leaves the iron alone.
    resources.setResourceData(recordOf({{"wood", "5000000000"}, {"food", "0"}, {"iron", ""}}));
    EXPECT_EQ(resources.wood, 5'000'000'000);
    EXPECT_EQ(resources.food, 0);
    EXPECT_EQ(resources.iron, 100);
    EXPECT_EQ(posted.count(News::resourcesChanged), 1);

    resources.setResourceData(Dictionary::create());
    EXPECT_EQ(posted.count(News::resourcesChanged), 2);
}

}  // namespace
