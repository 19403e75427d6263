#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Reports to the services around the game how far a player has come: attribution, statistics, leaderboards.
namespace AppLibHelper {

void sendAdjustTrack(std::string_view token);
/// Reports a purchase for so many dollars, and what else is known of it.
void sendPayLog(std::string_view token, std::string_view cost, std::string_view extra);
/// Tells a score to the leaderboard of the channel that has one.
void updatePlatformScore(int score);

void triggerEventAchievedLevel(int level);
void triggerEventPurchaseInit(std::string_view cost, std::string_view item);
/// Reports a new level of the main building once. A player whose level was never kept on this device is first reported at his
/// next level, unless he has just begun.
void triggerEventMainBuildingLevel(int level);

inline std::vector<std::string> getServiceTerms(int) { return {}; }

// Nothing in the game calls these.
inline void initLogin() {}
void relogin();
void triggerEventLoginComplete(std::string_view userId, std::string_view userName, std::string_view server);
void triggerEventCompletedRegistration();
void triggerEventCompletedTutorial();
void triggerEventPurchase(std::string_view cost, std::string_view item);

}  // namespace AppLibHelper
