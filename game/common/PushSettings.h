#pragma once

namespace CCCommonUtils {

/// Whether the player wants notices of a kind; all are wanted until switched off.
bool isPushNotify(int type);

}  // namespace CCCommonUtils
