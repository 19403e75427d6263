#pragma once

#include <cstdint>

namespace VipConstants {
inline constexpr int VIP_DATA_ID_OFFSET = 7000;  // the data-table item of VIP level 1; the others follow
}

/// What the VIP state brings.
namespace VipUtil {

/// The VIP level that a number of points reaches; 0 for none.
int getVipLevel(int64_t points);

}  // namespace VipUtil
