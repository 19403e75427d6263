#pragma once

#include <cstdint>
#include <string_view>

namespace engine {
class Dictionary;
}

/// Takes the "resource" of a reply, if it has any.
void takeResources(const engine::Dictionary* reply);
/// Takes the crystals that a reply names, if it names any.
void takeCrystals(const engine::Dictionary* reply, std::string_view key = "remainCrystal");

/// What the player has of the kinds of goods, see Resource.
namespace CCCommonUtils {

/// The amount in store; 0 for what is not kept there, such as gold.
int64_t getCurResourceByType(int type);
/// Whether the player has at least so much; gold and crystals count, too.
bool isEnoughResourceByType(int type, int64_t amount);
/// What one unit weighs on a march.
int getResourceLoadByType(int type);

}  // namespace CCCommonUtils
