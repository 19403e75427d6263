#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace VipConstants {
inline constexpr int VIP_DATA_ID_OFFSET = 7000;  // the data table's row of VIP level 1; the others follow
}

/// What the VIP state brings.
namespace VipUtil {

inline constexpr int topLevel = 10;

/// The id of a level's row in the data table.
std::string rowOf(int level);
/// The VIP level that a number of points reaches; 0 for none.
int getVipLevel(int64_t points);
/// What players call a VIP level; empty for a number that is none.
std::string getVipName(int level);
/// What the player's VIP level grants of something, by the column of the data table; 0 while the VIP state is over.
int getCurVipValueByKey(std::string_view key);
/// What any VIP level grants of something, by the id of its row; 0 for what is no such row.
int getVipItemValueByKey(std::string_view id, std::string_view key);
/// A column of a level's row as it stands, such as "reward".
std::string getRewards(std::string_view id, std::string_view key);

// How a benefit such as "attack" is shown: its picture, the key of its name, and a value of it
std::string getPic(std::string_view key);
std::string getTypeName(std::string_view key);
std::string getTypeValStr(std::string_view key, int64_t value);

/// Remembers on the device when the VIP state ends, and returns true once when it has.
bool showVIPActiveView();

}  // namespace VipUtil
