#pragma once

#include <string>

/// Removes a member from the player's alliance. The allies and open lists hear of it once the server agrees.
void kickMember(const std::string& uid, const std::string& name);
