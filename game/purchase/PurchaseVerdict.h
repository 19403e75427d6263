#pragma once

#include "engine/base/Values.h"

namespace CCCommonUtils {

/// Applies what the server says of a purchase: gold and pack on success, else what has to become of the order. False for a
/// verdict that means nothing.
bool payParseData(const engine::Dictionary* verdict);

}  // namespace CCCommonUtils
