#include "game/models/lord/UserInfo.h"

#include "game/models/Fields.h"

#include "engine/system/KeyValueStore.h"

using namespace engine;

void UserFallInfo::parse(const Dictionary* data) {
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
    if (bindName.empty()) bindName = KeyValueStore::shared().text(bindPf + "Name");
    return bindName;
}

void UserPlatformInfo::setBindName(const std::string& name) {
    bindName = name;
    KeyValueStore::shared().set(bindPf + "Name", name);
    KeyValueStore::shared().flush();
}

void PushSettingInfo::parse(const Dictionary* data) { readAll(data, {{"type", type}, {"status", status}, {"audio", audio}}); }
