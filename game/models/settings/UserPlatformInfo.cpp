#include "game/models/settings/UserPlatformInfo.h"

#include "game/base/DeviceStore.h"
#include "game/models/Fields.h"

void UserPlatformInfo::parse(const engine::Dictionary* data) {
    if (data) readAll(data, {{"bindPf", bindPf}, {"bindId", bindId}});
}

/// The lords of a device share its store: a name that came with another lord's account is not taken for this one's.
std::string UserPlatformInfo::getBindName() {
    auto owner = deviceStore().text(bindPf + "NameOwner");
    if (bindName.empty() && (owner.empty() || owner == bindId)) bindName = deviceStore().text(bindPf + "Name");
    return bindName;
}

void UserPlatformInfo::setBindName(const std::string& name) {
    bindName = name;
    deviceStore().set(bindPf + "NameOwner", bindId);
    remember(bindPf + "Name", name);
}
