/*
 * Puts a device name in the store before the log-in, sends a gaid after it, then asks for the
 * initial data again and expects both in the state.
 */
#include "engine/system/KeyValueStore.h"
#include "game/app/DeviceCommands.h"
#include "game/login/InitCommand.h"
#include "game/models/State.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

using DeviceCommandsTest = RunningGame;

TEST_F(DeviceCommandsTest, TheServerRemembersWhatTheDeviceHasToldIt) {
    KeyValueStore::shared().set("phoneDevice", "Slate 7");
    logInWithoutScene();
    deliver(new UserBindGaidCommand("ad-17"));
    deliver(new InitCommand);
    EXPECT_EQ(state().phoneDevice, "Slate 7");
    EXPECT_EQ(state().gaid, "ad-17");
}

}  // namespace
