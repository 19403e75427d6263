#include "game/common/PushSettings.h"

#include "game/models/State.h"

#include <algorithm>

bool CCCommonUtils::isPushNotify(int type) {
    return std::ranges::none_of(state().pushSettingList,
                                [&](auto& setting) { return setting->type == type && setting->status == 0; });
}
