#include "game/common/PushSettings.h"

#include "game/base/java/CCDevice.h"
#include "game/models/State.h"

#include <algorithm>

namespace CCCommonUtils {

bool isPushNotify(int type) {
    return std::ranges::none_of(state().pushSettingList,
                                [&](auto& setting) { return setting->type == type && setting->status == 0; });
}

void planNotice(int kind, int id, int64_t seconds, const std::string& text, const std::string& sound,
                const std::string& category) {
    CCDevice::cancelNotice(id);
    if (isPushNotify(kind)) CCDevice::pushNotice(id, int(seconds), text, sound, category);
}

}  // namespace CCCommonUtils
