/*
 * Reads small records of the player's account from replies: a fallen city, a bound platform
 * account and a notification setting.
 */
#include "game/models/lord/UserInfo.h"

#include "game/base/DeviceStore.h"
#include "game/models/Fields.h"

using namespace engine;

void UserFallInfo::parse(const Dictionary* data) {
    // Without data, all values stay as they were.
    if (!data) return;
    readAll(data, {{"uid", uid},
                   {"isFall", isFall},
                   {"fallUid", fallUid},
                   {"fallUpdatetime", fallUpdateTime},
                   {"fallTime", fallLastTime},
                   {"attPointId", posIndex}});
}

void UserPlatformInfo::parse(const Dictionary* data) {
    if (data) readAll(data, {{"bindPf", bindPf}, {"bindId", bindId}});
}

std::string UserPlatformInfo::getBindName() {
    // The key is built from bindPf, so parse must have set that first; each platform has a name of
    // its own. The device is asked just until a name is found, then bindName answers.
    if (bindName.empty()) bindName = deviceStore().text(bindPf + "Name");
    return bindName;
}

void UserPlatformInfo::setBindName(const std::string& name) {
    bindName = name;
    // Stored on the device as well, under the key that getBindName reads.
    remember(bindPf + "Name", name);
}

void PushSettingInfo::parse(const Dictionary* data) { readAll(data, {{"type", type}, {"status", status}, {"audio", audio}}); }
