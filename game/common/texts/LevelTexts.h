#pragma once

#include <string>
#include <string_view>

/// A line of a building's table of levels, "building_value,1500": the text of a key with up to two numbers. Empty for other
/// forms.
std::string textOfLevelLine(std::string_view line);
