#pragma once

#include <cstdint>

/// What the player has of the kinds of goods, see Resource.
namespace CCCommonUtils {

/// The amount in store; 0 for what is not kept there, such as gold.
int64_t getCurResourceByType(int type);
/// Whether the player has at least so much; gold and crystals count, too.
bool isEnoughResourceByType(int type, int64_t amount);
/// What one unit weighs on a march.
int getResourceLoadByType(int type);
/// What a wish for wood or food yields, and one for iron.
int64_t getNormalPray();
int64_t getIronPray();

}  // namespace CCCommonUtils
