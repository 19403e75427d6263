/*
 * Cuts what ties this device to its present player: the notices, here and at the server, in one
 * function, the Facebook session in another.
 */
#include "game/settings/accounts/LeavingPlayer.h"

#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/channel/FBUtilies.h"

void endNotices() {
    CCDevice::cancelAllNotices();
    (new UserCleanPostCommand)->sendAndRelease();
}

bool leaveFacebook() {
    if (!FBUtilies::fbIsLogin()) return false;
    FBUtilies::fbLogout();
    deviceStore().set("fun_build_main_level", 0);  // the loading screen advises a newcomer then
    return true;
}
