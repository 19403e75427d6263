#pragma once

#include <string>
#include <string_view>

/// Whether the lord's level opens a feature. If not, the player is told which one does, in the words of a text key.
bool checkLevel(const std::string& feature, std::string_view refusal);
