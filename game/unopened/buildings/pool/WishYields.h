#pragma once

#include <cstdint>

namespace CCCommonUtils {

/// What a wish for wood or food yields, and one for iron.
int64_t getNormalPray();
int64_t getIronPray();

}  // namespace CCCommonUtils
