/*
 * Answers the unlock request with a server error and checks that the command's caller is told of a
 * lost connection.
 */
#include "game/castle/CityCommands.h"
#include "tests/game/app/RunningGame.h"

namespace {

TEST_F(RunningGame, AHiddenCityThatStaysClosedCountsAsALostLine) {
    logInWithoutScene();
    answerWith("scenes.unlock.city", R"({"errorCode": "E100001", "cityId": 7})");
    EXPECT_EQ(ask(new UnlockHiddenCityCommand(7))->getErrorCode(), NetResult::ConnectionLost);
}

}  // namespace
