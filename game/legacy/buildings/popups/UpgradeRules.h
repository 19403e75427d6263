#pragma once

class FunBuildInfo;

/// What the upgrade popup of the old city works out.
namespace UpgradeRules {

/// A line of the comparison with the next level.
struct Gain {
    std::string name, now, increase;
};
std::vector<Gain> gainsOf(const FunBuildInfo& building);

struct Unlocks {
    int level = 0;  // 0 for none
    std::vector<std::string> ids;
};
/// What a type's "unlock_item" opens at a level, or else at the nearest later one.
Unlocks nextUnlocks(std::string_view unlockItem, int level);

}  // namespace UpgradeRules
