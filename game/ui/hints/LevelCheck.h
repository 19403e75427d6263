#pragma once

#include <string>
#include <string_view>

/// Whether the lord's level is too low for a feature. The player is told then which one opens it, in the words of a text key.
bool tellIfLevelIsTooLow(const std::string& feature, std::string_view refusal);
