/*
 * Checks that commands go out only for dragons the player has, and that they carry the uuid the
 * server named last.
 */
#include "game/buildings/DragonController.h"
#include "game/models/State.h"
#include "tests/game/app/RunningGame.h"

namespace {

TEST_F(RunningGame, OnlyThePlayersDragonsAreFedAndSold) {
    logInWithoutScene();
    // Both entries have the id 7, so the later one has to replace the earlier, uuid included.
    dragons().setDragonDataFromServer(json(R"({"dragon": [{"id": 7, "uuid": "old"}, {"id": 7, "uuid": "new", "level": 3}]})"));
    EXPECT_EQ(state().dragonList[7].level, 3);
    answerWith("dragon.feed", "{}");
    EXPECT_TRUE(dragons().startFeedDragon(7));
    EXPECT_FALSE(dragons().startSellDragon(8));
    pass(0.1f);
    EXPECT_TRUE(sent.has("dragon.feed", R"({"uuid": "new"})"));
    EXPECT_EQ(sent.count("dragon.sell"), 0);
}

}  // namespace
