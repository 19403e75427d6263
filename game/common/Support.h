#pragma once

#include "engine/base/Values.h"

#include <string>

/// The support desk, which learns from the game who asks.
namespace CCCommonUtils {

void showHelpShiftFAQ();
/// The same for a topic, unless it has a page of its own.
void showHelpShiftFAQ(const std::string& topic);
inline void showHelpShiftSingleFAQ(const std::string& topic) { showHelpShiftFAQ(topic); }
/// Ends the game of a banned player, who is left to the support.
void showBanHelpShift();
inline void sendHelpshiftLog() {}

/// The app's version.
engine::Dictionary* getHelpShiftDefaultMeta();
/// What kind of player asks.
engine::Array* getHelpShiftDefaultTags();

}  // namespace CCCommonUtils
