#pragma once

#include "game/models/world/OfficeInfo.h"

/// The holder with his alliance.
std::string holderName(const OfficeInfo& office);
/// What the office does for its holder, a line for each effect.
std::string effectsOf(const OfficeInfo& office);
/// Shows the holder's portrait, or the office's sign while it is vacant.
void showOfficePicture(engine::Node* holder, const OfficeInfo& office, float size);
