#pragma once

#include <string>
#include <string_view>

/// What is switched on for this player and this version of the app.
namespace CCCommonUtils {

inline bool isServerCrossOpen() { return true; }
/// Whether the server has switched a part of the game on for this player.
bool isTestPlatformAndServer(const std::string& name);
/// Whether the app is at least as new as a version such as "1.10.2".
bool checkVersion(std::string_view version);
/// Whether a switch is on: "1", or the version that the app must have.
inline bool isSwitchOn(std::string_view text) { return text == "1" || checkVersion(text); }

// Nothing in the game calls these.
/// Whether a part of the game is open to the player.
bool isBtnOpen(int number);

}  // namespace CCCommonUtils
