#pragma once

#include "engine/base/Values.h"

#include <string>

/// What players ask about, mostly by a question mark on a screen. `Help.ini` has the answers; a number is that of the support
/// desk's article.
namespace HelpTopic {
inline constexpr auto Kingdom = "45201";
inline constexpr auto Forge = "45202";
inline constexpr auto AllianceResearch = "45205";
inline constexpr auto AllianceHelp = "45206";
inline constexpr auto AllianceShop = "45207";
inline constexpr auto Territory = "45208";
inline constexpr auto DragonBattle = "45209";
inline constexpr auto AllianceEvents = "45210";
inline constexpr auto EquipmentBag = "45213";
inline constexpr auto CrystalStore = "45214";
inline constexpr auto LogIn = "login";  // that fails
}  // namespace HelpTopic

/// The support desk, which learns from the game who asks.
namespace CCCommonUtils {

void showHelpShiftFAQ();
/// Explains a topic to the player. The desk hears of it, unless it has a page of its own for the topic.
void showHelpShiftFAQ(const std::string& topic);
inline void showHelpShiftSingleFAQ(const std::string& topic) { showHelpShiftFAQ(topic); }
/// Ends the game of a banned player, who is left to the support.
void showBanHelpShift();

// Nothing in the game calls these.
inline void sendHelpshiftLog() {}
/// The app's version.
engine::Dictionary* getHelpShiftDefaultMeta();
/// What kind of player asks.
engine::Array* getHelpShiftDefaultTags();

}  // namespace CCCommonUtils
