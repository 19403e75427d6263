#include "game/common/PushSettings.h"

#include "game/models/GlobalData.h"

#include <algorithm>

bool CCCommonUtils::isPushNotify(int type) {
    return std::ranges::none_of(GlobalData::shared()->pushSettingList,
                                [&](auto& setting) { return setting->type == type && setting->status == 0; });
}
