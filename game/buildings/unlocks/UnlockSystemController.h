#pragma once

#include "game/base/CCSafeObject.h"

#include <string>
#include <vector>

/// A feature that opens as the player grows. Of its conditions the first that is set counts.
class UnlockSystemInfo : public engine::Object {
public:
    explicit UnlockSystemInfo(const engine::Dictionary* item);

    bool hasCondition() const { return build > 0 || cityLv > 0 || playerLv > 0; }
    bool isUnlocked() const;

    int build = 0;                           // a type of building
    int cityLv = 0, playerLv = 0;            // "city_lv", "player_lv"
    std::string title, unlockStr, introStr;  // text keys; "unlock_str", "intro_str"
    std::string icon;
};

/// Has the HUD tell of a feature that has just opened, or else of the next to come.
class UnlockSystemController : public engine::Object {
public:
    static UnlockSystemController* getInstance();
    UnlockSystemController();

    /// Puts the list that the player looks at in the order new, locked, seen. What is new counts as seen from now on.
    void watchVec();
    /// Writes the notice; each second, and for a HUD that is new.
    void updateResPreSed();

    std::vector<CCSafeObject<UnlockSystemInfo>> features;
};

inline UnlockSystemController& unlocks() { return *UnlockSystemController::getInstance(); }
