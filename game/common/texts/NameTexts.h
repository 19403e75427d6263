#pragma once

#include <string>
#include <string_view>

/// "(RVN)Rowena", or the name alone for somebody in no alliance.
std::string nameWithAlliance(std::string_view abbreviation, std::string_view name);
/// The first characters of a text, and "..." if there were more.
std::string shortened(std::string_view text, int mostCharacters);
