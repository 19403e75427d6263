#pragma once

#include "game/models/world/OfficeInfo.h"

/// The holder with his alliance.
std::string holderName(const OfficeInfo& office);
/// What the office does for its holder, a line for each effect.
std::string effectsOf(const OfficeInfo& office);
/// The holder's portrait, or the office's sign while it is vacant.
void showOfficePicture(engine::Node* holder, const OfficeInfo& office, float size);

/// For how many seconds the office is barred; 0 or less when it may be filled.
int64_t barredFor(const OfficeInfo& office);
/// Whether a king's orders count now, which they don't during a fight between kingdoms. If not, the player is told.
bool checkKingMayAct();
/// Asks the king whether he means it, and has the holder dismissed. "remove_appoint_officer" is then posted with the office's id.
void askToDismiss(OfficeInfo* office);
