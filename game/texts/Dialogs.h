#pragma once

// Names of the texts in assets/texts/dialogs.ini
namespace Text {

inline constexpr const char* confirm = "confirm";
inline constexpr const char* cancel = "cancel_btn_label";
inline constexpr const char* askToLeaveGame = "dialog_message_exit_confirm";

// Before a countdown
inline constexpr const char* countdownTimeLeft = "108659";

// What the button says while skipping a short wait costs nothing
inline constexpr const char* freeNow = "103672";

// Hours, behind a number
inline constexpr const char* shortHours = "105591";
inline constexpr const char* treasuryHasMoreGold = "104912";
inline constexpr const char* buyGold = "101221";
inline constexpr const char* notEnoughGold = "E100001";

// The march is dangerous, and starts all the same
inline constexpr const char* marchOn = "3000000";

// The server stops for a while, in so many minutes or seconds
inline constexpr const char* maintenanceInMinutes = "105324";
inline constexpr const char* maintenanceInSeconds = "105325";

// For the layouts
inline constexpr const char* dialogTitle = "dialog_title";
inline constexpr const char* doNotAskAgainToday = "102109";
inline constexpr const char* newVersionIsComing = "download_new_version";
inline constexpr const char* stewardName = "npc_name";
inline constexpr const char* missingGoodsTitle = "missing_title";
inline constexpr const char* askToBuyMissingGoods = "102177";
inline constexpr const char* stillMissing = "102178";

}  // namespace Text
