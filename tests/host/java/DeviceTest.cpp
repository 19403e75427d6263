/*
 * Checks that calls made through CCDevice are answered by the Device created here, with SDL's
 * video subsystem running around it for clipboard and events.
 */
#include "game/base/java/CCDevice.h"
#include "host/java/Device.h"

#include <gtest/gtest.h>
#include <SDL.h>

namespace {

TEST(DeviceTest, StandsInForAPhone) {
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    Device device;
    device.versionName = "2.3.4";
    EXPECT_EQ(CCDevice::getVersionName(), "2.3.4");
    EXPECT_FALSE(CCDevice::getLanguage().empty());
    CCDevice::clipboardSetText("Große Mauer");
    EXPECT_EQ(CCDevice::clipboardGetText(), "Große Mauer");
    EXPECT_TRUE(CCDevice::hasEnoughSpace(1));

    // Drops any earlier quit event, so that the one found below must come from finishGame().
    SDL_FlushEvent(SDL_QUIT);
    CCDevice::finishGame();
    EXPECT_TRUE(SDL_HasEvent(SDL_QUIT));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

}  // namespace
