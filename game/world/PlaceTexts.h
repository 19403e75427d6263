#pragma once

#include "game/world/Kingdoms.h"

#include <string>

/// A place's coordinates as they are; those of another kingdom as "K:2 X:500 Y:500".
std::string withKingdom(const std::string& place, int kingdom, int home = ownKingdom());
