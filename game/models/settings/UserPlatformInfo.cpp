#include "game/models/settings/UserPlatformInfo.h"

#include "game/base/DeviceStore.h"
#include "game/models/Fields.h"

void UserPlatformInfo::parse(const engine::Dictionary* data) {
    if (data) readAll(data, {{"bindPf", bindPf}, {"bindId", bindId}});
}

std::string UserPlatformInfo::getBindName() {
    if (bindName.empty()) bindName = deviceStore().text(bindPf + "Name");
    return bindName;
}

void UserPlatformInfo::setBindName(const std::string& name) {
    bindName = name;
    remember(bindPf + "Name", name);
}
